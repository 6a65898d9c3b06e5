using System.Runtime.CompilerServices;
using Jitter2.Dynamics;

namespace Engine;

/// <summary>Two touching colliders, and which of them has had its enter callback. A has the lower id.</summary>
internal sealed class TrackedPair
{
    PointBuffer _points;
    int _count;

    // Normal towards A, and impulse on A.
    Vector3 _normal,
        _impulse;
    int _generationA,
        _generationB;
    bool _isEnterSentA,
        _isEnterSentB;

    public Collider A { get; private set; } = null!;
    public Collider B { get; private set; } = null!;
    public Body? BodyA { get; private set; }
    public Body? BodyB { get; private set; }
    public bool IsTrigger { get; private set; }

    /// <summary>Whether a component on either side overrides OnContactStay.</summary>
    public bool WantsStay { get; private set; }

    /// <summary>Whether the enter callback has been queued. The simulation also reports near contacts that may never touch.</summary>
    public bool IsConfirmed { get; set; }

    /// <summary>The simulation's last known record of this contact. Arbiters are pooled, so check it before use.</summary>
    public Arbiter? CachedArbiter { get; set; }

    /// <summary>A's velocity relative to B at first contact.</summary>
    public Vector3 RelativeVelocity { get; set; }

    public bool HasContact => _count > 0;

    /// <summary>False once either collider was disabled or changed trigger mode since the pair began.</summary>
    public bool IsValid => A.Generation == _generationA && B.Generation == _generationB;

    public void Begin(Collider a, Collider b, bool isTrigger)
    {
        A = a;
        B = b;
        IsTrigger = isTrigger;
        (BodyA, BodyB) = (a.SimBody!.Body, b.SimBody!.Body);
        (_generationA, _generationB) = (a.Generation, b.Generation);
        WantsStay =
            !isTrigger
            && (
                ObjectHasListener(a.Object, CollisionCallbacks.ContactStay)
                || ObjectHasListener(b.Object, CollisionCallbacks.ContactStay)
                || ObjectHasListener(BodyA?.Object, CollisionCallbacks.ContactStay)
                || ObjectHasListener(BodyB?.Object, CollisionCallbacks.ContactStay)
            );
    }

    public void Clear()
    {
        A = null!;
        B = null!;
        BodyA = null;
        BodyB = null;
        _isEnterSentA = false;
        _isEnterSentB = false;
        IsConfirmed = false;
        CachedArbiter = null;
        RelativeVelocity = Vector3.Zero;
        _impulse = Vector3.Zero;
        _count = 0;
    }

    /// <summary>Whether a component on the collider's object or its body's object overrides one of the callbacks.</summary>
    public static bool HasListener(Collider collider, CollisionCallbacks callback) =>
        ObjectHasListener(collider.Object, callback) || (collider.SimBody!.Body is { } body && ObjectHasListener(body.Object, callback));

    public void ClearPoints() => (_count, _normal) = (0, Vector3.Zero);

    public void ClearImpulse() => _impulse = Vector3.Zero;

    public void AddPoint(Vector3 point, Vector3 normal)
    {
        if (_count < Contact.MAX_POINTS)
            _points[_count++] = point;

        _normal += normal;
    }

    /// <summary>
    /// Copies the arbiter's contact points of this step. They are in the upper half of its usage mask; the lower half has only
    /// the points still touching after the solve, and none after a hard impact.
    /// </summary>
    public void AddPoints(Arbiter arbiter)
    {
        Span<ContactData.Contact> contacts = stackalloc ContactData.Contact[Contact.MAX_POINTS];
        foreach (
            ref readonly var contact in contacts[..ReadContacts(ref arbiter.Handle.Data, arbiter.Handle.Data.UsageMask >> 4, contacts)]
        )
            AddPoint((arbiter.Body1.Position + contact.RelativePosition1).ToMetres(), (Vector3)contact.Normal * SignTowardsA(arbiter));
    }

    /// <summary>Accumulates the impulse that the solver applied in the last substep.</summary>
    public void AddImpulse(Arbiter arbiter)
    {
        Span<ContactData.Contact> contacts = stackalloc ContactData.Contact[Contact.MAX_POINTS];
        foreach (ref readonly var contact in contacts[..ReadContacts(ref arbiter.Handle.Data, arbiter.Handle.Data.UsageMask, contacts)])
        {
            var impulse =
                contact.Normal * contact.Impulse + contact.Tangent1 * contact.TangentImpulse1 + contact.Tangent2 * contact.TangentImpulse2;
            _impulse += impulse.ToMetres() * SignTowardsA(arbiter);
        }
    }

