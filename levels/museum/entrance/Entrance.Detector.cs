/*
 * Builds the arch that checks players for metal between lobby and hall. PlaceDetector sets up the
 * whole, and the parts then work through shared event channels: the detector raises them, and the
 * lamps, screen, foot lamps and guard react. PlaceZapper runs while the detector is being
 * constructed, since the detector takes the zapper as a part. PlaceGlass closes the wall around
 * the opening.
 */
using static MovementData;

// The arch that finds metal, with its lamps, its screen and the turret on top.
internal sealed partial class Entrance
{
    /// <summary>
    /// Looks up lamp_0 to lamp_4 in the model and equals the number of entries in _colors, so
    /// change all of them together.
    /// </summary>
    const int LAMP_COUNT = 5;

    void PlaceDetector()
    {
        var clear = Channel("Detector_MetalAway");

        var arch = Locator("detector").Object;
        // The trigger fills the arch, clear of mat and tray.
        var passage = arch.Add(
            new BoxCollider
            {
                Centre = new Vector3(0, 1.15f, 0),
                Size = new Vector3(1.25f, 2.3f, 0.4f),
                IsTrigger = true,
            }
        );
        // The passage has to exist first, as it is handed over here as the trigger for metal that
        // is too close. The overlap query ignores trigger colliders, so the passage itself is no
        // hit.
        var detector = arch.Add(
            new MetalDetector
            {
                _Region = Asset<VXTeleportRegionData>(nameof(Museum)),
                _MonitoredPoints = [new() { _PointData = MuseumPlaces.Hall }],
                _EnforcedDeparturePoints = [MuseumPlaces.Lobby],
                _MetalTooCloseTrigger = passage,
                _OverlapBoxSettings = new()
                {
                    _LayerMask = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.NO_HAND_PUSH),
                    _QueryTriggers = TriggerMode.Ignore,
                },
                _ItemZapper = PlaceZapper(),
                _initialStateOverrides = [new(Levels.AnnexOvertime, (int)MetalDetector.State.GuardGone)],
                _Delegates =
                {
                    OnNeutral = DetectorNeutral,
                    OnMetalDetected = MetalDetected,
                    OnNoMetalDetected = NoMetalDetected,
                    OnMetalTooClose = MetalTooClose,
                    OnNoMetalNearby = clear,
                    OnMetalItemDetected = MetalItemFound,
                },
                _Listeners = { OnGuardChasedAway = AnnexChannels.GuardGone },
            }
        );
        detector.Saved("Museum_Detector");

        // Neutral comes from WayReleased, so the lamps change with the guard. The timer in
        // PlaceGuard raises it 5 seconds after DetectorNeutral, unless metal is detected first:
        // neutral at 10 s reaches the lamps at 15 s, but metal at 12 s cancels it.
        arch.Add(
            new MetalDetectorLight
            {
                _lightRenderers = [.. Enumerable.Range(0, LAMP_COUNT).Select(i => Locator($"lamp_{i}").Object.Get<Renderer>()!)],
                _colors = [Color.Hex("#5FD38A"), Color.Hex("#5FD38A"), Palette.Amber, Color.Hex("#FF8A4F"), Color.Hex("#FF4F6D")],
                _listeners = new()
                {
                    OnMetalDetected = MetalDetected,
                    OnNoMetalDetected = NoMetalDetected,
                    OnNeutral = WayReleased,
                },
            }
        );
        var screen = Locator("screen").Object;
        // Hears DetectorNeutral directly, without the lamps' 5 seconds of delay. The idle text is
        // chosen once, when the screen is built.
        screen.Add(
            new MetalDetectorItemScreen
            {
                _ScreenRenderer = screen.Get<Renderer>()!,
                _PassIcon = MetalIcons.Pass,
                _idleSign = PlaceText(
                    "screen_text",
                    Shifts.IsOvertime ? "Museum_BackSoon" : "Museum_NoMetal",
                    Palette.Amber,
                    size: 0.1f
                ).Object,
                _badItemBackgroundColor = Color.Hex("#C93A55"),
                _inTheClearBackgroundColor = Color.Hex("#3E9B6B"),
                _Listeners =
                {
                    OnMetalItemDetected = MetalItemFound,
                    OnMetalDetectorNeutral = DetectorNeutral,
                    OnNoMetalDetected = NoMetalDetected,
                },
            }
        );
        MetalIcons.Assign();

