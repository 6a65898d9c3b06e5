using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>
/// A floor of the hub that leads into a level: the gallery in that level's colours, with a gate, a scanner and two screens.
/// </summary>
internal abstract partial class GateFloor(int number, LevelData level) : FloorBuilder
{
    protected const string EXHIBITS = "gallery/exhibits";

    static readonly string[] _sitters = ["sitters_annex", "sitters_dozewell", "sitters_training"];

    /// <summary>The nodes of the room that take each colour of <see cref="ColorScheme"/>.</summary>
    static readonly string[][] _tintedParts =
    [
        ["walls"],
        ["dado"],
        ["floor"],
        ["velvet"],
        ["settee"],
        ["entry_left", "entry_right"],
    ];

    public sealed override FloorData Data => Asset(Name, name => new FloorData
        {
            Name = name,
            _floorNumber = number,
            _primaryMusicTrack = Asset<VXMusicTrackData>("Music_Gallery"),
            _ambianceGroups = [new() { _soundGroups = ["Music_Gallery", Ambience] }],
        });

    protected sealed override VXTeleportPointData EntryPoint => Places.Elevator;

    protected sealed override string RoomModel => "gallery/gallery";

    protected sealed override float LampIntensity => 1.8f;

    protected LevelData Level => level;

    /// <summary>Walls, dado, floor, velvet, settee and doors.</summary>
    protected abstract ColorPaletteData ColorScheme { get; }

    /// <summary>The node that dresses the portraits on this floor.</summary>
    protected abstract string Sitters { get; }

    /// <summary>The view on arrival at the dome.</summary>
    protected virtual Outlook DomeOutlook => new() { Yaw = 126.5f, Pitch = 7 };

    protected GatePlaces Places => new(Name);

    string Ambience => $"{Name}_Ambience_Loop";

    protected static ColorPaletteData Colors(params string[] colors) =>
        new() { _colors = Array.ConvertAll(colors, static hex => Color.Hex(hex)) };

    protected sealed override FootstepSubstance GroundAt(VXTeleportPointData place) =>
        place == Places.Settee || place == Places.Dome ? FootstepSubstance.Stone : FootstepSubstance.Carpet;

    protected override void Populate()
    {
        PlaceTeleportPoint(Places.Elevator, Locator("player_start").LocalPosition, new Outlook { Yaw = 180, Pitch = 0 });
        PlaceTeleportPoint(Places.Gate, Locator("point_1").LocalPosition, new Outlook { Yaw = 180, Pitch = 5 });
        PlaceTeleportPoint(Places.Settee, Locator("point_2").LocalPosition, new Outlook { Yaw = -100, Pitch = 3 });
        PlaceTeleportPoint(Places.Dome, Locator("point_3").LocalPosition, DomeOutlook);
        LinkWithCabin([.. TeleportPoints]);
        PlaceAmbience(Ambience);

        Paint();
        foreach (var sitters in _sitters)
            Room.Part(sitters).ActiveSelf = sitters == Sitters;

        LocalisedText.Place(Locator("frame_text"), "Gate_Frame", Palette.Ink, size: 0.1f, maxWidth: 0.32f);
        PlaceLamps("lamp_1", "lamp_2", "lamp_3");
        Place("Light on the scanners", new Light { Intensity = 1.4f, Range = 3 }).Transform.LocalPosition =
            Locator("point_1").LocalPosition + new Vector3(0, 2.6f, -1.4f);
        PlaceGate();
    }

    /// <summary>Puts a node of <see cref="EXHIBITS"/> under the dome. Its label is a child, and is switched with it.</summary>
    protected SceneObject PlaceExhibit(string node, string term)
    {
        var exhibit = Place(term, Locator("exhibit_place"));
        Model.Load(EXHIBITS).Place(node, exhibit.Transform);
        LocalisedText
            .Place(Locator("exhibit_text"), term, Palette.Ink, size: 0.062f, maxWidth: 0.47f)
            .Transform.SetParent(exhibit.Transform);
        return exhibit;
    }

    protected SceneObject PlacePhoto(string node) => Model.Load("gallery/staff_camera").Place(node, Locator("photo_place"));

    void Paint()
    {
        var palette = ColorScheme;
        Room.Add(new MaterialApplicator { _materialMaps = [.. _tintedParts.Select(Map)] }).ApplyMaterials();

        MaterialMap Map(string[] parts, int index)
        {
            var material = Material.Opaque.Copy($"{Name} {parts[0]}");
            material.Color = palette.GetColorAtIndex(index);
            return new MaterialMap { _material = material, _renderers = Array.ConvertAll(parts, part => Room.Part(part).Get<Renderer>()!) };
        }
    }
}
