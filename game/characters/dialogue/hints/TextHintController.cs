/// <summary>
/// The operator, whom the player calls for a vague and then a plain hint on the level's next goal. When there is nothing more to say
/// about goals, the operator counts the hidden creatures. The lobby button has the operator ask whether to leave the level.
/// </summary>
internal sealed class TextHintController : TextBoxControllerBase, IContentCheck
{
    /// <summary>
    /// Term puts a 0 before the variant, so the terms end in _01 to _03. Raising this needs new
    /// terms of each kind that FindContentProblems checks.
    /// </summary>
    const int VARIANTS = 3;
    const int CREATURES_PER_LEVEL = 5;
    /// <summary>
    /// Values of a saved creature's stateIndex with which CountCreaturesLeft no longer counts it as
    /// left.
    /// </summary>
    const int DEPOSITED = 2,
        IN_DAYCARE = 3;
    const float LINGER_TIME = 1.5f; // seconds
    const string COUNT_PREFIX = "Operator_Bonus_ZedAveveCount_";

    [SoundName]
    internal string _activeBGSound = "",
        _callStartSound = "",
        _callEndSound = "";
    internal required Transform _speakerLocation;

    /// <summary>The prefix of the operator's terms.</summary>
    internal required string _hintOperatorNameToken;

    [Hears]
    internal BasicEventData? _toggleEvent,
        _disableEvent,
        _enableEvent,
        _lobbyButtonEvent;
    internal bool _startDisabled;

    /// <summary>The levels on which the operator gives no hints, and only counts creatures.</summary>
    internal IReadOnlyList<LevelData> _duvuvCountLevels = [];

    /// <summary>
    /// Rings and then opens the text box. While it runs without a box, the call is still ringing.
    /// </summary>
    Routine? _hintRoutine;
    /// <summary>
    /// Chooses the line that SetNewLine shows, so it must be set before that runs.
    /// </summary>
    HintMessageStep _step = HintMessageStep.Greeting;
    /// <summary>
    /// Taken when a call about a goal starts and kept until the next such call, so the vague and
    /// the specific line belong to the same goal even if it is completed meanwhile.
    /// </summary>
    GoalData.HintDef _activeHint;
    int _greetingIndex = 1,
        _thinkingIndex = 1;
    /// <summary>
    /// Keeps OnToggle and OnLobbyButton from starting a call. StartHint and StartLobbyAsk don't
    /// look at it.
    /// </summary>
    bool _disabled;

    public enum HintMessageStep
    {
        Greeting = 1,
        Loading1,
        Vague,
        FollowUp,
        Loading2,
        Specific,
        Farewell,
        ReturnToLobby,
        DuvuvGreeting,
        DuvuvCount,
    }

    static LevelData? Level => LevelManager.instance?.ActiveLevel;

    static IReadOnlyList<ZedAveveData> LocalCreatures => Creatures.Roster.LivingIn(Level);

    static bool HasCreatures => LocalCreatures.Count > 0;

    /// <summary>
    /// True while exactly one goal is open. With none open the count is 0, and this is false.
    /// </summary>
    static bool IsLastGoal => GoalManager.GoalStates.Count(static isComplete => !isComplete) == 1;

    bool GivesCounts => _duvuvCountLevels.Contains(Level);

    bool IsThinking => _step is HintMessageStep.Loading1 or HintMessageStep.Loading2;

    /// <summary>The next variant of a line, from 1 to the count and round again.</summary>
    public static int GetRandomIndexThatsNotTheCurrentOne(int currentIndex, int maxCount) => currentIndex % maxCount + 1;

    public void StartHint()
    {
        // Comes before the goals, so a listed level gets a count even while goals are open.
        if (GivesCounts)
        {
            StartCall(HintMessageStep.DuvuvGreeting);
        }
        else if (GoalManager.GetNextGoal() is { } goal)
        {
            _activeHint = goal.HintData;
            StartCall(HintMessageStep.Greeting);
        }
        else
        {
            // Nobody could tell an operator who doesn't answer from a broken lever.
            Log.Info("HintManager has no more hints to give!");
            StartCall(HasCreatures ? HintMessageStep.DuvuvGreeting : HintMessageStep.Farewell);
        }
    }

    public void StartLobbyAsk() => StartCall(HintMessageStep.ReturnToLobby);

    /// <summary>Also hangs up a call that is still ringing.</summary>
    public void EndHint()
    {
        CancelCalls();
        StopTextBox();
        // Without a box but with the routine running, the phone still rings, and EndTextBox has no
        // box to end. If EndTextBox has already hung up, the routine is stopped and the end sound
        // isn't played twice.
        if (_textBox is null && _hintRoutine is { IsRunning: true })
            HangUp();
    }

