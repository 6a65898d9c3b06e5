using Vorlix;

/// <summary>Turns a loose object's contact with any of the body parts below it into a hit. Place it at the character's feet.</summary>
internal sealed class BodyCollision : VXObjectBase
{
    public const float MAX_HIT_SPEED = 7;               // metres a second
    public const float HIT_TIMEOUT_DURATION = 0.5f;     // seconds

    /// <summary>Metres from the feet to the top of the head.</summary>
    internal required float _Height;

    internal readonly Delegates _Delegates = new();

    List<BodyPartCollider> _BodyPartColliders = [];

    public bool CanBeHit { get; private set; } = true;

    public VXCallback<BodyCollisionPayload> OnHit { get; } = new();

    public void SetCanBeHit(bool value) => CanBeHit = value;

    public void SetCanBeHitTrue() => SetCanBeHit(true);

    protected override void OnCreate()
    {
        _BodyPartColliders = Object.GetAllInChildren<BodyPartCollider>(includeInactive: true);
        ColliderIgnores.IgnoreEachOther([.. _BodyPartColliders.SelectMany(static part => part.Colliders)]);
    }

    protected override void OnEnable()
    {
        foreach (var part in _BodyPartColliders)
            part.OnCollision.AddCallback(OnBodyPartHit);
    }

    protected override void OnDisable()
    {
        foreach (var part in _BodyPartColliders)
            part.OnCollision.RemoveCallback(OnBodyPartHit);
    }

    void OnBodyPartHit(Contact collision)
    {
        if (!CanBeHit)
            return;

        CanBeHit = false;
        CallLater(SetCanBeHitTrue, HIT_TIMEOUT_DURATION);

        // Measured from the feet: floors stand at any height in the world.
        var offset = collision.Point - Transform.Position;
        var direction = (offset with { Y = 0 }).Normalized();
        var payload = new BodyCollisionPayload
        {
            collisionInfo = collision,
            normalizedHitHeight = Scalars.InverseLerp(0, _Height, offset.Y),
            normalizedPlanarHitDirection = new Vector2(direction.X, direction.Z),
            normalizedHitSpeed = Scalars.InverseLerp(0, MAX_HIT_SPEED, collision.RelativeVelocity.Length()),
        };
        OnHit.Run(payload);
        _Delegates.OnHit?.Invoke(payload);
    }

    internal sealed class Delegates
    {
        public BodyCollisionEventData? OnHit;
    }
}

/// <summary>Reports contacts of loose objects with the colliders on its object to the <see cref="BodyCollision"/> above it.</summary>
internal sealed class BodyPartCollider : Component
{
    public IEnumerable<Collider> Colliders => Object.Components.OfType<Collider>();

    public VXCallback<Contact> OnCollision { get; } = new();

    protected override void OnContactEnter(in Contact contact)
    {
        if (contact.Body is { IsKinematic: false })
            OnCollision.Run(contact);
    }
}
