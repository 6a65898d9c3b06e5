/// <summary>
/// A mechanism with one degree of freedom: a lever, a dial, a slider. It follows the hand that holds it, stops at its limits, and
/// settles to the nearest settle location on release. Its state is a single movement amount.
/// </summary>
internal abstract class AnchoredInteractiveObject : VXInteractiveObjectBase, IFixture
{
    /// <summary>Passes the movement, and its share of the whole way.</summary>
    public sealed class MoveEvent : VXEvent<float, float>;

    /// <summary>Passes the index of a settle location.</summary>
    public sealed class SettleEvent : VXEvent<int>;

    const float MAX_PLUNGER_STROKE = 0.08f; // metres

    /// <summary>The mechanism's key in the <see cref="AnchoredObjectManager"/>.</summary>
    internal AnchoredObjectData? _Data;

    /// <summary>The transform that moves, which is also a lever's pivot. Defaults to this transform.</summary>
    internal Transform? _OptionalMovementParent;

    internal bool _startCanMove = true;

    /// <summary>Scales the reported movement amount.</summary>
    internal float _scalingFactor = 1;

    /// <summary>Fraction of the distance to the hand covered per tick. 1 follows exactly; less feels heavier.</summary>
    internal float _moveSpeedMultiplier = 1;

    /// <summary>What a click does, for the line of keys. With it, a click moves the mechanism to its other limit.</summary>
    [Term]
    internal string? _clickTerm;

    /// <summary>What a long press does, for the line of keys, where the mechanism is only held and needn't be moved.</summary>
    [Term]
    internal string? _holdTerm;

    internal required MovementData _Movement;
    internal Offset _StartOffset;

    /// <summary>Per-level start offsets; the first match wins.</summary>
    internal IReadOnlyList<LevelOffset> _StartOffsetOverrides = [];

    internal SettleOptionsDef _SettleOptions = new();

    /// <summary>Move events report the change instead of the absolute amount.</summary>
    internal bool _moveValuesAreDelta;

    internal readonly Delegates _Delegates = new();

    Offset _activeStartOffset;
    float _currentMovementAmount,
        _frameMovementAmount;
    Routine? _InteractionLoop;

    public enum MovementType
    {
        Slider = 0,
        Spinner = 1,
        Lever = 2,
    }

    /// <summary>Reports the movement amount and its normalized value.</summary>
    public MoveEvent OnMove { get; } = new();

    /// <summary>Raised with a settle location's index when the mechanism comes to rest there.</summary>
    public SettleEvent OnSettle { get; } = new();

    public VXCallback<bool> OnCanMoveUpdated { get; } = new();

    /// <summary>Whether a hand can move the mechanism. It can be grabbed either way.</summary>
    public bool CanMove { get; private set; } = true;

    public MovementType MoveType { get; protected set; }

    public BendyWristGuide? BendyWristGuide { get; private set; }

    public bool HasBendyWristGuide => BendyWristGuide is not null;

    public AnchoredObjectData? Data => _Data;
    public MovementData Movement => _Movement;
    public bool HasLimits => _Movement.HasLimits;
    public SettleOptionsDef SettleOptions => _SettleOptions;
    public Delegates Events => _Delegates;
    public Transform MovementTransform => _OptionalMovementParent ?? Transform;

    FixtureMotion IFixture.Motion =>
        MoveType switch
        {
            MovementType.Slider => FixtureMotion.Slide,
            MovementType.Lever => FixtureMotion.Hinge,
            _ => FixtureMotion.Twist,
        };

    Vector3 IFixture.Pivot => MovementTransform.Position;

    Vector3 IFixture.Axis =>
        MoveType == MovementType.Slider
            ? MovementTransform.DirectionToWorld(_Movement.GetPositiveLocalAxis())
            : _Movement.GetWorldAxis(MovementTransform);

