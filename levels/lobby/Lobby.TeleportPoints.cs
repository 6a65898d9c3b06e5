using Vorlix.Locomotion;
using static Vorlix.Audio.VXPhysicsSFXManager;

internal sealed partial class Lobby
{
    protected override FootstepSubstance GroundAt(string pointName) => pointName == "Lounge" ? FootstepSubstance.Carpet : FootstepSubstance.Tile;

    static readonly string[] _retrievalPlaces = ["ball", "key", "duck", "pencil", "battery", "mug", "stapler", "stamp", "coin", "bell"];

    /// <summary>Places the teleport points at the counter, the elevator, the lounge and the gramophone.</summary>
    void PlaceTeleportPoints()
    {
        // Close enough to the counter to reach what lies on it.
        var counter = PlaceTeleportPoint("Counter", Locator("player_start").LocalPosition + new Vector3(-0.3f, 0, 0.13f), new Outlook { Yaw = -4, Pitch = 13 });
        // Lost items come back to where items lie at the start.
        counter._retrievalPoints = [.. _retrievalPlaces.Select(name => new VXTeleportPoint.ItemRetrievalPoint(Locator($"thing_{name}")))];
        // Far enough out to have the reception and the elevator in one view.
        var elevator = PlaceTeleportPoint("Elevator", new Vector3(1.6f, 0, -2.1f), new Outlook { Yaw = -20, Pitch = 2 });
        var lounge = PlaceTeleportPoint("Lounge", new Vector3(0.7f, 0, -3.2f), new Outlook { Yaw = -125, Pitch = 20 });
        var music = PlaceTeleportPoint("Music", new Vector3(-2.5f, 0, -1.9f), new Outlook { Yaw = -96, Pitch = 12 });
        LinkWithCabin(counter.Data, elevator.Data, lounge.Data, music.Data);
    }
}
