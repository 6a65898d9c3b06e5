namespace Engine;

/// <summary>
/// Plays clips on what stands below its object, one after the other: doors, lids, machines. Where a clip has ended, things
/// stay as it left them; what no clip moves is left to others.
/// </summary>
public sealed class ClipPlayer : Component
{
    readonly List<ClipPlayback> _clips = [];
    readonly Queue<(ClipPlayback Clip, float Fade)> _queue = [];
    readonly SkeletonPose _pose = new();
    readonly ClipEventDispatcher _events;
    Rig? _rig;
    ClipPlayback? _current;

    public ClipPlayer(params ReadOnlySpan<Clip> clips)
    {
        _events = new ClipEventDispatcher(this);
        foreach (var clip in clips)
            Add(clip);
    }

    /// <summary>Plays its first clip as soon as it is there.</summary>
    public bool AutoPlay { get; init; }

    /// <summary>In the order in which they were added.</summary>
    public IReadOnlyList<ClipPlayback> Clips => _clips;

    /// <summary>Whether any clip plays or waits for its turn.</summary>
    public bool IsPlaying => _current is not null;

    /// <summary>A clip may come under a name of its own; it takes the place of an earlier one of that name.</summary>
    public ClipPlayback Add(Clip clip, string? name = null)
    {
        var added = new ClipPlayback(name ?? clip.Name, clip);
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

    public ClipPlayback? Find(string name) => _clips.Find(clip => clip.Name == name);

    /// <summary>Starts a clip over; what played before ends at once, or fades into it. False if there is no such clip.</summary>
    public bool Play(string name, float fade = 0) => Play(Find(name), fade);

    public bool Play(int index, float fade = 0) => Play(ClipAt(index), fade);

    /// <summary>Plays a clip when all before it have ended.</summary>
    public bool Queue(string name, float fade = 0) => Queue(Find(name), fade);

    public bool Queue(int index, float fade = 0) => Queue(ClipAt(index), fade);

    /// <summary>Ends everything; things stay where they are.</summary>
    public void Stop()
    {
        _queue.Clear();
        _current = null;
        foreach (var clip in _clips)
            clip.Stop();
    }

    protected internal override void OnCreate()
    {
        if (AutoPlay)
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
                _clips[i].Advance(Time.Delta, _events);
        }

        ApplyPose();
        if (_current is { IsPlaying: true, HasEnded: false })
            return;

        if (_queue.TryDequeue(out var next))
            Start(next.Clip, next.Fade);
        else
            Stop();
    }

    ClipPlayback? ClipAt(int index) => index >= 0 && index < _clips.Count ? _clips[index] : null;

    bool Play(ClipPlayback? clip, float fade)
    {
        if (clip is null)
            return false;

        _queue.Clear();
        Start(clip, fade);
        return true;
    }

    bool Queue(ClipPlayback? clip, float fade)
    {
        if (clip is null)
            return false;

        if (_current is null)
            Start(clip, fade);
        else
            _queue.Enqueue((clip, fade));

        return true;
    }

    void Start(ClipPlayback clip, float fade)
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

    void ApplyPose()
    {
        _rig ??= new Rig(Transform);
        foreach (var clip in _clips)
            clip.Bind(_rig);

        _pose.Clear(_rig.Count);
        foreach (var clip in _clips)
            clip.SampleInto(_pose);

        _pose.Normalize();
        _rig.Apply(_pose);
    }
}
