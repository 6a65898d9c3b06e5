// The queen with her shoe and her medal, and the two knights before the throne.
internal sealed partial class Hive
{
    public const string GOODS = "bee-hive/goods";
    /// <summary>
    /// Used twice, and both uses must agree: it puts the attach point this far before the foot, and
    /// it is the length of the slider's way. So the worn shoe starts where the loose one was
    /// attached and ends at the foot's origin.
    /// </summary>
    const float SHOE_TRAVEL = 0.42f; // metres

    /// <summary>The hive's music and its smoked version, which play in step.</summary>
    static (VXMusicTrackData Normal, VXMusicTrackData Dizzy) WorkSong
    {
        // Each read loads the pair and links each track to the other. PlaceMusic reads it once per
        // track.
        get
        {
            var (normal, dizzy) = (Asset<VXMusicTrackData>("Music_Hive"), Asset<VXMusicTrackData>("Music_Hive_Dizzy"));
            (normal._synchronizedTracks, dizzy._synchronizedTracks) = ([dizzy], [normal]);
            return (normal, dizzy);
        }
    }

    /// <summary>
    /// The notice, the queen and the knights take their places from the one court model, so it has
    /// to be placed before them. The shoe needs none of its parts.
    /// </summary>
    void PlaceCourt()
    {
        PlaceMusic();
        var set = Model.Load("bee-hive/court").Place(Root);
        LocalisedText.Place(set.Part("notice_text").Transform, "Hive_NoVisits", Palette.Ink, size: 0.052f, maxWidth: 0.5f);
        PlaceShoe();
        PlaceQueen(set);
        PlaceKnights(set);
    }

    void PlaceMusic()
    {
        Root.Object.Add(new BeeHive());
        Place(
            "Music",
            new BeeMusicController
            {
                _beeRegionData = Asset<VXTeleportRegionData>(Data.Name),
                _beeFloorData = Data,
                _normalTrack = WorkSong.Normal,
                _dizzyTrack = WorkSong.Dizzy,
                _listeners =
                {
                    SmokeStartEvent = HiveChannels.SmokeStart,
                    SmokeStopEvent = HiveChannels.SmokeStop,
                    IntroCompleteEvent = CabinBuilder.IntroComplete,
                },
            }
        );
    }

    /// <summary>
    /// Calls CharacterBuilder directly instead of BeeCast.Place, so the lids and the hover are
    /// added by hand below. The duck from an empty hand is left out; PlaceQueenRemarks gives her
    /// spoken answers to a reaching hand instead.
    /// </summary>
    void PlaceQueen(SceneObject set)
    {
        var place = set.Part("queen_place").Transform;
        // The foot is a model of its own. The attach point and the shoe's rail are both laid out
        // in its space, and its skinned renderer goes to the queen's animator wrapper.
        var foot = Model.Load("bee-hive/queen_foot").Place("queen_foot", set.Part("foot_place").Transform);
        var queen = CharacterBuilder.Place(
            CourtCast.Queen,
            place,
            new QueenBeeCharacter
            {
                _ShoeItemData = DozewellItems.Shoe,
                _BeeMedalData = DozewellItems.Medal,
                _QueenTPData = HivePlaces.Throne,
                _ShoeAttachPoint = PlaceFootPoint(foot.Transform),
                _ShoeSlider = PlaceShoeSlider(foot.Transform),
                _initialStateOverrides = [new(Levels.DozewellOvertime, (int)QueenBeeCharacter.State.ShoeStolen)],
            },
            new QueenBeeAnim { _Renderer = foot.GetInChildren<SkinnedRenderer>() },
            new QueenBeeAnimEvents()
        );
        queen._EyeCovers = BeeCast.FindLids(queen);
        BeeCast.AddHover(queen);
        // Holds the medal that the queen offers. Unlike the foot's point it doesn't start
        // activated, and what hangs on it isn't saved as attached there, which is why saving is
        // held back below while she presents the medal.
        queen.AddAttachPoint(
            CharacterBase.BodyPart.HandLeft,
            new ItemAttachPoint
            {
                _Data = DozewellItems.QueenHand,
                _mustBeActivated = true,
                _startAttachedObjectSelectable = false,
                _canAttachedObjectsSaveAttachState = false,
            }
        );
        queen.Saved();

        // Dividing by the chest's own scale cancels it for the children: at a scale of 2 the local
        // scale becomes 0.5, and the medal keeps its size.
        var chest = Place("Chest", queen.Object.Part("chest").Transform).Transform;
        (chest.LocalScale, chest.LocalRotation) = (Vector3.One / chest.Scale, Rotations.Euler(8, 214, 0));
        PlaceMedal(chest);

        // From the moment she presents the medal, saving is off until the player holds it; then it
        // is switched on and a save is requested. That way no save records the medal midway. A
        // state restored from a save doesn't start the sequence.
        var presented = Channel("Hive_MedalPresented");
        ChannelRelay.On(queen.OnStateUpdated).UnlessRestoring().Where(_ => queen.IsPresentingMedal).Raise(presented);
        Sequence("Medal", DisableSaving(), WaitFor(When("Hive_MedalTaken", Holding(DozewellItems.Medal))), EnableSaving(), RequestSave())
            .StartedBy(presented);
        PlaceQueenRemarks(queen);
    }

