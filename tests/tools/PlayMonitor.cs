/// <summary>Watches along while the game is played, and logs as an error what no player should meet.</summary>
internal abstract class PlayMonitor(Visit visit)
{
    protected const int TICKS_PER_CHECK = 18;

    readonly Dictionary<string, float> _faultTimes = [];

    /// <summary>Logs a fault once it has lasted for some seconds.</summary>
    protected void Judge(float patience, string kind, string? fault, string? subject = null)
    {
        if (fault is null)
        {
            _faultTimes.Remove(kind + subject);
            return;
        }

        var before = _faultTimes.GetValueOrDefault(kind + subject);
        var now = _faultTimes[kind + subject] = before + TICKS_PER_CHECK / Time.Rate;
        if (before <= patience && now > patience)
            Log($"{kind}: {fault}");
    }

    protected void Log(string fault) => visit.Errors.Add($"{fault}, at {VXTeleportManager.GetCurrentPoint()?.Data.Name}");
}
