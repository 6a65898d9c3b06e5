// The queen, her shoe and her medal, and the two knights before her.
internal sealed partial class Hive
{
    void PlaceCourt()
    {
    }
}
