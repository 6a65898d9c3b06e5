namespace Engine;

/// <summary>How a body is kept from passing through things between two steps.</summary>
public enum CollisionDetection
{
    /// <summary>Its way is searched when it goes so fast that it could miss something.</summary>
    Discrete,

    /// <summary>Its way is searched whenever it moves. The kinds differ in their names only.</summary>
    Continuous,
    ContinuousDynamic,
    ContinuousSpeculative,
}
