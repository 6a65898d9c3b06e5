/// <summary>Met when at least one of its child conditions is. Evaluated only when a child updates, not on enable.</summary>
internal sealed class OrCondition : ConditionBase
{
    internal ConditionBase[] _Conditions = [];

    protected override void OnEnable()
    {
        foreach (var condition in _Conditions)
            condition.OnConditionUpdated.AddCallback(OnChildUpdated);
    }

    protected override void OnDisable()
    {
        foreach (var condition in _Conditions)
            condition.OnConditionUpdated.RemoveCallback(OnChildUpdated);
    }

    void OnChildUpdated() => IsMet = Array.Exists(_Conditions, static condition => condition.IsMet);
}
