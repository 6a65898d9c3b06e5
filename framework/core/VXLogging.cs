/*
 * Forwards messages to Log at three severities with a suffix added: the caller's own text or, when
 * none is given, the signature on a new line.
 */
namespace Vorlix;

/// <summary>Logs messages with the framework's signature appended.</summary>
internal static class VXLogging
{
    const string SIGNATURE = "via Vorlix";

    public static void LogMessage(string message, object? obj = null, string? end = null) => Log.Info(message + SuffixOrDefault(end), obj);

    public static void LogWarning(string message, object? obj = null, string? end = null) =>
        Log.Warning(message + SuffixOrDefault(end), obj);

    public static void LogError(string message, object? obj = null, string? end = null) => Log.Error(message + SuffixOrDefault(end), obj);

    public static string FormatForEditor(string text) => "\n" + text;

    /// <summary>
    /// Null and empty both select the signature; other text is appended directly, with no line
    /// break.
    /// </summary>
    static string SuffixOrDefault(string? end) => string.IsNullOrEmpty(end) ? FormatForEditor(SIGNATURE) : end;
}
