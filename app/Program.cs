using System.Runtime.InteropServices;

// On Windows the game is a program without a console of its own. What it says goes to the one that it was started from, if any.
if (OperatingSystem.IsWindows())
    AttachConsole(PARENT_PROCESS);

try
{
    var options = Options.Parse(args);
    if (options.WantsHelp)
        Console.WriteLine(Options.Help);
    else if (options.Benchmark == BenchmarkKind.Levels)
        LevelBenchmark.Print(options.Scene);
    else if (options.Benchmark == BenchmarkKind.Monkey)
        MonkeyBenchmark.Print(options.Scene, options.Seed);
    else if (options.Benchmark != BenchmarkKind.None)
        Benchmark.Print(withThrows: options.Benchmark == BenchmarkKind.Throws);
    else
        Session.Play(options);

    return 0;
}
catch (Exception exception) when (exception is OptionException or RecordingException)
{
    Console.Error.WriteLine(exception.Message);
    return 2;
}
catch (Exception exception) when (exception is DisplayException or StartException or CrashException)
{
    Console.Error.WriteLine(exception.Message);
    // Whoever has started it with a double click sees no terminal.
    if (Console.IsErrorRedirected)
        MessageBox.Show("Havrel", exception.Message);

    return exception is CrashException ? 3 : 1;
}

partial class Program
{
    const int PARENT_PROCESS = -1;

    [LibraryImport("kernel32.dll")]
    private static partial int AttachConsole(int process);
}
