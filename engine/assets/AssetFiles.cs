namespace Engine;

/// <summary>
/// All access to asset files. Names are relative to the "assets" folder beside the executable, with forward slashes:
/// "models/lobby/lobby.glb".
/// </summary>
public static class AssetFiles
{
    static string Root { get; } = Path.Combine(AppContext.BaseDirectory, "assets");

    public static bool HasFolder(string name) => Directory.Exists(Path.Combine(Root, name));

    public static string PathOf(string name) =>
        Run.HasCurrent && Run.Get<Redirects>().Paths.TryGetValue(name, out var redirected) ? redirected : Path.Combine(Root, name);

    /// <summary>Overrides an asset's path for this run: to try a replacement, or to test a missing file.</summary>
    public static void Redirect(string name, string path) => Run.Get<Redirects>().Paths[name] = path;

    public static bool Exists(string name) => File.Exists(PathOf(name));

    /// <summary>The file's bytes. Logs an error and returns null if it can't be read.</summary>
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

    /// <summary>The file's text. Logs an error and returns null if it can't be read.</summary>
    public static string? ReadText(string name) => Read(name) is { } bytes ? new StreamReader(new MemoryStream(bytes)).ReadToEnd() : null;

    /// <summary>Sorted names of all assets with this extension in a folder and its subfolders, including redirected ones.</summary>
    public static IEnumerable<string> Find(string folder, string extension)
    {
        var files = Directory.Exists(PathOf(folder))
            ? Directory.EnumerateFiles(PathOf(folder), "*" + extension, SearchOption.AllDirectories)
            : [];
        var redirected = Run.HasCurrent ? Run.Get<Redirects>().Paths.Keys : Enumerable.Empty<string>();
        return files
            .Select(path => Path.GetRelativePath(Root, path).Replace('\\', '/'))
            .Union(
                redirected.Where(name =>
                    name.StartsWith(folder + "/", StringComparison.Ordinal) && name.EndsWith(extension, StringComparison.Ordinal)
                )
            )
            .Order(StringComparer.Ordinal);
    }

    sealed class Redirects
    {
        public Dictionary<string, string> Paths { get; } = [];
    }
}
