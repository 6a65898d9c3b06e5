/// <summary>
/// Lets an item attach to attach points. Held inside a matching point's trigger, it shows its ghost at the nearest attach pose. It
/// attaches when released or brought close to that pose, and then has no rigid body until it is grabbed again.
/// </summary>
internal class AttachableItem : AttachableProperty, ILoadable
{
    /// <summary>Within 3 cm of its attach pose, a held item is released and attached automatically.</summary>
    const float MIN_SQR_DIST_FOR_AUTO_ATTACH = 0.0009f;

    internal required ItemAttachData _ItemAttachData;

    /// <summary>Loose parts that are parented to the item while it is attached.</summary>
    internal IReadOnlyList<ObjectFollower> _ObjectFollowers = [];

    /// <summary>Defaults to the reaction on this object.</summary>
    internal AttachReactionBase? _AttachReaction;

    internal AttachPointReference? _OptionalStartingAttachPoint;

    /// <summary>Per-level starting attach points; the first match wins.</summary>
    internal IReadOnlyList<PerLevelAttachPoint> _StartingAttachPointLevelOverride = [];

    /// <summary>Uses <see cref="_minDistForAutoAttach"/> instead of the default auto-attach distance.</summary>
    internal bool _overrideMinDistForAutoAttach;

    internal float _minDistForAutoAttach = 0.03f; // metres

    /// <summary>The item also attaches when it falls or rolls into an attach point.</summary>
    internal bool _canAttachIfNotHeld = true;

    readonly List<NearbyAttachPoint> _nearbyAttachPoints = new(4);
    readonly Action _retryNearbyAttachPoints;
    ItemAttachPoint? _closestAttachPoint;
    Item? _Item;
    VXHighlight? _Highlight;
    Routine? _checkingDistanceToAttachPoints;
    bool _attachedToFinalAttachPoint;

    // The point it was last detached from. The item must leave that trigger before it can reattach there.
    AttachAction? _lastAttachPoint;

    // The item's parent while attached, and the object whose colliders it ignores there.
    Transform? _attachParent;
    VXInteractiveObjectBase? _attachPointOwner;

    public AttachableItem() => _retryNearbyAttachPoints = RetryNearbyAttachPoints;

    public virtual bool IsSavable { get; set; }

    public virtual bool LoadedFromSave { get; set; }

    public Item Item =>
        _Item ??= Object.Get<Item>() ?? throw new InvalidOperationException($"{Object.Name} is attachable but has no Item component");

    public ItemAttachData ItemAttachData => _ItemAttachData;

    public AttachReactionBase? AttachReaction => _AttachReaction ??= Object.Get<AttachReactionBase>();

    /// <summary>The item's settings for its current attach point, or null.</summary>
    public AttachSettings? CurrentAttachSettings =>
        AttachPoint is ItemAttachPoint point ? _ItemAttachData.GetAttachSettingsForPoint(point.Data) : null;

    /// <summary>
    /// Whether the item can be grabbed, once nothing that lasts only for a moment is in the way:
    /// a reaction, or somebody who is busy with it.
    /// </summary>
    public bool CanBeSelected =>
        AttachReaction is { IsPlaying: true } && CurrentAttachSettings is { } settings
            ? IsRemovable(settings)
            : InteractiveObject.IsSelectable;

    /// <summary>Whether the last completed reaction was on a final attach point.</summary>
    public bool IsAttachedToFinalAttachPoint => _attachedToFinalAttachPoint;

    public bool HasNearbyAttachPoint => _nearbyAttachPoints.Count > 0;

    public float MinSqrDistForAutoAttach =>
        _overrideMinDistForAutoAttach ? _minDistForAutoAttach * _minDistForAutoAttach : MIN_SQR_DIST_FOR_AUTO_ATTACH;

    public bool HasStartingAttachPoint => FindLevelOverride() is not null || _OptionalStartingAttachPoint is not null;

    /// <summary>Whether the item is still, or again, where the level begins with it.</summary>
    public bool IsAtStart => AttachPoint is { } point && point == StartingAttachPoint?.Component;

