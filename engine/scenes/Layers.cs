namespace Engine;

/// <summary>The 32 layers of scene objects: their names, and which of them touch each other.</summary>
public sealed class Layers
{
    public const int COUNT = 32;
    public const int DEFAULT = 0;

    /// <summary>The mask of every layer.</summary>
    public const uint ALL = uint.MaxValue;

    readonly string[] _names = new string[COUNT];
    readonly uint[] _touches = new uint[COUNT];

    public Layers()
    {
        Array.Fill(_names, "");
        Array.Fill(_touches, uint.MaxValue);
        _names[DEFAULT] = "Default";
    }

    static Layers All => Run.Get<Layers>();

    /// <summary>Gives the next free layer this name, or finds the one that has it.</summary>
    public static int Define(string name)
    {
        var known = Find(name);
        if (known >= 0)
            return known;

        var free = Array.IndexOf(All._names, "");
        if (free < 0)
            throw new InvalidOperationException($"All {COUNT} layers have names, none is left for \"{name}\"");

        All._names[free] = name;
        return free;
    }

    /// <summary>The layer's number, or -1.</summary>
    public static int Find(string name) => Array.IndexOf(All._names, name);

    public static string NameOf(int layer) => All._names[layer];

    /// <summary>The mask of these layers; names that nobody defined count for nothing.</summary>
    public static uint Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0u;
        foreach (var name in names)
        {
            var layer = Find(name);
            if (layer >= 0)
                mask |= 1u << layer;
        }

        return mask;
    }

    public static void SetTouch(int a, int b, bool touches)
    {
        Set(a, b, touches);
        Set(b, a, touches);
    }

    public static bool Touch(int a, int b) => (All._touches[a] & (1u << b)) != 0;

    static void Set(int a, int b, bool touches)
    {
        if (touches)
            All._touches[a] |= 1u << b;
        else
            All._touches[a] &= ~(1u << b);
    }
}
