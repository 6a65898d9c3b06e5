namespace Engine;

/// <summary>
/// The one way to the files that the game loads. Names are relative to the folder "assets" beside the program, with forward
/// slashes: "models/lobby.glb".
/// </summary>
public static class AssetFiles
{
    static string Root { get; } = Path.Combine(AppContext.BaseDirectory, "assets");

    public static string PathOf(string name) =>
        Run.HasCurrent && Run.Get<Redirects>().Paths.TryGetValue(name, out var redirected) ? redirected : Path.Combine(Root, name);

    /// <summary>Lets this run look for an asset somewhere else: to try out a new one, or to see how the game does without.</summary>
    public static void Redirect(string name, string path) => Run.Get<Redirects>().Paths[name] = path;

    public static bool Exists(string name) => File.Exists(PathOf(name));

    /// <summary>The file's bytes, or null with a line in the log.</summary>
    public static byte[]? Read(string name)
    {
        try
        {
            return File.ReadAllBytes(PathOf(name));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The asset {name} can't be read: {exception.Message}");
            return null;
        }
    }

    /// <summary>Names of all files in a folder with this ending, in order.</summary>
    public static IEnumerable<string> Find(string folder, string extension) =>
        Directory.Exists(PathOf(folder))
            ? Directory.EnumerateFiles(PathOf(folder), "*" + extension, SearchOption.AllDirectories).Select(path => Path.GetRelativePath(Root, path).Replace('\\', '/')).Order(StringComparer.Ordinal)
            : [];

    sealed class Redirects
    {
        public Dictionary<string, string> Paths { get; } = [];
    }
}
