/*
 * Plays the summoning table from the laying of two ingredients to the taking of what they make,
 * and also the scroll with the recipes and the safe. Lay fills a socket, AssertVerdict reads the
 * table's judgement of both sockets, and Summon keeps a hand on the ball for the summoning time.
 * Only a full and correct pair makes something and is used up; a hand that leaves early changes
 * nothing. Several tests reload the place to see that verdict, products and opened safe are kept.
 */
using static SummoningTable;

/// <summary>The summoning table and the safe beside it, played with mouse and keys.</summary>
public sealed class SummoningTests
{
    const string TABLE = "CEOOffice_Table",
        SOCKET_1 = "SummoningIngredient_1",
        SOCKET_2 = "SummoningIngredient_2";

    [Fact]
    public void Honey_and_butter_make_a_battery_under_a_hand_on_the_ball()
    {
        using var walk = OfficeEndingVisit.StartAt("Table");
        walk.Visit.Find<CEOOfficeTrainerCharacter>().SetState((int)CEOOfficeTrainerCharacter.State.CleaningTable);
        Lay(walk, "butter", SOCKET_1);
        // One ingredient alone still counts as none; the table judges only when both sockets are
        // filled.
        AssertVerdict(walk, State.NoIngredients);
        Lay(walk, "honey", SOCKET_2);
        AssertVerdict(walk, State.CorrectIngredients);
        walk.Visit.UntilSaid("Tammy_CorrectIngredients_Line");
        walk.Picture("Correct");

        walk.Player.Hold("ball");
        walk.Visit.Wait(0.5f);
        walk.Picture("Begun");
        Assert.True(walk.Player.Desk.Hints.Contains("Summoning_Key"));
        walk.Visit.Wait(1.5f);
        walk.Picture("Nearly");
        // Two seconds of holding have passed by now. The wait ends as soon as the table stops
        // summoning and fails after two more.
        walk.Visit.Until(() => !walk.Visit.Find<SummoningTable>().IsSummoning, seconds: 2);
        walk.Player.Release();
        walk.Picture("Summoned");
        AssertVerdict(walk, State.NoIngredients);
        string[] sounds = ["CrystalBall_OK", "SummoningTable_Cast_Loop", "SummoningTable_Appear"];
        // Intersect keeps the order in which the sounds were first played and drops repeats, so
        // this checks both that all three were heard and in which order.
        Assert.Equal(sounds, walk.Visit.PlayedSounds.Intersect(sounds));
        Assert.False(IsThere(OfficeItems.Honey) || IsThere(OfficeItems.Butter));
        walk.Player.Take("Office_FirstBattery");

        // What was made and what was used up is known to the next visit.
        walk.Player.PutOn("safe");
        walk.Visit.Reload(TABLE);
        Assert.False(IsThere(OfficeItems.Honey) || IsThere(OfficeItems.Butter));
        // The list includes inactive batteries, so this demands that exactly one of them is active
        // after the load.
        Assert.Single(Batteries, static battery => battery.Object.ActiveInHierarchy);
        walk.EndStep();
    }

    [Fact]
    public void A_lost_thing_comes_back_in_front_of_the_scroll_that_hangs_down()
    {
        using var walk = OfficeEndingVisit.StartAt("Table");
        walk.Player.Drag("pull", 0, 400);
        var board = ItemManager.GetItem(OfficeItems.Chalkboard)!;
        board.Object.ActiveSelf = true;
        walk.Visit.Wait(0.1f);
        // The board has to be loose, selectable and moved by physics before it is put elsewhere
        // and recalled, as a thing would be that a player has dropped.
        board.AttachableItem!.ForceDetach(useAttachTimeout: false);
        board.InteractiveObject.SetCanBeSelected(true);
        board.ToggleKinematic(false);
        board.Transform.Position = new Vector3(-3.9f, 0.3f, 6.3f);
        ((VXPhysicsInteractiveObject)board.InteractiveObject).RecallNow();
        walk.Visit.Wait(3);
        walk.Picture("back");
        // The board must have come to rest where the lowered scroll does not keep the hand from
        // it.
        walk.Player.Take("chalkboard");
        walk.EndStep();
    }

