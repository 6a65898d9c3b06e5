// The merchant's stall.
internal sealed partial class Hive
{
    const string STALL_MODEL = "bee-hive/stall";
    const float HONEY_DELAY = 3.6f; // seconds from the flower to the honey
    const float CHANGE_TIME = 3; // seconds that a player is busy with taking the change

    float _changeTakenAt = float.NegativeInfinity;

    void PlaceStall()
    {
        var atStall = Channel<BoolEventData>("Hive_AtStall");
        ChannelRelay.On(When("Hive_PlayerAtStall", PlayerAt(HivePlaces.Stall)).OnConditionsUpdated).Raise(atStall);

        var set = Model.Load(STALL_MODEL).Place(Root);
        LocalisedText.Place(set.Part("saucer_text").Transform, "Hive_Change", Palette.Ink, size: 0.04f, maxWidth: 0.17f);
        var (chipPrize, gamePrize) = PlaceStallCreatures(set);
        var merchant = PlaceMerchant(set, atStall, chipPrize);
        chipPrize.Transform.SetParent(merchant.Transform.Parent);
        PlaceMenu(set);
        PlaceChange(set, merchant);
        PlaceDrip(set, merchant);
        PlaceMerchantRemarks(set, merchant, chipPrize, atStall);
        PlaceGame(set, atStall, gamePrize);
        PlaceHoneyBees(set);
    }

    /// <summary>
    /// The merchant's two creatures. One waits on the stall's shelf, the other is invisible until the merchant holds it out.
    /// </summary>
    static (ZedAveveRevealer ForChip, HoneycombGameZedAveve ForGame) PlaceStallCreatures(SceneObject set)
    {
        var munchie = CreatureBuilder.Place(
            Creatures.Munchie,
            set.Part("munchie_place").Transform,
            new BeeMerchantZedAveve { _BeeMerchantData = DozewellCast.Merchant }
        );
        munchie.Object.Get<Body>()!.IsKinematic = true;
        var ringer = CreatureBuilder.Place(
            Creatures.Ringer,
            locator: null,
            new HoneycombGameZedAveve { _visibleInHiddenState = false, _visibilityTogglesColliders = true }
        );
        // Upright on the mitten as the merchant holds it out, and looking at the player.
        var offered = new TransformSettings { _rotation = new Vector3(-60, 46, 108) };
        foreach (var creature in (ZedAveveBase[])[munchie, ringer])
            creature.Item.Fits(new AttachSettings { _AttachPoint = DozewellItems.MerchantHand, _TransformData = offered });

        munchie.OnlyInOvertime();
        ringer.OnlyByDay();
        return (munchie.RevealedBy(channel: null), ringer);
    }

