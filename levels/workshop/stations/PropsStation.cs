internal sealed class PropsStation : WorkshopStation
{
    public override void Build()
    {
    }
}
