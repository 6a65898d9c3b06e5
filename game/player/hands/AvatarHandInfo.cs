/// <summary>Describes one of the player's hands to the desk controls.</summary>
internal sealed class AvatarHandInfo(bool isRight) : Component, IAvatarHand
{
    VXInteractorHand _hand = null!;
    Transform _model = null!;

    /// <summary>
    /// Touch objects such as buttons can be selected too, but don't count as held.
    /// </summary>
    public SceneObject? Held => Selected is null or VXTouchInteractiveObject ? null : Selected.Object;

    public bool IsCarrying => Selected is VXPhysicsInteractiveObject;

    public Pose HeldPose
    {
        get
        {
            // An item that collides with static geometry while held takes its pose from the hand's
            // pickup transform instead of its own. Equippable items are exempt.
            var followsPickup =
                Selected
                is VXPhysicsInteractiveObject { physicsOptions.collideWithStaticGeoWhileHeld: true }
                    and not VXEquippableInteractiveObject;
            var held = followsPickup ? _hand.GetPickupTransform() : Selected?.Transform ?? Transform;
            // Expressed in this hand's space; the conjugate undoes the hand's rotation. With the
            // hand turned 30 degrees and the item 50 about the same axis, the result is 20. An
            // empty hand falls back on its own transform, which gives a zero position and no
            // rotation.
            return new Pose(Transform.PointToLocal(held.Position), Quaternion.Conjugate(Transform.Rotation) * held.Rotation);
        }
    }

    /// <summary>
    /// The model's rotation relative to this object, or none if OnCreate found no PlayerIKHand and
    /// used this transform.
    /// </summary>
    public Quaternion DrawnRotation => Quaternion.Conjugate(Transform.Rotation) * _model.Rotation;

    public SceneObject? Hovered => _hand.GetHoveredInteractiveObject()?.Object;

    public bool IsHoveredFar => _hand.IsDistanceHover;

    public ISeat? Seat { get; private set; }

    /// <summary>
    /// Reads 0 while distance grabbing is switched off for the hand, so callers need no separate
    /// check.
    /// </summary>
    public float DistanceGrabRange => _hand._useDistanceGrab ? _hand.DistanceGrabRange : 0;

    public bool PushesFromAfar => VXInteractorManager.instance.UsingDistancePush();

    /// <summary>Food that has been eaten stays selected until the hand opens.</summary>
    VXInteractiveObjectBase? Selected =>
        _hand.GetSelectedInteractiveObject() is { Object.ActiveInHierarchy: true } selected ? selected : null;

    protected override void OnCreate()
    {
        (_hand, Seat) = (Object.Get<VXInteractorHand>()!, Object.GetAllInChildren<ItemAttachPoint>().FirstOrDefault());
        _model = Object.GetInChildren<PlayerIKHand>()?.Transform ?? Transform;
    }

    protected override void OnEnable() => AvatarHands.On(isRight) = this;

    protected override void OnDisable()
    {
        // Clears the entry only if it is still this hand's, so that another one that has
        // registered for the same side in the meantime isn't removed.
        if (AvatarHands.On(isRight) == this)
            AvatarHands.On(isRight) = null;
    }
}
