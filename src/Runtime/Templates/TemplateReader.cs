using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Fallowmere.Runtime;

/// <summary>
/// Builds one tree from its files in two passes: first all objects and components, then all fields, since a field may refer
/// to anything in the tree.
/// </summary>
sealed partial class TemplateReader(TemplateLibrary library)
{
    const int DeepestUse = 32;

    /// <summary>One use of one file: whose root '#' means, and what its {parameters} stand for.</summary>
    /// <param name="use">The element that uses it, in the file of the scope outside.</param>
    internal sealed class Scope(string file, Dictionary<string, string> parameters, Scope? outside = null, XElement? use = null)
    {
        public readonly string File = file;
        public readonly Dictionary<string, string> Parameters = parameters;
        public readonly HashSet<string> Used = [];
        public SceneObject Root = null!;   // set by the first object of the file, before any field is read
        public int Depth;

        /// <summary>Where somebody wrote it: what fills a {parameter} stands at the use.</summary>
        public ContentError Origin(XObject at) => outside is not null && at is XAttribute { Value: var text } && text.Contains('{')
            && Parameter().Match(text) is { Success: true } match && use!.Attribute(match.Groups[1].Value) is { } given   // comes with the scope outside
                ? outside.Origin(given) : new(File, ((IXmlLineInfo)at).LineNumber, "");
    }

    readonly List<(object Target, XElement Source, Scope Scope)> fields = [];
    readonly List<(Scope Inner, Scope Outer, XElement Use)> uses = [];
    readonly List<SceneObject> sceneRoots = [];

    public SceneObject ReadTemplate(XElement document, string file, Action<SceneObject> announce)
    {
        var scope = new Scope(file, []);
        var root = ReadObject(document, null, scope);
        announce(root);
        SetFields();
        return root;
    }

    public List<SceneObject> ReadScene(XElement document, string file)
    {
        foreach (var element in document.Elements())
        {
            var scope = new Scope(file, []);   // '#' means the root that the reference stands below
            if (element.Name.LocalName is "Object" or "Use") sceneRoots.Add(ReadObject(element, null, scope));
            else Error(scope, element, $"a scene holds Object and Use, not {element.Name.LocalName}");
        }
        SetFields();
        return sceneRoots;
    }

    SceneObject ReadObject(XElement element, SceneObject? parent, Scope scope) =>
        element.Name.LocalName == "Use" ? ReadUse(element, parent, scope) : ReadOwnObject(element, parent, scope);

    SceneObject ReadOwnObject(XElement element, SceneObject? parent, Scope scope)
    {
        if (element.Name.LocalName != "Object") Error(scope, element, $"expected Object or Use, found {element.Name.LocalName}");
        var result = new SceneObject(Attribute(element, "name", scope) ?? "Object", parent, building: true);
        scope.Root ??= result;
        ReadContents(element, result, scope);
        Place(result, element, scope);
        RefuseOthers(element, scope);
        return result;
    }

    SceneObject ReadUse(XElement element, SceneObject? parent, Scope scope)
    {
        string path = Attribute(element, "template", scope) ?? "";
        var file = TemplateLibrary.TemplateFile(path);
        var document = library.Document(file);
        if (document is null || scope.Depth >= DeepestUse)
        {
            Error(scope, element, document is null ? $"no template '{path}'" : $"template '{path}' uses itself without end");
            return new SceneObject(Attribute(element, "name", scope) ?? path, parent, building: true);
        }
        var parameters = new Dictionary<string, string>();
        foreach (var attribute in element.Attributes())
            if (!Placements.ContainsKey(attribute.Name.LocalName) && attribute.Name.LocalName != "template")
                parameters[attribute.Name.LocalName] = Fill(attribute.Value, scope);
        var inner = new Scope(file, parameters, scope, element) { Depth = scope.Depth + 1 };
        uses.Add((inner, scope, element));
        var result = ReadObject(document, parent, inner);
        scope.Root ??= result;
        Place(result, element, scope);
        ReadContents(element, result, scope);
        return result;
    }

    /// <summary>Components and children. A component that the object already has is changed, not added again.</summary>
    void ReadContents(XElement element, SceneObject target, Scope scope)
    {
        foreach (var child in element.Elements())
        {
            string name = child.Name.LocalName;
            if (name is "Object" or "Use") continue;
            if (name == "At")
            {
                string path = Attribute(child, "path", scope) ?? "";
                if (target.Find(path) is not { } inner)
                {
                    Error(scope, child, $"'{target.Name}' has no object '{path}'");
                    continue;
                }
                Place(inner, child, scope);
                RefuseOthers(child, scope, allowed: "path");
                ReadContents(child, inner, scope);
                continue;
            }
            if (AuthoredTypes.Component(name) is not { } type)
            {
                Error(scope, child, $"no component '{name}'{AuthoredTypes.Closest(name)}");
                continue;
            }
            var existing = element.Name.LocalName == "Object" ? null : target.components.Find(c => type.IsInstanceOfType(c));
            fields.Add((existing ?? target.Add((Component)Activator.CreateInstance(type)!), child, scope));   // a component type is no Nullable
        }
        foreach (var child in element.Elements())
            if (child.Name.LocalName is "Object" or "Use") ReadObject(child, target, scope);
    }

    void SetFields()
    {
        var setter = new FieldSetter(library, sceneRoots, Error, Fill);
        foreach (var (target, source, scope) in fields) setter.SetAll(target, source, scope);
        foreach (var (inner, outer, use) in uses)
            foreach (var name in inner.Parameters.Keys.Except(inner.Used))
                Error(outer, use.Attribute(name)!, $"{inner.File} has no parameter '{name}'");   // each came from an attribute
    }

    void Error(Scope scope, XObject at, string message) => library.Report(scope.Origin(at) with { Message = message });

    string? Attribute(XElement element, string name, Scope scope) =>
        element.Attribute(name) is { } attribute ? Fill(attribute.Value, scope) : null;

    /// <summary>Puts the values of {parameters} in; {name|text} has a text for when none is given.</summary>
    static string Fill(string text, Scope scope) => !text.Contains('{') ? text : Parameter().Replace(text, match =>
    {
        string name = match.Groups[1].Value;
        scope.Used.Add(name);
        return scope.Parameters.GetValueOrDefault(name, match.Groups[2].Value);
    });

    [GeneratedRegex(@"\{([A-Za-z]\w*)(?:\|([^}]*))?\}")]
    private static partial Regex Parameter();
}
