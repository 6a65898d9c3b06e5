namespace Engine;

/// <summary>
/// The pack key. One hand holds the waistband out while the view goes down to it: an empty one if there is one, or else a spare finger of a
/// full one. Each mouse button then has its own hand put its load into a well, or take what a well has. If that hand holds the band, the
/// other one takes over first. Shutting the pack returns view and feet to where they were; whoever shuts it by looking up looks on from there.
/// </summary>
internal sealed class DeskPack(EmulatedBody body, Gaze gaze, DesktopInput input, DeskHand left, DeskHand right, HandHints hints)
{
    // Degrees down: the pitch at which the open pack is viewed, and the pitch above which it shuts.
    const float OPEN_PITCH = 65,
        SHUT_PITCH = 44;

    // The head's own turn: its exponential rate per second, and the seconds after which it is over.
    const float TURN_RATE = 11,
        TURN_SECONDS = 0.45f;

    // Degrees by which the head turns from one well to the next.
    const float WELL_SPACING = 11;

    // Degrees from a well's centre line within which a click takes its thing. Half a well is about 5.
    const float TAKE_ASSIST = 9;

    const float STEP_BACK_SPEED = 1.5f; // metres per second
    const float GAZE_RANGE = 1.5f; // metres

    const string PACK_FULL = "Pack_Full";

    readonly List<Collider> _colliders = [];

    IPack? _pack;
    bool _isHeldByLeft;
    float _turnSecondsLeft;

    // Degrees down: where the player looked before, and by how much the head still turns by itself.
    float _pitchBefore,
        _pitchLeft;

    // Degrees to the right at which the head ends its own turn: at a well, or straight ahead.
    float _aside;
    Vector3? _feetBefore;

    // The full well at the crosshair.
    IWell? _fullWell;

    // The hand whose click is still to be carried out, and the well that it meant, if the pack was open by then.
    DeskHand? _clicked;
    IWell? _clickedWell;

    /// <summary>What was last taken out since the pack was opened.</summary>
    SceneObject? _takenOut;
    bool _isShutPending,
        _isDrawPending,
        _isWorking;

    /// <summary>From the key press until the pack is shut. The hands' usual keys rest meanwhile.</summary>
    public bool IsOpen => _pack is not null;

    /// <summary>The pack is open, or view and feet are still on their way back from it.</summary>
    public bool ControlsView => IsOpen || _turnSecondsLeft > 0 || _feetBefore is not null;

    /// <summary>The hand that has put something in or taken something out, since the pack was opened.</summary>
    public DeskHand? LastUsed { get; private set; }

    DeskHand Holder => _isHeldByLeft ? left : right;

    DeskHand Worker => Holder.Other;

    /// <summary>What a click takes out of the open pack, if anything.</summary>
    public SceneObject? Offered => IsOpen && (TakesOut(left) || TakesOut(right)) ? _fullWell?.Occupant : null;

    /// <summary>The band is out and the view has arrived.</summary>
    bool IsReady => _pack is { } pack && pack.IsHeldBy(Holder.Arm.IsRight) && _turnSecondsLeft <= 0;

    /// <summary>Call each tick, once the hands have observed.</summary>
    public void Update(float seconds)
    {
        TurnHead(seconds);
        if (!IsOpen && body.IsStanding)
            _feetBefore = null;

        if (_pack is { } pack)
            UpdateOpen(pack);
        else if (input.WasPressed(DesktopAction.Pack) && WornPack.Current is { } worn)
            Open(worn);
    }

    /// <summary>Shuts the pack if it is open, and has the head back from it within this tick.</summary>
    public void ShutAtOnce()
    {
        if (_pack is { } pack)
            Shut(pack, hasLookedUp: false);
        if (_turnSecondsLeft <= 0)
            return;

        body.TurnHeadAlone(new Vector2(-body.Glance, _pitchLeft));
        _turnSecondsLeft = _pitchLeft = 0;
    }

