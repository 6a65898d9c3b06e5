// The planter, the plant that has left its jar, and the window that it has covered with goo.
internal sealed partial class SpaceStation
{
    void PlaceBotany()
    {
    }
}
