/// <summary>Scenes build completely even with a model missing, because they reach its pieces through Part and Node, which never fail.</summary>
public sealed class MissingModelTests
{
    [Theory]
    [InlineData(nameof(Menu))]
    [InlineData(nameof(Ride))]
    [InlineData(nameof(Hub))]
    [InlineData(nameof(Training))]
    [InlineData(nameof(InputTest))]
    public void The_log_names_a_missing_model_once_and_nothing_else_goes_wrong(string scene)
    {
        var all = AllModels();
        var withoutAny = LoadWithout(scene, all);
        var used = Array.FindAll(all, model => withoutAny.Exists(error => error.Text.Contains(model)));
        Assert.NotEmpty(used);

        var faults = new List<string>();
        foreach (var model in used)
        {
            var errors = LoadWithout(scene, model);
            var named = errors.FindIndex(error => error.Text.Contains(model));
            faults.AddRange(errors.Where((_, i) => i != named).Select(error => $"Without {model}: {error.Text} [{error.Context}]\n{error.Stack}"));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }

    static string[] AllModels()
    {
        using var run = new Run();
        return [.. AssetFiles.Find("models", ".glb")];
    }

    /// <returns>The errors that were logged.</returns>
    static List<LogEntry> LoadWithout(string scene, params string[] models)
    {
        using var run = new Run();
        var errors = new List<LogEntry>();
        Log.IsSilent = true;
        Log.Written += entry => errors.AddRange(entry.Level == LogLevel.Error ? [entry] : []);
        foreach (var model in models)
            AssetFiles.Redirect(model, $"nowhere/{model}");

        Havrel.Initialize();
        Scenes.Load(scene);
        run.Tick(10);
        return errors;
    }
}
