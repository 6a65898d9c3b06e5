namespace Vorlix.InteractionSystem;

// The recall of a lost item.
internal partial class VXPhysicsInteractiveObject
{
    const float RECALL_REST_SPEED = 0.02f; // metres per second

    // Seconds.
    const float MAX_REST_WAIT = 4;
    const float FREEZE_TIME = 0.02f; // a whole tick
    const float GHOST_FADE_TIME = 0.3f;

    /// <summary>Metres per second at a release from which on the player means to be rid of the item.</summary>
    const float TOSS_SPEED = 2;

    readonly List<Renderer> _hiddenRenderers = [];
    bool _SuspiciousForReentry,
        _wasHeld;

    // The recall, and the seconds after which its present state ends at the latest.
    RecallState _recallState;
    float _recallTimeLeft;
    VXObjectGhost? _returnGhost;
    Routine? _trailFlight;

    internal enum ReentryType
    {
        None = 0,
        Normal = 1,
        Emergency = 2,
        Thrown = 3,
    }

    /// <summary>The states of a recall, in order. An emergency goes from frozen to arrived.</summary>
    enum RecallState
    {
        None,
        Frozen,
        ComingToRest,
        Glowing,
        Fading,
        Travelling,
        Arrived,
    }

    /// <summary>The player's last release threw the item, if only gently.</summary>
    public bool WasTossed { get; private set; }

    /// <summary>Runs when the item is back within the player's reach.</summary>
    public VXCallback OnRecalled { get; } = new();

    /// <summary>Where the item will appear, while it is on its way there.</summary>
    public Vector3? ReturnTarget { get; private set; }

    /// <summary>Starts a recall if the item is still flying far away, or two checks find it at rest out of reach.</summary>
    public void CheckPlayspaceReentry()
    {
        if (!_useItemRetrieval || _recallState != RecallState.None || HasAttachedInteractor() || Rigidbody.isKinematic)
            return;

        if (IsSettled())
        {
            var isOutOfReach = NeedsReentry();
            if (isOutOfReach && _SuspiciousForReentry)
                StartRecall(ReentryType.Normal);
            else
                _SuspiciousForReentry = isOutOfReach;
        }
        else if (IsLost())
        {
            if (_reentryDistance > EMERGENCY_DISTANCE)
                StartRecall(ReentryType.Emergency);
            else
                _lastGrabTime = Time.SinceLoad;
        }
    }

    /// <summary>
    /// Moves the item to the position immediately, with the retrieval sound and effect. This is also the end of every recall.
    /// </summary>
    public virtual void MoveWithinReach(Vector3 targetPosition)
    {
        EndRecall();
        Rigidbody.velocity = Vector3.Zero;
        Transform.Position = targetPosition;
        Transform.MarkTeleport();
        ItemRetrievalEffectManager.instance?.PlayItemRetrievalSound(Transform);
        ItemRetrievalEffectManager.SpawnEffect(ItemRetrievalEffectManager.ITEM_RETRIEVAL_VFX_NAME, targetPosition, Quaternion.Identity);
        EnterRecallState(RecallState.Arrived, seconds: 0);
    }

    /// <summary>Puts the item back where it belongs, at rest.</summary>
    public void PutBack(Pose place)
    {
        (Transform.Rotation, Rigidbody.angularVelocity) = (place.Rotation, Vector3.Zero);
        MoveWithinReach(place.Position);
    }

    /// <summary>Recalls the item without delay or trail, wherever it lies and whether or not it is at rest.</summary>
    public void RecallNow()
    {
        EndRecall();
        if (GetTargetTeleportPosition(Transform, releaseOverride: false, region: null) is not { } target)
            return;

        ItemRetrievalEffectManager.SpawnEffect(ItemRetrievalEffectManager.ITEM_RETRIEVAL_VFX_NAME, Transform.Position, Quaternion.Identity);
        PutBack(new Pose(target, Transform.Rotation));
        PointOutIfLost();
    }

    /// <summary>Where the item comes back to at a teleport point. Something long that is upright is put higher, not into the floor.</summary>
    public Vector3 FindRetrievalPosition(VXTeleportPoint point)
    {
        var depth = Transform.Position.Y - GetColliderBounds(recalculateFirst: true).Min.Y;
        return point.GetItemRetrievalPoint(Transform.Position) + Math.Max(0, depth - VXTeleportPoint.RETRIEVAL_LIFT) * Vector3.UnitY;
    }

    /// <summary>The position to recall the item to, or null if no teleport point qualifies.</summary>
    /// <param name="trackingTransform">The teleport point nearest to this transform is used.</param>
    /// <param name="region">Limits the search to this region, if given.</param>
    protected Vector3? GetTargetTeleportPosition(Transform trackingTransform, bool releaseOverride, VXTeleportRegion? region)
    {
        var point = VXTeleportManager.GetPoint(_retrievalOverridePoint)
            ?? VXTeleportManager.GetNearestActiveTeleportPointToPosition(trackingTransform.Position, region, _bannedRetrievalPoints);
        if (releaseOverride)
            _retrievalOverridePoint = null;

        return point is null ? null : FindRetrievalPosition(point);
    }

    void StartRecall(ReentryType kind)
    {
        EndRecall();
        if (kind == ReentryType.Emergency)
        {
            Log.Warning("Object " + Object.Name + " seems lost. Beginning emergency recall.", this);
            Log.Warning("Object " + Object.Name + " may be out of bounds! Rescuing...", this);
            _settleState = SettleState.None;
            Rigidbody.isKinematic = true;
            EnterRecallState(RecallState.Frozen, FREEZE_TIME);
            return;
        }

        _SuspiciousForReentry = false;
        Log.Warning("Object " + Object.Name + " is too far from the playspace...beginning a normal recall.", this);
        EnterRecallState(RecallState.ComingToRest, MAX_REST_WAIT);
    }