    /// <summary>Acts as if the item had entered the point's trigger, regardless of distance and capacity.</summary>
    /// <param name="forceDetachFirst">Detaches the item first if it is attached elsewhere.</param>
    public void ForceAttach(ItemAttachPoint point, bool forceDetachFirst = false)
    {
        if (IsAttached && forceDetachFirst)
            Detach(detachBecauseDisable: false, useAttachTimeout: false);

        TriggerReaction(new ActionPayload(point), null);
    }

    /// <summary>Attaches the item at level start or on load, even if it normally attaches only when held.</summary>
    public void StartAttached(ItemAttachPoint point)
    {
        if (_canAttachIfNotHeld || InteractiveObject.HasInteractor())
            ForceAttach(point);
        else if (FindAttachSettings(point) is { } settings)
            PlayReaction(point, settings);
    }

    public void TryAttachToStartingPoint()
    {
        if (StartingAttachPoint?.Component is { HasMaxObjectsAttached: false } point)
            StartAttached(point);
    }

    /// <summary>Whether both the settings and the current attach point let the player take the item off.</summary>
    public bool IsRemovable(AttachSettings settings) => settings.IsRemovable && AttachPoint?.AreAttachedObjectsSelectable == true;

    /// <summary>Shows the item's ghost on an attach point, as a hint.</summary>
    public void ForceShowGhostForAttachPoint(ItemAttachPoint point, Material? materialOverride = null)
    {
        _Highlight?.HideGhost();
        _Highlight?.ShowGhost(point.AttachLocation, _ItemAttachData.GetAttachSettingsForPoint(point.Data).TransformData, materialOverride);
    }

    /// <summary>From now on the item doesn't fit the point. It must not be attached there.</summary>
    public void StopFitting(AttachPointData point) => _ItemAttachData.GetAttachSettingsForPoint(point)._AttachPoint = null;

    /// <summary>Ignored once the item is on a final attach point.</summary>
    public override void SetCanBeSelected(bool canBeSelected)
    {
        if (!_attachedToFinalAttachPoint)
            base.SetCanBeSelected(canBeSelected);
    }

    public override void SetCanAttach(bool canAttach)
    {
        base.SetCanAttach(canAttach);
        if (canAttach)
            RetryNearbyAttachPoints();
    }

    public override void Detach(bool detachBecauseDisable = false, bool useAttachTimeout = true)
    {
        if (!IsAttached)
            return;

        if (InteractiveObject.HasInteractor())
            VXAudioManager.PlaySound3DFollowTransform("Attach_Loose", Transform);

        _lastAttachPoint = AttachPoint;
        AttachReaction?.StopReaction();
        if (!detachBecauseDisable)
            RestorePhysics();

        base.Detach(detachBecauseDisable, useAttachTimeout);
        if (IsAttached)
            return;

        ToggleParentingOfFollowObjects(setAsChild: false);
        AttachReaction?.OnItemDetached();
    }

    /// <summary>Snaps the item to its attach pose and removes its rigid body.</summary>
    public void SnapToAttachPose(AttachSettings settings)
    {
        Transform.SetLocalPose(settings.TransformData.Position, settings.TransformData.Rotation);
        Transform.LocalScale = settings.TransformData.Scale;
        InteractiveObject.Rigidbody.RemoveRigidbody();
    }

    /// <summary>Removes an attach point from the held item's candidates.</summary>
    public void RemoveNearbyAttachPoint(ItemAttachPoint point)
    {
        point.RemovePendingItem(this);
        if (_nearbyAttachPoints.RemoveAll(nearby => nearby.point == point) == 0)
            return;

        point.OnItemLeaveTrigger.RemoveCallback(OnItemLeaveTrigger);
        if (_closestAttachPoint == point)
            SetClosestAttachPoint(HasNearbyAttachPoint ? FindClosestAttachPoint().Closest : null);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(InteractiveObject.OnSelectByInteractor, OnGrabbed);
        Hear(InteractiveObject.OnDeselectByInteractor, OnReleased);
        Hear(AttachReaction?.OnReactionStart, OnReactionStart);
        Hear(AttachReaction?.OnReactionComplete, OnReactionComplete);
        // An item that was deactivated while attached couldn't be unparented or get its rigid body back then.
        if (_attachParent is not null && !IsAttached)
            FinishDeferredDetach();

        AttachReaction?.ResumeReaction();
    }

