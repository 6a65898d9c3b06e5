/*
 * Sets up the projector in the desk, the screen that rolls down before the window, and the glass
 * behind it. PlaceProjector hangs the screen's housing on any visit and goes on to the rest only
 * in the ending: hatch and platform, button, projector with its sockets and drum, screen, window.
 * The finished pieces talk over channels: the button raises ProjectorButtonPushed, which desk and
 * projector hear, and the desk raises ProjectorPlatformMove, which screen and window hear.
 * Projector, screen and window read the same slides. The desk's model must be in _desk beforehand,
 * since its parts are looked up by name.
 */
using Vorlix;
using Vorlix.InteractionSystem;
using static MovementData;
using static NamedAssets;

// The desk with the projector in it, the screen before the window, and the glass behind it.
internal sealed partial class CEOOffice
{
    const string PROJECTOR = "ceo-office/projector";
    const float PLATFORM_TRAVEL = 0.42f, SCREEN_TRAVEL = 3.67f;                 // metres
    const float BURN_HOLE_SPACING = 0.55f;                                      // metres
    const float LID_ANGLE = 105;                                                // degrees
    const float HATCH_TIME = 0.9f, PLATFORM_TIME = 1.1f, SCREEN_TIME = 2.2f;    // seconds

    static readonly int _holeSpacing = ShaderProperty.Id("_HoleSpacing");

    [SoundName] const string PROJECTOR_HUM = "Office_Projector_Loop";

    /// <summary>The projector shows them, and Perk knows them by heart.</summary>
    CEOOfficeProjectorSlidesData Slides => field ??= OfficeSlides.Load();

    void PlaceProjector()
    {
        // Hung before the check, because both kinds of visit show it rolled up. The housing is
        // kept so that PlaceScreen can later give it its behaviour.
        var housing = PlaceScreenHousing();
        if (!OfficeVisits.IsEnding)
        {
            // On the visit with the key, only the desk's hatch and the rolled-up screen are there.
            _desk.Part("projector_button").ActiveSelf = false;
            return;
        }

        PlaceDeskMechanics();
        PlaceProjectorButton();
        // Slides loads at the first read and is kept, so the three calls that follow pass on one
        // and the same object.
        PlaceProjectorOnPlatform(Slides);
        PlaceScreen(housing, Slides);
        PlaceWindow(Slides);
    }

    // ---- the desk

    /// <summary>The hatch opens ahead of the platform, and shuts over it.</summary>
    void PlaceDeskMechanics()
    {
        // Opening, the flaps start at once and take 0.9 s, while the platform waits 0.45 s and is
        // up after 1.55 s. Closing, the platform sinks at once in 1.1 s, the flaps wait just as
        // long and are shut after 2 s. The delays are derived from the other part's time, so
        // change the constants and not the delays.
        var platform = _desk.Part("platform").Add(new SliderTriggeredObject
        {
            _Movement = Along(MovementAxis.Y, PLATFORM_TRAVEL),
            _forwardDelay = HATCH_TIME / 2,
            _ForwardMoveSettings = { _moveTime = PLATFORM_TIME, _easeType = Ease.InOutSine, _triggerSound = "Office_Desk_Open" },
            _ReverseMoveSettings = { _moveTime = PLATFORM_TIME, _easeType = Ease.InOutSine, _triggerSound = "Office_Desk_Close" },
        });
        // The slider moves the platform. A body that weren't kinematic would also fall and be
        // pushed about by what touches it.
        platform.Object.Add(new Body { IsKinematic = true });
        // The controller plays both flaps and the platform as one group, and each keeps its own
        // delay. The desk itself is told of the button, of the player's coming and going and of
        // the projector's hiding by channel.
        _desk.Add(new CEODesk
        {
            _TriggeredController = Place("Projector's way up", _desk.Transform).Add(new TriggeredObjectController { _TriggeredObjects = [PlaceFlap("hatch_left", MovementAxis.NegZ), PlaceFlap("hatch_right", MovementAxis.Z), platform] }),
            _ProjectorPlatform = platform,
            _ProjectorID = OfficeIds.Projector,
            _Delegates = { OnProjectorPlatformMove = OfficeChannels.ProjectorPlatformMove },
            _Listeners = { OnProjectorButtonPushed = OfficeChannels.ProjectorButtonPushed, OnPlayerAtDeskUpdated = OfficeChannels.AtDesk, OnHideProjector = OfficeChannels.HideProjector },
        });
        // What falls down here couldn't be reached.
        Place("Behind the desk", Root, new VXInvalidSettleVolume { _size = new Vector3(9.8f, 3, 2.8f) }).Transform.LocalPosition = new Vector3(0, 0, 9);
        // A child of the platform, so that the volume travels up and down with it.
        Place("In the desk", platform.Transform, new VXInvalidSettleVolume { _size = new Vector3(0.5f, 0.43f, 0.44f) });

        // The two flaps get opposite axes, so that the same angle swings them apart. The delay is
        // on the way back alone, where they have to wait until the platform has sunk between them.
        RotatorTriggeredObject PlaceFlap(string name, MovementAxis axis)
        {
            var flap = _desk.Part(name);
            flap.Add(new Body { IsKinematic = true });
            return flap.Add(new RotatorTriggeredObject
            {
                _Movement = Along(axis, LID_ANGLE),
                _reverseDelay = PLATFORM_TIME,
                _ForwardMoveSettings = { _moveTime = HATCH_TIME, _easeType = Ease.InOutSine },
                _ReverseMoveSettings = { _moveTime = HATCH_TIME, _easeType = Ease.InOutSine },
            });
        }
    }

