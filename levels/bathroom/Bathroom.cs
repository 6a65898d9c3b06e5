using static FloorRotator;

/// <summary>
/// The Annex's second floor: a drum of four decks, of which the cabin's crank chooses the one that is down. With the tub down it docks at
/// the club's bar, with the window down above the museum's doormat. It is modelled and placed as it stands with the sink down.
/// </summary>
internal sealed partial class Bathroom : FloorBuilder
{
    const float AXIS_HEIGHT = 2.2f,
        LENGTH = 4.4f;
    const int RETRIEVAL_POINT_COUNT = 8;

    FloorRotator _rotator = null!;

    /// <summary>The decks, by the orientation in which each is down.</summary>
    public enum Deck
    {
        Sink = 0,
        Tub = 1,
        Window = 2,
        Toilet = 3,
    }

    public static FloorData FloorData => Asset(nameof(Bathroom), static name => new FloorData
        {
            Name = name,
            _floorNumber = 2,
            _primaryMusicTrack = Asset("Music_Bathroom", static name => new VXMusicTrackData { Name = name }),
            _levelMusicOverrides =
            [
                new(Levels.AnnexOvertime, Asset("Music_Overtime", static name => new VXMusicTrackData { Name = name })),
            ],
            _ambianceGroups = [new() { _soundGroups = ["Music_Bathroom"] }],
        });

    /// <summary>Where the drum's axis meets the elevator's doors.</summary>
    protected override Vector3 Origin => base.Origin + AXIS_HEIGHT * Vector3.UnitY;

    public override FloorData Data => FloorData;

    protected override VXTeleportPointData EntryPoint => BathroomPlaces.Sink;

    protected override string RoomModel => "bathroom/bathroom";

    protected override Bounds LocalBounds => Bounds.FromCentre(new Vector3(0, 0, LENGTH / 2 + 0.25f), new Vector3(5, 5, LENGTH + 0.7f));

    protected override IReadOnlyList<Floor.ElevatorLocationData> PlaceElevatorStops()
    {
        base.PlaceElevatorStops();
        // The doors' sill lies on the axis's line, a deck's height below it.
        var sill = ElevatorAnchor.Position - Root.Position + AXIS_HEIGHT * Vector3.UnitY;
        return
        [
            .. Enum.GetValues<Deck>()
                .Select(deck =>
                {
                    var stop = Place($"Elevator at {deck}", FloorOf(deck)).Transform;
                    stop.SetLocalPose(sill, ElevatorAnchor.Rotation);
                    return new Floor.ElevatorLocationData(stop, BathroomPlaces.On(deck));
                }),
        ];
    }

    protected override void Populate()
    {
        PlaceRotator();
        foreach (var deck in Enum.GetValues<Deck>())
        {
            PlaceDeckPoint(deck);
            ReachWatcher
                .Place($"{deck} tried", Point(BathroomPlaces.On(deck)).Transform, size: 1.4f)
                .Where(_ => _rotator.CurrentRotationIndex != (int)deck)
                .Raise(AnnexChannels.WallTried);
            if (deck != Deck.Sink && DirectStart.StartingPointName == BathroomPlaces.On(deck).Name)
                Place(
                    "Starting turn",
                    new StartingTurn
                    {
                        Rotator = _rotator,
                        Deck = deck,
                        Point = BathroomPlaces.On(deck),
                    }
                );
        }

        PlaceAmbience("Bathroom_Ambience_Loop");
        BuildEach(
            PlaceHangingProps,
            PlaceSash,
            PlaceSink,
            PlaceCabinet,
            PlaceTub,
            PlaceWindow,
            PlaceToilet,
            PlaceWorkLamp,
            PlaceSideLamps,
            PlaceLifebuoyLamp,
            DimDoors,
            DimToilet,
            ChooseWalls,
            PlaceReflections,
            HideFromAfar,
            PlaceLightForBar
        );
    }

    /// <summary>The origin of a deck's floor, which is upright while that deck is down.</summary>
    Transform FloorOf(Deck deck) => Locator($"deck_{(int)deck}");

