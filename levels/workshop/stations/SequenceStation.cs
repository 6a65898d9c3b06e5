internal sealed class SequenceStation : WorkshopStation
{
    public override void Build()
    {
    }
}
