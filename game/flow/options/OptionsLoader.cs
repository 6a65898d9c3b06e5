using Vorlix;

/// <summary>Events and state of the transition to and from the options room.</summary>
internal static class OptionsLoader
{
    /// <summary>Raised while the screen is black, just before the player enters the options room.</summary>
    public static VXCallback OnGoToOptions => Run.Get<State>().GoToOptions;

    /// <summary>Raised when the player is back in the level, just before the fade-in.</summary>
    public static VXCallback OnReturnToGame => Run.Get<State>().ReturnToGame;

    /// <summary>True during the transition in either direction.</summary>
    public static bool InsideOptionsRoutine { get => Run.Get<State>().InsideRoutine; set => Run.Get<State>().InsideRoutine = value; }

    /// <summary>Raised by <see cref="ToggleOptions"/>, for the scene's options room to answer.</summary>
    public static VXCallback OnToggleRequested => Run.Get<State>().ToggleRequested;

    /// <summary>Asks to enter the options room, or to leave it. Nothing happens in a scene without one.</summary>
    public static void ToggleOptions() => OnToggleRequested.Run();

    sealed class State
    {
        public VXCallback ToggleRequested { get; } = new();
        public bool InsideRoutine { get; set; }
        public VXCallback GoToOptions { get; } = new();
        public VXCallback ReturnToGame { get; } = new();
    }
}
