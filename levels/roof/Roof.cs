/*
 * Builds the roof as a line of stops along Z, one for each entry of the credits roll, with a door
 * to the stairs joined to the last. Populate sets the order: the stops come first, because the
 * door, the links between neighbours and the room audio all read TeleportPoints afterwards. Each
 * stop has a stage whose title and cut-outs are tied to the data of its teleport point. The other
 * methods add the view, the rocking cloud and pigeons, and a counter of creatures.
 */
using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>The roof: a row of stops towards the rising sun, each with a title and its cut-outs, and the stairs down to the hub.</summary>
internal sealed class Roof : RoomBuilder
{
    const float STOP_DISTANCE = 6; // metres
    const float TITLE_DISTANCE = 4.5f;

    static readonly Color _wine = Color.Hex("#7A2F4E"),
        _amber = Color.Hex("#FFC857");

    public static Model Things => Model.Load("roof/things");

    public override FloorData Data => Asset("Roof", static name => new FloorData
        {
            Name = name,
            _floorNumber = 0,
            _onlyFloorInScene = true,
        });

    protected override string RoomModel => "roof/roof";

    protected override Bounds LocalBounds => Bounds.FromCentre(new Vector3(0, 0, 14), new Vector3(12, 15, 38));

    protected override LightingConfig Lighting =>
        new LightingConfig { _EnvironmentSettings = { farClip = 300 } }
            .WithAmbient("#FFE9E6", "#F2CFCB", "#A87F92", 0.84f)
            .WithKey("#FFDDB0", 0.55f, bounce: 0.7f, from: new Vector3(0, 0.5f, 0.85f))
            .WithLinearFog("#F0AE9C", 30, 230);

    protected override FootstepSubstance GroundAt(VXTeleportPointData place) => FootstepSubstance.Stone;

    protected override void Populate()
    {
        // The order of the roll is the order of the walk, as the index sets the distance, the
        // number and which stop is showing at the start.
        foreach (var (index, stop) in CreditsRoll.Stops.Index())
            BuildEach(() => PlaceStop(stop, index));

        // Joins the door to the last entry of TeleportPoints, so it must follow the stops, and the
        // list must not be empty.
        PlaceStairDoor();
        // Neighbours only, so that no title is skipped.
        foreach (var (point, next) in TeleportPoints.Zip(TeleportPoints.Skip(1)))
            VXTeleportPointData.LinkAll(point, next);

        BuildEach(PlaceView, PlaceKeptThings, PlaceCreatureCounter);
        Place(
            "Room tone",
            new TeleportAreaAudio
            {
                _points = TeleportPoints,
                _areaMusic = Asset("Music_Roof", static name => new VXMusicTrackData { Name = name, _fadeInTime = 2 }),
            },
            new AmbianceSource { _audioClipName = "Roof_Ambience_Loop", _activePoints = TeleportPoints }
        );
    }

    void PlaceStop(CreditsRoll.Stop stop, int index)
    {
        // Numbers start at 1 but distances at 0: index 0 is Roof_1 at Z 0, and index 2 is Roof_3
        // at Z 12.
        var point = PlaceTeleportPoint(RoofPlaces.Stop(index + 1), new Vector3(0, 0, STOP_DISTANCE * index), new Outlook { Pitch = 1 });
        var stage = Place($"Stop {index + 1}");
        stage.Transform.Position = point.Transform.Position;
        stage.Add(
            new CreditsTitleFade
            {
                _TPData = point.Data,
                _TextMeshes = PlaceTitle(stop, stage.Transform),
                _playOnStartup = index == 0,
            }
        );
        stage.Add(
            new CreditsTeleportPointObjectToggle
            {
                _TPData = point.Data,
                _ObjectsToToggle = [.. stop.Cast.Select((cutOut, seat) => cutOut.Place(stage.Transform, Seat(seat), turn: seat))],
                _startEnabled = index == 0,
            }
        );
    }

    /// <summary>Right and left of the carpet in turn, outwards, six to a row.</summary>
    static Vector3 Seat(int index)
    {
        // Integer division gives both of a pair the same rank. Index 7 is odd, so left, with rank
        // 7 / 2 % 3 = 0 and row 1, which puts it at X -1.3 and Z 4.
        var (side, rank, row) = (index % 2 == 0 ? 1 : -1, index / 2 % 3, index / 6);
        return new Vector3(side * (0.8f + 0.92f * rank + 0.5f * row), 0, 3.4f - 0.15f * rank + 0.6f * row);
    }

    static List<Text> PlaceTitle(CreditsRoll.Stop stop, Transform stage)
    {
        var lineSize = stop.Terms.Length > 3 ? 0.21f : 0.4f;
        var (texts, bottom) = (new List<Text>(), stop.TitleBottom);
        // Stacks from the last line upwards, so that the foot of the title stays at TitleBottom
        // however many lines there are. The heading, term 0, ends up on top and last in the list.
        for (var line = stop.Terms.Length - 1; line >= 0; line--)
        {
            var (color, size) = line == 0 ? (_wine, stop.HeadingSize) : (Palette.Ink, lineSize);
            var text = LocalisedText.Place(stage, stop.Terms[line], color, size, maxWidth: 6);
            text.Transform.LocalPosition = new Vector3(0, bottom + size / 2, TITLE_DISTANCE);
            // The extra 15% is the gap: a line of 0.4 that starts at height 1 has the next one
            // start at 1.46.
            bottom += 1.15f * size;
            texts.Add(text);
        }

        return texts;
    }

    void PlaceStairDoor()
    {
        var door = new LevelEntryTeleportPoint { _Data = RoofPlaces.Stairs, _startingChosenLevel = Levels.Hub };
        Place(door.Data.Name, Locator("stair_door"), door);
        VXTeleportPointData.LinkAll(TeleportPoints[^1], door.Data);
    }

    void PlaceView()
    {
        var view = Model.Load("roof/view").Place(Root);
        var sky = view.Part("sky");
        var sunlight = Place("Sunlight", sky.Transform).Transform;
        sunlight.LocalEuler = new Vector3(0, 180, 0);
        sky.Add(new CreditsSkybox { _CreditsLevel = Levels.Credits });
        sky.Add(new NoLightSkybox { _LightTransform = sunlight, _SkyboxRenderer = sky.Part("dome").Get<Renderer>()! });
        view.Part("clouds").Add(new Rocker { _degrees = new Vector3(0, 12, 0), _period = 140 });
    }

    void PlaceKeptThings()
    {
        Locator("cloud").Object.Add(new Rocker { _degrees = new Vector3(2, 0, 5), _period = 6 });
        // Odd pigeons also turn their heads sideways. The periods run from 0.9 to 1.92 seconds and
        // repeat after seven birds, which keeps neighbours out of step.
        foreach (var (index, perch) in Locators("pigeon").Index())
            Things
                .Place("pigeon", perch)
                .Part("pigeon_head")
                .Add(new Rocker { _degrees = new Vector3(18, index % 2 * 35, 0), _period = 0.9f + 0.17f * (index % 7) });
    }

    void PlaceCreatureCounter() =>
        ZedAveveCounter.Place(
            Locator("counter"),
            Creatures.Roster,
            _amber,
            size: 0.32f,
            spread: 0.3f,
            [.. Creatures.Roster.AllZedAveves.Select(static creature => creature.LevelData).Distinct()]
        );
}
