/// <summary>
/// The visits with the key and with the cube share one scene, and this says what of it is there on one of them only. A builder that serves
/// only the ending runs only if <see cref="IsEnding"/>. Whatever both visits need is placed once,
/// with the wires and the saving of this visit.
/// </summary>
internal static class OfficeVisits
{
    /// <summary>Whether the scene is being built for the visit with the cube.</summary>
    public static bool IsEnding => (DirectStart.Level ?? LevelManager.instance?.ActiveLevel) == Levels.OfficeEnding;

    /// <summary>Returns the channel, or null on the visit with the key, where nothing raises it.</summary>
    public static T? InEnding<T>(this T channel)
        where T : DataAsset => IsEnding ? channel : null;

    /// <summary>Returns the channel, or null on the visit with the cube, where nothing raises it.</summary>
    public static T? OnFirstVisit<T>(this T channel)
        where T : DataAsset => IsEnding ? null : channel;

    /// <summary>Saves the state of a placed state machine, but not on the visit with the key, which always begins anew.</summary>
    /// <inheritdoc cref="Script.Saved"/>
    public static T SavedInEnding<T>(this T machine, string? id = null)
        where T : StateMachine
    {
        machine.Saved(id).Object.Get<SaveObject>()!.OnlyInEnding();
        return machine;
    }

    /// <summary>Saves nothing on the visit with the key.</summary>
    public static SaveObject OnlyInEnding(this SaveObject saveObject)
    {
        saveObject._excludedLevels = [Levels.Office];
        return saveObject;
    }
}
