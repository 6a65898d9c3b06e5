using Vorlix;
using Vorlix.Locomotion;

/// <summary>An ambient loop that plays while the player is at one of its teleport points.</summary>
internal class AmbianceSource : Component
{
    const float FADE_TIME = 0.15f;            // seconds

    [SoundName] internal required string _audioClipName;

    /// <summary>The area that switches this source on and off. Defaults to the nearest one among its parents.</summary>
    internal AreaAudioBase? _floorAudio;

    internal IReadOnlyList<VXTeleportPointData> _activePoints = [];

    Voice? _soundResult;
    bool _shouldPlay = true;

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
        _soundResult = VXAudioManager.PlaySound3DAtTransform(_audioClipName, Transform);
    }

    public virtual void StopAmbiance()
    {
        if (_soundResult is { IsPlaying: true } loop)
            loop.FadeOut(FADE_TIME);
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
        VXTeleportManager.OnTeleportFadedToBlack.AddCallback(OnTeleportFaded);
        // Instant and smooth teleports never fade to black.
        VXTeleportManager.OnTeleportComplete.AddCallback(OnTeleportFaded);
        VXTeleportManager.OnDetour.AddCallback(OnDetour);
        if (VXTeleportManager.GetCurrentPoint() is { } point)
            OnTeleportFaded(null, point);
    }

    protected override void OnDisable()
    {
        CancelCalls(UpdateAmbiance);
        StopAmbiance();
        VXTeleportManager.OnTeleportFadedToBlack.RemoveCallback(OnTeleportFaded);
        VXTeleportManager.OnTeleportComplete.RemoveCallback(OnTeleportFaded);
        VXTeleportManager.OnDetour.RemoveCallback(OnDetour);
    }

    void OnDetour(VXTeleportPoint point) => OnTeleportFaded(null, point);

    void RetryNextFrame()
    {
        CancelCalls(UpdateAmbiance);
        CallLater(UpdateAmbiance, Time.UnscaledDelta);
    }
}