    public void SendEnter()
    {
        if (!IsValid)
            return;

        _isEnterSentA = true;
        Send(A, BodyA, B, BodyB, IsTrigger ? CollisionCallbacks.TriggerEnter : CollisionCallbacks.ContactEnter);
        // A listener on A may have invalidated the pair. B then gets neither enter nor exit.
        if (!IsValid)
            return;

        _isEnterSentB = true;
        Send(B, BodyB, A, BodyA, IsTrigger ? CollisionCallbacks.TriggerEnter : CollisionCallbacks.ContactEnter);
    }

    public void SendStay()
    {
        if (_isEnterSentA && IsValid)
            Send(A, BodyA, B, BodyB, CollisionCallbacks.ContactStay);
        if (_isEnterSentB && IsValid)
            Send(B, BodyB, A, BodyA, CollisionCallbacks.ContactStay);
    }

    public void SendExit()
    {
        if (_isEnterSentA)
            Send(A, BodyA, B, BodyB, IsTrigger ? CollisionCallbacks.TriggerExit : CollisionCallbacks.ContactExit);
        if (_isEnterSentB)
            Send(B, BodyB, A, BodyA, IsTrigger ? CollisionCallbacks.TriggerExit : CollisionCallbacks.ContactExit);
    }

    // The simulation's normals point from the first body to the second.
    int SignTowardsA(Arbiter arbiter) => arbiter.Body1 == A.SimBody!.Rigid ? -1 : 1;

    static int ReadContacts(ref ContactData data, uint used, Span<ContactData.Contact> contacts)
    {
        var count = 0;
        if ((used & ContactData.MaskContact0) != 0)
            contacts[count++] = data.Contact0;
        if ((used & ContactData.MaskContact1) != 0)
            contacts[count++] = data.Contact1;
        if ((used & ContactData.MaskContact2) != 0)
            contacts[count++] = data.Contact2;
        if ((used & ContactData.MaskContact3) != 0)
            contacts[count++] = data.Contact3;

        return count;
    }

    static bool ObjectHasListener(SceneObject? target, CollisionCallbacks callback)
    {
        if (target is null)
            return false;

        // Indexed loop: this runs every step and must not allocate.
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if ((components[i].TypeInfo.Callbacks & callback) != 0)
                return true;
        }

        return false;
    }

    void Send(Collider own, Body? ownBody, Collider other, Body? otherBody, CollisionCallbacks callback)
    {
        Send(own.Object, new CollisionPair(own, other, otherBody), callback);
        if (ownBody is not null && ownBody.Object != own.Object)
            Send(ownBody.Object, new CollisionPair(own, other, otherBody), callback);
    }

    // Disabled components get the callbacks too, so that their enter and exit counts stay balanced.
    void Send(SceneObject target, CollisionPair touch, CollisionCallbacks callback)
    {
        var count = target.Components.Count;
        for (var i = 0; i < count && i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (
                (component.TypeInfo.Callbacks & callback) == 0
                || component.IsDestroyed
                || !component.HasFlag(Component.LifecycleFlags.Created)
            )
                continue;

            try
            {
                Send(component, touch, callback);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
    }

    void Send(Component component, CollisionPair touch, CollisionCallbacks callback)
    {
        switch (callback)
        {
            case CollisionCallbacks.TriggerEnter:
                component.OnTriggerEnter(touch);
                break;
            case CollisionCallbacks.TriggerExit:
                component.OnTriggerExit(touch);
                break;
            case CollisionCallbacks.ContactEnter:
                component.OnContactEnter(ContactOf(touch));
                break;
            case CollisionCallbacks.ContactStay:
                component.OnContactStay(ContactOf(touch));
                break;
            case CollisionCallbacks.ContactExit:
                component.OnContactExit(touch);
                break;
        }
    }

    Contact ContactOf(CollisionPair touch)
    {
        var side = touch.Own == A ? 1 : -1;
        return new Contact(
            touch,
            ((ReadOnlySpan<Vector3>)_points)[.._count],
            _normal.Normalized() * side,
            RelativeVelocity * side,
            _impulse * side
        );
    }

    [InlineArray(Contact.MAX_POINTS)]
    struct PointBuffer
    {
        Vector3 _first;
    }
}
