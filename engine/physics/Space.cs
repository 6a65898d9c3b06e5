using Jitter2;
using Jitter2.Collision;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// The physical side of the run: where things fall, push and rest. What the game changes on its objects is taken over when it
/// is needed, by the next step or the next query, so a query always finds things where they are.
/// </summary>
public sealed partial class Space : IDisposable
{
    /// <summary>How far into an obstacle something fast is let, so that the next step finds the two touching.</summary>
    const float OVERLAP = 0.0005f * Measure.SCALE;

    const int MANY_CONTACTS = 200;

    readonly Touches _touches = new();
    readonly List<Solid> _wereLed = new(Headroom.STIRRING);
    readonly List<Body> _carriedOff = [];
    readonly List<Form> _forms = [];
    int _portion;
    bool _isStepping;

    public Space()
    {
        World = new World
        {
            Gravity = new Vector3(0, -9.81f, 0).ToSpace(),
            NarrowPhaseFilter = _touches,
            // Only this way of pushing promises that two runs end alike.
            SolveMode = SolveMode.Deterministic,
            // Without them small and light things dance on top of each other.
            SubstepCount = 4,
        };
        Headroom.Reserve(World);
        var encounters = new Encounters(World, _touches);
        World.BroadPhaseFilter = encounters;
        World.PreStep += _ => encounters.FindContacts(StepNumber);
        World.IslandDeactivated += StopAll;
        World.PostSubStep += _ => AfterPortion();
        Notice = _touches.Notice;
    }

    static Space Here => Run.Get<Space>();

    /// <summary>Metres a second squared.</summary>
    public static Vector3 Gravity
    {
        get => Here.World.Gravity.ToMetres();
        set => Here.World.Gravity = value.ToSpace();
    }

    internal World World { get; }

    /// <summary>Colliders that pass through each other, the older one first.</summary>
    internal HashSet<(Collider, Collider)> Ignoring { get; } = new(Headroom.PAIRS);

    internal Action<Arbiter> Notice { get; }

    /// <summary>Colliders that the game has changed or moved since the simulation last looked, and bodies that it has moved.</summary>
    internal List<Collider> Changed { get; } = new(Headroom.STIRRING);
    internal List<Body> Moved { get; } = new(Headroom.STIRRING);
    internal List<Solid> Unweighed { get; } = new(Headroom.STIRRING);

    /// <summary>Set in motion while asleep. The simulation takes them up only within the next step.</summary>
    internal List<Solid> Woken { get; } = new(Headroom.STIRRING);

    /// <summary>To be pushed to where the game has put them.</summary>
    internal List<Solid> Led { get; } = new(Headroom.STIRRING);

    /// <summary>The one whose object the simulation is just moving.</summary>
    internal Solid? Writing { get; set; }

    internal long StepNumber { get; private set; }

    /// <summary>Lets this much time pass for physical things alone. For a game that keeps time still and moves a few things all the same.</summary>
    public static void Step(float seconds) => Here.Advance(seconds);

    public void Dispose() => World.Dispose();

    internal void Advance(float seconds)
    {
        if (_isStepping)
            throw new InvalidOperationException("Time can't pass while somebody is being told of a touch");

        _isStepping = true;
        try
        {
            Settle();
            StepNumber++;
            LeadAll(seconds);
            PrepareAll(seconds);

            // What a hand pushes goes where it is pushed. In a landslide nobody looks that closely.
            World.SolverIterations = World.RawData.ActiveContacts.Length < MANY_CONTACTS ? (6, 4) : (3, 1);
            _portion = 0;
            World.Step(seconds, multiThread: false);
            foreach (var solid in Led)
                solid.Arrive();

            _wereLed.AddRange(Led);
            Led.Clear();
            WriteBack(seconds);
            _touches.Update(StepNumber, seconds);
            _touches.Tell();
        }
        finally
        {
            _isStepping = false;
        }
    }

    /// <summary>Takes over all that the game has changed.</summary>
    internal void Settle()
    {
        for (var i = 0; i < Moved.Count; i++)
            Moved[i].Refresh();

        Moved.Clear();
        for (var i = 0; i < Changed.Count; i++)
            Changed[i].Refresh();

        Changed.Clear();
        for (var i = 0; i < Unweighed.Count; i++)
            Unweighed[i].Weigh();

        Unweighed.Clear();
    }

