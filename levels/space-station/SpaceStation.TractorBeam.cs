/*
 * Builds the tractor beam's corner of the station: the console with its two levers, the beam's
 * head and monitor, and satellite, moon and earth outside. PlaceTractorBeam goes from the targets
 * to the head, which is aimed at the placed satellite, and then to the levers, which need the
 * finished beam. After that, the parts talk through channels. The aim lever's settling leads to
 * AimedAtMoon or AimedAtSatellite, the collar turns and reports TurnStarted and TurnComplete to
 * both levers, and the handle raises Pulled or Pushed for the beam. PlaceForcefield stands apart
 * and closes the bay.
 */
using Vorlix;
using static NamedAssets;
using static TractorBeamChannels;

// The tractor beam, with the satellite and the moon that it moves.
internal sealed partial class SpaceStation
{
    const string TRACTOR_BEAM = "space-station/tractor_beam";

    /// <summary>The object with the moon's <see cref="TractorBeamTarget"/>.</summary>
    public static VXInstanceIDData MoonID => Asset<VXInstanceIDData>("SpaceStation_Moon");

    /// <summary>
    /// Serves twice: the satellite's state is saved under its name, and the beam gets it in its
    /// list of targets. The moon's ID does the same for the moon.
    /// </summary>
    static VXInstanceIDData SatelliteID => Asset<VXInstanceIDData>("SpaceStation_Satellite");

    void PlaceTractorBeam()
    {
        var console = Model.Load(TRACTOR_BEAM).Place("console", Root);
        HideFrom(REACTOR, console);
        var satellite = PlaceSatellite();
        var moon = PlaceMoon();
        PlaceEarth();
        var beam = PlaceBeamHead(console, satellite);
        PlaceTractorBeamControls(console, beam);

        // The holder hangs on a part of the satellite, so the antenna travels with it and comes
        // within reach only when the beam has pulled it in.
        var antenna = PlaceAntenna(satellite.Object.Part("antenna_place").Transform);
        // It can be plucked as soon as the satellite has arrived, and no longer once it leaves.
        ChannelRelay.On(satellite.OnMovementComplete).Call(() => antenna.SetAttachedObjectsSelectable(satellite.CurrentState == TractorBeamTarget.State.Close));
        // Only a start with the value false locks the antenna. A start with true changes nothing,
        // as the antenna stays locked until the movement is complete.
        ChannelRelay.On(satellite.OnMovementStart).Is(false).Call(() => antenna.SetAttachedObjectsSelectable(false));
        // A restored satellite may be close without having moved just now, so the antenna's state
        // is worked out afresh from CurrentState instead of waiting for a movement to end.
        ChannelRelay.On(LevelRestorer.Restored).Call(() => antenna.SetAttachedObjectsSelectable(satellite.CurrentState == TractorBeamTarget.State.Close)).Call(moon.Repeat);
    }

    /// <summary>
    /// The target sits on the satellite itself, whose transform is also the centre that the beam
    /// has to hit. It needs a beam power of 0.5, a fifth of what the moon needs.
    /// </summary>
    TractorBeamTarget PlaceSatellite()
    {
        var satellite = PlaceInSpace("satellite", new Vector3(5.4f, 1, 30));
        return satellite.Add(new TractorBeamTarget
        {
            _BeamContactCenter = satellite.Transform,
            _ForcefieldRenderer = PlaceShell(satellite, radius: 1.5f),
            _TractorBeamInstanceIDData = TractorBeam.InstanceID,
            _minDist = 1.9f,
            _maxMoveSpeed = 6,
            _beamContactRadius = 0.4f,
            _minBeamPowerRequired = 0.5f,
        }).Saved(SatelliteID.Name);
    }

    SpaceStationMoon PlaceMoon()
    {
        // Used for the beam's contact radius and for the shell, which at 8 * 1.06 = 8.48 lies just
        // outside that radius.
        const float RADIUS = 8;

        var moon = PlaceInSpace("moon", new Vector3(-20, 14, 90));
        // The required power of 2.5 is what keeps the moon in place until the station has enough.
        // In the two Dozewell levels named in the overrides, the moon starts out close instead of
        // in the default state.
        var target = moon.Add(new TractorBeamTarget
        {
            _BeamContactCenter = moon.Transform,
            _ForcefieldRenderer = PlaceShell(moon, RADIUS * 1.06f),
            _TractorBeamInstanceIDData = TractorBeam.InstanceID,
            _minDist = 35,
            _maxMoveSpeed = 12,
            _beamContactRadius = RADIUS,
            _minBeamPowerRequired = 2.5f,
            _initialStateOverrides = [new(Levels.Dozewell, (int)TractorBeamTarget.State.Close), new(Levels.DozewellOvertime, (int)TractorBeamTarget.State.Close)],
        }).Saved(MoonID.Name);
        // Turns the target's movement into the level's own events: MoonNear and MoonFar are what
        // the earth's water follows.
        return moon.Add(new SpaceStationMoon { _TractorBeamTarget = target, _Delegates = { OnCloseToEarth = DozewellChannels.MoonNear, OnFarAwayFromEarth = DozewellChannels.MoonFar } });
    }

