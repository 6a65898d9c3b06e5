/*
 * Plays visits to the daycare on a real hub level, from the bell and the attendant to the
 * presents, the hand machine and the toys in the pen. Each test calls Enter, which starts the
 * session from slot 0, adds creatures as residents or as newly posted ones, and loads the level at
 * a daycare point. The test then acts through Player and waits on Visit, so game time passes only
 * in those steps. What the daycare has become is read from the scenes by TagsShown, Sleepers and
 * CartridgesAround. Calling Enter a second time stands for the next visit.
 */
using System.Text.RegularExpressions;

/// <summary>
/// Tests of one collection don't run side by side. These share global state such as the session,
/// the scenes and the active skin, which tests running at the same time would spoil for each other.
/// </summary>
[Collection("Pictures")]
public sealed class DaycareTests : IDisposable
{
    /// <summary>
    /// A new instance is made for each test, so every test has its own walk, which Dispose ends.
    /// </summary>
    readonly Walkthrough _walk = Walkthrough.StartIn<Hub>();

    /// <summary>
    /// Runs after the field above is set, so the walk has already started when the achievements'
    /// service is initialised.
    /// </summary>
    public DaycareTests() => VXServiceManager.Initialize();

    Visit Visit => _walk.Visit;

    DeskPlayer Player => _walk.Player;

    /// <summary>
    /// Counts only tags that are shown, as they exist in the scene for absent creatures too.
    /// </summary>
    static int TagsShown => Scenes.FindAll<DaycareNametag>().Count(static tag => tag.IsShown);

    /// <summary>
    /// A bed counts as taken when it has a child object. The beds are grouped by crate, and the
    /// groups are added up.
    /// </summary>
    int Sleepers => Visit.Find<DaycareBeds>()._Crates.Sum(static beds => beds.Count(static bed => bed.Children.Count > 0));

    /// <summary>
    /// Sorted by name, so that comparisons with a list don't depend on the order in which the
    /// scenes are searched.
    /// </summary>
    static List<string> CartridgesAround =>
        [.. Scenes.FindAll<HandPresentsCartridge>().Select(static cartridge => cartridge.Object.Name).Order()];

    public void Dispose() => _walk.Dispose();

    [Fact]
    public void The_rocking_duck_squeaks_and_stays()
    {
        Enter("Elevator");
        Player.Click("Rocking duck");
        Visit.Until(() => Player.Desk.Hints.Contains(ReachAnswer.FOR_SHOW), seconds: 1);
        Assert.Contains("Duck_Squeak", Visit.PlayedSounds);
    }

