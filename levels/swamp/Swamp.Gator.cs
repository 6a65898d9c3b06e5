// The gator, his shoe, and his sitting room on the bottom of the pond.
internal sealed partial class Swamp
{
    /// <summary>
    /// Names the den's model and also picks the lettering for the signs on it, so both calls in
    /// PlaceGator have to use the same value.
    /// </summary>
    const string DEN = "swamp/den";

    /// <summary>
    /// All in the level's own coordinates. His home lies on the dry bottom at Y = -2.4, his rock is
    /// level with high water at -0.35, and the top of the stump stands 0.41 above that.
    /// </summary>
    static readonly Vector3 _gatorHome = new(-4.6f, BOTTOM, 11),
        _stumpTop = new(-2.2f, 0.06f, 6.4f),
        _gatorRock = new(-3, HIGH_WATER, 7.15f);

    /// <summary>
    /// Empty until PlaceGator fills it, so whoever goes through the lights before then finds none
    /// instead of null.
    /// </summary>
    Light[] _denLights = [];

    /// <summary>
    /// The order matters. The den comes first because lights, furniture, shade and table hang on
    /// its parts; both creatures come before the gator, whose revealers are made from them; his
    /// attach points, signs, effects and lines come last because they need him.
    /// </summary>
    void PlaceGator()
    {
        var den = Model.Load(DEN).Place(Root);
        SignLettering.Write(den, DEN, nameof(Swamp));
        var lamp = new Light
        {
            Color = Color.Hex("#FFD098"),
            Intensity = 1.9f,
            Range = 3.5f,
        };
        var fire = new Light
        {
            Color = Color.Hex("#FFB870"),
            Intensity = 2,
            Range = 2.8f,
        };
        _denLights = [den.Part("lamp_light").Add(lamp), den.Part("fire_light").Add(fire)];
        AnswerAtFurniture(den);
        ShadeUnderBoat(den);
        // What lies on the table can't be taken at first. The gator knows this place by the same
        // CoffeeTable data and puts his shoe here once the boat pins him.
        var table = LooseItems.PlaceHolder(den.Part("table_seat").Transform, DozewellItems.CoffeeTable, isSelectable: false);

        // An empty parent, made early because the gator takes it when he is built, while the
        // checker that goes under it needs his nose and can be made only afterwards.
        var conditions = new SceneObject("While the gator swims");
        var soggy = PlaceSoggy();
        var loafer = PlaceLoafer();
        // He listens for hands that reach for the shoe and for things that hit the water, and
        // tells others when he is pinned or steals the shoe. His animation's events raise the
        // channels for splashes, mud and the flicked creature, to which the effects, the lines and
        // the creature on the stump respond. In overtime he starts out sulking.
        var gator = CharacterBuilder.Place(
            GatorGraph.Row,
            Mark("Gator's home", _gatorHome),
            new GatorCharacter
            {
                _SwampFloorData = Data,
                _CoffeeTableAttachPointData = DozewellItems.CoffeeTable,
                _ShoeItemData = DozewellItems.Shoe,
                _PlayerShoeInteractionConditions = conditions,
                _swampBottomPointData = SwampPlaces.Bed,
                _QueenBeeData = DozewellCast.Queen,
                _SwampWaterID = WaterID,
                _BreadChipDuvuvRevealer = soggy.RevealedBy(channel: null),
                _ShoeDuvuvRevealer = loafer.RevealedBy(channel: null),
                _BreadChipDuvuvAcceptedItems = [DozewellItems.Chip],
                _initialStateOverrides = [new(Levels.DozewellOvertime, (int)GatorCharacter.State.Sulking)],
                _Listeners = { OnPlayerReachingForShoe = GatorChannels.PlayerReachingForShoe, OnItemHitWater = SwampChannels.ItemHitWater },
                _Delegates = { OnPinnedByBoatUpdated = GatorChannels.PinnedByBoat, OnStealShoe = GatorChannels.ShoeStolen },
            },
            new GatorAnim(),
            new GatorAnimEvents
            {
                _Delegates =
                {
                    OnLaunchDuvuv = GatorChannels.CreatureFlicked,
                    OnUpperWaterEnter = GatorChannels.SplashIn,
                    OnUpperWaterExit = GatorChannels.SplashOut,
                    OnLowerWaterEnter = GatorChannels.MudIn,
                    OnLowerWaterExit = GatorChannels.MudOut,
                },
            }
        );
        // Has to follow the gator's placing and come before the checker below, which looks at the
        // nose.
        var nose = AddGatorPoints(gator, loafer);
        gator.Saved("Swamp_Gator");

        // Met when the player stands on the pier and looks at the gator's nose, and then only
        // once. It raises the channel that the gator listens to for a hand reaching for his shoe.
        // Hanging it under the conditions object ties it to what the gator was given above.
        When("Gator_PlayerSeesShoe", PlayerAt(SwampPlaces.Pier), LookingAt(nose.Transform, 10))
            .Once()
            .Raises(GatorChannels.PlayerReachingForShoe)
            .Transform.SetParent(conditions.Transform);
        // Bait that calls the boat also makes the gator dive with his shoe.
        ChannelRelay
            .On(FishingLocations.OnFishingLocationDetermined)
            .Where(_ => gator.CurrentState == GatorCharacter.State.Swimming)
            .Raise(GatorChannels.PlayerReachingForShoe, true);

        // The shoe goes to the table only if he is lounging at the moment the boat pins him. Being
        // pinned in another state moves nothing here.
        ChannelRelay
            .On(GatorChannels.PinnedByBoat)
            .Is(true)
            .Where(_ => gator.CurrentState == GatorCharacter.State.Lounging)
            .Call(gator.MoveShoeToCoffeeTable);
        // Restoring sets states without replaying the events that led to them, so what depends on
        // them is worked out again here.
        ChannelRelay
            .On(LevelRestorer.Restored)
            .Call(() =>
            {
                // While a level is restored, items are deaf to what their points say of this.
                nose.SetAttachedObjectsSelectable(false);
                // The same rule as in play: the table's contents can be taken only while the boat
                // pins him.
                table.SetAttachedObjectsSelectable(gator.IsPinnedByBoat);
                gator.Anim.SetHasShoeBack(gator.HasShoeBack);
                // Comes last, so that whatever it sets off finds nose, table and animation already
                // in agreement with the restored state.
                gator.OnElevatorArrivedInSwamp();
            });

        LetStumpAnswer();
        PlaceGatorSigns(den, gator);
        PlaceGatorEffects(den, gator);
        PlaceGatorLines(gator, soggy);
    }

