namespace Engine;

/// <summary>
/// An object's position, rotation and scale, local and in world space. World values are computed lazily and cached until the
/// transform or an ancestor changes; <see cref="Version"/> tells when they may have.
/// </summary>
public sealed class Transform : Entity
{
    readonly List<Transform> _children = [];
    Vector3 _localPosition;
    Quaternion _localRotation = Quaternion.Identity;
    Vector3 _localScale = Vector3.One;
    Quaternion _rotation = Quaternion.Identity;
    Matrix4x4 _toWorld = Matrix4x4.Identity;
    bool _isDirty,
        _hasNotified;
    List<ITransformListener>? _listeners;

    internal Transform(SceneObject owner) => Object = owner;

    public SceneObject Object { get; }

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => _children;

    /// <summary>The children as a concrete list, so that foreach doesn't allocate.</summary>
    internal List<Transform> ChildList => _children;

    public Transform Root
    {
        get
        {
            var root = this;
            while (root.Parent is { } parent)
                root = parent;

            return root;
        }
    }

    /// <summary>Incremented whenever the world pose may have changed since it was last read.</summary>
    public int Version { get; private set; }

    /// <summary>Incremented by <see cref="MarkTeleport"/>, so that rendering doesn't interpolate the move.</summary>
    public int TeleportCount { get; private set; }

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set => SetLocalPose(value, _localRotation);
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set => SetLocalPose(_localPosition, value);
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (!CheckFinite(value.LengthSquared()))
                return;

