namespace Engine;

/// <summary>How mouse and keyboard lead one hand: it waits, goes in, closes or touches, carries and puts down.</summary>
internal sealed class DesktopHand(EmulatedBody body, Arm arm, DesktopAction button)
{
    enum HandPhase { Idle, Reaching, Touching, Holding, Placing, Pointing }

    const float HOVER_DISTANCE = 0.15f;          // metres that a waiting hand keeps from what the player looks at
    const float PRESS_DEPTH = 0.02f;             // metres that a touching palm goes in
    const float GRAB_DISTANCE = 0.025f;               // metres before the hand is there: fingers are not that quick
    const float BUTTON_AXIS_WEIGHT = 3;                 // how much the way in of a button counts for the hand that pushes it
    const float BUTTON_TOLERANCE = 0.012f;              // metres before the hand is there, for a button that has to go in
    const float STROKE_SPEED = 1.2f;         // metres a second
    const float MIN_GRIP_SECONDS = 0.08f;        // seconds: a click is a whole tap, however short
    const float MAX_TAP_SECONDS = 0.3f;           // seconds
    const float MOVE_TIMEOUT = 0.8f;           // seconds
    const float REACH_TIMEOUT = 1.3f;         // seconds: for some things the player has to bend over
    const float SECONDS_TO_OPEN = 0.1f;       // the hand stays for so long, or it would take the thing along
    const float HOLD_RADIUS = 0.1f;               // metres from the palm up to which a thing is in the hand
    const float MAX_HELD_LAG = 0.07f;          // metres that a thing lags when the game has not let the hand take it
    const float FLAT_ITEM_HEIGHT = 0.045f;                // metres
    const float LIFT_HEIGHT = 0.18f;                 // metres
    const float SECONDS_TO_LIFT = 0.2f;
    const float CARRY_SPEED = 1.6f;         // metres a second

    readonly List<Collider> _colliders = [];
    HandPhase _phase;
    float _phaseSeconds;
    bool _isOpen, _isHovering, _isPointing;
    GazeHit _target;
    Vector3 _targetPoint;                            // of the target, in its own space
    Collider? _held;
    float _grabDistance;                          // metres between the two at that moment
    Vector3 _heldSize, _heldCentre;                   // of the thing: as it stands there, and seen from the hand
    Pose _grabPoseInView;                               // of the hand as it took hold, seen from the eyes
    Pose _grabPoseInRoom;                               // the same in the room
    Quaternion _displayRotation = Quaternion.Identity; // how the wrist is turned so that he sees what he carries
    FixtureDrag? _drag;                    // of what gives way in one manner only
    IFixture? _pushedButton;                        // that the open hand pushes

    public Arm Arm => arm;

    /// <summary>It stays where it is, and closed if it was, whatever the player does.</summary>
    public bool IsLocked { get; private set; }

    /// <summary>It is beside what the player looks at, ready for a click, or has just got one.</summary>
    public bool IsHovering => _isHovering && _phase is HandPhase.Idle or HandPhase.Reaching;

    /// <summary>The player looks at something for hands, and this one doesn't get there.</summary>
    public bool IsTargetOutOfReach { get; private set; }

    /// <summary>What it would do with that, if it is no loose thing.</summary>
    public FixtureMotion? HoveredMotion { get; private set; }

    /// <summary>The mouse moves a lever or a dial, and not the head.</summary>
    public bool IsDragging => _drag is not null && !IsLocked;

    /// <summary>Its finger is on a panel that is out of reach.</summary>
    public bool IsPointing => _phase == HandPhase.Pointing || (_isPointing && _phase == HandPhase.Idle);

    /// <summary>It has something to do. Gestures had better take the other one.</summary>
    public bool IsBusy => IsLocked || _phase != HandPhase.Idle;

    /// <summary>What wheel and mouse have moved the hand by: right, up and away as the player sees it.</summary>
    public Vector3 ManualOffset { get; set; }