    void PlaceProjectorButton()
    {
        var housing = _desk.Part("projector_button");
        LocalisedText.Place(housing.Part("projector_button_text").Transform, "Office_Desk_Projector", Palette.Cream, size: 0.04f, maxWidth: 0.28f);
        var button = PlacePushButton(housing.Part("projector_button_cap"), sinksBy: 0.01f, OfficeChannels.ProjectorButtonPushed, reach: 0.1f);
        // Sits on an object of its own beside the housing, so that it stays active even when the
        // housing is switched off.
        Place("Projector's button", _desk.Transform, new CEOOfficeProjectorButton
        {
            _ButtonObject = housing,
            _Button = button,
            _Listeners =
            {
                OnEnableButton = OfficeChannels.EnableProjectorButton,
                OnDisableButton = OfficeChannels.DisableProjectorButton,
                LockButtonForEnding = OfficeChannels.LockProjector,
            },
        }).Get<CEOOfficeProjectorButton>()!.Saved("Office_ProjectorButton");
    }

    /// <summary>Makes a button of a model's own cap.</summary>
    /// <param name="sinksBy">Metres.</param>
    /// <param name="reach">Metres from the cap within which a hand pushes it.</param>
    static PushButtonAdvanced PlacePushButton(SceneObject cap, float sinksBy, BasicEventData? pushed, float reach)
    {
        // The button moves the cap by its transform, and physics must not move it as well.
        cap.Add(new Body { IsKinematic = true });
        cap.SetLayer(GameLayers.INTERACTABLE);
        // The cap sinks along its own y axis: with sinksBy at 0.01 it goes 1 cm down in 0.1 s. If
        // pushed is null, no channel is raised, and whoever needs the press must be given the
        // returned button, as the drum's cartridge is.
        return cap.Add(new PushButtonAdvanced
        {
            _buttonBehavior = new()
            {
                Name = cap.Name,
                _movement = { localMoveAmount = new Vector3(0, -sinksBy, 0), moveTime = 0.1f, easeType = Ease.OutQuad },
                _sounds = { activate = "Button_Press_Large" },
            },
            _distanceToActivate = reach,
            _EventDelegates = { OnActivate = pushed },
        });
    }

    // ---- the projector

    void PlaceProjectorOnPlatform(CEOOfficeProjectorSlidesData slides)
    {
        var model = Model.Load(PROJECTOR).Place("projector", _desk.Part("projector_place").Transform);
        // Desk, screen and window know the projector only by this ID, so it must be the one they
        // are given.
        model.Add(new VXInstanceID { _Data = OfficeIds.Projector });
        var drumSocket = PlaceProjectorSocket(model, "drum", OfficeItems.ProjectorDrum, radius: 0.12f);
        // The ghost is a second copy of the drum in the socket itself. It shows what belongs there
        // and gives way to the real one.
        AttachRing.ShowWhileEmpty(Model.Load(PROJECTOR).Place("drum_ghost", drumSocket.Transform), drumSocket);

        // The model numbers its battery places from 1, and PlaceProjectorSocket takes 0 to mean a
        // single place without a number, hence i + 1.
        var sockets = new ItemAttachPoint[2];
        for (var i = 0; i < sockets.Length; i++)
        {
            sockets[i] = PlaceProjectorSocket(model, "battery", OfficeItems.ProjectorBattery, radius: 0.08f, number: i + 1);
            AttachRing.ShowWhileEmpty(Model.Load(OFFICE_THINGS).Place("battery_ghost", sockets[i].Transform), sockets[i]);
        }

        // Comes after the sockets, which it is handed here. It hears the same button channel as
        // the desk, so one push reaches both.
        var projector = model.Add(new CEOOfficeProjector
        {
            _CartridgeData = OfficeItems.Drum,
            _CartridgeAttachPoint = drumSocket,
            _BatteryAttachPoints = sockets,
            _SlidesData = slides,
            _Listeners =
            {
                OnProjectorButtonPushed = OfficeChannels.ProjectorButtonPushed,
                OnPlayerAtDeskUpdated = OfficeChannels.AtDesk,
                OnEndingScenarioComplete = OfficeChannels.EndingScenarioComplete,
                LockDownForEnding = OfficeChannels.LockProjector,
            },
        });

        var beam = model.Part("beam");
        var hum = Place("Hum", model.Transform, new NearbyLoop { _sound = PROJECTOR_HUM, _points = [PointData(DESK)] });
        // Both are set from the same value in one go, so light and sound can't disagree after an
        // update.
        ChannelRelay.On(projector.OnPowerUpdated).Call(isPowered => beam.ActiveSelf = hum.ActiveSelf = isPowered);
        // Needs the finished socket, in which the drum is to start.
        PlaceDrum(drumSocket.Transform);
        // An item put into either battery socket or the drum's asks for a save. The events are
        // there because PlaceProjectorSocket gives each socket its channel.
        Place("Projector's saving", Root, new BasicEventSaveRequester { _Events = [.. sockets.Append(drumSocket).Select(static socket => socket._Delegates.OnItemAttached!)] });
    }

