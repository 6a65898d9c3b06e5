using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>
/// Builds the elevator cabin of a level, with its doors, light, display and controls, and a button for each of the level's floors.
/// </summary>
/// <param name="floors">
/// Already built, and numbered without gaps, from 0 to 4 at most. The cabin starts where the player does, else at the first.
/// </param>
/// <param name="model">The cabin's model, with the nodes of common/elevator.</param>
/// <param name="placeFittings">Places the level's own controls. It is given the cabin's model, with the floor buttons in place.</param>
internal sealed partial class CabinBuilder(
    IReadOnlyList<FloorBuilder> floors,
    string model,
    bool hasLobbyButton,
    IReadOnlyList<CabinTalk> talks,
    Action<SceneObject> placeFittings
) : SceneBuilder
{
    const int BUTTON_COUNT = 5,
        PLUG_COUNT = 4;

    [SoundName]
    const string HUM = "Elevator_Hum_Loop";

    // The doorway lies between the cabin doors and the landing doors.
    static readonly Vector3 _doorwayCentre = new(0, 1.25f, 1.3f),
        _doorwaySize = new(1.6f, 2.5f, 0.6f);

    SceneObject _cabin = null!,
        _model = null!;

    /// <inheritdoc cref="ElevatorLevel.DrawsShaft"/>
    public bool DrawsShaft { get; init; }

    static ElevatorData Data => Asset(nameof(Elevator), static name => new ElevatorData
        {
            Name = name,
            _audioProfile =
            {
                doorLoopGroup = "Elevator_Doors_Loop",
                doorOpenGroup = "Elevator_Doors_Latch",
                movementStartGroup = "Elevator_Depart",
                readoutDepartGroup = "Elevator_Leave",
                readoutArriveGroup = "Elevator_Arrive",
                readoutFloorChangeGroup = "Elevator_Floor",
                music = Asset("Music_Elevator", static name => new VXMusicTrackData { Name = name }),
            },
            _soundGroupData = new()
            {
                _soundGroups = ["Music_Elevator", "Elevator_Doors_Loop", "Elevator_Doors_Latch", "Elevator_Depart", "Elevator_Arrive"],
            },
        });

    public override void Build()
    {
        var startingFloor = floors.FirstOrDefault(static floor => floor.HasTeleportPoint(DirectStart.StartingPointName)) ?? floors[0];
        _cabin = Place("Elevator", new Body { IsKinematic = true });
        _cabin.Transform.SetPose(startingFloor.ElevatorAnchor.Position, startingFloor.ElevatorAnchor.Rotation);
        _model = Model.Load(model).Place(_cabin.Transform);
        // From outside, the open doors show a strip of it.
        _model.Part("elevator").Get<MeshRenderer>()!.MinApparentDetail = 0.009f;
        BuildEach(() => SignLettering.Write(_model, model, "Cabin"));
        var elevator = _cabin.Add(
            new Elevator
            {
                _Data = Data,
                _TeleportPoint = PlaceTeleportPoint(),
                _StartingFloor = startingFloor.Data,
                // The bounds reach into walls and floor, since resting items sink in slightly.
                _InteriorBounds = Bounds.FromCentre(new Vector3(0, 1.4f, 0), new Vector3(3, 3.2f, 3)),
                _Doors = PlaceDoors(),
                _FloorReadout = PlaceReadout(),
            }
        );
        _cabin.Add(new ElevatorAudio());
        _cabin.Add(new ElevatorMovementLight { _Elevator = elevator, _Renderer = _model.Part("passing_light").Get<Renderer>()! });
        BuildEach(PlaceButtons, PlaceOperator, () => placeFittings(_model), PlaceLogos, PlaceJoltAndHum, PlaceLighting);
    }

    Transform Locator(string name) => _model.Part(name).Transform;

    /// <summary>The point is no child of the model, which jolts during a ride.</summary>
    VXTeleportPoint PlaceTeleportPoint()
    {
        var standingPosition = Locator("player_place").LocalPosition;
        var point = new VXTeleportPoint
        {
            _Data = FloorBuilder.CabinPoint,
            _setAsPlayerParent = true,
            // Seeing the doorway is enough to go in.
            _TriggerBounds = Bounds.FromCentre(_doorwayCentre - standingPosition, _doorwaySize),
        };
        FloorBuilder.CabinPoint._footstepSubstance = FootstepSubstance.Metal;
        Place(
            FloorBuilder.CabinPoint.Name,
            _cabin.Transform,
            new Outlook { Pitch = -1, IsWayOut = true },
            new RetrievalPointFinder(),
            point
        ).Transform.LocalPosition = standingPosition;
        return point;
    }

    ElevatorDoors PlaceDoors()
    {
        var doorway = Place("Doorway", _model.Transform);
        doorway.Transform.LocalPosition = _doorwayCentre;
        doorway.Add(new DoorwayClearer());
        return doorway.Add(
            new ElevatorDoors
            {
                _LeftDoor = PlaceDoor("door_left", yaw: 180),
                _RightDoor = PlaceDoor("door_right", yaw: 0),
                _Center = doorway.Transform,
                _DoorwaySize = _doorwaySize,
                // Neither what is in the player's pack nor the range of a flame or a sensor is in the doors' way.
                _RaycastSettings = new() { _LayerMask = ~Layers.Mask(GameLayers.ITEM_IN_INVENTORY), _QueryTriggers = TriggerMode.Ignore },
                _moveDistance = 0.8f,
                _startState = ElevatorDoors.StartState.Closed,
            }
        );
    }

    /// <summary>Each door slides along its parent's right axis, so each gets a rail turned the right way.</summary>
    Transform PlaceDoor(string name, float yaw)
    {
        var rail = Place($"Rail of {name}", _model.Transform).Transform;
        rail.LocalRotation = Rotations.Euler(0, yaw, 0);
        Locator(name).SetParent(rail);
        return Locator(name);
    }

    FloorReadoutBase PlaceReadout()
    {
        var board = _model.Part("readout_text");
        board.Add(new FloorDisplay { Size = new Vector2(0.9f, 0.2f), ShowsFloorName = true });
        var place = Place("Floor number", board.Transform);
        place.Transform.LocalPosition = new Vector3(0.16f, 0, 0);
        if (DrawsShaft)
            return board.Add(DrawShaft(place));

        var number = place.Add(
            new Text
            {
                Size = 0.19f,
                TextColor = Palette.Amber,
                Shading = Shading.FLAT,
            }
        );
        return board.Add(new DigitalFloorReadout { _TextMesh = number });
    }

    /// <summary>Draws the shaft as a slot, with a dot for each floor and a marker for the cabin.</summary>
    DigitalAnimatedFloorReadout DrawShaft(SceneObject place)
    {
        const float UNIT = 0.001f,
            HEIGHT = 180,
            WIDTH = 48;
        place.Add(new Canvas { Size = new Vector2(WIDTH, HEIGHT) });
        place.Transform.LocalScale = new Vector3(UNIT);
        Add(
            "Shaft",
            new Image
            {
                Size = new Vector2(WIDTH, HEIGHT),
                Color = Color.Hex("#4A4668"),
                Radius = Image.PILL,
            }
        );

        var storey = (HEIGHT - WIDTH) / Math.Max(1, floors.Count - 1);
        float[] heights = [.. floors.Select((_, index) => WIDTH / 2 - HEIGHT / 2 + index * storey)];
        foreach (var height in heights)
            Add(
                "Floor",
                new Image
                {
                    Sprite = Sprite.DISC,
                    Size = new Vector2(12),
                    Color = Palette.Cream,
                    Position = new Vector2(0, height),
                }
            );

        return new()
        {
            _positions = heights,
            _readoutSprite = Add(
                "Cabin",
                new Image
                {
                    Size = new Vector2(36),
                    Color = Palette.Amber,
                    Radius = 10,
                }
            ),
        };

        Image Add(string name, Image image) => Place(name, place.Transform, image).Get<Image>()!;
    }

    /// <summary>
    /// Where the level has no floor, a brass plug takes the button's place, and the name plate is missing. A single floor needs no button.
    /// </summary>
    void PlaceButtons()
    {
        var controls = Model.Load("common/controls");
        for (var number = 0; number < BUTTON_COUNT; number++)
        {
            var floor = floors.Count > 1 ? floors.FirstOrDefault(floor => floor.Data.FloorNumber == number)?.Data : null;
            if (floor is null)
            {
                controls.Place("plug", Locator($"floor_button_{number}"));
                continue;
            }

            Controls.Place("button_floor", Locator($"floor_button_{number}"), press => MakeButton(floor, press));
            controls.Place("name_plate", Locator($"floor_name_{number}"));
            LocalisedText.Place(Locator($"floor_name_{number}"), $"Floor_{floor.Name}", Palette.Ink, size: 0.046f, maxWidth: 0.215f);
        }

        for (var i = 0; i < PLUG_COUNT; i++)
            controls.Place("plug", Locator($"plug_{i}"));

        LocalisedText.Place(Locator("plugs_text"), "Cabin_NoFloorYet", Palette.Cream, size: 0.04f, maxWidth: 0.3f);
    }

    static ElevatorButton MakeButton(FloorData floor, PushButton.MoveParams press)
    {
        var cap = press.MovableParent!;
        var ring = cap.Parent!.Object.Part("button_floor_ring").Get<Renderer>()!;
        ring.Color = Color.Hex("#6E6660");
        var number = new Text
        {
            Size = 0.05f,
            TextColor = Palette.Cream,
            Shading = Shading.FLAT,
        };
        return new ElevatorButton
        {
            _FloorData = floor,
            _ButtonMoveParams = press,
            _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Small,
            _LitColor = Palette.Amber,
            _NumberLabel = cap.Object.Part("button_floor_text").Add(number),
            _ButtonRenderer = ring,
        };
    }

    void PlaceLogos()
    {
        const float UNIT = 0.01f; // metres
        var (screenSize, iconSize) = (new Vector2(46, 32), new Vector2(15, 15));

        Place(
            "Logo",
            Locator("logo_place"),
            new Text
            {
                Content = "HAVREL",
                Size = 0.13f,
                TextColor = Palette.Ink,
                Shading = Shading.FLAT,
            }
        );
        var screen = Place("Screen saver", Locator("logo_screen"), new Canvas { Size = screenSize });
        screen.Transform.LocalScale = new Vector3(UNIT);
        var icon = new Image
        {
            Sprite = Sprite.FromPath("Half sun", "M14 56A36 36 0 0 1 86 56Z"),
            Size = iconSize,
            Color = Palette.Amber,
        };
        var name = new Label
        {
            Content = "HAVREL",
            FontSize = 4,
            Align = TextAlign.Center,
            Color = Palette.Cream,
            Size = iconSize,
            Position = new Vector2(0, -3.6f),
        };
        Place("Name", Place("Icon", screen.Transform, icon).Transform, name);
        screen.Add(
            new BouncingElevatorLogo
            {
                _icon = icon,
                _bounds = (screenSize - new Vector2(17, 12)) / 2,
                _speed = 5,
            }
        );
    }

    /// <summary>The cabin jolts as it starts and stops, and hums in between.</summary>
    void PlaceJoltAndHum()
    {
        Voice? hum = null;
        var jolt = _model.Add(
            new PunchTriggeredObject
            {
                _punchAmount = new(0, -0.012f, 0),
                _duration = 0.7f,
                _vibrato = 5,
                _elasticity = 0.6f,
                _canBeInterrupted = true,
            }
        );
        ChannelRelay
            .On(Elevator.OnDeparted)
            .Call(() =>
            {
                jolt.PlayForward();
                hum ??= VXAudioManager.PlaySound3DFollowTransform(HUM, _model.Transform);
            });
        ChannelRelay
            .On(Elevator.OnArrived)
            .Where(_ => hum is not null)
            .Call(() =>
            {
                jolt.PlayForward();
                hum!.FadeOut();
                hum = null;
            });
    }

    void PlaceLighting()
    {
        // At night only the lamps are on.
        var (lamps, sky, equator, ground) = Shifts.IsOvertime
            ? ("#FFC98A", "#D8A498", "#BC8A84", "#64486C")
            : ("#FFE6C0", "#F4E6CF", "#EAD6C2", "#B8948A");
        var key = new Light
        {
            IsDirectional = true,
            Color = Color.Hex(lamps),
            Intensity = 0.68f,
        };
        // The CEO's cabin, which runs only by day, has none.
        _model.Find("lamplight")?.ActiveSelf = Shifts.IsOvertime;
        Place("Key light", _cabin.Transform, key).Transform.LocalRotation = Rotations.Euler(50, 15, 0);
        _cabin.Add(
            new ElevatorLighting
            {
                _DirectionalLight = key,
                _AmbientSky = Color.Hex(sky),
                _AmbientEquator = Color.Hex(equator),
                _AmbientGround = Color.Hex(ground),
                _elevatorLightingBlendDistance = 0.3f,
            }
        );
    }

    /// <summary>
    /// Lets the cabin's light fall on the cabin and on all items of the level. The player's gloves take it by themselves. Call it once the
    /// level is complete.
    /// </summary>
    public void EnableCabinLighting()
    {
        SceneObject[] lit = [_cabin, .. Scenes.FindAll<Item>(includeInactive: true).Select(static item => item.Object)];
        var renderers = lit.SelectMany(static obj => obj.GetAllInChildren<Renderer>(includeInactive: true))
            .Where(static renderer => renderer is MeshRenderer or SkinnedRenderer);
        foreach (var renderer in renderers)
            renderer.EnableFeature(Surface.CABIN);
    }
}
