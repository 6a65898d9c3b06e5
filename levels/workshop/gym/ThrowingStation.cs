/// <summary>
/// What is beyond an arm's length. Targets to throw at: 2.2 m and 3.8 m away, under the ceiling, and on the floor 6.5 m behind the
/// player. A ticket on the floor, and an apple 2 m away for the distance grab.
/// </summary>
internal sealed class ThrowingStation : GaugeStation
{
    public override bool HasBench => false;

    public override float StandingDistance => 3;

    public override float ViewPitch => 20;

    protected override void Furnish()
    {
        Set.Transform.Position = TeleportPoint.Transform.Position;
        TeleportPoint._retrievalPoints = [new(Spot("return_place"))];

        PlaceSupply("beanbag", mass: 0.2f);
        PlaceSupply("dart", mass: 0.1f);

        PlaceTarget("near_target", PlaceLargeGauge("Near", scale: 2));
        PlaceTarget("far_target", PlaceLargeGauge("Far", scale: 3));
        PlaceTarget("high_balloon", PlaceLargeGauge("High", scale: 2));
        PlaceTarget("floor_target", PlaceLargeGauge("Long", scale: 5));

        ChannelRelay
            .On(PlaceItem("ticket", "ticket", mass: 0.05f).InteractiveObject.OnSelectByInteractor)
            .Call(PlaceLargeGauge("Floor", scale: 1.5f).Pass);
        ChannelRelay
            .On(PlaceItem("far_apple", "apple", mass: 0.2f).InteractiveObject.OnSelectByInteractor)
            .Call(PlaceLargeGauge("Fetch", scale: 2).Pass);
    }

    /// <summary>
    /// There is always another on the table. One that was thrown vanishes, since a recall would take it to the nearest station.
    /// </summary>
    void PlaceSupply(string node, float mass)
    {
        var seat = LooseItems.PlaceSeat(Spot($"{node}_place"), AttachPointKind($"Gym_{node}"));
        Place($"{node} supply", Set.Transform, new ItemSpawner { _AttachPoint = seat, _itemTemplate = new Template(node, () =>
                {
                    var item = LooseItems.Place(ModelName, node, locator: null, mass);
                    item.InteractiveObject._useItemRetrieval = false;
                    item.Fits(new AttachSettings { _AttachPoint = seat.Data, _noReactionRoutine = true });
                    return item.Object.Add(new DespawnOnRelease { _InteractiveObject = item.InteractiveObject, _delay = 5 }).Object;
                }) });
    }

    void PlaceTarget(string node, Gauge gauge) =>
        Set.Part(node)
            .Add(
                new ImpactSensor(item =>
                {
                    if (!item.InteractiveObject.HasInteractor())
                        gauge.Pass();
                })
            );

    Gauge PlaceLargeGauge(string label, float scale)
    {
        var gauge = PlaceGauge(label);
        gauge.Transform.LocalScale = new Vector3(scale);
        return gauge;
    }
}
