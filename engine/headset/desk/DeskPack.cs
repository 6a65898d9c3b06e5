namespace Engine;

/// <summary>
/// The pack key. One empty hand holds the waistband out while the view goes down to it; either mouse button then has the other hand
/// put its load into a well. What is in a well is taken by the button's own hand, also by the one that holds the band: the other then puts
/// its load away, and takes over the band. A load for which there is no well stays in the hand, and a spare finger holds the band.
/// Shutting the pack returns view and feet to where they were.
/// </summary>
internal sealed class DeskPack(EmulatedBody body, DesktopInput input, DeskHand left, DeskHand right, HandHints hints)
{
    // Degrees down: the pitch at which the open pack is viewed, and the pitch above which it shuts.
    const float OPEN_PITCH = 65,
        SHUT_PITCH = 44;

    // The head's own turn: its exponential rate per second, and the seconds after which it is over.
    const float TURN_RATE = 11,
        TURN_SECONDS = 0.45f;

    // Degrees from a well's centre line within which a click takes its thing. Half a well is about 5.
    const float TAKE_ASSIST = 9;

    const float STEP_BACK_SPEED = 1.5f; // metres per second
    const float READING_TIME = 1; // seconds in which a player hasn't yet noticed that the pack stays shut

    IPack? _pack;
    bool _isHeldByLeft;
    float _pitchBefore,
        _targetPitch,
        _turnSecondsLeft;
    Vector3? _feetBefore;

    // The well that the working hand would use, and the full one at the crosshair.
    IWell? _aimedWell,
        _fullWell;

    IWell? _clickedWell;

    // The full well that the hand with the band will take from, once the other has put its load away.
    IWell? _swappedWell;

    /// <summary>What was last taken out since the pack was opened.</summary>
    SceneObject? _takenOut;
    float _refusedSecondsLeft;
    bool _isClickPending,
        _isShutPending,
        _isDrawPending,
        _isWorking;

    /// <summary>From the key press until the pack is shut. The hands' usual keys rest meanwhile.</summary>
    public bool IsOpen => _pack is not null;

    /// <summary>
    /// The key has just been refused for want of an empty hand. A click still means the pack, and would drop something instead.
    /// </summary>
    public bool TakesClick => _refusedSecondsLeft > 0 && !left.IsEmpty && !right.IsEmpty;

    DeskHand Holder => _isHeldByLeft ? left : right;

    DeskHand Worker => Holder.Other;

    /// <summary>The band is out and the view has arrived.</summary>
    bool IsReady => _pack is { } pack && pack.IsHeldBy(Holder.Arm.IsRight) && _turnSecondsLeft <= 0;

    /// <summary>The hand with the band has nothing else, so it can change places with the other.</summary>
    bool CanHolderTake => _fullWell is not null && !_isWorking && Holder is { Load: null, Worn: null };

    /// <summary>Call each tick, once the hands have observed.</summary>
    public void Update(float seconds)
    {
        TurnHead(seconds);
        _refusedSecondsLeft -= seconds;
        if (_pack is { } pack)
            UpdateOpen(pack);
        else if (input.WasPressed(DesktopAction.Pack) && WornPack.Current is { } worn)
            Open(worn);
    }

    /// <summary>Fills the line of keys and chooses the crosshair while the pack is open.</summary>
    public void DescribeOpen()
    {
        input.Aim =
            _aimedWell is null ? AimState.Nothing
            : Worker.Load is null ? AimState.Target
            : AimState.Seat;
        if (_aimedWell is not null)
            input.Hints.Add(KeyHint.Tap(Worker.Button, Worker.Load is null ? "Pack_Take" : "Pack_Put"), HintPriority.Primary);
        else if (Worker.Load is { } load && IsReady && !_isWorking)
            input.Hints.Add(
                new KeyHint(_pack!.Wells[0].Fits(load.Object) ? "Pack_Full" : "Pack_DoesNotFit", HintIcon.None),
                HintPriority.Primary
            );

        if (CanHolderTake && !Worker.IsEmpty)
            input.Hints.Add(KeyHint.Tap(Holder.Button, FindWellForLoad() is null ? "Pack_Take" : "Pack_Swap"), HintPriority.Primary);

        input.Hints.Add(KeyHint.Tap(DesktopAction.Pack, "Pack_Shut"), HintPriority.Primary);
    }

