/// <summary>Builds the player's fanny pack: the waistband, the purse and its four wells.</summary>
internal static class FannyPackBuilder
{
    const string MODEL = "common/pack";
    const int JOINT_COUNT = 13,
        SLOT_COUNT = 4;

    /// <summary>Degrees by which the open purse tips towards the eyes.</summary>
    const float TILT = 30;

    // Metres.
    const float FULL_PULL = 0.29f;
    const float OPEN_HALF_WIDTH = 0.33f;
    const float SLOT_RADIUS = 0.075f;
    const float WELL_HALF_WIDTH = 0.06f;
    const float GRIP_RADIUS = 0.025f;
    const float EYE_DISTANCE = 0.6f; // from the open purse

    /// <summary>
    /// The share of a well's distance from the middle that follows the width of the opening. The rest follows the slot's scale.
    /// </summary>
    const float STRETCH = 0.15f;

    /// <summary>
    /// The band has one joint more on its left, so the opening's centre is off the middle by this share of the half-width.
    /// </summary>
    const float CENTRE_BIAS = 0.06f;

    static InventorySlotOffsetData SlotOffsets => Asset("FannyPack", static name => new InventorySlotOffsetData
        {
            Name = name,
            _minMaxCenterOffsetY = (-0.005f, -0.05f),
            _minMaxCenterOffsetZ = (0.2f, 0.1f),
            _minMaxScale = (0.36f, 1),
            _minLocalRot = new Vector3(90 + TILT + 10, 0, 0),
        });