    /// <summary>At low tide, a boat over the chimney comes to lie on the sofa, and takes its light.</summary>
    static void ShadeUnderBoat(SceneObject den)
    {
        var (sofa, shade) = (den.Part("sofa").Get<Renderer>()!, den.Part("boat_shade"));
        // Off until one of the three events below has Update look at water and boat.
        shade.ActiveSelf = false;
        // Update takes no notice of the level that the channel carries and asks the water itself.
        // The frame in between lets the others who listen to the tide go first.
        ChannelRelay.On(SwampChannels.Tide).AfterFrames(1).Call(_ => Update());
        ChannelRelay.On(FishingBoat.OnArrivedAtDestination).Call(Update);
        ChannelRelay.On(LevelRestorer.Restored).Call(Update);

        // Works out everything afresh from water and boat, so it may run at any time and as often
        // as it likes, in whatever order tide and boat change.
        void Update()
        {
            // Without a water object the pattern doesn't match, which counts as not dry and keeps
            // the shade off.
            var isDry = VXInstanceIDManager.GetComponentOnObject<SwampWater>(WaterID) is { IsHigh: false };
            // Both must hold. With low water and the boat elsewhere, isDry is true but the state
            // differs, so the shade stays off and the sofa white. A missing boat gives null, which
            // never equals AT_CHIMNEY.
            shade.ActiveSelf = isDry && VXInstanceIDManager.GetComponentOnObject<FishingBoat>(BoatID)?.CurrentStateIndex == AT_CHIMNEY;
            sofa.Color = shade.ActiveSelf ? Color.Hex("#9A82A8") : Color.WHITE;
        }
    }

