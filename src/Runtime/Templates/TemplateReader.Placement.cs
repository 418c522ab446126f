using System.Numerics;
using System.Xml.Linq;

namespace Fallowmere.Runtime;

/// <summary>The attributes that every object understands.</summary>
sealed partial class TemplateReader
{
    /// <summary>Names for the usual anchors, as "x,y" or "left,bottom,right,top" in shares of the parent.</summary>
    static readonly Dictionary<string, string> AnchorNames = new()
    {
        ["center"] = ".5,.5", ["left"] = "0,.5", ["right"] = "1,.5", ["top"] = ".5,1", ["bottom"] = ".5,0",
        ["top-left"] = "0,1", ["top-right"] = "1,1", ["bottom-left"] = "0,0", ["bottom-right"] = "1,0",
        ["stretch"] = "0,0,1,1", ["stretch-top"] = "0,1,1,1", ["stretch-bottom"] = "0,0,1,0", ["stretch-middle"] = "0,.5,1,.5",
        ["stretch-left"] = "0,0,0,1", ["stretch-right"] = "1,0,1,1", ["stretch-center"] = ".5,0,.5,1",
    };

    // Applied in this order, whatever the order in the file: a margin needs the pivot.
    static readonly Dictionary<string, Action<SceneObject, string>> Placements = new()
    {
        ["name"] = (o, text) => o.Name = text,
        ["tag"] = (o, text) => o.Tag = text,
        ["active"] = (o, text) => o.ActiveSelf = bool.Parse(text),
        ["rotation"] = (o, text) => o.LocalRotation = ValueReader.Number(text),
        ["scale"] = (o, text) => o.LocalScale = Pair(text),
        ["pivot"] = (o, text) => o.EnsureRect().Pivot = Pair(text),
        ["anchor"] = (o, text) => Anchor(o.EnsureRect(), ValueReader.Numbers(AnchorNames.GetValueOrDefault(text, text))),
        ["size"] = (o, text) => o.EnsureRect().SizeDelta = Pair(text),   // along a stretched axis: what it has above the parent
        ["inset"] = (o, text) => Inset(o.EnsureRect(), ValueReader.Numbers(text)),
        ["position"] = (o, text) =>
        {
            if (o.Rect is null) o.LocalPosition = Pair(text);
            else o.Rect.Position = Pair(text);
        },
    };

    void Place(SceneObject target, XElement element, Scope scope)
    {
        foreach (var (name, place) in Placements)
        {
            if (element.Attribute(name) is not { } attribute) continue;
            try
            {
                place(target, Fill(attribute.Value, scope));
            }
            catch (Exception error) when (ValueReader.IsMistake(error))
            {
                Error(scope, attribute, $"{name}: {error.Message}");
            }
        }
    }

    /// <summary>For elements that hold nothing but placement.</summary>
    void RefuseOthers(XElement element, Scope scope, string allowed = "")
    {
        foreach (var attribute in element.Attributes())
            if (attribute.Name.LocalName is var name && name != allowed && !Placements.ContainsKey(name))
                Error(scope, attribute, $"Object has no attribute '{name}'{Spelling.Closest(name, Placements.Keys)}");
    }

    static Vector2 Pair(string text) => (Vector2)ValueReader.Read(text, typeof(Vector2))!;   // this reader never answers null

    static void Anchor(Rect rect, float[] n)
    {
        if (n.Length is not (2 or 4)) throw new FormatException("expected a name such as top-left, two numbers or four");
        rect.AnchorMin = new(n[0], n[1]);
        rect.AnchorMax = new(n[^2], n[^1]);
        rect.SizeDelta *= new Vector2(n[0] == n[^2] ? 1 : 0, n[1] == n[^1] ? 1 : 0);
    }

    /// <summary>Fills the parent but for a margin: one number, or left, top, right, bottom.</summary>
    static void Inset(Rect rect, float[] n)
    {
        if (n.Length == 1) rect.Stretch(n[0], n[0], n[0], n[0]);
        else if (n.Length == 4) rect.Stretch(n[0], n[1], n[2], n[3]);
        else throw new FormatException("expected one number, or left,top,right,bottom");
    }
}
