/*
 * Builds the tractor beam, its monitor and its two levers, and wires them together over the
 * channels of TractorBeamChannels. A settled aim lever raises AimedAtMoon or AimedAtSatellite,
 * which both the beam and the collar around its head listen to, and the collar's start and end of
 * a turn lock and unlock both levers. A settled handle raises Pulled or Pushed for the beam, and
 * ShotComplete brings the handle back to rest. The class keeps no state of its own: once Build is
 * done, the components and relays that it has set up do the work.
 */
using static SpaceStation;
using static TractorBeamChannels;

/// <summary>
/// The tractor beam in the bay, and its console: a lever aims it at the satellite or the moon, another pulls or pushes what it is aimed at,
/// and a monitor shows that.
/// </summary>
/// <param name="satellite">What the beam is aimed at first.</param>
internal sealed class TractorBeamConsole(SpaceStation station, TractorBeamTarget satellite) : RoomPart(station)
{
    public override void Build()
    {
        var console = Model.Load(TRACTOR_BEAM).Place("console", Root);
        HideFrom(StationPlaces.Reactor, console);
        // The beam comes before the levers, because the aim lever reads its state after a restore
        // and the relay at the end of Build reads it at each grab of the handle.
        var beam = PlaceBeam(console);
        var monitor = console.Part("monitor_place").Transform;
        var moonPower = PlaceAimLever(console.Part("aim_place").Transform, monitor, beam);
        var handle = PlaceHandle(console.Part("handle_place").Transform, monitor);
        // The moon's lamp belongs to the aim lever, but it must also speak up when the player
        // grabs the handle to move the moon. With the beam on the satellite the filter stops the
        // call, since the lamp says nothing about that target.
        ChannelRelay.On(handle.OnSelectByInteractor).Where(_ => beam.CurrentState == TractorBeam.State.FacingMoon).Call(moonPower.Announce);
    }

