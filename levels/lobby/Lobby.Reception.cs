/*
 * Sets up the reception: the receptionist, the computer beside her, the scripted welcome and her
 * remarks on what the player does. PlaceReception creates the event channels first and hands the
 * same ones to the character, the computer and the sequence, which steer each other only by
 * raising and hearing them. The welcome starts at the first arrival at the counter and ends by
 * raising AnnexOpen; a player who has been to the annex skips straight to that. PlaceRemarks comes
 * last, because its remarks must give way to the running sequence.
 */
using static MovementData;

// The receptionist, her computer, and the welcome that the two give a new employee.
internal sealed partial class Lobby
{
    /// <summary>
    /// The monitor starts at minus this angle, facing the receptionist, and turns by plus this
    /// angle to 0, the model's own pose, facing the player.
    /// </summary>
    const float MONITOR_TURN = 112; // degrees between facing the receptionist and facing the player
    const float COMPUTER_SIZE = 0.67f; // of its model's, so that it leaves the receptionist's face in sight from the counter

    /// <summary>
    /// With no emitter radius and no speed of its own, a shred starts right at the spawn point and
    /// is moved by weak gravity against drag, so it sinks slowly.
    /// </summary>
    static Template ConfettiShred => new(nameof(ConfettiShred), static () => new ParticleSystem
            {
                Bursts = [new Burst(0, 1)],
                Emitter = { Radius = 0 },
                Lifetime = 4.2f,
                Speed = 0,
                Gravity = 0.1f,
                Drag = 3,
                Size = 0.05f,
                Sprites = [Sprite.SLIP],
                Palette = [Color.Hex("#E8558A")],
                AngularVelocity = 200,
                Tumbles = true,
            });

    /// <summary>Whoever left before the errand was given, and did it all the same, needs no welcome any more.</summary>
    static bool HasBeenToAnnex => SessionManager.instance?.GetSessionData().GetSaveDataByLevel(Levels.Annex) is not null;

