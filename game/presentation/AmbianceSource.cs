using Vorlix;
using Vorlix.Locomotion;

/// <summary>A sound that never ends, for as long as the player stands on one of its places.</summary>
internal sealed class AmbianceSource : Component
{
    const float FADE_TIME = 0.15f;            // seconds

    internal required string _audioClipName;

    /// <summary>What it belongs to; the one above it, if not set.</summary>
    internal FloorAudio? _floorAudio;

    internal IReadOnlyList<VXTeleportPointData> _activePoints = [];

    Voice? _soundResult;

    /// <summary>Tries again until it is known where the player stands.</summary>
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
