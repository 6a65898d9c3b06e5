namespace Vorlix;

/// <summary>Whether the game as such is paused. The menu of the player's headset has its own pause, see <see cref="FocusManager"/>.</summary>
internal static class VXGameStateManager
{
    public enum VXGameState { InGame = 0, Paused = 1 }

    static State Own => Run.Get<State>();

    public static event Action OnPause { add => Own.Pause += value; remove => Own.Pause -= value; }

    public static event Action OnResume { add => Own.Resume += value; remove => Own.Resume -= value; }

    public static VXGameState GetState() => Own.GameState;

    public static void ChangeState(VXGameState newState)
    {
        if (newState == Own.GameState)
            return;

        Own.GameState = newState;
        (newState == VXGameState.Paused ? Own.Pause : Own.Resume).Tell();
    }

    sealed class State
    {
        public VXGameState GameState { get; set; }
        public Action? Pause, Resume;
    }
}
