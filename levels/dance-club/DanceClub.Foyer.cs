/*
 * Builds the way from the elevator to the dance floor, and decides who may pass in either
 * direction. PlaceFoyer sets up each piece once, and from then on they speak through channels.
 * Sunglasses worn at the door raise a channel that sets the Admitted flag, and this flag drops the
 * rope, opens the teleport points behind it, changes the bouncer's state and completes the goal.
 * The bouncer's remarks hang on relays, which check their conditions when an event arrives. The
 * exit works on its own, and blocks the door for a player inside while no music plays.
 */
using static ClubChannels;
using static Vorlix.Locomotion.VXTeleportPoint.Accessibility;

// Between the elevator and the dance floor: the cloakroom, the rope, and the bouncer.
internal sealed partial class DanceClub
{
    void PlaceFoyer()
    {
        PlaceCloakroom();
        PlaceRope();
        PlaceNeonSign();
        PlaceAdmission();
        PlaceBouncer();
        PlaceExit();
    }

    void PlaceCloakroom()
    {
        LocalisedText.Place(Locator("cloakroom_text"), "Club_Cloakroom", Palette.Cream, size: 0.14f, maxWidth: 0.8f);
        // Nobody has collected these for years.
        var coats = new SceneObject("Coats", Locator("cloakroom_text"))
        {
            Transform = { LocalPosition = -0.95f * Vector3.UnitY },
        }.Transform;
        // The null stands for an empty hand. Things that are held out to the coats are dealt with
        // by the watchers below.
        ReachWatcher
            .Place("Club_CoatsTried", coats, size: 0.5f)
            .Is(null)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Collide_Clothing", coats);
                ItemEffects.Spawn(Effects.Puff, coats.Position, Palette.Cream, scale: 1.5f);
            });
        // Answers an empty hand as well as any item but the ticket, since a missing item isn't
        // equal to the stub either. The ticket is left out because it has an answer of its own,
        // through StubShown.
        ReachAnswer.Place("Club_CoatTaken", coats, size: 0.5f, "Club_CoatsOfOthers", static item => item?.Data != AnnexItems.Stub);
        Part("shelf_sign").OnlyInOvertime();
        LocalisedText.Place(Locator("shelf_text"), "Club_Shelf", Palette.Cream, size: 0.066f, maxWidth: 1);

        // In the middle of the near edge, where it is plainly within reach. The counter is a little domed, and would hide the ticket.
        var counter = Place("Ticket's place", Locator("stub_place")).Transform;
        counter.Position += new Vector3(-0.08f, 0.008f, 0.3f);
        var stub = LooseItems.Place(THINGS, "cloakroom_stub", counter, mass: 0.03f, kind: AnnexItems.Stub.Name);
        stub.Object.Add(new MuseumTicketAttachReaction());
        // The museum's booth gives the stub back. It sticks out of the slot, or it would block the slot for good.
        stub.Fits(
            new AttachSettings
            {
                _AttachPoint = AnnexItems.TicketSlot,
                _TransformData = new() { Position = new Vector3(0, 0, 0.06f) },
            }
        );
        // The stub starts on the shifted place and not on the locator itself, so the offset above
        // must be applied first.
        stub.StartsOn(counter, "Club_Stub").OnlyByDay();
        // Held to the coats, thrown at them, or put down in front of them.
        ReachWatcher.Place("Club_StubHeldOut", coats, size: 0.6f).Where(static item => item?.Data == AnnexItems.Stub).Raise(StubShown);
        // Letting go of the ticket counts only while the player is near the coats and looks at
        // them. Without this condition, dropping it anywhere in the club would make the bouncer
        // speak.
        ChannelRelay
            .On(stub.InteractiveObject.OnDeselectByInteractor)
            .While(When("Club_CoatsSeen", PlayerNear(coats, ReachWatcher.RANGE), LookingAt(coats, 15)))
            .Raise(StubShown);

        // Things that are buried in the museum turn up on this shelf, older.
        var shelf = AttachRing.Place(
            Locator("shelf_place"),
            AnnexItems.CloakroomShelf.Name,
            Part("shelf_ring").OnlyInOvertime().Transform,
            radius: 0.2f
        );
        // This shelf is the later end of a pair, and AnnexItems.TimePit names the earlier one. The
        // room's own data goes along to tell on which floor this end lies.
        shelf.Object.Add(
            new TimeTravelAttachPoint
            {
                _AttachPoint = shelf,
                _ConnectedAttachPointData = AnnexItems.TimePit,
                _ContainingFloorData = Data,
                _timePeriod = TimeTravelAttachPoint.Period.Future,
            }
        );
        // The hourglass chimes when the doors are open, and is heard from where the player steps out.
        Hourglass.Place(
            shelf,
            Root,
            Locator("stub_place").Position - Root.Position,
            chime: "Button_Press_Ding",
            delay: 2.2f,
            yaw: 90,
            answer: "Annex_TimePassed"
        );
    }

    /// <summary>The rope hangs between its posts, and drops once the player is admitted.</summary>
    void PlaceRope()
    {
        var rope = Place("Rope");
        var tube = rope.Add(
            new ComputeBezierTube
            {
                _Filter = rope.Add(new MeshRenderer { Color = Color.Hex("#D8356F") }),
                _radius = 0.024f,
                _segments = 20,
            }
        );
        // The rope keeps this very transform as its end. Moving it is all that is needed to let
        // the rope fall, so nothing else should be parented to it that has to stay up.
        var hook = Locator("rope_east");
        // The length is fixed, so the rope sags more the closer its ends are. The floor's height
        // is read from the locator to which the hook falls, which keeps the two in agreement.
        rope.Add(
            new Rope
            {
                _Tube = tube,
                _Start = Locator("rope_west"),
                _End = hook,
                _length = 2.88f,
                _floorHeight = Locator("rope_dropped").Position.Y,
            }
        );
        // Nothing here excludes a restore, so the rope also drops when a saved admission is raised
        // again. Otherwise it would hang across a way that is already open. The clink waits for
        // the end of the half second, when the hook lands.
        ChannelRelay
            .On(AnnexChannels.Admitted)
            .Call(() =>
                Tween
                    .Position(hook, Locator("rope_dropped").Position, 0.5f)
                    .Ease(Ease.InQuad)
                    .OnComplete(() => VXAudioManager.PlaySound3DAtTransform("Collide_Metal_Light", hook))
            );
    }

    void PlaceNeonSign()
    {
        var sign = Part("neon_sign");
        sign.Add(new Body { IsKinematic = true });
        var light = new Light
        {
            Color = Color.Hex("#FF6AB0"),
            Range = 2.6f,
            Intensity = 1.6f,
        };
        // The light is placed under the sign, so it swings along when the sign wobbles at a touch.
        sign.Add(new NeonSign { _Renderer = RendererOf("neon_sign"), _Light = Place("Neon light", sign.Transform).Add(light) });
        ReachAnswer.PlaceWobble(sign, size: 0.25f, "Collide_Glass_Light", new Vector3(0, 0, 9), term: null);
    }

    /// <summary>Whoever stands before the bouncer with sunglasses on is admitted, for good.</summary>
    void PlaceAdmission()
    {
        // The link between the glasses and the admission. It is raised by the condition below, and
        // the flag turns it into something lasting. The sunglasses' effect is given the same
        // channel.
        var shown = Channel("Club_GlassesShown");

        // Watches the point on the player's head for this one item, so other things worn there
        // raise neither channel.
        Place(
            "Glasses watcher",
            new CheckForItemAttach
            {
                _AttachPointData = PlayerHead.GlassesPoint,
                _ItemToAttachData = AnnexItems.Sunglasses,
                _Delegates = { OnItemAttached = GlassesOn, OnItemDetached = GlassesOff },
            }
        );
        // A game that is loaded with the glasses already on raises GlassesOn too, but should not
        // make the sound of putting them on.
        ChannelRelay.On(GlassesOn).UnlessRestoring().Call(() => VXAudioManager.PlaySound3DAtTransform("Attach_Seat"));
        Place(
            "Sunglasses effect",
            new SunglassesEffect
            {
                _ToggleObjects = [Model.Load(THINGS).Place("shades_rim")],
                _Listeners = { OnEnableEffect = GlassesOn, OnDisableEffect = GlassesOff },
                _onGlassesNoticed = shown,
            }
        );
        // The first condition holds from GlassesOn until GlassesOff, so the order doesn't matter:
        // the player may put the glasses on at the door, or arrive with them on. Taking them off
        // on the way breaks it.
        When("Club_Admission", Heard(GlassesOn, until: GlassesOff), PlayerAt(ClubPlaces.Door)).Raises(shown);
        AnnexGoals.Rope.CompletedBy(Flag.Place(AnnexChannels.Admitted, when: shown, Levels.AnnexOvertime));

        // These are the three places behind the rope. The door and the bar are left out, as they
        // can be reached without admission.
        foreach (var place in (VXTeleportPointData[])[ClubPlaces.Floor, ClubPlaces.Deck, ClubPlaces.Fog])
            Place(
                $"Way to {place.Name}",
                new TeleportPointTriggeredObject { _TeleportPoint = Point(place), _Listeners = { PlayForward = AnnexChannels.Admitted } }
            );
    }

    void PlaceBouncer()
    {
        // These must exist before the bouncer is built, who listens to them from the start. The
        // conditions further down raise them, with true when they begin to hold and false when
        // they cease to.
        var (entering, leaving, reaching) = (
            Channel<BoolEventData>("Club_Entering"),
            Channel<BoolEventData>("Club_Leaving"),
            Channel<BoolEventData>("Club_Reaching")
        );

        var bouncer = CharacterBuilder.Place(
            ClubCast.Bouncer,
            Locator("bouncer_place"),
            new BouncerCharacter
            {
                _Listeners =
                {
                    OnPlayerEquipGlasses = GlassesOn,
                    OnPlayerUnequipGlasses = GlassesOff,
                    OnPlayerAttemptToEnterDanceFloor = entering,
                    OnPlayerAttemptExit = leaving,
                    OnPlayerReachingForGlassesUpdated = reaching,
                    OnMusicPlaying = MusicPlaying,
                    OnEjectButtonPushed = Ejected,
                    OnDiscInsterted = DiscInserted,
                },
            },
            new BouncerAnim(),
            new BouncerAnimEvents()
        );
        var head = bouncer.Object.Part("eyes").Transform;
        // The speech bubble hangs at the door by default, and has a second place for a player who
        // stands on the dance floor.
        var speaker = RemarkSpeaker.Place(
            bouncer,
            ClubCast.Bouncer,
            new Speaker(Locator("bouncer_bubble")) { Elsewhere = [new(ClubPlaces.Floor, Locator("bouncer_bubble_inside"))] }
        );

        // The player gives away an intention by aiming at the floor from the door, before any
        // teleport. The condition after it is the mirror image, from the floor towards the door.
        When("Club_AimsIn", PlayerAt(ClubPlaces.Door), new TeleportPointFocusCondition { _TeleportPointData = ClubPlaces.Floor })
            .Raises(entering);
        When("Club_AimsOut", PlayerAt(ClubPlaces.Floor), new TeleportPointFocusCondition { _TeleportPointData = ClubPlaces.Door })
            .Raises(leaving);
        // The radius lies between a hand that is stretched out towards the bouncer, and one that hangs down.
        When(
                "Club_ReachesForGlasses",
                new PlayerProximityCondition
                {
                    _OptionalProximityCenter = head,
                    _radius = 0.88f,
                    _trackHead = false,
                    _activatesItself = true,
                }
            )
            .Raises(reaching);

        bouncer.OnlyByDay();

        // Quiet is the opposite of MusicPlaying, so it covers a record that was ejected as well as
        // one that has wound down.
        var (isAdmitted, isQuiet) = (Happened(AnnexChannels.Admitted), When("Club_Quiet", Not(IsTrue(MusicPlaying))));
        // Held and packed are asked separately, because the bouncer answers them differently.
        var (hasInHand, hasPacked) = (
            When("Club_GlassesInHand", Holding(AnnexItems.Sunglasses)),
            When("Club_GlassesPacked", InInventory(AnnexItems.Sunglasses))
        );
        // Each of these is a function that speaks when it is called, which is why the choices
        // below end in a pair of brackets.
        var (own, inHand, offered) = (speaker.Remarks("Glasses"), speaker.Remarks("InHand"), speaker.Remarks("Offered"));
        // The last tells where to look for a pair, which is no news to a player who has one.
        var (barred, barredWithPair) = (speaker.Remarks("Barred", count: 3), speaker.Remarks("Barred", count: 2));
        // Speaks only when the aim begins, and no more after admission. The order of the checks
        // matters: a pair in the hand comes first, then one in the inventory, which gets the first
        // two remarks, and only a player without any hears all three.
        ChannelRelay
            .On(entering)
            .Is(true)
            .Unless(isAdmitted)
            .Call(() =>
                (
                    hasInHand.AllConditionsMet ? inHand
                    : hasPacked.AllConditionsMet ? barredWithPair
                    : barred
                )()
            )
            .Under(bouncer.Object);
        // The same situation in which PlaceExit blocks the door, so the player is told why the way
        // out is shut.
        ChannelRelay.On(leaving).Is(true).While(isQuiet).Call(speaker.Remarks("ShutIn", count: 3)).Under(bouncer.Object);
        // Three answers: one for an empty hand, one for the sunglasses, which is shared with the
        // aim at the floor, and one for any other item.
        ReachWatcher
            .Place("Club_BouncerTried", bouncer, size: 0.6f)
            .Call(item =>
                (
                    item is null ? own
                    : item.Data == AnnexItems.Sunglasses ? inHand
                    : offered
                )()
            )
            .Under(bouncer.Object);
        // A pat on the belly, for which the player may stand too far away.
        var belly = bouncer.Object.Part("body_volume").Transform;
        // Only an empty hand counts as a pat. The answer is a sound and a squash without words, so
        // it doesn't cut across the remarks of the watcher above.
        ReachWatcher
            .Place("Club_BouncerPatted", belly, size: 0.4f, isWordless: true)
            .Is(null)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Collide_Clothing", belly);
                ReachAnswer.Squash(bouncer.Transform);
            })
            .Under(bouncer.Object);
        // Raised by the cloakroom, whether the ticket was held out to the coats or let go near
        // them. The bouncer needn't know which.
        ChannelRelay.On(StubShown).Call(speaker.Remarks("Coat")).Under(bouncer.Object);
        bouncer.WhenBurned(speaker.Remarks("Fire"));
        bouncer.StartleWhenGreeted();
        // Made once, outside the loop, so that thumbs up and thumbs down share one remark instead
        // of each having its own.
        var thumb = speaker.Remarks("Thumb");
        var isSeen = When("Club_BouncerSeen", PlayerAt(ClubPlaces.Door), LookingAt(head));
        foreach (var shown in (VXCallback<VXInput.Controller>[])[PlayerHandSelfActions.OnThumbsUp, PlayerHandSelfActions.OnThumbsDown])
            ChannelRelay.On(shown).While(isSeen).Call(thumb).Under(bouncer.Object);

        // The three seconds leave time for the swap itself. On a restore the line is left out, as
        // the swap is old news then.
        ChannelRelay.On(AnnexChannels.RecordsSwapped).UnlessRestoring().After(3).Call(speaker.Remarks("Swapped")).Under(bouncer.Object);
        // The sleepy record sends the bouncer to sleep, too.
        ChannelRelay
            .On(MusicChanged)
            .Call(music => bouncer.Anim.SetBool(AnimHashIDs.IS_AWAKE_BOOL, music != (int)DanceClubRecordPlayer.MusicType.Sleepy))
            .Under(bouncer.Object);
        // The state is set on a restore too, so a bouncer who let the player in before doesn't bar
        // the way again. Only the remark that follows is kept for a fresh admission.
        ChannelRelay.On(AnnexChannels.Admitted).Call(() => bouncer.SetState((int)BouncerCharacter.State.Admitted));
        ChannelRelay.On(AnnexChannels.Admitted).UnlessRestoring().Call(speaker.Remarks("Admitted")).Under(bouncer.Object);
    }

    /// <summary>Nobody may leave while the music is off, or the record could be carried away.</summary>
    void PlaceExit()
    {
        var shutIn = Channel<BoolEventData>("Club_ShutIn");

        LocalisedText.Place(Locator("exit_text"), "Club_Exit", Color.Hex("#FF8FC4"), size: 0.16f, maxWidth: 1.6f);
        LocalisedText.Place(Locator("bye_text"), "Club_Bye", Color.Hex("#FF8FC4"), size: 0.13f, maxWidth: 0.5f);
        // True while the music is off and the player is at one of the three places inside. If it
        // stops while the player is on the deck, the door is blocked, and once it plays again the
        // channel turns false and the door opens.
        When("Club_Exit", Not(IsTrue(MusicPlaying)), AnyOf(PlayerAt(ClubPlaces.Floor), PlayerAt(ClubPlaces.Deck), PlayerAt(ClubPlaces.Fog)))
            .Raises(shutIn);
        // Forward stands for shut here: true plays forward and blocks the door, and false reverses
        // it and makes the door available. At the ways inside it is the other way round, where
        // playing forward opens them.
        Place(
                "Exit",
                new TeleportPointTriggeredObject
                {
                    _TeleportPoint = Point(ClubPlaces.Door),
                    _forwardAccessibility = Blocked,
                    _reverseAccessibility = Available,
                    _Listeners = { PlayForwardOrReverse = shutIn },
                }
            )
            .OnlyByDay();
    }
}
