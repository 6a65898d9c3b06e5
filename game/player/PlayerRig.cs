using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>What the player is in every scene: a place to stand, eyes, and two hands.</summary>
internal static class PlayerRig
{
    // Metres from the palm.
    const float REACH = 0.1f;
    const float DROP_DISTANCE = 0.3f;

    public static void Place(Pose start, Camera eyes)
    {
        var player = new SceneObject("Player");
        player.Transform.SetPose(start.Position, start.Rotation);
        player.Add(new VXCameraRig());
        player.Add(eyes);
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
        // What is taken lies between palm and fingers. The palm faces along its Z axis on the left hand, and against it on the right.
        var middle = new SceneObject("Middle", hand.Transform).Transform;
        middle.LocalPosition = new Vector3(0, -0.03f, 0.02f);
        var palm = new SceneObject("Palm", hand.Transform).Transform;
        palm.SetLocalPose(new Vector3(0, -0.02f, 0), Rotations.Euler(isRight ? -90 : 90, 0, 0));

        hand.Add(new Glove(isRight));
        hand.Add(new VXInteractorHand
        {
            attachParams = { nodeToAttachWith = node },
            controller = controller,
            interactionCenter = middle,
            interactionRadius = REACH,
            dropDistance = DROP_DISTANCE,
            layerMask = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.ITEM_IN_INVENTORY),
            queryTriggers = TriggerMode.Hit,
            _PalmLocation = palm,
            // Nothing flies into a hand yet.
            _useDistanceGrab = false,
        });
        hand.Add(new ProximityInteractor { _Center = palm });
        hand.Add(new HandClearance());
        hand.Add(new Luggage());
        PanelPointer.Place(node, controller);
    }
}
