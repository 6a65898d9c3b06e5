/// <summary>Plays the ride's sounds, keeps the options room shut meanwhile, and loads the first level at its end.</summary>
internal sealed class IntroController : Component
{
    [SoundName]
    const string DRIVING = "Ambiance_Intro_DrivingLoop",
        CRASH = "Ambiance_Intro_CarCrash";

    [SoundName]
    const string IDLE = "Ambiance_Intro_CityLoop_Muffled",
        EXIT = "Ambiance_Intro_EnterBuilding";

    /// <summary>The level that follows the ride.</summary>
    internal required LevelData _vararUDIntroLevelData;

    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    /// <summary>
    /// The idle loop is null until the crash, so an exit raised before then fades nothing.
    /// </summary>
    Voice? _drivingLoop,
        _carIdleLoop;

    protected override void OnEnable()
    {
        Hear(_Listeners.StartCarCrash, StartCrash);
        Hear(_Listeners.ExitCar, StartExit);
    }

    protected override void OnStart()
    {
        OptionsManager.SetOptionSceneAllowed(false);
        // DRIVING is left out because it plays at once.
        Sound.Preload(CRASH, IDLE, EXIT);
        _drivingLoop = Sound.Play(DRIVING);
    }

    void StartCrash() => StartRoutine(Crash());

    void StartExit() => StartRoutine(Exit());

    IEnumerator Crash()
    {
        var crash = Sound.Play(CRASH);
        _drivingLoop?.FadeOut(1.5f);
        // It starts under the crash sound, so the street is already audible when that ends.
        _carIdleLoop = Sound.Play(IDLE);
        yield return crash;
        // Raised once the crash sound has played out. The airbag pops on it, and the ride's
        // sequence waits for it before the arrival lines and the lighting of the exit button, so
        // without it the ride would stall.
        _Delegates.CarCrashComplete?.Invoke();
    }

    IEnumerator Exit()
    {
        _carIdleLoop?.FadeOut(0.5f);
        // Holds back the level load until the exit sound has ended.
        yield return Sound.Play(EXIT);
        LevelManager.instance?.LoadLevel(_vararUDIntroLevelData);
        OptionsManager.SetOptionSceneAllowed(true);
    }

    internal sealed class Listeners
    {
        public BasicEventData? StartCarCrash,
            ExitCar;
    }

    internal sealed class Delegates
    {
        public BasicEventData? CarCrashComplete;
    }
}