    void EnterRecallState(RecallState state, float seconds) => (_recallState, _recallTimeLeft) = (state, seconds);

    /// <summary>Ends a recall in any state. The item stays where it is, whole and visible.</summary>
    void EndRecall()
    {
        if (_recallState == RecallState.Frozen)
            Rigidbody.isKinematic = false;

        _trailFlight?.Stop();
        RestoreRenderers();
        _recallState = RecallState.None;
        ReturnTarget = null;
        _trailFlight = null;
    }

    void UpdateRecall()
    {
        if (_recallState == RecallState.None)
            return;

        // The body may also have been removed or made kinematic directly.
        if (!HasRigidbody || (Rigidbody.isKinematic && _recallState != RecallState.Frozen))
        {
            EndRecall();
            return;
        }

        _recallTimeLeft -= Time.Delta;
        switch (_recallState)
        {
            case RecallState.ComingToRest when _recallTimeLeft > 0 && IsMoving():
                break;

            case RecallState.ComingToRest when !NeedsReentry():
                EndRecall();
                CompleteSettle();
                break;

            // It has begun to fall, perhaps for ever.
            case RecallState.ComingToRest when IsMoving() && _reentryDistance > EMERGENCY_DISTANCE:
                StartRecall(ReentryType.Emergency);
                break;

            // At rest, or wedged and trembling.
            case RecallState.ComingToRest:
                if (ItemRetrievalEffectManager.USE_RETRIEVAL_WOBBLE)
                {
                    ItemRetrievalEffectManager.SpawnEffect(
                        ItemRetrievalEffectManager.ITEM_RETRIEVAL_AURA_NAME,
                        Transform.Position,
                        Rotations.Euler(-90, 0, 0)
                    );
                    ItemRetrievalEffectManager.instance?.PlayItemRetrievalAuraSound(Transform);
                }

                EnterRecallState(
                    RecallState.Glowing,
                    ItemRetrievalEffectManager.USE_RETRIEVAL_WOBBLE ? VXInteractorManager.instance.GetItemRetrievalCooldown() / 2 : 0
                );
                break;

            case RecallState.Glowing when _recallTimeLeft <= 0:
                ReturnTarget = GetTargetTeleportPosition(Transform, releaseOverride: false, region: null);
                if (ReturnTarget is null)
                    EndRecall();
                else
                    FadeToGhost();
                break;

            case RecallState.Fading when _recallTimeLeft <= 0:
                HideRenderers();
                _returnGhost?.Fade(fadeIn: false, 0.5f, Ease.Linear);
                // Spawn the trail only now: it returns to the pool only at the end of its flight.
                if (ItemRetrievalEffectManager.instance?.SpawnTrail(Transform.Position, Quaternion.Identity) is { } trail)
                    _trailFlight = StartRoutine(trail.TravelToPositionRoutine(Transform.Position, ReturnTarget!.Value));

                EnterRecallState(RecallState.Travelling, seconds: 0);
                break;

            case RecallState.Travelling when _trailFlight is not { IsRunning: true }:
                MoveWithinReach(ReturnTarget!.Value);
                PointOutIfLost();
                break;

            case RecallState.Frozen when _recallTimeLeft <= 0:
                EndRecall();
                Rescue();
                break;

            case RecallState.Arrived:
                EndRecall();
                OnRecalled.Run();
                OnSettleComplete.Run();
                break;
        }
    }

    bool IsMoving() =>
        Time.SinceLoad - _lastGrabTime < MIN_FLIGHT_TIME || Rigidbody.velocity.LengthSquared() > RECALL_REST_SPEED * RECALL_REST_SPEED;

    /// <summary>Moves the item to the player at once.</summary>
    void Rescue()
    {
        var head = VXCameraRig.instance.GetCenter();
        // Fall back to any region, or the item would fall forever.
        var position = GetTargetTeleportPosition(head, releaseOverride: false, VXTeleportManager.GetCurrentRegion())
            ?? GetTargetTeleportPosition(head, releaseOverride: false, region: null);
        if (position is not { } target)
            return;

        MoveWithinReach(target);
        PointOutIfLost();
        Log.Warning("Object " + Object.Name + " Rescued!", this);
    }

    /// <summary>Nobody misses what fell by itself, such as a fruit from its tree. What was thrown may be wanted back, but wasn't lost.</summary>
    void PointOutIfLost()
    {
        if (_wasHeld)
            ItemRetrievalEffectManager.instance?.PointOut(Transform, isMissed: !WasTossed);
    }

    void FadeToGhost()
    {
        _returnGhost = _Highlight?.ShowGhostWithTransformSettings(
            Transform.Position,
            Transform.Rotation,
            Transform.LocalScale,
            ItemRetrievalEffectManager.instance?.HighlightMaterial
        );
        _returnGhost?.Fade(fadeIn: true, GHOST_FADE_TIME, Ease.Linear);
        EnterRecallState(RecallState.Fading, _returnGhost is null ? 0 : GHOST_FADE_TIME);
    }

    void HideRenderers()
    {
        Object.CollectInChildren(_hiddenRenderers);
        foreach (var child in _ChildInteractiveObjects)
            child.Live()?.Object.CollectInChildren(_hiddenRenderers);

        _hiddenRenderers.RemoveAll(static renderer => !renderer.Enabled);
        foreach (var renderer in _hiddenRenderers)
            renderer.Enabled = false;
    }

    void RestoreRenderers()
    {
        foreach (var renderer in _hiddenRenderers)
            renderer.Enabled = true;

        _hiddenRenderers.Clear();
        if (_returnGhost is not null)
            _Highlight?.HideGhost();

        _returnGhost = null;
    }
}
