/*
 * Puts one bad value into a saved game, launches the game on it and checks what still loads. The
 * first test lets a launch write the slot and the second builds it from a record; both then swap a
 * single JSON node found by NodeAt. The third has the game itself save a state index that may not
 * exist. Launches run one after another as SaveFixtures and hand over state only through the files
 * in _folder.
 */
using System.Text.Json.Nodes;

/// <summary>One impossible value in a slot costs the player that record, and nothing else.</summary>
public sealed class DamagedSlotTests : IDisposable
{
    static readonly Vector3 _moved = new(1, 2, 3);

    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    string SlotFile => Path.Combine(_folder, SaveManager.GetFileName(1));

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// 1e39 is beyond float's maximum of about 3.4e38 and 1e400 beyond double's, while -1e30 fits a
    /// float and must still be refused. The paths count on Stool's record being transforms/0, which
    /// is why hitsTheStool is true only for damage inside transforms.
    /// </summary>
    [Theory]
    [InlineData("levelSaveData/0/transforms/0/rotation/w", "99", true)]
    [InlineData("levelSaveData/0/transforms/0/position/x", "1e39", true)]
    [InlineData("levelSaveData/0/transforms/0/position/y", "-1e30", true)]
    [InlineData("levelSaveData/0/transforms/0/scale/z", "1e400", true)]
    [InlineData("levelSaveData/0/transforms/0/position/z", "\"NaN\"", true)]
    [InlineData("levelSaveData/0/transforms/0/id", "null", true)]
    [InlineData("levelSaveData/0/transforms/0", "[]", true)]
    [InlineData("levelSaveData/0/stateMachines", "{}", false)]
    [InlineData("levelSaveData/0/levelCompleted", "\"yes\"", false)]
    [InlineData("currentHandSkin", "5", false)]
    [InlineData("totalPlayTime", "1e39", false)]
    [InlineData("optionsData/Audio/MusicVolume", "99", false)]
    [InlineData("optionsData/Movement/SnapMode", "1e39", false)]
    public void A_damaged_record_is_dropped_the_file_is_kept_aside_and_the_rest_loads(string path, string value, bool hitsTheStool)
    {
        using (var game = new SaveFixture(_folder, PlaceFurniture))
        {
            Find("Stool").Position = Find("Table").Position = _moved;
            game.Save();
        }

        var slot = JsonNode.Parse(File.ReadAllText(SlotFile))!;
        // For the text null, Parse returns a null reference, which ReplaceWith stores as a JSON
        // null. Numbers keep their text, so 1e400 reaches the file unchanged.
        NodeAt(slot, path).ReplaceWith(JsonNode.Parse(value));
        var damaged = slot.ToJsonString();
        File.WriteAllText(SlotFile, damaged);

        using (var game = new SaveFixture(_folder, PlaceFurniture))
        {
            Assert.Equal((hitsTheStool ? Vector3.Zero : _moved, _moved), (Find("Stool").Position, Find("Table").Position));
            Assert.Equal((1, OptionsManager.VXSnapMode.Snap45), (OptionsManager.Data.Audio.MusicVolume, OptionsManager.SnapMode));
            Assert.Single(game.LogLines, static line => line.Contains("is left out"));

            // The copy is compared after another save, which must not touch it. The empty Errors
            // shows that dropping a record is logged below the error level.
            game.Save();
            Assert.Equal(damaged, File.ReadAllText(SlotFile + ".damaged"));
            Assert.Empty(game.Errors);
        }
    }

    [Theory]
    [InlineData("Audio/MusicVolume", "99")]
    [InlineData("Audio/SFXVolume", "-1")]
    [InlineData("Movement/SnapMode", "44")]
    [InlineData("Movement/TurningMode", "\"smooth\"")]
    [InlineData("Movement/SmoothSensitivity", "1e39")]
    [InlineData("Language", "{}")]
    public void An_impossible_option_costs_that_option_alone(string path, string value)
    {
        using var run = new Run();
        // MusicVolume and SnapMode differ from their defaults, 1 and Snap45, so a reset that
        // spread to them from another option would show.
        var options = new OptionsManager.VXOptionsData
        {
            Movement = new()
            {
                TurningMode = OptionsManager.VXTurningMode.Smooth,
                SnapMode = OptionsManager.VXSnapMode.Snap90,
                SmoothSensitivity = 0.25f,
                SeatedMode = true,
            },
            Audio = new() { MusicVolume = 0.25f, SFXVolume = 0.75f },
            Language = SystemLanguage.Korean,
        };
        var slot = JsonNode.Parse(RecordJson.Write(new SaveSlotData { slotInUse = true, optionsData = options }))!;
        var expected = slot.DeepClone();
        NodeAt(slot, $"optionsData/{path}").ReplaceWith(JsonNode.Parse(value));
        // The default is cloned because a JsonNode can have only one parent. For Audio/MusicVolume
        // the expected record thus has 1 there and keeps SFXVolume at 0.75.
        NodeAt(expected, $"optionsData/{path}")
            .ReplaceWith(NodeAt(JsonNode.Parse(RecordJson.Write(new OptionsManager.VXOptionsData()))!, path).DeepClone());
        File.WriteAllText(SlotFile, slot.ToJsonString());

        using var game = new SaveFixture(_folder);
        Assert.Equal(expected["optionsData"]!.ToJsonString(), RecordJson.Write(OptionsManager.Data));
        Assert.Single(game.LogLines, static line => line.Contains("is left out"));
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 0)]
    [InlineData(-1, 0)]
    public void An_object_whose_saved_state_does_not_exist_starts_anew(int saved, int restored)
    {
        // Launch 0 finds no file, starts in state 0 and saves the index; launch 1 reads it. A
        // saved 2 must come back as 0 with a log line, a saved 1 as 1 without.
        for (var launch = 0; launch < 2; launch++)
        {
            using var game = new SaveFixture(_folder, static () =>
                SaveObject.Persist(new SceneObject("Lamp").Add(new Lamp()).Object, "Lamp", new SavableStateMachine())
            );
            var lamp = SaveFixture.Find<Lamp>("Lamp");
            Assert.Equal(launch == 0 ? 0 : restored, lamp.CurrentStateIndex);
            Assert.Equal(launch == 1 && saved != restored, game.LogLines.Exists(static line => line.Contains("is left out")));
            lamp.SetState(saved);
            game.Save();
        }
    }

    /// <summary>
    /// A key that parses as an integer indexes an array, any other names a property. A wrong path
    /// ends in an exception and not in an undamaged slot.
    /// </summary>
    static JsonNode NodeAt(JsonNode root, string path) =>
        path.Split('/').Aggregate(root, static (node, key) => (int.TryParse(key, out var index) ? node[index] : node[key])!);

    static Transform Find(string name) => Scenes.FindObject(name)!.Transform;

    static void PlaceFurniture()
    {
        foreach (var name in (string[])["Stool", "Table"])
            SaveObject.Persist(
                new SceneObject(name),
                name,
                new SavableTransform { _settings = new(SavableTransform.Space.World, position: true, rotation: true, scale: true) }
            );
    }

    sealed class Lamp : StateMachine
    {
        public enum State
        {
            Off = 0,
            On = 1,
        }

        protected override void SetType() => StateMachineType = Type.Generic;
    }
}
