// The keeper, who lifts the lid and harvests the comb, and the knights' chase that ends this.
internal sealed partial class Hive
{
    // Seconds. Enough to think of the big battery in the smoke, to swap it in, and to miss the smoker twice.
    const float HARVEST_TIME = 90;
    const float HAND_PITCH = 160; // degrees from the keeper's mitten at rest

    static VXInstanceIDData SmokerID => Asset<VXInstanceIDData>("Hive_Smoker");
    static VXInstanceIDData CeilingID => Asset<VXInstanceIDData>("Hive_Ceiling");

    void PlaceKeeper()
    {
        PlaceSmoker();
        PlaceCeiling();
        PlaceBeeKeeper();
        PlaceSandGlass();
        PlaceChase();
    }

    void PlaceSmoker()
    {
        var smoker = Model.Load(WORKS).Place("smoker", Root);
        var hook = Place("Smoker's hook").Transform;
        hook.SetLocalPose(new Vector3(RAIL_X, 5.45f, COMB_Z + COLUMN_SPACING), Rotations.Euler(0, 90, 0));
        smoker.Transform.SetPose(hook.Position, hook.Rotation);
        smoker.Add(new Body { IsKinematic = true });
        smoker.Add(new VXInstanceID { _Data = SmokerID });

        var mouth = new BoxCollider
        {
            Size = new Vector3(0.7f, 1, 1.2f),
            IsTrigger = true,
            Enabled = false,
        };
        smoker.Part("mouth").Add(mouth);
        smoker.Add(
            new BeeSmoker
            {
                _ChubbyBeeData = DozewellCast.ConstructionBee,
                _SmokeRenderer = smoker.Part("smoke").Get<Renderer>()!,
                _LightShafts = RendererOf("smoke_shafts"),
                _NightSky = RendererOf("night_sky"),
                _ShiningHoney = RendererOf("night_honey"),
                _BeeAttachPoint = smoker.Part("bee_attach").Transform,
                _BeeHiveFloorData = Data,
                _CeilingOpenLightingConfig = OpenLight,
                _SmokedLightingConfig = SmokedLight,
                _Delegates =
                {
                    OnClogged = HiveChannels.SmokerClogged,
                    OnSmokeStart = HiveChannels.SmokeStart,
                    OnSmokeStop = HiveChannels.SmokeStop,
                },
            }
        );
        // What is thrown there only bounces off. Under the smoker, the trigger would be its mouth for the bee.
        var around = Place("Thrown at the smoker", new SphereCollider { Radius = 0.9f, IsTrigger = true });
        around.Transform.Position = smoker.Part("mouth").Transform.Position;
        around.SetLayer(GameLayers.NO_GRAB);
        ChannelRelay
            .On(around.Add(new LandingZone()).OnItemLanded)
            .Where(_ => _bee.IsHigh || _bee.IsStuckInSmoker)
            .Raise(WorksChannels.SmokerPelted);
        // The colour of the clouds that leave the mouth.
        if (Shifts.IsOvertime)
            smoker.Part("smoke").Get<Renderer>()!.Color = Color.Hex("#A698E8");

        // By night a guard covers the mouth, and nothing can clog the smoker.
        smoker.Part("smoker_guard").OnlyInOvertime();
        ChannelRelay.On(HiveChannels.SmokeStart).Call(() => mouth.Enabled = !Shifts.IsOvertime);
        ChannelRelay.On(HiveChannels.SmokeStop).Call(() => mouth.Enabled = false);
        // Puts the smoker on its hook, wherever the keeper's hand has let go of it.
        ChannelRelay
            .On(BeeKeeperCharacter.OnSmokerPlaced)
            .AfterFrames(1)
            .Call(() => smoker.Transform.SetPose(hook.Position, hook.Rotation));
        // Aslant, away from the bee, and below the mouth, whose rim would cut it.
        var slant = Rotations.Euler(125, 180, 0);
        PlaceSmoke(HiveEffects.Smoke(), smoker.Part("mouth").Transform.Position + Vector3.Transform(Vector3.UnitZ, slant) * 0.2f, slant);
        PlaceSmoke(HiveEffects.SmokeCloud(), Root.PointToWorld(new Vector3(-4.2f, 4.9f, COMB_Z - 2.6f)), Quaternion.Identity);

        Flag.Place(DozewellChannels.Smoked, when: HiveChannels.SmokeStart);
    }

    /// <summary>Smoke that comes for as long as the smoker hangs over the comb.</summary>
    void PlaceSmoke(ParticleSystem smoke, Vector3 position, Quaternion rotation)
    {
        Place("Smoke", smoke).Transform.SetPose(position, rotation);
        ChannelRelay.On(HiveChannels.SmokeStart).Call(() => smoke.Play());
        ChannelRelay.On(HiveChannels.SmokeStop).Call(() => smoke.Stop());
    }

