/// <summary>Met when at least one of its child conditions is.</summary>
internal sealed class OrCondition : ConditionBase
{
    internal ConditionBase[] _Conditions = [];

    bool IsAnyMet => Array.Exists(_Conditions, static condition => condition.IsMet);

    protected override void OnEnable()
    {
        foreach (var condition in _Conditions)
            Hear(condition.OnConditionUpdated, OnChildUpdated);

        base.OnEnable();
    }

    protected override bool? ReadSource() => IsAnyMet;

    void OnChildUpdated() => IsMet = IsAnyMet;
}