    /// <param name="thing">Begins the names of the model's place and of its ring.</param>
    /// <param name="number">If there are several.</param>
    static ItemAttachPoint PlaceProjectorSocket(SceneObject projector, string thing, AttachPointData kind, float radius, int number = 0)
    {
        // A battery with number 2 gives "_2", and so the parts battery_place_2 and battery_ring_2.
        // The drum with number 0 gives nothing, and so drum_place and drum_ring.
        var suffix = number > 0 ? $"_{number}" : "";
        // Also the stem of the channel's name. Without the suffix the two battery sockets, being
        // of one kind, would share both id and channel.
        var id = $"Office_{kind.Name}{suffix}";
        var point = AttachRing.Place(projector.Part($"{thing}_place{suffix}").Transform, kind, id, projector.Part($"{thing}_ring{suffix}").Transform, radius, height: 0.05f, number);
        point._Delegates.OnItemAttached = Channel($"{id}Filled");
        return point;
    }

    /// <summary>
    /// Makes the drum from a loose item that begins in the socket, then adds a button, a lid and
    /// popcorn pieces and hands them to the cartridge, whose state decides what they do.
    /// </summary>
    static void PlaceDrum(Transform socket)
    {
        var drum = LooseItems.Place(PROJECTOR, "drum", socket, mass: 0.4f, kind: OfficeItems.Drum.Name);
        // Turned half round about y to sit properly in the socket, which is also where it starts.
        drum.Fits(new AttachSettings { _AttachPoint = OfficeItems.ProjectorDrum, _TransformData = new() { _rotation = new Vector3(0, 180, 0) } })._OptionalStartingAttachPoint = new(OfficeItems.ProjectorDrum);
        // Not the popcorn, which may not be there yet.
        drum.Object.Add(new VXHighlightInteractiveObject { _MeshFilters = [drum.Object.Get<MeshRenderer>()!, drum.Object.Part("lid").Get<MeshRenderer>()!] });

        var cap = drum.Object.Part("button_cap");
        // Renamed before the button is made, because PlacePushButton names the button's behaviour
        // after the cap.
        cap.Name = "drum_button";
        var button = PlacePushButton(cap, sinksBy: 0.006f, pushed: null, reach: 0.05f);
        // The button is part of something that is carried about, so the item has to know of it.
        drum.Mount(button);

        // The model's pieces are popcorn_1 to popcorn_8. Their number is also the drum's fill size
        // below, so a full drum is 8 and the two can't drift apart.
        var pieces = Enumerable.Range(1, 8).Select(i => drum.Object.Part($"popcorn_{i}").Get<MeshRenderer>()!).ToArray();
        var cartridge = drum.Object.Add(new CEOProjectorCartridge
        {
            _Button = button,
            _Door = drum.Object.Part("lid").Add(new RotatorTriggeredObject
            {
                _Movement = Along(MovementAxis.X, LID_ANGLE),
                _ForwardMoveSettings = { _moveTime = 0.35f, _easeType = Ease.OutBack },
                _ReverseMoveSettings = { _moveTime = 0.25f, _easeType = Ease.InQuad },
            }),
            _AttachableItem = drum.AttachableItem!,
            _FillableProp = drum.Object.Add(new FillableProperty { _totalFillSize = pieces.Length, _startActive = false }),
            _PopcornPieces = pieces,
        });
        // Asks the cartridge anew each time, so the answer follows the lid.
        drum.Object.Add(new Usable(UseVerb.Open) { Part = button.Transform, IsOpen = () => cartridge.IsOpen });
        // Saves where the drum is attached as well as the cartridge's state, because either can
        // change without the other. It comes last, as it needs the finished cartridge.
        SaveObject.Persist(drum.Object, "Office_Drum", new SavableAttachable(), new SavableStateMachine { _StateMachine = cartridge });
    }

