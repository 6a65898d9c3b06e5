/*
 * Connects the service manager to the offline platform backend. Initialize picks the app id for
 * the running headset, loads the achievement definitions and requests the user name, whose arrival
 * marks the service ready. The manager then asks for the achievement dictionary, which fills on
 * later frames. Unlocks go to the backend, and its answer updates the manager's list.
 */
using Vorlix.Settings;

namespace Vorlix.Services;

/// <summary>The game's app id for each headset family. Field names match the JSON keys.</summary>
internal struct OrvaneServiceIDs
{
    public string orvanePC_ID;
    public string orvaneMobile_ID;
    public string orvaneSolo_ID;
}

/// <summary>The platform service of the Orvane store.</summary>
internal sealed class VXOrvaneService : VXServiceBase
{
    public static string serviceFilename => "ServiceOrvane";

    public override void Initialize()
    {
        var ids = VXSettings.Read<OrvaneServiceIDs>(serviceFilename);
        switch (VXCore.GetActivePlatform())
        {
            case VRPlatform.OrvanePC:
                Initialize(ids.orvanePC_ID);
                break;
            case VRPlatform.OrvaneMobile:
                var isLegacyDevice =
                    VXOrvaneSettings.GetOrvaneDeviceFamily()
                    is VXOrvaneSettings.OrvaneDeviceFamily.PhoneVR
                        or VXOrvaneSettings.OrvaneDeviceFamily.Lite;
                // PhoneVR and Lite use the mobile id, and other device families on this platform
                // use the solo id.
                Initialize(isLegacyDevice ? ids.orvaneMobile_ID : ids.orvaneSolo_ID);
                break;
            default:
                Log.Error(
                    "Attempted to initialize Orvane Platform service while running on a non-Orvane platform. This shouldn't happen and will probably cause you to be sad."
                );
                break;
        }
    }

    /// <summary>Initializes the platform. If that fails, the game goes on without achievements.</summary>
    public void Initialize(string appID)
    {
        try
        {
            OrvanePlatform.Initialize(appID);
        }
        catch (InvalidOperationException exception)
        {
            Log.Error("Platform failed to initialize due to exception.");
            Log.Exception(exception, this);
        }

        // Runs after a failure too, because the user name doesn't depend on the definitions, and
        // without this call the service would not become ready.
        base.Initialize();
    }

    public override void PopulateUserData() =>
        OrvanePlatform.GetLoggedInUser(user =>
        {
            _username = user?.OrvaneID ?? _username;
            SetReady(true);
        });

    /// <summary>
    /// The list changes only once the backend confirms, so a failed unlock stays locked there and
    /// can be requested again.
    /// </summary>
    public override void UnlockAchievement(string token) => OrvanePlatform.Unlock(token, static unlocked =>
        {
            if (unlocked is null)
                Log.Error("Orvane Platform services encountered an error while trying to unlock the achievement!");
            else
                VXServiceManager.UpdateAchievementList(unlocked, true);
        });

    public override Dictionary<string, bool> GetAchievementDictionary()
    {
        var achievements = new Dictionary<string, bool>();
        // The requests are nested because progress can only be applied to names that the
        // definitions have already entered as locked.
        OrvanePlatform.GetAllDefinitions(definitions =>
        {
            foreach (var name in definitions ?? [])
                achievements[name] = false;

            OrvanePlatform.GetAllProgress(unlocked => ApplyProgress(achievements, unlocked ?? []));
        });
        return achievements;
    }

    static void ApplyProgress(Dictionary<string, bool> achievements, IReadOnlyList<string> unlocked)
    {
        foreach (var name in unlocked)
        {
            // Stored names without a definition are skipped, so with A and B defined and B and C
            // unlocked, the result is A false, B true and no C.
            if (achievements.ContainsKey(name))
                achievements[name] = true;
        }

        VXServiceManager.SetAchievementList(achievements);
    }
}
