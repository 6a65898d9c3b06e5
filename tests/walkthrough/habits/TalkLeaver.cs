/// <summary>Leaves each talk after half a second, and comes back.</summary>
internal sealed class TalkLeaver(Walkthrough walk, Visit visit) : PersistentPlayer(walk, visit)
{
    const int INTERVAL = 6; // ticks
    const float TIME_AWAY = 2; // seconds

    // By their first lines.
    readonly HashSet<string> _talksLeft = [];

    /// <summary>
    /// As of the last tick that was looked at, so that only the change from silence to talk counts.
    /// </summary>
    bool _isTalking;

    public override Func<bool>? FindDistraction()
    {
        // Returning before _isTalking is updated lets a talk that begins meanwhile still count as
        // new once the hands are free.
        if (Time.Tick % INTERVAL != 0 || IsHolding || Inspection.IsPackOpen)
            return null;

        var wasTalking = _isTalking;
        _isTalking = Visit.Bubbles is [_, ..];
        // Add gives false for a first line met before, so a talk that starts over after the return
        // isn't left again.
        return _isTalking && !wasTalking && _talksLeft.Add(Visit.Bubbles[0].Text) ? Leave : null;
    }

    bool Leave()
    {
        var here = VXTeleportManager.GetCurrentPoint();
        if (here is null || !VXTeleportManager.CanTeleport() || NearestPoint is not { } next)
            return true;

        var eyes = Headset.HeadCamera!.Transform;
        // A point in the room rather than a direction, since the teleports turn the head.
        var view = eyes.Position + 2 * eyes.Forward;
        HurryTo(next);
        Wait(TIME_AWAY);
        if (VXTeleportManager.GetCurrentPoint() != here)
            AimTeleport(here.Data.Name);

        Wait(0.5f);
        LookAt(view);
        return VXTeleportManager.GetCurrentPoint() == here;
    }
}