    /// <summary>
    /// Positions are relative to Root, so they can be compared with each other, but not directly
    /// with world positions.
    /// </summary>
    SceneObject PlaceInSpace(string node, Vector3 position)
    {
        var thing = Model.Load(TRACTOR_BEAM).Place(node, Root);
        thing.Transform.LocalPosition = position;
        HideFrom(REACTOR, thing);
        return thing;
    }

    /// <summary>Places the shell that glows round a thing while the beam moves it.</summary>
    static MeshRenderer PlaceShell(SceneObject thing, float radius)
    {
        var shell = Model.Load(TRACTOR_BEAM).Place("forcefield", thing.Transform);
        // The radius goes in as a plain scale. It is a true radius only while the model's shell
        // has a radius of one and the thing that carries it isn't scaled.
        shell.Transform.LocalScale = new Vector3(radius);
        return shell.Get<MeshRenderer>()!;
    }

    void PlaceEarth()
    {
        var earth = PlaceInSpace("earth", new Vector3(-5, -22, 92));
        var globe = earth.Add(new SpaceStationEarth
        {
            _MoonOrbitLocation = Place("Moon's orbit", Root).Transform,
            _Pond = earth.Part("pond").Transform,
            _Boat = earth.Part("pond_boat").Transform,
            // In the reeds, by the pier, and over the chimney.
            _boatPlaces = [new Vector3(2.6f, 0.4f, -0.4f), new Vector3(0.3f, 0.4f, -1.8f), new Vector3(-2, 0.5f, 1.2f)],
        });
        // The same numbers as in PlaceMoon, and under the same parent. Whoever moves the moon's
        // starting place has to change both.
        globe._MoonOrbitLocation.LocalPosition = new Vector3(-20, 14, 90);
        // The pond is part of the globe.
        foreach (var part in earth.GetAllInChildren<MeshRenderer>(includeInactive: true))
            part.Properties.Set(ShaderProperty.Id("_GlobeCentre"), new Vector4(earth.Transform.Position, 1));
        // The earth never asks the moon where it is. It reacts to the channels that the moon's
        // delegates raise.
        ChannelRelay.On(DozewellChannels.MoonNear).Call(globe.RaiseWater);
        ChannelRelay.On(DozewellChannels.MoonFar).Call(globe.LowerWater);
        // The channel's value is the boat's location, and MoveBoat gets it as it is.
        ChannelRelay.On(DozewellChannels.BoatArrived).Call(globe.MoveBoat);
    }

    /// <summary>The antenna that the boy's television lacks. By night it is on the set already.</summary>
    static ItemAttachPoint PlaceAntenna(Transform boom)
    {
        // Starts locked, since the satellite may still be far off. The handlers in
        // PlaceTractorBeam unlock it.
        var holder = LooseItems.PlaceHolder(boom, DozewellItems.SatelliteAntenna, isSelectable: false);
        RabbitEars.Place(boom).StartsOn(holder, "SpaceStation_Antenna");
        return holder;
    }

