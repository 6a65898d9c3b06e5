// The pond, whose water follows the moon, and what grows and floats around it.
internal sealed partial class Swamp
{
    const float BOTTOM = -2.4f; // metres
    const float HIGH_WATER = -0.35f; // metres
    const string THINGS = "swamp/things";
    const float WORM_TIME = 5; // seconds that a worm stays where it was thrown

    [SoundName]
    const string AMBIENCE = "Swamp_Ambience_Loop";

    [ProcessWide("an outline never changes")]
    static readonly Sprite _fish = Sprite.FromPath(
        "Fish",
        "M50 2C74 18 74 50 56 70L76 98Q50 86 24 98L44 70C26 50 26 18 50 2ZM59 20A5 5 0 1 0 59 30A5 5 0 1 0 59 20Z"
    );

    static VXInstanceIDData WaterID => Asset<VXInstanceIDData>("Swamp_Water");

    static AttachPointData BoatBait => AttachPointKind("Swamp_BoatBait");

    /// <summary>What makes the boat come, and the fish gather.</summary>
    static ItemData[] Bait => [ItemKind("worm"), DozewellItems.Pepper, DozewellItems.Chip];

    static bool IsBait(Item? item) => item is not null && Bait.Contains(item.Data);

    void PlacePond()
    {
        Place("Gradient fog", new GradientFog { _useGradientFog = true });
        PlaceAmbience(AMBIENCE);
        PlaceMoon();
        PlaceWater();
        PlaceBottom();
        PlaceWorms();
        PlaceTideTable();
        PlaceBoot();
        PlaceFloaters();
        PlaceShyPlants();
        PlaceFireflies();
    }

    void PlaceMoon()
    {
        Locator("stars").Object.OnlyInOvertime();
        var moon = Locator("moon");
        Place(
                "Moon",
                new SwampMoon
                {
                    _ScaleContainer = moon,
                    // The model's origin lies where this size also moves the moon to over the gator's home.
                    _farScale = 0.27f,
                    _initialStateOverrides =
                    [
                        new(Levels.Dozewell, (int)SwampMoon.State.Close),
                        new(Levels.DozewellOvertime, (int)SwampMoon.State.Close),
                    ],
                    _Listeners = { OnMoonClose = DozewellChannels.MoonNear, OnMoonFar = DozewellChannels.MoonFar },
                }
            )
            .Get<SwampMoon>()!
            .Saved("Swamp_Moon");
    }

    void PlaceWater()
    {
        var surface = Locator("water").Object;
        Locator("overgrown").SetParent(surface.Transform);
        // On the clear part of the pond, which lies at the same distance.
        Locator("moonlight").Object.Get<Renderer>()!.SortingOrder = 1;
        // Before the surface. It keeps the contrasts of what lies under water, which a veil would take.
        var filter = Locator("water_filter").Object.Get<Renderer>()!;
        filter.SortingOrder = -1;
        filter.Material = Material.Transparent.Copy("Water filter");
        filter.Material.BlendMode = BlendMode.Multiply;
        // It reaches a little above the solid surface, or things would skip over that before they splash.
        surface.Add(
            new BoxCollider
            {
                Size = new Vector3(19, 0.4f, 12),
                Centre = new Vector3(0.8f, -0.1f, 10.2f),
                IsTrigger = true,
            }
        );
        surface.Add(new OverrideRetrievalPointTrigger { _retrievalOverridePoint = SwampPlaces.Pier });

        var root = Place("Water");
        root.Transform.LocalPosition = new Vector3(0, HIGH_WATER, 0);
        var water = new SwampWater
        {
            _HighWater = AddSurface(),
            _LowWater = Locator("low_water").Object,
            _FishPool = Place("Fish", root.Transform)
                .Add(new FishPool { _PooledTemplate = new Template("fish-swarm", BuildSwarm), _poolSize = 3 }),
            _FishAttractionItemsData = Bait,
            _Listeners = { OnRaiseWater = DozewellChannels.MoonNear, OnLowerWater = DozewellChannels.MoonFar },
        };
        root.Add(water).Saved(WaterID.Name);
        ChannelRelay.On(water.OnStateUpdated).Raise(SwampChannels.Tide);
        // What falls in stays there.
        ChannelRelay.On(SwampChannels.ItemHitWater).Call(static item => Stop(item!.InteractiveObject.Rigidbody));

        static void Stop(VXRigidbody body) => (body.velocity, body.angularVelocity) = (Vector3.Zero, Vector3.Zero);

        InteractiveLiquidSurface AddSurface() =>
            surface.Add(
                new InteractiveLiquidSurface
                {
                    _Renderer = surface.Get<Renderer>()!,
                    _SplashVFXTemplate = InteractiveLiquidSurface.Droplets,
                    _Delegates = { OnItemHitSurface = SwampChannels.ItemHitWater },
                }
            );
    }