    /// <summary>
    /// The lamp is a part of its own and can wobble. Fire and sofa are answered for by marks set at
    /// their places, which give watcher, particles and sound one common position.
    /// </summary>
    void AnswerAtFurniture(SceneObject den)
    {
        const float RANGE = 5; // metres
        ReachAnswer.PlaceWobble(den.Part("den_lamp"), size: 0.25f, "Collide_Metal_Light", new Vector3(7, 0, 7), RANGE, extent: 0.6f);
        var hearth = Mark("Hearth", new Vector3(-3.37f, BOTTOM + 0.35f, 12.1f));
        ReachWatcher
            .Place("Fire tried", hearth, size: 0.4f, RANGE)
            .Call(_ => ItemEffects.Spawn(ItemEffects.Crumbs, hearth.Position, Color.Hex("#FFC94F"), scale: 5))
            .Call(_ => VXAudioManager.PlaySound3DAtTransform("Fire_Catch", hearth));
        // A tenth of a metre from the gator's home in X and level with it in Z, so this is the
        // sofa he lies on.
        var sofa = Mark("Sofa", new Vector3(-4.7f, BOTTOM + 0.45f, 11));
        ReachWatcher
            .Place("Sofa tried", sofa, size: 0.6f, RANGE)
            .Call(_ => ItemEffects.Spawn(ItemEffects.Dust, sofa.Position, scale: 6))
            .Call(_ => VXAudioManager.PlaySound3DAtTransform("Collide_Cushion", sofa));
    }

    /// <summary>Adds the attach points of the gator's nose and hands. Returns the nose's.</summary>
    static ItemAttachPoint AddGatorPoints(GatorCharacter gator, GatorShoeZedAveve loafer)
    {
        // The hand for the shoe: its transform becomes the gator's _handShoeAttachPoint below.
        // What it holds doesn't save that it is attached here.
        var right = gator.AddAttachPoint(
            CharacterBase.BodyPart.HandRight,
            new ItemAttachPoint
            {
                _Data = DozewellItems.GatorHand,
                _mustBeActivated = true,
                _canAttachedObjectsSaveAttachState = false,
            }
        );
        gator._handShoeAttachPoint = right.Transform;
        var left = gator.AddAttachPoint(
            CharacterBase.BodyPart.HandLeft,
            new ItemAttachPoint
            {
                _Data = AttachPointKind("GatorHandLeft"),
                _mustBeActivated = true,
                _canAttachedObjectsSaveAttachState = false,
            }
        );
        // Lets the creature from under the rock be held in the left hand, which has a kind of its
        // own so that shoe and creature don't compete for one point.
        loafer.Item.Fits(new AttachSettings { _AttachPoint = left.Data, _noReactionRoutine = true });

        var nose = LooseItems.PlaceHolder(gator.Object.Part("nose_place").Transform, DozewellItems.GatorNose, isSelectable: false);
        // PlaceHolder made this point, not AddAttachPoint, so it is entered as his face by hand.
        // The list is rebuilt with the points he already had in front.
        gator._BodyAttachPoints = [.. gator._BodyAttachPoints, new(CharacterBase.BodyPart.Face, nose)];
        return nose;
    }

    /// <summary>Whoever reaches for the stump in the pond startles something there, which plops into the water.</summary>
    void LetStumpAnswer()
    {
        const float SIZE = 0.4f; // metres
        const float RANGE = 7; // metres: it is out of everybody's reach
        var stump = Mark("Stump", _stumpTop);
        // Only the height is replaced before the offset is added: (-2.2, 0.06, 6.4) becomes (-2.2,
        // -0.35, 6.4) and then (-2, -0.35, 7), a spot on the water beside the stump.
        var plop = Mark("Stump's splash", _stumpTop with { Y = HIGH_WATER } + new Vector3(0.2f, 0, 0.6f));
        ReachWatcher
            .Place("Stump tried", stump, SIZE, RANGE)
            .Call(_ =>
            {
                VXAudioManager.PlaySound3DAtTransform("Frog_Splash", stump);
                // The sound has already played, whatever the tide. Ripples and spray need a high
                // surface, so low or missing water ends it here.
                if (VXInstanceIDManager.GetComponentOnObject<SwampWater>(WaterID) is not { IsHigh: true } water)
                    return;

                water._HighWater.Impact(plop.Position);
                PoolManager.Instance?.Spawn(InteractiveLiquidSurface.BigSplash, plop.Position, Quaternion.Identity);
            });
    }

