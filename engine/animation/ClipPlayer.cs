namespace Engine;

/// <summary>
/// Plays clips on its object's descendants without a state machine: doors, lids, machines. A finished clip leaves its last pose;
/// nodes that no clip animates are not touched.
/// </summary>
public sealed class ClipPlayer : Component
{
    readonly List<ClipPlayback> _clips = [];
    readonly Queue<(ClipPlayback Clip, float Fade)> _queue = [];
    readonly SkeletonPose _pose = new();
    readonly ClipEventDispatcher _events;
    readonly List<Renderer> _renderers = [];
    Rig? _rig;
    ClipPlayback? _current;
    bool _isPoseOutdated;

    public ClipPlayer(params ReadOnlySpan<Clip> clips)
    {
        _events = new ClipEventDispatcher(this);
        foreach (var clip in clips)
            Add(clip);
    }

    /// <summary>Whether the first clip starts when the component is created.</summary>
    public bool AutoPlay { get; init; }

    /// <summary>Out of sight the clips and their events go on, and the model keeps its pose, as with an <see cref="Animator"/>.</summary>
    public bool CullsTransforms { get; set; }

    /// <summary>The clips in the order in which they were added.</summary>
    public IReadOnlyList<ClipPlayback> Clips => _clips;

    /// <summary>Whether any clip is playing or queued. False while the player is inactive; it plays on when it is active again.</summary>
    public bool IsPlaying => _current is not null && IsActive;

    /// <summary>Adds a clip, optionally under another name, replacing any clip of the same name.</summary>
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

    /// <summary>
    /// Plays a clip from its start, crossfading from the previous one over <paramref name="fade"/> seconds. False if unknown.
    /// </summary>
    public bool Play(string name, float fade = 0) => Play(Find(name), fade);

    public bool Play(int index) => Play(index >= 0 && index < _clips.Count ? _clips[index] : null, fade: 0);

    /// <summary>Plays a clip after the current and all queued clips have ended.</summary>
    public bool Queue(string name, float fade = 0)
    {
        if (Find(name) is not { } clip)
            return false;

        if (_current is null)
            Start(clip, fade);
        else
            _queue.Enqueue((clip, fade));

        return true;
    }

    /// <summary>Stops all clips, and takes the pose that one of them has at a time. Its events up to there are sent.</summary>
    public void ShowFrame(int index, float seconds)
    {
        if (!Play(index))
            return;

        _clips[index].Advance(seconds, _events);
        ApplyPose();
        Stop();
    }

    /// <summary>Stops all clips and clears the queue, leaving the current pose.</summary>
    public void Stop()
    {
        UpdatePose();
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

        // Indexed loop: event handlers may start or add clips.
        for (var i = 0; i < _clips.Count; i++)
        {
            if (_clips[i].IsPlaying)
                _clips[i].Advance(Time.Delta, _events);
        }

        _isPoseOutdated = true;
        if (!CullsTransforms || Animator.IsInSight(Object, _renderers))
            UpdatePose();

        if (_current is { IsPlaying: true, HasEnded: false })
            return;

        if (_queue.TryDequeue(out var next))
            Start(next.Clip, next.Fade);
        else
            Stop();
    }

    bool Play(ClipPlayback? clip, float fade)
    {
        if (clip is null)
            return false;

        _queue.Clear();
        Start(clip, fade);
        return true;
    }

    void Start(ClipPlayback clip, float fade)
    {
        // What the new clip doesn't animate stays as the others leave it.
        UpdatePose();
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

    void UpdatePose()
    {
        if (_isPoseOutdated)
            ApplyPose();
    }

    void ApplyPose()
    {
        _isPoseOutdated = false;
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
