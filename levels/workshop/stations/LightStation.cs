/// <summary>
/// One button blends the room to dusk, one switches it to night, one dulls the brass ball. The canister fogs the room, and makes the
/// neon sign stutter when thrown at it. The show on the television lights the bench. Leaving restores the room's own light.
/// </summary>
internal sealed class LightStation : WorkshopStation
{
    const string MODEL = "workshop/light";
    /// <summary>
    /// Positions in the applicator's list of configs, which must stay in this order: day first,
    /// then dusk.
    /// </summary>
    const int DAY = 0,
        DUSK = 1;

    /// <summary>
    /// Set at the start of Build; Part, RendererOf and Add all look things up in it, so nothing can
    /// be placed before.
    /// </summary>
    SceneObject _things = null!;

    public override float ViewPitch => 27;

    static LightingConfigData RoomLight => Asset<LightingConfigData>("Workshop");
    static LightingConfigData Day => Asset<LightingConfigData>("Light_Day");
    static LightingConfigData Dusk => Asset<LightingConfigData>("Light_Dusk");
    static LightingConfigData Night => Asset<LightingConfigData>("Light_Night");
    static ReflectionProbeID BallProbe => Asset<ReflectionProbeID>("Light_Ball");

    public override void Build()
    {
        _things = Model.Load(MODEL).Place("things", Bench);
        PlaceProfiles();
        PlaceSwitches();
        PlaceFogMachine();
        PlaceTelevision();

        Add("lantern_light", new Light { Color = Color.Hex("#FFB45A"), Range = 0.8f });
        // The lantern's light is given no intensity of its own, because the flicker keeps it
        // moving between 0.65 and 0.9.
        Add(
            "lantern_light",
            new PixelLightFlicker { _flickerType = PixelLightFlicker.FlickerType.Erratic, _intensityRange = new(0.65f, 0.9f) }
        );
        // Kinematic, so the sign can be hit by the canister without being knocked away.
        Add("neon", new Body { IsKinematic = true });
        Add(
            "neon",
            new NeonSign
            {
                _Renderer = RendererOf("neon_tubes"),
                _Light = Add("neon_light", new Light { Color = Color.Hex("#FF6AB0"), Range = 1.2f }),
            }
        );

        // Baked once, from where things stand at the end of Build. Only contributors within 0.25
        // of the runner tint it.
        new GIBaker
        {
            giReceivers = [Add("runner", new GIReceiver { _Renderer = RendererOf("runner") })],
            giContributors = [RendererOf("television"), RendererOf("lantern"), RendererOf("brass_ball")],
            maxContributingDistance = 0.25f,
        }.Bake();
    }

    void PlaceProfiles()
    {
        // Handed to the dusk config as a main light, so it comes and goes with that config and not
        // by itself.
        var setting = Add(
            "dusk_light",
            new Light
            {
                Color = Color.Hex("#FF9E5E"),
                Intensity = 0.5f,
                Range = 2.4f,
            }
        );
        var dusk = new LightingConfig
        {
            _Data = Dusk,
            _MainLights = [new(setting)],
            _ReflectionProbes = [new(BallProbe, 0.6f)],
        }
            .WithAmbient("#E8A8A0", "#B07C98", "#5E3E62", 0.5f)
            .WithKey("#FF9A5A", 0.3f)
            .WithFog("#8A5478", 0.2f, FogKind.ExponentialSquared);
        var night = new LightingConfig { _Data = Night }
            .WithAmbient("#8FA4F0", "#6672B8", "#3A3A6A", 0.4f)
            .WithKey("#B8C8FF", 0.1f)
            .WithFog("#2A2F4F", 0.08f, FogKind.ExponentialSquared);
        // Sets only the ball's reflection. Ambient, key light and fog are missing on purpose: they
        // come from the room's own config, which the override below names as its base.
        var day = new LightingConfig { _Data = Day, _ReflectionProbes = [new(BallProbe)] };

        Place("Day", Bench, new LightingProfileOverride { _LightingConfig = day, _BaseConfigData = RoomLight });
        Place("Dusk", Bench, new LightingProfile { _LightingConfig = dusk });
        Place("Night", Bench, new LightingProfile { _LightingConfig = night });
    }

    void PlaceSwitches()
    {
        // The order has to match DAY and DUSK, which the blending switch uses as indexes.
        var applicator = Bench.Object.Add(new MultiConfigLightingApplicator { _LightingConfigDatas = [Day, Dusk] });
        // Reached in two ways: the configs find it by its ID through the interface, and the dull
        // switch holds it directly.
        var probe = Add("brass_ball", new ReflectionProbe { Size = new Vector3(0.1f) });
        Add("brass_ball", new ReflectionProbeInterface { _ID = BallProbe, _Probe = probe });

        // Kept in an array so that leaving can reset all three at once.
        TriggeredObjectBase[] switches =
        [
            WithButton(
                "dusk",
                new LightingBlenderTriggeredObject
                {
                    _MultiConfigLightingApplicator = applicator,
                    _forwardSettings = { _targetConfigIndex = DUSK, _duration = 4 },
                    _reverseSettings = { _targetConfigIndex = DAY, _duration = 2 },
                }
            ),
            WithButton("night", new LightingTriggeredObject { _ForwardConfigData = Night, _ReverseConfigData = Day }),
            WithButton(
                "dull",
                new ReflectionProbeIntensityTriggeredObject
                {
                    _Probe = probe,
                    _forwardTween = { _intensity = 0.1f, _duration = 1 },
                    _reverseTween = { _intensity = 1, _duration = 1 },
                }
            ),
        ];

        TeleportPoint.OnPointExited.AddCallback(() =>
        {
            // Stopped first, or a running blend would go on changing the light after the reset.
            // The switches then go to their reverse state, so the next push plays each of them
            // forward again.
            applicator.StopBlend();
            foreach (var prop in switches)
                prop.LoadIntoState((int)TriggeredObjectBase.State.Reverse);

            // A blend that was cut short has left its lamp half lit.
            LightingManager.GetLightingConfig(Dusk)?.Unapply();
            // Comes last, because resetting the dusk and night switches leads back to Day and not
            // to the room's own config.
            LightingManager.SetCurrentConfigAndApply(RoomLight);
        });
    }

