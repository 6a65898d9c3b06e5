using System.Runtime.InteropServices;

namespace Vorlix;

internal static partial class VXInput
{
    /// <summary>
    /// Virtual buttons, which each device maps to its raw buttons. Values are matched exactly, although some look like combinations of
    /// flags. They are stored in scenes and button mapping files.
    /// </summary>
    [Flags]
    public enum Button
    {
        None = 0,
        PrimaryTrigger = 1,
        SecondaryTrigger = 2,
        Start = 16,
        Options = 32,
        Action1 = 256,
        Action2 = 512,
        Action3 = 1024,
        Action4 = 2048,
        Action5 = 258,
        Action6 = 514,
        Action7 = 1026,
        Action8 = 2050,
        DpadUp = 4096,
        DpadDown = 8192,
        DpadLeft = 16384,
        DpadRight = 32768,
        Touchpad = 65536,
        Joystick = 131072,
        LeftStick = 262144,
        RightStick = 524288,
        LeftTrigger = 1048576,
        RightTrigger = 2097152,
        LeftBumper = 4194304,
        RightBumper = 8388608,
        Any = -1,
    }

    [ProcessWide("constant enum values, cached because the runtime rebuilds them after every garbage collection")]
    static readonly Button[] _allButtons = Enum.GetValues<Button>();

    /// <summary>The raw buttons mapped to a virtual button, or null if there are none.</summary>
    public static T[]? GetRawButtons<T>(Button virtualButton, ButtonLookupTable<T> lookupTable)
    {
        if (lookupTable.TryGetValue(virtualButton, out var rawButtons))
            return rawButtons;

        if (!IsValidButton(virtualButton))
            Log.Error("Button " + virtualButton + " isn't defined in the lookup table! This is a core Vorlix error, please report it.");

        return null;
    }

    public static ButtonLookupTable<T> NewLookupTableFromDefs<T>(List<ButtonDef<T>> defs)
    {
        var table = new ButtonLookupTable<T>();
        foreach (var def in defs)
        {
            SetupVirtualMap(table, def.rawButton, Button.Any);
            foreach (var virtualButton in def.virtualButtons)
            {
                if (virtualButton != Button.Any)
                    SetupVirtualMap(table, def.rawButton, virtualButton);
            }
        }

        return table;
    }

    /// <summary>Maps a raw button to one more virtual button. Undefined values are skipped, since they may come from a file.</summary>
    public static void SetupVirtualMap<T>(ButtonLookupTable<T> table, T rawButton, Button virtualButton)
    {
        if (IsValidButton(virtualButton))
            BindVirtualMapToButton(ref CollectionsMarshal.GetValueRefOrAddDefault(table, virtualButton, out _), rawButton);
    }

    /// <summary>Appends to a copy of the group, so existing references to the array are unaffected.</summary>
    public static void BindVirtualMapToButton<T>(ref T[]? virtualButtonGroup, T rawButton) =>
        virtualButtonGroup = [.. virtualButtonGroup ?? [], rawButton];

    /// <summary>Overrides the buttons' mappings from a settings file, matched by index. Buttons past its end keep their defaults.</summary>
    public static List<ButtonDef<T>> LoadButtonDefs<T>(List<ButtonDef<T>> buttons, string fileName)
    {
        var items = VXSettings.Read<VXDataManager.Wrapper<SerializedButtonDef>>(fileName).Items ?? [];
        for (var i = 0; i < Math.Min(buttons.Count, items.Length); i++)
            buttons[i].virtualButtons = items[i].virtualButtons ?? [];

        return buttons;
    }

    /// <summary>One raw button of a controller: its name, its capabilities and the virtual buttons it maps to.</summary>
    public sealed class ButtonDef<T>(T rawButton, string name, params Button[] virtualButtons)
    {
        public readonly T rawButton = rawButton;
        public readonly string name = name;
        public Button[] virtualButtons = virtualButtons;
        public bool supportsTouch;
        public bool supportsAxis1D;
        public bool supportsAxis2D;
        public bool supportsButton = true;
    }

    /// <summary>One button's entry in a mapping file.</summary>
    public sealed class SerializedButtonDef
    {
        public Button[]? virtualButtons;
    }

    /// <summary>Maps each of a controller's virtual buttons to its raw buttons.</summary>
    public sealed class ButtonLookupTable<T> : Dictionary<Button, T[]>;

    static bool IsValidButton(Button button) => button != Button.None && _allButtons.Contains(button);
}
