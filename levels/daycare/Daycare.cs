/*
 * Builds the daycare's room: Populate places the teleport points, then the stations, handing what
 * one makes to the next that needs it. The tube comes before the controller and the pen, as both
 * take it, and the board goes to the attendant. During play the stations talk through named
 * channels: SendIn sets off the controller, a traveller that reaches the end of the tube raises
 * Launch, and the cannon in the pen answers it. Places are looked up by locator name, so these
 * names must match the room model.
 */
using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>The hub's floor 3, where posted creatures arrive by tube, are put to bed by cannon, and earn the player new hands.</summary>
internal sealed partial class Daycare : FloorBuilder
{
    const string THINGS = "daycare/things";

    public override FloorData Data => Asset("Daycare", static name => new FloorData
        {
            Name = name,
            _floorNumber = 3,
            _primaryMusicTrack = Asset<VXMusicTrackData>("Music_Daycare"),
            _ambianceGroups = [new() { _soundGroups = ["Music_Daycare", "Daycare_Ambience_Loop"] }],
        });

    protected override VXTeleportPointData EntryPoint => DaycarePlaces.Elevator;

    protected override string RoomModel => "daycare/daycare";

    protected override LightingConfig Lighting =>
        new LightingConfig()
            .WithAmbient("#EAF0F6", "#D2DAE4", "#B4A8A8", 0.62f)
            .WithKey("#FFF0D6", 0.76f, bounce: 0.25f)
            .WithLinearFog("#DCE8E2", 6, 45);

    protected override float LampIntensity => 0.7f;

    /// <summary>
    /// Sender and listener each ask for a channel by its name, so the string is what joins them. A
    /// changed name must change for both, or the signal goes unheard.
    /// </summary>
    static BasicEventData SendIn => Channel("Daycare_SendIn");
    static BasicEventData Launch => Channel("Daycare_Launch");
    static BasicEventData CartridgeTaken => Channel("Daycare_CartridgeTaken");
    static BasicEventData PresentsOpened => Channel("Daycare_PresentsOpened");

    protected override FootstepSubstance GroundAt(VXTeleportPointData place) => FootstepSubstance.Carpet;

    protected override void Populate()
    {
        PlacePoint(DaycarePlaces.Elevator, "point_Elevator", yaw: 201.5f, pitch: 2);
        PlacePoint(DaycarePlaces.Bell, "point_Bell", yaw: 180, pitch: 7)._retrievalPoints =
        [
            .. Locators("counter_spot_").Select(static spot => new VXTeleportPoint.ItemRetrievalPoint(spot)),
        ];
        PlacePoint(DaycarePlaces.Pen, "point_Pen", yaw: 184, pitch: 15);
        DaycarePlaces.Presents._accessibility = VXTeleportPoint.Accessibility.Blocked;
        var presents = PlacePoint(DaycarePlaces.Presents, "point_Presents", yaw: -90, pitch: 9);
        // This copies the points placed so far, so a new point has to be placed above it to be
        // linked.
        LinkWithCabin([.. TeleportPoints]);

        var tube = PlaceTube();
        PlaceController(tube);
        PlaceAttendant(PlaceBoard());
        PlacePen(tube);
        PlacePresents(presents);
        PlaceToys();

        LocalisedText.Place(Locator("counter_text"), "Floor_Daycare", Palette.Ink, size: 0.125f, maxWidth: 0.72f);
        PlaceLamps("lamp_1");
        Place("Snores", new AmbianceSource { _audioClipName = "Daycare_Ambience_Loop", _activePoints = [.. TeleportPoints] });

        // Only the position comes from the locator. The player's outlook is given by yaw and
        // pitch, so turning the locator in the model changes nothing here.
        VXTeleportPoint PlacePoint(VXTeleportPointData place, string locator, float yaw, float pitch) =>
            PlaceTeleportPoint(place, Locator(locator).LocalPosition, new Outlook { Yaw = yaw, Pitch = pitch });
    }

    /// <summary>The toys are part of the room, but sound like what they are when a hand tries them.</summary>
    void PlaceToys()
    {
        // These are fixed coordinates, not locators: a toy that moves in the room model must be
        // moved here too, or the hand meets its sound in the old place.
        ReadOnlySpan<(string Name, Vector3 Middle, float Size, string Sound, float Pitch)> toys =
        [
            ("Rocking duck", new(-1, 0.5f, 1.55f), 0.34f, "Duck_Squeak", 0.6f),
            ("Tent", new(-2.6f, 0.8f, 1.3f), 0.6f, "Collide_Clothing", 1),
            ("Stacking toy", new(-0.86f, 1, -1.66f), 0.1f, "Collide_Wood_Light", 1.4f),
        ];
        foreach (var (name, middle, size, sound, pitch) in toys)
            ReachAnswer.PlaceDust(Mark(name, middle), size, sound, pitch);
    }

    static Text NewText(float size, Color color, string content = "") =>
        new()
        {
            Content = content,
            Size = size,
            TextColor = color,
            Shading = Shading.FLAT,
        };

