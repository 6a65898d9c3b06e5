/// <summary>
/// The bees of the night shift: one swarm follows honeyed hands, another guards a bag of honey-glazed chips. Smoke drives both away.
/// </summary>
internal static class HoneyBees
{
    /// <summary>Two wings over a body.</summary>
    [ProcessWide("an outline never changes")]
    static readonly Sprite _bee = Sprite.FromPath(
        "Bee",
        "M94 62Q94 86 50 86Q14 86 6 62Q14 38 50 38Q94 38 94 62ZM46 40Q10 26 24 6Q48 -4 50 40ZM50 40Q52 -4 76 8Q90 28 54 40Z"
    );

    /// <summary>Its stripes, its eye, and the sting.</summary>
    [ProcessWide("an outline never changes")]
    static readonly Sprite _stripes = Sprite.FromPath(
        "Bee's stripes",
        "M24 43Q30 41 35 40Q30 62 35 84Q30 83 24 81Q19 62 24 43ZM46 38L58 38Q53 62 58 86L46 86Q41 62 46 38ZM0 62L9 56L9 68ZM76 56A5 6 0 0 1 86 56A5 6 0 0 1 76 56Z"
    );

    public static ItemData ChipBag => ItemKind("chip_bag");

    /// <summary>A hand has tried the chips while the bees still have them.</summary>
    public static BasicEventData ChipsTouched => Channel("Swamp_ChipsTouched");

    /// <summary>
    /// Each read makes a new template, whose factory adds to the common swarm what lets it chase
    /// honey. FollowLiquid gets the same particle system that BeeSwarm thins out in smoke.
    /// </summary>
    static Template Swarm => new("HoneyBees", static () =>
        {
            const float CLOUD = 0.14f; // metres

            var (bees, particles) = MakeSwarm(CLOUD, rate: 10);
            bees.Add(
                new FollowLiquid
                {
                    _Particles = particles,
                    _liquidToFollow = LiquidData.Type.Honey,
                    _followSpeed = 4,
                }
            );
            return bees;
        });

    /// <summary>
    /// BeeSource spawns from the template when it finds free honey, here within 3 metres instead of
    /// its default 5.
    /// </summary>
    public static void PlaceSource(Transform hole, FloorData floor)
    {
        var source = new BeeSource
        {
            _FloorData = floor,
            _BeesPrefab = Swarm,
            _searchRadius = 3,
        };
        hole.Object.Add(source).OnlyInOvertime();
    }

    /// <summary>Hangs an endless bag on a hook. Neither the bag nor a chip can be had before the bees have gone.</summary>
    public static void PlaceChipBag(Transform hook)
    {
        const float CLOUD = 0.26f; // metres
        const float CHIP_LIFE = 30; // seconds after the release, in which both hands can see to the smoke

        Model.Load(Hive.GOODS).Place("chip_hook", hook).OnlyInOvertime();
        // The swarm raises smokedOut, the flag turns that into gone, and the relay on gone frees
        // the bag and the chips. Anything else that should wait for the bees can listen to gone.
        var (gone, smokedOut) = (Channel("Swamp_BeesGone"), Channel("Swamp_BeesSmokedOut"));
        var holder = LooseItems
            .PlaceHolder(hook, AttachPointKind("ChipBagHook"), isSelectable: false)
            .TakingBack(new Vector3(0, -0.08f, 0), radius: 0.1f);
        var bag = LooseItems.Place(Hive.GOODS, ChipBag.Name, hook, mass: 0.1f).StartsOn(holder, "Swamp_ChipBag");
        var seat = LooseItems.PlaceSeat(bag.Object.Part("chip_seat").Transform, AttachPointKind("ChipBagOpening"), bag);
        // The holder is locked as well, through isSelectable above. Both locks are opened together
        // in the relay below, and opening just one would leave either the bag or its chips out of
        // reach.
        seat._startAttachedObjectSelectable = false;
        bag.Object.Add(new Usable(UseVerb.TakeFrom) { Part = seat.Transform });
        bag.Object.Add(
            new ItemSpawner
            {
                _AttachPoint = seat,
                _DispenserTriggeredObject = seat.Object.Add(
                    new PunchTriggeredObject
                    {
                        _punchAmount = new Vector3(0, 0.008f, 0),
                        _duration = 0.3f,
                        _triggerSound = "Pop",
                    }
                ),
                _itemTemplate = new Template("chip", () =>
                {
                    // Runs for each chip that the spawner makes, so all that a chip needs must be
                    // added in here. Besides the bag's opening it fits the merchant's hand, which
                    // lets the player offer it there.
                    var chip = LooseItems.Place(
                        Hive.GOODS,
                        "chip",
                        locator: null,
                        mass: 0.02f,
                        fitsPocket: false,
                        kind: DozewellItems.Chip.Name
                    );
                    chip.Fits(
                        new AttachSettings { _AttachPoint = seat.Data, _noReactionRoutine = true },
                        new AttachSettings { _AttachPoint = DozewellItems.MerchantHand }
                    );
                    chip.MakeEdible(Color.Hex("#F0A93A"));
                    return chip.Object.Add(new DespawnOnRelease { _InteractiveObject = chip.InteractiveObject, _delay = CHIP_LIFE }).Object;
                }),
            }
        );

        // This swarm comes straight from MakeSwarm, without FollowLiquid, so it stays at the hook
        // whatever honey is about. It isn't spawned from a pool either, so BeeSwarm ends it by
        // making it inactive.
        var (bees, _) = MakeSwarm(CLOUD, rate: 16);
        bees.Transform.SetParent(hook);
        // Only after the parent is set, as the pose is meant relative to the hook.
        bees.Transform.SetLocalPose(new Vector3(0, -0.1f, 0), Quaternion.Identity);
        bees.Get<BeeSwarm>()!._Delegates.OnBeesRemoved = smokedOut;
        // Shares its centre with the swarm, 0.1 below the hook, but has half the radius: 0.13
        // against 0.26. A hand is thus well inside the cloud before it counts as touching the
        // chips.
        var touch = new SceneObject("Guarded chips", hook)
            .Add(new SphereCollider { Radius = 0.13f, IsTrigger = true })
            .Object.Add(new PlayerTouchTrigger { _Delegates = { OnTouchedByPlayer = ChipsTouched } });
        touch.Transform.LocalPosition = new Vector3(0, -0.1f, 0);
        touch.OnlyInOvertime();
        Flag.Place(gone, when: smokedOut);
        ChannelRelay
            .On(gone)
            .Call(() =>
            {
                // After smoke the swarm is already inactive. Repeating it here makes the outcome
                // the same whatever raises gone.
                bees.ActiveSelf = false;
                touch.SetActive(false);
                holder.SetAttachedObjectsSelectable(true);
                seat.SetAttachedObjectsSelectable(true);
            });
        bees.OnlyInOvertime();
        bag.OnlyInOvertime();
    }

