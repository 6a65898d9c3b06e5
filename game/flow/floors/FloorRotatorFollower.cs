/// <summary>Leaves its turning floor's hierarchy, and follows only the floor's position, or only its rotation.</summary>
internal sealed class FloorRotatorFollower : Component
{
    internal required FloorRotator _RotatorToFollow;
    internal bool _followPosition,
        _followRotation;

    Vector3 _localStartPos;

    protected override void OnCreate()
    {
        // Read before detaching, while the position is still relative to the parent.
        _localStartPos = Transform.LocalPosition;
        Transform.SetParent(null);
    }

    /// <summary>
    /// The floor already has its new pose when this is raised, so Follow can read its position.
    /// </summary>
    protected override void OnEnable() => Hear(_RotatorToFollow.OnFloorRotateComplete, Follow);

    void Follow(FloorRotator.RotationSettings from, FloorRotator.RotationSettings to)
    {
        // Takes the floor's world rotation outright, dropping any rotation of its own.
        if (_followRotation)
            Transform.Rotation = to.Rotation;
        // Swings the starting offset round with the floor: from an unrotated start, (2, 0, 0)
        // becomes (0, 2, 0) after 90 degrees.
        if (_followPosition)
            Transform.Position = _RotatorToFollow.Transform.Position + Vector3.Transform(_localStartPos, to.Rotation);

        Transform.MarkTeleport();
    }
}

/// <summary>Switches objects on and off with a turning floor's orientation.</summary>
internal sealed class FloorRotationObjectToggle : Component
{
    [Hears]
    internal required IntEventData _OnBathroomOrientationChanged;
    internal required IReadOnlyList<ToggleObject> _ToggleObjects;

    protected override void OnEnable() => Hear(_OnBathroomOrientationChanged, Toggle);

    void Toggle(int orientation)
    {
        // An array with no entry for the raised orientation throws, leaving later objects
        // unswitched.
        foreach (var (obj, isActiveIn) in _ToggleObjects)
            obj.ActiveSelf = isActiveIn[orientation];
    }

    internal sealed record ToggleObject(SceneObject _Object, params bool[] _toggleStatusForOrientationIndex);
}
