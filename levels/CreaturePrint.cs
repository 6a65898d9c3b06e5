/// <summary>A creature in a photo: flat, and in its own colours whatever the light.</summary>
internal static class CreaturePrint
{
    const float FLATNESS = 0.12f;

    /// <param name="floor">Where the creature stands in the picture. Readers look along its +Z.</param>
    public static void Place(ZedAveveData creature, Transform floor, float scale)
    {
        var figure = CreatureModel.Place(creature, floor, clip: null);
        (figure.Transform.LocalRotation, figure.Transform.LocalScale) = (Rotations.Euler(0, 180, 0), new Vector3(1, 1, FLATNESS) * scale);
        if (figure.GetInChildren<SkinnedRenderer>() is not { Mesh: { } lit } renderer)
            return;

        var print = lit.Copy();
        foreach (ref var vertex in print.WriteVertices(lit.Vertices.Length))
            vertex.Shading = vertex.Shading with { IsFlat = true };

        renderer.Mesh = print;
    }
}
