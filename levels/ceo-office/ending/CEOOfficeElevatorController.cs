/// <summary>Throws the cabin's doors off when the spell breaks loose, so that they lie beside the doorway.</summary>
internal sealed class CEOOfficeElevatorController : Component
{
    /// <summary>Where the level begins.</summary>
    internal required VXTeleportPointData _LevelEntryPointData;

    /// <summary>Defaults to those of the cabin that stops here.</summary>
    internal ElevatorDoors? _ElevatorDoors;

    /// <summary>
    /// World poses that the doors are put into at once, without a flight between.
    /// </summary>
    internal required Transform _LeftDoorBrokenLocation,
        _RightDoorBrokenLocation;
    internal required ParticleSystemController _SmokeParticles;
    internal required CharacterData _CEOData;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    VXTeleportPoint? _LevelEntryPoint;
    CEOCharacter? _CEO;

    /// <summary>
    /// Becomes true only once doors were really found and moved, and isn't set back. The relay that
    /// raises BreakDoors for a giant checks it, so that leaving the cabin again doesn't repeat the
    /// break.
    /// </summary>
    public bool AreDoorsBroken { get; private set; }

    /// <summary>
    /// The point must be looked up before OnEnable, which subscribes to its exit event.
    /// </summary>
    protected override void OnCreate()
    {
        _LevelEntryPoint = VXTeleportManager.GetPoint(_LevelEntryPointData);
        _CEO = CharacterManager.GetCharacter<CEOCharacter>(_CEOData);
    }

    protected override void OnEnable()
    {
        Hear(_LevelEntryPoint?.OnPointExited, OnPlayerExit);
        Hear(_Listeners.OnBreakDoors, BreakDoors);
    }

    /// <summary>
    /// The channel is raised first, for relays that break the doors of a giant's office. A cured
    /// CEO is handled here, without raising BreakDoors.
    /// </summary>
    void OnPlayerExit()
    {
        _Delegates.OnPlayerExitLevelEntryPoint?.Invoke();
        if (_CEO?.CurrentState == CEOCharacter.State.Cured)
            BreakDoors();
    }

    void BreakDoors()
    {
        // Uses the given doors, or else those of the active elevator, and remembers them. With no
        // elevator it leaves AreDoorsBroken false, so a later call can still succeed.
        if ((_ElevatorDoors ??= ElevatorManager.ActiveElevator?.Doors) is not { } doors)
            return;

        AreDoorsBroken = true;
        doors.LeftDoorTransform.SetPose(_LeftDoorBrokenLocation.Position, _LeftDoorBrokenLocation.Rotation);
        doors.RightDoorTransform.SetPose(_RightDoorBrokenLocation.Position, _RightDoorBrokenLocation.Rotation);
        _SmokeParticles.Play();
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnPlayerExitLevelEntryPoint;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnBreakDoors;
    }
}
