namespace Engine;

/// <summary>A loaded scene: the objects that came with it and those made since.</summary>
public sealed class Scene(string name, string path) : Entity
{
    readonly List<SceneObject> _roots = [];

    public string Name { get; } = name;

    /// <summary>Where its builder stands among the levels; menus are told by it.</summary>
    public string Path { get; } = path;

    public IReadOnlyList<SceneObject> Roots => _roots;

    internal void Adopt(SceneObject root)
    {
        if (root.HomeScene == this)
            return;

        root.HomeScene?.Release(root);
        root.HomeScene = this;
        _roots.Add(root);
    }

    internal void Release(SceneObject root)
    {
        _roots.Remove(root);
        root.HomeScene = null;
    }

    public override string ToString() => Name;
}
