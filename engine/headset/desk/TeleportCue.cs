namespace Engine;

/// <summary>
/// What a teleport would do now. The game keeps it up to date, and the desk reads it for its hints and for the view on arrival.
/// </summary>
public sealed class TeleportCue
{
    public static TeleportCue Current => Run.Get<TeleportCue>();

    /// <summary>The player can't go anywhere for now.</summary>
    public bool IsLocked { get; set; }

    /// <summary>The line of keys says why the player has stayed where they are.</summary>
    public bool IsRefusalShown { get; set; }

    /// <summary>A teleport point is marked, and the player may go there.</summary>
    public bool HasDestination { get; set; }

    /// <summary>
    /// The world position of the distant object under the crosshair, if the destination was marked because it reaches that.
    /// </summary>
    public Vector3? Target { get; set; }

    /// <summary>What is to be in view on arrival: the target, or the spot on furniture for which the destination was marked.</summary>
    public Vector3? Sight { get; set; }
}
