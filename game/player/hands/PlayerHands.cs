/// <summary>Builds the player's hands. In a hand's own space the fingers point along +Z and the palm faces -Y.</summary>
internal static class PlayerHands
{
    const string MODEL = "common/gloves";

    // Metres from the palm.
    const float GRAB_RADIUS = 0.1f;
    const float DROP_DISTANCE = 0.3f;
    const float WEAR_RADIUS = 0.07f;
    const float LANDING_DISTANCE = 0.05f;

    // On the back of the hand, where flies sit down if it is sticky.
    static readonly Vector3[] _flyPlaces = [new(0.018f, 0.03f, 0.01f), new(-0.022f, 0.03f, -0.022f), new(-0.004f, 0.03f, 0.055f)];

    /// <summary>The attach point on one hand, for items that are worn like a glove.</summary>
    public static AttachPointData AttachPoint(bool isRight) => AttachPointKind(isRight ? "PlayerRightHand" : "PlayerLeftHand");

    public static HavrelHand Place(bool isRight)
    {
        var (node, controller) = isRight
            ? (VXNode.RightHand, VXInput.Controller.RHandController)
            : (VXNode.LeftHand, VXInput.Controller.LHandController);
        var root = new SceneObject(isRight ? "Right hand" : "Left hand");
        // Held items sit between palm and fingers. The palm faces along its Z axis on the left hand, and against it on the right.
        var gripCentre = Locator("Middle", root.Transform, new Vector3(0, -0.03f, 0.02f));
        var palm = Locator("Palm", root.Transform, new Vector3(0, -0.02f, 0.018f));
        palm.LocalRotation = Rotations.Euler(isRight ? -90 : 90, 0, 0);

        root.Add(new Body { IsKinematic = true });
        // One box for the palm and one for all fingers: enough to push with, and no gaps for objects to catch in.
        root.Add(
            new BoxCollider
            {
                Size = new Vector3(0.09f, 0.042f, 0.1f),
                Centre = new Vector3(0, 0, -0.02f),
                Surface = "Clothing",
            }
        );
        root.Add(
            new BoxCollider
            {
                Size = new Vector3(0.085f, 0.03f, 0.09f),
                Centre = new Vector3(0, 0, 0.075f),
                Surface = "Clothing",
            }
        );
        root.Add(new HandCollider());
        var art = Locator("Hand art", root.Transform, Vector3.Zero);
        var hand = root.Add(
            new HavrelHand
            {
                attachParams = { nodeToAttachWith = node },
                controller = controller,
                interactionCenter = gripCentre,
                interactionRadius = GRAB_RADIUS,
                dropDistance = DROP_DISTANCE,
                layerMask = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.NO_HAND_PUSH, GameLayers.ITEM_IN_INVENTORY),
                queryTriggers = TriggerMode.Include,
                _PalmLocation = palm,
                _distanceGrabRaycastLayerMask = GameLayers.Scenery,
                _FollowTarget = root.Add(
                    new FollowTarget
                    {
                        _OptionalFollowTransforms = [.. _flyPlaces.Select(place => Locator("Fly place", art, place))],
                        _maxFollowers = _flyPlaces.Length,
                        _minFollowRadius = LANDING_DISTANCE,
                    }
                ),
                _HandArtContainer = art,
            }
        );
        root.Add(new ProximityInteractor { _Center = palm });
        root.Add(new HeldCollisionFilter());
        root.Add(new PassThroughFilter { _Hand = hand });
        root.Add(new AvatarHandInfo(isRight));
        PlaceModel(hand);
        root.SetLayer(GameLayers.PLAYER_HAND);

