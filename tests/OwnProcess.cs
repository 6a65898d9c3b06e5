using System.Diagnostics;

/// <summary>For what can only be seen from one process to the next: starts this assembly as a program.</summary>
internal static class OwnProcess
{
    /// <param name="program">One of those that <see cref="Main"/> knows.</param>
    public static Process Start(string program, params string[] arguments)
    {
        var dotnet = Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet";
        var start = new ProcessStartInfo(dotnet, [typeof(OwnProcess).Assembly.Location, program, .. arguments]) { RedirectStandardOutput = true };
        // It won't live long enough to need them, and starts sooner without.
        start.Environment["DOTNET_EnableDiagnostics"] = "0";
        start.Environment["DOTNET_gcConcurrent"] = "0";
        return Process.Start(start)!;
    }

    static void Main(string[] arguments)
    {
        switch (arguments)
        {
            case [nameof(SavingProgram), var folder, var firstSave]:
                SavingProgram.Save(folder, int.Parse(firstSave));
                break;
            case [nameof(CrowdTests), var scene]:
                Console.Write(CrowdTests.Play(scene));
                break;
            default:
                throw new ArgumentException($"There is no program \"{string.Join(' ', arguments)}\"");
        }
    }
}
