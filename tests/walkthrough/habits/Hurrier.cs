using Vorlix.Locomotion;

/// <summary>Has the next place in mind: leaves the moment something is done, which may be the moment something else begins.</summary>
/// <param name="moment">When that is, in seconds of the run.</param>
internal sealed class Hurrier(Walkthrough walk, Visit visit, float moment) : PersistentPlayer(walk, visit)
{
    const float TIME_TO_TURN = 0.4f; // seconds

    public override Func<bool>? FindDistraction() => StartsOver || Time.UnscaledNow < moment - TIME_TO_TURN ? null : Leave;

    bool Leave()
    {
        var here = VXTeleportManager.GetCurrentPoint();
        if (NearestPoint is { } next)
            HurryTo(next);

        Wait(1);
        return VXTeleportManager.GetCurrentPoint() == here;
    }
}
