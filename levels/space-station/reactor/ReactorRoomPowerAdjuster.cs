/// <summary>
/// The reactor's sliding handle, which moves while a full battery is in. A column of goo follows it, and a bulb in the socket beside it is
/// green while the handle is in a narrow window. Each saved game has its own.
/// </summary>
internal sealed class ReactorRoomPowerAdjuster : Component
{
    public const float MARGIN_OF_ERROR = 0.05f; // of the handle's travel, to either side

    const float GOO_THRESHOLD = 0.01f;
    const float COLOR_SPEED = 0.5f; // of the way, a second
    const float LOOP_FADE_TIME = 0.1f; // seconds

    [SoundName]
    const string BULB_SOUND = "Lightbulb_Attach",
        LOOP_SOUND = "ReactorMeter_Loop";

    internal required AnchoredInteractiveObject _Handle;
    internal required ItemAttachPoint _BulbAttachPoint;
    internal required ItemData _LightbulbData;
    internal required Renderer _GooRenderer;
    internal required VXTeleportPointData _ReactorRoomTPData;

    /// <summary>In this level the handle starts inside its window.</summary>
    internal LevelData? _DozewellBonusLevelData;

    internal int _randomSeedOffset;
    internal Color _correctLightColor = new(0, 1, 0),
        _incorrectLightColor = new(1, 0, 0);
    internal float _lightIntensity = 0.1f;
    internal float _lightRange = 0.3f; // metres

    /// <summary>What the handle sounds like while it has power.</summary>
    internal PhysicsSFXData? _poweredSFXData;

    internal HarmonicMotion.SpringSettings _gooSpringSettings = new(0.5f, 9);
    internal Color _activeGooColor = Color.BLACK;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    VXTeleportPoint? _ReactorRoomTP;
    VXPhysicsSFX? _handlePhysicsSFX;
    Lightbulb? _Lightbulb;
    Color _gooColor = Color.BLACK;
    bool _inProperRange,
        _isPlayerInReactorRoom,
        _isBatteryAttachedAndAtFullCharge;
    float _targetHandleLocation,
        _minHandleLocation,
        _maxHandleLocation,
        _targetGooScale,
        _currentGooScale,
        _gooScaleVelocity;
    Routine? _updateGooScaleRoutine;
    Voice? _reactorAudioLoop;

    /// <summary>A full battery is in, so the handle moves.</summary>
    public bool IsPowered => _isBatteryAttachedAndAtFullCharge;

    /// <summary>The socket has its bulb.</summary>
    public bool HasBulb => _Lightbulb is not null;

    public bool IsHandleInWindow => _inProperRange;

    /// <summary>The middle of the window, as a part of the handle's travel.</summary>
    public float TargetHandleLocation => _targetHandleLocation;

    protected override void OnCreate()
    {
        _ReactorRoomTP = VXTeleportManager.GetPoint(_ReactorRoomTPData);
        _handlePhysicsSFX = _Handle.Object.Get<VXPhysicsSFX>();
        _targetHandleLocation = VXMathHelper.SeededRandomRange(
            MARGIN_OF_ERROR,
            1 - MARGIN_OF_ERROR,
            unchecked(TextHash.Of(SlotPuzzle.Begun) + _randomSeedOffset)
        );
        (_minHandleLocation, _maxHandleLocation) = (_targetHandleLocation - MARGIN_OF_ERROR, _targetHandleLocation + MARGIN_OF_ERROR);
    }

    protected override void OnEnable()
    {
        Hear(_Handle.OnMove, OnHandleMove);
        Hear(_BulbAttachPoint.OnItemAttached, OnBulbAttached);
        Hear(_BulbAttachPoint.OnItemDetached, OnBulbDetached);
        Hear(_ReactorRoomTP?.OnPointEntered, OnPlayerEnterReactorRoom);
        Hear(_ReactorRoomTP?.OnPointExited, OnPlayerExitReactorRoom);
        Hear(_Listeners.OnBatteryAttachedAndAtFullCharge, SetBatteryAttachAndAtFullCharge);
    }

    protected override void OnStart()
    {
        SetGooScale(_targetGooScale = _Handle.NormalizedCurrentMovementAmount);
        SetGooColor(_isBatteryAttachedAndAtFullCharge ? _activeGooColor : Color.BLACK);
        StartRoutine(LateStart());
    }

    protected override void OnDisable()
    {
        EndAudioLoop();
    }

    /// <summary>A frame later, when the handle has its own start behind it.</summary>
    IEnumerator LateStart()
    {
        yield return null;
        _gooSpringSettings.Calculate();
        // The battery may have been in before the handle had started.
        if (_isBatteryAttachedAndAtFullCharge)
            _Handle.SetCanMove(true);

        // A level that begins at this point has raised OnPointEntered before this component listened.
        if (_ReactorRoomTP is not null && VXTeleportManager.GetCurrentPoint() == _ReactorRoomTP)
            OnPlayerEnterReactorRoom();

        if (_DozewellBonusLevelData is null || LevelManager.instance?.ActiveLevel != _DozewellBonusLevelData || _Handle.LoadedFromSave)
            yield break;

        _Handle.SetCurrentMovementAmountFromSave(_targetHandleLocation, valueIsNormalized: true);
        SetGooScale(_targetGooScale = _targetHandleLocation);
        SetGooColor(_activeGooColor);
    }

