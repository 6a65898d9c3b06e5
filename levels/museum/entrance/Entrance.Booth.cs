/*
 * Builds the ticket booth and wires it mostly through channels. The clerk's animation events are
 * given the lever and shutter channels to raise, and the levers, the shutter and the nail listen
 * to them. The channels that tell of an opened gate then allow saving again and bring the clerk's
 * remarks. PlaceBooth runs it all, and its order matters: the slot and the shutter are handed to
 * the clerk, and the clerk to the remarks and the saving lock. Most reactions to the slot and the
 * gates skip a restore, so that a loaded game doesn't replay them.
 */
using static MovementData;

// The ticket booth: the clerk, her slot, levers and shutter, and the key that she leaves on the nail.
internal sealed partial class Entrance
{
    /// <summary>
    /// The lower half hangs from the upper one and adds its own travel to it, so its total way down
    /// is 0.8 m.
    /// </summary>
    const float SHUTTER_TRAVEL = 0.4f; // metres of each half

    /// <summary>Whether the player stands in the hall.</summary>
    static BoolEventData PlayerInHall => Channel<BoolEventData>("Museum_AtEntrance");

    void PlaceBooth()
    {
        // These four channels are the only link between the clerk's animation events and the
        // props. Each must reach both sides, the one that raises it and the one that listens.
        var (dinoLever, egyptLever) = (Channel("Booth_DinoLeverPulled"), Channel("Booth_EgyptLeverPulled"));
        var (closeShutter, shutterClosed) = (Channel("Booth_CloseShutter"), Channel("Booth_ShutterClosed"));

        var slot = new SceneObject("Ticket slot", Locator("slot_place")).AddAttachPoint(
            AnnexItems.TicketSlot,
            new SphereCollider { Radius = 0.11f },
            id: "Museum_TicketSlot"
        );
        var green = MuseumTicket.PlaceForDinosaurs(Locator("ticket_place")).OnlyByDay();
        SaveObject.Persist(green.Object, "Museum_GreenTicket", new SavableAttachable());
        PlaceLever("lever_dino", dinoLever);
        PlaceLever("lever_egypt", egyptLever);
        var shutter = PlaceShutter(closeShutter);
        var clerk = PlaceClerk(slot, shutter, dinoLever, egyptLever, closeShutter, shutterClosed);
        PlaceNail(closeShutter);

        PlaceText("booth_text", "Museum_Tickets", Palette.Amber, size: 0.16f);
        PlaceText("shutter_text", "Museum_Full", Palette.Ink, size: 0.17f);
        // The shutter rattles only in the state AllExhibitsOpened. Earlier, a hand at this place
        // gets no answer from here. The punch moves the upper half by 2 cm, and the lower one goes
        // along as its child.
        ReachWatcher
            .Place("Booth_ShutterTried", Locator("shutter_text"), size: 0.5f, Museum.ACROSS_HALL)
            .Where(_ => clerk.CurrentStateIndex == (int)TicketTakerCharacter.State.AllExhibitsOpened)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Bathroom_Lock_Rattle", Locator("shutter_text"));
                Tween.PunchPosition(Locator("shutter_upper"), new Vector3(0, 0.02f, 0), seconds: 0.8f);
            });
        var light = new Light
        {
            Color = Color.Hex("#FFDCD0"),
            Intensity = 2.1f,
            Range = 2.4f,
        };
        Locator("booth_light").Object.Add(light);

        // From the moment the clerk eats a ticket until the gate opens, a save would keep neither ticket nor wing.
        ChannelRelay.On(slot.OnFinalItemAttached).UnlessRestoring().Call(() => SessionManager.SetSavingEnabled(false, clerk));
        // Either gate lifts the lock that the ticket set, with the clerk as the same key in both
        // calls. Unlike the lock, this also runs during a restore: a ticket put back by a saved
        // game must not forbid saving, since no gate might open afterwards to allow it again.
        foreach (var opened in (BasicEventData[])[AnnexChannels.DinosaursOpen, AnnexChannels.EgyptOpen])
            ChannelRelay.On(opened).Call(() => SessionManager.SetSavingEnabled(true, clerk));

        PlaceLamps(slot);
        PlaceClerkRemarks(clerk, slot);
    }

    void PlaceLamps(ItemAttachPoint slot)
    {
        var lamps = new TicketTaker
        {
            _DinoLight = new(Locator("light_0").Object.Get<Renderer>()!, AnnexItems.DinoTicket),
            _EgyptLight = new(Locator("light_1").Object.Get<Renderer>()!, AnnexItems.EgyptTicket),
        };
        Locator("slot_lights").Object.Add(lamps);
        // A ticket that a saved game puts back into the slot isn't accepted a second time.
        ChannelRelay.On(slot.OnFinalItemAttached).UnlessRestoring().Call(ticket => lamps.AcceptTicket(ticket.Item.Data));
    }

    /// <summary>
    /// Turns the lever by 70 about X when its channel is raised. Only the forward move is wired, so
    /// nothing here brings it back up. A hand that tries the lever merely makes it wobble and
    /// raises no channel.
    /// </summary>
    void PlaceLever(string name, BasicEventData pulled)
    {
        var lever = Locator(name).Object;
        lever.Add(
            new RotatorTriggeredObject
            {
                _Movement = Along(MovementAxis.X, 70),
                _ForwardMoveSettings =
                {
                    _moveTime = 0.35f,
                    _easeType = Ease.InOutBack,
                    _triggerSound = "Booth_Lever",
                },
                _Listeners = { PlayForward = pulled },
            }
        );
        ReachAnswer.PlaceWobble(lever, size: 0.12f, "Bathroom_Lock_Rattle", new Vector3(7, 0, 0), term: null);
    }

    /// <summary>The shutter comes down in two halves, with a pause between them.</summary>
    TriggeredObjectController PlaceShutter(BasicEventData close)
    {
        const float PAUSE = 1;
        var (upper, lower) = (Locator("shutter_upper").Object, Locator("shutter_lower").Object);
        // As a child, the lower half is carried along by the first move and needs to travel only
        // the second stretch by itself.
        lower.Transform.SetParent(upper.Transform);
        upper.Add(new Body { IsKinematic = true });
        var first = upper.Add(
            new SliderTriggeredObject
            {
                _Movement = Along(MovementAxis.NegY, SHUTTER_TRAVEL),
                _ForwardMoveSettings = { _moveTime = 1, _easeType = Ease.InOutSine },
            }
        );
        // Both halves get the signal together, so the delay has to cover the upper half's move as
        // well as the pause. The upper moves from 0 to 1 s, both rest until 2 s, and the lower
        // moves from 2 to 3 s. If the upper half's time is changed, the 1 in this delay must
        // change too.
        var second = lower.Add(
            new SliderTriggeredObject
            {
                _Movement = Along(MovementAxis.NegY, SHUTTER_TRAVEL),
                _ForwardMoveSettings =
                {
                    _delay = 1 + PAUSE,
                    _moveTime = 1,
                    _easeType = Ease.InOutSine,
                },
            }
        );
        // The upper half must stay first in the list: PlaceClerk takes index 0 as the shutter's
        // transform for the clerk's animation events.
        return PlaceComponent(
            "Shutter",
            new TriggeredObjectController { _TriggeredObjects = [first, second], _Listeners = { PlayForward = close } }
        );
    }

    TicketTakerCharacter PlaceClerk(
        ItemAttachPoint slot,
        TriggeredObjectController shutter,
        BasicEventData dinoLever,
        BasicEventData egyptLever,
        BasicEventData closeShutter,
        BasicEventData shutterClosed
    )
    {
        var (inEntrance, hasTicket) = (Channel<BoolEventData>("Museum_InEntrance"), Channel<BoolEventData>("Museum_TicketAtBooth"));
        // True in the lobby as well as the hall, whereas the next condition holds in the hall
        // alone. The clerk's animation listens to this wider one, the clerk's state machine and
        // the remarks to the narrower.
        When("Museum_InEntrance", AnyOf(PlayerAt(MuseumPlaces.Lobby), PlayerAt(MuseumPlaces.Hall))).Raises(inEntrance);
        When("Museum_AtEntrance", PlayerAt(MuseumPlaces.Hall)).Raises(PlayerInHall);
        // Needs both the place and a ticket: a player at the booth with empty hands, or one who
        // holds a ticket in the hall, doesn't raise it.
        When("Museum_TicketAtBooth", PlayerAt(MuseumPlaces.Booth), AnyOf(Holding(AnnexItems.DinoTicket), Holding(AnnexItems.EgyptTicket)))
            .Raises(hasTicket);

        var highFive = PlaceHighFive();
        var events = new TicketTakerAnimEvents
        {
            _AttachPoint = slot,
            _shutterTransform = shutter._TriggeredObjects[0].Transform,
            _Delegates =
            {
                OnDinoLeverPulled = dinoLever,
                OnEgyptLeverPulled = egyptLever,
                OnCloseShutter = closeShutter,
                OnCloseShutterComplete = shutterClosed,
            },
        };
        // In the overtime level the clerk starts in AllExhibitsOpened, the same state in which the
        // shutter answers a hand. In other levels no override applies.
        var clerk = CharacterBuilder.Place(
            TicketTakerGraph.Row,
            Locator("clerk_place"),
            new TicketTakerCharacter
            {
                _TicketAttachPoint = slot,
                _HighFiveTrigger = highFive,
                _DinoTicketData = AnnexItems.DinoTicket,
                _ExhibitUnlockIDs = [DinosaurGate, EgyptGate],
                _initialStateOverrides = [new(Levels.AnnexOvertime, (int)TicketTakerCharacter.State.AllExhibitsOpened)],
                _Listeners =
                {
                    OnPlayerMoveToPoint = hasTicket,
                    OnPlayerAtEntrance = PlayerInHall,
                    OnBoothShutterClosed = shutterClosed,
                    OnEgyptExhibitOpened = AnnexChannels.EgyptOpen,
                },
            },
            new TicketTakerAnim
            {
                _DinoTicketData = AnnexItems.DinoTicket,
                _EgyptTicketData = AnnexItems.EgyptTicket,
                _TicketTakerListeners = { OnPlayerInMuseumEntrance = inEntrance },
            },
            events
        );

        // The trigger and the clerk refer to each other, so this half of the link can be set only
        // now that the clerk exists.
        highFive._TicketTaker = clerk;
        // Without keeping the world pose, the trigger takes its place relative to the mitten and
        // so lands on it, instead of staying where it was created.
        highFive.Transform.SetParent(clerk.Object.Part("grip.R").Transform, keepWorldPose: false);
        PlaceReach(clerk);
        PlaceHingedLamp(clerk.Object.Part("grip.L").Transform);
        KeepCounterClear();
        shutter.Object.Add(new TicketBoothShutter { _TicketTakerData = TicketTakerGraph.Row, _TriggeredObject = shutter });
        clerk.Saved("Museum_Clerk");
        return clerk;
    }

    /// <summary>The trigger in the clerk's palm. It must exist before the clerk, and is moved to the mitten afterwards.</summary>
    static TicketTakerHighFiveTrigger PlaceHighFive()
    {
        var palm = new SceneObject("High five");
        palm.Add(new Body { IsKinematic = true });
        // The inner Add runs first, so the collider is already on the palm when the trigger that
        // refers to it is added.
        return palm.Add(new TicketTakerHighFiveTrigger { _Collider = palm.Add(new SphereCollider { Radius = 0.13f, IsTrigger = true }) });
    }

    /// <summary>The clerk leans away from hands behind the counter, but not from those that rest in front of it.</summary>
    static void PlaceReach(TicketTakerCharacter clerk)
    {
        var reach = new SceneObject("Reach", clerk.Object.Part("body").Transform);
        // With the radius of 0.36 below, the sphere spans heights from 0.79 to 1.51 in the body's
        // space, and depths from -0.44 to 0.28. Moving it forward would make it catch hands that
        // rest in front of the counter.
        reach.Transform.LocalPosition = new Vector3(0, 1.15f, -0.08f);
        reach.Add(new SphereCollider { Radius = 0.36f, IsTrigger = true });
        reach.Add(new TicketTakerProximityTrigger { _TicketTaker = clerk, _BodyCollision = clerk.Object.Get<BodyCollision>()! });
    }

    /// <summary>A lamp on the wall to the clerk's left, which follows the clerk's mitten: its arm ends at the focus of the light.</summary>
    void PlaceHingedLamp(Transform mitten)
    {
        var place = new SceneObject("Lamp place", Locator("clerk_place")).Transform;
        place.SetLocalPose(new Vector3(-0.774f, 1.54f, 0), Quaternion.Identity);
        var lamp = Model.Load("museum/booth_lamp").Place("lamp", place);
        // The joints run from the wall outwards. The first swings the arm sideways about Y, the
        // next three bend it about X. The last has limits of 0 and 0, so it never turns and only
        // marks the point that is to reach the mitten.
        var arm = lamp.Add(
            new SimpleIKArm
            {
                _LearningRate = 180,
                _DistanceThreshold = 0.05f,
                _Joints =
                [
                    Joint("lamp_turn", Vector3.UnitY, -25, 95),
                    Joint("lamp_shoulder", Vector3.UnitX, -20, 50),
                    Joint("lamp_elbow", Vector3.UnitX, -40, 30),
                    Joint("lamp_shade", Vector3.UnitX, -40, 40),
                    Joint("lamp_focus", Vector3.UnitX, 0, 0),
                ],
            }
        );
        lamp.Add(new SimpleIKFollowTarget { _Arm = arm, _Target = mitten });

        // The part names must match those in the lamp's model, since each joint is added to the
        // part found by its name.
        SimpleIKJoint Joint(string part, Vector3 axis, float min, float max) => SimpleIKJoint.AddTo(lamp.Part(part), axis, min, max);
    }

    void KeepCounterClear()
    {
        // No lost item is put on the counter, over which the clerk leans.
        var counter = new SceneObject("Kept clear", Locator("slot_place")) { Layer = Layers.Find(GameLayers.NO_GRAB) };
        // Measured from the slot's place, the box spans -0.7 to 1.1 in X, 0 to 0.8 in Y and -0.5
        // to 0.1 in Z. As a trigger it marks the space without blocking tickets or hands.
        counter.Add(
            new BoxCollider
            {
                Centre = new Vector3(0.2f, 0.4f, -0.2f),
                Size = new Vector3(1.8f, 0.8f, 0.6f),
                IsTrigger = true,
            }
        );

        // Things that are thrown into the booth come back to the player.
        new SceneObject("Behind the counter", Locator("clerk_place")).Add(
            new VXInvalidSettleVolume { _size = new Vector3(1.2f, 1.3f, 1.7f), _region = Asset<VXTeleportRegionData>(nameof(Museum)) }
        );
    }

    void PlaceNail(BasicEventData closeShutter)
    {
        var nail = LooseItems.PlaceSeat(Locator("nail_place"), AttachPointKind("BoothNail"));
        nail.Object.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>("Museum_BoothNail") });
        nail._canAttachedObjectsSaveAttachState = true;
        // The key is hidden with this seat until the clerk goes home.
        // It starts beside it, since an item isn't created under an inactive object.
        nail._OptionalAttachLocation = new SceneObject("Key's seat", Locator("nail_place")) { ActiveSelf = false }.Transform;
        // The closing shutter enables the key's seat during play, and the opening of Egypt sets
        // the enabled state. This component is saved, so that a loaded game finds the nail as it
        // was left.
        PlaceComponent(
                "Museum_Nail",
                new TicketBoothKeyAttachPoint
                {
                    _AttachPoint = nail,
                    _Listeners = { OnEnableAttachPointLocation = closeShutter, OnSetStateEnabled = AnnexChannels.EgyptOpen },
                }
            )
            .Saved();

        ReachAnswer.PlaceWobble(Locator("key_board").Object, size: 0.16f, "Collide_Wood_Light", new Vector3(0, 0, 16), term: null);
        // Its key hangs there, unseen, until the clerk goes home.
        var isKeyThere = Happened(AnnexChannels.EgyptOpen);
        // The condition is asked at each try, not once at placement, so the empty sound ends as
        // soon as Egypt has opened. In overtime it isn't heard either.
        ReachAnswer.Place("Booth_NailTried", Locator("key_board"), size: 0.16f, "Attach_Empty", _ =>
            !Shifts.IsOvertime && !isKeyThere.AllConditionsMet
        );

        // Comes after the nail, on which the key starts. Like the green ticket, the key exists
        // only by day.
        var key = LooseItems.Place(THINGS, AnnexItems.CabinetKey.Name, Locator("nail_place"), mass: 0.05f).OfMetal();
        BathroomCabinetKeyAttachReaction.AddTo(key);
        key.StartsOn(nail, "Museum_CabinetKey").OnlyByDay();
    }

    void PlaceClerkRemarks(TicketTakerCharacter clerk, ItemAttachPoint slot)
    {
        var speaker = RemarkSpeaker.Place(clerk, TicketTakerGraph.Row, new Speaker(Locator("clerk_bubble")) { Scale = 0.55f });
        speaker._earshot = EARSHOT;
        var dropped = speaker.Remarks("Dropped");
        // The last words come through the shutter, below the sign on it.
        var belowSign = new SceneObject("Closing bubble", Locator("clerk_bubble"))
        {
            Transform = { LocalPosition = new Vector3(0.02f, -0.31f, 0) },
        }.Transform;
        var (green, gold, stub) = (speaker.Remarks("Green"), speaker.Remarks("Gold", at: belowSign), speaker.Remarks("Stub"));
        // Spoken a second after the player enters the hall, and only while the clerk is still in
        // the Start state. Later visits to the hall bring no such remark.
        ChannelRelay
            .On(PlayerInHall)
            .Is(true)
            .After(1)
            .Where(_ => clerk.CurrentStateIndex == (int)TicketTakerCharacter.State.Start)
            .Call(dropped)
            .Under(clerk.Object);
        ChannelRelay.On(AnnexChannels.DinosaursOpen).UnlessRestoring().After(0.6f).Call(green).Under(clerk.Object);
        ChannelRelay.On(AnnexChannels.EgyptOpen).UnlessRestoring().After(0.2f).Call(gold).Under(clerk.Object);

        // Shared by the watcher below and by IsInHand, which the ticket remark also uses as its
        // reason. It is null until something is first offered, so the watcher must set it before
        // either remark is called.
        Item? offered = null;
        // Not to a player who has found the slot meanwhile.
        var ticket = speaker.Remarks("Ticket", reason: IsInHand);
        var (other, gate) = (speaker.Remarks("Other"), speaker.Remarks("Gate"));
        // This watcher takes only hands that hold something, the next one only empty hands, so one
        // touch never gets both answers.
        ReachWatcher
            .Place("Clerk_Offered", clerk, size: 0.45f)
            .Where(static item => item is not null)
            .After(0.9f)
            .Call(item =>
            {
                // The item may have been let go during the 0.9 s, hence the check before speaking.
                // Either ticket brings the ticket remark, and anything else, such as the cabinet
                // key, the other one.
                offered = item;
                if (IsInHand())
                    (item!.Data == AnnexItems.DinoTicket || item.Data == AnnexItems.EgyptTicket ? ticket : other)();
            })
            .Under(clerk.Object);
        // While the clerk's head is under the counter, a touch is answered by what was dropped there.
        ReachWatcher
            .Place("Clerk_Touched", clerk, size: 0.45f)
            .Where(item => item is null && clerk.CurrentStateIndex == (int)TicketTakerCharacter.State.Start)
            .Call(dropped)
            .Under(clerk.Object);
        ReadOnlySpan<(string, BasicEventData)> gates =
        [
            ("gate_dinosaurs", AnnexChannels.DinosaursOpen),
            ("gate_egypt", AnnexChannels.EgyptOpen),
        ];
        // Each gate is paired with its own channel, so opening the dinosaurs silences the remark
        // at that gate while Egypt's still brings it.
        foreach (var (name, opened) in gates)
        {
            var glass = new SceneObject($"Middle of {name}", Locator(name))
            {
                Transform = { LocalPosition = 1.4f * Vector3.UnitY },
            }.Transform;
            ReachWatcher
                .Place($"{name} tried", glass, size: 0.9f, range: Museum.ACROSS_HALL)
                .Unless(Happened(opened))
                .Call(gate)
                .Under(clerk.Object);
        }

        // Only an empty hand at an empty slot gets this sound. A ticket on its way in, or one
        // already inside, keeps it quiet.
        ReachAnswer.Place("Booth_SlotTried", slot.Transform, size: 0.1f, "Attach_Empty", item => item is null && slot.AttachedItem is null);
        var stubTried = Channel("Booth_StubTried");
        // The check raises a channel instead of calling the remark itself, so that the relay below
        // can leave out a stub that a saved game puts back.
        slot.Object.Add(
            new CheckForItemAttach
            {
                _AttachPointData = AnnexItems.TicketSlot,
                _ItemToAttachData = AnnexItems.Stub,
                _Delegates = { OnItemAttached = stubTried },
            }
        );
        ChannelRelay.On(stubTried).UnlessRestoring().After(1).Call(stub).Under(clerk.Object);

        // Call it only once offered is set, as it doesn't allow for null.
        bool IsInHand() => offered!.InteractiveObject.HasInteractor();
    }
}
