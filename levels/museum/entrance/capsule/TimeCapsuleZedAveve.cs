/// <summary>A creature frozen in the time capsule, which thaws when the cap opens.</summary>
internal sealed class TimeCapsuleZedAveve : ZedAveveBase<TimeCapsuleZedAveveAnim>
{
    const float THAW_TIME = 3; // seconds

    static readonly int FROZEN_AMOUNT_PROP = ShaderProperty.Id("_FrozenAmount");

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        SetFrozenAmount(stateIndex == (int)State.Hidden ? 1 : 0);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _Renderer.EnableFeature(Surface.COAT);
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (!LoadedFromSave)
            SetFrozenAmount(1);
    }

    protected override IEnumerator RevealRoutine()
    {
        Anim.Thaw();
        InteractiveObject.SetCanBeSelected(true);
        // Not with the creature as its target: a hand that takes it ends those tweens, and would keep it half frozen.
        Tween.Value(1, 0, THAW_TIME, SetFrozenAmount).Ease(Ease.InSine).Target(_Renderer);
        yield break;
    }

    void SetFrozenAmount(float amount) => _Renderer.SetInstancedProperty(FROZEN_AMOUNT_PROP, amount);
}

/// <summary>The animator wrapper of the frozen creature.</summary>
internal sealed class TimeCapsuleZedAveveAnim : ZedAveveAnim
{
    protected override IEnumerable<int> RequiredParameters => [.. base.RequiredParameters, AnimHashIDs.THAW_TRIGGER];

    public void Thaw() => SetTrigger(AnimHashIDs.THAW_TRIGGER);

    internal override void Extend(CreatureGraph creature)
    {
        creature.Graph.Trigger("thaw");
        creature.Base.State("Thaw", CreatureGraph.Voiced("fidget_sneeze", 0.3f, "zedAveve_sneeze"));
        creature.Base.FromAny().To("Thaw", 0.2f).If("thaw");
        creature.Base.From("Thaw").To("Resting", 0.2f).AtEnd();
    }
}
