using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>What moves as one in the simulation: the colliders of a body, or a single collider without one.</summary>
internal sealed class SimBody
{
    /// <summary>Metres that nothing travels in one step: what moves farther was put somewhere else.</summary>
    const float TELEPORT_DISTANCE = 1;

    /// <summary>Metres and radians a second at which something that lies on others is on its way to rest.</summary>
    const float SETTLE_SPEED = 0.05f * SimUnits.PER_METRE;
    const float SETTLE_ANGULAR_SPEED = 0.5f;

    /// <summary>Metres in one step by which nothing passes through anything.</summary>
    const float MIN_CCD_TRAVEL = 0.001f;

    /// <summary>Metres that a thing may sink into another when it lands, before it is pushed out.</summary>
    const float MAX_PENETRATION = 0.005f;

    /// <summary>Metres a second by which only a blow changes a velocity at once.</summary>
    const float IMPACT_SPEED = 0.5f;

    /// <summary>Parts of their speed that things lose in a second while they touch others: on their way to rest, and before.</summary>
    const float SETTLE_DRAG = 7;
    const float ROLLING_DRAG = 1;

    /// <summary>The same for things that hang on each other for longer than so many steps, like two cups by their handles.</summary>
    const float STUCK_DRAG = 20;
    const int STUCK_STEPS = 10;

    /// <summary>Metres in one step that belong to a throw and not to a fall from a table.</summary>
    const float THROW_TRAVEL = 0.05f;

    /// <summary>The part of its inertia that a body has about any axis, and how far its mass lies from its middle at least.</summary>
    const float MIN_INERTIA_RATIO = 1e-4f;
    const float MIN_INERTIA_RADIUS = 0.005f * SimUnits.PER_METRE;

    readonly Space _space;
    readonly List<Collider> _colliders = [];

    // The place as the simulation knows it, and how often it had jumped by then.
    Vector3 _position;
    Quaternion _rotation;
    int _teleportCount;

    // Of the mass, seen from the place. The simulation keeps a body by this point.
    Vector3 _centreOfMass;

    // Where a led solid comes from.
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

    // Metres across its thinnest side.
    float _thickness;

    public SimBody(Space space, Transform transform, Body? body)
    {
        (_space, Transform, Body) = (space, transform, body);
        (_position, _rotation, _teleportCount) = (transform.Position, transform.Rotation, transform.TeleportCount);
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

    /// <summary>Moved by the simulation and not by the game.</summary>
    public bool IsDynamic => Rigid.MotionType == MotionType.Dynamic;

    /// <summary>Moved by the game since the last step, and to be pushed there in the next.</summary>
    public bool HasKinematicTarget { get; private set; }

    /// <summary>Where it would go in this step if nothing was in its way.</summary>
    public JVector Displacement { get => _preparedAt == _space.StepNumber ? field : JVector.Zero; private set; }

    /// <summary>Number of the last step before which the game moved or changed it.</summary>
    public long MovedAt { get; private set; }

    /// <summary>Before the simulation began to push in this step.</summary>
    public Vector3 VelocityBefore => _preparedAt == _space.StepNumber ? _velocityBefore : Vector3.Zero;

    /// <summary>In the object's own space.</summary>
    public Vector3 CentreOfMass
    {
        get
        {
            var scale = Transform.Scale;
            return new Vector3(Unscale(_centreOfMass.X, scale.X), Unscale(_centreOfMass.Y, scale.Y), Unscale(_centreOfMass.Z, scale.Z));
            static float Unscale(float length, float scale) => scale == 0 ? 0 : length / scale;
        }
    }

    /// <summary>From the world to this place, without its size.</summary>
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

    /// <summary>Takes it out of the simulation. Its colliders will look for another body.</summary>
    public void Destroy()
    {
        foreach (var collider in _colliders)
            collider.OnSimBodyDestroyed();

        _colliders.Clear();
        _space.RemoveFromQueues(this);
        _space.World.Remove(Rigid);
    }

    /// <summary>Gives a collider new pieces here.</summary>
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

    /// <summary>Works out how the body's mass lies in its colliders.</summary>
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
        // What is pressed to a line or a point has nothing to set against a turn, and the simulation divides by that.
        var trace = Math.Max(secondMoments.Trace() * (1 + MIN_INERTIA_RATIO), Body.Mass * MIN_INERTIA_RADIUS * MIN_INERTIA_RADIUS);
        Rigid.SetMassInertia(JSymmetricMatrix.Identity * trace - secondMoments, Body.Mass);
    }

