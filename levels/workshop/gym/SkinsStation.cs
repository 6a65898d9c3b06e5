internal sealed class SkinsStation : WorkshopStation
{
    public override void Build()
    {
    }
}
