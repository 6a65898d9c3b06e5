/// <summary>
/// A glass ball of lightning, set into a window. Its filaments wander, and reach for any hand that comes near, on either side of the glass.
/// </summary>
internal sealed class PlasmaBall : ProximityInteractiveObject, IPowerable
{
    /// <summary>
    /// The number is one-based: OnCreate fills in i + 1, so filament 0 drives "_Direction01" and
    /// filament 4 drives "_Direction05".
    /// </summary>
    public const string PROP_NAME_FORMAT = "_Direction0{0}";
    public const int WAITS_COUNT = 100;

    const float MIN_WAIT = 0.1f; // seconds
    const float MAX_WAIT = 1; // seconds
    const float BASE_PITCH = 0.6f,
        PITCH_PER_HAND = 0.3f;

    [SoundName]
    const string SPARK_SOUND = "PlasmaBall_Spark_Loop";

    internal required Light _Light;
    internal required Meshes _Meshes;

    /// <summary>Simpler meshes for a distance, if there are any.</summary>
    internal Meshes? _LODMeshes;

    /// <summary>The filaments, which point along their Z axis.</summary>
    internal required Transform[] _PlasmaLines;

    internal required FloorData _SpaceStationFloorData;

    /// <summary>Degrees around straight down that no filament wanders into.</summary>
    internal float _linesDownwardAngleDeadZone = 30;

    /// <summary>
    /// Filled once in OnCreate. WanderRoutine picks one at random for each step, so it makes no new
    /// Wait while it runs.
    /// </summary>
    readonly Wait[] _waits = new Wait[WAITS_COUNT];
    int[] _directionPropIDs = [];
    Floor? _SpaceStationFloor;
    Routine? _idleRoutine;
    Voice? _plasmaSound;
    /// <summary>
    /// WanderRoutine moves the filament at _currentIndex next. _activePlasmaLinesCount holds the
    /// number of hands last passed to UpdatePlasmaSound, not a number of filaments.
    /// </summary>
    int _currentIndex,
        _activePlasmaLinesCount;
    bool _isPlayerOnSpaceStationFloor;

    public bool IsPowered { get; set; }

    public VXCallback? OnInteractionStart { get; set; } = new();

    public VXCallback? OnInteractionEnd { get; set; } = new();

    protected override bool CheckingForInteractors => _isPlayerOnSpaceStationFloor;

    public override bool CanCauseControllerRumble() => base.CanCauseControllerRumble() && IsPowered;

    public void SetPowered(bool powered)
    {
        // Compared before IsPowered is overwritten. The call from OnCreate passes false to a ball
        // that starts without power, so it counts as no change and raises no event.
        var isChange = powered != IsPowered;
        IsPowered = powered;
        _Light.Enabled = powered;
        foreach (var line in _PlasmaLines)
            line.Object.ActiveSelf = powered;

        _Meshes.Show(powered);
        _LODMeshes?.Show(powered);
        // Nothing has to be stopped in the other case: WanderRoutine tests IsPowered and ends by
        // itself.
        if (powered)
            StartOnce(ref _idleRoutine, WanderRoutine());

        // A hand may have been there before the power, or be there when it fails.
        if (isChange && HasNearbyInteractors)
            _Delegates.OnInteractionToggled?.Invoke(powered);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _SpaceStationFloor = FloorManager.GetFloor(_SpaceStationFloorData);
        for (var i = 0; i < WAITS_COUNT; i++)
            _waits[i] = Wait.Seconds(RandomSource.Cosmetic.Range(MIN_WAIT, MAX_WAIT));

        // Has to come before ScatterLines, because SetLineDirection looks up the ID at the
        // filament's index.
        _directionPropIDs = [.. _PlasmaLines.Select(static (_, i) => ShaderProperty.Id(string.Format(PROP_NAME_FORMAT, i + 1)))];
        ScatterLines();
        SetPowered(false);
    }

    protected override void OnEnable()
    {
        Hear(_SpaceStationFloor?.OnElevatorArrived, OnElevatorArrived);
        Hear(_SpaceStationFloor?.OnElevatorDeparted, OnElevatorDeparted);
    }

    protected override bool Detects(ProximityInteractor interactor) => interactor is PlasmaBallInteractor;

    protected override IEnumerator CheckForInteractorsRoutine()
    {
        while (CheckingForInteractors)
        {
            yield return VXYielders.EndOfFrame;
            UpdateInteractors();
            // Without power the hands are still tracked, but the filaments aren't aimed at them,
            // and the count of 0 silences the sound.
            UpdatePlasmaSound(IsPowered && NearbyInteractorsCount > 0 ? ReachForHands() : 0);
        }

        // Reached when the player has left the floor. No further pass of the loop would clear the
        // count or end the sound, so both are brought to zero here.
        UpdateInteractors();
        SetNearbyInteractorsCount(0);
        UpdatePlasmaSound(0);
    }

