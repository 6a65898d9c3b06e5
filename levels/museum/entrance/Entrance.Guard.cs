// The guard: his duty at the arch, the slush that soaks him, and his way to the bathroom.
internal sealed partial class Entrance
{
    const float DRIP_TIME = 2.5f; // seconds that the guard drips before he runs

    /// <summary>Run for each throw, whether or not the spoon gets as far as the arch.</summary>
    readonly VXCallback _spoonThrown = new();

    SecurityGuardCharacter _guard = null!;

    BasicEventData MetalDetected => Channel("Detector_Metal");

    BasicEventData NoMetalDetected => Channel("Detector_NoMetal");

    BasicEventData DetectorNeutral => Channel("Detector_Neutral");

    /// <summary>The player has stopped trying the arch a while ago.</summary>
    BasicEventData WayReleased => Channel("Guard_WayReleased");

    BasicEventData Soaked => Channel("Guard_Soaked");

    BasicEventData MetalTooClose => Channel("Detector_MetalTooClose");

    BasicEventData GlassesFell => Channel("Museum_GlassesFell");

    BasicEventData MetalFell => Channel("Museum_MetalFell");

    /// <summary>What a player can carry into the lobby by day.</summary>
    static ItemData[] MetalItems =>
        [
            AnnexItems.Spoon,
            AnnexItems.Crank,
            AnnexItems.RestroomKey,
            AnnexItems.CabinetKey,
            AnnexItems.Pipe,
            AnnexItems.Canister,
            AnnexItems.Microphone,
        ];

    ItemEventData MetalItemFound => Channel<ItemEventData>("Detector_Item");

    void PlaceGuard()
    {
        var (wetness, seenWet) = (Channel<WetnessInfoEventData>("Guard_Wetness"), Channel<BoolEventData>("Guard_SeenWet"));

        // A tap of the teleport key aims only for a moment. The guard still has to be on the mat while the player reads that he is.
        Place(
            "Guard's patience",
            new ToggleTimer
            {
                _waitTime = 5,
                _listeners = { timerStartEvent = DetectorNeutral, timerCancelEvent = MetalDetected },
                _timerCompleteDelegate = WayReleased,
            }
        );

        _guard = CharacterBuilder.Place(
            SecurityGuardGraph.Row,
            Locator("guard_place"),
            new SecurityGuardCharacter
            {
                _BlockMetalDetectorLocation = Locator("block_place"),
                _CheckForPlayerInMuseum = PlaceRunCondition(seenWet),
                _RunAwayWaypoints = [Locator("run_0"), Locator("run_1"), Locator("run_2")],
                _runAwaySpeed = 2.5f,
                _initialStateOverrides = [new(Levels.AnnexOvertime, (int)SecurityGuardCharacter.State.Gone)],
                _Delegates = { OnGoToBathroom = AnnexChannels.GuardLeaves, OnElevatorStolen = AnnexChannels.ElevatorStolen },
                _Listeners =
                {
                    OnMetalDetected = MetalDetected,
                    OnNoMetalDetected = NoMetalDetected,
                    OnMetalDetectorNeutral = WayReleased,
                    OnWetnessUpdated = wetness,
                    OnPlayerLookAtGuard = seenWet,
                },
            },
            new SecurityGuardAnim { _GuardListeners = { OnLiquidFallIntoMuseum = AnnexChannels.SlushFalls } },
            new SecurityGuardAnimEvents()
        );
        _guard.Saved("Museum_Guard");

        PlaceWettable(wetness);
        PlaceExit();
        PlaceGuardRemarks(PlaceTouches());
        PlaceReturns();
    }