    /// <summary>The way down, for as long as the pond is dry.</summary>
    void PlaceBottom()
    {
        var boards = Locator("duckboards").Object;
        boards.Add(
            new CabinFloorCollider
            {
                _OnBathroomOrientationChanged = SwampChannels.Tide,
                _Colliders = [.. boards.GetAllInChildren<Collider>()],
                _collidersEnabledForOrientationIndex = [false, true],
            }
        );
        Place(
                "Way down",
                new TeleportPointTriggeredObject
                {
                    _TeleportPoint = Point(SwampPlaces.Bed),
                    _reverseAccessibility = VXTeleportPoint.Accessibility.Hidden,
                    _Listeners = { PlayForward = DozewellChannels.MoonFar, PlayReverse = DozewellChannels.MoonNear },
                }
            )
            .Get<TeleportPointTriggeredObject>()!
            .Saved("Swamp_WayDown");
        // The dry pond is looked at where the gator lives.
        var (overMoonlight, overDen) = (
            Point(SwampPlaces.Pier).Object.Get<Outlook>()!,
            Point(SwampPlaces.Pier).Object.Add(new Outlook { Yaw = -30, Pitch = 17 })
        );
        overDen.Enabled = false;
        ChannelRelay
            .On(SwampChannels.Tide)
            .Call(level => (overMoonlight.Enabled, overDen.Enabled) = (level == SwampWater.HIGH, level == SwampWater.LOW));
        When("Swamp_PlayerOnBed", PlayerAt(SwampPlaces.Bed)).Raises(SwampChannels.PlayerAtBottom);
        // Whoever stands in the moonlight would see everything through its haze.
        var moonbeam = Locator("moonbeam").Object;
        ChannelRelay.On(SwampChannels.PlayerAtBottom).Call(isThere => moonbeam.ActiveSelf = !isThere);

        // Whatever comes to rest here goes back to the pier, except within a metre of the way down.
        ReadOnlySpan<(float X0, float Z0, float X1, float Z1)> deep =
        [
            (-9, 4.5f, 10, 9),
            (-9, 11, 10, 16),
            (-9, 9, -3.5f, 11),
            (-1.5f, 9, 10, 11),
        ];
        foreach (var (x0, z0, x1, z1) in deep)
            Place("Mud", new VXInvalidSettleVolume { _size = new Vector3(x1 - x0, 2.2f, z1 - z0) }).Transform.LocalPosition = new Vector3(
                (x0 + x1) / 2,
                BOTTOM - 0.1f,
                (z0 + z1) / 2
            );

        var tar = Place("Tar", new VXInvalidSettleVolume { _size = new Vector3(2.8f, 1, 2.8f) });
        tar.Transform.LocalPosition = new Vector3(-6.5f, -0.3f, 6.7f);
    }

