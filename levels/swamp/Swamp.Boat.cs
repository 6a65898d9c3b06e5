/*
 * Builds the fisherman's boat with what belongs to it, and joins the pieces through channels.
 * PlaceBoat is the entry: it places the model, then the fishing locations and the fisherman, then
 * the component that drives the boat, and at last the pole, light, key, wake, bait seat and
 * remarks, which hang on parts of the placed model or need the objects made before. Little is
 * computed while placing. The relays read live state when an event comes: where the boat is,
 * whether the fisherman is visible, afloat and has his catch, and whether the key still hangs on
 * its hook.
 */
using static FishingLocations;

// The fisherman, and the boat that he drives from place to place.
internal sealed partial class Swamp
{
    /// <summary>The fishing location over the gator's sofa.</summary>
    public const int AT_CHIMNEY = 2;

    /// <summary>
    /// Names the model in two places, as the pole is loaded from it apart from the boat, and is
    /// also handed to SignLettering for the signs.
    /// </summary>
    const string BOAT = "swamp/boat";
    const float EYE_HEIGHT = 1.6f; // metres
    const float BUBBLE_DISTANCE = 1.9f; // metres
    const float CASTING_TIME = 2.4f; // seconds before the fisherman has a mind for anything else
    const float FROM_AFAR = 13; // metres: across the pond
    /// <summary>
    /// Shared by the minnow's wriggling and by the remark about the catch, so that both answer to
    /// the same reach around the creel.
    /// </summary>
    const float CREEL_SIZE = 0.2f; // metres from its middle
    /// <summary>
    /// Like AT_CHIMNEY, an index into the _Locations list in PlaceFishingLocations: 0 is the reeds,
    /// 1 the pier, 2 the chimney. Both are compared with the boat's CurrentStateIndex, so whoever
    /// inserts or reorders a location must change them too.
    /// </summary>
    const int AT_PIER = 1;

    // It ends beside the gator's sofa: from the pier, a boat right above it would hide his head.
    static readonly Vector3[] _route = [new(4.4f, 0, 11.8f), new(3, 0, 8), new(0, 0, 8), new(-3, 0, 8.5f), new(-5.4f, 0, 11.3f)];

    /// <summary>
    /// The three IDs let components find each other without a direct reference: the boat, the pole
    /// and the fisherman are given IDs instead of objects. The boat's ID also supplies the name
    /// under which it is saved.
    /// </summary>
    static VXInstanceIDData BoatID => Asset<VXInstanceIDData>("Swamp_Boat");
    static VXInstanceIDData LocationsID => Asset<VXInstanceIDData>("Swamp_FishingLocations");
    static VXInstanceIDData PoleID => Asset<VXInstanceIDData>("Swamp_FishingPole");

