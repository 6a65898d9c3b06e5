/*
 * Small helpers for arrays and lists. Filling an array and moving a list element work in place,
 * while adding to or removing from an array returns a new array that the caller must store.
 */
namespace Vorlix;

internal static class ArrayExtensions
{
    public static void SetValueForAll<T>(this T[] array, T value) => Array.Fill(array, value);

    public static bool Contains<T>(this T[] array, T value) => Array.IndexOf(array, value) >= 0;
}

internal static class ListExtensions
{
    /// <summary>Moves an element. The new index refers to the list after the element's removal.</summary>
    public static void Move<T>(this List<T> list, int oldIndex, int newIndex)
    {
        var moved = list[oldIndex];
        list.RemoveAt(oldIndex);
        // Moving index 0 to 2 in [a, b, c] gives [b, c, a].
        list.Insert(newIndex, moved);
    }
}

internal static class VXArrayExtensions
{
    public static T[] AddToArray<T>(this T[] array, T item) => [.. array, item];

    public static T[] RemoveFromArray<T>(this T[] array, int index) => [.. array[..index], .. array[(index + 1)..]];
}
