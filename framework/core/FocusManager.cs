using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>
/// Stops the game while a menu of the player's system has his eyes. The pause lies over whatever goes on: what the game sets
/// meanwhile counts when it is over.
/// </summary>
internal sealed class FocusManager : VXGameManagerBase
{
    bool _isPaused;

    static State RunState => Run.Get<State>();

    /// <summary>Told with true when the game stops, and with false before it goes on.</summary>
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
        VXCore.Events.OnSystemMenu += OnSystemMenu;
        if (NeedsLateUpdate())
            VXCore.OnLateUpdate += OnLateUpdate;
    }

    protected override void OnStart()
    {
        if (!IsApplicationFocused())
            PauseGame(true);
    }

    protected override void OnDisable()
    {
        VXCore.Events.OnSystemMenu -= OnSystemMenu;
        VXCore.OnLateUpdate -= OnLateUpdate;
        // Nobody else could end it.
        PauseGame(false);
    }

    void OnSystemMenu(bool on)
    {
        if (VXCore.GetActivePlatform() == VRPlatform.OrvaneMobile)
            PauseGame(!on);
    }

    /// <summary>The runtime on a PC tells nobody: one has to look.</summary>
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
