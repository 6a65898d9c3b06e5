namespace Engine;

/// <summary>Where a song starts when it takes over from another.</summary>
public enum Transition
{
    FromStart,

    /// <summary>Resumes where the song last stopped.</summary>
    FromLastPosition,

    /// <summary>Starts at the previous song's position, for two arrangements of one piece.</summary>
    Synchronized,
}

/// <param name="Name">The name of the sound group to play.</param>
public sealed record Song(string Name, float Volume = 1, bool Loops = true);

/// <summary>A set of songs and the transition between them.</summary>
public sealed class Playlist(string name)
{
    public string Name { get; } = name;
    public List<Song> Songs { get; } = [];

    /// <summary>The crossfade duration in seconds.</summary>
    public float Crossfade { get; set; } = 1;

    public Transition Transition { get; set; }

    public Song? Find(string song) => Songs.Find(entry => entry.Name == song);
}

/// <summary>The music player, which plays one song at a time. Playback and fades continue across scene loads.</summary>
public sealed class Music
{
    // Tunes have little treble that a closed door could take away, so they also become softer.
    const float MUFFLED_LOW_PASS = 600; // hertz
    const float MUFFLED_GAIN = 0.35f;

    readonly Dictionary<string, Playlist> _playlists = [];
    readonly Dictionary<string, long> _lastSamples = [];
    Playlist? _playlist;
    Song? _song,
        _queued;
    Voice? _voice;
    readonly VXCallback<Song> _songChanged = new();
    Fader _volume = new(1);
    Fader _speechGain = new(1),
        _duckGain = new(1),
        _muffling;
    float _masterVolume = 1;
    float _duckingDecibels;
    bool _autoAdvances;
    bool _stopsAfterFade;

    static Music Instance => Run.Get<Music>();

    /// <summary>The current or most recent playlist.</summary>
    public static Playlist? Playlist => Instance._playlist;

    /// <summary>Null while there is no music.</summary>
    public static Song? Song => Instance._song;

    /// <summary>The current song's voice. During a crossfade, the incoming song's.</summary>
    public static Voice? Voice => Instance._voice;

    public static float Volume
    {
        get => Instance._volume.Value;
        set
        {
            Instance._stopsAfterFade = false;
            Instance._volume.Set(value);
        }
    }

    /// <summary>The volume at which the music is heard, with all that lowers it.</summary>
    public static float Loudness => Instance.Gain;

    /// <summary>The player's music volume setting, 0 to 1.</summary>
    public static float MasterVolume
    {
        get => Instance._masterVolume;
        set => Instance._masterVolume = value;
    }

    /// <summary>Whether the next song of the playlist follows when one ends and none is queued.</summary>
    public static bool AutoAdvances
    {
        get => Instance._autoAdvances;
        set => Instance._autoAdvances = value;
    }

    /// <summary>Raised when a song starts.</summary>
    public static VXCallback<Song> SongChanged => Instance._songChanged;

    /// <summary>The playlist with this name, created on first use.</summary>
    public static Playlist GetPlaylist(string playlist)
    {
        if (!Instance._playlists.TryGetValue(playlist, out var found))
            Instance._playlists.Add(playlist, found = new Playlist(playlist));

        return found;
    }

    /// <summary>Makes the playlist current, and optionally starts its first song.</summary>
    public static void SetPlaylist(Playlist playlist, bool play = true)
    {
        Instance._playlist = playlist;
        if (play)
            Restart();
    }

    /// <summary>Switches to a song of the current playlist, using the playlist's transition and crossfade.</summary>
    public static void Play(string song)
    {
        if (Playlist?.Find(song) is { } found)
            Instance.StartSong(found);
        else
            Log.Warning($"The playlist {Playlist?.Name ?? "(none)"} has no song {song}");
    }

    /// <summary>Sets the song to play when the current one ends.</summary>
    public static void Queue(string song) => Instance._queued = Playlist?.Find(song);

    public static void Restart()
    {
        if (Playlist is { Songs: [var first, ..] })
            Instance.StartSong(first);
    }