    /// <summary>Met once the player, at the entry point, has had time to see the guard drip.</summary>
    ConditionChecker PlaceRunCondition(BoolEventData met)
    {
        var dripped = Channel("Guard_Dripped");
        Place(
            "Guard's drip",
            new ToggleTimer
            {
                _waitTime = DRIP_TIME,
                _listeners = { timerStartEvent = Soaked },
                _timerCompleteDelegate = dripped,
            }
        );

        var eyes = new SceneObject("Entry point's eyes", Root).Transform;
        eyes.LocalPosition = new Vector3(0, 1.5f, 1.8f);
        var face = new SceneObject("Guard's face", Locator("block_place")).Transform;
        face.LocalPosition = 1.2f * Vector3.UnitY;
        var checker = When("Guard_SeenWet", Heard(dripped), PlayerNear(eyes, 1.5f), LookingAt(face, 40)).Once().Raises(met);
        checker._startActive = false;
        return checker;
    }

    /// <summary>Lets the guard get wet. The slush comes from straight above, and lands on his cap.</summary>
    void PlaceWettable(WetnessInfoEventData wetness)
    {
        var cap = _guard.Object.Part("hat_volume");
        var wettable = cap.Add(
            new WettableProperty
            {
                _canDry = false,
                _wetnessIsBinary = true,
                _overrideWetnessIncreaseSpeed = true,
                _Delegates = { OnWetnessUpdated = wetness },
            }
        );
        // The guard's pieces are merged into one renderer when the scene starts, each with its own materials.
        foreach (var piece in _guard.Object.GetAllInChildren<SkinnedRenderer>().Where(static piece => piece.Object.Name != "piece_face"))
            piece.EnableFeature(Surface.COAT);

        var drips = ItemEffects.Drips(new Vector3(0.5f, 0.1f, 0.5f)).PlaceUnder(_guard.Transform, new Vector3(0, 0.9f, 0));
        cap.Add(new WettableObject { _WettableProperty = wettable, _Particles = [drips] });
        // The slush covers the cap and runs down in streaks, but leaves eyes, brows and moustache free.
        const float COVER = 0.42f;
        ChannelRelay
            .On(wettable.OnWetnessUpdated)
            .Call(info => _guard._Renderers[0].SetInstancedProperty(ShaderProps.WETNESS_COLOR, info.color.WithAlpha(COVER * info.amount)));
        var saved = SaveObject.Persist(cap, "Museum_GuardWetness", new SavableWettable { _Wettable = wettable });
        // Restored after the guard's own state, or a guard who has left would come back wet.
        (saved._lookForLoadablesInChildren, saved._restoreStage) = (false, RestoreStage.Late);
        When("Guard_IsWet", InState(_guard, SecurityGuardCharacter.State.Wet)).Raises(Soaked);
    }

    SecurityGuardButtTrigger PlaceTouches()
    {
        var cap = new SceneObject("Reach of the cap", _guard.Object.Part("hat").Transform);
        cap.Add(new SphereCollider { Radius = 0.3f, IsTrigger = true });
        cap.Add(new SecurityGuardHatTrigger());

        var back = new SceneObject("Back", _guard.Object.Part("body").Transform);
        // Wider than the guard, who always faces the player: a hand can only reach around.
        back.Transform.LocalPosition = new Vector3(0, 0.45f, -0.14f);
        back.Add(new SphereCollider { Radius = 0.32f });
        back.Add(new Body { IsKinematic = true });
        return back.Add(new SecurityGuardButtTrigger());
    }

    void PlaceExit()
    {
        var gone = Channel("Guard_Gone");
        var exit = PlaceComponent(
            "Museum_GuardGoesToBathroom",
            new GuardGoesToBathroom
            {
                _SecurityGuard = _guard,
                _Listeners = new() { OnGuardGoToBathroom = AnnexChannels.GuardLeaves },
                _initialStateOverrides = [new(Levels.AnnexOvertime, (int)PuzzleCompleteResultBase.State.Complete)],
                _Delegates = { OnPuzzleComplete = gone },
            }
        );
        exit.Saved();
        // Late enough that no start step undoes it.
        ChannelRelay.On(gone).AfterFrames(2).Raise(AnnexChannels.GuardGone);
        ChannelRelay.On(AnnexChannels.GuardLeaves).Call(() => SessionManager.SetSavingEnabled(false, _guard));
        ChannelRelay.On(gone).AfterFrames(2).Call(() => SessionManager.SetSavingEnabled(true, _guard));
        AnnexGoals.Guard.CompletedBy(exit, PuzzleCompleteResultBase.State.Complete);
    }

