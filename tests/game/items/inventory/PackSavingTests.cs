/// <summary>"What is in your pack stays here until you are back", as the gates say.</summary>
public sealed class PackSavingTests
{
    /// <summary>
    /// The first row brings four items, enough to fill the pack's wells; the second leaves some
    /// free.
    /// </summary>
    [Theory]
    [InlineData("Hub", "Daycare_Bell", "Cartridge_Gloves", "power_glove", "party_hat", "glasses")]
    [InlineData("Annex", "Museum_Dance", "microphone", "spoon")]
    public void The_pack_is_as_it_was_on_the_next_visit(string level, string place, params string[] items)
    {
        using var visit = Start(level, place);
        var player = new DeskPlayer(visit);
        foreach (var item in items)
        {
            player.Receive(item);
            player.Pocket();
        }

        visit.Reload(place, seconds: 2);
        // The item's name is passed as the message, so a failure tells which one was lost.
        Assert.All(items, static item => Assert.True(FindItem(item).IsInInventory, item));

        // What was taken out is back where the level begins with it.
        player = new DeskPlayer(visit);
        player.TakeFromPocket(items[0]);
        // Throwing puts the item outside the pack, and the two seconds let it come to rest before
        // the reload. Afterwards it must be neither in the pack nor where it was thrown, but
        // attached at its start.
        player.Press(DesktopAction.Throw, thenWait: 2);
        visit.Reload(place, seconds: 2);
        Assert.Equal((false, true), (FindItem(items[0]).IsInInventory, FindItem(items[0]).AttachableItem!.IsAtStart));
    }

    /// <summary>Trophies are given anew as long as they are due, and what a dispenser gives is soon gone.</summary>
    [Theory]
    [InlineData("Hub")]
    [InlineData("Annex")]
    [InlineData("AnnexOvertime")]
    [InlineData("Dozewell")]
    [InlineData("DozewellOvertime")]
    [InlineData("OfficeEnding")]
    public void Whatever_fits_the_pack_is_saved(string level)
    {
        using var visit = Start(level, place: null);
        // Collects the names of offenders instead of a count, so a failure lists what lacks a
        // SaveObject. Inactive things are searched too, since they may appear later in the level.
        Assert.Empty(
            Scenes
                .FindAll<Pocketable>(includeInactive: true)
                .Where(static thing => thing.Object.Get<DespawnOnRelease>() is null && thing.Object.Get<SaveObject>() is null)
                .Select(static thing => thing.Object.Name)
                .Except(["trophy_key", "trophy_cube"])
        );
    }

    /// <summary>
    /// Includes inactive objects because items in a shut pack are inactive and would otherwise not
    /// be found.
    /// </summary>
    static Item FindItem(string name) => Scenes.FindAll<Item>(includeInactive: true).Find(item => item.Object.Name == name)!;

    /// <summary>
    /// The overtime levels reuse the scene of the plain ones and differ in the level passed along.
    /// A name without its own arm ends up in the office.
    /// </summary>
    static Visit Start(string level, string? place) =>
        level switch
        {
            "Hub" => Visit.To<Hub>(place),
            "Annex" => Visit.To<Annex>(place),
            "AnnexOvertime" => Visit.To<Annex>(place, level: static () => Levels.AnnexOvertime),
            "Dozewell" => Visit.To<Dozewell>(place),
            "DozewellOvertime" => Visit.To<Dozewell>(place, level: static () => Levels.DozewellOvertime),
            _ => Visit.To<Office>(place, level: static () => Levels.OfficeEnding),
        };
}
