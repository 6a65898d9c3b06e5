/// <summary>A piece of the lift that travels while its lever is held off the middle.</summary>
internal sealed class MechanicalScaffoldingMovingPiece : Component
{
    /// <summary>
    /// GetInput doubles this, as it stretches the lever's travel to run from -1 to 1. Readings from
    /// 0.45 to 0.55 therefore count as the middle.
    /// </summary>
    const float OVERDRIVE_DEAD_BAND = 0.05f; // of the lever's travel, on either side of the middle

    /// <summary>Defaults to this transform.</summary>
    internal Transform? _TransformToMove;

    /// <summary>The lever.</summary>
    internal required AnchoredObjectData _ControllerObjectData;

    internal required MovementData _Movement;
    internal SettleOptionsDef _SettleOptions = new();
    internal float _speedMultiplier = 1;
    internal required PhysicsSFXData _PhysicsSFXData;
    internal readonly Delegates _Delegates = new();

    AnchoredInteractiveObject _ControllerObject = null!;
    MechanicalScaffolding _Scaffolding = null!;
    /// <summary>
    /// Distance along the movement's local axis, in the same measure as the settle locations. It
    /// changes only in SetCurrentMovementAmount, which keeps it in step with the transform.
    /// </summary>
    float _currentMovementAmount;
    bool _isMoving;
    Routine? _following;
    Voice? _movementSound;

    public VXCallback OnMoveStart { get; } = new();

    /// <summary>Runs with the index of the settle location that was reached.</summary>
    public VXCallback<int> OnSettle { get; } = new();

    public float CurrentMovementAmount => _currentMovementAmount;

    /// <summary>The last change that the lever asked for.</summary>
    public float FrameMovementAmount { get; private set; }

    /// <summary>From here to where the piece comes to rest when its lever is let go.</summary>
    public Vector3 WayToRest =>
        _SettleOptions.UseSettle && GetNearestSettleLocation() is >= 0 and var index
            ? (_SettleOptions.Locations[index] - _currentMovementAmount) * Transform.Parent!.DirectionToWorld(_Movement.GetLocalAxis())
            : Vector3.Zero;

    /// <summary>0 to 1, or -1 without limits.</summary>
    float NormalizedMovementAmount => _Movement.HasLimits ? _Movement.GetNormalizedMovement(_currentMovementAmount) : -1;

    Transform Moved => _TransformToMove ?? Transform;

    public void Init(MechanicalScaffolding scaffolding) => _Scaffolding = scaffolding;

    /// <summary>
    /// Repeated calls with the same value do nothing, so a settle under way isn't started afresh.
    /// Clearing the flag also ends FollowLever, which checks it on each pass and then stops the
    /// sound.
    /// </summary>
    public void SetMoving(bool value)
    {
        if (value == _isMoving)
            return;

        _isMoving = value;
        // A settle still running would write the amount against the lever. This finds it by the
        // target that SettleIntoLockLocation gives its tween.
        Tween.Kill(this);
        if (!value)
        {
            SettleIntoNearestLockLocation();
            return;
        }

        OnMoveStart.Run();
        Restart(ref _following, FollowLever());
    }

    /// <summary>Moves the piece, within its limits.</summary>
    /// <returns>The change actually applied.</returns>
    public float SetCurrentMovementAmount(float value)
    {
        var amount = _Movement.Clamp(value);
        // The position is shifted by the change rather than set, so the place where the piece
        // started remains its zero. With a limit of 2, going from 1.9 to a requested 2.3 shifts it
        // by 0.1.
        var change = amount - _currentMovementAmount;
        _currentMovementAmount = amount;
        if (change != 0)
            Moved.LocalPosition += change * _Movement.GetLocalAxis();

        // Runs even if the limits left nothing to move.
        _Delegates.OnMove?.Invoke(amount, NormalizedMovementAmount);
        return change;
    }

    public float IncrementCurrentMovementAmount(float amount)
    {
        // Keeps the request as it was before the limits. The returned change may be smaller, or 0
        // at a limit.
        FrameMovementAmount = amount;
        return SetCurrentMovementAmount(_currentMovementAmount + amount);
    }

    public void SettleIntoNearestLockLocation()
    {
        // With no location within the threshold the index is -1, and the piece stays where it was
        // let go.
        if (_SettleOptions.UseSettle && GetNearestSettleLocation() is >= 0 and var index)
            SettleIntoLockLocation(index, instantly: false, speedMultiplier: 1);
    }