        PlaceGlass();
        var footLamps = new InstancedColorTriggeredObject
        {
            _Renderers = [Locator("foot_lamps").Object.Get<Renderer>()!],
            _ForwardTween = { _Color = Color.Hex("#FF4F6D"), _changeTime = 0.1f },
            _ReverseTween = { _Color = Color.Hex("#6E6660"), _changeTime = 0.3f },
            _Listeners = { PlayForward = MetalTooClose, PlayReverse = clear },
        };
        // Starts the lamps grey, without waiting for the first event on the clear channel.
        Locator("foot_lamps").Object.Add(footLamps).LoadIntoReverseState();

        var spoon = LooseItems
            .Place(THINGS, AnnexItems.Spoon.Name, Locator("spoon_place"), mass: 0.05f)
            .OfMetal()
            .StartsOn(Locator("spoon_place"), "Museum_Spoon");
        // Passes each throw on to PlaceHandRemarks, where the guard reacts. The callback is
        // created with the Entrance, so it doesn't matter which side is set up first.
        spoon.InteractiveObject.SubscribeToThrowEvent((_, _) => _spoonThrown.Run());
    }

    /// <summary>
    /// The glass wall beside and above the arch. Its layer isn't scenery, or it would hide the teleport points behind it.
    /// </summary>
    void PlaceGlass()
    {
        var glass = new SceneObject("Glass", Root) { Layer = Layers.Find(GameLayers.NO_GRAB) };
        // The side panes span x from 0.9 to 2.5 on either side, and the top pane starts at 3.4 -
        // 0.6 = 2.8, which leaves an opening 1.8 wide and 2.8 high. The "Glass wall" trigger in
        // PlaceReturns covers the same 5 by 4 outline, so move both together.
        ReadOnlySpan<(Vector3, Vector3)> panes =
        [
            (new(-1.7f, 2, 3.8f), new(1.6f, 4, 0.06f)),
            (new(1.7f, 2, 3.8f), new(1.6f, 4, 0.06f)),
            (new(0, 3.4f, 3.8f), new(1.8f, 1.2f, 0.06f)),
        ];
        foreach (var (centre, size) in panes)
            glass.Add(
                new BoxCollider
                {
                    Centre = centre,
                    Size = size,
                    Surface = "Glass_Light",
                }
            );
    }

    ItemZapper PlaceZapper()
    {
        var container = Locator("zapper_container").Object;
        var zapper = new ItemZapper
        {
            _LaserBase = Locator("zapper_base"),
            _LaserBody = Locator("zapper_body"),
            _LaserOrigin = Locator("zapper_muzzle"),
            _LaserContainer = container,
            _TriggeredObjects = AddLaserGrowth(),
        };
        return Locator("zapper").Object.Add(zapper);

        // The beam shrinks to nothing instead of to its modelled size, hence the explicit zero
        // scale with the starting scale switched off. It shoots out in 0.15 s with a slight
        // overshoot and takes twice as long to withdraw.
        ScalerTriggeredObject AddLaserGrowth() =>
            container.Add(
                new ScalerTriggeredObject
                {
                    _Movement = Along(MovementAxis.Y, 1),
                    _reverseScaleIsStartingScale = false,
                    _reverseScale = Vector3.Zero,
                    _ForwardMoveSettings = { _moveTime = 0.15f, _easeType = Ease.OutBack },
                    _ReverseMoveSettings = { _moveTime = 0.3f, _easeType = Ease.InBack },
                }
            );
    }
}
