namespace Engine;

/// <summary>
/// A hand on a lever, dial, slider or crank. Mouse movement is projected onto the fixture's direction of travel as seen on screen,
/// and the hand moves along the fixture's path. Travel is in metres for a slider, otherwise in degrees.
/// </summary>
internal sealed class FixtureDrag
{
    // Degrees per mouse count: of the view, so that the fixture tracks the mouse; of a dial; of a crank or dial that is circled.
    const float DRAG_SENSITIVITY = 0.1f,
        TWIST_SENSITIVITY = 0.4f,
        CRANK_SENSITIVITY = 0.7f;

    const float DEPTH_TO_UP_WEIGHT = 0.4f; // how much motion away from the player counts as up on screen
    const float MIN_CRANK_RANGE = 270; // degrees
    const float MIN_CRANK_RADIUS = 0.07f; // metres; a wheel with no knob that far from its axis is twisted
    const float MIN_CIRCLING = 45; // degrees by which the mouse's path has lately curved

    // Per second. A crank has momentum, since nobody circles a mouse evenly.
    const float FOLLOW_RATE = 22,
        CRANK_FOLLOW_RATE = 6;

    const float CLICK_JITTER = 25; // mouse counts

    // A handle that is pulled the wrong way gives a little the way that it goes: after that many mouse counts, for so many seconds.
    const float PULL_IN_VAIN = 70,
        GIVING_TIME = 0.35f;

    // Once the mouse has rested for this long at a stop that the fixture would spring back from, or has gone this many counts to the side, it
    // turns the head. A fixture that stays where it is needs no holding, and keeps the mouse.
    const float PARKING_SECONDS = 0.3f,
        LOOKING_AROUND = 70;

    /// <summary>Mouse counts back from a stop by which a parked handle is taken up again.</summary>
    const float PULLING_BACK = 25;

    readonly IFixture _fixture;
    readonly Transform _part;
    readonly bool _wasMovable,
        _turnsFully;

    // A direction perpendicular to the axis, in the part's local space, for measuring its rotation.
    readonly Vector3 _localReference;
    Vector3 _lastReference,
        _lastPosition;
    Pose _grip;

    // Since the grab: what the input has asked for, where the hand is, and where the fixture is.
    float _wantedTravel,
        _handTravel,
        _fixtureTravel;

    Vector2 _mouseHeading;
    float _circling,
        _mousePath;

    // At a stop: the mouse direction that led there, the mouse's path to the side, and how long it has rested.
    Vector2 _intoStop;
    float _aside,
        _secondsAtStop;

    /// <summary>The mouse's movement since the handle was parked.</summary>
    Vector2 _sinceParked;

    float _pulledInVain,
        _givingTime = GIVING_TIME;

    public FixtureDrag(GazeHit target)
    {
        _fixture = target.Fixture!;
        Collider = target.Collider!;
        Owner = target.Owner!;
        _part = Collider.Transform;
        _localReference = _part.DirectionToLocal(Vectors.AnyPerpendicular(_fixture.Axis));
        _wasMovable = Range > 0;
        _turnsFully = !Slides && Range > MIN_CRANK_RANGE;
        IsCrank = _turnsFully && (_fixture.Motion == FixtureMotion.Hinge || HasKnobOffAxis());
        Handle = new TrackedPoint(Collider, _fixture.Motion == FixtureMotion.Hinge || IsCrank ? OuterEnd(target.Point) : target.GrabPoint);
        IsParked = !_wasMovable;
        Begin(new Pose(Handle.Position, Quaternion.Identity));
    }

    public Collider Collider { get; }

    public SceneObject Owner { get; }

    /// <summary>Where the hand takes hold.</summary>
    public TrackedPoint Handle { get; }

    /// <summary>The hand keeps the handle where it is, and the mouse turns the head. The wheel still moves it.</summary>
    public bool IsParked { get; set; }

    /// <summary>It has a knob that is led in circles.</summary>
    public bool IsCrank { get; }

    bool IsRound => IsCrank || _fixture.Motion == FixtureMotion.Twist;

    /// <summary>The game has locked or unlocked the handle since it was taken, which ends the drag.</summary>
    public bool HasLockChanged => _wasMovable != (Range > 0);

    public bool HasCaughtUp =>
        MathF.Abs(_wantedTravel - _handTravel) < Overtravel / 4 && MathF.Abs(_handTravel - _fixtureTravel) < 1.2f * Overtravel;

    /// <summary>Nothing that the player does can move the handle.</summary>
    public bool IsStuck => Range == 0;

    /// <summary>The player has moved the handle since taking it.</summary>
    public bool HasMoved => MathF.Abs(_wantedTravel) > 2 * Overtravel;

    /// <summary>The value of <see cref="HasMoved"/> in the last tick.</summary>
    public bool HadMoved { get; set; }

