using System.Diagnostics;
using System.Reflection;

namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <param name="Context">What the line is about, if anything.</param>
/// <param name="Stack">Where it was written; only errors carry it.</param>
public readonly record struct LogEntry(LogLevel Level, string Text, object? Context, string Stack)
{
    /// <summary>As people read it. A damaged file that is quoted in it upsets no terminal.</summary>
    public string Format(bool withStack = true)
    {
        var where = Context is null ? "" : $" [{Context}]";
        var line = Level == LogLevel.Info ? $"{Text}{where}" : $"{Level}: {Text}{where}";
        if (withStack && Stack.Length > 0)
            line += Environment.NewLine + Stack.TrimEnd();

        return string.Concat(line.Select(static character => char.IsControl(character) && character is not ('\n' or '\r' or '\t') ? '\uFFFD' : character));
    }
}

/// <summary>The log of the run: to the terminal, and to whoever listens.</summary>
public sealed class Log
{
    // Whoever wrote the line is among them; how the game came there is the same every time.
    const int STACK_FRAMES = 5;

    readonly HashSet<(int Id, object Fault)> _reported = [];
    Action<LogEntry>? _written;
    bool _silent;

    static Log Instance => Run.Get<Log>();

    public static event Action<LogEntry> Written
    {
        add => Instance._written += value;
        remove => Instance._written -= value;
    }

    /// <summary>Keeps the lines from the terminal; listeners still get them.</summary>
    public static bool IsSilent
    {
        get => Instance._silent;
        set => Instance._silent = value;
    }

    /// <summary>Whether anybody reads it. What happens all the time needn't be put into words otherwise.</summary>
    public static bool HasOutput => !IsSilent || Instance._written is not null;

    public static void Info(string text, object? context = null) => Write(new LogEntry(LogLevel.Info, text, context, ""));

    public static void Warning(string text, object? context = null) => Write(new LogEntry(LogLevel.Warning, text, context, ""));

    public static void Error(string text, object? context = null)
    {
        var callers = new StackTrace(1).ToString().Split(Environment.NewLine);
        Write(new LogEntry(LogLevel.Error, text, context, string.Join(Environment.NewLine, callers.Take(STACK_FRAMES))));
    }

    /// <summary>
    /// An exception that somebody's code let through. The game goes on without that piece of work. The same one from the same place
    /// of the same object is told once: a hook that fails does so in every tick.
    /// </summary>
    public static void Exception(Exception exception, object? context = null)
    {
        while (exception is TargetInvocationException { InnerException: { } cause })
            exception = cause;

        if (IsFirstReport(context, (exception.GetType(), exception.StackTrace ?? exception.Message)))
            Write(new LogEntry(LogLevel.Error, $"{exception.GetType().Name}: {exception.Message}", context, exception.StackTrace ?? ""));
    }

    /// <summary>True the first time that this fault is found with this object.</summary>
    internal static bool IsFirstReport(object? context, object fault) => Instance._reported.Add(((context as Entity)?.Id ?? 0, fault));

    static void Write(LogEntry entry)
    {
        if (!IsSilent)
            Console.Error.WriteLine(entry.Format());

        foreach (var listener in Delegate.EnumerateInvocationList(Instance._written))
        {
            try
            {
                listener(entry);
            }
            catch (Exception exception)
            {
                // It hears of its own fault too, and may fail again: that is no news then, and ends it.
                Exception(exception, listener.Target);
            }
        }
    }
}
