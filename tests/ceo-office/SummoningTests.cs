using Vorlix.InteractionSystem;
using static SummoningTable;

/// <summary>The summoning table and the safe beside it, played with mouse and keys.</summary>
public sealed class SummoningTests
{
    const string TABLE = "CEOOffice_Table", SOCKET_1 = "SummoningIngredient_1", SOCKET_2 = "SummoningIngredient_2";

    [Fact]
    public void Honey_and_butter_make_a_battery_under_a_hand_on_the_ball()
    {
        using var game = Start();
        game.Visit.Find<CEOOfficeTrainerCharacter>().SetState((int)CEOOfficeTrainerCharacter.State.CleaningTable);
        Lay(game, "butter", SOCKET_1);
        AssertVerdict(game, State.NoIngredients);
        Lay(game, "honey", SOCKET_2);
        AssertVerdict(game, State.CorrectIngredients);
        game.Visit.UntilSaid("Tammy_CorrectIngredients_Line");
        game.Picture("Correct");

        game.Player.LookAt("ball");
        game.Player.Hold();
        game.Visit.Wait(0.5f);
        game.Picture("Begun");
        Assert.True(game.Player.Desk.Hints.Contains("Summoning_Key"));
        game.Visit.Wait(1.5f);
        game.Picture("Nearly");
        game.Visit.Until(() => !game.Visit.Find<SummoningTable>().IsSummoning, seconds: 2);
        game.Player.Release();
        game.Picture("Summoned");
        AssertVerdict(game, State.NoIngredients);
        string[] sounds = ["CrystalBall_OK", "SummoningTable_Cast_Loop", "SummoningTable_Appear"];
        Assert.Equal(sounds, game.Visit.PlayedSounds.Intersect(sounds));
        Assert.False(IsThere(OfficeItems.Honey) || IsThere(OfficeItems.Butter));
        game.Player.Take("Office_FirstBattery");

        // What was made and what was used up is known to the next visit.
        game.Player.PutOn("safe");
        game.Visit.Reload(TABLE);
        Assert.False(IsThere(OfficeItems.Honey) || IsThere(OfficeItems.Butter));
        Assert.Single(Batteries, static battery => battery.Object.ActiveInHierarchy);
        game.EndStep();
    }

    [Fact]
    public void A_hand_that_leaves_the_ball_too_soon_gets_everything_back()
    {
        using var game = Start();
        Lay(game, "butter", SOCKET_1);
        Lay(game, "honey", SOCKET_2);
        var (table, isTouched) = (game.Visit.Find<SummoningTable>(), false);
        table._CrystalBall.OnInteractionToggled.AddCallback(isTouching => isTouched = isTouching);

        game.Player.LookAt("ball");
        game.Player.Desk.Press(DesktopAction.RightHand);
        game.Visit.Until(() => table.IsSummoning, seconds: 2);
        game.Visit.Wait(2);
        Assert.False(SessionManager.IsSavingEnabled);
        game.Player.Desk.Release(DesktopAction.RightHand);
        game.Visit.Until(() => !isTouched, seconds: 1);
        game.Visit.Wait(SUMMON_CANCEL_TIME + 0.05f);
        Assert.False(table.IsSummoning);
        Assert.True(SessionManager.IsSavingEnabled);
        Assert.DoesNotContain(Batteries, static battery => battery.IsSpawned || battery.Object.ActiveSelf);
        game.Picture("Cancelled");

        // Both can be taken, and laid there again.
        game.Player.Take("honey");
        AssertVerdict(game, State.NoIngredients);
        game.Player.PutOn(SOCKET_2);
        AssertVerdict(game, State.CorrectIngredients);
        Summon(game);
        game.Player.Take("Office_FirstBattery");
        game.EndStep();
    }

    /// <summary>The press is at the ball's top, at its side, and where it meets its claw foot.</summary>
    [Theory]
    [InlineData(0, -5)]
    [InlineData(4, 4)]
    [InlineData(0, 9)]
    public void A_long_press_of_a_little_more_than_the_summoning_time_suffices(float right, float down)
    {
        using var game = Start();
        Lay(game, "butter", SOCKET_1);
        Lay(game, "honey", SOCKET_2);
        game.Player.AimError = new(right, down);
        game.Player.LookAt("ball");
        game.Visit.Wait(1);
        Assert.False(game.Visit.Find<SummoningTable>().IsSummoning);
        game.Player.Desk.Press(DesktopAction.RightHand);
        game.Visit.Wait(SUMMON_TIME + 0.5f);
        game.Player.Release();
        Assert.False(IsThere(OfficeItems.Honey));
        game.EndStep();
    }

