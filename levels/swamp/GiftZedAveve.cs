using Vorlix;

/// <summary>
/// A creature that somebody in the swamp gives away. It lands at the player's feet, and hops to where the player sees it.
/// </summary>
internal abstract class GiftZedAveve : ZedAveveBase<ZedAveveAnim>
{
    const float HOP_PAUSE = 0.9f; // seconds
    const float HOP_ANGLE = 66; // degrees
    const float MAX_HOP = 2; // metres

    /// <summary>Places to hop to, in sight of the player. The creature takes the one nearest to its giver.</summary>
    internal required Transform[] _Perches;

    /// <summary>A game that was saved in the middle of the throw must not leave the creature hanging in the air.</summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (_currentState == State.Revealed)
            InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
    }

    protected IEnumerator HopIntoView(Vector3 giver)
    {
        yield return VXYielders.WaitForSeconds(HOP_PAUSE);
        var perch = _Perches.MinBy(perch => Vector3.DistanceSquared(perch.Position, giver))!;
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