    // ---- the picture

    SceneObject PlaceScreenHousing()
    {
        var housing = Model.Load(PROJECTOR).Place("screen_housing", Locator("screen_place"));
        // The screen is modelled let down.
        housing.Part("screen").Transform.LocalPosition += SCREEN_TRAVEL * Vector3.UnitY;
        return housing;
    }

    /// <summary>
    /// Gives the housing its behaviour. The roll hangs SCREEN_TRAVEL above its modelled place, and
    /// the slider's way forward is the same 3.67 m down, so it ends just where it was modelled.
    /// </summary>
    void PlaceScreen(SceneObject housing, CEOOfficeProjectorSlidesData slides)
    {
        var roll = housing.Part("screen");
        var warning = LocalisedText.Place(roll.Part("hem_text").Transform, "Office_Screen_Hem", Palette.Cream, size: 0.11f, maxWidth: 2.3f);
        roll.Add(new Body { IsKinematic = true });
        // Set for each renderer and not in the material, which other things may share.
        foreach (var part in roll.GetAllInChildren<MeshRenderer>())
            part.SetInstancedProperty(_holeSpacing, BURN_HOLE_SPACING);

        // The platform's movement is what lets the screen down and rolls it up. The lists of
        // renderers and colliders to burn are made here, so anything hung on the roll later is not
        // in them.
        var screen = housing.Add(new CEOOfficeProjectorScreen
        {
            _ProjectorID = OfficeIds.Projector,
            _Mover = roll.Add(new SliderTriggeredObject
            {
                _Movement = Along(MovementAxis.NegY, SCREEN_TRAVEL),
                _ForwardMoveSettings = { _moveTime = SCREEN_TIME, _easeType = Ease.InOutSine, _triggerSound = "Office_Screen_Roll" },
                _ReverseMoveSettings = { _moveTime = SCREEN_TIME, _easeType = Ease.InOutSine, _triggerSound = "Office_Screen_Roll" },
            }),
            _Slides = slides,
            _BurnableProp = roll.Add(new BurnableProperty()),
            _burnSettings = new() { burnSpeed = 0.4f, burnEase = Ease.Linear, burnableMat = OfficeSlides.BurningCloth() },
            _BurnableRenderers = [.. roll.GetAllInChildren<MeshRenderer>()],
            _BurnableColliders = [.. roll.GetAllInChildren<Collider>()],
            _Listeners = { OnProjectorMovementUpdated = OfficeChannels.ProjectorPlatformMove },
        }).Saved(OfficeIds.ProjectorScreen.Name);
        // The words on the hem are an object of their own and are switched off separately, a
        // moment after the screen reports that it has burned.
        ChannelRelay.On(screen.OnStateUpdated).Is((int)CEOOfficeProjectorScreen.State.Burned).After(1).Call(() => warning.Object.ActiveSelf = false);
    }

    void PlaceWindow(CEOOfficeProjectorSlidesData slides)
    {
        const float WINDOW_SIZE = 4.6f;         // metres
        var glass = Locator("window_glass");
        // Just before the slide, which would cover whoever is pressed flat behind it. Farther in, they would come through the wall beside the window.
        var outside = Mark("Outside of the window", glass.Position - 0.004f * Vector3.UnitZ);
        // Lets others find the window by ID, just as the window finds the projector and the
        // screen.
        glass.Object.Add(new VXInstanceID { _Data = OfficeIds.Window });
        // The desk stands before the window, and is the place from which to deal with whoever is outside.
        glass.Object.Add(new TeleportLandmark(PointData(DESK)));
        // Covers the whole pane, 4.6 m each way and 2 cm thick, and sounds like glass when struck.
        // WINDOW_SIZE has to agree with the model.
        glass.Object.Add(new BoxCollider { Size = new Vector3(WINDOW_SIZE, WINDOW_SIZE, 0.02f), Surface = "Glass" });
        // Hears the platform's movement like the screen, and needs the screen's ID as well, since
        // the screen hangs before the glass. The landing is turned by 180 degrees and lies 2.1 m
        // up.
        glass.Object.Add(new CEOOfficeWindow
        {
            _WindowRenderer = glass.Object.Get<MeshRenderer>()!,
            _ProjectorID = OfficeIds.Projector,
            _ProjectorScreenID = OfficeIds.ProjectorScreen,
            _Slides = slides,
            _OutterWindowLocation = outside,
            _ZedAveveJumpDestination = Mark("Perk's landing", new Vector3(0, 2.1f, 10.5f), yaw: 180),
            _Listeners = { OnProjectorMovementUpdated = OfficeChannels.ProjectorPlatformMove },
        });
    }
}
