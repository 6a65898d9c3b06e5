/// <summary>The saved games in <c>app/saves</c>, which only a development build has.</summary>
public static class SavedGames
{
    static readonly string _folder = Path.Combine(AppContext.BaseDirectory, "saves");

    /// <summary>The names of the levels that have any.</summary>
    public static string[] Levels =>
        Directory.Exists(_folder)
            ? [.. Directory.GetDirectories(_folder).Select(static folder => Path.GetFileName(folder)).Order(StringComparer.Ordinal)]
            : [];

    /// <summary>The files of one level's saved games, each a slot of its own.</summary>
    public static string[] Of(string level) =>
        Directory.Exists(Path.Combine(_folder, level))
            ? [.. Directory.GetFiles(Path.Combine(_folder, level)).Order(StringComparer.Ordinal)]
            : [];
}
