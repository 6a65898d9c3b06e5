using Vorlix.Locomotion;

/// <summary>Tells channels what happens at a teleport point.</summary>
internal sealed class TeleportPointEvents : Component
{
    internal required VXTeleportPoint _TeleportPoint;
    internal readonly Delegates _Delegates = new();

    protected override void OnEnable()
    {
        _TeleportPoint.OnPointFocusChanged.AddCallback(TellOfFocus);
        _TeleportPoint.OnPointEntered.AddCallback(TellOfEnter);
        _TeleportPoint.OnPointExited.AddCallback(TellOfExit);
    }

    protected override void OnDisable()
    {
        _TeleportPoint.OnPointFocusChanged.RemoveCallback(TellOfFocus);
        _TeleportPoint.OnPointEntered.RemoveCallback(TellOfEnter);
        _TeleportPoint.OnPointExited.RemoveCallback(TellOfExit);
    }

    void TellOfFocus(bool isFocused) => _Delegates.OnFocusChanged?.Invoke(isFocused);

    void TellOfEnter() => _Delegates.OnPointEnter?.Invoke();

    void TellOfExit() => _Delegates.OnPointExit?.Invoke();

    internal sealed class Delegates
    {
        public BoolEventData? OnFocusChanged;
        public BasicEventData? OnPointEnter, OnPointExit;
    }
}
