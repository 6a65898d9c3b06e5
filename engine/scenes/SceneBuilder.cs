namespace Engine;

/// <summary>
/// Defines a scene in code: its objects and their wiring. Build runs once per load, and no lifecycle hook of the objects it
/// creates runs before it returns.
/// </summary>
public abstract class SceneBuilder
{
    public virtual string Name => GetType().Name;

    public virtual string Path => $"levels/{Name}";

    public abstract void Build();

    /// <summary>Creates a root object with these components.</summary>
    protected static SceneObject Place(string name, params ReadOnlySpan<Component> components) => Place(name, null, components);

    protected static SceneObject Place(string name, Transform? parent, params ReadOnlySpan<Component> components)
    {
        var placed = new SceneObject(name, parent);
        foreach (var component in components)
            placed.Add(component);

        return placed;
    }
}
