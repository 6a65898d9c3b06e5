using Vorlix;
using Vorlix.Locomotion;

/// <summary>An ambient loop that plays while the player is at one of its teleport points.</summary>
internal sealed class AmbianceSource : Component
{
    const float FADE_TIME = 0.15f;            // seconds

    internal required string _audioClipName;

    /// <summary>The floor audio that owns this source. Defaults to the nearest one among its parents.</summary>
    internal FloorAudio? _floorAudio;

    internal IReadOnlyList<VXTeleportPointData> _activePoints = [];

    Voice? _soundResult;

    /// <summary>Starts or stops the loop for the player's teleport point. Retries each frame until point and region are known.</summary>
    public void UpdateAmbiance()
    {
        if (VXTeleportManager.GetCurrentPoint() is { } point && VXTeleportManager.GetCurrentRegion() is not null)
            OnTeleportFaded(null, point);
        else
            CallLater(UpdateAmbiance, Time.UnscaledDelta);
    }

    protected override void OnCreate()
    {
        _floorAudio ??= Object.GetInParents<FloorAudio>();
        if (_floorAudio is null)
            Log.Error("AmbianceSource did not find a FloorAudio component in its parents. Make sure it's part of a floor.", this);
        else
            _floorAudio.RegisterAmbianceSource(this);
    }

    protected override void OnEnable()
    {
        VXTeleportManager.OnTeleportFadedToBlack.AddCallback(OnTeleportFaded);
        if (VXTeleportManager.GetCurrentPoint() is { } point)
            OnTeleportFaded(null, point);
    }

    protected override void OnDisable()
    {
        CancelCalls(UpdateAmbiance);
        StopAmbiance();
        VXTeleportManager.OnTeleportFadedToBlack.RemoveCallback(OnTeleportFaded);
    }

    void OnTeleportFaded(VXTeleportPoint? from, VXTeleportPoint to)
    {
        if (!_activePoints.Contains(to.Data))
            StopAmbiance();
        else if (_soundResult is not { IsPlaying: true })
            PlayAmbiance();
    }

    void PlayAmbiance()
    {
        _soundResult?.Stop();
        _soundResult = VXAudioManager.PlaySound3DAtTransform(_audioClipName, Transform);
    }

    void StopAmbiance()
    {
        if (_soundResult is { IsPlaying: true } loop)
            loop.FadeOut(FADE_TIME);
    }
}