    void PlaceGuardRemarks(SecurityGuardButtTrigger back)
    {
        // Players in the cabin couldn't read a bubble beside the guard.
        var atDoors = new SceneObject("Guard's bubble at the doors", Root).Transform;
        atDoors.LocalPosition = new Vector3(0.1f, 1.9f, 0.15f);
        var speaker = RemarkSpeaker.Place(
            _guard,
            SecurityGuardGraph.Row,
            new Speaker(Locator("guard_bubble")) { Scale = 0.85f, Elsewhere = [new(FloorBuilder.CabinPoint, atDoors)] }
        );
        speaker._earshot = EARSHOT;
        var (metal, canister, poked) = (
            speaker.Remarks("Metal", count: 2),
            speaker.Remarks("Canister", count: 3),
            speaker.Remarks("Poked")
        );
        var isHeard = When("Guard_IsHeard", IsHeard());
        Item? found = null;
        ChannelRelay.On(MetalItemFound).Call(item => found = item).Under(_guard.Object);
        ChannelRelay.On(MetalDetected).Call(() => (found?.Data == AnnexItems.Canister ? canister : metal)()).Under(_guard.Object);

        Say(ChannelRelay.On(CabinBuilder.IntroComplete).After(0.8f), "Greeting");
        Say(
            ChannelRelay
                .On(When("Guard_HasPassedPlayer", Heard(NoMetalDetected)).Once().OnConditionsUpdated)
                .Is(true)
                .Where(static _ => !HoldsFood()),
            "Pass"
        );
        Say(ChannelRelay.On(NoMetalDetected).Where(static _ => HoldsFood()), "Food");
        var isInside = When(
            "Guard_PlayerIsInside",
            PlayerOn(Museum.FloorData),
            Not(PlayerAt(MuseumPlaces.Lobby)),
            Not(PlayerAt(FloorBuilder.CabinPoint))
        );
        var seesMetal = When(
            "Guard_SeesMetalLeave",
            PlayerAt(MuseumPlaces.Lobby),
            AnyOf([.. MetalItems.Select(static item => Holding(item))])
        );
        Say(ChannelRelay.On(isInside.OnConditionsUpdated).Is(false).UnlessRestoring().After(0.8f).While(seesMetal), "Out");
        // Not to a player who picks it up again, nor of what has fallen through the ceiling.
        const float FALL_TIME = 4; // seconds, until it has come to rest
        var (thrown, fellAt) = (speaker.Remarks("Zapped"), float.NegativeInfinity);
        ChannelRelay.On(MetalFell).Call(() => fellAt = Time.Now).Under(_guard.Object);
        ChannelRelay
            .On(MetalTooClose)
            .Unless(When("Guard_SeesFullHand", Holding()))
            .After(0.5f)
            .Where(_ => Time.Now > fellAt + FALL_TIME)
            .Call(thrown)
            .Under(_guard.Object);
        var (fire, offered) = (Remark("Fire"), Remark("Offered"));
        ReachWatcher
            .Place("Guard_Offered", _guard, size: 0.7f)
            .While(isHeard)
            .Where(static item => item is not null)
            .Call(item => (item!.Object.Get<FlamableProperty>() is { IsOnFire: true } ? fire : offered)())
            .Under(_guard.Object);
        var isSeen = When(
            "Guard_SeesSigns",
            LookingAt(_guard.BodyRefs._Head!),
            PlayerNear(_guard.BodyRefs._Head!, 3.5f),
            InState(_guard, SecurityGuardCharacter.State.Start)
        );
        PlaceHandRemarks(speaker, isSeen, thrown);
        ChannelRelay.On(back.OnPoked).Call(poked).Under(_guard.Object);
        ChannelRelay.On(_guard.Object.Get<BodyCollision>()!.OnHit).Call(poked).Under(_guard.Object);
        Say(ChannelRelay.On(GlassesFell).After(0.9f), "Glasses");
        Say(ChannelRelay.On(MetalFell).After(0.9f), "Rain");
        PlaceMatRemarks(speaker);
        Say(
            ChannelRelay
                .On(When("Guard_SeesStream", IsTrue(AnnexChannels.SlushFalls), IsHeard()).OnConditionsUpdated)
                .Is(true)
                .UnlessRestoring()
                .Where(_ => _guard.CurrentStateIndex == (int)SecurityGuardCharacter.State.Start)
                .After(1.2f),
            "Stream"
        );
        PlaceBurns(speaker);
        // He has no time left for anything else.
        Say(ChannelRelay.On(Soaked).After(0.7f).Call(speaker.Stop), "Wet");
        // The bubble wouldn't run with the guard.
        ChannelRelay.On(AnnexChannels.GuardLeaves).Call(() => speaker.Enabled = false).Under(_guard.Object);

        static bool HoldsFood() => IsFood(AvatarHands.On(isRight: true)) || IsFood(AvatarHands.On(isRight: false));

        static bool IsFood(IAvatarHand? hand) => hand?.Held?.Get<EdibleProperty>() is not null;

        // Also through the bathroom's window, but not from the cabin there, where nobody would see who speaks.
        static OrCondition IsHeard() => AnyOf(PlayerOn(Museum.FloorData), Not(PlayerAt(FloorBuilder.CabinPoint)));

        void Say<T>(ChannelRelay<T> cause, string key) => cause.While(isHeard).Call(Remark(key)).Under(_guard.Object);

        Action Remark(string key) => speaker.Remarks(key, reason: () => isHeard.AllConditionsMet);
    }