    // ---- handle and bulb

    void OnHandleMove(float moveAmount, float normalizedMoveAmount)
    {
        SetInProperRange(normalizedMoveAmount >= _minHandleLocation && normalizedMoveAmount <= _maxHandleLocation);
        EvaluateBulbColor();
        _targetGooScale = normalizedMoveAmount;
    }

    void SetInProperRange(bool value)
    {
        if (value == _inProperRange)
            return;

        _inProperRange = value;
        _Delegates.OnHandleInProperRange?.Invoke(value);
    }

    void OnBulbAttached(AttachableItem item)
    {
        _Lightbulb = item.Item.Data == _LightbulbData ? item.Object.Get<Lightbulb>() : null;
        VXAudioManager.PlaySound3DAtTransform(BULB_SOUND, item.Transform);
        EvaluateBulbColor();
    }

    /// <summary>The bulb keeps its last colour.</summary>
    void OnBulbDetached(AttachableItem item) => _Lightbulb = null;

    void EvaluateBulbColor()
    {
        if (_isBatteryAttachedAndAtFullCharge)
            _Lightbulb?.SetLightColor(_inProperRange ? _correctLightColor : _incorrectLightColor, _lightRange, _lightIntensity);
        else
            _Lightbulb?.ToggleLightStandard(false);
    }

    // ---- battery

    void SetBatteryAttachAndAtFullCharge(bool full)
    {
        _handlePhysicsSFX?.OverrideSFXData(full ? _poweredSFXData : null);
        if (full)
            StartAudioLoop();
        else
            EndAudioLoop();

        if (full == _isBatteryAttachedAndAtFullCharge)
            return;

        _isBatteryAttachedAndAtFullCharge = full;
        _Handle.SetCanMove(full);
        AnimateGooColor(full ? _activeGooColor : Color.BLACK);
        if (full)
            UpdateGooScale();

        EvaluateBulbColor();
    }

    void OnPlayerEnterReactorRoom()
    {
        _isPlayerInReactorRoom = true;
        if (_isBatteryAttachedAndAtFullCharge)
            StartAudioLoop();

        UpdateGooScale();
    }

    void OnPlayerExitReactorRoom()
    {
        _isPlayerInReactorRoom = false;
        EndAudioLoop();
    }

    // ---- goo

    void AnimateGooColor(Color target)
    {
        Tween.Kill(_GooRenderer);
        var from = _gooColor;
        Tween
            .Value(0, 1, COLOR_SPEED, amount => SetGooColor(Color.Lerp(from, target, amount)))
            .SpeedBased()
            .Ease(Ease.OutSine)
            .Target(_GooRenderer);
    }

    void SetGooColor(Color color)
    {
        _gooColor = color;
        _GooRenderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, color);
    }

    void UpdateGooScale() => Restart(ref _updateGooScaleRoutine, FollowHandle());

    /// <summary>Ends without power, and once the goo has come to rest in an empty room.</summary>
    IEnumerator FollowHandle()
    {
        while (
            _isBatteryAttachedAndAtFullCharge && (_isPlayerInReactorRoom || MathF.Abs(_targetGooScale - _currentGooScale) >= GOO_THRESHOLD)
        )
        {
            var scale = _currentGooScale;
            HarmonicMotion.Calculate(ref scale, ref _gooScaleVelocity, _targetGooScale, _gooSpringSettings.MotionParams);
            SetGooScale(scale);
            yield return null;
        }
    }

    void SetGooScale(float scale)
    {
        UpdateAudioLoop();
        _currentGooScale = scale;
        _GooRenderer.SetInstancedProperty(ShaderProps.SCALE, scale);
    }

    // ---- hum

    void StartAudioLoop()
    {
        if (!_isPlayerInReactorRoom)
            return;

        _reactorAudioLoop ??= VXAudioManager.PlaySound3DAtTransform(LOOP_SOUND, _GooRenderer.Transform);
        UpdateAudioLoop();
    }

    void EndAudioLoop()
    {
        _reactorAudioLoop?.FadeOut(LOOP_FADE_TIME);
        _reactorAudioLoop = null;
    }

    void UpdateAudioLoop()
    {
        if (_reactorAudioLoop is not { } loop)
            return;

        loop.Pitch = _currentGooScale * 0.7f + 0.6f;
        loop.Volume = _currentGooScale * 0.5f + 0.5f;
    }

    internal sealed class Delegates
    {
        /// <summary>True when the handle enters its window, and false when it leaves.</summary>
        public BoolEventData? OnHandleInProperRange;
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnBatteryAttachedAndAtFullCharge;
    }
}

/// <summary>The creature that clings to the warm column of goo. It can be taken once the column is cold.</summary>
internal sealed class ReactorRoomZedAveve : ZedAveveBase<ZedAveveAnim>
{
    protected override IEnumerator RevealRoutine()
    {
        (Item.AttachableItem?.AttachPoint as ItemAttachPoint)?.SetAttachedObjectsSelectable(true);
        // A shiver and a call: there is nothing left to hug.
        Anim.Settle(withSound: true);
        yield break;
    }
}
