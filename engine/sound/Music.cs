namespace Engine;

/// <summary>How a song takes over from the one before it.</summary>
public enum Transition
{
    FromStart,

    /// <summary>Where it was when it last played.</summary>
    FromLastPosition,

    /// <summary>Where the song before it is now: for two versions of one piece.</summary>
    InStep,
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
    Fader _room = new(1);
    float _masterVolume = 1;
    float _ducking;
    bool _autoAdvances;
    bool _stopsAfterFade;

    static Music Player => Run.Get<Music>();

    /// <summary>The playlist that plays, or played last.</summary>
    public static Playlist? Playlist => Player._playlist;

    /// <summary>Null while there is no music.</summary>
    public static Song? Song => Player._song;

    /// <summary>The voice of the song: its position, length, pitch and whether it plays. During a cross-fade, that of the new one.</summary>
    public static Voice? Voice => Player._voice;

    public static float Volume
    {
        get => Player._volume.Value;
        set
        {
            Player._stopsAfterFade = false;
            Player._volume.Set(value);
        }
    }

    /// <summary>What the player has set for all music, 0 to 1.</summary>
    public static float MasterVolume
    {
        get => Player._masterVolume;
        set => Player._masterVolume = value;
    }

    /// <summary>Whether the next song of the playlist follows when one ends and none is queued.</summary>
    public static bool AutoAdvances
    {
        get => Player._autoAdvances;
        set => Player._autoAdvances = value;
    }

    /// <summary>Raised when another song has begun.</summary>
    public static event Action<Song> SongChanged
    {
        add => Player._songChanged += value;
        remove => Player._songChanged -= value;
    }

    /// <summary>The playlist of this name, made when first asked for.</summary>
    public static Playlist Find(string playlist)
    {
        if (!Player._playlists.TryGetValue(playlist, out var found))
            Player._playlists.Add(playlist, found = new Playlist(playlist));

        return found;
    }

    /// <summary>Makes this the playlist whose songs are meant from now on, and starts its first one if told so.</summary>
    public static void Use(Playlist playlist, bool play = true)
    {
        Player._playlist = playlist;
        if (play)
            Restart();
    }

    /// <summary>Changes to a song of the playlist, as the playlist's transition and cross-fade say.</summary>
    public static void Play(string song)
    {
        if (Playlist?.Find(song) is { } found)
            Player.Begin(found);
        else
            Log.Warning($"The playlist {Playlist?.Name ?? "(none)"} has no song {song}");
    }

    /// <summary>The song that follows when the present one ends.</summary>
    public static void Queue(string song) => Player._queued = Playlist?.Find(song);

    public static void Restart()
    {
        if (Playlist is { Songs: [var first, ..] })
            Player.Begin(first);
    }

    public static void Pause() => Voice?.Pause();

    public static void Resume() => Voice?.Resume();

    public static void Stop() => Player.End(seconds: 0);

    public static void FadeTo(float volume, float seconds, bool stopsAfterwards = false)
    {
        Player._stopsAfterFade = stopsAfterwards;
        Player._volume.Start(volume, seconds);
        if (stopsAfterwards && !Player._volume.IsMoving)
            Stop();
    }

    internal float Gain => _volume.Value * _room.Value * _masterVolume;

    internal void Advance(float ducking)
    {
        if (ducking != _ducking)
        {
            // Room is made quickly and given back slowly, or the music seems to pump.
            _room.Start(SoundKind.ToGain(-ducking), ducking > _ducking ? 0.15f : 0.8f);
            _ducking = ducking;
        }

        _room.Advance();
        if (_volume.Advance() && _stopsAfterFade)
            End(seconds: 0);

        if (_voice is { IsOver: true })
            Follow();
    }

    void Begin(Song song)
    {
        var playlist = _playlist!;
        var previous = _voice;
        var sampleBefore = previous?.Sample ?? 0;
        End(playlist.Crossfade);

        (_song, _queued) = (song, null);
        _voice = Run.Get<Sounds>().PlayMusic(song.Name);
        if (_voice is null)
            return;

        _voice.Loops = song.Loops;
        if (playlist.Transition == Transition.InStep && previous is not null)
            _voice.JumpTo(sampleBefore % _voice.Clip.Length);
        else if (playlist.Transition == Transition.FromLastPosition)
            _voice.JumpTo(_lastSamples.GetValueOrDefault(song.Name));

        if (previous is null)
        {
            _voice.Volume = song.Volume;
        }
        else
        {
            _voice.Volume = 0;
            _voice.FadeTo(song.Volume, playlist.Crossfade);
        }

        _songChanged.Tell(song);
    }

    void End(float seconds)
    {
        if (_song is not null && _voice is not null)
            _lastSamples[_song.Name] = _voice.IsOver ? 0 : _voice.Sample;

        _voice?.FadeOut(seconds);
        (_voice, _song) = (null, null);
    }

    /// <summary>What comes after a song that has come to its end.</summary>
    void Follow()
    {
        var next = _queued;
        if (next is null && _autoAdvances && _playlist is { Songs.Count: > 0 } playlist)
            next = playlist.Songs[(playlist.Songs.IndexOf(_song!) + 1) % playlist.Songs.Count];

        End(seconds: 0);
        if (next is not null)
            Begin(next);
    }
}
