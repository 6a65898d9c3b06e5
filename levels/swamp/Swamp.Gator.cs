// The gator, his shoe, and his living room on the bottom of the pond.
internal sealed partial class Swamp
{
    void PlaceGator()
    {
    }
}