    /// <summary>Since the last tick the handle, which has not moved yet, was worked against its stop or across its way.</summary>
    public bool IsTriedInVain => _givingTime == 0 && !HasMoved && !IsOnlyHeld;

    public bool IsPlunger => _fixture.IsPlunger;

    /// <summary>
    /// Each notch of the wheel moves the fixture to its next place of rest or to its stop, since it would swing back from in between. A crank
    /// that rests only after a whole turn is led there little by little.
    /// </summary>
    public bool HasRests => HasRestsOn(_fixture);

    /// <summary>Nothing is gained by holding the fixture where it is.</summary>
    public bool IsAtRest => HasRests && !_fixture.SpringsBack;

    /// <summary>A click moves the fixture to its other stop.</summary>
    public bool WorksByClick => IsPlunger || _fixture.ClickTerm is not null;

    /// <summary>The fixture does its work while it is held, wherever the mouse moves it.</summary>
    public bool IsOnlyHeld => _fixture.HoldTerm is not null;

    /// <summary>The mouse has hardly moved since the press.</summary>
    public bool IsClick => _mousePath < CLICK_JITTER;

    /// <summary>Seconds since the wheel was last turned.</summary>
    public float SecondsStill { get; private set; }

    bool Slides => _fixture.Motion == FixtureMotion.Slide;

    float Range => _fixture.RemainingTravel.Back + _fixture.RemainingTravel.On;

    /// <summary>The hand goes a little beyond the stops, so that the fixture is sure to reach them.</summary>
    float Overtravel => Slides ? 0.01f : 4;

    /// <summary>How far the hand is from where the mouse wants it, while the handle gives.</summary>
    float Give
    {
        get
        {
            var (back, on) = _fixture.RemainingTravel;
            return _givingTime >= GIVING_TIME
                ? 0
                : (on >= back ? 1.4f : -1.4f) * Overtravel * MathF.Sin(MathF.PI * _givingTime / GIVING_TIME);
        }
    }

    float MaxSpeed => Slides ? 1.2f : 540;

    /// <summary>The stop that the input asks to go beyond: 1 at the end of the travel, -1 at its beginning, otherwise 0.</summary>
    int StopReached
    {
        get
        {
            var (back, on) = _fixture.RemainingTravel;
            var wanted = _wantedTravel - _fixtureTravel;
            return wanted > on + Overtravel / 2 ? 1
                : wanted < -back - Overtravel / 2 ? -1
                : 0;
        }
    }

    float Radius => Vectors.ProjectOnPlane(_grip.Position - Pivot, Axis).Length();

    Vector3 Pivot => Headset.ToRoom(_fixture.Pivot);

    Vector3 Axis => Headset.DirectionToRoom(_fixture.Axis);

    Vector3 Reference => Headset.DirectionToRoom(_part.DirectionToWorld(_localReference));

    Vector3 PartPosition => Headset.ToRoom(_part.Position);

    Pose HandPose
    {
        get
        {
            if (Slides)
                return _grip with { Position = _grip.Position + Axis * _handTravel };

            // A crank's knob turns in the hand.
            var turn = Rotations.AxisAngle(Axis, _handTravel);
            var wrist =
                _turnsFully && _fixture.Motion == FixtureMotion.Hinge ? _grip.Rotation : Quaternion.Normalize(turn * _grip.Rotation);
            return new Pose(Pivot + Vector3.Transform(_grip.Position - Pivot, turn), wrist);
        }
    }

    /// <inheritdoc cref="HasRests"/>
    public static bool HasRestsOn(IFixture fixture) => fixture.RestSpacing is > 0 and <= MIN_CRANK_RANGE;

    /// <summary>Starts the path at the pose in which the hand has closed.</summary>
    public void Begin(Pose grip)
    {
        _grip = grip;
        _lastReference = Reference;
        _lastPosition = PartPosition;
    }

    /// <summary>Moves the hand on towards what was asked for, and returns its pose in room space.</summary>
    public Pose Advance(float seconds)
    {
        var (reference, position) = (Reference, PartPosition);
        _fixtureTravel += Slides ? Vector3.Dot(position - _lastPosition, Axis) : Vectors.SignedAngle(_lastReference, reference, Axis);
        (_lastReference, _lastPosition) = (reference, position);
        _givingTime += seconds;
        _handTravel = Scalars.Towards(
            _handTravel,
            float.Lerp(_handTravel, _wantedTravel + Give, Math.Min(1, (IsCrank ? CRANK_FOLLOW_RATE : FOLLOW_RATE) * seconds)),
            MaxSpeed * seconds
        );
        SecondsStill += seconds;
        _secondsAtStop = _intoStop == Vector2.Zero ? 0 : _secondsAtStop + seconds;
        IsParked |= _secondsAtStop > PARKING_SECONDS && _fixture.SpringsBack;
        return HandPose;
    }

