/// <summary>
/// Follows the tracked head and carries the attach points for wearables. While something is worn or about to be, it pulls the near
/// clip plane in, so that the item isn't cut open.
/// </summary>
internal sealed class PlayerHead : VXObjectBase
{
    public const float WEARABLES_NEAR_CLIP = 0.02f; // metres

    // A brim shows for some seconds that the hat is on. Then the hat is pushed back, out of the view.
    const float BRIM_TIME = 3; // seconds
    const float PUSH_TIME = 0.5f; // seconds
    const float PUSH_ANGLE = 30; // degrees

    internal required ItemAttachPoint[] _AttachPoints;

    Routine? _hatRoutine;
    float _defaultCameraNearClip;
    bool _subscribedToAttachPointEvents;
    int _wearablesCount,
        _wearablePointsPendingItemsCount;

    /// <summary>
    /// The type of the attach point on top of the head. A hat's origin is the centre of its opening, +Z its front. A brim of 0.18 m radius
    /// just shows.
    /// </summary>
    public static AttachPointData HatPoint => NamedAssets.AttachPointKind("PlayerHead_Hat");

    /// <summary>The type of the attach point before the eyes. The origin of a pair of glasses is its bridge, +Z its front.</summary>
    public static AttachPointData GlassesPoint => NamedAssets.AttachPointKind("PlayerHead_Glasses");

    public IReadOnlyList<ItemAttachPoint> AttachPoints => _AttachPoints;

    public void SubscribeToAttachPoints(bool subscribe)
    {
        if (subscribe == _subscribedToAttachPointEvents)
            return;

        _subscribedToAttachPointEvents = subscribe;
        foreach (var point in _AttachPoints)
        {
            if (subscribe)
            {
                point.OnItemAttached.AddCallback(OnWearableAttached);
                point.OnItemDetached.AddCallback(OnWearableDetached);
                point.OnHasPendingItemsUpdated.AddCallback(OnWearablePointsHavePendingItemsUpdated);
            }
            else
            {
                point.OnItemAttached.RemoveCallback(OnWearableAttached);
                point.OnItemDetached.RemoveCallback(OnWearableDetached);
                point.OnHasPendingItemsUpdated.RemoveCallback(OnWearablePointsHavePendingItemsUpdated);
            }
        }
    }

    public void SetWearablesCount(int count)
    {
        _wearablesCount = Math.Max(0, count);
        EvaluateNearClip();
    }

    public void SetWearablePointsPendingItemsCount(int count)
    {
        _wearablePointsPendingItemsCount = Math.Max(0, count);
        EvaluateNearClip();
    }

    public void EvaluateNearClip() =>
        VXCameraRig
            .instance
            ?.nearClipPlane = _wearablesCount + _wearablePointsPendingItemsCount > 0 ? WEARABLES_NEAR_CLIP : _defaultCameraNearClip;

    /// <summary>Shows or hides the attach locations, and with them whatever is worn.</summary>
    public void ToggleAttachPointLocations(bool on)
    {
        foreach (var point in _AttachPoints)
            point._OptionalAttachLocation?.Object.ActiveSelf = on;
    }

    public void OnWearableAttached(AttachableItem item)
    {
        SetWearablesCount(_wearablesCount + 1);
        if (Array.Find(_AttachPoints, static point => point.Data == HatPoint) is { } hat && hat.AttachedItem == item)
            Restart(ref _hatRoutine, PushBack(hat.AttachLocation));
    }

    public void OnWearableDetached(AttachableItem item) => SetWearablesCount(_wearablesCount - 1);

    public void OnWearablePointsHavePendingItemsUpdated(bool hasPendingItems) =>
        SetWearablePointsPendingItemsCount(_wearablePointsPendingItemsCount + (hasPendingItems ? 1 : -1));

    public void OnPlayerGoToOptions() => ToggleAttachPointLocations(false);

    public void OnPlayerReturnFromOptions() => ToggleAttachPointLocations(true);

    protected override void OnCreate() => _defaultCameraNearClip = VXCameraRig.instance.GetCenterEyeCamera()!.Near;

    protected override void OnEnable()
    {
        Hear(OptionsLoader.OnGoToOptions, OnPlayerGoToOptions);
        Hear(OptionsLoader.OnReturnToGame, OnPlayerReturnFromOptions);
        SubscribeToAttachPoints(true);
    }

    protected override void OnDisable()
    {
        SubscribeToAttachPoints(false);
    }

    static IEnumerator PushBack(Transform hat)
    {
        Tween.Kill(hat);
        hat.LocalRotation = Quaternion.Identity;
        yield return VXYielders.WaitForSeconds(BRIM_TIME);
        Tween.LocalRotation(hat, Rotations.Euler(-PUSH_ANGLE, 0, 0), PUSH_TIME).Ease(Ease.InOutCubic);
    }
}

/// <summary>Follows the head's position but not its rotation, for things in the options room that surround the player.</summary>
internal sealed class PlayerHeadOptionsPositionTracker : VXObjectBase
{
    protected override void OnEnable() => SubscribeToUpdate(true);

    protected override void OnStart()
    {
        Transform.SetParent(Player.instance!.Transform);
        Transform.Rotation = Quaternion.Identity;
    }

    protected override void OnUpdate() => Transform.Position = Player.instance!.Head.Transform.Position;

    protected override void OnDisable() => SubscribeToUpdate(false);
}
