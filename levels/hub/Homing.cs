using Vorlix.InteractionSystem;

/// <summary>
/// A thing that belongs on the counter. Fallen to the floor it lies there for a while; then, with a small pop, it is back where
/// it was. Nobody knows who does that.
/// </summary>
public sealed class Homing : Component
{
    const float RESPAWN_DELAY = 9;                 // seconds
    const float FALL_THRESHOLD = 0.4f;                // metres below its place

    // What the player dropped another day surprises nobody.
    const float IGNORE_AFTER_LOAD = 1;              // seconds

    readonly Collider[] _overlaps = new Collider[1];
    Vector3 _homePosition;
    Quaternion _homeRotation;
    float _secondsLost;
    bool _hasFallen;

    /// <summary>It lies on the floor.</summary>
    public event Action<Transform>? Fallen;

    protected override void OnCreate() => (_homePosition, _homeRotation) = (Transform.Position, Transform.Rotation);

    protected override void OnTick()
    {
        // What somebody holds, or has taken along into the elevator, is not lost.
        var isHeld = Object.Get<VXPhysicsInteractiveObject>()?.HasInteractor() == true;
        if (isHeld || Transform.Position.Y > _homePosition.Y - FALL_THRESHOLD || ElevatorManager.ActiveElevator?.IsInsideElevator(Transform.Position) == true)
        {
            (_secondsLost, _hasFallen) = (0, false);
            return;
        }

        _secondsLost += Time.Delta;
        if (_secondsLost > RESPAWN_DELAY && IsHomeFree())
            Respawn();
    }

    protected override void OnContactEnter(in Contact contact)
    {
        if (_hasFallen || Transform.Position.Y > _homePosition.Y - FALL_THRESHOLD)
            return;

        _hasFallen = true;
        if (Time.SinceLoad > IGNORE_AFTER_LOAD)
            Fallen?.Invoke(Transform);
    }

    bool IsHomeFree() => Space.FindInSphere(_homePosition + 0.07f * Vector3.UnitY, 0.05f, _overlaps, triggers: TriggerMode.Ignore) == 0;

    void Respawn()
    {
        Effects.Spawn(Effects.Puff, Transform.Position);
        // A little above, so that it settles by itself.
        Transform.SetPose(_homePosition + 0.01f * Vector3.UnitY, _homeRotation);
        Transform.MarkTeleport();
        var body = Object.Get<Body>()!;
        (body.Velocity, body.AngularVelocity) = (Vector3.Zero, Vector3.Zero);
        Effects.Spawn(Effects.Puff, _homePosition);
        Sound.Play("Pop", _homePosition, 0.5f);
    }
}
