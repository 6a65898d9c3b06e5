/// <summary>Builds the player for a scene: the camera rig, two hands and a mouth.</summary>
internal static class PlayerRig
{
    /// <summary>
    /// With the centre 9 cm below and 5 cm ahead of the head node, the sphere's top stays 1.5 cm
    /// under the node and its front reaches 12.5 cm ahead.
    /// </summary>
    const float MOUTH_RADIUS = 0.075f; // metres

    /// <summary>
    /// The caller's camera goes on the player object itself, not on a child.
    /// </summary>
    public static SceneObject Place(Pose spawnPose, Camera camera)
    {
        var player = new SceneObject("Player");
        player.Transform.SetPose(spawnPose.Position, spawnPose.Rotation);
        player.Add(new VXCameraRig());
        player.Add(camera);
        player.Add(new UpdateViewPosition());
        return player;
    }

    /// <summary>
    /// Arguments are evaluated in order, so the left hand is placed, then the right, before the
    /// skins receive both.
    /// </summary>
    public static void PlaceHands() => HandSkins.All.Place(PlayerHands.Place(isRight: false), PlayerHands.Place(isRight: true));

    /// <summary>
    /// The mouth isn't parented to the player; only the tracked node helper ties it to the head.
    /// </summary>
    public static PlayerMouth PlaceMouth()
    {
        var mouth = new SceneObject("Mouth") { Layer = Layers.Find(GameLayers.NO_GRAB) };
        // Tilted up, so that a flame breath meets the line of sight about a metre ahead.
        mouth.Add(
            new VXTrackedNodeHelper
            {
                nodeToAttachWith = VXNode.Head,
                positionOffset = new Vector3(0, -0.09f, 0.05f),
                rotationOffset = new Vector3(-5, 0, 0),
            }
        );
        mouth.Add(new Body { IsKinematic = true });
        // A trigger, so that food and other objects overlap the mouth instead of bumping into it.
        mouth.Add(new SphereCollider { Radius = MOUTH_RADIUS, IsTrigger = true });
        // The initialiser runs first, so the eat and burn actions are already on the mouth when
        // PlayerMouth is added.
        return mouth.Add(
            new PlayerMouth
            {
                _EatAction = mouth.Add(new EatAction { _ExcludedEdibleIDs = [PlayerMouth.NotForPlayers] }),
                _FlameBreath = new()
                {
                    BurnAction = mouth.Add(new BurnAction { _mustBeActivated = true }),
                    Particles = ItemEffects.FlameBreath().PlaceUnder(mouth.Transform, new Vector3(0, -0.03f, 0.16f), pitch: 88),
                    distance = 1.5f,
                    duration = 3,
                    layerMask = ~Layers.Mask(GameLayers.PLAYER_HAND, GameLayers.TELEPORT_POINT),
                    sound = "Flame_Breath",
                },
            }
        );
    }
}