    protected override void SetHasNearbyInteractors(bool value)
    {
        // Lets the events below run when the first hand comes or the last one goes, not again for
        // each check in between.
        if (value == HasNearbyInteractors)
            return;

        HasNearbyInteractors = value;
        // A hand at a ball without power reports false. If the power comes while the hand is still
        // there, SetPowered reports true. OnInteractionStart runs in both cases.
        _Delegates.OnInteractionToggled?.Invoke(value && IsPowered);
        if (value)
        {
            OnInteractionStart?.Run();
            return;
        }

        OnInteractionEnd?.Run();
        // Turns all filaments away from where the hand was at once. WanderRoutine would get round
        // to them one by one.
        ScatterLines();
    }

    /// <summary>Shares the filaments out among the hands that are near. The last one gets what is left over.</summary>
    /// <returns>How many hands there are.</returns>
    int ReachForHands()
    {
        var (hands, line) = (0, 0);
        foreach (var interactor in _interactors)
        {
            if (!interactor.IsNearby)
                continue;

            hands++;
            // With 5 filaments and 2 hands, 5 / 2 gives the first hand filaments 0 and 1, and the
            // last hand runs to the end with 2, 3 and 4. The caller makes sure that
            // NearbyInteractorsCount is above 0 before this divides by it.
            var end = hands == NearbyInteractorsCount ? _PlasmaLines.Length : line + _PlasmaLines.Length / NearbyInteractorsCount;
            for (var direction = interactor.GetDirectionFromCenter(); line < end; line++)
                SetLineDirection(line, direction);
        }

        return hands;
    }

    void UpdatePlasmaSound(int handsCount)
    {
        // The check routine calls this every frame, so the voice is touched just when the number
        // of hands changes.
        if (handsCount == _activePlasmaLinesCount)
            return;

        _activePlasmaLinesCount = handsCount;
        if (handsCount == 0)
        {
            _plasmaSound?.FadeOutAndRelease();
            _plasmaSound = null;
            return;
        }

        // One hand gives a pitch of 0.9, two hands give 1.2.
        var pitch = PITCH_PER_HAND * handsCount + BASE_PITCH;
        // A voice that still plays is retuned, so the loop doesn't start over when a second hand
        // joins.
        if (_plasmaSound is { IsOver: false })
            _plasmaSound.Pitch = pitch;
        else
            _plasmaSound = VXAudioManager.PlaySound3DAtTransform(SPARK_SOUND, Transform, pitch: pitch);
    }

    /// <summary>Moves one filament after the other, while nobody is near.</summary>
    IEnumerator WanderRoutine()
    {
        while (IsPowered)
        {
            // ReachForHands aims the filaments while a hand is near. This loop idles frame by
            // frame until then, or the two would pull the same filaments about.
            if (HasNearbyInteractors)
            {
                yield return null;
                continue;
            }

            SetLineDirection(_currentIndex, GetRandomDirection());
            // Wraps around: with 5 filaments, 4 is followed by 0. As a wait of 0.1 to 1 second
            // follows each step, a full round takes between 0.5 and 5 seconds.
            _currentIndex = (_currentIndex + 1) % _PlasmaLines.Length;
            yield return _waits[RandomSource.Cosmetic.Range(0, WAITS_COUNT)];
        }
    }

    void ScatterLines()
    {
        for (var i = 0; i < _PlasmaLines.Length; i++)
            SetLineDirection(i, GetRandomDirection());
    }

    Vector3 GetRandomDirection()
    {
        var direction = RandomSource.Cosmetic.Direction();
        // How far the direction lies inside the dead zone. At 10 degrees from straight down and a
        // zone of 30, 20 are missing, and the turn below, about the axis square to both, carries
        // the direction on to the edge of the zone. Zero or less means it is already outside.
        var missingAngle = _linesDownwardAngleDeadZone - Vectors.Angle(-Vector3.UnitY, direction);
        return missingAngle <= 0
            ? direction
            : Vector3.Transform(direction, Rotations.AxisAngle(Vector3.Cross(-Vector3.UnitY, direction), missingAngle));
    }

    void SetLineDirection(int line, Vector3 direction)
    {
        // Both sets of meshes get the direction, whichever is on show, so that the filaments don't
        // jump when the level of detail changes.
        _Meshes.SetDirection(_directionPropIDs[line], direction);
        _LODMeshes?.SetDirection(_directionPropIDs[line], direction);
        _PlasmaLines[line].Rotation = Rotations.Look(direction);
    }

    void OnElevatorArrived()
    {
        // Set before the check starts, because CheckForInteractorsRoutine tests it through
        // CheckingForInteractors before its first pass.
        _isPlayerOnSpaceStationFloor = true;
        StartCheckingForInteractors();
    }