    /// <summary>Fills the line of keys and chooses the crosshair while the pack is open.</summary>
    public void DescribeOpen()
    {
        input.Aim = AimState.Nothing;
        AddHint(right);
        AddHint(left);
        var canPut = input.Aim == AimState.Seat;
        // Of a thing that never fits, only a click is told: the pack may be open for the other hand.
        if (!canPut && (Worker.Load ?? Holder.Load) is { } load && !_isWorking && !HasWellFor(_pack!, load) && FitsWells(load))
            input.Hints.Add(new KeyHint(PACK_FULL, HintIcon.None), HintPriority.Primary);

        input.Hints.Add(KeyHint.Tap(DesktopAction.Pack, "Pack_Shut"), HintPriority.Primary);
    }

    /// <summary>Offers the shut pack, if there is something to put in or to take out.</summary>
    public void AddOffer()
    {
        if (WornPack.Current is not { } pack)
            return;

        if (HasWellForLoad(pack, left) || HasWellForLoad(pack, right))
            input.Hints.Add(KeyHint.Tap(DesktopAction.Pack, "Pack_Pocket"), HintPriority.Secondary);
        else if ((left.IsEmpty || right.IsEmpty) && HasWellFor(pack, load: null))
            input.Hints.Add(KeyHint.Tap(DesktopAction.Pack, "Pack_Open"), HintPriority.Background);
    }

    static bool HasWellForLoad(IPack pack, DeskHand hand) => hand.Load is { } load && HasWellFor(pack, load);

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

    /// <summary>
    /// Degrees to the right at which the head is turned to a well that suits the load. Of several, that is the one nearest to the middle.
    /// </summary>
    static float FindAsideOfWell(IPack pack, CarriedThing? load)
    {
        var nearest = float.PositiveInfinity;
        for (var i = 0; i < pack.Wells.Count; i++)
        {
            var aside = WELL_SPACING * (i - (pack.Wells.Count - 1) / 2f);
            if (MathF.Abs(aside) < MathF.Abs(nearest) && Suits(pack.Wells[i], load))
                nearest = aside;
        }

        return float.IsFinite(nearest) ? nearest : 0;
    }

    void Open(IPack pack)
    {
        var holder = ChooseHolder(pack);
        // Opened again while the view is still on its way back, the pack keeps the view to return to.
        _pitchBefore = body.Pitch + _pitchLeft;
        _pack = pack;
        _isHeldByLeft = holder == left;
        _fullWell = null;
        _clicked = null;
        _takenOut = null;
        LastUsed = null;
        _isShutPending = _isDrawPending = _isWorking = false;
        input.TurnsHeadAlone = true;
        _aside = FindAsideOfWell(pack, Worker.Load);
        _turnSecondsLeft = TURN_SECONDS;
        MakeRoom();
        // A use for two hands would wait for ever: the hand that helps holds the band from now on.
        if (Worker.IsHelped || Worker.IsAtWheel)
            Worker.Stop();

        holder.Start(HoldBand(pack, holder));
    }

    DeskHand ChooseHolder(IPack pack)
    {
        if (!left.IsEmpty && !right.IsEmpty)
            return HasWellForLoad(pack, left) && !HasWellForLoad(pack, right) ? right : left;

        // A hand that is still reaching for something is about to be full.
        return left.IsEmpty && (!left.IsBusy || !right.IsEmpty || right.IsBusy) ? left : right;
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
        // With empty hands, the use key does what a click does.
        var isFree = left.Load is null && right.Load is null && _clicked is null && !_isWorking;
        if (input.WasPressed(right.Button) || (input.WasPressed(DesktopAction.Use) && isFree))
            Click(right);
        else if (input.WasPressed(left.Button))
            Click(left);

        if (_clicked == Holder && IsReady && !_isWorking)
            PassBand(pack);

        // A click that came just before is carried out first, so that the keys can be pressed as fast as one likes.
        if (isGoing || !Holder.IsBusy || pack != WornPack.Current || (_isShutPending && _clicked is null && !_isWorking))
            Shut(pack, hasLookedUp);
        else if (!Worker.IsBusy)
            Worker.Start(WorkWells(Worker));
    }

