using System.Text.Json;
using Xunit.Sdk;

/// <summary>
/// Plays a level without a slip, as far as it is asked for, with a quit after each step. So any other player can begin with any step, and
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
        using (var walk = new Walkthrough())
            StepNames = [.. Course.Steps(walk).Select(static step => step.Name)];

        _file = Path.Combine(_folder ?? "", $"{level}.json");
        _steps = _folder is not null && File.Exists(_file) ? JsonSerializer.Deserialize<List<RehearsedStep>>(File.ReadAllText(_file))! : [];
    }

    public string Level { get; }

    public Course Course { get; }

    public int StepCount => StepNames.Count;

    public IReadOnlyList<string> StepNames { get; }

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
        var save = index == 0 ? Course.PlayToGate() : _steps[index - 1].SaveAfter;
        using var walk = new Walkthrough { CreatePlayer = PersistentPlayer.Create };
        walk.Begin(Course.Level, save);
        var inspection = new Inspection(walk.Player.Press);
        inspection.Begin();
        var start = Time.UnscaledNow;
        var step = Course.Steps(walk)[index];
        var observer = new MomentObserver(step);
        var transcript = new Transcript();
        walk.Visit.Ticked += observer.OnTick;
        walk.Visit.Ticked += transcript.OnTick;
        string? failure = null;
        try
        {
            walk.Play(step);
        }
        catch (Exception exception) when (exception is TimeoutException or XunitException)
        {
            failure = exception.Message;
            ((PersistentPlayer)walk.Player).StartOver();
            walk.Play(step);
        }

        var seconds = Time.UnscaledNow - start;
        var saveAfter = walk.SaveAndQuit();
        return new RehearsedStep(
            save,
            saveAfter,
            seconds,
            failure,
            [.. inspection.Find().Select(static finding => finding.What)],
            observer.Moments,
            transcript.Lines
        );
    }
}

/// <param name="Failure">Why it has taken a second try, if it has.</param>
/// <param name="Findings">What an inspection finds after it.</param>
/// <param name="Moments">When something began that keeps the player in place, and when the step was done, in seconds of the run.</param>
/// <param name="Lines">What was said.</param>
internal sealed record RehearsedStep(
    string SaveBefore,
    string SaveAfter,
    float Seconds,
    string? Failure,
    IReadOnlyList<string> Findings,
    IReadOnlyList<float> Moments,
    IReadOnlyCollection<string> Lines
);
