// The boy on his couch, what he says, and the hand that keeps things until he is grown up.
internal sealed partial class LivingRoom
{
    const float STEP_AT_NIGHT = 1.2f; // metres

    static readonly Vector3 _bubblePlace = new(-1.0f, 1.95f, 5.7f);

    KidCharacter _otto = null!;

    void PlaceKid()
    {
        var couchID = Asset<VXInstanceIDData>("LivingRoom_Couch");
        var couch = Room.Part("couch");
        couch.Transform.SetPose(Locator("couch_place").Position, Locator("couch_place").Rotation);
        couch.Add(new VXInstanceID { _Data = couchID });

        var place = Place("Otto's place").Transform;
        place.SetPose(couch.Part("kid_place").Transform.Position, couch.Transform.Rotation);
        _otto = CharacterBuilder.Place(
            KidCast.Otto,
            place,
            new KidCharacter
            {
                _LivingRoomFloorData = Data,
                _TVData = TelevisionID,
                _CouchData = couchID,
                _DozewellOvertimeData = Levels.DozewellOvertime,
                _overtimeForwardMoveDist = STEP_AT_NIGHT,
                _initialStateOverrides = [new(Levels.DozewellOvertime, (int)KidCharacter.State.WaitingForItem)],
            },
            new KidAnim { _TVTeleportPointData = LivingRoomPlaces.Set },
            new KidAnimEvents()
        );
        foreach (var part in (string[])["pyjamas", "moonlit_head", "moonlit_coat"])
            _otto.Object.Part(part).ActiveSelf = Shifts.IsOvertime;

        PlaceHand();
        _otto.Saved();
        PlaceLines();
    }