    void PlaceReception()
    {
        // The monitor has two channels, not one with a flag, since several causes raise each: the
        // receptionist and a return to the counter turn it, the end of the message and a longer
        // absence free it.
        var (monitorTurned, monitorFreed) = (Channel("Lobby_MonitorTurned"), Channel("Lobby_MonitorFreed"));
        var (rankingShown, backFromTraining) = (Channel("Lobby_RankingShown"), Channel("Lobby_BackFromTraining"));
        var (arrived, welcomeDue) = (Channel("Lobby_FirstArrival"), Channel("Lobby_WelcomeDue"));
        var isPlaying = Channel<BoolEventData>("Lobby_PlayingGame");

        var welcome = Tree("Welcome").Say("Hired").Gesturing("nod");
        // The line itself raises rankingShown, so the computer is told to show the ranking as she
        // speaks of it, with no step of its own in the sequence.
        var ranking = Tree("Ranking").Say("Order", raises: rankingShown).Gesturing("explain");
        var directions = Tree("Directions").Remark("Floors").Gesturing("nod");
        var receptionist = PlaceReceptionist(isPlaying, welcome, ranking, directions);
        (receptionist._Delegates.OnTurnMonitor, receptionist._Delegates.OnPlayerReturnFromTraining) = (monitorTurned, backFromTraining);

        var computer = Model.Load(THINGS_MODEL).Place("computer", Locator("computer_place"));
        computer.Transform.LocalScale = new Vector3(COMPUTER_SIZE);
        var message = new CEOMessage(Root, computer.Part("message_screen").Get<Renderer>()!, Locator("message_bubble"));
        message.Build();
        PlaceComputer(computer, message.Tree, isPlaying, rankingShown, monitorTurned, monitorFreed);

        var isAtCounter = When("Lobby_AtCounter", PlayerAt(LobbyPlaces.Counter)).Raises(LobbyChannels.AtCounter);
        // Needs both the player at the counter and the restored level, so that the saved state is
        // in place before HasBeenToAnnex is asked below.
        When("Lobby_FirstArrival", PlayerAt(LobbyPlaces.Counter), Heard(LevelRestorer.Restored)).Once().Raises(arrived);
        // The turn step ends only once monitorTurned has been raised, which the receptionist does
        // through OnTurnMonitor; without that assignment above, the sequence would wait there for
        // another raiser. The message is then spoken by the computer, and its end frees the
        // monitor while she goes on with the directions.
        var sequence = Sequence(
                "Welcome",
                WaitSeconds(1),
                Together(SaveNow(), WaitSeconds(1.6f)),
                Say(receptionist, welcome),
                Together(Animate(receptionist, ReceptionistGraph.TURN), WaitFor(monitorTurned)),
                WaitSeconds(0.7f),
                Say(receptionist, ranking),
                Together(
                    LookAt(receptionist, computer.Part("message_screen").Transform),
                    PlaySound("Reception_Message", computer.Transform).Lasting(0.8f)
                ),
                Say(CEOMessage.Row, message.Tree),
                LookAtPlayer(receptionist),
                Say(receptionist, directions),
                Raise(HubChannels.AnnexOpen)
            )
            .StartedBy(welcomeDue)
            .Saved("Lobby_Welcome");
        // This relay and the next have opposite filters, so an arrival either starts the welcome
        // or opens the annex at once. Without a SessionManager the player counts as new and is
        // welcomed.
        ChannelRelay.On(arrived).Where(static _ => !HasBeenToAnnex).Raise(welcomeDue);
        ChannelRelay.On(arrived).Where(static _ => HasBeenToAnnex).Raise(HubChannels.AnnexOpen);
        // Whoever walks off may begin the errand all the same, and hears the rest on the return.
        ChannelRelay.On(LobbyChannels.AtCounter).Is(false).Where(_ => sequence.IsPlaying).Raise(HubChannels.AnnexOpen);
        // An absence of more than 2 seconds turns the monitor back to the receptionist, so a
        // return in mid-welcome must turn it to the player again. The While condition holds this
        // off until the monitor has been turned once; otherwise a return during the first talk
        // would turn it too early and satisfy the step that waits for monitorTurned.
        ChannelRelay
            .On(LobbyChannels.AtCounter)
            .Is(true)
            .Where(_ => sequence.IsPlaying)
            .While(Happened(monitorTurned))
            .Raise(monitorTurned);
        ChannelRelay.On(message.Tree._Delegates.OnTreeComplete!).Raise(monitorFreed);
        // It may still be turning to the player.
        ChannelRelay.On(LobbyChannels.AtCounter).Is(false).After(2).Unless(isAtCounter).Raise(monitorFreed);

        // Saves are requested when the annex opens and when the player leaves the counter. Leaving
        // may happen in the middle of the message, so saving is switched off from the start of its
        // tree to its end.
        Place(
            "Saving",
            new BasicEventSaveRequester { _Events = [HubChannels.AnnexOpen] },
            new BoolEventSaveRequester
            {
                _Events = [LobbyChannels.AtCounter],
                _boolValueToRequestSave = BoolEventSaveRequester.BoolType.False,
            },
            new BasicEventSavingToggler
            {
                _SavingDisabledEvents = [message.Tree._Delegates.OnTreeStarted!],
                _SavingEnabledEvents = [message.Tree._Delegates.OnTreeComplete!],
            }
        );

        // The receptionist raises backFromTraining, and the shreds come 2 seconds later, from 2.15
        // metres above the starting place and a little ahead of it.
        var confetti = new PoolSpawnTriggeredObject { _template = ConfettiShred };
        Place("Confetti", confetti).Transform.LocalPosition = Locator("player_start").LocalPosition + new Vector3(0.12f, 2.15f, 0.8f);
        ChannelRelay.On(backFromTraining).After(2).Call(() => confetti.PlayForward());

        receptionist.Object.Add(new TeleportLandmark(LobbyPlaces.Counter));
        // The welcome goes before any remark, unless the player has walked off from it.
        PlaceRemarks(receptionist, mayRemark: () => !sequence.IsPlaying || !isAtCounter.AllConditionsMet);

        // Ties a talk to the player's presence at the counter. A talk step added to the sequence
        // with plain Talk would lack that tie.
        CharacterTalkScriptedAction Say(CharacterData who, TextTreeData tree) => Talk(who, tree).HeardOutBy(isAtCounter);
    }

    static TextTreeData Tree(string name) => new() { Name = $"Receptionist_{name}" };

