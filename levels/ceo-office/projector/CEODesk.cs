/// <summary>The CEO's desk, which raises the projector on a platform and sinks it again.</summary>
internal sealed class CEODesk : Component
{
    /// <summary>Shows the projector: the hatch and the platform together.</summary>
    internal required TriggeredObjectBase _TriggeredController;

    internal required MoverTriggeredObject _ProjectorPlatform;
    internal required VXInstanceIDData _ProjectorID;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    bool _isProjectorVisible;

    protected override void OnCreate() => VXInstanceIDManager.GetObject(_ProjectorID)!.Transform.SetParent(_ProjectorPlatform.Transform);

    protected override void OnEnable()
    {
        Hear(_ProjectorPlatform.OnMovementUpdated, OnPlatformMoved);
        Hear(_Listeners.OnProjectorButtonPushed, ToggleProjector);
        Hear(_Listeners.OnPlayerAtDeskUpdated, OnPlayerAtDeskUpdated);
        Hear(_Listeners.OnHideProjector, HideProjector);
    }

    void OnPlatformMoved(float amount) => _Delegates.OnProjectorPlatformMove?.Invoke(amount);

    void ToggleProjector() => SetProjectorVisible(!_isProjectorVisible);

    void HideProjector() => SetProjectorVisible(false);

    void OnPlayerAtDeskUpdated(bool isAtDesk)
    {
        if (!isAtDesk)
            HideProjector();
    }

    void SetProjectorVisible(bool visible)
    {
        if (_isProjectorVisible == visible)
            return;

        _isProjectorVisible = visible;
        if (visible)
            _TriggeredController.PlayForward();
        else
            _TriggeredController.PlayReverse();
    }

    internal sealed class Delegates
    {
        /// <summary>How far the platform has risen, from 0 to 1.</summary>
        public FloatEventData? OnProjectorPlatformMove;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnProjectorButtonPushed,
            OnHideProjector;

        /// <summary>Leaving the desk sinks the projector.</summary>
        public BoolEventData? OnPlayerAtDeskUpdated;
    }
}
