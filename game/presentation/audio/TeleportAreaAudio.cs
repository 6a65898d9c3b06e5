/// <summary>The audio of an area that is no floor of its own: the player is in it while standing on one of its teleport points.</summary>
internal sealed class TeleportAreaAudio : AreaAudioBase
{
    internal required IReadOnlyList<VXTeleportPointData> _points;
    internal IReadOnlyList<VXSoundGroupData> _soundGroups = [];
    internal readonly Delegates _Delegates = new();

    bool _hasStarted,
        _isInside;

    public override bool IsPlayerHere => _isInside;

    protected override void OnCreate() => LoadSoundGroups(_soundGroups);

    protected override void OnEnable()
    {
        Hear(VXTeleportManager.OnActivePointChanged, OnPointChanged);
        UpdateForCurrentPoint();
    }

    // An arrival has no effect before the player is placed and the elevator's intro is over.
    protected override void OnStart() => CallLater(Begin, VXAudioManager.MUTE_AFTER_LOAD);

    void Begin()
    {
        _hasStarted = true;
        UpdateForCurrentPoint();
    }

    void UpdateForCurrentPoint()
    {
        if (VXTeleportManager.GetCurrentPoint() is { } point)
            OnPointChanged(point);
    }

    void OnPointChanged(VXTeleportPoint point)
    {
        if (!_hasStarted || _points.Contains(point.Data) == _isInside)
            return;

        _isInside = !_isInside;
        if (_isInside)
            OnAreaArrive();
        else
            OnAreaDepart();

        (_isInside ? _Delegates.OnArrived : _Delegates.OnDeparted)?.Invoke();
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnArrived,
            OnDeparted;
    }
}
