using System.Collections.Concurrent;
using System.Diagnostics;

/// <summary>
/// Plays one step of a level as a certain player would, and starts it over until it is done. However that player goes about it, the step can
/// be finished, nothing is lost or locked, and no error is logged.
/// </summary>
internal abstract class RehearsedPlay : IDisposable
{
    const int ATTEMPTS = 6;
    const float RETRIEVAL_TIME = 20; // seconds until what was thrown away must be back

    readonly List<string> _findings = [];

    int _interruptions;

    protected RehearsedPlay(Rehearsal rehearsal, int step, Func<Walkthrough, Visit, PersistentPlayer> createPlayer)
    {
        Course = rehearsal.Course;
        Rehearsed = rehearsal.Of(step);
        Walk = new Walkthrough { CreatePlayer = createPlayer };
        Step = Course.Steps(Walk)[step];
    }

    protected Course Course { get; }

    protected RehearsedStep Rehearsed { get; }

    protected Step Step { get; }

    /// <summary>The saved game to begin with.</summary>
    protected virtual string SaveBefore => Rehearsed.SaveBefore;

    protected Walkthrough Walk { get; }

    protected Visit Visit => Walk.Visit;

    protected PersistentPlayer Player => (PersistentPlayer)Walk.Player;

    /// <summary>The player does something else than the script says.</summary>
    protected bool IsInterrupted { get; private set; }

    // What is there can be taken at times: the one is behind a hatch, and the other turns with the bathroom.
    static string[] SeatsThatShut => [DozewellItems.LiftSlot.Name, AnnexItems.HatHook.Name];

    /// <summary>Plays on all processors.</summary>
    /// <param name="plays">What each play finds.</param>
    /// <param name="report">Told of each finding as soon as it is made.</param>
    public static IReadOnlyCollection<string> PlayAll(IEnumerable<Func<IEnumerable<string>>> plays, Action<string>? report = null)
    {
        ConcurrentQueue<string> findings = [];
        var threads = new ParallelOptions { MaxDegreeOfParallelism = Walkthrough.MaxPlaysAtOnce };
        Parallel.ForEach(Partitioner.Create(plays, EnumerablePartitionerOptions.NoBuffering), threads, play =>
        {
            foreach (var finding in play())
            {
                findings.Enqueue(finding);
                report?.Invoke(finding);
            }
        });
        return findings;
    }

    public void Dispose() => Walk.Dispose();

    /// <returns>What has gone wrong.</returns>
    protected IReadOnlyList<string> Play()
    {
        Walk.Begin(Course.Level, SaveBefore);
        var inspection = new Inspection((key, seconds) => Player.Press(key, seconds));
        inspection.Begin();
        Visit.Ticked += OnTick;
        if (!Finish())
            return _findings;

        Rest();
        if (Inspect() is [_, ..])
        {
            Visit.Wait(RETRIEVAL_TIME);
            // Somebody may have begun to talk meanwhile.
            Rest();
            _findings.AddRange(Inspect());
        }

        _findings.AddRange(
            FindLosses(RecordJson.Read<SaveSlotData>(Rehearsed.SaveAfter), RecordJson.Read<SaveSlotData>(Walk.SaveAndQuit()))
        );
        return _findings;

        string[] Inspect() => [.. inspection.Find().Select(static finding => finding.What).Except(Rehearsed.Findings)];
    }

    protected void AddFinding(string finding) => _findings.Add(finding);

    /// <summary>Plays the step from its beginning to its end.</summary>
    /// <returns>What has gone wrong first, if anything.</returns>
    protected virtual string? PlayStep() => Try(Step.Play);

    /// <summary>The step is done, and nothing interrupts what follows.</summary>
    protected virtual void OnDone() { }

    /// <summary>Called after each tick.</summary>
    protected virtual void OnTick()
    {
        _findings.AddRange(Visit.Errors.Select(static error => $"an error: {error}"));
        Visit.Errors.Clear();
    }

    /// <summary>Does something in the middle of the step. Throws if the script can't go on from here.</summary>
    /// <param name="act">Returns whether it can, for a player who held down no key.</param>
    protected void Interrupt(string name, Func<bool> act)
    {
        _interruptions++;
        Player.StartOver();
        var wasHolding = Player.IsHolding;
        IsInterrupted = true;
        bool canGoOn;
        try
        {
            canGoOn = act();
        }
        finally
        {
            IsInterrupted = false;
        }

        Walk.Picture(name);
        if (wasHolding || !canGoOn)
            throw new OperationCanceledException($"interrupted by {name}");
    }

