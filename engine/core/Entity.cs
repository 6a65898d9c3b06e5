namespace Engine;

/// <summary>Anything with an identity: scene objects, their components, data assets.</summary>
public abstract class Entity
{
    /// <summary>Positive, and never given twice in a run.</summary>
    public int Id { get; } = Run.Current.NextId();

    public bool IsDestroyed { get; internal set; }
}

public static class EntityExtensions
{
    /// <summary>
    /// The value, or null once it is destroyed. Whoever keeps something that may end before him reads it through this,
    /// and then <c>is null</c>, <c>?.</c> and <c>??</c> tell the truth.
    /// </summary>
    public static T? Live<T>(this T? value) where T : class => value is Entity { IsDestroyed: true } ? null : value;
}