    void PlaceCeiling()
    {
        var lid = Locator("lid").Object;
        lid.Add(new VXInstanceID { _Data = CeilingID });
        lid.Add(
                new BeeHiveCeiling
                {
                    _BeeHiveFloorData = Data,
                    _BeeKeeperData = DozewellCast.BeeKeeper,
                    _CeilingClosedConfigData = LightingKey,
                    _CeilingOpenConfigData = OpenLight,
                    _Daylight = RendererOf("daylight"),
                }
            )
            .Saved();

        var dust = Place("Dust", HiveEffects.Dust(width: 9));
        dust.Transform.LocalPosition = new Vector3(0, 5.9f, 10.9f);
        ChannelRelay.On(WorksChannels.LidOpening).Call(() => dust.Get<ParticleSystem>()!.Play());
        ChannelRelay.On(WorksChannels.LidOpening).Call(() => VXAudioManager.PlaySound3DAtTransform("Hive_Lid_Open", lid.Transform));
    }

    void PlaceBeeKeeper()
    {
        var place = Place("Keeper's place").Transform;
        place.SetLocalPose(new Vector3(0, 2.4f, 15.9f), Rotations.Euler(0, 180, 0));
        var keeper = new BeeKeeperCharacter
        {
            _TVInstanceIDData = LivingRoom.TelevisionID,
            _Region = Asset<VXTeleportRegionData>(Data.Name),
            _tvChannelIndexToEnable = (int)LivingRoomTV.State.Bee,
            _BeeHiveFloorData = Data,
            _BeeHiveEntranceTPData = HivePlaces.Gate,
            _SmokerID = SmokerID,
            _BeeHiveCeilingID = CeilingID,
            _HoneycombWallID = CombID,
            _SmokerGrabLocation = null!,
            _ArmIK = null!,
            _SmokerHandTarget = Target("Smoker", new Vector3(RAIL_X, 6.3f, COMB_Z + COLUMN_SPACING), yaw: 180),
            _HoneycombWallHandTargetIn = Target("Comb in the hive", new Vector3(-4.6f, 4.5f, COMB_Z), yaw: 180),
            // Tilted, so that the player sees the honey too.
            _HoneycombWallHandTargetOut = Target("Comb beside his face", new Vector3(2.2f, 12.4f, 12.9f), yaw: 262, tilt: 20),
            _honeycombHarvestTime = HARVEST_TIME,
            _AdultKidDelegates =
            {
                OnAdultKidToggled = DozewellChannels.KeeperToggled,
                OnFloorArrivedWhenActive = WorksChannels.KeeperVisited,
            },
            _BeeKeeperDelegates = { OnHarvestStart = WorksChannels.HarvestStarted, OnHarvestComplete = WorksChannels.HarvestOver },
        };
        CharacterBuilder.Place(
            BeeKeeperGraph.Row,
            place,
            keeper,
            new BeeKeeperAnim(),
            new BeeKeeperAnimEvents { _delegates = { OnOpenCeilingStartEvent = WorksChannels.LidOpening } }
        );
        keeper._ArmIK = keeper.AddArm(CharacterBase.BodyPart.HandRight, reach: 16);

        // The smoker hangs on the keeper's fingers, at its own size, and upright when they point down.
        var grab = Place("Grab", keeper._BodyRefs._HandRight);
        grab.Transform.SetPose(
            grab.Transform.Parent!.PointToWorld(new Vector3(0, 0.14f, 0.04f)),
            place.Rotation * Rotations.Euler(-HAND_PITCH, 0, 0) * Rotations.Euler(0, -90, 0)
        );
        grab.Transform.LocalScale = Vector3.One / grab.Transform.Scale;
        keeper._SmokerGrabLocation = grab.Transform;
        keeper.Saved("Hive_Keeper");
        PlaceRemarks(keeper);
        // The sun and the moon stand behind the keeper, whose face would be the darkest thing in the sky.
        var light = new Light
        {
            Color = Color.Hex(Shifts.IsOvertime ? "#FFC078" : "#FFDDB0"),
            Intensity = 3.6f,
            Range = 8.5f,
            Angle = Shifts.IsOvertime ? 360 : 110,
            InnerAngle = 70,
        };
        // The light goes along with the keeper's head when he bends over the hive. By day it doesn't reach the hall.
        Place("Light from the hive", keeper._BodyRefs._Head!, light).Transform.Position = place.PointToWorld(new Vector3(0, 4.6f, 3.4f));
        light.AimAt(new Vector3(0, 0.25f, 0));

        PlaceLightOnComb(keeper._SmokerGrabLocation);

        // The keeper jumps up, or the far wall would hide the chase from a player at the lift. It keeps him from coming nearer, so he grows.
        // He stays at the corner over which he has bent.
        ChannelRelay
            .On(HiveChannels.KnightsAttack)
            .Call(() =>
            {
                const float SECONDS = 0.8f,
                    GROWTH = 1.6f;
                Tween.LocalPosition(place, place.LocalPosition + new Vector3(-4, 1.3f, -0.6f), SECONDS).Ease(Ease.OutBack);
                Tween.Scale(place, GROWTH, SECONDS).Ease(Ease.OutBack);
                light.Range *= GROWTH;
            });

        Transform Target(string name, Vector3 position, float yaw, float tilt = 0)
        {
            var target = Place(name).Transform;
            target.SetLocalPose(position, Rotations.Euler(0, yaw, 0) * Rotations.Euler(0, 0, tilt) * Rotations.Euler(HAND_PITCH, 0, 0));
            return target;
        }
    }