    void PlaceRotator()
    {
        var floor = Root.Object;
        _rotator = floor.Add(
            new FloorRotator
            {
                _Floor = floor.Get<Floor>()!,
                _RotationSettings =
                [
                    new(),
                    // The window in the wall behind the bar, then in the ceiling above the doormat.
                    Docked(Deck.Tub, OriginOf(DanceClub.FloorData) + new Vector3(-7.5f, AXIS_HEIGHT, 0)),
                    Docked(Deck.Window, OriginOf(Museum.FloorData) + new Vector3(0, 4.6f + AXIS_HEIGHT, 0.1f)),
                    new() { _rotationAmount = -270, _elevatorLocationIndex = (int)Deck.Toilet },
                ],
            }
        );
        // Its state, since that is announced at the start too, before any turn.
        ChannelRelay.On(_rotator.OnStateUpdated).Raise(AnnexChannels.Orientation);
        // The guard's own ride, with a crank that breaks, leaves the room as it was built.
        ChannelRelay.On(AnnexChannels.ElevatorStolen).Call(() => _rotator.Rotate((int)Deck.Sink));
        floor.Add(new SavableStateMachine { _StateMachine = _rotator });
        floor.Add(new FloorSaveObject { _lookForLoadablesInChildren = false });
        floor.Add(
            new BathroomRotation
            {
                _FloorRotator = _rotator,
                _layerMask = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.NO_HAND_PUSH),
                _FloorBounds = Bounds.FromCentre(new Vector3(0, 0, LENGTH / 2), new Vector3(5, 5, LENGTH)),
                _danceClubRegionData = Asset<VXTeleportRegionData>(DanceClub.FloorData.Name),
                _danceClubBarData = ClubPlaces.Bar,
            }
        );
        // The wall with the elevator's doors stays upright.
        Locator("end_wall").Object.Add(new FloorRotatorFollower { _RotatorToFollow = _rotator, _followPosition = true });
        Place(
            "End lamp",
            Locator("end_lamp"),
            new Light
            {
                Color = Color.Hex(Shifts.IsOvertime ? "#FFC888" : "#FFE2B0"),
                Intensity = 1.1f,
                Range = Shifts.IsOvertime ? 2.2f : 5,
            }
        );
        var burner = new Light
        {
            Color = Color.Hex("#FFB466"),
            Intensity = 1.2f,
            Range = 1.7f,
        };
        Place("Burner", Locator("heater_glow"), burner).OnlyInOvertime();

