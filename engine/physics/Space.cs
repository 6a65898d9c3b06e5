using Jitter2;
using Jitter2.Collision;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// The run's physics world. Changes to transforms, bodies and colliders are synced lazily, before the next step or query,
/// so a query always sees the current state.
/// </summary>
public sealed partial class Space : IDisposable
{
    /// <summary>Acceleration of falling bodies in m/s².</summary>
    public const float GRAVITY = 9.81f;

    /// <summary>How far a swept body is let into an obstacle, so that the next step finds the contact.</summary>
    const float SWEEP_PENETRATION = 0.0005f * SimUnits.PER_METRE;

    const int MANY_CONTACTS = 200;

    readonly ContactTracker _contacts = new();
    readonly List<SimBody> _previousKinematicMoves = new(PhysicsCapacity.CHANGES);
    readonly List<Body> _movedByParent = [];
    readonly List<ConvexShape> _scratchShapes = [];
    int _substep;
    bool _isStepping;

    public Space()
    {
        World = new World
        {
            Gravity = new Vector3(0, -GRAVITY, 0).ToSimUnits(),
            NarrowPhaseFilter = _contacts,
            // The only solve mode that gives reproducible results.
            SolveMode = SolveMode.Deterministic,
            // Without substeps, stacks of small, light bodies jitter.
            SubstepCount = 4,
        };
        PhysicsCapacity.Reserve(World);
        var broadPhase = new DeterministicBroadPhase(World, _contacts);
        World.BroadPhaseFilter = broadPhase;
        World.PreStep += _ => broadPhase.FindContacts(StepNumber);
        World.IslandDeactivated += ZeroVelocities;
        World.PostSubStep += _ => AfterSubstep();
        BeginCollideHandler = _contacts.OnBeginCollide;
    }

    static Space Instance => Run.Get<Space>();

    /// <summary>Acceleration in metres per second squared.</summary>
    public static Vector3 Gravity
    {
        get => Instance.World.Gravity.ToMetres();
        set => Instance.World.Gravity = value.ToSimUnits();
    }

    internal World World { get; }

    /// <summary>Collider pairs that ignore each other, lower id first.</summary>
    internal HashSet<(Collider, Collider)> IgnoredPairs { get; } = new(PhysicsCapacity.PAIRS);

    internal Action<Arbiter> BeginCollideHandler { get; }

    /// <summary>Colliders that the game has changed or moved since the last sync.</summary>
    internal List<Collider> DirtyColliders { get; } = new(PhysicsCapacity.CHANGES);
    internal List<Body> DirtyBodies { get; } = new(PhysicsCapacity.CHANGES);
    internal List<SimBody> DirtyMasses { get; } = new(PhysicsCapacity.CHANGES);

    /// <summary>Bodies given a velocity while asleep. The simulation activates them only during the next step.</summary>
    internal List<SimBody> Woken { get; } = new(PhysicsCapacity.CHANGES);

    /// <summary>Bodies that the next step drives to their kinematic target.</summary>
    internal List<SimBody> KinematicMoves { get; } = new(PhysicsCapacity.CHANGES);

    /// <summary>The body whose pose is being written back to its transform, if any.</summary>
    internal SimBody? WritingBody { get; set; }

    internal long StepNumber { get; private set; }

    /// <summary>Steps physics manually, for moving bodies while the game is paused.</summary>
    public static void Step(float seconds) => Instance.Advance(seconds);

    public void Dispose() => World.Dispose();

    internal void Advance(float seconds)
    {
        if (_isStepping)
            throw new InvalidOperationException("Physics can't be stepped from a trigger or contact callback");

        _isStepping = true;
        try
        {
            SyncChanges();
            StepNumber++;
            BeginKinematicMoves(seconds);
            PreStepAll(seconds);

            // Enough iterations for precise pushes by a hand; fewer in a big pile-up, where errors go unnoticed.
            World.SolverIterations = World.RawData.ActiveContacts.Length < MANY_CONTACTS ? (6, 4) : (3, 1);
            _substep = 0;
            World.Step(seconds, multiThread: false);
            foreach (var simBody in KinematicMoves)
                simBody.EndKinematicMove();

            _previousKinematicMoves.AddRange(KinematicMoves);
            KinematicMoves.Clear();
            WriteBack(seconds);
            _contacts.Update(StepNumber, seconds);
            _contacts.DispatchEvents();
        }
        finally
        {
            _isStepping = false;
        }
    }

    /// <summary>Applies all pending changes of bodies and colliders to the simulation.</summary>
    internal void SyncChanges()
    {
        for (var i = 0; i < DirtyBodies.Count; i++)
            DirtyBodies[i].Sync();

        DirtyBodies.Clear();
        for (var i = 0; i < DirtyColliders.Count; i++)
            DirtyColliders[i].Sync();

        DirtyColliders.Clear();
        for (var i = 0; i < DirtyMasses.Count; i++)
            DirtyMasses[i].UpdateMass();

        DirtyMasses.Clear();
    }

