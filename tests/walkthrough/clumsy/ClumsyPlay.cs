using System.Diagnostics;
using Vorlix.Locomotion;

/// <summary>
/// Plays one step of a level with a slip at a random moment, and starts it over until it is done. Whatever the slip was, the step can be
/// finished, nothing is lost or locked, and no error is logged.
/// </summary>
internal sealed class ClumsyPlay : IDisposable
{
    const int ATTEMPTS = 6,
        MAX_SLIPS = 3;
    const float RETRIEVAL_TIME = 20; // seconds until what was thrown away must be back

    static readonly Slip[] _slips = Enum.GetValues<Slip>();

    // Its hatch is shut after a load, and can be opened again.
    static string SeatWithHatch => DozewellItems.LiftSlot.Name;

    readonly Walkthrough _walk = new() { IsClumsy = true };
    readonly Course _course;
    readonly Step _step;
    readonly RehearsedStep _rehearsed;
    readonly RandomSource _random;
    readonly List<string> _history = [],
        _findings = [];

    Slip _nextSlip;
    int _slipsLeft;

    // Seconds of play, over all sittings, and until the next slip.
    float _time,
        _secondsLeft;
    bool _isSlipping,
        _wasHolding;

    /// <param name="seed">
    /// Decides the step, the first slip and all that is random. As many seeds as there are steps play each step once, and six times as many
    /// play each with each slip.
    /// </param>
    ClumsyPlay(Rehearsal rehearsal, int seed)
    {
        _course = rehearsal.Course;
        _random = new RandomSource((ulong)seed);
        var steps = _course.Steps(_walk);
        var (round, index) = Math.DivRem(seed, steps.Length);
        (_step, _rehearsed) = (steps[index], rehearsal.Of(index));
        _slipsLeft = _random.Range(1, MAX_SLIPS + 1);
        PlanSlip(_slips[(index + round) % _slips.Length]);
    }

    Visit Visit => _walk.Visit;

    ClumsyPlayer Player => (ClumsyPlayer)_walk.Player;

    bool IsHolding => Array.Exists(Enum.GetValues<DesktopAction>(), Player.Desk.IsHeld);

    /// <returns>A line for each finding.</returns>
    public static IReadOnlyList<string> Play(Rehearsal rehearsal, int seed)
    {
        using var play = new ClumsyPlay(rehearsal, seed);
        play.Play();
        return play._findings.ConvertAll(finding =>
            $"{rehearsal.Level} {seed}: {play._step.Name}, {string.Join(", ", play._history)}: {finding}"
        );
    }

    public void Dispose() => _walk.Dispose();

    void Play()
    {
        _walk.Begin(_course.Level, _rehearsed.SaveBefore);
        var inspection = new Inspection((key, seconds) => Player.Press(key, seconds));
        inspection.Begin();
        Visit.Ticked += OnTick;
        if (!Finish())
            return;

        Rest();
        if (Inspect() is [_, ..])
        {
            Visit.Wait(RETRIEVAL_TIME);
            // Somebody may have begun to talk meanwhile.
            Rest();
            _findings.AddRange(Inspect());
        }

        _findings.AddRange(
            FindLosses(RecordJson.Read<SaveSlotData>(_rehearsed.SaveAfter), RecordJson.Read<SaveSlotData>(_walk.SaveAndQuit()))
        );

        string[] Inspect() => [.. inspection.Find().Select(static finding => finding.What).Except(_rehearsed.Findings)];
    }

    /// <summary>Compares what can be taken with what could be after the rehearsal.</summary>
    IEnumerable<string> FindLosses(SaveSlotData rehearsed, SaveSlotData played)
    {
        var level = _course.Level().Name;
        foreach (var item in rehearsed.GetSaveDataByLevelName(level)?.attachables ?? [])
        {
            var present = played.GetSaveDataByLevelName(level)!.attachables.Find(record => record.id == item.id);
            if (item.gameObjectActive && present is not { gameObjectActive: true })
                yield return $"{item.id} is gone";
            else if (item.isSelectable && present is not { isSelectable: true } && present?.attachPoint != SeatWithHatch)
                yield return $"{item.id} can't be taken, at {present?.position} {present?.attachPoint}";
        }
    }

