using Vorlix;

/// <summary>Takes the player to the room where he sets his options, and back.</summary>
internal static class OptionsLoader
{
    /// <summary>He sees nothing, and is about to be there.</summary>
    public static VXCallback OnGoToOptions => Run.Get<State>().GoToOptions;

    /// <summary>He is back, and is about to see it.</summary>
    public static VXCallback OnReturnToGame => Run.Get<State>().ReturnToGame;

    /// <summary>He is on his way there or back.</summary>
    public static bool InsideOptionsRoutine { get => Run.Get<State>().InsideRoutine; set => Run.Get<State>().InsideRoutine = value; }

    sealed class State
    {
        public bool InsideRoutine { get; set; }
        public VXCallback GoToOptions { get; } = new();
        public VXCallback ReturnToGame { get; } = new();
    }
}
