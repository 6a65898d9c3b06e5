using Vorlix;

/// <summary>A memory game: it flashes ever more of one pattern, which the player repeats. A wrong press only replays the round.</summary>
internal sealed class SimonSays : FirstShiftChallengeBase, IContentCheck
{
    const float START_DELAY = 1, FLASH_GAP = 0.1f, PRESS_LOCK_TIME = 0.5f;      // seconds

    internal required SimonSaysButton[] _Buttons;

    /// <summary>Also the number of rounds.</summary>
    internal required int _totalPatternLength;

    int[] _pattern = [];
    int? _pressedIndex;
    bool _isReplayWanted;

    /// <summary>Runs whenever the game begins to wait for a press.</summary>
    public VXCallback OnAwaitingPress { get; } = new();

    public VXCallback OnWrongPress { get; } = new();

    /// <summary>Runs with the number of rounds won so far.</summary>
    public VXCallback<int> OnRoundWon { get; } = new();

    /// <summary>Begins the round again, if the game is waiting for a press.</summary>
    public void ReplayRound() => _isReplayWanted = true;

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
            button.OnButtonPressed.AddCallback(OnButtonPressed);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        foreach (var button in _Buttons)
            button.OnButtonPressed.RemoveCallback(OnButtonPressed);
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

    IEnumerator PlayGameRoutine()
    {
        yield return VXYielders.WaitForSeconds(START_DELAY);
        for (var required = 1; required <= _pattern.Length;)
        {
            ToggleButtonsInteraction(false);
            yield return ShowPattern(required);
            ToggleButtonsInteraction(true);

            var correct = 0;
            while (correct < required)
            {
                _isReplayWanted = false;
                OnAwaitingPress.Run();
                while (_pressedIndex is null && !_isReplayWanted)
                    yield return null;

                if (_pressedIndex is null)
                    break;

                var isCorrect = _pressedIndex == _pattern[correct];
                _pressedIndex = null;
                if (!isCorrect)
                    OnWrongPress.Run();

                ToggleButtonsInteraction(false);
                yield return VXYielders.WaitForSeconds(PRESS_LOCK_TIME);
                ToggleButtonsInteraction(true);
                if (!isCorrect)
                    break;

                correct++;
                yield return null;
            }

            if (correct == required)
                OnRoundWon.Run(required++);

            yield return null;
        }

        SetChallengeComplete(true);
    }
}