    /// <summary>The attach point in front of the queen's toes, where the shoe begins its way. It takes the shoe only from a hand.</summary>
    static ItemAttachPoint PlaceFootPoint(Transform foot)
    {
        var point = new SceneObject(DozewellItems.QueenFoot.Name, foot) { Transform = { LocalPosition = new Vector3(0, 0, SHOE_TRAVEL) } };
        // In the foot's space the sphere's centre lies at 0.42 - 0.05 = 0.37 along Z, so it
        // reaches from 0.17 to 0.57: around the toes and toward the player, but not back to the
        // heel.
        point.Add(
            new SphereCollider
            {
                Radius = 0.2f,
                Centre = new Vector3(0, 0.08f, -0.05f),
                IsTrigger = true,
            }
        );
        // Needs activation yet starts with it, so it is ready for the shoe from the beginning and
        // can still be switched off later.
        return point.Add(
            new ItemAttachPoint
            {
                _Data = DozewellItems.QueenFoot,
                _mustBeActivated = true,
                _startActivated = true,
                _canAttachedObjectsSaveAttachState = false,
            }
        );
    }

    /// <summary>
    /// Builds the shoe that is seen on the foot, separate from the loose one that PlaceShoe makes.
    /// The rail holds the fixed pose, the object on it slides, and the model hangs below that.
    /// </summary>
    QueenBeeShoeSlider PlaceShoeSlider(Transform foot)
    {
        // The shoe slides from the player to the heel.
        var rail = Place("Shoe rail").Transform;
        // The rail starts at the attach point and is turned half round, so that its positive Z
        // leads back to the foot. Position 0 of the slider is 0.42 before the foot, and 0.42 along
        // the rail is the foot's origin.
        rail.SetPose(foot.PointToWorld(new Vector3(0, 0, SHOE_TRAVEL)), foot.Rotation * Rotations.Euler(0, 180, 0));
        var shoe = Place("Shoe on her foot", rail);
        var worn = Model.Load(GOODS).Place("worn_shoe", shoe.Transform);
        // Undoes the rail's half turn, so the shoe faces the way the foot does while it slides
        // backwards.
        worn.Transform.LocalRotation = Rotations.Euler(0, 180, 0);
        worn.Add(
            new BoxCollider
            {
                Size = new Vector3(0.15f, 0.13f, 0.36f),
                Centre = new Vector3(0, 0.075f, 0.01f),
                Surface = "Plastic",
            }
        );
        // The stops are shares of the way, not metres: 0 is the shoe at the toes and 1 is the shoe
        // fully on.
        var slider = Controls.Configure(
            shoe,
            new AnchoredSlider
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Z, SHOE_TRAVEL),
                _SettleOptions = Controls.SettleAtShares(speed: 0.9f, Ease.InQuad, 0, 1),
            }
        );
        // The way along the foot is saved under its own key, apart from the loose shoe's
        // "Hive_Shoe". The two keys must stay different.
        SaveObject.Persist(shoe, "Hive_ShoeSlider", new SavableAnchoredObject());
        // The curve climbs from 1 to its peak of 11 at 0.6 and ends at 3, so at its end it remains
        // above its starting value.
        return shoe.Add(
            new QueenBeeShoeSlider
            {
                _InteractiveObject = slider,
                _Renderer = worn.GetInChildren<MeshRenderer>()!,
                _shoeBulgeCurve = Curve.Smooth((0, 1), (0.3f, 6), (0.6f, 11), (0.85f, 8), (1, 3)),
            }
        );
    }

    static void PlaceMedal(Transform chest)
    {
        // The medal's kind is the name of its item data, the same data that the queen's hand and
        // the wait for the player's grip refer to.
        var medal = LooseItems.Place(GOODS, "queen_medal", chest, mass: 0.15f, kind: DozewellItems.Medal.Name).OfMetal();
        medal.Object.Add(new BeeMedal());
        // Lists where the medal can be attached later: the queen's hand, where it is turned half
        // round, and the airlock's lock, which is final.
        medal.Fits(
            new AttachSettings
            {
                _AttachPoint = DozewellItems.QueenHand,
                _TransformData = new() { _rotation = new Vector3(0, 180, 0) },
            },
            new AttachSettings { _AttachPoint = DozewellItems.AirlockLock, _finalAttachPoint = true }
        );
        // It begins on her chest in a holder that can't be selected.
        medal.StartsOn(LooseItems.PlaceHolder(chest, DozewellItems.QueenChest, isSelectable: false), "Hive_Medal").OnlyByDay();
    }

    /// <summary>The queen's shoe, which starts on the gator's nose, a floor below.</summary>
    static void PlaceShoe()
    {
        // Without a locator the shoe has no place in this floor's model, so its position is worked
        // out from the swamp floor's origin, 1.3 to the side and 6.2 ahead.
        var shoe = LooseItems.Place(GOODS, "queen_shoe", locator: null, mass: 0.3f, kind: DozewellItems.Shoe.Name);
        shoe.Object.Transform.Position = OriginOf(Swamp.FloorData) + new Vector3(-1.3f, 0, 6.2f);
        // The shoe's possible stops on its way up: the gator's nose and hand, the coffee table and
        // the queen's foot. A place missing from this list has no settings for the shoe.
        var attachable = shoe.Fits(
            new AttachSettings { _AttachPoint = DozewellItems.GatorNose, _noReactionRoutine = true },
            new AttachSettings { _AttachPoint = DozewellItems.GatorHand },
            new AttachSettings { _AttachPoint = DozewellItems.CoffeeTable },
            new AttachSettings { _AttachPoint = DozewellItems.QueenFoot }
        );
        // Named by its data, not by an object, since the nose belongs to another floor's
        // character.
        attachable._OptionalStartingAttachPoint = new(DozewellItems.GatorNose);
        shoe.Object.Add(
            new BeeShoe
            {
                _AttachableItem = attachable,
                _GatorData = DozewellCast.Gator,
                _GatorTableAttachPoint = new(DozewellItems.CoffeeTable),
            }
        );
        SaveObject.Persist(shoe.Object, "Hive_Shoe", new SavableAttachable());
        shoe.OnlyByDay();
    }

    /// <summary>
    /// Lays the shared flight path first, then builds both knights, and wires their remarks last,
    /// since those need the finished pair.
    /// </summary>
    void PlaceKnights(SceneObject set)
    {
        // The knights find this path by its ID data, so the asset's name here has to equal the one
        // given as _FlyPathData below. The waypoints are its children, in the order of flight.
        var flight = Place("Knights' flight", new VXInstanceID { _Data = Asset<VXInstanceIDData>("Hive_KnightsFlight") }).Transform;
        foreach (var waypoint in (Vector3[])[new(0, 2.6f, 6.4f), new(1.8f, 5.4f, 7.4f), new(0.6f, 7.4f, 10.4f)])
            Place("Waypoint", flight).Transform.LocalPosition = waypoint;

        var knights = new KnightBeeCharacter[2];
        for (var i = 0; i < knights.Length; i++)
        {
            // Mirrors the pair. Index 0 is knight 1 with side 1, index 1 is knight 2 with side -1,
            // so the orbit tilts by 14 and 10 or by -14 and -10, and they turn at 190 or -190.
            var (number, side) = (i + 1, i == 0 ? 1 : -1);
            // Made before the knight, because the knight's initialiser needs the Trail. It waits
            // at the knight's place and is moved under the knight once that exists.
            var trail = Place(
                "Trail",
                set.Part($"knight_{number}_place").Transform,
                new Trail
                {
                    Width = 0.3f,
                    Lifetime = 0.22f,
                    ColorGradient = new(Color.Hex("#FFF0CC").WithAlpha(0.6f), Color.Hex("#FFC93F").WithAlpha(0)),
                }
            );
            // Only the first knight is given the attack event, so one charge of the pair isn't
            // announced twice.
            var knight = knights[i] = BeeCast.Place(
                CourtCast.Knight(number),
                set.Part($"knight_{number}_place").Transform,
                new KnightBeeCharacter
                {
                    _QueenTPData = HivePlaces.Throne,
                    _BeeKeeperData = DozewellCast.BeeKeeper,
                    _FlyPathData = Asset<VXInstanceIDData>("Hive_KnightsFlight"),
                    _TrailRenderer = trail.Get<Trail>()!,
                    _orbitRadius = 3.6f, // outside of the keeper's veil
                    _orbitPlaneRotation = new Vector3(14 * side, 0, 10 * side),
                    _sendAttackEvent = i == 0,
                    _attackEventData = i == 0 ? HiveChannels.KnightsAttack : null,
                    _MovementSettings = new(maxSpeed: 5.5f, maxTurnSpeed: 190 * side),
                },
                new KnightBeeAnim()
            );
            // The offset is set after the change of parent, so it counts from the knight: half a
            // metre up and a little behind.
            trail.Transform.SetParent(knight.Transform);
            trail.Transform.LocalPosition = new Vector3(0, 0.5f, -0.2f);
            knight._ShadowCaster = knight.Object.GetInChildren<BlobShadow>();
            knight.Saved();
        }

        PlaceKnightRemarks(set, knights);
    }

    /// <summary>The knights speak in unison, so one speaker serves both.</summary>
    void PlaceKnightRemarks(SceneObject set, KnightBeeCharacter[] knights)
    {
        // The bubble hangs beside the notice, under the same parent, but its position is given
        // from the hive's root.
        var bubble = Place("Bubble", set.Part("notice_text").Transform.Parent).Transform;
        // Between the spear that the knight holds upright in the smoke and the queen.
        bubble.Position = Root.PointToWorld(new Vector3(-0.6f, 1.92f, 9.3f));
        // Left of the knights' way past the player.
        var aside = Place("Knights' bubble during the attack").Transform;
        aside.LocalPosition = new Vector3(-1.7f, 1.65f, 8.5f);
        // The second knight is the speaker, so nearly all conditions below look at knights[1]. The
        // first one matters only for the sound of the charge and for what is done to him directly.
        var speaker = RemarkSpeaker.Place(knights[1], CourtCast.Knight(2), new Speaker(bubble) { Scale = 0.8f });
        var (noVisits, soft, attack) = (speaker.Answers("NoVisits"), speaker.Remarks("Soft"), speaker.Remarks("Attack", at: aside));
        var keeperAway = speaker.Remarks("KeeperAway");
        // Picks the remark when it is called, not when it is wired, so a delayed call still fits
        // the moment. Smoke comes first: a knight who is high gives the soft remark even if the
        // keeper is away as well.
        var barred = () =>
        {
            var remark =
                knights[1].IsHigh ? soft
                : HasOttoAnotherJob() ? keeperAway
                : noVisits;
            remark();
        };
        // The guard is checked after the delay, so a knight who has left his post within those 0.8
        // seconds says nothing.
        ChannelRelay
            .On(Point(HivePlaces.Hall).OnPointEntered)
            .After(0.8f)
            .Where(_ => knights[1].IsGuarding)
            .Call(barred)
            .Under(knights[1].Object);
        // Answers already when the throne's point gets the player's focus, before anyone has moved
        // there.
        ChannelRelay
            .On(Point(HivePlaces.Throne).OnPointFocusChanged)
            .Is(true)
            .Where(_ => knights[1].IsGuarding)
            .Call(_ => barred())
            .Under(knights[1].Object);
        var smoked = speaker.Remarks("Smoked");
        foreach (var knight in knights)
        {
            // Both knights share the one remark, but each hands over his own head and his own
            // smoke state.
            AnswerSmoke(knight.Transform, smoked, () => knight.IsHigh);
            // The queen speaks up herself for a shoe.
            ReachWatcher
                .Place($"Hive_{knight.Object.Name}Tried", knight.PlaceInHead("Knight's head"), size: 0.3f)
                .Where(item => knight.IsGuarding && item?.Data != DozewellItems.Shoe)
                .Call(_ => barred())
                .Under(knight.Object);
        }

        // The bubble for the attack stands aside. The line starts half a second after the smoker
        // clogs and is cut off 1.8 seconds after the attack event.
        ChannelRelay.On(HiveChannels.SmokerClogged).After(0.5f).Call(attack).Under(knights[1].Object);
        // By then they are behind the wall, and the keeper answers.
        ChannelRelay.On(HiveChannels.KnightsAttack).After(1.8f).Call(speaker.Stop).Under(knights[1].Object);
        var chili = speaker.Remarks("Chili");
        // Here the place and the guard are checked when the pepper is eaten, before the delay.
        // Whether he is high is looked up after it, when the remark is chosen.
        ChannelRelay
            .On(DozewellChannels.PepperEaten)
            .Where(_ => knights[1].IsGuarding && VXTeleportManager.GetCurrentPoint() == Point(HivePlaces.Hall))
            .After(0.8f)
            .Call(() => (knights[1].IsHigh ? soft : chili)())
            .Under(knights[1].Object);
        ChannelRelay
            .On(HiveChannels.KnightsAttack)
            .Call(() => VXAudioManager.PlaySound3DFollowTransform("BeeKnight_Charge", knights[0].Transform));

        // True if either of the two characters is present and visible. One that isn't found counts
        // as absent, since null doesn't match the pattern.
        static bool HasOttoAnotherJob() =>
            Array.Exists([DozewellCast.Fisherman, DozewellCast.Astronaut], static person =>
                CharacterManager.GetCharacter(person) is { IsVisible: true }
            );
    }

    /// <summary>
    /// Wires what the queen says to her state, the player's place and what the hand holds. Before
    /// the shoe is on, the conditions split the cases: wish without a shoe in sight, and the shoe
    /// remark with one.
    /// </summary>
    void PlaceQueenRemarks(QueenBeeCharacter queen)
    {
        var bubble = Place("Bubble").Transform;
        bubble.LocalPosition = new Vector3(0.95f, 2.15f, 10.7f);
        // Whoever stands before her looks down at her foot. The other hand gives the medal.
        var besideHand = Place("Bubble beside the queen's hand").Transform;
        besideHand.LocalPosition = new Vector3(-1.35f, 1.48f, 10.15f);
        // Her head is so large that its middle, seen from above, is behind her eyes.
        var lips = Place("Queen's lips", queen.Object.Part("mouth").Transform).Transform;
        lips.Position += new Vector3(0, -0.08f, -0.36f);
        // Her bubble normally floats beside her head. For a player at the throne the speaker is
        // given the place beside her hand instead.
        var speaker = RemarkSpeaker.Place(
            queen,
            CourtCast.Queen,
            new Speaker(bubble) { Mouth = lips, Elsewhere = [new(HivePlaces.Throne, besideHand)] }
        );
        var wish = speaker.Remarks("Wish");
        // From the hall, past the knights, the queen sees the shoe too.
        var isShown = When("Hive_ShoeShown", Holding(DozewellItems.Shoe), PlayerAt(HivePlaces.Hall));
        // The long delay leaves room for the knights, who speak 0.8 seconds after the same event.
        // If the shoe is on show by then, the wish is skipped, as the shoe has its own remark
        // below.
        ChannelRelay
            .On(Point(HivePlaces.Hall).OnPointEntered)
            .After(5.5f)
            .Where(_ => queen.CurrentState == QueenBeeCharacter.State.NoShoe && !isShown.AllConditionsMet)
            .Call(wish)
            .Under(queen.Object);
        // With the shoe already near her the wish stays out, and the next relay but one speaks
        // instead.
        ChannelRelay
            .On(Point(HivePlaces.Throne).OnPointEntered)
            .After(1)
            .Where(_ => queen.CurrentState == QueenBeeCharacter.State.NoShoe && !queen.IsPlayerNearbyWithShoe)
            .Call(wish)
            .Under(queen.Object);

        var (shoe, medal, robbed) = (speaker.Remarks("Shoe"), speaker.Remarks("Medal"), speaker.Remarks("Robbed"));
        // Two ways lead to this remark: the shoe comes near her, as here, or it is held up in the
        // hall, as in the relay below.
        ChannelRelay
            .On(queen.OnPlayerNearbyWithShoeUpdated)
            .Is(true)
            .Where(_ => queen.CurrentState == QueenBeeCharacter.State.NoShoe)
            .Call(_ => shoe())
            .Under(queen.Object);
        // The state is read after the delay, so if she has left NoShoe within 0.8 seconds, this
        // stays silent.
        ChannelRelay
            .On(isShown.OnConditionsUpdated)
            .Is(true)
            .After(0.8f)
            .Where(_ => queen.CurrentState == QueenBeeCharacter.State.NoShoe)
            .Call(_ => shoe())
            .Under(queen.Object);
        // The opposite order to the shoe remarks: the presenting is checked at the change of
        // state, and the line follows 1.2 seconds later without another check.
        ChannelRelay
            .On(queen.OnStateUpdated)
            .UnlessRestoring()
            .Where(_ => queen.IsPresentingMedal)
            .After(1.2f)
            .Call(_ => medal())
            .Under(queen.Object);
        var (notShoe, shod, further) = (speaker.Remarks("NotAShoe"), speaker.Remarks("Shod"), PlaceHalfWornRemark(queen, speaker));
        // An empty hand at the foot gets the wish, any other item the remark that it isn't a shoe.
        // The shoe itself is left out, since the attach point there handles it. A null item passes
        // the first test, because its data is null and so differs from the shoe's.
        ReachWatcher
            .Place("Hive_FootTried", queen._ShoeAttachPoint.Transform, size: 0.25f)
            .Where(item =>
                item?.Data != DozewellItems.Shoe
                && queen.CurrentState == QueenBeeCharacter.State.NoShoe
                && VXTeleportManager.GetCurrentPoint() == Point(HivePlaces.Throne)
            )
            .Call(item => (item is null ? wish : notShoe)())
            .Under(queen.Object);
        // The last case takes every state not named above it, so a state added to the enum would
        // be answered with "Shod" until it gets its own line.
        ReachWatcher
            .Place("Hive_QueenTried", queen.PlaceInHead("Queen's face"), size: 0.35f)
            .Where(item => item?.Data != DozewellItems.Shoe)
            .Call(_ =>
                (
                    queen.CurrentState switch
                    {
                        QueenBeeCharacter.State.NoShoe => wish,
                        QueenBeeCharacter.State.PartialShoe => further,
                        QueenBeeCharacter.State.ShoeStolen => robbed,
                        _ => shod,
                    }
                )()
            )
            .Under(queen.Object);
        // Speaks only when the state changes during play. Loading a save with the shoe already
        // stolen is silent, and a hand at her face still gets the remark from the watcher above.
        ChannelRelay
            .On(queen.OnStateUpdated)
            .UnlessRestoring()
            .Is((int)QueenBeeCharacter.State.ShoeStolen)
            .Call(_ => robbed())
            .Under(queen.Object);
    }

    /// <summary>While the shoe only hangs on her toes, the queen keeps telling the player before her that it has to go further.</summary>
    /// <returns>Says so at once.</returns>
    Action PlaceHalfWornRemark(QueenBeeCharacter queen, RemarkSpeaker speaker)
    {
        // Also the delay before the first reminder.
        const float PAUSE = 12; // seconds
        var further = speaker.Remarks("Further", reason: IsHalfWorn);
        ChannelRelay
            .On(queen.OnStateUpdated)
            .UnlessRestoring()
            .Is((int)QueenBeeCharacter.State.PartialShoe)
            .After(1.5f)
            .Call(_ => further())
            .Under(queen.Object);
        ChannelRelay.On(Point(HivePlaces.Throne).OnPointEntered).After(1).Call(Remind).Under(queen.Object);
        // This timer isn't started by the state. It runs all along and Remind filters it, so a
        // reminder may come at any point within 12 seconds after the shoe is put on her toes.
        speaker.CallEvery(Remind, PAUSE, initialDelay: PAUSE);
        return further;

        bool IsHalfWorn() => queen.CurrentState == QueenBeeCharacter.State.PartialShoe;

        // Both conditions are read at each call, so the reminders end by themselves when the shoe
        // goes further or the player leaves the throne.
        void Remind()
        {
            if (IsHalfWorn() && VXTeleportManager.GetCurrentPoint() == Point(HivePlaces.Throne))
                further();
        }
    }
}
