using System.Reflection;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine;

/// <summary>The numbers that settings and saved games keep for languages.</summary>
public enum SystemLanguage { Unset = 0, English = 10, French = 14, German = 15, Japanese = 22, Korean = 23, Spanish = 34 }

/// <summary>The game as its system sees it: an application on a stand-alone headset.</summary>
public sealed class Application : IDisposable
{
    const string NAME = "Havrel";

    Action<bool>? _focusChanged, _pauseChanged;
    bool _isFocused = true, _isPaused, _isQuitting, _isDevelopmentBuild;
    SystemLanguage _language = SystemLanguage.English;
    string? _dataFolder;
    bool _isDataTemporary;

    static Application Instance => Run.Get<Application>();

    public static bool IsMobilePlatform => true;

    /// <summary>The version, with the revision of the sources where that is known. What another one recorded can't be played.</summary>
    public static string Version => typeof(Application).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;

    /// <summary>Tools for those who make the game may show themselves.</summary>
    public static bool IsDevelopmentBuild
    {
        get => Instance._isDevelopmentBuild;
        set => Instance._isDevelopmentBuild = value;
    }

    public static bool IsFocused => Instance._isFocused;

    /// <summary>The player has turned to something else (false), or is back.</summary>
    public static event Action<bool> FocusChanged
    {
        add => Instance._focusChanged += value;
        remove => Instance._focusChanged -= value;
    }

    /// <summary>The headset was taken off (true), or put on again.</summary>
    public static event Action<bool> PauseChanged
    {
        add => Instance._pauseChanged += value;
        remove => Instance._pauseChanged -= value;
    }

    /// <summary>Somebody wants the game to end. It does so after the present tick.</summary>
    public static bool IsQuitting => Instance._isQuitting;

    /// <summary>The language of the player's system.</summary>
    public static SystemLanguage Language
    {
        get => Instance._language;
        set => Instance._language = value;
    }

    /// <summary>Where the game keeps what must outlive it. Unless told otherwise that is a fresh folder which goes with the run.</summary>
    public static string DataFolder
    {
        get => Instance._dataFolder ??= Instance.CreateTemporaryFolder();
        set => (Instance._dataFolder, Instance._isDataTemporary) = (Directory.CreateDirectory(value).FullName, false);
    }

    /// <summary>The folder for this game among the player's own files.</summary>
    public static string UserFolder =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), NAME);

    public static void Quit() => Instance._isQuitting = true;

    /// <summary>Has the system show a file in the program for its kind.</summary>
    public static void Open(string file)
    {
        if (!SDL_OpenURL(new Uri(Path.GetFullPath(file)).AbsoluteUri))
            Log.Warning($"{file} can't be shown: {SDL_GetError()}");
    }

    /// <summary>What the system says that the player reads, as far as the game speaks it.</summary>
    public static unsafe SystemLanguage DetectLanguage()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        var language = count == 0 ? null : Marshal.PtrToStringUTF8((nint)locales[0]->language);
        SDL_free(locales);
        return language switch
        {
            "fr" => SystemLanguage.French,
            "de" => SystemLanguage.German,
            "ja" => SystemLanguage.Japanese,
            "ko" => SystemLanguage.Korean,
            "es" => SystemLanguage.Spanish,
            _ => SystemLanguage.English,
        };
    }

    public void Dispose()
    {
        if (_isDataTemporary)
            Directory.Delete(_dataFolder!, recursive: true);
    }

    /// <summary>Tells the game what has become of the player's attention.</summary>
    internal void UpdateFocusAndPause(in DeviceState device)
    {
        if (device.HasFocus != _isFocused)
        {
            _isFocused = device.HasFocus;
            _focusChanged.Raise(_isFocused);
        }

        if (device.IsMounted == _isPaused)
        {
            _isPaused = !device.IsMounted;
            _pauseChanged.Raise(_isPaused);
        }
    }

    string CreateTemporaryFolder()
    {
        _isDataTemporary = true;
        return Directory.CreateTempSubdirectory(NAME).FullName;
    }
}
