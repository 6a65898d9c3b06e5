// The cabin and its porch, where a frog sleeps under a lamp without a bulb.
internal sealed partial class Swamp
{
    void PlacePorch()
    {
    }
}
