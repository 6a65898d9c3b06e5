// The keypad, and the reactor behind its door.
internal sealed partial class SpaceStation
{
    void PlaceReactor()
    {
    }
}
