/// <summary>
/// The screen that rolls down in front of the round window while the projector is switched on. Once it has burnt, the slide shows on
/// the whole window.
/// </summary>
internal sealed class CEOOfficeProjectorScreen : StateMachine
{
    const float PROJECTOR_HEIGHT_MIN = -4; // metres
    const float DISABLE_COLLIDERS_DELAY = 0.25f; // seconds
    const float FADE_SPEED = 1; // per second
    const float FIRE_RADIUS = 1; // metres, as long as there is cloth on all sides
    const float FIRE_SPREAD = 0.38f; // burn amount at which the fire has that radius
    const float FIRE_INTENSITY = 3;

    internal required VXInstanceIDData _ProjectorID;

    /// <summary>Forward is down.</summary>
    internal required MoverTriggeredObject _Mover;

    internal required CEOOfficeProjectorSlidesData _Slides;
    internal required BurnableProperty _BurnableProp;
    internal required BurnSettings _burnSettings;
    internal required MeshRenderer[] _BurnableRenderers;
    internal required Collider[] _BurnableColliders;

    /// <summary>On the rim of the hole that eats the cloth.</summary>
    internal required ParticleSystem _Flames;
    internal required Light _FireLight;
    internal readonly Listeners _Listeners = new();

    CEOOfficeProjector _Projector = null!;
    /// <summary>
    /// Empty until OnCreate fills it with one wrapper for each of the burnable renderers.
    /// </summary>
    BurnableRenderer[] _burnables = [];

    public enum State
    {
        Normal = 0,
        Burned = 1,
    }

    public VXCallback OnBurn { get; } = new();

    public MoverTriggeredObject Mover => _Mover;

    public bool IsBurned => (State)CurrentStateIndex == State.Burned;

    /// <summary>
    /// A screen restored as burnt skips the fire: renderers and colliders go off directly, with no
    /// sound, flames or OnBurn. The window therefore checks IsBurned for itself after its start.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (!IsBurned)
            return;

        foreach (var renderer in _BurnableRenderers)
            renderer.Enabled = false;

