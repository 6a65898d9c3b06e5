/*
 * Sets up the music, saving, teacup, portal and elevator doors that the ending plays with. The
 * methods only build and wire: afterwards the portal and the doors are driven over channels, which
 * other code such as the CEO's cube errand can raise. The doors also have a loop of their own, in
 * which their controller reports that the player leaves the cabin and a relay may answer with the
 * channel that breaks them. The desk must exist before the teacup is placed, whereas the CEO is
 * only read when that relay runs.
 */
using Vorlix;
using Vorlix.Locomotion;
using static NamedAssets;

// What serves the ending: the portal, the doors that fly off, the music, and the CEO's tea.
internal sealed partial class CEOOffice
{
    void PlaceMusic() => Place("Music", Root, new CEOOfficeMusicController
    {
        _regularOfficeMusic = OfficeMusic.Regular,
        _fastOfficeMusic = OfficeMusic.Fast,
        _bossOfficeMusic = OfficeMusic.Boss,
        _ceoRegionData = Asset<VXTeleportRegionData>(Data.Name),
        _CEOIDData = OfficeIds.CEO,
    });

    /// <summary>
    /// The requester gets its characters and things as data and IDs, not as objects, so nothing has
    /// to be placed before this runs. The range gives the balloons 0 to 3; a fifth one would have
    /// to be added to it.
    /// </summary>
    void PlaceSaving() => Place("Saving", Root,
        new CEOOfficeEndingSaveRequester
        {
            _BudCharacterData = OfficeCast.Bud,
            _KarenCharacterData = OfficeCast.Karen,
            _TammyCharacterData = OfficeCast.Tammy,
            _BalloonIDs = [.. Enumerable.Range(0, 4).Select(OfficeIds.Balloon)],
            _PopcornMachineID = OfficeIds.PopcornMachine,
            _SummoningTableID = OfficeIds.SummoningTable,
            _ProjectorScreenID = OfficeIds.ProjectorScreen,
            _Listeners = { OnGameConsolePowerUpdated = OfficeChannels.ConsolePowerUpdated },
        },
        new CEOOfficeSecondBatteryFix { _SecondBatteryID = OfficeIds.SecondBattery, _CheeseID = OfficeIds.Cheese, _BudCharacterData = OfficeCast.Bud });

    void PlaceTeacup()
    {
        var (things, place) = (Model.Load(OFFICE_THINGS), _desk.Part("cup_place").Transform);
        // Puddle, broken cup and whole cup all share the desk's cup_place, so that one can take
        // the other's place without a jump.
        var (puddle, broken) = (things.Place("tea_puddle", place), things.Place("teacup_broken", place));
        // It isn't there yet when the floor gives its things their shadows.
        broken.Add(new BlobShadow { IsFixed = true });
        Place("Teacup", place).Add(new Teacup { _Mug = things.Place("teacup", place), _BrokenMug = broken, _TeaPuddle = puddle.Get<MeshRenderer>()! }).Saved("Office_Teacup");
    }

    /// <summary>Behind the place from which the CEO falls onto the desk's end.</summary>
    void PlacePortal()
    {
        var portal = Mark("Portal", new Vector3(-0.95f, 2.95f, 7.7f), 180);
        // PlaysOnEnable here and _startEnabled on the controller below are both false, so the
        // whirl stays still until the portal starts it.
        var whirl = Place("Whirl of the portal", portal).Add(new ParticleSystem
        {
            Look = ParticleLook.Luminous,
            Emitter = { Shape = EmitterShape.Sphere, Radius = 0.62f, IsHollow = true },
            Rate = 45,
            IsLooping = true,
            PlaysOnEnable = false,
            Lifetime = new(0.5f, 1),
            Speed = new(0.1f, 0.6f),
            Drag = 1,
            Size = new(0.03f, 0.08f),
            SizeOverLife = Curve.Smooth((0, 0.3f), (0.2f, 1), (1, 0)),
            Sprites = [Sprite.SPARKLE, Sprite.DOT],
            Palette = [Color.Hex("#F2C6FF"), Color.Hex("#C58CFF"), Color.Hex("#8E4FD8")],
        });
        // The hole hangs below the whirl, not beside it, and so goes wherever the whirl is moved.
        var hole = Model.Load("ceo-office/storm").Place("portal", whirl.Transform);
        Spin(hole.Part("portal_swirl"), new Vector3(0, 0, 360), 2.4f);
        portal.Object.Add(new CEOOfficePortal
        {
            _ParticleController = portal.Object.Add(new ParticleSystemController { _ParticleSystem = whirl, _startEnabled = false }),
            _Light = Place("Portal light", portal).Add(new Light { Color = Color.Hex("#D79BFF"), Intensity = 1, Range = 3.5f }),
            _Listeners = { OnAppear = OfficeChannels.PortalAppear, OnDisappear = OfficeChannels.PortalDisappear },
        });
    }

    /// <summary>
    /// The doors break on BreakDoors, which comes either from the cube errand or from the relay at
    /// the end of this method.
    /// </summary>
    void PlaceBreakingDoors()
    {
        var smoke = Place("Smoke", Root).Add(new ParticleSystem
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
        });
        // The sound of the breaking doors is played at this transform too, so moving the smoke
        // moves the sound.
        smoke.Transform.LocalPosition = new Vector3(0, 0.9f, 0.5f);
        // The delegate is raised by the controller and the listener is heard by it. Leaving the
        // cabin thus raises PlayerLeavesCabin, the relay below checks AreDoorsBroken and the
        // giant, and BreakDoors comes back here. Without the check of AreDoorsBroken, each later
        // exit would raise BreakDoors again.
        var controller = Place("Elevator doors", Root).Add(new CEOOfficeElevatorController
        {
            _LevelEntryPointData = CabinPoint,
            _LeftDoorBrokenLocation = Locator("left_door_broken_place"),
            _RightDoorBrokenLocation = Locator("right_door_broken_place"),
            _SmokeParticles = Place("Smoke of the doors", Root).Add(new ParticleSystemController { _ParticleSystem = smoke, _startEnabled = false }),
            _CEOData = OfficeCast.CEO,
            _Delegates = { OnPlayerExitLevelEntryPoint = OfficeChannels.PlayerLeavesCabin },
            _Listeners = { OnBreakDoors = OfficeChannels.BreakDoors },
        });
        ChannelRelay.On(OfficeChannels.BreakDoors).Call(() => VXAudioManager.PlaySound3DAtTransform("Office_Doors_Break", smoke.Transform));
        // The doors' pose isn't saved, so after a load they fly off when the player comes out.
        ChannelRelay.On(OfficeChannels.PlayerLeavesCabin)
            .Where(_ => !controller.AreDoorsBroken && _ceo.CurrentState == CEOCharacter.State.Giant).Raise(OfficeChannels.BreakDoors);
    }
}
