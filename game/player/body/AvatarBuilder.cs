/// <summary>Builds the avatar on the camera rig's object.</summary>
internal static class AvatarBuilder
{
    /// <summary>
    /// The head must exist before the Player is created, because Player.OnCreate falls back on its
    /// transform for a hand that has no tracked node. PlaceBody comes later: what it adds reads
    /// Player.instance, which that same OnCreate sets.
    /// </summary>
    public static Player Place(SceneObject rig, PlayerMouth mouth) =>
        rig.Add(
            new Player
            {
                _Head = PlaceHead(),
                _Mouth = mouth,
                _FannyPack = FannyPackBuilder.Place(rig.Transform),
            }
        );

    /// <summary>Adds the visible body, its footsteps and the comfort modes. Both hands must be in the scene.</summary>
    public static void PlaceBody(Player player)
    {
        OutfitBuilder.Place(player);
        ArmBuilder.Place(VXInput.Controller.LHandController);
        ArmBuilder.Place(VXInput.Controller.RHandController);
        player.Object.Add(new PlayerFootsteps());
        player.Object.Add(new PlayerGiantModeController());
        new SceneObject("Head position").Add(new PlayerHeadOptionsPositionTracker());
    }

    /// <summary>
    /// The head object gets no parent here, as the node helper ties it to the tracked head. The two
    /// trigger spheres overlap: their centres are 0.13 m apart and their radii add up to 0.26 m, so
    /// an item can touch both at once.
    /// </summary>
    static PlayerHead PlaceHead()
    {
        var head = new SceneObject("Head");
        head.Add(new VXTrackedNodeHelper { nodeToAttachWith = VXNode.Head });
        return head.Add(
            new PlayerHead
            {
                _AttachPoints =
                [
                    PlaceWearablePoint(
                        head,
                        PlayerHead.HatPoint,
                        centre: new Vector3(0, 0.13f, 0.03f),
                        radius: 0.15f,
                        wornAt: new Vector3(0, 0.099f, -0.02f)
                    ),
                    PlaceWearablePoint(
                        head,
                        PlayerHead.GlassesPoint,
                        centre: new Vector3(0, 0, 0.04f),
                        radius: 0.11f,
                        wornAt: new Vector3(0, 0, 0.05f)
                    ),
                ],
            }
        );
    }

    /// <summary>Positions are relative to the eyes, in metres.</summary>
    static ItemAttachPoint PlaceWearablePoint(SceneObject head, AttachPointData type, Vector3 centre, float radius, Vector3 wornAt)
    {
        var point = new SceneObject(type.Name, head.Transform);
        point.Transform.LocalPosition = centre;
        var location = new SceneObject("Worn", point.Transform).Transform;
        // Both positions are given from the eyes, but this object hangs below the point, so the
        // centre is taken off. That leaves (0, -0.031, -0.05) for the hat and (0, 0, 0.01) for the
        // glasses.
        location.LocalPosition = wornAt - centre;
        point.Add(new Body { IsKinematic = true });
        point.Add(new SphereCollider { Radius = radius, IsTrigger = true });
        // The type's name is also the asset's key, so a new kind of attach point needs an instance
        // ID asset of the same name.
        point.Add(new VXInstanceID { _Data = NamedAssets.Asset<VXInstanceIDData>(type.Name) });
        return point.Add(new ItemAttachPoint { _Data = type, _OptionalAttachLocation = location });
    }
}
