internal sealed class DialogueStation : WorkshopStation
{
    public override void Build()
    {
    }
}
