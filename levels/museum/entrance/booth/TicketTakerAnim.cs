/// <summary>Drives the clerk's animator: reaching for tickets, eating them, waving, high fives.</summary>
internal sealed class TicketTakerAnim : CharacterAnim
{
    const float IDLE_BLEND_TIME = 0.25f; // seconds
    const int NO_TICKET_ON_GROUND = 2; // of the idles that "idleBlend" chooses; 0 and 1 strain for the ticket

    internal required ItemData _DinoTicketData,
        _EgyptTicketData;
    internal readonly TicketTakerListeners _TicketTakerListeners = new();

    /// <summary>
    /// Found among the children in OnCreate. It stays null if there is none, hence the conditional
    /// calls.
    /// </summary>
    LookAtPlayerIK? _lookAtPlayerIK;
    /// <summary>
    /// Set by the Egypt ticket alone, and not cleared afterwards. It ends the waving.
    /// </summary>
    bool _hasAllTickets;
    /// <summary>
    /// Must begin like the graph's "ticketOnGround", which is also initially true.
    /// </summary>
    bool _ticketOnGround = true;

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.TICKET_ON_GROUND_BOOL,
            AnimHashIDs.REACHING_FOR_TICKET_BOOL,
            AnimHashIDs.EATING_SEQUENCE_BOOL,
            AnimHashIDs.PLAYER_IN_PROXIMITY_BOOL,
            AnimHashIDs.WAVE_TRIGGER,
            AnimHashIDs.REACH_FOR_TICKET_TRIGGER,
            AnimHashIDs.TAKE_TICKET_TRIGGER,
            AnimHashIDs.HIGH_FIVE_TRIGGER,
            AnimHashIDs.PLAYER_ENTERED_PROXIMITY_TRIGGER,
            AnimHashIDs.TICKET_TYPE_INT,
            AnimHashIDs.IDLE_BLEND_FLOAT,
        ];

    /// <summary>
    /// She waves when the player arrives, not when he leaves, and in between the two tickets: the
    /// first is off the floor, the last isn't eaten yet.
    /// </summary>
    public void WaveAtPlayer(bool onPoint)
    {
        if (onPoint && !_ticketOnGround && !_hasAllTickets)
            SetTriggerThenReset(AnimHashIDs.WAVE_TRIGGER);
    }

    /// <summary>
    /// False also blends the idle to 2. True leaves the blend alone, because
    /// OnPlayerInMuseumEntrance chooses between 0 and 1.
    /// </summary>
    public void SetTicketOnGround(bool value)
    {
        _ticketOnGround = value;
        SetBool(AnimHashIDs.TICKET_ON_GROUND_BOOL, value);
        if (!value)
            BlendFloat(AnimHashIDs.IDLE_BLEND_FLOAT, NO_TICKET_ON_GROUND, IDLE_BLEND_TIME);
    }

    /// <summary>
    /// Called with true when the player comes to the booth with a ticket, and with false when that
    /// ends, which also gives her gaze back.
    /// </summary>
    public void ReachForTicket(bool reach)
    {
        SetBool(AnimHashIDs.REACHING_FOR_TICKET_BOOL, reach);
        if (!reach)
        {
            _lookAtPlayerIK?.ResetTarget();
            return;
        }

        // The dinosaurs' ticket goes first. Egypt's is tried if that one isn't in a hand, so with
        // both held she looks at the dinosaurs'.
        if (!SetTicketReference(_DinoTicketData))
            SetTicketReference(_EgyptTicketData);

        // The graph enters "Reach" when this trigger and the bool above are both set.
        SetTrigger(AnimHashIDs.REACH_FOR_TICKET_TRIGGER);
    }

    /// <summary>Has the clerk look at a ticket if the player holds it.</summary>
    public bool SetTicketReference(ItemData data)
    {
        // A ticket that doesn't exist or isn't held leaves her gaze where it was.
        if (ItemManager.GetItem(data) is not { } ticket || !ticket.InteractiveObject.HasInteractor())
            return false;

        _lookAtPlayerIK?.OverrideTarget(ticket.Transform);
        return true;
    }

    /// <summary>Has the clerk strain for the ticket on the floor again, unless the player holds it.</summary>
    public void ReachForTicketOnGround()
    {
        // An eaten ticket is inactive, so it can't make her strain again. The animator's bool
        // alone is set: _ticketOnGround keeps its value.
        if (ItemManager.GetItem(_DinoTicketData) is { Object.ActiveInHierarchy: true } ticket && !ticket.InteractiveObject.HasInteractor())
            SetBool(AnimHashIDs.TICKET_ON_GROUND_BOOL, true);
    }

    /// <summary>
    /// The type must be set before the trigger, because the graph picks the eating clip by it. The
    /// eating bool then stays true until a clip event calls EndEatingSequence.
    /// </summary>
    public void TakeTicket(ItemData ticketData)
    {
        SetTicketType(ticketData);
        _hasAllTickets |= ticketData == _EgyptTicketData;
        SetBool(AnimHashIDs.EATING_SEQUENCE_BOOL, true);
        SetTrigger(AnimHashIDs.TAKE_TICKET_TRIGGER);
    }

    /// <summary>
    /// 0 leads to "Eat Green" and 1 to "Eat Gold". Another item leaves the last type in place.
    /// </summary>
    public void SetTicketType(ItemData ticketData)
    {
        if (ticketData == _DinoTicketData)
            SetInteger(AnimHashIDs.TICKET_TYPE_INT, 0);
        else if (ticketData == _EgyptTicketData)
            SetInteger(AnimHashIDs.TICKET_TYPE_INT, 1);
    }

    /// <summary>
    /// Ignored while she eats. In "eat_green" the eating ends at 3.1 s and the mitten is armed at
    /// 4.2 s, so a slap then counts.
    /// </summary>
    public void HighFive()
    {
        if (!GetBool(AnimHashIDs.EATING_SEQUENCE_BOOL))
            SetTrigger(AnimHashIDs.HIGH_FIVE_TRIGGER);
    }

    /// <summary>
    /// The bool follows the hand even while she eats, so that its leaving isn't missed. The
    /// trigger, which starts the leaning away, is held back.
    /// </summary>
    public void PlayerInProximity(bool value)
    {
        SetBool(AnimHashIDs.PLAYER_IN_PROXIMITY_BOOL, value);
        if (value && !GetBool(AnimHashIDs.EATING_SEQUENCE_BOOL))
            SetTrigger(AnimHashIDs.PLAYER_ENTERED_PROXIMITY_TRIGGER);
    }

    /// <summary>
    /// While the ticket lies there, 1 is the near strain and 0 the far one. Afterwards the value is
    /// put back to 2 at once.
    /// </summary>
    public void OnPlayerInMuseumEntrance(bool value)
    {
        if (_ticketOnGround)
            BlendFloat(AnimHashIDs.IDLE_BLEND_FLOAT, value ? 1 : 0, IDLE_BLEND_TIME);
        else
            SetFloat(AnimHashIDs.IDLE_BLEND_FLOAT, NO_TICKET_ON_GROUND);
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (stateIndex is not ((int)TicketTakerCharacter.State.TicketNotOnGround or (int)TicketTakerCharacter.State.AllExhibitsOpened))
            return;

        // This starts a blend towards 2. After a load the pose must be right immediately, so the
        // blend is killed and the value set outright.
        SetTicketOnGround(false);
        Tween.Kill(this, AnimHashIDs.IDLE_BLEND_FLOAT);
        SetFloat(AnimHashIDs.IDLE_BLEND_FLOAT, NO_TICKET_ON_GROUND);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _lookAtPlayerIK = Object.GetInChildren<LookAtPlayerIK>();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_TicketTakerListeners.OnPlayerInMuseumEntrance, OnPlayerInMuseumEntrance);
    }

    internal sealed class TicketTakerListeners
    {
        public BoolEventData? OnPlayerInMuseumEntrance;
    }
}