    public void ReturnToLobby()
    {
        // Does nothing without a hub, in the hub itself or during a load, so a second request
        // can't start another load.
        if (
            LevelManager.instance is not { } levels
            || levels.GetHubLevelData() is not { } hub
            || levels.ActiveLevel == hub
            || levels.IsLoadingLevel()
        )
            return;

        levels.LoadLevel(hub);
    }

    /// <summary>Ends when the ringing has.</summary>
    public IEnumerator StartSpeakerBGAudio()
    {
        StopCallSounds();
        // Isn't waited for: only the start sound delays the text box.
        Play(_activeBGSound);
        if (Play(_callStartSound) is { } ringing)
            yield return ringing;
    }

    public void StopSpeakerBGAudio()
    {
        StopCallSounds();
        Play(_callEndSound);
    }

    public override void SetNewLine()
    {
        // Thinking lines step on here and again once typed, so from 1 the variants shown are 2, 1,
        // 3 and then 2 again.
        if (IsThinking)
            _thinkingIndex = Next(_thinkingIndex);
        else if (_step == HintMessageStep.ReturnToLobby)
            _greetingIndex = Next(_greetingIndex);

        var (term, type) = _step switch
        {
            HintMessageStep.Greeting => (Term("Intro", _greetingIndex), TextBox.MessageType.YesOrNo),
            HintMessageStep.Loading1 or HintMessageStep.Loading2 => (Term("Loading", _thinkingIndex), TextBox.MessageType.Unskippable),
            HintMessageStep.Vague => (_activeHint._vagueToken, TextBox.MessageType.Default),
            HintMessageStep.FollowUp => (Term("More", _greetingIndex), TextBox.MessageType.YesOrNo),
            HintMessageStep.Specific => (_activeHint._specificToken, TextBox.MessageType.Default),
            HintMessageStep.ReturnToLobby => (Term("ReturnToLobby", _greetingIndex), TextBox.MessageType.YesOrNo),
            HintMessageStep.DuvuvGreeting => ($"{COUNT_PREFIX}IntroLine_0{_greetingIndex}", TextBox.MessageType.AutoAdvance),
            HintMessageStep.DuvuvCount => ($"{COUNT_PREFIX}CountLine_0{CountCreaturesLeft()}", TextBox.MessageType.Default),
            _ => (Term("Goodbye", _greetingIndex), TextBox.MessageType.Unskippable),
        };
        // Steps on only after the term is chosen. A call that greets with Intro_01 goes on with
        // More_02 and Goodbye_02, and the next one greets with Intro_02.
        if (_step == HintMessageStep.Greeting)
            _greetingIndex = Next(_greetingIndex);

        if (IsThinking)
            Log.Info($"Showing {term}");

        // What the last line had scheduled would cut this one short.
        CancelCalls();
        ShowLine(term, type);
    }

    public override void OnTextFinishedTyping(TextBox.MessageType messageType)
    {
        base.OnTextFinishedTyping(messageType);
        if (IsThinking)
        {
            // The player can't skip a thinking line, so this timer moves it on. SetNewLine cancels
            // the timer if another line comes first.
            CallLater(() => TryAdvanceLine(), LINGER_TIME);
            _thinkingIndex = Next(_thinkingIndex);
        }
        else if (_step == HintMessageStep.Farewell)
        {
            CallLater(EndHint, LINGER_TIME);
        }
    }

    public override void OnTextBoxAdvanced(TextBox.MessageType messageType, bool yes)
    {
        // Hangs up before the level changes, and returns so that no farewell is started. A no
        // falls through to the farewell below.
        if (_step == HintMessageStep.ReturnToLobby && yes)
        {
            EndHint();
            ReturnToLobby();
            return;
        }

        // A no to the greeting or the follow-up matches no guarded case and ends in the farewell.
        // After the specific hint the count follows only if this was the last open goal and
        // creatures are left.
        _step = _step switch
        {
            HintMessageStep.Greeting when yes => HintMessageStep.Loading1,
            HintMessageStep.Loading1 => HintMessageStep.Vague,
            HintMessageStep.Vague => HintMessageStep.FollowUp,
            HintMessageStep.FollowUp when yes => HintMessageStep.Loading2,
            HintMessageStep.Loading2 => HintMessageStep.Specific,
            HintMessageStep.Specific when IsLastGoal && HasCreatures && CountCreaturesLeft() > 0 => HintMessageStep.DuvuvGreeting,
            HintMessageStep.DuvuvGreeting => HintMessageStep.DuvuvCount,
            _ => HintMessageStep.Farewell,
        };
        SetNewLine();
        base.OnTextBoxAdvanced(messageType, yes);
    }

    public override void EndTextBox()
    {
        base.EndTextBox();
        HangUp();
    }

    /// <summary>
    /// The place is asked for at each translation, so the line names where the goal is now. A hint
    /// without a place passes no arguments.
    /// </summary>
    protected override string TranslateLine(string term) =>
        LineFormatter.Format(Localisation.Translate(term), Localisation.Translate, _activeHint.Place is { } place ? [place()] : null);

