namespace Engine;

/// <summary>
/// The person in the emulated headset: a head that looks around, feet that may take a small step, two arms. Whoever steers it
/// says what to do; how a body does that, and how long it takes, is written here once.
/// </summary>
sealed class Figure
{
    /// <summary>Metres that the player can step from the middle of his room, each way.</summary>
    public const float PLAY_AREA = 0.5f;

    /// <summary>Metres from the shoulder to the palm of somebody who leans into it a little.</summary>
    public const float ARM_LENGTH = 0.8f;

    const float STEEPEST = 85;                // degrees that a neck bends up or down
    const float STEPPING_PACE = 0.9f;         // metres a second
    const float MOST_LIFE = 0.004f;           // metres that a resting hand breathes

    readonly List<Performance> _performances = [];
    Glide _steps;
    Vector3 _feet;
    float _time;

    public Arm Left { get; } = new(isRight: false);
    public Arm Right { get; } = new(isRight: true);

    /// <summary>Degrees to the right of where the room looks.</summary>
    public float Yaw { get; private set; }

    /// <summary>Degrees down.</summary>
    public float Pitch { get; private set; }

    /// <summary>Where the feet go in the room.</summary>
    public Vector3 Place { get; private set; }

    public bool IsStanding => Vector3.DistanceSquared(_feet, Place) < 1e-4f;

    public Pose View => new(Eyes, Rotations.Euler(Pitch, Yaw, 0));

    /// <summary>Where the player faces, on eye height and level.</summary>
    public Pose Body => new(Eyes, Rotations.Euler(0, Yaw, 0));

    Vector3 ShoulderOf(Arm arm) => Body.ToOuter(new Vector3(0.2f * arm.Side, -0.22f, 0));

    Vector3 Eyes => _feet + new Vector3(0, Headset.STANDING_HEIGHT, 0);

    public Pose FrameOf(Anchor anchor) => anchor switch
    {
        Anchor.View => View,
        Anchor.Body => Body,
        _ => Pose.Identity,
    };

    /// <summary>Whether an arm is long enough for this point of the room.</summary>
    public bool CanReach(Arm arm, Vector3 point) => Vector3.Distance(ShoulderOf(arm), point) <= ARM_LENGTH;

    /// <summary>The hand with its palm on a point, this far from it, as an arm would bring it there.</summary>
    /// <param name="normal">Which way the surface faces, if the point lies on one.</param>
    public Pose PalmOn(Arm arm, Vector3 point, Vector3 normal, float gap)
    {
        var way = (point - ShoulderOf(arm)).Direction();
        var palm = (way - 2 * normal).Direction();
        var fingers = Vectors.ProjectOnPlane(Body.Forward + 0.8f * Vector3.UnitY - 0.3f * arm.Side * Body.Right, palm);
        return new Pose(point - palm * gap, Rotations.Look(fingers, -palm));
    }

    public void Turn(float right, float down)
    {
        Yaw = Scalars.Wrap(Yaw + right, 360);
        Pitch = Math.Clamp(Pitch + down, -STEEPEST, STEEPEST);
    }

    public void StepTo(Vector3 place) =>
        Place = new Vector3(Math.Clamp(place.X, -PLAY_AREA, PLAY_AREA), 0, Math.Clamp(place.Z, -PLAY_AREA, PLAY_AREA));

    /// <summary>Lets the hand hang where it is seen at the lower edge of the view, out of the way.</summary>
    public void Rest(Arm arm)
    {
        // It follows the eyes down only part of the way, as an arm hangs from a shoulder.
        var tilt = Rotations.Euler(Pitch * 0.75f, 0, 0);
        var breath = MOST_LIFE * new Vector3(MathF.Sin(_time * 0.7f + arm.Side), MathF.Sin(_time * 1.3f + arm.Side * 0.6f), 0);
        var place = Vector3.Transform(new Vector3(0.23f, -0.2f, 0.42f) + breath, tilt);
        var fingers = Vector3.Transform(new Vector3(-0.35f, 0.35f, 1), tilt);
        var palm = Vector3.Transform(new Vector3(-0.5f, -1, 0.1f), tilt);
        arm.Send(new Stance(Anchor.Body, place, fingers, palm));
        arm.Fingers = Fingers.Relaxed;
    }

    /// <summary>Begins a gesture, unless the arms that it takes are busy with another.</summary>
    public Performance? Perform(Gesture gesture, Arm arm, Vector3 target = default)
    {
        var performance = new Performance(this, arm, gesture) { Target = target };
        if (IsBusy(arm) || (performance.NeedsBoth && IsBusy(OtherThan(arm))))
            return null;

        _performances.Add(performance);
        return performance;
    }

    /// <summary>The arm is taken up by a gesture.</summary>
    public bool IsBusy(Arm arm)
    {
        foreach (var performance in _performances)
        {
            if (performance.Arm == arm || performance.NeedsBoth)
                return true;
        }

        return false;
    }

    public Arm OtherThan(Arm arm) => arm.IsRight ? Left : Right;

    public void Advance(float seconds)
    {
        _time += seconds;
        _feet += _steps.Advance(Place - _feet, STEPPING_PACE, seconds);
        for (var i = _performances.Count - 1; i >= 0; i--)
        {
            if (!_performances[i].Advance(seconds))
                _performances.RemoveAt(i);
        }

        Left.Advance(this, seconds);
        Right.Advance(this, seconds);
    }

    public void Write(ref DeviceState state)
    {
        state.Head = View;
        Left.Write(ref state.Left);
        Right.Write(ref state.Right);
    }
}
