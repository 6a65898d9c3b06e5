namespace Vorlix.InteractionSystem;

/// <summary>
/// Wraps an interactive object's rigid body so that it can be removed and restored, as when the object is attached to another.
/// Properties set while the body is removed apply once it is restored, and it is restored at rest.
/// </summary>
internal sealed class VXRigidbody
{
    readonly Body _Rigidbody;
    readonly RigidbodySettings _defaultSettings;
    bool _hasDefaultCenterOfMass = true;

    // What is answered while the body is removed.
    Vector3 _centerOfMass;

    // The value of useGravity while gravity is suspended, else null.
    bool? _suspendedGravity;

    public VXRigidbody(Body rb)
    {
        (_Rigidbody, _defaultSettings) = (rb, new RigidbodySettings(rb));
        _centerOfMass = _defaultSettings.centerOfMass;
    }

    /// <summary>Adds a new body to the object.</summary>
    public VXRigidbody(SceneObject obj)
        : this(obj.Add(new Body())) { }

    /// <inheritdoc cref="VXRigidbody(SceneObject)"/>
    public VXRigidbody(SceneObject obj, in RigidbodySettings rbSettings)
    {
        (_Rigidbody, _defaultSettings) = (obj.Add(new Body()), rbSettings);
        Apply(rbSettings);
    }

    public SceneObject sceneObject => _Rigidbody.Object;

    public Transform transform => _Rigidbody.Transform;

    public bool HasRigidbody => _Rigidbody is { IsDestroyed: false, Enabled: true };

    /// <summary>The body, or null while it is removed.</summary>
    public Body? RB => HasRigidbody ? _Rigidbody : null;

    public float mass
    {
        get => _Rigidbody.Mass;
        set => _Rigidbody.Mass = value;
    }

    public float drag
    {
        get => _Rigidbody.Drag;
        set => _Rigidbody.Drag = value;
    }

    public float angularDrag
    {
        get => _Rigidbody.AngularDrag;
        set => _Rigidbody.AngularDrag = value;
    }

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

    public bool isKinematic
    {
        get => _Rigidbody.IsKinematic;
        set => _Rigidbody.IsKinematic = value;
    }

    public Interpolation interpolation
    {
        get => _Rigidbody.Interpolation;
        set => _Rigidbody.Interpolation = value;
    }

    public CollisionDetection collisionDetectionMode
    {
        get => _Rigidbody.CollisionDetection;
        set => _Rigidbody.CollisionDetection = value;
    }

    public FrozenAxes constraints
    {
        get => _Rigidbody.FrozenAxes;
        set => _Rigidbody.FrozenAxes = value;
    }

    /// <summary>The angular speed limit in radians per second; reads 0 while the body is removed.</summary>
    public float maxAngularVelocity
    {
        get => HasRigidbody ? _Rigidbody.MaxAngularVelocity : 0;
        set => _Rigidbody.MaxAngularVelocity = value;
    }

    /// <summary>The centre of mass in local space.</summary>
    public Vector3 centerOfMass
    {
        get => HasRigidbody ? _Rigidbody.CentreOfMass : _centerOfMass;
        set
        {
            _hasDefaultCenterOfMass = false;
            _Rigidbody.CentreOfMass = _centerOfMass = value;
        }
    }

    public Vector3 velocity
    {
        get => _Rigidbody.Velocity;
        set => _Rigidbody.Velocity = value;
    }

    /// <summary>Angular velocity in radians per second.</summary>
    public Vector3 angularVelocity
    {
        get => _Rigidbody.AngularVelocity;
        set => _Rigidbody.AngularVelocity = value;
    }

    public Vector3 position
    {
        get => transform.Position;
        set => transform.Position = value;
    }

    public Quaternion rotation
    {
        get => transform.Rotation;
        set => transform.Rotation = value;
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

    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force) => _Rigidbody.AddForce(force, mode);

    public void AddRelativeForce(Vector3 force, ForceMode mode = ForceMode.Force) => _Rigidbody.AddRelativeForce(force, mode);

    public void AddTorque(Vector3 torque, ForceMode mode = ForceMode.Force) => _Rigidbody.AddTorque(torque, mode);

    public void AddRelativeTorque(Vector3 torque, ForceMode mode = ForceMode.Force) => _Rigidbody.AddRelativeTorque(torque, mode);

    public int GetInstanceID() => _Rigidbody.Id;

    void Apply(in RigidbodySettings settings)
    {
        mass = settings.mass;
        drag = settings.drag;
        angularDrag = settings.angularDrag;
        useGravity = settings.useGravity;
        isKinematic = settings.isKinematic;
        interpolation = settings.interpolation;
        collisionDetectionMode = settings.collisionDetectionMode;
        constraints = settings.constraints;
        maxAngularVelocity = settings.maxAngularVelocity;
        centerOfMass = settings.centerOfMass;
        if (settings.hasDefaultCenterOfMass)
            ResetCenterOfMass();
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
