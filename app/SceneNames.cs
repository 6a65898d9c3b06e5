/// <summary>The scenes as the command line knows them: by the names of their builders, in capital or small letters.</summary>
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

    /// <summary>The name by which the game loads the scene that is meant.</summary>
    public static string Find(string wanted)
    {
        var found = Scenes.Builders.FirstOrDefault(scene => Matches(scene.GetType().Name) || Matches(scene.Name));
        return found?.Name ?? throw new OptionException($"There is no scene \"{wanted}\", only {List()}");

        bool Matches(string name) => name.Equals(wanted, StringComparison.OrdinalIgnoreCase);
    }

    static string List() => string.Join(", ", Scenes.Builders.Select(static scene => scene.GetType().Name));
}
