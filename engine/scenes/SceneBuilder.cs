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

    /// <summary>Builds parts of the scene, each for itself: if one fails, that is logged, and the others are still built.</summary>
    /// <returns>Whether all parts were built.</returns>
    public static bool BuildEach(params ReadOnlySpan<Action> parts)
    {
        var areBuilt = true;
        foreach (var part in parts)
        {
            try
            {
                part();
            }
            catch (Exception exception)
            {
                areBuilt = false;
                Scenes.Active.IsIncomplete = true;
                Log.Exception(exception, Scenes.Active);
            }

            Scenes.PartBuilt.Run();
        }

        return areBuilt;
    }

    /// <summary>Creates a root object with these components.</summary>
    public static SceneObject Place(string name, params ReadOnlySpan<Component> components) => Place(name, null, components);

    /// <summary>Creates an object with these components.</summary>
    public static SceneObject Place(string name, Transform? parent, params ReadOnlySpan<Component> components)
    {
        var placed = new SceneObject(name, parent);
        foreach (var component in components)
            placed.Add(component);

        return placed;
    }
}
