/// <summary>The class, played with mouse and keys by a good pupil and by difficult ones.</summary>
public sealed class ClassTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each fact and each row of a theory, so every
    /// test starts in a walkthrough of its own.
    /// </summary>
    readonly Walkthrough _walk = Walkthrough.StartIn<Training>();

    /// <summary>
    /// The property has the name of its type, so the same word reaches instance members such as
    /// Find and static ones such as FindObject. Static lambdas below can use only the latter.
    /// </summary>
    Visit Visit => _walk.Visit;

    DeskPlayer Player => _walk.Player;

    public void Dispose() => _walk.Dispose();

    [Fact]
    public void A_pupil_who_does_as_told_passes_the_class()
    {
        // The slot is initialised before the record is added, because AddRideRecord writes into
        // the session data of that moment. The record starts with false, so the true that is
        // looked for on the disk at the end can't come from this setup.
        SessionManager.instance!.InitializeFromSlot(0);
        AddRideRecord(hasSatClass: false);
        _walk.LearnThumbs();
        _walk.LearnToTeleport();
        _walk.LearnToGrab();
        _walk.SetUpProjector();
        _walk.WatchSlides();
        _walk.LearnToClap();
        _walk.TakeBreak();
        _walk.CallOperator();
        Visit.Until(() => !Visit.Find<TrainerCharacter>().IsVisible, seconds: 1);
        Assert.Equal(TrainingGoals.Lunch, GoalManager.GetNextGoal());

        // The note is on the disk, although the level itself is not being saved.
        Assert.False(SessionManager.IsSavingEnabled);
        // Spaces are removed before the search, so the match doesn't depend on how the JSON is
        // laid out. Subfolders are searched too, and one matching file is enough.
        Assert.Contains(Directory.EnumerateFiles(Application.DataFolder, "*", SearchOption.AllDirectories), static file =>
            File.ReadAllText(file).Replace(" ", "").Contains("\"macGuffinTurnedIn\":true")
        );
    }

    [Fact]
    public void A_pupil_who_does_everything_early_is_held_up_only_by_what_is_left()
    {
        // Every prop is handled before the first question is answered: mug, block, carousel,
        // screen, power, lever, claps and a raised hand, in that order.
        Player.TeleportTo("Training_Bench");
        Player.Grab("mug_1");
        Player.PutOn("tray_ring");
        Player.Grab("block_3");
        _walk.ThrowAtBin();
        Player.TeleportTo("Training_Shelves");
        Player.Grab("carousel");
        Player.TeleportTo("Training_Desk");
        Player.PutOn("carousel_place");
        _walk.LowerScreen();
        _walk.PushPowerButton();
        _walk.PullLeverAt("lever_place");
        ClapTwice();
        Player.Click(DesktopAction.RaiseHand);
        // The power button, the lever and the claps have all been used by now, yet the show must
        // still be at its first slide.
        Assert.Equal(0, Visit.Find<TrainingRoomProjector>().CurrentSlideIndex);
        Assert.True(Visit.FindObject("Motes").ActiveInHierarchy);

        // Only now does the lesson get its first answers. The props stay as they were left, and
        // the script asks for none of those steps again before the slides.
        AnswerBoth();
        _walk.ListenUntil("Class_Walk_Elsewhere");
        // The player already stands at the desk, so a walk elsewhere needs another point. The
        // bench serves, and the desk follows because the lever is there.
        Player.TeleportTo("Training_Bench");
        _walk.ListenUntil("Class_Slides_Pull");
        Player.TeleportTo("Training_Desk");

        // Pulls and claps without listening, and switches off the moment the slides have run out.
        for (var pulls = 0; !Visit.Find<TrainingRoomProjector>().AreSlidesComplete; pulls++)
        {
            // Keeps a show that never completes from looping forever: pulls 0 to 15 are let
            // through, and the check fails when a seventeenth would begin.
            Assert.InRange(pulls, 0, 15);
            // The collider's bounds are read anew in each round, so the click goes to where the
            // knob is at that moment.
            Player.Click(
                Visit.FindObject("lever_place").GetInChildren<AnchoredLever>()!.Object.GetInChildren<SphereCollider>()!.Bounds.Centre
            );
            Visit.Wait(0.5f);
            ClapTwice();
        }

        _walk.PushPowerButton();
        _walk.LearnToClap();
        _walk.TakeBreak();
        Visit.UntilSaid("Class_Ask_Help");
        Player.TeleportTo("Training_Phone");
        _walk.PullLeverAt("help_place");
        Visit.Until(static () => Visit.IsSaid("Operator_Hint_Intro_01"), seconds: 8);
        // Counts only bubbles with a width above zero, since one that is scaled to nothing can
        // still be in the list. Exactly one line may be on view during the call.
        Assert.Single(Visit.Bubbles, static bubble => bubble.Transform.LocalScale.X > 0);
        Player.Answer(yes: false);
        Visit.UntilSaid("Class_Ask_Well");
        // The prompt must be there while the question is open and gone once the raised hand has
        // been answered, so it is checked on both sides of the click.
        Assert.True(Player.Desk.Hints.Contains("Class_Prompt_Raise"));
        Player.Click(DesktopAction.RaiseHand);
        Visit.UntilSaid("Class_Over_Snacks");
        Assert.False(Player.Desk.Hints.Contains("Class_Prompt_Raise"));
        Assert.Empty(Visit.Errors);
    }

    /// <summary>Which turns the head to the screen as long as the hand is at it.</summary>
    [Theory]
    [InlineData("lever_place", "Training_Desk", false)]
    [InlineData("lever_place", "Training_Desk", true)]
    [InlineData("help_place", "Training_Phone", false)]
    public void After_a_pull_at_a_lever_the_player_looks_where_they_looked_before(string lever, string place, bool isDragged)
    {
        Visit.StandAt(place);
        Player.LookAtKnob(Visit.FindObject(lever).GetInChildren<AnchoredLever>()!.Object);
        // Taken after the look at the knob and before the pull, as this is the view that must come
        // back.
        var view = Headset.HeadCamera!.Transform.Forward;
        if (isDragged)
        {
            Player.Hold();
            Player.MoveMouse(0, 400);
            // Shows that the drag really turned the head, by at least 5 degrees. Without this, the
            // last check would also pass if the view had never moved.
            Assert.InRange(Vectors.Angle(view, Headset.HeadCamera.Transform.Forward), 5, 90);
            Player.Release();
        }
        else
        {
            Player.Click();
        }

        // Gives the head time to turn back. After that it may be off by one degree at most.
        Visit.Wait(2.5f);
        Assert.InRange(Vectors.Angle(view, Headset.HeadCamera.Transform.Forward), 0, 1);
    }

    [Fact]
    public void Every_wrong_try_of_a_contrary_pupil_is_answered()
    {
        _walk.ListenUntil("Class_Thumbs_Hear");
        // A wrong answer leads back to the same question: "no" brings the explanation and then
        // Class_Thumbs_Hear again, and "yes" to Class_Thumbs_Sue brings Class_Thumbs_Retry and
        // then Class_Thumbs_Sue again. The right answers are yes, then no.
        Player.Answer(yes: false);
        Visit.UntilSaid("Class_Thumbs_How");
        Visit.UntilSaid("Class_Thumbs_Hear");
        Player.Answer(yes: true);
        Visit.UntilSaid("Class_Thumbs_Sue");
        Player.Answer(yes: true);
        Visit.UntilSaid("Class_Thumbs_Retry");
        Visit.UntilSaid("Class_Thumbs_Sue");
        Player.Answer(yes: false);
        _walk.LearnToTeleport();

        // The mug goes over the lockers and comes home; the block hits the trainer, and the bin is never hit.
        Player.Grab("mug_1");
        Visit.UntilSaid("Class_Put_Tray");
        Player.ThrowAt(new Vector3(-1, 2.3f, -3.4f));
        Visit.UntilSaid("Class_Put_NoMug");
        // The mug needs this time to come home, because the next line grabs it by name and the
        // tray is still waiting for it.
        Visit.Wait(8);
        Player.Grab("mug_1");
        Player.PutOn("tray_ring");
        Visit.UntilSaid("Class_Throw_Bin");
        Player.Grab("block_3");
        Player.ThrowAt(Visit.Find<TrainerCharacter>().BodyRefs._Head!.Position + new Vector3(0, 0.3f, 0));
        Visit.UntilSaid("Class_Throw_NotMe");
        Visit.UntilSaid("Class_Throw_Bin");
        Player.Grab("block_2");
        Player.ThrowAt(new Vector3(3.5f, 0, -0.5f));
        Visit.UntilSaid("Class_Throw_Missed", seconds: 15);
        // The block is picked up but not thrown this time. The trainer has to give up on the throw
        // by himself, which is why the wait is as long as 45 seconds.
        Player.Grab("block_2");
        Visit.UntilSaid("Class_Throw_Enough", seconds: 45);
        Visit.UntilSaid("Class_Desk_Go", seconds: 12);
        Player.TeleportTo("Training_Desk");
        _walk.ListenUntil("Class_Dial_Full");
        // Throws away block_2, which was picked up at the bench, before the hand turns to the
        // dial.
        Player.ThrowAt(new Vector3(-3.5f, 0, 0));
        // A drag of 150 is deliberately too short, so that the trainer asks for more. LowerScreen
        // then finishes the job.
        Player.Drag("dial_knob", right: 150, down: 0);
        Visit.UntilSaid("Class_Dial_Further");
        _walk.LowerScreen();
        Visit.UntilSaid("Class_Fetch_Shelf");
        // The carousel isn't loaded yet, so this pull has to be answered as one in vain.
        _walk.PullLeverAt("lever_place");
        Visit.UntilSaid("Class_Next_InVain");

        // The carousel is thrown across the room, and comes home to the desk.
        Player.TeleportTo("Training_Shelves");
        Player.Grab("carousel");
        Player.TeleportTo("Training_Desk");
        Player.ThrowAt(new Vector3(3, 0.5f, 0));
        Visit.UntilSaid("Class_Load_Dropped");
        Visit.Wait(8);
        Player.Grab("carousel");
        Player.PutOn("carousel_place");
        Visit.UntilSaid("Class_Power_Push");
        _walk.PushPowerButton();

        // The power is cut in the middle of the show, which goes on at the same slide.
        Visit.UntilSaid("Class_Slides_Pull", seconds: 12);
        _walk.PullLeverAt("lever_place");
        _walk.PushPowerButton();
        Visit.UntilSaid("Class_Slides_PowerCut");
        // This pull comes between the cut and the return of the power. The loop below still waits
        // for Orange first and Cabin second, so the pull must not use up a slide.
        _walk.PullLeverAt("lever_place");
        _walk.PushPowerButton();
        foreach (var line in (string[])["Orange", "Cabin"])
        {
            Visit.UntilSaid($"Class_Slides_{line}");
            _walk.PullLeverAt("lever_place");
        }

        _walk.PushPowerButton();
        Visit.UntilSaid("Class_Clap_Dark");
        // One clap alone gets Class_Clap_Again; it takes the pair to go on to Class_Fuse_Same.
        Player.Click(DesktopAction.Clap);
        Visit.UntilSaid("Class_Clap_Again");
        ClapTwice();
        Visit.UntilSaid("Class_Fuse_Same");
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void The_arrow_points_to_a_block_in_view_and_then_to_the_bin()
    {
        _walk.LearnThumbs();
        _walk.LearnToTeleport();
        Visit.UntilSaid("Class_Take_Mug");
        Player.Grab("mug_1");
        Player.PutOn("tray_ring");
        Visit.UntilSaid("Class_Throw_Bin");
        Player.Grab("block_3");
        Visit.Wait(5);
        Assert.Near(Visit.FindObject("bin").Transform.Position, FindThingArrow()!.Transform.Position, 0.6f);

        // To the trainer's feet, behind the bench.
        Visit.FindObject("block_3").Get<VXPhysicsInteractiveObject>()!.GetInteractor()!.ForceDeselect();
        Visit.FindObject("block_3").Transform.Position = new Vector3(0.1f, 0.1f, 0.3f);
        Visit.Wait(1);
        // The tray's height stands for the bench top. The hidden block lies at a height of 0.1, so
        // an arrow above the tray marks something else that can be seen.
        var bench = Visit.FindObject("tray").Transform.Position.Y;
        Assert.True(FindThingArrow()!.Transform.Position.Y > bench, $"the arrow is at {FindThingArrow()!.Transform.Position}");
    }

    [Fact]
    public void Help_leaves_time_to_look_and_points_only_to_what_is_in_reach()
    {
        _walk.LearnThumbs();
        _walk.LearnToTeleport();
        Visit.UntilSaid("Class_Take_Mug");
        Player.Grab("mug_1");
        Visit.UntilSaid("Class_Put_Tray");
        Player.TeleportTo("Training_Shelves");
        // Leaves the mug among the shelves. Back at the bench it is out of reach, and the arrow
        // that has appeared after five seconds must be more than 0.3 away from it.
        Player.Click(new Vector3(-0.3f, 1.1f, 1.6f));
        Player.TeleportTo("Training_Bench");
        Visit.Wait(5);
        var (lost, arrow) = (Visit.FindObject("mug_1").Transform, FindThingArrow()!);
        Assert.True(Vector3.Distance(lost.Position, arrow.Transform.Position) > 0.3f, $"the arrow is over the lost mug at {lost.Position}");
        Player.TeleportTo("Training_Shelves");
        Player.Grab("mug_3");
        Visit.Wait(0.1f);
        // Taking another mug removes the arrow at once, and help has to wait again.
        Assert.Null(FindThingArrow());
        Player.TeleportTo("Training_Bench");
        Player.PutOn("tray_ring");
        Visit.UntilSaid("Class_Throw_Bin");
        Player.Grab("block_3");
        _walk.ThrowAtBin();

        _walk.ListenUntil("Class_Desk_Go");
        Player.TeleportTo("Training_Desk");
        _walk.ListenUntil("Class_Dial_Turn");
        _walk.LowerScreen();
        Visit.UntilSaid("Class_Fetch_Shelf");
        // Together with the next two lines this brackets the delay: no arrow six seconds after the
        // line has been typed, but one within three seconds more.
        Visit.Wait(6);
        Assert.Null(FindThingArrow());
        Visit.Until(static () => FindThingArrow() is not null, seconds: 3);
        Player.TeleportTo("Training_Shelves");
        Player.Grab("carousel");
        Visit.UntilSaid("Class_Load_Back");
        Visit.Wait(6);
        // The ghost has to wait for its own line. Six seconds after Class_Load_Back it is still
        // hidden, and it shows once Class_Load_Ghost has been typed.
        Assert.False(IsGhostShown());
        Visit.UntilSaid("Class_Load_Ghost", seconds: 5);
        Assert.True(IsGhostShown());

        static bool IsGhostShown() => Visit.FindObject("carousel").Get<VXHighlight>()!.IsShowingGhost;
    }

    /// <summary>
    /// Arrows that hang under another object are passed over; only one without a parent counts.
    /// Null means that no such arrow is found.
    /// </summary>
    static TutorialArrow? FindThingArrow() => Scenes.FindAll<TutorialArrow>().Find(static arrow => arrow.Transform.Parent is null);

    [Fact]
    public void A_look_at_the_arrow_over_a_point_marks_that_point_and_none_in_line_with_it()
    {
        (string From, string To)[] hops =
        [
            ("Entrance", "Bench"),
            ("Phone", "Bench"),
            ("Bench", "Desk"),
            ("Desk", "Shelves"),
            ("Shelves", "Desk"),
            ("Desk", "Phone"),
        ];
        // Assert.All goes through all hops even if one fails, and reports the failures together.
        Assert.All(hops, hop =>
        {
            Visit.StandAt($"Training_{hop.From}");
            // Places a marker at the goal itself, so that the look goes to the marker's Fill part
            // and not to the point below it.
            var marker = TeleportHighlightTemplate.Template.Instantiate(
                Visit.FindObject($"Training_{hop.To}").Transform.Position,
                Quaternion.Identity
            );
            Visit.Wait(1);
            Player.LookAt(marker.Part("Fill").Transform.Position);
            Assert.Equal($"Training_{hop.To}", Visit.Find<TeleportAim>().Marked?.Data.Name);
        });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_has_been_through_the_class_is_asked_whether_to_repeat_it(bool repeats)
    {
        // The record has to be in the session before the scene is loaded again, since the
        // walkthrough has already begun a class without it.
        AddRideRecord(hasSatClass: true);
        Scenes.Load(nameof(Training));
        Visit.UntilSaid("Class_Again_FromTheTop", seconds: 12);
        Player.Answer(repeats);
        if (repeats)
        {
            _walk.LearnThumbs();
            return;
        }

        // The test gives no input after the "no": the player must be brought to the till, and the
        // trainer must vanish, without help.
        Visit.Until(() => Walkthrough.Here == "Training_Till" && !Visit.Find<TrainerCharacter>().IsVisible, seconds: 10);
        Assert.Equal(TrainingGoals.Lunch, GoalManager.GetNextGoal());
        Assert.Empty(Visit.Errors);
    }

    /// <summary>
    /// Whether the class was taken is kept as macGuffinTurnedIn in the record of the Ride level,
    /// not of Training. The record is appended without a look for an earlier one, so call this once
    /// per session.
    /// </summary>
    static void AddRideRecord(bool hasSatClass) =>
        SessionManager
            .instance!.GetSessionData()
            .levelSaveData.Add(new LevelSaveData(Levels.Ride.Name, levelCompleted: false, macGuffinTurnedIn: hasSatClass));

    /// <summary>
    /// Gives the two answers that let the lesson go on: yes to hearing, no to suing.
    /// </summary>
    void AnswerBoth()
    {
        _walk.ListenUntil("Class_Thumbs_Hear");
        Player.Answer(yes: true);
        Visit.UntilSaid("Class_Thumbs_Sue");
        Player.Answer(yes: false);
    }

    void ClapTwice()
    {
        Player.Click(DesktopAction.Clap);
        Player.Click(DesktopAction.Clap);
    }
}
