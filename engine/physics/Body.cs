using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// A rigid body, made of all colliders on its object and below it. While it is disabled, the colliders belong to the next body
/// up the hierarchy or become static. Enabled again, it has all its settings and starts at rest.
/// </summary>
public sealed class Body : Component, ITransformListener
{
    Space? _space;
    Vector3? _customCentreOfMass;
    float _mass = 1;
    float _drag;
    float _angularDrag = 0.05f;
    float _maxAngularVelocity = 100;
    bool _isKinematic;
    bool _usesGravity = true;
    FrozenAxes _frozenAxes;
    bool _isDirty;

    /// <summary>Kilograms.</summary>
    public float Mass
    {
        get => _mass;
        set
        {
            _mass =
                value > 0 && float.IsFinite(value)
                    ? value
                    : throw new ArgumentOutOfRangeException(nameof(value), value, "A mass is above zero");
            SimBody?.MarkMassDirty();
        }
    }

    /// <summary>Linear damping: the fraction of its speed that the body loses per second.</summary>
    public float Drag
    {
        get => _drag;
        set => _drag = Math.Max(0, value);
    }

    public float AngularDrag
    {
        get => _angularDrag;
        set => _angularDrag = Math.Max(0, value);
    }

    public bool UsesGravity
    {
        get => _usesGravity;
        set
        {
            if (_usesGravity == value)
                return;

            _usesGravity = value;
            ApplyGravity();
        }
    }

    /// <summary>A kinematic body follows its transform and pushes dynamic bodies; forces and contacts don't move it.</summary>
    public bool IsKinematic
    {
        get => _isKinematic;
        set
        {
            if (_isKinematic == value)
                return;

            _isKinematic = value;
            SimBody?.SetMotionType(MotionType);
            ApplyGravity();
        }
    }

    /// <summary>How the body is kept from tunnelling.</summary>
    public CollisionDetection CollisionDetection { get; set; }

    /// <summary>Kept for authored data. Rendering interpolates every body between its last two poses regardless.</summary>
    public Interpolation Interpolation { get; set; }

    /// <summary>World axes along or about which the simulation doesn't move the body.</summary>
    public FrozenAxes FrozenAxes
    {
        get => _frozenAxes;
        set
        {
            _frozenAxes = value;
            if (SimBody is not null)
                SimBody.Rigid.AllowedMotion = MotionAxes.All & ~(MotionAxes)value;
        }
    }

    /// <summary>Limit on the angular speed, in radians per second.</summary>
    public float MaxAngularVelocity
    {
        get => _maxAngularVelocity;
        set => _maxAngularVelocity = Math.Max(0, value);
    }

    /// <summary>The centre of mass in local space. Computed from the colliders unless set.</summary>
    public Vector3 CentreOfMass
    {
        get
        {
            _space?.SyncChanges();
            return _customCentreOfMass ?? SimBody?.CentreOfMass ?? Vector3.Zero;
        }
        set
        {
            _customCentreOfMass = value;
            SimBody?.MarkMassDirty();
        }
    }

    /// <summary>Velocity of the centre of mass in m/s. A kinematic body reports its motion in the last step and ignores writes.</summary>
    public Vector3 Velocity
    {
        get => SimBody?.Rigid.Velocity.ToMetres() ?? Vector3.Zero;
        set
        {
            if (SimBody is not { IsDynamic: true })
                return;

            SimBody.Rigid.Velocity = RequireFinite(value).ToSimUnits();
            if (!SimBody.Rigid.IsActive)
                _space!.Woken.Add(SimBody);
        }
    }

    /// <summary>Angular velocity in world space, in radians per second.</summary>
    public Vector3 AngularVelocity
    {
        get => SimBody?.Rigid.AngularVelocity ?? Vector3.Zero;
        set
        {
            if (SimBody is { IsDynamic: true })
                SimBody.Rigid.AngularVelocity = ClampAngularVelocity(RequireFinite(value));
        }
    }

    /// <summary>A sleeping body is not simulated until something touches or moves it.</summary>
    public bool IsAsleep => SimBody is { Rigid.IsActive: false };

    internal SimBody? SimBody { get; private set; }

    internal Vector3? CustomCentreOfMass => _customCentreOfMass;

