using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// Tracks touching collider pairs and sends their trigger and contact callbacks. The simulation reports only the contacts that it
/// solves; this adds triggers and static and kinematic pairs, such as two hands. A pair begins only if one side has a body. It lasts,
/// whatever happens to the bodies, until the colliders separate or one is disabled. Only a side that got the enter gets the exit.
/// </summary>
internal sealed class ContactTracker : INarrowPhaseFilter
{
    /// <summary>The gap at which a contact ends. Smaller gaps are solver jitter.</summary>
    const float EXIT_DISTANCE = 0.001f * SimUnits.PER_METRE;

    /// <summary>Relative travel per step above which a shape could tunnel through a trigger, so it is swept.</summary>
    const float TRIGGER_SWEEP_TRAVEL = 0.03f * SimUnits.PER_METRE;

    /// <summary>Penetration depth at which two bodies count as interlocked.</summary>
    const float DEEP_PENETRATION = 0.005f * SimUnits.PER_METRE;

    /// <summary>Approach speed below which a body counts as being set down gently.</summary>
    const float GENTLE_SPEED = 0.3f * SimUnits.PER_METRE;

    static readonly Comparison<TrackedPair> _byId = static (a, b) => a.A.Id != b.A.Id ? a.A.Id.CompareTo(b.A.Id) : a.B.Id.CompareTo(b.B.Id);

    readonly TriangleEdgeCollisionFilter _edgeFilter = new();
    readonly Dictionary<(int, int), TrackedPair> _pairsById = new(PhysicsCapacity.PAIRS);
    readonly List<TrackedPair> _pairs = new(PhysicsCapacity.PAIRS);
    readonly Stack<TrackedPair> _pool = new(Enumerable.Range(0, PhysicsCapacity.PAIRS).Select(static _ => new TrackedPair()));
    readonly List<(RigidBodyShape A, RigidBodyShape B)> _unsolvedCandidates = new(PhysicsCapacity.PAIRS);
    readonly List<TrackedPair> _impulsePairs = new(PhysicsCapacity.PAIRS);
    readonly List<TrackedPair> _exits = new(PhysicsCapacity.PAIRS);
    readonly List<TrackedPair> _enters = new(PhysicsCapacity.PAIRS);
    readonly List<TrackedPair> _stays = new(PhysicsCapacity.PAIRS);

    public static bool CanInteract(Collider a, Collider b) => Layers.CanCollide(a.Object.Layer, b.Object.Layer) && !a.Ignores(b);

    /// <summary>Whether the two shapes block each other: neither is a trigger, and layers and ignore pairs allow it.</summary>
    public static bool CanCollide(RigidBodyShape shapeA, RigidBodyShape shapeB)
    {
        var (a, b) = (((ISimShape)shapeA).Owner, ((ISimShape)shapeB).Owner);
        return !a.IsTrigger && !b.IsTrigger && CanInteract(a, b);
    }

    /// <summary>Whether the solver should handle a broad-phase pair. Trigger and non-dynamic pairs are queued for our own test.</summary>
    public bool FilterCandidate(RigidBodyShape shapeA, RigidBodyShape shapeB)
    {
        var (a, b) = (((ISimShape)shapeA).Owner, ((ISimShape)shapeB).Owner);
        var (simBodyA, simBodyB) = (a.SimBody!, b.SimBody!);
        if ((simBodyA.Body is null && simBodyB.Body is null) || !CanInteract(a, b))
            return false;

        if (!a.IsTrigger && !b.IsTrigger && (simBodyA.IsDynamic || simBodyB.IsDynamic))
            return true;

        _unsolvedCandidates.Add((shapeA, shapeB));
        return false;
    }

    /// <summary>
    /// Narrow-phase filter. Also sets the pair's friction and restitution on the bodies, where the simulation reads them.
    /// </summary>
    public bool Filter(
        RigidBodyShape shapeA,
        RigidBodyShape shapeB,
        ref JVector pointA,
        ref JVector pointB,
        ref JVector normal,
        ref float penetration
    )
    {
        // Only the skins overlap: a body set down gently would hover on them. Fast bodies are stopped here all the same.
        if (
            penetration is >= 0 and < SimShape.SKIN
            && JVector.Dot(shapeA.RigidBody.Velocity - shapeB.RigidBody.Velocity, normal) < GENTLE_SPEED
        )
            return false;

        if (penetration > DEEP_PENETRATION)
        {
            ((SimBody)shapeA.RigidBody.Tag!).MarkDeepPenetration();
            ((SimBody)shapeB.RigidBody.Tag!).MarkDeepPenetration();
        }

        var depth = penetration;
        if (!_edgeFilter.Filter(shapeA, shapeB, ref pointA, ref pointB, ref normal, ref penetration))
            return false;

        // The edge filter has snapped the normal to the face and zeroed the depth, so recompute the penetration.
        if (penetration == 0 && depth > 0)
            NarrowPhaseTests.FindTrianglePenetration(shapeA, shapeB, ref pointA, ref pointB, normal);

        var (a, b) = (((ISimShape)shapeA).Owner, ((ISimShape)shapeB).Owner);
        shapeA.RigidBody.Friction = shapeB.RigidBody.Friction = MathF.Sqrt(a.Friction * b.Friction);
        shapeA.RigidBody.Restitution = shapeB.RigidBody.Restitution = Math.Max(a.Bounciness, b.Bounciness);
        return true;
    }

