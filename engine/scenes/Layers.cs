namespace Engine;

/// <summary>The 32 object layers: their names and the collision matrix.</summary>
public sealed class Layers
{
    public const int COUNT = 32;
    public const int DEFAULT = 0;

    /// <summary>The mask of every layer.</summary>
    public const uint ALL = uint.MaxValue;

    readonly string[] _names = new string[COUNT];
    readonly uint[] _collisionMasks = new uint[COUNT];

    public Layers()
    {
        Array.Fill(_names, "");
        Array.Fill(_collisionMasks, ALL);
        _names[DEFAULT] = "Default";
    }

    static Layers Instance => Run.Get<Layers>();

    /// <summary>Returns the layer with this name, assigning the next free one if there is none.</summary>
    public static int Define(string name)
    {
        var existing = Find(name);
        if (existing >= 0)
            return existing;

        var free = Array.IndexOf(Instance._names, "");
        if (free < 0)
            throw new InvalidOperationException($"All {COUNT} layers have names, none is left for \"{name}\"");

        Instance._names[free] = name;
        return free;
    }

    /// <summary>The layer's index, or -1.</summary>
    public static int Find(string name) => Array.IndexOf(Instance._names, name);

    /// <summary>The mask of the named layers; undefined names are ignored.</summary>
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

    public static void SetCollision(int a, int b, bool collides)
    {
        Set(a, b, collides);
        Set(b, a, collides);
    }

    public static bool CanCollide(int a, int b) => (Instance._collisionMasks[a] & (1u << b)) != 0;

    static void Set(int a, int b, bool collides)
    {
        if (collides)
            Instance._collisionMasks[a] |= 1u << b;
        else
            Instance._collisionMasks[a] &= ~(1u << b);
    }
}
