using Vorlix.Locomotion;

internal sealed partial class Lobby
{
    /// <summary>Places the teleport points at the counter, the elevator, the lounge and the gramophone.</summary>
    void PlaceTeleportPoints()
    {
        // Close enough to the counter to reach what lies on it.
        var counter = PlaceTeleportPoint("Counter", Locator("player_start").LocalPosition + new Vector3(-0.3f, 0, 0.13f), new Outlook { Yaw = -4, Pitch = 10 });
        // Far enough out to have the reception and the elevator in one view.
        var elevator = PlaceTeleportPoint("Elevator", new Vector3(1.6f, 0, -2.1f), new Outlook { Yaw = -20, Pitch = 2 });
        var lounge = PlaceTeleportPoint("Lounge", new Vector3(1.0f, 0, -3.5f));
        var music = PlaceTeleportPoint("Music", new Vector3(-2.3f, 0, -1.9f), new Outlook { Yaw = -100, Pitch = 8 });
        VXTeleportPointData.LinkAll(counter.Data, elevator.Data, lounge.Data, music.Data);
    }
}
