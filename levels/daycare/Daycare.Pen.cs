internal sealed partial class Daycare
{
    /// <summary>The cannon's pitch for each crate, from the nearest on. All shots rise to about the same height.</summary>
    static readonly float[] _cannonAngles = [-70, -60, -50];

    /// <summary>
    /// The cannon and each loose block are given this same template. A puff swells from 0.4 of its
    /// size to full at a quarter of its life, then shrinks to nothing: one that lives 0.8 seconds
    /// is largest after 0.2.
    /// </summary>
    static Template Poof => Asset("Daycare poof", static name => new Template(name, static () => new ParticleSystem
            {
                Look = ParticleLook.Cloud,
                Bursts = [new Burst(0, 12)],
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.06f,
                    Angle = 45,
                },
                Duration = 0.1f,
                Lifetime = new(0.4f, 0.8f),
                Speed = new(0.7f, 1.5f),
                Drag = 3,
                Size = new(0.1f, 0.2f),
                SizeOverLife = Curve.Smooth((0, 0.4f), (0.25f, 1), (1, 0)),
                Palette = [Color.Hex("#FFF8EA"), Color.Hex("#FBE3F0")],
                IsLit = true,
                Glow = 0.6f,
            }));

    /// <summary>
    /// Each launched figure's shadow caster raises this as it moves, and the receiver on the crates
    /// hears it. The two meet only through the channel's name.
    /// </summary>
    static Vector3EventData FigureFlies => Channel<Vector3EventData>("Daycare_FigureFlies");

    /// <summary>A shadow on the crates shows where a figure comes down.</summary>
    static void PlaceFlightShadow(DaycareCannon cannon, List<SceneObject> crates)
    {
        // Shots switch the shadow through this channel: 1 when the cannon fires, 0 when the figure
        // lands.
        var visibility = Channel<FloatEventData>("Daycare_FlightShadow");
        cannon.OnFired.AddCallback(_ => visibility.Invoke(1));
        cannon.OnLanded.AddCallback((_, _) => visibility.Invoke(0));
        MeshRenderer[] renderers = [.. crates.SelectMany(static crate => crate.GetAllInChildren<MeshRenderer>())];
        foreach (var renderer in renderers)
        {
            // Smaller than a crate, and dark from the top of the flight on.
            renderer.Properties.Set(ShaderProps.BLOB_RADIUS, 0.16f);
            renderer.Properties.Set(ShaderProps.BLOB_HEIGHT, 3);
        }

        var receiver = new BlobShadowReceiver
        {
            _Renderers = renderers,
            _onShadowCasterOneMove = FigureFlies,
            _onShadowCasterOneVisibilityUpdated = visibility,
        };
        // One receiver serves all the crates, since it holds the renderers of every one; the first
        // crate merely carries it.
        crates[0].Add(receiver);
    }

    void PlacePen(DaycareTube tube)
    {
        var things = Model.Load(THINGS);
        // The angles set how many crates there are: three give crate_0 to crate_2, and a fourth
        // would need a crate_3 in the model and a crate_place_3 in the room. ToList matters, since
        // the crates are walked several times below and a lazy query would place new ones on each
        // walk.
        var crates = _cannonAngles.Select((_, i) => things.Place($"crate_{i}", Locator($"crate_place_{i}"))).ToList();
        var gun = things.Place("cannon", Locator("cannon_place"));
        gun.Part("barrel").Transform.LocalEuler = new Vector3(-25, 0, 0);
        gun.Transform.LocalEuler = new Vector3(0, 50, 0);
        // Zip pairs by position, so crate_0 gets -70, crate_1 -60 and crate_2 -50. The crates must
        // therefore be numbered from the nearest on, like the angles.
        var cannon = new DaycareCannon
        {
            _Base = gun.Transform,
            _Barrel = gun.Part("barrel").Transform,
            _LaunchableDuvuvPrefab = new Template("Launched Duvuv", static () =>
            {
                var figure = CreatureFigure.Create("Launched Duvuv", scale: 2).Object;
                figure.Add(new BlobShadowCaster { _Delegates = { OnMove = FigureFlies } });
                return figure;
            }),
            _PoofPrefab = Poof,
            _PoofSpawnLocation = gun.Part("muzzle").Transform,
            _targets = [.. crates.Zip(_cannonAngles, static (crate, angle) => new DaycareCannon.Target(MakeShakeable(crate), angle))],
            _Listeners = { OnLaunchDuvuv = [Launch] },
        };
        Locator("cannon_place").Object.Add(cannon);
        PlaceFlightShadow(cannon, crates);
        // ToList takes each crate's children as they are now, so a child added to a crate later
        // isn't in the beds' lists. The lists keep the order of the cannon's targets.
        Place(
            "Beds",
            new DaycareBeds
            {
                _Tube = tube,
                _Cannon = cannon,
                _Roster = Creatures.Roster,
                _Crates = [.. crates.Select(static crate => crate.Transform.Children.ToList())],
                _Floor = Root.Object.Get<Floor>()!,
            }
        );
        Place("Light on the cannon", Locator("cannon_lamp"), new Light { Intensity = 1, Range = 3.2f });

        // The button raises the same channel as a traveller at the end of the tube, so a press
        // reaches the cannon just as an arrival does.
        Controls.PlaceButton("button_large", Locator("fire_place"), Launch).Object.Name = "Daycare_Fire";
        LocalisedText.Place(Locator("fire_text"), "Daycare_Sign_Fire", Palette.Ink, size: 0.055f, maxWidth: 0.16f);

        SaveObject.PersistInPack(RobotArm.PlaceGlove(Locator("glove_place")), "Daycare_PowerGlove");
        var sign = LocalisedText.Place(Locator("glove_text"), "Daycare_Sign_Glove", Palette.Cream, size: 0.056f, maxWidth: 0.59f);
        sign.Align = TextAlign.Center;
        // The save key is built from the block's name, so each block needs a name of its own, or
        // two would share one key.
        foreach (var block in RobotArm.Place(Locator("arm_place")))
        {
            block.Object.Add(new StrayBlockReturn { _Block = block, _Poof = Poof });
            // What the player has built stands on the next visit.
            SaveObject.Persist(
                block.Object,
                $"Daycare_{block.Object.Name}",
                new SavableTransform { _settings = new(SavableTransform.Space.World, position: true, rotation: true, scale: false) }
            );
        }

        LocalisedText.Place(Locator("pen_text"), "Daycare_Sign_Pen", Palette.Ink, size: 0.105f, maxWidth: 1.58f);

        static PunchTriggeredObject MakeShakeable(SceneObject crate) =>
            crate.Add(
                new PunchTriggeredObject
                {
                    _motionType = PunchTriggeredObject.Motion.Rotation,
                    _punchAmount = new Vector3(5, 3, 11),
                    _duration = 0.7f,
                    _canBeInterrupted = true,
                }
            );
    }
}
