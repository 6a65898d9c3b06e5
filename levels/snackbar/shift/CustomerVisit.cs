/// <summary>
/// Builds one customer's visit. A subclass seats its character, places its things and returns the steps at the desk; this class adds
/// the chair, the ride in, and the ride out through the door. <see cref="MemoryVisit"/> is the example.
/// </summary>
/// <param name="name">Begins the names of the visit's channels: Shift_Memory_Called.</param>
/// <param name="upholstery">The chair's colour, as #RRGGBB.</param>
internal abstract class CustomerVisit(string name, string upholstery)
{
    const float CHAIR_SPEED = 0.15f; // rail lengths a second
    const float DOOR_PAUSE = 0.3f; // seconds
    const float EXIT_TIME = 2; // seconds
    const float FACE = 0.12f; // metres

    // Seconds into the scene. By then the customer's things have attached, and the challenges have locked theirs.
    const float PARKING_DELAY = 0.8f;

    Transform _seat = null!;

    public static VXInstanceIDData RailID => Asset<VXInstanceIDData>("Storefront_Rail");

    /// <summary>Begins the visit.</summary>
    public BasicEventData Called => Cue("Called");

    /// <summary>The chair sets off from behind the curtain.</summary>
    public BasicEventData Entering => Cue("Entering");

    /// <summary>The customer's last line must raise this: the cashier takes aim.</summary>
    public BasicEventData LastLine => Cue("LastLine");

    public BasicEventData LeftDesk => Cue("LeftDesk");

    /// <summary>The chair is on its way out of the door.</summary>
    public BasicEventData Leaving => Cue("Leaving");

    public CustomerCharacter Customer { get; private set; } = null!;

    protected Storefront Store { get; private set; } = null!;

    /// <summary>The chair has reached the door: what a <see cref="StorefrontCharacterExit"/> listens to.</summary>
    protected BasicEventData AtDoor => Cue("AtDoor");

    /// <summary>Sends the chair to its next stop.</summary>
    protected BasicEventData MoveChair => Cue("MoveChair");

    /// <summary>The customer's own exit raises <see cref="MoveChair"/> at the door.</summary>
    protected virtual bool ExitMovesChair => false;

    /// <summary>Metres by which the customer sits above the seat.</summary>
    protected virtual float SeatBoost => 0;

    /// <summary>Completed as the customer leaves the desk.</summary>
    protected virtual GoalData? Goal => null;

    /// <summary>The trainer asks for a clear desk after this visit. The next customer comes meanwhile.</summary>
    public virtual bool EndsWithClearDesk => false;

    /// <param name="announce">Shows the customer's number.</param>
    /// <param name="next">Raised when the chair is gone.</param>
    public void Build(Storefront store, ScriptedActionBase announce, BasicEventData next)
    {
        Store = store;
        var (arrived, gone) = (Cue("Arrived"), Cue("Gone"));
        var chair = Model.Load(Storefront.THINGS).Place("chair");
        (chair.Name, chair.Transform.Position) = ($"Shift_{name}_Chair", store.Locator("rail_start").Position);
        chair.Part("chair_upholstery").Get<Renderer>()?.Color = Color.Hex(upholstery);
        _seat = chair.Part("chair_seat").Transform;

        var steps = PlaceCustomer();
        chair.Add(
            new StorefrontChair
            {
                _SplineID = RailID,
                _CustomerData = Customer,
                _speed = CHAIR_SPEED,
                _customerOffset = new() { Position = _seat.LocalPosition + SeatBoost * Vector3.UnitY },
                _Listeners = { OnMoveToNextLocation = MoveChair, DisableObject = gone },
                _Delegates =
                {
                    OnChairEnterStore = Entering,
                    OnArrivedAtDesk = arrived,
                    OnLeaveDesk = LeftDesk,
                    OnChairExitStore = Leaving,
                },
            }
        );
        if (!ExitMovesChair)
            ChannelRelay.On(AtDoor).After(DOOR_PAUSE).Raise(MoveChair);
        if (Goal is not null)
            new SceneObject($"Shift_{name}_Goal").Add(new GoalCompleter { _goalData = Goal, _completionEvent = LeftDesk });

        // A waiting chair is inactive with all that is on it, so that only the customer on the rail is drawn and animated.
        Sequence(
                $"Shift_{name}",
                [
                    Deactivate(chair).Delayed(PARKING_DELAY),
                    WaitFor(Happened(Called)),
                    Together(Activate(chair), announce),
                    Together(WaitFor(arrived), Raise(MoveChair).Delayed(0.1f)),
                    InConversation(true, Customer),
                    .. steps,
                    Together(WaitFor(Leaving), Raise(MoveChair)),
                    Raise(gone).Delayed(EXIT_TIME),
                    Raise(next),
                ]
            )
            .StartedWithScene();
    }

