using System.Xml;
using System.Xml.Linq;

namespace Fallowmere.Runtime;

/// <summary>A mistake in a file that somebody wrote by hand.</summary>
public readonly record struct ContentError(string File, int Line, string Message)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}: {Message}" : $"{File}: {Message}";
}

/// <summary>
/// Scenes and templates as text. A template is read once into a silent tree, the prototype; <see cref="SceneObject.Copy"/>
/// makes living ones of it.
/// </summary>
public sealed class TemplateLibrary(ContentFiles files)
{
    readonly Dictionary<string, SceneObject?> prototypes = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, XElement?> documents = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Who is told of mistakes. The game prints them and goes on; the content build collects them.</summary>
    public Action<ContentError> Report { get; set; } = error => RuntimeConsole.Error(error.ToString());

    /// <summary>Sees each field that a file fills, with the text that it gets and who knows where that was written: the build checks names of which the types know nothing.</summary>
    public Action<XAttribute, string, Func<XObject, ContentError>>? Noted { get; set; }

    /// <summary>False also for one that cannot be read, so that nobody leaves a good scene for it.</summary>
    public bool HasScene(string name) => Document(SceneFile(name)) is { } document && (Other(document) is not { } other || HasScene(other));

    /// <summary>Other pictures have come for them: they are read anew.</summary>
    public void Forget() => prototypes.Clear();

    /// <summary>The silent prototype, or null when there is no such file.</summary>
    public SceneObject? Find(string path)
    {
        if (prototypes.TryGetValue(path, out var known)) return known;
        if (Document(TemplateFile(path)) is not { } document) return prototypes[path] = null;
        var reader = new TemplateReader(this);
        // Known before its fields are set, so that two templates may refer to each other.
        return reader.ReadTemplate(document, TemplateFile(path), root => prototypes[path] = root);
    }

    /// <summary>The same for one that lies in a bundle.</summary>
    internal SceneObject? Read(AssetSource source)
    {
        try
        {
            using var stream = source.Open();
            var document = XDocument.Load(stream, LoadOptions.SetLineInfo).Root!;   // a document without a root is refused
            return new TemplateReader(this).ReadTemplate(document, source.Place, _ => { });
        }
        catch (XmlException error)
        {
            Report(new ContentError(source.Place, error.LineNumber, error.Message));
            return null;
        }
    }

    /// <summary>The objects of a scene, not yet activated.</summary>
    internal IReadOnlyList<SceneObject> BuildScene(string name)
    {
        var document = Document(SceneFile(name)) ?? throw new FileNotFoundException($"No scene '{name}'");
        if (Other(document) is { } other) return BuildScene(other);
        return new TemplateReader(this).ReadScene(document, SceneFile(name));
    }

    /// <summary>Reads a scene or template only to find its mistakes.</summary>
    public void Check(string file)
    {
        if (Document(file) is not { } document) return;
        if (document.Name.LocalName == "Scene")
        {
            if (Other(document) is not { } other) new TemplateReader(this).ReadScene(document, file);
            else if (!HasScene(other)) Report(new ContentError(file, 1, $"no scene '{other}'"));
        }
        else Find(Path.ChangeExtension(file["templates/".Length..], null));
    }

    internal XElement? Document(string file)
    {
        if (documents.TryGetValue(file, out var known)) return known;
        XElement? root = null;
        try
        {
            if (files.Find(file) is { } path)
            {
                using var reader = XmlReader.Create(path);
                root = XDocument.Load(reader, LoadOptions.SetLineInfo).Root;
            }
        }
        catch (XmlException error)
        {
            Report(new ContentError(file, error.LineNumber, error.Message));
        }
        return documents[file] = root;
    }

    internal static string TemplateFile(string path) => $"templates/{path}.xml";

    /// <summary>The scene whose file serves this one too.</summary>
    static string? Other(XElement scene) => scene.Attribute("same")?.Value;

    static string SceneFile(string name) => $"scenes/{name}.xml";
}
