// The pond, whose water follows the moon, the fisherman and his boat, and what grows and floats around.
internal sealed partial class Swamp
{
    void PlacePond()
    {
    }
}
