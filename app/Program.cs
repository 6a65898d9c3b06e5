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
        return Session.Play(options) ? 0 : 3;

    return 0;
}
catch (Exception exception) when (exception is OptionException or RecordingException)
{
    Console.Error.WriteLine(exception.Message);
    return 2;
}
catch (Exception exception) when (exception is DisplayException or AlreadyRunningException)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