    public Quaternion ManualRotation { get; set; } = Quaternion.Identity;

    /// <summary>The thing in this hand, if there is one.</summary>
    public Collider? Held => _held.Live();

    /// <summary>What it holds goes where it goes.</summary>
    public bool IsCarrying => Held is { } collider && (SpatialQueries.IsDynamic(collider) || Headset.IsOnPlayer(collider));

    float DistanceTo(Collider? collider) => collider is null ? 0 : Vector3.Distance(collider.ClosestPoint(Palm), Palm);

    Vector3 Palm => Headset.ToWorld(arm.Pose.ToParent(new Vector3(0, -0.03f, 0.02f)));

    public void ToggleLock()
    {
        IsLocked = !IsLocked;
        if (IsLocked)
            arm.MoveTo(Anchor.Room, arm.Pose);

        // From where it is now, all counts anew.
        CaptureBasePose();
    }

    /// <summary>A hand that has stayed only to hold something out is free once the other one has taken that.</summary>
    public void HandOverTo(DesktopHand other)
    {
        if (!IsLocked || !IsCarrying || Held is not { } collider || other.Held is not { } taken || !SpatialQueries.IsSameBody(collider, taken))
            return;

        ToggleLock();
        Release();
    }

    public void Drag(DesktopInput input) => _drag?.Drag(body.View, input.MouseDelta, input.WheelDelta);

    public void Update(DesktopInput input, GazeHit gaze, bool isGazeSteady, bool canHover, float seconds)
    {
        if (IsLocked && input.WasPressed(button))
            ToggleLock();

        if (IsLocked)
            return;

        _phaseSeconds += seconds;
        if (_phase is HandPhase.Holding or HandPhase.Touching && !input.IsHeld(button) && _phaseSeconds > MIN_GRIP_SECONDS)
            HandleButtonUp(gaze, isGazeSteady);

        // Who sets out takes along what he carries, but no outstretched arm: it would sweep the next table.
        if (input.WasPressed(DesktopAction.Teleport) && _phase is HandPhase.Holding or HandPhase.Touching && !IsCarrying)
            Release();

        // A gesture moves the hand by itself; only letting go is still the player's.
        if (body.IsBusy(arm))
            return;

        if (_phase == HandPhase.Idle && input.WasPressed(button))
        {
            if (CanPointAt(gaze))
                (_phase, _phaseSeconds, arm.Fingers) = (HandPhase.Pointing, 0, FingerPose.Pointing);
            else
                BeginReach(gaze, isOpen: input.IsHeld(DesktopAction.Touch));
        }

        switch (_phase)
        {
            case HandPhase.Reaching:
                UpdateReach();
                break;
            case HandPhase.Holding:
                UpdateHold(gaze, isPressing: input.IsHeld(DesktopAction.Touch));
                break;
            case HandPhase.Touching:
                UpdateTouch(gaze);
                break;
            case HandPhase.Placing when input.WasPressed(button):
                // It was lifted long ago, and from another place.
                (_phase, _phaseSeconds) = (HandPhase.Holding, Math.Max(_phaseSeconds, SECONDS_TO_LIFT));
                break;
            case HandPhase.Placing:
                UpdatePlacing();
                break;
            case HandPhase.Pointing:
                UpdatePointing(gaze, isHeld: input.IsHeld(button));
                break;
            case HandPhase.Idle when _phaseSeconds < SECONDS_TO_OPEN:
                break;
            case HandPhase.Idle:
                _isHovering = isGazeSteady && canHover && IsInteractableInReach(gaze);
                _isPointing = isGazeSteady && canHover && CanPointAt(gaze);
                IsTargetOutOfReach = isGazeSteady && canHover && !_isHovering && !_isPointing && gaze.Collider is { } collider && SpatialQueries.IsInteractable(collider);
                HoveredMotion = !_isHovering ? null : gaze.IsOnPanel ? FixtureMotion.Push : gaze.Fixture?.Motion;
                if (_isHovering)
                    HoverAt(gaze);
                else if (_isPointing)
                {
                    PointAt(gaze.Point);
                    arm.Fingers = FingerPose.Pointing;
                }
                else
                    Rest();
                break;
        }
    }

