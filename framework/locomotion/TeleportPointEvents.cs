using Vorlix.Locomotion;

/// <summary>Forwards a teleport point's focus, enter and exit callbacks to channels.</summary>
internal sealed class TeleportPointEvents : Component
{
    internal required VXTeleportPoint _TeleportPoint;
    internal readonly Delegates _Delegates = new();

    protected override void OnEnable()
    {
        _TeleportPoint.OnPointFocusChanged.AddCallback(RaiseFocusChanged);
        _TeleportPoint.OnPointEntered.AddCallback(RaiseEnter);
        _TeleportPoint.OnPointExited.AddCallback(RaiseExit);
    }

    protected override void OnDisable()
    {
        _TeleportPoint.OnPointFocusChanged.RemoveCallback(RaiseFocusChanged);
        _TeleportPoint.OnPointEntered.RemoveCallback(RaiseEnter);
        _TeleportPoint.OnPointExited.RemoveCallback(RaiseExit);
    }

    void RaiseFocusChanged(bool isFocused) => _Delegates.OnFocusChanged?.Invoke(isFocused);

    void RaiseEnter() => _Delegates.OnPointEnter?.Invoke();

    void RaiseExit() => _Delegates.OnPointExit?.Invoke();

    internal sealed class Delegates
    {
        public BoolEventData? OnFocusChanged;
        public BasicEventData? OnPointEnter, OnPointExit;
    }
}
