/// <summary>
/// Food for a frog. One that can grow comes from the planter, in place of the seed: it fades in there, and once eaten it gives the seed
/// back to its bag.
/// </summary>
internal sealed class Carrot : StateMachine
{
    const float GROW_TIME = 1; // seconds

    /// <summary>A carrot that can't grow is grown from the start.</summary>
    internal bool _canGrow;

    internal ItemData _SunflowerSeedData = DozewellItems.Seed;
    internal IReadOnlyList<MeshRenderer> _Renderers = [];

    /// <summary>These default to the components on this object.</summary>
    internal AttachableItem? _AttachableItem;

    internal EdibleProperty? _EdibleProp;

    SunflowerSeed? _SunflowerSeed;
    Tween _growing;

    public enum State
    {
        NotGrown = 0,
        Grown = 1,
    }

    public AttachableItem AttachableItem =>
        _AttachableItem ??= Object.Get<AttachableItem>()
            ?? throw new InvalidOperationException($"{Object.Name} is a carrot but has no AttachableItem");

    EdibleProperty EdibleProp =>
        _EdibleProp ??= Object.Get<EdibleProperty>() ?? throw new InvalidOperationException($"{Object.Name} is a carrot but not edible");

    public void Grow(bool instantly)
    {
        if (!_canGrow)
            return;

        _growing.Kill();
        if (instantly)
            SetVisibility(1);
        else
            _growing = Tween.Value(0, 1, GROW_TIME, SetVisibility).Ease(Ease.OutSine).Target(Transform);

        SetState((int)State.Grown);
    }

    public void SetVisibility(float visibility)
    {
        if (!_canGrow)
            return;

        foreach (var renderer in _Renderers)
            renderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    public void OnEaten()
    {
        if (!_canGrow)
            return;

        SetState((int)State.NotGrown);
        _SunflowerSeed?.Object.ActiveSelf = true;
        _SunflowerSeed?.ReturnToSeedBag();
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        SetVisibility(stateIndex == (int)State.Grown ? 1 : 0);
    }

    protected override void SetType() => StateMachineType = Type.Item;

    protected override void OnCreate()
    {
        base.OnCreate();
        _SunflowerSeed = ItemManager.GetComponentOnItem<SunflowerSeed>(_SunflowerSeedData);
        if (!_canGrow)
            SetState((int)State.Grown);
    }

    protected override void OnEnable()
    {
        Hear(EdibleProp.OnEaten, OnEaten);
        GrowInPlaceOfSeed();
    }

    /// <summary>The planter may have grown the carrot already, in the frame in which it was first shown.</summary>
    protected override void OnStart()
    {
        var isGrown = CurrentStateIndex == (int)State.Grown;
        base.OnStart();
        if (isGrown && !LoadedFromSave)
            SetState((int)State.Grown);

        StartRoutine(GrowAfterStart());
    }

    IEnumerator GrowAfterStart()
    {
        yield return null;
        GrowInPlaceOfSeed();
    }

    /// <summary>A seed that is switched off has become this carrot.</summary>
    void GrowInPlaceOfSeed()
    {
        if (_SunflowerSeed is { Object.ActiveSelf: false } && CurrentStateIndex == (int)State.NotGrown)
            Grow(instantly: true);
    }
}
