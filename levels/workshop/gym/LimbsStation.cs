internal sealed class LimbsStation : WorkshopStation
{
    public override void Build()
    {
    }
}
