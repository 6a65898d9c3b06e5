using System.Diagnostics;
using System.Reflection;

namespace Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <param name="Context">The object that the entry is about, if any.</param>
/// <param name="Stack">Stack trace; empty except for errors.</param>
public readonly record struct LogEntry(LogLevel Level, string Text, object? Context, string Stack)
{
    /// <summary>The entry as text. Control characters are replaced, so that a quoted corrupt file can't upset the terminal.</summary>
    public string Format(bool withStack = true)
    {
        var where = Context is null ? "" : $" [{Context}]";
        var line = Level == LogLevel.Info ? $"{Text}{where}" : $"{Level}: {Text}{where}";
        if (withStack && Stack.Length > 0)
            line += Environment.NewLine + Stack.TrimEnd();

        return string.Concat(
            line.Select(static character => char.IsControl(character) && character is not ('\n' or '\r' or '\t') ? '\uFFFD' : character)
        );
    }
}

/// <summary>The run's log. Entries go to standard error and to the listeners of <see cref="Written"/>.</summary>
public sealed class Log
{
    // Enough to show the caller; the deeper frames are the same every time.
    const int STACK_FRAMES = 5;

    readonly HashSet<(int Id, object Fault)> _reported = [];
    readonly VXCallback<LogEntry> _written = new();
    bool _silent;

    static Log Instance => Run.Get<Log>();

    public static VXCallback<LogEntry> Written => Instance._written;

    /// <summary>Suppresses terminal output; listeners still get the entries.</summary>
    public static bool IsSilent
    {
        get => Instance._silent;
        set => Instance._silent = value;
    }

    /// <summary>Whether entries reach the terminal or a listener. Check it before formatting a frequent message.</summary>
    public static bool HasOutput => !IsSilent || Instance._written.HasListeners;

    public static void Info(string text, object? context = null) => Write(new LogEntry(LogLevel.Info, text, context, ""));

    public static void Warning(string text, object? context = null) => Write(new LogEntry(LogLevel.Warning, text, context, ""));

    public static void Error(string text, object? context = null)
    {
        var callers = new StackTrace(1).ToString().Split(Environment.NewLine);
        Write(new LogEntry(LogLevel.Error, text, context, string.Join(Environment.NewLine, callers.Take(STACK_FRAMES))));
    }

    /// <summary>
    /// Logs a caught exception. Repeats with the same type, stack trace and context are dropped, because a failing hook
    /// throws on every tick.
    /// </summary>
    public static void Exception(Exception exception, object? context = null)
    {
        while (exception is TargetInvocationException { InnerException: { } cause })
            exception = cause;

        if (IsFirstReport(context, (exception.GetType(), exception.StackTrace ?? exception.Message)))
            Write(new LogEntry(LogLevel.Error, $"{exception.GetType().Name}: {exception.Message}", context, exception.StackTrace ?? ""));
    }

    /// <summary>True only the first time it is called with this context and fault. Use it to log a recurring error once.</summary>
    internal static bool IsFirstReport(object? context, object fault) => Instance._reported.Add(((context as Entity)?.Id ?? 0, fault));

    static void Write(LogEntry entry)
    {
        if (!IsSilent)
            Console.Error.WriteLine(entry.Format());

        // A listener that throws gets the entry about that too, and may throw again; dropping repeats ends the recursion.
        Instance._written.Run(entry);
    }
}
