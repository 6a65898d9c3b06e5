namespace Engine;

/// <summary>The state machine that drives one hand from mouse and keyboard: hover, reach, grab or touch, carry and place.</summary>
internal sealed class DesktopHand(EmulatedBody body, Arm arm, DesktopAction button)
{
    enum HandPhase { Idle, Reaching, Touching, Holding, Placing, Pointing }

    const float HOVER_DISTANCE = 0.15f;          // metres between a hovering hand and the gaze target
    const float PRESS_DEPTH = 0.02f;             // metres that a touching palm pushes into the surface
    const float GRAB_DISTANCE = 0.025f;               // metres from the target at which the fingers start to close
    const float BUTTON_AXIS_WEIGHT = 3;                 // how strongly a button's axis orients the pushing hand
    const float BUTTON_TOLERANCE = 0.012f;              // metres from the target at which a push counts as done
    const float STROKE_SPEED = 1.2f;         // metres per second
    const float MIN_GRIP_SECONDS = 0.08f;        // even the shortest click grips this long
    const float MAX_TAP_SECONDS = 0.3f;
    const float MOVE_TIMEOUT = 0.8f;           // seconds
    const float REACH_TIMEOUT = 1.3f;         // seconds, with time to lean over
    const float SECONDS_TO_OPEN = 0.1f;       // the hand waits this long after a release, or it would drag the item
    const float HOLD_RADIUS = 0.1f;               // metres from the palm within which an object counts as held
    const float MAX_HELD_LAG = 0.07f;          // metres of lag that show that the game refused the grab
    const float FLAT_ITEM_HEIGHT = 0.045f;                // metres
    const float LIFT_HEIGHT = 0.18f;                 // metres
    const float SECONDS_TO_LIFT = 0.2f;
    const float CARRY_SPEED = 1.6f;         // metres per second

    readonly List<Collider> _colliders = [];
    HandPhase _phase;
    float _phaseSeconds;
    bool _isOpen, _isHovering, _isPointing;
    GazeHit _target;
    Vector3 _targetPoint;                            // in the target's local space
    Collider? _held;
    float _grabDistance;                          // metres from the palm to the held object when grabbed
    Vector3 _heldSize, _heldCentre;                   // size in world space, centre in hand space
    Pose _grabPoseInView;
    Pose _grabPoseInRoom;
    Quaternion _displayRotation = Quaternion.Identity; // wrist turn that makes a flat item visible
    FixtureDrag? _drag;                    // set while the hand holds a fixture
    IFixture? _pushedButton;

    public Arm Arm => arm;

    /// <summary>A locked hand keeps its pose and its grip, whatever the player does.</summary>
    public bool IsLocked { get; private set; }

    /// <summary>The hand is next to the gaze target, ready for a click, or is reaching for it after one.</summary>
    public bool IsHovering => _isHovering && _phase is HandPhase.Idle or HandPhase.Reaching;

    /// <summary>The player is looking at an interactable object that this hand can't reach.</summary>
    public bool IsTargetOutOfReach { get; private set; }

    /// <summary>How the hovered fixture moves. Null for a loose item or if nothing is hovered.</summary>
    public FixtureMotion? HoveredMotion { get; private set; }

    /// <summary>The mouse is dragging a fixture instead of turning the head.</summary>
    public bool IsDragging => _drag is not null && !IsLocked;

    /// <summary>The hand is pointing at a UI panel that is out of reach.</summary>
    public bool IsPointing => _phase == HandPhase.Pointing || (_isPointing && _phase == HandPhase.Idle);

    /// <summary>The hand is locked or in use, so gestures should use the other one.</summary>
    public bool IsBusy => IsLocked || _phase != HandPhase.Idle;

    /// <summary>The offset added with mouse and wheel, in view space: right, up and forward.</summary>
    public Vector3 ManualOffset { get; set; }

    public Quaternion ManualRotation { get; set; } = Quaternion.Identity;

    /// <summary>The collider that this hand holds, if any.</summary>
    public Collider? Held => _held.Live();

