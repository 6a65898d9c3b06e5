/// <summary>The elevator's doors, which the spell throws off.</summary>
internal sealed class BreakingDoors(CEOOffice office, CEOCharacter ceo) : RoomPart(office)
{
    /// <summary>
    /// Sets up the smoke, the controller and the relays that join them. The controller moves the
    /// doors; the sound and the case of a giant after a load are handled here, through the
    /// BreakDoors channel.
    /// </summary>
    public override void Build()
    {
        // One burst of 40 puffs at the start. It doesn't play by itself, but waits until the
        // controller plays it as the doors break.
        var smoke = new ParticleSystem
        {
            Look = ParticleLook.Cloud,
            Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(3.4f, 1.6f, 0.5f) },
            Bursts = [new Burst(0, 40)],
            Duration = 0.2f,
            PlaysOnEnable = false,
            Lifetime = new(1.2f, 2.6f),
            Speed = new(0.1f, 0.5f),
            Drag = 1.5f,
            Gravity = -0.02f,
            Size = new(0.2f, 0.46f),
            SizeOverLife = Curve.Smooth((0, 0.3f), (0.25f, 1), (1, 0)),
            Palette = [Color.Hex("#D9C6E8"), Color.Hex("#B79BD0")],
            IsLit = true,
            Glow = 0.3f,
        };
        Place("Smoke", smoke);
        smoke.Transform.LocalPosition = new Vector3(0, 0.9f, 0.5f);
        var doors = Place("Elevator doors");
        // Its channels are filled in before it is added to the doors' object, because its OnEnable
        // subscribes to whatever it finds in its listeners.
        var controller = new CEOOfficeElevatorController
        {
            _LevelEntryPointData = FloorBuilder.CabinPoint,
            _LeftDoorBrokenLocation = Locator("left_door_broken_place"),
            _RightDoorBrokenLocation = Locator("right_door_broken_place"),
            _SmokeParticles = Place("Smoke of the doors")
                .Add(new ParticleSystemController { _ParticleSystem = smoke, _startEnabled = false }),
            _CEOData = OfficeCast.CEO,
            _Delegates = { OnPlayerExitLevelEntryPoint = OfficeChannels.PlayerLeavesCabin },
            _Listeners = { OnBreakDoors = OfficeChannels.BreakDoors },
        };
        doors.Add(controller);
        // The sound hangs on the channel and not on the controller. For a cured CEO the controller
        // breaks the doors directly, without raising the channel, so that way is silent.
        ChannelRelay.On(OfficeChannels.BreakDoors).Call(() => VXAudioManager.PlaySound3DAtTransform("Office_Doors_Break", smoke.Transform));
        // The doors' pose isn't saved, so after a load they fly off when the player comes out.
        ChannelRelay
            .On(OfficeChannels.PlayerLeavesCabin)
            .Where(_ => !controller.AreDoorsBroken && ceo.CurrentState == CEOCharacter.State.Giant)
            .Raise(OfficeChannels.BreakDoors);
    }
}
