namespace Engine;

/// <summary>
/// An open vessel to throw things into. Whoever looks at any part of its triggers means the mouth: a throw at a bin's near side would land
/// in front of it.
/// </summary>
public interface IThrowTarget
{
    /// <summary>The middle of the opening, in world space.</summary>
    Vector3 Mouth { get; }
}
