using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>Builds the player for a scene: the camera rig, two hands and a mouth.</summary>
internal static class PlayerRig
{
    // Metres from the palm.
    const float GRAB_RADIUS = 0.1f;
    const float DROP_DISTANCE = 0.3f;

    const float MOUTH_RADIUS = 0.075f;      // metres

    public static void Place(Pose spawnPose, Camera camera)
    {
        var player = new SceneObject("Player");
        player.Transform.SetPose(spawnPose.Position, spawnPose.Rotation);
        player.Add(new VXCameraRig());
        player.Add(camera);
        player.Add(new UpdateViewPosition());
    }

    public static void PlaceHands()
    {
        PlaceHand("Left hand", isRight: false, VXNode.LeftHand, VXInput.Controller.LHandController);
        PlaceHand("Right hand", isRight: true, VXNode.RightHand, VXInput.Controller.RHandController);
    }

    public static void PlaceMouth()
    {
        var mouth = new SceneObject("Mouth") { Layer = Layers.Find(GameLayers.NO_GRAB) };
        // Tilted up, so that a flame breath meets the line of sight about a metre ahead.
        mouth.Add(new VXTrackedNodeHelper { nodeToAttachWith = VXNode.Head, positionOffset = new Vector3(0, -0.09f, 0.05f), rotationOffset = new Vector3(-5, 0, 0) });
        mouth.Add(new Body { IsKinematic = true });
        mouth.Add(new SphereCollider { Radius = MOUTH_RADIUS, IsTrigger = true });
        mouth.Add(new PlayerMouth
        {
            _EatAction = mouth.Add(new EatAction()),
            _FlameBreath = new()
            {
                BurnAction = mouth.Add(new BurnAction { _mustBeActivated = true }),
                Particles = ItemEffects.FlameBreath().PlaceUnder(mouth.Transform, new Vector3(0, -0.03f, 0.16f), pitch: 88),
                distance = 1.5f,
                duration = 3,
                layerMask = ~Layers.Mask(GameLayers.PLAYER_HAND, GameLayers.TELEPORT_POINT),
                sound = "Flame_Breath",
            },
        });
    }

    static void PlaceHand(string name, bool isRight, VXNode node, VXInput.Controller controller)
    {
        var hand = new SceneObject(name);
        // Held items sit between palm and fingers. The palm faces along its Z axis on the left hand, and against it on the right.
        var gripCentre = new SceneObject("Middle", hand.Transform).Transform;
        gripCentre.LocalPosition = new Vector3(0, -0.03f, 0.02f);
        var palm = new SceneObject("Palm", hand.Transform).Transform;
        palm.SetLocalPose(new Vector3(0, -0.02f, 0), Rotations.Euler(isRight ? -90 : 90, 0, 0));

        hand.Add(new Glove(isRight));
        hand.Add(new VXInteractorHand
        {
            attachParams = { nodeToAttachWith = node },
            controller = controller,
            interactionCenter = gripCentre,
            interactionRadius = GRAB_RADIUS,
            dropDistance = DROP_DISTANCE,
            layerMask = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.NO_HAND_PUSH, GameLayers.ITEM_IN_INVENTORY),
            queryTriggers = TriggerMode.Include,
            _PalmLocation = palm,
            // Distance grab is not in use yet.
            _useDistanceGrab = false,
        });
        hand.Add(new ProximityInteractor { _Center = palm });
        hand.Add(new HeldCollisionFilter());
        hand.Add(new Luggage());
        hand.Add(new PlayerHandSelfTrigger());
        UILaserPointer.Place(node, controller);
    }
}
