/*
 * Reads puppet files into bones, slots, animations and mix times, which Puppet then poses and
 * draws. Find keeps the results by name until the run state is reset; Read takes any XML and makes
 * a fresh Reader, whose lists fill up as it walks the tree. Bones and slots have to be read before
 * the animations, which point to them by index. Bones stand in file order and slots in drawing
 * order. After a reported mistake reading goes on, with a default in place of the value or without
 * the element.
 */
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Fallowmere.Runtime;

/// <summary>
/// A figure of bones and the pictures that hang on them, with its animations (content/puppets/NAME.xml):
/// <code>
/// &lt;Puppet mix=".2"&gt;
///   &lt;Bone name="hip" at="0,200"&gt;
///     &lt;Slot name="torso" sprite="cow/Body" at="0,30" /&gt;
///     &lt;Bone name="head" at="40,90" rotation="5"&gt; &lt;Slot name="eyes" sprites="open=cow/EyesOpen closed=cow/EyesClosed" /&gt; &lt;/Bone&gt;
///   &lt;/Bone&gt;
///   &lt;Animation name="idle" length="2"&gt;
///     &lt;Move bone="head" rotation="0:0 1:4 2:0" y="0:0 1:2 2:0" /&gt;
///     &lt;Show slot="eyes" sprite="0:open 1.7:closed 1.85:open" alpha="0:1" /&gt;
///     &lt;Event at="1" name="sfx_moo" /&gt;
///   &lt;/Animation&gt;
/// &lt;/Puppet&gt;
/// </code>
/// Places are in units of the pictures, y up; movements are added to the place of rest, scales multiplied. Slots are drawn in
/// the order of the file, unless one has order="n". Mix seconds between two animations: &lt;Mix from="idle" to="run" seconds=".1" /&gt;.
/// </summary>
public sealed class PuppetData
{
    /// <summary>
    /// A name without a file is kept as null, so that it is not searched for again before a reset.
    /// </summary>
    static readonly Dictionary<string, PuppetData?> Known = new(StringComparer.OrdinalIgnoreCase);

    static PuppetData()
    {
        RunState.OnReset(Known.Clear);
        ValueReader.Register(Find);
    }

    /// <summary>
    /// Parent is an index into Bones, or -1 at the root. Place, rotation (in degrees) and scale are
    /// relative to the parent.
    /// </summary>
    public sealed record Bone(string Name, int Parent, Vector2 At, float Rotation, Vector2 Scale);

    /// <param name="Sprites">Pictures by the name that animations show them under.</param>
    public sealed record Slot(string Name, int Bone, Vector2 At, float Rotation, Vector2 Scale, float Order, Dictionary<string, Sprite?> Sprites, string First);

    public sealed record Animation(string Name, float Length, BoneMove[] Moves, SlotShow[] Shows, (float Time, string Name)[] Events);

    /// <summary>
    /// A curve that is null leaves its part of the pose as the tracks below have set it.
    /// </summary>
    public sealed record BoneMove(int Bone, Curve? X, Curve? Y, Curve? Rotation, Curve? ScaleX, Curve? ScaleY);

    /// <summary>
    /// Slot is an index in drawing order. Puppet goes through the keys as listed and takes the last
    /// whose time has come, so they have to stand in rising order. Without Alpha the slot's alpha
    /// is left alone.
    /// </summary>
    public sealed record SlotShow(int Slot, (float Time, string Sprite)[] Sprites, Curve? Alpha);

    public required string Name { get; init; }
    /// <summary>
    /// Puppet applies it to root bones and to slots without a bone; the other bones inherit it
    /// through their parents.
    /// </summary>
    public required float Scale { get; init; }
    /// <summary>
    /// A parent has a lower index than its children, which lets Puppet place all bones in a single
    /// pass.
    /// </summary>
    public required Bone[] Bones { get; init; }
    public required Slot[] Slots { get; init; }
    public required Dictionary<string, Animation> Animations { get; init; }
    public required float DefaultMix { get; init; }
    public required Dictionary<(string From, string To), float> Mixes { get; init; }

    /// <summary>
    /// Pairs have a direction: with mix=".2" and a Mix of .1 from idle to run, going from run to
    /// idle takes .2.
    /// </summary>
    public float MixSeconds(string from, string to) => Mixes.GetValueOrDefault((from, to), DefaultMix);

