using Vorlix.Services;

namespace Vorlix;

internal enum VRService { None = 0, Steam = 1, Orvane = 2, PSN = 3, XboxLive = 4 }

/// <summary>
/// The way to the player's name and achievements. Put on the core, it starts the platform's service before its next frame.
/// </summary>
internal sealed class VXServiceManager : Component
{
    static State Own => Run.Get<State>();

    public static VRService GetActiveService() => Own.ActiveService is null ? VRService.None : VRService.Orvane;

    public static bool IsReady() => Own.ActiveService?.IsReady() ?? false;

    public static string GetUsername()
    {
        if (Own.ActiveService is not { } service)
            return "NoUsernameFound";

        return service.IsReady() ? service.GetUsername() : "NotPopulated";
    }

    /// <summary>False only for an achievement that there is and that the player hasn't got.</summary>
    public static bool IsAchievementUnlocked(string token) => Own.AchievementList is null || !Own.AchievementList.TryGetValue(token, out var isUnlocked) || isUnlocked;

    public static int GetNumAchievements() => Own.AchievementList?.Count ?? 0;

    public static int GetNumAchievements(bool unlocked) => Own.AchievementList?.Values.Count(isUnlocked => isUnlocked == unlocked) ?? 0;

    /// <summary>Does nothing for one that the player has, nor before the platform has said which there are.</summary>
    public static void UnlockAchievement(string token)
    {
        if (Own.ActiveService is not { } service || IsAchievementUnlocked(token))
            return;

        service.UnlockAchievement(token);
        Own.AchievementUnlocked.Tell(token);
    }

    public static void UpdateAchievementList(string token, bool value)
    {
        if (Own.AchievementList?.ContainsKey(token) is true)
            Own.AchievementList[token] = value;
        else
            Log.Error("Attempted to update unlock status for the token " + token + " but it doesn't exist in the achievement dictionary!");
    }

    public static void SetAchievementList(Dictionary<string, bool> achievements) => Own.AchievementList = achievements;

    public static void Initialize()
    {
        Own.ActiveService = VXCore.instance.Object.Add(new VXOrvaneService());
        Own.ActiveService.Initialize();
        Own.AchievementList = Own.ActiveService.GetAchievementDictionary();
    }

    protected override void OnStart()
    {
        if (Own.ActiveService is null)
            Initialize();
    }

    public static class Events
    {
        /// <summary>Told with its name, as soon as the platform has been asked.</summary>
        public static event Action<string> OnAchievementUnlocked { add => Own.AchievementUnlocked += value; remove => Own.AchievementUnlocked -= value; }
    }

    sealed class State
    {
        public VXServiceBase? ActiveService { get; set; }
        public Dictionary<string, bool>? AchievementList { get; set; }
        public Action<string>? AchievementUnlocked;
    }
}
