/*
 * Dresses the sideboard with a snow globe, a potted tree of frozen peppers and the snow that falls
 * around it. PlaceSideboard builds them all. Globe, tree and snow don't call each other: the
 * SnowGlobe component is given the GlobeShaken and GlobeReleased channels, and the falling snow
 * and the tree react to those. LetSnowHiss stands apart from this and answers fire and reaching
 * hands with steam, a shrinking drift and dust.
 */
using static LivingRoomChannels;

// The snow globe that holds this room, and the tree that snow falls on while somebody holds the globe.
internal sealed partial class LivingRoom
{
    public const string THINGS = "living-room/things";
    /// <summary>
    /// The model must have parts pepper_1 to pepper_5 and frost_1 to frost_5, as both are looked up
    /// by number up to this count.
    /// </summary>
    const int PEPPERS = 5;
    const float CALM_SNOW = 30; // flakes a second
    /// <summary>
    /// A flake lives about 5 seconds, so some 600 are in the air at this rate against 150 at the
    /// calm one, and a change of rate takes that long to show fully.
    /// </summary>
    const float THICK_SNOW = 120; // flakes a second

    void PlaceSideboard()
    {
        PlaceGlobe();
        PlacePepperTree();
        LetSnowHiss();
        var snow = PlaceSnow();
        ChannelRelay.On(LevelRestorer.Restored).Call(() => snow.Play());
        // The rate is set, not added to, so repeated shakes don't pile up; it stays thick until
        // the globe is released.
        ChannelRelay.On(GlobeShaken).Call(_ => snow.Rate = THICK_SNOW);
        ChannelRelay.On(GlobeReleased).Call(() => snow.Rate = CALM_SNOW);
    }

    void PlaceGlobe()
    {
        var globe = LooseItems.Place(THINGS, "snow_globe", Locator("globe_place"), mass: 0.4f, fitsPocket: false);
        // A trigger collider only notices overlaps, so the dish doesn't push the globe away.
        var dish = Place(
                "Globe's dish",
                Locator("globe_place"),
                new SphereCollider
                {
                    Centre = new Vector3(0, 0.05f, 0),
                    Radius = 0.1f,
                    IsTrigger = true,
                }
            )
            .Add(new ItemAttachPoint { _Data = AttachPointKind("SnowGlobeDish"), _canAttachedObjectsSaveAttachState = false });
        // The dish is both where the globe fits and where it starts out attached.
        globe.Fits(new AttachSettings { _AttachPoint = dish.Data })._OptionalStartingAttachPoint = new(dish.Data);
        globe.Object.Add(new Usable(UseVerb.Shake));
        globe.Object.Add(new SnowGlobe { _Item = globe, _Delegates = { OnShake = GlobeShaken, OnReleased = GlobeReleased } });

        // The flakes are simulated in the globe's own space, so they stay inside it while it is
        // carried about.
        var flakes = new ParticleSystem
        {
            Emitter = { Shape = EmitterShape.Sphere, Radius = 0.035f },
            IsLocal = true,
            Rate = 26,
            Lifetime = 1.2f,
            Speed = 0.02f,
            Gravity = 0.003f,
            Size = new(0.003f, 0.005f),
            Palette = [Color.WHITE],
        }.PlaceUnder(globe.Object.Part("snow_globe_snow").Transform, Vector3.Zero);
        // Being picked up is enough to start these flakes; only the snow over the tree waits for a
        // shake.
        ChannelRelay.On(globe.InteractiveObject.OnSelectByInteractor).Call(_ => flakes.Play());
        ChannelRelay.On(GlobeReleased).Call(() => flakes.Stop());
    }

    void PlacePepperTree()
    {
        var tree = Model.Load(THINGS).Place("pepper_tree", Locator("tree_place"));
        for (var i = 1; i <= PEPPERS; i++)
        {
            var pepper = LooseItems.Place(THINGS, "pepper", tree.Part($"pepper_{i}").Transform, mass: 0.05f);
            pepper.Object.Name = $"pepper {i}";
            // Together with the kinematic body, which gravity doesn't move, this keeps the pepper
            // hanging and out of reach of a grab.
            pepper.InteractiveObject.startCanBeSelected = false;
            pepper.Object.Get<Body>()!.IsKinematic = true;
            // With its tip ahead: from the stalk's end it would pass for a tomato.
            pepper.Object.Add(new ItemGrip { _ahead = -Vector3.UnitY, _up = Vector3.UnitZ });
            pepper.MakeEdible(Color.Hex("#F2382E"), EdibleProperty.Type.Spicy).OnEaten.Subscribe(DozewellChannels.PepperEaten.Invoke);
            pepper.Transform.SetParent(tree.Transform);
            // The number is part of the save key, so renumbering the peppers would hand saved
            // places to the wrong ones.
            SaveObject.PersistLocation(pepper.Object, $"LivingRoom_Pepper{i}");

            // Whoever tries to pick it is told what it takes.
            var reach = Place(
                "Frozen pepper",
                tree.Part($"pepper_{i}").Transform,
                new SphereCollider { Radius = 0.055f, Centre = new Vector3(0, -0.04f, 0) },
                new PlayerTouchTrigger()
            );
            // The check runs at each touch, so a pepper that has become selectable no longer
            // raises the hint, though this trigger stays on the tree.
            ChannelRelay
                .On(reach.Get<PlayerTouchTrigger>()!.OnTouchedByPlayer)
                .Where(_ => !pepper.InteractiveObject.CanBeSelected())
                .Raise(FrozenPepperTouched);
        }

        // The frost parts go in by number, so index 0 holds frost_1.
        var shaken = tree.Add(
            new PepperTree
            {
                _Listeners = { OnSnowGlobeShake = GlobeShaken, OnSnowGlobeReleased = GlobeReleased },
                _Frost = [.. Enumerable.Range(1, PEPPERS).Select(number => tree.Part($"frost_{number}"))],
                _ShakeAxes = new Vector3(1, 0.2f, 1),
                _maxShakeDist = 0.12f,
            }
        );
        tree.Add(new PepperRegrowth { _Tree = shaken });
        ChannelRelay
            .On(shaken.OnPepperDropped)
            .Call(static pepper => VXAudioManager.PlaySound3DAtTransform("Pepper_Drop", pepper.Transform));
    }

