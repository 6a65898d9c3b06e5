/*
 * Builds the menu's room and ties its props together through channels. Populate creates the
 * channels and gives the same ones to the builders and to MainMenu, so that one event can move
 * several props. A scanned hand sinks the scanner and, a little later, powers START; pushing START
 * sinks its post. The slots rise on slotsShown and go down on slotSelected, and once they are down
 * a timed wait ends in panelStands. PlaceTrapDoor, PlaceStartButton, PlaceSlots and PlacePanel
 * return what MainMenu is given to work with.
 */
using static MovementData;

/// <summary>The main menu. The scanner, the three save slots and the options drum come out of the trap door in turn.</summary>
internal sealed class Menu : GameScene
{
    /// <summary>
    /// The scanner and the start post sink by this much. The hoist of the slots starts this far
    /// down and rises by the same amount, which brings it back to height 0.
    /// </summary>
    const float RISE = 1.95f; // metres, of what comes through the trap door
    /// <summary>
    /// The wait before START gets its power is reckoned from this too, so the two stay in step when
    /// it changes.
    /// </summary>
    const float RISE_TIME = 0.65f; // seconds

    public override string Path => "levels/menu/Menu";

    protected override LevelData Level => Levels.Menu;

    /// <summary>
    /// Takes only the position of the mat, and the origin if the model has no such part. The
    /// direction of the gaze comes from the Outlook that Populate adds to the same part.
    /// </summary>
    protected override Pose SpawnPose => new(Model.Load("menu/menu").Find("player_start")?.Position ?? default, Quaternion.Identity);

    protected override void Populate()
    {
        var (handScanned, start) = (Channel("Menu_HandScanned"), Channel("Menu_Start"));
        var (slotsShown, slotSelected, slotsRetracted) = (
            Channel("Menu_SlotsShown"),
            Channel("Menu_SlotSelected"),
            Channel("Menu_SlotsRetracted")
        );
        var (go, back, panelStands) = (Channel("Menu_Continue"), Channel("Menu_Back"), Channel("Menu_PanelStands"));
        // The index is the slot's number, from 0: slots[0] is raised by the model's slot_button_1
        // and heard by MainMenu as OnSlot0Event.
        BasicEventData[] slots = [Channel("Menu_Slot0"), Channel("Menu_Slot1"), Channel("Menu_Slot2")];

        Sound.Preload("Music_Lobby");
        var room = Model.Load("menu/menu").Place();
        room.Add(new ChasingBulbs { Even = room.Part("bulbs_even"), Odd = room.Part("bulbs_odd") });
        foreach (var hat in (string[])["hat_0", "hat_1"])
            ReachAnswer.PlaceWobble(room.Part(hat), size: 0.25f, "Collide_Clothing", new Vector3(0, 0, 14), range: 6);

        PlaceLight(room);
        var mat = room.Part("player_start");
        // The first of three outlooks that take turns. The other two sit on children of the mat
        // that start inactive, so that only this one counts on arrival.
        var arrival = mat.Add(new Outlook { Pitch = 7, IsOnlyTeleportPoint = true });
        var view = new SceneObject("View of the slots", mat.Transform) { ActiveSelf = false };
        view.Add(new Outlook { Pitch = 5, IsOnlyTeleportPoint = true });
        // Whoever has chosen a slot at the side would see the panel askew. The lever's plate beside it is to be read, too.
        // The gaze keeps off GO, which pops up: the hand would reach for it, and hide the pages' names.
        var panelView = new SceneObject("View of the panel", mat.Transform) { ActiveSelf = false };
        panelView.Add(
            new Outlook
            {
                Yaw = 2,
                Pitch = 1,
                IsOnlyTeleportPoint = true,
            }
        );
        // From here until slotsShown is raised, none of the three outlooks is active.
        ChannelRelay.On(start).Call(() => arrival.Enabled = false);
        // The tuple assigns from left to right, so the old view goes off before the new one comes
        // on. Switching panelView off matters when the slots are shown again after one had been
        // selected.
        ChannelRelay.On(slotsShown).Call(() => (panelView.ActiveSelf, view.ActiveSelf) = (false, true));
        ChannelRelay.On(slotSelected).Call(() => (view.ActiveSelf, panelView.ActiveSelf) = (false, true));

        PlaceScanner(room, handScanned);
        PointingCreature.Place(room, retractOn: handScanned);
        var panel = PlacePanel(room, out var drumMount);
        // The initialiser builds the trap door, START, the slots and the drum as it goes, so
        // MainMenu has its fields set before Place receives it. The panel has to be built earlier,
        // because the drum needs its mount.
        Place(
            "Menu",
            new MainMenu
            {
                _newGameLevel = Levels.Ride,
                _trainingLevel = Levels.Training,
                _hubLevel = Levels.Hub,
                _ceoEnding = Levels.OfficeEnding,
                _menuMusicClip = Asset<VXMusicTrackData>("Music_Lobby"),
                _loadingScreenObject = LoadingScreen.Place().Object,
                _trapDoor = PlaceTrapDoor(room),
                _startButton = PlaceStartButton(room, handScanned, start),
                _saveSlotButtons = PlaceSlots(room, slots, slotsShown, slotSelected, slotsRetracted),
                _optionsMenu = panel,
                _optionsHeader = OptionsDrum.PlaceInMenu(drumMount, go, back, slotSelected, panelStands),
                _listeners =
                {
                    OnHandScannedEvent = handScanned,
                    OnStartEvent = start,
                    OnSlot0Event = slots[0],
                    OnSlot1Event = slots[1],
                    OnSlot2Event = slots[2],
                    OnSaveSlotsShow = slotsShown,
                    OnSaveSlotSelected = slotSelected,
                    OnSaveSlotsRetracted = slotsRetracted,
                    OnOptionsMenuContinue = go,
                    OnOptionsMenuBack = back,
                },
            }
        );
        // This goes by the clock and not by the panel: the wait is the sum of MainMenu's own delay
        // and travel time, counted from the moment the slots are down. A panel moved with other
        // timings would make the drum hear panelStands too early or too late.
        ChannelRelay.On(slotsRetracted).After(MainMenu.PANEL_DELAY + MainMenu.PANEL_TIME).Raise(panelStands);
    }

