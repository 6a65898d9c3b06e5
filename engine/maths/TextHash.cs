namespace Engine;

public static class TextHash
{
    /// <summary>FNV-1a hash of a string, stable across runs and machines: saved puzzles are seeded from it.</summary>
    public static int Of(string text)
    {
        var hash = 2166136261u;
        foreach (var character in text)
            hash = (hash ^ character) * 16777619u;

        return (int)hash;
    }
}
