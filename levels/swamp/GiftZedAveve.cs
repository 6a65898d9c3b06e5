/// <summary>
/// A creature that somebody in the swamp gives away. It lands at the player's feet, and hops to where the player sees it.
/// </summary>
internal abstract class GiftZedAveve : ZedAveveBase<ZedAveveAnim>
{
    const float HOP_PAUSE = 0.9f; // seconds
    const float HOP_ANGLE = 66; // degrees
    const float MAX_HOP = 2; // metres

    /// <summary>Places to hop to, near the player. The creature takes the one nearest to the middle of the player's view.</summary>
    internal required Transform[] _Perches;

    protected IEnumerator HopIntoView()
    {
        yield return VXYielders.WaitForSeconds(HOP_PAUSE);
        var eyes = VXCameraRig.instance.GetCenter();
        var perch = _Perches.MinBy(perch => Vectors.Angle(eyes.Forward, perch.Position - eyes.Position))!;
        if (
            InteractiveObject.HasInteractor()
            || Item.AttachableItem is { IsAttached: true }
            || Vector3.Distance(Transform.Position, perch.Position) > MAX_HOP
        )
            yield break;

        InteractiveObject.SetCanBeSelected(false);
        Anim.Settle(withSound: true);
        var arc = ProjectileMotion.CalculateMotion(Transform.Position, perch.Position, HOP_ANGLE);
        var facingPlayer = Rotations.Look((PlayerPosition - perch.Position) with { Y = 0 });
        yield return InteractiveObject.Fly(arc, progress =>
            Transform.SetPose(ProjectileMotion.GetPosition(arc, progress, timeIsNormalized: true), facingPlayer)
        );
        InteractiveObject.Rigidbody.velocity = Vector3.Zero;
    }
}
