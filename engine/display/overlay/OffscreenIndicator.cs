namespace Engine;

/// <summary>
/// Marks an object that the player should look at. While the object is out of view, an arrow at the window's edge says which way to turn.
/// </summary>
public sealed class OffscreenIndicator : Component
{
    /// <summary>The distance from the head, in metres, up to which the arrow is shown.</summary>
    public float Range { get; init; } = float.PositiveInfinity;

    /// <summary>The indicator whose object takes the least turning to see, or null if none is in range.</summary>
    /// <param name="last">The one before, which gives way only to one that takes clearly less.</param>
    public static OffscreenIndicator? FindNearestToView(Transform head, OffscreenIndicator? last)
    {
        const float HYSTERESIS = 20; // degrees
        var (nearest, smallestAngle) = (default(OffscreenIndicator), float.PositiveInfinity);
        var all = EnabledComponents<OffscreenIndicator>.All;
        for (var i = 0; i < all.Count; i++)
        {
            var offset = all[i].Transform.Position - head.Position;
            var angle = Vectors.Angle(offset, head.Forward) - (all[i] == last ? HYSTERESIS : 0);
            if (angle < smallestAngle && offset.Length() <= all[i].Range)
                (nearest, smallestAngle) = (all[i], angle);
        }

        return nearest;
    }

    protected internal override void OnEnable() => EnabledComponents<OffscreenIndicator>.All.Add(this);

    protected internal override void OnDisable() => EnabledComponents<OffscreenIndicator>.All.Remove(this);
}
