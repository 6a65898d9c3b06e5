namespace Vorlix;

/// <summary>The game's own pause state. The system menu pauses separately, see <see cref="FocusManager"/>.</summary>
internal static class VXGameStateManager
{
    public sealed class GameStateEvent : VXEvent;

    public enum VXGameState
    {
        InGame = 0,
        Paused = 1,
    }

    static State RunState => Run.Get<State>();

    public static GameStateEvent OnPause => RunState.Pause;

    public static GameStateEvent OnResume => RunState.Resume;

    public static VXGameState GetState() => RunState.state;

    /// <summary>The most recent state other than paused.</summary>
    public static VXGameState primaryState => RunState.primaryState;

    /// <summary>Raises the pause and resume events before the change, so listeners still see the old state.</summary>
    public static void ChangeState(VXGameState newState)
    {
        if (newState == RunState.state)
            return;

        if (RunState.state == VXGameState.Paused)
            RunState.Resume.Raise();

        RunState.primaryState = newState == VXGameState.Paused ? RunState.state : newState;
        if (newState == VXGameState.Paused)
            RunState.Pause.Raise();

        RunState.state = newState;
    }

    sealed class State
    {
        public VXGameState state,
            primaryState;
        public GameStateEvent Pause { get; } = new();
        public GameStateEvent Resume { get; } = new();
    }
}
