using Vorlix.Audio;
using static NamedAssets;

/// <summary>The main menu scene: a start button, three save slots, and a critter under a trap door that greets the player.</summary>
internal sealed class Menu : GameScene
{
    SceneObject _room = null!;

    public override string Path => "levels/menu/Menu";

    protected override LevelData Level => Levels.Menu;

    protected override Pose SpawnPose => new(Model.Load("menu/menu").Find("player_start")?.Position ?? default, Quaternion.Identity);

    static ButtonBehaviorData SlotButton => Asset(new ButtonBehaviorData
    {
        Name = "Menu_SlotButton",
        _movement = { localMoveAmount = new Vector3(0, -0.022f, 0), moveTime = 0.12f, easeType = Ease.OutQuad },
        // The slot buttons show the disabled colour until the start button is pressed.
        _colors = { colorProperty = "_Color", unpressed = Color.Hex("#FF6A2B"), pressed = Color.Hex("#FFC247"), disabled = Color.Hex("#5C6F86") },
        _sounds = { activate = "Button_Press_Large" },
    });

    static ButtonBehaviorData StartButton => Asset(new ButtonBehaviorData
    {
        Name = "Menu_StartButton",
        _movement = { localMoveAmount = new Vector3(0, -0.035f, 0), moveTime = 0.12f, easeType = Ease.OutQuad },
        _colors = { unpressed = Color.Hex("#FF7A45").WithAlpha(0.25f), pressed = Color.Hex("#FFC247").WithAlpha(0.8f) },
        _sounds = { activate = "Button_Press_Large" },
    });

    static ButtonBehaviorData Scanner => Asset(new ButtonBehaviorData { Name = "Menu_Scanner", _sounds = { activate = "Button_Press_DigitalChime" } });

    protected override void Populate()
    {
        var start = Channel("Menu_Start");
        var handScanned = Channel("Menu_HandScanned");
        BasicEventData[] slots = [Channel("Menu_Slot0"), Channel("Menu_Slot1"), Channel("Menu_Slot2")];

        Sound.Preload("Music_Lobby", "Office_Ambience_Loop");
        _room = Model.Load("menu/menu").Place();
        Place("Light on the name", new Light { Intensity = 0.55f, Range = 2.6f }).Transform.Position = new Vector3(0, 2.7f, 1.3f);
        Locator("player_start").Object.Add(new Outlook { Pitch = 2, IsOnlyTeleportPoint = true });

        Place("Menu", new MainMenu
        {
            _newGameLevel = Levels.Hub,
            _trainingLevel = Levels.Training,
            _hubLevel = Levels.Hub,
            _menuMusicClip = Asset<VXMusicTrackData>("Music_Lobby"),
            _loadingScreen = LoadingScreen.Place(),
            _trapDoor = Locator("trap_lid").Object.Add(new MainMenuTrapDoor { _inhabitant = Locator("critter") }),
            _saveSlotButtons = [.. slots.Select(PlaceSlot)],
            _listeners = { OnStartEvent = start, OnHandScannedEvent = handScanned, OnSlot0Event = slots[0], OnSlot1Event = slots[1], OnSlot2Event = slots[2] },
        });

        PlaceButton("start_button", StartButton, start, reach: 0.14f);
        PlaceButton("scanner", Scanner, handScanned, reach: 0.1f);
    }

    PushButtonAdvanced PlaceSlot(BasicEventData chosen, int slot)
    {
        var anchor = Locator($"slot_text_{slot + 1}");
        var label = new Text { Size = 0.05f, TextColor = Color.Hex("#FFC247"), Shading = Shading.FLAT };
        anchor.Object.Add(label);
        anchor.Object.Add(new SaveSlotButton { _slotNumber = slot, _progressLabel = label });
        var button = PlaceButton($"slot_button_{slot + 1}", SlotButton, chosen, reach: 0.09f);
        button.startCanBeSelected = false;
        return button;
    }

    /// <param name="reach">Distance from the button's centre at which a hand activates it, in metres.</param>
    PushButtonAdvanced PlaceButton(string name, ButtonBehaviorData behaviour, BasicEventData pushed, float reach)
    {
        var cap = Locator(name).Object;
        cap.Add(new Body { IsKinematic = true });
        cap.Add(new PushButtonEmissiveRenderer());
        cap.SetLayer(GameLayers.INTERACTABLE);
        return cap.Add(new PushButtonAdvanced { _buttonBehavior = behaviour, _distanceToActivate = reach, _EventDelegates = { OnActivate = pushed } });
    }

    Transform Locator(string name) => _room.Part(name).Transform;
}
