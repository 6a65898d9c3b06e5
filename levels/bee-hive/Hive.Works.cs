// The wall of comb, the bee who fills it from his lift, and the keeper who harvests it.
internal sealed partial class Hive
{
    void PlaceWorks()
    {
    }
}
