/*
 * Builds what gives the club its mood, and ties it to channels instead of direct calls.
 * PlaceEffects runs once and sets up each group, whose components then react on their own: lights,
 * speakers, equalizer and lasers to the beat, lamps and mirror ball to the music. The fog socket
 * is shared by several of them, since fog machine, ground fog, air and lasers all depend on the
 * canister in it. The stage and floor lamps must exist before PlaceEffects is called, because
 * PlaceLampColors takes hold of them. Much of this is there only by day, while the beat lights
 * stay at night in their sleepy colours.
 */
using static ClubChannels;

// Light, fog and whatever moves with the beat.
internal sealed partial class DanceClub
{
    const float CLEAR_AIR = 0.03f; // density per metre
    /// <summary>
    /// Three times the density of clear air. The two are passed as a pair, the clear one first, so
    /// swapping them would turn the effect of the canister around.
    /// </summary>
    const float FOGGY_AIR = 0.09f; // density per metre

    /// <summary>
    /// The puffs and the banks on the floor share this underside, so that they look like one fog.
    /// </summary>
    static readonly Color _fogShade = Color.Hex("#2F62E4");
    /// <summary>
    /// The index is the number of the tube, so entry 2 colours "neon_2". The equalizer also borrows
    /// entries 0, 2 and 3 for its pink, amber and cyan, and would change if these were reordered.
    /// </summary>
    static readonly Color[] _neon = [Color.Hex("#FF4FA0"), Color.Hex("#8A5CFF"), Color.Hex("#FFB23E"), Color.Hex("#3BC9F0")];
    static readonly Color[] _tiles = [Color.Hex("#FF4FA0"), Color.Hex("#4A34A8"), Color.Hex("#3BC9F0"), Color.Hex("#6A3FD0")];
    /// <summary>
    /// Goes entry by entry with _neon, as _sleepyTiles does with _tiles. The number of renderers is
    /// taken from one array only, so the lengths of a pair have to stay equal.
    /// </summary>
    static readonly Color[] _sleepyNeon = [Color.Hex("#6C90FF"), Color.Hex("#A274FF"), Color.Hex("#4CC4FF"), Color.Hex("#E274E4")];
    static readonly Color[] _sleepyTiles = [Color.Hex("#3A4FB8"), Color.Hex("#2E3C94"), Color.Hex("#4A6AD0"), Color.Hex("#2A3480")];

    /// <summary>
    /// The one kind that joins the socket, the canister, the air and the lasers. They find each
    /// other through it and not through references.
    /// </summary>
    static AttachPointData FogSocket => AttachPointKind("Club_FogMachine");

    void PlaceEffects()
    {
        PlaceFogMachine();
        PlaceBeatLights();
        PlaceSpeakers();
        PlaceLasers();
        PlaceMirrorBall();
        PlaceLampColors();
    }