    /// <summary>Plays the step until it is done, as a player who doesn't give up at once.</summary>
    bool Finish()
    {
        for (List<string> failures = []; ; Try(Rest))
        {
            var slipsBefore = _slipsLeft;
            var failure = Try(_step.Play);
            // The script may be faster than at the rehearsal.
            if (_history is [])
                failure = Try(MakeSlip) ?? failure;

            if (IsDone(failure))
                break;

            if (_slipsLeft == slipsBefore)
                failures.Add(failure ?? "it has no result");

            if (failures.Count < ATTEMPTS)
                continue;

            _findings.Add($"it can't be finished: {string.Join("; then: ", failures.Distinct())}");
            return false;
        }

        _slipsLeft = 0;
        return true;
    }

    bool IsDone(string? failure)
    {
        if (_step.IsDone is null)
            return failure is null;

        try
        {
            return _step.IsDone();
        }
        catch (InvalidOperationException)
        {
            // What it asks for is in another level.
            return false;
        }
    }

    /// <returns>What has gone wrong first, if anything.</returns>
    string? Try(Action play)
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

    void OnTick()
    {
        _time += Time.UnscaledDelta;
        _findings.AddRange(Visit.Errors.Select(static error => $"an error: {error}"));
        Visit.Errors.Clear();
        var (wasHolding, isHolding) = (_wasHolding, IsHolding);
        _wasHolding = isHolding;
        if (_isSlipping || _slipsLeft == 0)
            return;

        _secondsLeft -= Time.UnscaledDelta;
        // A second click needs a first one.
        if (_secondsLeft < 0 && (_nextSlip != Slip.ClickAgain || (wasHolding && !isHolding)))
            MakeSlip();
    }

    // ---- slips

    void PlanSlip(Slip slip) => (_nextSlip, _secondsLeft) = (slip, _random.Range(0, _rehearsed.Seconds));

    /// <summary>Throws if the script can't go on from here.</summary>
    void MakeSlip()
    {
        var slip = _nextSlip;
        _history.Add(FormattableString.Invariant($"{slip} after {_time:0.0} s"));
        _slipsLeft--;
        PlanSlip(_slips[_random.Range(0, _slips.Length)]);
        Player.StartOver();
        var wasHolding = IsHolding;
        _isSlipping = true;
        try
        {
            Make(slip);
        }
        finally
        {
            _isSlipping = false;
        }

        _walk.Picture($"{slip}");
        if (wasHolding || slip is Slip.Quit or Slip.Throw or Slip.WalkOff)
            throw new OperationCanceledException($"interrupted by {slip}");
    }

    void Make(Slip slip)
    {
        switch (slip)
        {
            case Slip.Options:
                VisitOptions();
                break;
            case Slip.Quit:
                Quit();
                break;
            case Slip.ClickAgain:
                ClickAgain();
                break;
            case Slip.Throw:
                ThrowAtSomebody();
                break;
            case Slip.WalkOff:
                WalkOff();
                break;
            default:
                LoseFocus();
                break;
        }
    }

    /// <summary>Esc and Options, or the key. The menu's button is pale where there is no way to the room.</summary>
    void VisitOptions()
    {
        if (_random.Value < 0.5f && OptionsManager.AllowOptionsScene)
            _walk.GoToOptions();
        else
            Player.Press(DesktopAction.Menu, 0.6f);

        Player.Desk.ReleaseAll();
        Visit.Wait(_random.Range(0f, 3f));
        LeaveOptions();
    }

    void LeaveOptions()
    {
        if (OptionsLoader.InsideOptionsRoutine)
            Player.Press(DesktopAction.Menu, 1);
    }

