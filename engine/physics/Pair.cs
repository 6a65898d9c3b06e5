using System.Runtime.CompilerServices;
using Jitter2.Dynamics;

namespace Engine;

/// <summary>Two colliders that touch, and who was told of it. The older one is A.</summary>
internal sealed class Pair
{
    Points _points;
    int _count;

    // Seen from A: towards it, and what it was pushed with.
    Vector3 _normal, _impulse;
    int _presenceA, _presenceB;
    bool _isToldA, _isToldB;

    public Collider A { get; private set; } = null!;
    public Collider B { get; private set; } = null!;
    public Body? BodyA { get; private set; }
    public Body? BodyB { get; private set; }
    public bool IsTrigger { get; private set; }

    /// <summary>Somebody wants to hear of it in every step.</summary>
    public bool HearsStay { get; private set; }

    /// <summary>Begun for everybody to hear. The simulation takes note of what is about to touch, and some of that never does.</summary>
    public bool IsAnnounced { get; set; }

    /// <summary>Where the simulation keeps the contact, if it still does: it uses these again for others.</summary>
    public Arbiter? Link { get; set; }

    /// <summary>How A moved against B when they met.</summary>
    public Vector3 RelativeVelocity { get; set; }

    /// <summary>Whether they really press on each other.</summary>
    public bool HasContact => _count > 0;

    /// <summary>Neither was switched off since it began, nor made something else.</summary>
    public bool IsWhole => A.Presence == _presenceA && B.Presence == _presenceB;

    public void Begin(Collider a, Collider b, bool isTrigger)
    {
        (A, B, IsTrigger) = (a, b, isTrigger);
        (BodyA, BodyB) = (a.Solid!.Body, b.Solid!.Body);
        (_presenceA, _presenceB) = (a.Presence, b.Presence);
        HearsStay = !isTrigger && (Hears(a.Object, Hearing.Stays) || Hears(b.Object, Hearing.Stays)
            || Hears(BodyA?.Object, Hearing.Stays) || Hears(BodyB?.Object, Hearing.Stays));
    }

    public void Clear()
    {
        (A, B, BodyA, BodyB) = (null!, null!, null, null);
        (_isToldA, _isToldB, IsAnnounced, Link) = (false, false, false, null);
        (RelativeVelocity, _impulse, _count) = (Vector3.Zero, Vector3.Zero, 0);
    }

    /// <summary>Whether anybody at this collider, or at its body, wants to know.</summary>
    public static bool IsHeardAt(Collider collider, Hearing what) =>
        Hears(collider.Object, what) || (collider.Solid!.Body is { } body && Hears(body.Object, what));

    public void ForgetPoints() => (_count, _normal) = (0, Vector3.Zero);

    public void ForgetPush() => _impulse = Vector3.Zero;

    public void AddPoint(Vector3 point, Vector3 normal)
    {
        if (_count < Contact.MAX_POINTS)
            _points[_count++] = point;

        _normal += normal;
    }

    /// <summary>
    /// Takes over where the simulation found two of their pieces to touch in this step. Its mask has these points in the upper half;
    /// the lower half is what still touches now, which after a good push is nothing.
    /// </summary>
    public void AddPoints(Arbiter arbiter)
    {
        Span<ContactData.Contact> contacts = stackalloc ContactData.Contact[Contact.MAX_POINTS];
        foreach (ref readonly var contact in contacts[..Read(ref arbiter.Handle.Data, arbiter.Handle.Data.UsageMask >> 4, contacts)])
            AddPoint((arbiter.Body1.Position + contact.RelativePosition1).ToMetres(), (Vector3)contact.Normal * TowardsA(arbiter));
    }

    /// <summary>Adds what the simulation has just pushed them with.</summary>
    public void AddPush(Arbiter arbiter)
    {
        Span<ContactData.Contact> contacts = stackalloc ContactData.Contact[Contact.MAX_POINTS];
        foreach (ref readonly var contact in contacts[..Read(ref arbiter.Handle.Data, arbiter.Handle.Data.UsageMask, contacts)])
        {
            var push = contact.Normal * contact.Impulse + contact.Tangent1 * contact.TangentImpulse1 + contact.Tangent2 * contact.TangentImpulse2;
            _impulse += push.ToMetres() * TowardsA(arbiter);
        }
    }

    public void TellBegin()
    {
        if (!IsWhole)
            return;

        _isToldA = true;
        Tell(A, BodyA, B, BodyB, IsTrigger ? Hearing.TriggerEnter : Hearing.ContactEnter);
        // A listener may have put an end to it already. Who hasn't heard of it then never does.
        if (!IsWhole)
            return;

        _isToldB = true;
        Tell(B, BodyB, A, BodyA, IsTrigger ? Hearing.TriggerEnter : Hearing.ContactEnter);
    }

    public void TellStay()
    {
        if (_isToldA && IsWhole)
            Tell(A, BodyA, B, BodyB, Hearing.Stays);
        if (_isToldB && IsWhole)
            Tell(B, BodyB, A, BodyA, Hearing.Stays);
    }

    public void TellEnd()
    {
        if (_isToldA)
            Tell(A, BodyA, B, BodyB, IsTrigger ? Hearing.TriggerExit : Hearing.ContactExit);
        if (_isToldB)
            Tell(B, BodyB, A, BodyA, IsTrigger ? Hearing.TriggerExit : Hearing.ContactExit);
    }

    // The simulation's normals lead from the first body to the second.
    int TowardsA(Arbiter arbiter) => arbiter.Body1 == A.Solid!.Rigid ? -1 : 1;

    static int Read(ref ContactData data, uint used, Span<ContactData.Contact> contacts)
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

    static bool Hears(SceneObject? place, Hearing what)
    {
        if (place is null)
            return false;

        // By number, since asking in every step must leave no garbage.
        var components = place.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if ((components[i].Kind.Hears & what) != 0)
                return true;
        }

        return false;
    }

    void Tell(Collider own, Body? ownBody, Collider other, Body? otherBody, Hearing what)
    {
        Tell(own.Object, new Touch(own, other, otherBody), what);
        if (ownBody is not null && ownBody.Object != own.Object)
            Tell(ownBody.Object, new Touch(own, other, otherBody), what);
    }

    // Components that are switched off hear it too: they have to keep count.
    void Tell(SceneObject place, Touch touch, Hearing what)
    {
        var count = place.Components.Count;
        for (var i = 0; i < count && i < place.Components.Count; i++)
        {
            var component = place.Components[i];
            if ((component.Kind.Hears & what) == 0 || component.IsDestroyed || !component.Has(Component.Stage.Created))
                continue;

            try
            {
                Tell(component, touch, what);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
    }

    void Tell(Component component, Touch touch, Hearing what)
    {
        switch (what)
        {
            case Hearing.TriggerEnter:
                component.OnTriggerEnter(touch);
                break;
            case Hearing.TriggerExit:
                component.OnTriggerExit(touch);
                break;
            case Hearing.ContactEnter:
                component.OnContactEnter(ContactOf(touch));
                break;
            case Hearing.Stays:
                component.OnContactStay(ContactOf(touch));
                break;
            case Hearing.ContactExit:
                component.OnContactExit(touch);
                break;
        }
    }

    Contact ContactOf(Touch touch)
    {
        var side = touch.Own == A ? 1 : -1;
        return new Contact(touch, ((ReadOnlySpan<Vector3>)_points)[.._count], _normal.Direction() * side, RelativeVelocity * side, _impulse * side);
    }

    [InlineArray(Contact.MAX_POINTS)]
    struct Points
    {
        Vector3 _first;
    }
}