    void PlaceFogMachine()
    {
        var valveSettled = Channel<IntEventData>("Club_ValveSettled");

        Part("fog_machine").OnlyByDay();
        // On the wall, with all fog before it.
        RendererOf("fog_glow").SortingOrder = -1;
        LocalisedText.Place(Locator("fog_text"), "Club_FogMachine", Palette.Cream, size: 0.08f, maxWidth: 0.42f);
        LocalisedText.Place(Locator("gold_text"), "Club_GoldRecord", Palette.Ink, size: 0.06f, maxWidth: 0.7f);
        var socket = AttachRing.Place(Locator("fog_seat"), FogSocket.Name, Part("fog_ring").Transform, radius: 0.12f);
        (socket._Delegates.OnItemAttached, socket._Delegates.OnItemDetached) = (CanisterIn, CanisterOut);
        ReachAnswer.PlaceAt(socket, size: 0.12f);
        PlaceCanister(valveSettled);

        Place(
                "Fog machine",
                Locator("fog_nozzle"),
                new FogMachine
                {
                    _CanisterAttachPoint = socket,
                    _CaniserItemData = AnnexItems.Canister,
                    _FogParticles = PlacePuffs(),
                    _HoseRenderer = RendererOf("fog_hose"),
                    _startSound = "Fog_Machine_Start",
                    _loopSound = "Fog_Machine_Loop",
                    _endSound = "Fog_Machine_Stop",
                    _point = ClubPlaces.Fog,
                }
            )
            .OnlyByDay();
        // Every teleport point of the room gets the same pair, 0.03 and 0.09, so the air is
        // equally thick wherever the player stands.
        var densities = TeleportPoints.Select(static point => new DynamicFogAdjuster.TeleportPointFogDensity(point, CLEAR_AIR, FOGGY_AIR));
        // The colours step on with FirstBeat, which is raised on beats 1 and 3. That makes two
        // steps in a bar of four, and the three colours come round after six beats.
        Place(
                "Air",
                new DynamicFogAdjuster
                {
                    _activeRegions = [Asset<Vorlix.Locomotion.VXTeleportRegionData>(Data.Name)],
                    _canisterAttachPointData = FogSocket,
                    _tweenPoints = [ClubPlaces.Floor, ClubPlaces.Deck, ClubPlaces.Fog],
                    _densityPoints = [.. densities],
                    _colorSolids = [Color.Hex("#2A1A58"), Color.Hex("#361A5C"), Color.Hex("#1F2260")],
                    _colorCycleEventListener = FirstBeat,
                }
            )
            .OnlyByDay();

        var fog = Part("ground_fog");
        fog.Add(
            new DanceClubGroundFog
            {
                _Renderer = fog.Get<Renderer>()!,
                _Listeners = { OnFogCanisterAttached = CanisterIn, OnFogCanisterDetached = CanisterOut },
            }
        );
        // The ground fog's state is saved separately from the canister's place in the socket, each
        // under its own key.
        SaveObject.Persist(fog, "Club_GroundFog", new SavableStateMachine());
        fog.OnlyByDay();
        // The goal is met by taking the canister out, not by putting it in, since it sits in the
        // machine from the start. The flag remembers this, so putting the canister back doesn't
        // undo it.
        AnnexGoals.Fog.CompletedBy(Flag.Place(AnnexChannels.CanisterTaken, when: CanisterOut));
    }

    void PlaceCanister(IntEventData valveSettled)
    {
        var item = LooseItems.Place(THINGS, "smoke_canister", Locator("fog_seat"), mass: 0.5f, kind: AnnexItems.Canister.Name).OfMetal();
        var attachable = item.Fits(new AttachSettings { _AttachPoint = FogSocket });
        // The canister begins in the machine's socket, so the club is foggy until somebody takes
        // it.
        attachable._OptionalStartingAttachPoint = new(FogSocket);
        // The can is told of the same socket, and reports through the channel that PlaceFogMachine
        // made when its valve has settled.
        item.MakeSprayCan(valveSettled)._fogMachineAttachPoint = FogSocket;
        SaveObject.Persist(item.Object, "Club_Canister", new SavableAttachable());
        item.OnlyByDay();
    }

    ParticleSystem PlacePuffs()
    {
        // At 12 a second and 2.6 seconds of life, about 31 puffs are in the air at once. Each
        // drifts some 0.6 metres before it fades, and rises slightly because the gravity is
        // negative.
        var puffs = new ParticleSystem
        {
            Look = ParticleLook.Billow,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.02f,
                Angle = 11,
            },
            PlaysOnEnable = false,
            IsLooping = true,
            Rate = 12,
            Lifetime = 2.6f,
            Speed = 0.24f,
            Gravity = -0.01f,
            Size = new(0.1f, 0.18f),
            SizeOverLife = Curve.Smooth((0, 0.4f), (0.6f, 1), (1, 0.4f)),
            Palette = [Color.Hex("#F79CE0"), Color.Hex("#D8A0FA")],
            Underside = _fogShade,
        };
        // Along the wall, past the record's plate.
        var place = Place("Puffs", Locator("fog_nozzle"), puffs).Transform;
        // The banks are parented to this object by the local function below, so it must be placed
        // before the first of them.
        place.LocalEuler = new Vector3(28, 0, 0);
        // The fog lies on the floor, highest and pink beside the machine. All of it plays and stops with the puffs.
        PlaceBank(new Vector3(0.14f, 0.12f, 0), MakeFogBank(new Vector3(0.08f, 0.14f, 1.4f), "#F79CE0", "#D8A0FA"));
        foreach (var side in (float[])[-1.02f, 1.02f])
            PlaceBank(new Vector3(0, 0.09f, side), MakeFogBank(new Vector3(0.3f, 0.08f, 1.1f), "#CDA2FF", "#B2AAFF"));

        return puffs;

