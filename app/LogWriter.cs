using System.Globalization;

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
    string? _pathToAnnounce;

    public LogWriter(bool isVerbose)
    {
        _isVerbose = isVerbose;
        Log.IsSilent = true;
        Log.Written += Write;
    }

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
        _pathToAnnounce = path;
        _file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"Havrel {Application.Version}, {DateTime.Now:yyyy-MM-dd HH:mm:ss}"));
    }

    public void Dispose()
    {
        Log.Written -= Write;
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
            (_file, _pathToAnnounce) = (null, null);
        }

        if (_isVerbose || entry.Level == LogLevel.Error)
            Console.Error.WriteLine(entry.Format(withStack: _isVerbose || _file is null));

        if (entry.Level != LogLevel.Error || _pathToAnnounce is null)
            return;

        Console.Error.WriteLine($"The whole log is in {_pathToAnnounce}");
        _pathToAnnounce = null;
    }
}
