/// <summary>
/// The caveman with the skeleton's right thigh as a drumstick.
/// Once the campfire burns, the button has the meat eaten and the bone tossed away.
/// </summary>
internal sealed class NeanderthalMuseumDiorama : MuseumDioramaBase
{
    /// <summary>Whether the campfire burns.</summary>
    [Hears]
    internal BoolEventData? _OnFireToggled;

    internal required AttachPointData _DinoRightLegAttachPointData;

    ItemAttachPoint? _DinoRightLegAttachPoint;

    public enum State
    {
        CookNoFire = 0,
        CookWithFire = 1,
        NoMeat = 2,
        EggCatapult = 3,
    }

    public override void OverrideInitialState(int stateIndex) => LoadIntoState(stateIndex);

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (stateIndex == (int)State.NoMeat)
        {
            LoadPose(stateIndex, standOrSit: 1);
        }
        else if (stateIndex == (int)State.EggCatapult)
        {
            _Anim.SetFloat(AnimHashIDs.EAT_PROGRESS_FLOAT, 2);
            LoadPose(stateIndex, standOrSit: 0);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _DinoRightLegAttachPoint = AttachPointManager.GetAttachPoint(_DinoRightLegAttachPointData);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_OnFireToggled, OnFireToggled);
        Hear(_DinoRightLegAttachPoint?.OnFinalItemAttached, OnRightLegAttached);
    }

    // A flinch would cut the animation short, and the button would wait for its end for ever.
    protected override void AnimationStart(int animIndex)
    {
        SetCanBeHit(false);
        _Anim.ResetTrigger(AnimHashIDs.HIT_BY_OBJECT_TRIGGER);
    }

    protected override void AnimationComplete(int animIndex) => SetCanBeHit(true);

    void SetCanBeHit(bool canBeHit) => (_Anim as CharacterAnim)?.BodyCollision?.SetCanBeHit(canBeHit, this);

    void OnFireToggled(bool on)
    {
        if (on && !IsSequencePlaying)
            _Anim.SetTrigger(AnimHashIDs.HIT_BY_OBJECT_TRIGGER);

        if (CurrentStateIndex <= (int)State.NoMeat)
            SetState((int)(on ? State.CookWithFire : State.CookNoFire));
    }

    void OnRightLegAttached(AttachableItem bone)
    {
        if (CurrentStateIndex <= (int)State.NoMeat)
            SetState((int)State.NoMeat);
    }

    /// <summary>Jumps into a pose that is otherwise reached by an animation.</summary>
    void LoadPose(int stateIndex, float standOrSit)
    {
        _Anim.SetFloat(AnimHashIDs.STAND_OR_SIT_FLOAT, standOrSit);
        _Anim.SetInteger(AnimHashIDs.STATE_INDEX_INT, stateIndex);
        _Anim.SetTriggerThenReset(AnimHashIDs.LOAD_TRIGGER);
    }
}
