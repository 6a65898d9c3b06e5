using static MovementData;

/// <summary>
/// Factory for the robot arm and the power glove that steers it. Both stand on the floor:
/// <code>RobotArm.Place(pen); RobotArm.PlaceGlove(besideThePlayer);</code>
/// The arm points where the glove points, so it should face the way that the player does, and stand some 0.7 m to the right.
/// </summary>
internal static class RobotArm
{
    const string MODEL = "common/robot";
    const string GLOVE = "power_glove";
    const string STAND = "PowerGloveStand";
    const int JOINTS = 3;
    const int BLOCKS = 4;
    const float PINCH_ANGLE = 16; // degrees

    // Metres from the middle of the claw.
    const float GRAB_RADIUS = 0.09f;
    const float DROP_DISTANCE = 0.3f;

    /// <summary>
    /// Places the arm and its low table, 0.85 m ahead and to the left. Returns the four blocks, which lie where the claw comes down.
    /// </summary>
    public static Item[] Place(Transform locator)
    {
        var arm = Model.Load(MODEL).Place("robot_arm", locator);
        arm.Add(
            new RoboHand
            {
                _Hand = PlaceClaw(arm.Part("claw")),
                _ArmJoints = [.. Enumerable.Range(1, JOINTS).Select(number => new RoboHand.ArmJoint(arm.Part($"arm_{number}").Transform))],
                _WristJoint = arm.Part("wrist").Transform,
                _PlayerHandAttachPointData = PlayerHands.AttachPoint(isRight: false),
                _PowerGloveItemData = ItemKind(GLOVE),
            }
        );
        return
        [
            .. Enumerable.Range(1, BLOCKS).Select(number => PlaceBlock($"block_{number}", arm.Part($"block_place_{number}").Transform)),
        ];
    }

    /// <summary>Places the stand, with the glove on it. The glove fits the left hand only.</summary>
    public static Item PlaceGlove(Transform locator)
    {
        var stand = Model.Load(MODEL).Place("glove_stand", locator);
        var seat = AttachRing.Place(stand.Part("glove_seat").Transform, STAND, stand.Part("glove_ring").Transform, radius: 0.12f);

        // The glove can't be pushed, or the left hand would knock it out of the right one while it is put on.
        var glove = LooseItems.Place(MODEL, GLOVE, seat.Transform, mass: 0.4f, GameLayers.NO_HAND_PUSH);
        glove.Object.Add(new PowerGlove());
        var attachable = glove.Fits(
            new AttachSettings { _AttachPoint = seat.Data },
            new AttachSettings { _AttachPoint = PlayerHands.AttachPoint(isRight: false) }
        );
        attachable._OptionalStartingAttachPoint = new(seat.Data);
        attachable._canAttachIfNotHeld = false;
        return glove;
    }

    /// <summary>Blocks are the robot's: the player's hands don't fetch them, and they are never recalled.</summary>
    static Item PlaceBlock(string node, Transform locator)
    {
        var block = LooseItems.Place(MODEL, node, locator, mass: 0.3f, GameLayers.NO_GRAB);
        block.InteractiveObject._isForPlayerHands = false;
        block.InteractiveObject._useItemRetrieval = false;
        return block;
    }

    static RoboHandInteractor PlaceClaw(SceneObject claw)
    {
        // A hand's palm faces down its own Y axis; the claw opens forwards.
        var grip = claw.Part("claw_grip").Transform;
        grip.LocalRotation = Rotations.Euler(-90, 0, 0);

        claw.Add(new Body { IsKinematic = true });
        var hand = claw.Add(
            new RoboHandInteractor
            {
                _buttonInputController = VXInput.Controller.LHandController,
                _startActive = false,
                _useDistanceGrab = false,
                interactionCenter = grip,
                interactionRadius = GRAB_RADIUS,
                dropDistance = DROP_DISTANCE,
                layerMask = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.NO_HAND_PUSH, GameLayers.NO_GRAB),
                queryTriggers = TriggerMode.Ignore,
            }
        );
        claw.Add(new HeldCollisionFilter());
        AddPincer(claw.Part("pincer_left"), MovementAxis.Y, "Lever_Detent");
        AddPincer(claw.Part("pincer_right"), MovementAxis.NegY, sound: "");
        return hand;

        void AddPincer(SceneObject part, MovementAxis axis, string sound)
        {
            var pincer = part.Add(
                new RotatorTriggeredObject
                {
                    _Movement = Along(axis, PINCH_ANGLE),
                    _ForwardMoveSettings = { _moveTime = 0.12f, _triggerSound = sound },
                    _ReverseMoveSettings = { _moveTime = 0.2f },
                }
            );
            hand.Events.OnSelectDown.Subscribe(() => pincer.PlayForward());
            hand.Events.OnSelectUp.Subscribe(() => pincer.PlayReverse());
        }
    }
}
