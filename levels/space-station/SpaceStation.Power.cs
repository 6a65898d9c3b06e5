// The power grid with its indicators, and the charger for batteries.
internal sealed partial class SpaceStation
{
    void PlacePower()
    {
    }
}
