using static SpaceStation;

/// <summary>
/// What drifts outside the bay: the satellite and the moon, which the tractor beam moves, and the Earth with the swamp's pond on it.
/// </summary>
internal sealed class OuterSpace(SpaceStation station) : RoomPart(station)
{
    static readonly Vector3 _moonPlace = new(-20, 14, 90);

    public static VXInstanceIDData SatelliteID => NamedAssets.Asset<VXInstanceIDData>("SpaceStation_Satellite");

    public TractorBeamTarget Satellite { get; private set; } = null!;

    public TractorBeamTarget Moon { get; private set; } = null!;

    public override void Build()
    {
        PlaceSatellite();
        PlaceMoon();
        ShakeWhenStaying(Satellite);
        ShakeWhenStaying(Moon);
        PlaceEarth();
        PlaceAntenna(Satellite.Object.Part("antenna_place").Transform);
    }

    void PlaceSatellite()
    {
        var satellite = PlaceModel("satellite", new Vector3(5.4f, 1, 30));
        Satellite = new TractorBeamTarget
        {
            _BeamContactCenter = satellite.Transform,
            _ForcefieldRenderer = PlaceShell(satellite, radius: 1.5f),
            _TractorBeamInstanceIDData = TractorBeam.InstanceID,
            _minDist = 1.9f,
            _maxMoveSpeed = 6,
            _beamContactRadius = 0.4f,
            _minBeamPowerRequired = 0.5f,
        };
        satellite.Add(Satellite).Saved(SatelliteID.Name);
    }

    /// <summary>What the beam can't move shakes its head, for as long as the monitor shows it.</summary>
    static void ShakeWhenStaying(TractorBeamTarget target)
    {
        const float SECONDS = 0.9f,
            SWINGS = 3; // a second
        ChannelRelay.On(target.OnStayed).Call(() => Tween.PunchRotation(target.Transform, new Vector3(0, 12, 0), SECONDS, SWINGS));
    }

    /// <summary>
    /// The satellite tips its wings to a hand, and shakes its head at what is held out to it. It keeps still for whoever plucks the antenna.
    /// </summary>
    /// <param name="holder">The antenna's.</param>
    void AnswerHands(ItemAttachPoint holder)
    {
        const float SIZE = 0.3f,
            RANGE = 5; // metres
        const float SECONDS = 1.8f,
            SWINGS = 2; // a second
        var satellite = Satellite.Transform;
        foreach (var part in (Transform[])[satellite, holder.Transform])
            ReachWatcher
                .Place($"{part.Object.Name} tried", part, SIZE, RANGE)
                .Where(item =>
                    Satellite.CurrentState == TractorBeamTarget.State.Close && (holder.AttachedItem is null || IsPatted(part, item))
                )
                .After(0.3f)
                .Call(item =>
                {
                    VXAudioManager.PlaySound3DAtTransform(item is null ? "Collide_Metal_Light" : "Grab_Metal_Squeak", part);
                    Tween.PunchRotation(satellite, item is null ? new Vector3(0, 0, 6) : new Vector3(0, 14, 0), SECONDS, SWINGS);
                });

        bool IsPatted(Transform part, Item? item) => part == satellite && item is null;
    }

    void PlaceMoon()
    {
        const float RADIUS = 8; // metres

        var moon = PlaceModel("moon", _moonPlace);
        Moon = moon.Add(
                new TractorBeamTarget
                {
                    _BeamContactCenter = moon.Transform,
                    _ForcefieldRenderer = PlaceShell(moon, RADIUS * 1.06f),
                    _TractorBeamInstanceIDData = TractorBeam.InstanceID,
                    _minDist = 35,
                    _maxMoveSpeed = 12,
                    _beamContactRadius = RADIUS,
                    _minBeamPowerRequired = 2.5f,
                    _initialStateOverrides =
                    [
                        new(Levels.Dozewell, (int)TractorBeamTarget.State.Close),
                        new(Levels.DozewellOvertime, (int)TractorBeamTarget.State.Close),
                    ],
                }
            )
            .Saved(SpaceStationMoon.InstanceID.Name);
        var tide = moon.Add(
            new SpaceStationMoon
            {
                _TractorBeamTarget = Moon,
                _Delegates = { OnCloseToEarth = DozewellChannels.MoonNear, OnFarAwayFromEarth = DozewellChannels.MoonFar },
            }
        );
        ChannelRelay.On(LevelRestorer.Restored).Call(tide.Repeat);
    }

    void PlaceEarth()
    {
        var earth = PlaceModel("earth", new Vector3(-5, -22, 92));
        var globe = earth.Add(
            new SpaceStationEarth
            {
                _MoonOrbitLocation = Mark("Moon's orbit", _moonPlace),
                _Pond = earth.Part("pond").Transform,
                _Boat = earth.Part("pond_boat").Transform,
                // In the reeds, by the pier, and over the chimney.
                _boatPlaces = [new Vector3(2.6f, 0.4f, -0.4f), new Vector3(0.3f, 0.4f, -1.8f), new Vector3(-2, 0.5f, 1.2f)],
            }
        );
        // The pond is part of the globe.
        foreach (var part in earth.GetAllInChildren<MeshRenderer>(includeInactive: true))
            part.Properties.Set(ShaderProperty.Id("_GlobeCentre"), new Vector4(earth.Transform.Position, 1));

        ChannelRelay.On(DozewellChannels.MoonNear).Call(globe.RaiseWater);
        ChannelRelay.On(DozewellChannels.MoonFar).Call(globe.LowerWater);
        ChannelRelay.On(DozewellChannels.BoatArrived).Call(globe.MoveBoat);
    }

    /// <summary>
    /// The antenna that the boy's television lacks. By night it is on the set already. It can be plucked as soon as the satellite has
    /// arrived, and no longer once it leaves.
    /// </summary>
    void PlaceAntenna(Transform boom)
    {
        var holder = LooseItems.PlaceHolder(boom, DozewellItems.SatelliteAntenna, isSelectable: false);
        RabbitEars.Place(boom).StartsOn(holder, "SpaceStation_Antenna");
        AnswerHands(holder);
        ChannelRelay.On(Satellite.OnMovementComplete).Call(UpdateSelectable);
        ChannelRelay.On(Satellite.OnMovementStart).Is(false).Call(() => holder.SetAttachedObjectsSelectable(false));
        ChannelRelay.On(LevelRestorer.Restored).Call(UpdateSelectable);

        void UpdateSelectable() => holder.SetAttachedObjectsSelectable(Satellite.CurrentState == TractorBeamTarget.State.Close);
    }

    SceneObject PlaceModel(string node, Vector3 position)
    {
        var thing = Model.Load(TRACTOR_BEAM).Place(node, Root);
        thing.Transform.LocalPosition = position;
        HideFrom(StationPlaces.Reactor, thing);
        return thing;
    }

    /// <summary>Places the shell that glows round a thing while the beam moves it.</summary>
    static MeshRenderer PlaceShell(SceneObject thing, float radius)
    {
        var shell = Model.Load(TRACTOR_BEAM).Place("forcefield", thing.Transform);
        shell.Transform.LocalScale = new Vector3(radius);
        return shell.Get<MeshRenderer>()!;
    }
}
