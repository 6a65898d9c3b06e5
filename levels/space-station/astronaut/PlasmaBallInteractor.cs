/// <summary>Makes a hand detectable by plasma balls, and tells which one it has reached.</summary>
internal sealed class PlasmaBallInteractor : ProximityInteractor
{
    PlasmaBall? _nearbyPlasmaBall;

    /// <summary>With the ball, or null for any other proximity object.</summary>
    public VXEvent<PlasmaBall?> OnPlasmaBallInteractionStart { get; } = new();
    public VXEvent<PlasmaBall?> OnPlasmaBallInteractionEnd { get; } = new();

    public PlasmaBall? NearbyPlasmaBall => _nearbyPlasmaBall.Live();

    protected override void SendInteractionStartEvents(ProximityInteractiveObject interactiveObject)
    {
        base.SendInteractionStartEvents(interactiveObject);
        OnPlasmaBallInteractionStart.Raise(interactiveObject as PlasmaBall);
    }

    protected override void SendInteractionEndEvents(ProximityInteractiveObject interactiveObject)
    {
        base.SendInteractionEndEvents(interactiveObject);
        OnPlasmaBallInteractionEnd.Raise(interactiveObject as PlasmaBall);
    }

    protected override void SetNearbyInteractiveObject(ProximityInteractiveObject? interactiveObject)
    {
        base.SetNearbyInteractiveObject(interactiveObject);
        _nearbyPlasmaBall = interactiveObject as PlasmaBall;
    }
}
