namespace Engine;

/// <summary>Gestures of the emulated body. Each one moves the tracked hands and fingers at natural speed.</summary>
public enum Gesture
{
    ThumbsUp,
    ThumbsDown,
    Clap,
    RaiseHand,
    HandToFace,
    HandsOut,
    Throw,
}

/// <summary>A gesture in progress.</summary>
internal sealed class GesturePlayback(EmulatedBody body, Arm arm, Gesture gesture)
{
    // Even a short key press must show a hand sign long enough to answer a question, or to count in a dance.
    const float MIN_SIGN_SECONDS = 2.3f;

    // Metres per second. The hands must still be moving when they meet.
    const float CLAP_SPEED = 1.15f;

    // Metres between the hands' centres when they turn back. Less than a hand is thick, or the palms may miss each other.
    const float CLAP_DISTANCE = 0.03f;

    float _waitSeconds;
    int _repeats;
    IEnumerator<float>? _routine;

    public Arm Arm => arm;

    public Gesture Gesture => gesture;

    public bool UsesBothHands => IsTwoHanded(gesture);

    public bool IsFinished { get; private set; }

    /// <summary>While true, a gesture that can be sustained is held or repeated.</summary>
    public bool IsHeld { get; set; }

    /// <summary>The target of a throw, in room space.</summary>
    public Vector3 Target { get; init; }

    Arm OtherArm => body.OtherArm(arm);

    public static bool IsTwoHanded(Gesture gesture) => gesture is Gesture.Clap or Gesture.HandsOut;

    /// <summary>Asks for one more clap.</summary>
    public void Repeat() => _repeats++;

    public void Cancel() => IsFinished = true;

    public void Advance(float seconds)
    {
        _routine ??= CreateRoutine();
        _waitSeconds -= seconds;
        while (_waitSeconds <= 0)
        {
            IsFinished = !_routine.MoveNext();
            if (IsFinished)
                return;

            // Yielding zero waits one tick.
            _waitSeconds = Math.Max(float.Epsilon, _waitSeconds + _routine.Current);
        }
    }

    IEnumerator<float> CreateRoutine()
    {
        // A hand that is still closing on a handle would take it along.
        while (IsAtHandle(arm) || (UsesBothHands && IsAtHandle(OtherArm)))
            yield return 0;

        var moves = gesture switch
        {
            Gesture.ThumbsUp or Gesture.ThumbsDown => HoldSign(FingerPose.ThumbOut, HandSigns.PoseOf(gesture)),
            Gesture.RaiseHand or Gesture.HandToFace or Gesture.HandsOut => HoldSign(FingerPose.Open, HandSigns.PoseOf(gesture)),
            Gesture.Clap => Clap(),
            _ => Throw(),
        };
        while (moves.MoveNext())
            yield return moves.Current;
    }

    static bool IsAtHandle(Arm arm) => AvatarHands.On(arm.IsRight) is { IsAtHandle: true };

    IEnumerator<float> HoldSign(FingerPose fingers, AnchoredPose pose)
    {
        PoseHands(pose, fingers);
        // Asked only of a sign that has just begun: one that answers the last question must not answer the next as well.
        while (UnfinishedQuestion.IsBeingPut)
            yield return 0;

        yield return MIN_SIGN_SECONDS;
        while (IsHeld)
            yield return 0;
    }

    IEnumerator<float> Clap()
    {
        var apart = new AnchoredPose(Anchor.View, new(0.12f, -0.15f, 0.44f), new(0, 0.5f, 1), -Vector3.UnitX);
        do
        {
            PoseHands(apart, FingerPose.Open);
            while (!arm.HasArrived || !OtherArm.HasArrived)
                yield return 0;

            // To where the other hand is, and no farther: nothing else stops them if the clap is called off.
            var (right, left) = (body.Right.Pose, body.Left.Pose);
            body.Right.DartTo(right with { Position = left.Position }, CLAP_SPEED);
            body.Left.DartTo(left with { Position = right.Position }, CLAP_SPEED);
            while (Vector3.Dot(body.Right.Pose.Position - body.Left.Pose.Position, body.Torso.Right) > CLAP_DISTANCE)
                yield return 0;

            PoseHands(apart, FingerPose.Open);
            yield return 0.15f;
        } while (IsHeld || _repeats-- > 0);
    }

    /// <summary>Winds up, swings the hand towards the target and releases at full speed.</summary>
    IEnumerator<float> Throw()
    {
        const float WIND_UP_TIMEOUT = 0.6f;
        const float WIND_UP_SPEED = 4;
        const float WIND_UP_TOLERANCE = 0.02f;
        // Release at eye height regardless of pitch, or looking down at a table would sweep it.
        var eyes = body.View.Position;
        var release = new Pose(eyes, Rotations.Look((Target - eyes) with { Y = 0 })).ToParent(new Vector3(0.2f * arm.Side, -0.04f, 0.42f));
        var velocity = LaunchVelocity(release + HeldCentreOffset(), Target);
        var accelerationDistance = velocity.LengthSquared() / (2 * Arm.SWING_ACCELERATION);
        var start = release - velocity.Normalized() * (accelerationDistance + velocity.Length() * 0.075f);
        arm.MoveTo(Anchor.Room, arm.Pose with { Position = start }, WIND_UP_SPEED);
        for (var waited = 0f; Vector3.Distance(arm.Pose.Position, start) > WIND_UP_TOLERANCE && waited < WIND_UP_TIMEOUT; waited += 0.02f)
            yield return 0.02f;

        // The fingers take a moment to open, so start a little early.
        arm.Swing(velocity);
        while (Vector3.Dot(release - velocity * 0.04f - arm.Pose.Position, velocity) > 0)
            yield return 0;

        arm.Fingers = FingerPose.Open;
        yield return 0.06f;

        // Follow through and return to the idle pose.
        arm.FollowThrough();
        body.Rest(arm);
    }

    /// <summary>The offset from the hand to the held item's centre of mass, which is what must hit the target.</summary>
    Vector3 HeldCentreOffset() =>
        AvatarHands.On(arm.IsRight)?.Held?.Get<Body>() is { } held
            ? Headset.ToRoom(held.Transform.PointToWorld(held.CentreOfMass)) - arm.Pose.Position
            : Vector3.Zero;

    /// <summary>
    /// The launch velocity of a ballistic arc between two points: a brisk one if an arm can do that, else the one that takes least.
    /// </summary>
    static Vector3 LaunchVelocity(Vector3 from, Vector3 to)
    {
        var offset = to - from;
        var brisk = Arc(Math.Max(offset.Length() / 6, 0.25f));
        return brisk.Length() <= Arm.MAX_THROW_SPEED
            ? brisk
            : Vectors.Towards(Vector3.Zero, Arc(MathF.Sqrt(2 * offset.Length() / Space.GRAVITY)), Arm.MAX_THROW_SPEED);

        Vector3 Arc(float seconds) => offset / seconds + new Vector3(0, Space.GRAVITY * seconds / 2, 0);
    }

    void PoseHands(AnchoredPose pose, FingerPose fingers)
    {
        PoseHand(arm);
        if (UsesBothHands)
            PoseHand(OtherArm);

        void PoseHand(Arm targetArm)
        {
            targetArm.MoveTo(pose);
            // Keep a fist closed, so that a gesture doesn't drop the held item.
            if (!targetArm.IsClosed)
                targetArm.Fingers = fingers;
        }
    }
}
