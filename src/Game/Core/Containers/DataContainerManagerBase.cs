/*
 * On activation a manager registers itself as the shared instance, then collects its containers
 * and hands itself to each; a second one destroys itself, unless the main menu scene lets it
 * replace the first.
 */
namespace Fallowmere.Core;

/// <summary>Keeps the containers on and below its object alive for the whole run and makes them ready.</summary>
[ActivationOrder(StartOrder.ContainerManager)]
public abstract class DataContainerManagerBase<T> : Shared<T>, IDataContainerManager where T : DataContainerManagerBase<T>
{
    protected readonly List<IDataContainer> dataContainers = [];

    protected override void OnActivated() => RegisterInstance();

    protected virtual void RegisterInstance()
    {
        // The registered manager can be activated again without a second round of set-up.
        if (Instance == this) return;
        if (Instance is { } old)
        {
            if (!DataContainers.MayReplace)
            {
                Object.Destroy();
                return;
            }
            RuntimeConsole.Log($"Returning To Main menu scene deleting the old {Name}");
            old.Object.Destroy();
            Instance = null;
        }
        OnEnableInit();
    }

    protected void OnEnableInit()
    {
        // Must precede Init, which reads Instance: without an override it stays null and no
        // container meets a manager.
        OverrideInstance();
        Object.KeepAcrossScenes();
        Init();
    }

    /// <summary>The containers have registered themselves before; here they meet their manager.</summary>
    protected virtual void Init()
    {
        if (Instance is not { } manager) return;
        // Searches only while the list is empty; a repeated call reuses the containers already
        // found.
        if (dataContainers.Count == 0) GetDataContainers();
        foreach (var container in dataContainers) container.Init(manager);
    }

    public virtual void OverrideInstance() => RuntimeConsole.Error("No instance assignment detected desu wa");

    protected virtual void GetDataContainers()
    {
        dataContainers.Clear();
        dataContainers.AddRange(Object.GetAllInChildren<IDataContainer>());
    }
}
