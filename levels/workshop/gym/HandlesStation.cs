internal sealed class HandlesStation : WorkshopStation
{
    public override void Build()
    {
    }
}