        static RotationSettings Docked(Deck deck, Vector3 position) =>
            new()
            {
                _rotationAmount = -90 * (int)deck,
                _elevatorLocationIndex = (int)deck,
                _moveFloorPosition = true,
                _floorPosition = position,
                _stayInOrientationWhenLeaving = true,
            };
    }

    void PlaceDeckPoint(Deck deck)
    {
        // At the window one stands so close that the museum's doormat shows below.
        var (distance, yaw, pitch) = deck switch
        {
            Deck.Window => (2, 0, 58),
            Deck.Toilet when Shifts.IsOvertime => (2.2f, 14, 42),
            Deck.Toilet => (2.1f, 22, 34),
            // Far enough back to have the boiler in view with who showers.
            Deck.Tub => (1.7f, 0, 10),
            _ => (2.22f, 0, 17),
        };
        var point = PlaceTeleportPoint(BathroomPlaces.On(deck), Vector3.Zero, new Outlook { Yaw = yaw, Pitch = pitch });
        point.Transform.SetParent(FloorOf(deck));
        point.Transform.SetLocalPose(new Vector3(0, 0, distance), Quaternion.Identity);
        // Authored, since spots that are looked for at the start would be found on what is down then.
        point._retrievalPoints =
        [
            .. Enumerable
                .Range(0, RETRIEVAL_POINT_COUNT)
                .Select(i =>
                {
                    var spot = Place("Retrieval point", point.Transform).Transform;
                    spot.LocalPosition = new Vector3(0.28f * (i % 4 - 1.5f), 0, i < 4 ? -0.5f : -0.8f);
                    return new VXTeleportPoint.ItemRetrievalPoint(spot);
                }),
        ];
    }

    void PlaceHangingProps()
    {
        foreach (
            var (name, length) in (ReadOnlySpan<(string, float)>)[("board", 0.8f), ("towel", 0.4f), ("paper_tail", 0.3f), ("soap", 0.2f)]
        )
        {
            var (thing, middle) = (Locator(name).Object, new SceneObject("Middle", Locator(name)).Transform);
            middle.Position = Renderer.BoundsOf(thing).Centre;
            var prop = thing.Add(new HangingProp { _Rotator = _rotator, _length = length });
            // The soap hangs at the side.
            if (name == "soap")
                prop._pushAxis = Vector3.UnitX;

            ReachWatcher
                .Place($"{name} tried", middle, size: 0.2f)
                .Call(prop.Push)
                .Call(() =>
                    VXAudioManager.PlaySound3DAtTransform(
                        name switch
                        {
                            "board" => "Collide_Wood_Light",
                            "soap" => "Collide_Goop",
                            _ => "Collide_Clothing",
                        },
                        middle
                    )
                );
            if (name == "soap")
                ReachAnswer
                    .Place("Bathroom_SoapTried", middle, size: 0.2f, "Bathroom_SoapSlips", static _ => true)
                    .Call(() => ItemEffects.Spawn(Effects.Puff, middle.Position, Color.WHITE));
        }

        ReachAnswer.PlaceWobble(Locator("plant").Object, size: 0.2f, "Collide_Leaves", new Vector3(0, 0, 8));
        ReachAnswer.PlaceWobble(Locator("table_duck").Object, size: 0.12f, "Collide_Plastic", new Vector3(0, 0, 12));
        ReachAnswer.PlaceWobble(Locator("lifebuoy").Object, size: 0.5f, "Collide_Cushion", new Vector3(0, 0, 5));

        LocalisedText.Place(Locator("board_text"), "Bathroom_WayUp", Palette.Ink, size: 0.075f, maxWidth: 0.88f);
    }

    /// <summary>Wet tiles and brass shine. Docked, the room shines no more than the one from which it is seen.</summary>
    void PlaceReflections()
    {
        var inside = Place("Reflections", new ReflectionProbe { Size = new Vector3(5, 5, 5.6f), Intensity = 1.25f }).Transform;
        inside.LocalPosition = new Vector3(0, 0, LENGTH / 2);
        Root.Object.Add(
            new AnchorOverrideUpdater
            {
                // Loose things shine like the room they are in.
                _Renderers =
                [
                    .. Root.Object.GetAllInChildren<Renderer>().Where(static renderer => renderer.Object.GetInParents<Item>() is null),
                ],
                _Anchors =
                [
                    new(inside, [.. TeleportPoints, CabinPoint]),
                    new(MiddleOf(DanceClub.FloorData), ClubPlaces.Bar),
                    new(MiddleOf(Museum.FloorData), MuseumPlaces.Lobby),
                ],
            }
        );

        static Transform MiddleOf(FloorData floor) =>
            new SceneObject($"Middle of {floor.Name}") { Transform = { Position = OriginOf(floor) + new Vector3(0, 1.5f, 3) } }.Transform;
    }

    /// <summary>
    /// From the bar, the club's own lamps outshine the one over the doors, and nothing could be made out behind the window.
    /// </summary>
    void PlaceLightForBar()
    {
        var light = new Light
        {
            Color = Color.Hex("#FFF0DC"),
            Intensity = 5,
            Range = 4,
            Enabled = false,
        };
        var lamp = Place("Light for the bar", light).OnlyByDay();
        lamp.Transform.LocalPosition = new Vector3(0, 0, 2.7f);
        lamp.Add(new VXToggleOnTeleport { _pointsToMonitor = [ClubPlaces.Bar], _componentsToToggle = [light] });
    }

    /// <summary>
    /// Docked, the room is drawn only for those who see into it. Who is in it sees only what the window shows of the club or the museum.
    /// </summary>
    void HideFromAfar()
    {
        // Larger than the deck, which would hide little of the next room.
        var wall = new Occluder { Size = new Vector2(12), Hole = new Occluder.Rectangle(Vector2.Zero, new Vector2(1.06f)) };
        Place("Opaque wall", FloorOf(Deck.Window), wall).Transform.SetLocalPose(new Vector3(0, -0.1f, 2.9f), Rotations.Euler(90, 0, 0));
        Root.Object.Add(new VXToggleOnTeleport { _pointsToMonitor = TeleportPoints, _componentsToToggle = [wall] });

        VXLODTeleportController.LODTeleportDef[] levels =
        [
            new(VXLODObject.LODLevel.High, [.. TeleportPoints]),
            new(VXLODObject.LODLevel.Medium, [CabinPoint, ClubPlaces.Bar, MuseumPlaces.Lobby]),
        ];
        foreach (var part in (SceneObject[])[Root.Object, Locator("end_wall").Object])
        {
            part.Add(new ApparentSizeLOD { _medium = 0.012f });
            part.Add(new VXLODTeleportController { _defaultLevel = VXLODObject.LODLevel.Hidden, _pointOverrides = levels });
        }
    }

    /// <summary>Met while a deck is down, from the first turn on.</summary>
    FloorOrientationCondition IsDown(Deck deck) =>
        new()
        {
            _FloorData = Data,
            _targetOrientationIndex = (int)deck,
            _Listeners = { OnOrientationChanged = AnnexChannels.Orientation },
        };

    /// <summary>
    /// Lets the things on an attach point be taken only while its deck is down: a hand's long reach would fetch them from the walls. To
    /// a hand that comes too early they swing, a drop shows where down is, and the line of keys says what they wait for.
    /// </summary>
    /// <returns>Passes on each try that comes too early.</returns>
    ChannelRelay<Item?> MakeSelectableWhileDown(ItemAttachPoint point, Deck deck)
    {
        var isDown = When($"{point.Object.Name}_Reachable", IsDown(deck));
        ChannelRelay.On(isDown.OnConditionsUpdated).Call(point.SetAttachedObjectsSelectable);
        ChannelRelay.On(LevelRestorer.Restored).Call(() => point.SetAttachedObjectsSelectable(isDown.AllConditionsMet));

        var drop = ItemEffects.Drips(new Vector3(0.1f, 0, 0.02f)).PlaceUnder(point.Transform);
        drop.Rate = 0;
        drop.Bursts = [new(0, 3), new(0.3f, 2)];
        drop.Duration = 0.6f;
        drop.Lifetime = 0.8f;
        drop.StartColor = LiquidData.Standard.GetSettingsForType(LiquidData.Type.Water).Color;
        drop.IsLooping = false;
        var swing = point.Object.Add(
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Rotation,
                _punchAmount = new(0, 0, 14),
                _duration = 0.9f,
                _vibrato = 5,
                _canBeInterrupted = true,
            }
        );
        ReachAnswer.Place($"{point.Object.Name}_Refused", point.Transform, size: 0.22f, "Bathroom_HoldsOn", _ =>
            !isDown.AllConditionsMet && point.AttachedItem is { Object.ActiveInHierarchy: true }
        );
        return ReachWatcher
            .Place($"{point.Object.Name}_Tried", point.Transform, size: 0.22f)
            .Unless(isDown)
            .Where(_ => point.AttachedItem is not null)
            .Call(() =>
            {
                swing.PlayForward();
                drop.Play();
            });
    }

    /// <summary>Tells whoever reaches for a creature in its hiding place what keeps it there.</summary>
    /// <param name="advice">Takes the term's place from the third failure on.</param>
    static void SayWhyHidden(ZedAveveBase creature, string term, string advice) =>
        ReachAnswer
            .Place(
                $"{creature.Data.Name}'s reason",
                creature._BodyCenter,
                size: 0.2f,
                term,
                _ => creature.CurrentStateIndex == (int)ZedAveveBase.State.Hidden,
                advice
            )
            .Under(creature.Object);

    /// <summary>Turns the room for a run that begins at another deck than the sink's.</summary>
    sealed class StartingTurn : Component
    {
        public required FloorRotator Rotator { get; init; }

        public required Deck Deck { get; init; }

        public required VXTeleportPointData Point { get; init; }

        protected override void OnStart()
        {
            Rotator.Rotate((int)Deck);
            // The player was put there before the point had turned, and looks where it faced then.
            VXTeleportManager.TeleportToPoint(CabinPoint, instantly: true);
            StartRoutine(Enter());
        }

        IEnumerator Enter()
        {
            yield return null;
            VXTeleportManager.TeleportToPoint(Point, instantly: true);
        }
    }
}
