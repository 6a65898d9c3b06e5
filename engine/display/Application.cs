using System.Reflection;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine;

/// <summary>Language ids. The numbers are stored in settings and saved games.</summary>
public enum SystemLanguage
{
    Unset = 0,
    English = 10,
    French = 14,
    German = 15,
    Japanese = 22,
    Korean = 23,
    Portuguese = 28,
    Russian = 30,
    Spanish = 34,
    ChineseSimplified = 40,
}

/// <summary>Application-level state, as on a stand-alone headset: focus, pause, language, data folder and quitting.</summary>
public sealed class Application : IDisposable
{
    const string NAME = "Havrel";

    readonly VXCallback<bool> _focusChanged = new();
    readonly VXCallback<bool> _pauseChanged = new();
    readonly VXCallback _quitting = new();
    bool _isFocused = true,
        _isPaused,
        _isQuitting,
        _isDevelopmentBuild;
    Func<bool> _hasOptions = static () => true,
        _hasUnsavedProgress = static () => false,
        _isLoading = static () => false;
    SystemLanguage _language = SystemLanguage.English;
    DateTime? _clockStart;
    string _machineName = Environment.MachineName;
    string? _dataFolder;
    bool _isDataTemporary;

    static Application Instance => Run.Get<Application>();

    public static bool IsMobilePlatform => true;

    /// <summary>The version, with the source revision if known. Recordings only replay on the version that made them.</summary>
    public static string Version =>
        typeof(Application).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;

    /// <summary>Enables developer tools.</summary>
    public static bool IsDevelopmentBuild
    {
        get => Instance._isDevelopmentBuild;
        set => Instance._isDevelopmentBuild = value;
    }

    public static bool IsFocused => Instance._isFocused;

    /// <summary>Raised when the game loses (false) or regains (true) focus.</summary>
    public static VXCallback<bool> FocusChanged => Instance._focusChanged;

    /// <summary>Raised when the headset is taken off (true) or put back on (false).</summary>
    public static VXCallback<bool> PauseChanged => Instance._pauseChanged;

    /// <summary>Raised after the last tick, when the player has quit or closed the window. The scene is still whole.</summary>
    public static VXCallback Quitting => Instance._quitting;

    /// <summary>Quitting was requested. The game exits after the current tick.</summary>
    public static bool IsQuitting => Instance._isQuitting;

    /// <summary>The language of the player's system.</summary>
    public static SystemLanguage Language
    {
        get => Instance._language;
        set => Instance._language = value;
    }

    /// <summary>The game's answer to the headset's menu: whether the menu button leads to its options now.</summary>
    public static Func<bool> HasOptions
    {
        get => Instance._hasOptions;
        set => Instance._hasOptions = value;
    }

    /// <summary>
    /// The game's answer to the headset's menu: whether something that the player has done would be lost by quitting now.
    /// </summary>
    public static Func<bool> HasUnsavedProgress
    {
        get => Instance._hasUnsavedProgress;
        set => Instance._hasUnsavedProgress = value;
    }

    /// <summary>
    /// The game's answer to the headset: whether it loads, so that there is nothing to play yet. It then goes on without the player's focus.
    /// </summary>
    public static Func<bool> IsLoading
    {
        get => Instance._isLoading;
        set => Instance._isLoading = value;
    }

    /// <summary>The name of the player's machine, or of the one on which a recording was made.</summary>
    public static string MachineName
    {
        get => Instance._machineName;
        set => Instance._machineName = value;
    }

    /// <summary>
    /// The local date and time. It is the system's until a run sets it; then it goes on with the ticks, as recordings need it.
    /// </summary>
    public static DateTime Now
    {
        get =>
            Run.HasCurrent && Instance._clockStart is { } start
                ? start + TimeSpan.FromSeconds(Run.Get<Time>().PreciseUnscaledNow)
                : DateTime.Now;
        set => Instance._clockStart = value - TimeSpan.FromSeconds(Run.Get<Time>().PreciseUnscaledNow);
    }

    /// <summary>The folder for persistent data. Defaults to a temporary folder that is deleted with the run.</summary>
    public static string DataFolder
    {
        get => Instance._dataFolder ??= Instance.CreateTemporaryFolder();
        set
        {
            // First, so that the game knows where it can't save: otherwise it would seem to, and the player would lose all unawares.
            (Instance._dataFolder, Instance._isDataTemporary) = (Path.GetFullPath(value), false);
            Directory.CreateDirectory(value);
        }
    }

    /// <summary>The game's folder in the user's local application data.</summary>
    public static string UserFolder =>
        Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            NAME
        );

    public static void Quit() => Instance._isQuitting = true;

    /// <summary>Call it after the last tick, when the player has quit or closed the window.</summary>
    public static void RaiseQuitting() => Instance._quitting.Run();

    /// <summary>Opens a file in the system's default program for its type.</summary>
    public static void Open(string file)
    {
        if (!SDL_OpenURL(new Uri(Path.GetFullPath(file)).AbsoluteUri))
            Log.Warning($"{file} can't be shown: {SDL_GetError()}");
    }

    /// <summary>The first of the player's preferred languages that the game supports, or English.</summary>
    public static SystemLanguage DetectLanguage()
    {
        // On Linux, SDL reads LANG alone before LANGUAGE. Here they count as they do for all other programs.
        string[] variables = ["LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"];
        var locales = variables.SelectMany(static name => (Environment.GetEnvironmentVariable(name) ?? "").Split(':'));
        return ChooseLanguage([.. locales, .. ListSystemLocales()]);
    }

    /// <param name="locales">Such as "fr" or "fr_CA.UTF-8", the preferred one first.</param>
    public static SystemLanguage ChooseLanguage(IEnumerable<string> locales) =>
        locales
            .Select(static locale =>
                locale.Split('_', '-', '.', '@')[0] switch
                {
                    "en" => SystemLanguage.English,
                    "fr" => SystemLanguage.French,
                    "de" => SystemLanguage.German,
                    "ja" => SystemLanguage.Japanese,
                    "ko" => SystemLanguage.Korean,
                    "es" => SystemLanguage.Spanish,
                    _ => SystemLanguage.Unset,
                }
            )
            .FirstOrDefault(static language => language != SystemLanguage.Unset, SystemLanguage.English);

    public void Dispose()
    {
        if (_isDataTemporary)
            Directory.Delete(_dataFolder!, recursive: true);
    }

    /// <summary>Raises the focus and pause events when the device state has changed.</summary>
    internal void UpdateFocusAndPause(in DeviceState device)
    {
        if (device.HasFocus != _isFocused)
        {
            _isFocused = device.HasFocus;
            _focusChanged.Run(_isFocused);
        }

        if (device.IsMounted == _isPaused)
        {
            _isPaused = !device.IsMounted;
            _pauseChanged.Run(_isPaused);
        }
    }

    static unsafe string[] ListSystemLocales()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        var names = new string[count];
        for (var i = 0; i < count; i++)
            names[i] = Marshal.PtrToStringUTF8((nint)locales[i]->language) ?? "";

        SDL_free(locales);
        return names;
    }

    string CreateTemporaryFolder()
    {
        _isDataTemporary = true;
        return Directory.CreateTempSubdirectory(NAME).FullName;
    }
}
