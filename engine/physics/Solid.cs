using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>What moves as one in the simulation: the colliders of a body, or a single collider without one.</summary>
internal sealed class Solid
{
    /// <summary>Metres that nothing travels in one step: what moves farther was put somewhere else.</summary>
    const float JUMP = 1;

    /// <summary>Metres and radians a second at which something that lies on others is on its way to rest.</summary>
    const float SLOW = 0.05f * Measure.SCALE;
    const float SLOW_TURN = 0.5f;

    /// <summary>Metres in one step by which nothing passes through anything.</summary>
    const float CRAWL = 0.001f;

    /// <summary>Metres that a thing may sink into another when it lands, before it is pushed out.</summary>
    const float UNSEEN = 0.005f;

    /// <summary>Metres a second by which only a blow changes a velocity at once.</summary>
    const float BLOW = 0.5f;

    /// <summary>Parts of their speed that things lose in a second while they touch others: on their way to rest, and before.</summary>
    const float CALMING = 7;
    const float ROLLING_DRAG = 1;

    /// <summary>The same for things that hang on each other for longer than so many steps, like two cups by their handles.</summary>
    const float TANGLE_DRAG = 20;
    const int LONG_TANGLE = 10;

    /// <summary>Metres in one step that belong to a throw and not to a fall from a table.</summary>
    const float FLING = 0.05f;

    /// <summary>The part of its inertia that a body has about any axis, and how far its mass lies from its middle at least.</summary>
    const float LEAST_INERTIA = 1e-4f;
    const float LEAST_RADIUS = 0.005f * Measure.SCALE;

    readonly Space _space;
    readonly List<Collider> _colliders = [];

    // The place as the simulation knows it, and how often it had jumped by then.
    Vector3 _position;
    Quaternion _rotation;
    int _jumps;

    // Of the mass, seen from the place. The simulation keeps a body by this point.
    Vector3 _centre;

    // Where a led solid comes from.
    JVector _fromPosition;
    JQuaternion _fromOrientation;
    bool _isShownAhead;
    bool _needsWeighing;
    Vector3 _velocityBefore;
    long _preparedAt;
    JVector _withheld;
    bool _needsGuard;
    long _tangledAt;
    int _tangle;

    // Metres across its thinnest side.
    float _thickness;

    public Solid(Space space, Transform place, Body? body)
    {
        (_space, Place, Body) = (space, place, body);
        (_position, _rotation, _jumps) = (place.Position, place.Rotation, place.Jumps);
        Rigid = space.World.CreateRigidBody();
        Headroom.Reserve(Rigid);
        Rigid.Tag = this;
        Rigid.Damping = (0, 0);
        Rigid.DeactivationTime = TimeSpan.FromSeconds(0.5);
        Rigid.Data.Position = _position.ToSpace();
        Rigid.Data.Orientation = _rotation;
        if (body is null)
            Rigid.MotionType = MotionType.Static;
        else
            Rigid.BeginCollide += space.Notice;
    }

    public Transform Place { get; }
    public Body? Body { get; }
    public List<Collider> Colliders => _colliders;
    public RigidBody Rigid { get; }

    /// <summary>Moved by the simulation and not by the game.</summary>
    public bool IsFree => Rigid.MotionType == MotionType.Dynamic;

    /// <summary>Moved by the game since the last step, and to be pushed there in the next.</summary>
    public bool IsLed { get; private set; }

    /// <summary>Where it would go in this step if nothing was in its way.</summary>
    public JVector Way { get => _preparedAt == _space.StepNumber ? field : JVector.Zero; private set; }

    /// <summary>Number of the last step before which the game moved or changed it.</summary>
    public long MovedAt { get; private set; }

    /// <summary>Before the simulation began to push in this step.</summary>
    public Vector3 VelocityBefore => _preparedAt == _space.StepNumber ? _velocityBefore : Vector3.Zero;