    public void SettleIntoLockLocation(int index, bool instantly, float speedMultiplier)
    {
        if (!_SettleOptions.UseSettle)
            return;

        var location = _SettleOptions.Locations[index];
        if (instantly)
        {
            SetCurrentMovementAmount(location);
            Settle(index);
            return;
        }

        // Going through SetCurrentMovementAmount keeps the limits and OnMove in force on the way.
        // Settle waits for the end, so OnSettle doesn't run on departure.
        Tween
            .Value(_currentMovementAmount, location, _SettleOptions.Speed * speedMultiplier, amount => SetCurrentMovementAmount(amount))
            .SpeedBased()
            .Ease(_SettleOptions.EaseType)
            .Target(this)
            .OnComplete(() => Settle(index));
    }

    /// <returns>Index of the nearest settle location (the first, on a tie), or -1 if none is within the threshold.</returns>
    public int GetNearestSettleLocation() => _SettleOptions.FindNearestLocation(_currentMovementAmount);

    protected override void OnCreate()
    {
        // Both steps come before OnEnable, which listens to the lever found here.
        _SettleOptions.Init(_Movement);
        _ControllerObject = AnchoredObjectManager.GetAnchoredObject(_ControllerObjectData)!;
    }

    protected override void OnEnable()
    {
        Hear(_ControllerObject.OnSelectByInteractor, OnLeverGrabbed);
        Hear(_ControllerObject.OnDeselectByInteractor, OnLeverReleased);
    }

    void OnLeverGrabbed(VXInteractiveObjectBase lever, VXInteractorBase hand) => SetMoving(true);

    void OnLeverReleased(VXInteractiveObjectBase lever, VXInteractorBase hand) => SetMoving(false);

    IEnumerator FollowLever()
    {
        var sounds = _PhysicsSFXData.SubstanceSoundGroup;
        // A loop that is still playing is kept, so that a quick new grab doesn't lay a second one
        // over it.
        if (_movementSound is not { IsPlaying: true })
            _movementSound = VXAudioManager.PlaySound3DFollowTransform(sounds.movementLoop, Moved);

        while (_isMoving)
        {
            // A paused frame moves nothing.
            if (Time.Delta > 0)
            {
                // The sound follows the way actually covered, not the lever. Going from 0.50 to
                // 0.51 in 0.02 seconds gives a speed of 0.5, while pushing against a limit gives
                // 0.
                var start = NormalizedMovementAmount;
                IncrementCurrentMovementAmount(Time.Delta * GetInput() * _Scaffolding.MaxSpeed * _speedMultiplier);
                UpdateMovementSound(sounds, MathF.Abs(NormalizedMovementAmount - start) / Time.Delta);
            }

            yield return null;
        }

        _movementSound?.Stop();
    }

    /// <summary>From -1 to 1. In overdrive there is nothing between rest and full speed.</summary>
    float GetInput()
    {
        var lever = 2 * (_ControllerObject.NormalizedCurrentMovementAmount - 0.5f);
        // Squares the lever but keeps its sign, for finer control near the middle: a reading of
        // 0.75 becomes 0.5 and then 0.25, and 0.25 becomes -0.25.
        if (!_Scaffolding.IsInOverdrive)
            return lever * MathF.Abs(lever);

        return MathF.Abs(lever) > 2 * OVERDRIVE_DEAD_BAND ? MathF.Sign(lever) : 0;
    }

    /// <summary>
    /// A speed of 1 is the whole travel in one second and gives the maximum volume and pitch.
    /// float.Lerp doesn't clamp, so a faster piece goes beyond them.
    /// </summary>
    void UpdateMovementSound(VXPhysicsSFXManager.SubstanceSoundGroup sounds, float speed)
    {
        _movementSound?.Volume = float.Lerp(sounds.minMovementVolume, sounds.maxMovementVolume, speed);
        _movementSound?.Pitch = float.Lerp(sounds.minPitch, sounds.maxPitch, speed);
        VXPhysicsSFXManager.SetLowPassFilter(_movementSound, speed, sounds.minMovementHertz, sounds.maxMovementHertz);
    }

    void Settle(int index)
    {
        // Stored first, so that listeners to OnSettle already find the new index.
        _SettleOptions.SetCurrentSettleLocationIndex(index);
        OnSettle.Run(index);
    }

    internal sealed class Delegates
    {
        public TwoFloatEventData? OnMove;
    }
}
