// The frog on the porch: what he notices, what he says, and how he leaves.
internal sealed partial class Swamp
{
    // Metres.
    const float FROG_SEAT_HEIGHT = 0.47f;
    const float REACH_FOR_RADIO = 0.2f,
        REACH_FOR_HEAD = 0.27f;

    /// <summary>
    /// The head's position serves three uses: where the player's gaze is tested, where a petting
    /// hand is measured from, and where the flies' trigger sits. Move it together with the two
    /// boxes below, which are given in absolute numbers too.
    /// </summary>
    static readonly Vector3 _frogHead = new(6.62f, 1.15f, 7.4f),
        _bucketTop = new(6.75f, 0.37f, 8.25f);

    // A palm that is laid on the frog or anywhere on his chair is in the first box. A meal has to be held to his face.
    static readonly Bounds _hands = Bounds.FromCentre(new Vector3(6.52f, 1.02f, 7.4f), new Vector3(0.74f, 1, 1)),
        _meals = Bounds.FromCentre(new Vector3(6.5f, 1.1f, 7.4f), new Vector3(0.6f, 0.6f, 0.6f));

    /// <summary>
    /// Builds the frog with his conditions, then his mouth, the leftover and his lines. The order
    /// matters: the lines listen to the eating action that AddMouth creates. The socket must sit
    /// somewhere below a LampPost, because the lines need the lamp's transform.
    /// </summary>
    FrogCharacter PlaceFrog(ItemAttachPoint socket, Radio radio)
    {
        var head = Mark("Frog's head", _frogHead);
        // The meals box lies wholly inside the hands box, so a hand that brings food to his face
        // is within both.
        var (hands, offers) = (PlaceFrogBox("Hands before the frog", _hands), PlaceFrogBox("Meals before the frog", _meals));
        var carrots = ItemIn(offers, DozewellItems.Carrot, DozewellItems.OldCarrot);
        var frog = CharacterBuilder.Place(
            FrogGraph.Row,
            Mark("Frog's place", _chairPlace + new Vector3(0, FROG_SEAT_HEIGHT, 0)),
            new FrogCharacter
            {
                _LampAttachPointRef = new(socket.Data),
                _PlayerOnFrogTPCondition = When("Porch_PlayerBeforeFrog", PlayerAt(SwampPlaces.Porch)),
                _PlayerHandsCondition = When("Porch_HandBeforeFrog", FreeHandIn(hands)),
                _PlayerGazeCondition = When("Porch_PlayerSeesFrog", LookingAt(head, 30)),
                // A broken one is hidden, and may lie anywhere.
                _PlayerReachForRadioCondition = When(
                    "Porch_HandNearRadio",
                    HandNear(radio.Transform, REACH_FOR_RADIO),
                    InState(radio, Radio.State.Normal)
                ),
                _PlayerPetCondition = When("Porch_HandOnFrog", HandNear(head, REACH_FOR_HEAD)),
                _PlayerLookingAtZedAveveCondition = When(
                    "Porch_PlayerSeesLeftover",
                    LookingAt(Mark("Frog's left hand", new Vector3(6.3f, 0.95f, 7.2f)), 15),
                    PlayerAt(SwampPlaces.Porch)
                ),
                _PlayerOfferCarrotCondition = carrots,
                _LanternTongueTarget = Mark("Frog's aim", _lampPlace + new Vector3(0.2f, -0.05f, -0.18f)),
                _initialStateOverrides = [new(Levels.DozewellOvertime, (int)FrogCharacter.State.HoldingDuvuv)],
                _Delegates =
                {
                    OnLickingPlayerHandsComplete = PorchChannels.HandsLicked,
                    OnLeapOffChair = PorchChannels.FrogLeapt,
                    OnPlayerPet = PorchChannels.FrogPetted,
                    OnRadioGuarded = PorchChannels.RadioGuarded,
                },
            },
            new FrogAnim(),
            new FrogAnimEvents { _Delegates = { OnSplash = PorchChannels.FrogSplashed } }
        );
        // A flinch in the middle of a lick would keep the frog on his chair for good.
        frog.Object.Get<BodyCollision>()!.SetCanBeHit(false);
        // Fills the frog's tongue, wetness, eating and sickness fields, which stay unset until
        // this call.
        AddMouth(frog);
        Place(
            "Flies for the frog",
            new SphereCollider { Radius = 0.36f, IsTrigger = true },
            new FlyOffering { _Frog = frog, _PalmPlace = Mark("Flies' place", new Vector3(6.18f, 1.04f, 6.95f)) }
        ).Transform.LocalPosition = _frogHead;
        PlaceLeftover(frog);
        frog.Saved("Swamp_Frog");

        // The frog takes no meals by day, nor with his hand full.
        offers.Object.Add(new StartDisabled { _WhenToDisable = StartDisabled.StartupTime.BeforeFirstFrame });
        // Only in the two states after the creature is swallowed does the meals box become active,
        // and with it the carrot condition that watches it. The frame's wait lets a state that is
        // reported during startup be applied after the box's initial disabling, not undone by it.
        ChannelRelay
            .On(frog.OnStateUpdated)
            .AfterFrames(1)
            .Call(state =>
                offers.Object.ActiveSelf = state is (int)FrogCharacter.State.DuvuvEaten or (int)FrogCharacter.State.DuvuvReleased
            );
        ChannelRelay.On(LevelRestorer.Restored).Call(frog.FollowLamp);
        PlaceFrogLines(frog, lamp: socket.Object.GetInParents<LampPost>()!.Transform);
        return frog;
    }

