namespace Vorlix.InteractionSystem;

/// <summary>
/// Removes and restores an interactive object's body, as when the object is attached to another, and suspends its gravity. What is set on
/// the body while it is removed applies once it is restored, and it is restored at rest.
/// </summary>
internal sealed class VXRigidbody
{
    readonly Body _Rigidbody;
    readonly RigidbodySettings _defaultSettings;
    bool _hasDefaultCenterOfMass = true;

    // The value of useGravity while gravity is suspended, else null.
    bool? _suspendedGravity;

    public VXRigidbody(Body rb) => (_Rigidbody, _defaultSettings) = (rb, new RigidbodySettings(rb));

    /// <summary>Adds a new body to the object.</summary>
    public VXRigidbody(SceneObject obj)
        : this(obj.Add(new Body())) { }

    /// <inheritdoc cref="VXRigidbody(SceneObject)"/>
    public VXRigidbody(SceneObject obj, in RigidbodySettings rbSettings)
    {
        (_Rigidbody, _defaultSettings) = (obj.Add(new Body()), rbSettings);
        Apply(rbSettings);
    }

    /// <summary>Stays the same while it is removed.</summary>
    public Body Body => _Rigidbody;

    public bool HasRigidbody => _Rigidbody is { IsDestroyed: false, Enabled: true };

    /// <summary>The body, or null while it is removed.</summary>
    public Body? RB => HasRigidbody ? _Rigidbody : null;

    /// <summary>While gravity is suspended, a change takes effect when it is resumed.</summary>
    public bool useGravity
    {
        get => _suspendedGravity ?? _Rigidbody.UsesGravity;
        set
        {
            if (_suspendedGravity is null)
                _Rigidbody.UsesGravity = value;
            else
                _suspendedGravity = value;
        }
    }

    /// <summary>The centre of mass in local space.</summary>
    public Vector3 centerOfMass
    {
        get => _Rigidbody.CentreOfMass;
        set
        {
            _hasDefaultCenterOfMass = false;
            _Rigidbody.CentreOfMass = value;
        }
    }

    /// <summary>Takes gravity off the body without changing <see cref="useGravity"/>.</summary>
    public void SuspendGravity() => (_suspendedGravity, _Rigidbody.UsesGravity) = (useGravity, false);

    public void ResumeGravity() => (_Rigidbody.UsesGravity, _suspendedGravity) = (useGravity, null);

    public void RemoveRigidbody()
    {
        // Only a centre of mass that was set through this wrapper survives removal.
        if (_hasDefaultCenterOfMass)
            _Rigidbody.ResetCentreOfMass();

        _Rigidbody.Enabled = false;
    }

    public void RestoreRigidbody() => _Rigidbody.Enabled = true;

    /// <summary>Restores the body with the settings that it had when this wrapper was created.</summary>
    public void ResetRigidbodyToDefault()
    {
        RestoreRigidbody();
        Apply(_defaultSettings);
    }

    /// <summary>Computes the centre of mass from the colliders again.</summary>
    public void ResetCenterOfMass()
    {
        _hasDefaultCenterOfMass = true;
        _Rigidbody.ResetCentreOfMass();
    }

    void Apply(in RigidbodySettings settings)
    {
        _Rigidbody.Mass = settings.mass;
        _Rigidbody.Drag = settings.drag;
        _Rigidbody.AngularDrag = settings.angularDrag;
        useGravity = settings.useGravity;
        _Rigidbody.IsKinematic = settings.isKinematic;
        _Rigidbody.Interpolation = settings.interpolation;
        _Rigidbody.CollisionDetection = settings.collisionDetectionMode;
        _Rigidbody.FrozenAxes = settings.constraints;
        _Rigidbody.MaxAngularVelocity = settings.maxAngularVelocity;
        if (settings.hasDefaultCenterOfMass)
            ResetCenterOfMass();
        else
            centerOfMass = settings.centerOfMass;
    }

    /// <summary>A snapshot of a body's settings.</summary>
    public record struct RigidbodySettings()
    {
        public float mass = 1;
        public float drag;
        public float angularDrag = 0.05f;
        public bool useGravity = true;
        public bool isKinematic;

        /// <summary>Whether the centre of mass is computed from the colliders.</summary>
        public bool hasDefaultCenterOfMass = true;

        public Vector3 centerOfMass;
        public Interpolation interpolation;
        public CollisionDetection collisionDetectionMode;
        public FrozenAxes constraints;
        public float maxAngularVelocity = 100;

        public RigidbodySettings(
            bool isKinematic,
            bool useGravity,
            float mass,
            float drag,
            float angularDrag,
            Interpolation interpolation,
            CollisionDetection collisionDetectionMode,
            FrozenAxes constraints,
            float maxAngularVelocity
        )
            : this()
        {
            (this.isKinematic, this.useGravity) = (isKinematic, useGravity);
            this.mass = mass;
            this.drag = drag;
            this.angularDrag = angularDrag;
            (this.interpolation, this.collisionDetectionMode) = (interpolation, collisionDetectionMode);
            (this.constraints, this.maxAngularVelocity) = (constraints, maxAngularVelocity);
        }

        public RigidbodySettings(Body body)
            : this(
                body.IsKinematic,
                body.UsesGravity,
                body.Mass,
                body.Drag,
                body.AngularDrag,
                body.Interpolation,
                body.CollisionDetection,
                body.FrozenAxes,
                body.MaxAngularVelocity
            )
        {
            centerOfMass = body.CentreOfMass;
        }
    }
}