    void PlaceBoat()
    {
        var model = Model.Load(BOAT);
        var root = Place("Boat");
        // The root carries the driving component and the art is its child. The art can therefore
        // rock or turn by itself, while what hangs on the root, such as the waterline, stays
        // level.
        root.Transform.LocalPosition = new Vector3(0, HIGH_WATER, 0);
        var art = model.Place("boat", root.Transform);
        SignLettering.Write(art, BOAT, nameof(Swamp));
        art.Part("yard").Add(new MastBanner { _banner = art.Part("banner").Transform });
        art.Add(new Body { IsKinematic = true });
        var motor = art.Part("motor");
        motor.Add(new FishingBoatMotor { _Propeller = art.Part("propeller").Transform });

        var locations = PlaceFishingLocations();
        var fisherman = PlaceFisherman(art);
        // State 0 in both level overrides is the first location, the reeds, by day and in overtime
        // alike. The fisherman's seat is read from the model's marker as a local position, so
        // moving the marker in the model moves him.
        var boat = root.Add(
                new FishingBoat
                {
                    _FishingLocationsID = LocationsID,
                    _SwampWaterID = WaterID,
                    _FishermanCharacterData = FishermanGraph.Row,
                    _GatorData = DozewellCast.Gator,
                    _ArtContainer = art.Transform,
                    _MotorHandle = art.Part("motor_handle").Transform,
                    _fishermanTransformSettings = new() { _position = art.Part("fisherman_place").Transform.LocalPosition },
                    _initialStateOverrides = [new(Levels.Dozewell, 0), new(Levels.DozewellOvertime, 0)],
                }
            )
            .Saved(BoatID.Name);
        var arrived = DozewellChannels.BoatArrived;
        // The place is told on arrival and again after a restore, because a loaded boat may stand
        // somewhere without having driven there. TellPlace reads CurrentStateIndex at that moment,
        // so listeners of BoatArrived get the same kind of number either way.
        ChannelRelay.On(FishingBoat.OnArrivedAtDestination).Call(TellPlace);
        ChannelRelay.On(LevelRestorer.Restored).Call(TellPlace);

        PlacePole(art);
        PlaceSearchlight(art);
        // In the relay below, the check for the key stands behind the wait. It is made when the
        // clink is due, not when the player arrives, so a key taken within those 1.5 seconds gives
        // no sound and AttachedItem isn't null in the call.
        var keyHook = PlaceKey(art);
        // Whoever comes into the open hears what hangs there clink in the wind.
        foreach (var place in (VXTeleportPointData[])[SwampPlaces.Landing, SwampPlaces.Pier])
            ChannelRelay
                .On(Point(place).OnPointEntered)
                .After(1.5f)
                .Where(_ => keyHook.AttachedItem is not null)
                .Call(() => ClinkInWind(keyHook.AttachedItem!.Transform));

        PlaceWake(art);
        PlaceWaterline(model, root);
        LetEmptyBoatAnswer(art, fisherman);
        // The bait seat is made while the arguments are evaluated, so its own relays are
        // subscribed before those that PlaceRemarks adds to the same seat.
        PlaceRemarks(fisherman, boat, locations, keyHook, PlaceBaitSeat(art, fisherman));

        void TellPlace() => arrived.Invoke(boat.CurrentStateIndex);
    }

    FishingLocations PlaceFishingLocations()
    {
        var route = Place("Fishing locations", new VXInstanceID { _Data = LocationsID });
        // The spline runs through all five points of the route, but the boat has places to stop at
        // points 0, 2 and 4. Points 1 and 3 just bend the way. A change of the route must keep
        // these indices on the stops.
        var locations = route.Add(
            new FishingLocations
            {
                _Spline = Spline.Through(Place("Route"), _route),
                _AcceptibleItems = Bait,
                _Locations =
                [
                    // Aslant, or the mast would stand before the fisherman's face.
                    Location("Reeds", _route[0], yaw: -115, lowHeight: 0.2f, lowAngles: new Vector3(3, -115, -7)),
                    Location("Pier", _route[2], yaw: -90, lowHeight: 0.17f, lowAngles: new Vector3(-2, -90, 9)),
                    Location("Chimney", _route[4], yaw: -30, lowHeight: 0.75f, lowAngles: new Vector3(0, 45, 12), gator: _gatorHome),
                ],
                _Listeners = { OnItemHitWater = SwampChannels.ItemHitWater },
            }
        );
        // Without a fisherman the boat stays where it is, so a splash must not change the last location. They start disabled, as nothing
        // is raised for a fisherman who was away when the game was saved.
        locations.Enabled = false;
        // One condition, the fisherman's visibility, is turned into two channels, since the toggle
        // below wants one event to enable and another to disable the locations.
        var (shown, hidden) = (Channel("Swamp_FishermanCame"), Channel("Swamp_FishermanGone"));
        When("Swamp_FishermanThere", IsVisible(FishermanGraph.Row)).Raises(shown, hidden);
        Place(
            "Fishing with a fisherman",
            new ToggleComponentOnEvent
            {
                _enableEvent = shown,
                _disableEvent = hidden,
                _components = [locations],
            }
        );
        return locations;

        // The low place is given by its height above the bottom. Where there is a gator, the boat comes down on him.
        BoatLocation Location(string name, Vector3 at, float yaw, float lowHeight, Vector3 lowAngles, Vector3? gator = null)
        {
            // Each location gets two markers under the route: one for high water, on the route
            // itself, and one near the bottom. X and Z of the low one come from the gator's home
            // if there is one, else from the high place. The pier's thus lies at X 0 and Z 8, with
            // Y at BOTTOM + 0.17. The chimney's moves to _gatorHome and is turned to 45 degrees
            // instead of -30.
            var (high, bottom) = (Place(name, route.Transform).Transform, Place($"{name} at low water", route.Transform).Transform);
            high.SetLocalPose(at, Rotations.Euler(0, yaw, 0));
            bottom.SetLocalPose((gator ?? at) with { Y = BOTTOM + lowHeight }, Rotations.Euler(lowAngles));
            return new()
            {
                _HighLocation = high,
                _LowLocation = bottom,
                _useLowLocationRotation = true,
                _isGatorLocation = gator is not null,
            };
        }
    }

