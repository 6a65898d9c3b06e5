/// <summary>
/// A creature's model alone, to show one that can't be taken: <c>CreatureModel.Place(Creatures.Sleet, seat, "sleep");</c>
/// It stands on its origin, faces +Z, and is drawn in one call.
/// </summary>
internal static class CreatureModel
{
    /// <summary>
    /// See-through, in the mint of attach points. Unlike their ghosts it keeps the face, and can be found in a hiding place.
    /// </summary>
    public static Material Ghost => Run.Get<Materials>().Ghost;

    /// <param name="clip">Loops: "idle", "hidden", "sleep", "flying", "petted" or "fidget_wave". Null leaves the creature still.</param>
    public static SceneObject Place(ZedAveveData data, Transform? parent, string? clip = "idle")
    {
        var model = PlaceWithCollider(data, parent);
        var collider = model.Part("col_body");
        collider.ActiveSelf = false;
        collider.Destroy();
        if (clip is not null)
            model.Add(new ClipPlayer(CreatureGraph.Clip(clip).Looped()) { AutoPlay = true });

        return model;
    }

    /// <summary>The model with its collider, "col_body". The renderer of "piece_face" draws all of it.</summary>
    public static SceneObject PlaceWithCollider(ZedAveveData data, Transform? parent)
    {
        var model = Model.Load($"creatures/{data.Shape.ToString().ToLowerInvariant()}").Place(parent);
        var pieces = model.GetAllInChildren<SkinnedRenderer>();
        // A missing model has left a placeholder, and an error in the log.
        if (pieces.Count == 0)
            return model;

        var merger = new SkinnedMeshMerger(pieces[0].Bones.Count);
        int[] sameBones = [.. Enumerable.Range(0, pieces[0].Bones.Count)];
        foreach (var piece in pieces.Where(piece => Shows(data, piece.Object.Name)))
            merger.Add(
                piece.Object.Name is "piece_skin" or "trait_flecks" or "trait_stripes" ? Dyed(piece.Mesh!, data) : piece.Mesh,
                sameBones,
                materialCount: 1
            );

        foreach (var piece in pieces.Skip(1))
        {
            piece.Object.ActiveSelf = false;
            piece.Object.Destroy();
        }

        pieces[0].Mesh = merger.Build(data.Name, useSubMeshes: false);
        pieces[0].Properties.Set(ShaderProps.RIM_SPREAD_SOFTNESS_OPACITY, new Vector3(0.55f, 0.5f, 0.25f));
        pieces[0].Properties.Set(ShaderProps.KEEPS_HUE, PlayerHandRenderer.KEEPS_HUE);
        return model;
    }

    /// <summary>Adds the solver that turns a model's body and head towards a target.</summary>
    public static LookAtSolver AddLookSolver(SceneObject model) =>
        model.Add(
            new LookAtSolver
            {
                Bones = [(model.Part("body").Transform, 0.25f), (model.Part("head").Transform, 0.85f)],
                IsAdditive = true,
                MaxYaw = 65,
                MaxPitch = 24,
            }
        );

    static bool Shows(ZedAveveData data, string piece) =>
        piece.StartsWith("piece_", StringComparison.Ordinal) || piece.Equals($"trait_{data.Trait}", StringComparison.OrdinalIgnoreCase);

    static Mesh Dyed(Mesh white, ZedAveveData data)
    {
        var mesh = white.Copy();
        foreach (ref var vertex in mesh.WriteVertices(white.Vertices.Length))
        {
            vertex.Color = Color.FromLinear(vertex.Color.ToLinear() * data.Color.ToLinear());
            vertex.Shading = data.Trait switch
            {
                CreatureTrait.Glow => vertex.Shading with { Emit = 0.45f },
                CreatureTrait.Polish => vertex.Shading with { Gloss = 1, Rim = 0.6f },
                _ => vertex.Shading,
            };
        }

        return mesh;
    }

    sealed class Materials
    {
        public Materials()
        {
            (Ghost.CullMode, Ghost.WritesDepth) = (CullMode.Back, true);
            Ghost.Properties.Set(ShaderProps.VISIBILITY, 0.6f);
            Ghost.Properties.Set(ShaderProps.COLOR, Color.Hex("#8FF5DC"));
            Ghost.Properties.Set(ShaderProps.HIGHLIGHT_COLOR, Palette.Snap.WithIntensity(2));
        }

        public Material Ghost { get; } = Material.Transparent.Copy("Creature ghost");
    }
}