    /// <summary>
    /// Answers an empty hand, also one that can't reach the guard. What his cap is good for he tells whoever tries the cap, or tries often.
    /// </summary>
    /// <param name="isSeen">Met while he would take a sign as meant for him.</param>
    /// <param name="thrown">What he says to a throw.</param>
    void PlaceHandRemarks(RemarkSpeaker speaker, ConditionChecker isSeen, Action thrown)
    {
        const int MAX_GREETINGS = 2; // that he comments on. He waves each time.
        const float REACH_TIME = 3; // seconds for which a hand that reaches for him, or has thrown something, is no sign

        var (hands, cap, greeted) = (speaker.Remarks("Hands", count: 2), speaker.Remarks("Cap"), speaker.Remarks("Greeted"));
        var (nose, hat) = (_guard.Object.Part("mouth").Transform, _guard.Object.Part("hat_volume").Transform);
        var (failures, greetings, thrownUntil, reachedUntil) = (new FailureCount(), 0, 0f, 0f);
        ReachWatcher
            .Place("Guard_Touched", _guard, size: 0.5f)
            .Is(null)
            .Where(_ => _guard.CurrentStateIndex == (int)SecurityGuardCharacter.State.Start && Time.Now > thrownUntil)
            .Call(() =>
            {
                reachedUntil = Time.Now + REACH_TIME;
                (failures.Add() || AimError(hat) < AimError(nose) ? cap : hands)();
            })
            .Under(_guard.Object);
        ChannelRelay
            .On(_spoonThrown)
            .While(When("Guard_SeesThrow", PlayerAt(MuseumPlaces.Lobby), InState(_guard, SecurityGuardCharacter.State.Start)))
            .Call(() => thrownUntil = Time.Now + REACH_TIME)
            .Call(thrown)
            .Under(_guard.Object);
        GreetingWatcher
            .Place("Guard_Greeted", isSeen)
            .Where(_ => Time.Now > Math.Max(thrownUntil, reachedUntil))
            .Call(() => _guard.CharacterAnim.GetAnimator()?.SetTrigger("wave"))
            .Call(() =>
            {
                if (++greetings <= MAX_GREETINGS)
                    greeted();
            })
            .Under(_guard.Object);

        static float AimError(Transform part)
        {
            var eyes = Player.instance!.Head.Transform;
            return Vectors.Angle(eyes.Forward, part.Position - eyes.Position);
        }
    }