    [Fact]
    public void A_hand_that_leaves_the_ball_too_soon_gets_everything_back()
    {
        using var walk = OfficeEndingVisit.StartAt("Table");
        Lay(walk, "butter", SOCKET_1);
        Lay(walk, "honey", SOCKET_2);
        var (table, isTouched) = (walk.Visit.Find<SummoningTable>(), false);
        // The hand leaves the ball some time after the button is released. The callback tells
        // when, so that the cancel time is counted from the right moment.
        table._CrystalBall.OnInteractionToggled.AddCallback(isTouching => isTouched = isTouching);

        walk.Player.LookAt("ball");
        walk.Player.Desk.Press(DesktopAction.RightHand);
        walk.Visit.Until(() => table.IsSummoning, seconds: 2);
        walk.Visit.Wait(2);
        // Saving is off while a summoning runs, and the check below wants it back on after the
        // cancelling.
        Assert.False(SessionManager.IsSavingEnabled);
        walk.Player.Desk.Release(DesktopAction.RightHand);
        walk.Visit.Until(() => !isTouched, seconds: 1);
        walk.Visit.Wait(SUMMON_CANCEL_TIME + 0.05f);
        Assert.False(table.IsSummoning);
        Assert.True(SessionManager.IsSavingEnabled);
        // Inactive batteries are searched too, so one that was spawned but not yet shown would be
        // found.
        Assert.DoesNotContain(Batteries, static battery => battery.IsSpawned || battery.Object.ActiveSelf);
        walk.Picture("Cancelled");

        // Both can be taken, and laid there again.
        walk.Player.Take("honey");
        AssertVerdict(walk, State.NoIngredients);
        walk.Player.PutOn(SOCKET_2);
        AssertVerdict(walk, State.CorrectIngredients);
        Summon(walk);
        walk.Player.Take("Office_FirstBattery");
        walk.EndStep();
    }

    /// <summary>The press is at the ball's top, at its side, and where it meets its claw foot.</summary>
    [Theory]
    [InlineData(0, -5)]
    [InlineData(4, 4)]
    [InlineData(0, 9)]
    public void A_long_press_of_a_little_more_than_the_summoning_time_suffices(float right, float down)
    {
        using var walk = OfficeEndingVisit.StartAt("Table");
        Lay(walk, "butter", SOCKET_1);
        Lay(walk, "honey", SOCKET_2);
        walk.Player.AimError = new(right, down);
        walk.Player.LookAt("ball");
        // A second of merely looking at the ball must not begin the summoning; it takes the press.
        walk.Visit.Wait(1);
        Assert.False(walk.Visit.Find<SummoningTable>().IsSummoning);
        walk.Player.Desk.Press(DesktopAction.RightHand);
        // The extra half second covers the hand's way to the ball, which does not count as
        // summoning time.
        walk.Visit.Wait(SUMMON_TIME + 0.5f);
        walk.Player.Release();
        // The honey is used up only by a completed summoning, so its absence is the proof.
        Assert.False(IsThere(OfficeItems.Honey));
        walk.EndStep();
    }

    /// <summary>
    /// Two summonings follow each other on one table, while the battery from the first still lies
    /// there. Both products must be within reach at the end.
    /// </summary>
    [Fact]
    public void A_wet_sponge_and_the_chalkboard_make_corn_beside_the_battery()
    {
        using var walk = OfficeEndingVisit.StartAt("Table");
        Lay(walk, "cheese", SOCKET_1);
        Lay(walk, "Office_Stinger1", SOCKET_2);
        walk.Picture("Stinger");
        Summon(walk);
        Lay(walk, "chalkboard", SOCKET_1);
        Lay(walk, "sponge", SOCKET_2);
        AssertVerdict(walk, State.WrongIngredients);
        walk.Picture("Dry");

        walk.Player.Take("sponge");
        // The same sponge was judged wrong when dry. Its state is changed in the hand, and laying
        // it down again must give the other verdict.
        walk.Visit.Find<Sponge>().SetState((int)Sponge.State.Wet);
        walk.Player.PutOn(SOCKET_2);
        walk.Visit.Wait(0.3f);
        AssertVerdict(walk, State.CorrectIngredients);
        Summon(walk);
        walk.Picture("Corn");
        walk.Player.Take("corn");
        // Frees the hand for the battery.
        walk.Player.Pocket();
        walk.Player.Take("Office_FirstBattery");
        walk.EndStep();
    }

    /// <summary>The left hand comes from outside the table, whose edge is in the way of a board.</summary>
    [Theory]
    [InlineData(DesktopAction.LeftHand)]
    [InlineData(DesktopAction.RightHand)]
    public void Either_hand_puts_the_board_into_a_circle_that_is_smaller(DesktopAction hand)
    {
        using var walk = OfficeEndingVisit.StartAt("Table");
        walk.Player.Receive("chalkboard", hand);
        walk.Visit.Wait(1);
        walk.Player.PutOn(SOCKET_1, hand);
        walk.Visit.Wait(0.5f);
        // If the board hangs in no socket, the name is null and the assert fails with a plain
        // message.
        Assert.Equal(SOCKET_1, ItemManager.GetItem(OfficeItems.Chalkboard)!.AttachableItem!.AttachPoint?.Object.Name);
    }

