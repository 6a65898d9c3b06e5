/// <summary>Plays one clip or group of clips forward and another in reverse. It has no end poses, so a restore doesn't show.</summary>
internal class LegacyAnimTriggeredObject : TriggeredObjectBase, IContentCheck
{
    internal required LegacyAnimBase _LegacyAnim;

    /// <summary>A direction without a name completes at once.</summary>
    internal Anim _ForwardAnimation = new(""),
        _ReverseAnimation = new("");

    public enum AnimType
    {
        SingleAnimation = 0,
        Sequence = 1,
    }

    /// <summary>
    /// The base asks this when the object is disabled, and again before a play that was cut off
    /// completes. Clips aren't tweens, so the base's own check for tweens on this prop would miss
    /// them.
    /// </summary>
    protected override bool IsAnimating => _LegacyAnim.IsPlaying;

    public virtual void PlayAnim(Anim anim)
    {
        if (anim.animationType == AnimType.SingleAnimation)
            _LegacyAnim.PlayAnimation(anim.animOrGroupName);
        else
            _LegacyAnim.PlayGroupAsSequence(anim.animOrGroupName, queueGroup: false);
    }

    public IEnumerable<string> FindContentProblems()
    {
        foreach (var (name, type) in new[] { _ForwardAnimation, _ReverseAnimation })
        {
            // A single clip may have an empty name, since that direction then has nothing to play.
            // A sequence gets no such exception: its name must be a known group, even if it is
            // empty.
            if (type == AnimType.Sequence ? !_LegacyAnim.HasGroup(name) : name != "" && !_LegacyAnim.HasAnimation(name))
                yield return $"has no {(type == AnimType.Sequence ? "group of clips" : "clip")} \"{name}\"";
        }
    }

    protected override IEnumerator PlayForwardRoutine() => PlayAndWait(_ForwardAnimation);

    protected override IEnumerator PlayReverseRoutine() => PlayAndWait(_ReverseAnimation);

    protected override void GoToForwardState() { }

    protected override void GoToReverseState() { }

    IEnumerator PlayAndWait(Anim anim)
    {
        PlayAnim(anim);
        while (_LegacyAnim.IsPlaying)
            yield return null;

        // Goes by the direction last requested. It changes nothing in this class, but a subclass
        // may swap objects here, so it has to follow the wait or the clip would be hidden while it
        // plays.
        GoToEndPose();
    }

    public readonly record struct Anim(string animOrGroupName, AnimType animationType = AnimType.SingleAnimation);
}

/// <summary>A clip prop that shows its animated objects only while it plays, and a static copy at either end.</summary>
internal sealed class LegacyAnimStaticTriggeredObject : LegacyAnimTriggeredObject
{
    internal required SceneObject _animatedObjectsContainer,
        _staticForwardObject,
        _staticReverseObject;

    public override void PlayAnim(Anim anim)
    {
        // Comes first, so that the clip doesn't start while its container is still switched off.
        Show(_animatedObjectsContainer);
        base.PlayAnim(anim);
    }

    protected override void GoToForwardState() => Show(_staticForwardObject);

    protected override void GoToReverseState() => Show(_staticReverseObject);

    /// <summary>
    /// Switches off whichever objects aren't the shown one. If both static fields hold the same
    /// object, the two assignments agree, so it still shows at either end.
    /// </summary>
    void Show(SceneObject shown)
    {
        _animatedObjectsContainer.ActiveSelf = shown == _animatedObjectsContainer;
        _staticForwardObject.ActiveSelf = shown == _staticForwardObject;
        _staticReverseObject.ActiveSelf = shown == _staticReverseObject;
    }
}
