/// <summary>Tells the receptionist's animator whether the player is at the counter.</summary>
internal sealed class ReceptionistAnim : TalkingCharacterAnim
{
    internal int _boredIdleCount;

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.IS_PLAYER_AT_RECEPTION_BOOL,
            AnimHashIDs.PLAYER_LEFT_RECEPTION_TRIGGER,
            AnimHashIDs.BORED_IDLE_INDEX_INT,
            AnimHashIDs.HAS_PLAYER_BEEN_GONE_LONG_BOOL,
        ];

    public void SetPlayerAtReception(bool isThere) => SetBool(AnimHashIDs.IS_PLAYER_AT_RECEPTION_BOOL, isThere);

    public void SetPlayerGoneLong(bool isGone) => SetBool(AnimHashIDs.HAS_PLAYER_BEEN_GONE_LONG_BOOL, isGone);

    public void PlayRandomBoredIdle()
    {
        SetInteger(AnimHashIDs.BORED_IDLE_INDEX_INT, RandomSource.Gameplay.Range(0, _boredIdleCount));
        SetTriggerThenReset(AnimHashIDs.PLAYER_LEFT_RECEPTION_TRIGGER);
    }
}

/// <summary>Receives the events of the receptionist's own clips.</summary>
internal sealed class ReceptionistAnimEvents : CharacterAnimEventsBase<ReceptionistCharacter>
{
    /// <summary>The game pad, which is shown while she plays.</summary>
    internal SceneObject? _GameController;

    internal readonly Delegates _Delegates = new();

    bool _playingGame;

    public void TurnMonitor_AE() => _Character.TurnMonitor();

    public void SetPlayingGame_AE(int value)
    {
        if (_playingGame == value > 0)
            return;

        _playingGame = value > 0;
        _GameController?.ActiveSelf = _playingGame;
        _Delegates.OnPlayingGameUpdated?.Invoke(_playingGame);
    }

    internal sealed class Delegates
    {
        public BoolEventData? OnPlayingGameUpdated;
    }
}

/// <summary>
/// Ends the receptionist's game when its state is left. An event in the next clip wouldn't do, since a talk or a hit may follow as well.
/// </summary>
internal sealed class StopPlayingGameSMB : AdvancedSMB
{
    protected override void OnAdvancedStateExit(StateInfo state) => Animator.Object.Get<ReceptionistAnimEvents>()?.SetPlayingGame_AE(0);
}
