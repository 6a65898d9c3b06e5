/// <summary>The third customer brings a toaster that ticks, and leaves his butter as a tip.</summary>
internal sealed class ButterVisit() : CustomerVisit("Butter", upholstery: "#B9475C")
{
    const float CUSHION_HEIGHT = 0.2f; // metres

    /// <summary>
    /// Euler angles in degrees, a half turn about the vertical axis.
    /// </summary>
    static readonly Vector3 _facingPlayer = new(0, 180, 0);

    /// <summary>The trap's channels, which wear the butter down and use it up.</summary>
    public static WetnessInfoEventData TrapButtered => Channel<WetnessInfoEventData>("Shift_TrapButtered");

    /// <inheritdoc cref="TrapButtered"/>
    public static BasicEventData TrapBroken => Channel("Shift_TrapBroken");

    protected override float SeatBoost => CUSHION_HEIGHT;

    /// <summary>
    /// The "produce" clip calls TakeItemOutOfPocket_AE for the left hand, which is how the toaster
    /// comes out in the script's first step.
    /// </summary>
    static CharacterRow Row =>
        new("ButterCustomer", "cast/butter_customer")
        {
            Events =
            [
                ("produce", new ClipEvent(0.6f, nameof(CustomerAnimEvents.TakeItemOutOfPocket_AE), (int)CharacterBase.BodyPart.HandLeft)),
            ],
            Extend = static cast =>
            {
                cast.Graph.Trigger("produce").Trigger("toss");
                // The toss goes on the layer that AddGuarding returns, the one that holds the
                // mitten steady, so it replaces Carry or Dodge. Empty has no way back to Carry,
                // because the butter is gone by then.
                var right = ButterCustomerAnim.AddGuarding(cast);
                right.State("Toss", cast.Clip("toss"));
                right.State("Empty");
                right.FromAny().To("Toss", 0.1f).If("toss");
                right.From("Toss").To("Empty", 0.25f).AtEnd();

                // A layer of its own lets the left arm produce the toaster while the right goes on
                // guarding the butter.
                var left = cast.Graph.Layer("Left Arm", weight: 1, "hand.L");
                left.State("Free");
                left.State("Produce", cast.Clip("produce"));
                left.From("Free").To("Produce", 0.1f).If("produce");
                left.From("Produce").To("Free", 0.25f).AtEnd();
            },
        };

    protected override ScriptStep[] PlaceCustomer()
    {
        // The script raises the first cue to have the toaster pocketed, and the left hand raises
        // the second when it receives an item. The third starts the toaster's clock, and the
        // toaster reports the fourth.
        var (pocketed, produced, started, toasted) = (Cue("Pocketed"), Cue("Produced"), Cue("Started"), Cue("Toasted"));
        var isReaching = Channel<BoolEventData>("Shift_Butter_Reaching");
        // The customer and the guarded lines below must share this one list, since its entries
        // tell him when the butter can't be grabbed.
        var guarded = new List<int>();

        // The last line gives the butter away, so that no player waits for it with the line still to be continued.
        var customer = Seat(
            Row,
            new ButterCustomer
            {
                _DeskAttachPointData = Store.DeskPoint.Data,
                _linesToDisableButterGrab = guarded,
                _Listeners = { OnMoveNextPuzzleToPocket = pocketed, OnLeaveDesk = LastLine },
            },
            new ButterCustomerAnim { _ButterListeners = { OnPlayerReachForButterUpdated = isReaching } },
            new ButterCustomerAnimEvents()
        );
        Model.Load(CustomerThings.MODEL).Place("cushions", customer.Transform.Parent);

        // The butter listens to the trap's channels, not to a trap, so it can be placed here
        // without a reference to one.
        Store.Butter = CustomerThings.PlaceButter(TrapButtered, TrapBroken);
        StartOn(AddBodyPoint(CharacterBase.BodyPart.HandRight), Store.Butter, new Vector3(0, -0.02f, 0.02f));
        // A free hand in this zone raises the channel that the animator wrapper hears, which makes
        // the mitten dodge.
        When("Shift_Butter_Reach", FreeHandIn(PlaceZone(new Vector3(0.4f, 0.66f, 0.52f), radius: 0.2f))).Raises(isReaching);
        // LastLine also reaches the customer as OnLeaveDesk, which launches the butter
        // LAUNCH_BUTTER_DELAY later. The trigger has to fire on the same event for arm and butter
        // to match.
        ChannelRelay.On(LastLine).Call(() => customer.Anim.GetAnimator()?.SetTrigger("toss"));

        var hand = AddBodyPoint(CharacterBase.BodyPart.HandLeft);
        // Any item attached to the left hand raises this cue, so the hand should receive nothing
        // before the toaster.
        hand._Delegates.OnItemAttached = produced;
        // The toaster fits two places, the left hand and then the desk, each with its own offset.
        // Both turn it to face the player.
        var toaster = ToasterBuilder
            .Place(started, toasted)
            .Fits(
                new AttachSettings
                {
                    _AttachPoint = hand.Data,
                    _noReactionRoutine = true,
                    _TransformData = new() { Position = new Vector3(0, -0.04f, 0.12f), _rotation = _facingPlayer },
                },
                new AttachSettings
                {
                    _AttachPoint = Store.DeskPoint.Data,
                    _TransformData = new() { Position = new Vector3(0, 0, -0.16f), _rotation = _facingPlayer },
                }
            );
        // As the only starting item, the toaster is the one that MoveTopItemToPocket moves.
        customer.Object.Get<CharacterInventory>()!._startingInventory = [toaster.Item.Data];
        // The puff and the sound come first, and the toaster goes 0.1 s later, so that the puff
        // hides its disappearance.
        Sequence(
                "Shift_Butter_ToasterVanishes",
                Together(
                    Call(() => ItemEffects.Spawn(CustomerThings.Puff, toaster.Transform.Position + 0.15f * Vector3.UnitY)),
                    PlaySound("Toaster_Vanish", Store.DeskPoint.Transform)
                ),
                Deactivate(toaster.Object).Delayed(0.1f)
            )
            .StartedBy(LastLine);

        var ticks = Says(
            KeepsDistance(
                new TextTreeData { Name = "Butter_Toaster" }
                    .Say("Ticks")
                    .ListedIn(guarded)
                    .Say("Fine")
                    .ListedIn(guarded)
                    .Gesturing("shake")
                    .Task("Orange")
                    .Gesturing("explain")
            )
        );
        // LastLine is raised by the second line, so the toss and the vanishing toaster both wait
        // until he has said "Morning".
        var goodbye = Says(
            new TextTreeData { Name = "Butter_Goodbye" }
                .Say("Morning")
                .Gesturing("shrug")
                .Say("Trouble", raises: LastLine)
        );

        // Each step waits for the one before. The first listens for the produced cue alongside the
        // animation that causes it, so the cue can't slip by unheard. The toaster must then leave
        // the hand before the desk can take it, hence the forced detach. The instructions last
        // until the toast is done, and only then does he cheer up and say goodbye.
        return
        [
            Together(Raise(pocketed), Animate(customer, "produce"), WaitFor(produced)),
            Call(() => toaster.ForceAttach(Store.DeskPoint, forceDetachFirst: true)).Delayed(0.9f).Lasting(0.5f),
            // The clock waits until the player has been told what to do.
            Instruct(customer, ticks, Happened(toasted)).With(Raise(started).After(WaitForTyped(ticks, ticks.PendingTask!.Index))),
            Animate(customer, "isGlad", true),
            Talk(customer, goodbye).InTurn(),
        ];
    }
}
