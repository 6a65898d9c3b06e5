/// <summary>Lets a hand take along what is loose, for as long as it is closed.</summary>
public sealed class Grip(bool isRight) : Component
{
    const float REACH = 0.07f;                // metres around the palm
    const float CLEAR = 0.2f;                 // metres
    const float STIFFNESS = 0.8f;             // share of its way that a held thing makes up in one step

    readonly Collider[] _near = new Collider[16];
    Body? _held, _left;
    Pose _hold;

    public Body? Held => _held.Live();

    Hand Hand => isRight ? Headset.Right : Headset.Left;

    Pose Place => new(Transform.Position, Transform.Rotation);

    protected override void OnStep()
    {
        if (Hand.WentDown(HandButtons.Trigger))
            Take();
        else if (Hand.WentUp(HandButtons.Trigger))
            LetGo();

        // A hand that has just opened is still around the thing, and would push it away.
        if (_left.Live() is { } left && Vector3.Distance(left.Transform.Position, Place.Position) > CLEAR)
            Forget(left);

        if (Held is not { } body)
            return;

        var goal = Place.ToOuter(_hold);
        var (axis, degrees) = Rotations.ToAxisAngle(goal.Rotation * Quaternion.Conjugate(body.Transform.Rotation));
        body.Velocity = (goal.Position - body.Transform.Position) * (STIFFNESS / Time.Step);
        body.AngularVelocity = axis * (float.DegreesToRadians(degrees) * STIFFNESS / Time.Step);
    }

    protected override void OnDisable() => LetGo();

    /// <summary>The loose thing nearest to the palm.</summary>
    void Take()
    {
        var palm = Place.ToOuter(new Vector3(0, -0.04f, 0.02f));
        var least = float.MaxValue;
        var count = Space.FindInSphere(palm, REACH, _near, triggers: TriggerMode.Ignore);
        foreach (var thing in _near.AsSpan(0, count))
        {
            var distance = Vector3.DistanceSquared(thing.ClosestPoint(palm), palm);
            if (distance < least && thing.Body is { IsKinematic: false } body)
                (_held, least) = (body, distance);
        }

        if (Held is not { } held)
            return;

        if (_left.Live() is { } left)
            Forget(left);

        _hold = Place.ToInner(new Pose(held.Transform.Position, held.Transform.Rotation));
        held.Object.Get<Clatter>()?.PlayGrab();
        SetPassing(held, true);
        Drawing.Hold(held.Transform);
    }

    void LetGo()
    {
        if (Held is { } held)
            Drawing.Release(held.Transform);

        (_left, _held) = (Held, null);
    }

    void Forget(Body left)
    {
        SetPassing(left, false);
        _left = null;
    }

    /// <summary>Fingers around a thing must not push it out of the hand.</summary>
    void SetPassing(Body held, bool passes)
    {
        foreach (var finger in Object.GetAllInChildren<Collider>())
        {
            foreach (var part in held.Object.GetAllInChildren<Collider>())
                finger.Ignore(part, passes);
        }
    }
}
