// The night: a blue room, and a warm lamp over what there is to do.
internal sealed partial class Bathroom
{
    /// <summary>Shines over the player's shoulder on whichever deck is down.</summary>
    readonly Light _nightLamp = new()
    {
        Color = Color.Hex("#FFE0B4"),
        Intensity = 3.6f,
        Range = 7,
        Angle = 52,
        InnerAngle = 16,
    };

    // Almost white, for hands and porcelain to keep their colours: the blue is in the tiles.
    LightingConfig NightLighting =>
        new LightingConfig { _MainLights = [new(_nightLamp)] }
            .WithAmbient("#D4DEFF", "#A9B8F2", "#8C9CE0", 0.46f)
            .WithKey("#D6E2FF", 0.3f, bounce: 0.1f)
            .WithLinearFog("#2C3F8C", 4, 30);

    void PlaceNightLamp()
    {
        if (!Shifts.IsOvertime)
            return;

        var (from, to) = (new Vector3(-0.5f, 1.5f, 0.4f), new Vector3(0.1f, -1.6f, 3));
        Place("Night lamp", Locator("end_wall"), _nightLamp).Transform.SetLocalPose(from, Rotations.Look(to - from, Vector3.UnitY));
    }

    /// <summary>
    /// Paints all tiles blue, and whatever is red. By day each deck has a colour of its own, and no single light suits all four: a blue
    /// one turns the warm tiles grey, and a warm one turns the pink tiles red.
    /// </summary>
    void PaintForNight()
    {
        if (!Shifts.IsOvertime)
            return;

        foreach (var name in (string[])["room", "end_wall", "shower_curtain", "plant"])
        {
            var renderer = Locator(name).Object.Get<MeshRenderer>()!;
            // A copy, since the day shift has the same model.
            var mesh = renderer.Mesh!.Copy();
            foreach (ref var vertex in mesh.WriteVertices(mesh.Vertices.Length))
                vertex.Color = NightColor(vertex);

            renderer.Mesh = mesh;
        }
    }

    static Color NightColor(in Vertex vertex)
    {
        var shading = vertex.Shading;
        if (shading.IsFlat || shading.Emit > 0 || shading.Metal > 0.5f)
            return vertex.Color;

        var colour = vertex.Color.ToLinear();
        // The model gives only tiles so faint a rim light. The streaks of gloss on them stay white.
        var isTile = shading is { Rim: > 0 and < 0.15f, Gloss: < 0.8f };
        // Between wood, which stays as it is, and coral. Pink stays too: the pipes are told apart by it.
        var redness = (colour.X - Math.Max(colour.Y, 1.9f * colour.Z)) / Math.Max(colour.X, 0.01f);
        var share = isTile ? 1 : Math.Clamp(8 * (redness - 0.45f), 0, 1);
        var brightness = 0.3f * colour.X + 0.6f * colour.Y + 0.1f * colour.Z;
        var blue = new Vector4(brightness * new Vector3(0.16f, 0.38f, 1.1f), colour.W);
        return Color.FromLinear(Vector4.Lerp(colour, blue, share));
    }
}
