/// <summary>What has become of the creatures that were found, and not posted yet, when the game is loaded.</summary>
public sealed class FoundCreatureTests
{
    [Theory]
    [InlineData("Annex", "Burble", "Corky")]
    [InlineData("AnnexOvertime", "Eon", "Icky", "Kite")]
    [InlineData("Dozewell", "Rerun", "Tuber")]
    [InlineData("DozewellOvertime", "Leftover", "Watt")]
    public void A_found_creature_stays_where_it_is_and_keeps_quiet(string level, params string[] names)
    {
        // The start of the name picks the scene, the full name the level played in it.
        // "AnnexOvertime" goes to the Annex scene, but with the overtime level.
        using var visit = level.StartsWith("Annex")
            ? Visit.To<Annex>(level: () => level == "Annex" ? Levels.Annex : Levels.AnnexOvertime)
            : Visit.To<Dozewell>(level: () => level == "Dozewell" ? Levels.Dozewell : Levels.DozewellOvertime);
        foreach (var name in names)
        {
            var creature = visit.Find<ZedAveveBase>(name);
            // Stands at the teleport point closest to the creature before revealing it.
            visit.StandAt(
                VXTeleportManager.Points.MinBy(point => Vector3.Distance(point.Transform.Position, creature.Transform.Position))!.Data.Name
            );
            creature.Reveal(revealer: null);
            visit.Wait(5);
        }

        var places = FindPlaces();
        // The reveals above make sounds of their own. Clearing the list here means that only what
        // the load causes is judged.
        visit.PlayedSounds.Clear();
        visit.Reload(Walkthrough.Here!, seconds: 4);
        // Both lists follow the order of the names, so Zip pairs each creature with itself. The
        // second call looks the creatures up again in the loaded level.
        Assert.All(places.Zip(FindPlaces()), static places => Assert.Near(places.First, places.Second, 0.05f));
        Assert.DoesNotContain(visit.PlayedSounds, static sound => sound is "zedAveve_found" or "zedAveve_bark" or "zedAveve_impact");
        Assert.All(names, name => Assert.True(visit.Find<ZedAveveBase>(name).Item.InteractiveObject.CanBeSelected(), name));

        Vector3[] FindPlaces() => [.. names.Select(name => visit.Find<ZedAveveBase>(name).Transform.Position)];
    }
}