    /// <summary>
    /// The path's points are sorted by name as text, so the numbers in their names need equal
    /// digits: "10" would come before "2".
    /// </summary>
    DaycareTube PlaceTube()
    {
        // With linear easing the ride's time is split evenly over the curves: six points make five
        // curves of one second each.
        const float RIDE_TIME = 5; // seconds
        var glass = Locator("glass_tube").Object;
        // The spline gives each of its curves the same time, so the model spaces these points evenly.
        var path = Spline.Through(
            Place("Tube path"),
            [.. Locators("tube_point_").OrderBy(static point => point.Object.Name).Select(static point => point.LocalPosition)]
        );
        var traveller = new Template("Tube traveller", () =>
        {
            var rider = CreatureFigure.Create("Tube traveller");
            var follower = rider.Object.Add(
                new SplineFollowerTriggeredObject
                {
                    _Spline = path,
                    _forwardSettings = { _moveTime = RIDE_TIME, _easeType = Ease.Linear },
                    _Delegates = { OnForwardComplete = Launch },
                }
            );
            var passenger = rider.Object.Add(new ZedAveveTubeTraveller { _SplineFollower = follower });
            // The figure gets its looks only when the ride starts, from the creature that the
            // passenger holds by then. Without one it shows Bobbin.
            follower.OnForwardStart.AddCallback(() => rider.Show(passenger.Duvuv ?? Creatures.Bobbin));
            return rider.Object;
        });
        return Place(
                "Tube",
                Locator("tube_lamp"),
                new DaycareTube { _TubeTravellerPrefab = traveller, _TubeMeshes = glass.GetAllInChildren<Renderer>() }
            )
            .Get<DaycareTube>()!;
    }

    void PlaceController(DaycareTube tube)
    {
        var (entered, arrived) = (Channel("Daycare_DuvuvEntered"), Channel("Daycare_AllArrived"));
        Place(
            "Daycare controller",
            new DaycareController
            {
                _ZedAveveRoster = Creatures.Roster,
                _HandSkinRoster = HandSkins.All.Roster,
                _DaycareTube = tube,
                _Listeners = { OnMoveDuvuvsToDaycare = SendIn },
                _Delegates = { OnDuvuvEnterDaycare = entered, OnAllDuvuvsMovedToDaycare = arrived },
            }
        );
        Place(
            "Fanfare",
            new StingerEventTrigger { _stinger = StingerEventTrigger.Stinger.Whimsical_01, _listeners = { startEvent = arrived } }
        );

        var (lamp, dim) = (Locator("tube_lamp").Object.Get<Renderer>()!, Color.Hex("#B9707A"));
        lamp.Color = dim;
        // Six passes of 0.25 seconds, back and forth, make three flashes in 1.5 seconds. The
        // number must stay even, since an odd one would end on the bright colour and leave the
        // lamp lit.
        ChannelRelay
            .On(entered)
            .Call(() => Tween.Value(dim, Color.Hex("#FFF07A"), 0.25f, color => lamp.Color = color).Loops(6, LoopKind.Yoyo).Target(lamp));
    }

    DaycareBulletinBoard PlaceBoard()
    {
        var board = Place("Bulletin board", new DaycareBulletinBoard());
        // GroupBy keeps the order in which levels first appear in the roster, and creatures keep
        // theirs within a level. The second creature of the first level thus hangs on peg_0_1.
        // Reordering the roster moves the tags, and a larger one needs more pegs.
        var levels = Creatures.Roster.AllZedAveves.GroupBy(static duvuv => duvuv.LevelData).ToList();
        foreach (var (row, level) in levels.Index())
        {
            foreach (var (column, duvuv) in level.Index())
                PlaceNametag(duvuv, Locator($"peg_{row}_{column}"));
        }

        // The levels are passed in the order of the board's rows, so the counts line up with them.
        ZedAveveCounter.Place(
            Locator("count_text"),
            Creatures.Roster,
            Palette.Amber,
            size: 0.15f,
            spread: 0.16f,
            [.. levels.Select(static level => level.Key)]
        );
        LocalisedText.Place(Locator("board_text"), "Daycare_Sign_Board", Palette.Ink, size: 0.125f, maxWidth: 0.78f);
        return board.Get<DaycareBulletinBoard>()!;

        void PlaceNametag(ZedAveveData duvuv, Transform peg)
        {
            peg.SetParent(board.Transform);
            var tag = Model.Load(THINGS).Place("nametag", peg);
            tag.Get<Renderer>()!.Color = duvuv.Color;
            // The component sits on the peg and holds the tag as its art, so hiding the tag would
            // leave the component itself active.
            peg.Object.Add(
                new DaycareNametag
                {
                    _DuvuvData = duvuv,
                    _ArtContainer = tag,
                    _Card = tag.Part("nametag_card").Get<Renderer>()!,
                    _TextMesh = LocalisedText.Place(
                        tag.Part("nametag_text").Transform,
                        duvuv._nameToken,
                        Palette.Ink,
                        size: 0.085f,
                        maxWidth: 0.28f
                    ),
                }
            );
        }
    }
}
