using System.Diagnostics;

/// <summary>Runs the program from the command line.</summary>
public sealed class CommandLineTests : IDisposable
{
    readonly string _home = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void Help_names_the_scenes_and_they_go_by_those_names()
    {
        Assert.Contains("Splash, Loading, Menu, Hub", Start("--help").Said);
        Assert.Equal((0, ""), Start("--scene splash --ticks 5"));
        Assert.Contains("Fade in started!", Start("--scene Splash --ticks 5 --verbose").Said);
    }

    [Theory]
    [InlineData("--scene Attic --ticks 1", 2, "no scene \"Attic\"")]
    [InlineData("--scene Hub --place Attic --ticks 1", 2, "which has Lobby_Counter")]
    [InlineData("--place Counter --ticks 1", 2, "needs --scene")]
    [InlineData("--ticks many", 2, "whole number")]
    [InlineData("--ticks 1 --record \"\"", 2, "can't write")]
    [InlineData("--ticks 1 --replay nothing", 2, "can't be read")]
    [InlineData("--scene Hub --replay nothing", 2, "where it was recorded")]
    [InlineData("", 1, "needs OpenGL 4.1")]
    public void What_can_not_be_done_ends_with_one_sentence(string arguments, int code, string reason)
    {
        var end = Start(arguments, videoDriver: "dummy");

        Assert.Equal(code, end.Code);
        Assert.Contains(reason, Assert.Single(end.Said.Split('\n')));
    }

    [Fact]
    public void A_window_says_nothing_in_the_terminal_and_keeps_its_log_in_a_file()
    {
        if (!OperatingSystem.IsLinux())
            return;

        Assert.Equal((0, ""), Start("--ticks 5 --record visit"));
        Assert.Empty(Directory.GetDirectories(_home, "Havrel"));

        Assert.Equal((0, ""), Start("--replay visit"));
        Assert.Contains("Fade in started!", File.ReadAllText(Path.Combine(_home, "Havrel", "Havrel.log")));
    }

    (int Code, string Said) Start(string arguments, string videoDriver = "offscreen")
    {
        var game = Path.Combine(AppContext.BaseDirectory, "Havrel.dll");
        using var program = Process.Start(new ProcessStartInfo("dotnet", $"\"{game}\" {arguments}")
        {
            WorkingDirectory = _home,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["SDL_VIDEO_DRIVER"] = videoDriver, ["SDL_AUDIO_DRIVER"] = "dummy", ["XDG_DATA_HOME"] = _home },
        })!;
        var said = program.StandardError.ReadToEnd() + program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        return (program.ExitCode, said.Trim());
    }
}
