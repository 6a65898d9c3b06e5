/// <summary>
/// A plant that grows out of its jar along splines: into the light beam, which it blocks, and against the window, which it covers with goo.
/// It shrinks again once its boils have burst.
/// </summary>
internal sealed class AlienPlant : StateMachine
{
    public const float PLANT_GROW_DURATION = 3; // seconds

    const float METAL_PLACE = 0.54f; // along the stem, where it rubs against the pipes

    [SoundName]
    const string GROW_START = "AlienPlant_Grow_Start",
        GROW_LOOP = "AlienPlant_Grow_Loop",
        METAL = "AlienPlant_Metal",
        SHRINK_FINISH = "AlienPlant_Shrink_Finish";

    /// <summary>Stands in the beam once the plant is large enough.</summary>
    internal required Collider _SolarPanelBlocker;

    /// <summary>The first one is the main stem: sounds and boils go by it.</summary>
    internal required Spline[] _Splines;

    internal required Renderer[] _Renderers;
    internal Collider[] _PlantColliders = [];

    /// <summary>The visibility from which on the plant blocks the beam.</summary>
    internal float _growthAmountToEnableBlocker;

    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    Voice? _growthSound;
    bool _solarPanelBlockerEnabled = true,
        _isHitByLightBeam;

    public enum State
    {
        NotGrown = 0,
        Grown = 1,
    }

    /// <summary>The plant's object, for whoever looks it up.</summary>
    public static VXInstanceIDData InstanceID => NamedAssets.Asset<VXInstanceIDData>("SpaceStation_Plant");

    /// <summary>Raised when a plant is shrunk by its boils.</summary>
    public static VXCallback OnDie => Run.Get<SharedState>().Die;

    /// <summary>Raised when a plant begins to grow, but not when it is grown at once.</summary>
    public static VXCallback OnGrow => Run.Get<SharedState>().Grow;

    /// <summary>Raised when a plant begins to block the light beam, or no longer does.</summary>
    public static VXCallback<bool> OnSolarPanelBlockerToggled => Run.Get<SharedState>().BlockerToggled;

    public VXCallback<float> OnVisibilityUpdated { get; } = new();

    /// <summary>How far the plant has grown, 0 to 1.</summary>
    public float CurrentVisibility { get; private set; }

    public State CurrentState => (State)CurrentStateIndex;

    public bool IsInSunlight => _isHitByLightBeam;

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        Snap();
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        Snap();
    }

    public void Grow(bool instantly)
    {
        // Each sprinkler that starts asks for it.
        if (!instantly && CurrentState == State.Grown && Tween.IsTweening(this))
            return;

        SetState((int)State.Grown);
        ToggleColliders(true);
        Tween.Kill(this);
        ToggleRenderers(true);
        if (instantly)
        {
            SetVisibility(1);
            return;
        }

        _Delegates.OnGrow?.Invoke();
        OnGrow.Run();
        TweenVisibility(1).OnComplete(StopGrowthSound);
        PlaySound(GROW_START, 0);
        PlaySound(METAL, METAL_PLACE, delay: METAL_PLACE * PLANT_GROW_DURATION);
        StartGrowthSound();
    }

    public void Shrink(bool instantly)
    {
        SetState((int)State.NotGrown);
        ToggleColliders(false);
        Tween.Kill(this);
        if (instantly)
        {
            SetVisibility(0);
            ToggleRenderers(false);
            return;
        }

        TweenVisibility(0).OnComplete(() => ToggleRenderers(false));
        PlaySound(METAL, METAL_PLACE);
        StartGrowthSound();
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnEnable()
    {
        Hear(_Listeners.OnShrink, OnShrink);
        Hear(_Listeners.OnLightBeamHitUpdated, OnLightBeamHitUpdated);
    }

    protected override void OnDisable()
    {
        StopGrowthSound();
    }

    void OnShrink()
    {
        Shrink(instantly: false);
        OnDie.Run();
    }

    void OnLightBeamHitUpdated(Collider? collider)
    {
        var isHit = collider == _SolarPanelBlocker;
        if (isHit == _isHitByLightBeam)
            return;

        _isHitByLightBeam = isHit;
        Log.Info($"HIT BY LIGHT BEAM UPDATED! IS HIT: {isHit}", this);
        (isHit ? _Delegates.OnLightBeamHit : _Delegates.OnLightBeamNotHit)?.Invoke();
    }

    void Snap()
    {
        if (CurrentState == State.Grown)
            Grow(instantly: true);
        else
            Shrink(instantly: true);
    }

    Tween TweenVisibility(float target) =>
        Tween.Value(CurrentVisibility, target, PLANT_GROW_DURATION, SetVisibility).Ease(Ease.Linear).Target(this);

    void SetVisibility(float value)
    {
        CurrentVisibility = value;
        OnVisibilityUpdated.Run(value);
        var isBlocking = _growthAmountToEnableBlocker < value;
        if (isBlocking != _solarPanelBlockerEnabled)
        {
            _SolarPanelBlocker.Enabled = _solarPanelBlockerEnabled = isBlocking;
            OnSolarPanelBlockerToggled.Run(isBlocking);
        }

        _Renderers.SetInstancedProperty(ShaderProps.VISIBILITY, value);
        if (_growthSound is not null)
            _growthSound.Position = _Splines[0].GetPoint(value);
    }

    void ToggleColliders(bool on)
    {
        foreach (var collider in _PlantColliders)
            collider.Enabled = on;
    }

    void ToggleRenderers(bool on)
    {
        StopGrowthSound();
        foreach (var renderer in _Renderers)
            renderer.Enabled = on;

        if (!on)
            PlaySound(SHRINK_FINISH, 0);
    }

    void PlaySound(string sound, float place, float delay = 0) =>
        VXAudioManager.PlaySound3DAtVector3(sound, _Splines[0].GetPoint(place), delay: delay);

    void StartGrowthSound() => _growthSound ??= VXAudioManager.PlaySound3DAtVector3(GROW_LOOP, _Splines[0].GetPoint(CurrentVisibility));

    void StopGrowthSound()
    {
        _growthSound?.FadeOutAndRelease();
        _growthSound = null;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnGrow,
            OnLightBeamHit,
            OnLightBeamNotHit;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnShrink;
        public ColliderEventData? OnLightBeamHitUpdated;
    }

    sealed class SharedState
    {
        public VXCallback Die { get; } = new();
        public VXCallback Grow { get; } = new();
        public VXCallback<bool> BlockerToggled { get; } = new();
    }
}