    /// <summary>
    /// The welcome trees are only added to what she can speak, as the sequence decides when they
    /// are due. The five trees built here go to the character as well, which picks their moment
    /// itself.
    /// </summary>
    ReceptionistCharacter PlaceReceptionist(BoolEventData isPlaying, params TextTreeData[] welcomeTrees)
    {
        var key = Tree("Key").Say("Sees").Gesturing("startled", Cast.Receptionist).Say("Lift").Gesturing("point");
        var cube = Tree("Cube").Say("Sees").Gesturing("point").Say("Desk").Gesturing("shrug");
        var dozewell = Tree("Dozewell").Say("Doormat").Gesturing("nod").Say("Errand").Gesturing("point").Say("Overtime");
        var memo = Tree("Memo").Say("Friday").Gesturing("shake").Say("Stapler").Gesturing("nod").Say("Overtime");
        // The line about the fern raises FernPassed itself, whereas the key and cube talks report
        // through their tree's completion, below.
        var allFound = Tree("AllFound").Say("Quiet").Say("Fern", raises: LobbyChannels.FernPassed).Gesturing("clap");
        (key._Delegates.OnTreeComplete, cube._Delegates.OnTreeComplete) = (LobbyChannels.KeyTalkEnded, LobbyChannels.CubeTalkEnded);

        var values = new ValueTracker();
        SaveObject.Persist(Place("Receptionist's notes", values), "Lobby_ReceptionistValues", new SavableValueTracker());
        var events = new ReceptionistAnimEvents { _Delegates = { OnPlayingGameUpdated = isPlaying } };
        var receptionist = CharacterBuilder.Place(
            ReceptionistGraph.Row,
            Locator("receptionist_place"),
            new ReceptionistCharacter
            {
                _TrainingLevelData = Levels.Training,
                _CEOOfficeEndingLevel = Levels.OfficeEnding,
                _ValueTracker = values,
                _MacGuffinRoster = Trophies.Roster,
                _MacGuffinTextTrees = [new(key, MacGuffinData.MacGuffinType.Key), new(cube, MacGuffinData.MacGuffinType.PuzzleCube)],
                _DozewellMainLevelUnlockTextTreeData = dozewell,
                _AfterBossFightTextTree = memo,
                _AllZedAvevesFoundTextTree = allFound,
                _Listeners = { OnPlayerInReceptionUpdated = LobbyChannels.AtCounter },
            },
            new ReceptionistAnim { _boredIdleCount = ReceptionistGraph.BORED_IDLES.Length },
            events
        );

        // The pad hangs on her body, which exists only after Place, so the animation events get
        // their reference to it here and not in their initializer. It stays hidden at first.
        var pad = events._GameController = Model.Load(THINGS_MODEL).Place("game_pad", receptionist.Object.Part("body").Transform);
        pad.Transform.SetLocalPose(new Vector3(0, 0.84f, 0.43f), Rotations.Euler(-30, 0, 0));
        pad.ActiveSelf = false;
        return receptionist.Speaks(ReceptionistSpeaker, [.. welcomeTrees, key, cube, dozewell, memo, allFound]);
    }

    /// <summary>
    /// Each use makes a new Speaker at the same place, so the welcome and every kind of remark
    /// share a position and a scale but not an instance.
    /// </summary>
    Speaker ReceptionistSpeaker => new(Locator("bubble_place")) { Scale = 0.9f };

    /// <summary>
    /// The computer knows the receptionist only through these channels: isPlaying drives the game
    /// screen and its glow, rankingShown the leaderboard, and the other two the turning of the
    /// monitor.
    /// </summary>
    static void PlaceComputer(
        SceneObject computer,
        TextTreeData message,
        BoolEventData isPlaying,
        BasicEventData rankingShown,
        BasicEventData monitorTurned,
        BasicEventData monitorFreed
    )
    {
        var monitor = computer.Part("monitor");
        monitor.Transform.LocalRotation = Rotations.Euler(0, -MONITOR_TURN, 0);
        monitor.Add(new Body { IsKinematic = true });
        monitor.Add(
            new RotatorTriggeredObject
            {
                _Movement = Along(MovementAxis.Y, MONITOR_TURN),
                _ForwardMoveSettings =
                {
                    _moveTime = 0.8f,
                    _easeType = Ease.OutBack,
                    _triggerSound = "Reception_Monitor_Turn",
                },
                _ReverseMoveSettings =
                {
                    _moveTime = 0.9f,
                    _delay = 0.6f,
                    _triggerSound = "Reception_Monitor_Turn",
                },
                _Listeners = { PlayForward = monitorTurned, PlayReverse = monitorFreed },
            }
        );
        computer.Add(
            new ReceptionComputer
            {
                _GameScreenRenderer = Screen("game_screen"),
                _MessageScreenRenderer = Screen("message_screen"),
                _LeaderboardScreenRenderer = Screen("leaderboard_screen"),
                _BGScreenRenderer = Screen("background_screen"),
                _CEOMessageTextTree = message,
                _Listeners = { OnReceptionistPlayingGameUpdated = isPlaying, OnShowReceptionLeaderboard = rankingShown },
            }
        );
        // Lifts the ranking just off the plane of the screen; two surfaces in one plane would
        // flicker through each other.
        StaffRanking.Place(Screen("leaderboard_screen").Transform, scale: 0.5f).Transform.LocalPosition = new Vector3(0, 0, -0.002f);

        var glow = new Light
        {
            Color = Color.Hex("#8FD8FF"),
            Intensity = 0.7f,
            Range = 0.7f,
            Enabled = false,
        };
        Place("Glow of the game", Screen("game_screen").Transform, glow).Transform.LocalPosition = new Vector3(0, 0.15f, -0.3f);
        // The channel's value is passed straight on, so the light, which starts disabled, is on
        // just while she plays.
        ChannelRelay.On(isPlaying).Call(on => glow.Enabled = on);

        Renderer Screen(string name) => computer.Part(name).Get<Renderer>()!;
    }

