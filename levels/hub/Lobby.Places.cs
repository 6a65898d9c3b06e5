using Vorlix.Locomotion;

internal sealed partial class Lobby
{
    /// <summary>Where the player can stand: at the counter, before the elevator, in the lounge and by the music.</summary>
    void FurnishPlaces()
    {
        // Close enough to the counter to reach what lies on it.
        var counter = PlaceToStand("Counter", Spot("player_start").LocalPosition + new Vector3(-0.3f, 0, 0.24f));
        var elevator = PlaceToStand("Elevator", new Vector3(1.9f, 0, 0.75f));
        var lounge = PlaceToStand("Lounge", new Vector3(1.5f, 0, -3.4f));
        var music = PlaceToStand("Music", new Vector3(-2.5f, 0, -1.9f));
        VXTeleportPointData.Join(counter.Data, elevator.Data, lounge.Data, music.Data);
    }
}
