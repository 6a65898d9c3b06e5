// Three hens, one of which lays a battery.
internal sealed partial class Swamp
{
    void PlaceCoop()
    {
    }
}