    [Fact]
    public void Water_and_a_forecast_make_corn_beside_the_battery()
    {
        using var game = Start();
        Lay(game, "cheese", SOCKET_1);
        Lay(game, "Office_Stinger1", SOCKET_2);
        game.Picture("Stinger");
        Summon(game);
        Lay(game, "chalkboard", SOCKET_1);
        Lay(game, "sponge", SOCKET_2);
        AssertVerdict(game, State.WrongIngredients);
        game.Picture("Dry");

        game.Player.Take("sponge");
        game.Visit.Find<Sponge>().SetState((int)Sponge.State.Wet);
        game.Player.PutOn(SOCKET_2);
        game.Visit.Wait(0.3f);
        AssertVerdict(game, State.CorrectIngredients);
        Summon(game);
        game.Picture("Corn");
        game.Player.Take("corn");
        game.Player.Pocket();
        game.Player.Take("Office_FirstBattery");
        game.EndStep();
    }

    [Fact]
    public void The_verdict_on_two_ingredients_outlives_the_visit()
    {
        using var game = Start();
        Lay(game, "butter", SOCKET_1);
        Lay(game, "cheese", SOCKET_2);
        AssertVerdict(game, State.WrongIngredients);
        game.Picture("Wrong");
        Summon(game);
        Assert.False(game.Visit.Find<SummoningTable>().IsSummoning);

        game.Player.Take("butter");
        game.Player.Pocket();
        Lay(game, "honey", SOCKET_1);
        AssertVerdict(game, State.CorrectIngredients);
        game.Visit.Reload(TABLE);
        AssertVerdict(game, State.CorrectIngredients);
        Summon(game);
        game.Player.Take("Office_FirstBattery");
        game.EndStep();
    }

    [Fact]
    public void The_scroll_stays_down_until_it_is_pulled_again()
    {
        using var game = Start();
        game.Player.LookAt("pull");
        game.Player.Hold();
        game.Player.MoveMouse(0, 400);
        game.Picture("Pulled");
        game.Player.Release();
        game.Visit.Wait(2);
        game.Picture("Recipes");
        Assert.True(IsDown());

        game.Player.LookAt("pull");
        game.Player.Click();
        game.Visit.Wait(1);
        Assert.False(IsDown());
        game.Player.LookAt("pull");
        game.Player.Click();
        game.Visit.Wait(1);
        Assert.True(IsDown());
        game.Picture("Clicked");

        static bool IsDown() => Scenes.FindObject("sheet") is { ActiveInHierarchy: true };
        game.EndStep();
    }

    [Fact]
    public void The_safe_opens_for_what_Perk_loves()
    {
        using var game = Start();
        PullLever(game);
        game.Picture("Refused");
        Assert.Contains("Office_Safe_Fail", game.Visit.PlayedSounds);

        game.Player.LookAt("SafeDial");
        game.Player.Scroll(-1);
        game.Picture("Dialled");
        PullLever(game);
        game.Visit.Wait(1.2f);
        game.Picture("Open");
        game.Player.Take("honey");
        AssertIsDone();
        game.Visit.Reload(TABLE);
        AssertIsDone();
        game.EndStep();

        static void AssertIsDone() => Assert.All((string[])["SafeDial", "SafeLever"], static handle => Assert.False(Visit.FindObject(handle).Get<VXInteractiveObjectBase>()!.CanBeSelected()));
    }

    static bool IsThere(ItemData kind) => ItemManager.GetItem(kind)!.Object.ActiveInHierarchy;

    static List<CEOOfficeBattery> Batteries => Scenes.FindAll<CEOOfficeBattery>(includeInactive: true);

    static Walkthrough Start() => Walkthrough.StartIn<Office>(TABLE, level: static () => Levels.OfficeEnding);

    static void Lay(Walkthrough game, string item, string socket)
    {
        game.Player.Receive(item);
        game.Player.PutOn(socket);
        game.Visit.Wait(0.3f);
    }

    static void Summon(Walkthrough game) => game.Player.BringTo("ball", SUMMON_TIME);

    static void PullLever(Walkthrough game) => game.Player.Drag("SafeLever", 300, 0);

    static void AssertVerdict(Walkthrough game, State verdict) => Assert.Equal(verdict, game.Visit.Find<SummoningTable>().CurrentState);
}
