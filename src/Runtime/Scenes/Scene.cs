namespace Fallowmere.Runtime;

/// <summary>A set of root objects that come and go together.</summary>
public sealed class Scene(string name)
{
    internal readonly List<SceneObject> roots = [];

    /// <summary>The name it was asked for by.</summary>
    public string Name => name;
    public IReadOnlyList<SceneObject> Roots => roots;

    internal void Add(SceneObject root)
    {
        root.scene = this;
        roots.Add(root);
    }

    /// <summary>An object by its path of names from the root.</summary>
    public SceneObject? Find(string path) => Find(roots, path);

    internal static SceneObject? Find(List<SceneObject> roots, string path)
    {
        int end = path.IndexOf('/');
        string first = end < 0 ? path : path[..end];
        return roots.Find(root => root.Name == first)?.Find(end < 0 ? "" : path[end..]);
    }
}