    /// <summary>An evening at the office: two lamps, and the bulbs round the name.</summary>
    static void PlaceLight(SceneObject room)
    {
        new LightingConfig().WithAmbient("#E8DCE6", "#D2BCC8", "#86688A", 0.68f).WithKey("#FFDCAC", 0.58f, bounce: 0.25f).ApplyAmbient();
        Place(
            "Light on the name",
            new Light
            {
                Color = Color.Hex("#FFF0D8"),
                Intensity = 1.1f,
                Range = 3.2f,
            }
        ).Transform.Position = new Vector3(0, 2.7f, 1.3f);
        var overHatch = new Light
        {
            Color = Color.Hex("#FFDCA0"),
            Intensity = 5,
            Range = 5,
            Angle = 58,
            InnerAngle = 30,
        };
        // Pitched by 90 degrees to shine straight down. From 3.5 m up, a range of 5 m ends 1.5 m
        // below height 0, so the light also falls on what is still rising through the hatch.
        Place("Light on the hatch", overHatch).Transform.SetPose(new Vector3(0.15f, 3.5f, 0.2f), Rotations.Euler(90, 0, 0));
        foreach (var lamp in (string[])["lamp_1", "lamp_2"])
            SwingingLamp.AddTo(room.Part(lamp).Transform, intensity: 1.4f);
    }

    MainMenuTrapDoor PlaceTrapDoor(SceneObject room)
    {
        // The way of one leaf. The two part in opposite directions along X, so the gap grows by
        // 1.52 m.
        const float TRAVEL = 0.76f; // metres
        const float TIME = 0.25f; // seconds
        var door = room.Part("trap_door");
        door.Add(new MenuAudioAnimEvents());
        var clips = door.Add(
            new LegacyAnimBase
            {
                _AnimComponent = door.Add(new ClipPlayer()),
                _AnimationDefs = [Slide("open", 0, 1), Slide("close", 1, 0), Slide("snap_open", 1, 1), Slide("snap_closed", 0, 0)],
            }
        );
        return door.Add(new MainMenuTrapDoor { _legacyAnim = clips });

        // Makes a clip that moves both leaves between two fractions of TRAVEL, where 0 is shut and
        // 1 is open. With equal fractions the curve is flat: "snap_open" has both leaves 0.76 m
        // out from its first moment, although the clip still lasts 0.25 s.
        static LegacyAnimBase.AnimationDef Slide(string name, float from, float to)
        {
            var way = Curve.Smooth((0, from), (TIME, to));
            return new(
                name,
                new Clip(name, TIME)
                    .WithPosition("trap_left", -TRAVEL * Vector3.UnitX, way)
                    .WithPosition("trap_right", TRAVEL * Vector3.UnitX, way)
            );
        }
    }