    /// <summary>
    /// Builds what both kinds of swarm share. The particles are returned too, since FollowLiquid
    /// has to be given them.
    /// </summary>
    static (SceneObject Bees, ParticleSystem Particles) MakeSwarm(float radius, float rate)
    {
        var bees = new SceneObject("Swarm");
        bees.SetLayer(GameLayers.NO_COLLISION);
        bees.Add(new SphereCollider { Radius = radius, IsTrigger = true });
        // They fly in circles because their cloud turns.
        var cloud = new SceneObject("Cloud", bees.Transform);
        cloud.Add(
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new(0, 360, 0),
                _loopTimeOrSpeed = 1.6f,
            }
        );
        // IsLocal ties the bees to the turning cloud, which would otherwise leave those already in
        // the air behind. They live 1.35 seconds on average, so a rate of 10 keeps about 13 or 14
        // in the air, and 16 about 22. SizeOverLife lets each grow in and shrink away instead of
        // popping.
        var particles = new ParticleSystem
        {
            IsLooping = true,
            IsLocal = true,
            Rate = rate,
            Emitter = { Shape = EmitterShape.Sphere, Radius = radius },
            Lifetime = new(0.9f, 1.8f),
            Speed = new(-0.12f, 0.12f),
            Size = new(0.034f, 0.048f),
            SizeOverLife = Curve.Smooth((0, 0), (0.15f, 1), (0.85f, 1), (1, 0)),
            Sprites = [_bee],
            Mark = _stripes,
            MarkColor = Color.Hex("#4A2A24"),
            StartRotation = new(-30, 30),
            AngularVelocity = new(-60, 60),
            Palette = [Color.Hex("#FFC93F"), Color.Hex("#FFDF7A")],
            IsLit = true,
            Glow = 0.3f,
        }.PlaceUnder(cloud.Transform, Vector3.Zero);
        particles.Play();
        // Added after the particles have their rate, because BeeSwarm takes that as its full
        // emission when it is created. Half smoked, a rate of 10 drops to 5. The smokable property
        // is added while the initializer runs, so it exists before BeeSwarm listens to it. Being
        // entirely smoked must remove the swarm, as both the source's rest time and the freeing of
        // the chips depend on it.
        bees.Add(
            new BeeSwarm
            {
                _SmokableProperty = bees.Add(new SmokableProperty()),
                _Particles = particles,
                _disableWhenEntirelySmoked = true,
            }
        );
        return (bees, particles);
    }
}
