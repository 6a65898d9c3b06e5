// The cabin and its porch, where a frog sleeps under a lamp without a bulb.
internal sealed partial class Swamp
{
    /// <summary>
    /// The first holds what is built in, such as cabin, lamp, radio and chair; the second the small
    /// things: flies, seeds and carrots.
    /// </summary>
    const string PORCH_SET = "swamp/porch",
        PORCH_THINGS = "swamp/porch_things";

    /// <summary>
    /// The lamp's place is also the middle of the flies' swarm, so moving the lamp takes them
    /// along.
    /// </summary>
    static readonly Vector3 _chairPlace = new(6.7f, 0, 7.4f),
        _lampPlace = new(5.5f, 1.6f, 8.1f);

    // Just over the bucket.
    static readonly Vector3 _radioFallPlace = new(6.65f, 0.47f, 8.25f);

    /// <summary>
    /// Lets the radio refer to the chair without holding it, although the radio is placed first.
    /// </summary>
    static VXInstanceIDData ChairID => Asset<VXInstanceIDData>("Swamp_RockingChair");

    /// <summary>From the porch, they hide most of the swamp.</summary>
    void PlaceCabinWalls()
    {
        // West and east are X, south and north Z, eaves and lintel heights. The cabin is thus 3.18
        // wide and 3 deep.
        const float WEST = 4.02f,
            EAST = 7.2f,
            SOUTH = 3,
            NORTH = 6,
            EAVES = 2.3f,
            LINTEL = 2.05f;
        // The western one has a door and a window.
        PlaceOccluder(new(WEST, 0, SOUTH), new(WEST, EAVES, NORTH), hole: (new(WEST, 0, 3.55f), new(WEST, LINTEL, 5.48f)));
        // Both corners have the same Z, so the wall is a flat sheet. Its hole, 1.4 wide and 2.05
        // high, is the back door to the porch. The two walls after it have no hole.
        PlaceOccluder(new(WEST, 0, NORTH), new(EAST, EAVES, NORTH), hole: (new(4.95f, 0, NORTH), new(6.35f, LINTEL, NORTH)));
        PlaceOccluder(new(WEST, 0, SOUTH), new(EAST, EAVES, SOUTH));
        PlaceOccluder(new(EAST, 0, SOUTH), new(EAST, EAVES, NORTH));
    }

    /// <summary>
    /// The order matters: the frog needs lamp socket and radio, the radio's pose needs the frog,
    /// the flies need the socket, and the seeds lie in his lap.
    /// </summary>
    void PlacePorch()
    {
        var cabin = Model.Load(PORCH_SET).Place("cabin", Root);
        AddShell(
            cabin,
            Model.Load(PORCH_SET).Place("shell", Root),
            SwampPlaces.Landing,
            SwampPlaces.Coop,
            SwampPlaces.Pier,
            SwampPlaces.Bed
        );
        PlaceCabinWalls();
        PlaceCabinDoor(cabin.Part("door_hinge").Transform);
        // Tells from afar who has sunflower seeds.
        ReachAnswer
            .PlaceWobble(
                Model.Load(PORCH_SET).Place("seed_packet", cabin.Part("packet_place").Transform),
                size: 0.12f,
                "Collide_Cardboard",
                new Vector3(0, 0, 14),
                term: null
            )
            .Raise(PorchChannels.PacketTried);
        // Falls out through the back door, on whoever sits there.
        var light = Place(
            "Cabin's light",
            new Light
            {
                Color = Color.Hex("#FFC988"),
                Intensity = 1.3f,
                Range = 3.6f,
            }
        );
        // In the middle of the back doorway, (4.95 + 6.35) / 2 = 5.65, and half a metre inside the
        // wall, so that it shines out onto the porch.
        light.Transform.LocalPosition = new Vector3(5.65f, 1.75f, 5.5f);
        // Only the door and the porch look into its light, so from other points it needn't be
        // drawn.
        light.Add(new VXLightTeleportCulling { _visiblePoints = [SwampPlaces.Door, SwampPlaces.Porch] });
        var socket = PlaceLamp();
        var radio = PlaceRadio();
        var frog = PlaceFrog(socket, radio);
        // The radio was built with empty settings because the frog's model, which holds the pose,
        // wasn't there yet. This fills them in.
        HandOver(radio, frog.Object.Part("radio_place").Transform);
        PlaceChair();
        if (Shifts.IsOvertime)
        {
            cabin.Get<Renderer>()!.Color = Color.Hex("#BCC4E4");
            PlaceNightLantern();
        }

        PlaceFlies(socket);
        PlaceSeeds(frog.Object);
        PlaceCarrots();
        PlaceFrogLeaves();
    }

