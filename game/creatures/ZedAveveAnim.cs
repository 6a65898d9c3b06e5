using static AnimHashIDs;

/// <summary>A creature's animator wrapper. It also gives voice to hits, landings and petting.</summary>
internal class ZedAveveAnim : AnimBase
{
    // Impulses per kilogram.
    const float SOFT_HIT = 3.5f,
        HARD_HIT = 4.5f;
    const float GRAB_BLEND_TIME = 0.5f; // seconds

    /// <summary>Blends "stateFloat" to each new state, instead of setting it.</summary>
    internal bool _blendStateFloat;

    internal BlendSettings _blendSettings = new();

    CharacterAnimEventsAudio? _characterAudio;
    VXPhysicsSFX? _physicsSFX;
    Voice? _purr;
    bool _hasStateIndex,
        _hasStateFloat;

    /// <summary>The clip that loops while the creature is hidden.</summary>
    internal virtual string HiddenClip => "hidden";

    protected override IEnumerable<int> RequiredParameters =>
        [
            IS_HELD_BOOL,
            PICKED_UP_TRIGGER,
            GRAB_TOP_BOTTOM_BLEND_FLOAT,
            GRAB_FRONT_BACK_BLEND_FLOAT,
            SETTLE_TRIGGER,
            IS_BEING_PET_BOOL,
            PET_START_TRIGGER,
            HIT_REACT_TRIGGER,
        ];

    public virtual void SetState(int stateIndex)
    {
        if (_hasStateIndex)
            SetInteger(STATE_INDEX_INT, stateIndex);

        if (_hasStateFloat && _blendStateFloat)
            BlendFloat(STATE_FLOAT_FLOAT, stateIndex, _blendSettings.blendTime, _blendSettings.blendTimeIsSpeed, _blendSettings.blendEase);
        else if (_hasStateFloat)
            SetFloat(STATE_FLOAT_FLOAT, stateIndex);
    }

    /// <summary>Leaves out the joy of being found, for a creature that was found before the game was loaded.</summary>
    public void Rest() => GetAnimator()?.Play("Idle");

    /// <param name="grabPosTopBottom">1 if the hand is above the creature, -1 below.</param>
    /// <param name="grabPosFrontBack">1 if the hand is in front of it, -1 behind.</param>
    public void SetHeld(bool isHeld, float grabPosTopBottom, float grabPosFrontBack)
    {
        SetBoolAndTrigger(IS_HELD_BOOL, PICKED_UP_TRIGGER, isHeld);
        BlendFloat(GRAB_TOP_BOTTOM_BLEND_FLOAT, grabPosTopBottom, GRAB_BLEND_TIME);
        BlendFloat(GRAB_FRONT_BACK_BLEND_FLOAT, grabPosFrontBack, GRAB_BLEND_TIME);
    }

    public void Settle(bool withSound)
    {
        if (withSound)
            _characterAudio?.PlayVO("zedAveve_bark");

        SetTriggerThenReset(SETTLE_TRIGGER);
    }

    public void SetBeingPet(bool isBeingPet)
    {
        SetBoolAndTrigger(IS_BEING_PET_BOOL, PET_START_TRIGGER, isBeingPet);
        _purr?.FadeOut(0.3f);
        _purr = isBeingPet ? VXAudioManager.PlaySound3DFollowTransform("zedAveve_purr", Transform) : null;
    }

    /// <summary>Adds the states and parameters that only this kind has.</summary>
    internal virtual void Extend(CreatureGraph creature) { }

    protected override void OnCreate()
    {
        base.OnCreate();
        _physicsSFX = Object.Get<VXPhysicsSFX>();
        _characterAudio = Object.GetInChildren<CharacterAnimEventsAudio>(includeInactive: true);
    }

    protected override void CheckForParameters(IReadOnlyList<AnimatorParameter> parameters)
    {
        base.CheckForParameters(parameters);
        (_hasStateIndex, _hasStateFloat) = (Contains(parameters, STATE_INDEX_INT), Contains(parameters, STATE_FLOAT_FLOAT));
    }

    protected override void OnEnable() => Hear(_physicsSFX?.OnCollisionSound, OnCollision);

    protected virtual void OnCollision(float impulse)
    {
        if (impulse < SOFT_HIT)
            return;

        if (impulse < HARD_HIT)
        {
            _characterAudio?.PlayVO("zedAveve_impact_short");
        }
        else
        {
            _characterAudio?.StopSounds();
            _characterAudio?.PlayImportantVO("zedAveve_impact");
        }

        SetTriggerThenReset(HIT_REACT_TRIGGER);
    }

    /// <param name="blendTime">Seconds, or states a second with <paramref name="blendTimeIsSpeed"/>.</param>
    internal sealed record BlendSettings(float blendTime = 1, bool blendTimeIsSpeed = false, Ease blendEase = Ease.Linear);
}

/// <summary>The animator wrapper of the kinds that come flying out of their hiding place.</summary>
internal sealed class BathroomToiletZedAveveAnim : ZedAveveAnim;

/// <summary>Receives a creature's clip events. Add it beside the animator.</summary>
internal class ZedAveveAnimEventsBase : Component
{
    [RequiredField]
    internal ZedAveveBase _ZedAveve = null!;

    public virtual void LookAtPlayer_AE(int look) => _ZedAveve.LookAt.SetLookingAtPlayer(look > 0);
}
