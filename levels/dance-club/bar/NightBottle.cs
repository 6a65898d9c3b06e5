/// <summary>A baby's bottle, which can be warmed before it is filled or afterwards. It steams while it is warm.</summary>
internal sealed class NightBottle : Component
{
    // Of the milk's own colour.
    const float COLD_GLOW = 0.1f,
        WARM_GLOW = 0.45f;

    [SoundName]
    const string FULL_SOUND = "Bottle_Full",
        WARM_SOUND = "Steam_Burst",
        GULP_SOUND = "Slushie_Glug";

    const float DRINK_TIME = 1.2f; // seconds
    const int GULPS = 3;

    internal required FillableProperty _Fillable;
    internal required CookableProperty _Cookable;

    /// <summary>Modelled full, with its origin at the bottom.</summary>
    internal required Renderer _Liquid;

    internal required ParticleSystem _Steam;

    /// <summary>Keeps in saved games whether it is full and warm.</summary>
    internal required ValueTracker _Values;

    static readonly Color _cold = Color.Hex("#FFF3DC"),
        _warm = Color.Hex("#FF9E4A");

    int _fullID,
        _warmID;
    bool _wasFull,
        _wasWarm;

    /// <summary>Run when a creature has drunk it all.</summary>
    public VXCallback OnEmptied { get; } = new();

    public bool IsFull => _Fillable.NormalizedCurrentFillAmount >= 1;

    public bool IsWarm => _Cookable.CookedAmount >= 1;

    /// <summary>Empties the bottle, gulp by gulp.</summary>
    public void BeDrunk()
    {
        for (var gulp = 0; gulp < GULPS; gulp++)
            VXAudioManager.PlaySound3DAtTransform(GULP_SOUND, Transform, delay: gulp * DRINK_TIME / GULPS);

        Tween.Value(_Fillable.TotalFillSize, 0, DRINK_TIME, _Fillable.SetCurrentFillAmount).OnComplete(EndDrink).Target(this);
    }

    protected override void OnCreate() => (_fullID, _warmID) = (_Values.AddValue("Full", false), _Values.AddValue("Warm", false));

    protected override void OnEnable()
    {
        Hear(_Fillable.OnFillUpdated, OnFilled);
        Hear(_Cookable.OnCooked, OnCooked);
        // A loaded game reports no amount, and the model is full.
        ShowMilk();
        // The bottle may have been in the pack, where its steam has stopped.
        if (IsWarm)
            _Steam.Play();
    }

    protected override void OnStart()
    {
        (_wasFull, _wasWarm) = (IsSaved(_fullID), IsSaved(_warmID));
        _Fillable.SetCurrentFillAmount(_wasFull ? _Fillable.TotalFillSize : 0);
        _Cookable.SetCookedAmount(_wasWarm ? 1 : 0);
        if (IsWarm)
            _Steam.Play();
    }

    void EndDrink()
    {
        _Cookable.SetCookedAmount(0);
        _Steam.Stop();
        OnEmptied.Run();
    }

    bool IsSaved(int value) => _Values.GetValue(value) is { boolValue: true };

    void OnFilled(float amount, float normalizedAmount)
    {
        ShowMilk();
        if (IsFull && !_wasFull)
            VXAudioManager.PlaySound3DFollowTransform(FULL_SOUND, Transform);

        _wasFull = IsFull;
        _Values.SetValue(_fullID, IsFull);
    }

    void OnCooked(float amount)
    {
        ShowMilk();
        if (IsWarm && !_wasWarm)
        {
            _Steam.Play();
            VXAudioManager.PlaySound3DFollowTransform(WARM_SOUND, Transform, 0.4f);
        }

        _wasWarm = IsWarm;
        _Values.SetValue(_warmID, IsWarm);
    }

    /// <summary>The milk takes on colour as it warms up.</summary>
    void ShowMilk()
    {
        var (amount, warmth) = (_Fillable.NormalizedCurrentFillAmount, _Cookable.CookedAmount);
        _Liquid.Enabled = amount > 0;
        _Liquid.Transform.LocalScale = new Vector3(1, Math.Max(amount, 0.01f), 1);
        _Liquid.Color = Color.Lerp(_cold, _warm, warmth);
        _Liquid.SetInstancedProperty(ShaderProps.EMISSION_COLOR, _Liquid.Color.WithIntensity(float.Lerp(COLD_GLOW, WARM_GLOW, warmth)));
    }
}
