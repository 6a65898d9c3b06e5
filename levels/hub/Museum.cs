/*
 * Builds a floor with three joined standing places and lamps that swing when the landing trembles.
 * Its number 2 puts it 30 metres up, at the 15 metres that HubFloor gives each floor.
 */
using static NamedAssets;

/// <summary>An antechamber full of pomp. Behind its large door the training begins.</summary>
internal sealed class Museum : HubFloor
{
    public override FloorData Data => Asset(new FloorData { Name = "Museum", _floorNumber = 2 });

    protected override string RoomModel => "second_floor";

    protected override LightingConfig Light => new()
    {
        _sky = Color.Hex("#FFEBD0"),
        _equator = Color.Hex("#CDAEB4"),
        _ground = Color.Hex("#7B5A66"),
        _ambient = 0.72f,
        _key = Color.Hex("#FFE2B0"),
        _keyPower = 0.36f,
        _fog = Color.Hex("#9A6B80"),
        _fogStart = 5,
        _fogEnd = 26,
    };

    protected override void Furnish()
    {
        var elevator = PlaceToStand("Elevator", Spot("player_start").LocalPosition);
        var bench = PlaceToStand("Bench", Spot("point_2").LocalPosition);
        var bust = PlaceToStand("Bust", Spot("point_3").LocalPosition);
        Vorlix.Locomotion.VXTeleportPointData.Join(elevator.Data, bench.Data, bust.Data);
        // The prefix also catches lamp_place, which is not to become a lamp and is passed over.
        foreach (var lamp in Spots("lamp_"))
        {
            if (lamp.Object.Name == "lamp_place")
                continue;

            // Declared inside the loop, so each handler below pushes its own lamp; a variable
            // shared by all rounds would leave only the last one swinging.
            var swing = lamp.Object.Add(new SwingingLamp { Length = 0.6f });
            Place("Light", lamp, new Light { Intensity = 0.3f, Range = 3.4f }).Transform.LocalPosition = new Vector3(0, -0.8f, 0);
            Landing.Trembled += () => swing.Push(new Vector3(0.02f, 0, 0.035f));
        }
    }
}