    void AddMouth(FrogCharacter frog)
    {
        const int TONGUE_BONES = 8;

        // Collects tongue_0 to tongue_7 in order, so the last entry is the bone at the tip. The
        // end marker and the collider both hang from it and follow the tongue; the model must have
        // a part for each index.
        Transform[] bones = [.. Enumerable.Range(0, TONGUE_BONES).Select(bone => frog.Object.Part($"tongue_{bone}").Transform)];
        var tip = new SceneObject("Tongue's tip", bones[^1]) { Transform = { LocalPosition = new Vector3(0, 0, 0.05f) } };
        var collider = new SceneObject("Tongue's surface", bones[^1]) { Layer = Layers.Find(GameLayers.NO_COLLISION) };
        frog._Tongue = frog.Object.Add(
            new FrogTongueController
            {
                _Frog = frog,
                _TongueEnd = tip.Transform,
                _TongueEndRadiusLocation = tip.Transform,
                _TongueCollider = collider.Add(new SphereCollider { Radius = 0.05f, IsTrigger = true }),
                _Bones = [.. bones.Select(static bone => new FrogTongueController.Bone(bone))],
                _SpittleVFX = PorchEffects.Spittle,
                _licksToRemoveOneFly = 2,
            }
        );
        // He can get wet, starting with water, but the liquid isn't drawn on him and doesn't
        // rumble the controllers.
        frog._WetAction = frog.Object.Add(
            new WetAction
            {
                _StartingLiquidType = LiquidData.Type.Water,
                _liquidRenderType = WetAction.LiquidRenderType.None,
                _wetnessIncreaseSpeed = 0.8f,
                _canCauseControllerRumble = false,
            }
        );
        frog._EatAction = frog.Object.Add(new EatAction());

        var mouth = new SceneObject("Frog's sickness", frog.Object.Part("head").Transform)
        {
            Transform = { LocalPosition = new Vector3(0, 0.12f, 0.3f) },
        };
        frog._VomitParticles = mouth.Add(
            new ParticleSystemController
            {
                _ParticleSystem = PorchEffects.Sickness.PlaceUnder(mouth.Transform, pitch: 80),
                _startEnabled = false,
            }
        );
    }

    /// <summary>Places the creature that the frog holds in overtime, until somebody sees it.</summary>
    void PlaceLeftover(FrogCharacter frog)
    {
        var hand = LooseItems.PlaceSeat(frog.Object.Part("creature_place").Transform, AttachPointKind("FrogHandLeft"));
        // Keeps the player from picking the creature straight out of the frog's hand.
        hand._startAttachedObjectSelectable = false;
        frog._ZedAveveAttachLocation = hand.Transform;
        var leftover = CreatureBuilder
            .Place(
                Creatures.Leftover,
                hand.Transform,
                new OldFoodZedAveve { _FrogData = DozewellCast.Frog, _Perches = [Mark("Leftover's perch", _bucketTop)] }
            )
            .StartingOn(hand);
        // Matches the state override in PlaceFrog, which starts the frog in HoldingDuvuv in the
        // overtime level. Change one and the other has to follow, or he would hold nothing, or
        // hold a creature in the wrong state.
        leftover.OnlyInOvertime();
        // No channel reveals the creature; the frog gets the revealer and decides himself.
        frog._DuvuvRevealer = leftover.RevealedBy(channel: null);
    }