    (float Back, float On) IFixture.RemainingTravel =>
        !CanMove ? (0, 0)
        : HasLimits ? (_currentMovementAmount - _Movement.Limits.Min, _Movement.Limits.Max - _currentMovementAmount)
        : (float.PositiveInfinity, float.PositiveInfinity);

    float IFixture.RestSpacing =>
        _SettleOptions switch
        {
            not { UseSettle: true, OnlySettleWithinDistanceThreshold: false } => 0,
            { Locations: [var only] } when HasLimits => Math.Max(only - _Movement.Limits.Min, _Movement.Limits.Max - only),
            _ => _SettleOptions.LocationSpacing,
        };

    bool IFixture.SpringsBack
    {
        get
        {
            const float TOLERANCE = 0.04f; // of the way between the limits, or from one settle location to the next
            return _SettleOptions.UseSettle
                && GetNearestSettleLocation() is >= 0 and var nearest
                && MathF.Abs(_SettleOptions.Locations[nearest] - _currentMovementAmount)
                    > TOLERANCE * (HasLimits ? _Movement.Limits.Distance : _SettleOptions.LocationSpacing);
        }
    }

    bool IFixture.IsPlunger =>
        MoveType == MovementType.Slider
        && HasLimits
        && _Movement.Limits.Distance <= MAX_PLUNGER_STROKE
        && _SettleOptions is { UseSettle: true, Locations.Length: 2 };

    string? IFixture.ClickTerm => _clickTerm;

    string? IFixture.HoldTerm => _holdTerm;

    /// <summary>In degrees, or in local units for a slider.</summary>
    public float CurrentMovementAmount => _currentMovementAmount;

    public float NormalizedCurrentMovementAmount => _Movement.GetNormalizedMovement(_currentMovementAmount);

    /// <summary>What the move events report, unless they report changes. The normalized value is -1 without limits.</summary>
    public (float Amount, float Normalized) ReportedMovement =>
        (_currentMovementAmount * _scalingFactor, HasLimits ? NormalizedCurrentMovementAmount : -1);

    /// <summary>The last change requested by a hand or an increment, before clamping.</summary>
    public float FrameMovementAmount => _frameMovementAmount;

    // ---- movement

    /// <summary>Moves the mechanism to an amount, clamped to its limits, and raises the move events.</summary>
    /// <returns>The change actually applied.</returns>
    public virtual float SetCurrentMovementAmount(float value)
    {
        var amount = HasLimits ? ClampToLimits(value) : value;
        var change = amount - _currentMovementAmount;
        _currentMovementAmount = amount;
        DoMovement(change);

        if (_moveValuesAreDelta)
            RaiseMove(change * _scalingFactor, HasLimits ? NormalizeChange(change) : 0);
        else
            RaiseMove(ReportedMovement.Amount, ReportedMovement.Normalized);

        return change;
    }

    public float IncrementCurrentMovementAmount(float amount)
    {
        if (!CanMove)
            return 0;

        _frameMovementAmount = amount;
        return SetCurrentMovementAmount(_currentMovementAmount + amount);
    }

    /// <summary>Syncs the amount after other code has moved the transform, then settles from there.</summary>
    public void OverrideCurrentMovementAmount(float value)
    {
        _currentMovementAmount = value;
        SetCurrentMovementAmount(value);
        SettleIntoNearestLockLocation();
    }

    /// <summary>Returns the mechanism to its start offset.</summary>
    public void ResetMovementAmount()
    {
        SetCurrentMovementAmount(_activeStartOffset.offsetStartingMovementAmount ? _activeStartOffset.movementAmount : 0);
        SettleIntoNearestLockLocation();
    }

    /// <summary>Returns the mechanism to zero if it can move, then settles it.</summary>
    public void ResetObject()
    {
        if (CanMove)
        {
            _frameMovementAmount = -_currentMovementAmount;
            SetCurrentMovementAmount(0);
        }

        SettleIntoNearestLockLocation();
    }

