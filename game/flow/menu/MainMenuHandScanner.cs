/// <summary>The scanner with which the menu greets the player. Any hand will do.</summary>
internal sealed class MainMenuHandScanner : Component
{
    const float DOOR_OPEN_TIME = 1; // seconds

    /// <summary>Met while a hand is on the glass.</summary>
    internal required ConditionChecker _HandChecker;

    internal required Renderer _ScannerSurface;
    internal float _scanDuration = 1; // seconds
    internal Colors _colors = new(active: Palette.Player.WithAlpha(0.12f), success: Palette.Snap.WithAlpha(0.6f));
    internal readonly Delegates _Delegates = new();

    /// <summary>
    /// Stays null until OnCreate builds it. OnEnable and OnDisable use it unchecked, so creation
    /// has to come before either.
    /// </summary>
    HandScan _scan = null!;

    protected override void OnCreate()
    {
        // The duration is passed by value, so changing _scanDuration later doesn't reach this
        // scan. The cancel handler reads _colors anew each time it runs.
        _scan = new HandScan(this, _HandChecker, _ScannerSurface, _scanDuration)
        {
            Completed = Complete,
            Canceled = () => _scan.SetColor(_colors.active),
        };
        _scan.SetProgress(0);
    }

    protected override void OnEnable() => _scan.Listen(true);

    protected override void OnDisable() => _scan.Listen(false);

    void Complete()
    {
        _scan.PlaySound("HandScanner_Complete");
        _scan.SetColor(_colors.success);
        // Raised once the success colour is set but before the door sounds are requested; with no
        // channel assigned, the scan still completes.
        _Delegates.OnHandScanned?.Invoke();
        VXAudioManager.PlaySound3DAtTransform("HandScanner_Retract", Transform);
        VXAudioManager.PlaySound3DAtTransform(MenuAudioAnimEvents.DOOR_OPEN, Transform);
        // Requested together with the opening sound, so the delay alone separates them: opening at
        // 0 s, closing at 1 s.
        VXAudioManager.PlaySound3DAtTransform(MenuAudioAnimEvents.DOOR_CLOSE, Transform, delay: DOOR_OPEN_TIME);
    }

    /// <summary>The glass's emission.</summary>
    internal readonly record struct Colors(Color active, Color success);

    internal sealed class Delegates
    {
        public BasicEventData? OnHandScanned;
    }
}
