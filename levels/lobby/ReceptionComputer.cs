/// <summary>The receptionist's monitor. It shows her game, the staff ranking, the CEO's message, or its background.</summary>
internal sealed class ReceptionComputer : Component
{
    const float FADE_TIME = 0.5f; // seconds
    const float LOOP_DELAY = 0.25f; // seconds
    const float LOOP_FADE_TIME = 0.05f; // seconds

    // Seconds. A game that is running when the level loads stays silent.
    const float MUTE_AFTER_LOAD = 1;

    [SoundName]
    const string GAME_START = "Reception_Game_Start",
        GAME_LOOP = "Reception_Game_Loop",
        GAME_END = "Reception_Game_End";

    /// <summary>A screen is switched by its object, so that the lettering on it goes along.</summary>
    internal required Renderer _GameScreenRenderer,
        _MessageScreenRenderer,
        _LeaderboardScreenRenderer,
        _BGScreenRenderer;

    internal required TextTreeData _CEOMessageTextTree;
    internal readonly Listeners _Listeners = new();

    float _visibility;
    Voice? _gameAudioLoop;

    protected override void OnCreate() => SetVisibility(0);

    protected override void OnEnable()
    {
        Hear(_Listeners.OnReceptionistPlayingGameUpdated, OnPlayingGameUpdated);
        Hear(_Listeners.OnShowReceptionLeaderboard, ShowLeaderboard);
        Hear(_CEOMessageTextTree.OnTreeStarted, ShowMessage);
        Hear(_CEOMessageTextTree.OnTreeComplete, ShowBackground);
    }

    protected override void OnStart() =>
        _MessageScreenRenderer.Object.ActiveSelf =
            _LeaderboardScreenRenderer.Object.ActiveSelf =
            _BGScreenRenderer.Object.ActiveSelf =
                false;

    void ShowLeaderboard() => Show(_LeaderboardScreenRenderer);

    void ShowMessage(TextTreeData _) => Show(_MessageScreenRenderer);

    void ShowBackground(TextTreeData _) => Show(_BGScreenRenderer);

    /// <summary>One at a time. The player may have walked off in the middle, and the game is on again.</summary>
    void Show(Renderer screen)
    {
        foreach (
            var other in (ReadOnlySpan<Renderer>)
                [_GameScreenRenderer, _LeaderboardScreenRenderer, _MessageScreenRenderer, _BGScreenRenderer]
        )
            other.Object.ActiveSelf = other == screen;
    }

    void OnPlayingGameUpdated(bool isPlaying)
    {
        Tween.Kill(this);
        // She stops when the player comes, who may have come back to the message.
        if (isPlaying)
            Show(_GameScreenRenderer);

        Tween.Value(_visibility, isPlaying ? 1 : 0, FADE_TIME, SetVisibility).Ease(Ease.Linear).Target(this);
        _gameAudioLoop?.FadeOut(LOOP_FADE_TIME);
        if (!isPlaying)
        {
            VXAudioManager.PlaySound3DAtTransform(GAME_END, Transform);
        }
        else if (Time.SinceLoad >= MUTE_AFTER_LOAD)
        {
            VXAudioManager.PlaySound3DAtTransform(GAME_START, Transform);
            _gameAudioLoop = VXAudioManager.PlaySound3DAtTransform(GAME_LOOP, Transform, delay: LOOP_DELAY);
        }
    }

    void SetVisibility(float visibility) => _GameScreenRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, _visibility = visibility);

    internal sealed class Listeners
    {
        public BoolEventData? OnReceptionistPlayingGameUpdated;
        public BasicEventData? OnShowReceptionLeaderboard;
    }
}
