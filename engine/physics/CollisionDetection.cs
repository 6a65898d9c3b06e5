namespace Engine;

/// <summary>How a body is kept from tunnelling between two steps.</summary>
public enum CollisionDetection
{
    /// <summary>The body is swept only when it is fast enough to tunnel.</summary>
    Discrete,

    /// <summary>The body is swept whenever it moves. The three continuous modes behave alike.</summary>
    Continuous,
    ContinuousDynamic,
    ContinuousSpeculative,
}