    /// <summary>
    /// Two parts are called scanner_place. The room's carries the stand and does the sinking; the
    /// stand's own carries the glass, which therefore goes down with it.
    /// </summary>
    void PlaceScanner(SceneObject room, BasicEventData scanned)
    {
        var stand = Model.Load(ScannerGlass.MODEL).Place("stand", room.Part("scanner_place").Transform);
        var glass = ScannerGlass.Place("Scanner", stand.Part("scanner_place").Transform);
        stand.Add(
            new MainMenuHandScanner
            {
                _HandChecker = glass.Checker,
                _ScannerSurface = glass.Surface,
                _Delegates = { OnHandScanned = scanned },
            }
        );
        var sunk = Channel("Menu_ScannerSunk");
        var scanner = room.Part("scanner_place");
        scanner.Add(
            new SliderTriggeredObject
            {
                _Movement = Along(MovementAxis.NegY, RISE),
                _ForwardMoveSettings =
                {
                    _delay = 0.1f,
                    _moveTime = RISE_TIME,
                    _easeType = Ease.InBack,
                },
                _Listeners = { PlayForward = scanned },
                _Delegates = { OnForwardComplete = sunk },
            }
        );
        // Comes 0.1 + 0.65 = 0.75 s after the scan. Only the stand is hidden, while the part that
        // carries the mover stays active.
        ChannelRelay.On(sunk).Call(() => stand.ActiveSelf = false);
    }

    Transform PlaceStartButton(SceneObject room, BasicEventData poweredOn, BasicEventData pushed)
    {
        // Starts without power and gets it 0.65 + 0.2 = 0.85 s after the scan. The scanner needs
        // 0.75 s to sink, which leaves 0.1 s to spare.
        var button = Controls.ConfigurePowered(room.Part("start_button"), pushed, isPowered: false, radius: 0.14f);
        LocalisedText.Place(room.Part("start_text").Transform, "MainMenu_Start", Palette.Cream, size: 0.085f, maxWidth: 0.23f);
        // The waiting hand would hide the word.
        button.Object.Add(new ButtonPanel { Radius = 0.14f });
        var (post, sunk) = (room.Part("start_post"), Channel("Menu_StartSunk"));
        post.Add(
            new SliderTriggeredObject
            {
                _Movement = Along(MovementAxis.NegY, RISE),
                _ForwardMoveSettings = { _moveTime = RISE_TIME, _easeType = Ease.InBack },
                _Listeners = { PlayForward = pushed },
                _Delegates = { OnForwardComplete = sunk },
            }
        );
        // Here the object that holds the mover is itself switched off, which is possible because
        // the post moves only once and only downwards.
        ChannelRelay.On(sunk).Call(() => post.ActiveSelf = false);
        // Once the scanner is out of the way, or the slots would run into it.
        ChannelRelay.On(poweredOn).After(RISE_TIME + 0.2f).Call(() => button.SetPowered(true));
        return button.Transform;
    }

