using System.Runtime.CompilerServices;

/// <summary>The folder with the project's sources, for tests of the files themselves and for what tests save.</summary>
internal static class SourceTree
{
    public static string Root { get; } = FindRoot();

    /// <param name="relative">Begins at the root, such as <c>tests/first-room.png</c>.</param>
    public static string PathOf(string relative) => Path.Combine(Root, relative);

    /// <summary>The folder that an environment variable names, from the root on if it isn't a full path. Null if there is none.</summary>
    public static string? FolderIn(string variable) =>
        Environment.GetEnvironmentVariable(variable) is { Length: > 0 } folder ? PathOf(folder) : null;

    static string FindRoot([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../.."));
}
