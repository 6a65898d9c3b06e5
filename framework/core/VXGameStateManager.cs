namespace Vorlix;

/// <summary>Whether the game as such is paused. The menu of the player's headset has its own pause, see <see cref="FocusManager"/>.</summary>
internal static class VXGameStateManager
{
    public enum VXGameState { InGame = 0, Paused = 1 }

    static State Own => Run.Get<State>();

    public static event GameStateEvent OnPause { add => Own.Pause += value; remove => Own.Pause -= value; }

    public static event GameStateEvent OnResume { add => Own.Resume += value; remove => Own.Resume -= value; }

    public static VXGameState GetState() => Own.state;

    /// <summary>What the game was at before its last pause.</summary>
    public static VXGameState primaryState => Own.primaryState;

    /// <summary>Those who listen still find the state that is being left.</summary>
    public static void ChangeState(VXGameState newState)
    {
        if (newState == Own.state)
            return;

        if (Own.state == VXGameState.Paused)
            Own.Resume.Tell();

        Own.primaryState = newState == VXGameState.Paused ? Own.state : newState;
        if (newState == VXGameState.Paused)
            Own.Pause.Tell();

        Own.state = newState;
    }

    sealed class State
    {
        public VXGameState state, primaryState;
        public GameStateEvent? Pause, Resume;
    }
}