    /// <summary>In the object's own space.</summary>
    public Vector3 CentreOfMass
    {
        get
        {
            var scale = Place.Scale;
            return new Vector3(Unscale(_centre.X, scale.X), Unscale(_centre.Y, scale.Y), Unscale(_centre.Z, scale.Z));
            static float Unscale(float length, float scale) => scale == 0 ? 0 : length / scale;
        }
    }

    /// <summary>From the world to this place, without its size.</summary>
    public Matrix4x4 ToPlace(Matrix4x4 inWorld)
    {
        inWorld.Translation -= Place.Position;
        return inWorld * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Place.Rotation));
    }

    public void Take(Collider collider) => _colliders.Add(collider);

    public void Drop(Collider collider)
    {
        _colliders.Remove(collider);
        if (Body is null)
        {
            End();
            return;
        }

        foreach (var piece in collider.Pieces)
            Rigid.RemoveShape(piece, MassInertiaUpdateMode.Preserve);

        WeighLater();
    }

    /// <summary>Takes it out of the simulation. Its colliders will look for another body.</summary>
    public void End()
    {
        foreach (var collider in _colliders)
            collider.LoseSolid();

        _colliders.Clear();
        _space.Forget(this);
        _space.World.Remove(Rigid);
    }

    /// <summary>Gives a collider new pieces here.</summary>
    public void Attach(List<RigidBodyShape> pieces)
    {
        MovedAt = _space.StepNumber + 1;
        if (!Rigid.IsActive)
            FindNeighbours();

        foreach (var piece in pieces)
        {
            (piece as Piece)?.SeeFrom(_centre.ToSpace());
            Rigid.AddShape(piece, MassInertiaUpdateMode.Preserve);
        }

        Rigid.SetActivationState(true);
        WeighLater();
    }

    public void Detach(List<RigidBodyShape> pieces)
    {
        foreach (var piece in pieces)
            Rigid.RemoveShape(piece, MassInertiaUpdateMode.Preserve);
    }

    public void WeighLater()
    {
        if (_needsWeighing || Body is null)
            return;

        _needsWeighing = true;
        _space.Unweighed.Add(this);
    }

    /// <summary>Works out how the body's mass lies in its colliders.</summary>
    public void Weigh()
    {
        _needsWeighing = false;
        var heft = Gather(triggers: false);
        if (heft.Mass == 0)
            heft = Gather(triggers: true);
        if (heft.Mass == 0)
            heft = Form.Ball(Vector3.Zero, 0.1f).Weigh();

        var centre = Body!.OwnCentreOfMass is { } own ? own * Place.Scale : heft.Centre / Measure.SCALE;
        if (_colliders.Exists(static collider => collider is MeshCollider))
            centre = Vector3.Zero;

        MoveCentre(centre);
        _thickness = Thickness();
        var spread = heft.Spread * (Body.Mass / heft.Mass);
        // What is pressed to a line or a point has nothing to set against a turn, and the simulation divides by that.
        var trace = Math.Max(spread.Trace() * (1 + LEAST_INERTIA), Body.Mass * LEAST_RADIUS * LEAST_RADIUS);
        Rigid.SetMassInertia(JSymmetricMatrix.Identity * trace - spread, Body.Mass);
    }

    /// <summary>Takes over where the game has put the place.</summary>
    public void Follow()
    {
        if (Place.Position == _position && Place.Rotation == _rotation && Place.Jumps == _jumps)
            return;

        var isJump = Place.Jumps != _jumps || Vector3.DistanceSquared(Place.Position, _position) > JUMP * JUMP;
        (_position, _rotation, _jumps) = (Place.Position, Place.Rotation, Place.Jumps);
        MovedAt = _space.StepNumber + 1;
        if (isJump || IsFree)
        {
            StopLeading();
            PutToPlace();
        }
        else if (IsLed)
        {
            _isShownAhead = false;
        }
        else
        {
            IsLed = true;
            _isShownAhead = false;
            (_fromPosition, _fromOrientation) = (Rigid.Data.Position, Rigid.Data.Orientation);
            _space.Led.Add(this);
        }
    }

    /// <summary>Whether it moves by itself or was moved or changed, so that its touches may have changed.</summary>
    public bool IsStirring(long step) => Rigid.IsActive || MovedAt >= step;

    public Collider OwnerOf(ulong shapeId)
    {
        foreach (var collider in _colliders)
        {
            if (collider.Owns(shapeId))
                return collider;
        }

        throw new InvalidOperationException($"{Place.Object.Name} has no shape {shapeId}");
    }

    /// <summary>Before the step, if it is awake or about to be.</summary>
    public void Prepare(float seconds)
    {
        if (_preparedAt == _space.StepNumber)
            return;

        _preparedAt = _space.StepNumber;
        _velocityBefore = Rigid.Velocity.ToMetres();
        Body?.ApplyDrag(seconds);
        _withheld = JVector.Zero;
        if (IsFree && _velocityBefore.LengthSquared() > BLOW * BLOW)
            StopPressing();

        Way = Rigid.Velocity * seconds;
        if (!IsFree)
            return;

        // What goes farther in a step than it is thick could pass through things. The simulation has a way to prevent it that never
        // fails but takes its time, so it gets the fast throws, and the many everyday falls are looked after here.
        var travel = Way.ToMetres().Length();
        Rigid.EnableCcd = travel > Math.Max(_thickness, FLING) || (Body!.Detection != Detection.Discrete && travel > CRAWL);
        _needsGuard = travel > UNSEEN && !Rigid.EnableCcd;
    }

    /// <summary>
    /// Lets it go only as far as the first obstacle in this step. It gets its speed back afterwards, and the next step finds the two
    /// touching and does the rest. All others are prepared by now.
    /// </summary>
    public void Guard()
    {
        if (!_needsGuard)
            return;

        _needsGuard = false;
        _withheld = Rigid.Velocity * (1 - _space.FindObstacle(this));
        Rigid.Data.Velocity -= _withheld;
    }

    /// <summary>
    /// The game may drive what a hand holds against a wall, harder with every step. Whatever would only press is left out: too much
    /// of it turns a thing about its last corner and through the wall.
    /// </summary>
    void StopPressing()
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
    public void ForgetBlow()
    {
        if (Vector3.DistanceSquared(Rigid.Velocity.ToMetres(), _velocityBefore) < BLOW * BLOW)
            return;

        foreach (var arbiter in Rigid.Contacts)
            arbiter.Handle.Data.ResetImpulses();
    }

    /// <summary>It was found deep in another thing in this step.</summary>
    public void NoteTangle() => _tangledAt = _space.StepNumber;

    /// <summary>After the step, while it is awake: nothing spins too fast, and everything comes to rest.</summary>
    public void Calm(float seconds)
    {
        ref var data = ref Rigid.Data;
        data.Velocity += _withheld;
        data.AngularVelocity = Body!.Limited(data.AngularVelocity);
        if (Rigid.Contacts.Count == 0)
            return;

        // What rolls rolls out; and a tower doesn't sway until it falls.
        var isSlow = data.Velocity.LengthSquared() < SLOW * SLOW && data.AngularVelocity.LengthSquared() < SLOW_TURN * SLOW_TURN;
        // Pushed out on both sides at once, tangled things would shake for ever.
        _tangle = _tangledAt == _space.StepNumber ? _tangle + 1 : 0;
        var drag = _tangle > LONG_TANGLE ? TANGLE_DRAG : isSlow ? CALMING : ROLLING_DRAG;
        var loss = Math.Min(1, drag * seconds);
        data.Velocity *= 1 - loss;
        data.AngularVelocity *= 1 - loss;
    }

    /// <summary>Queries find a led solid where its object is, although the next step pushes it there only then.</summary>
    public void ShowAhead()
    {
        if (_isShownAhead)
            return;

        _isShownAhead = true;
        SetPose(CentreInWorld.ToSpace(), _rotation);
    }

    /// <summary>Pushes a led solid from where it was to its place.</summary>
    public void Lead(float seconds)
    {
        if (!Rigid.IsActive || Rigid.Position != _fromPosition || Rigid.Orientation != _fromOrientation)
            SetPose(_fromPosition, _fromOrientation);

        if (Body is null)
            Rigid.MotionType = MotionType.Kinematic;

        var way = CentreInWorld.ToSpace() - _fromPosition;
        Rigid.EnableCcd = way.Length() > UNSEEN * Measure.SCALE;
        var (axis, degrees) = Rotations.ToAxisAngle(_rotation * Quaternion.Conjugate(_fromOrientation));
        Rigid.Velocity = way * (1 / seconds);
        Rigid.AngularVelocity = axis * (float.DegreesToRadians(degrees) / seconds);
    }

    /// <summary>After the step: exactly where the game wants it. It keeps its velocity for those who ask.</summary>
    public void Arrive()
    {
        IsLed = false;
        _isShownAhead = false;
        Rigid.Data.Position = CentreInWorld.ToSpace();
        Rigid.Data.Orientation = _rotation;
    }

    /// <summary>The game has stopped moving it.</summary>
    public void Rest()
    {
        if (IsFree)
            return;

        Rigid.EnableCcd = false;
        Rigid.Data.Velocity = JVector.Zero;
        Rigid.Data.AngularVelocity = JVector.Zero;
        if (Body is null)
            Rigid.MotionType = MotionType.Static;
    }

    public void ChangeNature(MotionType nature)
    {
        if (Rigid.MotionType == nature)
            return;

        var wasLed = IsLed;
        StopLeading();
        Rigid.Data.Velocity = JVector.Zero;
        Rigid.Data.AngularVelocity = JVector.Zero;
        Rigid.MotionType = nature;
        if (wasLed)
            PutToPlace();
    }

    /// <summary>Moves the object to where the simulation has brought the body.</summary>
    public void Write()
    {
        _space.Writing = this;
        ref var data = ref Rigid.Data;
        Quaternion rotation = data.Orientation;
        Place.SetPose(data.Position.ToMetres() - Vector3.Transform(_centre, rotation), rotation);
        (_position, _rotation) = (Place.Position, Place.Rotation);
        foreach (var collider in _colliders)
            collider.Transform.TellAgain(upTo: Place);

        _space.Writing = null;
    }

    Vector3 CentreInWorld => _position + Vector3.Transform(_centre, _rotation);

    Heft Gather(bool triggers)
    {
        var whole = default(Heft);
        foreach (var collider in _colliders)
        {
            if (collider.IsTrigger == triggers)
                whole = whole.With(collider.FormAt(collider.Place).Weigh());
        }

        return whole;
    }

    float Thickness()
    {
        var box = JBoundingBox.SmallBox;
        foreach (var collider in _colliders)
        {
            if (!collider.IsTrigger)
                box = JBoundingBox.CreateMerged(box, collider.FormAt(collider.Place).Around(JQuaternion.Identity, JVector.Zero));
        }

        var size = (box.Max - box.Min).ToMetres();
        return Math.Max(0, Math.Min(size.X, Math.Min(size.Y, size.Z)));
    }

    void MoveCentre(Vector3 centre)
    {
        if (Vector3.DistanceSquared(centre, _centre) < 1e-12f)
            return;

        _centre = centre;
        foreach (var shape in Rigid.Shapes)
            (shape as Piece)?.SeeFrom(centre.ToSpace());

        if (IsLed)
            (_fromPosition, _fromOrientation) = (CentreInWorld.ToSpace(), _rotation);

        PutToPlace();
    }

    void PutToPlace()
    {
        Rigid.Data.Position = CentreInWorld.ToSpace();
        Rigid.Orientation = _rotation;
    }

    void StopLeading()
    {
        IsLed = false;
        _isShownAhead = false;
        _space.Led.Remove(this);
    }

    void SetPose(JVector position, JQuaternion orientation)
    {
        Rigid.Data.Position = position;
        Rigid.Data.Orientation = orientation;
        FindNeighbours();
    }

    /// <summary>Where it is now. While it slept, the simulation may have forgotten some.</summary>
    void FindNeighbours()
    {
        foreach (var shape in Rigid.Shapes)
            _space.World.DynamicTree.Update(shape);
    }
}