    /// <param name="view">The head pose in room space.</param>
    /// <param name="mouse">Counts to the right and down.</param>
    public void Move(Pose view, Vector2 mouse)
    {
        if (mouse == Vector2.Zero)
            return;

        _mousePath += mouse.Length();
        _secondsAtStop = 0;
        var perCount = TravelPerCount(view);
        var change =
            IsRound && TrackCircling(mouse) is not 0 and var sense
                ? sense * ClockwiseSign(view.Position) * mouse.Length() * CRANK_SENSITIVITY
                : Vector2.Dot(mouse, perCount);
        Ask(change);
        WatchForVainPull(mouse);
        var stop = StopReached;
        // Pushing against the stop at which the handle was taken doesn't park it.
        if (stop == 0 || MathF.Abs(_wantedTravel) < 2 * Overtravel)
        {
            _intoStop = Vector2.Zero;
            return;
        }

        if (_intoStop == Vector2.Zero)
        {
            _intoStop = stop * Vector2.Normalize(perCount);
            _sinceParked = Vector2.Zero;
            _aside = 0;
        }

        // Pushing on is still part of the pull. A look to the side isn't.
        var along = Vector2.Dot(mouse, _intoStop);
        var aside = (mouse - along * _intoStop).Length();
        _aside = aside > 2 * MathF.Abs(along) ? _aside + aside : 0;
        if (_aside > LOOKING_AROUND && !IsCrank && _fixture.SpringsBack)
            (IsParked, _intoStop) = (true, Vector2.Zero);
    }

    /// <summary>
    /// Follows the head of a player whose handle is parked at a stop. Looking straight back the way the mouse came takes it up again.
    /// </summary>
    public void WatchLook(Vector2 mouse)
    {
        if (_intoStop == Vector2.Zero)
            return;

        _sinceParked += mouse;
        var along = Vector2.Dot(_sinceParked, _intoStop);
        var aside = (_sinceParked - along * _intoStop).Length();
        if (aside > LOOKING_AROUND)
            _intoStop = Vector2.Zero;
        else if (along < -Math.Max(PULLING_BACK, aside))
            (IsParked, _intoStop) = (false, Vector2.Zero);
    }

    /// <param name="notches">Away from the player: that moves a lever up or to the right, and turns a dial or crank clockwise.</param>
    public void Scroll(float notches)
    {
        if (notches == 0)
            return;

        const float STEPS = 12; // notches from stop to stop, at least
        var step =
            Slides ? 0.02f
            : IsCrank ? 30
            : 10;
        var change = notches * WheelSign(Headset.State.Head.Position) * (HasRests ? _fixture.RestSpacing : Math.Min(step, Range / STEPS));
        // Each way of the wheel means one way of the handle, so against its stop the handle only gives.
        if ((change < 0 ? _fixture.RemainingTravel.Back : _fixture.RemainingTravel.On) < Overtravel)
            _givingTime = 0;

        Ask(change);
        SecondsStill = 0;
    }

    public void AimAtFartherStop()
    {
        const float FULL_TURN = 360;
        var (back, on) = _fixture.RemainingTravel;
        Ask(on >= back ? FULL_TURN : -FULL_TURN);
    }

    /// <summary>Adds to the wanted travel as far as the stops allow.</summary>
    void Ask(float change)
    {
        var (back, on) = _fixture.RemainingTravel;
        _wantedTravel = Math.Clamp(_wantedTravel + change, _fixtureTravel - back - Overtravel, _fixtureTravel + on + Overtravel);
    }

    /// <summary>Has a handle give that the mouse has not moved, because it was pulled against its stop or across its path.</summary>
    void WatchForVainPull(Vector2 mouse)
    {
        _pulledInVain = HasMoved ? float.NegativeInfinity : _pulledInVain + mouse.Length();
        if (_pulledInVain < PULL_IN_VAIN || IsPlunger || IsStuck)
            return;

        (_pulledInVain, _givingTime) = (0, 0);
    }

    /// <summary>1 while the mouse circles clockwise, -1 the other way, 0 while it moves straight or back and forth.</summary>
    int TrackCircling(Vector2 mouse)
    {
        // Counts of path over which heading and curvature are averaged.
        const float HEADING_PATH = 12,
            CIRCLING_PATH = 350;
        const float MAX_TURN = 60; // degrees; more is a reversal
        var heading = Vector2.Lerp(_mouseHeading, Vector2.Normalize(mouse), Math.Min(1, mouse.Length() / HEADING_PATH));
        var turn = float.RadiansToDegrees(
            MathF.Atan2(_mouseHeading.X * heading.Y - _mouseHeading.Y * heading.X, Vector2.Dot(_mouseHeading, heading))
        );
        _circling = _circling * MathF.Exp(-mouse.Length() / CIRCLING_PATH) + (MathF.Abs(turn) < MAX_TURN ? turn : 0);
        _mouseHeading = heading;
        return MathF.Abs(_circling) < MIN_CIRCLING ? 0 : MathF.Sign(_circling);
    }