    /// <summary>Fire turns some of the snow to steam, on the tree and around its pot. There is always more.</summary>
    void LetSnowHiss()
    {
        const float CROWN_HEIGHT = 0.62f; // metres above the pot
        var (heap, drift) = (Place("Snow heap", Locator("tree_place")).Transform, Room.Part("snow_drift").Transform);
        var crown = new SceneObject("Snowy crown", heap) { Transform = { LocalPosition = new Vector3(0, CROWN_HEIGHT, 0) } }.Transform;
        // Made once and shared by two watchers below, so heating either the crown or the globe
        // restarts the same steam and its one timer.
        var steamFromCrown = SteamFrom(crown, radius: 0.22f);
        FireWatcher.Place("Snow heap heated", heap, size: 0.5f).Call(SteamFrom(heap, radius: 0.34f)).Call(() => Melt(drift));
        FireWatcher.Place("Snowy crown heated", crown, size: 0.35f).Call(steamFromCrown);
        // It snows in the globe as it does here.
        var globe = Locator("globe_place");
        FireWatcher.Place("Snow globe heated", globe, size: 0.12f).Call(SteamFrom(globe, radius: 0.06f)).Call(steamFromCrown);
        // A hand only stirs it up.
        ReachWatcher
            .Place("Snow tried", heap, size: 0.35f)
            .After(0.25f)
            .Call(_ => ItemEffects.Spawn(ItemEffects.Dust, heap.Position + 0.15f * Vector3.UnitY, scale: 5))
            .Call(_ => VXAudioManager.PlaySound3DAtTransform("Collide_Cushion", heap));
    }

    /// <summary>Has the drift shrink, until new snow has made up for it.</summary>
    static void Melt(Transform drift)
    {
        const float MELTING = 3,
            SNOWING = 40; // seconds
        var left = new Vector3(0.84f, 0.55f, 0.84f);
        // Without this, fire during the slow regrowth would leave two tweens pulling at the same
        // scale. The drift shrinks from whatever size it has, to 55% of its height in 3 seconds,
        // then takes 40 to return to a scale of one, which must be its size at rest.
        Tween.Kill(drift);
        Tween.Scale(drift, left, MELTING).Ease(Ease.OutQuad).OnComplete(() => Tween.Scale(drift, Vector3.One, SNOWING).Ease(Ease.Linear));
    }

    /// <summary>Makes an operation that has something hiss and steam, until after the flame that would hide it.</summary>
    static Action SteamFrom(Transform at, float radius)
    {
        const float SECONDS = 4.5f;
        // The steam is created here, once, and the returned action only replays it.
        var steam = Effects.Steam.Instantiate(at).Get<ParticleSystem>()!;
        steam.PlaysOnEnable = false;
        steam.Emitter.Radius = radius;
        steam.Rate = 32;
        return () =>
        {
            VXAudioManager.PlaySound3DAtTransform("Fire_Douse", at);
            steam.Play();
            // Drops the stop still pending from an earlier call. Heated at 0 and again at 3
            // seconds, it steams until 7.5 rather than being cut off at 4.5.
            steam.CancelCalls();
            steam.CallLater(() => steam.Stop(), SECONDS);
        };
    }

    /// <summary>It snows indoors, on one potted tree.</summary>
    ParticleSystem PlaceSnow() =>
        new ParticleSystem
        {
            Emitter = { Shape = EmitterShape.Sphere, Radius = 0.32f },
            IsLooping = true,
            Rate = CALM_SNOW,
            Lifetime = new(4.5f, 5.5f),
            Speed = 0.05f,
            Gravity = 0.012f,
            Size = new(0.014f, 0.026f),
            SizeOverLife = Curve.Smooth((0, 0), (0.08f, 1), (0.9f, 1), (1, 0)),
            Palette = [Color.Hex("#FFFFFF"), Color.Hex("#E4ECFF")],
        }.PlaceUnder(Locator("cloud_place"), Vector3.Zero);
}
