using System.Diagnostics;

namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <param name="Context">What the line is about, if anything.</param>
/// <param name="Stack">Where it was written; only errors carry it.</param>
public sealed record LogEntry(LogLevel Level, string Text, object? Context, string Stack);

/// <summary>The log of the run: to the terminal, and to whoever listens.</summary>
public sealed class Log
{
    // Whoever wrote the line is among them; how the game came there is the same every time.
    const int CALLERS = 5;

    Action<LogEntry>? _written;
    bool _silent;

    public static event Action<LogEntry> Written
    {
        add => Run.Get<Log>()._written += value;
        remove => Run.Get<Log>()._written -= value;
    }

    /// <summary>Keeps the lines from the terminal; listeners still get them.</summary>
    public static bool IsSilent
    {
        get => Run.Get<Log>()._silent;
        set => Run.Get<Log>()._silent = value;
    }

    public static void Info(string text, object? context = null) => Write(LogLevel.Info, text, context, "");

    public static void Warning(string text, object? context = null) => Write(LogLevel.Warning, text, context, "");

    public static void Error(string text, object? context = null)
    {
        var callers = new StackTrace(1).ToString().Split(Environment.NewLine);
        Write(LogLevel.Error, text, context, string.Join(Environment.NewLine, callers.Take(CALLERS)));
    }

    /// <summary>An exception that somebody's code let through. The game goes on without that piece of work.</summary>
    public static void Exception(Exception exception, object? context = null) =>
        Write(LogLevel.Error, $"{exception.GetType().Name}: {exception.Message}", context, exception.StackTrace ?? "");

    static void Write(LogLevel level, string text, object? context, string stack)
    {
        var log = Run.Get<Log>();
        if (!log._silent)
            Print(level, text, context, stack);

        log._written?.Invoke(new LogEntry(level, text, context, stack));
    }

    static void Print(LogLevel level, string text, object? context, string stack)
    {
        var where = context is null ? "" : $" [{context}]";
        var line = level == LogLevel.Info ? $"{text}{where}" : $"{level}: {text}{where}";
        if (level == LogLevel.Error && stack.Length > 0)
            line += Environment.NewLine + stack.TrimEnd();

        Console.Error.WriteLine(Readable(line));
    }

    /// <summary>A damaged file that is quoted must not upset the terminal.</summary>
    static string Readable(string line) => string.Create(line.Length, line, static (readable, line) =>
    {
        for (var i = 0; i < line.Length; i++)
            readable[i] = char.IsControl(line[i]) && line[i] is not ('\n' or '\r' or '\t') ? '\uFFFD' : line[i];
    });
}
