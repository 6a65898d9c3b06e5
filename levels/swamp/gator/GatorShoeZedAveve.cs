/// <summary>A creature that the gator fishes out of the water and throws to the player, once he has his shoe back.</summary>
internal sealed class GatorShoeZedAveve : GiftZedAveve
{
    const float LAUNCH_ANGLE = 35; // degrees
    const float SHORTFALL = 0.05f; // metres before the middle of the player's place

    internal required CharacterData _GatorData;

    GatorCharacter? _Gator;
    bool _isLaunched;

    /// <summary>
    /// Does nothing when there is no gator, no left hand to attach to, or no attachable item.
    /// </summary>
    public void AttachToGatorHand()
    {
        if (_Gator?.GetBodyAttachPoint(CharacterBase.BodyPart.HandLeft) is { } hand)
            Item.AttachableItem?.ForceAttach(hand);
    }

    /// <summary>
    /// Only raises a flag that RevealRoutine polls each frame, so a launch that comes before the
    /// routine starts waiting is not lost.
    /// </summary>
    public void Launch() => _isLaunched = true;

    protected override void OnCreate()
    {
        base.OnCreate();
        _Gator = CharacterManager.GetCharacter<GatorCharacter>(_GatorData);
    }

    /// <summary>
    /// Relies on OnCreate having looked up the gator, whose events are passed on here.
    /// </summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Gator?.OnGrabZedAveve, AttachToGatorHand);
        Hear(_Gator?.OnLaunchZedAveve, Launch);
    }

    protected override IEnumerator RevealRoutine()
    {
        InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
        while (!_isLaunched)
            yield return null;

        Item.AttachableItem?.ForceDetach(useAttachTimeout: true);
        InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
        // Read after the detach, so the arc starts where the hand let go. Without an active
        // teleport point near it, the throw goes to the player's position.
        var start = Transform.Position;
        var place = VXTeleportManager.GetNearestActiveTeleportPointToPosition(start)?.Transform.Position ?? PlayerPosition;
        // The shortfall is taken along the ground only: from (0, 1, 0) to a place at (0, 0, 2) the
        // target becomes (0, 0, 1.95), at an unchanged height.
        var arc = ProjectileMotion.CalculateMotion(start, place - SHORTFALL * ((place - start) with { Y = 0 }).Normalized(), LAUNCH_ANGLE);
        yield return InteractiveObject.Fly(arc, progress => Transform.MoveAlong(arc, progress));
        yield return HopIntoView();
    }
}
