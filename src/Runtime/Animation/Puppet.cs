using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>
/// Shows a <see cref="PuppetData"/> and plays its animations on numbered tracks. A higher track has the last word on the
/// bones and slots that it moves.
/// </summary>
public sealed class Puppet : WorldDrawable
{
    /// <summary>What plays on a track, what follows it, and what it is mixed from.</summary>
    public sealed class Entry
    {
        internal readonly PuppetData.Animation Animation;
        internal Entry? Next, From;
        internal float MixTime, MixSeconds, Delay;

        internal Entry(PuppetData.Animation animation) => Animation = animation;

        public string Name => Animation.Name;
        public bool Loop { get; internal init; }
        public float Time { get; internal set; }
    }

    struct Pose
    {
        public Vector2 Move, Scale;
        public float Rotation;
    }

    readonly SortedList<int, Entry> tracks = [];
    readonly List<(string Animation, string? Event)> due = [];
    PuppetData? shown;
    Pose[] poses = [];
    Matrix3x2[] places = [];
    (string Sprite, float Alpha)[] slots = [];

    // What is drawn follows the pose bone by bone, so that a blinking eye or a waving braid costs no more than its own place.
    double idleTime;
    Matrix3x2[] drawnPlaces = [];
    (string Sprite, float Alpha)[] drawnSlots = [];
    bool[] movedBones = [];

    public PuppetData? data;

    /// <summary>Loops on track 0 from the start, when set.</summary>
    public string playAtStart = "";

    /// <summary>0 freezes.</summary>
    [Authored]
    public float TimeScale { get; set; } = 1;

    /// <summary>An animation came to its end; a looping one says so at the end of every round.</summary>
    public event Action<string>? Completed;

    /// <summary>An event marked in an animation.</summary>
    public event Action<string>? EventRaised;

    protected internal override void DecodeAhead()
    {
        foreach (var slot in data?.Slots ?? [])
            foreach (var sprite in slot.Sprites.Values) sprite?.Prepare();
    }

    public Entry? Current(int track) => tracks.GetValueOrDefault(track);

    /// <summary>At once, mixed from what played there. Null when there is no such animation.</summary>
    public Entry? Play(int track, string name, bool loop)
    {
        if (Make(name, loop) is not { } entry) return null;
        Begin(track, entry);
        return entry;
    }

    /// <summary>
    /// After what plays there. A positive delay counts from the start of that one, otherwise it follows at its end (of the
    /// present round), so much earlier.
    /// </summary>
    public Entry? Queue(int track, string name, bool loop, float delay = 0)
    {
        if (Make(name, loop) is not { } entry) return null;
        if (!tracks.TryGetValue(track, out var last))
        {
            Begin(track, entry);
            return entry;
        }
        while (last.Next is not null) last = last.Next;
        last.Next = entry;
        entry.Delay = delay;
        return entry;
    }

    public void Clear(int track) => tracks.Remove(track);

    /// <summary>Where a bone is in the world, or null.</summary>
    public Vector2? BonePosition(string name)
    {
        Prepare();
        int index = Array.FindIndex(data?.Bones ?? [], bone => bone.Name == name);
        return index < 0 ? null : Object.ToWorld(places[index].Translation * Unit);
    }

    Entry? Make(string name, bool loop)
    {
        Prepare();   // or it would forget this with the data that it had before
        if (data?.Animations.GetValueOrDefault(name) is { } animation) return new Entry(animation) { Loop = loop };
        RuntimeConsole.Warning($"puppet '{data?.Name}' has no animation '{name}'");
        return null;
    }

    void Begin(int track, Entry entry)
    {
        if (tracks.TryGetValue(track, out var old))
        {
            entry.MixSeconds = data!.MixSeconds(old.Name, entry.Name);   // an entry is only made with data
            if (entry.MixSeconds > 0) entry.From = old;
            old.From = null;   // two at once are enough
        }
        tracks[track] = entry;
    }

    protected internal override void OnActivated()
    {
        Prepare();
        if (playAtStart != "" && tracks.Count == 0) Play(0, playAtStart, loop: true);
    }

