/// <summary>Follows a mechanism through its move channel: a gear on a crank, a gate on a lever, a lamp on a dial.</summary>
internal abstract class ConnectedObjectBase : VXObjectBase, ILoadable
{
    const float GLIDE_TOLERANCE = 0.0001f;

    /// <summary>The mechanism's movement. If it has limits, the normalized reports are followed; otherwise the amounts.</summary>
    internal required MovementData _TrackedObjectMovementData;

    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    /// <summary>Scales the incoming values.</summary>
    internal float _speedModifier = 1;

    /// <summary>This object's own axis and limits.</summary>
    internal MovementData _ConnectedData = new();

    internal bool _startCanMove = true;

    /// <summary>Glides towards incoming values instead of jumping.</summary>
    internal bool _lerpMovement;

    /// <summary>Of a glide, in tenths of a unit a second.</summary>
    internal float _speed = 1;

    bool _subscribedToTrackedObject,
        _canMove = true;
    Routine? _glide;

    // While the object has yet to glide there.
    float? _targetMoveAmount;

    public bool IsSavable { get; set; }

    public bool LoadedFromSave { get; set; }

    public float CurrentMoveAmount { get; private set; }

    /// <summary>Applies an incoming value at once.</summary>
    public void SetCurrentMoveAmount(float value) => MoveTo(ToOwnAmount(value, CurrentMoveAmount));

    /// <summary>Glides to an incoming value.</summary>
    public void SetTargetMoveAmount(float value)
    {
        _targetMoveAmount = ToOwnAmount(value, _targetMoveAmount ?? CurrentMoveAmount);
        if (Object.ActiveInHierarchy)
            StartOnce(ref _glide, Glide());
    }

    /// <summary>A locked object drops incoming reports, but finishes its glide.</summary>
    public void SetCanMove(bool canMove) => _canMove = canMove;

    public void LoadCurrentMoveAmount(float moveAmount)
    {
        _targetMoveAmount = null;
        MoveTo(moveAmount);
    }

    public void SubscribeToTrackedObject(bool subscribe)
    {
        if (subscribe == _subscribedToTrackedObject)
            return;

        _subscribedToTrackedObject = subscribe;
        if (subscribe)
            _Listeners.OnTrackedObjectMove?.Subscribe(OnTrackedObjectMove);
        else
            _Listeners.OnTrackedObjectMove?.Unsubscribe(OnTrackedObjectMove);
    }

    public void OnTrackedObjectMove(float moveAmount, float normalizedMoveAmount)
    {
        if (!_canMove)
            return;

        var value = _TrackedObjectMovementData.HasLimits ? normalizedMoveAmount : moveAmount;
        if (_lerpMovement)
            SetTargetMoveAmount(value);
        else
            SetCurrentMoveAmount(value);
    }

    protected override void OnEnable()
    {
        SubscribeToTrackedObject(true);
        // A glide that the object's deactivation has cut off.
        if (_targetMoveAmount is not null)
            StartOnce(ref _glide, Glide());
    }

    protected override void OnStart() => _canMove = _startCanMove;

    protected override void OnDisable() => SubscribeToTrackedObject(false);

    /// <summary>Shows an amount, when the mechanism has no limits.</summary>
    protected abstract void DoConnectedBehaviorUsingMoveAmount(float trackedMoveAmount);

    /// <summary>Shows a fraction of the mechanism's travel, when it has limits.</summary>
    protected abstract void DoConnectedBehaviorUsingNormalizedMoveAmount(float normalizedTrackedMoveAmount);

    float ToOwnAmount(float value, float previous) =>
        _Listeners.IncomingValuesAreDelta ? _ConnectedData.Clamp(previous + _speedModifier * value) : _speedModifier * value;

    void MoveTo(float amount)
    {
        CurrentMoveAmount = amount;
        if (_TrackedObjectMovementData.HasLimits)
            DoConnectedBehaviorUsingNormalizedMoveAmount(amount);
        else
            DoConnectedBehaviorUsingMoveAmount(amount);

        _Delegates.OnMovementUpdated?.Invoke(amount);
    }

    IEnumerator Glide()
    {
        while (_targetMoveAmount is { } target)
        {
            if (MathF.Abs(target - CurrentMoveAmount) <= GLIDE_TOLERANCE)
            {
                _targetMoveAmount = null;
                MoveTo(target);
                continue;
            }

            MoveTo(Scalars.Towards(CurrentMoveAmount, target, _speed / 10 * Time.Delta));
            yield return null;
        }
    }

    internal sealed class Delegates
    {
        /// <summary>Reports this object's own amount.</summary>
        public FloatEventData? OnMovementUpdated;
    }

    internal sealed class Listeners
    {
        /// <summary>Incoming values are added to the amount, within this object's own limits.</summary>
        public bool _incomingValuesAreDelta;

        public TwoFloatEventData? OnTrackedObjectMove;

        public bool IncomingValuesAreDelta => _incomingValuesAreDelta;
    }
}