    void PlaceWorms()
    {
        var seat = AttachPointKind("Swamp_WormTin");
        var tin = Model.Load(THINGS).Place("worm_tin", Locator("worm_tin"));
        var worms = LooseItems.Supply(
            "worm",
            seat,
            static () => LooseItems.Place(THINGS, "worm", locator: null, mass: 0.05f, fitsPocket: false),
            WORM_TIME,
            static worm =>
            {
                worm.Fits(new AttachSettings { _AttachPoint = BoatBait, _noReactionRoutine = true });
                LetFlopAshore(worm);
            }
        );
        tin.AddDispenser(LooseItems.PlaceSeat(tin.Part("worm_seat").Transform, seat), worms, hop: 0.01f);
    }

    /// <summary>Has a worm that was thrown beside the water flop about, until it is gone.</summary>
    static void LetFlopAshore(Item worm)
    {
        const float FLIGHT_TIME = 1.6f; // seconds
        const float HOP = 1.5f; // metres a second
        // What falls into the pond comes back to the pier, and is ashore then too.
        var hasHitWater = false;
        var (thrown, body) = (worm.InteractiveObject.OnDeselectByInteractor, worm.InteractiveObject);
        ChannelRelay.On(thrown).Call(_ => hasHitWater = false).Under(worm.Object);
        ChannelRelay.On(SwampChannels.ItemHitWater).Where(item => item == worm).Call(_ => hasHitWater = true).Under(worm.Object);
        ChannelRelay
            .On(thrown)
            .After(FLIGHT_TIME)
            .Where(_ => !hasHitWater && !body.HasInteractor() && worm.AttachableItem is not { IsAttached: true })
            .Raise(SwampChannels.WormAshore)
            .Call(_ => body.Rigidbody.velocity = HOP * Vector3.UnitY)
            .Under(worm.Object);
    }

    /// <summary>Whoever breathes fire on the tide table scorches its corner.</summary>
    void PlaceTideTable()
    {
        var (table, scorch) = (Locator("tide_table").Object, Locator("tide_scorch").Object);
        scorch.ActiveSelf = false;
        table.Add(new Body { IsKinematic = true });
        ReachAnswer.PlaceWobble(table, size: 0.25f, "Collide_Wood_Light", new Vector3(0, 0, 8));
        table
            .Add(new BurnableProperty())
            .OnBurned.Subscribe(() =>
            {
                if (scorch.ActiveSelf)
                    return;

                scorch.ActiveSelf = true;
                VXAudioManager.PlaySound3DAtTransform("Fire_Catch", table.Transform);
            });
    }

    /// <summary>It isn't the shoe that the queen wants, and gives no more than a little.</summary>
    void PlaceBoot()
    {
        const float RANGE = 5; // metres: from the duckboards
        var boot = Locator("boot");
        ReachAnswer.PlaceWobble(boot.Object, size: 0.15f, "Collide_Goop", new Vector3(12, 0, 0), RANGE, term: "Swamp_BootStuck");
    }

    static SceneObject BuildSwarm()
    {
        var root = new SceneObject("Fish");
        var ring = Model.Load(THINGS).Place("fish_ring", root.Transform);
        // Drawn after the water, like the moonlight.
        ring.Get<Renderer>()!.SortingOrder = 1;
        // They leap out of the water, turn over and dive in again.
        var fish = new ParticleSystem
        {
            Rate = 6,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.4f,
                Angle = 6,
            },
            Lifetime = 0.7f,
            Speed = new(0.9f, 1.1f),
            Gravity = 0.3f,
            Size = new(0.13f, 0.18f),
            Sprites = [_fish],
            StartRotation = new(-20, 20),
            AngularVelocity = new(230, 270),
            Palette = [Color.Hex("#BFD8D2"), Color.Hex("#F2C9A0")],
        }.PlaceUnder(root.Transform);
        root.Add(
            new FishSwarm
            {
                _ParticleController = root.Add(new ParticleSystemController { _ParticleSystem = fish, _startEnabled = false }),
                _SplashRenderer = ring.Get<Renderer>()!,
            }
        );
        return root;
    }
}