    /// <summary>Offers the shut pack, if a hand is free to open it and there is something to put in or to take out.</summary>
    public void AddOffer()
    {
        if (WornPack.Current is not { } pack || !(left.IsEmpty || right.IsEmpty))
            return;

        if ((left.Load ?? right.Load) is { } load && HasWellFor(pack, load))
            input.Hints.Add(KeyHint.Tap(DesktopAction.Pack, "Pack_Pocket"), HintPriority.Secondary);
        else if (HasWellFor(pack, load: null))
            input.Hints.Add(KeyHint.Tap(DesktopAction.Pack, "Pack_Open"), HintPriority.Background);
    }

    /// <summary>Says why the pack stays shut.</summary>
    public void RefuseForFullHands() => hints.Refuse("Pack_NeedHand");

    static bool HasWellFor(IPack pack, CarriedThing? load)
    {
        for (var i = 0; i < pack.Wells.Count; i++)
        {
            if (Suits(pack.Wells[i], load))
                return true;
        }

        return false;
    }

    /// <summary>Whether the well has room for the load; for no load, whether it has something to take.</summary>
    static bool Suits(IWell well, CarriedThing? load) =>
        load is null ? well.Occupant is not null : well.Occupant is null && well.Fits(load.Object);

    void Open(IPack pack)
    {
        // A hand that is still reaching for something is about to be full.
        var holder = left.IsEmpty && (!left.IsBusy || !right.IsEmpty || right.IsBusy) ? left : right;
        if (!holder.IsEmpty)
        {
            _refusedSecondsLeft = READING_TIME;
            RefuseForFullHands();
            return;
        }

        // Opened again while the view is still on its way back, the pack keeps the view to return to.
        _pitchBefore = _turnSecondsLeft > 0 ? _pitchBefore : body.Pitch;
        _pack = pack;
        _isHeldByLeft = holder == left;
        _aimedWell = null;
        _fullWell = null;
        _swappedWell = null;
        _takenOut = null;
        _isClickPending = _isShutPending = _isDrawPending = _isWorking = false;
        body.IsGlancing = true;
        TurnTo(OPEN_PITCH);
        MakeRoom();
        // A use for two hands would wait for ever: the hand that helps holds the band from now on.
        if (Worker.IsHelped)
            Worker.Stop();

        holder.Start(HoldBand(pack, holder));
    }

    void UpdateOpen(IPack pack)
    {
        var isGoing =
            input.WasPressed(DesktopAction.Teleport)
            || input.WasPressed(DesktopAction.Forward)
            || input.WasPressed(DesktopAction.Back)
            || input.WasPressed(DesktopAction.Left)
            || input.WasPressed(DesktopAction.Right);
        var hasLookedUp = _turnSecondsLeft <= 0 && body.Pitch < SHUT_PITCH;
        _isShutPending |= input.WasPressed(DesktopAction.Pack) || hasLookedUp;
        _isDrawPending |= input.WasPressed(DesktopAction.HandToFace) && Holder.Load is null;
        _fullWell = IsReady ? FindWell(pack, load: null) : null;
        _aimedWell =
            !IsReady || Worker is { Load: null, IsEmpty: false } ? null
            : Worker.Load is null ? _fullWell
            : FindWell(pack, Worker.Load);
        if (input.WasPressed(Holder.Button) && CanHolderTake)
            TakeWithHolder(pack, _fullWell!);
        else if (input.WasPressed(left.Button) || input.WasPressed(right.Button))
            (_isClickPending, _clickedWell) = (true, _isWorking ? null : _aimedWell);
        else if (_swappedWell is { } swapped && !_isClickPending && !_isWorking)
            FinishSwap(pack, swapped);

        // A click that came just before is carried out first, so that the keys can be pressed as fast as one likes.
        if (
            isGoing
            || !Holder.IsBusy
            || pack != WornPack.Current
            || (_isShutPending && !_isClickPending && !_isWorking && _swappedWell is null)
        )
            Shut(pack, hasLookedUp);
        else if (!Worker.IsBusy)
            Worker.Start(WorkWells(Worker));
    }

    void Shut(IPack pack, bool hasLookedUp)
    {
        _pack = null;
        body.IsGlancing = false;
        TurnTo(hasLookedUp ? Math.Min(_pitchBefore, body.Pitch) : _pitchBefore);
        if (_feetBefore is { } feet)
            body.StepTo(feet);

        Worker.Stop();
        Holder.Stop();
        pack.Unhook();
        if (Holder.Load is null)
            Holder.Start(Holder.LetGo());
    }