    /// <summary>
    /// The order matters: the creel must exist before the minnow starts on it, and the minnow
    /// before the fisherman, who takes its revealer. His hand comes last, and only then can the
    /// minnow be told to fit it.
    /// </summary>
    FishermanCharacter PlaceFisherman(SceneObject boat)
    {
        // His gaze condition counts only while the player is at the bottom of the swamp. At other
        // times, looking at him doesn't fulfil it.
        var gaze = When("Swamp_PlayerSeesFisherman", LookingAt(boat.Part("fisherman_place").Transform, 20))
            .ActiveWhile(SwampChannels.PlayerAtBottom);
        var creel = LooseItems.PlaceHolder(boat.Part("creel").Transform, AttachPointKind("FishermanCreel"), isSelectable: false);
        var minnow = CreatureBuilder
            .Place(Creatures.Minnow, creel.Transform, new FishermanZedAveve { _Perches = PierPosts })
            .StartingOn(creel)
            .OnlyByDay();
        minnow.WriggleWhenTried(CREEL_SIZE, hop: 0.1f * Vector3.UnitY);
        var fisherman = new FishermanCharacter
        {
            _TVInstanceIDData = LivingRoom.TelevisionID,
            _Region = Asset<Vorlix.Locomotion.VXTeleportRegionData>(Data.Name),
            _tvChannelIndexToEnable = (int)LivingRoomTV.State.Fishing,
            _BoatID = BoatID,
            _FishingPoleID = PoleID,
            _SwampWaterID = WaterID,
            _PlayerGazeCondition = gaze,
            _DuvuvRevealer = minnow.RevealedBy(null),
            _AdultKidDelegates =
            {
                OnAdultKidToggled = DozewellChannels.FishermanToggled,
                OnFloorArrivedWhenActive = Channel("Swamp_FishermanMet"),
            },
            _Listeners = { OnPlayerAtSwampBottom = SwampChannels.PlayerAtBottom },
        };
        CharacterBuilder.Place(
            FishermanGraph.Row,
            boat.Part("fisherman_place").Transform,
            fisherman,
            new FishermanAnim(),
            new FishermanAnimEvents()
        );
        // Filled in after CharacterBuilder.Place, because the arm and the collision are taken from
        // the body that it has built. PlaceRemarks listens to _BodyCollision, so it has to run
        // later than this.
        fisherman._ArmIK = fisherman.AddArm(CharacterBase.BodyPart.HandLeft);
        fisherman._BodyCollision = fisherman.Object.Get<BodyCollision>()!;
        var hand = fisherman.AddAttachPoint(
            CharacterBase.BodyPart.HandRight,
            new ItemAttachPoint
            {
                _Data = AttachPointKind("FishermanHandRight"),
                _mustBeActivated = true,
                _canAttachedObjectsSaveAttachState = false,
            }
        );
        // The minnow is matched to the hand by the hand's kind of attach point. Without these
        // settings the fisherman's hand would have none for holding it out.
        minnow.Item.Fits(new AttachSettings { _AttachPoint = hand.Data, _noReactionRoutine = true });
        WriteNotices(boat, fisherman, minnow);
        return fisherman;
    }

