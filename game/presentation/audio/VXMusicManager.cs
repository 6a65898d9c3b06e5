namespace Vorlix;

/// <summary>
/// Plays the one primary music track. The music fades out with the screen at a scene change, and a track that is requested
/// meanwhile starts when the next scene fades in.
/// </summary>
internal sealed class VXMusicManager : VXGameManagerBase
{
    public const string MAIN_PLAYLIST_NAME = "VXAudioPlaylist";

    const float DEFAULT_MUSIC_FADE_TIME = 0.5f; // seconds
    const float DEFAULT_CROSSFADE_TIME = 1; // seconds
    const float MUFFLE_TIME = 0.5f; // seconds

    public enum VXMusicFadeMode
    {
        DontChange = 0,
        FromStart = 1,
        FromLastPosition = 3,
        InStep = 5,
    }

    static State RunState => Run.Get<State>();

    /// <summary>The track that is heard. Of a chain, the queued one.</summary>
    public static VXMusicTrackData? ActiveMusicData => RunState.ActiveTrack;

    /// <summary>Somebody else than the place where the player is says what is heard, or that nothing is.</summary>
    public static bool IsInterrupted => RunState.Heard != RunState.Primary;

    /// <summary>True from a scene's fade-out until the next scene's fade-in.</summary>
    public static bool IsInSceneChange => RunState.IsInSceneChange;

    /// <summary>
    /// Switches to a track, or fades the music out for null. A track that already plays goes on. While somebody interrupts the music, it is
    /// heard afterwards.
    /// </summary>
    public static void SetPrimaryMusic(VXMusicTrackData? data)
    {
        RunState.Primary.Track = data;
        if (RunState.Heard == RunState.Primary)
            SwitchTo(data);
    }

    /// <summary>
    /// Plays another track, or nothing, until <see cref="EndInterruption"/>:
    /// for the options room, a ride, a dance. Of several, the last is heard.
    /// </summary>
    public static void Interrupt(object owner, VXMusicTrackData? data)
    {
        AddInterruption(owner, data);
        SwitchTo(data);
    }

    /// <summary>Brings back what is to be heard by now. Does nothing if the owner doesn't interrupt.</summary>
    public static void EndInterruption(object owner)
    {
        var heard = RunState.Heard;
        RunState.Interruptions.RemoveAll(request => request.Owner == owner);
        if (RunState.Heard != heard)
            SwitchTo(RunState.Heard.Track);
    }

    /// <summary>
    /// Lets the primary music sound as through a door, or clear again. What interrupts it is where the player is, and always clear.
    /// </summary>
    public static void MufflePrimaryMusic(bool isMuffled)
    {
        RunState.IsPrimaryMuffled = isMuffled;
        UpdateMuffling();
    }

    /// <summary>Switches to a clip that is already in the playlist, or fades the music out for null.</summary>
    public static void SetPrimaryMusic(
        string? clipName,
        float volume = 1,
        VXMusicFadeMode mode = VXMusicFadeMode.DontChange,
        bool overrideSceneChange = false
    )
    {
        var state = RunState;
        state.RequestedClip = clipName;
        SetPlaylistCrossfadeMode(mode);
        if (string.IsNullOrEmpty(clipName))
        {
            Music.FadeTo(0, DEFAULT_MUSIC_FADE_TIME, stopsAfterwards: true);
        }
        else if (state.LastTrack is not null)
        {
            TryPlayMusicClip(clipName, volume, overrideSceneChange, DEFAULT_MUSIC_FADE_TIME);
        }
        else
        {
            Music.Volume = 0;
            TryPlayMusicClip(clipName, volume, overrideSceneChange, state.ActiveTrack?.FadeInTime ?? DEFAULT_MUSIC_FADE_TIME);
        }

        if (state.ActiveTrack?.NextTrack is { } next)
        {
            Music.AutoAdvances = true;
            Music.Queue(next.AudioClip);
            state.ActiveTrack = state.Heard.Track = next;
        }
    }

    /// <summary>Stops the music without a fade.</summary>
    public static void StopPrimaryMusic()
    {
        RunState.RequestedClip = null;
        Music.Stop();
    }

    /// <summary>Fades the music out over the given seconds, then stops it.</summary>
    public static void FadeOut(float duration)
    {
        var state = RunState;
        state.Heard.Track = null;
        state.LastTrack = state.ActiveTrack;
        state.ActiveTrack = null;
        Music.FadeTo(0, duration, stopsAfterwards: true);
    }

    /// <summary>Fades the music out while it slows down to a standstill, like a record that loses its drive.</summary>
    public static void WindDown(float duration)
    {
        if (Music.Voice is { } voice)
            BendPitch(voice, 0, duration);

        FadeOut(duration);
    }

    /// <summary>Interrupts the music with silence, after it has slowed down to a standstill.</summary>
    /// <inheritdoc cref="Interrupt"/>
    public static void InterruptByWindingDown(object owner, float duration)
    {
        AddInterruption(owner, data: null);
        WindDown(duration);
    }

