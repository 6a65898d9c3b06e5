using static Vorlix.VXInput;

/// <summary>What one hand does while it wears a certain skin. It lies on the object of that hand's renderer, which activates it.</summary>
internal abstract class HandSkinBehaviorBase : Component
{
    internal required HandSkinData _SkinData;
    internal required PlayerHandRenderer _HandRenderer;

    Routine? _routine;
    bool _active,
        _subscribedToGrabEvents;

    public HandSkinData SkinData => _SkinData;

    protected Controller Controller => _HandRenderer.Controller;

    protected HandSkinData.HandID HandID => Controller == Controller.LHandController ? HandSkinData.HandID.Left : HandSkinData.HandID.Right;

    public virtual void Activate()
    {
        _active = true;
        StopRoutine(_routine);
        _routine = IsActive ? StartRoutine(BehaviorRoutine()) : null;
    }

    public virtual void Deactivate()
    {
        StopRoutine(_routine);
        (_routine, _active) = (null, false);
    }

    /// <summary>The headset's menu hides the hand, which stops its routines.</summary>
    protected override void OnEnable()
    {
        if (_active)
            Activate();
    }

    /// <summary>Runs while the skin is worn.</summary>
    protected abstract IEnumerator BehaviorRoutine();

    /// <summary>This hand has closed. Called only after <see cref="SubscribeToGrabEvents"/>.</summary>
    protected virtual void GrabButtonDown() { }

    /// <summary>This hand has opened. Called only after <see cref="SubscribeToGrabEvents"/>.</summary>
    protected virtual void GrabButtonUp() { }

    protected void SubscribeToGrabEvents(bool subscribe)
    {
        if (subscribe == _subscribedToGrabEvents)
            return;

        _subscribedToGrabEvents = subscribe;
        if (subscribe)
        {
            PlayerHandSkinManager.OnGrabButtonDown.AddCallback(OnGrabButtonDown);
            PlayerHandSkinManager.OnGrabButtonUp.AddCallback(OnGrabButtonUp);
        }
        else
        {
            PlayerHandSkinManager.OnGrabButtonDown.RemoveCallback(OnGrabButtonDown);
            PlayerHandSkinManager.OnGrabButtonUp.RemoveCallback(OnGrabButtonUp);
        }
    }

    void OnGrabButtonDown(Controller controller)
    {
        if (controller == Controller)
            GrabButtonDown();
    }

    void OnGrabButtonUp(Controller controller)
    {
        if (controller == Controller)
            GrabButtonUp();
    }
}
