internal sealed class TalkStation : WorkshopStation
{
    public override void Build()
    {
    }
}
