/*
 * Turns the command-line arguments into one Options object that tells the rest of the program what
 * to run. Parse walks the arguments once from left to right, and an option that takes a value also
 * consumes the argument after it. Conflicts between options are checked only after that walk, so
 * their order on the command line doesn't matter. Whatever is wrong ends in an OptionException,
 * whose message the main program prints before it returns exit code 2. Otherwise the main program
 * looks at WantsHelp first, then at Benchmark, and plays the game if neither is set.
 */
using System.Globalization;

/// <summary>The parsed command-line options.</summary>
sealed class Options
{
    /// <summary>
    /// Built anew on every read, and not cheaply: the scene names come from StartLocation.AllNames,
    /// which initializes the game in a run of its own.
    /// </summary>
    public static string Help =>
        $"""
            Havrel, a virtual-reality puzzle-adventure for mouse and keyboard.

              dotnet run --project app -- OPTIONS           from the source code
              Havrel OPTIONS                                from a published folder

              --scene NAME         start in that scene or level: {StartLocation.AllNames}
              --place POINT        with --scene: start at that teleport point, such as Lobby_Counter or just Counter
              --language NAME      start in that language: {string.Join(", ", OptionsManager.Languages)}
              --ticks N            run N ticks without a window, as fast as it goes, and end
              --picture FILE.png   save a picture of the last tick
              --overlay            with --picture: include the crosshair and the line of keys
              --record FILE        write down what head and hands do
              --replay FILE        play what was written down, and end with it
              --verbose            show the whole log in the terminal, not just errors
              --benchmark          measure how fast the game is on this machine
              --benchmark throws   also throw things about a thousand times, and count what is lost
              --benchmark levels   measure memory and each level instead, or the one level of --scene
              --benchmark monkey   play each level, or the one of --scene, at random for an hour of game time, and count what is lost or stuck
              --seed N             with --benchmark monkey: play only the test of that number
              --help               say this

            The scene Workshop lets you try what floors are made of; InputTest shows all that the controllers tell;
            DebugTools has the log's console, probes, and a button into each level, which plays in the third slot.
            Saved games and the log lie in {Application.UserFolder}
            """;

    /// <summary>
    /// Kept as typed. For a normal game, StartLocation.Find looks the name up, ignoring case, and
    /// rejects an unknown one.
    /// </summary>
    public string? Scene { get; private set; }
    public string? Place { get; private set; }
    public SystemLanguage? Language { get; private set; }
    /// <summary>
    /// Null means an interactive game in a window. A number makes Session run headless, or with a
    /// hidden window if a picture is wanted.
    /// </summary>
    public int? Ticks { get; private set; }
    public string? ScreenshotPath { get; private set; }
    public bool WantsOverlay { get; private set; }
    public string? RecordPath { get; private set; }
    public string? ReplayPath { get; private set; }
    public bool IsVerbose { get; private set; }
    public BenchmarkKind Benchmark { get; private set; }
    public int? Seed { get; private set; }
    public bool WantsHelp { get; private set; }

    public static Options Parse(string[] arguments)
    {
        var options = new Options();
        // An option given twice simply overwrites its property, so the last one counts.
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = arguments[i];
            switch (name)
            {
                case "--scene":
                    options.Scene = Value();
                    break;
                case "--place":
                    options.Place = Value();
                    break;
                case "--language":
                    // Enum.TryParse also accepts numbers, so the parsed value must be among the
                    // offered languages too. In the message, arguments[i] is already the rejected
                    // value, because Value() has moved i onto it.
                    options.Language =
                        Enum.TryParse<SystemLanguage>(Value(), ignoreCase: true, out var language)
                        && OptionsManager.Languages.Contains(language)
                            ? language
                            : throw new OptionException(
                                $"--language goes with {string.Join(", ", OptionsManager.Languages)}, not with \"{arguments[i]}\""
                            );
                    break;
                case "--ticks":
                    // NumberStyles.None allows digits only: "+5", "1,000" and "-5" fail, as does a
                    // number too large for an int. Zero parses but is refused by the comparison.
                    options.Ticks =
                        int.TryParse(Value(), NumberStyles.None, CultureInfo.InvariantCulture, out var ticks) && ticks > 0
                            ? ticks
                            : throw new OptionException($"--ticks needs a whole number above zero, not \"{arguments[i]}\"");
                    break;
                case "--picture":
                    options.ScreenshotPath = Writable(Value());
                    break;
                case "--overlay":
                    options.WantsOverlay = true;
                    break;
                case "--record":
                    options.RecordPath = Writable(Value());
                    break;
                case "--replay":
                    options.ReplayPath = Value();
                    break;
                case "--verbose":
                    options.IsVerbose = true;
                    break;
                case "--benchmark":
                    // The only option whose value may be left out: "--benchmark --scene X" gives
                    // General, while "--benchmark fast" is an error.
                    options.Benchmark = !IsValueNext()
                        ? BenchmarkKind.General
                        : Value() switch
                        {
                            "throws" => BenchmarkKind.Throws,
                            "levels" => BenchmarkKind.Levels,
                            "monkey" => BenchmarkKind.Monkey,
                            var other => throw new OptionException(
                                $"--benchmark goes with nothing, \"throws\", \"levels\" or \"monkey\", not with \"{other}\""
                            ),
                        };
                    break;
                case "--seed":
                    options.Seed = int.TryParse(Value(), NumberStyles.None, CultureInfo.InvariantCulture, out var seed)
                        ? seed
                        : throw new OptionException($"--seed needs a whole number, not \"{arguments[i]}\"");
                    break;
                case "--help" or "-h":
                    options.WantsHelp = true;
                    break;
                default:
                    throw new OptionException($"There is no option \"{name}\"; --help lists them all");
            }

            // A single dash still counts as a value, so "--ticks -5" reaches the number check and
            // gets its message.
            bool IsValueNext() => i + 1 < arguments.Length && !arguments[i + 1].StartsWith("--", StringComparison.Ordinal);

            // Moves i onto the value, and the loop's own step then passes it: with "--ticks 5", i
            // goes from 0 to 1, then to 2. Call it once per value, since a second call would take
            // the next argument.
            string Value() =>
                IsValueNext() ? arguments[++i] : throw new OptionException($"{name} needs something after it; --help says what");

            // The empty name is ruled out first because GetFullPath throws on it. GetFullPath also
            // gives a bare "a.png" the current folder to check. Nothing is opened here, so missing
            // permission shows only when Session writes the file.
            string Writable(string file) =>
                file != "" && Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(file))) && !Directory.Exists(file)
                    ? file
                    : throw new OptionException($"{name} can't write a file at \"{file}\"");
        }

        if (options is { RecordPath: not null, ReplayPath: not null })
            throw new OptionException("A replay can't be recorded: choose --record or --replay");

        // The recording holds its own start location, which Session uses instead of the scene
        // option.
        if (options is { Scene: not null, ReplayPath: not null })
            throw new OptionException("A replay begins where it was recorded: choose --scene or --replay");

        if (options is { Place: not null, Scene: null })
            throw new OptionException("--place needs --scene, to say where that place is");

        if (options is { Seed: not null, Benchmark: not BenchmarkKind.Monkey })
            throw new OptionException("--seed needs --benchmark monkey");

        return options;
    }
}

enum BenchmarkKind
{
    /// <summary>
    /// Must stay the zero value: it is what Benchmark holds when the option is absent, and it lets
    /// the game be played.
    /// </summary>
    None,
    General,
    Throws,
    Levels,
    Monkey,
}

/// <summary>An invalid command line. The message is one sentence for the user.</summary>
sealed class OptionException(string message) : Exception(message);
