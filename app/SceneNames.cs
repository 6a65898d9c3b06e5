/// <summary>Scene names on the command line: the scene builders' class names, case-insensitive.</summary>
static class SceneNames
{
    public static string All
    {
        get
        {
            using var run = new Run();
            Havrel.Initialize();
            return List();
        }
    }

    /// <summary>Resolves a name from the command line to the name that the scene is loaded by.</summary>
    public static string Find(string wanted)
    {
        var found = Scenes.Builders.FirstOrDefault(scene => Matches(scene.GetType().Name) || Matches(scene.Name));
        return found?.Name ?? throw new OptionException($"There is no scene \"{wanted}\", only {List()}");

        bool Matches(string name) => name.Equals(wanted, StringComparison.OrdinalIgnoreCase);
    }

    static string List() => string.Join(", ", Scenes.Builders.Select(static scene => scene.GetType().Name));
}