    public static InventoryFannyPack Place(Transform player)
    {
        var pack = new SceneObject("Fanny pack", player);
        var waist = PlaceWaist(pack.Transform);
        var purse = Model.Load(MODEL).Place("purse", pack.Transform);
        // The stand-in for a missing model has no skinned mesh.
        var skin = purse.GetInChildren<SkinnedRenderer>() ?? purse.Add(new SkinnedRenderer());
        var fannyPack = pack.Add(
            new InventoryFannyPack
            {
                _PantsWaist = waist,
                _Anim = purse.Add(new FannyPackAnim { _Renderer = skin, _Dividers = PlaceDividers(waist) }),
                _InventorySlots =
                [
                    .. Enumerable
                        .Range(1, SLOT_COUNT)
                        .Select(number => PlaceSlot(number, pack.Transform, purse.Part($"well_{number}").Transform)),
                ],
                _waistOffset = new Vector3(0, -0.04f, -0.04f),
                _localBounds = Bounds.FromCentre(new Vector3(0, 0, 0.2f), new Vector3(0.3f, 0.1f, 0.14f)),
                _viewRaycastSettings = new()
                {
                    _distance = 2,
                    _radius = 0.04f,
                    _LayerMask = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.NO_HAND_PUSH),
                    _QueryTriggers = TriggerMode.Ignore,
                },
                _viewBlockPullbackAmount = -0.04f,
            }
        );
        pack.Add(new InventoryOpening { _InventoryFannyPack = fannyPack });
        pack.Add(new InventoryGhost(fannyPack));
        pack.Add(new InventoryRims(fannyPack));
        pack.Add(new InventoryOutline(fannyPack));
        pack.Add(new FannyPackInfo(fannyPack));
        return fannyPack;
    }

    static PantsWaist PlaceWaist(Transform pack)
    {
        var band = Model.Load(MODEL).Place("waistband", pack);
        var (grab, inHandle, outHandle) = (ControlPoint("band_grab"), ControlPoint("band_grab_in"), ControlPoint("band_grab_out"));
        inHandle.SetParent(grab);
        outHandle.SetParent(grab);
        var waist = band.Add(
            new PantsWaist
            {
                _JointsParent = band.Transform,
                _Joints = [.. Enumerable.Range(0, JOINT_COUNT).Select(i => band.Part($"band_{i}").Add(new PantsWaistJoint()))],
                _SplineInfluenceSpringSettings = new(dampingRatio: 1, frequency: 8),
                _InwardRotCurve = Curve.Smooth((0, 0), (0.5f, 0.6f), (1, 0)),
                _StartControlPoint = ControlPoint("band_start"),
                _StartHandle = ControlPoint("band_start_handle"),
                _EndHandle = ControlPoint("band_end_handle"),
                _EndControlPoint = ControlPoint("band_end"),
                _GrabLocation = new()
                {
                    _ControlPoint = grab,
                    _InHandle = inHandle,
                    _OutHandle = outHandle,
                    _springSettings = new(dampingRatio: 0.6f, frequency: 22),
                    _maxDistFromHome = FULL_PULL,
                    _maxHandlePosMultiplier = 4.6f,
                },
            }
        );
        MakeGrabbable(grab.Object, waist);
        return waist;

        Transform ControlPoint(string name)
        {
            var point = new SceneObject(name, band.Transform).Transform;
            point.LocalPosition = Model.Load(MODEL).Node(name).Position;
            return point;
        }
    }

    static void MakeGrabbable(SceneObject grab, PantsWaist waist)
    {
        // Only attach points notice this trigger; the glasses point is the one that matters.
        grab.Layer = Layers.Find(GameLayers.NO_GRAB);
        grab.Add(new Body { IsKinematic = true });
        grab.Add(new SphereCollider { Radius = 0.1f, IsTrigger = true });

        // Hands find this layer, and nothing collides with it. The two bars run along the band from its middle past the side grips.
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var grip = new SceneObject("Grip", grab.Transform) { Layer = Layers.Find(GameLayers.ITEM_IN_INVENTORY) };
            grip.Transform.SetLocalPose(new Vector3(0.1f * side, 0, -0.03f), Rotations.Euler(0, 25 * side, 0));
            grip.Add(
                new CapsuleCollider
                {
                    Radius = GRIP_RADIUS,
                    Height = 0.24f,
                    Axis = Vector3.UnitX,
                    IsTrigger = true,
                }
            );
        }

        grab.Add(new PantsWaistInteractiveObject { _PantsWaist = waist });
        grab.Add(
            new VXPhysicsSFX
            {
                _physicsSFXData = Asset("Waistband", static name => new PhysicsSFXData
                {
                    Name = name,
                    _substanceSoundGroup = new() { grabSound = "FannyPack_Open", releaseSound = "FannyPack_Close" },
                }),
                playReleaseSounds = true,
                playCollisionSounds = false,
            }
        );
        grab.Add(new PantsWaistOptionsTrigger { _GlassesAttachPoint = PlayerHead.GlassesPoint });
    }

    static FannyPackAnim.Dividers PlaceDividers(PantsWaist waist)
    {
        var parent = new SceneObject("Dividers", waist.Transform).Transform;
        parent.LocalPosition = waist.GrabPoint.ControlPoint.LocalPosition - 0.008f * Vector3.UnitZ;
        return new()
        {
            _DividersParent = parent,
            _LeftDivider = PlaceTab(-0.045f),
            _RightDivider = PlaceTab(0.045f),
            _maxHorizontalDistance = 0.06f,
        };

        Transform PlaceTab(float x)
        {
            var tab = Model.Load(MODEL).Place("tab", parent).Transform;
            tab.LocalPosition = new Vector3(x, 0, 0);
            return tab;
        }
    }

    /// <param name="bone">The purse's bone under this well.</param>
    static InventorySlot PlaceSlot(int number, Transform pack, Transform bone)
    {
        // A slot looks down into the opening, with its up axis pointing away from the body. An item in it then looks upright to the player.
        var slot = new SceneObject($"Slot {number}", pack);
        var x = bone.LocalPosition.X;
        var seat = new SceneObject("Seat", slot.Transform);
        seat.Transform.SetLocalPose(new Vector3((1 - STRETCH) * x, 0, 0), Rotations.Euler(-TILT, 0, 0));
        bone.SetParent(seat.Transform);
        bone.SetLocalPose(Vector3.Zero, Rotations.Euler(-90, 0, 0));

        // Items stand out of their wells. They lean towards the eyes, or they would seem to lie beside the middle. A flat one's lower edge
        // would sink into the floor, so all are raised by that much.
        var lean = MathF.Atan2(x, EYE_DISTANCE);
        var place = new SceneObject("Item's place", seat.Transform).Transform;
        place.SetLocalPose(
            new Vector3(0, 0, -WELL_HALF_WIDTH * MathF.Sin(Math.Abs(lean))),
            Rotations.Euler(0, float.RadiansToDegrees(lean), 0)
        );

        var trigger = new SceneObject($"{nameof(InventorySlot)}_{number}", seat.Transform);
        trigger.Add(new Body { IsKinematic = true });
        trigger.Add(
            new CapsuleCollider
            {
                Radius = SLOT_RADIUS,
                Height = 0.26f,
                Centre = new Vector3(0, 0, -0.04f),
                IsTrigger = true,
            }
        );
        trigger.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>(trigger.Name) });
        var point = trigger.Add(
            new InventorySlotPoint
            {
                _Data = InventorySlot.Kind,
                _uniqueID = number,
                _mustBeActivated = true,
                _OptionalAttachLocation = place,
            }
        );
        var rim = Model.Load(MODEL).Place("well", bone).Part("well_rim");
        rim.Add(new AttachRing { _AttachPoint = point });

        return slot.Add(
            new InventorySlot
            {
                _AttachPoint = point,
                _Rim = rim,
                _OffsetData = SlotOffsets,
                _centerOffsetX = STRETCH * x / OPEN_HALF_WIDTH + CENTRE_BIAS,
            }
        );
    }
}
