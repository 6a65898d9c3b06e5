/// <summary>
/// The keeper's smoker. While it hangs over the comb it fills the hall with smoke, and all bees go soft. A bee that flies into its mouth
/// clogs it for good.
/// </summary>
internal sealed class BeeSmoker : Component
{
    const float FOG_APPEAR_TIME = 3; // seconds
    const float FOG_DISPERSE_TIME = 3; // seconds
    const float SMOKE_EFFECT_APPEAR_TIME = 1; // seconds
    const float SMOKE_EFFECT_DISAPPEAR_TIME = 3; // seconds
    const float DEPARTURE_FADE_TIME = 0.5f; // seconds

    [SoundName]
    const string SMOKE_LOOP = "BeeSmoker_Smoke_Loop";

    /// <summary>The bee that can clog the smoker.</summary>
    internal required CharacterData _ChubbyBeeData;

    internal required Renderer _SmokeRenderer;

    /// <summary>Light in the hall that only the smoke shows.</summary>
    internal required Renderer _LightShafts;

    /// <summary>The moon and the stars, which the smoke hides.</summary>
    internal required Renderer _NightSky;

    /// <summary>Honey that shines by night, and by day through the smoke.</summary>
    internal required Renderer _ShiningHoney;

    /// <summary>Where a stuck bee is held, and where the smoke hisses.</summary>
    internal required Transform _BeeAttachPoint;

    internal required FloorData _BeeHiveFloorData;
    internal required LightingConfigData _CeilingOpenLightingConfig,
        _SmokedLightingConfig;
    internal readonly Delegates _Delegates = new();

    Floor _BeeHiveFloor = null!;
    MultiConfigLightingApplicator _lighting = null!;
    int _ceilingOpenLightingConfigIndex,
        _smokedLightingConfigIndex;
    bool _beeKeeperHarvesting;
    Voice? _smokeSound;

    /// <summary>Tells every bee whether the hall is full of smoke.</summary>
    public static VXCallback<bool> OnSmokingUpdated => Shared.SmokingUpdated;

    public static VXCallback OnClogged => Shared.Clogged;

    static State Shared => Run.Get<State>();

    public Transform BeeAttachPoint => _BeeAttachPoint;

    public bool IsClogged { get; private set; }

    public bool IsSmoking => _beeKeeperHarvesting;

    /// <summary>The lighting of the player's floor is the only one that can be blended.</summary>
    bool IsPlayerHere => ElevatorManager.ActiveElevator is { IsMoving: false } elevator && elevator.CurrentFloor == _BeeHiveFloor;

    public void SetSmoking(bool value)
    {
        if (value == _beeKeeperHarvesting)
            return;

        _beeKeeperHarvesting = value;
        OnSmokingUpdated.Run(value);
        Tween.Kill(this);
        if (value)
            StartSmoking();
        else
            StopSmoking();
    }

    public void SetIsClogged(bool value)
    {
        IsClogged = value;
        if (!value)
            return;

        SetSmoking(false);
        OnClogged.Run();
        _Delegates.OnClogged?.Invoke();
    }

    /// <summary>Jumps to the end of a blend that nobody would see to its end.</summary>
    public void CancelLightingBlend()
    {
        Tween.Kill(this);
        SetSmokeVisibility(_beeKeeperHarvesting ? 1 : 0);
        ToggleSmokeRenderer(_beeKeeperHarvesting);
        _lighting.SetLightingConfig(_beeKeeperHarvesting ? _smokedLightingConfigIndex : _ceilingOpenLightingConfigIndex);
        _lighting.ApplyLightingConfig();
    }

    public void UpdateLighting(int configIndex, float blendValue) => _lighting.BlendToConfig(configIndex, blendValue);

    public void SetSmokeVisibility(float visibility)
    {
        // The smoke wells out of the mouth. Faded, it would be a disc of glass.
        _SmokeRenderer.Transform.LocalScale = new Vector3(Math.Max(visibility, 0.01f));
        _LightShafts.SetInstancedProperty(ShaderProps.SMOKED_VISIBILITY, visibility);
        _NightSky.SetInstancedProperty(ShaderProps.VISIBILITY, 1 - 0.85f * visibility);
        _ShiningHoney.SetInstancedProperty(ShaderProps.VISIBILITY, Shifts.IsOvertime ? 1 : visibility);
    }

    public void ToggleSmokeRenderer(bool on)
    {
        _SmokeRenderer.Enabled = _LightShafts.Enabled = on;
        _ShiningHoney.Enabled = on || Shifts.IsOvertime;
    }

