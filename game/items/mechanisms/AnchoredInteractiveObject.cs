using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>
/// A piece of hardware that is fixed in the world and moves in one way only: a lever, a dial, a slider. It follows the hand that holds
/// it, stops at its limits, and comes to rest at the nearest of its locations when the hand lets go. All that it is, is one number.
/// </summary>
internal abstract class AnchoredInteractiveObject : VXInteractiveObjectBase, IFixture
{
    /// <summary>By what others find it.</summary>
    internal AnchoredObjectData? _Data;

    /// <summary>What is moved, and what a lever swings about; its own object, if not set.</summary>
    internal Transform? _OptionalMovementParent;

    internal bool _startCanMove = true;

    /// <summary>Makes larger or smaller what is reported.</summary>
    internal float _scalingFactor = 1;

    /// <summary>How much of the way to the hand it goes in each tick. 1 follows exactly; less feels heavier.</summary>
    internal float _moveSpeedMultiplier = 1;

    internal required MovementData _Movement;
    internal Offset _StartOffset;

    /// <summary>Levels in which it starts elsewhere; the first that fits counts.</summary>
    internal IReadOnlyList<LevelOffset> _StartOffsetOverrides = [];

    internal SettleOptionsDef _SettleOptions = new();

    /// <summary>Reports how far it has moved instead of where it is.</summary>
    internal bool _moveValuesAreDelta;

    internal readonly Delegates _Delegates = new();

    Offset _activeStartOffset;
    float _currentMovementAmount, _frameMovementAmount;
    Routine? _InteractionLoop;

    public enum MovementType { Slider = 0, Spinner = 1, Lever = 2 }

    public delegate void MoveEvent(float moveAmount, float normalizedMoveAmount);

    public delegate void SettleEvent(int locationIndex);

    /// <summary>Where it is, and how much of its way that is.</summary>
    public event MoveEvent? OnMove;

    /// <summary>It has come to rest at the location of this index.</summary>
    public event SettleEvent? OnSettle;

    public VXCallback<bool> OnCanMoveUpdated { get; } = new();

    /// <summary>Whether a hand moves it. It can be held all the same.</summary>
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

    FixtureMotion IFixture.Motion => MoveType switch { MovementType.Slider => FixtureMotion.Slide, MovementType.Lever => FixtureMotion.Hinge, _ => FixtureMotion.Twist };

    Vector3 IFixture.Pivot => MovementTransform.Position;

    Vector3 IFixture.Axis => MoveType == MovementType.Slider
        ? MovementTransform.DirectionToWorld(_Movement.GetPositiveLocalAxis())
        : _Movement.GetWorldAxis(MovementTransform);

    (float Back, float On) IFixture.RemainingTravel => !CanMove ? (0, 0)
        : HasLimits ? (_currentMovementAmount - _Movement.Limits.Min, _Movement.Limits.Max - _currentMovementAmount)
        : (float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>Degrees, or local units of a slider.</summary>
    public float CurrentMovementAmount => _currentMovementAmount;

    public float NormalizedCurrentMovementAmount => _Movement.GetNormalizedMovement(_currentMovementAmount);

    /// <summary>The last change that a hand or an increment wanted.</summary>
    public float FrameMovementAmount => _frameMovementAmount;

    // ---- moving it

    /// <summary>Moves it there, or as far as it goes, and reports that.</summary>
    /// <returns>How far it has moved.</returns>
    public virtual float SetCurrentMovementAmount(float value)
    {
        var amount = HasLimits ? ClampToLimits(value) : value;
        var change = amount - _currentMovementAmount;
        _currentMovementAmount = amount;
        DoMovement(change);

        if (_moveValuesAreDelta)
            RaiseMove(change * _scalingFactor, HasLimits ? NormalizeChange(change) : 0);
        else
            RaiseMove(amount * _scalingFactor, HasLimits ? _Movement.GetNormalizedMovement(amount) : -1);

        return change;
    }

    public float IncrementCurrentMovementAmount(float amount)
    {
        if (!CanMove)
            return 0;

        _frameMovementAmount = amount;
        return SetCurrentMovementAmount(_currentMovementAmount + amount);
    }

    /// <summary>For somebody who has turned the thing himself: tells it where it is, and lets it settle from there.</summary>
    public void OverrideCurrentMovementAmount(float value)
    {
        _currentMovementAmount = value;
        SetCurrentMovementAmount(value);
        SettleIntoNearestLockLocation();
    }

    /// <summary>Back to where it started.</summary>
    public void ResetMovementAmount()
    {
        SetCurrentMovementAmount(_activeStartOffset.offsetStartingMovementAmount ? _activeStartOffset.movementAmount : 0);
        SettleIntoNearestLockLocation();
    }

    /// <summary>Back to nothing, if it can move at all.</summary>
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

    // ---- coming to rest

    /// <summary>Not out of a hand: it settles when that lets go.</summary>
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

        Tween.Value(_currentMovementAmount, location, _SettleOptions.Speed * speedMultiplier, Settle).SpeedBased()
            .Ease(_SettleOptions.EaseType)
            .Unscaled(_IgnoreTimescale)
            .Target(this)
            .OnComplete(() => SetCurrentSettleLocationIndex(index));
    }

