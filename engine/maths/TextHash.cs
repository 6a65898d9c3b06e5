namespace Engine;

public static class TextHash
{
    /// <summary>One number for a text, the same in every run and on every machine: saved puzzles are drawn from it.</summary>
    public static int Of(string text)
    {
        var hash = 2166136261u;
        foreach (var character in text)
            hash = (hash ^ character) * 16777619u;

        return (int)hash;
    }
}
