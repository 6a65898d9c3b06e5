using Vorlix.Locomotion;

/// <summary>
/// Watches along while the game is played, and logs as an error what keeps the player in place or the game from being saved for more than a
/// minute in which nobody speaks and nothing moves: whoever took that lock has forgotten it.
/// </summary>
internal sealed class LockMonitor(Visit visit)
{
    const int TICKS_PER_CHECK = 36;
    const float PATIENCE = 60; // seconds
    const float REST_SPEED = 0.05f; // metres a second

    float _lockedSeconds;

    static string? FindLock() =>
        VXTeleportManager.GetLocked() ? $"Teleporting is locked by {VXTeleportManager.DescribeLocks()}"
        : !SessionManager.IsSavingEnabled ? $"Saving is paused by {SessionManager.DescribePauses()}"
        : null;

    static bool IsAnythingGoingOn =>
        Visit.Bubbles.Count > 0
        || ElevatorManager.ActiveElevator is { IsMoving: true }
        || Scenes.FindAll<Body>().Exists(static body => !body.IsKinematic && body.Velocity.Length() > REST_SPEED);

    public void Watch()
    {
        if (Time.Tick % TICKS_PER_CHECK != 0 || Time.Scale == 0)
            return;

        var found = FindLock();
        var before = _lockedSeconds;
        _lockedSeconds = found is null || IsAnythingGoingOn ? 0 : before + TICKS_PER_CHECK / Time.Rate;
        if (before <= PATIENCE && _lockedSeconds > PATIENCE)
            visit.Errors.Add($"{found} for a minute in which nothing happens, at {VXTeleportManager.GetCurrentPoint()?.Data.Name}");
    }
}
