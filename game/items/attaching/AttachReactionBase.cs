/// <summary>
/// Animates an item from the moment it attaches until it rests in its attach pose. The item's <see cref="AttachSettings"/> name
/// the routine to play; subclasses add their own in <see cref="GetReactionRoutine"/>.
/// </summary>
internal class AttachReactionBase : VXObjectBase
{
    // Speed in metres per second, times in seconds.
    const float SETTLE_SPEED = 0.5f;
    const float MIN_SETTLE_TIME = 0.1f;
    const float MAX_SETTLE_TIME = 0.25f;

    protected const float INVENTORY_SCALE_DOWN_TIME = 0.1f;
    protected const float INVENTORY_SCALE_UP_TIME = 0.15f;

    /// <summary>Settings of the current or most recent reaction.</summary>
    protected AttachSettings _currentAttachSettings = new();

    AttachableItem? _AttachableItem;
    Routine? _ReactionRoutine;
    bool _reactionPlaying,
        _wasInterrupted;

    // Detects a stop during a reaction's first step, when there is no routine handle to stop yet.
    int _stopCount;

    public VXCallback<AttachSettings> OnReactionStart { get; } = new();

    /// <summary>Raised when a reaction is cancelled and the item snapped into place. The settings are null if it isn't attached.</summary>
    public VXCallback<AttachSettings?> OnReactionCanceled { get; } = new();

    public VXCallback<AttachSettings> OnReactionComplete { get; } = new();

    public bool IsPlaying => _reactionPlaying;

    protected AttachableItem AttachableItem =>
        _AttachableItem ??= Object.Get<AttachableItem>()
            ?? throw new InvalidOperationException($"{Object.Name} has an attach reaction but no AttachableItem");

    public void PlayReaction(AttachSettings settings)
    {
        // An item can be restored into a point that is switched off. Its reaction is then due when it is enabled.
        _wasInterrupted |= !Object.ActiveInHierarchy;
        if (!Object.ActiveInHierarchy || _reactionPlaying)
            return;

        (_reactionPlaying, _wasInterrupted) = (true, false);
        StartRoutine(MainRoutine(settings));
    }

    /// <summary>Skips the reaction and snaps the item to its attach pose.</summary>
    public void CancelReaction()
    {
        var wasPlaying = _reactionPlaying;
        Stop();
        if (wasPlaying || AttachableItem.IsAttached)
            ReactionCanceled(AttachableItem.CurrentAttachSettings);
    }

    /// <summary>
    /// Replays a final-point reaction that was interrupted by disabling: a puzzle waits for it, and it can't be retriggered.
    /// </summary>
    public void ResumeReaction()
    {
        if (_wasInterrupted && AttachableItem.CurrentAttachSettings is { IsFinalAttachPoint: true } settings)
            PlayReaction(settings);
    }

    /// <summary>Stops the reaction and leaves the item where it is. Called on detach.</summary>
    public void StopReaction()
    {
        if (!_reactionPlaying)
            return;

        Stop();
        AttachableItem.SetCanBeSelected(true);
    }

    /// <summary>Shows the item as a loose one. Called on each detach, also on the one of an item that is being deactivated.</summary>
    public virtual void OnItemDetached() { }

    protected virtual IEnumerator GetReactionRoutine(AttachSettings settings) =>
        settings.ReactionRoutine switch
        {
            AttachSettings.NO_REACTION_ROUTINE => NoReactionRoutine(),
            nameof(InventorySlot) => InventorySlot(settings),
            _ => Settle(settings),
        };

    protected virtual void ReactionStart() => OnReactionStart.Run(_currentAttachSettings);

    protected virtual void ReactionComplete() => OnReactionComplete.Run(_currentAttachSettings);

    protected override void OnDisable()
    {
        _wasInterrupted = _reactionPlaying;
        CancelReaction();
    }

    /// <summary>Scales the item down to nothing, then back up in its attach pose.</summary>
    protected IEnumerator InventorySlot(AttachSettings settings)
    {
        yield return Tween.Scale(Transform, 0, INVENTORY_SCALE_DOWN_TIME);
        Transform.SetLocalPose(settings.TransformData.Position, settings.TransformData.Rotation);
        Transform.MarkTeleport();
        yield return Tween.Scale(Transform, settings.TransformData.Scale, INVENTORY_SCALE_UP_TIME).Ease(Ease.OutBack);
    }

    protected static IEnumerator NoReactionRoutine()
    {
        yield break;
    }

    /// <summary>The default reaction: tweens the item to its attach pose and plays the attach sound.</summary>
    protected virtual IEnumerator Settle(AttachSettings settings)
    {
        var target = settings.TransformData;
        var time = Math.Clamp(Vector3.Distance(Transform.LocalPosition, target.Position) / SETTLE_SPEED, MIN_SETTLE_TIME, MAX_SETTLE_TIME);
        PlayAttachSound(delay: time);
        Tween.LocalRotation(Transform, target.Rotation, time).Ease(Ease.OutSine);
        Tween.Scale(Transform, target.Scale, time).Ease(Ease.OutSine);
        yield return Tween.LocalPosition(Transform, target.Position, time).Ease(Ease.InOutSine);
    }

    /// <summary>Plays the attach sound. Items that attach at level start stay silent.</summary>
    /// <param name="delay">Seconds until the item reaches its attach pose.</param>
    protected void PlayAttachSound(float delay)
    {
        // Two layers: the generic attach sound, and the sound of the item's material.
        if (VXAudioManager.PlaySound3DFollowTransform("Attach_Seat", Transform, delay: delay) is not null)
            Object.Get<LooseObjectSFX>()?.PlaySeatSound(delay);
    }

    IEnumerator MainRoutine(AttachSettings settings)
    {
        var stopCount = _stopCount;
        _currentAttachSettings = settings;
        ReactionStart();
        if (stopCount != _stopCount)
            yield break;

        var routine = StartRoutine(GetReactionRoutine(settings));
        if (stopCount != _stopCount)
        {
            routine.Stop();
            yield break;
        }

        yield return _ReactionRoutine = routine;

        // Cleared first: a completion listener may attach the item elsewhere at once.
        _reactionPlaying = false;
        ReactionComplete();
    }

    void ReactionCanceled(AttachSettings? settings)
    {
        if (settings is null)
        {
            Log.Error("Object is not actually attached to anything!", this);
            AttachableItem.InteractiveObject.Rigidbody.RemoveRigidbody();
            OnReactionCanceled.Run(null);
            return;
        }

        AttachableItem.SnapToAttachPose(settings);
        if (AttachableItem.IsRemovable(settings))
            AttachableItem.InteractiveObject.SetCanBeSelected(true);

        OnReactionCanceled.Run(settings);
    }

    void Stop()
    {
        if (!_reactionPlaying)
            return;

        _reactionPlaying = false;
        _stopCount++;
        // The main routine is waiting on this one and ends with it.
        _ReactionRoutine?.Stop();
        Tween.Kill(Transform);
    }
}
