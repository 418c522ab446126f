namespace Fallowmere.Core;

/// <summary>One part of the running game's state, with its section of the save.</summary>
public interface IDataContainer
{
    void Init(IDataContainerManager manager);
    void OverrideInstance();

    /// <summary>Which <see cref="SlotSection"/> it fills; null for what is not saved.</summary>
    string? SaveSection { get; }

    /// <summary>
    /// Replaces everything of the game before, without side effects. Each time a game is opened it is called with what the container
    /// held at the very start, and then with the section of the save; what is not saved is only called with null.
    /// </summary>
    void Load(Dictionary<string, object?>? section);

    Dictionary<string, object?> ToDict();
}

public interface IDataContainerManager
{
    void OverrideInstance();
}

static class DataContainers
{
    /// <summary>A scene of this name starts the game anew: containers and manager that it brings replace the old ones.</summary>
    public static bool MayReplace => GameLoop.Current.Scenes.Active.Name == "mainMenuScene";
}

/// <summary>
/// The base of the containers. They stand on the manager's object or below it and live as long as the run; a copy in a later
/// scene destroys itself, unless that scene is one that starts everything anew.
/// </summary>
[ActivationOrder(StartOrder.Containers)]
public abstract class DataContainerBase<T> : Shared<T>, IDataContainer where T : DataContainerBase<T>
{
    protected IDataContainerManager? _manager;

    protected override void OnActivated() => RegisterInstance();

    protected virtual void RegisterInstance()
    {
        if (Instance == this) return;
        if (Instance is { } old)
        {
            if (!DataContainers.MayReplace)
            {
                RuntimeConsole.Warning($"Another Instance of {GetInstanceName()} you must delete this one found at {Name}");
                RuntimeConsole.Log($"Actually- Let me delete the one at {Name}");
                Object.Destroy();
                return;
            }
            RuntimeConsole.Log($"Returning To Main menu scene deleting the old {Name}");
            old.Object.Destroy();
            Instance = null;
        }
        OverrideInstance();
    }

    /// <summary>Every container stores itself in <see cref="Instance"/> here, and may create its empty tables.</summary>
    public virtual void OverrideInstance() => RuntimeConsole.Error("No instance assignment detected desu wa");

    public virtual string? SaveSection => null;

    public virtual void Init(IDataContainerManager manager) => _manager = manager;

    public virtual void Load(Dictionary<string, object?>? section) =>
        RuntimeConsole.Warning("Methond not implemented in source, just printing this desu");

    public virtual Dictionary<string, object?> ToDict()
    {
        RuntimeConsole.Warning("Methond not implemented in source, returning none nano");
        return [];
    }
}
