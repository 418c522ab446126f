namespace Fallowmere.Runtime;

/// <summary>The per-frame life of all objects: who starts, who ticks, who is buried at the end of the frame.</summary>
public sealed class ObjectWorld
{
    readonly List<Component> starting = [];
    readonly List<SceneObject> dying = [];
    readonly Roll ticking = new(nameof(Component.Tick), static c => c.Tick());
    readonly Roll animating = new(nameof(Component.Animate), static c => c.Animate());
    readonly Roll lateTicking = new(nameof(Component.LateTick), static c => c.LateTick());

    /// <summary>Grows with every change that may need a new layout or drawing list.</summary>
    public int StructureVersion { get; internal set; }

    /// <summary>Grows with everything that changes what is seen; a frame without a change is not drawn again.</summary>
    public int PictureVersion { get; internal set; }

    internal void Enlist(Component component)
    {
        if (!component.isStarted) starting.Add(component);
        var kind = ComponentKind.Of(component);
        if (kind.Ticks) ticking.Add(component);
        if (kind.Animates) animating.Add(component);
        if (kind.LateTicks) lateTicking.Add(component);
    }

    /// <summary>Also starts what the started ones make.</summary>
    internal void Start()
    {
        for (int i = 0; i < starting.Count; i++)
        {
            var component = starting[i];
            if (!component.isActivated || component.isStarted) continue;   // it comes again with its next activation
            component.isStarted = true;
            Activation.Call(component, static c => c.OnStarted(), nameof(Component.OnStarted));
        }
        starting.Clear();
    }

    internal void Tick() => ticking.Call();
    internal void Animate() => animating.Call();
    internal void LateTick() => lateTicking.Call();

    internal void Bury(SceneObject root) => dying.Add(root);

    internal void BuryAll()
    {
        for (int i = 0; i < dying.Count; i++)   // hooks may destroy more
        {
            Activation.Deactivate(dying[i]);
            Activation.Remove(dying[i]);
        }
        dying.Clear();
    }

    /// <summary>Who has a certain hook and is active, in the order of activation.</summary>
    sealed class Roll(string hook, Action<Component> call)
    {
        readonly List<Component> members = [];
        readonly HashSet<Component> present = [];
        readonly HashSet<(Component, string)> reported = [];

        public void Add(Component component)
        {
            if (present.Add(component)) members.Add(component);
        }

        public void Call()
        {
            int count = members.Count;   // who joins now begins in the next frame
            for (int i = 0; i < count; i++)
            {
                var component = members[i];
                if (!component.isActivated || !component.isStarted) continue;
                try
                {
                    call(component);
                }
                catch (Exception error)
                {
                    if (reported.Add((component, error.GetType().Name + error.TargetSite?.Name)))   // once, not every frame
                        RuntimeConsole.Exception(error, $"{component.GetType().Name}.{hook} of '{component.Object.Path}'");
                }
            }
            int kept = 0;
            for (int i = 0; i < members.Count; i++)
            {
                if (members[i].isActivated) members[kept++] = members[i];
                else Forget(members[i]);
            }
            members.RemoveRange(kept, members.Count - kept);
        }

        void Forget(Component component)
        {
            present.Remove(component);
            if (reported.Count > 0) reported.RemoveWhere(entry => entry.Item1 == component);
        }
    }
}