    /// <summary>
    /// Mount, collar and head are siblings under head_place, so the collar needs its own rotation
    /// to keep up with the head. Lens, ray and monitor camera hang below the head and turn with it.
    /// </summary>
    TractorBeam PlaceBeam(SceneObject console)
    {
        // Degrees between satellite and moon, at which collar and head turn together.
        const float TURN = 21,
            TURN_SPEED = 14;

        var place = console.Part("head_place").Transform;
        Model.Load(TRACTOR_BEAM).Place("head_mount", place);
        var headCollar = Model.Load(TRACTOR_BEAM).Place("head_collar", place);
        // The collar takes 21 / 14 = 1.5 seconds each way, and the beam gets the same TURN_SPEED
        // for the head; change one without the other and they drift apart. TurnStarted and
        // TurnComplete are raised from here, so the locks on both levers last as long as the
        // collar's movement.
        var collar = headCollar.Add(
            new RotatorTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.NegY, TURN),
                _ForwardMoveSettings = { _moveTime = TURN / TURN_SPEED, _easeType = Ease.InOutSine },
                _ReverseMoveSettings = { _moveTime = TURN / TURN_SPEED, _easeType = Ease.InOutSine },
                _Listeners = { PlayForward = AimedAtMoon, PlayReverse = AimedAtSatellite },
                _Delegates =
                {
                    OnForwardStart = TurnStarted,
                    OnReverseStart = TurnStarted,
                    OnForwardComplete = TurnComplete,
                    OnReverseComplete = TurnComplete,
                },
            }
        );

        var head = Model.Load(TRACTOR_BEAM).Place("head", place);
        // Aims the head at where the satellite is now, so the satellite must already be in its
        // place when Build runs.
        head.Transform.LookAt(satellite.Transform.Position);
        var lens = Model.Load(TRACTOR_BEAM).Place("lens", head.Transform);
        var origin = Place("Beam's origin", head.Transform).Transform;
        // Targets measure their close position from this point, along the line to their contact
        // centre. Moving it therefore also shifts where a pulled target stops.
        origin.LocalPosition = 0.2f * Vector3.UnitZ;
        var ray = Model.Load(TRACTOR_BEAM).Place("tractor_beam", origin);
        var (camera, reticle) = PlaceMonitor(console.Part("monitor_place").Transform, origin);
        var beam = new TractorBeam
        {
            _Head = head.Transform,
            _HeadRotator = collar,
            _BeamRenderer = ray.Get<MeshRenderer>()!,
            _TargetsData = [OuterSpace.SatelliteID, SpaceStationMoon.InstanceID],
            _BeamOrigin = origin,
            _Camera = camera,
            _LensRenderer = lens.Get<MeshRenderer>()!,
            _TractorBeamControlTPData = StationPlaces.Tractor,
            _ReticleRenderer = reticle,
            _rotationSpeed = TURN_SPEED,
            _BeamSpringSettings = new(0.8f, 9),
            _pullColor = Color.Hex("#5FE0FF"),
            _pullColorHDR = Color.Hex("#5FE0FF").WithIntensity(1.6f),
            _pushColor = Color.Hex("#FFB23E"),
            _pushColorHDR = Color.Hex("#FFB23E").WithIntensity(1.6f),
            _Listeners =
            {
                OnPullButtonActivated = Pulled,
                OnPushButtonActivated = Pushed,
                OnOrientTowardMoon = AimedAtMoon,
                OnOrientTowardSatellite = AimedAtSatellite,
            },
            _Delegates = { OnMoveObjectStart = ShotStarted, OnMoveObjectComplete = ShotComplete },
        };
        return Place("Tractor beam").Add(beam).Saved(TractorBeam.InstanceID.Name);
    }

    /// <summary>The monitor shows what the head faces.</summary>
    (Camera Camera, SpriteRenderer Reticle) PlaceMonitor(Transform screen, Transform eye)
    {
        const float WIDTH = 0.57f; // metres
        const float HEIGHT = 0.41f; // metres
        const int PIXELS = 384;

        // The height follows from the pane's proportions, 384 * 0.41 / 0.57 = 276 pixels after the
        // cut to an integer, so the picture isn't stretched on the monitor.
        var picture = new Texture("Tractor beam's view", PIXELS, (int)(PIXELS * HEIGHT / WIDTH));
        var pane = Place("Monitor", screen, new MeshRenderer { Mesh = Mesh.Quad(), Material = Material.Opaque.With(Surface.PICTURE) });
        pane.Transform.LocalScale = new Vector3(WIDTH, HEIGHT, 1);
        // The pane shows the same texture that the camera below has as its target, which is all
        // that links the two.
        pane.Get<MeshRenderer>()!.Properties.Set(ShaderProps.MAIN_TEX, picture);
        var reticle = Place(
            "Reticle",
            screen,
            new SpriteRenderer
            {
                Sprite = Sprite.FromStroke("Reticle", "M10 34V10H34M66 10H90V34M90 66V90H66M34 90H10V66M50 42V58M42 50H58", width: 5),
                Size = new Vector2(0.2f),
                Shading = Shading.FLAT,
            }
        );
        // Moves the reticle 4 mm out of the pane's plane; in the same plane the two would compete
        // for the same depth and flicker.
        reticle.Transform.LocalPosition = -0.004f * Vector3.UnitZ;
        // The camera sits beside the beam, which would fill its picture,
        // and its near plane cuts off the station's speech bubble in the bay.
        var camera = Place(
            "Eye",
            eye,
            new Camera
            {
                Enabled = false,
                Target = picture,
                FieldOfView = 36,
                Near = 1.05f,
                Far = 140,
                Depth = -1,
                Background = Color.Hex("#141A3A"),
                CullingMask = ~Layers.Mask(GameLayers.GOO),
            }
        );
        // The eye looks parallel to the beam from 16 cm above it, so what the beam hits appears a
        // little below the middle of the picture: by about 0.9 degrees at 10 metres, and by less
        // farther away.
        camera.Transform.LocalPosition = new Vector3(0, 0.16f, 0);
        return (camera.Get<Camera>()!, reticle.Get<SpriteRenderer>()!);
    }

    /// <returns>The lamp that tells whether the beam can move the moon.</returns>
    SpaceStationPowerIndicator PlaceAimLever(Transform place, Transform monitor, TractorBeam beam)
    {
        // Settling only reports an index on AimSettled. The TractorBeamOrientationLever added
        // below turns it into an aim: with power, 0 raises AimedAtSatellite and 1 raises
        // AimedAtMoon; without power, 1 sends the lever back to 0.
        var aim = Controls.Place(
            "lever",
            place,
            new AnchoredLever
            {
                _Movement = Controls.LeverSwing,
                _StartOffset = new(true, true, 0),
                _SettleOptions = Controls.SettleAtLimits(),
                _Delegates = { OnSettle = AimSettled },
            }
        );
        aim.SlippingAtStops().Object.Name = "aim_lever";
        aim.Object.Add(new HandleView(monitor) { AbsorbsOvershoot = true });
        // TurnStarted and ShotStarted each put their own lock on the lever, so it can't be grabbed
        // again until both the turn and the shot have ended.
        aim.Object.Add(
            new TractorBeamOrientationLever
            {
                _LeverInteractiveObject = aim,
                _Delegates = { OnLeverMoveTowardMoon = AimedAtMoon, OnLeverMoveTowardSatellite = AimedAtSatellite },
                _Listeners =
                {
                    OnLeverSettle = AimSettled,
                    OnTractorBeamOrientationChangeStart = TurnStarted,
                    OnTractorBeamOrientationChangeComplete = TurnComplete,
                    OnTractorBeamMovingObjectStart = ShotStarted,
                    OnTractorBeamMovingObjectComplete = ShotComplete,
                },
            }
        );
        // Before both levers, which would hide what it says.
        var power = Mark("Aim's power", new Vector3(4.3f, 1.03f, 11.36f));
        power.LocalRotation = Rotations.Euler(30, 0, 0);
        // Half power turns the beam towards the moon, but only full power moves that. The lamp tells so before it is tried.
        aim.Object.Add(new SpaceStationPowerReceiver { _minPowerLevelRequired = SpaceStationPowerController.Power.Low });
        var moonPower = PowerIndicators.Connect(Place("Moon's power", power), SpaceStationPowerController.Power.Full, power);
        // Hangs on the grab and not on settling, so that the lamp and AimTried respond even if the
        // lever is let go at once or has no power to aim.
        ChannelRelay.On(aim.OnSelectByInteractor).Call(moonPower.Announce).Raise(AimTried);
        // While a level is being restored, SetPowered sends no aim, so the lever is brought into
        // line with the beam here. The beam's state is used directly as a settle index: its
        // numbers must stay 0 for the satellite and 1 for the moon, as on the lever.
        ChannelRelay
            .On(LevelRestorer.Restored)
            .Call(() => aim.SettleIntoLockLocation((int)beam.CurrentState, instantly: true, speedMultiplier: 1));
        return moonPower;
    }

    /// <summary>The lever that pulls or pushes the target.</summary>
    AnchoredLever PlaceHandle(Transform place, Transform monitor)
    {
        // The order of the angles gives the settle indexes: -40 is PULL (0), 0 is REST (1) and 40
        // is PUSH (2). Adding or reordering angles means changing those constants too.
        var handle = Controls.Place(
            "lever",
            place,
            new AnchoredLever
            {
                _Movement = Controls.LeverSwing,
                _SettleOptions = Controls.SettleAt(speed: 200, Ease.OutQuad, -40, 0, 40),
                _Delegates = { OnSettle = HandleSettled },
            }
        );
        handle.SlippingAtStops().Object.Name = "pull_push_handle";
        handle.Object.Add(new HandleView(monitor) { AbsorbsOvershoot = true });
        // Locks the handle as soon as it settles away from rest, and only ShotComplete lifts that
        // lock. A shot that moves nothing must therefore complete as well, which the target's
        // routine does after a short wait.
        handle.Object.Add(
            new TractorBeamControls
            {
                _Handle = handle,
                _Listeners =
                {
                    OnObjectMoveComplete = ShotComplete,
                    OnTractorBeamOrientationChangeStart = TurnStarted,
                    OnTractorBeamOrientationChangeComplete = TurnComplete,
                },
            }
        );
        // REST gets no relay, so the handle's own return after a shot, which may settle at 1,
        // fires nothing.
        ChannelRelay.On(HandleSettled).Is(TractorBeamControls.PULL).Raise(Pulled);
        ChannelRelay.On(HandleSettled).Is(TractorBeamControls.PUSH).Raise(Pushed);
        return handle;
    }
}
