/// <summary>One stop of a character's path: its transform is the pose to arrive in, its fields describe the leg that leads there.</summary>
internal sealed class CharacterWaypoint : Component
{
    /// <summary>Turns towards the waypoint before walking.</summary>
    internal bool _faceDestination = true;

    internal CharacterBase.MovementEasing _easing;

    /// <summary>Turns into the waypoint's rotation while walking, instead of afterwards.</summary>
    internal bool _orientToDestinationBeforeArriving;

    /// <summary>The share of the leg after which that turn begins.</summary>
    internal float _normalizedOrientationStartTime;

    /// <summary>Ends the walking animation on arrival.</summary>
    internal bool _isFinalWaypoint;

    internal bool _overrideMovementSettings;
    internal CharacterBase.Movement _movementSettingsOverride = new();

    public bool FaceDestination => _faceDestination;

    public CharacterBase.MovementEasing Easing => _easing;

    public bool OrientToDestinationBeforeArriving => _orientToDestinationBeforeArriving;

    public float NormalizedOirentationStartTime => _normalizedOrientationStartTime;

    public bool IsFinalWaypoint => _isFinalWaypoint;

    public bool OverrideMovementSettings => _overrideMovementSettings;

    public CharacterBase.Movement MovementSettingsOverride => _movementSettingsOverride;

    /// <summary>
    /// Places a path that is walked without a halt, and ends facing <paramref name="finalYaw"/>. All is in the parent's space.
    /// </summary>
    public static CharacterWaypoint[] PlacePath(Transform parent, float finalYaw, params ReadOnlySpan<Vector3> points)
    {
        var path = new CharacterWaypoint[points.Length];
        for (var i = 0; i < path.Length; i++)
        {
            var isLast = i == path.Length - 1;
            var stop = new SceneObject($"Waypoint {i}", parent);
            stop.Transform.SetLocalPose(
                points[i],
                isLast ? Rotations.Euler(0, finalYaw, 0) : Rotations.Look((points[i + 1] - points[i]) with { Y = 0 })
            );
            path[i] = stop.Add(
                new CharacterWaypoint
                {
                    _faceDestination = i == 0,
                    _easing =
                        isLast ? CharacterBase.MovementEasing.EaseOut
                        : i == 0 ? CharacterBase.MovementEasing.EaseIn
                        : CharacterBase.MovementEasing.Linear,
                    _orientToDestinationBeforeArriving = !isLast,
                    _normalizedOrientationStartTime = 0.6f,
                    _isFinalWaypoint = isLast,
                }
            );
        }

        return path;
    }
}
