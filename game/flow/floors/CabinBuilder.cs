/*
 * Assembles the cabin around one loaded model, whose named parts mark where the display, light,
 * doors, buttons, operator and crank go. Build picks the starting floor, sets the cabin at that
 * floor's anchor, and creates the readout before the buttons, since each button's label is added
 * to it. The floors must be built first, because their displays, data and anchors are read here.
 * The lever, the lobby button and the operator don't know each other: they are joined only by two
 * channels made in PlaceOperator. The crank works apart from these, through ElevatorWinch.
 */
using Vorlix.Audio;
using Vorlix.Locomotion;
using static NamedAssets;
using static Vorlix.Audio.VXPhysicsSFXManager;
using static Script;

/// <summary>Builds the elevator cabin of a level, with its doors, display and controls, and a button for each of the level's floors.</summary>
/// <param name="floors">Already built, and numbered without gaps. The cabin starts where the player does, else at the first.</param>
internal sealed class CabinBuilder(IReadOnlyList<FloorBuilder> floors, bool hasLobbyButton) : SceneBuilder
{
    /// <summary>
    /// Inclusive, so the model needs the parts floor_button_0 to floor_button_8. A floor with a
    /// higher number would get no button.
    /// </summary>
    const int HIGHEST_FLOOR = 8;

    static readonly Color _amber = Color.Hex("#FFC247"), _cream = Color.Hex("#F6EAD2");

    // The doorway lies between the cabin doors and the landing doors.
    static readonly Vector3 _doorwayCentre = new(0, 1.25f, 1.3f), _doorwaySize = new(1.6f, 2.5f, 0.6f);

    /// <summary>
    /// Shares its name with the Elevator type. In Build, "new Elevator" means the type, while
    /// "_Data = Elevator" reads this property.
    /// </summary>
    static ElevatorData Elevator => Asset(new ElevatorData
    {
        Name = nameof(Elevator),
        _audioProfile =
        {
            doorLoopGroup = "Elevator_Doors_Loop",
            doorOpenGroup = "Elevator_Doors_Latch",
            movementStartGroup = "Elevator_Depart",
            readoutDepartGroup = "Elevator_Leave",
            readoutArriveGroup = "Elevator_Arrive",
            readoutFloorChangeGroup = "Elevator_Floor",
            music = Asset(new VXMusicTrackData { Name = "Music_Elevator" }),
        },
        _soundGroupData = new() { _soundGroups = ["Music_Elevator", "Elevator_Doors_Loop", "Elevator_Doors_Latch", "Elevator_Depart", "Elevator_Arrive"] },
    });

