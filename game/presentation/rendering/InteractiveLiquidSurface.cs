/// <summary>Water that ripples and splashes when an item falls in, and reports the item. Its object needs a trigger collider.</summary>
internal sealed class InteractiveLiquidSurface : Component
{
    public const float SPLASH_TIMEOUT = 0.35f; // seconds

    public static readonly int IMPACT_POINT = ShaderProperty.Id("_ImpactPoint"),
        IMPACT_INTENSITY = ShaderProperty.Id("_ImpactIntensity");

    const float RISE_SECONDS = 0.25f;
    const float AGITATED_INTENSITY = 0.7f;

    /// <summary>The surface. Splashes are at the height of its origin.</summary>
    internal required Renderer _Renderer;

    /// <summary>A template that the pool knows, such as <see cref="Droplets"/>.</summary>
    internal Template? _SplashVFXTemplate;

    /// <summary>Turns on <see cref="Surface.RIPPLE"/> for the renderer.</summary>
    internal bool _supportsRipple = true;
    internal float _rippleFadeTime = 5; // seconds

    /// <summary>The large splash is for a surface that is still agitated from the one before.</summary>
    [SoundName]
    internal string _smallSplashSound = "Water_Splash",
        _largeSplashSound = "Water_Splash";

    internal readonly Delegates _Delegates = new();

    float _impactIntensity;
    bool _canSplash = true;

    /// <summary>A small splash of clear water.</summary>
    public static Template Droplets => Asset("vfx-splash-droplets", static name => new Template(name, static () => BuildSplash(1)));

    /// <summary>The splash of a character that jumps in.</summary>
    public static Template BigSplash => Asset("vfx-splash-big", static name => new Template(name, static () => BuildSplash(3)));

    public VXCallback<Item> OnItemHitSurface { get; } = new();

    protected override void OnCreate()
    {
        if (!_supportsRipple)
            return;

        _Renderer.EnableFeature(Surface.RIPPLE);
        SetImpactIntensity(0);
    }

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (!_canSplash || touch.Body is not { } body)
            return;

        // The hand that lowers a small item dips in first, and must not use up the item's splash.
        if (body.Object.GetInParents<HandCollider>() is not null && !ItemManager.IsItem(body.Object))
            return;

        // One plunge makes one splash, however many colliders the body has.
        _canSplash = false;
        CallLater(SetCanSplashTrue, SPLASH_TIMEOUT);
        if (!ItemManager.IsItem(body.Object, out var item))
            return;

        _Delegates.OnItemHitSurface?.Invoke(item);
        OnItemHitSurface.Run(item);
        Impact(item.Transform.Position with { Y = _Renderer.Transform.Position.Y });
    }

    /// <summary>Ripples, splashes and sounds at a point in world space.</summary>
    public void Impact(Vector3 impactPoint)
    {
        if (_supportsRipple)
        {
            _Renderer.SetInstancedProperty(IMPACT_POINT, impactPoint);
            TweenIntensity(1, RISE_SECONDS).Ease(Ease.OutSine).OnComplete(FadeRipple);
        }

        if (_SplashVFXTemplate is { } splash)
            PoolManager.Instance?.Spawn(splash.Name, impactPoint, Quaternion.Identity);

        var sound = _impactIntensity < AGITATED_INTENSITY ? _smallSplashSound : _largeSplashSound;
        if (sound != "")
            VXAudioManager.PlaySound3DAtVector3(sound, impactPoint);
    }

    public void FadeRipple() => TweenIntensity(0, _rippleFadeTime).Ease(Ease.InOutSine);

    public void SetImpactIntensity(float value) => _Renderer.SetInstancedProperty(IMPACT_INTENSITY, _impactIntensity = value);

    public void SetCanSplash(bool canSplash) => _canSplash = canSplash;

    public void SetCanSplashTrue() => SetCanSplash(true);

    Tween TweenIntensity(float to, float seconds)
    {
        Tween.Kill(_Renderer);
        return Tween.Value(_impactIntensity, to, seconds, SetImpactIntensity).Target(_Renderer);
    }

    static SceneObject BuildSplash(float scale)
    {
        var root = new SceneObject("Splash") { Transform = { LocalScale = new Vector3(scale) } };
        root.Add(
            new ParticleSystem
            {
                Duration = 0.1f,
                Bursts = [new(0, 14)],
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.035f,
                    Angle = 24,
                },
                Lifetime = new(0.35f, 0.5f),
                Speed = new(0.8f, 1.4f),
                Gravity = 0.55f,
                Size = new(0.01f, 0.022f),
                SizeMultiplier = scale,
                SizeOverLife = Curve.Smooth((0, 0.6f), (0.3f, 1), (1, 0.2f)),
                Stretch = 0.012f,
                Palette = [Color.Hex("#F2FBFA"), Color.Hex("#BFE9EE")],
            }
        );
        return root;
    }

    internal sealed class Delegates
    {
        public ItemEventData? OnItemHitSurface;
    }
}
