using Vorlix.Locomotion;
using static NamedAssets;

internal sealed partial class Lobby
{
    /// <summary>Where the player can stand: at the counter, before the elevator, in the lounge and by the music.</summary>
    void FurnishPlaces()
    {
        var hall = Place("Places", new VXTeleportRegion { _Data = Asset<VXTeleportRegionData>("Lobby") }).Get<VXTeleportRegion>()!;
        var counter = PlaceAt("Lobby_Counter", Start.Position);
        var elevator = PlaceAt("Lobby_Elevator", new Vector3(1.9f, 0, 0.75f));
        var lounge = PlaceAt("Lobby_Lounge", new Vector3(1.5f, 0, -3.4f));
        var music = PlaceAt("Lobby_Music", new Vector3(-2.5f, 0, -1.9f));
        VXTeleportPointData.Join(counter.Data, elevator.Data, lounge.Data, music.Data);
        counter.Object.Add(new FirstPlace());

        VXTeleportPoint PlaceAt(string name, Vector3 position)
        {
            var point = Place(name, new VXTeleportPoint { _Data = Asset<VXTeleportPointData>(name), _Region = hall });
            point.Transform.Position = position;
            return point.Get<VXTeleportPoint>()!;
        }
    }
}