    protected override void OnCreate()
    {
        _BeeHiveFloor = FloorManager.GetFloor(_BeeHiveFloorData)!;
        _lighting = _BeeHiveFloor.Object.Get<MultiConfigLightingApplicator>()!;
        _ceilingOpenLightingConfigIndex = _lighting.GetIndexOfConfig(_CeilingOpenLightingConfig);
        _smokedLightingConfigIndex = _lighting.GetIndexOfConfig(_SmokedLightingConfig);
        _LightShafts.SetInstancedProperty(ShaderProps.VISIBILITY, 0);
        SetSmokeVisibility(0);
        ToggleSmokeRenderer(false);
    }

    protected override void OnEnable()
    {
        Hear(BeeKeeperCharacter.OnSmokerPlaced, OnSmokerPlaced);
        Hear(BeeKeeperCharacter.OnSmokerRemoved, OnSmokerRemoved);
        Hear(BeeKeeperCharacter.OnHarvestCanceled, OnHarvestCanceled);
        Hear(_BeeHiveFloor.OnElevatorDeparting, OnElevatorDeparting);
        Hear(_BeeHiveFloor.OnElevatorDeparted, FinishLightingBlend);
        Hear(_BeeHiveFloor.OnElevatorArriving, OnElevatorArriving);
    }

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (
            IsClogged
            || touch.Body is null
            || CharacterManager.GetCharacter(_ChubbyBeeData) is not ConstructionBeeCharacter bee
            || !bee.IsColliderOwner(touch.Other)
        )
            return;

        SetIsClogged(true);
        bee.GetStuckInSmoker(this);
    }

    void StartSmoking()
    {
        ChangeLighting(_smokedLightingConfigIndex, FOG_APPEAR_TIME, SMOKE_EFFECT_APPEAR_TIME);
        ToggleSmokeRenderer(true);
        Tween.Value(0, 1, SMOKE_EFFECT_APPEAR_TIME, SetSmokeVisibility).Ease(Ease.Linear).Target(this);
        _Delegates.OnSmokeStart?.Invoke();
        StartSmokeSound();
    }

    void StopSmoking()
    {
        ChangeLighting(_ceilingOpenLightingConfigIndex, FOG_DISPERSE_TIME, delay: 0);
        Tween
            .Value(1, 0, SMOKE_EFFECT_DISAPPEAR_TIME, SetSmokeVisibility)
            .Ease(Ease.OutSine)
            .Target(this)
            .OnComplete(() => ToggleSmokeRenderer(false));
        _Delegates.OnSmokeStop?.Invoke();
        _smokeSound?.FadeOut();
    }

    void ChangeLighting(int configIndex, float seconds, float delay)
    {
        if (!IsPlayerHere)
        {
            _lighting.SetLightingConfig(configIndex);
            return;
        }

        _lighting.StartBlend(configIndex);
        Tween.Value(0, 1, seconds, amount => UpdateLighting(configIndex, amount)).Ease(Ease.OutSine).Delay(delay).Target(this);
    }

    void StartSmokeSound()
    {
        _smokeSound?.Stop();
        _smokeSound = VXAudioManager.PlaySound3DAtTransform(SMOKE_LOOP, _BeeAttachPoint);
    }

    void OnSmokerPlaced() => SetSmoking(true);

    void OnSmokerRemoved() => SetSmoking(false);

    void OnElevatorDeparting()
    {
        if (_beeKeeperHarvesting)
            _smokeSound?.FadeOut(DEPARTURE_FADE_TIME);
    }

    /// <summary>Or the smoke would clear on the next floor.</summary>
    void FinishLightingBlend()
    {
        if (Tween.IsTweening(this))
            CancelLightingBlend();
    }

    void OnElevatorArriving()
    {
        if (_beeKeeperHarvesting)
            StartSmokeSound();
    }

    /// <summary>Only happens once the player has left, so nothing fades.</summary>
    void OnHarvestCanceled()
    {
        Tween.Kill(this);
        StopRoutines();
        _beeKeeperHarvesting = false;
        OnSmokingUpdated.Run(false);
        SetSmokeVisibility(0);
        ToggleSmokeRenderer(false);
        _lighting.SetLightingConfig(_ceilingOpenLightingConfigIndex);
        _Delegates.OnSmokeStop?.Invoke();
        Object.ActiveSelf = false;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnClogged,
            OnSmokeStart,
            OnSmokeStop;
    }

    sealed class State
    {
        public VXCallback<bool> SmokingUpdated { get; } = new();
        public VXCallback Clogged { get; } = new();
    }
}
