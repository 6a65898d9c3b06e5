using System.Text;

namespace Engine;

/// <summary>
/// Replaces files whole. A file keeps its name until its complete successor takes it, so that a stop at any moment leaves one of
/// the two.
/// </summary>
public sealed class AtomicFile
{
    Action<string>? _beforeOperation;

    /// <summary>Called with a path before each operation on it. A test throws here, to see what a failure leaves behind.</summary>
    public static Action<string>? BeforeOperation
    {
        set => Run.Get<AtomicFile>()._beforeOperation = value;
    }

    /// <param name="setsOldAside">
    /// Keeps a copy of the old file, which may still be repairable by hand. It never replaces another copy.
    /// </param>
    /// <exception cref="IOException">The file could not be written, and stays as it was.</exception>
    /// <exception cref="UnauthorizedAccessException">The same.</exception>
    public static void Write(string path, string text, bool setsOldAside = false)
    {
        // Somebody may have cleared the folder away since the game began.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        if (setsOldAside && File.Exists(path))
            SetAside(path);

        Replace(path, Encoding.UTF8.GetBytes(text));
    }

    static void SetAside(string path)
    {
        Begin(path);
        var content = File.ReadAllBytes(path);
        var copy = $"{path}.damaged";
        for (var number = 2; Path.Exists(copy); number++)
        {
            // An earlier attempt to replace the file may have got this far.
            if (File.Exists(copy) && File.ReadAllBytes(copy).AsSpan().SequenceEqual(content))
                return;

            copy = $"{path}.damaged-{number}";
        }

        Replace(copy, content);
        Log.Warning($"{path} could not be read whole, and is kept as {Path.GetFileName(copy)}");
    }

    static void Replace(string path, byte[] content)
    {
        var successor = $"{path}.new";
        Begin(successor);
        using (var file = new FileStream(successor, FileMode.Create, FileAccess.Write))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }

        Begin(path);
        File.Move(successor, path, overwrite: true);
    }

    static void Begin(string path) => Run.Get<AtomicFile>()._beforeOperation?.Invoke(path);
}
