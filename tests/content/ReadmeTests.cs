/*
 * Compares the project's pages with what lies in the source tree and the build folder: links with
 * paths, package names with the notice, and the glibc version that the native libraries ask for
 * with the readme. Each test reads files only and needs no running game.
 */
using System.Text;
using System.Text.RegularExpressions;

/// <summary>The project's own pages.</summary>
public sealed class ReadmeTests
{
    [Fact]
    public void Every_link_of_a_page_leads_somewhere()
    {
        var pages = Directory
            .EnumerateFiles(SourceTree.Root, "*.md", SearchOption.AllDirectories)
            .Where(static page => !Regex.IsMatch(page, @"[\\/](bin|obj|publish)[\\/]"))
            .ToList();
        // Web addresses and links within a page are skipped, and an anchor is cut off:
        // guide.md#keys is looked up as guide.md, starting from the folder of its page.
        var dead =
            from page in pages
            from link in Regex.Matches(File.ReadAllText(page), @"\]\((?!https?:|#)([^)#]+)").Select(static match => match.Groups[1].Value)
            where !Path.Exists(Path.Combine(Path.GetDirectoryName(page)!, link))
            select $"{Path.GetRelativePath(SourceTree.Root, page)}: {link}";

        Assert.NotEmpty(pages);
        Assert.Empty(dead);
    }

    /// <summary>By the first part of the package's name: SkiaSharp speaks for SkiaSharp.NativeAssets.Linux.</summary>
    [Fact]
    public void Every_library_is_named_in_the_notice()
    {
        var notice = File.ReadAllText(SourceTree.PathOf("NOTICE.md"));
        var libraries = Regex
            .Matches(File.ReadAllText(SourceTree.PathOf("Directory.Packages.props")), @"PackageVersion Include=""([^.""]+)")
            .Select(static match => match.Groups[1].Value)
            .ToList();

        Assert.NotEmpty(libraries);
        Assert.DoesNotContain(libraries, library => !notice.Contains(library, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>A new version of a library may need a newer system.</summary>
    [Fact]
    public void The_oldest_Linux_for_the_native_libraries_is_named()
    {
        if (!OperatingSystem.IsLinux())
            return;

        // Latin-1 turns each byte into one character, so the version names can be searched for in
        // a binary file.
        var versions = Directory
            .EnumerateFiles(AppContext.BaseDirectory, "*.so")
            .SelectMany(static library => Regex.Matches(File.ReadAllText(library, Encoding.Latin1), @"GLIBC_(\d+\.\d+)"))
            .Select(static match => Version.Parse(match.Groups[1].Value))
            .ToList();

        // Compared as versions, not as text, so that 2.27 counts as newer than 2.9.
        Assert.Contains($"glibc {versions.Max()}", File.ReadAllText(SourceTree.PathOf("README.md")));
    }
}
