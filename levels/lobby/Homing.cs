using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>
/// Respawns an item at its starting pose on the counter, with a pop, after it has lain on the floor for a while.
/// </summary>
public sealed class Homing : Component
{
    const float RESPAWN_DELAY = 9;                 // seconds
    const float FALL_THRESHOLD = 0.4f;                // metres below the home position

    // An item that a save restores on the floor does not count as a new fall.
    const float IGNORE_AFTER_LOAD = 1;              // seconds

    readonly Collider[] _overlaps = new Collider[1];
    Vector3 _homePosition;
    Quaternion _homeRotation;
    float _secondsLost;
    bool _hasFallen;

    /// <summary>Raised once per fall, when the item lands.</summary>
    public event Action<Transform>? Fallen;

    protected override void OnCreate() => (_homePosition, _homeRotation) = (Transform.Position, Transform.Rotation);

    protected override void OnTick()
    {
        // An item in a hand or in the cabin is not lost.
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
        // Respawn slightly above the surface and let the item settle.
        Transform.SetPose(_homePosition + 0.01f * Vector3.UnitY, _homeRotation);
        Transform.MarkTeleport();
        var body = Object.Get<Body>()!;
        (body.Velocity, body.AngularVelocity) = (Vector3.Zero, Vector3.Zero);
        Effects.Spawn(Effects.Puff, _homePosition);
        VXAudioManager.PlaySound3DAtVector3("Pop", _homePosition, 0.5f);
    }
}
