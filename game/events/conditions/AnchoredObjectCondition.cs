/// <summary>Base class of conditions that watch an <see cref="AnchoredInteractiveObject"/>.</summary>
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

        /// <summary>Used to look the mechanism up when it can't be referenced directly.</summary>
        public AnchoredObjectData? ObjectData;
    }
}

/// <summary>Met while a mechanism's movement amount passes a comparison with a target value.</summary>
internal sealed class AnchoredObjectMoveCondition : AnchoredObjectCondition
{
    /// <summary>The target value is a fraction (0 to 1) of the mechanism's range.</summary>
    internal bool _targetValueIsNormalized;

    internal float _targetMoveValue;
    internal Comparison _comparisonType;
    internal readonly Listeners _Listeners = new();

    public enum Comparison
    {
        Greater = 0,
        GTE = 1,
        Less = 2,
        LTE = 3,
    }

    protected override void OnEnable()
    {
        if (_Anchored.Object is { } mechanism)
            Hear(mechanism.OnMove, OnMove);
        else
            Hear(_Listeners.OnObjectMove, OnMove);

        base.OnEnable();
    }

    protected override bool? ReadSource() =>
        _Anchored.Object is { _moveValuesAreDelta: false } mechanism
            ? Passes(mechanism.ReportedMovement.Amount, mechanism.ReportedMovement.Normalized)
            : null;

    void OnMove(float amount, float normalized) => IsMet = Passes(amount, normalized);

    bool Passes(float amount, float normalized)
    {
        var value = _targetValueIsNormalized ? normalized : amount;
        return _comparisonType switch
        {
            Comparison.Greater => value > _targetMoveValue,
            Comparison.GTE => value >= _targetMoveValue,
            Comparison.Less => value < _targetMoveValue,
            _ => value <= _targetMoveValue,
        };
    }

    internal sealed class Listeners
    {
        /// <summary>Subscribed only if no mechanism is set.</summary>
        public TwoFloatEventData? OnObjectMove;
    }
}

/// <summary>Met while the settle location that a mechanism last reached is one of the listed ones.</summary>
internal sealed class AnchoredObjectSettleCondition : AnchoredObjectCondition
{
    internal IReadOnlyList<int> _settleIndices = [];
    internal readonly Listeners _Listeners = new();

    protected override void OnEnable()
    {
        if (_Anchored.Object is { } mechanism)
            Hear(mechanism.OnSettle, OnSettle);
        else
            Hear(_Listeners.OnObjectSettle, OnSettle);

        base.OnEnable();
    }

    protected override bool? ReadSource() =>
        _Anchored.Object is { SettleOptions.UseSettle: true } mechanism
            ? _settleIndices.Contains(mechanism.SettleOptions.CurrentSettleLocationIndex)
            : null;

    void OnSettle(int index) => IsMet = _settleIndices.Contains(index);

    internal sealed class Listeners
    {
        /// <summary>Subscribed only if no mechanism is set.</summary>
        public IntEventData? OnObjectSettle;
    }
}
