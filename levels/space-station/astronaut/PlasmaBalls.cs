/// <summary>
/// Two plasma balls that stick halfway through windows. Touched at the same time,
/// by the player and the astronaut, they open the charger's cage.
/// </summary>
internal sealed class PlasmaBalls(SpaceStation station, BatteryCharger charger) : RoomPart(station)
{
    public const string MODEL = "space-station/plasma";
    const float REACH = 0.22f; // metres from a ball's centre

    ToggleTriggeredObject _cageFlag = null!;

    public Transform[] Balls { get; private set; } = [];

    /// <summary>Whether the charger's cage has been opened.</summary>
    public bool IsCageOpen => _cageFlag.CurrentStateIndex == (int)TriggeredObjectBase.State.Forward;

    public override void Build()
    {
        foreach (var hand in Scenes.FindAll<VXInteractorHand>())
            hand.Object.Add(new PlasmaBallInteractor { _Center = hand.Object.Get<ProximityInteractor>()!.Center });

        var entry = PlaceBall("Entry ball", new Vector3(0.5f, 1.3f, 6), yaw: 0, AstronautChannels.EntryBallTouched);
        var control = PlaceBall("Control ball", new Vector3(2.5f, 1.4f, 8.4f), yaw: -90, AstronautChannels.ControlBallTouched);
        Balls = [entry.Ball, control.Ball];
        PlaceWires(entry.Print, control.Print);
        When("SpaceStation_BothBalls", IsTrue(AstronautChannels.EntryBallTouched), IsTrue(AstronautChannels.ControlBallTouched))
            .Raises(AstronautChannels.BothBallsTouched);
        _cageFlag = Flag.Place(DozewellChannels.CageOpen, when: AstronautChannels.BothBallsTouched, Levels.DozewellOvertime);
    }

    /// <summary>
    /// Wires lead from the balls to the charger's cage. They blink, and the prints with them, while a battery waits there.
    /// </summary>
    void PlaceWires(params Transform[] prints)
    {
        var wires = new PlasmaBallWires
        {
            _isWaitedFor = () => !IsCageOpen && charger is { IsPowered: true, AttachedBattery: not null },
            _Renderers = [PlaceWire("wire_entry"), PlaceWire("wire_control")],
            _activeColor = Color.Hex("#B64AB0"),
            _Listeners = new()
            {
                OnPlasmaBallInteractionToggled = [AstronautChannels.EntryBallTouched, AstronautChannels.ControlBallTouched],
                OnBlink = AstronautChannels.CageTouched,
            },
        };
        Place("Wires to the cage", wires);
        foreach (var print in prints)
            ChannelRelay
                .On(wires.OnBlinked)
                .Call(() => Tween.PunchScale(print, new Vector3(0.3f), PlasmaBallWires.BLINKING_TIME, vibrato: 3));

        MeshRenderer PlaceWire(string node) => Model.Load(MODEL).Place(node, Root).Get<MeshRenderer>()!;
    }

    /// <param name="yaw">Out of the window.</param>
    /// <returns>The ball, and the print of a mitten beside it.</returns>
    (Transform Ball, Transform Print) PlaceBall(string name, Vector3 position, float yaw, BoolEventData touched)
    {
        const int FILAMENTS = 5;
        const float SIMPLE_FROM = 5; // metres
        var model = Model.Load(MODEL);
        var ball = model.Place("ball", Mark(name, position, yaw));
        var light = new SceneObject("Light", ball.Transform).Add(
            new Light
            {
                Color = Color.Hex("#C79BFF"),
                Intensity = 0.5f,
                Range = 1.4f,
            }
        );
        var (near, far) = (new SceneObject("Near", ball.Transform), new SceneObject("Far", ball.Transform) { ActiveSelf = false });
        var (meshes, farMeshes) = (TakeMeshes(near, ""), TakeMeshes(far, "_far"));
        ball.Add(new VXLODObject { _highDetail = new(sceneObjects: [near]), _lowDetail = new(sceneObjects: [far]) });
        ball.Add(
            new VXLODDistanceController
            {
                _lowestLevel = VXLODObject.LODLevel.Low,
                _distanceOverrides = [new(VXLODObject.LODLevel.High, SIMPLE_FROM)],
            }
        );
        ball.Add(
            new PlasmaBall
            {
                _InteractionCenter = ball.Transform,
                _interactionRadius = REACH,
                _SpaceStationFloorData = Data,
                _Light = light,
                _Meshes = meshes,
                _LODMeshes = farMeshes,
                _PlasmaLines = [.. Enumerable.Range(0, FILAMENTS).Select(_ => model.Place("filament", ball.Transform).Transform)],
                _Delegates = { OnInteractionToggled = touched },
            }
        );
        PowerIndicators.Connect(
            ball,
            SpaceStationPowerController.Power.Low,
            Mark("Power", new Vector3(0.32f, -0.02f, -0.02f), parent: ball.Transform)
        );
        // Shows that the ball can be touched from outside too.
        var print = model.Place("mitten_print", ball.Transform).Transform;
        print.LocalPosition = new Vector3(0.34f, 0.17f, 0.012f);
        return (ball.Transform, print);

        // The level of detail switches their parent, and the ball's power the meshes themselves.
        PlasmaBall.Meshes TakeMeshes(SceneObject parent, string suffix)
        {
            return new(Take("dome"), Take("dome_glow"), Take("centre"), Take("centre_glow"));

            MeshRenderer Take(string part)
            {
                var mesh = ball.Part(part + suffix);
                mesh.Transform.SetParent(parent.Transform);
                return mesh.Get<MeshRenderer>()!;
            }
        }
    }
}