    /// <returns>The first of the nearest, or -1 if none is near enough.</returns>
    public int GetNearestSettleLocation()
    {
        var (nearest, minDistance) = (-1, _SettleOptions.OnlySettleWithinDistanceThreshold ? _SettleOptions.SettleDistanceThreshold : float.PositiveInfinity);
        for (var i = 0; i < _SettleOptions.Locations.Length; i++)
        {
            var distance = MathF.Abs(_SettleOptions.Locations[i] - _currentMovementAmount);
            if (distance < minDistance)
                (nearest, minDistance) = (i, distance);
        }

        return nearest;
    }

    public void Settle(float value) => SetCurrentMovementAmount(value);

    public void SetCurrentSettleLocationIndex(int index)
    {
        _SettleOptions.SetCurrentSettleLocationIndex(index);
        _Delegates.OnSettle?.Invoke(index);
        OnSettle.RaiseEach(index, static (listener, index) => listener(index));
    }

    /// <param name="options">Replace its own from now on.</param>
    /// <param name="evaluateSettleLocation">Lets it settle by them.</param>
    /// <param name="delay">Seconds until it does so; less than none for at once.</param>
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

    // ---- for saved games

    public void SetCurrentMovementAmountFromSave(float value, bool valueIsNormalized)
    {
        SetCurrentMovementAmount(valueIsNormalized ? _Movement.GetAbsoluteMovement(value) : value);
        SettleIntoNearestLockLocation();
    }

    public void SetParentObjectActive(bool active) => MovementTransform.Object.ActiveSelf = active;

    public bool IsParentObjectActive() => MovementTransform.Object.ActiveSelf;

    // ---- its life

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

        // One from a saved game stands where it was left, but can still be sent back to its start.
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
        _InteractionLoop?.Stop();
        _InteractionLoop = StartRoutine(InteractionLoop());
    }

    protected override void OnHandDeselect(VXInteractorBase interactor)
    {
        base.OnHandDeselect(interactor);
        _InteractionLoop?.Stop();
        _InteractionLoop = null;
        SettleIntoNearestLockLocation();
    }

    /// <summary>Follows the hand at the end of every frame, for as long as there is one.</summary>
    protected abstract IEnumerator InteractionLoop();

    /// <summary>Changes the place of what is moved, and nothing else.</summary>
    protected abstract void DoMovement(float movementChange);

    /// <summary>What the hand has done since the last frame. A thing that can't move lets the hand go on alone.</summary>
    protected void ApplyHandMovement(float change)
    {
        if (!CanMove)
            return;

        _frameMovementAmount = change;
        SetCurrentMovementAmount(_currentMovementAmount + change);
    }

    /// <summary>A loop for what is moved by where the hand goes.</summary>
    /// <param name="getChange">How far it moves when the hand goes from the first place to the second.</param>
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
    /// Hands are followed in the space that the thing is fixed in. Somebody who holds a lever in an elevator has not moved it when the
    /// cabin is on another floor.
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

    /// <summary>Counted from the lower limit like an amount, and signed like the change.</summary>
    float NormalizeChange(float change)
    {
        var (min, max) = (_Movement.Limits.Min, _Movement.Limits.Max);
        return min == max ? 0 : (change - min) / (max - min) * (change < 0 ? -1 : 1);
    }

    void RaiseMove(float amount, float normalized)
    {
        _Delegates.OnMove?.Invoke(amount, normalized);
        OnMove.RaiseEach((amount, normalized), static (listener, args) => listener(args.amount, args.normalized));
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

    /// <param name="offsetStartingMovementAmount">Whether it starts elsewhere than at nothing.</param>
    /// <param name="offsetIsPercentOfLimits">The amount is a share of the way between the limits.</param>
    public record struct Offset(bool offsetStartingMovementAmount, bool offsetIsPercentOfLimits, float movementAmount);

    public sealed record LevelOffset(LevelData level, Offset offset);

    internal sealed class Delegates
    {
        public TwoFloatEventData? OnMove;
        public IntEventData? OnSettle;
    }
}
