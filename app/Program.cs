try
{
    var options = Options.Parse(args);
    if (options.WantsHelp)
        Console.WriteLine(Options.Help);
    else if (options.IsBenchmark)
        Benchmark.Print(options.WantsThrows);
    else
        return Session.Play(options) ? 0 : 3;

    return 0;
}
catch (Exception exception) when (exception is OptionException or RecordingException)
{
    Console.Error.WriteLine(exception.Message);
    return 2;
}
catch (DisplayException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