    void Prepare()
    {
        if (shown == data) return;
        shown = data;
        tracks.Clear();
        poses = new Pose[data?.Bones.Length ?? 0];
        places = new Matrix3x2[poses.Length];
        slots = new (string, float)[data?.Slots.Length ?? 0];
        (drawnPlaces, drawnSlots, movedBones) = (new Matrix3x2[places.Length], new (string, float)[slots.Length], new bool[places.Length]);
        PoseAll();
        places.CopyTo(drawnPlaces, 0);
        slots.CopyTo(drawnSlots, 0);
        Changed();
    }

    protected internal override void Animate()
    {
        Prepare();
        if (data is null || TimeScale == 0 || tracks.Count == 0) return;
        float seconds = Time.Delta * TimeScale;
        for (int i = 0; i < tracks.Count; i++) Advance(tracks.Keys[i], tracks.Values[i], seconds);
        PoseAll();
        ShowPose();
        if (due.Count == 0) return;
        var calls = due.ToArray();
        due.Clear();
        foreach (var (animation, name) in calls)
        {
            if (name is null) Completed?.Invoke(animation);
            else EventRaised?.Invoke(name);
        }
    }

    void Advance(int track, Entry entry, float seconds)
    {
        float before = entry.Time, length = entry.Animation.Length;
        entry.Time += seconds;
        if (entry.From is { } from)
        {
            from.Time += seconds;
            entry.MixTime += seconds;
            if (entry.MixTime >= entry.MixSeconds) entry.From = null;
        }
        int rounds = length <= 0 ? 0 : (int)(entry.Time / length) - (int)(before / length);
        foreach (var (at, name) in entry.Animation.Events)
        {
            float first = entry.Loop && length > 0 ? (int)(before / length) * length + at : at;
            if (first < before || first == before && before > 0) first += entry.Loop ? length : float.PositiveInfinity;
            if (first <= entry.Time) due.Add((entry.Name, name));
        }
        if (entry.Loop ? rounds > 0 : before < length && entry.Time >= length) due.Add((entry.Name, null));
        if (entry.Next is not { } next) return;
        float start = next.Delay > 0 ? next.Delay
            : entry.Loop && length > 0 ? MathF.Ceiling(MathF.Max(before, length * .001f) / length) * length + next.Delay
            : length + next.Delay;
        if (entry.Time >= start) Begin(track, next);
    }

    /// <summary>Takes over what has moved so far that it can be seen.</summary>
    void ShowPose()
    {
        const float SlowMove = 1, FastMove = 3, Far = 150;   // units, and how far from its bone a picture may reach
        float least = Time.Idle == idleTime ? FastMove : SlowMove;
        idleTime = Time.Idle;
        bool hasMoved = !slots.AsSpan().SequenceEqual(drawnSlots);
        for (int i = 0; i < places.Length; i++)
        {
            var way = places[i] - drawnPlaces[i];
            movedBones[i] = MathF.Abs(way.M31) + Far * (MathF.Abs(way.M11) + MathF.Abs(way.M21)) > least
                || MathF.Abs(way.M32) + Far * (MathF.Abs(way.M12) + MathF.Abs(way.M22)) > least;
            hasMoved |= movedBones[i];
        }
        if (!hasMoved) return;
        var part = SKRect.Empty;
        for (int i = 0; i < slots.Length; i++)
            if (HasChanged(i)) part = Around(part, i);
        for (int i = 0; i < places.Length; i++)
            if (movedBones[i]) drawnPlaces[i] = places[i];
        for (int i = 0; i < slots.Length; i++)
        {
            if (!HasChanged(i)) continue;
            drawnSlots[i] = slots[i];
            part = Around(part, i);
        }
        Changed(InOwnUnits(part));

        bool HasChanged(int slot) => slots[slot] != drawnSlots[slot] || shown!.Slots[slot].Bone is >= 0 and var bone && movedBones[bone];   // the slots are made for it
    }

    /// <summary>The box enlarged by what a slot shows.</summary>
    SKRect Around(SKRect box, int slot)
    {
        if (Shown(slot, out var place, out var sheet) is not { } sprite) return box;
        var drawn = place.MapRect(DrawContext.Drawn(sprite, sheet));
        return box.IsEmpty ? drawn : SKRect.Union(box, drawn);
    }