    void PlaceCabinDoor(Transform hinge)
    {
        const float SWING = 100; // degrees, short of the window's flower box

        var door = Model.Load(PORCH_SET).Place("porch_door", hinge);
        // The door is turned by code, so physics mustn't move it, though it still has a body for
        // hands and things to meet.
        door.Add(new Body { IsKinematic = true });
        // Listens only for the way forward: once open, nothing here closes the door again.
        door.Add(
            new RotatorTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Y, SWING),
                _ForwardMoveSettings =
                {
                    _moveTime = 1.6f,
                    _easeType = Ease.OutBack,
                    _triggerSound = "Porch_Door_Open",
                },
                _Listeners = { PlayForward = DozewellChannels.CabinOpen },
            }
        );

        // The lock's ring is there only by day. By night the cabin is already open.
        var ring = door.Part("lock_ring").OnlyByDay();
        var keyhole = AttachRing.Place(door.Part("lock_seat").Transform, DozewellItems.CabinLock.Name, ring.Transform, radius: 0.14f);
        (keyhole._Front, keyhole._Delegates.OnFinalItemAttached) = (door, PorchChannels.CabinUnlocked);
        // The key doesn't move the door itself. The last item in the keyhole raises CabinUnlocked,
        // the flag turns that into CabinOpen, and the door, the way to the porch and isOpen all
        // follow the latter.
        Flag.Place(DozewellChannels.CabinOpen, when: PorchChannels.CabinUnlocked, Levels.DozewellOvertime);

        // An object of its own under the door that shakes the door's transform instead of its own.
        // It can be interrupted, so a second try starts the rattle anew.
        var rattle = new SceneObject("Locked door", door.Transform).Add(
            new PunchTriggeredObject
            {
                _transformOverride = door.Transform,
                _motionType = PunchTriggeredObject.Motion.Rotation,
                _punchAmount = new Vector3(0, 7, 0),
                _duration = 1.6f,
                _vibrato = 5,
                _triggerSound = "Bathroom_Lock_Rattle",
                _canBeInterrupted = true,
            }
        );
        var isOpen = Happened(DozewellChannels.CabinOpen);
        // Everything from the handle to the wire mesh. By the end of the delay the right key is in the lock.
        var middle = new SceneObject("Door's middle", door.Transform) { Transform = { LocalPosition = new Vector3(0, 1.05f, -0.46f) } };
        // The conditions come after the delay on purpose. A hand that brings the key also touches
        // the door, and 0.3 seconds later the keyhole is filled, so there is no rattle and no
        // remark about a locked door.
        ReachWatcher
            .Place("Porch_DoorTried", middle.Transform, size: 0.45f)
            .After(0.3f)
            .Where(_ => !isOpen.AllConditionsMet && keyhole.AttachedItem is null)
            .Call(_ => rattle.PlayForward())
            .Raise(PorchChannels.LockedDoorTried);

        // The way to the porch leads through the cabin, so the player aims at its doorway.
        var porch = Point(SwampPlaces.Porch);
        // The bounds are relative to the teleport point, hence the subtraction. They stand on the
        // hinge's height and reach 2.2 up, and from the hinge 1 metre back along Z.
        porch._TriggerBounds = Bounds.FromCentre(
            hinge.Position + new Vector3(0, 1.1f, -0.5f) - porch.Transform.Position,
            new Vector3(0.5f, 2.2f, 1)
        );
        // Has no listener for the reverse, unlike the way down into the pond, so the porch stays
        // open to the player.
        Place(
            "Way to the porch",
            new TeleportPointTriggeredObject { _TeleportPoint = porch, _Listeners = { PlayForward = DozewellChannels.CabinOpen } }
        );
    }

    /// <summary>Places the lamp, which takes a bulb and gives it back only while its little door is open.</summary>
    ItemAttachPoint PlaceLamp()
    {
        const float SWING = 112; // degrees

        // The channel is private to this lamp and carries the limit at which its little door came
        // to rest.
        var (lamp, settled) = (PlaceAt(_lampPlace, "lamp_post"), Channel<IntEventData>("Porch_LampDoorSettled"));
        // Swings between shut and 112 degrees and settles at either end, so the relay below can
        // compare the reported limit with OPEN.
        var door = Controls.Configure(
            lamp.Part("lamp_door"),
            new AnchoredLever
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Y, SWING),
                _SettleOptions = Controls.SettleAtLimits(),
                _StartOffset = new(true, true, 0),
                _Delegates = { OnSettle = settled },
            }
        );
        var socket = AttachRing.Place(
            lamp.Part("lamp_seat").Transform,
            DozewellItems.Lamp.Name,
            lamp.Part("lamp_ring").Transform,
            radius: 0.15f
        );
        // Keeps the socket shut to hands until it is activated. The LampPost below gets door and
        // socket together for that.
        socket._mustBeActivated = true;
        ReachAnswer.PlaceAt(socket, size: 0.15f);
        lamp.Add(new LampPost { _Door = door, _LightbulbAttachPoint = socket });
        // Only an open door with no bulb behind it counts. Opening it on a bulb, or letting it
        // fall shut, raises nothing.
        ChannelRelay.On(settled).Is(LampPost.OPEN).Where(_ => socket.AttachedItem is null).Raise(PorchChannels.EmptyLampOpened);

        var glow = lamp.Part("lamp_glow");
        glow.Add(
            new Light
            {
                Color = Color.Hex("#FFBE6A"),
                Intensity = 1.7f,
                Range = 4.2f,
            }
        );
        // An object of its own, so that SetLit can switch the sound separately from the lamp.
        var buzz = new SceneObject("Flies' buzz", lamp.Transform).Add(
            new NearbyLoop { _sound = "Flies_Loop", _points = [SwampPlaces.Porch, SwampPlaces.Door] }
        );
        // Restoring decides whether there is a bulb, so glow and buzz are set from the socket
        // afterwards. Giving the socket its own value again passes it on to the bulb that has just
        // been put back.
        ChannelRelay
            .On(LevelRestorer.Restored)
            .Call(() => SetLit(socket.AttachedItem is not null))
            // The bulb was saved behind an open door, and the door starts shut.
            .Call(() => socket.SetAttachedObjectsSelectable(socket.AreAttachedObjectsSelectable));
        ChannelRelay.On(socket.OnItemAttached).Call(() => SetLit(true));
        // A bulb put in by the player is saved at once. One put in by restoring must not ask for a
        // save while loading is still going on.
        ChannelRelay.On(socket.OnItemAttached).UnlessRestoring().Call(() => SessionManager.instance?.RequestSave());
        ChannelRelay.On(socket.OnItemDetached).Call(() => SetLit(false));
        return socket;

        // Glow and buzz always change together: without light there are no flies to hear.
        void SetLit(bool isLit) => (glow.ActiveSelf, buzz.Object.ActiveSelf) = (isLit, isLit);
    }

    /// <summary>Places the radio, which runs on the reactor's battery.</summary>
    Radio PlaceRadio()
    {
        var model = Model.Load(PORCH_SET).Place("frog_radio", Root);
        var inside = model.Part("radio_battery").Transform;
        // Nobody can take the battery while the radio is whole, so the holder starts out closed.
        var holder = LooseItems.PlaceHolder(inside, DozewellItems.Radio, isSelectable: false);
        var battery = StationItems.PlaceBigBattery(inside).StartsOn(holder, "Swamp_BigBattery").AttachableItem!;
        // The radio's holder has said that nobody can take it.
        ChannelRelay.On(LevelRestorer.Restored).Where(_ => battery.AttachPoint != holder).Call(() => battery.SetCanBeSelected(true));

        // The radio listens to FrogLeapt, as the chair does, so one event throws the frog off and
        // breaks the radio. It falls to the place over the bucket, and in overtime it is broken
        // from the start.
        var radio = model.Add(
            new Radio
            {
                _AttachPoint = holder,
                _BreakVFX = PorchEffects.RadioBreak,
                _Rigidbody = new VXRigidbody(model.Add(new Body { IsKinematic = true, Mass = 1.2f })),
                _FallLocation = Mark("Radio's end", _radioFallPlace),
                _FrogData = DozewellCast.Frog,
                _RockingChairID = ChairID,
                _frogAttachSettings = new(),
                _localLaunchTorque = new Vector3(0.05f, 0.02f, 0.05f),
                _initialStateOverrides = [new(Levels.DozewellOvertime, (int)Radio.State.Broken)],
                _Listeners =
                {
                    OnFrogFinishLickingPlayerHands = PorchChannels.HandsLicked,
                    OnFallOffChairAndBreak = PorchChannels.FrogLeapt,
                },
            }
        );
        // Given the holder as well, since leaving that is the sign that the battery has hopped
        // out.
        CatchOnBucket(battery, from: holder);
        // It plays until it breaks.
        model.Add(new NearbyLoop { _sound = "Radio_Night_Loop", _points = [SwampPlaces.Porch, SwampPlaces.Door] });
        return radio.Saved("Swamp_Radio");
    }

    /// <summary>What hops out of the broken radio ends up on the frog's supper table, in view of whoever has fed him.</summary>
    void CatchOnBucket(AttachableItem battery, ItemAttachPoint from)
    {
        const float HOP_TIME = 0.35f; // seconds
        const float MAX_HOP = 1.5f; // metres: from farther away, somebody has carried it off
        const float BATTERY_FOOT = 0.1f; // metres below its middle
        // The battery is attached by its middle, so the plate is raised by the distance to its
        // foot, or it would sink into the bucket's top.
        var plate = LooseItems.PlaceHolder(Mark("Frog's plate", _bucketTop + BATTERY_FOOT * Vector3.UnitY), AttachPointKind("FrogPlate"));
        battery.Item.Fits(new AttachSettings { _AttachPoint = plate.Data });
        // Waits out the hop, then looks where the battery is. Free and 0.8 metres from the plate,
        // it is put there; in a hand, on another point or 2 metres off, it is left alone. A
        // battery that restoring takes from the holder is passed over.
        ChannelRelay
            .On(from.OnItemDetached)
            .UnlessRestoring()
            .After(HOP_TIME)
            .Where(_ => !battery.IsAttached && !battery.InteractiveObject.HasInteractor())
            .Where(_ => Vector3.Distance(battery.Transform.Position, plate.Transform.Position) < MAX_HOP)
            .Call(_ => battery.ForceAttach(plate));
    }

    /// <summary>Has the frog hold the radio as his model says.</summary>
    static void HandOver(Radio radio, Transform place)
    {
        // These are the settings that the radio already holds, so what is written here reaches it
        // without being assigned back.
        var pose = radio._frogAttachSettings;
        pose.Position = place.LocalPosition;
        pose.Rotation = place.LocalRotation;
        pose.Scale = place.LocalScale;
    }

    void PlaceChair()
    {
        var chair = PlaceAt(_chairPlace, "rocking_chair", yaw: -90);
        // Has exactly the chair's place and turn, so the two must be moved together.
        PlaceAt(_chairPlace, "chair_shade", yaw: -90);
        chair.Add(new Body { IsKinematic = true });
        // The id by which the radio finds the chair. Without it the radio's reference leads
        // nowhere.
        chair.Add(new VXInstanceID { _Data = ChairID });
        // The frog sits at FROG_SEAT_HEIGHT, a little forward of the chair's middle. The chair
        // listens to the same channel that makes the radio fall.
        chair.Add(
            new SwampRockingChair
            {
                _FrogData = DozewellCast.Frog,
                _maxRotAngle = -9,
                _rockSpeed = 0.45f,
                _frogAttachSettings = new() { _position = new Vector3(0, FROG_SEAT_HEIGHT, 0.02f) },
                _Listeners = { OnFrogLaunch = PorchChannels.FrogLeapt },
            }
        );
    }

    /// <summary>By night a lantern picks out the frog, his chair and the planks around him.</summary>
    void PlaceNightLantern()
    {
        var lantern = PlaceAt(new Vector3(7, 2.58f, 8.1f), "night_lantern");
        var light = lantern.Part("lantern_light");
        light.Add(
            new Light
            {
                Color = Color.Hex("#FFB45C"),
                Intensity = 3.2f,
                Range = 3.8f,
            }
        );
        // Seen from the same two points as the light in the cabin, because the lantern hangs over
        // the porch.
        light.Add(new VXLightTeleportCulling { _visiblePoints = [SwampPlaces.Door, SwampPlaces.Porch] });
        ReachAnswer.PlaceWobble(lantern, size: 0.1f, "Collide_Metal_Light", new Vector3(0, 0, 12), term: null);
    }

    void PlaceFlies(ItemAttachPoint socket)
    {
        // Each fly is built from the template when the swarm asks for one. The swarm knows the
        // socket by its data, and its flies keep between 0.25 and 0.55 from its centre.
        var swarm = Place(
            "Flies",
            new FlySwarm
            {
                _FlyTemplate = new Template("fly", static () =>
                {
                    var fly = Model.Load(PORCH_THINGS).Place("fly");
                    return fly.Add(new Fly { _Renderer = fly.GetInChildren<MeshRenderer>()! }).Object;
                }),
                _LightbulbAttachPoint = new(socket.Data),
                _innerRadius = 0.25f,
                _outterRadius = 0.55f,
            }
        );
        swarm.Transform.LocalPosition = _lampPlace;
    }

    /// <summary>
    /// The bag hangs on the frog's lap and so moves with him. The seed starts in it and can go from
    /// there to any of the points listed below.
    /// </summary>
    void PlaceSeeds(SceneObject frog)
    {
        var bag = Model.Load(PORCH_THINGS).Place("seed_bag", frog.Part("lap").Transform);
        var point = new SceneObject(DozewellItems.SeedBag.Name, bag.Part("seed_seat").Transform).AddAttachPoint(
            DozewellItems.SeedBag,
            new SphereCollider { Radius = 0.1f }
        );
        // An empty hand in an empty bag asks for a second seed. A hand that holds something, or a
        // bag that still has its seed, doesn't count.
        ReachWatcher
            .Place("Porch_BagTried", point.Transform, size: 0.12f)
            .Where(item => item is null && point.AttachedItem is null)
            .Raise(PorchChannels.SecondSeedTried);
        bag.Add(
            new SunflowerSeedBag
            {
                _SeedAttachPoint = point,
                _SeedPileRenderer = bag.Part("seed_pile").Get<MeshRenderer>()!,
                _FrogData = DozewellCast.Frog,
            }
        );

        var seed = LooseItems.Place(
            PORCH_THINGS,
            "sunflower_seed",
            bag.Part("seed_seat").Transform,
            mass: 0.05f,
            kind: DozewellItems.Seed.Name
        );
        // A seed can rest only where this list allows, so a new place for it has to be added here
        // as well as in the level.
        AttachPointData[] points =
        [
            DozewellItems.SeedBag,
            DozewellItems.Planter,
            DozewellItems.MerchantHand,
            DozewellItems.Saucer,
            DozewellItems.GrowerPad,
        ];
        seed.Fits([.. points.Select(static point => new AttachSettings { _AttachPoint = point })])._OptionalStartingAttachPoint = new(
            DozewellItems.SeedBag
        );
        // Above the fist, which would hide all of it.
        seed.HeldBy(new Vector3(0, -0.072f, 0));
        seed.Object.Add(new SunflowerSeed());
        // In its bag the seed touches bag and frog, who breathes: each tick would measure anew how deep.
        var around = frog.GetAllInChildren<Collider>()
            .Where(collider => !collider.IsTrigger && !collider.Transform.IsSelfOrDescendantOf(seed.Object.Transform))
            .ToArray();
        // The colliders were gathered once, after the bag was placed, so those of the bag are
        // among them. Triggers are left out, and so are the seed's own, which lie below the frog
        // too while it is in the bag.
        ChannelRelay.On(point.OnItemAttached).Call(_ => seed.InteractiveObject.IgnoreColliders(around, ignore: true));
        // Undoes the above, or a seed in the player's hand would pass through frog and bag.
        ChannelRelay.On(point.OnItemDetached).Call(_ => seed.InteractiveObject.IgnoreColliders(around, ignore: false));
        // A seed that was left lying is back in its bag on the next visit.
        SaveObject.Persist(
            seed.Object,
            "Swamp_Seed",
            new SavableAttachable { _loadBehaviorWhenNotAttached = SavableAttachable.LoadBehavior.StartingAttachPoint }
        );
    }

    /// <summary>
    /// What the frog asks for in overtime, fresh and thirty years old. The planter and the astronaut bring them to light.
    /// </summary>
    void PlaceCarrots()
    {
        PlaceCarrot(DozewellItems.Carrot, TimeTravellingItem.ItemAge.Young, EdibleProperty.Type.None);
        PlaceCarrot(DozewellItems.OldCarrot, TimeTravellingItem.ItemAge.Old, EdibleProperty.Type.Rotten);
    }

    /// <summary>
    /// Makes either of the two carrots. They differ in colour, in what eating them does, in whether
    /// they burn, and in the name they are saved under.
    /// </summary>
    void PlaceCarrot(ItemData kind, TimeTravellingItem.ItemAge age, EdibleProperty.Type type)
    {
        var isYoung = age == TimeTravellingItem.ItemAge.Young;
        // Both start at the radio's landing place, but out of sight until something brings them to
        // light.
        var item = LooseItems.Place(PORCH_THINGS, kind.Name, Mark($"{kind.Name}'s start", _radioFallPlace), mass: 0.1f);
        item.MakeEdible(Color.Hex(isYoung ? "#FF8A3D" : "#A08A94"), type);
        // The points that either carrot fits: the planter and two hands. Only for the astronaut's
        // is the item moved, by 0.075 along Z.
        AttachPointData[] points = [DozewellItems.Planter, DozewellItems.OttoHand, DozewellItems.AstronautHand];
        // On the astronaut's thick glove instead of in it.
        var attachable = item.Fits([
            .. points.Select(static point => new AttachSettings
            {
                _AttachPoint = point,
                _TransformData = new() { _position = point == DozewellItems.AstronautHand ? new Vector3(0, 0, 0.075f) : default },
            }),
        ]);
        // Each names the other by its data, not by a reference, so it doesn't matter which of the
        // two is placed first: the young one points to OldCarrot, the old one to Carrot.
        item.Object.Add(
            new TimeTravellingItem
            {
                _AttachableItem = attachable,
                _thisItemAge = age,
                _ConnectedItemData = isYoung ? DozewellItems.OldCarrot : DozewellItems.Carrot,
            }
        );
        // Only the young carrot can be burnt. The old one gets no such property, so fire does
        // nothing to it here.
        if (isYoung)
            item.Object.Add(new BurnableProperty()).OnBurned.Subscribe(DozewellChannels.CarrotBurnt.Invoke);

        // Takes the renderers as they are now, so parts added to the model later wouldn't be among
        // them.
        var carrot = item.Object.Add(new Carrot { _canGrow = true, _Renderers = [.. item.Object.GetAllInChildren<MeshRenderer>()] });
        // Switches the carrot off before the first frame, so that it is never seen lying at its
        // start.
        item.Object.Add(new StartDisabled { _WhenToDisable = StartDisabled.StartupTime.BeforeFirstFrame });
        // The player's mouth knows by this id that the old one is the frog's alone.
        SaveObject.Persist(
            item.Object,
            isYoung ? "Swamp_Carrot" : PlayerMouth.NotForPlayers.Name,
            new SavableAttachable(),
            new SavableStateMachine { _StateMachine = carrot }
        );
        item.OnlyInOvertime();
    }

    /// <summary>
    /// Places a part of the porch's model under the level's root. The pose is local to that root,
    /// and yaw is in degrees about the upright axis.
    /// </summary>
    SceneObject PlaceAt(Vector3 position, string node, float yaw = 0)
    {
        var placed = Model.Load(PORCH_SET).Place(node, Root);
        placed.Transform.SetLocalPose(position, Rotations.Euler(0, yaw, 0));
        return placed;
    }
}
