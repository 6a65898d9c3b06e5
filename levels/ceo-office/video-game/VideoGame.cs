/// <summary>
/// NEXT LEVEL, the side-scroller on the office's television. It is played with the console's one button, and won for good when its
/// character reaches the trampoline. Course, character and camera are its child objects.
/// </summary>
internal sealed class VideoGame : StateMachine
{
    internal required ConditionChecker _PlayerAtGameConsoleCondition;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    VideoGameCharacter _Character = null!;
    VideoGameBeeSwarm _BeeSwarm = null!;
    bool _shouldPlayIntro = true;

    public enum State
    {
        StartMenu = 0,
        Intro = 1,
        Gameplay = 2,
        Lose = 3,
        Win = 4,
    }

    public State CurrentState => (State)CurrentStateIndex;

    public bool IsPlaying => CurrentState == State.Gameplay;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (CurrentState == State.Intro)
            StartRoutine(PlayIntro());
    }

    /// <summary>Only a won game is restored as it was.</summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState((int)(stateIndex == (int)State.Win ? State.Win : State.StartMenu));
        if (CurrentState == State.Win)
            _Character.Object.ActiveSelf = false;
    }

    /// <summary>Returns to the start menu, with the intro due again.</summary>
    public void ResetGame()
    {
        if (CurrentState == State.Win)
            return;

        _shouldPlayIntro = true;
        SetState((int)State.StartMenu);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        _Character = Object.GetInChildren<VideoGameCharacter>()!;
        _BeeSwarm = Object.GetInChildren<VideoGameBeeSwarm>()!;
    }

    protected override void OnEnable()
    {
        Hear(_Character.OnStateUpdated, OnCharacterStateUpdated);
        Hear(_Listeners.OnConsoleButtonPressed, OnConsoleButtonPressed);
        Hear(_Listeners.OnConsolePowerUpdated, ResetUnless);
        Hear(_PlayerAtGameConsoleCondition.OnConditionsUpdated, ResetUnless);
    }

    void OnConsoleButtonPressed()
    {
        if (CurrentState == State.Lose)
        {
            SetState((int)State.StartMenu);
        }
        else if (CurrentState == State.StartMenu)
        {
            var next = _shouldPlayIntro ? State.Intro : State.Gameplay;
            _shouldPlayIntro = false;
            SetState((int)next);
        }
    }

    void OnCharacterStateUpdated(int stateIndex)
    {
        switch ((VideoGameCharacter.State)stateIndex)
        {
            case VideoGameCharacter.State.Win:
                SetState((int)State.Win);
                _Delegates.OnGameWon?.Invoke();
                break;
            case VideoGameCharacter.State.Dead:
                SetState((int)State.Lose);
                break;
        }
    }

    /// <summary>Without power, or without the player, the game starts over.</summary>
    void ResetUnless(bool isOn)
    {
        if (!isOn)
            ResetGame();
    }

    IEnumerator PlayIntro()
    {
        yield return _BeeSwarm.PlayIntro();
        // The flight also ends when the player leaves or pulls the battery.
        if (CurrentState == State.Intro)
            SetState((int)State.Gameplay);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnGameWon;
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnConsolePowerUpdated;
        public BasicEventData? OnConsoleButtonPressed;
    }
}
