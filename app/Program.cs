try
{
    var options = Options.Parse(args);
    if (options.WantsHelp)
        Console.WriteLine(Options.HELP);
    else if (options.IsBenchmark)
        Benchmark.Print(options.WantsThrows);
    else
        Session.Play(options);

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
