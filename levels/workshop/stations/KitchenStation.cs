internal sealed class KitchenStation : WorkshopStation
{
    public override void Build()
    {
    }
}
