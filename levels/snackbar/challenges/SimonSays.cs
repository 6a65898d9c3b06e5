/// <summary>
/// A memory game: it flashes ever more of one pattern, which the player repeats. A wrong press or a long pause only replays the round.
/// The buttons stay down while presses don't count.
/// </summary>
internal sealed class SimonSays : FirstShiftChallengeBase, IContentCheck
{
    // Seconds.
    const float START_DELAY = 1,
        FLASH_GAP = 0.1f,
        PRESS_LOCK_TIME = 0.5f;
    const float ROUND_GAP = 0.6f; // in which the last press goes dark
    const float RESTART_DELAY = 2; // in which the player reads why the round begins again

    // Seconds without a press until the round is shown again: while the player may have missed it, and once some of it is repeated.
    const float MISSED_TIME = 5,
        FORGOTTEN_TIME = 12;

    internal required SimonSaysButton[] _Buttons;

    /// <summary>Also the number of rounds.</summary>
    internal required int _totalPatternLength;

    int[] _pattern = [];
    int? _pressedIndex;

    // From the options room, where the round may have been forgotten.
    bool _hasPlayerReturned;

    public VXCallback OnWrongPress { get; } = new();

    /// <summary>Runs when the player has paused for so long that the round begins again.</summary>
    public VXCallback OnForgotten { get; } = new();

    /// <summary>Runs with the number of rounds won so far.</summary>
    public VXCallback<int> OnRoundWon { get; } = new();

    public void ToggleButtonsInteraction(bool selectable)
    {
        foreach (var button in _Buttons)
            button.ToggleInteraction(selectable);
    }

    public IEnumerator ShowPattern(int count)
    {
        for (var i = 0; i < count; i++)
        {
            yield return _Buttons[_pattern[i]].FlashButton();
            yield return VXYielders.WaitForSeconds(FLASH_GAP);
        }
    }

    public IEnumerable<string> FindContentProblems() => _Buttons.Length == 0 ? ["The memory game has no buttons"] : [];

    protected override void OnCreate()
    {
        base.OnCreate();
        for (var i = 0; i < _Buttons.Length; i++)
            _Buttons[i].Init(i);

        GeneratePattern();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var button in _Buttons)
            Hear(button.OnButtonPressed, OnButtonPressed);

        Hear(OptionsLoader.OnReturnToGame, OnPlayerReturned);
    }

    protected override void ChallengeActiveStatusUpdated(bool active)
    {
        if (active)
            StartRoutine(PlayGameRoutine());
    }

    /// <summary>No button comes twice in a row, unless it is the only one. Without buttons there is nothing to repeat.</summary>
    void GeneratePattern()
    {
        _pattern = new int[_Buttons.Length > 0 ? _totalPatternLength : 0];
        for (var i = 0; i < _pattern.Length; i++)
        {
            var index = RandomSource.Gameplay.Range(0, _Buttons.Length);
            _pattern[i] = i > 0 && index == _pattern[i - 1] ? (index + 1) % _Buttons.Length : index;
        }
    }

    void OnButtonPressed(int index) => _pressedIndex = index;

    void OnPlayerReturned() => _hasPlayerReturned = true;

    IEnumerator PlayGameRoutine()
    {
        yield return VXYielders.WaitForSeconds(START_DELAY);
        for (var required = 1; required <= _pattern.Length; )
        {
            ToggleButtonsInteraction(false);
            // What was pressed before the pattern is no answer to it.
            (_pressedIndex, _hasPlayerReturned) = (null, false);
            yield return VXYielders.WaitForSeconds(ROUND_GAP);
            yield return ShowPattern(required);

            var correct = 0;
            while (correct < required)
            {
                ToggleButtonsInteraction(true);
                for (
                    var timeLeft = correct == 0 ? MISSED_TIME : FORGOTTEN_TIME;
                    _pressedIndex is null && timeLeft > 0 && !_hasPlayerReturned;
                    timeLeft -= Time.Delta
                )
                    yield return null;

                ToggleButtonsInteraction(false);
                if (_pressedIndex is null && (correct == 0 || _hasPlayerReturned))
                    break;

                if (_pressedIndex != _pattern[correct])
                {
                    (_pressedIndex is null ? OnForgotten : OnWrongPress).Run();
                    _pressedIndex = null;
                    yield return VXYielders.WaitForSeconds(RESTART_DELAY);
                    break;
                }

                _pressedIndex = null;
                correct++;
                yield return VXYielders.WaitForSeconds(PRESS_LOCK_TIME);
            }

            if (correct == required)
                OnRoundWon.Run(required++);

            yield return null;
        }

        ToggleButtonsInteraction(true);
        SetChallengeComplete(true);
    }
}
