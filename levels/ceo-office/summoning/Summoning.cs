/// <summary>Makes items part of a summoning. Call these once the item's model is complete: they collect its renderers.</summary>
internal static class Summoning
{
    // Metres between the holes that eat an ingredient, and the colour of their edges.
    const float HOLE_SPACING = 0.05f;
    static readonly Color _edge = Color.Hex("#FFE9A0").WithIntensity(1.3f);

    // Metres. What is wider shrinks, or it would reach into the other socket.
    const float MAX_WIDTH = 0.22f;

    /// <summary>Makes the item an ingredient that fits both sockets of the table, where it stands or lies as it was modelled.</summary>
    public static SummoningIngredient MakeIngredient(this Item item, SummoningIngredient.Type tag)
    {
        item.Fits(new AttachSettings { _AttachPoint = OfficeItems.Ingredient, _TransformData = FindSeat(item.Object) });
        return item.Object.Add(new SummoningIngredient { _tag = tag, _SummoningRenderers = FindRenderers(item.Object) });
    }

    /// <summary>Makes the item one that can be summoned, onto the table's result socket.</summary>
    /// <param name="seat">Its pose there. Each kind of result has a seat of its own, since an earlier one may still lie there.</param>
    public static SummoningResult MakeSummonable(this Item item, TransformSettings seat)
    {
        // Without a reaction: it appears on its seat, and doesn't fly there.
        var attachable = item.Fits(
            new AttachSettings
            {
                _AttachPoint = OfficeItems.Result,
                _noReactionRoutine = true,
                _TransformData = seat,
            }
        );
        return item.Object.Add(new SummoningResult { _AttachableItem = attachable, _SummoningRenderers = FindRenderers(item.Object) });
    }

    /// <summary>The pose in which the item rests on the middle of a socket.</summary>
    static TransformSettings FindSeat(SceneObject item)
    {
        var toItem = item.Transform.ToLocal;
        var bounds = Bounds.EMPTY;
        foreach (var renderer in item.GetAllInChildren<MeshRenderer>())
            bounds = bounds.Including(renderer.Mesh!.Bounds.Transformed(renderer.Transform.ToWorld * toItem));

        var scale = Math.Min(1, MAX_WIDTH / Math.Max(bounds.Size.X, bounds.Size.Z));
        return new() { Position = -scale * bounds.Centre with { Y = bounds.Min.Y }, Scale = new Vector3(scale) };
    }

    static SummoningRenderer[] FindRenderers(SceneObject item) =>
        [
            .. item.GetAllInChildren<MeshRenderer>()
                .GroupBy(
                    static renderer => renderer.Material,
                    static (material, renderers) =>
                        new SummoningRenderer { _summoningMaterial = Dissolving(material), _renderers = [.. renderers] }
                ),
        ];

    static Material Dissolving(Material material)
    {
        var dissolving = material.With(Surface.DISSOLVE);
        dissolving.Properties.Set(ShaderProperty.Id("_HoleSpacing"), HOLE_SPACING);
        dissolving.Properties.Set(ShaderProperty.Id("_EdgeColor"), _edge);
        return dissolving;
    }
}
