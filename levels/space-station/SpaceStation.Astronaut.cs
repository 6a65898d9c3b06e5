// The astronaut, what he does outside the windows, and the plasma balls that he touches.
internal sealed partial class SpaceStation
{
    void PlaceAstronaut()
    {
    }
}
