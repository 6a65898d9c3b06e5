/// <summary>
/// The dial that tunes a <see cref="SecurityLaserArray"/>. After each trip it spins to a random angle away from the new target.
/// </summary>
internal sealed class SecurityLaserDial : Component
{
    public const float SCRAMBLE_ROTATION_TIME = 1.5f; // seconds

    const float MIN_OFFSET = 75; // degrees between the target and the angle at which the dial comes to rest
    const float EXTRA_SPIN = 720; // degrees
    const float TOLERANCE = 0.001f; // degrees

    internal required AnchoredSpinner _Dial;
    internal required Collider[] _Colliders;

    /// <summary>Holds the ring that shows the target, if there is one.</summary>
    internal AttachPointReference? _RingSeat;

    Quaternion _zeroRotation;
    Routine? _scramble;

    /// <summary>Raised with the target at each scramble.</summary>
    public VXCallback<float> OnMovementTargetUpdated { get; } = new();

    public IReadOnlyList<Collider> Colliders => _Colliders;

    public float MovementTarget { get; set; }

    /// <summary>Whether the player can read the target off the ring around the dial.</summary>
    public bool IsTargetShown => _RingSeat?.Component?.AttachedItem is not null;

    public void ScrambleKnob(float movementTarget)
    {
        MovementTarget = movementTarget;
        // A spin that is cut short leaves the knob beside its amount.
        Tween.Kill(_Dial.MovementTransform);
        _Dial.MovementTransform.LocalRotation =
            _zeroRotation * Rotations.AxisAngle(_Dial.Movement.GetLocalAxis(), _Dial.CurrentMovementAmount);
        Restart(ref _scramble, Scramble(movementTarget));
    }

    /// <summary>A random angle above or below the target. Near a limit there is room on one side only.</summary>
    public float CalculateOffset(float movementTarget)
    {
        var (lo, hi) = (_Dial.Movement.Limits.Min, _Dial.Movement.Limits.Max);
        var low = RandomSource.Gameplay.Range(lo, Math.Clamp(movementTarget - MIN_OFFSET, lo, hi));
        var high = RandomSource.Gameplay.Range(Math.Clamp(movementTarget + MIN_OFFSET, lo, hi), hi);
        if (low - lo < TOLERANCE)
            return high;

        return hi - high < TOLERANCE || RandomSource.Gameplay.Value < 0.5f ? low : high;
    }

    protected override void OnCreate() => _zeroRotation = _Dial.MovementTransform.LocalRotation;

    IEnumerator Scramble(float movementTarget)
    {
        _Dial.LockSelection(this);
        var offset = CalculateOffset(movementTarget);
        var knob = _Dial.MovementTransform;
        var spin = Tween
            .RotateBy(knob, _Dial.Movement.GetLocalAxis(), offset - _Dial.CurrentMovementAmount + EXTRA_SPIN, SCRAMBLE_ROTATION_TIME)
            .Ease(Ease.OutElastic);
        OnMovementTargetUpdated.Run(movementTarget);
        yield return spin;

        _Dial.OverrideCurrentMovementAmount(offset);
        _Dial.UnlockSelection(this);
    }
}
