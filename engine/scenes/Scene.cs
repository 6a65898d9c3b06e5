namespace Engine;

/// <summary>A loaded scene: the objects that came with it and those made since.</summary>
public sealed class Scene(string name, string path) : Entity
{
    readonly List<SceneObject> _roots = [];

    public string Name { get; } = name;

    /// <summary>Where its builder stands among the levels; menus are told by it.</summary>
    public string Path { get; } = path;

    public IReadOnlyList<SceneObject> Roots => _roots;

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
