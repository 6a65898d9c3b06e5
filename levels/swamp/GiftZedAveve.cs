/// <summary>
/// A creature that somebody in the swamp gives away. It lands at the player's feet, and hops to where the player sees it. To whoever still
/// looks at the giver, perhaps across the pond, an arrow shows the way.
/// </summary>
internal abstract class GiftZedAveve : ZedAveveBase<ZedAveveAnim>
{
    const float HOP_PAUSE = 0.9f; // seconds
    const float HOP_ANGLE = 66; // degrees
    const float MAX_HOP = 2; // metres
    const float VIEW = 25; // degrees from its middle within which nobody overlooks a creature
    const float ARROW_RANGE = 12; // metres

    /// <summary>Places to hop to, near the player. The creature takes the one nearest to the middle of the player's view.</summary>
    internal required Transform[] _Perches;

    bool IsTaken => InteractiveObject.HasInteractor() || Item.AttachableItem is { IsAttached: true };

    protected IEnumerator HopIntoView()
    {
        yield return VXYielders.WaitForSeconds(HOP_PAUSE);
        if (IsTaken)
            yield break;

        var perch = _Perches.MinBy(static perch => AngleInView(perch.Position))!;
        StartRoutine(PointUntilSeen());
        if (Vector3.Distance(Transform.Position, perch.Position) < MAX_HOP)
            yield return HopTo(perch);
    }

    IEnumerator PointUntilSeen()
    {
        var arrow = Object.Add(new OffscreenIndicator { Range = ARROW_RANGE });
        while (!IsTaken && AngleInView(Transform.Position) > VIEW)
            yield return null;

        arrow.Enabled = false;
    }

    static float AngleInView(Vector3 position)
    {
        var eyes = VXCameraRig.instance.GetCenter();
        return Vectors.Angle(eyes.Forward, position - eyes.Position);
    }

    IEnumerator HopTo(Transform perch)
    {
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