    /// <summary>Places the creature that sits on a stump at night, out of reach of everybody but the gator's tail.</summary>
    GatorBreadChipZedAveve PlaceSoggy()
    {
        var seat = Mark("Soggy's place", _stumpTop, yaw: 87);
        // It listens to the channel that the gator's animation raises when his tail flicks, so
        // neither of the two needs a reference to the other for that.
        var soggy = CreatureBuilder.Place(
            Creatures.Soggy,
            seat,
            new GatorBreadChipZedAveve { _Perches = PierPosts, _Listeners = { OnFlicked = GatorChannels.CreatureFlicked } }
        );
        // Kinematic, so that gravity and knocks don't take it off the stump.
        soggy.Object.Get<Body>()!.IsKinematic = true;
        if (Shifts.IsOvertime)
        {
            // Fireflies light up the creature until the player has lured it away.
            var fireflies = Fireflies(rate: 2, new Vector3(0.4f, 0.2f, 0.4f))
                .PlaceUnder(seat, new Vector3(0, 0.3f, 0), playsOnEnable: true)
                .Object;
            // Sits on the fireflies' own object, so switching that off puts out light and insects
            // together.
            fireflies.Add(
                new Light
                {
                    Color = Color.Hex("#FFF0A8"),
                    Intensity = 1.2f,
                    Range = 1.6f,
                }
            );
            // Hidden is the state in which it still sits on the stump. Any other state puts the
            // fireflies out, and a return to Hidden brings them back.
            ChannelRelay.On(soggy.OnStateUpdated).Call(state => fireflies.ActiveSelf = state == (int)ZedAveveBase.State.Hidden);
        }

        soggy.WriggleWhenTried(size: 0.25f, hop: 0.1f * Vector3.UnitY);
        // Placed and returned by day too, since the gator's revealer and his lines refer to it in
        // either shift.
        return soggy.OnlyInOvertime();
    }

    /// <summary>Places the creature that the gator has under his rock.</summary>
    GatorShoeZedAveve PlaceLoafer()
    {
        // Starts 0.8 below the top of the rock, at Y = -1.15. While hidden it can't be seen, and
        // its colliders are off along with its looks, so no hand finds it early.
        var loafer = CreatureBuilder.Place(
            Creatures.Loafer,
            Mark("Loafer's place", _gatorRock - 0.8f * Vector3.UnitY),
            new GatorShoeZedAveve
            {
                _Perches = PierPosts,
                _GatorData = DozewellCast.Gator,
                _visibleInHiddenState = false,
                _visibilityTogglesColliders = true,
            }
        );
        loafer.Object.Get<Body>()!.IsKinematic = true;
        return loafer.OnlyByDay();
    }

    static void PlaceGatorSigns(SceneObject den, GatorCharacter gator)
    {
        den.Part("feeding_sign").OnlyInOvertime();
        var notice = den.Part("lost_notice").OnlyByDay();
        ChannelRelay.On(gator.OnStateUpdated).Call(_ => ShowNotice());
        ChannelRelay.On(LevelRestorer.Restored).Call(ShowNotice);

        // The shift is tested again although the notice is there only by day: this sets ActiveSelf
        // outright, and in overtime he starts out sulking, which could otherwise bring the notice
        // back.
        void ShowNotice() => notice.ActiveSelf = !Shifts.IsOvertime && gator is { IsSulking: true, HasShoeBack: false };
    }