    public void SetCanMove(bool value)
    {
        if (value == CanMove)
            return;

        CanMove = value;
        OnCanMoveUpdated.Run(value);
    }

    // ---- settling

    /// <summary>Ignored while the mechanism is held: it settles on release.</summary>
    public void SettleIntoNearestLockLocation()
    {
        if (_InteractionLoop is not { IsRunning: true } && _SettleOptions.UseSettle && GetNearestSettleLocation() is >= 0 and var index)
            SettleIntoLockLocation(index, instantly: false, speedMultiplier: 1);
    }

    public void SettleIntoLockLocation(int index, bool instantly, float speedMultiplier)
    {
        if (!_SettleOptions.UseSettle)
            return;

        Tween.Kill(this);
        var location = _SettleOptions.Locations[index];
        if (instantly)
        {
            SetCurrentMovementAmount(location);
            SetCurrentSettleLocationIndex(index);
            return;
        }

        Tween
            .Value(_currentMovementAmount, location, _SettleOptions.Speed * speedMultiplier, Settle)
            .SpeedBased()
            .Ease(_SettleOptions.EaseType)
            .Unscaled(_IgnoreTimescale)
            .Target(this)
            .OnComplete(() => SetCurrentSettleLocationIndex(index));
    }

    /// <returns>Index of the nearest settle location (the first, on a tie), or -1 if none is within the threshold.</returns>
    public int GetNearestSettleLocation() => _SettleOptions.FindNearestLocation(_currentMovementAmount);

    public void Settle(float value) => SetCurrentMovementAmount(value);

    public void SetCurrentSettleLocationIndex(int index)
    {
        _SettleOptions.SetCurrentSettleLocationIndex(index);
        _Delegates.OnSettle?.Invoke(index);
        OnSettle.Raise(index);
    }

    /// <param name="options">The new settle options.</param>
    /// <param name="evaluateSettleLocation">Settles the mechanism using the new options.</param>
    /// <param name="delay">Seconds before it settles; negative for immediately.</param>
    public void OverrideSettleOptions(SettleOptionsDef options, bool evaluateSettleLocation, float delay)
    {
        _SettleOptions = options;
        if (!evaluateSettleLocation)
            return;

        if (delay < 0)
            SettleIntoNearestLockLocation();
        else
            CallLater(SettleIntoNearestLockLocation, delay);
    }

    // ---- save support

    public void SetCurrentMovementAmountFromSave(float value, bool valueIsNormalized)
    {
        SetCurrentMovementAmount(valueIsNormalized ? _Movement.GetAbsoluteMovement(value) : value);
        SettleIntoNearestLockLocation();
    }

    public void SetParentObjectActive(bool active) => MovementTransform.Object.ActiveSelf = active;

    public bool IsParentObjectActive() => MovementTransform.Object.ActiveSelf;

    // ---- lifecycle

    protected override void OnRegister()
    {
        base.OnRegister();
        AnchoredObjectManager.Register(this);
    }

    protected override void OnCreate()
    {
        SetMoveType();
        _OptionalMovementParent ??= Transform;
        base.OnCreate();
        _SettleOptions.Init(_Movement);
        BendyWristGuide = Object.Get<BendyWristGuide>();
    }

    protected override void OnStart()
    {
        _activeStartOffset = FindStartOffset();
        if (_activeStartOffset.offsetIsPercentOfLimits && HasLimits)
            _activeStartOffset.movementAmount = _Movement.GetAbsoluteMovement(_activeStartOffset.movementAmount);

        // A restored mechanism keeps its saved amount. The start offset is still resolved above, for later resets.
        if (LoadedFromSave)
            return;

        if (_activeStartOffset.offsetStartingMovementAmount)
            SetCurrentMovementAmount(_activeStartOffset.movementAmount);

        SettleIntoNearestLockLocation();
        SetCanMove(_startCanMove);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        AnchoredObjectManager.Unregister(this);
    }

    protected sealed override void SetInteractionType() => InteractionType = Type.Anchored;

