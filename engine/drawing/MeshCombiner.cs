namespace Engine;

/// <summary>One submesh of a renderer, with the matrix that takes it into a combined mesh.</summary>
public readonly record struct MeshPiece(Mesh Mesh, SubMesh Part, Material Material, Matrix4x4 Matrix);

/// <summary>Merges unskinned meshes into one.</summary>
public static class MeshCombiner
{
    /// <summary>The renderer's submeshes, in order.</summary>
    /// <param name="worldToCombined">From world space to the space of the combined mesh.</param>
    public static IEnumerable<MeshPiece> PiecesOf(MeshRenderer renderer, Matrix4x4 worldToCombined)
    {
        if (renderer.Mesh is not { } mesh)
            return [];

        return Enumerable
            .Range(0, mesh.PartCount)
            .Select(i => new MeshPiece(mesh, mesh.Part(i), renderer.MaterialFor(i), renderer.LocalToWorld * worldToCombined));
    }

    /// <summary>Makes a mesh with one submesh for each list of pieces.</summary>
    public static Mesh Combine(string name, IEnumerable<IEnumerable<MeshPiece>> subMeshes)
    {
        var (vertices, triangles, parts) = (new List<Vertex>(), new List<int>(), new List<SubMesh>());
        foreach (var pieces in subMeshes)
        {
            var first = triangles.Count;
            foreach (var piece in pieces)
                Append(piece, vertices, triangles);

            parts.Add(new SubMesh(first, triangles.Count - first));
        }

        var combined = Mesh.Of(name, [.. vertices], [.. triangles]);
        combined.SubMeshes = parts;
        return combined;
    }

    static void Append(in MeshPiece piece, List<Vertex> vertices, List<int> triangles)
    {
        Matrix4x4.Invert(piece.Matrix, out var inverse);
        var normalMatrix = Matrix4x4.Transpose(inverse);
        var first = triangles.Count;
        // Only the vertices that this submesh uses are copied.
        var newIndices = new int[piece.Mesh.Vertices.Length];
        Array.Fill(newIndices, -1);
        foreach (var index in piece.Mesh.Triangles.Slice(piece.Part.First, piece.Part.Count))
        {
            if (newIndices[index] < 0)
            {
                var vertex = piece.Mesh.Vertices[index];
                vertex.Position = Vector3.Transform(vertex.Position, piece.Matrix);
                vertex.Normal = Vector3.TransformNormal(vertex.Normal, normalMatrix).Normalized();
                newIndices[index] = vertices.Count;
                vertices.Add(vertex);
            }

            triangles.Add(newIndices[index]);
        }

        // Mirroring turns the faces inside out, so their winding is reversed.
        if (piece.Matrix.GetDeterminant() < 0)
            triangles.Reverse(first, piece.Part.Count);
    }
}
