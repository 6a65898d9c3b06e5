// The airlock, its lock and its forcefield.
internal sealed partial class SpaceStation
{
    void PlaceAirlock()
    {
    }
}
