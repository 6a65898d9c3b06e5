internal sealed class PocketStation : WorkshopStation
{
    public override void Build()
    {
    }
}