    /// <summary>By the options room's button or the window's, and back by the menu.</summary>
    void Quit()
    {
        if (_random.Value < 0.5f)
            Player.Press(DesktopAction.Menu, 1.5f);

        Player.Desk.ReleaseAll();
        if (OptionsLoader.instance is { IsPlayerInRoom: true })
        {
            _walk.QuitFromOptions();
        }
        else
        {
            CloseWindow();
        }

        _course.Enter(_walk);
    }

    void CloseWindow()
    {
        _walk.CloseWindow();
        Visit.Ticked += OnTick;
        Player.StartOver();
    }

    void ClickAgain()
    {
        Visit.Wait(_random.Range(0f, 1f));
        for (var clicks = _random.Range(1, 4); clicks > 0; clicks--)
            Player.Press(DesktopAction.RightHand, _random.Range(0.05f, 0.5f));
    }

    /// <summary>What the hand holds, or what it finds within reach.</summary>
    void ThrowAtSomebody()
    {
        const float REACH = 1.2f; // metres
        const float RANGE = 12; // metres
        Player.Desk.ReleaseAll();
        var eyes = Headset.HeadCamera!.Transform.Position;
        if (!Monkey.HasFullHand)
        {
            var near = Scenes
                .FindAll<Item>()
                .FindAll(item => item.InteractiveObject.CanBeSelected() && Vector3.Distance(item.Transform.Position, eyes) < REACH);
            if (near.Count == 0)
                return;

            Player.Click(near[_random.Range(0, near.Count)].Object);
            Visit.Wait(0.7f);
        }

        var people = Scenes.FindAll<CharacterBase>().FindAll(person => Vector3.Distance(person.Transform.Position, eyes) < RANGE);
        if (people.Count > 0)
            Player.LookAt(people[_random.Range(0, people.Count)].BodyRefs._Head?.Position ?? eyes);

        Player.Press(DesktopAction.Throw, _random.Range(0.5f, 3f));
    }

    void WalkOff()
    {
        var here = VXTeleportManager.GetCurrentPoint();
        var near = VXTeleportManager
            .Points.Where(point =>
                point != here
                && here is not null
                && point.GetAccessibility() == VXTeleportPoint.Accessibility.Available
                && point.IsLinkedToPoint(here.Data)
            )
            .ToArray();
        if (near.Length == 0)
            return;

        Player.AimTeleport(near[_random.Range(0, near.Length)].Data.Name);
        Player.Desk.ReleaseAll();
        Visit.Wait(_random.Range(0f, 5f));
        Player.AimTeleport(here!.Data.Name);
    }

    void LoseFocus()
    {
        Player.Desk.HasFocus = false;
        Player.Desk.ReleaseAll();
        Visit.Wait(_random.Range(0.1f, 10f));
        Player.Desk.HasFocus = true;
        Visit.Wait(0.2f);
    }

    // ---- between attempts

    /// <summary>Lets go of everything, lays down what is in hand, hears everybody out, and comes back if the level was left.</summary>
    void Rest()
    {
        const float PATIENCE = 60; // seconds
        Player.Desk.ReleaseAll();
        Visit.Wait(1);
        Visit.Until(static () => !LevelManager.instance!.IsLoadingLevel(), seconds: 10);
        if (LevelManager.instance!.ActiveLevel != _course.Level() && !IsDone(failure: "left"))
        {
            CloseWindow();
            _course.Enter(_walk);
        }

        LeaveOptions();
        if (Inspection.IsPackOpen)
            Player.Press(DesktopAction.Pack, 1);

        foreach (var hand in (DesktopAction[])[DesktopAction.RightHand, DesktopAction.LeftHand])
        {
            if (DeskPlayer.HeldBy(hand) is not null)
                Player.PutOn(VXTeleportManager.GetCurrentPoint()!.Transform.PointToWorld(new Vector3(0.35f, 0, 0.3f)), hand);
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