    /// <summary>Takes over where the game has put the place.</summary>
    public void SyncFromTransform()
    {
        if (Transform.Position == _position && Transform.Rotation == _rotation && Transform.TeleportCount == _teleportCount)
            return;

        var isTeleport = Transform.TeleportCount != _teleportCount || Vector3.DistanceSquared(Transform.Position, _position) > TELEPORT_DISTANCE * TELEPORT_DISTANCE;
        (_position, _rotation, _teleportCount) = (Transform.Position, Transform.Rotation, Transform.TeleportCount);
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

    /// <summary>Whether it moves by itself or was moved or changed, so that its touches may have changed.</summary>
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

    /// <summary>Before the step, if it is awake or about to be.</summary>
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

        // What goes farther in a step than it is thick could pass through things. The simulation has a way to prevent it that never
        // fails but takes its time, so it gets the fast throws, and the many everyday falls are looked after here.
        var travel = Displacement.ToMetres().Length();
        Rigid.EnableCcd = travel > Math.Max(_thickness, THROW_TRAVEL) || (Body!.CollisionDetection != CollisionDetection.Discrete && travel > MIN_CCD_TRAVEL);
        _needsSweep = travel > MAX_PENETRATION && !Rigid.EnableCcd;
    }

    /// <summary>
    /// Lets it go only as far as the first obstacle in this step. It gets its speed back afterwards, and the next step finds the two
    /// touching and does the rest. All others are prepared by now.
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
    /// The game may drive what a hand holds against a wall, harder with every step. Whatever would only press is left out: too much
    /// of it turns a thing about its last corner and through the wall.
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
    /// The simulation begins each portion of a step with the pushes of the one before. After a blow that would be a second blow, and
    /// what is pressed against a wall would be driven off it and lose its hold.
    /// </summary>
    public void ResetWarmStartAfterImpact()
    {
        if (Vector3.DistanceSquared(Rigid.Velocity.ToMetres(), _velocityBefore) < IMPACT_SPEED * IMPACT_SPEED)
            return;

        foreach (var arbiter in Rigid.Contacts)
            arbiter.Handle.Data.ResetImpulses();
    }

    /// <summary>It was found deep in another thing in this step.</summary>
    public void MarkDeepPenetration() => _deepPenetrationAt = _space.StepNumber;

    /// <summary>After the step, while it is awake: nothing spins too fast, and everything comes to rest.</summary>
    public void PostStep(float seconds)
    {
        ref var data = ref Rigid.Data;
        data.Velocity += _withheldVelocity;
        data.AngularVelocity = Body!.ClampAngularVelocity(data.AngularVelocity);
        if (Rigid.Contacts.Count == 0)
            return;

        // What rolls rolls out; and a tower doesn't sway until it falls.
        var isSlow = data.Velocity.LengthSquared() < SETTLE_SPEED * SETTLE_SPEED && data.AngularVelocity.LengthSquared() < SETTLE_ANGULAR_SPEED * SETTLE_ANGULAR_SPEED;
        // Pushed out on both sides at once, tangled things would shake for ever.
        _stuckSteps = _deepPenetrationAt == _space.StepNumber ? _stuckSteps + 1 : 0;
        var drag = _stuckSteps > STUCK_STEPS ? STUCK_DRAG : isSlow ? SETTLE_DRAG : ROLLING_DRAG;
        var loss = Math.Min(1, drag * seconds);
        data.Velocity *= 1 - loss;
        data.AngularVelocity *= 1 - loss;
    }

    /// <summary>Queries find a led solid where its object is, although the next step pushes it there only then.</summary>
    public void MoveToTargetForQueries()
    {
        if (_isAtTarget)
            return;

        _isAtTarget = true;
        SetPose(CentreInWorld.ToSimUnits(), _rotation);
    }

    /// <summary>Pushes a led solid from where it was to its place.</summary>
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

    /// <summary>After the step: exactly where the game wants it. It keeps its velocity for those who ask.</summary>
    public void EndKinematicMove()
    {
        HasKinematicTarget = false;
        _isAtTarget = false;
        Rigid.Data.Position = CentreInWorld.ToSimUnits();
        Rigid.Data.Orientation = _rotation;
    }

    /// <summary>The game has stopped moving it.</summary>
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

    /// <summary>Moves the object to where the simulation has brought the body.</summary>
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

    /// <summary>Where it is now. While it slept, the simulation may have forgotten some.</summary>
    void UpdateBroadPhase()
    {
        foreach (var shape in Rigid.Shapes)
            _space.World.DynamicTree.Update(shape);
    }
}
