/// <summary>Has the next place in mind: leaves the moment something is done, which may be the moment something else begins.</summary>
/// <param name="moment">When that is, in seconds of the run.</param>
internal sealed class Hurrier(Walkthrough walk, Visit visit, float moment) : PersistentPlayer(walk, visit)
{
    /// <summary>Seconds from the press of the key. By then the teleport has begun, and the player is still here.</summary>
    const float LEAD = 0.18f;

    bool _isTapping;

    public override Func<bool>? FindDistraction()
    {
        if (_isTapping && Time.UnscaledNow > moment - LEAD + TAP_SECONDS)
        {
            Desk.Release(DesktopAction.Teleport);
            _isTapping = false;
        }

        if (StartsOver || Time.UnscaledNow < moment - LEAD)
            return null;

        if (!IsHolding)
            return Leave;

        // What a hand is about to finish must go on, and the place at the crosshair has to do.
        StartOver();
        Desk.Press(DesktopAction.Teleport);
        _isTapping = true;
        return null;
    }

    bool Leave()
    {
        var here = VXTeleportManager.GetCurrentPoint();
        if (NearestPoint is { } next)
            HurryTo(next);

        Wait(1);
        return VXTeleportManager.GetCurrentPoint() == here;
    }
}