    /// <summary>The boy's right hand. What he is given, the astronaut that he becomes still holds.</summary>
    void PlaceHand()
    {
        var hand = _otto.AddAttachPoint(
            CharacterBase.BodyPart.HandRight,
            new ItemAttachPoint
            {
                _Data = DozewellItems.OttoHand,
                _mustBeActivated = true,
                _canAttachedObjectsSaveAttachState = true,
            }
        );
        hand.Object.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>(DozewellItems.OttoHand.Name) });
        hand.Object.Add(
            new TimeTravelAttachPoint
            {
                _AttachPoint = hand,
                _ConnectedAttachPointData = DozewellItems.AstronautHand,
                _ContainingFloorData = Data,
                _timePeriod = TimeTravelAttachPoint.Period.Past,
            }
        );
        if (!Shifts.IsOvertime)
            return;

        // The television makes the boy watch whenever the dial or the show changes, and then he would never hold out his hand.
        // It tells several listeners in any order, so he goes back to waiting a frame later.
        ChannelRelay.On(LevelRestorer.Restored).AfterFrames(1).Call(WaitAgain);
        ChannelRelay.On(_television.OnTVDialSettled).AfterFrames(1).Call(WaitAgain);
        ChannelRelay.On(_television.OnStateUpdated).AfterFrames(1).Call(WaitAgain);

        void WaitAgain() =>
            _otto.SetState((int)(hand.AttachedItem is null ? KidCharacter.State.WaitingForItem : KidCharacter.State.HoldingItem));
    }

    void PlaceLines()
    {
        var speaker = RemarkSpeaker.Place(_otto, KidCast.Otto, new Speaker(BubbleAt("Otto's bubble", _bubblePlace)) { Scale = 0.9f });

        // Whoever brings the antenna hears where it had gone, not that the set is broken.
        var (met, ears) = (speaker.Remarks("Met"), speaker.Remarks("Ears"));
        var (snow, whereTo, turns) = (speaker.Remarks("Snow"), speaker.Remarks("SnowAdvice"), new FailureCount { _tryTime = TURNING_TIME });
        ChannelRelay
            .On(Point(LivingRoomPlaces.Rug).OnPointEntered)
            .Where(_ => !_television.HasAntennae)
            .Call(() =>
            {
                if (IsAntennaInSpace())
                {
                    met();
                    return;
                }

                _otto.Anim.PlayGreeting();
                SayWhatIsMissing();
            });
        ChannelRelay
            .On(_television.OnTVDialSettled)
            .UnlessRestoring()
            .Where(_ => IsPlayerHere() && _television.IsSnowing)
            .Call(_ => SayWhatIsMissing());
        SaysWhile("Bees", () => Shows(LivingRoomTV.State.Bee));
        SaysWhile("Fish", () => Shows(LivingRoomTV.State.Fishing));
        SaysWhile("Space", () => Shows(LivingRoomTV.State.Astronaut));
        SaysWhile("Nothing", IsSetOff);
        // Until the set has its antenna, whoever touches its top may mean the empty socket, and is told no more than who is inside.
        var (somebody, holdsOn) = (speaker.Remarks("Slapped"), speaker.Answers("Slapped"));
        ChannelRelay
            .On(LivingRoomChannels.SetSlapped)
            .Where(_ => _television.IsPowerOn && IsRerunInside)
            .Call(() => (_television.HasAntennae ? holdsOn : somebody)());
        ChannelRelay.On(LivingRoomChannels.SetHeated).Call(speaker.Remarks("Heated"));
        ChannelRelay.On(LivingRoomChannels.FrozenPepperTouched).Call(speaker.Answers("Frozen"));
        ChannelRelay.On(DozewellChannels.PepperEaten).Where(_ => IsPlayerHere()).After(1).Call(speaker.Remarks("Again"));
        PlaceAnswers(speaker);
        PlaceToys(speaker);

        if (Shifts.IsOvertime)
            PlaceNightLines(speaker, _otto.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight)!);

        void SayWhatIsMissing()
        {
            var hasAntenna =
                ItemManager.GetItem(DozewellItems.Antenna) is { } antenna
                && (antenna.IsInInventory || antenna.InteractiveObject.HasInteractor());
            if (hasAntenna)
                ears();
            else
                (turns.Add() ? whereTo : snow)();
        }

        static bool IsAntennaInSpace() => AttachPointManager.GetAttachPoint(DozewellItems.SatelliteAntenna)?.AttachedItem is not null;

        bool Shows(LivingRoomTV.State show) =>
            _television is { HasAntennae: true, IsPowerOn: true } && _television.CurrentStateIndex == (int)show;

        void SaysWhile(string remark, Func<bool> reason)
        {
            var say = speaker.Remarks(remark, reason: reason);
            ChannelRelay.On(_television.OnTVDialSettled).UnlessRestoring().Where(_ => IsPlayerHere() && reason()).Call(_ => say());
            // The dial may have been turned before there was an antenna.
            ChannelRelay
                .On(_television.OnAntennaeAttachedToTV)
                .UnlessRestoring()
                .Where(_ => IsPlayerHere() && _television.IsPowerOn && reason())
                .Call(say);
        }
    }

    /// <summary>The boy answers whoever reaches for him or for the knob below the dial.</summary>
    void PlaceAnswers(RemarkSpeaker speaker)
    {
        const float SIZE = 0.6f; // metres: all of the boy
        const float RANGE = 4.5f; // metres: also from the television
        // At night he wants some of what is held out to him.
        var (busy, idle) = (speaker.Remarks("Busy"), speaker.Remarks("Nothing"));
        ReachWatcher
            .Place("Otto_Disturbed", _otto.PlaceInHead("Otto's face"), SIZE, RANGE)
            .Where(item => !Shifts.IsOvertime || item?.Object.Get<TimeTravellingItem>() is null)
            .Call(_ => (IsSetOff() ? idle : busy)());
        ChannelRelay.On(_otto.Object.Get<BodyCollision>()!.OnHit).Call(AsAction<BodyCollisionPayload>(speaker.Remarks("Hit")));

        ReachAnswer
            .PlaceWobble(_television.Object.Part("small_knob"), size: 0.03f, "TV_Dial_Change", new Vector3(0, 0, 50), term: null)
            .Call(speaker.Remarks("Dud"));

        var childish = speaker.Remarks("Blocks");
        var blocks = Mark("Toy blocks", new Vector3(2.15f, 0.15f, 4.15f));
        ReachWatcher
            .Place("Otto_BlocksTried", blocks, size: 0.4f, RANGE)
            .Call(_ => VXAudioManager.PlaySound3DAtTransform("Collide_Wood_Light", blocks))
            .Call(_ => childish());
    }

    /// <summary>Toys, clock and mobile wobble when they are tried, and the boy has a word for what is his.</summary>
    void PlaceToys(RemarkSpeaker speaker)
    {
        const float RANGE = 6; // metres: from anywhere in the room
        var drawings = speaker.Remarks("Drawings");
        ReachWatcher.Place("Drawings tried", Locator("drawings_place"), size: 0.6f, RANGE).Call(drawings);
        ReachWatcher.Place("Couch's drawings tried", Locator("back_drawings_place"), size: 0.3f).Call(drawings);
        var (toys, aside) = (speaker.Remarks("Toys"), new Vector3(0, 0, 22));
        foreach (var toy in (string[])["toy_hive", "toy_boat", "toy_rocket"])
            Wobble(toy, size: 0.12f, aside, term: null).Call(toys);

        Wobble("bear", size: 0.2f, aside, term: null).Call(speaker.Remarks("Bear"));
        Wobble("mobile", size: 0.4f, aside);
        // On the left wall.
        Wobble("clock", size: 0.25f, new Vector3(22, 0, 0));
        Wobble("books", size: 0.12f, new Vector3(9, 0, 0));
        Wobble("raincoat", size: 0.3f, new Vector3(0, 0, 12), sound: "Collide_Clothing");
        Wobble("boots", size: 0.15f, new Vector3(0, 0, 10), sound: "Collide_Clothing");
        // Those who take the loudspeakers for doors find them fixed.
        for (var i = 0; i < 2; i++)
            Wobble($"speaker_{i}", size: 0.3f, new Vector3(5, 0, 0));

        // Painted on the wall.
        ReachWatcher
            .Place("Giraffe tried", Mark("Giraffe", new Vector3(3.1f, 1.3f, 3.62f)), size: 0.5f, RANGE)
            .Call(speaker.Remarks("Giraffe"));

        ChannelRelay<Item?> Wobble(
            string name,
            float size,
            Vector3 swing,
            string? term = ReachAnswer.FOR_SHOW,
            [SoundName] string sound = "Collide_Wood_Light"
        ) => ReachAnswer.PlaceWobble(Room.Part(name), size, sound, swing, RANGE, term: term);
    }

    /// <summary>What the boy says of things that he is to keep.</summary>
    void PlaceNightLines(RemarkSpeaker speaker, ItemAttachPoint hand)
    {
        // By night the boy sits nearer, and a player who gives him something looks at him.
        var bubble = BubbleAt("Otto's bubble at night", new Vector3(-0.1f, 1.38f, 4.68f));
        ChannelRelay
            .On(TimeTravellingItem.OnPlayerGrab)
            .Where(_ => IsPlayerHere() && _otto.CurrentStateIndex == (int)KidCharacter.State.WaitingForItem && HoldsGift())
            .Call(speaker.Remarks("Offered", at: bubble));

        // What has come back from the future is held out, or even put into the boy's hand.
        var grown = speaker.Remarks("Grown", at: bubble);
        ReachWatcher.Place("Otto_OldOffered", _otto.PlaceInHead("Otto's eyes"), size: 0.6f).Where(IsOld).Call(_ => grown());
        ChannelRelay.On(hand.OnItemAttached).UnlessRestoring().Where(static item => IsOld(item.Item)).Call(_ => grown());

        var handFull = speaker.Remarks("HandFull", at: bubble);
        // Asked a little later, since it may be what Otto holds that the player takes.
        ChannelRelay
            .On(TimeTravellingItem.OnPlayerGrab)
            .After(0.3f)
            .Call(() =>
            {
                if (IsPlayerHere() && hand.AttachedItem is not null)
                    handFull();
            });
        var offered = ItemIn(
            new SceneObject("Otto's reach", hand.Transform).Add(new SphereCollider { Radius = 0.7f, IsTrigger = true }),
            DozewellItems.Egg,
            DozewellItems.Carrot
        );
        When("Otto_SecondGift", offered);
        ChannelRelay
            .On(offered.OnItemIntersect)
            .UnlessRestoring()
            .Where(gift => hand.AttachedItem is { } kept && kept.Item != gift)
            .Call(AsAction<Item>(handFull));

        foreach (var (kind, remark) in ((ItemData, string)[])[(DozewellItems.Egg, "Egg"), (DozewellItems.Carrot, "Carrot")])
            ChannelRelay
                .On(hand.OnItemAttached)
                .UnlessRestoring()
                .Where(item => item.Item.Data == kind)
                .Call(AsAction<AttachableItem>(speaker.Remarks(remark, at: bubble)));

        static bool HoldsGift() =>
            Scenes
                .FindAll<TimeTravellingItem>()
                .Exists(static item =>
                    item.Age == TimeTravellingItem.ItemAge.Young && item.AttachableItem.InteractiveObject.HasInteractor()
                );

        static bool IsOld(Item? item) => item?.Object.Get<TimeTravellingItem>() is { Age: TimeTravellingItem.ItemAge.Old };
    }

    static Action<T> AsAction<T>(Action say) => _ => say();

    /// <summary>There is nothing to watch. A set that is merely broken is watched too.</summary>
    bool IsSetOff() => _television is { HasAntennae: true, IsPowerOn: false };

    bool IsPlayerHere() => VXTeleportManager.GetCurrentPoint() is { } point && TeleportPoints.Contains(point.Data);

    Transform BubbleAt(string name, Vector3 place)
    {
        var bubble = Place(name).Transform;
        bubble.LocalPosition = place;
        return bubble;
    }
}
