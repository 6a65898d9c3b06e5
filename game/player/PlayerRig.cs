using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>Builds the player for a scene: the camera rig and two hands.</summary>
internal static class PlayerRig
{
    // Metres from the palm.
    const float GRAB_RADIUS = 0.1f;
    const float DROP_DISTANCE = 0.3f;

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
            layerMask = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.ITEM_IN_INVENTORY),
            queryTriggers = TriggerMode.Include,
            _PalmLocation = palm,
            // Distance grab is not in use yet.
            _useDistanceGrab = false,
        });
        hand.Add(new ProximityInteractor { _Center = palm });
        hand.Add(new HeldCollisionFilter());
        hand.Add(new Luggage());
        UILaserPointer.Place(node, controller);
    }
}