    /// <summary>
    /// Has the signs on the mast and in the boat say whether the fisherman is there, and whether there is anything left to trade.
    /// </summary>
    static void WriteNotices(SceneObject boat, FishermanCharacter fisherman, ZedAveveBase minnow)
    {
        const string WANTS_BAIT = "Swamp_WantsBait",
            THROW_IT = "Swamp_ThrowIt";
        // The signs are found by the term that the model gives them, and Write then overwrites
        // that term. They must be collected once, before the first Write: a later search for
        // "Swamp_WantsBait" would miss a sign that says "Swamp_BackLater" by then.
        var (onMast, inBoat) = (FindSides(WANTS_BAIT), FindSides(THROW_IT));
        ChannelRelay.On(DozewellChannels.FishermanToggled).Call(_ => Write());
        ChannelRelay.On(minnow.OnStateUpdated).Call(_ => Write());
        ChannelRelay.On(LevelRestorer.Restored).Call(Write);

        LocalisedText[] FindSides(string term) => [.. boat.GetAllInChildren<LocalisedText>().Where(text => text.Term == term)];

        // On the mast, absence is tested before the catch: if he is away the sign says so, even
        // with the minnow still in the creel. The sign in the boat looks at the catch alone, so it
        // stays true to the trade while he is gone.
        void Write()
        {
            foreach (var side in onMast)
                side.Term =
                    !fisherman.IsVisible ? "Swamp_BackLater"
                    : fisherman.HasCatch ? WANTS_BAIT
                    : "Swamp_ComesForBait";

            foreach (var side in inBoat)
                side.Term = fisherman.HasCatch ? THROW_IT : "Swamp_Traded";
        }
    }

    /// <summary>Takes bait that is put or thrown into the boat, as its sign says. The fisherman pays for it as if it had hit him.</summary>
    static ItemAttachPoint PlaceBaitSeat(SceneObject boat, FishermanCharacter fisherman)
    {
        const float PAYING_TIME = 1.2f; // seconds
        // Over the fore half of the boat, up to the sign's upper edge.
        var trigger = new BoxCollider { Size = new Vector3(0.9f, 1.07f, 1.2f), Centre = new Vector3(0.24f, 0.36f, 0.1f) };
        // Measured from the creel, the box reaches from -0.21 to 0.69 in X, from -0.175 to 0.895
        // in Y and from -0.5 to 0.7 in Z. Moving the creel in the model moves it along.
        var seat = new SceneObject("Bait in the boat", boat.Part("creel").Transform).AddAttachPoint(BoatBait, trigger);
        seat._mustBeActivated = true;
        seat._startAttachedObjectSelectable = false;
        seat._canAttachedObjectsSaveAttachState = false;
        ChannelRelay.On(DozewellChannels.FishermanToggled).Call(_ => Open());
        // Waits a frame after the tide is told, so that whatever else answers to the tide in that
        // frame has run before IsAfloat is read.
        ChannelRelay.On(SwampChannels.Tide).AfterFrames(1).Call(_ => Open());
        ChannelRelay.On(seat.OnItemAttached).Call(_ => fisherman.TradeForBait());
        // The trade begins at once, through the relay above, while the bait lies in view for
        // another 1.2 seconds.
        ChannelRelay
            .On(seat.OnItemAttached)
            .After(PAYING_TIME)
            .Call(bait =>
            {
                // Detached before it goes back to the pool. Otherwise the seat would still hold a
                // despawned item and have no room for the next bait.
                bait.ForceDetach();
                PoolManager.Instance?.Despawn(bait.Transform);
            });
        return seat;

        void Open()
        {
            if (fisherman is { IsVisible: true, IsAfloat: true })
                seat.Activate();
            else
                seat.Deactivate();
        }
    }

    void PlacePole(SceneObject boat)
    {
        // The pole is placed under the swamp's root, not under the boat, as it changes between the
        // boat and the fisherman's hand. The part "pole_in_boat" is a mere marker, whose local
        // pose becomes the pose of the stowed pole.
        var (pole, stowed) = (Model.Load(BOAT).Place("pole", Root), boat.Part("pole_in_boat").Transform);
        pole.Add(new VXInstanceID { _Data = PoleID });
        pole.Add(
            new FishingPole
            {
                _FishingBoatID = BoatID,
                _FishermanData = FishermanGraph.Row,
                _BoatAttachSettings = new() { Position = stowed.LocalPosition, Rotation = stowed.LocalRotation },
                _FishermanHandAttachSettings = new() { _position = new Vector3(0, 0.08f, 0.05f), _rotation = new Vector3(-60, 0, 0) },
            }
        );
    }

