internal sealed class LightStation : WorkshopStation
{
    public override void Build()
    {
    }
}
