/// <summary>
/// Notices a player who is stuck at a point, and tells of it once for each stay there. The time counts from when there is something to be
/// stuck with.
/// </summary>
internal sealed class StuckTimer : Component
{
    public const float PATIENCE = 15; // seconds in which the player may think of it alone

    internal required VXTeleportPointData _TPData;

    /// <summary>Whether the player could do with a hint.</summary>
    internal required Func<bool> _isStuck;

    internal float _patience = PATIENCE;
    internal readonly Delegates _Delegates = new();

    float _time;
    bool _hasTold;

    protected override void OnTick()
    {
        var isHere = VXTeleportManager.GetCurrentPoint()?.Data == _TPData;
        _hasTold &= isHere;
        if (!isHere || _hasTold || !_isStuck())
        {
            _time = 0;
            return;
        }

        _time += Time.Delta;
        if (_time < _patience)
            return;

        _hasTold = true;
        _Delegates.OnStuck?.Invoke();
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnStuck;
    }
}