    /// <summary>content/puppets/NAME.xml, or null.</summary>
    public static PuppetData? Find(string name)
    {
        if (Known.TryGetValue(name, out var known)) return known;
        string file = $"puppets/{name}.xml";
        return Known[name] = GameLoop.Current.Templates.Document(file) is { } document
            ? Read(document, name, error => GameLoop.Current.Templates.Report(error with { File = file }))
            : null;
    }

    /// <summary>Reads one from text of any origin. Mistakes are reported; what could be read is used.</summary>
    public static PuppetData Read(XElement document, string name, Action<ContentError> report) => new Reader(report).Read(document, name);

    /// <summary>
    /// Good for one document only, as the lists are not emptied.
    /// </summary>
    sealed class Reader(Action<ContentError> report)
    {
        const int DeepestBone = 100;

        readonly List<Bone> bones = [];
        readonly List<Slot> slots = [];

        public PuppetData Read(XElement document, string name)
        {
            // Has to come first: the initializer below copies both lists, and ReadAnimation looks
            // up names in them.
            ReadBones(document, -1);
            // Of animations with the same name, and of mixes for the same pair, the first counts.
            // A Mix without seconds gives 0, not the puppet's default.
            return new PuppetData
            {
                Name = name,
                Scale = Number(document, "scale") ?? 1,
                DefaultMix = Number(document, "mix") ?? 0,
                Bones = [.. bones],
                Slots = [.. slots.OrderBy(slot => slot.Order)],
                Animations = document.Elements("Animation").Select(ReadAnimation).GroupBy(a => a.Name).ToDictionary(group => group.Key, group => group.First()),
                Mixes = document.Elements("Mix").GroupBy(mix => (Text(mix, "from"), Text(mix, "to")))
                    .ToDictionary(group => group.Key, group => Number(group.First(), "seconds") ?? 0),
            };
        }

        /// <param name="depth">A file of a mod might go on until the stack is full.</param>
        void ReadBones(XElement parent, int parentIndex, int depth = 0)
        {
            // At the top, where parentIndex is -1, elements such as Animation and Mix are passed
            // over without a report, since Read fetches them itself.
            foreach (var element in parent.Elements())
            {
                // The puppet's own bones are met at depth 0, so a chain of 100 is read, and the
                // 101st is reported and skipped with all that it holds.
                if (element.Name.LocalName == "Bone" && depth == DeepestBone) Report(element, $"more than {DeepestBone} bones hang on each other");
                else if (element.Name.LocalName == "Bone")
                {
                    bones.Add(new Bone(Text(element, "name"), parentIndex, Pair(element, "at"), Number(element, "rotation") ?? 0, Pair(element, "scale", 1)));
                    // Passes the index of the bone just added. Its whole subtree is read before
                    // its next sibling, which keeps parents in front of their children.
                    ReadBones(element, bones.Count - 1, depth + 1);
                }
                else if (element.Name.LocalName == "Slot") ReadSlot(element, parentIndex);
                else if (parentIndex >= 0) Report(element, $"a bone holds Bone and Slot, not {element.Name.LocalName}");
            }
        }

