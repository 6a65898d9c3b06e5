/// <summary>Reports the player's claps and thumb gestures to the game.</summary>
internal static class PlayerHandSelfActions
{
    const float DEBOUNCE = 0.05f; // seconds

    static State Shared => Run.Get<State>();

    public static VXCallback OnClap => Shared.Clapped;

    /// <summary>Runs again and again while a hand holds the gesture.</summary>
    public static VXCallback<VXInput.Controller> OnThumbsUp => Shared.ThumbsUp;

    /// <inheritdoc cref="OnThumbsUp"/>
    public static VXCallback<VXInput.Controller> OnThumbsDown => Shared.ThumbsDown;

    public static void Clap(Vector3 position)
    {
        if (!AcceptClap())
            return;

        PlayerHandSkinManager.Clap(position);
        OnClap.Run();
    }

    /// <summary>Something else has slapped a hand, as in a high five. It doesn't count as a clap.</summary>
    public static void Smack(VXInput.Controller controller, Vector3 position)
    {
        if (AcceptClap())
            PlayerHandSkinManager.Slap(position, controller);
    }

    public static void ThumbsUp(VXInput.Controller controller) => OnThumbsUp.Run(controller);

    public static void ThumbsDown(VXInput.Controller controller) => OnThumbsDown.Run(controller);

    public static void ResetClapTime() => Shared.clapTime = 0;

    static bool AcceptClap()
    {
        if (Time.UnscaledNow - Shared.clapTime < DEBOUNCE)
            return false;

        Shared.clapTime = Time.UnscaledNow;
        return true;
    }

    sealed class State
    {
        public readonly VXCallback Clapped = new();
        public readonly VXCallback<VXInput.Controller> ThumbsUp = new(),
            ThumbsDown = new();
        public float clapTime;
    }
}
