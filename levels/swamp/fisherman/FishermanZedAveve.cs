/// <summary>A creature that the fisherman takes out of his creel and throws to the player.</summary>
internal sealed class FishermanZedAveve : GiftZedAveve
{
    const int PATH_LENGTH = 3;
    const float LAUNCH_SPEED = 7; // metres a second
    const float ARC_HEIGHT = 1; // metres above the middle of the way
    const float LOOK_AHEAD = 0.05f; // share of the path

    Vector3[] _path = [];
    bool _launched;

    /// <summary>Ends the wait in the fisherman's hand.</summary>
    public void Launch() => _launched = true;

    protected override void OnCreate()
    {
        base.OnCreate();
        _path = new Vector3[PATH_LENGTH];
    }

    protected override IEnumerator RevealRoutine()
    {
        ToggleVisibility(true);
        while (!_launched)
            yield return null;

        PlanPath();
        Item.AttachableItem?.ForceDetach(useAttachTimeout: true);
        InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
        yield return Tween.Path(Transform, _path, LAUNCH_SPEED, LOOK_AHEAD).SpeedBased().Ease(Ease.Linear);

        InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
        InteractiveObject.SetCanBeSelected(true);
        yield return HopIntoView();
    }

    void PlanPath()
    {
        var start = Transform.Position;
        var towardsPlayer = ((PlayerPosition - start) with { Y = 0 }).Normalized();
        var target = PlayerPosition - 0.5f * towardsPlayer + 0.1f * Vector3.UnitY;
        _path[0] = start;
        _path[1] = Vector3.Lerp(start, target, 0.5f) + ARC_HEIGHT * Vector3.UnitY;
        _path[2] = target;
    }
}