    /// <summary>Stops the music, and forgets the queued song and where each song left off.</summary>
    public static void Rewind()
    {
        Stop();
        Instance._queued = null;
        Instance._lastSamples.Clear();
    }

    public static void Pause() => Voice?.Pause();

    public static void Resume() => Voice?.Resume();

    public static void Stop() => Instance.StopSong(seconds: 0);

    public static void FadeTo(float volume, float seconds, bool stopsAfterwards = false)
    {
        Instance._stopsAfterFade = stopsAfterwards;
        Instance._volume.Start(volume, seconds);
        if (stopsAfterwards && !Instance._volume.IsFading)
            Stop();
    }

    /// <summary>Lowers the music under something else, whatever becomes of <see cref="Volume"/> meanwhile. 1 brings it back.</summary>
    public static void Duck(float gain, float seconds) => Instance._duckGain.Start(gain, seconds);

    /// <summary>Lets the music sound as through a door, or clear again.</summary>
    public static void Muffle(bool isMuffled, float seconds) => Instance._muffling.Start(isMuffled ? 1 : 0, seconds);

    /// <summary>Below 1 while somebody speaks.</summary>
    internal float SpeechGain => _speechGain.Value;

    internal float Gain =>
        _volume.Value * _speechGain.Value * _duckGain.Value * float.Lerp(1, MUFFLED_GAIN, _muffling.Value) * _masterVolume;

    internal void Advance(float duckingDecibels)
    {
        if (duckingDecibels != _duckingDecibels)
        {
            // Fast attack and slow release, or the ducking would pump.
            _speechGain.Start(SoundPreset.DecibelsToGain(-duckingDecibels), duckingDecibels > _duckingDecibels ? 0.15f : 0.8f);
            _duckingDecibels = duckingDecibels;
        }

        _speechGain.Advance();
        _duckGain.Advance();
        _muffling.Advance();
        _voice?.LowPass = Voice.NO_LOW_PASS * MathF.Pow(MUFFLED_LOW_PASS / Voice.NO_LOW_PASS, _muffling.Value);
        if (_volume.Advance() && _stopsAfterFade)
            StopSong(seconds: 0);

        if (_voice is { IsOver: true })
            PlayNext();
    }

    void StartSong(Song song)
    {
        var playlist = _playlist!;
        var previous = _voice;
        var previousSample = previous?.Sample ?? 0;
        StopSong(playlist.Crossfade);

        (_song, _queued) = (song, null);
        _voice = Run.Get<SoundSystem>().PlayMusic(song.Name);
        if (_voice is null)
            return;

        _voice.Loops = song.Loops;
        _voice.IsSynchronized = playlist.Transition == Transition.Synchronized && previous is not null;
        if (_voice.IsSynchronized)
            _voice.Seek(previousSample % _voice.Clip.Length);
        else if (playlist.Transition == Transition.FromLastPosition)
            _voice.Seek(_lastSamples.GetValueOrDefault(song.Name));

        if (previous is null)
        {
            _voice.Volume = song.Volume;
        }
        else
        {
            _voice.Volume = 0;
            _voice.FadeTo(song.Volume, playlist.Crossfade);
        }

        _songChanged.Run(song);
    }

    void StopSong(float seconds)
    {
        if (_song is not null && _voice is not null)
            _lastSamples[_song.Name] = _voice.IsOver ? 0 : _voice.Sample;

        _voice?.FadeOut(seconds);
        (_voice, _song) = (null, null);
    }

    /// <summary>After a song ends, starts the queued song or, with auto-advance, the next in the playlist.</summary>
    void PlayNext()
    {
        var next = _queued;
        if (next is null && _autoAdvances && _playlist is { Songs.Count: > 0 } playlist)
            next = playlist.Songs[(playlist.Songs.IndexOf(_song!) + 1) % playlist.Songs.Count];

        StopSong(seconds: 0);
        if (next is not null)
            StartSong(next);
    }
}
