/// <summary>
/// Checks the catapult in the overtime version of the wing: where the egg goes after a launch and
/// what the caveman says about it. The constructor lays the egg into the cup, so every test begins
/// with a loaded catapult. Tests that need an empty cup detach the egg themselves, and launches
/// come through named channels instead of a hand.
/// </summary>
public sealed class EggTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the visit has to stay first: the cup and the
    /// egg are looked up in the level that it loads.
    /// </summary>
    readonly Visit _visit = Visit.To<Annex>("Museum_Caveman", level: static () => Levels.AnnexOvertime);
    readonly ItemAttachPoint _cup = AttachPointManager.GetAttachPoint(AnnexItems.CatapultCup)!;
    readonly AttachableItem _egg = ItemManager.GetItem(AnnexItems.Egg)!.AttachableItem!;

    public EggTests()
    {
        _egg.ForceAttach(_cup, forceDetachFirst: true);
        _visit.Wait(0.5f);
    }

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void An_egg_that_misses_the_claws_is_soon_back_in_the_catapult_and_the_caveman_says_why()
    {
        NamedAssets.Channel("Dinosaurs_LunchPushed").Invoke();

        _visit.Until(() => !_egg.IsAttached, seconds: 3, "the egg flies");
        _visit.Until(() => _cup.AttachedItem == _egg, seconds: 5, "the egg is back");
        _visit.UntilSaid("Caveman_Missed_Line");
        Assert.Equal(ZedAveveBase.State.Hidden, Creatures.Kite.SavedState);
    }

    [Fact]
    public void The_caveman_also_answers_a_launch_without_an_egg()
    {
        // The egg is detached with a timeout and then switched off, so that the cup cannot catch
        // it again before the launch.
        _egg.ForceDetach(useAttachTimeout: true);
        _egg.Object.ActiveSelf = false;
        NamedAssets.Channel("Dinosaurs_LunchPushed").Invoke();
        _visit.UntilSaid("Caveman_Empty_Line");
    }

    [Fact]
    public void Whoever_has_not_seen_the_bird_take_the_egg_hears_of_it_from_the_caveman()
    {
        _egg.ForceDetach(useAttachTimeout: true);
        _egg.Transform.Position = Visit.FindObject("claws").Transform.Position;
        _visit.UntilSaid("Caveman_Caught_Line");
    }

    /// <param name="height">Metres from the cup at which the player looks.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(-0.2f)]
    public void What_does_not_fit_the_cup_stays_in_the_hand(float height)
    {
        var player = new DeskPlayer(_visit);
        _egg.ForceDetach(useAttachTimeout: true);
        _egg.Object.ActiveSelf = false;
        player.Receive(Creatures.Gem.Name);
        player.PutOn(_cup.Transform.Position + height * Vector3.UnitY);
        Assert.Equal(Creatures.Gem.Name, DeskPlayer.HeldBy());
        Assert.True(player.Desk.Hints.Contains("Desk_DoesNotFit"));
    }

    [Fact]
    public void Firing_again_and_again_takes_no_egg_out_of_the_air()
    {
        // The second shot comes 2.3 seconds after the first, while the egg is still out, and must
        // not disturb its return. The third shows that the catapult still works: after 2.5 seconds
        // the egg is away.
        Fire();
        _visit.Wait(2.3f);
        Fire();
        _visit.Until(() => _cup.AttachedItem == _egg, seconds: 2, "the egg is back");
        _visit.Wait(1);
        Fire();
        _visit.Wait(2.5f);
        Assert.False(_egg.IsAttached);

        static void Fire() => NamedAssets.Channel("Dinosaurs_CatapultFired").Invoke();
    }
}
