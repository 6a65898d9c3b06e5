using static AstronautCharacter;
using static SpaceStation;

/// <summary>
/// What the astronaut does outside the windows. He follows the player, draws the code, touches a plasma ball, shows how to charge the
/// battery, and comes in through the airlock.
/// </summary>
internal sealed class AstronautBehaviors(SpaceStation station, AstronautCharacter astronaut, PlasmaBalls plasma) : RoomPart(station)
{
    const float HOLD_TIME = 30; // seconds: enough to find the other plasma ball, and a place to touch it from
    const float HOLD_TIME_ONCE_OPEN = 6; // seconds, after which the astronaut is free to help at the charger

    static VXInstanceIDData FormulaPlaceID => Asset<VXInstanceIDData>("SpaceStation_FormulaPlace");

    public override void Build()
    {
        // Near, but low enough to be seen with the toy plunger by a player who looks down at the charger, and left of the ball.
        Mark("Formula place", new Vector3(1.62f, 0.9f, 7.5f), yaw: 90).Object.Add(new VXInstanceID { _Data = FormulaPlaceID });
        var (arm, finger) = AddArm();
        var body = astronaut.Object;
        var follow = body.Add(new FollowPlayerAstronautBehavior());
        var balls = body.Add(
            new PlasmaBallAstronautBehavior
            {
                _ArmIK = arm,
                _maxHoldDuration = HOLD_TIME,
                _isOtherWanted = () => !plasma.IsCageOpen,
                _stateOnComplete = BehaviorState.FollowPlayer,
            }
        );
        ChannelRelay.On(DozewellChannels.CageOpen).Call(() => balls._maxHoldDuration = HOLD_TIME_ONCE_OPEN);
        var formula = body.Add(
            new IndicateFormulaAstronautBehavior
            {
                _BatteryChargerID = BatteryCharger.InstanceID,
                _BatteryData = DozewellItems.BigBattery,
                _ControlRoomTPData = StationPlaces.Control,
                _FormulaIndicationLocationID = FormulaPlaceID,
                _FollowBehavior = follow,
                _ToyKnob = PlaceToyKnob(),
                _stateOnComplete = BehaviorState.FollowPlayer,
            }
        );
        var drawing = body.Add(
            new WindowDrawingAstronautBehavior
            {
                _ArmIK = arm,
                _DrawingFinger = finger,
                _DrawingParticles = Goo.AddPen(new SceneObject("Astronaut's pen", Root), width: 0.058f),
                _GooWindowData = GooWindow.InstanceID,
                _stateOnComplete = BehaviorState.FollowPlayer,
            }
        );
        var entering = body.Add(
            new EnterAirlockAstronautBehavior
            {
                _AirlockPathID = AstronautAirlockPath.InstanceID,
                _TractorBeamControlRoomTPData = StationPlaces.Tractor,
                _stateOnComplete = BehaviorState.InsideStation,
                _Listeners = { LookAtPlayerAsSpaceStationEntered = AstronautChannels.AtDoormat },
            }
        );
        astronaut._SmushController = body.Add(
            new AstronautMeshSmushController
            {
                _Renderer = astronaut._Renderers[0],
                _FollowPlayerBehavior = follow,
                _smushColors =
                [
                    Color.Hex("#FF8A7A").WithAlpha(0.12f),
                    Color.Hex("#FFD9A0").WithAlpha(0.12f),
                    Color.Hex("#FFF6E4").WithAlpha(0.14f),
                ],
            }
        );
        astronaut._Behaviors =
        [
            new(BehaviorState.None),
            new(BehaviorState.FollowPlayer, follow),
            new(BehaviorState.WindowDrawing, drawing),
            // A battery that already waits in the charger must not lure the astronaut from the ball: the charger's cage would never open.
            new(BehaviorState.TouchingPlasmaBall, balls, ~BehaviorState.IndicatingFormula),
            new(BehaviorState.IndicatingFormula, formula),
            new(BehaviorState.EnteringAirlock, entering, BehaviorState.InsideStation),
            new(BehaviorState.InsideStation, null, BehaviorState.None),
        ];

        // Once the astronaut is in, nothing outside concerns him. What he is doing goes on.
        ChannelRelay
            .On(astronaut.OnStateUpdated)
            .Call(state =>
            {
                foreach (var row in astronaut._Behaviors)
                    row._Behavior?.Enabled = state == (int)State.InSpace;
            });
        // Strokes that were drawn before the wiper came are gone: the astronaut begins anew.
        ChannelRelay
            .On(BotanyChannels.WindowWiped)
            .Where(_ => drawing.IsActive)
            .Call(() => astronaut.SetBehaviorState(BehaviorState.FollowPlayer))
            .Call(() => drawing.TryActivateBehavior());
    }

    /// <summary>One of the charger's own knobs, on the toy plunger that the astronaut's clips blow up from a speck.</summary>
    Renderer PlaceToyKnob()
    {
        const float SPECK = 0.05f; // of the toy at rest
        const float SIZE = 5; // of the real knob
        var knob = Model.Load(MACHINES).Place("plunger_0_goo", astronaut.Object.Part("toy_knob").Transform);
        knob.Transform.LocalPosition = new Vector3(0, 0.16f * SPECK, 0);
        knob.Transform.LocalScale = new Vector3(SIZE * SPECK);
        return knob.Get<Renderer>()!;
    }

    /// <summary>
    /// Three unseen bones from the astronaut's shoulder to his right mitten, so that it reaches whatever he draws or touches.
    /// </summary>
    (CCDIKController Arm, Transform Finger) AddArm()
    {
        var (root, seat, mitten) = (
            astronaut.Object.Part("root").Transform,
            astronaut.Object.Part("hand.R.seat").Transform,
            astronaut.Object.Part("hand.R").Transform
        );
        var shoulder = AddBone("arm_0", root, new Vector3(0.24f, 0.84f, 0.02f));
        var elbow = AddBone("arm_1", shoulder, new Vector3(0.32f, -0.24f, -0.06f));
        var wrist = AddBone("arm_2", elbow, new Vector3(0.08f, 0, 0.4f));
        seat.SetParent(wrist);
        var finger = AddBone("finger", mitten, new Vector3(-0.03f, 0.2f, 0.06f));
        finger.Object.Add(new PlasmaBallInteractor());
        var solver = astronaut.Object.Add(
            new CCDSolver
            {
                MaxIterations = 12,
                Bones = [new(shoulder), new(elbow), new(wrist), new(seat, weight: 0), new(mitten, weight: 0), new(finger)],
            }
        );
        return (astronaut.Object.Add(new CCDIKController { _IK = solver }), finger);

        static Transform AddBone(string name, Transform parent, Vector3 position)
        {
            var bone = new SceneObject(name, parent).Transform;
            bone.LocalPosition = position;
            return bone;
        }
    }
}