    static void PlaceSearchlight(SceneObject boat)
    {
        var lamp = new SceneObject("Lamp", boat.Part("light_place").Transform);
        var light = new Light
        {
            Color = Color.Hex("#FFD880"),
            Intensity = 0.7f,
            Range = 3.4f,
        };
        var searchlight = new FishingBoatLight
        {
            _Base = boat.Part("light_base").Transform,
            _TiltPiece = boat.Part("light_tilt").Transform,
            _LensRenderer = boat.Part("light_lens").Get<Renderer>()!,
            _Light = lamp.Add(light),
            _Listeners = { OnFishermanVisibilityUpdated = DozewellChannels.FishermanToggled },
        };
        // The component sits on the base, but the light itself is a child of "light_place".
        // Whether the fisherman is there reaches it through the FishermanToggled channel.
        boat.Part("light_base").Add(searchlight);
        lamp.Add(new PixelLightFlicker { _intensityRange = new Vector2(0.55f, 0.8f), _smoothDuration = 2.6f });
    }

    /// <summary>Places the cabin's key, which goes where the boat goes. Returns the hook that it hangs from.</summary>
    static ItemAttachPoint PlaceKey(SceneObject boat)
    {
        // It gets no locator, since StartsOn below gives it its place on the hook.
        var key = LooseItems.Place(THINGS, DozewellItems.CabinKey.Name, locator: null, mass: 0.1f).OfMetal();
        CabinKeyAttachReaction.AddTo(key);
        var hook = LooseItems.PlaceHolder(boat.Part("mast_key").Transform, DozewellItems.BoatMast);
        // The glints subscribe before the key is given to the hook, so that its first attachment
        // can start them as well.
        PlaceGlints(hook);
        key.StartsOn(hook, "Swamp_CabinKey");
        key.OnlyByDay();
        // Callers keep the hook rather than the key: an AttachedItem of null tells them that the
        // key has been taken.
        return hook;
    }

    static void ClinkInWind(Transform key)
    {
        const int CLINKS = 3;
        const float PAUSE = 0.35f; // seconds
        // The clinks start after 0, 0.35 and 0.7 seconds, and the shaking lasts 3 * 0.35 = 1.05
        // seconds, so that it covers the last one too.
        for (var i = 0; i < CLINKS; i++)
            VXAudioManager.PlaySound3DAtTransform("Collide_Metal_Light", key, delay: i * PAUSE);

        Tween.ShakeRotation(key, new Vector3(25), CLINKS * PAUSE, vibrato: 4);
    }

    /// <summary>What hangs on the hook sparkles now and then.</summary>
    static void PlaceGlints(ItemAttachPoint hook)
    {
        const float NEAR = 6; // metres from the player
        // Across the pond they would be specks, and near by they would hide the key.
        const float NEAR_SIZE = 0.3f,
            FAR_SIZE = 2;
        // At 2.4 a second and a life of 0.5 to 0.8 seconds, one or two sparkles are there at a
        // time. The size multiplier makes them 0.048 to 0.084 near by and 0.32 to 0.56 from afar.
        var glints = new ParticleSystem
        {
            Rate = 2.4f,
            Emitter = { Shape = EmitterShape.Sphere, Radius = 0.06f },
            Lifetime = new(0.5f, 0.8f),
            Speed = 0,
            Size = new(0.16f, 0.28f),
            SizeOverLife = Curve.Smooth((0, 0), (0.4f, 1), (1, 0)),
            AngularVelocity = new(-60, 60),
            Sprites = [Sprite.SPARKLE],
            Palette = [Color.Hex("#FFF9D8")],
            Glow = 1,
        }.PlaceUnder(hook.Transform);
        // Over the middle of the key.
        glints.Transform.LocalPosition = 0.07f * Vector3.UnitZ;
        ChannelRelay.On(hook.OnItemAttached).Call(_ => glints.Play());
        ChannelRelay.On(hook.OnItemDetached).Call(_ => glints.Stop());
        ChannelRelay.On(VXTeleportManager.OnActivePointChanged).Call(FitToDistance);
        // The distance also changes when the player stands still and the boat comes, hence the
        // second relay to the same method.
        ChannelRelay.On(DozewellChannels.BoatArrived).Call(_ => FitToDistance(VXTeleportManager.GetCurrentPoint()));

        void FitToDistance(VXTeleportPoint? player)
        {
            // Without a current teleport point the player counts as far away, which gives the
            // large sparkles.
            var isNear = player is not null && Vector3.Distance(player.Transform.Position, hook.Transform.Position) < NEAR;
            glints.SizeMultiplier = isNear ? NEAR_SIZE : FAR_SIZE;
        }
    }

