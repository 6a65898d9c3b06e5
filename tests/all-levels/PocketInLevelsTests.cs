/// <summary>
/// The player's pack in other rooms, with items that are hard to stow: crates of many colliders, things with a valve, a counter as high as
/// the pack.
/// </summary>
public sealed class PocketInLevelsTests
{
    [Theory]
    [InlineData(nameof(Training), null, "crate", "stool", "box_small")]
    [InlineData(nameof(Hub), "Lobby_Counter", "duck", "pencil")]
    [InlineData(nameof(Workshop), "Gym_Pocket", "spray_can", "matchbox")]
    public void An_awkward_thing_comes_out_of_the_far_well_and_goes_back(string scene, string? place, params string[] things)
    {
        using var visit = scene switch
        {
            nameof(Hub) => Visit.To<Hub>(place),
            nameof(Training) => Visit.To<Training>(place),
            _ => Visit.To<Workshop>(place),
        };
        var player = new DeskPlayer(visit);
        // The training starts without the pack.
        Player.instance!.ToggleFannyPack(true);
        var pack = Player.instance._FannyPack!;
        foreach (var name in things)
        {
            var thing = Visit.FindObject(name);
            var layers = LayersOf(thing);
            pack.AddItem(thing.Get<AttachableItem>()!);
            player.TakeFromPocket(name);
            Assert.Equal(name, DeskPlayer.HeldBy());
            // A seat on it, such as the matchbox's drawer, is still nothing that a hand could take.
            Assert.Equal(layers, LayersOf(thing));

            player.Pocket();
            Assert.True(thing.Get<Item>()!.IsInInventory, $"the {name} is back in the pack");
            thing.Get<AttachableItem>()!.ForceDetach();
            thing.ActiveSelf = false;
        }

        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void A_hollow_thing_goes_into_the_well_that_it_is_held_over()
    {
        using var visit = Visit.To<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        var player = new DeskPlayer(visit);
        player.Receive("code_ring");
        player.Pocket();
        Assert.True(Walkthrough.IsInPack("code_ring"));
        player.TakeFromPocket("code_ring");
        Assert.Equal("code_ring", DeskPlayer.HeldBy());
    }

    static int[] LayersOf(SceneObject thing) => [.. thing.GetAllInChildren<Collider>().Select(static collider => collider.Object.Layer)];
}
