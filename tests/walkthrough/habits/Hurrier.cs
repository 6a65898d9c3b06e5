using Vorlix.Locomotion;

/// <summary>Has the next place in mind: leaves the moment something is done, which may be the moment something else begins.</summary>
/// <param name="moment">When that is, in seconds of the run.</param>
internal sealed class Hurrier(Walkthrough walk, Visit visit, float moment) : PersistentPlayer(walk, visit)
{
    const float LEAD = 0.1f; // seconds, in which a teleport has begun and nobody has left yet

    public override Func<bool>? FindDistraction() =>
        StartsOver || Time.UnscaledNow < moment - LEAD - (IsHolding ? 0 : GLANCE_SECONDS) ? null : Leave;

    bool Leave()
    {
        var here = VXTeleportManager.GetCurrentPoint();
        // A mouse that moves a handle can't turn the head, and then the place at the crosshair has to do.
        if (!IsHolding && NearestPoint is { } next)
            HurryTo(next);
        else
            Tap(DesktopAction.Teleport);

        Wait(1);
        return VXTeleportManager.GetCurrentPoint() == here;
    }
}
