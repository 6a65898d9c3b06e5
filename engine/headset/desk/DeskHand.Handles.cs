namespace Engine;

// Working a lever, dial, slider or crank, with the mouse or with the wheel.
internal sealed partial class DeskHand
{
    /// <summary>The hand is at a handle only for the wheel.</summary>
    public bool IsAtWheel { get; private set; }

    /// <summary>Set while the hand holds a handle.</summary>
    public FixtureDrag? Drag { get; private set; }

    bool IsAtHandle => Avatar is { IsAtHandle: true };

    /// <summary>What a click does to the handle under the crosshair, if it does more than take hold.</summary>
    public string? HandleTerm
    {
        get
        {
            if (CarrierOf(gaze.Target) is not null)
                return "Desk_Take";
            if (gaze.Target.Fixture?.ClickTerm is { } term)
                return term;

            if (gaze.Target.Fixture is not { IsPlunger: true, RemainingTravel: var (back, on) } plunger)
                return null;

            var movesAway = Vector3.Dot(plunger.Axis, plunger.Pivot - Headset.ToWorld(body.View.Position)) > 0 == on >= back;
            return movesAway ? "Desk_Push" : "Desk_PullOut";
        }
    }

    /// <summary>What a long press does to the handle under the crosshair, if it is only held.</summary>
    public string? HoldTerm => gaze.Target.Fixture?.HoldTerm;

    /// <summary>What the wheel does to the handle under the crosshair. Null for one that is stuck.</summary>
    public string? WheelTerm =>
        gaze.Target.Fixture switch
        {
            { RemainingTravel: (0, 0) } => null,
            { } fixture when FixtureDrag.HasRestsOn(fixture) => "Desk_Move",
            _ => "Desk_MoveFinely",
        };

    /// <summary>
    /// The mouse moves this hand's handle, and not the head. After a click on a plunger the hand does the rest, and the player may already
    /// look for the next one.
    /// </summary>
    public bool HasMouse => Drag is { IsParked: false } drag && (IsButtonDown || drag is not { IsPlunger: true, IsClick: true });

    /// <summary>
    /// The hand is at a handle only for the wheel, and a click takes it off there: the player looks at nothing else that a click is for.
    /// </summary>
    public bool LetsGoByClick =>
        IsAtWheel && Drag is { } drag && (Click is ClickAction.None or ClickAction.Touch || gaze.Target.Owner == drag.Owner);

    /// <summary>Whether the hand could take the handle.</summary>
    public bool CanWork(GazeHit handle) => AimedPair is null && IsInReach(handle) && ChooseClickInReach(handle) == ClickAction.Work;

    /// <summary>Takes a handle for the wheel to move it. It lets go when the wheel rests.</summary>
    public void WorkByWheel(GazeHit handle, float notches) => Start(MoveByWheel(handle, notches));

    /// <summary>
    /// Turns the wheel for the handle that the hand holds. Returns false if it holds none, or waits at one that the wheel no longer means.
    /// </summary>
    public bool Scroll(float notches)
    {
        if (Drag is not { } drag || (IsAtWheel && gaze.WheelHandle?.Owner != drag.Owner))
            return false;

        drag.Scroll(notches);
        return true;
    }

    /// <summary>The loose thing that a valve or a lid is on. A click on the part means the whole.</summary>
    public static SceneObject? CarrierOf(GazeHit part) =>
        part.Owner?.Transform.Parent?.Object.GetInParents<IHandTarget>()
            is Component carrier
                and IHandTarget { IsInteractable: true }
                and not IFixture
            ? carrier.Object
            : null;

    IEnumerator WorkByMouse(GazeHit target)
    {
        // The mouse belongs to the handle from the press on, so that a pull that begins early isn't lost.
        var drag = Drag = new FixtureDrag(target);
        if (CarrierOf(target) is { } carrier)
        {
            while (IsButtonDown && !IsLongPress)
            {
                arm.MoveTo(Anchor.Room, body.HoverPose(arm, target, BUTTON_WAIT_DISTANCE));
                yield return null;
            }

            if (!IsLongPress)
            {
                Drag = null;
                yield return Take(GazeHit.On(carrier));
                yield break;
            }
        }

        yield return Grip(drag);
        yield return PullByMouse(drag);
    }

    IEnumerator PullByMouse(FixtureDrag drag)
    {
        while (IsButtonDown && FollowDrag(drag))
            yield return null;

        var isClick = drag.IsClick && !IsLongPress;
        if (isClick && drag.WorksByClick)
            drag.AimAtFartherStop();
        else if (isClick && !drag.IsParked)
            hints.Refuse(drag.IsOnlyHeld ? "Desk_KeepHolding" : HandHints.KEEP_IT_DOWN);

        yield return FinishDrag(drag);
    }

