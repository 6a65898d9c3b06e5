using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// Knows who touches whom, and tells those who listen. The simulation reports only what it pushes apart; here every pair counts:
/// triggers, fixed things and led ones, two hands too. A pair begins if one side has a body. Then it lasts, whatever becomes of
/// the bodies, until the colliders part or one is switched off, and its end reaches just those who heard of its beginning.
/// </summary>
internal sealed class Touches : INarrowPhaseFilter
{
    /// <summary>Solid things have parted when there is this much between them. Less is the tremble of a push.</summary>
    const float PARTED = 0.001f * Measure.SCALE;

    /// <summary>What comes closer by more than this in a step could slip through a trigger unseen.</summary>
    const float FAR = 0.03f * Measure.SCALE;

    /// <summary>Whoever has sunk deeper into another than that hangs on it.</summary>
    const float DEEP = 0.005f * Measure.SCALE;

    /// <summary>Metres a second at which things are set down.</summary>
    const float GENTLE = 0.3f * Measure.SCALE;

    static readonly Comparison<Pair> _byBirth = static (a, b) => a.A.Id != b.A.Id ? a.A.Id.CompareTo(b.A.Id) : a.B.Id.CompareTo(b.B.Id);

    readonly TriangleEdgeCollisionFilter _edges = new();
    readonly Dictionary<(int, int), Pair> _known = new(Headroom.PAIRS);
    readonly List<Pair> _pairs = new(Headroom.PAIRS);
    readonly Stack<Pair> _unused = new(Enumerable.Range(0, Headroom.PAIRS).Select(static _ => new Pair()));
    readonly List<(RigidBodyShape A, RigidBodyShape B)> _near = new(Headroom.PAIRS);
    readonly List<Pair> _pressing = new(Headroom.PAIRS);
    readonly List<Pair> _ended = new(Headroom.PAIRS);
    readonly List<Pair> _begun = new(Headroom.PAIRS);
    readonly List<Pair> _staying = new(Headroom.PAIRS);

    public static bool MayTouch(Collider a, Collider b) => Layers.Touch(a.Object.Layer, b.Object.Layer) && !a.Ignores(b);

    /// <summary>Whether the two can't pass through each other.</summary>
    public static bool AreSolid(RigidBodyShape shapeA, RigidBodyShape shapeB)
    {
        var (a, b) = (((IPiece)shapeA).Owner, ((IPiece)shapeB).Owner);
        return !a.IsTrigger && !b.IsTrigger && MayTouch(a, b);
    }

    /// <summary>Takes note of two whose surroundings overlap; says whether the simulation is to push them apart.</summary>
    public bool Approach(RigidBodyShape shapeA, RigidBodyShape shapeB)
    {
        var (a, b) = (((IPiece)shapeA).Owner, ((IPiece)shapeB).Owner);
        var (solidA, solidB) = (a.Solid!, b.Solid!);
        if ((solidA.Body is null && solidB.Body is null) || !MayTouch(a, b))
            return false;

        if (!a.IsTrigger && !b.IsTrigger && (solidA.IsFree || solidB.IsFree))
            return true;

        _near.Add((shapeA, shapeB));
        return false;
    }

    /// <summary>Asked before two shapes push each other. The simulation takes friction and bounce from the bodies, so they go there.</summary>
    public bool Filter(
        RigidBodyShape shapeA, RigidBodyShape shapeB, ref JVector pointA, ref JVector pointB, ref JVector normal, ref float penetration)
    {
        // Below that only their padding touches, and a thing set down gently would float on it. What comes fast is stopped there.
        if (penetration is >= 0 and < Piece.SKIN && JVector.Dot(shapeA.RigidBody.Velocity - shapeB.RigidBody.Velocity, normal) < GENTLE)
            return false;

        if (penetration > DEEP)
        {
            ((Solid)shapeA.RigidBody.Tag!).NoteTangle();
            ((Solid)shapeB.RigidBody.Tag!).NoteTangle();
        }

        var depth = penetration;
        if (!_edges.Filter(shapeA, shapeB, ref pointA, ref pointB, ref normal, ref penetration))
            return false;

        // Turned to the surface where two triangles meet, and without a depth, as if there was nothing left to push out.
        if (penetration == 0 && depth > 0)
            Narrow.FindDepth(shapeA, shapeB, ref pointA, ref pointB, normal);

        var (a, b) = (((IPiece)shapeA).Owner, ((IPiece)shapeB).Owner);
        shapeA.RigidBody.Friction = shapeB.RigidBody.Friction = MathF.Sqrt(a.Friction * b.Friction);
        shapeA.RigidBody.Restitution = shapeB.RigidBody.Restitution = Math.Max(a.Bounciness, b.Bounciness);
        return true;
    }

