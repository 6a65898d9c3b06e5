/// <summary>A creature that can be taken while it is hidden, and is revealed by that.</summary>
internal abstract class GrabRevealedZedAveve : ZedAveveBase<ZedAveveAnim>
{
    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(InteractiveObject.OnSelectByInteractor, OnSelected);
    }

    protected override IEnumerator RevealRoutine()
    {
        yield break;
    }

    void OnSelected(VXInteractiveObjectBase obj, VXInteractorBase interactor) => Reveal(revealer: null);
}

/// <summary>A creature that only has to be found.</summary>
internal sealed class PlaceholderZedAveve : GrabRevealedZedAveve;

/// <summary>A creature that is lifted out of its bed.</summary>
internal sealed class NightcapZedAveve : GrabRevealedZedAveve
{
    internal override ZedAveveAnim CreateAnim() => new SleepingZedAveveAnim();
}

internal sealed class SleepingZedAveveAnim : ZedAveveAnim
{
    internal override string HiddenClip => "sleep";
}

/// <summary>A creature that is dropped by whatever holds it, and flies in an arc to where the scene placed it.</summary>
internal sealed class PterodactylZedAveve : ZedAveveBase<BathroomToiletZedAveveAnim>
{
    const float LAUNCH_ANGLE = 46.55f; // degrees

    Vector3 _fallDestination;
    ProjectileMotion.MotionParams _motionParams;

    protected override void OnCreate()
    {
        _fallDestination = Transform.Position;
        base.OnCreate();
    }

    protected override IEnumerator RevealRoutine()
    {
        _motionParams = ProjectileMotion.CalculateMotion(Transform.Position, _fallDestination, LAUNCH_ANGLE);
        Item.AttachableItem?.ForceDetach(useAttachTimeout: true);
        yield return InteractiveObject.Fly(_motionParams, progress => Transform.MoveAlong(_motionParams, progress));

        InteractiveObject.QueueSettleRoutine();
        CheckForPlayerNearby(PlayerPosition);
    }
}
