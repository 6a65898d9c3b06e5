namespace Engine;

/// <summary>An object whose triggers wait for a hand, such as a raised mitten. The crosshair stops at them as at a surface.</summary>
public interface ITouchZone
{
    /// <summary>The term by which the line of keys names a long press here. Null for the usual "touch".</summary>
    string? HoldTerm => null;

    /// <summary>A palm rests on top of it, wherever the player looks at it. On the near side of glass, the hand would seem to be behind it.</summary>
    bool IsTouchedFromAbove => false;
}
