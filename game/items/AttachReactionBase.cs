using Vorlix;

/// <summary>
/// What an item does between being attached and resting on its seat: how it gets there, and whatever else happens to it on the
/// way. Its settings for the point name a routine; subclasses add theirs in <see cref="GetReactionRoutine"/>.
/// </summary>
internal class AttachReactionBase : VXObjectBase
{
    // Metres a second, and seconds.
    const float SETTLE_SPEED = 0.5f;
    const float MIN_SETTLE_TIME = 0.1f;
    const float MAX_SETTLE_TIME = 0.25f;

    protected const float INVENTORY_SCALE_DOWN_TIME = 0.1f;
    protected const float INVENTORY_SCALE_UP_TIME = 0.15f;

    /// <summary>Those of the reaction that plays, or played last.</summary>
    protected AttachSettings _currentAttachSettings = new();

    AttachableItem? _AttachableItem;
    Routine? _ReactionRoutine;
    bool _reactionPlaying, _wasInterrupted;

    // A reaction that is ended from within its own first step has no routine yet by which it could be stopped.
    int _stopCount;

    public VXCallback<AttachSettings> OnReactionStart { get; } = new();

    /// <summary>It was cut short, and the item sits there without it. No settings if it sits nowhere.</summary>
    public VXCallback<AttachSettings?> OnReactionCanceled { get; } = new();

    public VXCallback<AttachSettings> OnReactionComplete { get; } = new();

    public bool IsPlaying => _reactionPlaying;

    protected AttachableItem AttachableItem => _AttachableItem ??= Object.Get<AttachableItem>()
        ?? throw new InvalidOperationException($"{Object.Name} has an attach reaction but no AttachableItem");

    public void PlayReaction(AttachSettings settings)
    {
        if (!Object.ActiveInHierarchy || _reactionPlaying)
            return;

        (_reactionPlaying, _wasInterrupted) = (true, false);
        StartRoutine(MainRoutine(settings));
    }

    /// <summary>Puts the item on its seat at once.</summary>
    public void CancelReaction()
    {
        var wasPlaying = _reactionPlaying;
        Stop();
        if (wasPlaying || AttachableItem.IsAttached)
            ReactionCanceled(AttachableItem.CurrentAttachSettings);
    }

    /// <summary>Plays again what ended because the object was put away: a puzzle waits for the item to settle for good, and nobody can bring it again.</summary>
    public void ResumeReaction()
    {
        if (_wasInterrupted && AttachableItem.CurrentAttachSettings is { IsFinalAttachPoint: true } settings)
            PlayReaction(settings);
    }

    /// <summary>Lets go of the item where it is: it has been taken off.</summary>
    public void StopReaction()
    {
        if (!_reactionPlaying)
            return;

        Stop();
        AttachableItem.SetCanBeSelected(true);
    }

    protected virtual IEnumerator GetReactionRoutine(AttachSettings settings) => settings.ReactionRoutine switch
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

    /// <summary>It shrinks away and pops up on its seat.</summary>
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

    /// <summary>For every kind of point that has nothing of its own: the item slides home and clicks in.</summary>
    protected virtual IEnumerator Settle(AttachSettings settings)
    {
        var target = settings.TransformData;
        var time = Math.Clamp(Vector3.Distance(Transform.LocalPosition, target.Position) / SETTLE_SPEED, MIN_SETTLE_TIME, MAX_SETTLE_TIME);
        PlayAttachSound(delay: time);
        Tween.LocalRotation(Transform, target.Rotation, time).Ease(Ease.OutSine);
        Tween.Scale(Transform, target.Scale, time).Ease(Ease.OutSine);
        yield return Tween.LocalPosition(Transform, target.Position, time).Ease(Ease.InOutSine);
    }

    /// <summary>Let it be heard when it seats. What a level starts with does so in silence.</summary>
    /// <param name="delay">Seconds until then.</param>
    protected void PlayAttachSound(float delay)
    {
        // The seat is heard, and what the item is made of.
        if (VXAudioManager.PlaySound3DFollowTransform("Attach_Seat", Transform, delay: delay) is not null)
            Object.Get<Clatter>()?.Seat(delay);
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

        // First, since who hears of the end may attach it elsewhere at once.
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
        if (settings.IsRemovable)
            AttachableItem.InteractiveObject.SetCanBeSelected(true);

        OnReactionCanceled.Run(settings);
    }

    void Stop()
    {
        if (!_reactionPlaying)
            return;

        _reactionPlaying = false;
        _stopCount++;
        // The main routine waits for this one, and ends with it.
        _ReactionRoutine?.Stop();
        Tween.Kill(Transform);
    }
}
