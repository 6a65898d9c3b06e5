/// <summary>Watches along while the game is played, and logs as an error what no player should meet.</summary>
internal abstract class PlayMonitor(Visit visit)
{
    protected const int TICKS_PER_CHECK = 18;

    readonly Dictionary<string, (float Seconds, long Tick)> _faults = [];

    /// <summary>Logs a fault once it has lasted for some seconds. One that comes back later has only just begun.</summary>
    protected void Judge(float patience, string kind, string? fault, string? subject = null)
    {
        var key = kind + subject;
        if (fault is null)
        {
            _faults.Remove(key);
            return;
        }

        var (before, lastTick) = _faults.GetValueOrDefault(key);
        if (lastTick + TICKS_PER_CHECK != Time.Tick)
            before = 0;

        var now = before + TICKS_PER_CHECK / Time.Rate;
        _faults[key] = (now, Time.Tick);
        if (before <= patience && now > patience)
            Log($"{kind}: {fault}");
    }

    protected void Log(string fault) => visit.Errors.Add($"{fault}, at {VXTeleportManager.GetCurrentPoint()?.Data.Name}");
}
