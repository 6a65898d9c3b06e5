/// <summary>
/// Closes the bay for all loose items, which go back to the floor behind it.
/// What the tractor beam moves passes. Build it when all else is placed.
/// </summary>
internal sealed class BayForcefield(SpaceStation station) : RoomPart(station)
{
    public override void Build()
    {
        const float WIDTH = 2.5f; // metres
        const float HEIGHT = 2.6f; // metres

        var bay = Mark("Forcefield", new Vector3(5.4f, 1.62f, 12.05f)).Object;
        bay.Layer = Layers.Find(GameLayers.NO_GRAB);
        bay.Add(new BoxCollider { Size = new Vector3(WIDTH, HEIGHT, 0.02f), Surface = "Glass_Light" });
        bay.Add(
            new Forcefield
            {
                _BoundedObjects =
                [
                    .. Scenes
                        .FindAll<Item>(includeInactive: true)
                        .Where(static item => item.Object.Get<Body>() is not null)
                        .Select(ForcefieldBoundedObject.AddTo),
                ],
                _ReturnRegion = new(
                    Mark("Before the bay", new Vector3(5.2f, 0.5f, 11.3f)),
                    Bounds.FromCentre(Vector3.Zero, new Vector3(0.7f, 0.8f, 0.6f))
                ),
            }
        );
        var shimmer = Place(
            "Shimmer",
            bay.Transform,
            new MeshRenderer
            {
                Mesh = Mesh.Quad(),
                Material = Material.Transparent.With(Surface.BEAM),
                Color = Color.Hex("#5FE0FF").WithAlpha(0.03f),
            }
        );
        shimmer.Transform.LocalScale = new Vector3(WIDTH, HEIGHT, 1);
    }
}
