using System.Text.Json;
using Xunit.Sdk;

/// <summary>
/// Plays a level without a slip, as far as it is asked for, with a quit after each step. So a clumsy player can begin with any step, and
/// isn't blamed for what is out of order in any case. With <c>HAVREL_REHEARSALS=folder</c> it is kept for the next time.
/// </summary>
internal sealed class Rehearsal
{
    static readonly string? _folder = SourceTree.FolderIn("HAVREL_REHEARSALS");

    readonly string _file;
    readonly Lock _lock = new();
    readonly List<RehearsedStep> _steps;

    public Rehearsal(string level)
    {
        (Level, Course) = (level, Walkthrough.Courses[level]);
        _file = Path.Combine(_folder ?? "", $"{level}.json");
        _steps = _folder is not null && File.Exists(_file) ? JsonSerializer.Deserialize<List<RehearsedStep>>(File.ReadAllText(_file))! : [];
    }

    public string Level { get; }

    public Course Course { get; }

    public RehearsedStep Of(int step)
    {
        lock (_lock)
        {
            for (; _steps.Count <= step; Keep())
                _steps.Add(Play(_steps.Count));

            return _steps[step];
        }
    }

    void Keep()
    {
        if (_folder is null)
            return;

        Directory.CreateDirectory(_folder);
        File.WriteAllText(_file, JsonSerializer.Serialize(_steps));
    }

    RehearsedStep Play(int index)
    {
        var save = index == 0 ? Prepare() : _steps[index - 1].SaveAfter;
        using var walk = new Walkthrough { IsClumsy = true };
        walk.Begin(Course.Level, save);
        var inspection = new Inspection(walk.Player.Press);
        inspection.Begin();
        var start = Time.UnscaledNow;
        var step = Course.Steps(walk)[index];
        string? failure = null;
        try
        {
            walk.Play(step);
        }
        catch (Exception exception) when (exception is TimeoutException or XunitException)
        {
            failure = exception.Message;
            ((ClumsyPlayer)walk.Player).StartOver();
            walk.Play(step);
        }

        var seconds = Time.UnscaledNow - start;
        var saveAfter = walk.SaveAndQuit();
        return new RehearsedStep(save, saveAfter, seconds, failure, [.. inspection.Find().Select(static finding => finding.What)]);
    }

    /// <returns>The saved game with which the level begins.</returns>
    string Prepare()
    {
        if (Course.Prepare is null)
            return Course.Save;

        using var walk = new Walkthrough { IsClumsy = true };
        walk.Begin(static () => Levels.Hub, Course.Save);
        Course.Prepare(walk);
        return walk.SaveAndQuit();
    }
}

/// <param name="Failure">Why it has taken a second try, if it has.</param>
/// <param name="Findings">What an inspection finds after it.</param>
internal sealed record RehearsedStep(string SaveBefore, string SaveAfter, float Seconds, string? Failure, IReadOnlyList<string> Findings);
