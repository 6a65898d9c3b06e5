/// <summary>Turns a loose object's contact with any of the body parts below it into a hit. Place it at the character's feet.</summary>
internal sealed class BodyCollision : VXObjectBase
{
    public const float MIN_HIT_SPEED = 1; // metres a second
    public const float MIN_HELD_HIT_SPEED = 2.5f; // of a hand that holds something: people would flinch at what they are handed
    public const float MAX_HIT_SPEED = 7;
    public const float HIT_TIMEOUT_DURATION = 0.5f; // seconds

    /// <summary>Metres from the feet to the top of the head.</summary>
    internal required float _Height;

    /// <summary>Any touch is a hit, however slow.</summary>
    internal bool _feelsEveryTouch;

    internal readonly Delegates _Delegates = new();

    readonly HashSet<object> _lockOwners = [];
    List<BodyPartCollider> _BodyPartColliders = [];
    float _timeoutEnd;

    /// <summary>Nobody forbids hits, and the last one is long enough ago.</summary>
    public bool CanBeHit => _lockOwners.Count == 0 && Time.Now >= _timeoutEnd;

    public VXCallback<BodyCollisionPayload> OnHit { get; } = new();

    /// <summary>Forbids hits until the same owner allows them again. Several owners are independent.</summary>
    /// <param name="owner">Null for the scene that the body stands in.</param>
    public void SetCanBeHit(bool value, object? owner = null)
    {
        if (value)
            _lockOwners.Remove(owner ?? this);
        else
            _lockOwners.Add(owner ?? this);
    }

    protected override void OnCreate()
    {
        _BodyPartColliders = Object.GetAllInChildren<BodyPartCollider>(includeInactive: true);
        ColliderIgnores.IgnoreEachOther([.. _BodyPartColliders.SelectMany(static part => part.Colliders)]);
    }

    protected override void OnEnable()
    {
        foreach (var part in _BodyPartColliders)
            Hear(part.OnCollision, OnBodyPartHit);
    }

    void OnBodyPartHit(Contact collision)
    {
        var speed = collision.RelativeVelocity.Length();
        if (!CanBeHit || !(_feelsEveryTouch || IsBlow(collision.Body, speed)))
            return;

        _timeoutEnd = Time.Now + HIT_TIMEOUT_DURATION;

        // Measured from the feet: floors stand at any height in the world.
        var offset = collision.Point - Transform.Position;
        var direction = (offset with { Y = 0 }).Normalized();
        var payload = new BodyCollisionPayload
        {
            collisionInfo = collision,
            normalizedHitHeight = Scalars.InverseLerp(0, _Height, offset.Y),
            normalizedPlanarHitDirection = new Vector2(direction.X, direction.Z),
            normalizedHitSpeed = Scalars.InverseLerp(0, MAX_HIT_SPEED, speed),
        };
        OnHit.Run(payload);
        _Delegates.OnHit?.Invoke(payload);
    }

    static bool IsBlow(Body? body, float speed) =>
        body?.Object.GetInParents<VXInteractiveObjectBase>()?.GetInteractor() is { } hand
            // A held thing overshoots its hand. At the desk, the speed of neither tells a blow from an offer.
            ? !Headset.IsAtDesk && VXInput.GetVelocity(hand.controller).Length() >= MIN_HELD_HIT_SPEED
            : speed >= MIN_HIT_SPEED;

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
