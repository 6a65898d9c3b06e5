using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>A solid box. Without a <see cref="IsKinematic"/> or fixed nature it falls.</summary>
public sealed class Body : Component
{
    RigidBody _body = null!;
    Action<float>? _hit;

    public required Vector3 Size { get; init; }

    /// <summary>Follows its object and pushes others; nothing pushes it.</summary>
    public bool IsKinematic { get; init; }

    /// <summary>Raised when something touches the body, with the speed of the impact.</summary>
    public event Action<float> Hit
    {
        add => _hit += value;
        remove => _hit -= value;
    }

    protected internal override void OnEnable()
    {
        var space = Run.Get<Space>();
        _body = space.World.CreateRigidBody();
        _body.AddShape(new BoxShape(Size.X, Size.Y, Size.Z));
        _body.Position = Transform.Position;
        _body.Orientation = Transform.Rotation;
        _body.MotionType = Object.IsStatic ? MotionType.Static : IsKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        _body.BeginCollide += Notice;
        space.Add(this);
    }

    protected internal override void OnDisable()
    {
        var space = Run.Get<Space>();
        space.Remove(this);
        space.World.Remove(_body);
    }

    internal void Lead(float seconds)
    {
        if (!IsKinematic)
            return;

        _body.SetActivationState(true);
        _body.Velocity = (JVector)((Transform.Position - (Vector3)_body.Position) / seconds);
        _body.Orientation = Transform.Rotation;
    }

    internal void Follow()
    {
        if (!IsKinematic && !Object.IsStatic && _body.IsActive)
            Transform.SetPose(_body.Position, _body.Orientation);
    }

    void Notice(Arbiter contact) => _hit?.Invoke((contact.Body1.Velocity - contact.Body2.Velocity).Length());
}