    [Fact]
    public void Two_creatures_earn_new_hands_and_all_of_it_is_there_on_the_next_visit()
    {
        Enter("Elevator", posted: 2);
        Assert.Equal(["Cartridge_Gloves"], CartridgesAround);
        Assert.True(Visit.Find<VXTeleportPoint>("Daycare_Presents").IsBlocked());

        _walk.RingForDaycare();
        _walk.GetFirstPresent();
        Assert.Contains("Daycare_Tape_Break", Visit.PlayedSounds);
        Assert.True(VXServiceManager.IsAchievementUnlocked("HVL_HANDPRESENT_1"));
        Assert.False(VXServiceManager.IsAchievementUnlocked("HVL_HANDPRESENT_2"));

        Player.TeleportTo("Daycare_Bell");
        SaveManager.instance!.RefreshAllSavesFromData();
        // No creatures are added this time, so the two tags, the two sleepers and the new skin can
        // only come from the first visit.
        Enter("Bell");
        Assert.Equal((2, 2, HandSkins.All.Waffle), (TagsShown, Sleepers, PlayerHandSkinManager.GetActiveSkin()));
        Assert.Equal(["Cartridge_Gloves", "Cartridge_Waffle"], CartridgesAround);
        Assert.False(Visit.Find<VXTeleportPoint>("Daycare_Presents").IsBlocked());

        _walk.RingServiceBell();
        var lines = _walk.HearOutAttendant();
        Assert.Equal(3, lines.Count);
        // Which of the two is described first isn't fixed, so either description will do.
        Assert.Contains(lines[1], (string[])[Say("Duvuv_Bobbin_Description"), Say("Duvuv_Sleet_Description")]);
        Assert.Equal("Two more.", lines[2]);
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void A_batch_of_two_keeps_its_timetable_and_holds_the_player_throughout()
    {
        Enter("Bell", posted: 2);
        // Each event is noted with the seconds since the batch was added, which the callback below
        // takes as the start.
        List<(string What, float When)> events = [];
        var start = 0f;
        DaycareController.OnDuvuvsDataAddedToDaycare.AddCallback(_ => start = Time.Now);
        NamedAssets.Channel("Daycare_DuvuvEntered").Subscribe(() => Note("tube"));
        DaycareController.OnDuvuvAddedToDaycare.AddCallback(_ => Note($"{TagsShown} tags"));
        // Removes the markup from the bubble's text: "<b>Sleet</b>." becomes "Sleet.". Single also
        // fails if two bubbles are open at once.
        ZedAveveTubeTraveller.OnDuvuvEnterAttendantRange.AddCallback(_ => Note(Regex.Replace(Visit.Bubbles.Single().Text, "<[^>]+>", "")));
        DaycareController.OnDuvuvsMovedToDaycareComplete.AddCallback(() => Note("end"));

        _walk.RingServiceBell();
        _walk.ListenUntil("Daycare_SendIn_StandClear");
        // Ends at the seventh event, which is three for each creature and one for the end. It also
        // ends as soon as the player can teleport, and then the incomplete list fails the
        // comparison.
        Visit.Until(() => events.Count == 7 || VXTeleportManager.CanTeleport(), seconds: 9);

        Assert.Equal(
            ["tube", "Bobbin! Wipe your feet.", "1 tags", "tube", "There goes Sleet.", "2 tags", "end"],
            events.Select(static entry => entry.What)
        );
        // The second creature repeats the first one's times three seconds later: 0, 2.45 and 3
        // become 3, 5.45 and 6. The batch ends at 8. Each time may be off by less than 0.08.
        Assert.Equal([0, 2.45f, 3, 3, 5.45f, 6, 8], events.Select(static entry => entry.When), static (a, b) => MathF.Abs(a - b) < 0.08f);
        Visit.Until(() => Sleepers == 2, seconds: 3);
        Assert.False(VXTeleportManager.CanTeleport());

        void Note(string what) => events.Add((what, Time.Now - start));
    }

    [Fact]
    public void The_last_twenty_arrive_are_described_and_earn_every_present_in_turn()
    {
        Enter("Bell", residents: 2, posted: 20);
        // Tells the level that the presents have been opened, so that the attendant doesn't wait
        // for the player to do it.
        NamedAssets.Channel("Daycare_PresentsOpened").Invoke();
        _walk.RingServiceBell();
        var lines = _walk.HearOutAttendant();
        // The first two already live here and are left out. Each of the other twenty must be
        // described exactly once.
        Assert.All(Creatures.Roster.AllZedAveves.Skip(2), duvuv => Assert.Single(lines, line => line == Say(duvuv._descriptionTokens[0])));
        Assert.Equal((22, 22, "Frog. Damp is normal."), (TagsShown, Sleepers, lines[^1]));
        Assert.True(VXServiceManager.IsAchievementUnlocked("HVL_DUVUV_ALL"));

        // Only the lines of the last round are kept, as just the final present and the closing
        // line are checked.
        for (var present = 0; present < 5; present++)
        {
            _walk.RingServiceBell();
            lines = _walk.HearOutAttendant();
        }

        Assert.Equal([Say("HandSkin_Scream_Description"), Say("Daycare_FoundAll_Line")], lines[^2..]);
        // With all eight cartridges handed out, -1 says that no further present can be earned.
        Assert.Equal((8, -1), (CartridgesAround.Count, DaycareController.instance!.DuvuvsNeededForNextPresent()));
        Assert.True(VXServiceManager.IsAchievementUnlocked("HVL_HANDPRESENT_3"));
        _walk.RingServiceBell();
        _walk.Picture("all-at-the-bell");
        // A cartridge without an attach point isn't in the rack. Six of the eight are still lying
        // loose.
        var presents = Scenes
            .FindAll<HandPresentsCartridge>()
            .FindAll(static present => present.Object.Get<AttachableItem>()!.AttachPoint is null);
        Assert.Equal(6, presents.Count);
        // Forward has to point almost straight down, within about 8 degrees, which means that the
        // presents lie flat.
        Assert.All(presents, static present => Assert.InRange(-present.Transform.Forward.Y, 0.99f, 1.01f));
        Assert.Equal(Say("Daycare_Descriptions_NoMore"), _walk.HearOutAttendant()[^1]);

        Enter("Pen");
        _walk.Picture("all-in-bed");
        Assert.Empty(Visit.Errors);
    }

    /// <summary>
    /// Two ways to have nobody to describe: no record at all, and a record whose id belongs to no
    /// creature.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("Duvuv_Nobody")]
    public void With_no_creature_to_describe_the_attendant_only_tells_of_the_present(string? postedId)
    {
        Enter("Bell");
        if (postedId is not null)
        {
            AddRecord(postedId, ZedAveveBase.State.Deposited);
            Enter("Bell");
        }

        _walk.RingServiceBell();
        // The first visit may open with other lines, so only the last two count. The second ring
        // must bring the teaser and nothing else.
        Assert.Equal([Say("Daycare_SendIn_StandClear"), Say("Daycare_Present_Teaser")], _walk.HearOutAttendant()[^2..]);
        _walk.RingServiceBell();
        Assert.Equal([Say("Daycare_Present_Teaser")], _walk.HearOutAttendant());
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void Whoever_quit_before_the_first_present_is_still_told_what_a_cartridge_is_for()
    {
        Enter("Bell", residents: 2);
        _walk.RingServiceBell();
        _walk.HearOutAttendant();
        // On the first visit the attendant only introduces herself.
        _walk.RingServiceBell();
        _walk.HearOutAttendant();
        // The hint comes although the present was due from an earlier session. After the next load
        // it must not be said again.
        Visit.UntilSaid("Daycare_FirstPresent_HowTo");

        Player.Continue();
        Visit.Wait(2);
        _walk.RingServiceBell();
        _walk.HearOutAttendant();
        Visit.Wait(2);
        Assert.False(Visit.IsSaid("Daycare_FirstPresent_HowTo"));
    }

    [Fact]
    public void Whoever_quits_while_the_attendant_introduces_herself_is_welcomed_again()
    {
        Enter("Bell", posted: 1);
        // Both rounds break off at the welcome. The second would never hear it if the first visit
        // counted as done before the introduction was over.
        for (var visit = 0; visit < 2; visit++)
        {
            _walk.RingServiceBell();
            _walk.ListenUntil("Daycare_FirstVisit_Welcome");
            Visit.Reload("Daycare_Bell");
        }
    }

    [Fact]
    public void The_machine_wants_another_skin_and_both_hands_and_then_keeps_them_until_it_is_done()
    {
        Enter("Presents", residents: 22);
        _walk.Picture("full-rack");
        var machine = Visit.Find<HandPresentsMachine>();
        Player.Grab("Cartridge_Gloves");
        Player.PutOn("cartridge_slot");
        // The gloves are already worn, so even both hands on the handles must not start a change.
        GripBoth();
        Assert.False(machine.IsChanging);
        ReleaseBoth();
        Player.Take("Cartridge_Gloves");
        Player.PutOn("Daycare_Rack_Gloves");
        Assert.NotNull(Visit.Find<ItemAttachPoint>("Daycare_Rack_Gloves").AttachedItem);

        Player.Grab("Cartridge_Flesh");
        Player.PutOn("cartridge_slot");
        Player.Hold("handle_right");
        // The right skin but only one hand: still no change.
        Assert.False(machine.IsChanging);
        var hand = PlayerHandSkinManager.instance!.RightHand.Transform;
        var outside = hand.Position;
        Player.Hold(DesktopAction.LeftHand);
        // The buttons are let go, yet the machine has the hands now and keeps them, as the
        // following checks show.
        ReleaseBoth();
        Assert.All(Scenes.FindAll<PlayerIKHand>(), static glove => Assert.InRange(glove.Transform.Up.Y, 0.9f, 1));
        // The hand was drawn 0.28 to 0.42 towards smaller X from where it first held the handle.
        Assert.InRange(outside.X - hand.Position.X, 0.28f, 0.42f);
        Assert.False(VXTeleportManager.CanTeleport());

        Visit.Until(() => PlayerHandSkinManager.GetActiveSkin() == HandSkins.All.Flesh, seconds: 4.5f);
        Visit.Wait(0.2f);
        Assert.Equal((false, true), (machine.IsChanging, VXInteractorManager.instance.InteractionEnabled));
        Visit.Wait(0.6f);
        _walk.Picture("new-hands");
        Assert.True(machine._fanfare.ActiveSelf);
        var eyes = Headset.HeadCamera!.Transform;
        // The hand is back before the player's eyes: 0.85 allows an angle of about 32 degrees from
        // the direction of view.
        Assert.InRange(Vector3.Dot(Vector3.Normalize(hand.Position - eyes.Position), eyes.Forward), 0.85f, 1);
        Assert.Equal(
            (HandSkins.All.Flesh, null, null),
            (PlayerHandSkinManager.GetActiveSkin(), DeskPlayer.HeldBy(), DeskPlayer.HeldBy(DesktopAction.LeftHand))
        );
        Player.Take("Cartridge_Flesh");
        Assert.Empty(Visit.Errors);
    }

    /// <summary>Whoever is to hold both handles may look at neither.</summary>
    [Fact]
    public void Between_the_machines_handles_each_button_still_means_its_own()
    {
        Enter("Presents", residents: 22);
        Player.Grab("Cartridge_Flesh");
        Player.PutOn("cartridge_slot");
        var (left, right) = (Visit.FindObject("handle_left").Transform.Position, Visit.FindObject("handle_right").Transform.Position);
        Player.LookAt(left);
        // Copies the hints into an array, since the next look would change the list.
        var atHandle = (Player.Desk.Aim, Player.Desk.Hints.All.ToArray());
        Player.LookAt((left + right) / 2);
        _walk.Picture("between-handles");
        Assert.Equivalent(atHandle, (Player.Desk.Aim, Player.Desk.Hints.All.ToArray()), strict: true);
        Player.Desk.Press(DesktopAction.RightHand);
        Player.Hold(DesktopAction.LeftHand);
        // The change only starts with a hand on each handle, so this proves that neither button
        // took the other's.
        Visit.Until(() => Visit.Find<HandPresentsMachine>().IsChanging, seconds: 1, "each hand holds its handle");
        ReleaseBoth();
    }

    [Fact]
    public void The_options_room_gets_the_hands_back_from_the_machine()
    {
        Enter("Presents", residents: 2);
        // Loading the active level's scene again leaves this out.
        LevelManager.instance!.TryAddOptionsScene();
        Player.Grab("Cartridge_Waffle");
        Player.PutOn("cartridge_slot");
        GripBoth();
        Assert.False(VXInteractorManager.instance.InteractionEnabled);

        // Letting go doesn't end the change, so the options open while the machine still has the
        // hands.
        ReleaseBoth();
        OptionsLoader.instance!.ToggleOptions();
        Visit.Wait(1);
        Assert.True(OptionsLoader.instance.IsPlayerInRoom && VXInteractorManager.instance.InteractionEnabled);
        Assert.Near(Headset.HeadCamera!.Transform.Position, PlayerHandSkinManager.instance!.RightHand.Transform.Position, 1.5f);

        OptionsLoader.instance.ResumeGame();
        Visit.Wait(5);
        // The interrupted change must leave the old skin on. The cartridge is still in the slot,
        // so gripping again is enough to complete it below.
        Assert.Equal(HandSkins.All.Gloves, PlayerHandSkinManager.GetActiveSkin());

        GripBoth();
        Visit.Until(() => PlayerHandSkinManager.GetActiveSkin() == HandSkins.All.Waffle, seconds: 5);
    }

    [Fact]
    public void The_button_fires_a_toy_at_each_crate_in_turn()
    {
        Enter("Pen", residents: 1);
        List<int> hits = [];
        Visit
            .Find<DaycareCannon>()
            .OnLanded.AddCallback(
                (toy, crate) =>
                {
                    Assert.Near(Visit.FindObject($"crate_{crate}").Transform.Position, toy.Transform.Position, 0.15f);
                    hits.Add(crate);
                }
            );

        for (var shot = 1; shot <= 4; shot++)
        {
            Player.Click("Daycare_Fire");
            // Each toy has to land before the next shot, so that the hits come in the order of the
            // clicks.
            Visit.Until(() => hits.Count == shot, seconds: 3);
        }

        // The crates are numbered from 0 to 2. The first shot goes to 1, and after 2 it starts
        // again at 0.
        Assert.Equal([1, 2, 0, 1], hits);
        // A toy in a crate must not count as a sleeper or drive one out.
        Assert.Equal(1, Sleepers);
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void A_block_that_the_robot_drops_beside_its_table_comes_back()
    {
        const float PIXELS_PER_DEGREE = 6.25f;
        Enter("Pen");
        var block = Visit.FindObject("block_2").Transform;
        var home = block.Position;
        Player.Grab("power_glove");
        Player.Use();
        Player.LookAt(Headset.HeadCamera!.Transform.Position + new Vector3(0, -1, -2));

        // Steers the robot to the block, lowers it, grips with the left button, then lifts and
        // turns away before letting go, so that the block falls beside the table.
        Steer(right: -44, down: 0);
        Steer(right: 0, down: 42);
        Player.Hold(DesktopAction.LeftHand);
        _walk.Picture("robot");
        Steer(right: -40, down: -30);
        Player.Release(DesktopAction.LeftHand);
        Visit.Until(() => block.Position.Y < 0.1f, seconds: 2);
        Visit.Until(() => Vector3.Distance(home, block.Position) < 0.05f, seconds: 5);

        // What has been built stands on the next visit.
        block.Position = Visit.FindObject("block_3").Transform.Position + 0.12f * Vector3.UnitY;
        Visit.Wait(1);
        var stacked = block.Position;
        // The block must rest clearly higher than at home. Otherwise it slid off, and the reload
        // would not show that a stack is kept.
        Assert.True(stacked.Y > home.Y + 0.05f);
        Visit.Reload("Daycare_Pen");
        Assert.Near(stacked, Visit.FindObject("block_2").Transform.Position, 0.02f);

        void Steer(float right, float down)
        {
            // Negative values turn left and up: -44 degrees become -275 pixels. The robot follows
            // slowly, hence the wait after each turn.
            Player.TurnHand(right * PIXELS_PER_DEGREE, down * PIXELS_PER_DEGREE);
            Visit.Wait(6);
        }
    }

    [Fact]
    public void A_full_daycare_stays_within_the_budget()
    {
        Enter("Presents", residents: 22);
        using var window = new Window("Picture", 320, 180, isHidden: true);
        foreach (var point in (string[])["Daycare_Presents", "Daycare_Pen", "Daycare_Elevator", "Elevator"])
        {
            Visit.StandAt(point);
            var worst = RenderBudget.MeasureFromHere(window, step: 45);
            // At least one call and one triangle are required, as a view in which nothing was
            // drawn would stay within any budget.
            Assert.InRange(worst.Calls, 1, RenderBudget.MAX_DRAW_CALLS);
            Assert.InRange(worst.Triangles, 1, RenderBudget.MAX_TRIANGLES);
        }
    }

    static string Say(string term) => Localisation.Translate(term);

    /// <summary>
    /// Changes only the data of the current session, so there must be one already, and the creature
    /// appears with the next load.
    /// </summary>
    static void AddRecord(string id, ZedAveveBase.State state) =>
        SessionManager.instance!.GetSessionData().zedAveveSaveData.Add(new(id, StateMachine.Type.ZedAveve) { stateIndex = (int)state });

    /// <summary>Loads the hub from the first slot, after adding creatures to that from the top of the roster.</summary>
    void Enter(string point, int residents = 0, int posted = 0)
    {
        // Comes first, because the records below are added to the session that this sets up. The
        // level is loaded last, when they are all there.
        SessionManager.instance!.InitializeFromSlot(0);
        // With 2 residents and 20 posted, creatures 0 and 1 are in the daycare and 2 to 21 are
        // deposited. Take stops at the end of the roster if more are asked for.
        foreach (var (i, duvuv) in Creatures.Roster.AllZedAveves.Take(residents + posted).Index())
            AddRecord(duvuv.VXID.ID, i < residents ? ZedAveveBase.State.InDaycare : ZedAveveBase.State.Deposited);

        DirectStart.Load(nameof(Hub), pointName: $"Daycare_{point}");
        Visit.Wait(3);
    }

    /// <summary>
    /// One look at the left handle serves both hands, as each button grips its own handle.
    /// </summary>
    void GripBoth()
    {
        Player.LookAt("handle_left");
        Player.Desk.Press(DesktopAction.RightHand);
        Player.Hold(DesktopAction.LeftHand);
    }

    void ReleaseBoth()
    {
        Player.Desk.Release(DesktopAction.RightHand);
        Player.Release(DesktopAction.LeftHand);
    }
}