    protected override void OnStart()
    {
        _Highlight = Object.Get<VXHighlight>() ?? Object.Add(new VXHighlightInteractiveObject());
        _Highlight.CreateGhost();
        if (!LoadedFromSave)
            TryAttachToStartingPoint();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        RemoveAllNearbyAttachPoints();
        MarkFollowersHeld(false);
        if (!Object.ActiveSelf)
            Detach(detachBecauseDisable: true, useAttachTimeout: true);
    }

    protected override void TriggerReaction(ActionPayload payload, Contact? contact)
    {
        if (payload.action is not ItemAttachPoint point || FindAttachSettings(point) is not { } settings)
            return;

        if (InteractiveObject.HasInteractor())
            AddNearbyAttachPoint(new NearbyAttachPoint(point, settings));
        else if (_canAttachIfNotHeld && !settings._onlyFromHand)
            PlayReaction(point, settings);
    }

    /// <summary>The item's settings for an attach point. Null if it doesn't fit there or can't attach right now.</summary>
    AttachSettings? FindAttachSettings(ItemAttachPoint point) =>
        !IsAttached && CanAttach && _ItemAttachData.GetAttachSettingsForPoint(point.Data) is { IsNull: false } settings ? settings : null;

    // ---- held near attach points

    void AddNearbyAttachPoint(NearbyAttachPoint nearby)
    {
        if (_nearbyAttachPoints.Contains(nearby))
            return;

        _nearbyAttachPoints.Add(nearby);
        nearby.point.AddPendingItem(this);
        nearby.point.OnItemLeaveTrigger.AddCallback(OnItemLeaveTrigger);
        if (_nearbyAttachPoints.Count == 1)
            SetClosestAttachPoint(nearby);

        StartOnce(ref _checkingDistanceToAttachPoints, CheckDistanceToAttachPoints());
    }

    void RemoveAllNearbyAttachPoints()
    {
        SetClosestAttachPoint(null);
        while (_nearbyAttachPoints.Count > 0)
            RemoveNearbyAttachPoint(_nearbyAttachPoints[^1].point);
    }

    void SetClosestAttachPoint(NearbyAttachPoint? nearby)
    {
        _closestAttachPoint = nearby?.point;
        _Highlight?.HideGhost();
        if (nearby is { } closest)
            _Highlight?.ShowGhost(closest.point.AttachLocation, closest.attachSettings.TransformData);
    }

    IEnumerator CheckDistanceToAttachPoints()
    {
        while (_nearbyAttachPoints.Count > 0)
        {
            var (closest, sqrDistance) = FindClosestAttachPoint();
            if (closest.point != _closestAttachPoint)
                SetClosestAttachPoint(closest);

            if (sqrDistance <= MinSqrDistForAutoAttach && InteractiveObject.GetInteractor() is { } hand)
            {
                // Releasing attaches the item to the point just found and empties the list. The pulse tells the player it was taken.
                VXInput.StartRumblePulse(hand.controller, VXInput.RumblePulseStrength.Medium, VXInput.RumblePusleLength.Short);
                hand.ForceDeselect();
            }

            yield return null;
        }
    }

    (NearbyAttachPoint Closest, float SqrDistance) FindClosestAttachPoint()
    {
        var (closest, minSqrDistance) = (_nearbyAttachPoints[0], float.PositiveInfinity);
        foreach (var nearby in _nearbyAttachPoints)
        {
            var attachPosition = nearby.point.AttachLocation.PointToWorld(nearby.attachSettings.TransformData.Position);
            var distance = Vector3.DistanceSquared(Transform.Position, attachPosition);
            if (distance < minSqrDistance)
                (closest, minSqrDistance) = (nearby, distance);
        }

        return (closest, minSqrDistance);
    }

    void OnItemLeaveTrigger(ItemAttachPoint point, SceneObject obj)
    {
        if (obj == Object)
            RemoveNearbyAttachPoint(point);
    }