        DisableColliders();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // OnEnable subscribes to the projector's callbacks, so it has to be found by then.
        _Projector = VXInstanceIDManager.GetComponentOnObject<CEOOfficeProjector>(_ProjectorID)!;
        _burnables = [.. _BurnableRenderers.Select(renderer => new BurnableRenderer(renderer, _burnSettings))];
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnProjectorMovementUpdated, OnProjectorMoved);
        Hear(_Projector.OnActivationUpdated, OnProjectorActivationUpdated);
        Hear(_Projector.OnPowerUpdated, OnProjectorPowerUpdated);
        Hear(_Projector.OnSlideUpdated, OnSlideUpdated);
        Hear(_BurnableProp.OnBurned, Burn);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    /// <summary>
    /// Follows the switch and not the power, so the screen comes down even when batteries are
    /// missing.
    /// </summary>
    void OnProjectorActivationUpdated(bool isActive)
    {
        if (isActive)
            _Mover.PlayForward();
        else
            _Mover.PlayReverse();
    }

    /// <summary>
    /// The projector raises this whenever its state is set, even without a change. A repeat only
    /// restarts the fade from the visibility already reached.
    /// </summary>
    void OnProjectorPowerUpdated(bool isPowered)
    {
        foreach (var burnable in _burnables)
            burnable.FadeSlide(isPowered);
    }

    void OnProjectorMoved(float amount)
    {
        // The slide rises with the platform: an amount of 0 puts it at -4 metres, 0.5 at -2 and 1
        // at 0.
        foreach (var burnable in _burnables)
            burnable.SetProperty(ShaderProps.SLIDE_VERTICAL_OFFSET, float.Lerp(PROJECTOR_HEIGHT_MIN, 0, amount));
    }

    void OnSlideUpdated(int index)
    {
        // GetSlide clamps the index, so the -1 for a missing type gives the first slide.
        foreach (var burnable in _burnables)
            burnable.SetSlide(_Slides.GetSlide(index)._texture);
    }

    void Burn()
    {
        // A flame goes on burning the screen for as long as its colliders are there.
        if (IsBurned)
            return;

        // Set before the effects, because the colliders stay for another 0.25 seconds and a second
        // OnBurned in that time has to meet the guard above. The window's OnScreenMoved reads it
        // too, and from then on leaves the slide at full height.
        SetState((int)State.Burned);
        VXAudioManager.PlaySound3DAtTransform("ProjectorScreen_Burn", Transform);
        foreach (var burnable in _burnables)
            burnable.Burn();

        _Flames.Play();
        _FireLight.Enabled = true;
        // Uses the same speed and ease as each surface's own burn tween, so that the ring of
        // flames keeps pace with the hole in the cloth.
        Tween
            .Value(0, 1, _burnSettings.burnSpeed, SpreadFire)
            .SpeedBased()
            .Ease(_burnSettings.burnEase)
            .Target(this)
            .OnComplete(() => _FireLight.Enabled = false);
        CallLater(DisableColliders, DISABLE_COLLIDERS_DELAY);
        OnBurn.Run();
    }

    void SpreadFire(float burnAmount)
    {
        // The radius grows in proportion to the burn: 0.19 / 0.38 gives half a metre. The clamp
        // holds it at 0.08 metres at the very start and at 1 metre beyond 0.38.
        _Flames.Emitter.Radius = FIRE_RADIUS * Math.Clamp(burnAmount / FIRE_SPREAD, 0.08f, 1);
        // Stays at the full 3 up to a burn amount of 0.5, then falls in a straight line: 1.5 at
        // 0.75 and 0 at 1.
        _FireLight.Intensity = FIRE_INTENSITY * Math.Min(1, 2 * (1 - burnAmount));
        // The tween calls this again and again, and IsPlaying keeps it from repeating the stop.
        if (burnAmount >= FIRE_SPREAD && _Flames.IsPlaying)
            _Flames.Stop();
    }

    void DisableColliders()
    {
        foreach (var collider in _BurnableColliders)
            collider.Enabled = false;
    }

    internal sealed class Listeners
    {
        public FloatEventData? OnProjectorMovementUpdated;
    }

    internal readonly struct BurnSettings
    {
        /// <summary>
        /// The burn runs from 0 to 1, so a value of 0.5 makes it last 2 seconds.
        /// </summary>
        internal required float burnSpeed { get; init; } // burn amount per second
        internal required Ease burnEase { get; init; }

        /// <summary>Gives the burning surfaces their shader features and their burn pattern.</summary>
        internal required Material burnableMat { get; init; }
    }

    /// <summary>One surface of the screen, with a material of its own for before and during the fire.</summary>
    sealed class BurnableRenderer
    {
        readonly MeshRenderer _renderer;
        /// <summary>
        /// The renderer shows one of the two at a time. Slide, offset and visibility are written to
        /// both, so that the picture does not jump when Burn swaps them.
        /// </summary>
        readonly Material _instancedMat,
            _burnableMat;
        readonly BurnSettings _burnSetings;
        float _currentVisibility;

        public BurnableRenderer(MeshRenderer renderer, BurnSettings settings)
        {
            (_renderer, _burnSetings) = (renderer, settings);
            renderer.Material = _instancedMat = renderer.Material.Copy();
            // Starts from the surface's own material and takes just the keywords and the burn
            // pattern from the settings, so that each surface keeps its look in the fire.
            _burnableMat = _instancedMat.Copy($"{_instancedMat.Name}_burnable");
            foreach (var keyword in settings.burnableMat.Keywords)
                _burnableMat.SetKeyword(keyword, true);

            _burnableMat.Properties.Set(ShaderProps.BURN_PATTERN, settings.burnableMat.Properties.GetTexture(ShaderProps.BURN_PATTERN));
        }

        public void SetProperty(int id, float value)
        {
            _instancedMat.Properties.Set(id, value);
            _burnableMat.Properties.Set(id, value);
        }

        public void SetSlide(Texture slide)
        {
            _instancedMat.Properties.Set(ShaderProps.PROJECTOR_SLIDE, slide);
            _burnableMat.Properties.Set(ShaderProps.PROJECTOR_SLIDE, slide);
        }

        /// <summary>From the current visibility, so that a fade can be reversed on its way.</summary>
        public void FadeSlide(bool isVisible)
        {
            // Fades are keyed by this material and the burn by the renderer, so ending a fade
            // leaves a running burn alone.
            Tween.Kill(_instancedMat);
            // The time depends on the distance: at 1 per second, a fade turned back at 0.4 reaches
            // 0 after 0.4 seconds.
            Tween
                .Of(
                    this,
                    static surface => surface._currentVisibility,
                    static (surface, value) => surface.SetVisibility(value),
                    isVisible ? 1 : 0,
                    FADE_SPEED
                )
                .SpeedBased()
                .Ease(Ease.OutSine)
                .Id(_instancedMat);
        }

        public void Burn()
        {
            // The swap comes first because SetBurnAmount writes to this material alone.
            _renderer.Material = _burnableMat;
            Tween
                .Value(0, 1, _burnSetings.burnSpeed, SetBurnAmount)
                .SpeedBased()
                .Ease(_burnSetings.burnEase)
                .Id(_renderer)
                .OnComplete(Hide);
        }

        void SetVisibility(float visibility)
        {
            // Kept for the hem as well, since the next fade reads its starting point here.
            _currentVisibility = visibility;
            // It would hide the hem, which shows no slide.
            if (_instancedMat.HasKeyword(Surface.PICTURE_SLIDE))
                SetProperty(ShaderProps.VISIBILITY, visibility);
        }

        void SetBurnAmount(float amount) => _burnableMat.Properties.Set(ShaderProps.BURN_AMOUNT, amount);

        void Hide() => _renderer.Enabled = false;
    }
}
