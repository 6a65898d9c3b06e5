/// <summary>A bee that goes soft in the keeper's smoke: lids sink over its eyes until the air is clear again.</summary>
/// <typeparam name="T">The bee's own animator wrapper.</typeparam>
internal abstract class BeeCharacter<T> : CharacterBase
    where T : BeeAnim
{
    /// <summary>The lids. <see cref="BeeCast"/> finds them on the model.</summary>
    internal Renderer[] _EyeCovers = [];

    BeeEyelids _eyelids = null!;

    public virtual T Anim { get; private set; } = null!;

    public bool IsHigh { get; private set; }

    public void SetIsHigh(bool isHigh)
    {
        if (isHigh == IsHigh)
            return;

        IsHigh = isHigh;
        Anim.SetIsHigh(isHigh);
        _eyelids.Cover(isHigh);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _eyelids = new(this, _EyeCovers);
    }

    protected override void OnEnable()
    {
        Hear(BeeSmoker.OnSmokingUpdated, SetIsHigh);
        Hear(BeeKeeperCharacter.OnChasedAway, SoberUp);
    }

    protected override void InitAnimReferences() => Anim = (T)_Anim;

    void SoberUp() => SetIsHigh(false);
}

/// <summary>The lids over a bee's eyes, which start open. They sink in the keeper's smoke.</summary>
internal sealed class BeeEyelids
{
    const float FADE_TIME = 3; // seconds

    readonly Component _bee;
    readonly Renderer[] _covers;
    float _visibility;

    public BeeEyelids(Component bee, Renderer[] covers)
    {
        (_bee, _covers) = (bee, covers);
        SetVisibility(0);
        Toggle(false);
    }

    /// <summary>Fades the lids in or out. Replaces the tweens of the bee's component.</summary>
    public void Cover(bool on)
    {
        Tween.Kill(_bee);
        if (on)
            Toggle(true);

        var fade = Tween.Value(_visibility, on ? 1 : 0, FADE_TIME, SetVisibility).Ease(Ease.Linear).Target(_bee);
        if (!on)
            fade.OnComplete(() => Toggle(false));
    }

    void SetVisibility(float visibility)
    {
        _visibility = visibility;
        foreach (var cover in _covers)
            cover.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    void Toggle(bool on)
    {
        foreach (var cover in _covers)
            cover.Enabled = on;
    }
}

/// <summary>
/// The animator wrapper of every bee. A controller needn't have the triggers for the moment in which smoke comes or goes.
/// </summary>
internal class BeeAnim : CharacterAnim
{
    const float IDLE_BLEND_SPEED = 1; // a second

    bool _hasSmokeStartTrigger,
        _hasSmokeEndTrigger;

    protected override IEnumerable<int> RequiredParameters =>
        [.. base.RequiredParameters, AnimHashIDs.IS_HIGH_BOOL, AnimHashIDs.IDLE_BLEND_FLOAT];

    public virtual void SetIsHigh(bool isHigh)
    {
        SetBool(AnimHashIDs.IS_HIGH_BOOL, isHigh);
        BlendFloat(AnimHashIDs.IDLE_BLEND_FLOAT, isHigh ? 1 : 0, IDLE_BLEND_SPEED, speedBased: true);
        if (isHigh ? _hasSmokeStartTrigger : _hasSmokeEndTrigger)
            SetTrigger(isHigh ? AnimHashIDs.SMOKE_START_TRIGGER : AnimHashIDs.SMOKE_END_TRIGGER);
    }

    public virtual void SetVomiting(bool isVomiting) =>
        SetBoolAndTrigger(AnimHashIDs.IS_VOMITING_BOOL, AnimHashIDs.VOMIT_TRIGGER, isVomiting);

    protected override void CheckForParameters(IReadOnlyList<AnimatorParameter> parameters)
    {
        base.CheckForParameters(parameters);
        _hasSmokeStartTrigger = Contains(parameters, AnimHashIDs.SMOKE_START_TRIGGER);
        _hasSmokeEndTrigger = Contains(parameters, AnimHashIDs.SMOKE_END_TRIGGER);
    }
}
