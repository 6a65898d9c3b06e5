/*
 * Builds the copying game around the mummy and joins its pieces by named channels. PlaceDance is
 * the entry: it makes the beat tracker and pose detector, hands the detector to the mummy, then
 * gives mummy, detector, cameras and beats to the DanceManager. Floor, lights and lettering are
 * placed afterwards and follow the channels that the manager is given. The order of _song is
 * shared by all of this: poses, animator indexes and move definitions count along it, so a move is
 * added or shifted there and not where it is used.
 */
using static DanceData;

// The mummy and his dance, which follows the music.
internal sealed partial class EgyptWing
{
    const float RESET_DELAY = 1.6f; // seconds
    const int TILES = 6; // in each row

    static readonly string[] _tileColors = ["#FF4FA0", "#3BC9F0", "#FFB23E", "#8A6BFF", "#5FF0A0"];

    /// <summary>Of the cameras' spotlights: on the left, on the right, and behind the player's right shoulder.</summary>
    static readonly string[] _beamColors = ["#FF5FAE", "#3FD8E6", "#3FD8E6"];

    /// <summary>The moves that are made of the five hand signs, in the order of the song.</summary>
    static readonly (DanceMove Move, Gesture Sign, string Clip)[] _song =
    [
        (DanceMove.Hitchhiker, Gesture.ThumbsUp, "thumb_up"),
        (DanceMove.FeverPoint, Gesture.RaiseHand, "hand_up"),
        (DanceMove.Egyptian, Gesture.HandsOut, "hands_out"),
        (DanceMove.HitchhikerReverse, Gesture.ThumbsDown, "thumb_down"),
        (DanceMove.Eyes, Gesture.HandToFace, "hand_to_face"),
    ];

    /// <summary>Moves that no song asks for. The mummy's animator has a state for each.</summary>
    static readonly (DanceMove Move, string Clip)[] _otherMoves =
    [
        (DanceMove.EgyptianReverse, "egyptian_reverse"),
        (DanceMove.DoublePointUp, "double_point_up"),
        (DanceMove.DoubleWagUp, "double_wag_up"),
        (DanceMove.FlexPoint, "flex_point"),
        (DanceMove.FlexPointReverse, "flex_point_reverse"),
        (DanceMove.BellyRub, "belly_rub"),
        (DanceMove.Ballet, "ballet"),
    ];

    /// <summary>
    /// Handed to the beat tracker to raise. The DanceManager, the floor and the boom box's speakers
    /// take it from here, so they share one pulse.
    /// </summary>
    static IntEventData DanceBeat => Channel<IntEventData>("Egypt_Beat");

    /// <summary>
    /// The trophy raises it when it is collected, and the floor takes that as the success of the
    /// dance.
    /// </summary>
    static BasicEventData KeyTaken => Channel("Egypt_KeyTaken");

    static ItemData Key => ItemKind("trophy_key");

    /// <summary>
    /// There is one move set, with a single move, for each step of _song, so the song asks for five
    /// moves. A step added to _song makes the dance longer as well.
    /// </summary>
    static DanceData Song => Asset("MummyDance", static name => new DanceData
        {
            Name = name,
            _callTrack = DanceMusic,
            _danceMoves = [.. _song.Select(static step => new DanceMoveSet(step.Move))],
        });

