using Vorlix.Audio;
using Vorlix.InteractionSystem;
using static NamedAssets;

/// <summary>The hub's ground floor with the reception, where the player arrives.</summary>
internal sealed partial class Lobby : FloorBuilder
{
    public override FloorData Data => Asset(new FloorData
    {
        Name = "Lobby",
        _floorNumber = 0,
        _overrideFloorLabel = true,
        _floorLabelOverride = "L",
        _primaryMusicTrack = Asset(new VXMusicTrackData { Name = "Music_Lobby" }),
        _ambianceGroups = [new() { _soundGroups = ["Music_Lobby", "Office_Ambience_Loop"] }],
    });

    protected override string RoomModel => "lobby/lobby";

    protected override LightingConfig Lighting =>
        new LightingConfig().WithAmbient("#FFF4E0", "#EEDFD2", "#B08C86", 0.86f).WithKey("#FFE6C0", 0.42f).WithLinearFog("#F3DEC6", 7, 45);

    protected override void Populate()
    {
        PlaceTeleportPoints();
        var items = Locators("thing_").ConvertAll(PlaceItem);
        var bell = FindItem("bell").Add(new DeskBell());
        FindItem("stapler").Add(new BitingStapler());
        FindItem("stamp").Add(new Stamp());

        var clerk = CharacterBuilder.Place(Cast.Receptionist, Locator("clerk_place"), new Clerk());
        clerk.Speaks(new Speaker(Locator("bubble_place")), clerk.Trees);
        ChannelRelay.On(LevelRestorer.Restored).Where(static _ => Clerk.IsPlayerTrained).Call(static () => GoalManager.SetComplete(HubGoals.Training));
        var days = new Text { Size = 0.2f, TextColor = Color.Hex("#FFC247"), Shading = Shading.FLAT };
        var incidentSign = Place("Calm days", Locator("calm_days_text"), days).Add(new DaysWithoutIncidentSign { CounterText = days });

        bell.Rung += clerk.Answer;
        foreach (var item in items)
        {
            var detector = item.Add(new FallDetector { Floor = Root.Object.Get<Floor>()! });
            detector.Fallen += clerk.Sigh;
            detector.Fallen += _ => incidentSign.ResetCount();
        }

        PlaceLamps("lamp_1", "lamp_2", "lamp_3", "lamp_4");

        // The critters hide in the water bottle, behind the big plant and behind a cushion.
        PlaceCritter("critter_drop", peekOffset: Vector3.Zero, hideOffset: new Vector3(0, -0.3f, 0));
        PlaceCritter("critter_bun", peekOffset: new Vector3(0.15f, 0, 0), hideOffset: new Vector3(0.55f, 0, 0.05f));
        PlaceCritter("critter_peg", peekOffset: new Vector3(0.1f, 0.27f, 0), hideOffset: new Vector3(0, -0.25f, 0));

        Locator("record").Object.Add(new Turntable());
        Place("Murmur", Root, new AmbianceSource { _audioClipName = "Office_Ambience_Loop", _activePoints = [.. TeleportPoints, CabinPoint] });

        SceneObject FindItem(string name) => items.Find(item => item.Name == name) ?? PlaceItem(Locator($"thing_{name}"));

        void PlaceCritter(string name, Vector3 peekOffset, Vector3 hideOffset)
        {
            var critter = Model.Load("common/critters").Place(name, Locator(name));
            critter.Transform.Position += peekOffset;
            critter.Transform.LocalScale = new Vector3(1.4f);
            critter.Add(new ShyCritter { HideOffset = hideOffset });
        }

        // The room model gives each item's position; the item model gives its mass and bounciness.
        static SceneObject PlaceItem(Transform locator)
        {
            var name = locator.Object.Name["thing_".Length..];
            var model = Model.Load("lobby/desk_things");
            var item = model.Place(name, locator);
            item.Transform.SetParent(null);
            foreach (var collider in item.GetAllInChildren<Collider>(includeInactive: true))
                collider.Bounciness = model.Node(name).Number("bounce");

            item.Add(new Body { Mass = model.Node(name).Number("mass", otherwise: 0.2f), AngularDrag = 0.6f });
            item.Add(new VXPhysicsInteractiveObject());
            item.MakeItem(name);
            item.Add(new LooseObjectSFX { _physicsSFXData = name == "duck" ? LooseObjectSFX.Cry("Duck_Squeak", "Plastic") : null });
            item.Add(new BlobShadow());
            item.SetLayer(GameLayers.INTERACTABLE);
            SaveObject.PersistLocation(item, $"Lobby_{name}");
            return item;
        }
    }
}