    /// <returns>What has gone wrong first, if anything.</returns>
    protected string? Try(Action play)
    {
        Visit.Missed?.Clear();
        try
        {
            play();
        }
        catch (OperationCanceledException interruption)
        {
            return interruption.Message;
        }
        catch (Exception exception)
        {
            var script = new StackTrace(exception, fNeedFileInfo: true)
                .GetFrames()
                .FirstOrDefault(static frame => frame.GetMethod()?.DeclaringType == typeof(Walkthrough));
            return $"{exception.Message} ({script?.GetMethod()?.Name}, line {script?.GetFileLineNumber()})";
        }

        return Visit.Missed?.FirstOrDefault();
    }

    /// <summary>Closes the window, and starts the game again.</summary>
    protected void CloseWindow()
    {
        Walk.CloseWindow();
        Visit.Ticked += OnTick;
        Player.StartOver();
    }

    protected void LeaveOptions()
    {
        if (OptionsLoader.InsideOptionsRoutine)
            Player.Press(DesktopAction.Menu, 1);
    }

    /// <summary>Compares what can be taken with what could be after the rehearsal.</summary>
    IEnumerable<string> FindLosses(SaveSlotData rehearsed, SaveSlotData played)
    {
        var level = Course.Level().Name;
        foreach (var item in rehearsed.GetSaveDataByLevelName(level)?.attachables ?? [])
        {
            // Some things are used up.
            if (!item.gameObjectActive)
                continue;

            var present = played.GetSaveDataByLevelName(level)!.attachables.Find(record => record.id == item.id);
            if (present is not { gameObjectActive: true })
                yield return $"{item.id} is gone";
            else if (item.isSelectable && present is not { isSelectable: true } && !SeatsThatShut.Contains(present?.attachPoint))
                yield return $"{item.id} can't be taken, at {present?.position} {present?.attachPoint}";
        }
    }

    /// <summary>Plays the step until it is done, as a player who doesn't give up at once.</summary>
    bool Finish()
    {
        for (List<string> failures = []; ; Try(Rest))
        {
            var interruptionsBefore = _interruptions;
            var failure = PlayStep();
            if (IsDone(failure))
                break;

            // What is still to be done is taken up where it was left.
            Player.StartOver();
            if (_interruptions == interruptionsBefore)
                failures.Add(failure ?? "it has no result");

            if (failures.Count < ATTEMPTS)
                continue;

            _findings.Add($"it can't be finished: {string.Join("; then: ", failures.Distinct())}");
            return false;
        }

        OnDone();
        return true;
    }

    protected bool IsDone(string? failure) => Step.IsDone is null ? failure is null : Step.HasResult;

    /// <summary>Lets go of everything, lays down what is in hand, hears everybody out, and comes back if the level was left.</summary>
    void Rest()
    {
        const float PATIENCE = 60; // seconds
        Player.Desk.ReleaseAll();
        Visit.Wait(1);
        Visit.Until(static () => !LevelManager.instance!.IsLoadingLevel(), seconds: 10);
        if (LevelManager.instance!.ActiveLevel != Course.Level() && !IsDone(failure: "left"))
        {
            CloseWindow();
            Course.Enter(Walk);
        }

        LeaveOptions();
        if (Inspection.IsPackOpen)
            Player.Press(DesktopAction.Pack, 1);

        foreach (var hand in (DesktopAction[])[DesktopAction.RightHand, DesktopAction.LeftHand])
        {
            if (DeskPlayer.HeldBy(hand) is not null)
                Player.PutBeside(hand);
        }

        if (Monkey.HasFullHand)
            Player.Press(DesktopAction.Throw, 1);

        for (var end = Time.UnscaledNow + PATIENCE; !VXTeleportManager.CanTeleport() && Time.UnscaledNow < end; Visit.Wait(0.5f))
        {
            if (Visit.Bubbles.Exists(static bubble => bubble.Type == TextBox.MessageType.YesOrNo))
                Player.Answer(yes: false);
            else
                Player.Continue();
        }
    }
}
