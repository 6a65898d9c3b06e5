using Vorlix;

/// <summary>A bee, who goes soft in the keeper's smoke: lids sink over its eyes until the air is clear again.</summary>
/// <typeparam name="T">The bee's own animator wrapper.</typeparam>
internal abstract class BeeCharacter<T> : CharacterBase where T : BeeAnim
{
    const float EYE_COVER_TIME = 3;     // seconds

    /// <summary>The lids. <see cref="BeeCast"/> finds them on the model.</summary>
    internal Renderer[] _EyeCovers = [];

    float _eyeCoverVisibility;

    public virtual T Anim { get; private set; } = null!;

    public bool IsHigh { get; private set; }

    public void SetIsHigh(bool isHigh)
    {
        if (isHigh == IsHigh)
            return;

        IsHigh = isHigh;
        Anim.SetIsHigh(isHigh);
        Tween.Kill(this);
        if (isHigh)
            ToggleEyeCovers(true);

        var fade = Tween.Value(_eyeCoverVisibility, isHigh ? 1 : 0, EYE_COVER_TIME, SetEyeCoverVisibility).Target(this);
        if (!isHigh)
            fade.OnComplete(() => ToggleEyeCovers(false));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SetEyeCoverVisibility(0);
        ToggleEyeCovers(false);
    }

    protected override void OnEnable()
    {
        BeeSmoker.OnSmokingUpdated.AddCallback(SetIsHigh);
        BeeKeeperCharacter.OnChasedAway.AddCallback(SoberUp);
    }

    protected override void OnDisable()
    {
        BeeSmoker.OnSmokingUpdated.RemoveCallback(SetIsHigh);
        BeeKeeperCharacter.OnChasedAway.RemoveCallback(SoberUp);
    }

    protected override void InitAnimReferences() => Anim = (T)_Anim;

    void SoberUp() => SetIsHigh(false);

    void SetEyeCoverVisibility(float visibility)
    {
        _eyeCoverVisibility = visibility;
        foreach (var cover in _EyeCovers)
            cover.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    void ToggleEyeCovers(bool on)
    {
        foreach (var cover in _EyeCovers)
            cover.Enabled = on;
    }
}

/// <summary>The animator wrapper of every bee. Not all of them act out the moment in which smoke comes or goes.</summary>
internal class BeeAnim : CharacterAnim
{
    const float IDLE_BLEND_SPEED = 1;       // a second

    bool _hasSmokeStartTrigger, _hasSmokeEndTrigger;

    protected override IEnumerable<int> RequiredParameters => [.. base.RequiredParameters, AnimHashIDs.IS_HIGH_BOOL, AnimHashIDs.IDLE_BLEND_FLOAT];

    public virtual void SetIsHigh(bool isHigh)
    {
        SetBool(AnimHashIDs.IS_HIGH_BOOL, isHigh);
        BlendFloat(AnimHashIDs.IDLE_BLEND_FLOAT, isHigh ? 1 : 0, IDLE_BLEND_SPEED, speedBased: true);
        if (isHigh ? _hasSmokeStartTrigger : _hasSmokeEndTrigger)
            SetTrigger(isHigh ? AnimHashIDs.SMOKE_START_TRIGGER : AnimHashIDs.SMOKE_END_TRIGGER);
    }

    public virtual void SetVomiting(bool isVomiting)
    {
        SetBool(AnimHashIDs.IS_VOMITING_BOOL, isVomiting);
        if (isVomiting)
            SetTrigger(AnimHashIDs.VOMIT_TRIGGER);
    }

    protected override void CheckForParameters(IReadOnlyList<AnimatorParameter> parameters)
    {
        base.CheckForParameters(parameters);
        _hasSmokeStartTrigger = Contains(parameters, AnimHashIDs.SMOKE_START_TRIGGER);
        _hasSmokeEndTrigger = Contains(parameters, AnimHashIDs.SMOKE_END_TRIGGER);
    }
}