    void PlaceFrogLines(FrogCharacter frog, Transform lamp)
    {
        var speaker = RemarkSpeaker.Place(
            frog,
            FrogGraph.Row,
            new Speaker(Mark("Frog's bubble", new Vector3(6.85f, 1.22f, 6.78f))) { Scale = 0.8f }
        );
        var isBefore = When("Porch_PlayerVisits", PlayerAt(SwampPlaces.Porch));
        var (isAsleep, isAwake) = (
            When("Porch_FrogAsleep", InState(frog, FrogCharacter.State.Asleep)),
            When("Porch_FrogAwake", InState(frog, FrogCharacter.State.Awake))
        );
        // One set of answers serves two triggers: the player arrives while the frog is awake, or
        // the frog wakes while the player is there. The second waits 4 seconds, not 1.2.
        var awake = speaker.Answers("Awake");
        ChannelRelay.On(isBefore.OnConditionsUpdated).Is(true).While(isAsleep).After(1.2f).Call(speaker.Remarks("Asleep"));
        ChannelRelay.On(isBefore.OnConditionsUpdated).Is(true).While(isAwake).After(1.2f).Call(awake);
        ChannelRelay.On(isAwake.OnConditionsUpdated).Is(true).While(isBefore).After(4).Call(awake);
        ChannelRelay.On(PorchChannels.FrogPetted).Call(() => VXAudioManager.PlaySound3DFollowTransform("Frog_Purr", frog.Transform));
        // Shared by the opened empty lamp and by a wrong item held to it. The lamp's channel has
        // no check of its own for a sleeping frog, so the reason carries that check.
        var noBulb = speaker.Remarks("NoBulb", reason: () => frog.CurrentState == FrogCharacter.State.Asleep);
        ChannelRelay.On(PorchChannels.EmptyLampOpened).Call(noBulb);
        ReachWatcher
            .Place("Frog_LampTried", lamp, size: 0.2f)
            .While(isAsleep)
            .Where(static item => item is not null && item.Data != DozewellItems.Bulb)
            .Call(_ => noBulb());
        // Seen from the cabin's door.
        var packetBubble = Mark("Frog's bubble at the packet", new Vector3(3.5f, 1.5f, 5.05f));
        ChannelRelay.On(PorchChannels.PacketTried).While(isAsleep).Call(speaker.Remarks("Packet", at: packetBubble));
        ChannelRelay.On(PorchChannels.LockedDoorTried).While(isAsleep).After(0.4f).Call(speaker.Answers("Locked", at: packetBubble));
        ChannelRelay.On(PorchChannels.RadioGuarded).Call(speaker.Remarks("Radio"));
        var (oneSeed, planted) = (speaker.Remarks("OneSeed"), speaker.Remarks("SeedPlanted"));
        // The choice is made at the moment the second seed is tried, not when the lines are set
        // up. A planter that can't be found, or that holds nothing, counts as unplanted and gives
        // the OneSeed remark.
        ChannelRelay.On(PorchChannels.SecondSeedTried).Call(() => (IsSeedPlanted() ? planted : oneSeed)());
        ChannelRelay.On(HoneyBees.ChipsTouched).Call(speaker.Answers("Chips"));
        ChannelRelay.On(PorchChannels.HandsLicked).After(0.8f).Call(speaker.Remarks("Leaving"));
        var swallowed = speaker.Remarks("Swallowed");
        PlaceFrogAnswers(frog, speaker, swallowed);
        // Spoken when the state is entered in play. A loaded save that enters the same state stays
        // silent here; the relay below then asks again when the player comes to the porch.
        ChannelRelay.On(frog.OnStateUpdated).Is((int)FrogCharacter.State.DuvuvEaten).UnlessRestoring().After(2.8f).Call(swallowed);
        ChannelRelay
            .On(isBefore.OnConditionsUpdated)
            .Is(true)
            .While(When("Porch_FrogWantsCarrot", InState(frog, FrogCharacter.State.DuvuvEaten)))
            .After(1.2f)
            .Call(swallowed);
        // The eaten item's edible type picks the line: None is a fresh carrot, answered after 1.8
        // seconds, and Rotten an old one, answered after 5.2.
        OnEaten(EdibleProperty.Type.None).After(1.8f).While(isBefore).Call(speaker.Remarks("FreshCarrot"));
        OnEaten(EdibleProperty.Type.Rotten).After(5.2f).While(isBefore).Call(speaker.Remarks("OldCarrot"));

        static bool IsSeedPlanted() =>
            AttachPointManager.GetAttachPoint(DozewellItems.Planter)?.AttachedItem?.Item.Data == DozewellItems.Seed;

        ChannelRelay<EdibleProperty> OnEaten(EdibleProperty.Type type) =>
            ChannelRelay.On(frog._EatAction.OnObjectEaten).Where(eaten => eaten.EdibleType == type);
    }