    /// <summary>Brings a track that has just been requested up to speed from a standstill.</summary>
    public static void SpinUp(float duration)
    {
        if (Music.Voice is not { } voice)
            return;

        voice.Pitch = 0;
        BendPitch(voice, 1, duration);
    }

    public static void AddClipToPlaylist(string clip, float volume = 1, bool loop = true) =>
        VXAudioManager.AddClipToPlaylist(clip, MAIN_PLAYLIST_NAME, volume, loop);

    public static void SetPlaylistCrossfadeMode(VXMusicFadeMode mode) => VXAudioManager.SetPlaylistCrossfadeMode(mode);

    public static void OnSceneFadeIn(float duration)
    {
        var state = RunState;
        state.IsInSceneChange = false;
        state.LastTrack = null;
        state.IsFirstInScene = true;
        if (state.ActiveTrack is { } track)
            TryPlayMusicClip(track.AudioClip, track.Volume, overrideSceneChange: true, track.FadeInTime);
    }

    public static void OnSceneFadeOut(float duration)
    {
        var state = RunState;
        state.IsInSceneChange = true;
        state.RequestedClip = null;
        state.Primary.Track = null;
        VXAudioManager.FadePlaylist(0, duration);
        SetPlaylistCrossfadeMode(VXMusicFadeMode.FromStart);
    }

    /// <summary>
    /// Rewinds the playlist and leaves it stopped: a silent song would keep its samples in memory through the next level.
    /// </summary>
    public static void OnRightBeforeSceneChange()
    {
        var state = RunState;
        state.Interruptions.Clear();
        // Of what was requested during the fade-out, only the primary music is for the next scene.
        state.ActiveTrack = state.Primary.Track;
        state.RequestedClip = state.ActiveTrack?.AudioClip;
        state.IsPrimaryMuffled = false;
        Music.Muffle(false, seconds: 0);
        Music.Rewind();
    }

    protected override void OnEnable()
    {
        Hear(VXSceneManager.OnNewSceneFadeIn, OnSceneFadeIn);
        Hear(VXSceneManager.OnSceneFadeOut, OnSceneFadeOut);
        Hear(VXSceneManager.OnRightBeforeSceneChange, OnRightBeforeSceneChange);
    }

    static void AddInterruption(object owner, VXMusicTrackData? data)
    {
        var interruptions = RunState.Interruptions;
        interruptions.RemoveAll(request => request.Owner == owner);
        interruptions.Add(new Request(owner) { Track = data });
    }

    static void UpdateMuffling() => Music.Muffle(RunState.IsPrimaryMuffled && !IsInterrupted, MUFFLE_TIME);

    static void SwitchTo(VXMusicTrackData? data)
    {
        UpdateMuffling();
        var state = RunState;
        state.LastTrack = state.ActiveTrack;
        state.ActiveTrack = data;
        if (data is null)
        {
            SetPrimaryMusic(clipName: null, volume: 0);
            return;
        }

        for (var track = data; track is not null && state.LoadedTracks.Add(track); track = track.NextTrack)
            AddClipToPlaylist(track.AudioClip, track.Volume, loop: track.NextTrack is null);

        var mode =
            state.IsFirstInScene ? VXMusicFadeMode.FromStart
            : state.LastTrack?.SynchronizedTracks.Contains(data) == true ? VXMusicFadeMode.InStep
            : data.FadeMode;
        state.IsFirstInScene = false;
        Music.Playlist?.Crossfade = data.CrossfadeTime > -0.1f ? Math.Max(0, data.CrossfadeTime) : DEFAULT_CROSSFADE_TIME;
        SetPrimaryMusic(data.AudioClip, data.Volume, mode);
    }

    static void TryPlayMusicClip(string clipName, float volume, bool overrideSceneChange, float fadeTime)
    {
        if ((IsInSceneChange && !overrideSceneChange) || string.IsNullOrEmpty(RunState.RequestedClip))
            return;

        if (Music.Song?.Name != clipName)
            Music.Play(clipName);

        // The track may be the one that has wound down.
        if (Music.Voice is { } voice)
        {
            Tween.Kill(voice);
            voice.Pitch = 1;
        }

        VXAudioManager.FadePlaylist(volume, fadeTime);
    }

    static void BendPitch(Voice voice, float pitch, float duration)
    {
        Tween.Kill(voice);
        Tween.Of(voice, static voice => voice.Pitch, static (voice, pitch) => voice.Pitch = pitch, pitch, duration);
    }

    sealed class State
    {
        public string? RequestedClip;
        public VXMusicTrackData? ActiveTrack,
            LastTrack;
        public bool IsInSceneChange = true,
            IsFirstInScene = true,
            IsPrimaryMuffled;
        public HashSet<VXMusicTrackData> LoadedTracks { get; } = [];
        public Request Primary { get; } = new(owner: null);
        public List<Request> Interruptions { get; } = [];
        public Request Heard => Interruptions is [.., var last] ? last : Primary;
    }

    /// <param name="owner">Who interrupts the music; null for the primary music itself.</param>
    sealed class Request(object? owner)
    {
        public object? Owner => owner;

        public VXMusicTrackData? Track { get; set; }
    }
}
