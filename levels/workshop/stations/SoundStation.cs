internal sealed class SoundStation : WorkshopStation
{
    public override void Build()
    {
    }
}