    /// <summary>Met while the player wears the item.</summary>
    protected static AttachPointCondition Worn(Item item, AttachPointData onPlayer) =>
        new() { _AttachPointRef = new(onPlayer), _acceptibleItems = [item.Data] };

    /// <summary>Passes a channel on while one of the items is in the pack.</summary>
    protected static BasicEventData WhilePocketed(BasicEventData channel, params Item[] items)
    {
        var pocketed = Channel($"{channel.Name}_Pocketed");
        var isPocketed = When($"{channel.Name}_IsPocketed", AnyOf([.. items.Select(static item => InInventory(item.Data))]));
        ChannelRelay.On(channel).While(isPocketed).Raise(pocketed);
        return pocketed;
    }

    /// <summary>
    /// Calls <see cref="Seat"/>, places what the customer brings, and returns the steps from the arrival to the last line.
    /// </summary>
    protected abstract ScriptStep[] PlaceCustomer();

    /// <summary>A channel of this visit.</summary>
    protected BasicEventData Cue(string what) => Channel($"Shift_{name}_{what}");

    /// <summary>Places the character on the chair. The sway is added to its row's graph.</summary>
    protected T Seat<T>(CharacterRow row, T customer, CustomerAnim anim, Component events)
        where T : CustomerCharacter
    {
        customer._CustomerDelegates.OnExitStore = AtDoor;
        Customer = customer;
        CharacterBuilder.Place(row with { Extend = row.Extend + CustomerAnim.AddSway }, _seat, customer, anim, events);
        // Whether or not they have words for a hand or a gift at their face, they give a start.
        ReachWatcher
            .Place($"{row.Name} patted", customer.PlaceInHead("Patted face"), FACE, isWordless: true)
            .Where(gift => gift is null || !customer.Object.GetAllInChildren<ItemAttachPoint>().Exists(place => place.Fits(gift.Object)))
            .Call(_ => ReachAnswer.Squash(customer.Transform));
        return customer;
    }

    /// <summary>Gives the customer a tree, and returns it.</summary>
    protected TextTreeData Says(TextTreeData tree)
    {
        Customer.Speaks(Store.CustomerSpeaker, tree);
        return tree;
    }

    /// <summary>
    /// Has the customer break off what they are saying for another line of the tree, when a flame comes near something of theirs.
    /// </summary>
    /// <param name="size">Metres from the thing's middle within which a look means it.</param>
    protected void MindsFlame(TextTreeData tree, string key, Transform thing, float size)
    {
        var singed = Channel($"{tree.TermOf(key)}_Due");
        ReachWatcher.Place(singed.Name, thing, size).Is(Store.Lighter).Raise(singed);
        new SceneObject($"{tree.Name}_Aside").Add(
            new TextTreeAside
            {
                _tree = tree,
                _lineToken = tree.TermOf(key),
                _listener = singed,
            }
        );
    }

    /// <summary>
    /// Has the customer answer a hand at the face, with or without a present, while the tree's task is about something else.
    /// </summary>
    protected TextTreeData KeepsDistance(TextTreeData tree)
    {
        var approached = Channel($"{tree.Name}_Approached");
        ReachWatcher.Place(approached.Name, Customer.PlaceInHead("Face"), FACE).Where(_ => tree.IsTaskPending).Raise(approached);
        return tree.TwinTerm("Customer_Distance", approached);
    }

    /// <summary>
    /// Adds a body point of a kind of its own. It takes nothing from the player until it is activated, and gives nothing until its
    /// attached objects are made selectable.
    /// </summary>
    protected ItemAttachPoint AddBodyPoint(CharacterBase.BodyPart part, float radius = 0.12f) =>
        Customer.AddAttachPoint(
            part,
            new ItemAttachPoint
            {
                _Data = AttachPointKind($"Shift_{name}_{part}"),
                _mustBeActivated = true,
                _startAttachedObjectSelectable = false,
                _canAttachedObjectsSaveAttachState = false,
            },
            radius
        );

    /// <summary>A trigger that rides with the seated customer, whatever the mittens do.</summary>
    protected Collider PlaceZone(Vector3 centre, float radius) =>
        new SceneObject($"Shift_{name}_Zone", Customer.Transform).Add(
            new SphereCollider
            {
                Centre = centre,
                Radius = radius,
                IsTrigger = true,
            }
        );

    /// <summary>The item fits the point in this pose, and is on it from the start.</summary>
    protected void StartOn(ItemAttachPoint point, Item item, Vector3 position, Vector3 angles = default)
    {
        Store.KeepAtTill(item);
        item.InteractiveObject.startCanBeSelected = point._startAttachedObjectSelectable;
        item.Transform.Position = point.Transform.Position;
        item.Fits(
            new AttachSettings
            {
                _AttachPoint = point.Data,
                _TransformData = new() { Position = position, _rotation = angles },
            }
        )._OptionalStartingAttachPoint = new(point.Data);
    }
}