    /// <summary>
    /// The order matters: the detector has to exist before the mummy, whose animator states keep a
    /// reference to it, and the mummy before the key on his hat and the manager that takes his
    /// animator.
    /// </summary>
    void PlaceDance()
    {
        var (lights, introStarted) = (Channel<BoolEventData>("Egypt_Lights"), Channel("Egypt_DanceIntro"));
        var beats = PlaceComponent("Egypt beats", new BPMTracker { _onBeatEvent = DanceBeat });
        // Pose i belongs to step i of _song, and DanceMovePoseSMB picks it by that same number.
        // With 2, the player has to match HandsOut while the mummy plays hands_out.
        var poses = Array.ConvertAll(_song, step => SignPoses.Of(step.Sign, Locator("dancer_place")));
        var detector = PlaceComponent(
            "Egypt poses",
            new BodyPoseDetector
            {
                _Poses = poses,
                _angleMarginOfError = SignPoses.MARGIN,
                _posesDrivenByAnimation = true,
            }
        );
        var mummy = PlaceMummy(detector);
        PlaceKey(mummy);

        // Colours and cameras are paired by position, and the locators count from 1: the first
        // colour goes to camera_1, the third to camera_3. A fourth colour would need a camera_4 in
        // the level.
        var cameras = _beamColors
            .Select((color, i) => SecurityCameras.Place(Locator($"camera_{i + 1}"), MuseumPlaces.Dance, Color.Hex(color)))
            .ToArray();
        // A move definition's index is its place in MoveClips, the number that the animator
        // compares with danceMoveIndex: Eyes has 4, EgyptianReverse 5, Ballet 11. The cast of
        // _Anim holds because PlaceMummy builds him with a MummyAnim.
        var dance = PlaceComponent(
            "Mummy dance",
            new DanceManager
            {
                _songs = [Song],
                _MoveDefs = [.. MoveClips().Select(static (entry, index) => new DanceManager.DanceMoveDef(entry.Move, index))],
                _BodyPoseDetector = detector,
                _securityCameras = cameras,
                _bpmTracker = beats,
                _KeyMacGuffinID = Asset<Vorlix.VXInstanceIDData>(Key.Name),
                _introStinger = Stinger("Stinger_DanceIntro"),
                _outroStinger = Stinger("Stinger_DanceOutro"),
                _anim = (MummyAnim)mummy._Anim,
                _listeners =
                {
                    OnStartDance = DanceMusicOn,
                    OnStopDance = DanceMusicOff,
                    OnMummySleep = MummyAsleep,
                    OnBeat = DanceBeat,
                },
                _delegates =
                {
                    OnMummyDanceStart = DanceStarted,
                    OnDanceMusicIntroStart = introStarted,
                    OnDanceGameCanceled = DanceCanceled,
                    OnDanceGameReset = DanceReset,
                    OnRoomLightsTurnedOff = lights,
                },
            }
        );
        // Late enough that the intro of a cancelled dance is over, even if the mummy never left his bed.
        ChannelRelay.On(mummy._Delegates.OnReturnedToSleep!).After(RESET_DELAY).Raise(MummyAsleep);
        // Puts the room back to its state before the dance. The glass door, the lettering and the
        // boom box listen to DanceReset themselves and so aren't called here.
        ChannelRelay
            .On(DanceReset)
            .Raise(ReleasePower)
            .Raise(lights, true)
            .Call(() => dance.SetSpotlightPosition(DanceManager.SpotlightPosition.Off));

        PlaceFloor();
        PlaceLights(lights);
        PlaceCard(introStarted);
        dance.Object.Add(
            new DancePrompt
            {
                _dance = dance,
                _prompt = dance.Object.Add(new KeyPrompt(new KeyHint("Desk_CopyTheSign", HintIcon.Signs)) { Enabled = false }),
            }
        );
    }

    /// <summary>
    /// The song's moves come first, so that 0 to 4 are also valid indexes of the detector's poses;
    /// the others follow at 5 to 11. One of those put in front would set the poses off against the
    /// clips.
    /// </summary>
    static IEnumerable<(DanceMove Move, string Clip)> MoveClips() =>
        [.. _song.Select(static step => (step.Move, step.Clip)), .. _otherMoves];

    StingerEventTrigger Stinger(string sound) =>
        PlaceComponent(
            sound,
            new StingerEventTrigger
            {
                _stingerOverride = sound,
                _muteAfterLoad = 0,
                _musicVolPercentage = 1,
            }
        );

    /// <summary>
    /// Sorts the 36 tiles into 16 even, 16 odd and 4 for the player. Each cell needs a locator
    /// named by row and column, counted from 0, and a model with a MeshRenderer.
    /// </summary>
    void PlaceFloor()
    {
        var tiles = new List<Renderer>[] { [], [], [] }; // even, odd, and those under the player
        for (var row = 0; row < TILES; row++)
        {
            for (var column = 0; column < TILES; column++)
            {
                // The pattern reads as column is (2 or 3), so the test on the row holds for both
                // columns. It picks four tiles: rows 0 and 1 of columns 2 and 3.
                var isPlayers = row < 2 && column is 2 or 3;
                // The player's tiles are taken out of the checkerboard, and the rest go by parity:
                // row 2, column 3 gives 5 % 2 = 1, the odd list.
                tiles[isPlayers ? 2 : (row + column) % 2].Add(Thing("tile", Locator($"tile_{row}_{column}")).Get<MeshRenderer>()!);
            }
        }

        Place(
            "Dance floor",
            new DanceFloor
            {
                _evenRenderers = [.. tiles[0]],
                _oddRenderers = [.. tiles[1]],
                _playerTileRenderers = [.. tiles[2]],
                _colors = [.. _tileColors.Select(static color => Color.Hex(color))],
                _Listeners =
                {
                    OnDanceStart = DanceStarted,
                    OnDanceFail = DanceCanceled,
                    OnDanceSuccess = KeyTaken,
                    OnBeat = DanceBeat,
                },
            }
        );
    }

