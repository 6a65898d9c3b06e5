using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// Lets its object move as things do: fall, slide, tumble and come to rest, together with all colliders on it and below it.
/// Switched off it is as if taken away: its colliders belong to the next body above or stand fast. Switched on again, it is back
/// with all its settings, at rest.
/// </summary>
public sealed class Body : Component, IMoveWatcher
{
    Space? _space;
    Vector3? _ownCentreOfMass;
    float _mass = 1;
    float _drag;
    float _angularDrag = 0.05f;
    float _maxAngularVelocity = 100;
    bool _isKinematic;
    bool _usesGravity = true;
    Freeze _freeze;
    bool _isListed;

    /// <summary>Kilograms.</summary>
    public float Mass
    {
        get => _mass;
        set
        {
            _mass = value > 0 && float.IsFinite(value) ? value : throw new ArgumentOutOfRangeException(nameof(value), value, "A mass is above zero");
            Solid?.WeighLater();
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
            Solid?.ChangeNature(Nature);
            ApplyGravity();
        }
    }

    /// <summary>How it is kept from passing through things.</summary>
    public Detection Detection { get; set; }

    /// <summary>Authored things have it. Every body is drawn between its last two places, whatever it says.</summary>
    public Interpolation Interpolation { get; set; }

    /// <summary>Ways in which nothing moves it.</summary>
    public Freeze Freeze
    {
        get => _freeze;
        set
        {
            _freeze = value;
            if (Solid is not null)
                Solid.Rigid.AllowedMotion = MotionAxes.All & ~(MotionAxes)value;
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
            _space?.Settle();
            return _ownCentreOfMass ?? Solid?.CentreOfMass ?? Vector3.Zero;
        }

        set
        {
            _ownCentreOfMass = value;
            Solid?.WeighLater();
        }
    }

    /// <summary>Metres a second of the centre of mass. Something kinematic tells how it was moved in the last step, and can't be told.</summary>
    public Vector3 Velocity
    {
        get => Solid?.Rigid.Velocity.ToMetres() ?? Vector3.Zero;
        set
        {
            if (Solid is not { IsFree: true })
                return;

            Solid.Rigid.Velocity = Checked(value).ToSpace();
            if (!Solid.Rigid.IsActive)
                _space!.Woken.Add(Solid);
        }
    }

    /// <summary>Radians a second about each axis of the world.</summary>
    public Vector3 AngularVelocity
    {
        get => Solid?.Rigid.AngularVelocity ?? Vector3.Zero;
        set
        {
            if (Solid is { IsFree: true })
                Solid.Rigid.AngularVelocity = Limited(Checked(value));
        }
    }

    /// <summary>Lies still and costs nothing until something touches or moves it.</summary>
    public bool IsAsleep => Solid is { Rigid.IsActive: false };

    internal Solid? Solid { get; private set; }

    internal Vector3? OwnCentreOfMass => _ownCentreOfMass;

    /// <summary>Whether colliders may belong to it.</summary>
    internal bool IsThere => Enabled && !IsDestroyed && (!IsDoomed || Object.IsDoomed);

    MotionType Nature => _isKinematic ? MotionType.Kinematic : MotionType.Dynamic;

    /// <summary>Lets the colliders say again where the body balances.</summary>
    public void ResetCentreOfMass()
    {
        _ownCentreOfMass = null;
        Solid?.WeighLater();
    }

    /// <summary>Pushes at the centre of mass, along the axes of the world.</summary>
    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force) => Velocity += force * Weight(mode);

    /// <summary>The same along the axes of the object.</summary>
    public void AddRelativeForce(Vector3 force, ForceMode mode = ForceMode.Force) => AddForce(Transform.DirectionToWorld(force), mode);

    public void AddTorque(Vector3 torque, ForceMode mode = ForceMode.Force)
    {
        if (Solid is not { IsFree: true })
            return;

        _space!.Settle();
        if (mode is ForceMode.Force or ForceMode.Impulse)
            torque = JVector.Transform((torque * (Measure.SCALE * Measure.SCALE)), Solid.Rigid.Data.InverseInertiaWorld);

        AngularVelocity += mode is ForceMode.Force or ForceMode.Acceleration ? torque * Time.Step : torque;
    }

    public void AddRelativeTorque(Vector3 torque, ForceMode mode = ForceMode.Force) => AddTorque(Transform.DirectionToWorld(torque), mode);

    protected internal override void OnEnable()
    {
        _space = Run.Get<Space>();
        Solid = new Solid(_space, Transform, this);
        Solid.Rigid.MotionType = Nature;
        Solid.Rigid.AllowedMotion = MotionAxes.All & ~(MotionAxes)_freeze;
        ApplyGravity();
        Solid.WeighLater();
        Transform.Watch(this);
        foreach (var collider in Object.GetAllInChildren<Collider>())
            collider.List();
    }

    protected internal override void OnDisable()
    {
        Transform.Unwatch(this);
        var solid = Solid;
        Solid = null;
        solid!.End();
    }

    void IMoveWatcher.NoteMove()
    {
        if (_space!.Writing is null)
            List();
        // Not for one on the same object either, such as its successor: the two would put each other back for ever.
        else if (_space.Writing.Place != Transform)
            _space.CarryOff(this);
    }

    internal void Refresh()
    {
        _isListed = false;
        Solid?.Follow();
    }

    internal void List()
    {
        if (_isListed)
            return;

        _isListed = true;
        _space!.Moved.Add(this);
    }

    internal void ApplyDrag(float seconds) => Solid!.Rigid.Damping = (Math.Min(1, _drag * seconds), Math.Min(1, _angularDrag * seconds));

    internal Vector3 Limited(Vector3 angularVelocity)
    {
        var speed = angularVelocity.LengthSquared();
        return speed <= _maxAngularVelocity * _maxAngularVelocity ? angularVelocity : angularVelocity * (_maxAngularVelocity / MathF.Sqrt(speed));
    }

    void ApplyGravity()
    {
        if (Solid is null)
            return;

        Solid.Rigid.AffectedByGravity = _usesGravity;
        // The simulation prepares the pull one step ahead, in the portions of its substeps.
        Solid.Rigid.Data.DeltaVelocity = _usesGravity && Solid.IsFree ? _space!.World.Gravity * (Time.Step / _space.World.SubstepCount) : JVector.Zero;
        Solid.Rigid.SetActivationState(true);
    }

    float Weight(ForceMode mode) => mode switch
    {
        ForceMode.Force => Time.Step / _mass,
        ForceMode.Impulse => 1 / _mass,
        ForceMode.Acceleration => Time.Step,
        _ => 1,
    };

    static Vector3 Checked(Vector3 value) =>
        float.IsFinite(value.LengthSquared()) ? value : throw new ArgumentOutOfRangeException(nameof(value), value, "A velocity is finite");
}