    /// <summary>Called when the simulation creates a contact, before the solver runs.</summary>
    public void OnBeginCollide(Arbiter arbiter)
    {
        var key = arbiter.Handle.Data.Key;
        var first = ((SimBody)arbiter.Body1.Tag!).OwnerOf(key.Key1);
        var second = ((SimBody)arbiter.Body2.Tag!).OwnerOf(key.Key2);
        if (
            _pairsById.ContainsKey(KeyOf(first, second))
            || !(
                TrackedPair.HasListener(first, CollisionCallbacks.Contacts) || TrackedPair.HasListener(second, CollisionCallbacks.Contacts)
            )
        )
            return;

        var pair = Add(first, second, isTrigger: false);
        pair.RelativeVelocity = pair.A.SimBody!.VelocityBefore - pair.B.SimBody!.VelocityBefore;
        pair.CachedArbiter = arbiter;
        _impulsePairs.Add(pair);
    }

    /// <summary>Call after every substep: most of an impact's impulse is in the first.</summary>
    public void AccumulateImpulses()
    {
        foreach (var pair in _impulsePairs)
        {
            if (!pair.IsValid)
                continue;

            foreach (var arbiter in WithFewerContacts(pair).Rigid.Contacts)
            {
                if (ArbiterMatches(pair, arbiter))
                    pair.AddImpulse(arbiter);
            }
        }
    }

    /// <summary>Call after a step to collect its enter, stay and exit events.</summary>
    public void Update(long step, float seconds)
    {
        _impulsePairs.Clear();
        var kept = 0;
        for (var i = 0; i < _pairs.Count; i++)
        {
            var pair = _pairs[i];
            if (!pair.IsValid || (IsActiveOrMoved(pair, step) && !IsStillTouching(pair)))
            {
                _pairsById.Remove(KeyOf(pair.A, pair.B));
                _exits.Add(pair);
                continue;
            }

            _pairs[kept++] = pair;
            if (!pair.IsConfirmed)
                TryConfirm(pair);
            else if (pair.WantsStay && IsActiveOrMoved(pair, step))
                CollectPoints(pair, _stays);
        }

        _pairs.RemoveRange(kept, _pairs.Count - kept);
        foreach (var (a, b) in _unsolvedCandidates)
            TestCandidate(a, b, seconds);

        _unsolvedCandidates.Clear();
        _exits.Sort(_byId);
        _enters.Sort(_byId);
        _stays.Sort(_byId);
    }

    /// <summary>Sends the queued callbacks. Listeners may change anything; their changes apply from the next step.</summary>
    public void DispatchEvents()
    {
        foreach (var pair in _exits)
        {
            pair.SendExit();
            pair.Clear();
            _pool.Push(pair);
        }

        _exits.Clear();
        foreach (var pair in _enters)
        {
            pair.SendEnter();
            TrackImpulse(pair);
        }

        _enters.Clear();
        foreach (var pair in _stays)
        {
            pair.SendStay();
            TrackImpulse(pair);
        }

        _stays.Clear();
    }

    static (int, int) KeyOf(Collider a, Collider b) => a.Id < b.Id ? (a.Id, b.Id) : (b.Id, a.Id);

    /// <summary>Accumulates the pair's impulse afresh in the next step, if it has a stay listener.</summary>
    void TrackImpulse(TrackedPair pair)
    {
        if (!pair.WantsStay)
            return;

        pair.ClearImpulse();
        _impulsePairs.Add(pair);
    }

    static bool IsActiveOrMoved(TrackedPair pair, long step) =>
        pair.A.SimBody!.IsActiveOrMoved(step) || pair.B.SimBody!.IsActiveOrMoved(step);