    protected abstract void SetMoveType();

    protected override void OnHandSelect(VXInteractorBase interactor)
    {
        base.OnHandSelect(interactor);
        Tween.Kill(this);
        Restart(ref _InteractionLoop, InteractionLoop());
    }

    protected override void OnHandDeselect(VXInteractorBase interactor)
    {
        base.OnHandDeselect(interactor);
        _InteractionLoop?.Stop();
        _InteractionLoop = null;
        SettleIntoNearestLockLocation();
    }

    /// <summary>Follows the hand at the end of every frame while the mechanism is held.</summary>
    protected abstract IEnumerator InteractionLoop();

    /// <summary>Applies a change to the movement transform, and nothing else.</summary>
    protected abstract void DoMovement(float movementChange);

    /// <summary>Applies the hand's movement since the last frame. Ignored while <see cref="CanMove"/> is false.</summary>
    protected void ApplyHandMovement(float change)
    {
        if (!CanMove)
            return;

        _frameMovementAmount = change;
        SetCurrentMovementAmount(_currentMovementAmount + change);
    }

    /// <summary>The interaction loop of mechanisms that are driven by the hand's position.</summary>
    /// <param name="getChange">Maps the hand's previous and current world positions to a change in amount.</param>
    protected IEnumerator FollowHandPosition(Func<Vector3, Vector3, float> getChange)
    {
        var lastHandPos = WorldToAnchor(GetInteractor()?.Transform.Position ?? default);
        yield return VXYielders.EndOfFrame;
        while (GetInteractor() is { } hand)
        {
            var next = Vector3.Lerp(lastHandPos, WorldToAnchor(hand.Transform.Position), _moveSpeedMultiplier);
            ApplyHandMovement(getChange(AnchorToWorld(lastHandPos), AnchorToWorld(next)));
            lastHandPos = next;
            yield return VXYielders.EndOfFrame;
        }
    }

    /// <summary>
    /// Converts to the parent's space, in which the hand is tracked. Otherwise a lever held in the elevator would be pulled when the
    /// cabin is teleported to another floor.
    /// </summary>
    Vector3 WorldToAnchor(Vector3 point) => MovementTransform.Parent?.PointToLocal(point) ?? point;

    Vector3 AnchorToWorld(Vector3 point) => MovementTransform.Parent?.PointToWorld(point) ?? point;

    float ClampToLimits(float value)
    {
        var limits = _Movement.Limits;
        if (value >= limits.Max)
            return limits.Max;

        return value <= limits.Min ? limits.Min : value;
    }

    /// <summary>Normalizes a change as if it were an amount, measured from the lower limit. Negated for a negative change.</summary>
    float NormalizeChange(float change)
    {
        var (min, max) = (_Movement.Limits.Min, _Movement.Limits.Max);
        return min == max ? 0 : (change - min) / (max - min) * (change < 0 ? -1 : 1);
    }

    void RaiseMove(float amount, float normalized)
    {
        _Delegates.OnMove?.Invoke(amount, normalized);
        OnMove.Raise(amount, normalized);
    }

    Offset FindStartOffset()
    {
        var level = LevelManager.instance?.ActiveLevel;
        foreach (var levelOffset in _StartOffsetOverrides)
        {
            if (levelOffset.level == level)
                return levelOffset.offset;
        }

        return _StartOffset;
    }

    /// <param name="offsetStartingMovementAmount">Whether the mechanism starts at the given amount instead of zero.</param>
    /// <param name="offsetIsPercentOfLimits">The amount is a fraction (0 to 1) of the range between the limits.</param>
    public record struct Offset(bool offsetStartingMovementAmount, bool offsetIsPercentOfLimits, float movementAmount);

    public sealed record LevelOffset(LevelData level, Offset offset);

    internal sealed class Delegates
    {
        public TwoFloatEventData? OnMove;
        public IntEventData? OnSettle;
    }
}
