// The sunlight's way over three mirrors to the solar panel, and the small beam that teaches it.
internal sealed partial class SpaceStation
{
    void PlaceBeams()
    {
    }
}
