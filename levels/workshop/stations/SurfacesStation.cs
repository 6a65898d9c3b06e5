internal sealed class SurfacesStation : WorkshopStation
{
    public override void Build()
    {
    }
}