    /// <summary>The held object moves with the hand, unlike a fixture.</summary>
    public bool IsCarrying => Held is { } collider && (SpatialQueries.IsDynamic(collider) || Headset.IsOnPlayer(collider));

    float DistanceTo(Collider? collider) => collider is null ? 0 : Vector3.Distance(collider.ClosestPoint(Palm), Palm);

    Vector3 Palm => Headset.ToWorld(arm.Pose.ToParent(new Vector3(0, -0.03f, 0.02f)));

    public void ToggleLock()
    {
        IsLocked = !IsLocked;
        if (IsLocked)
            arm.MoveTo(Anchor.Room, arm.Pose);

        // Manual offset and rotation restart from the current pose.
        CaptureBasePose();
    }

    /// <summary>Unlocks and opens this hand once the other hand has grabbed the item that it carries.</summary>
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

        // Before a teleport, let go of anything that isn't carried: an outstretched arm would sweep the next table.
        if (input.WasPressed(DesktopAction.Teleport) && _phase is HandPhase.Holding or HandPhase.Touching && !IsCarrying)
            Release();

        // A gesture controls the hand; the player can only release.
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
                // Skip the lift: the item was picked up earlier, somewhere else.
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

    /// <summary>Whether the gaze target is worth hovering at. Walls and table tops are not.</summary>
    bool IsInteractableInReach(GazeHit gaze) => gaze.Collider is { } collider && SpatialQueries.IsInteractable(collider) && body.CanReach(arm, gaze.Point);

    bool CanPointAt(GazeHit gaze) => gaze.IsOnPanel && !body.CanReach(arm, gaze.Point);

    void PointAt(Vector3 point) => arm.MoveTo(Anchor.Room, body.PointingPose(arm, point));

    /// <summary>Pulls the trigger once the finger is on target and holds it while the button is down, for at least one full click.</summary>
    void UpdatePointing(GazeHit gaze, bool isHeld)
    {
        // Keep following the gaze beyond the panel, so that a slider can be dragged to its end.
        PointAt(gaze.Collider is null ? body.View.ToParent(new Vector3(0, 0, 2)) : gaze.Point);
        if (arm.HasArrived || _phaseSeconds > MOVE_TIMEOUT)
            arm.Fingers = FingerPose.Pressing;

        if (!isHeld && arm.Fingers == FingerPose.Pressing && arm.AreFingersSettled)
            Release();
    }

    void BeginReach(GazeHit gaze, bool isOpen)
    {
        // Without a target, reach along the gaze and close on air, or on an object that is barely out of range.
        _target = gaze.Collider is not null ? gaze : gaze with { Point = body.View.ToParent(new Vector3(0, 0, 2)) };
        _pushedButton = gaze.Fixture is { Motion: FixtureMotion.Push } button ? button : null;
        isOpen |= _pushedButton is not null;
        // Approach along the button's axis, or a bell would be pushed across the table.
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
        // Track a moving target, but not a button: it retreats when pushed, so the push would never end.
        var followed = _pushedButton is null ? _target.Collider.Live() : null;
        var point = body.ClampToReach(arm, followed is null ? _target.Point : Headset.ToRoom(followed.Transform.PointToWorld(_targetPoint)));
        var targetPose = _isOpen ? body.TouchPose(arm, point, _target.Normal, _pushedButton is null ? PRESS_DEPTH : 0) : body.GrabPose(arm, point, _target.GrabNormal);
        body.Approach(arm, targetPose, _target.Collider.Live());

        var isClose = Vector3.Distance(arm.Pose.Position, targetPose.Position) < (_pushedButton is not null ? BUTTON_TOLERANCE : _isOpen ? GRAB_DISTANCE + PRESS_DEPTH : GRAB_DISTANCE);
        if (isClose && !_isOpen)
            arm.Fingers = FingerPose.Fist;

        // The timeout stops the hand from chasing a fleeing object for ever.
        var hasArrived = _isOpen ? isClose : arm is { IsClosed: true, AreFingersSettled: true };
        if (!hasArrived && _phaseSeconds < REACH_TIMEOUT)
            return;

        _phaseSeconds = 0;
        CaptureBasePose();
        _phase = _isOpen ? HandPhase.Touching : HandPhase.Holding;
        // A tool that snaps its handle into the hand may still be far from the palm.
        var isParentedToHand = followed is not null && Headset.IsOnPlayer(followed) && SpatialQueries.IsHeld(followed);
        _held = _isOpen ? null : isParentedToHand ? followed : body.Queries.FindNearest(Palm, HOLD_RADIUS);
        if (_held is not { } held)
            return;

        MeasureHeld(held);
        if (GazeHit.FixtureAt(held) is { Motion: not FixtureMotion.Push } fixture)
            _drag = new FixtureDrag(fixture, held.Transform, arm.Pose);
    }

