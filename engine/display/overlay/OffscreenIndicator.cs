namespace Engine;

/// <summary>While it is enabled and out of view, the window shows an arrow at its edge that says which way to turn.</summary>
public sealed class OffscreenIndicator : Component
{
    /// <summary>Metres from the head beyond which it isn't meant for the player.</summary>
    public float Range { get; init; } = float.PositiveInfinity;

    /// <summary>The one that takes the least turning to see, or null if none is in range.</summary>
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
