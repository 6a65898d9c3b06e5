using System.Runtime.CompilerServices;

/// <summary>The folder with the project's sources, for tests of the files themselves.</summary>
internal static class SourceTree
{
    public static string Root { get; } = FindRoot();

    /// <param name="relative">Begins at the root, such as <c>tests/first-room.png</c>.</param>
    public static string PathOf(string relative) => Path.Combine(Root, relative);

    static string FindRoot([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../.."));
}
