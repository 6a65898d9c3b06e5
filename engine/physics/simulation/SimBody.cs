using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>One rigid body in the simulation: the colliders of a <see cref="Engine.Body"/>, or a single collider without one.</summary>
internal sealed class SimBody
{
    /// <summary>Metres. A longer move in one step counts as a teleport.</summary>
    const float TELEPORT_DISTANCE = 1;

    /// <summary>Below this speed and the angular one (radians per second), a body in contact counts as settling.</summary>
    const float SETTLE_SPEED = 0.05f * SimUnits.PER_METRE;
    const float SETTLE_ANGULAR_SPEED = 0.5f;

    /// <summary>Metres per step below which continuous collision detection is skipped.</summary>
    const float MIN_CCD_TRAVEL = 0.001f;

    /// <summary>Metres that a landing body may penetrate unnoticed. Longer moves in one step are swept.</summary>
    const float MAX_PENETRATION = 0.005f;

    /// <summary>Metres per second. A larger change of velocity in one substep counts as an impact.</summary>
    const float IMPACT_SPEED = 0.5f;

    /// <summary>Extra damping per second for settling bodies in contact; faster ones get ROLLING_DRAG.</summary>
    const float SETTLE_DRAG = 7;
    const float ROLLING_DRAG = 1;

    /// <summary>Damping per second for bodies interlocked for more than STUCK_STEPS steps, like two cups by their handles.</summary>
    const float STUCK_DRAG = 20;
    const int STUCK_STEPS = 10;

    /// <summary>Metres per step that separate a throw from a fall off a table.</summary>
    const float THROW_TRAVEL = 0.05f;

    /// <summary>Minimum inertia about any axis, as a fraction of the total. MIN_INERTIA_RADIUS limits the total.</summary>
    const float MIN_INERTIA_RATIO = 1e-4f;
    const float MIN_INERTIA_RADIUS = 0.005f * SimUnits.PER_METRE;

    readonly Space _space;
    readonly List<Collider> _colliders = [];

    // The transform's pose and teleport count at the last sync.
    Vector3 _position;
    Quaternion _rotation;
    int _teleportCount;

    // Metres from the transform, in its unscaled space. It is the rigid body's origin.
    Vector3 _centreOfMass;

    // Start pose of the pending kinematic move.
    JVector _fromPosition;
    JQuaternion _fromOrientation;
    bool _isAtTarget;
    bool _isMassDirty;
    Vector3 _velocityBefore;
    long _preparedAt;
    JVector _withheldVelocity;
    bool _needsSweep;
    long _deepPenetrationAt;
    int _stuckSteps;

    // The smallest extent, in metres.
    float _thickness;

    public SimBody(Space space, Transform transform, Body? body)
    {
        _space = space;
        Transform = transform;
        Body = body;
        _position = transform.Position;
        _rotation = transform.Rotation;
        _teleportCount = transform.TeleportCount;
        Rigid = space.World.CreateRigidBody();
        PhysicsCapacity.Reserve(Rigid);
        Rigid.Tag = this;
        Rigid.Damping = (0, 0);
        Rigid.DeactivationTime = TimeSpan.FromSeconds(0.5);
        Rigid.Data.Position = _position.ToSimUnits();
        Rigid.Data.Orientation = _rotation;
        if (body is null)
            Rigid.MotionType = MotionType.Static;
        else
            Rigid.BeginCollide += space.BeginCollideHandler;
    }

    public Transform Transform { get; }
    public Body? Body { get; }
    public List<Collider> Colliders => _colliders;
    public RigidBody Rigid { get; }

    public bool IsDynamic => Rigid.MotionType == MotionType.Dynamic;

    /// <summary>The game has moved the transform since the last step; the next step drives the body there.</summary>
    public bool HasKinematicTarget { get; private set; }

    /// <summary>How far the body would move in this step if unobstructed.</summary>
    public JVector Displacement
    {
        get => _preparedAt == _space.StepNumber ? field : JVector.Zero;
        private set;
    }

    /// <summary>Number of the last step before which the game moved or changed the body.</summary>
    public long MovedAt { get; private set; }

    /// <summary>The velocity at the start of this step, before the solver ran.</summary>
    public Vector3 VelocityBefore => _preparedAt == _space.StepNumber ? _velocityBefore : Vector3.Zero;

    /// <summary>The centre of mass in the transform's local space.</summary>
    public Vector3 CentreOfMass
    {
        get
        {
            var scale = Transform.Scale;
            return new Vector3(Unscale(_centreOfMass.X, scale.X), Unscale(_centreOfMass.Y, scale.Y), Unscale(_centreOfMass.Z, scale.Z));
            static float Unscale(float length, float scale) => scale == 0 ? 0 : length / scale;
        }
    }

