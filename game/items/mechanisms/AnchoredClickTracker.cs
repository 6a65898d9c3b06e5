/// <summary>Triggers every <see cref="ClickBase"/> on this object each time a mechanism has moved a set distance.</summary>
internal sealed class AnchoredClickTracker : Component
{
    /// <summary>Defaults to the mechanism on this object.</summary>
    internal AnchoredInteractiveObject? _AnchoredObject;

    /// <summary>Distance between clicks, in the units that the mechanism reports.</summary>
    internal float _clickDelta;

    /// <summary>The click distance is a fraction (0 to 1) of the mechanism's range.</summary>
    internal bool _clickDeltaIsNormalized;

    internal bool _clickOnSettle;

    readonly List<ClickBase> _ClickTypes = [];
    float _lastMoveAmount,
        _amount;

    public void IncrementAmount(float delta)
    {
        var amount = _amount + delta;
        _amount = Scalars.Wrap(amount, _clickDelta);
        if (amount < 0 || amount > _clickDelta)
            Click();
    }

    public void Click()
    {
        foreach (var click in _ClickTypes)
            click.Click();
    }

    public void OnAnchoredObjectMove(float amount, float normalized)
    {
        IncrementAmount(amount - _lastMoveAmount);
        _lastMoveAmount = amount;
    }

    public void OnAnchoredObjectSettle(int index) => Click();

    protected override void OnCreate()
    {
        _AnchoredObject ??= Object.Get<AnchoredInteractiveObject>()
            ?? throw new InvalidOperationException($"{Object.Name} has a click tracker but no AnchoredInteractiveObject");
        if (_clickDeltaIsNormalized)
            _clickDelta *= _AnchoredObject.Movement.Limits.Distance;

        Object.GetAll(_ClickTypes);
        foreach (var click in _ClickTypes)
            click.Init(_AnchoredObject);
    }

    protected override void OnEnable()
    {
        Hear(_AnchoredObject!.OnMove, OnAnchoredObjectMove);
        if (_clickOnSettle && _AnchoredObject!.SettleOptions.UseSettle)
            Hear(_AnchoredObject!.OnSettle, OnAnchoredObjectSettle);
    }
}