    void PlaceRemarks(
        FishermanCharacter fisherman,
        FishingBoat boat,
        FishingLocations locations,
        ItemAttachPoint keyHook,
        ItemAttachPoint bait
    )
    {
        const float NEAR = 4; // metres
        // From afar nobody could read a bubble beside the fisherman's hat, so it stays near the player, on the way to him.
        var spots = new List<TextBoxTeleportController.TextBoxLocation>();
        // The order counts: spots[1], the pier, becomes the speaker's main place below. Each
        // bubble is a child of its teleport point, from which MoveBubbles works out where the
        // player's eyes are.
        foreach (
            var place in (VXTeleportPointData[])[SwampPlaces.Landing, SwampPlaces.Pier, SwampPlaces.Coop, SwampPlaces.Door, SwampPlaces.Bed]
        )
            spots.Add(new(place, Place("Bubble", Point(place).Transform).Transform));

        ChannelRelay.On(LevelRestorer.Restored).Call(MoveBubbles);
        ChannelRelay.On(FishingBoat.OnArrivedAtDestination).Call(MoveBubbles);
        ChannelRelay.On(SwampChannels.Tide).AfterFrames(1).Call(MoveBubbles);
        var speaker = RemarkSpeaker.Place(fisherman, FishermanGraph.Row, new Speaker(spots[1].positioningTransform) { Elsewhere = spots });
        fisherman._Speaker = speaker;
        var isThere = When("Swamp_FishermanTalks", IsVisible(FishermanGraph.Row));
        // Day or night is decided once, while placing. By day he makes two of the arrival remarks,
        // in overtime one of the night's.
        ChannelRelay
            .On(Channel("Swamp_FishermanMet"))
            .After(2.5f)
            .Call(Shifts.IsOvertime ? speaker.Remarks("Night") : speaker.Remarks("Arrival", count: 2));
        // The place and the key are checked on arrival, ahead of the wait for the cast.
        ChannelRelay
            .On(FishingBoat.OnArrivedAtDestination)
            .Where(_ => boat.CurrentStateIndex == AT_PIER && keyHook.AttachedItem is not null)
            .After(CASTING_TIME)
            .Call(speaker.Remarks("Key"));
        // A restore that finds the key already gone also detaches it, or may do so, and nobody
        // should remark on that: hence UnlessRestoring.
        ChannelRelay.On(keyHook.OnItemDetached).UnlessRestoring().While(isThere).After(0.8f).Call(speaker.Remarks("KeyTaken"));
        // Whoever has the key still wants something of the boat.
        ChannelRelay
            .On(FishingBoat.OnArrivedAtDestination)
            .Where(_ => boat.CurrentStateIndex != AT_CHIMNEY && keyHook.AttachedItem is null)
            .FromThirdFailure()
            .After(CASTING_TIME)
            .Call(speaker.Remarks("Chimney"))
            .DestroyedInOvertime();
        var samePlace = speaker.Answers("SamePlace", reason: () => !fisherman.IsDrivingBoat);
        // A worm that has bounced off him and is paid for was well thrown, wherever it ends.
        var hitAt = float.NegativeInfinity;
        // A hit counts only while he still has something to trade. The time is kept in a local
        // that IsJustHit reads, so that the worm's later landing at the boat or ashore draws no
        // complaint.
        ChannelRelay.On(fisherman._BodyCollision.OnHit).Where(_ => fisherman.HasCatch).Call(_ => hitAt = Time.Now);
        ChannelRelay.On(locations.OnBaitAtBoat).Where(_ => !fisherman.IsDrivingBoat && !IsJustHit()).After(0.8f).Call(samePlace);
        ChannelRelay.On(bait.OnItemAttached).Where(_ => !fisherman.HasCatch).After(0.8f).Call(samePlace);
        var ashore = speaker.Remarks("Ashore");
        ChannelRelay.On(SwampChannels.WormAshore).While(isThere).Where(_ => !IsJustHit()).After(1).Call(ashore);
        ChannelRelay
            .On(FishingBoat.OnArrivedAtDestination)
            .Where(_ => boat.CurrentStateIndex == AT_CHIMNEY)
            .After(CASTING_TIME)
            .Call(speaker.Remarks("Parked"));
        ChannelRelay
            .On(SwampChannels.PlayerAtBottom)
            .Is(true)
            .While(isThere)
            .Where(_ => boat.CurrentStateIndex == AT_CHIMNEY)
            .After(1.5f)
            .Call(speaker.Remarks("Tide"));

        // At low water, what is thrown to the fisherman falls on or beside the boat.
        var notBait = speaker.Answers("NoBait");
        var around = Place(
            "Around the boat",
            boat.Transform,
            new SphereCollider
            {
                Radius = 1.7f,
                Centre = new Vector3(0, 0.6f, 0),
                IsTrigger = true,
            }
        );
        around.SetLayer(GameLayers.NO_GRAB);
        // The same answer has two ways in: the landing zone for things that fall on or beside the
        // boat, and the next relay for things that hit the water.
        ChannelRelay.On(around.Add(new LandingZone()).OnItemLanded).While(isThere).Where(IsNoBait).After(0.5f).Call(notBait);
        ChannelRelay.On(SwampChannels.ItemHitWater).While(isThere).Where(IsNoBait).After(0.5f).Call(notBait);

        // The sign in the boat says that its owner trades, and this is what for.
        ReachWatcher
            .Place("Fisherman_CreelTried", boat.ArtContainer.Object.Part("creel").Transform, CREEL_SIZE)
            .While(isThere)
            .Where(item => fisherman.HasCatch && (item is null || IsNoBait(item)))
            .Call(speaker.Remarks("Catch"));

        var (deal, notHere) = (speaker.Remarks("Deal"), speaker.Remarks("SamePlaceAdvice"));
        // Whoever asks again hears what would bring him.
        var asked = speaker.RemarksInTurn(["NotBiting", "Arrival2"]);
        // The tests build on each other. Useless things come first. A bare hand, the shoe or a
        // creature passes that test as not useless, but isn't bait either, and gets the next hint.
        // From there on it is surely bait: he sends it back if he is aground, names the deal if he
        // has his catch, and otherwise says that this is not the place. The brackets at the end
        // call the remark that was chosen.
        ReachWatcher
            .Place("Fisherman_Offered", fisherman.PlaceInHead("Fisherman's face"), size: 0.3f, FROM_AFAR)
            .While(isThere)
            .Call(item =>
                (
                    IsNoBait(item) ? notBait
                    : !IsBait(item) ? asked
                    : !fisherman.IsAfloat ? ashore
                    : fisherman.HasCatch ? deal
                    : notHere
                )()
            );

        // Before the first hit, hitAt is negative infinity, and so is the sum, so this is false
        // without a special case.
        bool IsJustHit() => Time.Now < hitAt + WORM_TIME;

        // The shoe is the gator's.
        static bool IsNoBait(Item? item) =>
            item is not null && !IsBait(item) && item.Data != DozewellItems.Shoe && item.Object.Get<ZedAveveBase>() is null;

        // Across the pond the notice hangs over his hat, and the bubble stands beside his boat, on the open water.
        void MoveBubbles()
        {
            // Read anew at each move, because the head goes where the boat goes.
            var head = fisherman.BodyRefs._Head!.Position;
            foreach (var spot in spots)
            {
                var eyes = spot.positioningTransform.Parent!.Position + EYE_HEIGHT * Vector3.UnitY;
                var toHead = head - eyes;
                // Up crossed with the way to the head gives the viewer's right, and it is level
                // however high the head is. For a head straight ahead at (0, 0, 4) it is (4, 0,
                // 0), normalised to (1, 0, 0).
                var right = Vector3.Cross(Vector3.UnitY, toHead).Normalized();
                // Within 4 metres the bubble goes to the right and up. Farther off it goes to one
                // side, the one towards the middle of the swamp's root: with the head at X -5.4
                // the dot product is 5.4, so to the right; at 4.4 it is negative, so to the left.
                var offset =
                    toHead.Length() < NEAR ? 0.45f * right + 0.55f * Vector3.UnitY
                    : Vector3.Dot(Root.Position - head, Root.Right) > 0 ? 0.66f * right
                    : -0.66f * right;
                // The bubble stands 1.9 metres along the way to the head, but never beyond 70
                // percent of it. At 8 metres the factor is 0.2375, which makes 1.9 metres; at 2
                // metres 0.95 is cut to 0.7, which makes 1.4.
                var beside = eyes + toHead * Math.Min(0.7f, BUBBLE_DISTANCE / toHead.Length()) + offset;
                // Keeps it from rising out of view when the head is high above: 0.56 from the way
                // plus 0.55 from the offset would be 1.11, and becomes 0.85 above the eyes.
                spot.positioningTransform.Position = beside with { Y = Math.Min(beside.Y, eyes.Y + 0.85f) };
            }
        }
    }

