internal sealed class CurvesStation : WorkshopStation
{
    public override void Build()
    {
    }
}
