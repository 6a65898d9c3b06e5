internal static class ListExtensions
{
    /// <summary>Empties the list, and returns what was in it: for example the events since the last check.</summary>
    public static T[] Drain<T>(this List<T> list)
    {
        T[] content = [.. list];
        list.Clear();
        return content;
    }
}
