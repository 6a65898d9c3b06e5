/*
 * Start runs this assembly again through the dotnet host, and in the child Main picks the program
 * by the first argument and hands it the rest. The two talk through the child's redirected input
 * and output, while its error stream stays the parent's. A new program needs a case in Main.
 */
using System.Diagnostics;

/// <summary>Starts this assembly as a child process, for behaviour that only shows across processes.</summary>
internal static class OwnProcess
{
    /// <param name="program">One of the program names that <see cref="Main"/> accepts.</param>
    public static Process Start(string program, params string[] arguments)
    {
        // The dotnet command line sets this variable to its own executable, so the child gets the
        // same host. Otherwise the PATH decides.
        var dotnet = Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet";
        var start = new ProcessStartInfo(dotnet, [typeof(OwnProcess).Assembly.Location, program, .. arguments])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        };
        // The short-lived child needs neither diagnostics nor concurrent GC, and starts faster without them.
        start.Environment["DOTNET_EnableDiagnostics"] = "0";
        start.Environment["DOTNET_gcConcurrent"] = "0";
        // The caller owns the process: it has to read the output, as a full pipe stops the child,
        // and to dispose of it.
        return Process.Start(start)!;
    }

    static void Main(string[] arguments)
    {
        // Patterns without ".." need the exact count: "plan Annex Museum_Hall" lacks the picture
        // and ends in the exception.
        switch (arguments)
        {
            case [nameof(SavingProgram), var folder, var firstSave]:
                SavingProgram.Save(folder, int.Parse(firstSave));
                break;
            case [nameof(CrowdTests), var scene]:
                Console.Write(CrowdTests.Play(scene));
                break;
            case ["clumsy", .. var options]:
                ClumsyProgram.Play(options);
                break;
            case ["curious", .. var levels]:
                CuriousProgram.Play(levels);
                break;
            case ["habits", .. var options]:
                HabitProgram.Play(options);
                break;
            case ["quitting", .. var options]:
                QuittingProgram.Play(options);
                break;
            case ["forgetful", var level, var seeds]:
                ForgetfulProgram.Play(level, seeds);
                break;
            case ["plan", var scene, var place, var picture]:
                PlanProgram.Draw(scene, place, picture);
                break;
            // With the folder alone, the rest is empty and Play gets null as its level.
            case ["play", var folder, .. var level]:
                PlayProgram.Play(folder, level.FirstOrDefault());
                break;
            case ["record", var folder, .. var options]:
                RecordProgram.Play(folder, options);
                break;
            case [nameof(ReplayProgram)]:
                ReplayProgram.Play(Console.OpenStandardInput());
                break;
            default:
                throw new ArgumentException($"There is no program \"{string.Join(' ', arguments)}\"");
        }
    }
}