    /// <summary>During the dance the room is dark but for the spotlights and the floor.</summary>
    void PlaceLights(BoolEventData isLit)
    {
        var lit = new LightingConfig()
            .WithAmbient("#C8B4D8", "#8A7098", "#54365C", 0.46f)
            .WithKey("#FFD8A8", 0.3f, bounce: 0.2f)
            .WithLinearFog("#9A6B80", 8, 40);
        var onMummy = Lamp("lamp_1", "#FFE2B0", 6, 4.4f);
        (onMummy.Angle, onMummy.InnerAngle) = (52, 26);
        // Aims from the lamp at a point one unit above the mummy's locator. This is worked out
        // once, so the lamp doesn't follow when the slider moves that locator.
        var toMummy = Locator("mummy_place").Position + Vector3.UnitY - onMummy.Transform.Position;
        onMummy.Transform.Rotation = Rotations.Look(toMummy, Vector3.UnitY);
        var onArtifact = Lamp("artifact_lamp", "#FFE2B0", 8, 3.2f);
        (onArtifact.Angle, onArtifact.InnerAngle) = (50, 20);
        onArtifact.Transform.Rotation = Rotations.Look(Locator("artifact_place").Position - onArtifact.Transform.Position, Vector3.UnitY);
        Museum.LightPoints([MuseumPlaces.Dance], [onMummy, onArtifact, Lamp("lamp_2", "#FFD08A", 1.4f, 3.6f)], lit);
        var dark = new LightingConfig()
            .WithAmbient("#6C5CD0", "#5440A8", "#6E2C88", 0.55f)
            .WithKey("#FFE2B0", 0.1f, bounce: 0.2f)
            .WithLinearFog("#1A1440", 6, 30);
        // The light switch below refers to the dark config through this asset, so it has to be set
        // before the switch is placed.
        dark._Data = Asset<LightingConfigData>("Museum_DanceLights");
        // These two belong to the dark config alone: they become its main lights and aren't passed
        // to LightPoints with the lit ones.
        Light[] show = [Lamp("show_lamp_1", "#FFF2E0", 2.8f, 3.2f), Lamp("show_lamp_2", "#FF6FB0", 1.8f, 2.8f)];
        dark._MainLights = [.. show.Select(static lamp => new LightDef(lamp))];
        // Out until the first dance.
        foreach (var lamp in show)
            lamp.Enabled = false;

        Place("Dance lights", new LightingProfile { _LightingConfig = dark });
        // One bool channel chooses between the two configs: true plays forward to the lit one,
        // false back to the dark one. The relay on DanceReset in PlaceDance sends true.
        Place(
            "Light switch",
            new LightingTriggeredObject
            {
                _ForwardConfigData = Asset<LightingConfigData>(MuseumPlaces.Dance.Name),
                _ReverseConfigData = dark._Data,
                _onlyPoint = MuseumPlaces.Dance,
                _initialStateOverrides = [],
                _Listeners = { PlayForwardOrReverse = isLit },
            }
        );
    }

    /// <summary>
    /// Adds the light to the locator's own object and returns it, so that the caller can still set
    /// its angles, its aim or whether it is on.
    /// </summary>
    Light Lamp(string locator, string color, float intensity, float range)
    {
        var light = new Light
        {
            Color = Color.Hex(color),
            Intensity = intensity,
            Range = range,
        };
        return Locator(locator).Object.Add(light);
    }

    /// <summary>
    /// Two copies of one text lie at the same locator in different colours. Showing one while
    /// hiding the other makes the text seem to change colour when the intro starts.
    /// </summary>
    void PlaceCard(BasicEventData lit)
    {
        var card = new ToggleTriggeredObject
        {
            _ObjectsToToggle = [new(Letter("#C2B2DE"), _forwardIsOn: false), new(Letter("#FFC247"))],
            _Listeners = { PlayForward = lit, PlayReverse = DanceReset },
        };
        Locator("copy_text").Object.Add(card);
        // No channel has been raised yet, so the resting state is set by hand: the pale letters
        // on, the other ones off.
        card.ToggleAllObjects(forward: false);

        SceneObject Letter(string color) =>
            LocalisedText.Place(Locator("copy_text"), "Museum_Copy", Color.Hex(color), size: 0.13f, maxWidth: 1.65f).Object;
    }
}

/// <summary>Names the keys of the hand signs for as long as the player is to copy the mummy.</summary>
internal sealed class DancePrompt : Component
{
    internal required DanceManager _dance;
    internal required KeyPrompt _prompt;

    /// <summary>
    /// The state is read on each tick rather than heard from a channel, so the prompt goes out
    /// however Playing ends.
    /// </summary>
    protected override void OnTick() => _prompt.Enabled = _dance.ActiveState == DanceManager.DanceState.Playing;
}
