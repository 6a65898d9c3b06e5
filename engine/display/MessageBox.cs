using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>A small window of the system's own, for the time before the game has one and after it has lost it.</summary>
public static unsafe partial class MessageBox
{
    /// <summary>Shows a sentence, if there is a display, and waits until the player has read it.</summary>
    public static void Show(string title, string message)
    {
        try
        {
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, message, null);
        }
        catch (DllNotFoundException)
        {
            // SDL may be what the message is about.
            ShowWithoutSdl(title, message);
        }
    }

    static void ShowWithoutSdl(string title, string message)
    {
        if (OperatingSystem.IsWindows())
        {
            const uint ERROR_ICON = 0x10;
            ShowOnWindows(0, message, title, ERROR_ICON);
            return;
        }

        const string ALERT = "on run argv\n display alert (item 1 of argv) message (item 2 of argv)\n end run";
        // What desktops bring along: macOS the first, Linux one of the others.
        string[][] programs =
        [
            ["osascript", "-e", ALERT, title, message],
            ["zenity", "--error", "--no-markup", "--title", title, "--text", message],
            ["kdialog", "--title", title, "--error", message],
            ["xmessage", "-center", "-title", title, message],
        ];
        _ = Array.Exists(programs, static program => Run(program));
    }

    /// <summary>Runs a program to its end. Returns false if it isn't installed.</summary>
    static bool Run(string[] command)
    {
        try
        {
            // Its complaints about fonts and displays are nothing for the player.
            using var program = Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardError = true })!;
            program.WaitForExit();
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowOnWindows(nint owner, string text, string caption, uint kind);
}
