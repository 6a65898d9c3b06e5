namespace Vorlix.Services;

/// <summary>
/// The platform behind the headset: who plays, and what he has achieved. Nobody has to be online for it: the store's page is a text
/// that comes with the game, and the player's achievements are a file among his own. Answers come with a later frame, as they would
/// from far away; null stands for an error.
/// </summary>
internal static class OrvanePlatform
{
    const string STORE_FOLDER = "OrvanePlatform/";
    const string PROGRESS_FILE = "Achievements.json";

    /// <exception cref="InvalidOperationException">The store knows no such application.</exception>
    public static void Initialize(string appID)
    {
        var page = VXDataManager.DeserializeFromFile<StorePage>(STORE_FOLDER + appID, VXDataManager.PathType.ResourcesFolder);
        if (page.achievements is null)
            throw new InvalidOperationException($"The store has no application \"{appID}\"");

        Run.Get<State>().Definitions = page.achievements;
    }

    public static void GetLoggedInUser(Action<User?> callback) => Respond(callback, new User(Environment.UserName));

    /// <summary>The names of all achievements that there are.</summary>
    public static void GetAllDefinitions(Action<IReadOnlyList<string>?> callback) => Respond(callback, Run.Get<State>().Definitions);

    /// <summary>The names of those that the player has.</summary>
    public static void GetAllProgress(Action<IReadOnlyList<string>?> callback) => Respond(callback, ReadProgress().unlocked);

    /// <summary>Answers with the name if the player has it now, also if he had it before.</summary>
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

    // The first time there is nothing to read, and nothing to warn of either.
    static Progress ReadProgress() => VXDataManager.HasDataFile(PROGRESS_FILE, VXDataManager.PathType.PersistentDataPath)
        ? VXDataManager.DeserializeFromFile<Progress>(PROGRESS_FILE, VXDataManager.PathType.PersistentDataPath)
        : new Progress();

    static void Respond<T>(Action<T?> callback, T? result) => VXCore.instance.StartRoutine(RespondNextFrame(callback, result));

    static IEnumerator RespondNextFrame<T>(Action<T?> callback, T? result)
    {
        yield return null;
        callback(result);
    }

    /// <param name="OrvaneID">What the player is called.</param>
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
