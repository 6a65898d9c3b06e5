namespace Vorlix.InteractionSystem;

/// <summary>Whether the player's hands can do anything at the moment.</summary>
internal static class VXInteractorManager
{
    static State Own => Run.Get<State>();

    /// <summary>What the game wants, unless somebody holds the hands still.</summary>
    public static bool InteractionEnabled => Own.IsWanted && Own.Holders.Count == 0;

    /// <summary>Said while somebody holds the hands still, it counts from when they are released.</summary>
    public static void SetInteractionEnabled(bool on) => Own.IsWanted = on;

    /// <summary>Keeps the hands still until the same holder releases them.</summary>
    public static void Hold(object holder) => Own.Holders.Add(holder);

    public static void Release(object holder) => Own.Holders.Remove(holder);

    sealed class State
    {
        public bool IsWanted { get; set; } = true;
        public HashSet<object> Holders { get; } = [];
    }
}