    /// <summary>The simulation has found a contact, and nothing has given way yet.</summary>
    public void Notice(Arbiter arbiter)
    {
        var key = arbiter.Handle.Data.Key;
        var first = ((Solid)arbiter.Body1.Tag!).OwnerOf(key.Key1);
        var second = ((Solid)arbiter.Body2.Tag!).OwnerOf(key.Key2);
        if (_known.ContainsKey(KeyOf(first, second)) || !(Pair.IsHeardAt(first, Hearing.Contacts) || Pair.IsHeardAt(second, Hearing.Contacts)))
            return;

        var pair = Add(first, second, isTrigger: false);
        pair.RelativeVelocity = pair.A.Solid!.VelocityBefore - pair.B.Solid!.VelocityBefore;
        pair.Link = arbiter;
        _pressing.Add(pair);
    }

    /// <summary>The simulation pushes in several portions, and most of a blow goes into the first.</summary>
    public void AddUp()
    {
        foreach (var pair in _pressing)
        {
            if (!pair.IsWhole)
                continue;

            foreach (var arbiter in WithFewerContacts(pair).Rigid.Contacts)
            {
                if (IsBetween(pair, arbiter))
                    pair.AddPush(arbiter);
            }
        }
    }

    /// <summary>After a step: finds out what has begun and what has ended in it.</summary>
    public void Update(long step, float seconds)
    {
        _pressing.Clear();
        var kept = 0;
        for (var i = 0; i < _pairs.Count; i++)
        {
            var pair = _pairs[i];
            if (!pair.IsWhole || (IsStirring(pair, step) && !IsTogether(pair)))
            {
                _known.Remove(KeyOf(pair.A, pair.B));
                _ended.Add(pair);
                continue;
            }

            _pairs[kept++] = pair;
            if (!pair.IsAnnounced)
                Announce(pair);
            else if (pair.HearsStay && IsStirring(pair, step))
                Examine(pair, _staying);
        }

        _pairs.RemoveRange(kept, _pairs.Count - kept);
        foreach (var (a, b) in _near)
            Meet(a, b, seconds);

        _near.Clear();
        _ended.Sort(_byBirth);
        _begun.Sort(_byBirth);
        _staying.Sort(_byBirth);
    }

    /// <summary>Tells the listeners. They may do what they like: all changes they make count from the next step.</summary>
    public void Tell()
    {
        foreach (var pair in _ended)
        {
            pair.TellEnd();
            pair.Clear();
            _unused.Push(pair);
        }

        _ended.Clear();
        foreach (var pair in _begun)
        {
            pair.TellBegin();
            Follow(pair);
        }

        _begun.Clear();
        foreach (var pair in _staying)
        {
            pair.TellStay();
            Follow(pair);
        }

        _staying.Clear();
    }

    static (int, int) KeyOf(Collider a, Collider b) => a.Id < b.Id ? (a.Id, b.Id) : (b.Id, a.Id);

    /// <summary>Adds up afresh in the next step, if anybody will ask.</summary>
    void Follow(Pair pair)
    {
        if (!pair.HearsStay)
            return;

        pair.ForgetPush();
        _pressing.Add(pair);
    }

    static bool IsStirring(Pair pair, long step) => pair.A.Solid!.IsStirring(step) || pair.B.Solid!.IsStirring(step);

