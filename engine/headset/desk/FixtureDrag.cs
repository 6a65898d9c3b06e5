namespace Engine;

/// <summary>
/// A hand dragging a lever, dial or slider. Mouse movement is projected onto the fixture's direction of travel as seen on screen,
/// and the hand moves along the fixture's path.
/// </summary>
internal sealed class FixtureDrag
{
    const float DRAG_SENSITIVITY = 0.1f;         // view degrees per mouse count, so that the fixture tracks the mouse
    const float TWIST_SENSITIVITY = 0.4f;           // degrees per mouse count
    const float COUNTS_PER_NOTCH = 30;
    const float DEPTH_TO_UP_WEIGHT = 0.4f;            // how much motion away from the player counts as up on screen

    // The hand overshoots the end stops a little, so that the fixture is sure to reach them.
    const float OVERTRAVEL = 0.01f;               // metres
    const float TWIST_OVERTRAVEL = 5;             // degrees

    // A wheel held at least this many metres from its axis is cranked instead of twisted.
    const float CRANK_RADIUS = 0.07f;

    readonly IFixture _fixture;
    readonly Transform _part;
    readonly Pose _grip;

    // A direction perpendicular to the axis, in the part's local space, for measuring its rotation.
    readonly Vector3 _localReference;
    Vector3 _lastReference, _lastPosition;

    // Travel since the grab, in metres or degrees.
    float _handTravel, _fixtureTravel;

    public FixtureDrag(IFixture fixture, Transform part, Pose grip)
    {
        (_fixture, _part, _grip) = (fixture, part, grip);
        _localReference = part.DirectionToLocal(Vectors.AnyPerpendicular(fixture.Axis));
        (_lastReference, _lastPosition) = (Reference, PartPosition);
    }

    /// <summary>The hand's target pose in room space.</summary>
    public Pose HandPose
    {
        get
        {
            if (_fixture.Motion == FixtureMotion.Slide)
                return _grip with { Position = _grip.Position + Axis * _handTravel };

            var turn = Rotations.AxisAngle(Axis, _handTravel);
            return new Pose(Pivot + Vector3.Transform(_grip.Position - Pivot, turn), Quaternion.Normalize(turn * _grip.Rotation));
        }
    }

    Vector3 Pivot => Headset.ToRoom(_fixture.Pivot);

    Vector3 Axis => Headset.DirectionToRoom(_fixture.Axis);

    Vector3 Reference => Headset.DirectionToRoom(_part.DirectionToWorld(_localReference));

    Vector3 PartPosition => Headset.ToRoom(_part.Position);

    /// <param name="view">The head pose in room space.</param>
    /// <param name="mouse">Mouse counts right and down.</param>
    /// <param name="wheel">Wheel notches away from the player.</param>
    public void Drag(Pose view, Vector2 mouse, float wheel)
    {
        mouse.Y -= wheel * COUNTS_PER_NOTCH;
        TrackFixture();
        var hand = HandPose.Position;
        var radius = Vectors.ProjectOnPlane(hand - Pivot, Axis).Length();
        var (change, overtravel) = _fixture.Motion switch
        {
            FixtureMotion.Twist when radius < CRANK_RADIUS => (ClockwiseSign(view) * (mouse.X - mouse.Y) * TWIST_SENSITIVITY, TWIST_OVERTRAVEL),
            FixtureMotion.Slide => (MouseTravelAlong(view, hand, Axis, mouse), OVERTRAVEL),
            _ => (ToDegrees(MouseTravelAlong(view, hand, Vector3.Cross(Axis, hand - Pivot).Normalized(), mouse)), ToDegrees(OVERTRAVEL)),
        };

        var (back, forward) = _fixture.RemainingTravel;
        _handTravel = Math.Clamp(_handTravel + change, _fixtureTravel - back - overtravel, _fixtureTravel + forward + overtravel);

        float ToDegrees(float distance) => float.RadiansToDegrees(distance / Math.Max(0.02f, radius));
    }

    /// <summary>Accumulates how far the fixture has moved since the last call.</summary>
    void TrackFixture()
    {
        var (reference, position) = (Reference, PartPosition);
        _fixtureTravel += _fixture.Motion == FixtureMotion.Slide ? Vector3.Dot(position - _lastPosition, Axis) : Vectors.SignedAngle(_lastReference, reference, Axis);
        (_lastReference, _lastPosition) = (reference, position);
    }

    /// <summary>Converts mouse movement to metres along a direction, by projecting that direction onto the screen.</summary>
    static float MouseTravelAlong(Pose view, Vector3 hand, Vector3 direction, Vector2 mouse)
    {
        var (viewPosition, viewDirection) = (view.ToLocal(hand), Vector3.Transform(direction, Quaternion.Conjugate(view.Rotation)));
        var depth = Math.Max(0.2f, viewPosition.Z);
        var screenDirection = new Vector2(viewDirection.X - viewPosition.X / depth * viewDirection.Z, viewDirection.Y - viewPosition.Y / depth * viewDirection.Z + DEPTH_TO_UP_WEIGHT * viewDirection.Z);
        var length = screenDirection.Length();
        return length < 1e-3f ? 0 : Vector2.Dot(new Vector2(mouse.X, -mouse.Y), screenDirection / length) * float.DegreesToRadians(DRAG_SENSITIVITY) * depth;
    }

    /// <summary>1 if a positive rotation about the axis looks clockwise to the player, otherwise -1.</summary>
    float ClockwiseSign(Pose view) => Vector3.Dot(view.Position - Pivot, Axis) < 0 ? -1 : 1;
}
