internal sealed class RobotStation : WorkshopStation
{
    public override void Build()
    {
    }
}
