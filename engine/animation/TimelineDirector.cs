namespace Engine;

/// <summary>
/// Plays a timeline: cues at fixed moments and tracks over spans of game time, in seconds from its start. A cue is neither skipped
/// nor doubled by a long tick, and every track ends exactly on its last value.
/// <code>new TimelineDirector().Track(0, 4, t => street.LocalPosition = new(0, 0, -40 * t)).Cue(4, crashed.Invoke)</code>
/// </summary>
public sealed class TimelineDirector : Component
{
    readonly List<Entry> _entries = [];
    int _playId;
    bool _isPlaying;

    /// <summary>Seconds until the last cue or the end of the last track.</summary>
    public float Duration { get; private set; }

    /// <summary>Seconds played.</summary>
    public float Elapsed { get; private set; }

    /// <summary>False while the director is inactive; it plays on when it is active again.</summary>
    public bool IsPlaying => _isPlaying && IsActive;

    /// <summary>Adds a call, such as raising a channel or playing a sound.</summary>
    public TimelineDirector Cue(float time, Action call) => Add(new Entry(time, time, Apply: null, call));

    /// <summary>Adds a track, which gets its progress from 0 to 1 in every tick of its span.</summary>
    public TimelineDirector Track(float start, float end, Action<float> apply) => Add(new Entry(start, end, apply, Call: null));

    /// <summary>Starts from the beginning.</summary>
    public void Play()
    {
        (_isPlaying, Elapsed) = (true, 0);
        _playId++;
        foreach (var entry in _entries)
            entry.IsDone = false;
    }

    /// <summary>Leaves everything as it is, and drops the cues that are still to come.</summary>
    public void Stop()
    {
        _isPlaying = false;
        _playId++;
    }

    protected internal override void OnTick()
    {
        if (!_isPlaying)
            return;

        Elapsed = Math.Min(Duration, Elapsed + Time.Delta);
        var playId = _playId;
        foreach (var entry in _entries)
        {
            if (entry.IsDone || Elapsed < entry.Start)
                continue;

            entry.IsDone = Elapsed >= entry.End;
            entry.Apply?.Invoke(entry.IsDone ? 1 : Scalars.InverseLerp(entry.Start, entry.End, Elapsed));
            entry.Call?.Invoke();
            // A cue has stopped or restarted the timeline.
            if (playId != _playId)
                return;
        }

        _isPlaying = Elapsed < Duration;
    }

    TimelineDirector Add(Entry entry)
    {
        _entries.Insert(_entries.FindLastIndex(other => other.Start <= entry.Start) + 1, entry);
        Duration = Math.Max(Duration, entry.End);
        return this;
    }

    sealed record Entry(float Start, float End, Action<float>? Apply, Action? Call)
    {
        public bool IsDone { get; set; }
    }
}
