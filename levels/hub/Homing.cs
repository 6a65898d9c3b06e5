using Vorlix.InteractionSystem;

/// <summary>
/// A thing that belongs on the counter. Fallen to the floor it lies there for a while; then, with a small pop, it is back where
/// it was. Nobody knows who does that.
/// </summary>
public sealed class Homing : Component
{
    const float PATIENCE = 9;                 // seconds
    const float FALLEN = 0.4f;                // metres below its place

    // What the player dropped another day surprises nobody.
    const float QUIET_START = 1;              // seconds

    readonly Collider[] _inTheWay = new Collider[1];
    Vector3 _place;
    Quaternion _turn;
    float _lostFor;
    bool _hasFallen;

    /// <summary>It lies on the floor.</summary>
    public event Action<Transform>? Fallen;

    protected override void OnCreate() => (_place, _turn) = (Transform.Position, Transform.Rotation);

    protected override void OnTick()
    {
        // What somebody holds, or has taken along into the elevator, is not lost.
        var isHeld = Object.Get<VXPhysicsInteractiveObject>()?.HasInteractor() == true;
        if (isHeld || Transform.Position.Y > _place.Y - FALLEN || ElevatorManager.ActiveElevator?.IsInsideElevator(Transform.Position) == true)
        {
            (_lostFor, _hasFallen) = (0, false);
            return;
        }

        _lostFor += Time.Delta;
        if (_lostFor > PATIENCE && IsPlaceFree())
            GoHome();
    }

    protected override void OnContactEnter(in Contact contact)
    {
        if (_hasFallen || Transform.Position.Y > _place.Y - FALLEN)
            return;

        _hasFallen = true;
        if (Time.SinceLoad > QUIET_START)
            Fallen?.Invoke(Transform);
    }

    bool IsPlaceFree() => Space.FindInSphere(_place + 0.07f * Vector3.UnitY, 0.05f, _inTheWay, triggers: TriggerMode.Ignore) == 0;

    void GoHome()
    {
        Effects.Show(Effects.Puff, Transform.Position);
        // A little above, so that it settles by itself.
        Transform.SetPose(_place + 0.01f * Vector3.UnitY, _turn);
        Transform.MarkJump();
        var body = Object.Get<Body>()!;
        (body.Velocity, body.AngularVelocity) = (Vector3.Zero, Vector3.Zero);
        Effects.Show(Effects.Puff, _place);
        Sound.Play("Pop", _place, 0.5f);
    }
}