    /// <summary>For a wall or a table top no hand comes into the view.</summary>
    bool IsInteractableInReach(GazeHit gaze) => gaze.Collider is { } collider && SpatialQueries.IsInteractable(collider) && body.CanReach(arm, gaze.Point);

    bool CanPointAt(GazeHit gaze) => gaze.IsOnPanel && !body.CanReach(arm, gaze.Point);

    void PointAt(Vector3 point) => arm.MoveTo(Anchor.Room, body.PointingPose(arm, point));

    /// <summary>Pulls the trigger as soon as the finger is on the spot, for as long as the player likes but never for less than a click.</summary>
    void UpdatePointing(GazeHit gaze, bool isHeld)
    {
        // It goes on where the player looks, also beyond the panel: so a slider is pulled to its end.
        PointAt(gaze.Collider is null ? body.View.ToParent(new Vector3(0, 0, 2)) : gaze.Point);
        if (arm.HasArrived || _phaseSeconds > MOVE_TIMEOUT)
            arm.Fingers = FingerPose.Pressing;

        if (!isHeld && arm.Fingers == FingerPose.Pressing && arm.AreFingersSettled)
            Release();
    }

    void BeginReach(GazeHit gaze, bool isOpen)
    {
        // Nothing there: the hand stretches out to where the player looks and closes on air, or on what is only just too far.
        _target = gaze.Collider is not null ? gaze : gaze with { Point = body.View.ToParent(new Vector3(0, 0, 2)) };
        _pushedButton = gaze.Fixture is { Motion: FixtureMotion.Push } button ? button : null;
        isOpen |= _pushedButton is not null;
        // Straight in, or a bell would be pushed along the table.
        if (_pushedButton is not null && _pushedButton.Axis != Vector3.Zero)
            _target = gaze with { Normal = BUTTON_AXIS_WEIGHT * Headset.DirectionToRoom(_pushedButton.Axis) };

        if (_pushedButton is not null)
            _target = _target with { Point = gaze.PushPointOf(_pushedButton) };

        _targetPoint = gaze.Collider?.Transform.PointToLocal(Headset.ToWorld(isOpen ? gaze.Point : gaze.GrabPoint)) ?? Vector3.Zero;
        (_phase, _phaseSeconds, _isOpen) = (HandPhase.Reaching, 0, isOpen);
        CaptureBasePose();
        arm.Fingers = FingerPose.Open;
    }

    void UpdateReach()
    {
        // It follows what it wants to take. A button gives way, and a hand that followed it would never be done pushing.
        var followed = _pushedButton is null ? _target.Collider.Live() : null;
        var point = body.ClampToReach(arm, followed is null ? _target.Point : Headset.ToRoom(followed.Transform.PointToWorld(_targetPoint)));
        var targetPose = _isOpen ? body.TouchPose(arm, point, _target.Normal, _pushedButton is null ? PRESS_DEPTH : 0) : body.GrabPose(arm, point, _target.GrabNormal);
        body.Approach(arm, targetPose, _target.Collider.Live());

        var isClose = Vector3.Distance(arm.Pose.Position, targetPose.Position) < (_pushedButton is not null ? BUTTON_TOLERANCE : _isOpen ? GRAB_DISTANCE + PRESS_DEPTH : GRAB_DISTANCE);
        if (isClose && !_isOpen)
            arm.Fingers = FingerPose.Fist;

        // Some things run away from a hand. It doesn't go after them for ever.
        var hasArrived = _isOpen ? isClose : arm is { IsClosed: true, AreFingersSettled: true };
        if (!hasArrived && _phaseSeconds < REACH_TIMEOUT)
            return;

        _phaseSeconds = 0;
        CaptureBasePose();
        _phase = _isOpen ? HandPhase.Touching : HandPhase.Holding;
        // A tool that turns its handle into the hand may be anywhere on its way.
        var isParentedToHand = followed is not null && Headset.IsOnPlayer(followed) && SpatialQueries.IsHeld(followed);
        _held = _isOpen ? null : isParentedToHand ? followed : body.Queries.FindNearest(Palm, HOLD_RADIUS);
        if (_held is not { } held)
            return;

        MeasureHeld(held);
        if (GazeHit.FixtureAt(held) is { Motion: not FixtureMotion.Push } fixture)
            _drag = new FixtureDrag(fixture, held.Transform, arm.Pose);
    }

