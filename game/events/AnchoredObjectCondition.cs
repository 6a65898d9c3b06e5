/// <summary>Base of what asks about a mechanism.</summary>
internal abstract class AnchoredObjectCondition : ConditionBase
{
    internal readonly Anchored _Anchored = new();

    protected override void OnCreate()
    {
        base.OnCreate();
        if (_Anchored is { Object: null, ObjectData: { } data })
            _Anchored.Object = AnchoredObjectManager.GetAnchoredObject(data);
    }

    internal sealed class Anchored
    {
        public AnchoredInteractiveObject? Object;

        /// <summary>Finds it, where it can't be set.</summary>
        public AnchoredObjectData? ObjectData;
    }
}

/// <summary>Met while a mechanism has moved far enough, or not too far.</summary>
internal sealed class AnchoredObjectMoveCondition : AnchoredObjectCondition
{
    /// <summary>The target is a share of the way between its limits.</summary>
    internal bool _targetValueIsNormalized;

    internal float _targetMoveValue;
    internal Comparison _comparisonType;
    internal readonly Listeners _Listeners = new();

    public enum Comparison { Greater = 0, GTE = 1, Less = 2, LTE = 3 }

    protected override void OnEnable()
    {
        if (_Anchored.Object is { } mechanism)
            mechanism.OnMove += OnMove;
        else
            _Listeners.OnObjectMove?.Subscribe(OnMove);
    }

    protected override void OnDisable()
    {
        if (_Anchored.Object is { } mechanism)
            mechanism.OnMove -= OnMove;
        else
            _Listeners.OnObjectMove?.Unsubscribe(OnMove);
    }

    void OnMove(float amount, float normalized)
    {
        var value = _targetValueIsNormalized ? normalized : amount;
        IsMet = _comparisonType switch
        {
            Comparison.Greater => value > _targetMoveValue,
            Comparison.GTE => value >= _targetMoveValue,
            Comparison.Less => value < _targetMoveValue,
            _ => value <= _targetMoveValue,
        };
    }

    internal sealed class Listeners
    {
        /// <summary>Heard if no mechanism is set.</summary>
        public TwoFloatEventData? OnObjectMove;
    }
}

/// <summary>Met while a mechanism rests at one of some locations.</summary>
internal sealed class AnchoredObjectSettleCondition : AnchoredObjectCondition
{
    internal IReadOnlyList<int> _settleIndices = [];
    internal readonly Listeners _Listeners = new();

    protected override void OnEnable()
    {
        if (_Anchored.Object is { } mechanism)
            mechanism.OnSettle += OnSettle;
        else
            _Listeners.OnObjectSettle?.Subscribe(OnSettle);
    }

    protected override void OnDisable()
    {
        if (_Anchored.Object is { } mechanism)
            mechanism.OnSettle -= OnSettle;
        else
            _Listeners.OnObjectSettle?.Unsubscribe(OnSettle);
    }

    void OnSettle(int index) => IsMet = _settleIndices.Contains(index);

    internal sealed class Listeners
    {
        /// <summary>Heard if no mechanism is set.</summary>
        public IntEventData? OnObjectSettle;
    }
}
