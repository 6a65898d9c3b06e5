/// <summary>Where the command line starts the game: a scene or a level, and maybe a teleport point. Names are case-insensitive.</summary>
/// <param name="Name">A scene builder's class name, or the name of a level.</param>
/// <param name="Point">The full name of a teleport point.</param>
sealed record StartLocation(string Name, string? Point)
{
    const char SEPARATOR = '@';

    /// <summary>The names that <c>--scene</c> takes.</summary>
    public static string AllNames
    {
        get
        {
            using var run = NewRun();
            return string.Join(", ", Names);
        }
    }

    static IEnumerable<string> Names =>
        Scenes
            .Builders.Select(static scene => scene.GetType().Name)
            .Union(DirectStart.AllLevels.Where(static level => !level.IsMenu).Select(static level => level.Name));

    /// <summary>Checks the names in a run of its own, since a scene knows its teleport points only once it is built.</summary>
    /// <param name="name">Null for the first scene.</param>
    /// <param name="point">A full name such as Lobby_Counter, or its end if no other point shares that.</param>
    public static StartLocation Find(string? name, string? point)
    {
        using var run = NewRun();
        var found = name is null ? Names.First() : Names.FirstOrDefault(known => Matches(known, name));
        var location = new StartLocation(
            found ?? throw new OptionException($"There is no scene \"{name}\", only {string.Join(", ", Names)}"),
            null
        );
        if (point is null)
            return location;

        location.Load();
        run.Tick();
        var points = DirectStart.PointNames.ToList();
        var matches = points.FindAll(known => Matches(known, point));
        if (matches.Count == 0)
            matches = points.FindAll(known => known.EndsWith($"_{point}", StringComparison.OrdinalIgnoreCase));

        return matches.Count == 1
            ? location with
            {
                Point = matches[0],
            }
            : throw new OptionException(
                $"\"{point}\" is not one place of {found}, which has {(points.Count == 0 ? "none" : string.Join(", ", points))}"
            );
    }

    /// <summary>Reads what <see cref="ToString"/> wrote into a recording.</summary>
    public static StartLocation Parse(string text) =>
        text.Split(SEPARATOR, 2) is [var name, var point] ? Find(name, point) : Find(text, null);

    public void Load()
    {
        var level = DirectStart.AllLevels.FirstOrDefault(level => level.Name == Name);
        DirectStart.Load(level?.Scene ?? Scenes.Builders.First(scene => scene.GetType().Name == Name).Name, level, Point);
    }

    public override string ToString() => Point is null ? Name : $"{Name}{SEPARATOR}{Point}";

    static bool Matches(string known, string wanted) => known.Equals(wanted, StringComparison.OrdinalIgnoreCase);

    static Run NewRun()
    {
        var run = new Run();
        Log.IsSilent = true;
        Havrel.Initialize();
        return run;
    }
}
