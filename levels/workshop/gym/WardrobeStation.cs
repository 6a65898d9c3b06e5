internal sealed class WardrobeStation : WorkshopStation
{
    public override void Build()
    {
    }
}
