/// <summary>
/// A station that tries the hands against the floors' thresholds, with a <see cref="Gauge"/> for each. Its model is called after it,
/// and says where things stand: <c>crank_place</c>, <c>crank_gauge</c>.
/// </summary>
internal abstract class GaugeStation : WorkshopStation
{
    public override float StandingDistance => 0.8f;

    /// <summary>The part of the model that stays where it is.</summary>
    protected SceneObject Set { get; private set; } = null!;

    protected string ModelName => $"workshop/{Title.ToLowerInvariant()}";

    public sealed override void Build()
    {
        Set = Model.Load(ModelName).Place(Title.ToLowerInvariant(), Bench);
        Furnish();
    }

    protected abstract void Furnish();

    protected Transform Spot(string name) => Set.Part(name).Transform;

    protected Gauge PlaceGauge(string label) => Gauge.Place(Spot($"{label.ToLowerInvariant()}_gauge"), label);

    /// <summary>Places one of the model's loose items at the spot <c>&lt;place&gt;_place</c>.</summary>
    protected Item PlaceItem(string node, string place, float mass) => LooseItems.Place(ModelName, node, Spot($"{place}_place"), mass);

    protected static SphereCollider PlaceTrigger(Transform parent, float radius)
    {
        var trigger = Place("Trigger", parent);
        trigger.Layer = Layers.Find(GameLayers.NO_GRAB);
        return trigger.Add(new SphereCollider { Radius = radius, IsTrigger = true });
    }
}
