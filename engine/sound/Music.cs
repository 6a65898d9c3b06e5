namespace Engine;

/// <summary>How a song takes over from the one before it.</summary>
public enum Transition
{
    FromStart,

    /// <summary>Where it was when it last played.</summary>
    FromLastPosition,

    /// <summary>Where the song before it is now: for two versions of one piece.</summary>
    Synchronized,
}

/// <param name="Name">The sound that it plays.</param>
public sealed record Song(string Name, float Volume = 1, bool Loops = true);

/// <summary>Songs that belong together, and how they follow one another.</summary>
public sealed class Playlist(string name)
{
    public string Name { get; } = name;
    public List<Song> Songs { get; } = [];

    /// <summary>Seconds in which one song goes and the next one comes.</summary>
    public float Crossfade { get; set; } = 1;

    public Transition Transition { get; set; }

    public Song? Find(string song) => Songs.Find(entry => entry.Name == song);
}

/// <summary>The one piece of music that plays. It outlives scenes, and so do its fades.</summary>
public sealed class Music
{
    readonly Dictionary<string, Playlist> _playlists = [];
    readonly Dictionary<string, long> _lastSamples = [];
    Playlist? _playlist;
    Song? _song, _queued;
    Voice? _voice;
    Action<Song>? _songChanged;
    Fader _volume = new(1);
    Fader _duckGain = new(1);
    float _masterVolume = 1;
    float _duckingDecibels;
    bool _autoAdvances;
    bool _stopsAfterFade;

    static Music Instance => Run.Get<Music>();

    /// <summary>The playlist that plays, or played last.</summary>
    public static Playlist? Playlist => Instance._playlist;

    /// <summary>Null while there is no music.</summary>
    public static Song? Song => Instance._song;

    /// <summary>The voice of the song: its position, length, pitch and whether it plays. During a cross-fade, that of the new one.</summary>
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

    /// <summary>What the player has set for all music, 0 to 1.</summary>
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

    /// <summary>Raised when another song has begun.</summary>
    public static event Action<Song> SongChanged
    {
        add => Instance._songChanged += value;
        remove => Instance._songChanged -= value;
    }

    /// <summary>The playlist of this name, made when first asked for.</summary>
    public static Playlist GetPlaylist(string playlist)
    {
        if (!Instance._playlists.TryGetValue(playlist, out var found))
            Instance._playlists.Add(playlist, found = new Playlist(playlist));

        return found;
    }

    /// <summary>Makes this the playlist whose songs are meant from now on, and starts its first one if told so.</summary>
    public static void SetPlaylist(Playlist playlist, bool play = true)
    {
        Instance._playlist = playlist;
        if (play)
            Restart();
    }

    /// <summary>Changes to a song of the playlist, as the playlist's transition and cross-fade say.</summary>
    public static void Play(string song)
    {
        if (Playlist?.Find(song) is { } found)
            Instance.StartSong(found);
        else
            Log.Warning($"The playlist {Playlist?.Name ?? "(none)"} has no song {song}");
    }

    /// <summary>The song that follows when the present one ends.</summary>
    public static void Queue(string song) => Instance._queued = Playlist?.Find(song);

    public static void Restart()
    {
        if (Playlist is { Songs: [var first, ..] })
            Instance.StartSong(first);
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

    internal float Gain => _volume.Value * _duckGain.Value * _masterVolume;

    internal void Advance(float duckingDecibels)
    {
        if (duckingDecibels != _duckingDecibels)
        {
            // Room is made quickly and given back slowly, or the music seems to pump.
            _duckGain.Start(SoundPreset.DecibelsToGain(-duckingDecibels), duckingDecibels > _duckingDecibels ? 0.15f : 0.8f);
            _duckingDecibels = duckingDecibels;
        }

        _duckGain.Advance();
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
        if (playlist.Transition == Transition.Synchronized && previous is not null)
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

        _songChanged.Raise(song);
    }

    void StopSong(float seconds)
    {
        if (_song is not null && _voice is not null)
            _lastSamples[_song.Name] = _voice.IsOver ? 0 : _voice.Sample;

        _voice?.FadeOut(seconds);
        (_voice, _song) = (null, null);
    }

    /// <summary>What comes after a song that has come to its end.</summary>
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
