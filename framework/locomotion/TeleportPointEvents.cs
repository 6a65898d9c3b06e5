/// <summary>Forwards a teleport point's focus, enter and exit callbacks to channels.</summary>
internal sealed class TeleportPointEvents : Component
{
    internal required VXTeleportPoint _TeleportPoint;
    internal readonly Delegates _Delegates = new();

    protected override void OnEnable()
    {
        Hear(_TeleportPoint.OnPointFocusChanged, RaiseFocusChanged);
        Hear(_TeleportPoint.OnPointEntered, RaiseEnter);
        Hear(_TeleportPoint.OnPointExited, RaiseExit);
    }

    /// <summary>
    /// Reads the delegate at each call, so handlers added after enabling are reached too; with
    /// none, the event is dropped.
    /// </summary>
    void RaiseFocusChanged(bool isFocused) => _Delegates.OnFocusChanged?.Invoke(isFocused);

    void RaiseEnter() => _Delegates.OnPointEnter?.Invoke();

    void RaiseExit() => _Delegates.OnPointExit?.Invoke();

    internal sealed class Delegates
    {
        /// <summary>
        /// These are plain delegate fields: subscribe with += because = would replace the handlers
        /// already there.
        /// </summary>
        public BoolEventData? OnFocusChanged;
        public BasicEventData? OnPointEnter,
            OnPointExit;
    }
}
