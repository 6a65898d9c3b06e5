internal sealed class SinkStation : WorkshopStation
{
    public override void Build()
    {
    }
}