    internal bool AcceptsColliders => Enabled && !IsDestroyed && (!IsPendingDestroy || Object.IsPendingDestroy);

    MotionType MotionType => _isKinematic ? MotionType.Kinematic : MotionType.Dynamic;

    /// <summary>Goes back to computing the centre of mass from the colliders.</summary>
    public void ResetCentreOfMass()
    {
        _customCentreOfMass = null;
        SimBody?.MarkMassDirty();
    }

    /// <summary>Applies a world-space force at the centre of mass.</summary>
    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force) => Velocity += force * ForceToVelocity(mode);

    /// <summary>Applies a local-space force at the centre of mass.</summary>
    public void AddRelativeForce(Vector3 force, ForceMode mode = ForceMode.Force) => AddForce(Transform.DirectionToWorld(force), mode);

    public void AddTorque(Vector3 torque, ForceMode mode = ForceMode.Force)
    {
        if (SimBody is not { IsDynamic: true })
            return;

        _space!.SyncChanges();
        if (mode is ForceMode.Force or ForceMode.Impulse)
            torque = JVector.Transform(torque * (SimUnits.PER_METRE * SimUnits.PER_METRE), SimBody.Rigid.Data.InverseInertiaWorld);

        AngularVelocity += mode is ForceMode.Force or ForceMode.Acceleration ? torque * Time.Step : torque;
    }

    public void AddRelativeTorque(Vector3 torque, ForceMode mode = ForceMode.Force) => AddTorque(Transform.DirectionToWorld(torque), mode);

    protected internal override void OnEnable()
    {
        _space = Run.Get<Space>();
        SimBody = new SimBody(_space, Transform, this);
        SimBody.Rigid.MotionType = MotionType;
        SimBody.Rigid.AllowedMotion = MotionAxes.All & ~(MotionAxes)_frozenAxes;
        ApplyGravity();
        SimBody.MarkMassDirty();
        Transform.AddListener(this);
        foreach (var collider in Object.GetAllInChildren<Collider>())
            collider.MarkDirty();
    }

    protected internal override void OnDisable()
    {
        Transform.RemoveListener(this);
        var simBody = SimBody;
        SimBody = null;
        simBody!.Destroy();
    }

    void ITransformListener.OnTransformChanged()
    {
        if (_space!.WritingBody is null)
            MarkDirty();
        // Ignore write-back by another body on the same object, such as a replacement: the two would restore each other for ever.
        else if (_space.WritingBody.Transform != Transform)
            _space.OnMovedByParent(this);
    }

    internal void Sync()
    {
        _isDirty = false;
        SimBody?.SyncFromTransform();
    }

    internal void MarkDirty()
    {
        if (_isDirty)
            return;

        _isDirty = true;
        _space!.DirtyBodies.Add(this);
    }

    internal void ApplyDrag(float seconds) => SimBody!.Rigid.Damping = (Math.Min(1, _drag * seconds), Math.Min(1, _angularDrag * seconds));

    internal Vector3 ClampAngularVelocity(Vector3 angularVelocity)
    {
        var speed = angularVelocity.LengthSquared();
        return speed <= _maxAngularVelocity * _maxAngularVelocity
            ? angularVelocity
            : angularVelocity * (_maxAngularVelocity / MathF.Sqrt(speed));
    }

    void ApplyGravity()
    {
        if (SimBody is null)
            return;

        SimBody.Rigid.AffectedByGravity = _usesGravity;
        // The simulation precomputes gravity one step ahead, per substep.
        SimBody.Rigid.Data.DeltaVelocity =
            _usesGravity && SimBody.IsDynamic ? _space!.World.Gravity * (Time.Step / _space.World.SubstepCount) : JVector.Zero;
        SimBody.Rigid.SetActivationState(true);
    }

    float ForceToVelocity(ForceMode mode) =>
        mode switch
        {
            ForceMode.Force => Time.Step / _mass,
            ForceMode.Impulse => 1 / _mass,
            ForceMode.Acceleration => Time.Step,
            _ => 1,
        };

    static Vector3 RequireFinite(Vector3 value) =>
        float.IsFinite(value.LengthSquared()) ? value : throw new ArgumentOutOfRangeException(nameof(value), value, "A velocity is finite");
}
