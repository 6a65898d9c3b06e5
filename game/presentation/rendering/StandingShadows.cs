/// <summary>
/// Gives a <see cref="BlobShadow"/> to each fixed thing that stands on something: a bell, a lever's housing, a lamp on a desk.
/// </summary>
internal sealed class StandingShadows : Component
{
    // Metres. What is larger has its shadow baked into the room, and what is flatter needs none.
    const float MAX_WIDTH = 1,
        MIN_HEIGHT = 0.03f;

    protected override void OnStart()
    {
        foreach (var renderer in Object.GetAllInChildren<MeshRenderer>())
        {
            if (
                renderer.Material.IsOpaque
                && renderer.Bounds.Size is { X: < MAX_WIDTH, Z: < MAX_WIDTH, Y: > MIN_HEIGHT }
                && renderer.Object.GetInParents<BlobShadow>() is null
            )
                renderer.Object.Add(new BlobShadow { IsFixed = true });
        }
    }
}
