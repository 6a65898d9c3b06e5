/// <summary>
/// A tap with a cold and a hot handle. Out of it comes whatever runs into the club's funnel, and without any, dust. It falls straight
/// down, whichever way the room lies.
/// </summary>
internal sealed class BathroomSink : Component
{
    /// <summary>
    /// The two handles' pressures are added before they are compared with this, so two slight
    /// openings can together count as open.
    /// </summary>
    const float MIN_PRESSURE = 0.01f;
    const float END_SOUND_PAUSE = 5; // seconds

    [SoundName]
    const string SFX_AIR = "Sink_Air_Spit";

    [SoundName]
    const string SFX_WATER_LOOP = "Sink_Water_Loop";

    [SoundName]
    const string SFX_WATER_END = "Sink_Water_End";

    internal required WetAction _WetAction;
    internal required ParticleSystem _LiquidParticles,
        _DustParticles;
    internal required VXInstanceIDData _BathroomFloorID;
    internal float _maxWetnessIncreaseSpeed = 1;

    /// <summary>Metres that the liquid falls at most, for each orientation.</summary>
    internal required float[] _RaycastDistancesPerOrientation;

    internal required RaycastSettings _RaycastSettings;
    internal readonly Listeners _Listeners = new();

    FloorRotator? _BathroomFloorRotator;
    Voice? _waterLoop;
    Routine? _sinkRoutine;
    float _maxParticleEmission,
        _currentRaycastDistance;
    /// <summary>
    /// Cold and hot hold up to 0.5 each, as the handle callbacks halve their amounts, and
    /// _waterPressure is their sum. _appliedPressure is the pressure last written to the loop's
    /// volume.
    /// </summary>
    float _coldWaterPressure,
        _hotWaterPressure,
        _waterPressure,
        _appliedPressure;
    float _lastWaterDisableTime = float.NegativeInfinity;
    /// <summary>
    /// Starts true so that ToggleWater(false) in OnCreate gets past its check for an unchanged
    /// state and really stops the liquid and the particles.
    /// </summary>
    bool _waterOn = true,
        _canPlayDustParticles = true;

    public bool IsRunning => _waterOn;

    /// <summary>
    /// True while the handles are open but no liquid is set, which is when SetWaterPressure spits
    /// dust instead of running water.
    /// </summary>
    public bool IsOpenAndDry => _waterPressure >= MIN_PRESSURE && _WetAction.CurrentLiquidType == LiquidData.Type.None;

    /// <summary>
    /// Does nothing unless the state changes, so SetWaterPressure can call it for each movement of
    /// a handle without restarting the sound or the routine.
    /// </summary>
    public void ToggleWater(bool on)
    {
        if (on == _waterOn)
            return;

        _waterOn = on;
        Log.Info($"Toggled water on: {on}");
        _WetAction.ToggleLiquid(on);
        if (on)
        {
            _LiquidParticles.Play();
            _waterLoop ??= VXAudioManager.PlaySound3DFollowTransform(SFX_WATER_LOOP, Transform);
            // No handle yields a negative pressure, so the routine finds a difference on its first
            // pass and sets the volume of the new loop.
            _appliedPressure = -1;
            Restart(ref _sinkRoutine, SinkRoutine());
            return;
        }

        _LiquidParticles.Stop();
        _waterLoop?.FadeOutAndRelease();
        // Cleared so that the next opening creates a new loop through ??= and doesn't keep the one
        // that fades out.
        _waterLoop = null;
        // The time is stored only when the sound plays. Shut at 10 s it plays, at 13 s it stays
        // silent, and at 16 s it plays again, because 13 s was never stored.
        if (Time.SinceLoad - _lastWaterDisableTime <= END_SOUND_PAUSE)
            return;

        VXAudioManager.PlaySound3DAtTransform(SFX_WATER_END, Transform, 0.5f);
        _lastWaterDisableTime = Time.SinceLoad;
    }

    /// <param name="val">0 to 1.</param>
    public void SetWaterPressure(float val)
    {
        // Stored before ToggleWater, whose routine reads it for the volume, and even while dry, so
        // that liquid arriving later finds the tap open.
        _waterPressure = val;
        _WetAction.SetLiquidPressure(val);
        _WetAction.OverrideWetnessIncreaseRate(float.Lerp(0, _maxWetnessIncreaseSpeed, Math.Clamp(val, 0, 1)));
        var isOpen = val >= MIN_PRESSURE;
        if (_WetAction.CurrentLiquidType != LiquidData.Type.None)
        {
            ToggleWater(isOpen);
            // Scales the rate read in OnCreate: at a pressure of 0.5, half of it.
            _LiquidParticles.Rate = float.Lerp(0, _maxParticleEmission, val);
            return;
        }

        // Dust comes once for each opening. The flag falls while the tap is open and rises when
        // the pressure drops below MIN_PRESSURE, so turning an open handle further doesn't repeat
        // it.
        if (isOpen && _canPlayDustParticles)
        {
            VXAudioManager.PlaySound3DAtTransform(SFX_AIR, Transform);
            _DustParticles.Play();
        }

        _canPlayDustParticles = !isOpen;
    }

