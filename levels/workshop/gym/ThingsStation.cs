internal sealed class ThingsStation : WorkshopStation
{
    public override void Build()
    {
    }
}
