namespace Engine;

/// <summary>
/// A scene as its authors write it down: what stands where, and what belongs together. Build runs once for every load;
/// nothing it makes takes a step before all of it stands.
/// </summary>
public abstract class SceneBuilder
{
    public virtual string Name => GetType().Name;

    public virtual string Path => $"levels/{Name}";

    public abstract void Build();

    /// <summary>Puts a thing with these components at the top of the scene.</summary>
    protected static SceneObject Place(string name, params ReadOnlySpan<Component> components) => Place(name, null, components);

    protected static SceneObject Place(string name, Transform? parent, params ReadOnlySpan<Component> components)
    {
        var placed = new SceneObject(name, parent);
        foreach (var component in components)
            placed.Add(component);

        return placed;
    }
}
