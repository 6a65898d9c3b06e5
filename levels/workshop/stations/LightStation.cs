using static NamedAssets;

/// <summary>
/// The button blends the whole room to a foggy dusk, in which the lantern flickers, and back.
/// The machine puffs while the can is in it, the sign stutters when it is hit, and the television plays a video.
/// </summary>
/// <param name="daylight">The floor's own lighting.</param>
internal sealed class LightStation(LightingConfigData daylight) : WorkshopStation
{
    const string MODEL = "workshop/light";
    const int DAY = 0, DUSK = 1;
    const float BLEND_TIME = 2;         // seconds

    static readonly Color _flame = Color.Hex("#FFC247");

    SceneObject _street = null!;

    /// <summary>For the floor, which applies it whenever the elevator arrives.</summary>
    public MultiConfigLightingApplicator Applicator { get; private set; } = null!;

    public override float ViewPitch => 24;

    static VideoClip Voyage => Asset(new VideoClip { Name = "Light_Voyage", Length = 6, Background = Color.Hex("#F6B88A"), BuildSet = BuildVoyage });

    public override void Build()
    {
        _street = Model.Load(MODEL).Place("street", Bench);
        PlaceDusk();
        PlaceFogMachine();

        var glow = Place("Glow", Part("neon_board")).Add(new Light { Color = Color.Hex("#FF7FC0"), Intensity = 0.25f, Range = 1 });
        glow.Transform.LocalPosition = new Vector3(0, 0, -0.15f);
        Add("neon_board", new Body { IsKinematic = true });
        Add("neon_board", new NeonSign { _Renderer = RendererOf("neon_tubes"), _Light = glow });
        Add("screen", new VideoPlayer { Clip = Voyage, TargetRenderer = RendererOf("screen"), IsLooping = true, PlaysOnStart = true });
    }

    static Action<float> BuildVoyage(Transform stage)
    {
        var (sun, boat, sea) = (Puppet("puppet_sun"), Puppet("puppet_boat"), Puppet("puppet_sea"));
        return seconds =>
        {
            var swell = MathF.Sin(seconds * MathF.PI);
            sun.LocalPosition = new Vector3(1, 0.5f + 0.2f * MathF.Sin(seconds * MathF.PI / 3), 2);
            (boat.LocalPosition, boat.LocalRotation) = (new Vector3(seconds * 0.9f - 2.7f, -0.35f, 1), Rotations.Euler(0, 0, 8 * swell));
            sea.LocalPosition = new Vector3(0.2f * swell, 0, 0);
        };

        Transform Puppet(string node) => Model.Load(MODEL).Place(node, stage).Transform;
    }

    void PlaceDusk()
    {
        var (pushed, dusk) = (Channel("Light_ButtonPushed"), Asset<LightingConfigData>("Light_Dusk"));

        var lantern = Add("lantern", new Light { Color = _flame, Intensity = 0.85f, Range = 2.2f });
        Add("lantern", new PixelLightFlicker { _flickerType = PixelLightFlicker.FlickerType.Erratic, _intensityRange = new(0.8f, 0.9f) });
        var config = new LightingConfig { _Data = dusk, _MainLights = [new LightDef(lantern)] };
        Place("Dusk", Bench, new LightingProfile
        {
            _LightingConfig = config.WithAmbient("#9AA4F0", "#8A78B8", "#4A3450", 0.5f).WithKey("#FF9E7A", 0.16f).WithFog("#6F6AA8", 0.1f, FogKind.ExponentialSquared),
        });
        Applicator = Place("Daytime", Bench).Add(new MultiConfigLightingApplicator { _LightingConfigDatas = [daylight, dusk] });

        var blend = Applicator.Object.Add(new LightingBlenderTriggeredObject
        {
            _MultiConfigLightingApplicator = Applicator,
            _forwardSettings = { _targetConfigIndex = DUSK, _duration = BLEND_TIME },
            _reverseSettings = { _targetConfigIndex = DAY, _duration = BLEND_TIME },
        });
        Applicator.Object.Add(new TriggeredObjectController
        {
            _Listeners = { PlayForward = pushed, forwardEventIsToggle = true },
            _TriggeredObjects =
            [
                blend,
                Add("lantern", new InstancedColorTriggeredObject { _Renderers = [RendererOf("lantern")], _ForwardTween = { _Color = _flame }, _ReverseTween = { _Color = _flame.WithAlpha(0), _delay = 1.5f } }),
                Applicator.Object.Add(new ReflectionProbeIntensityTriggeredObject
                {
                    _Probe = Applicator.Object.Add(new ReflectionProbe { Size = new Vector3(3) }),
                    _forwardTween = { _intensity = 0.4f, _duration = BLEND_TIME },
                    _reverseTween = { _intensity = 1, _duration = BLEND_TIME },
                }),
            ],
        });

        Controls.Place("button_large", Part("button_place"), press => new PushButton
        {
            _ButtonMoveParams = press,
            _deactivateAutomatically = true,
            _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Large,
            _EventDelegates = { OnActivate = pushed },
        });
    }

    void PlaceFogMachine()
    {
        var socket = AttachRing.Place(Part("can_seat"), "Light_FogSocket", Part("can_ring"), radius: 0.08f);
        var can = LooseItems.Place(MODEL, "fog_can", Part("can_place"), mass: 0.4f);
        can.Fits(new AttachSettings { _AttachPoint = socket.Data });

        Add("funnel", new FogMachine
        {
            _CanisterAttachPoint = socket,
            _CaniserItemData = can.Data,
            _HoseRenderer = RendererOf("hose"),
            _startSound = "Steam_Burst",
            _loopSound = "Steam_Loop",
            _endSound = "Fire_Douse",
            _point = TeleportPoint.Data,
            _FogParticles = Add("funnel", new ParticleSystem
            {
                Emitter = { Shape = EmitterShape.Sphere, Radius = 0.02f },
                PlaysOnEnable = false,
                Rate = 12,
                IsLooping = true,
                Lifetime = 2.4f,
                Speed = 0.06f,
                Gravity = -0.012f,
                Size = new(0.12f, 0.2f),
                SizeOverLife = Curve.Smooth((0, 0.2f), (0.6f, 1), (1, 0)),
                StartColor = Color.Hex("#E9DEFF").WithAlpha(0.6f),
            }),
        });
    }

    Transform Part(string name) => _street.Part(name).Transform;

    Renderer RendererOf(string part) => _street.Part(part).Get<Renderer>()!;

    T Add<T>(string part, T component) where T : Component => _street.Part(part).Add(component);
}
