/// <summary>
/// Pauses the game while the system menu has focus. The pause is an override:
/// changes that the game makes meanwhile take effect when it ends.
/// </summary>
internal sealed class FocusManager : VXGameManagerBase
{
    bool _isPaused;

    static State RunState => Run.Get<State>();

    /// <summary>Raised with true after the game pauses, and with false before it resumes.</summary>
    public static VXCallback<bool> OnSystemPause => RunState.SystemPause;

    static bool IsOnPC => VXCore.GetActivePlatform() == VRPlatform.OrvanePC;

    public static bool IsApplicationFocused() => IsOnPC ? RunState._HasHmdInputFocus : Application.IsFocused;

    public void PauseGame(bool paused)
    {
        if (paused == _isPaused)
            return;

        _isPaused = paused;
        if (paused)
        {
            Time.Pause(this);
            Sound.IsPaused = true;
            OnSystemPause.Run(true);
            VXInteractorManager.AddLock(this);
        }
        else
        {
            OnSystemPause.Run(false);
            VXInteractorManager.RemoveLock(this);
            Time.Resume(this);
            Sound.IsPaused = false;
        }
    }

    protected override void OnEnable()
    {
        Hear(VXCore.Events.OnSystemMenu, OnSystemMenu);
        if (NeedsLateUpdate())
            VXCore.OnLateUpdate.Subscribe(OnLateUpdate);
    }

    protected override void OnStart()
    {
        if (!IsApplicationFocused())
            PauseGame(true);
    }

    protected override void OnDisable()
    {
        VXCore.OnLateUpdate.Unsubscribe(OnLateUpdate);
        // With this manager disabled, nothing else could end the pause.
        PauseGame(false);
    }

    void OnSystemMenu(bool on)
    {
        if (VXCore.GetActivePlatform() == VRPlatform.OrvaneMobile)
            PauseGame(!on);
    }

    /// <summary>The PC runtime raises no focus event, so focus has to be polled.</summary>
    static bool NeedsLateUpdate() => IsOnPC;

    void OnLateUpdate() => CheckOrvaneFocus();

    bool CheckOrvaneFocus()
    {
        var hasFocus = HmdManager.hasInputFocus && HmdManager.hasVrFocus;
        if (hasFocus == RunState._HasHmdInputFocus)
            return hasFocus;

        RunState._HasHmdInputFocus = hasFocus;
        PauseGame(!hasFocus);
        VXCameraRig.instance.GetCenterEyeCamera()?.Enabled = HmdManager.hasVrFocus;
        return hasFocus;
    }

    sealed class State
    {
        public VXCallback<bool> SystemPause { get; } = new();
        public bool _HasHmdInputFocus = true;
    }
}