    MerchantBeeCharacter PlaceMerchant(SceneObject set, BoolEventData atStall, ZedAveveRevealer chipPrize)
    {
        const float STREAM_LENGTH = 0.31f; // metres, down to the bowl
        const float HAND_RADIUS = 0.15f; // metres

        var place = set.Part("merchant_place").Transform;
        var spout = Place("Honey", place).Transform;
        var merchant = BeeCast.Place(
            CourtCast.Merchant,
            place,
            new MerchantBeeCharacter
            {
                _FrogData = DozewellCast.Frog,
                _BreadChipDuvuvRevealer = chipPrize,
                _MiniGameZedAveve = Creatures.Ringer,
                _SunflowerSeedData = DozewellItems.Seed,
                _SunflowerData = DozewellItems.Sunflower,
                _BreadChipData = DozewellItems.Chip,
                _StingerData = DozewellItems.Stinger,
                _WetAction = spout.Object.Add(
                    new WetAction
                    {
                        _StartingLiquidType = LiquidData.Type.Honey,
                        _liquidRenderType = WetAction.LiquidRenderType.BezierStream,
                        _BezierStream = BezierLiquidStream.Create(spout, 0.024f, ItemEffects.Splash().PlaceUnder(spout)),
                    }
                ),
                _RaycastSettings = new()
                {
                    _Origin = Place("Honey cast", spout).Transform,
                    _distance = STREAM_LENGTH,
                    _radius = HAND_RADIUS,
                    _LayerMask = Layers.Mask(GameLayers.PLAYER_HAND),
                    _QueryTriggers = TriggerMode.Ignore,
                },
                _Listeners = { OnPlayerStandingAtMerchantTableUpdated = atStall },
                _initialStateOverrides = [new(Levels.DozewellOvertime, (int)MerchantBeeCharacter.State.StingerMissing)],
            },
            new MerchantBeeAnim(),
            new MerchantBeeAnimEvents()
        );

        spout.SetParent(merchant.Transform);
        merchant._WetAction._BezierStream!.SetViscous();
        merchant._Lips = merchant.Object.Part("lips").Transform;
        // The middle of the bowl, over which the merchant leans.
        merchant._Bowl = Place("Middle of the bowl", merchant.Transform).Transform;
        merchant._Bowl.LocalPosition = new Vector3(0, 0.4f, 0.6f);

        var hand = merchant.AddAttachPoint(
            CharacterBase.BodyPart.HandRight,
            new ItemAttachPoint
            {
                _Data = DozewellItems.MerchantHand,
                _mustBeActivated = true,
                _startAttachedObjectSelectable = false,
                _Front = set.Part("stall"),
            }
        );
        hand.Object.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>(DozewellItems.MerchantHand.Name) });
        ChannelRelay.On(LevelRestorer.Restored).Call(merchant.ResumeOffer);
        merchant.Object.Get<CharacterInventory>()!._startingInventory = HoneyBalls;
        merchant.Saved();

        var butt = Place("Butt", merchant.Object.Part("butt").Transform).Transform;
        (butt.LocalScale, butt.LocalRotation) = (Vector3.One / butt.Scale, Rotations.Euler(-20, 180, 0));
        PlaceStinger(butt);
        ChannelRelay.On(atStall).Is(true).Call(_ => merchant.ReconsiderHeldItems());
        ChannelRelay.On(HiveChannels.SmokeStart).AfterFrames(1).Call(merchant.ReconsiderHeldItems);
        return merchant;
    }

    /// <summary>The merchant's stinger. By night it hangs on a hook beside the space station's jar.</summary>
    static void PlaceStinger(Transform butt)
    {
        var stinger = BeeStinger.Place(butt, DozewellItems.Stinger, StabAction.EventType.Trigger, tipRadius: 0.02f);
        stinger.Fits(
            new AttachSettings { _AttachPoint = DozewellItems.MerchantHand },
            // Stuck in the soil by its tip.
            new AttachSettings
            {
                _AttachPoint = DozewellItems.Planter,
                _TransformData = new() { _position = new Vector3(0, 0.06f, 0), _rotation = new Vector3(90, 0, 0) },
            },
            new AttachSettings { _AttachPoint = DozewellItems.StingerHook, _noReactionRoutine = true }
        );
        stinger.StartsOn(LooseItems.PlaceHolder(butt, DozewellItems.MerchantStinger, isSelectable: false), "Hive_Stinger");
        stinger.AttachableItem!._StartingAttachPointLevelOverride = [new(Levels.DozewellOvertime, new(DozewellItems.StingerHook))];
    }

    void PlaceMenu(SceneObject set)
    {
        // What is given stands close to the board's edge.
        (string, string, float)[] texts =
        [
            ("give", "YouGive", 0.36f),
            ("get", "YouGet", 0.4f),
            ("seed", "Seed", 0.3f),
            ("stinger", "Stinger", 0.4f),
            ("flower", "Flower", 0.3f),
            ("honey", "Honey", 0.4f),
        ];
        foreach (var (place, text, maxWidth) in texts)
            LocalisedText.Place(set.Part($"menu_{place}").Transform, $"Hive_Menu_{text}", Palette.Ink, size: 0.055f, maxWidth);

        // By day a strip of paper covers this row.
        foreach (var (place, text, maxWidth) in ((string, string, float)[])[("chip", "Chip", 0.36f), ("shelf", "OffTheShelf", 0.4f)])
            LocalisedText.Place(
                set.Part($"menu_{place}").OnlyInOvertime().Transform,
                $"Hive_Menu_{text}",
                Palette.Ink,
                size: 0.055f,
                maxWidth
            );

        LocalisedText.Place(set.Part("nights_text").Transform, "Hive_MoreAtNight", Palette.Cream, size: 0.09f, maxWidth: 0.68f);
        set.Part("nights_only").OnlyByDay();
        var menu = new BeeMerchantMenu
        {
            _CrossOutSprite = set.Part("cross_out").GetInChildren<MeshRenderer>()!,
            _BeeMerchantData = DozewellCast.Merchant,
            _BeeHiveFloorData = Data,
        };
        set.Part("stall").Add(menu);
    }

    /// <summary>The seed comes back as change, so that nobody has to ride for a second one.</summary>
    void PlaceChange(SceneObject set, MerchantBeeCharacter merchant)
    {
        var saucer = LooseItems.PlaceHolder(set.Part("saucer_place").Transform, DozewellItems.Saucer);
        ChannelRelay.On(saucer.OnItemDetached).Call(_ => _changeTakenAt = Time.Now);
        ChannelRelay
            .On(merchant.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight)!.OnItemAttached)
            .Where(item => !Shifts.IsOvertime && item.Item.Data == DozewellItems.Stinger)
            .Call(_ => ItemManager.GetItem(DozewellItems.Seed)?.AttachableItem?.ForceAttach(saucer, forceDetachFirst: true));
    }

    /// <summary>
    /// Once the merchant has eaten a flower, there is honey in the bowl, and more drips into it for good, in case the player washes it off.
    /// </summary>
    void PlaceDrip(SceneObject set, MerchantBeeCharacter merchant)
    {
        var drip = Spout.Place(set.Part("drip_place").Transform, radius: 0.016f, fillSpeed: 0.1f);
        // No wider, or the stream would land on the bowl's rim.
        drip._WetAction._StartingLiquidType = LiquidData.Type.Honey;
        drip._loopSound = "Honey_Drip_Loop";
        drip._castRadius = 0.09f;
        drip._WetAction._BezierStream!.SetViscous();
        var flows = When("Hive_HoneyFlows", InState(merchant, MerchantBeeCharacter.State.HasSunflower));
        ChannelRelay.On(flows.OnConditionsUpdated).Call(isFlowing => drip.SetFlow(isFlowing ? 0.5f : 0));

        var honey = set.Part("bowl_honey");
        PlaceBowlSides(set.Part("stall").Transform, honey.Transform.Position);
        honey.ActiveSelf = false;
        ChannelRelay.On(flows.OnConditionsUpdated).Is(true).After(HONEY_DELAY).Call(_ => honey.ActiveSelf = true);
    }

    /// <summary>The empty bowl holds what is laid into it, which would else sink through to the counter.</summary>
    /// <param name="middle">Of the honey that will fill it.</param>
    void PlaceBowlSides(Transform stall, Vector3 middle)
    {
        const int STAVES = 12;
        const float SLOPE = 34; // degrees
        AddSide(middle - 0.04f * Vector3.UnitY, yaw: 0, pitch: 0, new Vector3(0.2f, 0.045f, 0.2f));
        for (var i = 0; i < STAVES; i++)
        {
            var yaw = i * 360f / STAVES;
            var outwards = Vector3.Transform(Vector3.UnitZ, Rotations.Euler(0, yaw, 0));
            AddSide(middle + 0.13f * outwards - 0.01f * Vector3.UnitY, yaw, -SLOPE, new Vector3(0.09f, 0.03f, 0.14f));
        }

        void AddSide(Vector3 position, float yaw, float pitch, Vector3 size) =>
            Place("Bowl", stall, new BoxCollider { Size = size, Surface = "Glass_Light" })
                .Transform.SetPose(position, Rotations.Euler(pitch, yaw, 0));
    }

    void PlaceMerchantRemarks(SceneObject set, MerchantBeeCharacter merchant, ZedAveveRevealer chipPrize, BoolEventData atStall)
    {
        var bubble = Place("Bubble", set.Part("merchant_place").Transform.Parent).Transform;
        // Beside the feelers, also while the merchant leans over the counter, but near enough for the tail to reach the mouth.
        bubble.Position = Root.PointToWorld(new Vector3(3.6f, 1.93f, 7.67f));
        var speaker = RemarkSpeaker.Place(
            merchant,
            CourtCast.Merchant,
            new Speaker(bubble) { Scale = 0.7f, Tail = TextBoxLine.AnchorPosition.BottomCenter }
        );
        var (greeting, wrong, stinger, honey) = (
            speaker.Remarks("Greeting"),
            speaker.Remarks("NotOnMenu"),
            speaker.Remarks("Stinger"),
            speaker.Remarks("Honey")
        );
        // Whoever has bought the stinger knows about seeds.
        var noMoney = speaker.Answers("NotOnMenu");
        var (sober, soft, chili) = (speaker.Answers("Sober"), speaker.Remarks("Soft"), speaker.Answers("Chili"));
        ChannelRelay.On(atStall).Is(true).After(0.8f).Call(_ => greeting());
        ChannelRelay.On(GameRefused).Call(Shifts.IsOvertime ? speaker.Remarks("GameClosed") : speaker.Answers("Customers"));
        ChannelRelay.On(GameOver).Call(speaker.Remarks("GameWon"));
        ChannelRelay.On(CandleTouched).Call(speaker.Remarks("Candle"));
        ChannelRelay.On(CombHeated).Call(speaker.Remarks("Wax"));
        AnswerSmoke(merchant.Transform, speaker.Remarks("Smoked"), () => merchant.IsHigh);
        ChannelRelay.On(merchant.OnPaidBesideHand).Call(speaker.Remarks("ByHand"));
        ChannelRelay
            .On(merchant.OnStateUpdated)
            .UnlessRestoring()
            .Is((int)MerchantBeeCharacter.State.StingerMissing)
            .After(0.9f)
            .Call(_ => stinger());
        ChannelRelay
            .On(merchant.OnStateUpdated)
            .UnlessRestoring()
            .Is((int)MerchantBeeCharacter.State.HasSunflower)
            .After(HONEY_DELAY)
            .Call(_ => honey());
        var honeyed = speaker.Answers("Honeyed", reason: static () =>
            CharacterManager.GetCharacter<FrogCharacter>(DozewellCast.Frog)
                is { CurrentState: FrogCharacter.State.Asleep or FrogCharacter.State.Awake }
        );
        ChannelRelay.On(merchant.OnHandInHoney).Where(static _ => !Shifts.IsOvertime).After(1.5f).Call(honeyed);
        ChannelRelay
            .On(merchant.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight)!.OnItemAttached)
            .Where(item => item.Item.Data == DozewellItems.Chip)
            .After(1)
            .Call(_ => soft());

        // Notices items that are held out or put down over the counter.
        var counter = Place("Over the counter").Transform;
        counter.LocalPosition = new Vector3(3.4f, 1.22f, 7.3f);
        counter.Object.Add(new BoxCollider { Size = new Vector3(0.5f, 0.5f, 0.9f), IsTrigger = true });
        counter.Object.SetLayer(GameLayers.NO_GRAB);
        // Whoever takes the change may have something in the other hand, and offers nothing.
        ChannelRelay
            .On(counter.Object.Add(new RefusedOffers { _Merchant = merchant }).OnRefused)
            .After(0.6f)
            .Where(_ => Time.Now > _changeTakenAt + CHANGE_TIME)
            .Call(Refuse);
        ReachWatcher
            .Place("Merchant_Offered", merchant.PlaceInHead("Merchant's face"), size: 0.3f)
            .Where(item => item is not null && merchant.IsPlayerStandingAtMerchantTable && !merchant.Wants(item) && !merchant.Sells(item))
            .Call(item => Refuse(item!));
        ReachWatcher
            .Place("Merchant_ShelfTried", set.Part("munchie_place").Transform, size: 0.2f)
            .Where(_ => !chipPrize.IsComplete)
            .Call(speaker.Remarks("Shelf"))
            .OnlyInOvertime();
        var jars = Place("Jars on the shelf", set.Part("munchie_place").Transform.Parent).Transform;
        jars.Position = set.Part("munchie_place").Transform.Position + new Vector3(0, 0.05f, 0.38f);
        ReachWatcher.Place("Merchant_JarsTried", jars, size: 0.2f).Where(static item => item is null).Call(wrong);
        var dry = speaker.Answers("Tap", reason: IsTapDry);
        foreach (var place in (string[])["drip_place", "bowl_place"])
            ReachWatcher
                .Place($"Merchant_{place}_tried", set.Part(place).Transform, size: 0.15f)
                .Where(item => item is null && IsTapDry())
                .Call(dry);
        // Fire is meant for the candle beside the merchant, so only what reaches the merchant counts.
        merchant.WhenBurned(RefuseChili);
        // The sign that forbids chilies stands beside the candle, which may have caught fire instead, and under the game's comb.
        var sign = Place("Chili sign").Transform;
        sign.LocalPosition = new Vector3(3.17f, 1.2f, 8.44f);
        FireWatcher
            .Place("Sign heated", sign, size: 0.12f)
            .After(1)
            .Where(_ => _candle.Get<FlamableProperty>() is not { IsOnFire: true })
            .Call(RefuseChili);

        void Refuse(Item item)
        {
            // Chip and smoke are on the menu, but only together.
            var isHalfPrice = item.Data == DozewellItems.Chip || item.Data == HoneyBees.ChipBag || item.Data == DozewellItems.SmokeCan;
            if (isHalfPrice && merchant.IsHigh)
                return;

            var refuse =
                item.Data == DozewellItems.Pepper ? RefuseChili
                : isHalfPrice ? sober
                : merchant.HasStinger ? noMoney
                : wrong;
            refuse();
        }

        // Tap and bowl are for those who have brought a flower.
        bool IsTapDry() => merchant.CurrentStateIndex != (int)MerchantBeeCharacter.State.HasSunflower;

        // While there is a candle, a chili is good for something.
        void RefuseChili() => (_candle.ActiveInHierarchy ? chili : wrong)();
    }

    /// <summary>The swarms of the night. The bag of chips that they have found hangs on the swamp's porch.</summary>
    void PlaceHoneyBees(SceneObject set)
    {
        HoneyBees.PlaceSource(set.Part("source_place").Transform, Data);
        var hook = Place("Chip hook").Transform;
        hook.SetPose(OriginOf(Swamp.FloorData) + new Vector3(6.17f, 1.6f, 8.19f), Rotations.Euler(0, 45, 0));
        HoneyBees.PlaceChipBag(hook);
    }
}
