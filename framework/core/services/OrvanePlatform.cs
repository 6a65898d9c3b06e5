namespace Vorlix.Services;

/// <summary>
/// Offline platform backend for the user and achievements. Definitions ship as a text resource, and progress is a file in the data
/// folder. Callbacks run on a later frame, like network responses; a null result means an error.
/// </summary>
internal static class OrvanePlatform
{
    const string STORE_FOLDER = "OrvanePlatform/";
    const string PROGRESS_FILE = "Achievements.json";

    /// <exception cref="InvalidOperationException">The app id is unknown.</exception>
    public static void Initialize(string appID)
    {
        var page = VXDataManager.DeserializeFromFile<StorePage>(STORE_FOLDER + appID, VXDataManager.PathType.ResourcesFolder);
        if (page.achievements is null)
            throw new InvalidOperationException($"The store has no application \"{appID}\"");

        Run.Get<State>().Definitions = page.achievements;
    }

    public static void GetLoggedInUser(Action<User?> callback) => Respond(callback, new User(Environment.UserName));

    /// <summary>Requests the names of all defined achievements.</summary>
    public static void GetAllDefinitions(Action<IReadOnlyList<string>?> callback) => Respond(callback, Run.Get<State>().Definitions);

    /// <summary>Requests the names of the unlocked achievements.</summary>
    public static void GetAllProgress(Action<IReadOnlyList<string>?> callback) => Respond(callback, ReadProgress().unlocked);

    /// <summary>Unlocks an achievement. The callback gets its name on success, also if it was already unlocked.</summary>
    public static void Unlock(string name, Action<string?> callback)
    {
        var isDefined = Run.Get<State>().Definitions?.Contains(name) is true;
        Respond(callback, isDefined && TrySaveUnlock(name) ? name : null);
    }

    static bool TrySaveUnlock(string name)
    {
        var progress = ReadProgress();
        if (progress.unlocked.Contains(name))
            return true;

        progress.unlocked.Add(name);
        return VXDataManager.SerializeObjectToFile(progress, PROGRESS_FILE, VXDataManager.PathType.PersistentDataPath);
    }

    // On first launch there is no file, and reading it would log a warning.
    static Progress ReadProgress() => VXDataManager.HasDataFile(PROGRESS_FILE, VXDataManager.PathType.PersistentDataPath)
        ? VXDataManager.DeserializeFromFile<Progress>(PROGRESS_FILE, VXDataManager.PathType.PersistentDataPath)
        : new Progress();

    static void Respond<T>(Action<T?> callback, T? result) => VXCore.instance.StartRoutine(RespondNextFrame(callback, result));

    static IEnumerator RespondNextFrame<T>(Action<T?> callback, T? result)
    {
        yield return null;
        callback(result);
    }

    /// <param name="OrvaneID">The player's user name.</param>
    internal sealed record User(string OrvaneID);

    internal struct StorePage
    {
        public string[]? achievements;
    }

    sealed class Progress
    {
        public List<string> unlocked = [];
    }

    sealed class State
    {
        public IReadOnlyList<string>? Definitions { get; set; }
    }
}