    Pair Add(Collider first, Collider second, bool isTrigger)
    {
        var (a, b) = first.Id < second.Id ? (first, second) : (second, first);
        if (!_unused.TryPop(out var pair))
            pair = new Pair();

        pair.Begin(a, b, isTrigger);
        _known.Add(KeyOf(a, b), pair);
        _pairs.Add(pair);
        return pair;
    }

    /// <summary>Two that came near each other and that the simulation leaves alone.</summary>
    void Meet(RigidBodyShape shapeA, RigidBodyShape shapeB, float seconds)
    {
        var (a, b) = (((IPiece)shapeA).Owner, ((IPiece)shapeB).Owner);
        var isTrigger = a.IsTrigger || b.IsTrigger;
        var what = isTrigger ? Hearing.Triggers : Hearing.Contacts;
        if (_known.ContainsKey(KeyOf(a, b)) || !(Pair.IsHeardAt(a, what) || Pair.IsHeardAt(b, what)))
            return;

        if (!Narrow.Overlap(shapeA, shapeB) && !(isTrigger && HavePassed(shapeA, shapeB, seconds)))
            return;

        var pair = Add(a, b, isTrigger);
        pair.RelativeVelocity = pair.A.Solid!.VelocityBefore - pair.B.Solid!.VelocityBefore;
        if (isTrigger)
        {
            pair.IsAnnounced = true;
            _begun.Add(pair);
        }
        else
        {
            Announce(pair);
        }
    }

    void Announce(Pair pair)
    {
        Examine(pair, _begun);
        pair.IsAnnounced = _begun.Count > 0 && _begun[^1] == pair;
    }

    /// <summary>Gathers where and how hard the two press on each other.</summary>
    void Examine(Pair pair, List<Pair> into)
    {
        pair.ForgetPoints();
        if (IsPushed(pair))
        {
            foreach (var arbiter in WithFewerContacts(pair).Rigid.Contacts)
            {
                if (IsBetween(pair, arbiter))
                    pair.AddPoints(arbiter);
            }
        }
        else
        {
            Narrow.FindContact(pair);
        }

        if (pair.HasContact)
            into.Add(pair);
    }

    /// <summary>Whether the simulation looks after the two.</summary>
    static bool IsPushed(Pair pair)
    {
        var (a, b) = (pair.A.Solid!, pair.B.Solid!);
        return a != b && (a.IsFree || b.IsFree);
    }

    static bool IsTogether(Pair pair)
    {
        if (!MayTouch(pair.A, pair.B))
            return false;

        if (pair.IsTrigger)
            return Narrow.Overlap(pair.A, pair.B);

        if (IsPushed(pair))
        {
            if (pair.Link is not null && IsBetween(pair, pair.Link))
                return true;

            foreach (var arbiter in WithFewerContacts(pair).Rigid.Contacts)
            {
                if (!IsBetween(pair, arbiter))
                    continue;

                pair.Link = arbiter;
                return true;
            }
        }

        return Narrow.IsWithin(PARTED, pair.A, pair.B);
    }

    // A floor has hundreds.
    static Solid WithFewerContacts(Pair pair)
    {
        var (a, b) = (pair.A.Solid!, pair.B.Solid!);
        return a.Rigid.Contacts.Count < b.Rigid.Contacts.Count ? a : b;
    }

    static bool IsBetween(Pair pair, Arbiter arbiter)
    {
        if (arbiter.Handle.IsZero)
            return false;

        ref var data = ref arbiter.Handle.Data;
        return data.UsageMask != 0
            && ((pair.A.Owns(data.Key.Key1) && pair.B.Owns(data.Key.Key2)) || (pair.A.Owns(data.Key.Key2) && pair.B.Owns(data.Key.Key1)));
    }

    static bool HavePassed(RigidBodyShape a, RigidBodyShape b, float seconds)
    {
        var way = (b.RigidBody.Velocity - a.RigidBody.Velocity) * seconds;
        ref var body = ref b.RigidBody.Data;
        return way.LengthSquared() > FAR * FAR && Narrow.Sweep(b, body.Orientation, body.Position - way, way, a, out _, out _) is > 0 and <= 1;
    }
}
