/// <summary>The shower, which runs while the guard is under it. Each flush of the toilet makes it hot for a while.</summary>
internal sealed class ShowerHead : Component
{
    const float HOT_PITCH = 1.5f;

    // Seconds.
    const float HEAT_TIME = 0.75f;
    /// <summary>
    /// Counted from the flush, not from the end of the heating. The pitch rises until 0.75 s, stays
    /// up until 2.5 s and is back to 1 at 3 s.
    /// </summary>
    const float HOT_TIME = 2.5f;
    const float COOL_TIME = 0.5f;

    [SoundName]
    const string SHOWER_LOOP = "Shower_Loop";

    internal required WetAction _WetAction;
    internal required ParticleSystem _Particles;
    internal required RaycastSettings _RaycastSettings;
    internal required Transform _showerAudioLocation;
    internal required VXTeleportRegionData _bathroomRegion;
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// Reused for each cast. No more than 16 hits can be wetted in one tick.
    /// </summary>
    readonly RaycastHit[] _hits = new RaycastHit[16];
    Voice? _showerAudioLoop;
    /// <summary>
    /// Set when the guard arrives and not cleared afterwards. Until then, entering the region
    /// starts no sound.
    /// </summary>
    bool _GuardInBathroom;

    /// <summary>
    /// Compares the region's data, so it is also false while the player is in no region.
    /// </summary>
    bool IsPlayerHere => VXTeleportManager.GetCurrentRegion()?.Data == _bathroomRegion;

    /// <summary>
    /// Sets the liquid and shows or hides the particles to match. The sound isn't touched: it
    /// depends on the guard and the player's region.
    /// </summary>
    public void UpdateWetAction(LiquidData.Type type)
    {
        _WetAction.SetLiquidType(type, instantly: false);
        var isRunning = type != LiquidData.Type.None;
        // Activated before Play, as particles on an inactive object wouldn't run.
        _Particles.Object.ActiveSelf = isRunning;
        if (!isRunning)
        {
            _Particles.Stop();
            return;
        }

        _Particles.Play();
    }

    public void OnHoneySelected() => UpdateWetAction(LiquidData.Type.Honey);

    /// <summary>A new arrival hears the loop from its beginning.</summary>
    public void StartShowerAudio()
    {
        if (!_GuardInBathroom)
            return;

        // The old loop is stopped first, or two would sound at once and StopShowerAudio could
        // reach only the newer.
        _showerAudioLoop?.Stop();
        _showerAudioLoop = VXAudioManager.PlaySound3DAtTransform(SHOWER_LOOP, _showerAudioLocation);
    }

    protected override void OnCreate() => _Particles.Object.ActiveSelf = false;

    protected override void OnEnable()
    {
        Hear(_Listeners.OnGuardGoToBathroom, OnGuardGoToBathroom);
        Hear(_Listeners.OnFlush, OnFlush);
        Hear(VXTeleportManager.GetRegion(_bathroomRegion)?.OnRegionEntered, StartShowerAudio);
        Hear(VXTeleportManager.GetRegion(_bathroomRegion)?.OnRegionExit, StopShowerAudio);
    }

    /// <summary>
    /// Unlike the tap's stream, this one is cast along the origin's forward direction, so it
    /// follows the way the shower points.
    /// </summary>
    protected override void OnTick()
    {
        // Nobody sees who gets wet while the player is elsewhere.
        if (_WetAction.CurrentLiquidType == LiquidData.Type.None || !IsPlayerHere)
            return;

        // All that is hit gets wet, or the guard would keep the tub dry.
        var (origin, fall) = (_RaycastSettings.Origin!, _RaycastSettings);
        // Only the first count entries belong to this cast. Those behind them may be left from
        // earlier ticks, hence the slice below.
        var count = Space.SphereCastAll(
            origin.Position,
            fall.Radius,
            origin.Forward,
            fall.Distance,
            _hits,
            fall.LayerMask,
            fall.QueryTriggers
        );
        foreach (var hit in _hits.AsSpan(0, count))
            _WetAction.TriggerAction(new ActionPayload(_WetAction, hit), hit.Collider.GetSceneObject(), null);
    }

    void OnGuardGoToBathroom()
    {
        UpdateWetAction(LiquidData.Type.Water);
        // Must be set before StartShowerAudio, which returns without it. If the player is
        // elsewhere, entering the region starts the loop later.
        _GuardInBathroom = true;
        // The player may be here already.
        if (IsPlayerHere)
            StartShowerAudio();
    }

    void OnFlush()
    {
        // The field is null once the player has left, so a flush then changes nothing.
        if (_showerAudioLoop is not { IsOver: false } loop)
            return;

        // A second flush during the first would leave two pairs of tweens pulling at one pitch.
        // After the kill, the new rise begins from the pitch reached so far.
        Tween.Kill(this);
        Tween.Value(loop.Pitch, HOT_PITCH, HEAT_TIME, pitch => loop.Pitch = pitch).Target(this);
        Tween.Value(HOT_PITCH, 1, COOL_TIME, pitch => loop.Pitch = pitch).Delay(HOT_TIME).Target(this);
    }

    void StopShowerAudio()
    {
        _showerAudioLoop?.FadeOut();
        // Forgotten at once, so a flush can't heat the fading loop. Tweens already running hold
        // the voice itself and aren't affected.
        _showerAudioLoop = null;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnGuardGoToBathroom,
            OnFlush;
    }
}

/// <summary>The heater, whose lever chooses between water and honey for the shower.</summary>
internal sealed class WaterHeater : Component
{
    public const int WATER = 0,
        HONEY = 1;

    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    protected override void OnEnable() => Hear(_Listeners.OnLeverToggled, OnLeverToggled);

    /// <summary>
    /// Passes on just the two known positions. Any other index is ignored.
    /// </summary>
    void OnLeverToggled(int settleIndex)
    {
        if (settleIndex == HONEY)
            _Delegates.OnHoneySelected?.Invoke();
        else if (settleIndex == WATER)
            _Delegates.OnWaterSelected?.Invoke();
    }

    internal sealed class Listeners
    {
        public IntEventData? OnLeverToggled;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnWaterSelected,
            OnHoneySelected;
    }
}