    /// <summary>
    /// Clearing the flag is enough: the running check routine sees it, leaves its loop and cleans
    /// up after itself.
    /// </summary>
    void OnElevatorDeparted() => _isPlayerOnSpaceStationFloor = false;

    /// <summary>The ball as it looks with and without power.</summary>
    internal sealed record Meshes(MeshRenderer NormalDome, MeshRenderer GlowDome, MeshRenderer NormalCenter, MeshRenderer GlowCenter)
    {
        public void Show(bool glows)
        {
            // One pair is the opposite of the other, so a dome and a centre are enabled in either
            // state.
            NormalDome.Enabled = NormalCenter.Enabled = !glows;
            GlowDome.Enabled = GlowCenter.Enabled = glows;
        }

        public void SetDirection(int property, Vector3 direction)
        {
            // The normal pair has no need of directions, since it is shown while the power is off.
            GlowDome.SetInstancedProperty(property, direction);
            GlowCenter.SetInstancedProperty(property, direction);
        }
    }
}

/// <summary>The wires that light up while a hand is at the ball to which they lead.</summary>
internal sealed class PlasmaBallWires : Component
{
    /// <summary>Seconds from the first to the last blink.</summary>
    public const float BLINKING_TIME = 2 * BLINKS * BLINK_TIME;

    /// <summary>
    /// Each blink is one lit and one dark phase, so three of them at 0.3 seconds a phase take 1.8
    /// seconds.
    /// </summary>
    const int BLINKS = 3;
    const float BLINK_TIME = 0.3f; // seconds
    /// <summary>
    /// Counted from the start of a blink, as Blink resets the time. About 4.2 seconds of rest are
    /// left after the 1.8 of blinking.
    /// </summary>
    const float PAUSE = 6; // seconds

    /// <summary>One renderer for each of <see cref="Listeners.OnPlasmaBallInteractionToggled"/>, in the same order.</summary>
    internal required MeshRenderer[] _Renderers;

    internal required Color _activeColor;
    internal required Listeners _Listeners;

    /// <summary>While this holds, the wires blink by themselves now and then.</summary>
    internal required Func<bool> _isWaitedFor;

    Wire[] _wires = [];
    Routine? _blinkRoutine;
    float _waitedSeconds;

    public VXCallback OnBlinked { get; } = new();

    /// <summary>Draws the eye along the wires that aren't lit.</summary>
    public void Blink()
    {
        // A blink asked for through OnBlink also puts off the next one that comes by itself.
        _waitedSeconds = 0;
        Restart(ref _blinkRoutine, BlinkRoutine());
        OnBlinked.Run();
    }

    protected override void OnTick()
    {
        // Falls back to 0 as soon as nobody waits, so the full pause has to pass again afterwards.
        _waitedSeconds = _isWaitedFor() ? _waitedSeconds + Time.Delta : 0;
        if (_waitedSeconds > PAUSE)
            Blink();
    }

    /// <summary>
    /// Zip pairs by index and stops at the shorter list, so a renderer without an event gets no
    /// wire.
    /// </summary>
    protected override void OnCreate() =>
        _wires = [
            .. _Renderers.Zip(_Listeners.OnPlasmaBallInteractionToggled, (renderer, toggled) => new Wire(renderer, toggled, _activeColor)),
        ];

    protected override void OnEnable()
    {
        Hear(_Listeners.OnBlink, Blink);
        foreach (var wire in _wires)
            Hear(wire._OnInteractionToggled, wire.SetLit);
    }

    IEnumerator BlinkRoutine()
    {
        for (var i = 0; i < 2 * BLINKS; i++)
        {
            // Phases 0, 2 and 4 are lit and 1, 3 and 5 dark, which leaves unlit wires dark at the
            // end. A wire whose ball is being touched stays lit throughout, because IsLit is read
            // anew in each phase.
            foreach (var wire in _wires)
                wire.Show(wire.IsLit || i % 2 == 0);

            yield return VXYielders.WaitForSeconds(BLINK_TIME);
        }
    }

    internal sealed class Listeners
    {
        public required BoolEventData[] OnPlasmaBallInteractionToggled;
        public BasicEventData? OnBlink;
    }

    internal sealed record Wire(MeshRenderer _Renderer, [property: Hears] BoolEventData _OnInteractionToggled, Color _activeColor)
    {
        public bool IsLit { get; private set; }

        public void SetLit(bool isLit)
        {
            // Kept apart from what is shown, because BlinkRoutine calls Show without changing
            // whether the wire counts as lit.
            IsLit = isLit;
            Show(isLit);
        }

        public void Show(bool isLit) => _Renderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, isLit ? _activeColor : Color.BLACK);
    }
}