    /// <summary>The item may already be inside a trigger. Deferred, because a hand can't release an item in the middle of a grab.</summary>
    void OnGrabbed(VXInteractiveObjectBase obj, VXInteractorBase interactor)
    {
        MarkFollowersHeld(true);
        CallLater(_retryNearbyAttachPoints, 0);
    }

    /// <summary>Retries the attach points whose triggers the held item entered while it couldn't attach.</summary>
    void RetryNearbyAttachPoints()
    {
        if (InteractiveObject.HasInteractor())
            AttachPointManager.RetryAttach(this, except: _lastAttachPoint);
    }

    void OnReleased(VXInteractiveObjectBase obj, VXInteractorBase interactor)
    {
        MarkFollowersHeld(false);
        foreach (var nearby in _nearbyAttachPoints)
        {
            if (nearby.point != _closestAttachPoint || !CanAttach || InteractiveObject.IsChangingHands)
                continue;

            PlayReaction(nearby.point, nearby.attachSettings);
            return;
        }

        RemoveAllNearbyAttachPoints();
    }

    // ---- attached

    void PlayReaction(ItemAttachPoint point, AttachSettings settings)
    {
        (_attachParent, _attachPointOwner) = (point.AttachLocation, point.InteractiveObject);
        InteractiveObject.IgnoreCollidersOfInteractiveObject(_attachPointOwner, true);
        RemoveAllNearbyAttachPoints();
        ToggleParentingOfFollowObjects(setAsChild: true);
        base.TriggerReaction(new ActionPayload(point), null);
        if (AttachPoint == point)
            AttachReaction?.PlayReaction(settings);
    }

    void OnReactionStart(AttachSettings settings) => InteractiveObject.SetCanBeSelected(false);

    void OnReactionComplete(AttachSettings settings)
    {
        SnapToAttachPose(settings);
        if (IsRemovable(settings))
            InteractiveObject.SetCanBeSelected(true);

        _attachedToFinalAttachPoint = settings.IsFinalAttachPoint;
        (AttachPoint as ItemAttachPoint)?.OnAttachReactionComplete(this, settings);
    }

    void RestorePhysics()
    {
        _attachParent = null;
        InteractiveObject.Rigidbody.RestoreRigidbody();
        InteractiveObject.IgnoreCollidersOfInteractiveObject(_attachPointOwner, false);
        InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
    }

    void FinishDeferredDetach()
    {
        if (Transform.Parent == _attachParent)
        {
            Transform.SetParent(null);
            RestoreScale();
        }

        RestorePhysics();
    }

    void ToggleParentingOfFollowObjects(bool setAsChild)
    {
        foreach (var follower in _ObjectFollowers)
        {
            follower.Transform.SetParent(setAsChild ? Transform : null);
            follower.SetConstraintWeight(setAsChild ? 0 : 1);
        }
    }

    /// <summary>Has loose parts drawn as steady as the held item, or they would tremble beside it whenever the view turns.</summary>
    void MarkFollowersHeld(bool isHeld)
    {
        foreach (var follower in _ObjectFollowers)
        {
            if (isHeld)
                RenderSystem.MarkHeld(follower.Transform);
            else
                RenderSystem.UnmarkHeld(follower.Transform);
        }
    }

    AttachPointReference? StartingAttachPoint =>
        FindLevelOverride() is { } levelOverride ? levelOverride.AttachPoint : _OptionalStartingAttachPoint;

    PerLevelAttachPoint? FindLevelOverride()
    {
        var level = LevelManager.instance?.ActiveLevel;
        foreach (var start in _StartingAttachPointLevelOverride)
        {
            if (start.Level == level)
                return start;
        }

        return null;
    }

    /// <param name="_AttachPoint">Null if the item starts unattached in that level.</param>
    public sealed record PerLevelAttachPoint(LevelData _Level, AttachPointReference? _AttachPoint)
    {
        public LevelData Level => _Level;

        public AttachPointReference? AttachPoint => _AttachPoint;
    }

    readonly record struct NearbyAttachPoint(ItemAttachPoint point, AttachSettings attachSettings);
}
