namespace Vorlix.Services;

/// <summary>
/// Offline platform backend for the user and achievements. Definitions ship as a text resource, and progress is a file in the data
/// folder. Callbacks run on a later frame, like network responses; a null result means an error. While the file is in use by another
/// program, such as a backup, the response waits.
/// </summary>
internal static class OrvanePlatform
{
    const string STORE_FOLDER = "OrvanePlatform/";
    const string PROGRESS_FILE = "Achievements.json";
    const VXDataManager.PathType FOLDER = VXDataManager.PathType.PersistentDataPath;
    const int MOST_TRIES = 10;
    const float RETRY_TIME = 0.5f; // seconds

    static State RunState => Run.Get<State>();

    /// <exception cref="InvalidOperationException">The app id is unknown.</exception>
    public static void Initialize(string appID)
    {
        var page = VXDataManager.DeserializeFromFile<StorePage>(STORE_FOLDER + appID, VXDataManager.PathType.ResourcesFolder);
        if (page.achievements is null)
            throw new InvalidOperationException($"The store has no application \"{appID}\"");

        RunState.Definitions = page.achievements;
        Application.Quitting.AddCallback(static () => TryStoreProgress());
    }

    public static void GetLoggedInUser(Action<User?> callback) => Respond(callback, static () => new User(Environment.UserName));

    /// <summary>Requests the names of all defined achievements.</summary>
    public static void GetAllDefinitions(Action<IReadOnlyList<string>?> callback) => Respond(callback, static () => RunState.Definitions);

    /// <summary>Requests the names of the unlocked achievements.</summary>
    public static void GetAllProgress(Action<IReadOnlyList<string>?> callback) => Respond(callback, static () => ReadProgress()?.unlocked);

    /// <summary>Unlocks an achievement. The callback gets its name on success, also if it was already unlocked.</summary>
    public static void Unlock(string name, Action<string?> callback)
    {
        var isDefined = RunState.Definitions?.Contains(name) is true;
        if (isDefined)
            RunState.Unlocked.Add(name);

        Respond(callback, () => isDefined && TryStoreProgress() ? name : null);
    }

    /// <returns>False if the file lacks names. They are written with the next one, or when the game quits.</returns>
    static bool TryStoreProgress()
    {
        if (ReadProgress() is not { } stored)
            return false;

        if (!RunState.Unlocked.Except(stored.unlocked).Any())
            return true;

        var progress = new Progress { unlocked = [.. stored.unlocked.Union(RunState.Unlocked)] };
        if (!VXDataManager.SerializeObjectToFile(progress, PROGRESS_FILE, FOLDER))
            return false;

        RunState.Stored = progress;
        return true;
    }

    /// <summary>What the file holds, which is read once. Null while it can't be opened.</summary>
    static Progress? ReadProgress()
    {
        // On first launch there is no file, and reading it would log a warning.
        if (RunState.Stored is not null || !VXDataManager.HasDataFile(PROGRESS_FILE, FOLDER))
            return RunState.Stored ??= new();

        var stored = VXDataManager.DeserializeFromFile<Progress>(PROGRESS_FILE, FOLDER);
        // The names in a damaged file still count.
        if (VXDataManager.IsDamaged(PROGRESS_FILE, FOLDER) && !VXDataManager.IsUnopened(PROGRESS_FILE, FOLDER))
        {
            var text = VXDataManager.ReadStringFromFile(PROGRESS_FILE, FOLDER);
            stored.unlocked = [.. RunState.Definitions?.Where(name => text.Contains($"\"{name}\"", StringComparison.Ordinal)) ?? []];
        }

        return RunState.Stored = VXDataManager.IsUnopened(PROGRESS_FILE, FOLDER) ? null : stored;
    }

    static void Respond<T>(Action<T?> callback, Func<T?> getResult)
        where T : class => VXCore.instance.StartRoutine(RespondWhenPossible(callback, getResult));

    static IEnumerator RespondWhenPossible<T>(Action<T?> callback, Func<T?> getResult)
        where T : class
    {
        yield return null;
        var result = getResult();
        for (var tries = 1; result is null && tries < MOST_TRIES; tries++)
        {
            yield return VXYielders.WaitForRealSeconds(RETRY_TIME);
            result = getResult();
        }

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

        /// <summary>The names that were unlocked in this run.</summary>
        public List<string> Unlocked { get; } = [];

        /// <summary>What the file holds. Null until it could be read.</summary>
        public Progress? Stored { get; set; }
    }
}