        // The banks are children of the puffs so as to play with them, but the puffs are tilted by
        // 28 degrees. Setting the pose in the world, with the room's rotation, keeps the banks
        // level on the floor.
        void PlaceBank(Vector3 middle, ParticleSystem bank) =>
            Place("Fog bank", place, bank).Transform.SetPose(Part("fog_machine").Transform.PointToWorld(middle), Root.Rotation);
    }

    /// <summary>
    /// These particles hardly move: at 0.006 metres per second, even one that lives 18 seconds
    /// drifts only about 0.11 metres. With 7 a second and a mean life of 15, a bank holds roughly
    /// 105 of them, and needs that long to fill or to clear.
    /// </summary>
    static ParticleSystem MakeFogBank(Vector3 size, params string[] colors) =>
        new()
        {
            Look = ParticleLook.Billow,
            Emitter = { Shape = EmitterShape.Box, BoxSize = size },
            PlaysOnEnable = false,
            IsLooping = true,
            Rate = 7,
            Lifetime = new(12, 18),
            Speed = 0.006f,
            Size = new(0.12f, 0.33f),
            SizeOverLife = Curve.Smooth((0, 0.5f), (0.15f, 0.9f), (1, 1.1f)),
            Palette = [.. colors.Select(Color.Hex)],
            Underside = _fogShade,
        };

    void PlaceBeatLights()
    {
        AddLights("neon", _neon, _sleepyNeon, rest: 0.5f);
        // What the tubes throw on walls and floor.
        AddLights("neon", _neon, _sleepyNeon, rest: 0.5f, layer: "_clear");
        AddLights("tiles", _tiles, _sleepyTiles, rest: 0.42f);

        // The names are put together from part, number and layer, as in "neon_2_clear". At night
        // the sleepy colours fill both sets, so the lights keep to them whichever record is
        // played.
        void AddLights(string part, Color[] colors, Color[] sleepyColors, float rest, string layer = "") =>
            Place(
                $"Lights of {part}{layer}",
                new BeatLights
                {
                    Renderers = [.. Enumerable.Range(0, colors.Length).Select(i => RendererOf($"{part}_{i}{layer}"))],
                    Colors = Shifts.IsOvertime ? sleepyColors : colors,
                    SleepyColors = sleepyColors,
                    Rest = rest,
                    _Listeners = { OnBeat = Beat, OnMusicChanged = MusicChanged },
                }
            );
    }

    void PlaceSpeakers()
    {
        const int CONE_COUNT = 6,
            BAR_COUNT = 11;
        // Before the copies are placed, which have the same name.
        Part("cone").ActiveSelf = false;
        var cones = new Renderer[CONE_COUNT];
        for (var i = 0; i < CONE_COUNT; i++)
        {
            var cone = Model.Load(RoomModel).Place("cone", Locator($"cone_{i}"));
            // The locators come in two groups of three, and the last of each is the small one:
            // cones 2 and 5 are scaled to 0.19, the others to 0.28.
            cone.Transform.LocalScale = new Vector3(i % 3 == 2 ? 0.19f : 0.28f);
            cones[i] = cone.Get<Renderer>()!;
        }

        Place(
            "Speakers",
            new DanceClubSpeakerThumper { _Renderers = cones, _Listeners = { OnMusicBeat = Beat, OnMusicStopped = MusicStopped } }
        );

        // ToArray places the bars now, and once. Left as a query, it would place another eleven
        // each time it was gone through, first in the loop and again for the equalizer.
        var bars = Enumerable.Range(0, BAR_COUNT).Select(i => Model.Load(RoomModel).Place("eq_bar", Locator($"eq_{i}"))).ToArray();
        Part("eq_bar").ActiveSelf = false;
        // Pink in the middle, amber towards the left, cyan towards the right.
        foreach (var (i, bar) in bars.Index())
        {
            // Whole-number division makes 5 the middle of eleven bars, so this runs from -5 to 5.
            var fromMiddle = i - BAR_COUNT / 2;
            var outerColor = fromMiddle < 0 ? _neon[2] : _neon[3];
            // The share of the outer colour grows with the distance: 0 in the middle, 4/11 or 0.36
            // two bars away, and 10/11 or 0.91 at the ends. The 2f matters, since in whole numbers
            // 10/11 would be 0 and all bars would be pink.
            bar.Get<Renderer>()!.Color = Color.Lerp(_neon[0], outerColor, 2f * Math.Abs(fromMiddle) / BAR_COUNT);
        }

        Place(
            "Equalizer",
            new Equalizer
            {
                Bars = [.. bars.Select(static bar => bar.Transform)],
                Height = 0.58f,
                _Listeners = { OnBeat = Beat },
            }
        );
    }

    void PlaceLasers()
    {
        const int BEAM_COUNT = 6;
        var beams = Enumerable
            .Range(0, BEAM_COUNT)
            .Select(i => Model.Load(RoomModel).Place("laser", Locator($"laser_{i}")).Get<Renderer>()!)
            .ToArray();
        // The beams are copies of this part, and the array above has already placed them, so only
        // the model's own beam goes dark.
        Part("laser").ActiveSelf = false;
        foreach (var (i, beam) in beams.Index())
            beam.Color = Color.Hex(i % 2 == 0 ? "#FF4F6D" : "#5FE0FF");

        // Beat carries a number, but the lasers take an event without one. This channel passes on
        // each beat and drops its number.
        var everyBeat = Channel("Club_LaserBeat");
        ChannelRelay.On(Beat).Raise(everyBeat);
        var lasers = new ClubLaserArray
        {
            _laserLineRenderers = beams,
            _onFogMachineAttach = CanisterIn,
            _onFogMachineDetach = CanisterOut,
            _onBeatEvent = everyBeat,
            _onMusicPlaying = MusicPlaying,
            _smokeMachineAttachPoint = FogSocket,
        };
        // The elevator's doors and the bathroom's window open to the club.
        var sights = new VXToggleOnTeleport
        {
            _pointsToMonitor =
            [
                CabinPoint,
                ClubPlaces.Door,
                ClubPlaces.Bar,
                ClubPlaces.Floor,
                ClubPlaces.Deck,
                ClubPlaces.Fog,
                BathroomPlaces.Tub,
            ],
            _delegates = isHere => lasers._isInView = isHere,
        };
        // The toggle writes to the lasers' own field, so a teleport point from which the beams can
        // be seen has to be in its list as well.
        Place("Lasers", lasers, sights).OnlyByDay();
    }

    /// <summary>The lamps over floor and stage turn blue for the sleepy record, and pale while there is none.</summary>
    void PlaceLampColors()
    {
        const float FADE_TIME = 1.5f; // seconds
        Fade(_stageLamp, "#FF6CB0");
        Fade(_floorLamp, "#62BEFF");

        // The lamps differ only in their colour for the dance record. The sleepy colour and the
        // pale one are shared, and the pale one also serves for any value that is neither record.
        void Fade(Light lamp, string danceColor) =>
            ChannelRelay
                .On(MusicChanged)
                .Call(music =>
                {
                    var target = (DanceClubRecordPlayer.MusicType)music switch
                    {
                        DanceClubRecordPlayer.MusicType.Dance => Color.Hex(danceColor),
                        DanceClubRecordPlayer.MusicType.Sleepy => Color.Hex("#8C98EC"),
                        _ => Color.Hex("#B8A8D8"),
                    };
                    // The fade starts from whatever colour the lamp has at that moment, so there
                    // is no jump when the music changes during an earlier fade.
                    Tween.Value(lamp.Color, target, FADE_TIME, color => lamp.Color = color).Target(this);
                });
    }

    void PlaceMirrorBall()
    {
        // This comes to 15 degrees per second. The ball and its spots all use it, or the spots
        // would drift away from the ball that seems to throw them.
        const float TURN_TIME = 24; // seconds

        // The ball has a lamp of its own, which is out while there is no music.
        var lamp = PlaceLamp(
            "Ball lamp",
            Part("mirror_ball").Transform.LocalPosition + new Vector3(0.5f, 0.5f, -0.9f),
            "#FFF0DC",
            range: 1.7f,
            intensity: 0.8f
        );
        var cones = Part("spotlights").OnlyByDay();
        var lampSwitch = lamp.Object.Add(new VXLightController());
        // The lamp and the cones of light hear the same channel, so they go on and off together.
        ChannelRelay.On(MusicPlaying).Call(lampSwitch.SetEnabled).Call(isPlaying => cones.ActiveSelf = isPlaying);
        foreach (var part in (string[])["mirror_ball", "ball_spots", "ball_spots_west", "ball_spots_east"])
            Part(part).Add(new MirrorBall { SecondsPerTurn = TURN_TIME });
        // At night they would wander like stains behind the nursery's stars.
        foreach (var part in (string[])["ball_spots_west", "ball_spots_east"])
            Part(part).OnlyByDay();
    }
}
