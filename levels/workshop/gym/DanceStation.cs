internal sealed class DanceStation : WorkshopStation
{
    public override void Build()
    {
    }
}
