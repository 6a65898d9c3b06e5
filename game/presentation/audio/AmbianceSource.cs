/// <summary>
/// An ambient loop that plays while the player is at one of its teleport points. Meanwhile its events, if there are sounds called
/// Swamp_Ambience_Event for the loop Swamp_Ambience_Loop, are heard now and then from around the player.
/// </summary>
internal class AmbianceSource : Component
{
    const float FADE_IN_TIME = 0.5f; // seconds
    const float FADE_TIME = 0.15f; // seconds
    const float MIN_PAUSE = 6; // seconds between events
    const float MAX_PAUSE = 25; // seconds between events
    const float MIN_DISTANCE = 3; // metres to an event
    const float MAX_DISTANCE = 8; // metres to an event

    [SoundName]
    internal required string _audioClipName;

    /// <summary>The area that switches this source on and off. Defaults to the nearest one among its parents.</summary>
    internal AreaAudioBase? _floorAudio;

    internal IReadOnlyList<VXTeleportPointData> _activePoints = [];

    Voice? _soundResult,
        _event;
    bool _shouldPlay = true;

    string EventName => _audioClipName.Replace("_Loop", "", StringComparison.Ordinal) + "_Event";

    /// <summary>Whether the player's latest teleport point is one of this source's.</summary>
    public bool ShouldPlayAmbiance() => _shouldPlay;

    /// <summary>Starts or stops the loop for the player's teleport point. Retries each frame until point and region are known.</summary>
    public virtual void UpdateAmbiance()
    {
        if (VXTeleportManager.GetCurrentPoint() is { } point && VXTeleportManager.GetCurrentRegion() is not null)
            OnTeleportFaded(null, point);
        else
            RetryNextFrame();
    }

    public virtual void OnTeleportFaded(VXTeleportPoint? from, VXTeleportPoint to)
    {
        _shouldPlay = _activePoints.Contains(to.Data);
        if (!_shouldPlay)
            StopAmbiance();
        else if (_soundResult is not { IsPlaying: true, IsFadingOut: false })
            PlayAmbiance();
    }

    public virtual void PlayAmbiance()
    {
        _soundResult?.Stop();
        _soundResult = VXAudioManager.PlaySound3DAtTransform(_audioClipName, Transform, volumePercentage: 0);
        _soundResult?.FadeTo(1, FADE_IN_TIME);
        if (Sound.Exists(EventName))
            ScheduleEvent();
    }

    public virtual void StopAmbiance()
    {
        CancelCalls(PlayEvent);
        foreach (var voice in (ReadOnlySpan<Voice?>)[_soundResult, _event])
        {
            if (voice is { IsPlaying: true })
                voice.FadeOut(FADE_TIME);
        }
    }

    protected override void OnCreate()
    {
        _floorAudio ??= Object.GetInParents<AreaAudioBase>();
        if (_floorAudio is null)
            Log.Error("AmbianceSource did not find a FloorAudio component in its parents. Make sure it's part of a floor.", this);
        else
            _floorAudio.RegisterAmbianceSource(this);
    }

    protected override void OnEnable()
    {
        Hear(VXTeleportManager.OnTeleportFadedToBlack, OnTeleportFaded);
        // Instant and smooth teleports never fade to black.
        Hear(VXTeleportManager.OnTeleportComplete, OnTeleportFaded);
        Hear(VXTeleportManager.OnDetour, OnDetour);
        if (VXTeleportManager.GetCurrentPoint() is { } point)
            OnTeleportFaded(null, point);
    }

    protected override void OnDisable()
    {
        CancelCalls(UpdateAmbiance);
        StopAmbiance();
    }

    void ScheduleEvent()
    {
        CancelCalls(PlayEvent);
        CallLater(PlayEvent, RandomSource.Cosmetic.Range(MIN_PAUSE, MAX_PAUSE));
    }

    void PlayEvent()
    {
        _event = VXAudioManager.PlaySound3DAtVector3(EventName, PickEventPosition());
        ScheduleEvent();
    }

    /// <summary>In a random direction, at the wall there, or behind one that is near.</summary>
    static Vector3 PickEventPosition()
    {
        var head = VXCameraRig.instance.GetCenter().Position;
        var direction = Vector3.Transform(Vector3.UnitZ, Rotations.Euler(0, RandomSource.Cosmetic.Range(0f, 360f), 0));
        var distance = Space.Raycast(head, direction, MAX_DISTANCE, out var wall, GameLayers.Scenery, TriggerMode.Ignore)
            ? Math.Max(MIN_DISTANCE, wall.Distance)
            : MAX_DISTANCE;
        return head + distance * direction;
    }

    void OnDetour(VXTeleportPoint point) => OnTeleportFaded(null, point);

    void RetryNextFrame()
    {
        CancelCalls(UpdateAmbiance);
        CallLater(UpdateAmbiance, Time.UnscaledDelta);
    }
}