    /// <summary>The other hand takes over the band. If it has a thing, that goes into a free well first, if there is one.</summary>
    void TakeWithHolder(IPack pack, IWell well)
    {
        if (FindWellForLoad() is { } free)
        {
            _isClickPending = true;
            _clickedWell = free;
            _swappedWell = well;
        }
        else
            PassBandAndTake(pack, well);
    }

    IWell? FindWellForLoad() => Worker.Load is { } load ? FindWell(_pack!, load) : null;

    /// <summary>Does nothing if the load didn't go in.</summary>
    void FinishSwap(IPack pack, IWell well)
    {
        _swappedWell = null;
        if (Worker.IsEmpty)
            PassBandAndTake(pack, well);
    }

    void PassBandAndTake(IPack pack, IWell well)
    {
        // Nobody can take the band out of another hand: pulled by one side, its other side isn't where a hand would look for it.
        Holder.Start(Holder.LetGo());
        _isHeldByLeft = !_isHeldByLeft;
        (_isClickPending, _clickedWell) = (true, well);
        Holder.Start(HoldBand(pack, Holder));
    }

    /// <summary>Ends when the hand fails to take the band, or the game takes it away.</summary>
    IEnumerator HoldBand(IPack pack, DeskHand hand)
    {
        yield return hand.TakeBand(pack);
        while (pack.IsHeldBy(hand.Arm.IsRight))
        {
            if (_isDrawPending && IsReady && !_isWorking)
            {
                yield return hand.DrawBandUp(pack);
                _isDrawPending = false;
            }

            hand.PullBand();
            yield return null;
        }
    }

    IEnumerator WorkWells(DeskHand hand)
    {
        _isWorking = false;
        while (true)
        {
            if (_isClickPending && IsReady && !_isDrawPending)
            {
                _isClickPending = false;
                if ((_clickedWell ?? _aimedWell) is { } well)
                {
                    _isWorking = true;
                    // Whoever clicks a second thing would wonder where the first has gone.
                    if (hand.Load is { } load && load.Object == _takenOut && _fullWell is not null)
                        hints.Refuse("Pack_GoesBack");

                    _takenOut = hand.Load is null ? well.Occupant : null;
                    yield return hand.Load is null ? hand.TakeFromWell(well) : hand.PutIntoWell(well);
                    _isWorking = false;
                }
            }

            hand.WaitBesidePack();
            yield return null;
        }
    }

    /// <summary>For a load, the nearest free well wherever the player looks. For an empty hand, the full well at the crosshair.</summary>
    IWell? FindWell(IPack pack, CarriedThing? load)
    {
        var eyes = Headset.ToWorld(body.View.Position);
        var direction = (Headset.ToWorld(body.View.ToParent(Vector3.UnitZ)) - eyes).Normalized();
        var (best, smallestMiss) = ((IWell?)null, load is null ? TAKE_ASSIST : 180);
        for (var i = 0; i < pack.Wells.Count; i++)
        {
            var well = pack.Wells[i];
            var miss = well.DegreesFromGaze(eyes, direction);
            if (miss < smallestMiss && Suits(well, load))
                (best, smallestMiss) = (well, miss);
        }

        return best;
    }

    /// <summary>Steps back as far as the open pack needs to clear a counter, and what stands on a table.</summary>
    void MakeRoom()
    {
        const float STEP = 0.06f; // metres
        const float MAX_STEP_BACK = 0.66f; // metres
        var (feet, torso) = (body.StepTarget, body.Torso);
        var space = Bounds.FromCentre(new Vector3(0, -0.54f, 0.29f), new Vector3(0.86f, 0.26f, 0.54f));
        var distance = 0f;
        while (
            distance < MAX_STEP_BACK
            && body.Queries.IsOccupied(space, torso with { Position = torso.Position - body.Feet + feet - distance * torso.Forward })
        )
            distance += STEP;

        _feetBefore = distance > 0 ? feet : null;
        if (distance > 0)
            body.StepTo(feet - distance * torso.Forward, STEP_BACK_SPEED);
    }

    void TurnTo(float pitch) => (_targetPitch, _turnSecondsLeft) = (pitch, TURN_SECONDS);

    void TurnHead(float seconds)
    {
        if (_turnSecondsLeft <= 0)
            return;

        // Scaled so that the last tick closes the gap.
        var share = Math.Min(1, (1 - MathF.Exp(-TURN_RATE * seconds)) / (1 - MathF.Exp(-TURN_RATE * _turnSecondsLeft)));
        _turnSecondsLeft -= seconds;
        body.Turn(0, share * (_targetPitch - body.Pitch));
    }
}
