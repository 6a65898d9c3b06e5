using System.Globalization;
using System.Runtime.InteropServices;

/// <summary>
/// Writes the log to the terminal and to a file. The terminal gets only errors, one line each, unless verbose. The file, next to the
/// saved games, gets everything with stack traces. The previous run's file is kept.
/// </summary>
sealed class LogWriter : IDisposable
{
    const string FILE = "Havrel.log",
        PREVIOUS_FILE = "Havrel.before.log";

    readonly bool _isVerbose;
    StreamWriter? _file;
    bool _isAnnounced;

    public LogWriter(bool isVerbose)
    {
        _isVerbose = isVerbose;
        Log.IsSilent = true;
        Log.Written.AddCallback(Write);
    }

    /// <summary>Null until there is a file, and after it could no longer be written.</summary>
    public string? FilePath { get; private set; }

    /// <summary>Starts the log file in the given folder. Until there is a file, stack traces go to the terminal.</summary>
    public void OpenFile(string folder)
    {
        var path = Path.Combine(Directory.CreateDirectory(folder).FullName, FILE);
        if (File.Exists(path))
            File.Move(path, Path.Combine(folder, PREVIOUS_FILE), overwrite: true);

        // Unbuffered, so that the last lines before a crash reach the disk.
        _file = new StreamWriter(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0))
        {
            AutoFlush = true,
        };
        FilePath = path;
        _file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"Havrel {Application.Version}, {DateTime.Now:yyyy-MM-dd HH:mm:ss}"));
        _file.WriteLine(
            $"System: {RuntimeInformation.OSDescription}, {RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} processors, {RuntimeInformation.FrameworkDescription}"
        );
    }

    public void Dispose()
    {
        Log.Written.RemoveCallback(Write);
        _file?.Dispose();
    }

    void Write(LogEntry entry)
    {
        try
        {
            _file?.WriteLine($"{Time.Tick, 8}  {entry.Format()}");
        }
        catch (IOException)
        {
            // On a full disk, stop writing the file and keep the game running.
            (_file, FilePath) = (null, null);
        }

        if (_isVerbose || (entry.Level == LogLevel.Error && _file is null))
            Console.Error.WriteLine(entry.Format());
        else if (entry.Level == LogLevel.Error)
            Console.Error.WriteLine(Shorten(entry.Format(withStack: false)));

        if (entry.Level != LogLevel.Error || FilePath is null || _isAnnounced)
            return;

        Console.Error.WriteLine($"The whole log is in {FilePath}");
        _isAnnounced = true;
    }

    /// <summary>The first line, as far as a terminal has room: some errors quote a whole file.</summary>
    static string Shorten(string text)
    {
        const int MAX_LENGTH = 300;
        var line = text.Split('\n', 2)[0].TrimEnd();
        return line.Length <= MAX_LENGTH ? line : $"{line[..MAX_LENGTH]}…";
    }
}