    /// <summary>Lights the honey while the keeper admires it, since the smoke makes it pale.</summary>
    void PlaceLightOnComb(Transform hand)
    {
        const float GRAB_TIME = 2.6f; // seconds after the smoker has been hung up
        var comb = Locator("frame");
        var light = new Light
        {
            Color = Color.Hex("#FFC05C"),
            Intensity = 9,
            Range = 3.8f,
            Enabled = false,
        };
        Place("Light on the comb", comb, light).Transform.LocalPosition = new Vector3(-0.7f, 0, -1.6f);
        ChannelRelay.On(BeeKeeperCharacter.OnSmokerPlaced).After(GRAB_TIME).Call(() => light.Enabled = comb.Parent == hand);
        ChannelRelay.On(WorksChannels.HarvestOver).Call(() => light.Enabled = false);
    }

    /// <summary>A sand glass that runs for as long as the keeper admires the comb.</summary>
    void PlaceSandGlass()
    {
        var glass = Model.Load(WORKS).Place("sand_glass", Locator("sand_glass_place"));
        glass.Add(
            new RotatorTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Z, 180),
                _ForwardMoveSettings =
                {
                    _moveTime = 0.9f,
                    _easeType = Ease.InOutBack,
                    _triggerSound = "Hive_SandGlass",
                },
                _ReverseMoveSettings =
                {
                    _moveTime = 0.9f,
                    _easeType = Ease.InOutBack,
                    _triggerSound = "Hive_SandGlass",
                },
                _Listeners = { PlayForward = WorksChannels.HarvestStarted, PlayReverse = WorksChannels.HarvestOver },
            }
        );
        ChannelRelay.On(BeeKeeperCharacter.OnHarvestCanceled).Raise(WorksChannels.HarvestOver);
    }

    /// <summary>The knights chase the keeper away. Until the keeper has gone, nothing is saved and the player can't teleport.</summary>
    void PlaceChase()
    {
        var (gone, seenOff) = (When("Hive_KeeperGone", Not(IsVisible(DozewellCast.BeeKeeper))), Channel("Hive_KeeperSeenOff"));
        Flag.Place(DozewellChannels.ThroneOpen, when: seenOff);
        Place(
            "Way to the throne",
            new TeleportPointTriggeredObject
            {
                _TeleportPoint = Point(HivePlaces.Throne),
                _Listeners = { PlayForward = DozewellChannels.ThroneOpen },
            }
        );

        Sequence(
                "Hive_Chase",
                Together(DisableSaving(), LockTeleport()),
                WaitFor(gone),
                Together(Deactivate(Locator("frame").Object), Raise(seenOff)),
                Together(EnableSaving(), RequestSave(), UnlockTeleport())
            )
            .StartedBy(HiveChannels.SmokerClogged);
    }

    /// <summary>What the keeper says. The bubbles hang in the hall, since the lid may still hide the keeper.</summary>
    void PlaceRemarks(BeeKeeperCharacter keeper)
    {
        var bubble = Place("Keeper's bubble").Transform;
        bubble.LocalPosition = new Vector3(2.9f, 5.2f, 9.6f);
        // In the cabin's doorway, for whoever has just arrived: the other one would lie over its frame.
        var arrival = Place("Keeper's bubble on arrival").Transform;
        arrival.LocalPosition = new Vector3(1.9f, 4.15f, 9.6f);
        // The keeper jumps up when the knights come.
        var below = Place("Keeper's bubble during the chase").Transform;
        below.LocalPosition = new Vector3(0, 4.2f, 10.4f);
        // The keeper's face is so broad that a tail from the mouth would lie across a cheek.
        var besideCheek = Place("Beside the keeper's cheek", keeper.Object.Part("mouth").Transform).Transform;
        besideCheek.Position += 0.95f * Vector3.UnitX;
        // Large enough to be read from the gate, or a caption would take the bubble's place at once.
        var speaker = RemarkSpeaker.Place(keeper, BeeKeeperGraph.Row, new Speaker(bubble) { Scale = 3.4f, Mouth = besideCheek });
        ChannelRelay.On(WorksChannels.KeeperVisited).After(1).Call(speaker.Remarks("Hello", at: arrival));
        // A comb that was filled before he came is taken away at once.
        var (comb, asks, borrows) = (Locator("frame").Object.Get<HoneycombWall>()!, speaker.Remarks("Lid"), speaker.Remarks("FullComb"));
        ChannelRelay.On(WorksChannels.LidOpening).After(2.6f).Call(() => (comb.IsFull ? borrows : asks)());
        ChannelRelay.On(HiveChannels.KnightsAttack).After(2).Call(speaker.Remarks("Attacked", at: below));
    }
}