    SKRect InOwnUnits(SKRect box)
    {
        float unit = Unit;
        return new SKRect(box.Left * unit, box.Top * unit, box.Right * unit, box.Bottom * unit);
    }

    // ---- Posing ----

    void PoseAll()
    {
        if (data is null) return;
        Array.Fill(poses, new Pose { Scale = Vector2.One });
        for (int i = 0; i < slots.Length; i++) slots[i] = (data.Slots[i].First, 1);
        for (int i = 0; i < tracks.Count; i++)
        {
            var entry = tracks.Values[i];
            if (entry.From is not null) Apply(entry.From, 1);
            Apply(entry, entry.From is null ? 1 : entry.MixTime / entry.MixSeconds);
        }
        for (int i = 0; i < places.Length; i++)
        {
            var bone = data.Bones[i];
            places[i] = Place(bone.At + poses[i].Move, bone.Rotation + poses[i].Rotation, bone.Scale * poses[i].Scale);
            if (bone.Parent >= 0) places[i] *= places[bone.Parent];
            else places[i] *= Matrix3x2.CreateScale(data.Scale);
        }
    }

    static Matrix3x2 Place(Vector2 at, float degrees, Vector2 scale)
    {
        var place = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(degrees * MathF.PI / 180);
        place.Translation = at;
        return place;
    }

    void Apply(Entry entry, float weight)
    {
        float length = entry.Animation.Length;
        float time = entry.Loop && length > 0 ? entry.Time % length : MathF.Min(entry.Time, length);
        foreach (var move in entry.Animation.Moves)
        {
            ref var pose = ref poses[move.Bone];
            if (move.X is not null) pose.Move.X += (move.X.At(time) - pose.Move.X) * weight;
            if (move.Y is not null) pose.Move.Y += (move.Y.At(time) - pose.Move.Y) * weight;
            if (move.Rotation is not null) pose.Rotation += (move.Rotation.At(time) - pose.Rotation) * weight;
            if (move.ScaleX is not null) pose.Scale.X += (move.ScaleX.At(time) - pose.Scale.X) * weight;
            if (move.ScaleY is not null) pose.Scale.Y += (move.ScaleY.At(time) - pose.Scale.Y) * weight;
        }
        foreach (var show in entry.Animation.Shows)
        {
            ref var slot = ref slots[show.Slot];
            foreach (var (at, sprite) in show.Sprites)
                if (at <= time) slot.Sprite = sprite;
            if (show.Alpha is not null) slot.Alpha += (show.Alpha.At(time) - slot.Alpha) * weight;
        }
    }

    /// <summary>What a slot shows, if anything: its place from there to the units of the puppet, and the sheet of the sprite.</summary>
    Sprite? Shown(int index, out SKMatrix place, out SKRect sheet)
    {
        place = default;
        sheet = default;
        var slot = shown!.Slots[index];   // the slots are made for it
        if (drawnSlots[index].Alpha <= 0 || slot.Sprites.GetValueOrDefault(drawnSlots[index].Sprite) is not { } sprite) return null;
        place = Renderer.PointingDown(Place(slot.At, slot.Rotation, slot.Scale) * (slot.Bone >= 0 ? drawnPlaces[slot.Bone] : Matrix3x2.CreateScale(shown.Scale)));
        var corner = -sprite.Size * new Vector2(sprite.Pivot.X, 1 - sprite.Pivot.Y);
        sheet = SKRect.Create(corner.X, corner.Y, sprite.Size.X, sprite.Size.Y);
        return sprite;
    }

    protected internal override SKRect? Reach
    {
        get
        {
            var reach = SKRect.Empty;
            for (int i = 0; i < slots.Length; i++) reach = Around(reach, i);
            return InOwnUnits(reach);
        }
    }

    protected internal override void Draw(DrawContext context)
    {
        for (int i = 0; i < slots.Length; i++)
        {
            if (Shown(i, out var place, out var sheet) is not { } sprite) continue;
            context.Canvas.Save();
            context.Canvas.Scale(context.Unit);
            context.Canvas.Concat(in place);
            context.DrawSprite(sprite, sheet, Color with { A = Color.A * drawnSlots[i].Alpha });
            context.Canvas.Restore();
        }
    }
}