    /// <summary>Tells a player who lays metal on the mat, to lure the guard there, what brings him there instead.</summary>
    void PlaceMatRemarks(RemarkSpeaker speaker)
    {
        var mat = new BoxCollider { Size = new Vector3(1, 0.3f, 1), IsTrigger = true };
        new SceneObject("On the mat", Locator("block_place")).Add(mat);
        var isLaidDown = When(
            "Guard_MetalOnMat",
            ItemIn(mat, MetalItems),
            Not(Holding()),
            PlayerAt(MuseumPlaces.Lobby),
            InState(_guard, SecurityGuardCharacter.State.Start)
        );
        ChannelRelay
            .On(isLaidDown.OnConditionsUpdated)
            .Is(true)
            .UnlessRestoring()
            .After(0.6f)
            .Call(speaker.Remarks("Mat", count: 2))
            .Under(_guard.Object);
    }

    /// <summary>Fire, which a player can breathe, makes the guard jump, and smoke.</summary>
    void PlaceBurns(RemarkSpeaker speaker)
    {
        const float SMOKE_TIME = 3; // seconds, about as long as a breath lasts

        var (burnt, isSmoking) = (speaker.Remarks("Burnt", count: 2), false);
        _guard.WhenBurned(Jump);

        void Jump()
        {
            if (isSmoking || _guard.CurrentStateIndex != (int)SecurityGuardCharacter.State.Start)
                return;

            isSmoking = true;
            _guard.CallLater(() => isSmoking = false, SMOKE_TIME);
            _guard.CharacterAnim.SetTrigger(AnimHashIDs.PLAYER_POKE_BUTT_TRIGGER);
            for (var puff = 0; puff < 4; puff++)
                _guard.CallLater(Puff, 0.6f * puff);

            // The guard forgets the line that was under way.
            speaker.Stop();
            burnt();
        }

        void Puff() => ItemEffects.Spawn(Effects.Puff, _guard.Object.Part("mouth").Transform.Position, Color.Hex("#4A4450"), scale: 1.5f);
    }

    /// <summary>Returns things to the lobby that fall through the ceiling or are thrown at the glass.</summary>
    void PlaceReturns()
    {
        PlaceReturn("Under the lid", new Vector3(0, 3.7f, 3), new Vector3(1.3f, 0.5f, 1.3f))._delegates =
        [
            new(AnnexItems.Sunglasses, GlassesFell),
            .. MetalItems.Select(item => new OverrideRetrievalPointTrigger.Delegates(item, MetalFell)),
        ];
        var wall = PlaceReturn("Glass wall", new Vector3(0, 2, 3.75f), new Vector3(5, 4, 0.9f));
        ChannelRelay.On(AnnexChannels.GuardGone).Call(() => wall.Object.ActiveSelf = false);
    }

    OverrideRetrievalPointTrigger PlaceReturn(string name, Vector3 centre, Vector3 size)
    {
        var trigger = PlaceComponent(name, new OverrideRetrievalPointTrigger { _retrievalOverridePoint = MuseumPlaces.Lobby });
        trigger.Transform.LocalPosition = centre;
        trigger.Object.Add(new BoxCollider { Size = size, IsTrigger = true });
        trigger.Object.Layer = Layers.Find(GameLayers.NO_GRAB);
        return trigger;
    }
}
