/// <summary>
/// A creature that somebody in the swamp gives away. It lands at the player's feet, and hops to where the player sees it. Whoever still
/// looks at the giver, perhaps across the pond, is turned to it.
/// </summary>
internal abstract class GiftZedAveve : ZedAveveBase<ZedAveveAnim>
{
    const float HOP_PAUSE = 0.9f; // seconds
    const float HOP_ANGLE = 66; // degrees
    const float MAX_HOP = 2; // metres
    const float VIEW = 25; // degrees from its middle within which nobody overlooks a creature

    /// <summary>Places to hop to, near the player. The creature takes the one nearest to the middle of the player's view.</summary>
    internal required Transform[] _Perches;

    bool IsTaken => InteractiveObject.HasInteractor() || Item.AttachableItem is { IsAttached: true };

    protected IEnumerator HopIntoView()
    {
        yield return VXYielders.WaitForSeconds(HOP_PAUSE);
        if (IsTaken)
            yield break;

        var perch = _Perches.MinBy(static perch => AngleInView(perch.Position))!;
        var hops = Vector3.Distance(Transform.Position, perch.Position) < MAX_HOP;
        var end = hops ? perch.Position : Transform.Position;
        if (AngleInView(end) > VIEW)
            TurnPlayerTo(end);
        if (hops)
            yield return HopTo(perch);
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

    /// <summary>Has the player's place look there, until the player leaves.</summary>
    static void TurnPlayerTo(Vector3 gift)
    {
        if (
            VXTeleportManager.GetCurrentPoint() is not { } place
            || place.Object.GetAllInChildren<Outlook>().Find(static outlook => outlook.Enabled) is not { } usual
        )
            return;

        var view = new SceneObject("View of a gift", place.Transform);
        view.Transform.Rotation = Rotations.Look(gift - VXCameraRig.instance.GetCenter().Position);
        view.Add(new Outlook { Pitch = 0 });
        usual.Enabled = false;
        place.OnPointExited.AddCallback(Restore);

        void Restore()
        {
            place.OnPointExited.RemoveCallback(Restore);
            (usual.Enabled, view.ActiveSelf) = (true, false);
        }
    }
}
