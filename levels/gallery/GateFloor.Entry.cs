// The way into the level: the gate, the hall behind it, and the scanners that open it.
internal abstract partial class GateFloor
{
    /// <summary>
    /// PlaceDoors uses this number as the distance and also as the opening and closing time, so a
    /// change alters both. At 0.82 for each, a door averages one metre a second, slower at both
    /// ends through the easing.
    /// </summary>
    const float DOOR_TRAVEL = 0.82f; // metres, in one second
    const float ENTRY_DEPTH = 0.9f; // metres behind the gate

    /// <summary>
    /// Null until PlaceGate runs, at the end of the base Populate. PlaceDoors, FurnishHall and
    /// PlaceScanner read it, so a subclass can place its scanners only after base.Populate().
    /// </summary>
    LevelEntryTeleportPoint _entry = null!;

    /// <summary>The screen over the day scanner, which answers for both scanners.</summary>
    protected LevelEntryScreen EntryScreen { get; private set; } = null!;

    /// <summary>
    /// Assigned at the end of PlaceGate, like EntryScreen, so both are still null while FurnishHall
    /// runs.
    /// </summary>
    protected LevelProgressScreen ProgressScreen { get; private set; } = null!;

    /// <summary>The level behind the second scanner, if there is one.</summary>
    protected virtual LevelData? Overtime => null;

    /// <summary>A scanner has opened the gate.</summary>
    protected LevelDataEventData LevelChosen => Channel<LevelDataEventData>($"{Name}_LevelChosen");

    /// <summary>
    /// The floor's name keeps the channels of two gates apart. Within a floor the same name gives
    /// the same channel, which is how two scanners reach one entry screen.
    /// </summary>
    BasicEventData OwnChannel(string name) => Channel($"{Name}_{name}");

    /// <summary>Places a stand with a scanner for a level. It starts locked.</summary>
    /// <param name="shift">Begins the names of its objects, after the floor's name.</param>
    /// <param name="term">The word on its plate.</param>
    protected LevelEntryHandScanner PlaceScanner(string shift, LevelData scannedLevel, Transform place, string term)
    {
        var stand = Model.Load(ScannerGlass.MODEL).Place("stand", place);
        stand.Name = $"{Name}_{shift}Scanner";
        stand.Add(new TeleportLandmark(Places.Gate));
        var mount = stand.Part("scanner_place").Transform;
        var glass = ScannerGlass.Place($"{Name}_{shift}Glass", mount);
        LocalisedText.Place(
            Model.Load(ScannerGlass.MODEL).Place("name_plate", mount).Part("plate_text").Transform,
            term,
            Palette.Ink,
            size: 0.052f,
            maxWidth: 0.25f
        );
        // The scanners of a floor all raise the same three channels. A listener can tell which one
        // opened the gate only by the level that LevelChosen carries.
        var scanner = stand.Add(
            new LevelEntryHandScanner
            {
                _LevelData = scannedLevel,
                _HandChecker = glass.Checker,
                _ScannerSurface = glass.Surface,
                _Delegates =
                {
                    OnLevelChosen = LevelChosen,
                    OnAccessDenied = OwnChannel("Denied"),
                    OnLevelClosed = OwnChannel("Closed"),
                },
            }
        );

        // The glass stays green only for as long as the gate leads to its level.
        ChannelRelay.On(_entry.OnLevelChosenUpdated).Where(_ => _entry.ChosenLevel != scannedLevel).Call(scanner.ShowIdle);
        // Evaluated afresh on each change of the gate's level. If overtime is chosen, the day
        // glass wants a hand and the overtime glass doesn't; if day is chosen, it is the other way
        // round.
        ChannelRelay.On(_entry.OnLevelChosenUpdated).Call(_ => glass.WantsHand = _entry.ChosenLevel != scannedLevel);
        return scanner;
    }

