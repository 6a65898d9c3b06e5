internal sealed class ThrowingStation : WorkshopStation
{
    public override void Build()
    {
    }
}