    public void SetColdWaterPressure(float val)
    {
        _coldWaterPressure = val;
        SetWaterPressure(_coldWaterPressure + _hotWaterPressure);
    }

    public void SetHotWaterPressure(float val)
    {
        _hotWaterPressure = val;
        SetWaterPressure(_coldWaterPressure + _hotWaterPressure);
    }

    protected override void OnCreate()
    {
        _BathroomFloorRotator = VXInstanceIDManager.GetComponentOnObject<FloorRotator>(_BathroomFloorID);
        // Must be read before SetWaterPressure first overwrites the rate, since it is the full
        // emission that later rates are a share of.
        _maxParticleEmission = _LiquidParticles.Rate;
        _currentRaycastDistance = _RaycastDistancesPerOrientation[0];
        // Nothing has run yet, so nothing is heard to end.
        _lastWaterDisableTime = Time.SinceLoad;
        ToggleWater(false);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnColdHandleChanged, OnColdHandleChanged);
        Hear(_Listeners.OnHotHandleChanged, OnHotHandleChanged);
        Hear(_Listeners.OnBathroomOrientationChanged, OnBathroomOrientationChanged);
        Hear(_Listeners.OnDanceClubPipeWetnessUpdated, OnDanceClubPipeWetnessUpdated);
    }

    /// <summary>
    /// Replaces the distance for index 0 set in OnCreate with that of the room's present
    /// orientation, or keeps index 0 if no rotator was found.
    /// </summary>
    protected override void OnStart() => OnBathroomOrientationChanged(_BathroomFloorRotator?.CurrentRotationIndex ?? 0);

    /// <summary>
    /// Ends by itself once ToggleWater(false) clears _waterOn.
    /// </summary>
    IEnumerator SinkRoutine()
    {
        while (_waterOn)
        {
            // Without a loop, the null-conditional assignment skips its right side too, so
            // _appliedPressure stays different and the next pass tries again.
            if (_waterPressure != _appliedPressure)
                _waterLoop?.Volume = _appliedPressure = _waterPressure;

            // The cast goes down the world's axis, as far as the orientation allows. A hit is
            // wetted and sets the drops' lifetime to the time of a fall from rest: at 9.81 m/s²,
            // 0.5 m takes √(1 / 9.81), about 0.32 s. A miss leaves the last lifetime.
            var fall = _RaycastSettings;
            if (
                Space.SphereCast(
                    fall.Origin!.Position,
                    fall.Radius,
                    -Vector3.UnitY,
                    _currentRaycastDistance,
                    out var hit,
                    fall.LayerMask,
                    fall.QueryTriggers
                )
            )
            {
                _WetAction.TriggerAction(new ActionPayload(_WetAction, hit), hit.Collider.GetSceneObject(), null);
                // The drops beside the stream land where it does.
                _LiquidParticles.Lifetime = MathF.Sqrt(2 * hit.Distance / Space.GRAVITY);
            }

            // Two yields a pass, so the cast is made only on every second resumption.
            yield return null;
            yield return null;
        }
    }

    /// <summary>
    /// Halved so that both handles fully open add up to 1, and one alone gives 0.5.
    /// </summary>
    void OnColdHandleChanged(float amount, float normalizedAmount) => SetColdWaterPressure(normalizedAmount / 2);

    void OnHotHandleChanged(float amount, float normalizedAmount) => SetHotWaterPressure(normalizedAmount / 2);

    void OnBathroomOrientationChanged(int orientationIndex)
    {
        // The array needs an entry for each index the rotator can report, or this throws.
        _currentRaycastDistance = _RaycastDistancesPerOrientation[orientationIndex];
        _WetAction.RefreshLiquidRenderer(instantly: true);
    }

    void OnDanceClubPipeWetnessUpdated(WetnessInfo wetnessInfo)
    {
        // Only a change of liquid matters here. A change in its amount alone is ignored.
        if (wetnessInfo.lastLiquidType == _WetAction.CurrentLiquidType)
            return;

        _WetAction.SetLiquidType(wetnessInfo.lastLiquidType, instantly: false);
        // At once, since a drop keeps the colour in which it begins to fall.
        _LiquidParticles.StartColor = _WetAction._LiquidData.GetSettingsForType(wetnessInfo.lastLiquidType).Color;
        // Liquid that arrives while the handles are open runs at once, without another touch. When
        // the type becomes None, the water stops although they stay open.
        ToggleWater(wetnessInfo.lastLiquidType != LiquidData.Type.None && _waterPressure >= MIN_PRESSURE);
    }

    internal sealed class Listeners
    {
        public TwoFloatEventData? OnColdHandleChanged,
            OnHotHandleChanged;
        public IntEventData? OnBathroomOrientationChanged;
        public WetnessInfoEventData? OnDanceClubPipeWetnessUpdated;
    }
}
