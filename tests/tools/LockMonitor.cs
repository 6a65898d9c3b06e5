/// <summary>
/// Watches whether somebody has forgotten a lock: one that keeps the player in place, or the game from being saved, while nobody speaks and
/// nothing moves.
/// </summary>
internal sealed class LockMonitor(Visit visit) : PlayMonitor(visit)
{
    const float PATIENCE = 60; // seconds
    const float REST_SPEED = 0.05f; // metres a second

    // The mummy holds out the key for as long as it takes.
    static bool IsAnythingGoingOn =>
        Visit.Bubbles.Count > 0
        || Scenes.FindAll<DanceManager>().Exists(static dance => dance.ActiveState == DanceManager.DanceState.Completing)
        || ElevatorManager.ActiveElevator is { IsMoving: true }
        || Scenes.FindAll<Body>().Exists(static body => !body.IsKinematic && body.Velocity.Length() > REST_SPEED);

    public void Watch()
    {
        if (Time.Tick % TICKS_PER_CHECK == 0 && Time.Scale != 0)
            Judge(PATIENCE, "Nothing happens, and still", FindLock() is { } held && !IsAnythingGoingOn ? held : null);
    }

    static string? FindLock() =>
        VXTeleportManager.GetLocked() ? $"teleporting is locked by {VXTeleportManager.DescribeLocks()}"
        : !SessionManager.IsSavingEnabled ? $"saving is paused by {SessionManager.DescribePauses()}"
        : null;
}
