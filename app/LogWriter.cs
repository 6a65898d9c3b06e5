using System.Globalization;

/// <summary>
/// Where the log goes. A player's terminal shows what has gone wrong, a line each, and nothing else. All of it, with the places in
/// the code, is written into a file beside his saved games; the one of the visit before stays too.
/// </summary>
sealed class LogWriter : IDisposable
{
    const string FILE = "Havrel.log", PREVIOUS_FILE = "Havrel.before.log";

    readonly bool _isVerbose;
    StreamWriter? _file;
    string? _pathToAnnounce;

    public LogWriter(bool isVerbose)
    {
        _isVerbose = isVerbose;
        Log.IsSilent = true;
        Log.Written += Write;
    }

    /// <summary>Without a file the terminal gets the places in the code too.</summary>
    public void OpenFile(string folder)
    {
        var path = Path.Combine(Directory.CreateDirectory(folder).FullName, FILE);
        if (File.Exists(path))
            File.Move(path, Path.Combine(folder, PREVIOUS_FILE), overwrite: true);

        // Every line at once: the last ones before a crash are those that somebody will want.
        _file = new StreamWriter(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0)) { AutoFlush = true };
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
            _file?.WriteLine($"{Time.Tick,8}  {entry.Format()}");
        }
        catch (IOException)
        {
            // A full disk ends the file, not the game.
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
