namespace Engine;

/// <summary>Base of everything with an instance id: scene objects, components, data assets.</summary>
public abstract class Entity
{
    /// <summary>Positive and unique within a run.</summary>
    public int Id { get; } = Run.Current.NextId();

    public bool IsDestroyed { get; internal set; }
}

public static class EntityExtensions
{
    /// <summary>
    /// The value, or null once it is destroyed. Read references that may outlive their target through this, so that
    /// <c>is null</c>, <c>?.</c> and <c>??</c> treat a destroyed entity as absent.
    /// </summary>
    public static T? Live<T>(this T? value)
        where T : class => value is Entity { IsDestroyed: true } ? null : value;
}