    [Fact]
    public void The_verdict_on_two_ingredients_outlives_the_visit()
    {
        using var walk = OfficeEndingVisit.StartAt("Table");
        Lay(walk, "butter", SOCKET_1);
        Lay(walk, "cheese", SOCKET_2);
        AssertVerdict(walk, State.WrongIngredients);
        walk.Picture("Wrong");
        // Keeps the hand on the ball for the full time although the pair is wrong; nothing may be
        // running afterwards.
        Summon(walk);
        Assert.False(walk.Visit.Find<SummoningTable>().IsSummoning);

        walk.Player.Take("butter");
        walk.Player.Pocket();
        // Only the butter is exchanged. Honey goes with the cheese that still lies in the second
        // socket.
        Lay(walk, "honey", SOCKET_1);
        AssertVerdict(walk, State.CorrectIngredients);
        walk.Visit.Reload(TABLE);
        AssertVerdict(walk, State.CorrectIngredients);
        Summon(walk);
        walk.Player.Take("Office_FirstBattery");
        walk.EndStep();
    }

    [Fact]
    public void The_scroll_stays_down_until_it_is_pulled_again()
    {
        using var walk = OfficeEndingVisit.StartAt("Table");
        walk.Player.Hold("pull");
        walk.Player.MoveMouse(0, 400);
        walk.Picture("Pulled");
        walk.Player.Release();
        walk.Visit.Wait(2);
        walk.Picture("Recipes");
        Assert.True(IsDown());

        // A plain click is enough to move the scroll: the first sends it up, the second brings it
        // down again.
        walk.Player.Click("pull");
        walk.Visit.Wait(1);
        Assert.False(IsDown());
        walk.Player.Click("pull");
        walk.Visit.Wait(1);
        Assert.True(IsDown());
        walk.Picture("Clicked");

        // Searches anew at each call and takes a missing sheet and an inactive one alike as not
        // down.
        static bool IsDown() => Scenes.FindObject("sheet") is { ActiveInHierarchy: true };
        walk.EndStep();
    }

    [Fact]
    public void The_safe_opens_once_its_dial_shows_popcorn()
    {
        using var walk = OfficeEndingVisit.StartAt("Table");
        // Pulled before the dial is touched, so the safe must refuse.
        PullLever(walk);
        walk.Picture("Refused");
        Assert.Contains("Office_Safe_Fail", walk.Visit.PlayedSounds);

        walk.Player.LookAt("SafeDial");
        // One notch is enough to bring the dial to the right picture.
        walk.Player.Scroll(-1);
        walk.Picture("Dialled");
        PullLever(walk);
        walk.Visit.Wait(1.2f);
        walk.Picture("Open");
        walk.Player.Take("honey");
        AssertIsDone();
        walk.Visit.Reload(TABLE);
        AssertIsDone();
        walk.EndStep();

        // An opened safe is finished with: neither dial nor lever can be selected, both right
        // after the opening and after a load.
        static void AssertIsDone() =>
            Assert.All((string[])["SafeDial", "SafeLever"], static handle =>
                Assert.False(Visit.FindObject(handle).Get<VXInteractiveObjectBase>()!.CanBeSelected())
            );
    }

    /// <summary>
    /// Things that are used up stay known to ItemManager but are inactive, so activity and not
    /// existence is asked for.
    /// </summary>
    static bool IsThere(ItemData kind) => ItemManager.GetItem(kind)!.Object.ActiveInHierarchy;

    /// <summary>
    /// Searches the scene at every read, so it also holds after a reload. Batteries that are not
    /// made yet are inactive and are listed as well.
    /// </summary>
    static List<CEOOfficeBattery> Batteries => Scenes.FindAll<CEOOfficeBattery>(includeInactive: true);

    /// <summary>
    /// The wait gives the thing time to settle in its socket and the table time to judge it.
    /// </summary>
    static void Lay(Walkthrough walk, string item, string socket)
    {
        walk.Player.Receive(item);
        walk.Player.PutOn(socket);
        walk.Visit.Wait(0.3f);
    }

    /// <summary>
    /// Does not check the outcome, so it also serves for pairs that make nothing.
    /// </summary>
    static void Summon(Walkthrough walk) => walk.Player.BringTo("ball", SUMMON_TIME);

    static void PullLever(Walkthrough walk) => walk.Player.Drag("SafeLever", 300, 0);

    static void AssertVerdict(Walkthrough walk, State verdict) => Assert.Equal(verdict, walk.Visit.Find<SummoningTable>().CurrentState);
}
