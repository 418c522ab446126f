namespace Fallowmere.Runtime;

/// <summary>
/// Plays a <see cref="Machine"/> on its object. It moves on first and calls marks and listeners afterwards, since these ask
/// for the next state.
/// </summary>
public sealed class StateMachine : Component
{
    public Machine? machine;

    readonly Dictionary<string, int> parameters = [];
    readonly List<Action> due = [];
    ClipRun?[] runs = [];
    int current = -1;
    float time;

    [Authored]
    public float Speed { get; set; } = 1;

    public string StateName => machine is not null && current >= 0 ? machine.States[current].Clip.Name : "";

    /// <summary>Rounds of the present clip: 0.5 is its middle, 2 the start of the third round.</summary>
    public float NormalizedTime => Run is { Clip.Length: > 0 } run ? time / run.Clip.Length : 1;

    public event Action<string>? StateEntered;
    public event Action<string>? StateLeft;

    ClipRun? Run => current >= 0 ? runs[current] : null;

    public int Get(string parameter) => parameters.GetValueOrDefault(parameter);
    public void Set(string parameter, int value) => parameters[parameter] = value;
    public void Set(string parameter, bool value) => parameters[parameter] = value ? 1 : 0;

    /// <summary>Enters a state at once, whatever the ways say.</summary>
    public void Play(string state)
    {
        if (machine is null) return;
        int index = machine.IndexOf(state);
        if (index < 0) RuntimeConsole.Error($"machine '{machine.Name}' has no state '{state}'");
        else
        {
            Prepare();
            Enter(index);
            Raise();
        }
    }

    protected internal override void OnActivated()
    {
        Prepare();
        if (current < 0 && runs.Length > 0) Enter(0);
    }

    void Prepare()
    {
        if (machine is null || runs.Length == machine.States.Length) return;
        runs = new ClipRun?[machine.States.Length];
        foreach (var (name, value) in machine.Parameters) parameters.TryAdd(name, value);
    }

    protected internal override void Animate()
    {
        if (machine is null || Run is not { } run) return;
        float before = time;
        time += Time.Delta * Speed;
        Advance(run, before);
        int next = FindWay(run);
        for (int passed = 0; next >= 0 && passed < runs.Length; passed++)   // a state that leads on at once is never seen
        {
            Enter(next);
            next = FindWay(Run!);   // it has just been entered
        }
        Raise();
    }

    /// <summary>In the order in which it happened. What is called may change the state again.</summary>
    void Raise()
    {
        if (due.Count == 0) return;
        var calls = due.ToArray();
        due.Clear();
        foreach (var call in calls) call();
    }

    void Advance(ClipRun run, float before)
    {
        float length = run.Clip.Length;
        if (run.Clip.End == ClipEnd.Loop && length > 0)
        {
            float from = before % length, to = time % length;
            if (to < from || time - before >= length)
            {
                run.CollectMarks(from, length, due);
                run.CollectMarks(-1, to, due);
            }
            else run.CollectMarks(from, to, due);
            if (!run.Clip.IsSlow || Time.IsSlowFrame) run.Pose(to);
        }
        else
        {
            run.CollectMarks(before, Math.Min(time, length), due);
            run.Pose(Math.Min(time, length));
        }
    }

    int FindWay(ClipRun run)
    {
        var state = machine!.States[current];   // only called with a machine
        bool isOver = time >= run.Clip.Length;
        foreach (var way in machine.Any)
            if (way.To != StateName && IsOpen(way, isOver)) return machine.IndexOf(way.To);
        foreach (var way in state.Ways)
            if (IsOpen(way, isOver)) return machine.IndexOf(way.To);
        return isOver && run.Clip.End == ClipEnd.Return ? 0 : -1;
    }

    bool IsOpen(Machine.Way way, bool isOver)
    {
        if (way.AtEnd && !isOver) return false;
        foreach (var condition in way.Conditions)
            if (!condition.Holds(Get(condition.Parameter))) return false;
        return true;
    }

    void Enter(int index)
    {
        string left = StateName;
        current = index;
        time = 0;
        var state = machine!.States[index];   // only called with a machine
        var run = runs[index] ??= new ClipRun(state.Clip, Object);
        foreach (var (parameter, value) in state.Sets) parameters[parameter] = value;
        run.Pose(0);
        if (left != "") due.Add(() => StateLeft?.Invoke(left));
        due.Add(() =>
        {
            if (current == index) StateEntered?.Invoke(state.Clip.Name);   // else a listener has gone elsewhere
        });
        run.CollectMarks(-1, 0, due);
    }
}