    /// <summary>An empty boat only rocks when bait or a hand would have it come.</summary>
    static void LetEmptyBoatAnswer(SceneObject boat, FishermanCharacter fisherman)
    {
        const float SECONDS = 3,
            SWINGS = 0.8f; // a second
        ChannelRelay
            .On(SwampChannels.ItemHitWater)
            .Where(item => IsBait(item) && !fisherman.IsVisible)
            // At night the gator sees to chips.
            .Where(static item => !Shifts.IsOvertime || item!.Data != DozewellItems.Chip)
            .After(0.6f)
            .Raise(SwampChannels.EmptyBoatCalled);
        ReachWatcher
            .Place("Boat tried", boat.Transform, size: 0.7f, FROM_AFAR)
            .Where(_ => !fisherman.IsVisible)
            .Raise(SwampChannels.EmptyBoatCalled);
        // Both triggers above end in this channel, so the rocking is written once and others can
        // listen to the same call.
        ChannelRelay
            .On(SwampChannels.EmptyBoatCalled)
            .Call(() =>
            {
                // Stops a swing that is still going, so that two calls in a row don't turn the
                // boat at the same time.
                Tween.Kill(boat.Transform);
                Tween.PunchRotation(boat.Transform, new Vector3(0, 0, 16), SECONDS, SWINGS);
                VXAudioManager.PlaySound3DAtTransform("Water_Splash", boat.Transform);
                // The water is looked up by its ID at each call. If it isn't found or is low, the
                // boat rocks and splashes without a ripple on the surface.
                if (VXInstanceIDManager.GetComponentOnObject<SwampWater>(WaterID) is { IsHigh: true } water)
                    water._HighWater.Impact(boat.Transform.Position);
            });
    }

