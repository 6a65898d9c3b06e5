using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// Lets its object move as things do: fall, slide, tumble and come to rest, together with all colliders on it and below it.
/// Switched off it is as if taken away: its colliders belong to the next body above or stand fast. Switched on again, it is back
/// with all its settings, at rest.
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
            _mass = value > 0 && float.IsFinite(value) ? value : throw new ArgumentOutOfRangeException(nameof(value), value, "A mass is above zero");
            SimBody?.MarkMassDirty();
        }
    }

    /// <summary>The part of its speed that it loses in a second.</summary>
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

    /// <summary>Moved by the game alone: it follows its object and pushes others aside, and nothing pushes it.</summary>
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

    /// <summary>How it is kept from passing through things.</summary>
    public CollisionDetection CollisionDetection { get; set; }

    /// <summary>Authored things have it. Every body is drawn between its last two places, whatever it says.</summary>
    public Interpolation Interpolation { get; set; }

    /// <summary>Ways in which nothing moves it.</summary>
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

    /// <summary>Radians a second; nothing spins faster.</summary>
    public float MaxAngularVelocity
    {
        get => _maxAngularVelocity;
        set => _maxAngularVelocity = Math.Max(0, value);
    }

    /// <summary>Where it balances, in the object's own space. Worked out from the colliders until it is set.</summary>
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

    /// <summary>Metres a second of the centre of mass. Something kinematic tells how it was moved in the last step, and can't be told.</summary>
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

    /// <summary>Radians a second about each axis of the world.</summary>
    public Vector3 AngularVelocity
    {
        get => SimBody?.Rigid.AngularVelocity ?? Vector3.Zero;
        set
        {
            if (SimBody is { IsDynamic: true })
                SimBody.Rigid.AngularVelocity = ClampAngularVelocity(RequireFinite(value));
        }
    }

    /// <summary>Lies still and costs nothing until something touches or moves it.</summary>
    public bool IsAsleep => SimBody is { Rigid.IsActive: false };

    internal SimBody? SimBody { get; private set; }

    internal Vector3? CustomCentreOfMass => _customCentreOfMass;

    /// <summary>Whether colliders may belong to it.</summary>
    internal bool AcceptsColliders => Enabled && !IsDestroyed && (!IsPendingDestroy || Object.IsPendingDestroy);

    MotionType MotionType => _isKinematic ? MotionType.Kinematic : MotionType.Dynamic;

    /// <summary>Lets the colliders say again where the body balances.</summary>
    public void ResetCentreOfMass()
    {
        _customCentreOfMass = null;
        SimBody?.MarkMassDirty();
    }

    /// <summary>Pushes at the centre of mass, along the axes of the world.</summary>
    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force) => Velocity += force * ForceToVelocity(mode);

    /// <summary>The same along the axes of the object.</summary>
    public void AddRelativeForce(Vector3 force, ForceMode mode = ForceMode.Force) => AddForce(Transform.DirectionToWorld(force), mode);

    public void AddTorque(Vector3 torque, ForceMode mode = ForceMode.Force)
    {
        if (SimBody is not { IsDynamic: true })
            return;

        _space!.SyncChanges();
        if (mode is ForceMode.Force or ForceMode.Impulse)
            torque = JVector.Transform((torque * (SimUnits.PER_METRE * SimUnits.PER_METRE)), SimBody.Rigid.Data.InverseInertiaWorld);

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
        // Not for one on the same object either, such as its successor: the two would put each other back for ever.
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
        return speed <= _maxAngularVelocity * _maxAngularVelocity ? angularVelocity : angularVelocity * (_maxAngularVelocity / MathF.Sqrt(speed));
    }

    void ApplyGravity()
    {
        if (SimBody is null)
            return;

        SimBody.Rigid.AffectedByGravity = _usesGravity;
        // The simulation prepares the pull one step ahead, in the portions of its substeps.
        SimBody.Rigid.Data.DeltaVelocity = _usesGravity && SimBody.IsDynamic ? _space!.World.Gravity * (Time.Step / _space.World.SubstepCount) : JVector.Zero;
        SimBody.Rigid.SetActivationState(true);
    }

    float ForceToVelocity(ForceMode mode) => mode switch
    {
        ForceMode.Force => Time.Step / _mass,
        ForceMode.Impulse => 1 / _mass,
        ForceMode.Acceleration => Time.Step,
        _ => 1,
    };

    static Vector3 RequireFinite(Vector3 value) =>
        float.IsFinite(value.LengthSquared()) ? value : throw new ArgumentOutOfRangeException(nameof(value), value, "A velocity is finite");
}
