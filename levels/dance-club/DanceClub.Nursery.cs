// The night nursery. The creature Jammies sleeps under the hood of one cot, and comes out for warm milk.
internal sealed partial class DanceClub
{
    const string NURSERY = "dance-club/nursery";

    /// <summary>
    /// Position and yaw in degrees, local to the parent "Cots". These are nearly the spots of the
    /// first three dancers, -1.9 and 6.3 against -1.75 and 6.25 for the first, so cots and dancers
    /// must not be shown in the same shift.
    /// </summary>
    static readonly (Vector3 Position, float Yaw)[] _cots =
    [
        (new(-1.9f, 0, 6.3f), 70),
        (new(1.5f, 0, 7.7f), -25),
        (new(-2.2f, 0, 4.95f), 105),
    ];

    /// <summary>What the fountain runs with at night.</summary>
    static LiquidData NightLiquids =>
        Asset("Night liquids", static name => new LiquidData
        {
            Name = name,
            _Settings =
            [
                new(LiquidData.Type.None, Color.CLEAR, _driesOverTime: true),
                new(LiquidData.Type.Butter, Color.Hex("#FFF3DC"), _driesOverTime: true),
            ],
        });

    /// <summary>
    /// Places the night's furnishing. What is placed here is limited to overtime, piece by piece or
    /// through a parent, so a new piece needs OnlyInOvertime too, or it would stand among the
    /// dancers by day.
    /// </summary>
    void PlaceNursery()
    {
        PlaceSpeedKnob();
        var cots = Place("Cots").OnlyInOvertime();
        foreach (var (position, yaw) in _cots)
        {
            var place = Place("Cot", cots.Transform).Transform;
            (place.LocalPosition, place.LocalRotation) = (position, Rotations.Euler(0, yaw, 0));
            Model.Load(NURSERY).Place("cot", place);
        }

        // The renderers are gathered at this moment, so the group has to come after the loop. A
        // cot placed later would be left out.
        cots.Add(new SimpleMeshCombineGroup { _objectsToCombine = cots.GetAllInChildren<MeshRenderer>() });

        var mobile = Place("Mobile");
        // Hangs 0.42 below the mirror ball, and follows if the ball is moved in the model.
        mobile.Transform.LocalPosition = Part("mirror_ball").Transform.LocalPosition - 0.42f * Vector3.UnitY;
        var figures = Model.Load(NURSERY).Place("mobile", mobile.Transform);
        // The spinner sits on the figures and not on their parent, so the parent keeps the place
        // set above. One loop is a full turn about Y.
        figures.Add(
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new(0, -360, 0),
                _loopTimeOrSpeed = 30,
            }
        );
        mobile.OnlyInOvertime();

        var lights = Model.Load(NURSERY).Place("night_lights", Root).OnlyInOvertime();
        // Halfway between the second and third bottle, so the lights shift by half of what either
        // locator is moved.
        lights.Transform.SetPose((Locator("bottle_2").Position + Locator("bottle_3").Position) / 2, Rotations.Euler(0, -90, 0));

        // Whoever stands at the cot would see it through the lamp's beam.
        var beam = Model.Load(NURSERY).Place("lamplight", Root).OnlyInOvertime();
        // The renderer is taken without a check for null, so the model's root must carry one.
        HideAt([ClubPlaces.Fog], [beam.Get<MeshRenderer>()!], []);
        var garland = Model.Load(NURSERY).Place("garland", Root).OnlyInOvertime();
        garland.Transform.SetLocalPose(new Vector3(2.94f, 1.53f, 6.5f), Rotations.Euler(0, -90, 0));

        Model.Load(NURSERY).Place("night_view", Root).OnlyInOvertime();