    /// <summary>
    /// What goes on in the room is remarked on only once the player has stood at the counter for a second, since a talk that is due then
    /// would have to wait. Whoever turns to the receptionist herself is answered from anywhere.
    /// </summary>
    void PlaceRemarks(ReceptionistCharacter receptionist, Func<bool> mayRemark)
    {
        // Arriving raises came and starts the timer; leaving raises left and cancels it. Someone
        // who leaves after 0.6 seconds never raises settled, and on the next visit the full second
        // counts from the start again.
        var (came, left, settled) = (Channel("Lobby_CameToCounter"), Channel("Lobby_LeftCounter"), Channel("Lobby_StoodAtCounter"));
        When("Lobby_CameToCounter", PlayerAt(LobbyPlaces.Counter)).Raises(came, left);
        Place(
            "Time at the counter",
            new ToggleTimer
            {
                _waitTime = 1,
                _listeners = { timerStartEvent = came, timerCancelEvent = left },
                _timerCompleteDelegate = settled,
            }
        );
        // Turns true at settled, not at came, and false at left.
        var isListening = When("Lobby_MayRemark", Heard(settled, until: left));

        // Whoever comes back to a saved game may ring to hear the errand again.
        var errands = new Dictionary<TextTreeData, GoalData>
        {
            [Reply("WinKey", "point")] = HubGoals.WinKey,
            [Reply("HandInKey", "point")] = HubGoals.HandInKey,
            [Reply("WinCube", "point")] = HubGoals.WinCube,
            [Reply("HandInCube", "point")] = HubGoals.HandInCube,
        };
        // The five general answers are always apt, and an errand only while it is the next goal.
        // With WinCube next, 6 of the 9 trees are apt; with a goal outside the dictionary, just
        // the 5 general ones.
        Add(
            ChannelRelay.On(LobbyChannels.BellRung).While(isListening),
            "Answer",
            [.. errands.Keys, .. Replies("Answer", count: 5, "startled")]
        )._IsApt = tree => !errands.TryGetValue(tree, out var errand) || GoalManager.GetNextGoal() == errand;
        Add(ChannelRelay.On(LobbyChannels.Incident).While(isListening), "Sigh", Replies("Sigh", count: 3, "shake"));
        // Has no isListening condition, unlike the bell, the incident and the clap, because a hit
        // concerns her directly. The same goes for the two reactions at her face.
        Add(ChannelRelay.On(receptionist.Object.Get<BodyCollision>()!.OnHit), "Complaint", Replies("Complaint", count: 3, "point"));
        Add(ChannelRelay.On(PlayerHandSelfActions.OnClap).While(isListening), "Thanks", Replies("Thanks", count: 2, "wave"));
        var face = receptionist.PlaceInHead("Face");
        // From the lounge too.
        const float FACE = 0.14f,
            RANGE = 4; // metres
        // The watcher reports what the hand holds: null is an empty hand and counts as a pat,
        // anything else as a gift. The two filters exclude each other, so one reach cannot set off
        // both.
        Add(ReachWatcher.Place("Lobby_HandAtFace", face, FACE, RANGE).Is(null), "Pat", Replies("Pat", count: 2, "shake"));
        Add(
            ReachWatcher.Place("Lobby_GiftAtFace", face, FACE, RANGE).Where(static gift => gift is not null),
            "Gift",
            Replies("Gift", count: 2, "nod")
        );

        static TextTreeData Reply(string name, string gesture) => Tree(name).Remark("Line").Gesturing(gesture, Cast.Receptionist);

        // Numbers start at 1: Sigh with a count of 3 gives Receptionist_Sigh1 to
        // Receptionist_Sigh3, each with a single line.
        static TextTreeData[] Replies(string name, int count, string gesture) =>
            [.. Enumerable.Range(1, count).Select(number => Reply($"{name}{number}", gesture))];

        // Joins a cause to a set of trees through a channel of its own. The remark is returned so
        // that a caller can still narrow its choice, as the bell does with _IsApt.
        Remark Add<T>(ChannelRelay<T> cause, string name, TextTreeData[] trees)
        {
            var due = Channel($"Lobby_{name}Due");
            // mayRemark is asked at the moment of the cause. A cause that comes during the welcome
            // is dropped, not kept for later.
            cause.Where(_ => mayRemark()).Raise(due);
            var remark = new Remark
            {
                _Character = receptionist.Speaks(ReceptionistSpeaker, trees),
                _Trees = trees,
                _Listeners = { OnRemark = due },
            };
            return Place(name).Add(remark);
        }
    }
}