    void PlaceGatorEffects(SceneObject den, GatorCharacter gator)
    {
        var head = gator.BodyRefs._Head!;
        // Going in and coming out make the same ripple, so both channels share one handler.
        foreach (var splash in (BasicEventData[])[GatorChannels.SplashIn, GatorChannels.SplashOut])
        {
            ChannelRelay
                .On(splash)
                .Call(() =>
                {
                    // Takes X and Z from the head and the height from the surface, because at that
                    // moment the head may be above or below it. At low tide there is no high
                    // surface to stir, and nothing happens.
                    if (VXInstanceIDManager.GetComponentOnObject<SwampWater>(WaterID) is { IsHigh: true } water)
                        water._HighWater.Impact(head.Position with { Y = water._HighWater.Transform.Position.Y });
                });
        }

        foreach (var step in (BasicEventData[])[GatorChannels.MudIn, GatorChannels.MudOut])
        {
            ChannelRelay
                .On(step)
                .Call(() =>
                {
                    // Read when the event comes, not when the level is built, because he moves
                    // between rock and sofa.
                    var feet = gator.Object.Part("root").Transform.Position;
                    ItemEffects.Spawn(ItemEffects.Crumbs, feet, Color.Hex("#6B5566"), scale: 6);
                    VXAudioManager.PlaySound3DAtVector3("Gator_Mud", feet);
                });
        }

        var stars = new ParticleSystemTriggeredObject
        {
            _ParticleSystem = GatorEffects.Stars.PlaceUnder(head, new Vector3(0, 0.62f, 0)),
            _Listeners = { PlayForwardOrReverse = GatorChannels.PinnedByBoat },
        };
        Place("Stars for the gator", stars);
        // In play the stars follow the channel, which needn't be raised on a restore, so their
        // state is set directly from whether he is pinned.
        ChannelRelay
            .On(LevelRestorer.Restored)
            .Call(() => stars.GoToState(gator.IsPinnedByBoat ? TriggeredObjectBase.State.Forward : TriggeredObjectBase.State.Reverse));
        var chimney = den.Part("chimney_top").Transform;
        GatorEffects.Smoke.PlaceUnder(chimney, playsOnEnable: true);
        // The fisherman's joke is about the part above the water.
        var size = new Vector3(0.6f, 0.9f, 0.5f);
        // The box is centred half its height below the chimney's top, at -0.45, so it reaches from
        // the top down to 0.9 beneath it.
        Place("Chimney", chimney, new KeepClear { Size = size }).Transform.LocalPosition = -size.Y / 2 * Vector3.UnitY;
    }

    /// <summary>
    /// Two speakers share his mouth: one for his home and the theft, one with a larger bubble for
    /// the rock. Most lines start from the two checkers for where the player stands, filtered by
    /// the gator's state at that time.
    /// </summary>
    void PlaceGatorLines(GatorCharacter gator, GatorBreadChipZedAveve soggy)
    {
        // Bubbles hang beside him, or their tails would cross his fez and face.
        var mouth = Place("Gator's mouth", gator.Object.Part("nose_place").Transform).Transform;
        mouth.LocalPosition = new Vector3(0, -0.1f, 0);
        var speaker = RemarkSpeaker.Place(
            gator,
            GatorGraph.Row,
            new Speaker(Mark("Gator's bubble", new Vector3(-2.25f, 1, 8.5f)))
            {
                Mouth = mouth,
                Elsewhere =
                [
                    new(
                        SwampPlaces.Bed,
                        Mark("Gator's bubble at the bottom", new Vector3(-4.36f, -1.45f, 9.43f)),
                        TextBoxLine.AnchorPosition.TopRight
                    ),
                ],
            }
        );
        var onRock = RemarkSpeaker.Place(
            gator,
            GatorGraph.Row,
            new Speaker(Mark("Gator's bubble at his rock", new Vector3(-2.3f, 1.25f, 8.1f))) { Mouth = mouth, Scale = 1.5f }
        );
        // Shared by several relays below, which tell the situations apart with their own
        // conditions.
        var (atBed, atPier) = (
            When("Gator_PlayerOnBed", PlayerAt(SwampPlaces.Bed)),
            When("Gator_PlayerOnPier", PlayerAt(SwampPlaces.Pier))
        );
        ChannelRelay.On(GatorChannels.ShoeStolen).After(0.3f).Call(speaker.Answers("Stolen"));
        // After the splash, and once the boat has rocked.
        ChannelRelay.On(SwampChannels.EmptyBoatCalled).After(1.5f).Call(speaker.Answers("EmptyBoat"));
        // This and the next relay differ only in whether he is pinned, so one arrival at the
        // bottom sets off at most one of them. The state is tested on arrival, before the second's
        // delay, not after it.
        ChannelRelay
            .On(atBed.OnConditionsUpdated)
            .Is(true)
            .Where(_ => gator is { IsPinnedByBoat: false, CurrentState: GatorCharacter.State.Lounging })
            .After(1)
            .Call(speaker.Answers("Missed"));
        ChannelRelay
            .On(atBed.OnConditionsUpdated)
            .Is(true)
            .Where(_ => gator is { IsPinnedByBoat: true, CurrentState: GatorCharacter.State.Lounging })
            .After(1)
            .Call(speaker.Remarks("Pinned"));
        // The line by day for a gator who sulks without his shoe. In overtime the relay is gone
        // and the one for the night takes the pier over.
        ChannelRelay
            .On(atPier.OnConditionsUpdated)
            .Is(true)
            .Where(_ => gator is { IsSulking: true, HasShoeBack: false })
            .After(1)
            .Call(onRock.Answers("Sulking"))
            .DestroyedInOvertime();
        // Kept in a variable because it is used twice: on arrival at the pier, and for an offer
        // that won't do.
        var night = onRock.Answers("Night");
        ChannelRelay.On(atPier.OnConditionsUpdated).Is(true).Where(_ => HasCreature()).After(1).Call(night).OnlyInOvertime();
        // Only a chip will do, and it has to cross the water.
        var throwIt = onRock.Remarks("Throw");
        // Empty hands are passed over, and so is everything once the creature has left the stump.
        // A chip or a bag of chips gets the hint to throw it; a worm, say, gets the night's line
        // again.
        ReachWatcher
            .Place("Gator offered", gator.PlaceInHead("Gator's face at his rock"), size: 0.5f, FROM_AFAR)
            .While(atPier)
            .Where(item => item is not null && HasCreature())
            .Call(item => (item!.Data == DozewellItems.Chip || item.Data == HoneyBees.ChipBag ? throwIt : night)())
            .OnlyInOvertime();
        AnswerAtBottom(gator, speaker, atBed);
        ChannelRelay.On(gator.OnLaunchZedAveve).Call(onRock.Remarks("ShoeBack"));
        ChannelRelay.On(GatorChannels.CreatureFlicked).Call(onRock.Remarks("Chip"));

        // Asks anew each time. Once the creature has been flicked or lured away it is no longer
        // Hidden, and the lines about it stop.
        bool HasCreature() => soggy.CurrentStateIndex == (int)ZedAveveBase.State.Hidden;
    }

