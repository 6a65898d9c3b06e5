namespace Vorlix.Audio;

/// <summary>A music track, and how it takes over from another. The asset's name is the name of its sound.</summary>
internal sealed class VXMusicTrackData : DataAsset
{
    internal float _volume = 0.7f;

    /// <summary>Seconds, for a start from silence.</summary>
    internal float _fadeInTime = 0.05f;

    /// <summary>Seconds; negative for the default of one.</summary>
    internal float _crossFadeTime = -1;

    internal VXMusicManager.VXMusicFadeMode _fadeMode = VXMusicManager.VXMusicFadeMode.FromLastPosition;

    /// <summary>Follows when this track ends. A track without one loops.</summary>
    internal VXMusicTrackData? _nextTrack;

    /// <summary>Other arrangements of this piece, which take over from it at the same position.</summary>
    internal IReadOnlyList<VXMusicTrackData> _synchronizedTracks = [];

    [SoundName]
    public string AudioClip => Name;
    public float Volume => _volume;
    public float FadeInTime => _fadeInTime;
    public float CrossfadeTime => _crossFadeTime;
    public VXMusicManager.VXMusicFadeMode FadeMode => _fadeMode;
    public VXMusicTrackData? NextTrack => _nextTrack;
    public IReadOnlyList<VXMusicTrackData> SynchronizedTracks => _synchronizedTracks;
}