    void PlaceFogMachine()
    {
        var here = TeleportPoint.Data;
        // The canister, the fog machine and the fog adjuster all refer to this one socket, so
        // putting the canister in works on both machines.
        var socket = AttachRing.Place(Part("canister_place"), "Light_CanisterSocket", Part("canister_ring"), radius: 0.12f);

        var canister = LooseItems.Place(MODEL, "fog_can", Part("canister_start"), mass: 0.3f);
        canister.Fits(new AttachSettings { _AttachPoint = socket.Data });
        Add(
            "fog_machine",
            new FogMachine
            {
                _CanisterAttachPoint = socket,
                _CaniserItemData = canister.Data,
                _FogParticles = PlacePuffs(),
                _HoseRenderer = RendererOf("hose"),
                _startSound = "Steam_Burst",
                _loopSound = "Steam_Loop",
                _endSound = "Fire_Douse",
                _point = here,
            }
        );
        // Changes the room's fog only for this teleport point, between densities 0.03 and 0.4, and
        // takes three seconds over it.
        Add(
            "fog_machine",
            new DynamicFogAdjuster
            {
                _activeRegions = [Asset<VXTeleportRegionData>("Workshop")],
                _canisterAttachPointData = socket.Data,
                _tweenPoints = [here],
                _tweenTime = 3,
                _densityPoints = [new(here, _minDensity: 0.03f, _maxDensity: 0.4f)],
            }
        );
    }

    void PlaceTelevision()
    {
        var screen = Add("screen_place", new MeshRenderer { Mesh = Mesh.Quad(), Material = new Material(Shader.UNLIT) });
        // Gives the square a 4:3 shape.
        screen.Transform.LocalScale = new Vector3(0.32f, 0.24f, 1);
        var player = Add(
            "television",
            new VideoPlayer
            {
                Clip = BoatShow.Clip,
                TargetRenderer = screen,
                IsLooping = true,
                PlaysOnStart = true,
            }
        );
        var light = Add("screen_light", new Light { Intensity = 1.3f, Range = 0.7f });
        // Found by the clip's name, so colour data must exist under that same name.
        var colors = VideoColorData.Load(BoatShow.Clip.Name);

        // The frame number is the index into the colours, so the light keeps step with the
        // picture, also when the clip loops.
        player.FrameReady.AddCallback((_, frame) => light.Color = colors.GetLightColorAtIndex(frame));
    }

    /// <summary>
    /// Does not play by itself; the fog machine holds it and decides when. Negative gravity makes
    /// the puffs rise, and their size falls to 0 at the end of life, so they shrink away instead of
    /// popping.
    /// </summary>
    ParticleSystem PlacePuffs() =>
        Add(
            "nozzle",
            new ParticleSystem
            {
                Look = ParticleLook.Cloud,
                Emitter = { Shape = EmitterShape.Sphere, Radius = 0.02f },
                PlaysOnEnable = false,
                IsLooping = true,
                Rate = 7,
                Lifetime = 2,
                Speed = 0.07f,
                Gravity = -0.015f,
                Size = new(0.09f, 0.16f),
                SizeOverLife = Curve.Smooth((0, 0.3f), (0.6f, 1), (1, 0)),
                Palette = [Color.Hex("#F8E4EC"), Color.Hex("#EBCBDD")],
            }
        );

    /// <summary>Places a button that plays the prop forward and back in turn.</summary>
    TriggeredObjectBase WithButton(string name, TriggeredObjectBase prop)
    {
        // From "dusk" come the channel Light_dusk_Pushed and the part dusk_place, which holds both
        // the button and the prop.
        var pushed = Channel($"Light_{name}_Pushed");
        Controls.PlaceButton("button_large", Part($"{name}_place"), pushed);
        (prop._Listeners.PlayForward, prop._Listeners.forwardEventIsToggle) = (pushed, true);
        // Added after its listeners are filled in, so the prop has its event from the start. As
        // that event is a toggle, one channel plays it both ways.
        return Add($"{name}_place", prop);
    }

    Transform Part(string name) => _things.Part(name).Transform;

    /// <summary>
    /// The part must carry a MeshRenderer; the exclamation mark only quiets the compiler.
    /// </summary>
    MeshRenderer RendererOf(string part) => _things.Part(part).Get<MeshRenderer>()!;

    /// <summary>
    /// Returns the component, so a call can sit inside another's initializer, as the neon sign's
    /// light does. One part can take several components.
    /// </summary>
    T Add<T>(string part, T component)
        where T : Component => _things.Part(part).Add(component);
}