    /// <summary>The gator is at home to whoever comes down, and has a word for hands, fire and visitors who touch his things.</summary>
    void AnswerAtBottom(GatorCharacter gator, RemarkSpeaker speaker, ConditionChecker atBed)
    {
        const float RANGE = 7; // metres: all of his sitting room
        // A function, not a value, so that each touch is judged by where player and gator are just
        // then.
        var isHome = () => atBed.AllConditionsMet && gator.CurrentState is (GatorCharacter.State.Lounging or GatorCharacter.State.Disabled);
        var face = gator.PlaceInHead("Gator's face");
        // The condition stands before both calls, so away from home he neither flinches nor
        // speaks.
        ReachWatcher
            .Place("Gator tried", face, size: 0.5f, RANGE)
            .Where(_ => isHome())
            .Call(_ => Flinch())
            .Call(speaker.Remarks("Touched"));
        FireWatcher.Place("Gator heated", face, size: 0.5f).Where(_ => isHome()).Call(Flinch).Call(speaker.Remarks("Heated"));
        var pearl = Mark("Pearl", new Vector3(1.2f, BOTTOM + 0.1f, 9.62f));
        // The pearl has no part of its own here, only a mark 0.1 above the bottom. Dust, sound and
        // line depend on the gator being at home, as his own answers do.
        ReachWatcher
            .Place("Pearl tried", pearl, size: 0.3f, RANGE)
            .Where(_ => isHome())
            .Call(_ => ItemEffects.Spawn(ItemEffects.Dust, pearl.Position, scale: 4))
            .Call(_ => VXAudioManager.PlaySound3DAtTransform("Gator_Mud", pearl))
            .Call(speaker.Remarks("Pearl"));

        // Common to hands and fire. The whole body is squashed, but the snap is heard from his
        // face.
        void Flinch()
        {
            ReachAnswer.Squash(gator.Transform);
            VXAudioManager.PlaySound3DAtTransform(GatorAnim.SNAP_SOUND, face);
        }
    }
}
