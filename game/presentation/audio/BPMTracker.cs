/// <summary>
/// Raises channels on the beats of the music, four to a bar. It follows the playing position instead of a clock, so it pauses,
/// loops and changes speed with the music. The song needs a stroke on each beat, from its first sample on.
/// </summary>
internal sealed class BPMTracker : Component
{
    const int BEATS_PER_BAR = 4;
    const float STROKE_DELAY = 0.003f; // seconds; a song's instruments speak later after their beat than the sounds that answer them

    internal float _BPM = 128;

    /// <summary>Raised with the beat's number, 1 to 4. An off-beat has the number of the beat before it.</summary>
    [Raises]
    internal IntEventData? _onBeatEvent,
        _offBeatEvent;

    /// <summary>Raised for beats 1 and 3.</summary>
    [Raises]
    internal BasicEventData? _firstBeatEvent,
        _firstOffBeatEvent;

    /// <summary>Raised for beats 2 and 4.</summary>
    [Raises]
    internal BasicEventData? _secondBeatEvent,
        _secondOffBeatEvent;

    [Raises]
    internal BasicEventData? _fourthBeatEvent,
        _fourthOffBeatEvent;

    int _beatCount = 1;
    int? _halfBeat; // within the song
    bool _needOffbeat = true;

    /// <summary>In seconds.</summary>
    public float BeatDuration => 60 / _BPM;

    /// <summary>Ignores a tempo that isn't positive.</summary>
    public void SetBPM(int beats)
    {
        if (beats > 0)
            _BPM = beats;
    }

    /// <summary>Starts with the song's next beat. The count within the bar goes on.</summary>
    public void RefreshSong(Song? newSong = null) => _halfBeat = null;

    protected override void OnEnable()
    {
        Hear(Music.SongChanged, RefreshSong);
        RefreshSong();
    }

    protected override void OnTick()
    {
        if (Music.Voice is not { } voice)
            return;

        voice.CountedBeat = BeatDuration;
        // What starts in this tick is heard together with the song's present position. So the tick that is nearest to a stroke meets it.
        var ahead = (0.5f / Time.Rate - STROKE_DELAY) * voice.Pitch * voice.Clip.SampleRate;
        var halfBeat = (int)((voice.Sample + ahead) % voice.Clip.Length / (BeatDuration / 2 * voice.Clip.SampleRate));
        var isNew = _halfBeat is { } last && last != halfBeat;
        _halfBeat = halfBeat;
        if (!isNew)
            return;

        if (halfBeat % 2 == 0)
        {
            _beatCount = _beatCount % BEATS_PER_BAR + 1;
            _needOffbeat = true;
            Raise(_onBeatEvent, _firstBeatEvent, _secondBeatEvent, _fourthBeatEvent);
        }
        else if (_needOffbeat)
        {
            _needOffbeat = false;
            Raise(_offBeatEvent, _firstOffBeatEvent, _secondOffBeatEvent, _fourthOffBeatEvent);
        }
    }

    void Raise(IntEventData? each, BasicEventData? odd, BasicEventData? even, BasicEventData? fourth)
    {
        each?.Invoke(_beatCount);
        if (_beatCount == BEATS_PER_BAR)
            fourth?.Invoke();

        (_beatCount % 2 == 1 ? odd : even)?.Invoke();
    }
}
