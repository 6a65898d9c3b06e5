namespace Engine;

/// <summary>
/// Marks an object that the player should look at. While the object is out of view, an arrow at the window's edge says which way to turn.
/// </summary>
public sealed class OffscreenIndicator : Component
{
    /// <summary>The distance from the head, in metres, up to which the arrow is shown.</summary>
    public float Range { get; init; } = float.PositiveInfinity;

    /// <summary>The indicator whose object takes the least turning to see, or null if none is in range.</summary>
    internal static OffscreenIndicator? FindNearestToView(Transform head)
    {
        var (nearest, smallestAngle) = (default(OffscreenIndicator), float.PositiveInfinity);
        var all = EnabledComponents<OffscreenIndicator>.All;
        for (var i = 0; i < all.Count; i++)
        {
            var offset = all[i].Transform.Position - head.Position;
            var angle = Vectors.Angle(offset, head.Forward);
            if (angle < smallestAngle && offset.Length() <= all[i].Range)
                (nearest, smallestAngle) = (all[i], angle);
        }

        return nearest;
    }

    protected internal override void OnEnable() => EnabledComponents<OffscreenIndicator>.All.Add(this);

    protected internal override void OnDisable() => EnabledComponents<OffscreenIndicator>.All.Remove(this);
}
