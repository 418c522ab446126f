/*
 * Builds a moving picture from the text that ModService.AnimatedConfig finds for a background.
 * TryGetCustomAnimatedCG makes an inactive root, lets ParseObj fill it and its children
 * recursively, then activates it and fits the images to their sprites. Components come from the
 * Kinds table and get their values by reflection in Set. The parsers report mistakes by throwing;
 * the listed exceptions end in one catch, which tells the mod, destroys the half-built tree and
 * returns null. Check takes the same path below an inactive object that is thrown away.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Vn;

namespace Fallowmere.Extras;

/// <summary>
/// Builds the moving pictures of mods out of their descriptions: a tree of objects with pictures and puppets. Only the components listed here
/// exist for them, and of those only these fields; a description with a mistake counts as none.
/// </summary>
public static class ModdedCGUtils
{
    /// <summary>
    /// For the whole tree, the root included.
    /// </summary>
    const int MostObjects = 300;
    /// <summary>
    /// Limit in both directions, for scales as well as positions.
    /// </summary>
    const float Farthest = 10_000;

    /// <summary>
    /// Keys are class names without namespace. The fields must be spelled as in the class, because
    /// Set looks them up by exact name, while descriptions may write them in any case. Make gives a
    /// new component at each call, so no two objects share one.
    /// </summary>
    static readonly Dictionary<string, (Func<Component> Make, string[] Fields)> Kinds = new()
    {
        [nameof(Image)] = (() => new Image { pointerTarget = false }, ["Sprite", "Color", "KeepAspect"]),
        [nameof(Puppet)] = (() => new Puppet(), ["playAtStart", "TimeScale", "Color"]),
        [nameof(AssetBundleVariantSpriteLoader)] = (() => new AssetBundleVariantSpriteLoader(), ["bundle", "imageName"]),
        [nameof(AssetBundleVariantSkeletonLoader)] = (() => new AssetBundleVariantSkeletonLoader(), ["bundle", "imageName"]),
        [nameof(SkeletonBGManager)] = (() => new SkeletonBGManager(), []),
    };

    /// <param name="parent">Below which it appears.</param>
    /// <returns>Null where no mod has one of this name, or a wrong one.</returns>
    public static SceneObject? TryGetCustomAnimatedCG(string background, SceneObject parent)
    {
        if (ModService.Instance?.AnimatedConfig(background) is not { } text) return null;
        var root = new SceneObject(background, parent);
        // Inactive until the whole tree stands, so a description that fails halfway never shows
        // its first half.
        root.SetActive(false);
        try
        {
            int left = MostObjects;
            ParseObj(root, new Fields(Json.Read(text)).Part("OBJ") ?? throw new FormatException("there is no \"OBJ\""), ref left);
            root.SetActive(true);
            // Comes after the activation and measures the sprites that the images hold by then.
            FitPictures(root);
            return root;
        }
        catch (Exception error) when (error is FormatException or System.Text.Json.JsonException or ArgumentException or OverflowException or InvalidCastException or System.Xml.XmlException or TargetInvocationException)
        {
            // The path before the colon is how Tell finds the owning mod. A mistake already told
            // by Check is not repeated when the game asks for the picture.
            ModService.Needed.Tell($"{ModService.Backgrounds}/{background}.txt: {error.Message}");
            root.DestroyNow();
            return null;
        }
    }

    /// <summary>Tells what is wrong with it, and shows nothing.</summary>
    internal static void Check(string background)
    {
        // The root is activated below an inactive parent and so stays unseen. Destroying that
        // parent takes the finished picture with it; after a mistake the root is already gone.
        var nowhere = new SceneObject(background);
        nowhere.SetActive(false);
        TryGetCustomAnimatedCG(background, nowhere);
        nowhere.DestroyNow();
    }

    static void ParseObj(SceneObject made, Fields description, ref int left)
    {
        // The count goes by reference through all branches: the 300th object brings it to 0, the
        // 301st to -1 and the whole picture is refused.
        if (--left < 0) throw new FormatException($"more than {MostObjects} objects");
        if (description.Has("Name")) made.Name = description.Text("Name");
        if (description.Has("Scale")) made.LocalScale = ParseVector(description.Text("Scale"));
        if (description.Has("Local Pos")) made.LocalPosition = ParseVector(description.Text("Local Pos"));
        // Children are finished before the components of their parent, so the search for a puppet
        // below finds theirs.
        foreach (var child in description.Parts("Children")) ParseObj(new SceneObject("", made), child, ref left);
        // "Components" must be there even if it is empty; name, scale, position and children may
        // be missing.
        foreach (string kind in description.Part("Components")?.Members.Keys ?? throw new FormatException("an object has no \"Components\""))
            ParseComponent(made, kind, description.Part("Components")!.Part(kind));   // it is there
        if (made.Get<SkeletonBGManager>() is not { } player) return;
        // Inactive ones must be included, since the root is still switched off while this runs.
        player._animatedSkeleton = made.GetInChildren<Puppet>(includeInactive: true);
        if (description.Part("SpineAnimationStates") is { } states) player.animationStates = ParseSkeletonAnimationStates(states);
    }

    static Vector2 ParseVector(string text)
    {
        // Numbers after the second are dropped, but they too must be within range. The comparison
        // is negated so that NaN, which is never less than or equal to anything, is refused as
        // well.
        var numbers = ValueReader.Numbers(text);
        if (numbers.Length < 2 || numbers.Any(number => !(MathF.Abs(number) <= Farthest))) throw new FormatException($"'{text}' is no place");
        return new(numbers[0], numbers[1]);
    }

    /// <param name="kind">With or without its namespace.</param>
    static void ParseComponent(SceneObject made, string kind, Fields? fields)
    {
        // "Some.Space.Image" is looked up as "Image"; without a dot, LastIndexOf gives -1 and the
        // name is taken from 0. An unknown kind costs only a warning, and the rest of the picture
        // is still built.
        if (!Kinds.TryGetValue(kind[(kind.LastIndexOf('.') + 1)..], out var known))
        {
            RuntimeConsole.Warning($"moving pictures of mods have no component '{kind}'");
            return;
        }
        // Filled first and added last, so the object receives it with its settings in place. A
        // setting that is not listed is skipped with a warning, but a listed one without "value"
        // throws and ends the picture.
        var component = known.Make();
        foreach (string name in fields?.Members.Keys ?? Enumerable.Empty<string>())
            if (known.Fields.FirstOrDefault(field => field.Equals(name, StringComparison.OrdinalIgnoreCase)) is not { } field) RuntimeConsole.Warning($"{kind} has no '{name}' for mods");
            else if (fields!.Part(name) is { } setting && setting.Has("value")) Set(component, field, setting.Text("value"));   // it has this one
            else throw new FormatException($"{kind}.{name} has no \"value\"");
        made.Add(component);
    }

    static void Set(Component component, string name, string text)
    {
        const BindingFlags Own = BindingFlags.Public | BindingFlags.Instance;
        // Fields go before properties, and the declared type decides how the text is read. What a
        // property's setter throws arrives wrapped in TargetInvocationException, which is why the
        // catch above lists it.
        if (component.GetType().GetField(name, Own) is { } field) field.SetValue(component, ValueReader.Read(text, field.FieldType));
        else if (component.GetType().GetProperty(name, Own) is { } property) property.SetValue(component, ValueReader.Read(text, property.PropertyType));
    }

    /// <summary>
    /// Each key is the name of a state, and the keys below it name its animations. A state without
    /// content gets an empty list.
    /// </summary>
    static List<AnimationStatesSkeleton> ParseSkeletonAnimationStates(Fields states) => [.. states.Members.Keys.Select(state => new AnimationStatesSkeleton
    {
        animationName = state,
        Animations = [.. states.Part(state)?.Members.Keys.Select(name => Layer(name, states.Part(state)!.Part(name))) ?? []],   // the state is there
    })];

    /// <summary>
    /// "Layer" and "Delay" must be whole numbers: with no settings the empty text makes int.Parse
    /// throw, as "0.5" does, and the picture is refused. "Loop" is true only for "1"; any other
    /// text, "true" included, means no loop.
    /// </summary>
    static AnimationStatesSkeleton.SkeletonAnimationLayer Layer(string name, Fields? settings) => new()
    {
        animationName = name,
        animationLayer = int.Parse(settings?.Text("Layer") ?? "", CultureInfo.InvariantCulture),
        delay = int.Parse(settings?.Text("Delay") ?? "", CultureInfo.InvariantCulture),
        willLoop = settings?.Text("Loop") == "1",
    };

    /// <summary>A picture is as large as it was drawn.</summary>
    static void FitPictures(SceneObject root)
    {
        // An image without a sprite keeps the size it has.
        foreach (var image in root.GetAllInChildren<Image>())
            if (image.Sprite is { } picture) image.Rect.Size = picture.Size;
    }
}