    /// <summary>The travel for one mouse count to the right, and for one down.</summary>
    Vector2 TravelPerCount(Pose view)
    {
        if (_fixture.Motion == FixtureMotion.Twist && !IsCrank)
            return ClockwiseSign(view.Position) * TWIST_SENSITIVITY * new Vector2(1, -1);

        // A lever's direction is taken where it was gripped, or a hatch that swings over would reverse halfway.
        var hand = IsCrank ? HandPose.Position : _grip.Position;
        var direction = Slides ? Axis : Vector3.Cross(Axis, hand - Pivot).Normalized();
        if (!Slides && !IsCrank && float.IsFinite(Range))
            direction = Vector3.Transform(
                direction,
                Rotations.AxisAngle(Axis, (_fixture.RemainingTravel.On - _fixture.RemainingTravel.Back) / 2 + _fixtureTravel)
            );

        var metresPerCount = DirectionOnScreen(view, hand, direction) * float.DegreesToRadians(DRAG_SENSITIVITY) * DepthOf(hand, view);
        return Slides ? metresPerCount : metresPerCount * float.RadiansToDegrees(1 / Math.Max(0.02f, Radius));
    }

    /// <summary>
    /// 1 if the wheel moves the fixture on when it is turned away from the player, otherwise -1. It is the same wherever on its way the fixture
    /// is, and wherever the player looks.
    /// </summary>
    float WheelSign(Vector3 eyes)
    {
        if (_turnsFully || _fixture.Motion == FixtureMotion.Twist)
            return ClockwiseSign(eyes);

        var (back, on) = _fixture.RemainingTravel;
        var toMiddle = float.IsFinite(Range) ? (on - back) / 2 : 0;
        var middle = Slides
            ? Handle.Position + toMiddle * Axis
            : Pivot + Vector3.Transform(Handle.Position - Pivot, Rotations.AxisAngle(Axis, toMiddle));
        var direction = DirectionOnScreen(
            new Pose(eyes, Rotations.Look(middle - eyes)),
            middle,
            Slides ? Axis : Vector3.Cross(Axis, middle - Pivot).Normalized()
        );
        return MathF.Sign(MathF.Abs(direction.Y) > MathF.Abs(direction.X) ? -direction.Y : direction.X);
    }

    /// <summary>To the right and down, for a motion of the hand. Away from the player counts as up.</summary>
    static Vector2 DirectionOnScreen(Pose view, Vector3 hand, Vector3 direction)
    {
        var (inView, directionInView) = (view.ToLocal(hand), Vector3.Transform(direction, Quaternion.Conjugate(view.Rotation)));
        var depth = DepthOf(hand, view);
        var onScreen = new Vector2(
            directionInView.X - inView.X / depth * directionInView.Z,
            -directionInView.Y + (inView.Y / depth - DEPTH_TO_UP_WEIGHT) * directionInView.Z
        );
        return onScreen.Length() < 1e-3f ? -Vector2.UnitY : Vector2.Normalize(onScreen);
    }

    static float DepthOf(Vector3 hand, Pose view) => Math.Max(0.2f, view.ToLocal(hand).Z);

    /// <summary>1 if a positive rotation about the axis looks clockwise to the player, otherwise -1.</summary>
    float ClockwiseSign(Vector3 eyes) => Vector3.Dot(eyes - Pivot, Axis) < 0 ? -1 : 1;

    bool HasKnobOffAxis() =>
        Owner
            .GetAllInChildren<Collider>()
            .Exists(collider => Vectors.ProjectOnPlane(Headset.ToRoom(collider.Bounds.Centre) - Pivot, Axis).Length() >= MIN_CRANK_RADIUS);

    /// <summary>The end of a lever that is far from its pivot, wherever the player has aimed: near the pivot it would be twitchy.</summary>
    Vector3 OuterEnd(Vector3 aimed)
    {
        var (end, farthest) = (aimed, 0f);
        foreach (var collider in Owner.GetAllInChildren<Collider>())
        {
            var centre = Headset.ToRoom(collider.Bounds.Centre);
            var radial = Vectors.ProjectOnPlane(centre - Pivot, Axis);
            if (collider.IsTrigger || radial.Length() <= farthest)
                continue;

            var rim = Headset.ToRoom(collider.ClosestPoint(Headset.ToWorld(centre + radial.Normalized())));
            (end, farthest) = (Vector3.Lerp(centre, rim, 0.5f), radial.Length());
        }

        return end;
    }
}
