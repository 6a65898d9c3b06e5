namespace Vorlix.Services;

/// <summary>What another store's service would have to bring along. There is none yet, so nobody can make one.</summary>
internal abstract class VXSteamService : VXServiceBase
{
    internal int gameIDInt;

    public static string serviceFilename => "ServiceSteam";
}
