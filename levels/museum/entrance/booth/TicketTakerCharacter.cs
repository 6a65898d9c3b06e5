/// <summary>
/// The clerk in the museum's booth. She eats tickets, and opens a wing for each. After the last one she shuts the booth and goes home.
/// </summary>
internal sealed class TicketTakerCharacter : CharacterBase
{
    /// <summary>The booth's slot.</summary>
    internal required ItemAttachPoint _TicketAttachPoint;

    internal required TicketTakerHighFiveTrigger _HighFiveTrigger;

    /// <summary>The ticket that lies on the floor at first.</summary>
    internal required ItemData _DinoTicketData;

    /// <summary>The wings, by the index that the clerk's clips use.</summary>
    internal required VXInstanceIDData[] _ExhibitUnlockIDs;

    internal readonly Listeners _Listeners = new();

    Item? _DinoTicket;
    UnlockMuseumExhibit?[] _ExhibitUnlocks = [];

    public enum State
    {
        Start = 0,
        TicketNotOnGround = 1,
        AllExhibitsOpened = 2,
    }

    public TicketTakerAnim Anim { get; private set; } = null!;

    public TicketTakerHighFiveTrigger HighFiveTrigger => _HighFiveTrigger;

    public void TakeTicket(AttachableItem attachableItem)
    {
        HighFiveTrigger.Toggle(false);
        Anim.TakeTicket(attachableItem.Item.Data);
    }

    /// <summary>Opens a wing. An index without one opens the nearest.</summary>
    public void OpenExhibit(int exhibitIndex) => _ExhibitUnlocks[Math.Clamp(exhibitIndex, 0, _ExhibitUnlocks.Length - 1)]?.OpenExhibit();

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        LeaveIfDone(stateIndex);
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        LeaveIfDone(stateIndex);
    }

    public override IEnumerable<string> FindContentProblems() =>
        base.FindContentProblems()
            .Concat(_ExhibitUnlocks.Contains(null) ? ["An exhibit that the clerk opens doesn't exist"] : [])
            .Concat(_DinoTicket is null ? ["The ticket on the floor doesn't exist"] : []);

    protected override void InitAnimReferences() => Anim = (TicketTakerAnim)_Anim;

    protected override void OnCreate()
    {
        base.OnCreate();
        _DinoTicket = ItemManager.GetItem(_DinoTicketData);
        _ExhibitUnlocks = Array.ConvertAll(_ExhibitUnlockIDs, VXInstanceIDManager.GetComponentOnObject<UnlockMuseumExhibit>);
    }

    protected override void OnEnable()
    {
        Hear(_TicketAttachPoint.OnFinalItemAttached, TakeTicket);
        _DinoTicket?.InteractiveObject.OnSelectByInteractor.AddCallback(OnDinoTicketSelected);
        Hear(_Listeners.OnPlayerMoveToPoint, OnPlayerMoveToPointWithTicket);
        Hear(_Listeners.OnPlayerAtEntrance, OnPlayerAtEntrance);
        Hear(_Listeners.OnBoothShutterClosed, OnBoothShutterClosed);
        Hear(_Listeners.OnEgyptExhibitOpened, OnEgyptExhibitOpened);
    }

    protected override void OnDisable()
    {
        _DinoTicket.Live()?.InteractiveObject.OnSelectByInteractor.RemoveCallback(OnDinoTicketSelected);
    }

    void OnPlayerMoveToPointWithTicket(bool onPoint) => Anim.ReachForTicket(onPoint);

    void OnPlayerAtEntrance(bool onPoint) => Anim.WaveAtPlayer(onPoint);

    void OnDinoTicketSelected(VXInteractiveObjectBase obj, VXInteractorBase interactor)
    {
        SetState((int)State.TicketNotOnGround);
        Anim.SetTicketOnGround(false);
    }

    void OnEgyptExhibitOpened() => SetState((int)State.AllExhibitsOpened);

    void OnBoothShutterClosed() => Object.ActiveSelf = false;

    void LeaveIfDone(int stateIndex)
    {
        if (stateIndex != (int)State.AllExhibitsOpened)
            return;

        ToggleVisibility(false);
        Object.ActiveSelf = false;
    }

    internal sealed class Listeners
    {
        /// <summary>Whether the player stands at the booth with a ticket in hand.</summary>
        public BoolEventData? OnPlayerMoveToPoint;

        /// <summary>Whether the player stands at the hall's entrance.</summary>
        public BoolEventData? OnPlayerAtEntrance;

        public BasicEventData? OnBoothShutterClosed,
            OnEgyptExhibitOpened;
    }
}
