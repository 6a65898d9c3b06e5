namespace Engine;

/// <summary>Triangles with a normal at every corner.</summary>
public sealed class Mesh(Vector3[] positions, Vector3[] normals, int[] triangles)
{
    public Vector3[] Positions { get; } = positions;
    public Vector3[] Normals { get; } = normals;
    public int[] Triangles { get; } = triangles;

    public static Mesh Box(Vector3 size)
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var triangles = new List<int>();
        foreach (var normal in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
        {
            var side = new Vector3(normal.Y, normal.Z, normal.X);
            var other = Vector3.Cross(normal, side);
            var first = positions.Count;
            foreach (var (a, b) in (ReadOnlySpan<(int, int)>)[(-1, -1), (1, -1), (1, 1), (-1, 1)])
            {
                positions.Add((normal + side * a + other * b) * size / 2);
                normals.Add(normal);
            }

            triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }

        return new Mesh([.. positions], [.. normals], [.. triangles]);
    }
}
