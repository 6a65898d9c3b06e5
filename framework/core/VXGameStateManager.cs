namespace Vorlix;

/// <summary>Whether the game as such is paused. The menu of the player's headset has its own pause, see <see cref="FocusManager"/>.</summary>
internal static class VXGameStateManager
{
    public enum VXGameState { InGame = 0, Paused = 1 }

    static State Own => Run.Get<State>();

    public static event GameStateEvent OnPause { add => Own.Pause += value; remove => Own.Pause -= value; }

    public static event GameStateEvent OnResume { add => Own.Resume += value; remove => Own.Resume -= value; }

    public static VXGameState GetState() => Own.GameState;

    /// <summary>What the game was at before its last pause.</summary>
    public static VXGameState primaryState => Own.PrimaryState;

    public static void ChangeState(VXGameState newState)
    {
        if (newState == Own.GameState)
            return;

        Own.PrimaryState = newState == VXGameState.Paused ? Own.GameState : newState;
        Own.GameState = newState;
        (newState == VXGameState.Paused ? Own.Pause : Own.Resume).Tell();
    }

    sealed class State
    {
        public VXGameState GameState { get; set; }
        public VXGameState PrimaryState { get; set; }
        public GameStateEvent? Pause, Resume;
    }
}
