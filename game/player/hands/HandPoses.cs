/// <summary>
/// Authors where hands lie on things. Items and the standard controls need nothing: they get a hand pose from their colliders.
/// <code>
/// jug.HeldBy(new Vector3(0.09f, 0.09f, 0), ahead: -Vector3.UnitX);   // by its handle, spout ahead
/// HandPoses.FromColliders(ball);                                     // wherever the hand meets it
/// </code>
/// </summary>
internal static class HandPoses
{
    const float HANDLE_LENGTH = 0.09f; // metres

    /// <summary>
    /// Gives an object one hand pose that covers all its colliders, also those that have yet to be shown: a menu is built out of sight.
    /// </summary>
    public static VXHandPose FromColliders(SceneObject obj) =>
        Assign(
            obj,
            new SceneObject("Hand pose", obj.Transform).Add(
                new VXHandPose { _Colliders = [.. obj.GetAllInChildren<Collider>(includeInactive: true)] }
            )
        );

    /// <summary>Has the item held by a handle, which needs no collider of its own. All vectors are in the item's space.</summary>
    /// <param name="item">The item.</param>
    /// <param name="handle">The middle of the fist.</param>
    /// <param name="ahead">Points ahead while the item is carried; +Z by default.</param>
    /// <param name="up">Points up while the item is carried, along the handle; +Y by default.</param>
    /// <param name="radius">Half the handle's thickness, in metres.</param>
    /// <param name="inwardTurn">Degrees towards the other hand, for an item that the fist would hide.</param>
    public static Item HeldBy(
        this Item item,
        Vector3 handle,
        Vector3? ahead = null,
        Vector3? up = null,
        float radius = 0.01f,
        float inwardTurn = 0
    )
    {
        var grip = item.Object.Add(
            new ItemGrip
            {
                _ahead = ahead ?? Vector3.UnitZ,
                _up = up ?? Vector3.UnitY,
                _inwardTurn = inwardTurn,
            }
        );
        var place = new SceneObject("Hand pose", item.Transform);
        place.Transform.SetLocalPose(handle, Rotations.Look(grip._ahead, grip._up));
        var shape = place.Add(
            new CapsuleCollider
            {
                Radius = radius,
                Height = HANDLE_LENGTH,
                Axis = Vector3.UnitY,
                Enabled = false,
            }
        );
        Assign(item.Object, place.Add(new VXHandPose { _Colliders = [shape] }));
        return item;
    }

    /// <summary>
    /// Gives a crank or dial a hand pose that follows its knob, but doesn't go round with it: the wrist stays on the player's side.
    /// </summary>
    /// <param name="handle">The crank or dial.</param>
    /// <param name="maxTwist">Degrees by which the wrist turns along, before a dial slips through the fingers. 0 for a crank.</param>
    public static void ForTurning(AnchoredInteractiveObject handle, float maxTwist = 0)
    {
        var (pose, hub, axis) = (FromColliders(handle.Object), handle.Transform.Position, ((IFixture)handle).Axis);
        if (
            handle
                .Object.GetAllInChildren<Collider>(includeInactive: true)
                .MaxBy(collider => Vectors.ProjectOnPlane(collider.Bounds.Centre - hub, axis).Length())
            is not { } knob
        )
            return;

        if (maxTwist == 0)
            pose._Colliders = [knob];

        pose.Transform.Position = knob.Bounds.Centre;
        pose.Object.Add(new Swivel { _Handle = handle, _maxTwist = maxTwist });
    }

    static VXHandPose Assign(SceneObject obj, VXHandPose pose)
    {
        var settings = obj.Add(new VXHandPoseSettings { _Poses = [pose] });
        obj.Get<VXInteractiveObjectBase>()?._OptionalHandPoseSettings = settings;
        return pose;
    }

    /// <summary>Undoes its parent's rotation, before the hands are posed.</summary>
    [Order(Order.HANDS - 1)]
    sealed class Swivel : Component
    {
        internal required VXInteractiveObjectBase _Handle;
        internal required float _maxTwist;

        Quaternion _lastTurn = Quaternion.Identity;

        /// <summary>How far the wrist has turned since it took hold: an axis times degrees.</summary>
        Vector3 _twist;

        protected override void OnLate()
        {
            var turn = Transform.Parent!.LocalRotation;
            var twist = _twist + Rotations.ToRotationVector(turn * Quaternion.Conjugate(_lastTurn));
            _lastTurn = turn;
            _twist = _Handle.HasInteractor() ? Vectors.Towards(Vector3.Zero, twist, _maxTwist) : Vector3.Zero;
            Transform.LocalRotation = Quaternion.Conjugate(turn) * Rotations.FromRotationVector(_twist);
        }
    }
}