    /// <summary>A shared, cleared scratch list, valid until the next call.</summary>
    internal List<ConvexShape> GetScratchShapes()
    {
        _scratchShapes.Clear();
        return _scratchShapes;
    }

    /// <summary>
    /// An ancestor's write-back has moved the body's transform. A kinematic body follows; a dynamic one gets its pose back.
    /// </summary>
    internal void OnMovedByParent(Body body)
    {
        if (body.IsKinematic)
            body.MarkDirty();
        else if (body.AcceptsColliders)
            _movedByParent.Add(body);
    }

    internal void RemoveFromQueues(SimBody simBody)
    {
        KinematicMoves.Remove(simBody);
        _previousKinematicMoves.Remove(simBody);
        DirtyMasses.Remove(simBody);
        Woken.RemoveAll(woken => woken == simBody);
    }

    /// <summary>The fraction of its displacement that a body can travel before it hits another.</summary>
    internal float FindTimeOfImpact(SimBody simBody)
    {
        var (earliest, displacement) = (1f, simBody.Displacement);
        var bounds = JBoundingBox.SmallBox;
        foreach (var shape in simBody.Rigid.Shapes)
            bounds = JBoundingBox.CreateMerged(bounds, shape.WorldBoundingBox);

        GatherCandidates(SweptBounds(bounds, displacement));
        foreach (var other in _candidates)
        {
            if (other.RigidBody == simBody.Rigid)
                continue;

            ref var body = ref simBody.Rigid.Data;
            var relative = displacement - ((SimBody)other.RigidBody.Tag!).Displacement;
            foreach (var shape in simBody.Rigid.Shapes)
            {
                if (
                    JBoundingBox.Disjoint(SweptBounds(shape.WorldBoundingBox, relative), other.WorldBoundingBox)
                    || !ContactTracker.CanCollide(shape, other)
                )
                    continue;

                var fraction = NarrowPhaseTests.Sweep(shape, body.Orientation, body.Position, relative, other, out _, out var normal);
                if (fraction > 0 && fraction < earliest)
                    earliest = Math.Min(
                        earliest,
                        fraction + SWEEP_PENETRATION / Math.Max(SWEEP_PENETRATION, -JVector.Dot(relative, normal))
                    );
            }
        }

        return earliest;
    }

    static JBoundingBox SweptBounds(JBoundingBox box, JVector displacement) =>
        new(JVector.Min(box.Min, box.Min + displacement), JVector.Max(box.Max, box.Max + displacement));

    void PreStepAll(float seconds)
    {
        foreach (var rigid in World.RigidBodies.Active)
            (rigid.Tag as SimBody)?.PreStep(seconds);
        foreach (var simBody in Woken)
            simBody.PreStep(seconds);

        foreach (var rigid in World.RigidBodies.Active)
            (rigid.Tag as SimBody)?.ClampToFirstHit();
        foreach (var simBody in Woken)
            simBody.ClampToFirstHit();

        Woken.Clear();
    }

    void BeginKinematicMoves(float seconds)
    {
        foreach (var simBody in _previousKinematicMoves)
        {
            if (!simBody.HasKinematicTarget)
                simBody.StopKinematicMotion();
        }

        _previousKinematicMoves.Clear();
        foreach (var simBody in KinematicMoves)
            simBody.BeginKinematicMove(seconds);
    }

    void WriteBack(float seconds)
    {
        foreach (var rigid in World.RigidBodies.Active)
        {
            if (rigid.Tag is SimBody { IsDynamic: true, Body.AcceptsColliders: true } simBody)
            {
                simBody.PostStep(seconds);
                simBody.WriteToTransform();
            }
        }

        // Restore nested bodies last, parents before children.
        while (_movedByParent.Count > 0)
        {
            var next = _movedByParent.MinBy(static body => DepthOf(body.Transform))!;
            _movedByParent.RemoveAll(body => body == next);
            next.SimBody?.WriteToTransform();
        }
    }

    void AfterSubstep()
    {
        _contacts.AccumulateImpulses();
        if (_substep++ > 0)
            return;

        foreach (var rigid in World.RigidBodies.Active)
        {
            if (rigid.Tag is SimBody { IsDynamic: true } simBody)
                simBody.ResetWarmStartAfterImpact();
        }
    }

    // A body that falls asleep would otherwise keep its residual velocity.
    static void ZeroVelocities(Island island)
    {
        foreach (var rigid in island.Bodies)
        {
            if (rigid.MotionType != MotionType.Dynamic)
                continue;

            rigid.Data.Velocity = JVector.Zero;
            rigid.Data.AngularVelocity = JVector.Zero;
        }
    }

    static int DepthOf(Transform transform) => transform.Parent is null ? 0 : 1 + DepthOf(transform.Parent);
}
