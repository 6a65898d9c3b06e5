/// <summary>The half sun of the office's doors, as large as a hill: what the player sees before there are any rooms.</summary>
internal static class HalfSun
{
    /// <summary>Metres above the floor, before the player and a little farther away than the things that stand behind it.</summary>
    public const float TOP = 1.12f;

    const float RADIUS = 3;
    const float STRIPE = 0.18f;

    public static void Place()
    {
        var stripe = 0;
        foreach (var color in (ReadOnlySpan<string>)["#F6EAD2", "#D98E7E", "#FFE0B0", "#F0B65A"])
        {
            var disc = new SceneObject("Stripe");
            disc.Add(new MeshRenderer { Mesh = Disc(RADIUS - stripe * STRIPE, Color.Hex(color)) });
            // Each lies a little before the one around it.
            disc.Transform.Position = new Vector3(0, TOP - RADIUS, 2 - stripe * 0.02f);
            stripe++;
        }
    }

    static Mesh Disc(float radius, Color color)
    {
        const int CORNERS = 180;
        var vertices = new Vertex[CORNERS];
        var triangles = new List<int>();
        for (var i = 0; i < CORNERS; i++)
        {
            var (x, y) = MathF.SinCos(i * MathF.Tau / CORNERS);
            vertices[i] = new Vertex(new Vector3(x, y, 0) * radius, -Vector3.UnitZ, color) { Look = Look.FLAT };
            if (i > 1)
                triangles.AddRange([0, i - 1, i]);
        }

        return Mesh.Of("Disc", vertices, [.. triangles]);
    }
}