    /// <summary>Converts a world matrix to the body's unscaled local space.</summary>
    public Matrix4x4 ToBodySpace(Matrix4x4 inWorld)
    {
        inWorld.Translation -= Transform.Position;
        return inWorld * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));
    }

    public void AddCollider(Collider collider) => _colliders.Add(collider);

    public void RemoveCollider(Collider collider)
    {
        _colliders.Remove(collider);
        if (Body is null)
        {
            Destroy();
            return;
        }

        foreach (var shape in collider.Shapes)
            Rigid.RemoveShape(shape, MassInertiaUpdateMode.Preserve);

        MarkMassDirty();
    }

    /// <summary>Removes the body from the simulation. Its colliders are queued to find another.</summary>
    public void Destroy()
    {
        foreach (var collider in _colliders)
            collider.OnSimBodyDestroyed();

        _colliders.Clear();
        _space.RemoveFromQueues(this);
        _space.World.Remove(Rigid);
    }

    /// <summary>Adds a collider's shapes to the rigid body and wakes it.</summary>
    public void Attach(List<RigidBodyShape> shapes)
    {
        MovedAt = _space.StepNumber + 1;
        if (!Rigid.IsActive)
            UpdateBroadPhase();

        foreach (var shape in shapes)
        {
            (shape as SimShape)?.Recentre(_centreOfMass.ToSimUnits());
            Rigid.AddShape(shape, MassInertiaUpdateMode.Preserve);
        }

        Rigid.SetActivationState(true);
        MarkMassDirty();
    }

    public void Detach(List<RigidBodyShape> shapes)
    {
        foreach (var shape in shapes)
            Rigid.RemoveShape(shape, MassInertiaUpdateMode.Preserve);
    }

    public void MarkMassDirty()
    {
        if (_isMassDirty || Body is null)
            return;

        _isMassDirty = true;
        _space.DirtyMasses.Add(this);
    }

    /// <summary>Recomputes centre of mass and inertia from the colliders.</summary>
    public void UpdateMass()
    {
        _isMassDirty = false;
        var massProperties = SumMass(triggers: false);
        if (massProperties.Mass == 0)
            massProperties = SumMass(triggers: true);
        if (massProperties.Mass == 0)
            massProperties = ConvexShape.Sphere(Vector3.Zero, 0.1f).ComputeMass();

        var centre = Body!.CustomCentreOfMass is { } own ? own * Transform.Scale : massProperties.Centre / SimUnits.PER_METRE;
        if (_colliders.Exists(static collider => collider is MeshCollider))
            centre = Vector3.Zero;

        SetCentreOfMass(centre);
        _thickness = Thickness();
        var secondMoments = massProperties.SecondMoments * (Body.Mass / massProperties.Mass);
        // A body flattened to a line or point has zero inertia, which the solver divides by.
        var trace = Math.Max(secondMoments.Trace() * (1 + MIN_INERTIA_RATIO), Body.Mass * MIN_INERTIA_RADIUS * MIN_INERTIA_RADIUS);
        Rigid.SetMassInertia(JSymmetricMatrix.Identity * trace - secondMoments, Body.Mass);
    }

    /// <summary>Applies a move of the transform: a snap for dynamic bodies and teleports, otherwise a kinematic target.</summary>
    public void SyncFromTransform()
    {
        if (Transform.Position == _position && Transform.Rotation == _rotation && Transform.TeleportCount == _teleportCount)
            return;

        var isTeleport =
            Transform.TeleportCount != _teleportCount
            || Vector3.DistanceSquared(Transform.Position, _position) > TELEPORT_DISTANCE * TELEPORT_DISTANCE;
        _position = Transform.Position;
        _rotation = Transform.Rotation;
        _teleportCount = Transform.TeleportCount;
        MovedAt = _space.StepNumber + 1;
        if (isTeleport || IsDynamic)
        {
            ClearKinematicTarget();
            SnapToTransform();
        }
        else if (HasKinematicTarget)
        {
            _isAtTarget = false;
        }
        else
        {
            HasKinematicTarget = true;
            _isAtTarget = false;
            (_fromPosition, _fromOrientation) = (Rigid.Data.Position, Rigid.Data.Orientation);
            _space.KinematicMoves.Add(this);
        }
    }

    /// <summary>Whether the body is awake or was moved or changed for this step, so that its contacts may have changed.</summary>
    public bool IsActiveOrMoved(long step) => Rigid.IsActive || MovedAt >= step;

    public Collider OwnerOf(ulong shapeId)
    {
        foreach (var collider in _colliders)
        {
            if (collider.OwnsShape(shapeId))
                return collider;
        }

        throw new InvalidOperationException($"{Transform.Object.Name} has no shape {shapeId}");
    }

    /// <summary>Call before the step on bodies that are awake or about to wake.</summary>
    public void PreStep(float seconds)
    {
        if (_preparedAt == _space.StepNumber)
            return;

        _preparedAt = _space.StepNumber;
        _velocityBefore = Rigid.Velocity.ToMetres();
        Body?.ApplyDrag(seconds);
        _withheldVelocity = JVector.Zero;
        if (IsDynamic && _velocityBefore.LengthSquared() > IMPACT_SPEED * IMPACT_SPEED)
            CancelVelocityIntoContacts();

        Displacement = Rigid.Velocity * seconds;
        if (!IsDynamic)
            return;

        // A body that moves farther per step than it is thick can tunnel. The simulation's continuous detection is reliable but
        // slow, so it gets only fast throws; ordinary falls use the cheaper ClampToFirstHit.
        var travel = Displacement.ToMetres().Length();
        Rigid.EnableCcd =
            travel > Math.Max(_thickness, THROW_TRAVEL)
            || (Body!.CollisionDetection != CollisionDetection.Discrete && travel > MIN_CCD_TRAVEL);
        _needsSweep = travel > MAX_PENETRATION && !Rigid.EnableCcd;
    }

    /// <summary>
    /// Slows the body so that it stops at the first obstacle in this step. PostStep restores the velocity, and the next step
    /// resolves the contact. Call after PreStep has run on all bodies.
    /// </summary>
    public void ClampToFirstHit()
    {
        if (!_needsSweep)
            return;

        _needsSweep = false;
        _withheldVelocity = Rigid.Velocity * (1 - _space.FindTimeOfImpact(this));
        Rigid.Data.Velocity -= _withheldVelocity;
    }

    /// <summary>
    /// Removes the velocity that points into static or kinematic contacts. A held item can be driven into a wall harder with every
    /// step, until it pivots about a corner and passes through.
    /// </summary>
    void CancelVelocityIntoContacts()
    {
        foreach (var arbiter in Rigid.Contacts)
        {
            var isFirst = arbiter.Body1 == Rigid;
            var other = isFirst ? arbiter.Body2 : arbiter.Body1;
            if (other.MotionType == MotionType.Dynamic)
                continue;

            var towards = arbiter.Handle.Data.Contact0.Normal * (isFirst ? 1 : -1);
            var speed = JVector.Dot(Rigid.Velocity - other.Velocity, towards);
            if (speed > 0)
                Rigid.Data.Velocity -= towards * speed;
        }
    }

    /// <summary>
    /// The solver warm-starts each substep with the previous impulses. After an impact that would apply the impact twice, and a
    /// body pressed against a wall would bounce off and lose its friction.
    /// </summary>
    public void ResetWarmStartAfterImpact()
    {
        if (Vector3.DistanceSquared(Rigid.Velocity.ToMetres(), _velocityBefore) < IMPACT_SPEED * IMPACT_SPEED)
            return;

        foreach (var arbiter in Rigid.Contacts)
            arbiter.Handle.Data.ResetImpulses();
    }

    /// <summary>Records that the body penetrates another deeply in this step.</summary>
    public void MarkDeepPenetration() => _deepPenetrationAt = _space.StepNumber;

    /// <summary>Call after the step on awake bodies: clamps the spin, and damps bodies in contact so that they come to rest.</summary>
    public void PostStep(float seconds)
    {
        ref var data = ref Rigid.Data;
        data.Velocity += _withheldVelocity;
        data.AngularVelocity = Body!.ClampAngularVelocity(data.AngularVelocity);
        if (Rigid.Contacts.Count == 0)
            return;

        // Stops rolling bodies, and keeps stacks from swaying until they fall.
        var isSlow =
            data.Velocity.LengthSquared() < SETTLE_SPEED * SETTLE_SPEED
            && data.AngularVelocity.LengthSquared() < SETTLE_ANGULAR_SPEED * SETTLE_ANGULAR_SPEED;
        // Interlocked bodies are pushed out on both sides at once and would jitter for ever.
        _stuckSteps = _deepPenetrationAt == _space.StepNumber ? _stuckSteps + 1 : 0;
        var drag =
            _stuckSteps > STUCK_STEPS ? STUCK_DRAG
            : isSlow ? SETTLE_DRAG
            : ROLLING_DRAG;
        var loss = Math.Min(1, drag * seconds);
        data.Velocity *= 1 - loss;
        data.AngularVelocity *= 1 - loss;
    }

    /// <summary>Puts the body at its kinematic target early, so that queries before the next step find it at its transform.</summary>
    public void MoveToTargetForQueries()
    {
        if (_isAtTarget)
            return;

        _isAtTarget = true;
        SetPose(CentreInWorld.ToSimUnits(), _rotation);
    }

    /// <summary>Puts the body at its start pose, with the velocity that reaches the kinematic target in one step.</summary>
    public void BeginKinematicMove(float seconds)
    {
        if (!Rigid.IsActive || Rigid.Position != _fromPosition || Rigid.Orientation != _fromOrientation)
            SetPose(_fromPosition, _fromOrientation);

        if (Body is null)
            Rigid.MotionType = MotionType.Kinematic;

        var displacement = CentreInWorld.ToSimUnits() - _fromPosition;
        Rigid.EnableCcd = displacement.Length() > MAX_PENETRATION * SimUnits.PER_METRE;
        var (axis, degrees) = Rotations.ToAxisAngle(_rotation * Quaternion.Conjugate(_fromOrientation));
        Rigid.Velocity = displacement * (1 / seconds);
        Rigid.AngularVelocity = axis * (float.DegreesToRadians(degrees) / seconds);
    }

    /// <summary>Snaps the body exactly to its target after the step. The velocity stays readable.</summary>
    public void EndKinematicMove()
    {
        HasKinematicTarget = false;
        _isAtTarget = false;
        Rigid.Data.Position = CentreInWorld.ToSimUnits();
        Rigid.Data.Orientation = _rotation;
    }

    /// <summary>Zeroes the velocity once the game has stopped moving the transform.</summary>
    public void StopKinematicMotion()
    {
        if (IsDynamic)
            return;

        Rigid.EnableCcd = false;
        Rigid.Data.Velocity = JVector.Zero;
        Rigid.Data.AngularVelocity = JVector.Zero;
        if (Body is null)
            Rigid.MotionType = MotionType.Static;
    }

    public void SetMotionType(MotionType motionType)
    {
        if (Rigid.MotionType == motionType)
            return;

        var hadTarget = HasKinematicTarget;
        ClearKinematicTarget();
        Rigid.Data.Velocity = JVector.Zero;
        Rigid.Data.AngularVelocity = JVector.Zero;
        Rigid.MotionType = motionType;
        if (hadTarget)
            SnapToTransform();
    }

    /// <summary>Writes the simulated pose back to the transform.</summary>
    public void WriteToTransform()
    {
        _space.WritingBody = this;
        ref var data = ref Rigid.Data;
        Quaternion rotation = data.Orientation;
        Transform.SetPose(data.Position.ToMetres() - Vector3.Transform(_centreOfMass, rotation), rotation);
        (_position, _rotation) = (Transform.Position, Transform.Rotation);
        foreach (var collider in _colliders)
            collider.Transform.RearmNotifications(upTo: Transform);

        _space.WritingBody = null;
    }

    Vector3 CentreInWorld => _position + Vector3.Transform(_centreOfMass, _rotation);

    MassProperties SumMass(bool triggers)
    {
        var total = default(MassProperties);
        foreach (var collider in _colliders)
        {
            if (collider.IsTrigger == triggers)
                total = total.Combine(collider.ConvexAt(collider.ToBody).ComputeMass());
        }

        return total;
    }

    float Thickness()
    {
        var box = JBoundingBox.SmallBox;
        foreach (var collider in _colliders)
        {
            if (!collider.IsTrigger)
                box = JBoundingBox.CreateMerged(box, collider.ConvexAt(collider.ToBody).BoundingBox(JQuaternion.Identity, JVector.Zero));
        }

        var size = (box.Max - box.Min).ToMetres();
        return Math.Max(0, Math.Min(size.X, Math.Min(size.Y, size.Z)));
    }

    void SetCentreOfMass(Vector3 centre)
    {
        if (Vector3.DistanceSquared(centre, _centreOfMass) < 1e-12f)
            return;

        _centreOfMass = centre;
        foreach (var shape in Rigid.Shapes)
            (shape as SimShape)?.Recentre(centre.ToSimUnits());

        if (HasKinematicTarget)
            (_fromPosition, _fromOrientation) = (CentreInWorld.ToSimUnits(), _rotation);

        SnapToTransform();
    }

    void SnapToTransform()
    {
        Rigid.Data.Position = CentreInWorld.ToSimUnits();
        Rigid.Orientation = _rotation;
    }

    void ClearKinematicTarget()
    {
        HasKinematicTarget = false;
        _isAtTarget = false;
        _space.KinematicMoves.Remove(this);
    }

    void SetPose(JVector position, JQuaternion orientation)
    {
        Rigid.Data.Position = position;
        Rigid.Data.Orientation = orientation;
        UpdateBroadPhase();
    }

    /// <summary>Updates the body's broad-phase proxies. The simulation may have pruned its pairs while it slept.</summary>
    void UpdateBroadPhase()
    {
        foreach (var shape in Rigid.Shapes)
            _space.World.DynamicTree.Update(shape);
    }
}
