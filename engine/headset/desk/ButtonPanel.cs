namespace Engine;

/// <summary>
/// For an object whose buttons are pushed in turn. The hand waits beside all of them, since players watch the others too.
/// </summary>
public sealed class ButtonPanel : Component
{
    /// <summary>Metres from the object's origin to the farthest button's rim.</summary>
    public required float Radius { get; init; }

    /// <summary>Its buttons lie in a bow round the player. The hand waits before all of them, so that it meets none on its way.</summary>
    public bool IsCurved { get; init; }
}