        void ReadSlot(XElement element, int bone)
        {
            var sprites = new Dictionary<string, Sprite?>();
            // A single sprite becomes a list of one: "cow/Body" is read as "shown=cow/Body".
            var listed = element.Attribute("sprites")?.Value ?? "shown=" + Text(element, "sprite");
            foreach (var word in listed.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            {
                // "open=cow/EyesOpen" is split at the first "=". Without one the index is -1, so
                // the path begins at 0 and the whole word serves as name and path.
                int equals = word.IndexOf('=');
                string path = word[(equals + 1)..];
                var sprite = path == "" ? null : ValueReader.Read(path, typeof(Sprite)) as Sprite;
                // An empty path, as in "none=", is no mistake: the name shows nothing. An unknown
                // path is reported, and its name stays in the list with null.
                if (sprite is null && path != "") Report(element, $"no sprite '{path}'");
                sprites[equals < 0 ? word : word[..equals]] = sprite;
            }
            string first = element.Attribute("first")?.Value ?? sprites.Keys.FirstOrDefault("");
            // Without an order a slot takes its number in the file, counted from 0, so order=".5"
            // puts one between the first two. Equal orders keep the file's order, as OrderBy is
            // stable.
            slots.Add(new Slot(Text(element, "name"), bone, Pair(element, "at"), Number(element, "rotation") ?? 0, Pair(element, "scale", 1),
                Number(element, "order") ?? slots.Count, sprites, first));
        }

        Animation ReadAnimation(XElement element)
        {
            // Must sort just as Read does, because the index found in this list is used on the
            // finished Slots array. A different order here would make animations change the wrong
            // slots.
            var ordered = slots.OrderBy(slot => slot.Order).ToList();
            // Where scaleX or scaleY gives no curve, scale is used for that axis. Moves of an
            // unknown bone come with index -1 and are dropped.
            var moves = element.Elements("Move").Select(move => new BoneMove(
                Index(move, "bone", bones.FindIndex(bone => bone.Name == Text(move, "bone"))),
                Track(move, "x"), Track(move, "y"), Track(move, "rotation"), Track(move, "scaleX") ?? Track(move, "scale"), Track(move, "scaleY") ?? Track(move, "scale")))
                .Where(move => move.Bone >= 0).ToArray();
            var shows = element.Elements("Show").Select(show => new SlotShow(
                Index(show, "slot", ordered.FindIndex(slot => slot.Name == Text(show, "slot"))), Keys(show), Track(show, "alpha")))
                .Where(show => show.Slot >= 0).ToArray();
            var events = element.Elements("Event").Select(e => (Number(e, "at") ?? 0, Text(e, "name"))).ToArray();
            // The length is not taken from the curves: without one it is 0, and Puppet stays at
            // the pose of time 0.
            return new Animation(Text(element, "name"), Number(element, "length") ?? 0, moves, shows, events);
        }

        (float, string)[] Keys(XElement show) => [.. (show.Attribute("sprite")?.Value ?? "")
            .Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
            .Select(word => word.Split(':'))
            .Select(key => key.Length == 2 && float.TryParse(key[0], System.Globalization.CultureInfo.InvariantCulture, out float time)
                ? (time, key[1])
                : Mistake(show, $"'{string.Join(':', key)}' is no key: expected time:name", (0f, "")))];

        Curve? Track(XElement element, string name) => Try(element, name, Curve.Parse);
        /// <summary>
        /// The cast makes T a float?, so an unreadable number gives null like a missing one, and
        /// the callers' ?? applies to both. With a plain float it would give 0.
        /// </summary>
        float? Number(XElement element, string name) => element.Attribute(name) is null ? null : Try(element, name, text => (float?)ValueReader.Number(text));

        /// <summary>
        /// When the attribute is missing, the default fills both axes: (1, 1) for scale, (0, 0) for
        /// a place.
        /// </summary>
        Vector2 Pair(XElement element, string name, float otherwise = 0) => element.Attribute(name) is null
            ? new Vector2(otherwise)
            : Try(element, name, text => (Vector2)ValueReader.Read(text, typeof(Vector2))!);   // this reader never answers null

        /// <summary>
        /// A missing attribute gives the default without a report; Text is the one to use for those
        /// that must be there.
        /// </summary>
        T? Try<T>(XElement element, string name, Func<string, T> read)
        {
            if (element.Attribute(name) is not { } attribute) return default;
            try
            {
                return read(attribute.Value);
            }
            catch (Exception error) when (ValueReader.IsMistake(error))
            {
                return Mistake<T?>(element, $"{name}: {error.Message}", default);
            }
        }

        string Text(XElement element, string name) =>
            element.Attribute(name)?.Value ?? Mistake(element, $"{element.Name.LocalName} needs '{name}'", "");

        /// <summary>
        /// Reports a name that was not found but still hands on the negative index, so callers have
        /// to filter it out.
        /// </summary>
        int Index(XElement element, string what, int index) =>
            index >= 0 ? index : Mistake(element, $"no {what} '{element.Attribute(what)?.Value}'", index);

        /// <summary>
        /// Returns the fallback, so that a report fits into an expression, after ?? or in a
        /// conditional.
        /// </summary>
        T Mistake<T>(XElement at, string message, T otherwise)
        {
            Report(at, message);
            return otherwise;
        }

        /// <summary>
        /// The cast is needed because XElement implements IXmlLineInfo explicitly. The number is 0
        /// if the document was loaded without line information.
        /// </summary>
        void Report(XElement at, string message) => report(new ContentError("", ((IXmlLineInfo)at).LineNumber, message));
    }
}
