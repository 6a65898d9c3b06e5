/// <summary>A baby's bottle. It can be warmed only when it is full, and then steams.</summary>
internal sealed class NightBottle : Component
{
    internal required FillableProperty _Fillable;
    internal required CookableProperty _Cookable;

    /// <summary>Modelled full, with its origin at the bottom.</summary>
    internal required Renderer _Liquid;

    internal required ParticleSystem _Steam;

    /// <summary>Keeps in saved games whether it is full and warm.</summary>
    internal required ValueTracker _Values;

    internal readonly Delegates _Delegates = new();

    static readonly Color _cold = Color.Hex("#FFF3DC"),
        _warm = Color.Hex("#FFB36B");

    int _fullID,
        _warmID;
    bool _wasFull;

    public bool IsFull => _Fillable.NormalizedCurrentFillAmount >= 1;

    public bool IsWarm => _Cookable.CookedAmount >= 1;

    protected override void OnCreate() => (_fullID, _warmID) = (_Values.AddValue("Full", false), _Values.AddValue("Warm", false));

    protected override void OnEnable()
    {
        Hear(() => _Fillable.OnFillUpdated += OnFilled, () => _Fillable.OnFillUpdated -= OnFilled);
        Hear(_Cookable.OnCooked, OnCooked);
        // The bottle may have been in the pack, where its steam has stopped.
        if (IsWarm)
            _Steam.Play();
    }

    protected override void OnStart()
    {
        var (isFull, isWarm) = (IsSaved(_fullID), IsSaved(_warmID));
        _wasFull = isFull;
        _Fillable.SetCurrentFillAmount(isFull ? _Fillable.TotalFillSize : 0);
        _Cookable.SetCookedAmount(isWarm ? 1 : 0);
    }

    bool IsSaved(int value) => _Values.GetValue(value) is { boolValue: true };

    void OnFilled(float amount, float normalizedAmount)
    {
        _Liquid.Enabled = normalizedAmount > 0;
        _Liquid.Transform.LocalScale = new Vector3(1, Math.Max(normalizedAmount, 0.01f), 1);
        if (IsFull && !_wasFull)
            VXAudioManager.PlaySound3DFollowTransform("Bottle_Full", Transform);

        _wasFull = IsFull;
        _Values.SetValue(_fullID, IsFull);
        _Cookable.SetActive(IsFull);
    }

    void OnCooked(float amount)
    {
        // The milk takes on colour as it warms up.
        _Liquid.Color = Color.Lerp(_cold, _warm, Math.Clamp(_Cookable.CookedAmount, 0, 1));
        _Values.SetValue(_warmID, IsWarm);
        if (!IsWarm || _Steam.IsPlaying)
            return;

        _Steam.Play();
        _Delegates.OnReady?.Invoke(true);
    }

    internal sealed class Delegates
    {
        /// <summary>Whether the bottle is full and warm.</summary>
        public BoolEventData? OnReady;
    }
}
