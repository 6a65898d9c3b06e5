using Vorlix.Services;

namespace Vorlix;

internal enum VRService
{
    None = 0,
    Steam = 1,
    Orvane = 2,
    PSN = 3,
    XboxLive = 4,
}

/// <summary>
/// Access to the user name and achievements. Once added to the core, it starts the platform service before its first frame.
/// </summary>
internal sealed class VXServiceManager : Component
{
    /// <summary>Passes the id of an achievement.</summary>
    public sealed class VXAchievementEvent : VXEvent<string>;

    static State RunState => Run.Get<State>();

    public static VRService GetActiveService() => RunState._activeService is null ? VRService.None : VRService.Orvane;

    public static bool IsReady() => RunState._activeService?.IsReady() ?? false;

    public static string GetUsername()
    {
        if (RunState._activeService is not { } service)
            return "NoUsernameFound";

        return service.IsReady() ? service.GetUsername() : "NotPopulated";
    }

    /// <summary>False only for a defined achievement that is still locked; unknown ones count as unlocked.</summary>
    public static bool IsAchievementUnlocked(string token) =>
        RunState._achievementList is null || !RunState._achievementList.TryGetValue(token, out var isUnlocked) || isUnlocked;

    public static int GetNumAchievements() => RunState._achievementList?.Count ?? 0;

    public static int GetNumAchievements(bool unlocked) =>
        RunState._achievementList?.Values.Count(isUnlocked => isUnlocked == unlocked) ?? 0;

    /// <summary>Does nothing if the achievement is already unlocked, or before the definitions have arrived.</summary>
    public static void UnlockAchievement(string token)
    {
        if (RunState._activeService is not { } service || IsAchievementUnlocked(token))
            return;

        service.UnlockAchievement(token);
        RunState.AchievementUnlocked.Raise(token);
    }

    public static void UpdateAchievementList(string token, bool value)
    {
        if (RunState._achievementList?.ContainsKey(token) is true)
            RunState._achievementList[token] = value;
        else
            Log.Error("Attempted to update unlock status for the token " + token + " but it doesn't exist in the achievement dictionary!");
    }

    public static void SetAchievementList(Dictionary<string, bool> achievements) => RunState._achievementList = achievements;

    public static void Initialize()
    {
        RunState._activeService = VXCore.instance.Object.Add(new VXOrvaneService());
        RunState._activeService.Initialize();
        RunState._achievementList = RunState._activeService.GetAchievementDictionary();
    }

    protected override void OnStart()
    {
        if (RunState._activeService is null)
            Initialize();
    }

    public static class Events
    {
        /// <summary>Raised with the achievement's name when the unlock is requested, before the platform confirms it.</summary>
        public static VXAchievementEvent OnAchievementUnlocked => RunState.AchievementUnlocked;
    }

    sealed class State
    {
        public VXServiceBase? _activeService;
        public Dictionary<string, bool>? _achievementList;
        public VXAchievementEvent AchievementUnlocked { get; } = new();
    }
}