    /// <summary>
    /// Covers the five kinds that SetNewLine hands to Term, 15 terms in all. A new kind must be
    /// added here too.
    /// </summary>
    public IEnumerable<string> FindContentProblems() =>
        from kind in (string[])["Intro", "Loading", "More", "Goodbye", "ReturnToLobby"]
        from variant in Enumerable.Range(1, VARIANTS)
        where !Localisation.HasTerm(Term(kind, variant))
        select $"asks for the term \"{Term(kind, variant)}\", which doesn't exist";

    protected override void OnCreate()
    {
        base.OnCreate();
        _disabled = _startDisabled;
        _shouldFocus = true;
        _startOnEnable = false;
    }

    protected override void OnEnable()
    {
        Hear(_toggleEvent, OnToggle);
        Hear(_disableEvent, OnDisabledEvent);
        Hear(_enableEvent, OnEnabledEvent);
        Hear(_lobbyButtonEvent, OnLobbyButton);
        Hear(VXTeleportManager.OnActivePointChanged, TryEndHint);
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        CancelCalls();
        base.OnDisable();
    }

    static int Next(int variant) => GetRandomIndexThatsNotTheCurrentOne(variant, VARIANTS);

    /// <summary>
    /// Tries the level's saved creatures first, then the living ones in the roster, and last a
    /// fixed number. The result becomes the end of the count line's term, so 3 asks for
    /// CountLine_03.
    /// </summary>
    static int CountCreaturesLeft()
    {
        var creatures = (
            Level is { } level ? SessionManager.instance?.GetSessionData().GetSaveDataByLevel(level) : null
        )?.GetAllStateMachineSaveDataOfType(StateMachine.Type.ZedAveve) ?? [];
        Log.Info($"Duvuv count {creatures.Count}");
        // The level's record of a creature that has just been posted lags behind until the next save.
        if (creatures.Count > 0)
            return creatures.Count(static creature =>
                creature.stateIndex is not (DEPOSITED or IN_DAYCARE) && Creatures.Roster.GetDataByID(creature.id) is not { IsPosted: true }
            );

        if (HasCreatures)
            return LocalCreatures.Count(static creature => !creature.IsPosted);

        Log.Info($"No duvuvs found, so assuming {CREATURES_PER_LEVEL}...");
        return CREATURES_PER_LEVEL;
    }

    string Term(string kind, int variant) => $"{_hintOperatorNameToken}_Hint_{kind}_0{variant}";

    /// <summary>
    /// On null StartSpeakerBGAudio has nothing to wait for, and the text box opens at once.
    /// </summary>
    Voice? Play(string sound) => sound == "" ? null : VXAudioManager.PlaySound3DFollowTransform(sound, _speakerLocation);

    /// <summary>
    /// Leaves out the end sound, which may still be playing out from the last call.
    /// </summary>
    void StopCallSounds()
    {
        foreach (var sound in (ReadOnlySpan<string>)[_callStartSound, _activeBGSound])
        {
            if (sound != "")
                Sound.StopGroup(sound);
        }
    }

    void StartCall(HintMessageStep step)
    {
        // Stops a call that is still ringing, or both routines would go on to open a text box.
        _hintRoutine?.Stop();
        _step = step;
        _hintRoutine = StartRoutine(DisplayHintRoutine());
    }

    IEnumerator DisplayHintRoutine()
    {
        yield return StartSpeakerBGAudio();
        Log.Info("Starting text box!!!!!");
        StartTextBox();
    }

    void HangUp()
    {
        _hintRoutine?.Stop();
        StopSpeakerBGAudio();
    }

    void OnToggle()
    {
        // While the phone rings there is no box yet, so another toggle starts the call afresh.
        // Only an open box or the disabled state makes it hang up.
        if (_textBox is not null || _disabled)
            EndHint();
        else
            StartHint();
    }

    void OnLobbyButton()
    {
        if (_textBox is null)
        {
            if (!_disabled)
                StartLobbyAsk();
        }
        else if (_step == HintMessageStep.ReturnToLobby)
        {
            // A second press takes the question back.
            EndHint();
        }
        else
        {
            // Turns a running hint call into the question without ringing again. SetNewLine
            // cancels what the broken-off line had scheduled.
            _step = HintMessageStep.ReturnToLobby;
            SetNewLine();
        }
    }

    /// <summary>
    /// The player has moved to another teleport point, so the call ends, whether it is ringing or
    /// talking.
    /// </summary>
    void TryEndHint(VXTeleportPoint _) => EndHint();

    void OnDisabledEvent()
    {
        Log.Info("Disabled hint box!");
        EndHint();
        _disabled = true;
    }

    void OnEnabledEvent() => _disabled = false;
}
