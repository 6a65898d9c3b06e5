// The tractor beam, with the satellite and the moon that it moves.
internal sealed partial class SpaceStation
{
    void PlaceTractorBeam()
    {
    }
}
