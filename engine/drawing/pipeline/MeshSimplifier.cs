using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Makes and keeps coarser versions of a mesh, by vertex clustering.</summary>
internal sealed class MeshSimplifier(Mesh mesh)
{
    // The cell size doubles from one version to the next.
    const float FINEST_CELL = 0.005f;
    const int VERSION_COUNT = 5;

    // Below this a mesh costs less than its draw call.
    const int MIN_TRIANGLES = 200;

    // A version that keeps more than this share of the triangles isn't worth its memory.
    const float MAX_KEPT = 0.9f;

    readonly Mesh?[] _versions = new Mesh?[VERSION_COUNT];

    /// <summary>The coarsest version whose cells are no larger than this, in the mesh's units; the mesh itself if there is none.</summary>
    public Mesh Within(float cellSize)
    {
        if (cellSize < FINEST_CELL || mesh.Triangles.Length < 3 * MIN_TRIANGLES)
            return mesh;

        var version = (int)Math.Min(MathF.Log2(cellSize / FINEST_CELL), VERSION_COUNT - 1);
        return _versions[version] ??= Simplify(FINEST_CELL * (1 << version));
    }

    /// <summary>
    /// Moves each vertex to the mean of its cluster and drops the triangles that collapse. Vertex indices stay, so bone weights still fit.
    /// </summary>
    Mesh Simplify(float cellSize)
    {
        var result = mesh.Copy();
        var vertices = result.WriteVertices(mesh.Vertices.Length);
        var (clusterOf, sums) = (new int[vertices.Length], new List<Vector4>());
        // Colours are clustered apart, or trim would sink into the surface that it lies on.
        var clusters = new Dictionary<(Vector3 Cell, Color Color, int Bone), int>();
        for (var i = 0; i < vertices.Length; i++)
        {
            var key = (
                Vector3.Round(vertices[i].Position / cellSize),
                vertices[i].Color,
                mesh.Weights.Length > 0 ? mesh.Weights[i].Bone0 : 0
            );
            if (clusters.TryAdd(key, sums.Count))
                sums.Add(Vector4.Zero);

            clusterOf[i] = clusters[key];
            CollectionsMarshal.AsSpan(sums)[clusterOf[i]] += new Vector4(vertices[i].Position, 1);
        }

        for (var i = 0; i < vertices.Length; i++)
            vertices[i].Position = sums[clusterOf[i]].AsVector3() / sums[clusterOf[i]].W;

        var (kept, parts) = (new List<int>(), new List<SubMesh>());
        for (var i = 0; i < mesh.PartCount; i++)
        {
            var (part, first) = (mesh.Part(i), kept.Count);
            for (var corner = part.First; corner < part.First + part.Count; corner += 3)
            {
                var corners = mesh.Triangles.Slice(corner, 3);
                var (a, b, c) = (clusterOf[corners[0]], clusterOf[corners[1]], clusterOf[corners[2]]);
                if (a != b && b != c && c != a)
                    kept.AddRange(corners);
            }

            parts.Add(new SubMesh(first, kept.Count - first));
        }

        if (kept.Count > MAX_KEPT * mesh.Triangles.Length)
            return mesh;

        kept.CopyTo(result.WriteTriangles(kept.Count));
        result.SubMeshes = parts;
        return result;
    }
}
