/// <summary>Factory for the small things that the customers bring.</summary>
internal static class CustomerThings
{
    /// <summary>
    /// One model holds the butter, the finger trap and the lighter, each of which is placed by the
    /// name of its part.
    /// </summary>
    public const string MODEL = "customers/things";

    /// <summary>Metres around the butter's tip, and around the flame, in which they work.</summary>
    const float REACH = 0.08f;

    /// <summary>
    /// Shared by the flecks at the butter's tip and by ButterDrips, so that both match.
    /// </summary>
    static readonly Color _butterColor = Color.Hex("#FBE06A");

    /// <summary>A cloud in which a thing as large as the toaster can vanish.</summary>
    public static Template Puff => new(nameof(Puff), static () => new ParticleSystem
            {
                Look = ParticleLook.Cloud,
                Bursts = [new Burst(0, 34)],
                Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(0.46f, 0.26f, 0.2f) },
                Lifetime = new(0.4f, 0.8f),
                Speed = new(0.1f, 0.35f),
                Size = new(0.12f, 0.24f),
                SizeOverLife = Curve.Smooth((0, 0.4f), (0.15f, 1), (1, 0)),
                Palette = [Color.Hex("#F1EAF2"), Color.Hex("#D9CFE0")],
                IsLit = true,
                Glow = 0.55f,
            });

    /// <summary>
    /// The butter hears both channels and raises neither here. PlaceFingerTrap must be given the
    /// same two, since the trap's wetness raises the first and its breaking the second.
    /// </summary>
    public static Item PlaceButter(WetnessInfoEventData trapButtered, BasicEventData trapBroken)
    {
        var item = LooseItems
            .Place(MODEL, "butter", locator: null, mass: 0.25f, GameLayers.NO_HAND_PUSH)
            .HeldBy(new Vector3(0, 0.025f, 0), radius: 0.026f);
        // Everything that the butter touches is measured from "butter_tip": the flecks spring from
        // there and the sphere of its raycast is centred there.
        var (butter, tip) = (item.Object, item.Object.Part("butter_tip").Transform);
        var flecks = ItemEffects.Splash().PlaceUnder(tip);
        flecks.StartColor = _butterColor;
        // The wet action and the particle controller are added while the initialiser runs, so both
        // are on the object before the Butter that refers to them. The liquid type matters beyond
        // this method: ArsonistCustomer ignores wetness whose last liquid is not Butter.
        butter.Add(
            new Butter
            {
                _InteractiveObject = item.InteractiveObject,
                _WetAction = butter.Add(
                    new WetAction
                    {
                        _mustBeActivated = true,
                        _StartingLiquidType = LiquidData.Type.Butter,
                        _liquidRenderType = WetAction.LiquidRenderType.None,
                    }
                ),
                _ButterParticles = butter.Add(new ParticleSystemController { _ParticleSystem = flecks, _startEnabled = false }),
                _ButterStick = butter.Part("butter_stick").Transform,
                _minButterStickScale = 0.45f,
                // Not the gloves: butter never dries.
                _raycastSettings = Sphere(tip, GameLayers.Scenery & ~Layers.Mask(GameLayers.NO_HAND_PUSH)),
                _Listeners = { OnFingerTrapButtered = trapButtered, OnFingerTrapBroken = trapBroken },
            }
        );
        return item;
    }

    /// <summary>The trap between a character's bones "finger.L" and "finger.R". The character must face north.</summary>
    public static FingerTrap PlaceFingerTrap(
        CharacterBase victim,
        BasicEventData started,
        WetnessInfoEventData buttered,
        BasicEventData broken
    )
    {
        // Placed under the victim's own transform, so the trap moves along with the character.
        var trap = Model.Load(MODEL).Place("finger_trap", victim.Transform);
        var renderer = trap.Get<MeshRenderer>()!;
        // Kinematic, so that gravity and knocks do not carry the trap off the fingers.
        trap.Add(new Body { IsKinematic = true });
        // Starts inactive, and does not dry, so progress that the player has made with the butter
        // is not lost in a pause. Each update of the wetness goes out on the buttered channel,
        // which the trap below, the customer and the butter listen to.
        var wettable = trap.Add(
            new WettableProperty
            {
                _startActive = false,
                _canDry = false,
                _overrideWetnessIncreaseSpeed = true,
                _wetnessIncreaseSpeed = 0.02f,
                _Delegates = { OnWetnessUpdated = buttered },
            }
        );
        trap.Add(new WettableObject { _WettableProperty = wettable, _Renderers = [renderer] });
        // The position is read when the trap breaks and not when it is placed, so the crumbs
        // appear where the hands are at that moment.
        ChannelRelay
            .On(broken)
            .Call(() => ItemEffects.Spawn(ItemEffects.Crumbs, trap.Transform.Position, Color.Hex("#F4C45A"), scale: 2.2f));
        // The trap is tied to both finger bones and both ends of the puzzle: it hears the start
        // and the buttering, and raises the break. That one break frees the customer's arms,
        // spawns the crumbs, tells the butter and lets the visit's script go on.
        return trap.Add(
            new FingerTrap
            {
                _ConnectionPoint1 = victim.Object.Part("finger.L").Transform,
                _ConnectionPoint2 = victim.Object.Part("finger.R").Transform,
                _Renderer = renderer,
                _Wettable = wettable,
                _defaultLength = 0.125f,
                _maxScale = 2.2f,
                _Listeners = { OnFingerTrapSequenceStart = started, OnButtered = buttered },
                _Delegates = { OnBreak = broken },
            }
        );
    }

    /// <summary>
    /// The order of construction matters: the glow object comes first, because the light and the
    /// burning sphere both use it, then the lighter, and last the flame, which needs a reference to
    /// the finished lighter.
    /// </summary>
    public static Item PlaceLighter()
    {
        var item = LooseItems
            .Place(MODEL, "lighter", locator: null, mass: 0.15f, GameLayers.NO_HAND_PUSH)
            .HeldBy(new Vector3(0, 0.01f, 0), radius: 0.018f);
        var (body, flame) = (item.Object, item.Object.Part("lighter_flame"));
        // Sits 0.04 above the flame part and does two jobs: it carries the light, and it is the
        // centre of the sphere in which the lighter burns things. Moving it shifts both.
        var glow = new SceneObject("Flame light", flame.Transform) { Transform = { LocalPosition = new Vector3(0, 0.04f, 0) } };
        var light = new Light
        {
            Color = Color.Hex("#FFB05C"),
            Intensity = 0.3f,
            Range = 0.65f,
            Enabled = false,
        };
        // AddCover runs inside this initialiser and adds its component to the cover part, so the
        // cover exists before the lighter does. The light starts disabled, so a lighter that has
        // just been placed casts no glow.
        var lighter = body.Add(
            new Lighter
            {
                _InteractiveObject = item.InteractiveObject,
                _Cover = AddCover(),
                _BurnAction = body.Add(new BurnAction()),
                _Light = glow.Add(light),
                _WickRenderer = body.Part("lighter_wick").Get<MeshRenderer>()!,
                _RaycastSettings = Sphere(glow.Transform, GameLayers.Scenery),
            }
        );
        // Goes on the flame part rather than on the body, and follows the lighter through the
        // reference.
        flame.Add(new LighterFlame { _Lighter = lighter, _Flame = BezierMeshFlame.Create(flame.Transform, height: 0.06f) });
        return item;

        RotatorTriggeredObject AddCover()
        {
            // The cover turns 125 about its Z axis. Opening takes 0.16 seconds and overshoots a
            // little before it settles, as OutBack does. Closing takes 0.2 and speeds up towards
            // the end without overshooting.
            var cover = new RotatorTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Z, 125),
                _ForwardMoveSettings = new() { _moveTime = 0.16f, _easeType = Ease.OutBack },
                _ReverseMoveSettings = new() { _moveTime = 0.2f, _easeType = Ease.InQuad },
            };
            return body.Part("lighter_cover").Add(cover);
        }
    }

    /// <summary>A material that shows one of the pictures in assets/pictures/customers.</summary>
    public static Material Picture(string name)
    {
        var material = Material.Opaque.With(Surface.PICTURE);
        material.Properties.Set(ShaderProps.MAIN_TEX, Texture.Load($"customers/{name}"));
        return material;
    }

    /// <summary>A thin trail of puffs, for a hot drink or a smouldering tuft.</summary>
    public static ParticleSystem PlaceWisp(Transform at, Color color, float size) =>
        new SceneObject("Wisp", at).Add(
            new ParticleSystem
            {
                Look = ParticleLook.Cloud,
                IsLooping = true,
                Rate = 5,
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = size / 6,
                    Angle = 10,
                },
                Lifetime = new(1, 1.5f),
                Speed = new(2 * size, 3 * size),
                Size = new(0.6f * size, size),
                SizeOverLife = Curve.Smooth((0, 0.15f), (0.6f, 1), (1, 0)),
                StartColor = color,
                IsLit = true,
                Glow = 0.5f,
            }
        );

    /// <summary>Drops that run down a melting block of butter.</summary>
    public static ParticleSystem ButterDrips() =>
        new()
        {
            PlaysOnEnable = false,
            Duration = 0.15f,
            Rate = 45,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.05f,
                Angle = 60,
            },
            Lifetime = new(0.25f, 0.4f),
            Speed = new(0.3f, 0.6f),
            Gravity = 0.45f,
            Size = new(0.008f, 0.018f),
            StartColor = _butterColor,
            IsLit = true,
            Glow = 0.5f,
        };

    /// <summary>
    /// Shared by butter and lighter, so REACH sets how near both must come. The origin is a
    /// transform and not a point, which lets the sphere travel with the item in the hand. Trigger
    /// volumes are ignored, so the attach and reach zones around a character do not get in the way.
    /// </summary>
    static RaycastSettings Sphere(Transform origin, uint layers) =>
        new()
        {
            _Origin = origin,
            _radius = REACH,
            _LayerMask = layers,
            _QueryTriggers = TriggerMode.Ignore,
        };
}
