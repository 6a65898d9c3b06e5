/*
 * Runs the built program as a process of its own and judges it by its exit code, its terminal
 * output and its log. Launch gives it the test's temporary folder as working directory and as
 * XDG_DATA_HOME, so that recordings, saved games and logs land there and vanish in Dispose. Start
 * calls Launch, waits for the end and returns code and text. Tests that need a game that keeps
 * running call Launch and WaitForLog instead and must kill the process themselves.
 */
using System.Diagnostics;

/// <summary>Runs the program from the command line.</summary>
public sealed class CommandLineTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no case sees the files of
    /// another.
    /// </summary>
    readonly string _home = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void Help_lists_the_scenes_and_each_starts_by_its_name()
    {
        Assert.Contains("Splash, Loading, Menu, Ride, Hub", Start("--help").Said);
        // The name of a scene is matched without regard to case. Without --verbose a run that
        // succeeds says nothing, hence the empty text.
        Assert.Equal((0, ""), Start("--scene splash --ticks 5"));
        Assert.Contains("Fade in started!", Start("--scene Splash --ticks 5 --verbose").Said);
    }

    /// <summary>
    /// Code 2 means that the arguments are refused, code 1 that they are accepted but the game
    /// can't run. The last row gets that far and then ends for want of OpenGL, as the dummy video
    /// driver has none.
    /// </summary>
    [Theory]
    [InlineData("--scene Attic --ticks 1", 2, "no scene \"Attic\"")]
    [InlineData("--scene Hub --place Attic --ticks 1", 2, "which has Lobby_Counter")]
    [InlineData("--place Counter --ticks 1", 2, "needs --scene")]
    [InlineData("--language Russian --ticks 1", 2, "not with \"Russian\"")]
    [InlineData("--ticks many", 2, "whole number")]
    [InlineData("--seed 1 --ticks 1", 2, "needs --benchmark monkey")]
    [InlineData("--benchmark monkey --scene Workshop", 2, "needs a saved game")]
    [InlineData("--ticks 1 --record \"\"", 2, "can't write")]
    [InlineData("--ticks 1 --replay nothing", 2, "can't be read")]
    [InlineData("--scene Hub --replay nothing", 2, "where it was recorded")]
    [InlineData("", 1, "needs OpenGL 4.1")]
    public void An_invalid_command_line_ends_with_one_sentence_that_says_why(string arguments, int code, string reason)
    {
        var end = Start(arguments, videoDriver: "dummy");

        Assert.Equal(code, end.Code);
        // Start has trimmed the text, so a final line break doesn't count, but a second line such
        // as a stack trace makes Assert.Single fail.
        Assert.Contains(reason, Assert.Single(end.Said.Split('\n')));
    }

    [Fact]
    public void A_window_says_nothing_in_the_terminal_and_keeps_its_log_in_a_file()
    {
        if (!OperatingSystem.IsLinux())
            return;

        // The relative name puts the recording into the home folder, where the replay finds it. A
        // run with --ticks must not create the folder for saved games and logs.
        Assert.Equal((0, ""), Start("--ticks 5 --record visit"));
        Assert.Empty(Directory.GetDirectories(_home, "Havrel"));

        // No --ticks here: the run ends with its recording, and it does write a log.
        Assert.Equal((0, ""), Start("--replay visit"));
        var log = File.ReadAllText(Path.Combine(_home, "Havrel", "Havrel.log"));
        foreach (var entry in (string[])["System: ", "Graphics: ", "Fade in started!"])
            Assert.Contains(entry, log);
    }

    [Fact]
    public void A_second_copy_on_the_same_saved_games_says_so_and_ends()
    {
        if (!OperatingSystem.IsLinux())
            return;

        using var first = Launch("--scene Splash", videoDriver: "offscreen");
        try
        {
            // The second copy may start only when the first is up, and a first entry in the log is
            // the sign of that.
            WaitForLog(first, "Havrel");

            // Without a display, so that a second copy that is let in ends too.
            var second = Start("", videoDriver: "dummy");
            Assert.Equal(1, second.Code);
            Assert.Contains("already running", Assert.Single(second.Said.Split('\n')));
            // A run with --ticks is let in beside the game that is running.
            Assert.Equal((0, ""), Start("--ticks 5"));
        }
        finally
        {
            first.Kill();
            // Kill returns before the process has ended. Without this wait, the start below could
            // still meet the first copy.
            first.WaitForExit();
        }

        // The same start as before now gets past the check for a running copy and fails later,
        // over OpenGL. So a copy that was killed doesn't lock out the next one.
        Assert.Contains("needs OpenGL", Start("", videoDriver: "dummy").Said);
    }

    [Fact]
    public void An_incomplete_installation_names_what_is_missing()
    {
        if (!OperatingSystem.IsLinux())
            return;

        var copy = CopyProgram();
        // The complete copy has to run, or the failures below would prove nothing about the parts
        // that are deleted.
        Assert.Equal((0, ""), Start("--ticks 1", program: copy));
        foreach (var part in (string[])["libopenal.so", "libHarfBuzzSharp.so", "libSkiaSharp.so", "libSDL3.so", "assets/texts"])
        {
            // Nothing is put back, so later rounds lack the earlier parts too, and the sentence
            // must still name the part deleted last. The order of the list therefore matters. For
            // assets/texts only the symbolic link goes, not the folder behind it.
            File.Delete(Path.Combine(copy, part));
            var end = Start("", program: copy);
            Assert.Equal(1, end.Code);
            // Looks for the bare name: SDL3 for libSDL3.so, texts for assets/texts.
            Assert.Contains(Path.GetFileNameWithoutExtension(part).Replace("lib", ""), Assert.Single(end.Said.Split('\n')));
        }
    }

    [Fact]
    public void Without_its_control_settings_the_game_warns_and_starts()
    {
        if (!OperatingSystem.IsLinux())
            return;

        var copy = CopyProgram();
        var texts = Path.Combine(copy, "assets", "texts");
        // Replaces the link by a real folder of copies. A file deleted through the link would be
        // gone from the tested program itself, and from the tests that run after this one.
        File.Delete(texts);
        foreach (
            var file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets", "texts"), "*", SearchOption.AllDirectories)
        )
        {
            var target = Path.Combine(texts, Path.GetRelativePath(Path.Combine(AppContext.BaseDirectory, "assets", "texts"), file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }

        File.Delete(Path.Combine(texts, VXSettings.settingsFolder, $"{VXSettings.controlSettingsFileName}.json"));
        var end = Start("--scene Hub --ticks 200 --verbose", program: copy);
        Assert.Equal(0, end.Code);
        Assert.Contains("Warning: No controller types are enabled", end.Said);
        Assert.DoesNotContain("Error: ", end.Said);
    }

    [Fact]
    public void A_damaged_saved_game_is_quoted_in_the_log_but_not_in_the_terminal()
    {
        if (!OperatingSystem.IsLinux())
            return;

        // Far longer than the 1000 characters that the terminal may get, so a full quotation there
        // can't go unnoticed.
        var damaged = new string('?', 20_000);
        File.WriteAllText(
            Path.Combine(Directory.CreateDirectory(Path.Combine(_home, "Havrel")).FullName, SaveManager.GetFileName(0)),
            damaged
        );
        using var game = Launch("--scene Splash", videoDriver: "offscreen");
        try
        {
            WaitForLog(game, damaged);
        }
        finally
        {
            game.Kill();
        }

        // ReadToEnd returns once the killed process has closed its end of the pipe. At least one
        // character is required, since the damage has to be reported in the terminal as well.
        Assert.InRange(game.StandardError.ReadToEnd().Length, 1, 1000);
    }

    /// <summary>A copy whose files and asset folders can be deleted.</summary>
    string CopyProgram()
    {
        // Files are copied, but the folders in assets are only linked, which is why a caller can
        // remove such a folder with File.Delete and leave its content intact.
        var copy = Directory.CreateDirectory(Path.Combine(_home, "copy")).FullName;
        foreach (var file in Directory.GetFiles(AppContext.BaseDirectory))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));

        Directory.CreateDirectory(Path.Combine(copy, "assets"));
        foreach (var folder in Directory.GetDirectories(Path.Combine(AppContext.BaseDirectory, "assets")))
            Directory.CreateSymbolicLink(Path.Combine(copy, "assets", Path.GetFileName(folder)), folder);

        return copy;
    }

    /// <summary>
    /// Looks about every 50 milliseconds. WaitForExit returns true if the game ends first, which
    /// fails the test at once instead of leaving it to wait for a text that can't come any more.
    /// </summary>
    void WaitForLog(Process game, string text)
    {
        var log = Path.Combine(_home, "Havrel", "Havrel.log");
        while (!File.Exists(log) || !File.ReadAllText(log).Contains(text, StringComparison.Ordinal))
            Assert.False(game.WaitForExit(50), "The game has ended");
    }

    /// <summary>
    /// The caller owns the process and has to dispose of it. A null in Environment removes the
    /// variable for the child, so the game can't reach the display of whoever runs the tests.
    /// </summary>
    Process Launch(string arguments, string videoDriver, string? program = null) =>
        Process.Start(
            new ProcessStartInfo("dotnet", $"\"{Path.Combine(program ?? AppContext.BaseDirectory, "Havrel.dll")}\" {arguments}")
            {
                WorkingDirectory = _home,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
                Environment =
                {
                    ["SDL_VIDEO_DRIVER"] = videoDriver,
                    ["SDL_AUDIO_DRIVER"] = "dummy",
                    ["XDG_DATA_HOME"] = _home,
                    ["DISPLAY"] = null,
                    ["WAYLAND_DISPLAY"] = null,
                },
            }
        )!;

    /// <param name="program">The folder of another copy of the game.</param>
    (int Code, string Said) Start(string arguments, string videoDriver = "offscreen", string? program = null)
    {
        using var game = Launch(arguments, videoDriver, program);
        // Reads before it waits, because a child that fills a pipe which nobody empties would not
        // end.
        var said = game.StandardError.ReadToEnd() + game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        return (game.ExitCode, said.Trim());
    }
}
