/// <summary>
/// The player's gaze teleport. It hovers the point that <see cref="TeleportTargeting"/> marks instead of the one that a ray hits,
/// and reports why a teleport is refused.
/// </summary>
internal sealed class TeleportAim : VXTeleportGazeController
{
    // Seconds. Even the shortest tap focuses its point this long, so that a puzzle can react and block it.
    const float MIN_AIM_TIME = 0.07f;

    readonly TeleportTargeting _targeting = new();
    float _aimSeconds;

    // A point that was barred only while the player aimed at it, as a guard does, and what the hands held then: it may be the reason.
    (VXTeleportPoint? Point, SceneObject? Left, SceneObject? Right) _barred;

    public enum Refusal
    {
        NothingThatWay,
        Blocked,
        Talk,
        Ride,
        Locked,
    }

    /// <summary>Raised when the player has let go of the aim button and stays in place.</summary>
    public VXCallback<Refusal> Refused { get; } = new();

    /// <summary>The point that the aim button leads to, whether or not it is held.</summary>
    public VXTeleportPoint? Marked => _targeting.Point;

    /// <summary>The marked point is the one that reaches the distant object under the crosshair.</summary>
    public bool IsMarkedForTarget => _targeting.Target is not null;

    /// <summary>A stick that is pulled back while the player aims calls the teleport off.</summary>
    bool IsCalledOff => VXInput.GetAxis2D(selectButton, VXInput.Controller.Active).Y < -0.5f;

    public override bool UpdateInteractor()
    {
        var wasAiming = IsRaycastingActive();
        // The mark stays where it was when the button was let go, even if the head is still turning.
        if (!wasAiming || base.IsAiming())
            _targeting.Update(VXCameraRig.instance.GetCenter());

        _aimSeconds = wasAiming ? _aimSeconds + Time.UnscaledDelta : 0;
        base.UpdateInteractor();
        var refusal = FindRefusal();
        var cue = TeleportCue.Current;
        var isBarred = IsBarred(isOpenlyBlocked: !wasAiming && refusal is not null);
        cue.IsLocked = !VXTeleportManager.CanTeleport();
        cue.HasDestination = refusal is null && !isBarred;
        cue.Target = _targeting.Target;
        cue.Sight = _targeting.Sight;
        if (
            wasAiming
            && !IsRaycastingActive()
            && !IsCalledOff
            && !VXTeleportManager.instance.IsTeleporting
            && !VXFade.IsFading()
            && refusal is { } reason
        )
        {
            _barred.Point = reason == Refusal.Blocked ? Marked : null;
            Refused.Run(reason);
        }

        return true;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(VXTeleportManager.OnTeleportComplete, OnTeleportComplete);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        var cue = TeleportCue.Current;
        (cue.IsLocked, cue.HasDestination) = (false, false);
        (cue.Target, cue.Sight) = (null, null);
    }

    protected override bool IsAiming() => !IsCalledOff && (base.IsAiming() || (IsRaycastingActive() && _aimSeconds < MIN_AIM_TIME));

    protected override void DoRaycast() => OnHoverEnter(IsRaycastingActive() && !IsCalledOff ? Marked?.AimTrigger : null);

    /// <summary>Tells why the player is still here, if somebody locked teleporting during the fade.</summary>
    void OnTeleportComplete(VXTeleportPoint? start, VXTeleportPoint end)
    {
        if (start == end && FindRefusal() is { } reason)
            Refused.Run(reason);
    }

    /// <summary>Whether the marked point was barred a moment ago, and nothing has changed since.</summary>
    bool IsBarred(bool isOpenlyBlocked)
    {
        var (left, right) = (AvatarHands.On(isRight: false)?.Held, AvatarHands.On(isRight: true)?.Held);
        var isMarked = Marked is not null && Marked == _barred.Point;
        if (left == _barred.Left && right == _barred.Right && _barred.Point.Live() is not null && !(isMarked && isOpenlyBlocked))
            return isMarked;

        _barred = (null, left, right);
        return false;
    }

    Refusal? FindRefusal()
    {
        if (VXTeleportManager.CanTeleport())
            return Marked is null ? Refusal.NothingThatWay
                : Marked.IsBlocked() ? Refusal.Blocked
                : null;

        if (ElevatorManager.ActiveElevator is { IsHoldingPlayer: true })
            return Refusal.Ride;

        return TextBoxManager.IsAnybodyTalking ? Refusal.Talk : Refusal.Locked;
    }
}