    TrackedPair Add(Collider first, Collider second, bool isTrigger)
    {
        var (a, b) = first.Id < second.Id ? (first, second) : (second, first);
        if (!_pool.TryPop(out var pair))
            pair = new TrackedPair();

        pair.Begin(a, b, isTrigger);
        _pairsById.Add(KeyOf(a, b), pair);
        _pairs.Add(pair);
        return pair;
    }

    /// <summary>Begins a pair for two shapes that the solver doesn't handle, if they overlap and have a listener.</summary>
    void TestCandidate(RigidBodyShape shapeA, RigidBodyShape shapeB, float seconds)
    {
        var (a, b) = (((ISimShape)shapeA).Owner, ((ISimShape)shapeB).Owner);
        var isTrigger = a.IsTrigger || b.IsTrigger;
        var callbacks = isTrigger ? CollisionCallbacks.Triggers : CollisionCallbacks.Contacts;
        if (_pairsById.ContainsKey(KeyOf(a, b)) || !(TrackedPair.HasListener(a, callbacks) || TrackedPair.HasListener(b, callbacks)))
            return;

        if (!NarrowPhaseTests.Overlap(shapeA, shapeB) && !(isTrigger && PassedThrough(shapeA, shapeB, seconds)))
            return;

        var pair = Add(a, b, isTrigger);
        pair.RelativeVelocity = pair.A.SimBody!.VelocityBefore - pair.B.SimBody!.VelocityBefore;
        if (isTrigger)
        {
            pair.IsConfirmed = true;
            _enters.Add(pair);
        }
        else
        {
            TryConfirm(pair);
        }
    }

    void TryConfirm(TrackedPair pair)
    {
        CollectPoints(pair, _enters);
        pair.IsConfirmed = _enters.Count > 0 && _enters[^1] == pair;
    }

    /// <summary>Refreshes the pair's contact points, and adds it to the list if it has any.</summary>
    void CollectPoints(TrackedPair pair, List<TrackedPair> into)
    {
        pair.ClearPoints();
        if (IsHandledBySolver(pair))
        {
            foreach (var arbiter in WithFewerContacts(pair).Rigid.Contacts)
            {
                if (ArbiterMatches(pair, arbiter))
                    pair.AddPoints(arbiter);
            }
        }
        else
        {
            NarrowPhaseTests.FindContact(pair);
        }

        if (pair.HasContact)
            into.Add(pair);
    }

    static bool IsHandledBySolver(TrackedPair pair)
    {
        var (a, b) = (pair.A.SimBody!, pair.B.SimBody!);
        return a != b && (a.IsDynamic || b.IsDynamic);
    }

    static bool IsStillTouching(TrackedPair pair)
    {
        if (!CanInteract(pair.A, pair.B))
            return false;

        if (pair.IsTrigger)
            return NarrowPhaseTests.Overlap(pair.A, pair.B);

        if (IsHandledBySolver(pair))
        {
            if (pair.CachedArbiter is not null && ArbiterMatches(pair, pair.CachedArbiter))
                return true;

            foreach (var arbiter in WithFewerContacts(pair).Rigid.Contacts)
            {
                if (!ArbiterMatches(pair, arbiter))
                    continue;

                pair.CachedArbiter = arbiter;
                return true;
            }
        }

        return NarrowPhaseTests.IsWithin(EXIT_DISTANCE, pair.A, pair.B);
    }

    // A floor has hundreds of contacts, so search the other body's.
    static SimBody WithFewerContacts(TrackedPair pair)
    {
        var (a, b) = (pair.A.SimBody!, pair.B.SimBody!);
        return a.Rigid.Contacts.Count < b.Rigid.Contacts.Count ? a : b;
    }

    static bool ArbiterMatches(TrackedPair pair, Arbiter arbiter)
    {
        if (arbiter.Handle.IsZero)
            return false;

        ref var data = ref arbiter.Handle.Data;
        return data.UsageMask != 0
            && (
                (pair.A.OwnsShape(data.Key.Key1) && pair.B.OwnsShape(data.Key.Key2))
                || (pair.A.OwnsShape(data.Key.Key2) && pair.B.OwnsShape(data.Key.Key1))
            );
    }

    static bool PassedThrough(RigidBodyShape a, RigidBodyShape b, float seconds)
    {
        var displacement = (b.RigidBody.Velocity - a.RigidBody.Velocity) * seconds;
        ref var body = ref b.RigidBody.Data;
        return displacement.LengthSquared() > TRIGGER_SWEEP_TRAVEL * TRIGGER_SWEEP_TRAVEL
            && NarrowPhaseTests.Sweep(b, body.Orientation, body.Position - displacement, displacement, a, out _, out _) is > 0 and <= 1;
    }
}