    /// <summary>An empty list, to be used up before anybody else asks for it.</summary>
    internal List<Form> BorrowForms()
    {
        _forms.Clear();
        return _forms;
    }

    /// <summary>A body's object was moved along with a body above it, which is none of its business unless it is led by the game.</summary>
    internal void CarryOff(Body body)
    {
        if (body.IsKinematic)
            body.List();
        else if (body.IsThere)
            _carriedOff.Add(body);
    }

    internal void Forget(Solid solid)
    {
        Led.Remove(solid);
        _wereLed.Remove(solid);
        Unweighed.Remove(solid);
        Woken.RemoveAll(woken => woken == solid);
    }

    /// <summary>Which part of its way a solid can go before it meets another.</summary>
    internal float FindObstacle(Solid solid)
    {
        var (free, way) = (1f, solid.Way);
        var around = JBoundingBox.SmallBox;
        foreach (var piece in solid.Rigid.Shapes)
            around = JBoundingBox.CreateMerged(around, piece.WorldBoundingBox);

        GatherNear(Along(around, way));
        foreach (var other in _near)
        {
            if (other.RigidBody == solid.Rigid)
                continue;

            ref var body = ref solid.Rigid.Data;
            var relative = way - ((Solid)other.RigidBody.Tag!).Way;
            foreach (var piece in solid.Rigid.Shapes)
            {
                if (JBoundingBox.Disjoint(Along(piece.WorldBoundingBox, relative), other.WorldBoundingBox) || !Touches.AreSolid(piece, other))
                    continue;

                var part = Narrow.Sweep(piece, body.Orientation, body.Position, relative, other, out _, out var normal);
                if (part > 0 && part < free)
                    free = Math.Min(free, part + OVERLAP / Math.Max(OVERLAP, -JVector.Dot(relative, normal)));
            }
        }

        return free;
    }

    static JBoundingBox Along(JBoundingBox box, JVector way) => new(JVector.Min(box.Min, box.Min + way), JVector.Max(box.Max, box.Max + way));

    void PrepareAll(float seconds)
    {
        foreach (var rigid in World.RigidBodies.Active)
            (rigid.Tag as Solid)?.Prepare(seconds);
        foreach (var solid in Woken)
            solid.Prepare(seconds);

        foreach (var rigid in World.RigidBodies.Active)
            (rigid.Tag as Solid)?.Guard();
        foreach (var solid in Woken)
            solid.Guard();

        Woken.Clear();
    }

    void LeadAll(float seconds)
    {
        foreach (var solid in _wereLed)
        {
            if (!solid.IsLed)
                solid.Rest();
        }

        _wereLed.Clear();
        foreach (var solid in Led)
            solid.Lead(seconds);
    }

    void WriteBack(float seconds)
    {
        foreach (var rigid in World.RigidBodies.Active)
        {
            if (rigid.Tag is Solid { IsFree: true, Body.IsThere: true } solid)
            {
                solid.Calm(seconds);
                solid.Write();
            }
        }

        // What hangs below others is put back last, the deepest at the very end.
        while (_carriedOff.Count > 0)
        {
            var next = _carriedOff.MinBy(static body => DepthOf(body.Transform))!;
            _carriedOff.RemoveAll(body => body == next);
            next.Solid?.Write();
        }
    }

    void AfterPortion()
    {
        _touches.AddUp();
        if (_portion++ > 0)
            return;

        foreach (var rigid in World.RigidBodies.Active)
        {
            if (rigid.Tag is Solid { IsFree: true } solid)
                solid.ForgetBlow();
        }
    }

    // The last tremble would stay in the books of those that fall asleep.
    static void StopAll(Island island)
    {
        foreach (var rigid in island.Bodies)
        {
            if (rigid.MotionType != MotionType.Dynamic)
                continue;

            rigid.Data.Velocity = JVector.Zero;
            rigid.Data.AngularVelocity = JVector.Zero;
        }
    }

    static int DepthOf(Transform place) => place.Parent is null ? 0 : 1 + DepthOf(place.Parent);
}
