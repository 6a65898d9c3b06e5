/// <summary>The animator wrapper of a <see cref="PossessiveCustomer"/>: the right mitten dodges a hand that reaches for it.</summary>
internal sealed class ButterCustomerAnim : CustomerAnim
{
    const float ARM_BLEND_TIME = 0.25f; // seconds

    internal readonly ButterListeners _ButterListeners = new();

    bool _isPlayerReachingForButter,
        _canPlayerReachForButter;

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.CAN_PLAYER_REACH_FOR_BUTTER_BOOL,
            AnimHashIDs.PLAYER_REACHING_FOR_BUTTER_BOOL,
            AnimHashIDs.PLAYER_REACH_FOR_BUTTER_TRIGGER,
        ];

    /// <summary>
    /// For a row's <see cref="CharacterRow.Extend"/>, with the clips "carry", "withhold" and "recoil". Returns the layer with the state
    /// "Carry".
    /// </summary>
    public static AnimatorLayer AddGuarding(CastGraph cast)
    {
        cast.Graph.Bool("canPlayerReachForButter").Bool("playerReachingForButter").Trigger("playerReachForButter");
        cast.Base.State("Recoil", cast.Clip("recoil"));
        cast.Base.FromAny().To("Recoil", 0.1f).If("playerReachForButter").If("canPlayerReachForButter");
        cast.Base.From("Recoil").To("Standing", ARM_BLEND_TIME).AtEnd();

        cast.RightArm.State("Withhold", cast.Clip("withhold").Looped());
        cast.RightArm.From("Free").To("Withhold").If("playerReachingForButter");

        // The right arm's layer fades out between reaches, so the steady mitten needs a layer above it, which gives way.
        var carrying = cast.Graph.Layer("Carrying", weight: 1, "hand.R");
        carrying.State("Carry", cast.Clip("carry").Looped());
        carrying.State("Dodge");
        carrying.From("Carry").To("Dodge", ARM_BLEND_TIME).If("playerReachingForButter");
        carrying.From("Dodge").To("Carry", ARM_BLEND_TIME).IfNot("playerReachingForButter");
        return carrying;
    }

    public void SetCanPlayerReachForButter(bool canReach) =>
        SetBool(AnimHashIDs.CAN_PLAYER_REACH_FOR_BUTTER_BOOL, _canPlayerReachForButter = canReach);

    public void UpdateRightArm() => BlendRightArm(_canPlayerReachForButter && _isPlayerReachingForButter);

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_ButterListeners.OnPlayerReachForButterUpdated, OnPlayerReachForButterUpdated);
    }

    void OnPlayerReachForButterUpdated(bool reaching)
    {
        SetBool(AnimHashIDs.PLAYER_REACHING_FOR_BUTTER_BOOL, _isPlayerReachingForButter = reaching);
        BlendRightArm(reaching);
        if (!reaching)
        {
            ResetTrigger(AnimHashIDs.PLAYER_REACH_FOR_BUTTER_TRIGGER);
            return;
        }

        InterruptTalking();
        SetTrigger(AnimHashIDs.PLAYER_REACH_FOR_BUTTER_TRIGGER);
    }

    void BlendRightArm(bool isWithholding) => BlendLayerWeight(AnimHashIDs.Layers.ARM_RIGHT, isWithholding ? 1 : 0, ARM_BLEND_TIME);

    internal sealed class ButterListeners
    {
        public BoolEventData? OnPlayerReachForButterUpdated;
    }
}

internal sealed class ButterCustomerAnimEvents : CustomerAnimEvents;