    public override void Build()
    {
        // The list must not be empty: if no floor holds the player's starting point, the first one
        // is taken by index.
        var startingFloor = floors.FirstOrDefault(static floor => floor.HasTeleportPoint(DirectStart.StartingPointName)) ?? floors[0];
        // Kinematic, so the cabin goes where code puts it and is not pushed by forces or gravity.
        var cabin = Place("Elevator", new Body { IsKinematic = true });
        cabin.Transform.SetPose(startingFloor.ElevatorAnchor.Position, startingFloor.ElevatorAnchor.Rotation);
        var model = Model.Load("common/elevator").Place(cabin.Transform);
        var display = Locator("readout_text").Object.Add(new FloorDisplay { Size = new Vector2(0.9f, 0.2f), ShowsFloorName = true });
        // The teleport point is not parented to the model, which shakes during a ride.
        FloorBuilder.CabinPoint._footstepSubstance = FootstepSubstance.Carpet;
        // Measured in the model but reused under the cabin, so it fits only while the two share an
        // origin. The trigger bounds are relative to the teleport point, hence the subtraction:
        // with a standing position of (0, 0, 0.3), the doorway's centre becomes (0, 1.25, 1).
        var standingPosition = Locator("player_place").LocalPosition;
        var teleportPoint = Place(FloorBuilder.CabinPoint.Name, cabin.Transform, new Outlook { Pitch = -1 }, new RetrievalPointFinder(), new VXTeleportPoint
        {
            _Data = FloorBuilder.CabinPoint,
            _setAsPlayerParent = true,
            // Whoever sees the doorway can go in.
            _TriggerBounds = Bounds.FromCentre(_doorwayCentre - standingPosition, _doorwaySize),
        });
        teleportPoint.Transform.LocalPosition = standingPosition;
        Place("Light", Locator("lamp_place"), new Light { Intensity = 0.75f, Range = 2.6f });

        // One readout drives the cabin's display and those of the floors, so they change together.
        // Its button labels are added later, by PlaceButtons.
        var readout = display.Object.Add(new CabinReadout { Displays = [display, .. floors.Select(static floor => floor.Display)] });

        Place("Name of the house", Locator("logo_place"), new Text { Content = "HAVREL", Size = 0.13f, TextColor = Color.Hex("#2A2F4F"), Shading = Shading.FLAT });

        // The initializer calls PlaceDoors, so the doors exist before the elevator is added. The
        // interior runs from -0.2 to 3 in height and from -1.5 to 1.5 across, which overlaps the
        // doorway's depth of 1 to 1.6.
        cabin.Add(new Elevator
        {
            _Data = Elevator,
            _TeleportPoint = teleportPoint.Get<VXTeleportPoint>()!,
            _StartingFloor = startingFloor.Data,
            // The bounds reach into walls and floor, since resting items sink in slightly.
            _InteriorBounds = Bounds.FromCentre(new Vector3(0, 1.4f, 0), new Vector3(3, 3.2f, 3)),
            _Doors = PlaceDoors(),
            _FloorReadout = readout,
        });
        cabin.Add(new ElevatorIntro());
        cabin.Add(new ElevatorAudio());
        cabin.Add(new CabinRideEffects { CabinModel = model.Transform, PassingLight = PlacePassingLight() });
        PlaceButtons();
        PlaceOperator(model);
        PlaceWinch(Locator("crank_hatch_place"));

        Transform Locator(string name) => model.Part(name).Transform;

        ElevatorDoors PlaceDoors()
        {
            var doorway = Place("Doorway", model.Transform);
            doorway.Transform.LocalPosition = _doorwayCentre;
            doorway.Add(new DoorwayClearer());
            // The doors get the same centre and size as the teleport trigger, so what they check
            // and what the player can enter stay in step. Change the two static vectors rather
            // than either use.
            return doorway.Add(new ElevatorDoors
            {
                _LeftDoor = PlaceDoor("door_left", yaw: 180),
                _RightDoor = PlaceDoor("door_right", yaw: 0),
                _Center = doorway.Transform,
                _DoorwaySize = _doorwaySize,
                // Neither what is in the player's pack nor the range of a flame or a sensor is in the doors' way.
                _RaycastSettings = new() { _LayerMask = ~Layers.Mask(GameLayers.ITEM_IN_INVENTORY), _QueryTriggers = TriggerMode.Ignore },
                _moveDistance = 0.8f,
                _startState = ElevatorDoors.StartState.Closed,
            });
        }

        // Each door slides along its parent's right axis, so each gets a rail turned the right way.
        Transform PlaceDoor(string name, float yaw)
        {
            // At yaw 180 the rail's right axis is the model's left, at yaw 0 its right. One shared
            // _moveDistance can therefore part the two doors in opposite directions.
            var rail = Place($"Rail of {name}", model.Transform).Transform;
            rail.LocalRotation = Rotations.Euler(0, yaw, 0);
            Locator(name).SetParent(rail);
            // Found again by name after the move, which works because the rail itself is under the
            // model.
            return Locator(name);
        }

        Light PlacePassingLight()
        {
            var light = new Light { Color = Color.Hex("#FFE2A8"), Range = 1.6f };
            Place("Passing light", model.Transform, light).Transform.LocalPosition = new Vector3(0, 0, 0.9f);
            return light;
        }

        // Floors that don't exist yet get dull buttons that can't be pressed.
        void PlaceButtons()
        {
            for (var number = 0; number <= HIGHEST_FLOOR; number++)
            {
                var locator = Locator($"floor_button_{number}");
                // Spare buttons add a label too, so a label's index is its floor number. With
                // floors 1 to 3, indexes 1, 2 and 3 are live, and 0 and 4 to 8 are spare.
                readout.ButtonLabels.Add(floors.FirstOrDefault(floor => floor.Data.FloorNumber == number) is { } floor
                    ? Controls.Place("button_floor", locator, press => MakeButton(floor.Data, press))._NumberLabel
                    : PlaceInactiveButton(locator, $"{number}"));
            }
        }
    }