        PlaceNappyPin();
        PlaceHoodedCot();
    }

    /// <summary>The record player's speed is chosen with the very knob that the time capsule lacks.</summary>
    void PlaceSpeedKnob()
    {
        LooseItems.PlaceHolder(Locator("lid_place"), AnnexItems.RecordPlayerLid);
        var label = Place("Speed").OnlyInOvertime().Transform;
        // Sits 0.068 from the lid's place along its own negative Z, and is turned like the eject
        // button's text so that both read the same way.
        label.SetPose(Locator("lid_place").PointToWorld(new Vector3(0, 0, -0.068f)), Locator("eject_text").Rotation);
        LocalisedText.Place(label, "Club_Speed", Palette.Cream, size: 0.036f, maxWidth: 0.2f);
    }

    void PlaceNappyPin()
    {
        var pin = LooseItems.Place(NURSERY, "nappy_pin", Locator("key_place"), mass: 0.05f).OfMetal();
        pin.AddPoint(StabAction.EventType.Both);
        pin.StartsOn(Locator("key_place"), "Club_NappyPin").OnlyInOvertime();
    }

    /// <summary>
    /// Places the cot, its bottle and the sleeping creature, and ties them together by one flag on
    /// the channel Club_JammiesAwake. PlaceSleeper plays the flag forward once the milk is right.
    /// The relays here then open the hood, let the creature be taken and have the bottle drunk. The
    /// holder comes first because the bottle starts on it, and the bottle before the relays that
    /// use it.
    /// </summary>
    void PlaceHoodedCot()
    {
        var cot = Model.Load(NURSERY).Place("hooded_cot", Locator("cot_place"));
        var holder = AttachRing.Place(cot.Part("cot_holder").Transform, "Club_CotHolder", cot.Part("cot_ring").Transform, radius: 0.1f);
        var bottle = PlaceBottle(holder);
        PlaceBottleStand(bottle);

        // Tilts the hood by 26 degrees about X. No way back is set up, as nothing here closes it
        // again.
        var hood = new RotatorTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.X, -26),
            _ForwardMoveSettings =
            {
                _moveTime = 0.9f,
                _easeType = Ease.InOutBack,
                _triggerSound = "Cot_Hood_Open",
            },
        };
        cot.Part("cot_hood").Add(hood);
        var jammies = CreatureBuilder.Place(Creatures.Jammies, cot.Part("cot_bed").Transform, new NightcapZedAveve());
        // It can't be picked up in its sleep; the relay on awake below lifts this.
        jammies.Item.InteractiveObject.startCanBeSelected = false;
        jammies.StartingOn(LooseItems.PlaceSeat(cot.Part("cot_bed").Transform, AttachPointKind("Club_Cot")));

        var (awake, wish) = (Channel("Club_JammiesAwake"), cot.Part("hood_card").Transform);
        var flag = Flag.Place(awake).OnlyInOvertime();
        // These steps also run when a save is restored, so a creature that was awake is found with
        // its hood open, its card gone and itself free to be taken.
        ChannelRelay
            .On(awake)
            .Call(() => hood.PlayForward())
            .Call(() => Tween.Scale(wish, Vector3.Zero, 0.5f).Ease(Ease.InQuad))
            .Call(() => jammies.Item.InteractiveObject.SetCanBeSelected(true))
            .Under(cot);
        // Drinking is left out on restoring, unlike the steps above, or each load would have the
        // bottle drunk again.
        ChannelRelay.On(awake).UnlessRestoring().Call(bottle.BeDrunk).Under(cot);
        // The creature is revealed when the bottle has run empty and not at waking, so the
        // drinking is seen first.
        ChannelRelay.On(bottle.OnEmptied).Call(() => jammies.Reveal(revealer: null)).Under(cot);
        PlaceSleeper(cot, holder, bottle, flag);

        // The floor would start it by day, too.
        if (Shifts.IsOvertime)
        {
            // The snore is made within the condition, and so is the relay that silences it on
            // waking, since by day there is no source to switch off.
            var snore = new AmbianceSource
            {
                _audioClipName = "Cot_Snore_Loop",
                _activePoints = [ClubPlaces.Floor, ClubPlaces.Deck, ClubPlaces.Fog],
            };
            cot.Part("cot_snore").Add(snore);
            ChannelRelay.On(awake).Call(() => snore.Enabled = false).Under(cot);
        }
        cot.OnlyInOvertime();
    }

    /// <summary>A bottle that is set down at the edge of the stand slides right under the stream, beside which it would stay empty.</summary>
    void PlaceBottleStand(NightBottle bottle)
    {
        // Serves as both the wait and the slide: a bottle let go at 0 seconds starts to move at
        // 0.25 and arrives at 0.5.
        const float SLIDE_TIME = 0.25f; // seconds
        var stand = Model.Load(NURSERY).Place("bottle_stand", Locator("stand_place")).OnlyInOvertime();
        var top = stand.Part("bottle_stand_top").Transform;
        var area = new SceneObject("Bottle's place", top).Add(new SphereCollider { Radius = 0.09f, IsTrigger = true });
        // True while the bottle is within 0.09 of the stand's top and no hand holds it. Without
        // the second half, the slide would pull at a bottle still being held.
        var stands = When("Club_BottleOnStand", ItemIn(area, AnnexItems.NightBottle), Not(Holding(AnnexItems.NightBottle)));
        // While checks the condition again after the wait, so a bottle snatched up in that time
        // isn't moved.
        ChannelRelay
            .On(stands.OnConditionsUpdated)
            .Is(true)
            .After(SLIDE_TIME)
            .While(stands)
            .Call(() => Tween.Position(bottle.Transform, top.Position, SLIDE_TIME))
            .Under(stand);
    }

    /// <summary>
    /// The bottle starts on the cot's holder, which is why the holder's own data serves both as
    /// what it fits and as its starting point.
    /// </summary>
    NightBottle PlaceBottle(ItemAttachPoint holder)
    {
        var item = LooseItems.Place(NURSERY, AnnexItems.NightBottle.Name, holder.Transform, mass: 0.2f);
        item.Fits(new AttachSettings { _AttachPoint = holder.Data })._OptionalStartingAttachPoint = new(holder.Data);
        // The initialiser adds the fillable, cookable and value tracker to the item before
        // NightBottle itself is added, so the bottle finds them there from the start.
        var bottle = item.Object.Add(
            new NightBottle
            {
                _Fillable = item.Object.Add(new FillableProperty()),
                _Cookable = item.Object.Add(new CookableProperty { _cookSpeed = 0.5f }),
                _Liquid = item.Object.Part("night_bottle_liquid").Get<Renderer>()!,
                _Steam = Steam().PlaceUnder(item.Object.Part("night_bottle_steam").Transform),
                _Values = item.Object.Add(new ValueTracker()),
            }
        );
        // A hand that waits to take it would hide how full it is.
        item.Object.Add(new ReadableHandle());
        // Comes after the ValueTracker was added above, which SavableValueTracker goes with.
        SaveObject.Persist(item.Object, "Club_NightBottle", new SavableAttachable(), new SavableValueTracker());
        item.OnlyInOvertime();
        return bottle;
    }

    /// <summary>
    /// Each call gives a new system. The negative gravity lets the puffs rise. They start at 0.3 of
    /// their size, are largest at half their life, 0.65 seconds, and shrink to nothing by 1.3, so
    /// none pops out of sight.
    /// </summary>
    static ParticleSystem Steam() =>
        new()
        {
            Look = ParticleLook.Cloud,
            Rate = 9,
            Emitter = { Shape = EmitterShape.Sphere, Radius = 0.012f },
            Lifetime = 1.3f,
            Speed = 0.07f,
            Gravity = -0.02f,
            Size = new(0.03f, 0.055f),
            SizeOverLife = Curve.Smooth((0, 0.3f), (0.5f, 1), (1, 0)),
            Palette = [Color.Hex("#FFFFFF"), Color.Hex("#E8E4FF")],
        };

    /// <summary>
    /// The sleeper wakes up for warm milk that is held out, left in the cot or put into its holder. Whatever else it is gets a raspberry.
    /// The sleeper mumbles what is wrong with it, and the picture on the hood shows the same.
    /// </summary>
    void PlaceSleeper(SceneObject cot, ItemAttachPoint holder, NightBottle bottle, ToggleTriggeredObject awake)
    {
        // The mouth is where the snore comes from, and the watcher, the bubble and the raspberry
        // are all placed by it.
        var (full, steam, mouth) = (AddBlink("hood_full"), AddBlink("hood_steam"), cot.Part("cot_snore").Transform);
        var bubble = new SceneObject("Bubble", mouth) { Transform = { LocalPosition = new Vector3(0, 0.75f, 0) } }.Transform;
        var sleeper = RemarkSpeaker.Place(
            bubble.Object,
            "SleepingDuvuv",
            new Speaker(bubble)
            {
                Mouth = mouth,
                Scale = 0.7f,
                Tail = TextBoxLine.AnchorPosition.BottomCenter,
            }
        );
        var (sayEmpty, sayCold) = (sleeper.Remarks("Empty"), sleeper.Remarks("Cold"));
        var (sayHungry, sayNoMilk) = (sleeper.Remarks("Touched"), sleeper.Remarks("NoMilk"));
        ReachWatcher
            .Place("Club_SleeperTried", mouth, size: 0.3f)
            .Where(_ => IsAsleep())
            .Call(item =>
            {
                // No item means an empty hand, which gets words but no raspberry and no picture.
                if (item is null)
                    sayHungry();
                else if (item.Data == AnnexItems.NightBottle)
                    TasteMilk();
                else
                    Refuse(full, sayNoMilk);
            })
            .Under(cot);
        // The bottle starts in this holder, so a restored save would otherwise count as an offer
        // and be answered on arrival.
        ChannelRelay.On(holder.OnItemReactionComplete).UnlessRestoring().Where(_ => IsAsleep()).Call(_ => TasteMilk()).Under(cot);

        // A bottle that is only carried past, or there on arrival, isn't meant yet.
        var bed = new SphereCollider
        {
            Radius = 0.28f,
            Centre = 0.1f * Vector3.UnitY,
            IsTrigger = true,
        };
        Place("Bed's reach", cot.Part("cot_bed").Transform, bed);
        // The bed's sphere reaches from 0.18 below the bed's origin to 0.38 above it. The
        // condition turns true when the bottle is let go inside it, so a bottle lifted and set
        // down again is tasted anew.
        var isLeftInCot = When("Club_MilkInCot", ItemIn(bed, AnnexItems.NightBottle), Not(Holding(AnnexItems.NightBottle)));
        ChannelRelay.On(isLeftInCot.OnConditionsUpdated).Is(true).Where(_ => IsAsleep()).Call(TasteMilk).Under(cot);
        // Or it would hide who has emptied it.
        ChannelRelay.On(bottle.OnEmptied).While(isLeftInCot).Call(() => PutBack(bottle.Object.Get<AttachableItem>()!)).Under(cot);

        // Reverse is the flag's state before it is played forward, so the flag itself is the
        // record of sleep and no second variable can disagree with it.
        bool IsAsleep() => awake.CurrentStateIndex == (int)TriggeredObjectBase.State.Reverse;

        // Fullness is judged before warmth. A full cold bottle blinks the steam; one that isn't
        // quite full blinks the full bottle and counts as empty, even if it is warm.
        void TasteMilk()
        {
            if (bottle.IsFull && bottle.IsWarm)
                awake.PlayForward();
            else if (bottle.IsFull)
                Refuse(steam, sayCold);
            else
                Refuse(full, sayEmpty);
        }

        void PutBack(AttachableItem item)
        {
            // The puff must come before the attaching, while the item's position is still the one
            // in the bed.
            ItemEffects.Spawn(ItemEffects.Poof, item.Transform.Position);
            item.SetCanAttachTrue();
            item.ForceAttach(holder);
        }

        // The picture to blink is what the milk lacks, and the complaint says the same in words.
        void Refuse(PunchTriggeredObject picture, Action complaint)
        {
            VXAudioManager.PlaySound3DAtTransform("Cot_Raspberry", mouth);
            picture.PlayForward();
            complaint();
        }

        // Gives a picture on the hood a swell in scale that shakes out over 1.6 seconds. It can be
        // interrupted, so a second refusal within that time blinks again.
        PunchTriggeredObject AddBlink(string picture)
        {
            var blink = new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Scale,
                _punchAmount = new Vector3(0.45f),
                _duration = 1.6f,
                _vibrato = 8,
                _canBeInterrupted = true,
            };
            return cot.Part(picture).Add(blink);
        }
    }
}
