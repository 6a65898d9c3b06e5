namespace Engine;

/// <summary>What a body says or does with its hands, each one a movement of the real hands and fingers over its natural time.</summary>
public enum Gesture { ThumbsUp, ThumbsDown, Clap, RaiseHand, HandToMouth, HandsOut, PullWaistband, Throw }

/// <summary>A gesture under way.</summary>
internal sealed class Performance(Figure figure, Arm arm, Gesture gesture)
{
    // A sign that is gone before anybody could see it says nothing.
    const float SHORTEST_SIGN = 1.2f;

    // As fast as a hearty clap: the hands must still be moving when they meet.
    const float CLAPPING_PACE = 1.15f;

    float _left;
    IEnumerator<float>? _course;

    public Arm Arm => arm;

    public bool NeedsBoth => TakesBoth(gesture);

    public bool IsOver { get; private set; }

    /// <summary>The player keeps it up, for those that last as long as he likes.</summary>
    public bool IsHeld { get; set; }

    /// <summary>Where a throw is aimed at, in the room.</summary>
    public Vector3 Target { get; init; }

    Arm Other => figure.OtherThan(arm);

    public static bool TakesBoth(Gesture gesture) => gesture is Gesture.Clap or Gesture.HandsOut;

    public void Advance(float seconds)
    {
        _course ??= Course();
        _left -= seconds;
        while (_left <= 0)
        {
            IsOver = !_course.MoveNext();
            if (IsOver)
                return;

            // Zero asks for the next tick.
            _left = Math.Max(float.Epsilon, _left + _course.Current);
        }
    }

    IEnumerator<float> Course() => gesture switch
    {
        Gesture.ThumbsUp => Sign(Fingers.ThumbOut, new Stance(Anchor.View, new(0.13f, -0.09f, 0.46f), new(-0.25f, -0.2f, 1), new(-1, 0, -0.25f))),
        Gesture.ThumbsDown => Sign(Fingers.ThumbOut, new Stance(Anchor.View, new(0.13f, -0.05f, 0.46f), new(-0.6f, 0.15f, 0.8f), new(0.8f, 0, 0.6f))),
        Gesture.RaiseHand => Sign(Fingers.Open, new Stance(Anchor.Body, new(0.2f, 0.33f, 0.14f), new(0.1f, 1, 0.1f), Vector3.UnitZ)),
        Gesture.HandsOut => Sign(Fingers.Open, new Stance(Anchor.View, new(0.13f, -0.2f, 0.48f), new(-0.1f, 0.15f, 1), Vector3.UnitY)),
        Gesture.HandToMouth => ToMouth(),
        Gesture.Clap => Clap(),
        Gesture.PullWaistband => PullWaistband(),
        _ => Throw(),
    };

    IEnumerator<float> Sign(Fingers fingers, Stance stance)
    {
        Both(stance, fingers);
        yield return SHORTEST_SIGN;
        while (IsHeld)
            yield return 0;
    }

    IEnumerator<float> ToMouth()
    {
        arm.Send(new Stance(Anchor.View, new(0.01f, -0.1f, 0.14f), new(-1, 0.3f, 0.1f), -Vector3.UnitZ));
        yield return 0.7f;
        while (IsHeld)
            yield return 0;
    }

    IEnumerator<float> Clap()
    {
        do
        {
            Both(new Stance(Anchor.View, new(0.12f, -0.17f, 0.4f), new(0, 0.5f, 1), -Vector3.UnitX), Fingers.Open);
            while (!arm.HasArrived || !Other.HasArrived)
                yield return 0;

            var inwards = figure.Body.Right * -CLAPPING_PACE;
            figure.Right.Swing(inwards);
            figure.Left.Swing(-inwards);
            while (Vector3.Dot(figure.Right.Pose.Position - figure.Left.Pose.Position, figure.Body.Right) > 0.045f)
                yield return 0;
        }
        while (IsHeld);

        Both(new Stance(Anchor.View, new(0.12f, -0.17f, 0.4f), new(0, 0.5f, 1), -Vector3.UnitX), Fingers.Open);
        yield return 0.2f;
    }

