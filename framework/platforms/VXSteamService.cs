namespace Vorlix.Services;

/// <summary>Base for the service of another store. It has no implementation yet.</summary>
internal abstract class VXSteamService : VXServiceBase
{
    internal int gameIDInt;

    public static string serviceFilename => "ServiceSteam";
}