    static ElevatorButton MakeButton(FloorData floor, PushButton.MoveParams press)
    {
        // The cap carries the number. The ring is looked up from the cap's parent and passed on as
        // the button's renderer, so a control without that parent or part fails here.
        var cap = press.MovableParent!;
        var ring = cap.Parent!.Object.Part("button_floor_ring").Get<Renderer>()!;
        ring.Color = Color.Hex("#3A3550");
        return new ElevatorButton
        {
            _FloorData = floor,
            _ButtonMoveParams = press,
            _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Small,
            _LitColor = _amber,
            _NumberLabel = cap.Object.Part("button_floor_text").Add(MakeNumberLabel(_cream)),
            _ButtonRenderer = ring,
        };
    }

    static Text PlaceInactiveButton(Transform locator, string number)
    {
        var label = Model.Load("common/controls").Place("button_spare", locator).Part("button_spare_text").Add(MakeNumberLabel(Color.Hex("#B9C9D1")));
        label.Content = number;
        return label;
    }

    /// <summary>Places the operator, with the lever HELP, which springs back, and the button LOBBY if the level has one.</summary>
    void PlaceOperator(SceneObject model)
    {
        // The lever raises the first channel and the lobby button the second; the operator is
        // handed both.
        var (called, lobbyAsked) = (Channel("Cabin_OperatorCalled"), Channel("Cabin_LobbyAsked"));

        // The only settle location is 0, midway between the limits, so a released lever returns to
        // the centre and can be pulled either way again.
        var lever = Controls.Place("lever_big", model.Part("lever_place").Transform, new AnchoredLever
        {
            _Movement = new() { _hasLimits = true, _Limits = new(-28, 28) },
            _moveSpeedMultiplier = 0.3f,
            _SettleOptions = new() { _useSettle = true, _speed = 160, _easeType = Ease.OutQuad, _locations = [0] },
        });
        // A pull counts in both directions. As shares of the 56-degree range, 0.8 lies at 16.8
        // degrees and 0.2 at -16.8. The lower condition must be switched to Less, or the lever at
        // rest, at 0.5, would be past 0.2 already.
        var pulledDown = MovedPast(lever, 0.2f);
        pulledDown._comparisonType = AnchoredObjectMoveCondition.Comparison.Less;
        When("Cabin_HelpPulled", AnyOf(MovedPast(lever, 0.8f), pulledDown)).Raises(called);
        // Null stands for a level without a lobby button. The operator is placed in either case,
        // so this comes before the early return.
        HintOperator.Place("Cabin", model.Part("operator_place").Transform, model.Part("operator_bubble").Transform, called, hasLobbyButton ? lobbyAsked : null);
        if (!hasLobbyButton)
            return;

        var locator = model.Part("lobby_button_place").Transform;
        Controls.Place("button_small", locator, press => new PushButton
        {
            _ButtonMoveParams = press,
            _deactivateAutomatically = true,
            _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Small,
            _EventDelegates = { OnActivate = lobbyAsked },
        });
        model.Part("lobby_button_text").Add(MakeNumberLabel(_cream)).Content = Localisation.Translate("Cabin_Lobby");
    }

    /// <summary>Places the backup control: a crank that moves the cabin, behind a hatch that drops open.</summary>
    static void PlaceWinch(Transform locator)
    {
        var hatch = Controls.Place("hatch", locator, new AnchoredLever
        {
            _Movement = new() { _hasLimits = true, _Limits = new(-170, 0) },
            _StartOffset = new(true, false, 0),
            _SettleOptions = new() { _useSettle = true, _speed = 320, _easeType = Ease.InQuad, _locations = [-170, 0] },
        });
        // Attached beside the hatch, through the hatch's parent, so it does not swing with it. It
        // starts out unselectable, to match a hatch that starts shut at 0.
        var crank = Controls.Place("crank", hatch.Transform.Parent!.Object.Part("hatch_inside").Transform, new AnchoredLever
        {
            _Movement = Controls.DialRotation,
            startCanBeSelected = false,
        });
        crank.Object.Add(new ElevatorWinch { _Crank = crank });
        // The index refers to the hatch's _locations: 0 is -170, open, and 1 is 0, shut.
        // Reordering that list would make the crank usable only behind a closed hatch.
        hatch.OnSettle += index => crank.SetCanBeSelected(index == 0);
    }

    static Text MakeNumberLabel(Color color) => new() { Size = 0.05f, TextColor = color, Shading = Shading.FLAT };
}