            _localScale = value;
            MarkDirty();
        }
    }

    /// <summary>Degrees about X, Y and Z, each read back as 0 to 360.</summary>
    public Vector3 LocalEuler
    {
        get => Rotations.ToEuler(_localRotation);
        set => LocalRotation = Rotations.Euler(value);
    }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent?.PointToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get
        {
            UpdateWorldPose();
            return _rotation;
        }
        set =>
            LocalRotation = Parent is null
                ? value
                : Quaternion.Normalize(Quaternion.Conjugate(Parent.Rotation) * (value == default ? Quaternion.Identity : value));
    }

    public Vector3 Euler
    {
        get => Rotations.ToEuler(Rotation);
        set => Rotation = Rotations.Euler(value);
    }

    /// <summary>World scale along the object's own axes.</summary>
    public Vector3 Scale
    {
        get
        {
            var m = ToWorld;
            return new Vector3(
                Vector3.Dot(new Vector3(m.M11, m.M12, m.M13), Right),
                Vector3.Dot(new Vector3(m.M21, m.M22, m.M23), Up),
                Vector3.Dot(new Vector3(m.M31, m.M32, m.M33), Forward)
            );
        }
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>The local-to-world matrix; row vectors, as everywhere in System.Numerics.</summary>
    public Matrix4x4 ToWorld
    {
        get
        {
            UpdateWorldPose();
            return _toWorld;
        }
    }

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public void SetLocalPose(Vector3 position, Quaternion rotation)
    {
        var lengthSquared = rotation.LengthSquared();
        if (!CheckFinite(position.LengthSquared() + lengthSquared))
            return;

        _localPosition = position;
        // An uninitialized quaternion is all zeros.
        _localRotation = lengthSquared == 0 ? Quaternion.Identity : rotation;
        MarkDirty();
    }

    /// <summary>
    /// Marks the pose just set as a teleport, for descendants too: it is not interpolated, and pushes no bodies on the way.
    /// </summary>
    public void MarkTeleport()
    {
        TeleportCount++;
        NotifyListeners();
        foreach (var child in _children)
            child.MarkTeleport();
    }

    /// <summary>
    /// The inverse of <see cref="ToWorld"/>, worked out anew each time: cheaper than <see cref="PointToLocal"/> for many points. All zeros
    /// if the object has no size along an axis.
    /// </summary>
    public Matrix4x4 ToLocal => Matrix4x4.Invert(ToWorld, out var inverse) ? inverse : default;

    public Vector3 PointToWorld(Vector3 point) => Vector3.Transform(point, ToWorld);

    /// <summary>Transforms a direction to world space, with rotation only.</summary>
    public Vector3 DirectionToWorld(Vector3 direction) => Vector3.Transform(direction, Rotation);

    public Vector3 PointToLocal(Vector3 point)
    {
        var inParent = Parent?.PointToLocal(point) ?? point;
        return Unscale(Vector3.Transform(inParent - _localPosition, Quaternion.Conjugate(_localRotation)));
    }

    public Vector3 VectorToLocal(Vector3 vector)
    {
        var inParent = Parent?.VectorToLocal(vector) ?? vector;
        return Unscale(Vector3.Transform(inParent, Quaternion.Conjugate(_localRotation)));
    }

    public Vector3 DirectionToLocal(Vector3 direction) => Vector3.Transform(direction, Quaternion.Conjugate(Rotation));

    public void LookAt(Vector3 point) => LookAt(point, Vector3.UnitY);

    public void LookAt(Vector3 point, Vector3 up) => Rotation = Rotations.Look(point - Position, up);

    public void RotateAround(Vector3 pivot, Vector3 axis, float degrees)
    {
        var rotation = Rotations.AxisAngle(axis, degrees);
        SetPose(pivot + Vector3.Transform(Position - pivot, rotation), Quaternion.Normalize(rotation * Rotation));
    }

    public bool IsSelfOrDescendantOf(Transform other)
    {
        for (var ancestor = this; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor == other)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Reparents the object; null makes it a root of its scene. Keeps either the world pose and scale or the local ones.
    /// Activation follows the new parent at once.
    /// </summary>
    public void SetParent(Transform? parent, bool keepWorldPose = true)
    {
        if (parent == Parent && (parent is not null || Object.RootScene is not null))
            return;

        if (parent is not null && parent.IsSelfOrDescendantOf(this))
            throw new InvalidOperationException($"{Object.Name} can't be parented to itself or a descendant");

        var wasActive = Object.ActiveInHierarchy;
        var scene = Parent is null ? Object.RootScene : Object.Scene;
        var (position, rotation, world) = (Position, Rotation, ToWorld);

        if (Parent is null)
            Object.RootScene?.RemoveRoot(Object);
        else
            Parent._children.Remove(this);

        Parent = parent;
        if (parent is null)
            scene!.AddRoot(Object);
        else
            parent._children.Add(this);

        if (keepWorldPose)
            RestoreWorldPose(position, rotation, world);

        MarkDirty();
        if (wasActive != Object.ActiveInHierarchy)
            Lifecycle.UpdateHierarchy(Object);
    }

    public void SetSiblingIndex(int index)
    {
        var siblings = Parent?._children;
        if (siblings is null)
            return;

        siblings.Remove(this);
        siblings.Insert(Math.Clamp(index, 0, siblings.Count), this);
    }

    internal void AddListener(ITransformListener listener) => (_listeners ??= []).Add(listener);

    internal void RemoveListener(ITransformListener listener) => _listeners?.Remove(listener);

    internal void NotifyListeners()
    {
        if (_listeners is null)
            return;

        foreach (var listener in _listeners)
            listener.OnTransformChanged();
    }

    /// <summary>
    /// Makes the next move notify the listeners although the world pose hasn't been read since the last one. Applies to this
    /// transform and its ancestors below the given one.
    /// </summary>
    internal void RearmNotifications(Transform upTo)
    {
        for (var ancestor = this; ancestor != upTo && ancestor is not null; ancestor = ancestor.Parent)
            ancestor._hasNotified = false;
    }

    internal void RemoveFromParent() => Parent?._children.Remove(this);

    /// <summary>
    /// Rejects NaN and infinity, which would spread to everything the object touches. Dividing by a zero delta time causes them.
    /// </summary>
    bool CheckFinite(float sum)
    {
        if (float.IsFinite(sum))
            return true;

        if (Log.IsFirstReport(this, nameof(CheckFinite)))
            Log.Error("A NaN or infinite position, rotation or scale was rejected", Object);

        return false;
    }

    void RestoreWorldPose(Vector3 position, Quaternion rotation, Matrix4x4 world)
    {
        _localPosition = Parent?.PointToLocal(position) ?? position;
        _localRotation = Parent is null ? rotation : Quaternion.Normalize(Quaternion.Conjugate(Parent.Rotation) * rotation);
        _localScale = new Vector3(
            ScaleAlong(new Vector3(world.M11, world.M12, world.M13), Vector3.UnitX),
            ScaleAlong(new Vector3(world.M21, world.M22, world.M23), Vector3.UnitY),
            ScaleAlong(new Vector3(world.M31, world.M32, world.M33), Vector3.UnitZ)
        );
    }

    float ScaleAlong(Vector3 worldAxis, Vector3 axis) =>
        Vector3.Dot(Parent?.VectorToLocal(worldAxis) ?? worldAxis, Vector3.Transform(axis, _localRotation));

    void UpdateWorldPose()
    {
        if (!_isDirty)
            return;

        _isDirty = _hasNotified = false;
        var local = Matrix4x4.CreateFromQuaternion(_localRotation);
        local.M11 *= _localScale.X;
        local.M12 *= _localScale.X;
        local.M13 *= _localScale.X;
        local.M21 *= _localScale.Y;
        local.M22 *= _localScale.Y;
        local.M23 *= _localScale.Y;
        local.M31 *= _localScale.Z;
        local.M32 *= _localScale.Z;
        local.M33 *= _localScale.Z;
        local.Translation = _localPosition;

        if (Parent is null)
        {
            _toWorld = local;
            _rotation = _localRotation;
        }
        else
        {
            _toWorld = local * Parent.ToWorld;
            _rotation = Quaternion.Normalize(Parent.Rotation * _localRotation);
        }
    }

    // All descendants of a dirty transform are dirty too, so a second change before the next read costs nothing.
    void MarkDirty()
    {
        if (_isDirty && _hasNotified)
            return;

        _isDirty = _hasNotified = true;
        Version++;
        NotifyListeners();
        foreach (var child in _children)
            child.MarkDirty();
    }

    // A zero scale has no inverse; zero is the only finite answer. Scales within rounding of zero count as zero.
    Vector3 Unscale(Vector3 value) =>
        Vector3.ConditionalSelect(Vector3.LessThan(Vector3.Abs(_localScale), new Vector3(1e-6f)), Vector3.Zero, value / _localScale);
}