    void Shut(IPack pack, bool hasLookedUp)
    {
        _pack = null;
        input.TurnsHeadAlone = false;
        _aside = 0;
        _pitchLeft = hasLookedUp ? 0 : _pitchBefore - body.Pitch;
        if (hasLookedUp)
            gaze.CancelLookBack();

        _turnSecondsLeft = TURN_SECONDS;
        if (_feetBefore is { } feet)
            body.StepTo(feet);

        Worker.Stop();
        ReleaseBand(pack);
    }

    void ReleaseBand(IPack pack)
    {
        Holder.Stop();
        pack.Unhook();
    }

    void Click(DeskHand hand)
    {
        _clickedWell = _isWorking ? null : WellFor(hand);
        // An empty hand that is shown nothing to take helps the other with its load.
        var isForOther =
            hand.Load is null && _clickedWell is null && !_isWorking && (hand == Holder || (IsReady && Holder.Load is not null));
        _clicked = isForOther ? hand.Other : hand;
        if (isForOther)
            _clickedWell = WellFor(_clicked);
        // At once, and not when the band is out: by then the player may have given up.
        if (_clicked.Load is { } load && !HasWellFor(_pack!, load))
            hints.Refuse(TermForNoWell(load));
    }

    /// <summary>The well that a click would have the hand use now.</summary>
    IWell? WellFor(DeskHand hand) =>
        !IsReady ? null
        : hand.Load is { } load ? FindWell(_pack!, load)
        : hand.Worn is null ? _fullWell
        : null;

