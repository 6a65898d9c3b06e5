using Vorlix.Locomotion;
using static QueenBeeCharacter;

/// <summary>The queen with her shoe and her knights, played with mouse and keys.</summary>
public sealed class CourtTests
{
    [Fact]
    public void The_queen_gives_her_medal_for_a_shoe_and_can_be_robbed_of_it()
    {
        using var game = Start();
        game.Player.Receive("queen_shoe");
        game.FitShoe();
        AssertState(game, State.ShoeFitted);

        // A shoe that is let go half-way slides home again.
        game.Player.Pocket();
        Slide(game, 60);
        AssertState(game, State.ShoeFitted);

        Slide(game, 400);
        AssertState(game, State.ShoeStolen);
        game.Player.Take("queen_shoe");

        // A queen who was robbed no longer takes the shoe.
        game.Player.PutOn("QueenFoot");
        AssertState(game, State.ShoeStolen);
        game.EndStep();
    }

    [Fact]
    public void The_queen_sees_a_shoe_past_her_knights()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Hive_Gate");
        game.Player.Receive("queen_shoe");
        game.GoTo("Hive_Hall");
        game.Visit.UntilSaid("Queen_Shoe_Line");
        game.EndStep();
    }

    [Fact]
    public void What_the_queen_has_on_her_foot_is_still_there_on_the_next_visit()
    {
        using var game = Start();
        game.Player.Receive("queen_shoe");
        AssertKept(State.NoShoe);
        game.Player.Receive("queen_shoe");
        game.Player.PutOn("QueenFoot");
        AssertKept(State.PartialShoe);

        game.SlideShoeHome();
        game.Player.Pocket();
        AssertKept(State.ShoeFitted);

        // Saved in the middle of a theft, the shoe is on again, and nobody is held.
        game.Player.LookAt("worn_shoe");
        game.Player.Hold();
        game.Player.MoveMouse(0, 60);
        Assert.Equal(State.ShoePartiallyStolen, game.Visit.Find<QueenBeeCharacter>().CurrentState);
        game.Visit.Reload("Hive_Throne");
        game.Player.Release();
        AssertState(game, State.ShoeFitted);

        Slide(game, 400);
        AssertKept(State.ShoeStolen);
        Assert.Empty(game.Visit.Errors);

        void AssertKept(State state)
        {
            AssertState(game, state);
            game.Visit.Reload("Hive_Throne");
            AssertState(game, state);
            var isOnFoot = state is State.PartialShoe or State.ShoeFitted;
            Assert.Equal(isOnFoot, Visit.FindObject("worn_shoe").ActiveInHierarchy);
            Assert.Equal(!isOnFoot, ItemManager.GetItem(DozewellItems.Shoe)!.Object.ActiveInHierarchy);
        }
    }

    [Fact]
    public void In_clear_air_the_knights_see_off_the_keeper_and_the_way_to_the_throne_is_free()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Hive_Panel");
        game.Visit.TuneTelevision(1);
        game.MeetKeeper();
        game.Player.TeleportTo("Hive_Hall");
        game.Visit.UntilSaid("Knight2_NoVisits1_Line");
        game.Player.AimTeleport("Hive_Throne");
        Assert.Equal("Hive_Hall", Walkthrough.Here);
        game.Picture("Barred");

        game.Visit.Find<BeeSmoker>().SetIsClogged(true);
        game.Visit.UntilSaid("Knight2_Attack_Line");
        game.Visit.Wait(2);
        game.Picture("TakeOff");
        game.Player.LookAt(game.Visit.Find<BeeKeeperCharacter>().BodyRefs._Head!.Position);
        game.Picture("Attack");
        game.Visit.Wait(2);
        game.Picture("Circling");
        game.Visit.Until(() => !VXTeleportManager.GetLocked(), seconds: 12, "the keeper has fled");
        Assert.DoesNotContain(Scenes.FindAll<KnightBeeCharacter>(includeInactive: true), static knight => knight.Object.ActiveInHierarchy);
        game.Player.TeleportTo("Hive_Throne");
        game.Visit.Reload("Hive_Throne");
        Assert.DoesNotContain(Scenes.FindAll<KnightBeeCharacter>(includeInactive: true), static knight => knight.Object.ActiveInHierarchy);
        game.EndStep();
    }

    static Walkthrough Start() => Walkthrough.StartIn<Dozewell>("Hive_Throne");

    static void Slide(Walkthrough game, float down) => game.Player.Drag("worn_shoe", 0, down);

    static void AssertState(Walkthrough game, State state)
    {
        game.Visit.Wait(1);
        Assert.Equal(state, game.Visit.Find<QueenBeeCharacter>().CurrentState);
        Assert.False(VXTeleportManager.GetLocked());
    }
}