    /// <summary>Takes the hand's present pose for the one that mouse and wheel move it from.</summary>
    void CaptureBasePose()
    {
        (_grabPoseInView, _grabPoseInRoom) = (arm.PoseRelativeTo(Anchor.View, body), arm.Pose);
        (ManualOffset, ManualRotation, _displayRotation) = (Vector3.Zero, Quaternion.Identity, Quaternion.Identity);
    }

    /// <summary>How large the thing is, and how it lies in the hand: it stays so.</summary>
    void MeasureHeld(Collider held)
    {
        _grabDistance = DistanceTo(held);
        var bounds = held.Bounds;
        _colliders.Clear();
        held.Body?.Object.CollectInChildren(_colliders);
        foreach (var collider in _colliders)
            bounds = bounds.Including(collider.Bounds);

        _heldSize = bounds.Size;
        _heldCentre = arm.Pose.ToLocal(Headset.ToRoom(bounds.Centre));
        // A mug shows below the hand, and has to stay upright. A key or a coin would be hidden.
        _displayRotation = IsCarrying && _heldSize.Y < FLAT_ITEM_HEIGHT ? Rotations.Euler(0, -25 * arm.Side, -125 * arm.Side) : Quaternion.Identity;
    }

    void UpdateHold(GazeHit gaze, bool isPressing)
    {
        if (_drag is not null)
        {
            body.KeepsLeaning = true;
            arm.MoveTo(Anchor.Room, _drag.HandPose);
            return;
        }

        // On something that hands are made for but can't take along, it stays while the player looks around.
        if (!IsCarrying && Held?.Object.GetInParents<IHandTarget>() is not null)
        {
            body.KeepsLeaning = true;
            var heading = body.Torso.Rotation;
            var turn = heading * ManualRotation * Quaternion.Conjugate(heading);
            arm.MoveTo(Anchor.Room, new Pose(_grabPoseInRoom.Position + Vector3.Transform(ManualOffset, heading), Quaternion.Normalize(turn * _grabPoseInRoom.Rotation)));
            return;
        }

        // Not everything that fingers close on may be taken along: what stays behind is let be, and the hand goes back to it.
        if (Held is { } collider && !SpatialQueries.IsHeld(collider) && DistanceTo(collider) > _grabDistance + MAX_HELD_LAG)
            _held = null;

        if (IsCarrying && Held is { } held)
        {
            Carry(held, gaze, isPressing);
            return;
        }

        body.KeepsLeaning = true;
        HoldInView(_grabPoseInView.Position);
    }

    void Carry(Collider held, GazeHit gaze, bool isPressing)
    {
        if (isPressing && CanPlaceAt(gaze))
            arm.MoveTo(Anchor.Room, PlacementPose(gaze, PRESS_DEPTH + ManualOffset.Z));
        else if (_phaseSeconds < SECONDS_TO_LIFT)
            Lift(held);
        else
            HoldInView(body.View.ToLocal(EmulatedBody.ArcTowards(arm, body.CarryPosition(arm, held))));
    }