    /// <summary>
    /// The other hand takes over the band, for the one that was clicked to work the wells. It stays if there is nothing to do for it.
    /// </summary>
    void PassBand(IPack pack)
    {
        _clickedWell ??= WellFor(Holder);
        if (_clickedWell is null)
        {
            _clicked = null;
            return;
        }

        // Nobody can take the band out of another hand: pulled by one side, its other side isn't where a hand would look for it.
        ReleaseBand(pack);
        _isHeldByLeft = !_isHeldByLeft;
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
            if (_clicked == hand && IsReady && !_isDrawPending)
            {
                _clicked = null;
                if ((_clickedWell ?? WellFor(hand)) is { } well)
                {
                    _isWorking = true;
                    LastUsed = hand;
                    // Whoever clicks a second thing would wonder where the first has gone.
                    var isForSecond = hand.Load is { } load && load.Object == _takenOut && _fullWell is not null;
                    _takenOut = hand.Load is null ? well.Occupant : null;
                    yield return hand.Load is null ? hand.TakeFromWell(well) : hand.PutIntoWell(well);
                    if (isForSecond)
                        hints.Refuse("Pack_GoesBack");

                    _isWorking = false;
                }
            }

            hand.WaitBesidePack();
            yield return null;
        }
    }

    /// <summary>With two full hands, the two buttons would say the same.</summary>
    static string PutTerm(DeskHand hand) =>
        hand.Other.Load is null ? "Pack_Put"
        : hand.Arm.IsRight ? "Desk_PutInRight"
        : "Desk_PutInLeft";

    bool FitsWells(CarriedThing load) => _pack!.Wells[0].Fits(load.Object);

    string TermForNoWell(CarriedThing load) => FitsWells(load) ? PACK_FULL : "Pack_DoesNotFit";

    /// <summary>Whether a click has the hand put something in or take something out.</summary>
    bool HasWork(DeskHand hand) =>
        // Of two empty hands, the one that has nothing to hold is enough.
        WellFor(hand) is not null
        && (hand != Holder || (!_isWorking && (hand.Load is not null || !Worker.IsEmpty)));

    bool TakesOut(DeskHand hand) => hand.Load is null && HasWork(hand);

    void AddHint(DeskHand hand)
    {
        if (!HasWork(hand))
            return;

        input.Hints.Add(KeyHint.Tap(hand.Button, hand.Load is null ? "Pack_Take" : PutTerm(hand)), HintPriority.Primary);
        if (input.Aim != AimState.Seat)
            input.Aim = hand.Load is null ? AimState.Target : AimState.Seat;
    }

    /// <summary>
    /// For a load, the nearest free well wherever the player looks. For an empty hand, the well whose thing is under the crosshair, or else the
    /// nearest full one: a thing may lean over to its neighbour.
    /// </summary>
    IWell? FindWell(IPack pack, CarriedThing? load)
    {
        var eyes = Headset.ToWorld(body.View.Position);
        var direction = (Headset.ToWorld(body.View.ToParent(Vector3.UnitZ)) - eyes).Normalized();
        var (best, smallestMiss) = ((IWell?)null, load is null ? TAKE_ASSIST : 180);
        for (var i = 0; i < pack.Wells.Count; i++)
        {
            var well = pack.Wells[i];
            // Below 0 for a thing under the crosshair, so that it comes first, and of two such things the nearer one.
            var distance = load is null ? DistanceTo(well.Occupant, eyes, direction) : null;
            var miss = distance - GAZE_RANGE ?? well.DegreesFromGaze(eyes, direction);
            if (miss < smallestMiss && Suits(well, load))
                (best, smallestMiss) = (well, miss);
        }

        return best;
    }

    /// <summary>Metres from the eyes to the thing. Null if it isn't under the crosshair.</summary>
    float? DistanceTo(SceneObject? thing, Vector3 eyes, Vector3 direction)
    {
        float? nearest = null;
        thing?.CollectInChildren(_colliders);
        foreach (var collider in _colliders)
        {
            if (!collider.IsTrigger && collider.Raycast(eyes, direction, GAZE_RANGE, out var hit))
                nearest = Math.Min(nearest ?? GAZE_RANGE, hit.Distance);
        }

        // One that stayed there would keep its whole scene in memory.
        _colliders.Clear();
        return nearest;
    }

    /// <summary>Steps back as far as the open pack needs to clear a counter, and what stands on a table.</summary>
    void MakeRoom()
    {
        const float STEP = 0.06f; // metres
        const float MAX_STEP_BACK = 0.66f; // metres
        var (feet, torso) = (body.StepTarget, body.Torso);
        var space = Bounds.FromCentre(new Vector3(0, -0.57f, 0.29f), new Vector3(0.86f, 0.32f, 0.54f));
        // A cloud may hang between the eyes and the pack.
        var sight = Bounds.FromCentre(new Vector3(0, -0.25f, 0.25f), new Vector3(0.5f, 0.4f, 0.4f));
        var distance = 0f;
        while (
            distance < MAX_STEP_BACK
            && torso with { Position = torso.Position - body.Feet + feet - distance * torso.Forward } is var place
            && (body.Queries.IsOccupied(space, place) || body.Queries.IsOccupied(sight, place))
        )
            distance += STEP;

        _feetBefore = distance > 0 ? feet : null;
        if (distance > 0)
            body.StepTo(feet - distance * torso.Forward, STEP_BACK_SPEED);
    }

    void TurnHead(float seconds)
    {
        if (_turnSecondsLeft <= 0)
            return;

        // Scaled so that the last tick closes the gap.
        var share = Math.Min(1, (1 - MathF.Exp(-TURN_RATE * seconds)) / (1 - MathF.Exp(-TURN_RATE * _turnSecondsLeft)));
        _turnSecondsLeft -= seconds;
        // On the way down the pack comes into view whatever the mouse does meanwhile. On the way back, what it does counts.
        if (IsOpen)
            _pitchLeft = OPEN_PITCH - body.Pitch;

        var step = share * new Vector2(_aside - body.Glance, _pitchLeft);
        _pitchLeft -= step.Y;
        body.TurnHeadAlone(step);
    }
}