    IEnumerator<float> PullWaistband()
    {
        var hips = -0.35f * Headset.STANDING_HEIGHT;
        var atTheBelt = new Stance(Anchor.Body, new(0.03f, hips + 0.02f, 0.24f), new(-1, -0.25f, 0), -Vector3.UnitZ);
        arm.Fingers = Fingers.Open;
        arm.Send(atTheBelt);
        while (!arm.HasArrived)
            yield return 0;

        arm.Send(atTheBelt with { Position = new(0.03f, hips, 0.16f) });
        while (!arm.HasArrived)
            yield return 0;

        arm.Fingers = Fingers.Fist;
        yield return 0.2f;
        arm.Send(atTheBelt with { Position = new(0.06f, hips + 0.06f, 0.36f) }, pace: 1);
        while (IsHeld)
            yield return 0;
    }

    /// <summary>Draws the hand back, swings it straight at the target and opens it at full speed.</summary>
    IEnumerator<float> Throw()
    {
        const float LONGEST_SWING = 0.6f;
        const float DRAWING_PACE = 4;
        // Beside the eyes, wherever those look: who looks down at a table would sweep it otherwise.
        var eyes = figure.View.Position;
        var release = new Pose(eyes, Rotations.Look((Target - eyes) with { Y = 0 })).ToOuter(new Vector3(0.2f * arm.Side, -0.04f, 0.42f));
        var velocity = Launch(release + FromHandToMiddle(), Target);
        var wayToSpeed = velocity.LengthSquared() / (2 * Arm.SWING_ACCELERATION);
        var start = release - velocity.Direction() * (wayToSpeed + velocity.Length() * 0.075f);
        arm.Send(Anchor.Room, arm.Pose with { Position = start }, DRAWING_PACE);
        for (var waited = 0f; !arm.HasArrived && waited < LONGEST_SWING; waited += 0.02f)
            yield return 0.02f;

        // Fingers take a moment to let go, so they open a little early.
        arm.Swing(velocity);
        while (Vector3.Dot(release - velocity * 0.04f - arm.Pose.Position, velocity) > 0)
            yield return 0;

        arm.Fingers = Fingers.Open;
        yield return 0.06f;

        // An arm is only so long: it swings out and comes back by itself.
        arm.SwingOut();
        figure.Rest(arm);
    }

    /// <summary>From the hand to the middle of what it holds: that has to fly to the target, not the hand.</summary>
    Vector3 FromHandToMiddle()
    {
        const float IN_HAND = 0.1f;
        if (figure.Eyesight.Nearest(Headset.ToWorld(arm.Pose.Position), IN_HAND) is not { } held || !(Eyesight.IsLoose(held) || Headset.IsOwn(held)))
            return Vector3.Zero;

        return Headset.ToRoom(held.Body!.Transform.PointToWorld(held.Body.CentreOfMass)) - arm.Pose.Position;
    }

    /// <summary>The velocity that carries a thing from here to there through the air, thrown with no more force than it takes.</summary>
    static Vector3 Launch(Vector3 from, Vector3 to)
    {
        const float GRAVITY = 9.81f;
        var way = to - from;
        var seconds = Math.Clamp(way.Length() / 6, 0.25f, 0.9f);
        var velocity = way / seconds + new Vector3(0, GRAVITY * seconds / 2, 0);
        return Vectors.Towards(Vector3.Zero, velocity, Arm.THROWING_PACE);
    }

    void Both(Stance stance, Fingers fingers)
    {
        Take(arm);
        if (NeedsBoth)
            Take(Other);

        void Take(Arm one)
        {
            one.Send(stance);
            // A full hand doesn't drop what it holds for a sign.
            if (!one.IsClosed)
                one.Fingers = fingers;
        }
    }
}
