/// <summary>The developers' scene with the debug tools: the log's console, the debug menu, probes, and a button into each level.</summary>
internal sealed class DebugTools : GameScene
{
    const float BUTTON_SPACING = 0.21f; // metres
    const float BENCH_HEIGHT = 0.9f; // metres
    /// <summary>
    /// Columns 0 to 6, which leaves the two rightmost of the nine places that OnBench centres on
    /// the bench free of level buttons.
    /// </summary>
    const int LEVELS_IN_ROW = 7;

    /// <summary>
    /// Set early in Populate. OnBench and BuildConsole read it, so nothing may be placed through
    /// them before that.
    /// </summary>
    Transform _bench = null!;

    protected override void Populate()
    {
        var room = Model.Load("workshop/room").Place();
        _bench = room.Part("station_6").Transform;
        Model.Load("workshop/bench").Place(_bench);
        // The point is a child of nothing on the bench, so its place is worked out in the bench's
        // space: BENCH_HEIGHT below its origin and 0.8 to the side of negative Z. The yaw is the
        // bench's own, so the player looks along its positive Z, over the rows.
        var point = Place(
            "Debug_Bench",
            new VXTeleportPoint { _Data = TeleportPoint("Debug_Bench") },
            new DefaultSpawnPoint(),
            new Outlook { Yaw = _bench.LocalEuler.Y, Pitch = 36 }
        );
        point.Transform.Position = _bench.PointToWorld(new Vector3(0, -BENCH_HEIGHT, -0.8f));
        Place("Goals", new DebugLevelInitializer { _data = Levels.Workshop });

        foreach (var (line, levels) in DirectStart.AllLevels.Chunk(LEVELS_IN_ROW).Index())
            PlaceLevelButtons(levels, row: 0.23f - 0.14f * line);

        PlaceConsole(row: -0.1f);
        PlaceProbes(row: -0.3f);
    }

    void PlaceLevelButtons(LevelData[] levels, float row)
    {
        foreach (var (column, level) in levels.Index())
        {
            var (button, label) = PlaceButton(level.Name, OnBench(column, row));
            button.Object.Add(
                new DebugLevelSelectButton
                {
                    _Button = button,
                    _LevelData = level,
                    _TextMesh = label,
                }
            );
        }
    }

    void PlaceConsole(float row)
    {
        // The order matters: the listeners below take the channels by index, 0 for messages, 1 for
        // warnings and 2 for errors. The column is shifted by one because CONSOLE has column 0.
        var filters = ((string[])["MESSAGES", "WARNINGS", "ERRORS"])
            .Select((name, column) => PlaceFilter(name, OnBench(column + 1, row)))
            .ToArray();
        var listeners = new VRConsole.Listeners
        {
            OnMessagesEnabled = filters[0].On,
            OnMessagesDisabled = filters[0].Off,
            OnWarningsEnabled = filters[1].On,
            OnWarningsDisabled = filters[1].Off,
            OnErrorsEnabled = filters[2].On,
            OnErrorsDisabled = filters[2].Off,
            OnClear = PlaceTrigger("CLEAR", OnBench(4, row)),
        };
        Application.IsDevelopmentBuild = true;
        // The template holds a function, so the console is built when the template is used and not
        // here. The listeners are made beforehand and captured, which ties the bench's buttons to
        // whichever console gets built.
        Place("Debug objects", new DebugManager { _debugObjects = [new Template("Console", () => BuildConsole(listeners))] });
        // The instance is looked up at each push, not now, when there may be no console yet. A
        // push without one does nothing.
        ChannelRelay.On(PlaceTrigger("CONSOLE", OnBench(0, row))).Call(static () => VRConsole.instance?.SetVisible(true));
        ChannelRelay.On(PlaceTrigger("HIDE IT", OnBench(5, row))).Call(static () => VRConsole.instance?.SetVisible(false));
        var menu = PlaceMenu();
        ChannelRelay.On(PlaceTrigger("MENU", OnBench(6, row))).Call(menu.ToggleVisible);

        // Off until it is asked for, since its keys also throw and step.
        var keys = new LevelLoadTest
        {
            _prototypeLevel = Levels.Training,
            _puzzLevel = Levels.Hub,
            Enabled = false,
        };
        Place("Level keys", keys);
        // This only switches the keys on. Another push leaves them on.
        ChannelRelay.On(PlaceTrigger("Q, W: LEVELS", OnBench(7, row))).Call(() => keys.Enabled = true);
    }

