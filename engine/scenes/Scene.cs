namespace Engine;

/// <summary>A loaded scene and its root objects.</summary>
public sealed class Scene(string name, string path) : Entity
{
    readonly List<SceneObject> _roots = [];

    public string Name { get; } = name;

    /// <summary>The builder's path among the levels. Menu scenes are recognised by it.</summary>
    public string Path { get; } = path;

    public IReadOnlyList<SceneObject> Roots => _roots;

    /// <summary>Whether something that belongs here could not be loaded or built. The log names it.</summary>
    public bool IsIncomplete { get; internal set; }

    internal void AddRoot(SceneObject root)
    {
        if (root.RootScene == this)
            return;

        root.RootScene?.RemoveRoot(root);
        root.RootScene = this;
        _roots.Add(root);
    }

    internal void RemoveRoot(SceneObject root)
    {
        _roots.Remove(root);
        root.RootScene = null;
    }

    public override string ToString() => Name;
}
