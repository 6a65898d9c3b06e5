/// <summary>
/// Groups of lights that pass their colours on at every beat, and glow faintly while there is no music. The sleepy record turns them
/// blue, and they only breathe.
/// </summary>
internal sealed class BeatLights : Component
{
    const float FADE_TIME = 0.35f; // seconds
    const float FOLLOW_RATE = 14; // share of the difference to the new colour that goes each second

    internal readonly Listeners _Listeners = new();

    Color[] _shown = [];
    int _step;
    float _flash;
    DanceClubRecordPlayer.MusicType _music;

    public required IReadOnlyList<Renderer> Renderers { get; init; }

    /// <summary>One for each renderer.</summary>
    public required Color[] Colors { get; init; }

    /// <inheritdoc cref="Colors"/>
    public required Color[] SleepyColors { get; init; }

    /// <summary>Brightness between the beats, and without music.</summary>
    public required float Rest { get; init; }

    protected override void OnCreate() => _shown = new Color[Renderers.Count];

    protected override void OnEnable()
    {
        Hear(_Listeners.OnBeat, OnBeat);
        Hear(_Listeners.OnMusicChanged, OnMusicChanged);
    }

    protected override void OnTick()
    {
        _flash = Math.Max(0, _flash - Time.Delta / FADE_TIME);
        var (colors, isPlaying) = (
            _music == DanceClubRecordPlayer.MusicType.Sleepy ? SleepyColors : Colors,
            _music != DanceClubRecordPlayer.MusicType.None
        );
        var brightness = isPlaying ? float.Lerp(0.8f, 1.15f, _flash * _flash) : Rest;
        for (var i = 0; i < Renderers.Count; i++)
        {
            var target = colors[(i + _step) % colors.Length].WithIntensity(brightness);
            var next = Color.Lerp(_shown[i], target, Math.Min(1, FOLLOW_RATE * Time.Delta));
            if (next == _shown[i])
                continue;

            Renderers[i].Color = _shown[i] = next;
        }
    }

    void OnBeat(int beat)
    {
        _step++;
        _flash = 1;
    }

    void OnMusicChanged(int musicType) => _music = (DanceClubRecordPlayer.MusicType)musicType;

    internal sealed class Listeners
    {
        public IntEventData? OnBeat;

        /// <summary>The record player's <see cref="DanceClubRecordPlayer.MusicType"/>.</summary>
        public IntEventData? OnMusicChanged;
    }
}

/// <summary>A row of bars that jump on the beat, each as it likes, and sink back.</summary>
internal sealed class Equalizer : Component
{
    const float MIN_HEIGHT = 0.06f; // share of the full height
    const float FALL_TIME = 0.6f; // seconds

    internal readonly Listeners _Listeners = new();

    float[] _levels = [];

    public required IReadOnlyList<Transform> Bars { get; init; }

    /// <summary>Metres.</summary>
    public required float Height { get; init; }

    protected override void OnCreate() => _levels = new float[Bars.Count];

    protected override void OnEnable() => Hear(_Listeners.OnBeat, OnBeat);

    protected override void OnTick()
    {
        for (var i = 0; i < Bars.Count; i++)
        {
            _levels[i] = Math.Max(MIN_HEIGHT, _levels[i] - Time.Delta / FALL_TIME);
            var shown = float.Lerp(Bars[i].LocalScale.Y, Height * _levels[i], 0.35f);
            if (shown != Bars[i].LocalScale.Y)
                Bars[i].LocalScale = new Vector3(1, shown, 1);
        }
    }

    void OnBeat(int beat)
    {
        for (var i = 0; i < _levels.Length; i++)
            _levels[i] = RandomSource.Cosmetic.Range(0.35f, 1);
    }

    internal sealed class Listeners
    {
        public IntEventData? OnBeat;
    }
}

/// <summary>A ball that turns at the speed of the music, and coasts to a stop with it.</summary>
internal sealed class MirrorBall : Component
{
    public required float SecondsPerTurn { get; init; }

    protected override void OnTick()
    {
        if (Music.Voice is { IsPlaying: true, Pitch: > 0 } music)
            Transform.LocalRotation *= Rotations.Euler(0, 360 / SecondsPerTurn * music.Pitch * Time.Delta, 0);
    }
}
