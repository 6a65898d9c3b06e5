/// <summary>Plays one step of a level with a slip at a random moment, and whatever the slip was, starts it over until it is done.</summary>
internal sealed class ClumsyPlay : RehearsedPlay
{
    const int MAX_SLIPS = 3;

    static readonly Slip[] _slips = Enum.GetValues<Slip>();

    readonly RandomSource _random;
    readonly List<string> _history = [];

    Slip _nextSlip;
    int _slipsLeft;

    // Seconds of play, over all sittings, and until the next slip.
    float _time,
        _secondsLeft;
    bool _wasHolding;

    /// <param name="seed">
    /// Decides the step, the first slip and all that is random. As many seeds as there are steps play each step once, and six times as many
    /// play each with each slip.
    /// </param>
    ClumsyPlay(Rehearsal rehearsal, int seed)
        : base(rehearsal, seed % rehearsal.StepCount, PersistentPlayer.Create)
    {
        _random = new RandomSource((ulong)seed);
        _slipsLeft = _random.Range(1, MAX_SLIPS + 1);
        PlanSlip(_slips[(seed % rehearsal.StepCount + seed / rehearsal.StepCount) % _slips.Length]);
    }

    /// <returns>A line for each finding.</returns>
    public static IEnumerable<string> Play(Rehearsal rehearsal, int seed)
    {
        using var play = new ClumsyPlay(rehearsal, seed);
        return
        [
            .. play.Play().Select(finding => $"{rehearsal.Level} {seed}: {play.Step.Name}, {string.Join(", ", play._history)}: {finding}"),
        ];
    }

    protected override string? PlayStep()
    {
        var failure = base.PlayStep();
        // The script may be faster than at the rehearsal.
        return _history is [] ? Try(MakeSlip) ?? failure : failure;
    }

    protected override void OnDone() => _slipsLeft = 0;

    protected override void OnTick()
    {
        base.OnTick();
        _time += Time.UnscaledDelta;
        var (wasHolding, isHolding) = (_wasHolding, Player.IsHolding);
        _wasHolding = isHolding;
        if (IsInterrupted || _slipsLeft == 0)
            return;

        _secondsLeft -= Time.UnscaledDelta;
        // A second click needs a first one.
        if (_secondsLeft < 0 && (_nextSlip != Slip.ClickAgain || (wasHolding && !isHolding)))
            MakeSlip();
    }

    void PlanSlip(Slip slip) => (_nextSlip, _secondsLeft) = (slip, _random.Range(0, Rehearsed.Seconds));

    /// <summary>Throws if the script can't go on from here.</summary>
    void MakeSlip()
    {
        var slip = _nextSlip;
        _history.Add(FormattableString.Invariant($"{slip} after {_time:0.0} s"));
        _slipsLeft--;
        PlanSlip(_slips[_random.Range(0, _slips.Length)]);
        Interrupt($"{slip}", () =>
        {
            Make(slip);
            return slip is not (Slip.Quit or Slip.Throw or Slip.WalkOff);
        });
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
            Walk.GoToOptions();
        else
            Player.Press(DesktopAction.Menu, 0.6f);

        Player.Desk.ReleaseAll();
        Visit.Wait(_random.Range(0f, 3f));
        LeaveOptions();
    }

    /// <summary>By the options room's button or the window's, and back by the menu.</summary>
    void Quit()
    {
        if (_random.Value < 0.5f)
            Player.Press(DesktopAction.Menu, 1.5f);

        Player.Desk.ReleaseAll();
        if (OptionsLoader.instance is { IsPlayerInRoom: true })
        {
            Walk.QuitFromOptions();
        }
        else
        {
            CloseWindow();
        }

        Course.Enter(Walk);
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

        // Whoever comes back still looks the way that they walked.
        var head = Headset.HeadCamera!.Transform;
        var looked = head.Position + 5 * head.Forward;
        Player.AimTeleport(near[_random.Range(0, near.Length)].Data.Name);
        Player.Desk.ReleaseAll();
        Visit.Wait(_random.Range(0f, 5f));
        Player.AimTeleport(here!.Data.Name);
        Player.LookAt(looked);
    }

    void LoseFocus()
    {
        Player.Desk.HasFocus = false;
        Player.Desk.ReleaseAll();
        Visit.Wait(_random.Range(0.1f, 10f));
        Player.Desk.HasFocus = true;
        Visit.Wait(0.2f);
    }
}