    /// <summary>Gives a scanner the shelf with FORGET: a slider that opens the lid of a second glass.</summary>
    protected void AddReset(LevelEntryHandScanner scanner)
    {
        // Channels that begin with this name belong to one shelf, those from OwnChannel to the
        // whole floor. On a floor named F the day slider raises F_DayScanner_ForgetSettled, but
        // its reset raises F_ResetStarted, as the overtime scanner's does.
        var name = scanner.Object.Name;
        var settled = Channel<IntEventData>($"{name}_ForgetSettled");
        var (show, hide, lidOpen) = (Channel($"{name}_ShowReset"), Channel($"{name}_HideReset"), Channel($"{name}_LidOpen"));
        var (started, canceled, completed) = (OwnChannel("ResetStarted"), OwnChannel("ResetCanceled"), OwnChannel("ResetComplete"));

        var shelf = Model.Load(ScannerGlass.MODEL).Place("reset_shelf", scanner.Transform);
        var label = LocalisedText.Place(shelf.Part("reset_text").Transform, "Gate_Forget", Palette.Ink, size: 0.034f, maxWidth: 0.18f);
        label.Align = TextAlign.Center;
        // The slider comes to rest at either end of its 0.116 of travel, and settled carries which
        // one: 0 is the start, 1 the far end.
        var slider = Controls.Configure(
            shelf.Part("reset_knob"),
            new AnchoredSlider
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.X, 0.116f),
                _SettleOptions = Controls.SettleAtShares(speed: 0.4f, Ease.Linear, 0, 1),
                _Delegates = { OnSettle = settled },
            }
        );
        slider.Object.Name = $"{name}_Forget";

        var lid = shelf.Part("reset_lid");
        lid.Add(new Body { IsKinematic = true });
        lid.Add(
            new RotatorTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.NegY, 125),
                _ForwardMoveSettings =
                {
                    _moveTime = 0.4f,
                    _easeType = Ease.OutBack,
                    _triggerSound = "Gate_Lid",
                },
                _ReverseMoveSettings =
                {
                    _moveTime = 0.36f,
                    _easeType = Ease.InQuad,
                    _triggerSound = "Gate_Lid",
                },
                _Listeners = { PlayForward = show, PlayReverse = hide },
                _Delegates = { OnForwardComplete = lidOpen },
            }
        );

        var mount = shelf.Part("reset_scanner_place").Transform;
        // The glass is placed under this mount, so scaling the mount makes it half the size of the
        // main one.
        mount.LocalScale = new Vector3(0.5f);
        var glass = ScannerGlass.Place($"{name}_ResetGlass", mount);
        // The glass lies under a closed lid at first, so it must not take a hand yet. The scanner
        // is told to enable the reset by lidOpen.
        glass.Checker._startActive = false;

        scanner._ResetHandChecker = glass.Checker;
        scanner._ResetScannerSurface = glass.Surface;
        scanner._ResetSlider = slider;
        // These are the scanner's and the screen's own sets of channels, so what is assigned below
        // wires those objects directly.
        var (hears, raises, screen) = (scanner._Listeners, scanner._Delegates, EntryScreen._Listeners);
        hears.ResetSliderSettle = settled;
        // Enabling waits until the lid has finished turning, 0.4 after show. Disabling listens to
        // hide itself, so the reset ends as the lid begins to close, not when it is shut.
        hears.EnableReset = lidOpen;
        hears.DisableReset = hide;
        (raises.OnShowReset, raises.OnHideReset) = (show, hide);
        raises.OnResetStart = started;
        raises.OnResetCanceled = canceled;
        raises.OnResetComplete = completed;
        // A second call, for another scanner, assigns the same floor-wide channels again and
        // changes nothing. With channels named after the scanner, the later shelf would cut the
        // earlier one off from the screen.
        screen.OnResetStart = started;
        screen.OnResetCanceled = canceled;
        screen.OnResetComplete = completed;

        // In a level that was never begun the lid stays shut: the screen says why, and the slider goes back.
        var refused = Channel($"{name}_NothingToForget");
        // Progress is looked up each time the slider settles at its far end, so what was played or
        // forgotten in the meantime counts. Settling back at 0 is ignored by Is(1) and can't cause
        // a second refusal.
        ChannelRelay.On(settled).Is(1).Where(_ => !scanner.HasProgressInLevel()).Raise(refused);
        ChannelRelay.On(refused).After(0.6f).Call(() => slider.SettleIntoLockLocation(0, instantly: false, speedMultiplier: 1));
        GateScreens.AddNotice(EntryScreen, "Gate_NothingToForget", refused);
    }

    /// <summary>
    /// The order matters here. The teleport points must exist already, so that the entry can be
    /// linked with them; _entry must be made before the doors that listen to it, and the doors
    /// before the hall that follows their movement.
    /// </summary>
    void PlaceGate()
    {
        var gate = Locator("level_entry");
        LocalisedText.Place(Locator("level_name_text"), $"{Name}_Name", Palette.Amber, size: 0.2f, maxWidth: 1.2f);
        LevelIcons.Place(level, Locator("icon_place"), size: 0.28f);

        var entryPoint = Places.Entry;
        // The entry is neither the settee nor the dome, so GroundAt answers carpet.
        entryPoint._footstepSubstance = GroundAt(entryPoint);
        entryPoint._accessibility = VXTeleportPoint.Accessibility.Inactive;
        VXTeleportPointData.LinkAll([entryPoint, .. TeleportPoints]);
        _entry = new LevelEntryTeleportPoint { _Data = entryPoint, _Listeners = { OnLevelChosen = [LevelChosen] } };
        // This place holds only if FurnishHall doesn't move the entry, as the default one does.
        Place(entryPoint.Name, gate, _entry).Transform.LocalPosition = ENTRY_DEPTH * Vector3.UnitZ;

        var doors = PlaceDoors(gate);
        doors.Object.Add(
            new LevelEntryElevator
            {
                _levelEntryTeleportPointData = entryPoint,
                _hallwayTeleportPointData = Places.Elevator,
                _Doors = doors,
            }
        );
        PlaceHall(gate, doors);

        EntryScreen = GateScreens.PlaceEntryScreen(Name, Locator("entry_screen_place"), Places.Gate);
        (EntryScreen._Listeners.OnScanSuccess, EntryScreen._Listeners.OnScanFail) = (LevelChosen, OwnChannel("Denied"));
        GateScreens.AddNotice(EntryScreen, "Gate_Closed", OwnChannel("Closed"));
        ProgressScreen = GateScreens.PlaceProgressScreen(Name, Locator("progress_screen_place"), Places.Gate, level, Overtime);
    }

    ElevatorDoors PlaceDoors(Transform gate)
    {
        var holder = Place($"{Name}_Doors", gate);
        var doors = new ElevatorDoors
        {
            _LeftDoor = PutOnRail("entry_left", yaw: 180),
            _RightDoor = PutOnRail("entry_right", yaw: 0),
            _Center = gate,
            _moveDistance = DOOR_TRAVEL,
            _openTime = DOOR_TRAVEL,
            _closeTime = DOOR_TRAVEL,
            _openEaseType = Ease.InOutSine,
            _closeEaseType = Ease.InOutSine,
            _startState = ElevatorDoors.StartState.Closed,
        };
        holder.Add(doors);
        // The sound is for doors that still have some way to go. At an open amount of 0.5 it
        // plays, but if a level is chosen while they stand fully open, at 1, nothing is heard.
        ChannelRelay
            .On(_entry.OnLevelChosenUpdated)
            .Is(true)
            .Where(_ => doors.CurrentOpenAmount < 1)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Gate_Doors_Open", gate));
        // The mirror case: a gate that is already shut, at 0, stays silent.
        ChannelRelay
            .On(_entry.OnLevelChosenUpdated)
            .Is(false)
            .Where(_ => doors.CurrentOpenAmount > 0)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Gate_Doors_Close", gate));
        return doors;

        // Each door slides along its parent's right axis.
        Transform PutOnRail(string name, float yaw)
        {
            var (door, rail) = (Locator(name), Place($"Rail of {name}", gate).Transform);
            // Half a turn points the left rail's right axis the opposite way, so the same positive
            // travel parts the two doors.
            rail.LocalRotation = Rotations.Euler(0, yaw, 0);
            door.SetParent(rail);
            door.Object.Add(new Body { IsKinematic = true });
            door.Object.Add(new TeleportLandmark(Places.Gate));
            return door;
        }
    }

    void PlaceHall(Transform gate, ElevatorDoors doors)
    {
        var model = Model.Load("gallery/entry_hall");
        var hall = model.Place($"hall_{Name}", gate);
        FurnishHall(hall);
        // The renderers are gathered after furnishing, so that the cabin is among them, and before
        // the doorway is placed, which is thereby left out. Moving either step changes what the
        // applicator handles.
        doors.Object.Add(
            new ElevatorStencilMaterialApplicator
            {
                _Renderers = hall.GetAllInChildren<Renderer>(),
                _PointToEnableStencilData = Places.Gate,
            }
        );
        model.Place("doorway", hall.Transform);

        // Behind shut doors it needn't be drawn.
        hall.ActiveSelf = false;
        // Anything above 0 shows the hall, so it is there from the first gap until the doors have
        // closed completely. Its hidden start matches the doors' closed start state.
        doors.OnMove.Subscribe(openAmount => hall.ActiveSelf = openAmount > 0);
    }

    /// <summary>Puts the place at which the level begins behind the gate: an elevator's cabin, unless a floor has another.</summary>
    protected virtual void FurnishHall(SceneObject hall)
    {
        // A floor that keeps this default needs two nodes in the hall's model: hall_ followed by
        // its name and, within that, cabin_ followed by its name.
        var place = hall.Part($"cabin_{Name}").Transform;
        Model.Load("common/elevator").Place("elevator", place);
        var lamp = new Light
        {
            Color = Color.Hex("#FFE2B0"),
            Intensity = 1.6f,
            Range = 4,
        };
        Place("Light before the cabin", place, lamp).Transform.LocalPosition = new Vector3(0, 2.3f, 2.4f);
        // Takes the entry from ENTRY_DEPTH behind the gate to the cabin. Only the position
        // changes. An override that puts the beginning of the level elsewhere has to move the
        // entry itself.
        _entry.Transform.Position = place.Position;
    }
}
