/*
 * Checks that a level still runs when its record in a saved game is full of wrong values. The test
 * reads a sound save, has Damage replace forty values in that one level's record, and writes the
 * result into a temporary save folder. That must happen before the visit is opened on this folder.
 * The slot must then still count as used, the level must load, allow teleporting and save again,
 * and no error may be logged.
 */
using System.Text.Json.Nodes;

/// <summary>Whatever has happened to a saved game, the level can be played, and nothing in it fails.</summary>
public sealed class DamagedGameTests : IDisposable
{
    /// <summary>
    /// Each entry is JSON text, so strings bring their own quotes. 2147483647 is the largest int,
    /// 1e39 is beyond a float and 1e400 beyond a double.
    /// </summary>
    static readonly string[] _absurdities =
    [
        "null",
        "-1",
        "2",
        "99",
        "0.5",
        "2147483647",
        "1e39",
        "1e400",
        "true",
        "false",
        "\"\"",
        "\"nobody\"",
        "[]",
        "[[1]]",
        "{}",
        "{\"x\":1}",
    ];

    readonly SaveFolder _saves = new();

    public void Dispose() => _saves.Dispose();

    [Theory]
    [InlineData("Annex", "FitGear")]
    [InlineData("Dozewell", "TuneReactor")]
    public void A_level_with_damage_all_over_its_save_can_be_played(string levelName, string step)
    {
        var saved = File.ReadAllText(SavedGames.Of(levelName).Single(file => Path.GetFileNameWithoutExtension(file) == step));
        File.WriteAllText(_saves.File, Damage(saved, levelName, seed: 1, count: 40));

        using var visit = Visit.To<Menu>(dataFolder: _saves.Path);
        Assert.True(SaveManager.instance!.GetSaveDataFromSlot(0).slotInUse);
        visit.LoadGame(DirectStart.AllLevels.First(level => level.Name == levelName));
        visit.Wait(2);

        visit.Until(VXTeleportManager.CanTeleport, seconds: 10);
        Assert.True(SessionManager.instance!.SaveSessionData());
        Assert.Empty(visit.Errors);
    }

    /// <summary>Puts something impossible, or merely wrong, into random places of the level's record.</summary>
    static string Damage(string saved, string levelName, int seed, int count)
    {
        // A fixed seed repeats the same damage in each run, so a failure can be reproduced.
        var random = new Random(seed);
        var slot = JsonNode.Parse(saved)!;
        var level = slot["levelSaveData"]!.AsArray().First(level => (string?)level!["levelName"] == levelName)!;
        for (var i = 0; i < count; i++)
        {
            // Gathered anew in each round, since a replacement can cut off a whole branch, whose
            // nodes no longer have a place in the tree. The name stays out, or the level could not
            // be recognised.
            var values = level
                .AsObject()
                .Where(static field => field.Key != "levelName")
                .SelectMany(static field => FindAll(field.Value))
                .ToList();
            values[random.Next(values.Count)].ReplaceWith(JsonNode.Parse(_absurdities[random.Next(_absurdities.Length)]));
        }

        return slot.ToJsonString();
    }

    /// <summary>
    /// Yields containers before their contents, so a whole array can be replaced as well as one
    /// number in it. A JSON null is a null reference here and is skipped.
    /// </summary>
    static IEnumerable<JsonNode> FindAll(JsonNode? node) =>
        node switch
        {
            null => [],
            JsonArray array => array.SelectMany(FindAll).Prepend(array),
            JsonObject record => record.SelectMany(static field => FindAll(field.Value)).Prepend(record),
            _ => [node],
        };
}
