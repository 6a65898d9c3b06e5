/// <summary>
/// Raises channels on the beats of the music, four to a bar. It follows the playing position instead of a clock, so it pauses,
/// loops and changes speed with the music.
/// </summary>
internal sealed class BPMTracker : Component
{
    const int BEATS_PER_BAR = 4;
    const int START_DELAY_TICKS = 2;

    internal float _BPM = 128;

    /// <summary>Raised with the beat's number, 1 to 4. An off-beat has the number of the beat before it.</summary>
    [Raises] internal IntEventData? _onBeatEvent, _offBeatEvent;

    /// <summary>Raised for beats 1 and 3.</summary>
    [Raises] internal BasicEventData? _firstBeatEvent, _firstOffBeatEvent;

    /// <summary>Raised for beats 2 and 4.</summary>
    [Raises] internal BasicEventData? _secondBeatEvent, _secondOffBeatEvent;

    [Raises] internal BasicEventData? _fourthBeatEvent, _fourthOffBeatEvent;

    int _beatCount = 1, _ticksToStart;
    bool _needOffbeat = true;
    long? _lastSample;
    float _sinceBeat;

    /// <summary>In seconds.</summary>
    public float BeatDuration => 60 / _BPM;

    /// <summary>Ignores a tempo that isn't positive.</summary>
    public void SetBPM(int beats)
    {
        if (beats > 0)
            _BPM = beats;
    }

    /// <summary>Starts timing afresh. The count within the bar goes on.</summary>
    public void RefreshSong(Song? newSong = null) => (_ticksToStart, _lastSample, _sinceBeat) = (START_DELAY_TICKS, null, 0);

    protected override void OnEnable()
    {
        Music.SongChanged += RefreshSong;
        RefreshSong();
    }

    protected override void OnDisable() => Music.SongChanged -= RefreshSong;

    protected override void OnTick()
    {
        if ((_ticksToStart > 0 && --_ticksToStart > 0) || Music.Voice is not { } voice)
            return;

        var samples = voice.Sample - (_lastSample ?? voice.Sample);
        _lastSample = voice.Sample;
        // The position goes back when the clip loops.
        var step = (samples < 0 ? samples + voice.Clip.Length : samples) / (float)voice.Clip.SampleRate;
        // A seek counts as one beat, not as a burst of them.
        _sinceBeat += step > 2 * BeatDuration ? BeatDuration : step;

        if (_sinceBeat >= BeatDuration)
        {
            _sinceBeat -= BeatDuration;
            (_beatCount, _needOffbeat) = (_beatCount % BEATS_PER_BAR + 1, true);
            Raise(_onBeatEvent, _firstBeatEvent, _secondBeatEvent, _fourthBeatEvent);
        }
        else if (_sinceBeat > BeatDuration / 2 && _needOffbeat)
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
