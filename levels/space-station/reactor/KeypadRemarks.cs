using static SpaceStationPowerController;

/// <summary>
/// What the station says about the reactor's code. It asks for that when the player tries the door, and by day also at a first key. From
/// the third time on it says that the astronaut knows the code, and what keeps him from drawing it. While he draws, it only tells whoever
/// tries the door where to look. The astronaut points out the keypad to whoever reaches for him, or looks at him for a while.
/// </summary>
internal sealed class KeypadRemarks(
    SpaceStation station,
    StationVoice voice,
    ReactorRoomAccessPanel panel,
    SpaceStationPowerController grid,
    GooWindow window,
    AstronautCharacter astronaut
) : RoomPart(station)
{
    static readonly Vector3 _keypad = new(-9.9f, 1.45f, 5.2f);

    readonly FailureCount _failures = new();

    public override void Build()
    {
        // The player at the keypad is to turn to these remarks, and so to the astronaut.
        var overWindow = Mark("Bubble", new Vector3(-8, 2.85f, 5.8f));
        var doorTried = ReachWatcher
            .Place("Reactor's door tried", Mark("Reactor's door", new Vector3(-9.9f, 1.2f, 3.4f)), size: 0.5f)
            .Where(_ => IsLocked());
        var isWanted = Remark("CodeWanted");
        if (Shifts.IsOvertime)
        {
            doorTried.Call(_ => isWanted());
            return;
        }

        var knocks = Remark("CodeKnock");
        var (isAway, isBehindGoo, isAtWindow, anyKey) = (
            Remark("CodeAway"),
            Remark("CodeBehindGoo"),
            Remark("CodeAtWindow"),
            Remark("CodeAnyKey")
        );
        // A key that is pushed while the player sees him draw enters the code, and doesn't ask for it.
        var isSeenDrawing = false;
        ChannelRelay.On(astronaut.OnBehaviorStarted).Call(_ => isSeenDrawing = false);
        ChannelRelay.On(WindowDrawingAstronautBehavior.OnFirstStroke).Call(() => isSeenDrawing = true);
        ChannelRelay
            .On(ReactorRoomAccessPanel.OnButtonPushed)
            .UnlessRestoring()
            .Where(_ => IsCodeWanted(keys: 1) && !isSeenDrawing)
            .Call(() => Answer(CanAstronautDraw() ? knocks : isWanted, isAtWindow));
        RemarkOnHesitation(() => Answer(isWanted, anyKey));
        PointWhenWatched();
        doorTried.Call(_ =>
        {
            if (IsAtDrawing())
                (CanAstronautDraw() ? isAtWindow : isBehindGoo)();
            else if (IsCodeWanted(keys: 0))
                Answer(isWanted, anyKey);
        });
        ChannelRelay.On(ReactorChannels.CodeRefused).Call(voice.Speaker.Answers("CodeRefused", at: overWindow));

        Action Remark(string key) => voice.Speaker.Remarks(key, at: overWindow);

        void Answer(Action remark, Action adviceIfAtWindow)
        {
            var answer =
                !_failures.Add() ? remark
                : CanAstronautDraw() ? adviceIfAtWindow
                : astronaut.IsVisible ? isBehindGoo
                : isAway;
            answer();
        }
    }

    /// <summary>For whoever stands at the keypad and pushes no key.</summary>
    void RemarkOnHesitation(Action remark)
    {
        const float PATIENCE = 9; // seconds
        var keypad = Point(StationPlaces.Keypad);
        ChannelRelay
            .On(keypad.OnPointEntered)
            .Where(_ => grid.CurrentPowerLevel != Power.None)
            .After(PATIENCE)
            .Where(_ => IsCodeWanted(keys: 0) && !IsAtDrawing() && VXTeleportManager.GetCurrentPoint() == keypad)
            .Call(remark);
    }

    /// <summary>Whoever has seen the keypad may wait at the window for the astronaut to begin, and he waits for a key.</summary>
    void PointWhenWatched()
    {
        const float PATIENCE = 4; // seconds
        const float GAZE = 30; // degrees
        var hints = astronaut.Object.Get<AstronautHints>()!;
        hints._FindWhatIsAwaited = () => IsAwaited() && IsPlayerInLab() ? Root.PointToWorld(_keypad) : null;
        var (seen, middle) = (
            When("SpaceStation_KeypadSeen", PlayerAt(StationPlaces.Keypad)).Once(),
            Mark("Watched window", WindowCode.Middle)
        );
        var watched = When(
            "SpaceStation_AstronautWatched",
            AnyOf(PlayerAt(StationPlaces.Lab), PlayerAt(StationPlaces.Keypad)),
            AnyOf(LookingAt(astronaut.BodyRefs._Head!, GAZE), LookingAt(middle, GAZE))
        );
        ChannelRelay
            .On(watched.OnConditionsUpdated)
            .Is(true)
            .After(PATIENCE)
            .While(watched)
            .While(seen)
            .Where(_ => IsAwaited())
            .Call(() => hints.Show(Root.PointToWorld(_keypad)));

        bool IsAwaited() => IsCodeWanted(keys: 0) && astronaut.IsVisible && !window.HasGoo;

        bool IsPlayerInLab() =>
            VXTeleportManager.GetCurrentPoint() is { } point && (point == Point(StationPlaces.Lab) || point == Point(StationPlaces.Keypad));
    }

    bool IsLocked() => panel.CurrentStateIndex == (int)ReactorRoomAccessPanel.State.Locked;

    /// <param name="keys">How many the player has pushed.</param>
    bool IsCodeWanted(int keys) => IsLocked() && panel.EnteredCount == keys && !window.HasDrawings;

    /// <summary>He draws the code, or waits for the player to look.</summary>
    bool IsAtDrawing() => astronaut.CurrentBehavior?._state == AstronautCharacter.BehaviorState.WindowDrawing;

    bool CanAstronautDraw() => astronaut.IsVisible && !(window.HasGoo && grid.CurrentPowerLevel == Power.None);
}
