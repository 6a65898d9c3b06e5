namespace Engine;

/// <summary>
/// Plays clips on what stands below its object, one after the other: doors, lids, machines. Where a clip has ended, things
/// stay as it left them; what no clip moves is left to others.
/// </summary>
public sealed class ClipPlayer : Component
{
    readonly List<PlayedClip> _clips = [];
    readonly Queue<(PlayedClip Clip, float Fade)> _next = [];
    readonly Posture _posture = new();
    readonly ClipCalls _calls;
    Rig? _rig;
    PlayedClip? _current;

    public ClipPlayer(params ReadOnlySpan<Clip> clips)
    {
        _calls = new ClipCalls(this);
        foreach (var clip in clips)
            Add(clip);
    }

    /// <summary>Plays its first clip as soon as it is there.</summary>
    public bool PlaysAtOnce { get; init; }

    /// <summary>In the order in which they were added.</summary>
    public IReadOnlyList<PlayedClip> Clips => _clips;

    /// <summary>Whether any clip plays or waits for its turn.</summary>
    public bool IsPlaying => _current is not null;

    /// <summary>A clip may come under a name of its own; it takes the place of an earlier one of that name.</summary>
    public PlayedClip Add(Clip clip, string? name = null)
    {
        var added = new PlayedClip(name ?? clip.Name, clip);
        Remove(added.Name);
        _clips.Add(added);
        return added;
    }

    public void Remove(string name)
    {
        if (Find(name) is not { } clip)
            return;

        clip.Stop();
        _clips.Remove(clip);
    }

    public PlayedClip? Find(string name) => _clips.Find(clip => clip.Name == name);

    /// <summary>Starts a clip over; what played before ends at once, or fades into it. False if there is no such clip.</summary>
    public bool Play(string name, float fade = 0) => Play(Find(name), fade);

    public bool Play(int index, float fade = 0) => Play(At(index), fade);

    /// <summary>Plays a clip when all before it have ended.</summary>
    public bool Queue(string name, float fade = 0) => Queue(Find(name), fade);

    public bool Queue(int index, float fade = 0) => Queue(At(index), fade);

    /// <summary>Ends everything; things stay where they are.</summary>
    public void Stop()
    {
        _next.Clear();
        _current = null;
        foreach (var clip in _clips)
            clip.Stop();
    }

    protected internal override void OnCreate()
    {
        if (PlaysAtOnce)
            Play(0);
    }

    protected internal override void OnAnimate()
    {
        if (_current is null)
            return;

        // Calls may start or add others.
        for (var i = 0; i < _clips.Count; i++)
        {
            if (_clips[i].IsPlaying)
                _clips[i].Advance(Time.Delta, _calls);
        }

        Pose();
        if (_current is { IsPlaying: true, HasEnded: false })
            return;

        if (_next.TryDequeue(out var next))
            Start(next.Clip, next.Fade);
        else
            Stop();
    }

    PlayedClip? At(int index) => index >= 0 && index < _clips.Count ? _clips[index] : null;

    bool Play(PlayedClip? clip, float fade)
    {
        if (clip is null)
            return false;

        _next.Clear();
        Start(clip, fade);
        return true;
    }

    bool Queue(PlayedClip? clip, float fade)
    {
        if (clip is null)
            return false;

        if (_current is null)
            Start(clip, fade);
        else
            _next.Enqueue((clip, fade));

        return true;
    }

    void Start(PlayedClip clip, float fade)
    {
        var fadesFromOther = false;
        foreach (var other in _clips)
        {
            if (other == clip || !other.IsPlaying)
                continue;

            other.FadeOut(fade);
            fadesFromOther |= other.IsPlaying;
        }

        _current = clip;
        clip.Start(fadesFromOther ? fade : 0);
    }

    void Pose()
    {
        _rig ??= new Rig(Transform);
        foreach (var clip in _clips)
            clip.Bind(_rig);

        _posture.Clear(_rig.Count);
        foreach (var clip in _clips)
            clip.AddTo(_posture);

        _posture.Settle();
        _rig.Take(_posture);
    }
}
