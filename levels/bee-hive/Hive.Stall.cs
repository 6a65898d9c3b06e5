// The merchant's stall, and the game beside it.
internal sealed partial class Hive
{
    void PlaceStall()
    {
    }
}
