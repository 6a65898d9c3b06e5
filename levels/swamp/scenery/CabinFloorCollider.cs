/// <summary>A floor that is solid only in some of the orientations, or tides, that its channel tells.</summary>
internal sealed class CabinFloorCollider : Component
{
    [Hears]
    internal IntEventData? _OnBathroomOrientationChanged;
    internal required Collider[] _Colliders;

    /// <summary>One entry for each value of the channel.</summary>
    internal required bool[] _collidersEnabledForOrientationIndex;

    protected override void OnEnable() => Hear(_OnBathroomOrientationChanged, OnOrientationChanged);

    void OnOrientationChanged(int orientationIndex)
    {
        foreach (var collider in _Colliders)
            collider.Enabled = _collidersEnabledForOrientationIndex[orientationIndex];
    }
}
