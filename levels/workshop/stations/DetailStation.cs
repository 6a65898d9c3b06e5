internal sealed class DetailStation : WorkshopStation
{
    public override void Build()
    {
    }
}