    IEnumerator MoveByWheel(GazeHit target, float notches)
    {
        const float PATIENCE = 1.5f; // seconds
        const float PATIENCE_AT_REST = 0.6f; // seconds, where the handle stays by itself
        const float PATIENCE_AT_VIEW = 4; // seconds
        var drag = Drag = new FixtureDrag(target) { IsParked = true };
        var view = drag.Owner.GetInParents<HandleView>();
        // It falls shut by itself, and the other hand is to put something in.
        var isLid = Seats.All.Exists(seat => IsBehind(drag.Owner, seat));
        gaze.KeepForWheel(drag.Collider);
        drag.Scroll(notches);
        IsAtWheel = true;
        yield return Grip(drag);
        while (drag.SecondsStill < Patience() && !gaze.HasLeftWheel && FollowDrag(drag))
        {
            if (_isPressPending)
            {
                if (!LetsGoByClick)
                    break;

                _isPressPending = false;
                while (IsButtonDown && !IsLongPress && FollowDrag(drag))
                    yield return null;

                if (!IsButtonDown)
                    break;

                // A long press goes on with the mouse.
                (IsAtWheel, drag.IsParked) = (false, drag.IsStuck);
                yield return PullByMouse(drag);
                yield break;
            }

            if (view.Live() is { } watched && drag.SecondsStill < PATIENCE)
                gaze.Watch(watched, Time.UnscaledDelta);

            yield return null;
        }

        yield return FinishDrag(drag);

        float Patience() =>
            drag.IsAtRest ? PATIENCE_AT_REST
            : isLid ? PATIENCE_AT_VIEW
            : drag.HasRests || view is null ? PATIENCE
            : PATIENCE_AT_VIEW;
    }

    /// <summary>Takes a handle and moves it to its farther stop.</summary>
    IEnumerator MoveToOtherStop(GazeHit target)
    {
        var drag = new FixtureDrag(target);
        yield return Grip(drag);
        drag.AimAtFartherStop();
        yield return FinishDrag(drag);
    }

    IEnumerator Grip(FixtureDrag drag)
    {
        const float GRIP_DISTANCE = 0.03f; // metres from the pose at which the fingers close
        arm.Fingers = FingerPose.Reaching;
        for (var end = _time + REACH_TIMEOUT; _time < end && !drag.Handle.IsGone; )
        {
            var pose = body.GrabPose(arm, body.ClampToReach(arm, drag.Handle.Position));
            body.Approach(arm, pose, pose.Up, drag.Collider);
            if (
                Vector3.Distance(arm.Pose.Position, pose.Position) < GRIP_DISTANCE
                && Avatar?.Hovered == drag.Owner
                && arm.AreFingersSettled
            )
            {
                // Any motion from now on would already move the handle.
                arm.Halt();
                arm.Fingers = FingerPose.Fist;
                while (!arm.AreFingersSettled && IsAtHandle())
                    yield return null;

                if (IsAtHandle())
                {
                    // For the game to answer.
                    yield return null;
                    drag.Begin(arm.Pose);
                    yield break;
                }

                arm.Fingers = FingerPose.Reaching;
            }

            yield return null;
        }

        // On a thing that the other hand carries, the game may offer the thing itself a moment later.
        bool IsAtHandle() => Avatar is { } avatar && (avatar.Held ?? avatar.Hovered) == drag.Owner;
    }

    /// <summary>Moves the hand along the handle's path. Returns false if the game has taken the handle away or locked it.</summary>
    bool FollowDrag(FixtureDrag drag)
    {
        if (Avatar?.Held != drag.Owner || drag.HasLockChanged)
            return false;

        if (drag.IsTriedInVain)
            hints.Refuse(drag.IsStuck ? HandHints.NOT_NOW : HandHints.OTHER_WAY);
        else if (drag.HasMoved && !drag.HadMoved)
            hints.Withdraw();

        drag.HadMoved = drag.HasMoved;
        arm.DartTo(drag.Advance(Time.UnscaledDelta), Arm.REACH_SPEED);
        return true;
    }

    /// <summary>Completes the motion that was asked for, and lets go.</summary>
    IEnumerator FinishDrag(FixtureDrag drag)
    {
        const float TIMEOUT = 0.7f; // seconds
        Drag = null;
        IsAtWheel = false;
        for (var end = _time + TIMEOUT; _time < end && FollowDrag(drag) && !drag.HasCaughtUp; )
            yield return null;

        yield return LetGo();
    }

    /// <summary>
    /// Turns the arm back that has turned on with a dial. The hand is drawn with the wrist on the player's side, returns to the arm once it is
    /// open, and would whirl round otherwise.
    /// </summary>
    IEnumerator TurnBackFromDial()
    {
        const float SECONDS_TO_RETURN = 0.17f;
        var drawn = arm.Pose.Rotation * (Avatar?.DrawnRotation ?? Quaternion.Identity);
        for (var end = _time + SECONDS_TO_RETURN; _time < end && Avatar is { } avatar; )
        {
            arm.TurnAtOnce(Quaternion.Normalize(drawn * Quaternion.Conjugate(avatar.DrawnRotation)));
            // A flat hand tries what is behind the dial.
            if (!avatar.IsAtHandle)
                arm.Fingers = FingerPose.Relaxed;

            yield return null;
        }
    }
}