    void PlaceProbes(float row)
    {
        // The cube hangs under a mount of its own, which also carries its label and the start of
        // its path. The probes below are components of this one cube, so they act on it wherever
        // it has moved.
        var cube = Place("Cube", OnBench(7, row), new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.1f)), Color = Palette.Ink });
        cube.Transform.LocalPosition = new Vector3(0, 0.1f, 0);
        var (lit, unlit) = PlaceFilter("GLOW", OnBench(0, row));
        cube.Add(new DebugChangeColor { Events = [new(lit, Palette.Amber), new(unlit, Color.CLEAR)] });
        // Start and end are siblings or strangers to the cube, not its children, or they would
        // move along with it. Both have the cube's local height of 0.1 over their mounts, so the
        // path is level: from column 7 to column 0 is 1.47 metres across, and from row -0.3 to row
        // 0.3 is 0.6 in depth.
        var start = Place("Start", cube.Transform.Parent).Transform;
        start.LocalPosition = cube.Transform.LocalPosition;
        var end = Place("End", OnBench(0, 0.3f)).Transform;
        end.LocalPosition = cube.Transform.LocalPosition;
        cube.Add(
            new SimpleCameraMover
            {
                startPos = start,
                endPos = end,
                movementTime = 3,
                ease = Ease.InOutSine,
            }
        );
        PlaceLabel("Z MOVES IT", cube.Transform.Parent!);
        PlaceLabel("L: SHADERS", OnBench(8, row));
        Place(
            "Shader warmer",
            new ShaderWarmer
            {
                _sourceMaterials = [Material.Opaque, Material.Transparent],
                _shaders = [Shader.Find(Shader.UNLIT), Shader.Find("Highlight"), Shader.Find("Ghost")],
                _elevatorShaders = [Shader.Find(Shader.LIT)],
                _elevatorKeywords =
                [
                    new(),
                    new(ShaderProps.Keywords.ELEVATOR_IN_SCENE),
                    new(ShaderProps.Keywords.ELEVATOR_IN_SCENE, ShaderProps.Keywords.PLAYER_IN_ELEVATOR),
                ],
                _fogKeywords = [new(), new(FogManager.GRADIENT_FOG_KEYWORD)],
                _loadFogVariants = true,
            }
        );

        var auditor = cube.Add(
            new CollisionAuditor
            {
                _raysDensity = 12,
                _raycastSettings = new()
                {
                    _distance = 20,
                    _LayerMask = uint.MaxValue,
                    _QueryTriggers = TriggerMode.Ignore,
                },
            }
        );
        ChannelRelay.On(PlaceTrigger("RAYS", OnBench(1, row))).Call(auditor.CheckCollision);
        ChannelRelay.On(PlaceTrigger("FRUSTUM", OnBench(2, row))).Call(cube.Add(new DebugCameraFrustum { farClip = 0.25f }).Draw);
        ChannelRelay.On(PlaceTrigger("COLOURS", OnBench(3, row))).Call(cube.Add(new DebugVertColors()).PrintVertColors);
        // The transform is read at the push, so the plane and the arrow show the cube's pose at
        // that moment.
        ChannelRelay
            .On(PlaceTrigger("AXES", OnBench(4, row)))
            .Call(() =>
            {
                VXGizmos.DrawPlane(cube.Transform.Position, cube.Transform.Up, size: 0.4f, Palette.Amber, fill: true);
                VXGizmos.DrawArrow(cube.Transform.Position, 0.4f * cube.Transform.Forward, cube.Transform.Up, Palette.Ink, headAngle: 50);
            });
    }

    /// <summary>
    /// The menu's component sits on the parent and only the board below it is switched off, so the
    /// component stays active while the board is hidden. The apple lies on the bench and not on the
    /// board, so it is in view either way.
    /// </summary>
    DebugMenu PlaceMenu()
    {
        var menu = Place("Debug menu");
        var board = PlaceBoard(menu.Transform, new Vector2(0.68f, 0.24f));
        board.ActiveSelf = false;

        var apple = LooseItems.Place("workshop/skins", "apple", OnBench(5, -0.2f), mass: 0.15f);
        apple.Transform.Position += 0.04f * Vector3.UnitY;
        // The apple must have this component by now, since a missing one throws here.
        apple.Object.Get<VXPhysicsInteractiveObject>()!._useItemRetrieval = false;
        // The labels on the board are white because the default, Palette.Ink, is the board's own
        // colour.
        var (grant, label) = PlaceButton("Grant", OnBoard(-1), Color.WHITE);
        grant.Object.Add(
            new DebugGrantItemButton
            {
                _Button = grant,
                _ItemData = apple.Data,
                _TextMesh = label,
            }
        );
        var skin = PlaceButton("SKIN", OnBoard(0), Color.WHITE).Button;
        skin.Object.Add(new DebugHandPresentButton { _Button = skin, _HandSkinData = HandSkins.All.Roster.GetSkinAtIndex(1).SkinData });
        var unlock = PlaceButton("ALL POINTS", OnBoard(1), Color.WHITE).Button;
        unlock.Object.Add(new DebugUnlockAllTeleportPoints { _Button = unlock });
        return menu.Add(new DebugMenu { _MenuContainer = board, _isKept = true });

        // Columns -1, 0 and 1 give X of -0.21, 0 and 0.21, within the board's half width of 0.34.
        // The Z of -0.01 is the board's front face. The turn of -90 stands the button out from it
        // and cancels the label's turn of 90, so the words lie parallel to the board.
        Transform OnBoard(int column)
        {
            var mount = Place("Mount", board.Transform).Transform;
            mount.SetLocalPose(new Vector3(column * BUTTON_SPACING, 0.02f, -0.01f), Rotations.Euler(-90, 0, 0));
            return mount;
        }
    }

    /// <summary>
    /// Runs as the template's function and returns the root. It sets the root's rotation but leaves
    /// its position alone.
    /// </summary>
    SceneObject BuildConsole(VRConsole.Listeners listeners)
    {
        var size = new Vector2(0.5f, 0.34f);
        var console = Place(
            "Console",
            new Body { IsKinematic = true },
            new BoxCollider { Size = new Vector3(size, 0.02f), Centre = new Vector3(0, 0.25f, 0.2f) }
        );
        console.Transform.Rotation = _bench.Rotation;
        console.SetLayer(GameLayers.INTERACTABLE);
        var board = PlaceBoard(console.Transform, size);
        board.Transform.LocalPosition = new Vector3(0, 0.25f, 0.2f);
        var text = new Text
        {
            Size = 0.016f,
            Width = size.X - 0.04f,
            Align = TextAlign.Left,
            Shading = Shading.FLAT,
        };
        // The board's front face is at -0.01, so the text floats 2 millimetres before it and isn't
        // hidden inside the box.
        Place("Log", board.Transform, text).Transform.LocalPosition = new Vector3(0, 0, -0.012f);
        console.Add(
            new VRConsole
            {
                _InteractiveObject = console.Add(
                    new VXPhysicsInteractiveObject
                    {
                        _useItemRetrieval = false,
                        physicsOptions = new() { enableKinematicOnRelease = true },
                    }
                ),
                _ConsoleContainer = board,
                _TextMesh = text,
                _Listeners = listeners,
                _maxShown = 12,
            }
        );
        return console;
    }

    /// <summary>
    /// The thickness of 0.02 puts the faces at 0.01 either side of the origin. The offsets of the
    /// menu's buttons and the console's text rely on that.
    /// </summary>
    static SceneObject PlaceBoard(Transform parent, Vector2 size) =>
        Place("Board", parent, new MeshRenderer { Mesh = Mesh.Box(new Vector3(size, 0.02f)), Color = Palette.Ink });

    /// <summary>A button that stays down until it is pushed again.</summary>
    static (BasicEventData On, BasicEventData Off) PlaceFilter(string name, Transform mount)
    {
        // The name serves as label and as part of both channels' names: "GLOW" gives Debug_GLOW_On
        // and Debug_GLOW_Off.
        var (button, on, off) = (PlaceButton(name, mount).Button, Channel($"Debug_{name}_On"), Channel($"Debug_{name}_Off"));
        (button._deactivateAutomatically, button._touchIsToggle) = (false, true);
        (button._EventDelegates.OnActivate, button._EventDelegates.OnDeactivate) = (on, off);
        return (on, off);
    }

    /// <summary>
    /// The assignment's value is the channel itself, so one expression both wires the button and
    /// returns what the caller listens to.
    /// </summary>
    static BasicEventData PlaceTrigger(string name, Transform mount) =>
        PlaceButton(name, mount).Button._EventDelegates.OnActivate = Channel($"Debug_{name}");

    static (PushButton Button, Text Label) PlaceButton(string name, Transform mount, Color? labelColor = null)
    {
        // No handler is passed here. Callers wire the button afterwards, through its event
        // delegates or by handing it to a component.
        var button = Controls.PlaceButton("button_small", mount, pushed: null, clicks: false);
        button.Object.Name = name;
        return (button, PlaceLabel(name, mount, labelColor));
    }

    static Text PlaceLabel(string words, Transform mount, Color? color = null)
    {
        var label = new Text
        {
            Content = words,
            Size = 0.03f,
            TextColor = color ?? Palette.Ink,
            Shading = Shading.FLAT,
        };
        // Turned by 90 about X, the text lies flat on the mount, 3 millimetres above it and 0.075
        // to the negative Z side of the button, nearer the player.
        Place("Label", mount, label).Transform.SetLocalPose(new Vector3(0, 0.003f, -0.075f), Rotations.Euler(90, 0, 0));
        return label;
    }

    /// <summary>
    /// Makes a new mount at every call, even for the same column and row. Column 4 is the middle:
    /// column 0 gives X of -0.84 and column 8 gives 0.84. Rows grow away from the player and are
    /// shifted by 0.05, so row -0.3 ends at Z of -0.25.
    /// </summary>
    Transform OnBench(int column, float row)
    {
        var mount = Place("Mount", _bench).Transform;
        mount.LocalPosition = new Vector3((column - 4) * BUTTON_SPACING, 0, row + 0.05f);
        return mount;
    }
}
