/// <summary>Scenes build completely even with a model missing, because they reach its pieces through Part and Node, which never fail.</summary>
public sealed class MissingModelTests
{
    [Theory]
    [InlineData(nameof(Menu))]
    [InlineData(nameof(Hub))]
    [InlineData(nameof(Training))]
    [InlineData(nameof(InputTest))]
    public void The_log_names_a_missing_model_once_and_nothing_else_goes_wrong(string scene)
    {
        // Faults are gathered over all the models before the check, so one failure lists every
        // model that causes trouble.
        var faults = new List<string>();
        foreach (var model in AssetFiles.Find("models", ".glb"))
        {
            using var run = new Run();
            var errors = new List<LogEntry>();
            Log.IsSilent = true;
            Log.Written += entry => errors.AddRange(entry.Level == LogLevel.Error ? [entry] : []);
            // The redirection must come before the game is initialized and the scene loaded, or
            // the model would be found as usual.
            AssetFiles.Redirect(model, "nowhere");
            Havrel.Initialize();
            Scenes.Load(scene);
            for (var i = 0; i < 10; i++)
                run.Tick();

            // The first error that names the model is expected and skipped; a second one counts as
            // a fault. If none names it the index is -1, nothing is skipped, and any error counts.
            var named = errors.FindIndex(error => error.Text.Contains(model));
            faults.AddRange(errors.Where((_, i) => i != named).Select(error => $"Without {model}: {error.Text} [{error.Context}]\n{error.Stack}"));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }
}
