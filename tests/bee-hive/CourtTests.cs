/*
 * Plays the scenes at the queen's throne, from fitting and stealing her shoe to the knights who
 * bar the way to her. Each test builds and disposes a walkthrough of its own, so none relies on
 * another's progress. The player acts through mouse and keys, and the tests then read the queen's
 * state, the spoken lines and the place where the player stands. A reload of the scene in mid-test
 * shows what a saved game keeps.
 */
using static QueenBeeCharacter;

/// <summary>The queen with her shoe and her knights, played with mouse and keys.</summary>
public sealed class CourtTests
{
    [Fact]
    public void The_queen_gives_her_medal_for_a_shoe_and_can_be_robbed_of_it()
    {
        using var walk = Start();
        walk.Player.Receive("queen_shoe");
        walk.FitShoe();
        AssertState(walk, State.ShoeFitted);

        // A shoe that is let go half-way slides home again.
        walk.Player.Pocket();
        Slide(walk, 60);
        AssertState(walk, State.ShoeFitted);

        // The length of the pull decides: 60 let the shoe slide back, while 400 takes it off for
        // good.
        Slide(walk, 400);
        AssertState(walk, State.ShoeStolen);
        Assert.True(
            ItemManager.GetItem(DozewellItems.Shoe)!.InteractiveObject.IsWithinReachFrom(VXTeleportManager.GetCurrentPoint()!),
            "the shoe fell within reach"
        );
        walk.Player.Take("queen_shoe");

        // A queen who was robbed no longer takes the shoe.
        walk.Player.PutOn("QueenFoot");
        AssertState(walk, State.ShoeStolen);
        walk.EndStep();
    }

    [Fact]
    public void Whatever_is_thrown_at_the_queen_she_gives_her_medal()
    {
        using var walk = Start();
        walk.Player.Receive("queen_shoe");
        BallThrower.Place(walk.Visit.Find<QueenBeeCharacter>());
        // No assertion follows, so the test passes when the fitting runs to its end with the
        // thrower in place.
        walk.FitShoe();
    }

    [Fact]
    public void The_queen_sees_a_shoe_past_her_knights()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Gate");
        walk.Player.Receive("queen_shoe");
        walk.GoTo("Hive_Hall");
        walk.Visit.UntilSaid("Queen_Shoe_Line");
        walk.EndStep();
    }

    [Fact]
    public void The_queen_asks_again_for_a_shoe_that_only_hangs_on_her_toes()
    {
        using var walk = Start();
        walk.Player.Receive("queen_shoe");
        walk.Player.PutOn("QueenFoot");
        walk.Visit.UntilSaid("Queen_Further_Line", seconds: 3);
        // The line has to fall silent first, or the wait below would be met by the first saying of
        // it and prove no repetition.
        walk.Visit.Until(static () => !Visit.IsSaid("Queen_Further_Line"), seconds: 12);
        walk.Visit.UntilSaid("Queen_Further_Line", seconds: 13);
        walk.SlideShoeHome();
        walk.EndStep();
    }

    [Fact]
    public void What_the_queen_has_on_her_foot_is_still_there_on_the_next_visit()
    {
        using var walk = Start();
        walk.Player.Receive("queen_shoe");
        AssertKept(State.NoShoe);
        walk.Player.Receive("queen_shoe");
        walk.Player.PutOn("QueenFoot");
        AssertKept(State.PartialShoe);

        walk.SlideShoeHome();
        walk.Player.Pocket();
        AssertKept(State.ShoeFitted);

        // Saved in the middle of a theft, the shoe is on again, and nobody is held.
        walk.Player.Hold("worn_shoe");
        // The same 60 as a harmless slide, but the hand still holds the shoe, so the state in
        // between can be seen. The button is let go only after the reload, which therefore falls
        // in the middle of the theft.
        walk.Player.MoveMouse(0, 60);
        Assert.Equal(State.ShoePartiallyStolen, walk.Visit.Find<QueenBeeCharacter>().CurrentState);
        walk.Visit.Reload("Hive_Throne");
        walk.Player.Release();
        AssertState(walk, State.ShoeFitted);

        Slide(walk, 400);
        AssertKept(State.ShoeStolen);
        Assert.Empty(walk.Visit.Errors);

        // Checks the state on both sides of a reload, then that just one of the two shoe objects
        // shows. With PartialShoe or ShoeFitted it is the one on the foot; with NoShoe or
        // ShoeStolen it is the item, and the worn one is hidden.
        void AssertKept(State state)
        {
            AssertState(walk, state);
            walk.Visit.Reload("Hive_Throne");
            AssertState(walk, state);
            var isOnFoot = state is State.PartialShoe or State.ShoeFitted;
            Assert.Equal(isOnFoot, Visit.FindObject("worn_shoe").ActiveInHierarchy);
            Assert.Equal(!isOnFoot, ItemManager.GetItem(DozewellItems.Shoe)!.Object.ActiveInHierarchy);
        }
    }

    [Fact]
    public void While_Otto_is_something_else_the_knights_know_of_no_keeper()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Gate");
        walk.Visit.TuneTelevision(3);
        walk.Player.TeleportTo("Hive_Hall");
        walk.Visit.UntilSaid("Knight2_KeeperAway_Line");
    }

    [Fact]
    public void In_clear_air_the_knights_see_off_the_keeper_and_the_way_to_the_throne_is_free()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Hive_Panel");
        walk.Visit.TuneTelevision(1);
        walk.MeetKeeper();
        walk.Player.TeleportTo("Hive_Hall");
        walk.Visit.UntilSaid("Knight2_NoVisits_Line");
        // The aim at the throne must leave the player in the hall, which shows that the way is
        // barred before the smoker is clogged.
        walk.Player.AimTeleport("Hive_Throne");
        Assert.Equal("Hive_Hall", Walkthrough.Here);
        walk.Picture("Barred");

        walk.Visit.Find<BeeSmoker>().SetIsClogged(true);
        walk.Visit.UntilSaid("Knight2_Attack_Line");
        walk.Visit.Wait(2);
        walk.Picture("TakeOff");
        walk.Player.LookAt(walk.Visit.Find<BeeKeeperCharacter>().BodyRefs._Head!.Position);
        walk.Picture("Attack");
        walk.Visit.Wait(2);
        walk.Picture("Circling");
        walk.Visit.Until(() => !VXTeleportManager.GetLocked(), seconds: 12, "the keeper has fled");
        Assert.DoesNotContain(Scenes.FindAll<KnightBeeCharacter>(includeInactive: true), static knight => knight.Object.ActiveInHierarchy);
        walk.Player.TeleportTo("Hive_Throne");
        // The knights must also stay away after a load, not only in the visit that drove them off.
        walk.Visit.Reload("Hive_Throne");
        Assert.DoesNotContain(Scenes.FindAll<KnightBeeCharacter>(includeInactive: true), static knight => knight.Object.ActiveInHierarchy);
        walk.EndStep();
    }

    static Walkthrough Start() => Walkthrough.StartIn<Dozewell>("Hive_Throne");

    static void Slide(Walkthrough walk, float down) => walk.Player.Drag("worn_shoe", 0, down);

    /// <summary>
    /// Waits a second so that a sliding shoe can settle before the state is read. Each check also
    /// demands that teleporting is unlocked, so a scene that leaves the player stuck fails here
    /// even if the queen's state is right.
    /// </summary>
    static void AssertState(Walkthrough walk, State state)
    {
        walk.Visit.Wait(1);
        Assert.Equal(state, walk.Visit.Find<QueenBeeCharacter>().CurrentState);
        Assert.False(VXTeleportManager.GetLocked());
    }
}
