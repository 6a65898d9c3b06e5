/// <summary>
/// The class, in which the trainer teaches one control at a time. It is never saved; only that it was finished is noted, in the ride's
/// record, since continuing a game wipes an unfinished training's.
/// </summary>
/// <param name="things">The playthings, by name.</param>
/// <param name="help">The lever that calls the operator.</param>
internal sealed partial class Lesson(
    Classroom classroom,
    SceneObject room,
    ProjectorDesk desk,
    Dictionary<string, Item> things,
    AnchoredLever help
) : SceneBuilder
{
    const float OPENING_PAUSE = 1.5f; // seconds, for the picture to fade in

    TrainerCharacter _trainer = null!;
    Speaker _speaker = null!;
    TrainerComebacks _comebacks = null!;

    static BasicEventData ClassBegun => Channel("Class_Begun");

    static CharacterRow Row =>
        Cast.Trainer with
        {
            Name = "Class_Trainer",
            Events = [.. Cast.Trainer.Events, ("clap", new ClipEvent(1, nameof(TrainerAnimEvents.ClapTwice_AE)))],
            Extend = AddLightsClap,
        };

    public override void Build()
    {
        PlaceTrainer();
        Sequence("Class", [.. Talking(), .. Handling(), .. SettingUp(), .. SlideShow(), .. Closing()]).StartedBy(ClassBegun);
        ChannelRelay.On(ClassBegun).Call(static () => TrainingGoals.ReopenFrom(TrainingGoals.Handling));
        PlaceOpening();
    }

    void PlaceTrainer()
    {
        const TextBoxLine.AnchorPosition TAIL = TextBoxLine.AnchorPosition.BottomCenter;
        _trainer = CharacterBuilder.Place(
            Row,
            Part("trainer_place"),
            new TrainerCharacter
            {
                _ProjectorID = ProjectorDesk.ProjectorID,
                _Delegates = { OnClapTwice = ClassChannels.TrainerClapped },
                _Listeners = { OnOverrideNextLine = SlideShown },
            },
            new TrainerAnim(),
            new TrainerAnimEvents()
        );
        _comebacks = new TrainerComebacks(_trainer);

        // Clear of the screen, the bin and the operator's bubble. The first is the default.
        TextBoxTeleportController.TextBoxLocation[] spots =
        [
            new(TrainingPlaces.Entrance, Spot(new(0.5f, 1.85f, -0.3f)), TAIL),
            new(TrainingPlaces.Bench, Spot(new(0.9f, 1.65f, 0.7f)), TAIL),
            new(TrainingPlaces.Phone, Spot(new(0.62f, 1.88f, 0.45f)), TAIL),
            new(TrainingPlaces.Desk, Spot(new(-1.45f, 1.92f, 0.75f)), TAIL),
            new(TrainingPlaces.Shelves, Spot(new(0.05f, 1.85f, 1.69f)), TAIL),
        ];
        _speaker = new Speaker(spots[0].positioningTransform)
        {
            Scale = 1.15f,
            Tail = TAIL,
            Elsewhere = spots[1..],
        };
    }

    /// <summary>At the entrance the class begins, or the trainer asks a player who has been through it whether to repeat it.</summary>
    void PlaceOpening()
    {
        var (arrived, cameBack, answered) = (
            Channel("Class_Arrived"),
            Channel("Class_CameBack"),
            Channel<BoolEventData>("Class_WantsRepeat")
        );
        var (asked, skipped, sentToTill) = (Channel("Class_Asked"), Channel("Class_Skipped"), Channel("Class_SentToTill"));
        Place(
            "First time or again",
            new LevelEntryHandScannerContainer
            {
                _levelData = Levels.Ride,
                _levelDataForStandardUnlock = Levels.Ride,
                _normalScanners = [When("Class_IsNew", PlayerAt(TrainingPlaces.Entrance)).Once().Raises(arrived).Object],
                _bonusScanners = [When("Class_IsBack", PlayerAt(TrainingPlaces.Entrance)).Once().Raises(cameBack).Object],
            }
        );
        ChannelRelay.On(arrived).After(OPENING_PAUSE).Raise(ClassBegun);

        var wantsRepeat = When("Class_WantsRepeat", IsTrue(answered));
        var again = Tree("Again")
            .Ask("FromTheTop", yes: TextTreeData.END_TOKEN, answered: answered)
            .Gesturing("shrug")
            .Remark("Lunch")
            .Gesturing("nod");
        var inSnackBar = When("Class_InSnackBar", Heard(TrainingChannels.SnackBarEntered, until: TrainingChannels.ClassroomEntered));
        Sequence("Again", WaitSeconds(OPENING_PAUSE), WaitFor(inSnackBar, met: false), Say(again), Raise(asked)).StartedBy(cameBack);
        // Walking out is a no. Left open, the question would take the thumbs that are meant for customers.
        ChannelRelay.On(TrainingChannels.SnackBarEntered).Call(() => _trainer.CancelTextTree(again));
        ChannelRelay.On(asked).While(wantsRepeat).Raise(ClassBegun);
        ChannelRelay.On(asked).Unless(wantsRepeat).Raise(skipped);
        ChannelRelay.On(skipped).Unless(inSnackBar).Raise(sentToTill);
        Sequence("Class_Skip", Raise(TrainingChannels.ClassOver), MovePlayerTo(TrainingPlaces.Till)).StartedBy(sentToTill);
        Sequence("Class_TrainerLeaves", WaitFor(inSnackBar), Hide(_trainer)).StartedBy(skipped);

        // Whoever begins the level in the snack bar has the class behind them.
        When("Class_IsBehind", Heard(TrainingChannels.SnackBarEntered), Not(Heard(ClassBegun))).Once().Raises(TrainingChannels.ClassOver);
        Place("Class over", new GoalCompleter { _goalData = TrainingGoals.Question, _completionEvent = TrainingChannels.ClassOver });
    }

    static TextTreeData Tree(string name) => new() { Name = $"Class_{name}" };

    /// <summary>Raises a channel that completes the goal.</summary>
    static BasicEventScriptedAction Complete(GoalData goal)
    {
        var reached = Channel($"{goal.Name}_Reached");
        Place(goal.Name, new GoalCompleter { _goalData = goal, _completionEvent = reached });
        return Raise(reached);
    }

    /// <summary>Hints that end before their task does.</summary>
    static Tutorial PlaceHint(string name, ConditionChecker until, params Component[] hints)
    {
        var holder = Place(name, hints);
        var step = holder.Add(new TutorialStep { _DeactivateCondition = until });
        return holder.Add(new Tutorial { _TutorialSteps = [step] });
    }

    /// <summary>Shows a key or button beside a tree's bubble, until its task is done or the bubble closes.</summary>
    TutorialGraphicController ShowControl(TextTreeData tree, TextBoxManager.HVLAction action)
    {
        var controller = ControllerOf(tree);
        var graphic = new TutorialGraphicController
        {
            action = action,
            _startWithTextBox = true,
            _listeners = { HideGraphicEvent = tree.PendingTask?.Finished },
        };
        return controller.Object.Add(graphic);
    }

    /// <summary>The controller that plays one of the trainer's trees. The first call gives the trainer that tree.</summary>
    TextTreeController ControllerOf(TextTreeData tree)
    {
        if (!_trainer._TextTrees.Contains(tree))
            _trainer.Speaks(_speaker, tree);

        return _speaker.At.Object.Part(tree.Name).Get<TextTreeController>()!;
    }

    CharacterTalkScriptedAction Say(TextTreeData tree) => Talk(_trainer, ControllerOf(tree).TextTree).InTurn();

    /// <summary>
    /// A task, during which the trainer looks at the thing that it names, or else at the player, and minds what is done to him and to NEXT.
    /// </summary>
    ScriptStep Teach(TextTreeData tree, Transform? subject, ConditionChecker done, params TutorialAttributeBase[] hints)
    {
        _comebacks.AddTo(tree);
        tree.TwinTerm("Class_Next_InVain", ClassChannels.NextPulledInVain).Gesturing("shrug");
        return Instruct(_trainer, ControllerOf(tree).TextTree, done, hints)
            .With(subject is null ? LookAtPlayer(_trainer) : LookAt(_trainer, subject));
    }

    Transform Spot(Vector3 position)
    {
        var spot = Place("Spot", classroom.Root).Transform;
        spot.LocalPosition = position;
        return spot;
    }

    Transform Part(string name) => room.Part(name).Transform;
}