        PlaceSelfTrigger(hand);
        PlaceAttachPoint(hand);
        UILaserPointer.Place(node, controller);
        return hand;
    }

    static void PlaceModel(HavrelHand hand)
    {
        var model = new SceneObject("Hand model", hand.HandArtContainer);
        var rig = Model.Load(MODEL).Place(hand.IsRight ? "rig_right" : "rig_left", model.Transform);
        hand._Anim = model.Add(
            new HavrelHandAnim
            {
                _Hand = hand,
                _controller = hand.controller,
                _Animator = model.Add(new Animator(Run.Get<FingerLayers>().Graph)),
            }
        );
        model.Add(
            new PlayerIKHand
            {
                _HandInteractor = hand,
                _ArmAttachLocation = Locator("Arm attach location", model.Transform, new Vector3(0, 0, -0.085f)),
                // The stand-in for a missing model has neither bones nor a skinned mesh.
                _IKFingers = rig.GetInChildren<SkinnedRenderer>() is null ? [] : CreateFingers(model.Transform),
            }
        );

        var skin = rig.GetInChildren<SkinnedRenderer>() ?? rig.Add(new SkinnedRenderer());
        skin.Object.Add(new PlayerHandRenderer { _HandInteractor = hand, _Renderer = skin });
        skin.Object.Add(
            new WettableObject
            {
                _WettableProperty = hand.Object.Add(new WettableProperty { _FollowTarget = hand.FollowTarget }),
                _Renderers = [skin],
            }
        );
    }

    static IKFinger[] CreateFingers(Transform model)
    {
        var fist = new Vector3(78, 98, 58);
        return
        [
            new(model, "thumb", new Vector3(56, 42, 30)),
            new(model, "index", fist),
            new(model, "middle", fist),
            new(model, "pinky", fist),
        ];
    }

    /// <summary>Meets the other hand's, also while the hand is too slack to push anything.</summary>
    static void PlaceSelfTrigger(HavrelHand hand)
    {
        var trigger = new SceneObject("Self trigger", hand.Transform) { Layer = Layers.Find(GameLayers.PLAYER_HAND_SELF) };
        trigger.Add(
            new BoxCollider
            {
                Size = new Vector3(0.09f, 0.042f, 0.17f),
                Centre = new Vector3(0, 0, 0.025f),
                IsTrigger = true,
            }
        );
        trigger.Add(new PlayerHandSelfTrigger());
    }

    static void PlaceAttachPoint(HavrelHand hand)
    {
        var point = new SceneObject("Hand attach point", hand.Transform);
        point.Add(new Body { IsKinematic = true });
        point.Add(new SphereCollider { Radius = WEAR_RADIUS, IsTrigger = true });
        var attachPoint = point.Add(
            new ItemAttachPoint
            {
                _Data = AttachPoint(hand.IsRight),
                _mustBeActivated = true,
                _startActivated = true,
                _canAttachedObjectsSaveAttachState = false,
            }
        );
        point.Add(new PlayerHandAttachPoint { _Hand = hand, _AttachPoint = attachPoint });
    }

    static Transform Locator(string name, Transform parent, Vector3 position)
    {
        var locator = new SceneObject(name, parent).Transform;
        locator.LocalPosition = position;
        return locator;
    }

    /// <summary>An open hand, and over it one layer for each finger that closes it.</summary>
    sealed class FingerLayers
    {
        public AnimatorGraph Graph { get; } = Make(Model.Load(MODEL).Clips);

        static AnimatorGraph Make(ModelClips clips)
        {
            var graph = new AnimatorGraph().Float("fist").Float("squash").Trigger("toot");
            // A lifted thumb stands well clear of a fist; a lowered one lies across it, but only beside an open hand.
            graph.Layer("Base Layer").State("Open", BlendTree.Blend1D("fist", (0.7f, clips["flat"]), (0.9f, clips["thumb_up"])));
            graph.Layer("Thumb", 0, "thumb_1").State("Lowered", BlendTree.Blend1D("fist", (0.15f, clips["relaxed"]), (1, clips["fist"])));
            graph.Layer("Index", 0, "index_1").State("Curled", clips["fist"]);
            graph.Layer("Middle", 0, "middle_1").State("Curled", clips["fist"]);
            graph.Layer("Pinky", 0, "pinky_1").State("Curled", clips["fist"]);

            var toot = graph.Layer("Toot");
            toot.State("Still");
            toot.State(
                "Toot",
                new Clip("toot", 0.4f).WithCurve(
                    "squash",
                    Curve.Smooth((0, 0), (0.05f, -0.1f), (0.16f, 0.16f), (0.27f, -0.05f), (0.36f, 0))
                )
            );
            toot.FromAny().To("Toot").If("toot");
            toot.From("Toot").To("Still").AtEnd();
            return graph;
        }
    }
}