    /// <summary>Up first, or it would be dragged through what stands before it.</summary>
    void Lift(Collider held)
    {
        // Meanwhile a tool finds its place in the hand.
        if (Headset.IsOnPlayer(held))
            MeasureHeld(held);

        body.KeepsLeaning = true;
        var lift = LIFT_HEIGHT * EmulatedBody.OverhandWeight(_grabPoseInRoom.Position - _heldSize.Y * Vector3.UnitY);
        arm.MoveTo(Anchor.Room, _grabPoseInRoom with { Position = _grabPoseInRoom.Position + lift * Vector3.UnitY }, CARRY_SPEED);
    }

    void HoldInView(Vector3 position) =>
        arm.MoveTo(Anchor.View, new Pose(position + ManualOffset, Quaternion.Normalize(ManualRotation * _displayRotation * _grabPoseInView.Rotation)), CARRY_SPEED);

    void UpdatePlacing()
    {
        var targetPose = PlacementPose(_target, depth: 0);
        arm.MoveTo(Anchor.Room, targetPose with { Position = EmulatedBody.ArcTowards(arm, targetPose.Position) });
        if (arm.HasArrived || _phaseSeconds > MOVE_TIMEOUT)
            Release();
    }

    bool CanPlaceAt(GazeHit gaze) => gaze.Collider is not null && body.CanReach(arm, gaze.Point);

    /// <summary>Where the hand goes to bring what it holds to a surface.</summary>
    Pose PlacementPose(GazeHit gaze, float depth)
    {
        // As it lay, unless the player has turned it: then as he sees it.
        var twist = ManualRotation.IsIdentity ? ManualRotation : ManualRotation * _displayRotation;
        var turn = Quaternion.Normalize(body.HeadingOf(Anchor.View) * twist * _grabPoseInView.Rotation);
        var thickness = Vector3.Dot(Vector3.Abs(gaze.Normal), _heldSize) / 2;
        return new Pose(gaze.Point + gaze.Normal * (thickness - depth) - Vector3.Transform(_heldCentre, turn), turn);
    }

    void UpdateTouch(GazeHit gaze)
    {
        // A button is held down where it is, wherever the eyes go.
        if (_pushedButton is not null)
            return;

        if (gaze.Collider is null || !body.CanReach(arm, gaze.Point))
            return;

        // Over the surface as the eyes go, and after the thing if it gives way.
        var palm = body.TouchPose(arm, gaze.Point, gaze.Normal, PRESS_DEPTH + ManualOffset.Z);
        arm.MoveTo(Anchor.Room, palm with { Rotation = ManualRotation * palm.Rotation }, STROKE_SPEED);
    }

    void HoverAt(GazeHit gaze)
    {
        var pose = body.HoverPose(arm, gaze.GrabPoint, Math.Max(0, HOVER_DISTANCE - ManualOffset.Z));
        arm.MoveTo(Anchor.View, new Pose(body.View.ToLocal(body.Queries.NextWaypoint(arm.Pose.Position, pose.Position)), Quaternion.Conjugate(body.HeadingOf(Anchor.View)) * pose.Rotation));
        (arm.Fingers, arm.AvoidsObjects) = (FingerPose.Relaxed, true);
    }

    void Rest()
    {
        ManualOffset = Vector3.Zero;
        body.Rest(arm);
    }

    /// <summary>The button is up. What the hand carries it puts where the player looks, unless he has only tapped it or is swinging it.</summary>
    void HandleButtonUp(GazeHit gaze, bool isGazeSteady)
    {
        if (isGazeSteady && IsCarrying && _phaseSeconds > MAX_TAP_SECONDS && CanPlaceAt(gaze))
            (_phase, _target, _phaseSeconds) = (HandPhase.Placing, gaze, 0);
        else
            Release();
    }

    void Release()
    {
        (_phase, _phaseSeconds, _held, _target, _drag, _pushedButton) = (HandPhase.Idle, 0, null, default, null, null);
        arm.Fingers = FingerPose.Open;
    }
}