    Transform PlaceSlots(SceneObject room, BasicEventData[] chosen, BasicEventData shown, BasicEventData selected, BasicEventData retracted)
    {
        // The code counts slots from 0 and the model's parts from 1, hence the slot + 1 in the
        // names below. The room must have a set of parts for each entry of chosen.
        for (var slot = 0; slot < chosen.Length; slot++)
        {
            var cap = Controls.ConfigurePowered(room.Part($"slot_button_{slot + 1}"), chosen[slot], isPowered: true, radius: 0.09f).Object;
            cap.Add(
                new SaveSlotButton
                {
                    _slotNumber = slot,
                    _slotTextLabel = Label($"slot_word_{slot + 1}", Palette.Cream, 0.031f),
                    _slotLabel = Label($"slot_number_{slot + 1}", Palette.Cream, 0.085f),
                    _progressLabel = Label($"slot_text_{slot + 1}", Palette.Amber, 0.046f),
                    _unreadableLabel = LocalisedText.Place(
                        PlaceAbove(room.Part($"slot_text_{slot + 1}")),
                        "MainMenu_Unreadable",
                        Palette.Cream,
                        size: 0.03f,
                        maxWidth: 0.18f
                    ),
                }
            );
        }

        room.Part("slots_face").Add(new ButtonPanel { Radius = 0.38f, IsCurved = true });

        // The hoist stays active while the menu hides the desk: a prop that starts late would forget the state that it was sent to.
        var (desk, hoist) = (room.Part("slots"), Place("Hoist"));
        // The desk is attached before the hoist is lowered, so that it goes down with it. The rise
        // of 1.95 m from -1.95 m then returns the desk to its place in the model.
        desk.Transform.SetParent(hoist.Transform);
        desk.ActiveSelf = false;
        hoist.Transform.Position = -RISE * Vector3.UnitY;
        // The way up ends after 0.1 + 0.65 = 0.75 s, the way down after 0.15 + 0.75 = 0.9 s. Only
        // the end of the way down raises retracted, from which Populate counts the wait for the
        // panel.
        hoist.Add(
            new SliderTriggeredObject
            {
                _Movement = Along(MovementAxis.Y, RISE),
                _ForwardMoveSettings =
                {
                    _delay = 0.1f,
                    _moveTime = RISE_TIME,
                    _easeType = Ease.OutBack,
                },
                // It is down only when the trap door has shut, so that the door stays open for the drum.
                _ReverseMoveSettings =
                {
                    _delay = 0.15f,
                    _moveTime = RISE_TIME + 0.1f,
                    _easeType = Ease.InBack,
                },
                _Listeners = { PlayForward = shown, PlayReverse = selected },
                _Delegates = { OnReverseComplete = retracted },
            }
        );
        return desk.Transform;

        // The progress text on the same part has the size 0.046, so the message stands one text
        // size above it instead of covering it.
        static Transform PlaceAbove(SceneObject label) =>
            new SceneObject("Above", label.Transform) { Transform = { LocalPosition = 0.046f * Vector3.UnitY } }.Transform;

        // Adds a text without words to a part of the model. The caller passes it on to the slot's
        // SaveSlotButton.
        Text Label(string part, Color color, float size)
        {
            var text = new Text
            {
                Size = size,
                TextColor = color,
                Shading = Shading.FLAT,
            };
            return room.Part(part).Add(text);
        }
    }

    /// <summary>The drum is taller than the panel's way is long, so the panel travels in a parent that magnifies it.</summary>
    Transform PlacePanel(SceneObject room, out Transform drumMount)
    {
        const float MAGNIFICATION = 1.55f,
            AXIS_HEIGHT = 1.27f; // above the line of keys

        var shaft = room.Part("panel_place").Transform;
        // Once the panel stands at PANEL_UP in the shaft's space, the magnified way cancels the
        // subtracted term. The drum's axis then ends up AXIS_HEIGHT, 1.27 m, above where the model
        // has panel_place.
        shaft.LocalPosition += (AXIS_HEIGHT - MAGNIFICATION * MainMenu.PANEL_UP) * Vector3.UnitY;
        shaft.LocalScale = new Vector3(MAGNIFICATION);
        var panel = new SceneObject("Panel", shaft) { ActiveSelf = false };
        drumMount = new SceneObject("Drum", panel.Transform).Transform;
        // Undoes the shaft's scale, so that the panel's travel is magnified but the drum and its
        // column keep their size.
        drumMount.LocalScale = new Vector3(1 / MAGNIFICATION);
        var column = room.Part("panel_column").Transform;
        // The column gives up its place in the room for one below the mount, and so travels with
        // the drum.
        column.SetParent(drumMount, keepWorldPose: false);
        column.LocalPosition = -OptionsDrum.HEIGHT * Vector3.UnitY;
        return panel.Transform;
    }
}
