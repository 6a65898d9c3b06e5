namespace Engine;

/// <summary>
/// A hand on a lever, a dial or a slider. The mouse pulls it the way that the thing goes, as that looks from where the player stands,
/// and the hand follows the thing on its course.
/// </summary>
internal sealed class FixtureDrag
{
    const float DRAG_SENSITIVITY = 0.1f;         // of the view, so that the thing stays under the mouse
    const float TWIST_SENSITIVITY = 0.4f;           // degrees
    const float COUNTS_PER_NOTCH = 30;
    const float DEPTH_TO_UP_WEIGHT = 0.4f;            // how much pushing something away counts as pushing it up

    // The hand goes on a little at the end of the way, so that the thing gets there for certain.
    const float OVERTRAVEL = 0.01f;               // metres
    const float TWIST_OVERTRAVEL = 5;             // degrees

    // Metres from the middle: held that far out, a wheel is not twisted but led round, as a crank is.
    const float CRANK_RADIUS = 0.07f;

    readonly IFixture _fixture;
    readonly Transform _part;
    readonly Pose _grip;

    // Fixed to the part: how it has turned shows in where this points.
    readonly Vector3 _localReference;
    Vector3 _lastReference, _lastPosition;

    // Metres or degrees away from where they were when the hand took hold.
    float _handTravel, _fixtureTravel;

    public FixtureDrag(IFixture fixture, Transform part, Pose grip)
    {
        (_fixture, _part, _grip) = (fixture, part, grip);
        _localReference = part.DirectionToLocal(Vectors.AnyPerpendicular(fixture.Axis));
        (_lastReference, _lastPosition) = (Reference, PartPosition);
    }

    /// <summary>Where the hand goes, in the room.</summary>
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

    /// <param name="view">The player's, in the room.</param>
    /// <param name="mouse">Dots to the right and down.</param>
    /// <param name="wheel">Notches away from the player.</param>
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

    /// <summary>Takes note of how far the thing has come.</summary>
    void TrackFixture()
    {
        var (reference, position) = (Reference, PartPosition);
        _fixtureTravel += _fixture.Motion == FixtureMotion.Slide ? Vector3.Dot(position - _lastPosition, Axis) : Vectors.SignedAngle(_lastReference, reference, Axis);
        (_lastReference, _lastPosition) = (reference, position);
    }

    /// <summary>Metres along a direction that the mouse means, by how that direction looks to the player.</summary>
    static float MouseTravelAlong(Pose view, Vector3 hand, Vector3 direction, Vector2 mouse)
    {
        var (viewPosition, viewDirection) = (view.ToLocal(hand), Vector3.Transform(direction, Quaternion.Conjugate(view.Rotation)));
        var depth = Math.Max(0.2f, viewPosition.Z);
        var screenDirection = new Vector2(viewDirection.X - viewPosition.X / depth * viewDirection.Z, viewDirection.Y - viewPosition.Y / depth * viewDirection.Z + DEPTH_TO_UP_WEIGHT * viewDirection.Z);
        var length = screenDirection.Length();
        return length < 1e-3f ? 0 : Vector2.Dot(new Vector2(mouse.X, -mouse.Y), screenDirection / length) * float.DegreesToRadians(DRAG_SENSITIVITY) * depth;
    }

    /// <summary>1 if it turns clockwise about its axis for the player, otherwise -1.</summary>
    float ClockwiseSign(Pose view) => Vector3.Dot(view.Position - Pivot, Axis) < 0 ? -1 : 1;
}
