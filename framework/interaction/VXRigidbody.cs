namespace Vorlix.InteractionSystem;

/// <summary>
/// The body of an interactive object, which can be taken away and given back: what is stuck to another thing has none of its own.
/// Whoever talks to it needn't know. What is set meanwhile counts when it is back, and it comes back at rest.
/// </summary>
internal sealed class VXRigidbody
{
    readonly Body _rigidbody;
    readonly RigidbodySettings _defaultSettings;
    bool _hasDefaultCenterOfMass = true;

    public VXRigidbody(Body rb) => (_rigidbody, _defaultSettings) = (rb, new RigidbodySettings(rb));

    /// <summary>Gives the object a new body.</summary>
    public VXRigidbody(SceneObject obj) : this(obj.Add(new Body()))
    {
    }

    /// <inheritdoc cref="VXRigidbody(SceneObject)"/>
    public VXRigidbody(SceneObject obj, in RigidbodySettings rbSettings)
    {
        (_rigidbody, _defaultSettings) = (obj.Add(new Body()), rbSettings);
        Apply(rbSettings);
    }

    public SceneObject sceneObject => _rigidbody.Object;

    public Transform transform => _rigidbody.Transform;

    public bool HasRigidbody => _rigidbody is { IsDestroyed: false, Enabled: true };

    /// <summary>Null while it is taken away.</summary>
    public Body? RB => HasRigidbody ? _rigidbody : null;

    public float mass { get => _rigidbody.Mass; set => _rigidbody.Mass = value; }

    public float drag { get => _rigidbody.Drag; set => _rigidbody.Drag = value; }

    public float angularDrag { get => _rigidbody.AngularDrag; set => _rigidbody.AngularDrag = value; }

    public bool useGravity { get => _rigidbody.UsesGravity; set => _rigidbody.UsesGravity = value; }

    public bool isKinematic { get => _rigidbody.IsKinematic; set => _rigidbody.IsKinematic = value; }

    public Interpolation interpolation { get => _rigidbody.Interpolation; set => _rigidbody.Interpolation = value; }

    public Detection collisionDetectionMode { get => _rigidbody.Detection; set => _rigidbody.Detection = value; }

    public Freeze constraints { get => _rigidbody.Freeze; set => _rigidbody.Freeze = value; }

    /// <summary>Radians a second.</summary>
    public float maxAngularVelocity { get => _rigidbody.MaxAngularVelocity; set => _rigidbody.MaxAngularVelocity = value; }

    /// <summary>In the object's own space.</summary>
    public Vector3 centerOfMass
    {
        get => _rigidbody.CentreOfMass;
        set
        {
            _hasDefaultCenterOfMass = false;
            _rigidbody.CentreOfMass = value;
        }
    }

    public Vector3 velocity { get => _rigidbody.Velocity; set => _rigidbody.Velocity = value; }

    /// <summary>Radians a second.</summary>
    public Vector3 angularVelocity { get => _rigidbody.AngularVelocity; set => _rigidbody.AngularVelocity = value; }

    public Vector3 position { get => transform.Position; set => transform.Position = value; }

    public Quaternion rotation { get => transform.Rotation; set => transform.Rotation = value; }

    public void RemoveRigidbody()
    {
        // Where it was built to balance belongs to the body that goes; where it was told to stays.
        if (_hasDefaultCenterOfMass)
            _rigidbody.ResetCentreOfMass();

        _rigidbody.Enabled = false;
    }

    public void RestoreRigidbody() => _rigidbody.Enabled = true;

    /// <summary>There again, and as it was when this wrapper was made.</summary>
    public void ResetRigidbodyToDefault()
    {
        RestoreRigidbody();
        Apply(_defaultSettings);
    }

    /// <summary>Lets the colliders say again where it balances.</summary>
    public void ResetCenterOfMass()
    {
        _hasDefaultCenterOfMass = true;
        _rigidbody.ResetCentreOfMass();
    }

    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force) => _rigidbody.AddForce(force, mode);

    public void AddRelativeForce(Vector3 force, ForceMode mode = ForceMode.Force) => _rigidbody.AddRelativeForce(force, mode);

    public void AddTorque(Vector3 torque, ForceMode mode = ForceMode.Force) => _rigidbody.AddTorque(torque, mode);

    public void AddRelativeTorque(Vector3 torque, ForceMode mode = ForceMode.Force) => _rigidbody.AddRelativeTorque(torque, mode);

    public int GetInstanceID() => _rigidbody.Id;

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
        if (settings.hasDefaultCenterOfMass)
            ResetCenterOfMass();
        else
            centerOfMass = settings.centerOfMass;
    }

    /// <summary>All that is set on a body.</summary>
    public record struct RigidbodySettings()
    {
        public float mass = 1;
        public float drag;
        public float angularDrag = 0.05f;
        public bool useGravity = true;
        public bool isKinematic;

        /// <summary>It balances where its colliders say.</summary>
        public bool hasDefaultCenterOfMass = true;

        public Vector3 centerOfMass;
        public Interpolation interpolation;
        public Detection collisionDetectionMode;
        public Freeze constraints;
        public float maxAngularVelocity = 100;

        public RigidbodySettings(Body body) : this()
        {
            mass = body.Mass;
            drag = body.Drag;
            angularDrag = body.AngularDrag;
            useGravity = body.UsesGravity;
            isKinematic = body.IsKinematic;
            interpolation = body.Interpolation;
            collisionDetectionMode = body.Detection;
            constraints = body.Freeze;
            maxAngularVelocity = body.MaxAngularVelocity;
            centerOfMass = body.CentreOfMass;
        }
    }
}