    /// <summary>Takes the hand's current pose as the base for the manual offset and rotation, and resets both.</summary>
    void CaptureBasePose()
    {
        (_grabPoseInView, _grabPoseInRoom) = (arm.PoseRelativeTo(Anchor.View, body), arm.Pose);
        (ManualOffset, ManualRotation, _displayRotation) = (Vector3.Zero, Quaternion.Identity, Quaternion.Identity);
    }

    /// <summary>Caches the held object's size and its position in the hand.</summary>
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
        // Turn the wrist only for flat items, which the hand would hide. A mug shows below the hand and must stay upright.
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

        // On an interactable that can't be carried, the hand stays in place while the player looks around.
        if (!IsCarrying && Held?.Object.GetInParents<IHandTarget>() is not null)
        {
            body.KeepsLeaning = true;
            var heading = body.Torso.Rotation;
            var turn = heading * ManualRotation * Quaternion.Conjugate(heading);
            arm.MoveTo(Anchor.Room, new Pose(_grabPoseInRoom.Position + Vector3.Transform(ManualOffset, heading), Quaternion.Normalize(turn * _grabPoseInRoom.Rotation)));
            return;
        }

        // If the object stays behind, the game has refused the grab: stop treating it as held.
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

    /// <summary>Lifts the item straight up first, so that it isn't dragged through its neighbours.</summary>
    void Lift(Collider held)
    {
        // The item is still gliding into its grip during the lift.
        if (SpatialQueries.IsHeld(held))
        {
            MeasureHeld(held);
            (_grabPoseInView, _displayRotation) = (_grabPoseInView with { Rotation = CarryGrip.HandRotation(arm.Side > 0) }, Quaternion.Identity);
            _grabPoseInRoom = _grabPoseInRoom with { Rotation = body.Torso.Rotation * _grabPoseInView.Rotation };
        }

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

    /// <summary>The hand pose that puts the held item on the gazed-at surface.</summary>
    Pose PlacementPose(GazeHit gaze, float depth)
    {
        // Restore the item's original rotation. If the player has rotated it, keep the rotation shown.
        var twist = ManualRotation.IsIdentity ? ManualRotation : ManualRotation * _displayRotation;
        var thickness = Vector3.Dot(Vector3.Abs(gaze.Normal), _heldSize) / 2;
        // A match is carried upright, and touches things lying down.
        if (depth > 0 && _heldSize.Y > 2 * Math.Max(_heldSize.X, _heldSize.Z))
            (twist, thickness) = (Rotations.Euler(0, 0, 100 * arm.Side), PRESS_DEPTH);

        var turn = Quaternion.Normalize(body.HeadingOf(Anchor.View) * twist * _grabPoseInView.Rotation);
        return new Pose(gaze.Point + gaze.Normal * (thickness - depth) - Vector3.Transform(_heldCentre, turn), turn);
    }

    void UpdateTouch(GazeHit gaze)
    {
        // Keep a button pressed wherever the gaze moves.
        if (_pushedButton is not null)
            return;

        if (gaze.Collider is null || !body.CanReach(arm, gaze.Point))
            return;

        // Slide over the surface with the gaze, and follow the object if it moves away.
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

    /// <summary>Places a carried item at the gaze target. After a short tap or during a swing, simply releases it.</summary>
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