    TractorBeam PlaceBeamHead(SceneObject console, TractorBeamTarget satellite)
    {
        // Degrees between satellite and moon, at which collar and head turn together.
        const float TURN = 21, TURN_SPEED = 14;

        var place = console.Part("head_place").Transform;
        Model.Load(TRACTOR_BEAM).Place("head_mount", place);
        // The turn takes 21 / 14 = 1.5 seconds either way. The head gets the same speed below, so
        // a change to TURN_SPEED keeps the two together. Both directions raise the same two
        // channels, so a listener learns that a turn began or ended, but not which way it went.
        var collar = Model.Load(TRACTOR_BEAM).Place("head_collar", place).Add(new RotatorTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.NegY, TURN),
            _ForwardMoveSettings = { _moveTime = TURN / TURN_SPEED, _easeType = Ease.InOutSine },
            _ReverseMoveSettings = { _moveTime = TURN / TURN_SPEED, _easeType = Ease.InOutSine },
            _Listeners = { PlayForward = AimedAtMoon, PlayReverse = AimedAtSatellite },
            _Delegates = { OnForwardStart = TurnStarted, OnReverseStart = TurnStarted, OnForwardComplete = TurnComplete, OnReverseComplete = TurnComplete },
        });

        var head = Model.Load(TRACTOR_BEAM).Place("head", place);
        // Needs the satellite in its starting place, which is why that is placed before the head.
        head.Transform.LookAt(satellite.Transform.Position);
        var lens = Model.Load(TRACTOR_BEAM).Place("lens", head.Transform);
        // Ray and camera both hang on this point, 0.2 in front of the head's centre, so they turn
        // with the head.
        var origin = Place("Beam's origin", head.Transform).Transform;
        origin.LocalPosition = 0.2f * Vector3.UnitZ;
        var ray = Model.Load(TRACTOR_BEAM).Place("tractor_beam", origin);
        var (camera, reticle) = PlaceMonitor(console.Part("monitor_place").Transform, origin);
        return Place("Tractor beam", Root, new TractorBeam
        {
            _Head = head.Transform,
            _HeadRotator = collar,
            _BeamRenderer = ray.Get<MeshRenderer>()!,
            _TargetsData = [SatelliteID, MoonID],
            _BeamOrigin = origin,
            _Camera = camera,
            _LensRenderer = lens.Get<MeshRenderer>()!,
            _TractorBeamControlTPData = PointData(TRACTOR),
            _ReticleRenderer = reticle,
            _rotationSpeed = TURN_SPEED,
            _BeamSpringSettings = new(0.8f, 9),
            _pullColor = Color.Hex("#5FE0FF"),
            _pullColorHDR = Color.Hex("#5FE0FF").WithIntensity(1.6f),
            _pushColor = Color.Hex("#FFB23E"),
            _pushColorHDR = Color.Hex("#FFB23E").WithIntensity(1.6f),
            _Listeners = { OnPullButtonActivated = Pulled, OnPushButtonActivated = Pushed, OnOrientTowardMoon = AimedAtMoon, OnOrientTowardSatellite = AimedAtSatellite },
            _Delegates = { OnMoveObjectStart = ShotStarted, OnMoveObjectComplete = ShotComplete },
        }).Get<TractorBeam>()!.Saved(TractorBeam.InstanceID.Name);
    }

    /// <summary>The monitor shows what the head faces.</summary>
    (Camera Camera, SpriteRenderer Reticle) PlaceMonitor(Transform screen, Transform eye)
    {
        const float WIDTH = 0.57f, HEIGHT = 0.41f;          // metres
        const int PIXELS = 384;

        // The height follows the pane's shape, so the picture isn't stretched: 384 * 0.41 / 0.57 =
        // 276.2, cut to 276 pixels.
        var picture = new Texture("Tractor beam's view", PIXELS, (int)(PIXELS * HEIGHT / WIDTH));
        var pane = Place("Monitor", screen, new MeshRenderer { Mesh = Mesh.Quad(), Material = Material.Opaque.With(Surface.PICTURE) });
        pane.Transform.LocalScale = new Vector3(WIDTH, HEIGHT, 1);
        pane.Get<MeshRenderer>()!.Properties.Set(ShaderProps.MAIN_TEX, picture);
        var reticle = Place("Reticle", screen, new SpriteRenderer
        {
            Sprite = Sprite.FromStroke("Reticle", "M10 34V10H34M66 10H90V34M90 66V90H66M34 90H10V66M50 42V58M42 50H58", width: 5),
            Size = new Vector2(0.2f),
            Shading = Shading.FLAT,
        });
        // Lifts the reticle 4 mm off the pane. In the same plane, the two would flicker through
        // each other.
        reticle.Transform.LocalPosition = -0.004f * Vector3.UnitZ;
        // The camera sits beside the beam, which would fill its picture, and its near plane cuts off the station's speech bubble in the bay.
        var camera = Place("Eye", eye, new Camera { Enabled = false, Target = picture, FieldOfView = 36, Near = 1.05f, Far = 140, Depth = -1, Background = Color.Hex("#141A3A"), CullingMask = ~Layers.Mask(GameLayers.GOO) });
        camera.Transform.LocalPosition = new Vector3(0, 0.16f, 0);
        return (camera.Get<Camera>()!, reticle.Get<SpriteRenderer>()!);
    }

    /// <summary>Closes the bay for all loose items, which go back to the floor behind it. What the tractor beam moves passes. Call it when all else is placed.</summary>
    void PlaceForcefield()
    {
        const float WIDTH = 2.5f, HEIGHT = 2.6f;            // metres

        var bay = Mark("Forcefield", new Vector3(5.4f, 1.62f, 12.05f)).Object;
        bay.Layer = Layers.Find(GameLayers.NO_GRAB);
        bay.Add(new BoxCollider { Size = new Vector3(WIDTH, HEIGHT, 0.02f), Surface = "Glass_Light" });
        // The list is made once, from the items that exist now, inactive ones included. An item
        // placed later isn't held back, and one without a Body is left out. The return region is
        // centred 0.75 m before the pane, at 11.3 against 12.05.
        bay.Add(new Forcefield
        {
            _BoundedObjects = [.. Scenes.FindAll<Item>(includeInactive: true).Where(static item => item.Object.Get<Body>() is not null).Select(ForcefieldBoundedObject.AddTo)],
            _ReturnRegion = new(Mark("Before the bay", new Vector3(5.2f, 0.5f, 11.3f)), Bounds.FromCentre(Vector3.Zero, new Vector3(0.7f, 0.8f, 0.6f))),
        });
        var shimmer = Place("Shimmer", bay.Transform, new MeshRenderer { Mesh = Mesh.Quad(), Material = Material.Transparent.With(Surface.BEAM), Color = Color.Hex("#5FE0FF").WithAlpha(0.03f) });
        // Takes its size from the same constants as the collider, so what one sees is what stops
        // the items.
        shimmer.Transform.LocalScale = new Vector3(WIDTH, HEIGHT, 1);
    }

    void PlaceTractorBeamControls(SceneObject console, TractorBeam beam)
    {
        var monitor = console.Part("monitor_place").Transform;

        var aim = Controls.Place("lever", console.Part("aim_place").Transform, new AnchoredLever
        {
            _Movement = Controls.LeverSwing,
            _StartOffset = new(true, true, 0),
            _SettleOptions = Controls.SettleAtLimits(),
            _Delegates = { OnSettle = AimSettled },
        });
        // Both levers are placed from the same node, so each gets a name of its own.
        aim.Object.Name = "aim_lever";
        aim.Object.Add(new HandleView(monitor) { AbsorbsOvershoot = true });
        // Stands between lever and beam: it hears where the lever settled and raises AimedAtMoon
        // or AimedAtSatellite. It also hears of turns and shots, which the lever alone knows
        // nothing about.
        aim.Object.Add(new TractorBeamOrientationLever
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
        });
        var power = Mark("Aim's power", new Vector3(3.87f, 1.07f, 11.55f));
        power.LocalRotation = Rotations.Euler(30, 0, 0);
        // Half power turns the beam towards the moon, but only full power moves that. The lamp tells so before it is tried.
        aim.Object.Add(new SpaceStationPowerReceiver { _minPowerLevelRequired = SpaceStationPowerController.Power.Low });
        var moonPower = PowerIndicators.Connect(Place("Moon's power", power), SpaceStationPowerController.Power.Full, power);
        ChannelRelay.On(aim.OnSelectByInteractor).Call(moonPower.Announce);
        // The beam's state is used as the index of the lever's resting place, so the order of the
        // states has to match that of the places. It settles instantly, since a restored lever
        // shouldn't be seen swinging.
        ChannelRelay.On(LevelRestorer.Restored).Call(() => aim.SettleIntoLockLocation((int)beam.CurrentState, instantly: true, speedMultiplier: 1));

        // Unlike the aim lever, this one has a middle place at 0, between the two ends at -40 and
        // 40.
        var handle = Controls.Place("lever", console.Part("handle_place").Transform, new AnchoredLever
        {
            _Movement = Controls.LeverSwing,
            _SettleOptions = new() { _useSettle = true, _speed = 200, _easeType = Ease.OutQuad, _locations = [-40, 0, 40] },
            _Delegates = { OnSettle = HandleSettled },
        });
        handle.Object.Name = "pull_push_handle";
        handle.Object.Add(new HandleView(monitor) { AbsorbsOvershoot = true });
        handle.Object.Add(new TractorBeamControls
        {
            _Handle = handle,
            _Listeners = { OnObjectMoveComplete = ShotComplete, OnTractorBeamOrientationChangeStart = TurnStarted, OnTractorBeamOrientationChangeComplete = TurnComplete },
        });
        // The handle reports only where it settled. These two lines turn that value into the
        // beam's commands, and a value that is neither PULL nor PUSH raises nothing.
        ChannelRelay.On(HandleSettled).Is(TractorBeamControls.PULL).Raise(Pulled);
        ChannelRelay.On(HandleSettled).Is(TractorBeamControls.PUSH).Raise(Pushed);
    }
}