    /// <summary>The frog answers whoever touches his face, or holds something to it.</summary>
    /// <param name="swallowed">Asks for a carrot, once the frog has swallowed the creature.</param>
    void PlaceFrogAnswers(FrogCharacter frog, RemarkSpeaker speaker, Action swallowed)
    {
        const float SIZE = 0.3f; // metres
        var (petted, noFlies, lighter) = (speaker.Remarks("Petted"), speaker.Remarks("NoFlies"), speaker.Remarks("Lighter"));
        var (notFly, notCarrot) = (speaker.Remarks("NotAFly"), speaker.Remarks("NotACarrot"));
        var face = frog.PlaceInHead("Frog's face");
        // Null means an empty hand. FindAnswer is asked twice: first to ignore touches that have
        // no reply, then again after 0.6 seconds because the state may have changed. A frog
        // touched asleep who wakes meanwhile gives the NoFlies line, or nothing if there are flies
        // on a hand.
        ReachWatcher
            .Place("Frog touched", face, SIZE)
            .Is(null)
            .Where(_ => FindAnswer() is not null)
            .After(0.6f)
            .Call(() => FindAnswer()?.Invoke());
        // Carrots are left out because the frog's own carrot condition deals with them; refusing
        // them here would talk over his meal.
        ReachWatcher.Place("Frog fed", face, SIZE).Where(static item => item is not null && !IsCarrot(item)).Call(_ => Refuse());
        // He sits so fast that no hit makes him flinch.
        var thrown = PlaceFrogBox("Thrown at the frog", _meals).Object.Add(new LandingZone()).OnItemLanded;
        ChannelRelay.On(thrown).Where(item => frog.CurrentState != FrogCharacter.State.InWater && !IsCarrot(item)).Call(_ => Refuse());

        // Squash and gulp come with each refusal. The remark depends on what he wants: a carrot
        // once the creature is swallowed or released, flies in the other states.
        void Refuse()
        {
            ReachAnswer.Squash(frog.Transform);
            VXAudioManager.PlaySound3DFollowTransform("Frog_Gulp", frog.Transform);
            (frog.CurrentState is FrogCharacter.State.DuvuvEaten or FrogCharacter.State.DuvuvReleased ? notCarrot : notFly)();
        }

        static bool IsCarrot(Item item) => item.Data == DozewellItems.Carrot || item.Data == DozewellItems.OldCarrot;

        // States without a line, such as HoldingDuvuv and InWater, give null, and the caller then
        // stays quiet.
        Action? FindAnswer() =>
            frog.CurrentState switch
            {
                FrogCharacter.State.Asleep => petted,
                // Flies on the hand are a meal.
                FrogCharacter.State.Awake when frog.GetClosestHandWithFliesToPoint(frog.Transform.Position) is null => noFlies,
                FrogCharacter.State.DuvuvEaten => swallowed,
                FrogCharacter.State.DuvuvReleased => lighter,
                _ => null,
            };
    }

    /// <summary>From the frog's last fly until the battery lies on the boards, nothing is saved and nobody leaves.</summary>
    void PlaceFrogLeaves()
    {
        // The first step ends only when the frog has leapt, so saving and teleporting stay locked
        // until then and for 3 more seconds. If he never leapt, they would stay locked; that is
        // why nothing may keep him on his chair. The save is requested as saving comes back on.
        Sequence(
                "FrogLeaves",
                Together(DisableSaving(), LockTeleport(), Call(WashHands), WaitFor(PorchChannels.FrogLeapt)),
                WaitSeconds(3),
                Together(EnableSaving(), RequestSave(), UnlockTeleport())
            )
            .StartedBy(PorchChannels.HandsLicked);
        var splash = Mark("Frog's splash", new Vector3(6.2f, HIGH_WATER, 10));
        // On the water, which is gone while the pond is dry.
        splash.SetParent(Locator("water"));
        splash.Object.Add(new VFXEvent { _vfxName = InteractiveLiquidSurface.BigSplash.Name, _playEvent = PorchChannels.FrogSplashed });
        ChannelRelay.On(PorchChannels.FrogSplashed).Call(() => VXAudioManager.PlaySound3DAtTransform("Frog_Splash", splash));

        // Takes only the honey off both hands and leaves other liquids. A hand that isn't found,
        // or has no wettable part, is skipped.
        static void WashHands()
        {
            foreach (var controller in (VXInput.Controller[])[VXInput.Controller.LHandController, VXInput.Controller.RHandController])
                HandWatcher.FindHand(controller)?.Object.Get<WettableProperty>()?.RemoveAllLiquidOfType(LiquidData.Type.Honey);
        }
    }

    /// <summary>
    /// The object stands at the centre of the bounds, so the collider needs only a size. It is a
    /// trigger on the no-grab layer: it senses what enters without blocking it.
    /// </summary>
    BoxCollider PlaceFrogBox(string name, Bounds bounds)
    {
        var box = Mark(name, bounds.Centre).Object;
        box.Layer = Layers.Find(GameLayers.NO_GRAB);
        return box.Add(new BoxCollider { Size = bounds.Size, IsTrigger = true });
    }

    /// <summary>
    /// PlayerNear can count the head as well. Turning that off means that leaning close to the frog
    /// or the radio isn't taken for a reaching hand.
    /// </summary>
    static PlayerProximityCondition HandNear(Transform centre, float metres)
    {
        var condition = PlayerNear(centre, metres);
        condition._trackHead = false;
        return condition;
    }
}
