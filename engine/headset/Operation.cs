namespace Engine;

/// <summary>
/// A hand on a lever, a dial or a slider. The mouse pulls it the way that the thing goes, as that looks from where the player stands,
/// and the hand follows the thing on its course.
/// </summary>
internal sealed class Operation
{
    const float DEGREES_A_DOT = 0.1f;         // of the view, so that the thing stays under the mouse
    const float TWIST_A_DOT = 0.4f;           // degrees
    const float DOTS_A_NOTCH = 30;
    const float AWAY_IS_UP = 0.4f;            // how much pushing something away counts as pushing it up

    // The hand goes on a little at the end of the way, so that the thing gets there for certain.
    const float BEYOND = 0.01f;               // metres
    const float TWIST_BEYOND = 5;             // degrees

    // Metres from the middle: held that far out, a wheel is not twisted but led round, as a crank is.
    const float WIDE = 0.07f;

    readonly IFixture _fixture;
    readonly Transform _part;
    readonly Pose _grip;

    // Fixed to the part: how it has turned shows in where this points.
    readonly Vector3 _mark;
    Vector3 _lastMark, _lastPlace;

    // Metres or degrees away from where they were when the hand took hold.
    float _hand, _thing;

    public Operation(IFixture fixture, Transform part, Pose grip)
    {
        (_fixture, _part, _grip) = (fixture, part, grip);
        _mark = part.DirectionToLocal(Vectors.AnyPerpendicular(fixture.Axis));
        (_lastMark, _lastPlace) = (Mark, Place);
    }

    /// <summary>Where the hand goes, in the room.</summary>
    public Pose Hand
    {
        get
        {
            if (_fixture.Give == Give.Along)
                return _grip with { Position = _grip.Position + Axis * _hand };

            var turn = Rotations.About(Axis, _hand);
            return new Pose(Pivot + Vector3.Transform(_grip.Position - Pivot, turn), Quaternion.Normalize(turn * _grip.Rotation));
        }
    }

    Vector3 Pivot => Headset.ToRoom(_fixture.Pivot);

    Vector3 Axis => Headset.DirectionToRoom(_fixture.Axis);

    Vector3 Mark => Headset.DirectionToRoom(_part.DirectionToWorld(_mark));

    Vector3 Place => Headset.ToRoom(_part.Position);

    /// <param name="eyes">The player's, in the room.</param>
    /// <param name="mouse">Dots to the right and down.</param>
    /// <param name="wheel">Notches away from the player.</param>
    public void Pull(Pose eyes, Vector2 mouse, float wheel)
    {
        mouse.Y -= wheel * DOTS_A_NOTCH;
        Follow();
        var hand = Hand.Position;
        var arm = Vectors.ProjectOnPlane(hand - Pivot, Axis).Length();
        var (change, beyond) = _fixture.Give switch
        {
            Give.Twist when arm < WIDE => (Clockwise(eyes) * (mouse.X - mouse.Y) * TWIST_A_DOT, TWIST_BEYOND),
            Give.Along => (Along(eyes, hand, Axis, mouse), BEYOND),
            _ => (ToDegrees(Along(eyes, hand, Vector3.Cross(Axis, hand - Pivot).Direction(), mouse)), ToDegrees(BEYOND)),
        };

        var (back, on) = _fixture.Slack;
        _hand = Math.Clamp(_hand + change, _thing - back - beyond, _thing + on + beyond);

        float ToDegrees(float way) => float.RadiansToDegrees(way / Math.Max(0.02f, arm));
    }

    /// <summary>Takes note of how far the thing has come.</summary>
    void Follow()
    {
        var (mark, place) = (Mark, Place);
        _thing += _fixture.Give == Give.Along ? Vector3.Dot(place - _lastPlace, Axis) : Vectors.SignedAngle(_lastMark, mark, Axis);
        (_lastMark, _lastPlace) = (mark, place);
    }

    /// <summary>Metres along a direction that the mouse means, by how that direction looks to the player.</summary>
    static float Along(Pose eyes, Vector3 hand, Vector3 direction, Vector2 mouse)
    {
        var (at, way) = (eyes.ToInner(hand), Vector3.Transform(direction, Quaternion.Conjugate(eyes.Rotation)));
        var depth = Math.Max(0.2f, at.Z);
        var looks = new Vector2(way.X - at.X / depth * way.Z, way.Y - at.Y / depth * way.Z + AWAY_IS_UP * way.Z);
        var length = looks.Length();
        return length < 1e-3f ? 0 : Vector2.Dot(new Vector2(mouse.X, -mouse.Y), looks / length) * float.DegreesToRadians(DEGREES_A_DOT) * depth;
    }

    /// <summary>1 if it turns clockwise about its axis for the player, otherwise -1.</summary>
    float Clockwise(Pose eyes) => Vector3.Dot(eyes.Position - Pivot, Axis) < 0 ? -1 : 1;
}