    /// <summary>Places the ripple and the reflection around the hull. At low tide the boat lies on the bottom without them.</summary>
    static void PlaceWaterline(Model model, SceneObject boat)
    {
        // Hangs on the boat's root rather than on the art, so the ripple stays flat on the water
        // while the art rocks.
        var waterline = model.Place("waterline", boat.Transform);
        // On the surface, which lies at the same distance.
        waterline.GetInChildren<Renderer>()!.SortingOrder = 1;
        ChannelRelay.On(SwampChannels.Tide).Call(level => waterline.ActiveSelf = level == SwampWater.HIGH);
    }

    static void PlaceWake(SceneObject boat)
    {
        // At 16 a second and a life of 0.7 to 1.1 seconds, about 14 flecks of foam make up the
        // wake at a time. They start within a strip 0.5 wide and 0.1 deep.
        var wake = new ParticleSystem
        {
            Rate = 16,
            Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(0.5f, 0.01f, 0.1f) },
            Lifetime = new(0.7f, 1.1f),
            Speed = 0.05f,
            Size = new(0.1f, 0.2f),
            SizeOverLife = Curve.Smooth((0, 0.5f), (0.4f, 1), (1, 0)),
            Palette = [Color.Hex("#D8F0E6"), Color.Hex("#B9E0D4")],
            IsLit = true,
            Glow = 0.6f,
        }.PlaceUnder(boat.Part("wake").Transform, playsOnEnable: true);
        boat.Add(new FishingBoatParticles { _Particles = wake });
    }
}
