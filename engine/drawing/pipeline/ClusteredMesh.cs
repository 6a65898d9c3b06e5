using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Neighbouring triangles of a mesh: their index range and bounds.</summary>
internal readonly record struct MeshCluster(SubMesh Part, Bounds Bounds);

/// <summary>
/// A large mesh split into clusters that are culled one by one. Triangles are ordered by adjacency and vertices by first use,
/// so that the vertex cache transforms each vertex about once.
/// </summary>
internal sealed class ClusteredMesh
{
    /// <summary>Meshes with fewer triangles aren't clustered.</summary>
    public const int MIN_MESH_TRIANGLES = 6000;

    public const int CLUSTER_TRIANGLES = 128;

    readonly List<MeshCluster> _clusters = [];

    public ClusteredMesh(Mesh mesh)
    {
        Triangles = new int[mesh.Triangles.Length];
        for (var i = 0; i < mesh.PartCount; i++)
            BuildClusters(mesh, mesh.Part(i));

        Vertices = ReorderVertices(mesh.Vertices);
    }

    public Vertex[] Vertices { get; }
    public int[] Triangles { get; }
    public ReadOnlySpan<MeshCluster> Clusters => CollectionsMarshal.AsSpan(_clusters);

    void BuildClusters(Mesh mesh, SubMesh part)
    {
        var triangles = mesh.Triangles.Slice(part.First, part.Count);
        var order = GrowClusters(triangles, SortByMortonCode(mesh, triangles));
        for (var first = 0; first < order.Count; first += CLUSTER_TRIANGLES)
        {
            var count = Math.Min(CLUSTER_TRIANGLES, order.Count - first);
            var bounds = Bounds.EMPTY;
            for (var i = first; i < first + count; i++)
            {
                for (var corner = 0; corner < 3; corner++)
                {
                    var vertex = triangles[order[i] * 3 + corner];
                    Triangles[part.First + i * 3 + corner] = vertex;
                    bounds = bounds.Including(mesh.Vertices[vertex].Position);
                }
            }

            _clusters.Add(new MeshCluster(new SubMesh(part.First + first * 3, count * 3), bounds));
        }
    }

    /// <summary>Triangle indices in Morton order of their centroids, so that neighbours mostly follow each other.</summary>
    static int[] SortByMortonCode(Mesh mesh, ReadOnlySpan<int> triangles)
    {
        var codes = new uint[triangles.Length / 3];
        var order = new int[codes.Length];
        var scale = new Vector3(1023) / Vector3.Max(mesh.Bounds.Size, new Vector3(1e-6f));
        for (var i = 0; i < codes.Length; i++)
        {
            var (a, b, c) = (triangles[i * 3], triangles[i * 3 + 1], triangles[i * 3 + 2]);
            var centroid = (mesh.Vertices[a].Position + mesh.Vertices[b].Position + mesh.Vertices[c].Position) / 3;
            codes[i] = MortonCode((centroid - mesh.Bounds.Min) * scale);
            order[i] = i;
        }

        Array.Sort(codes, order);
        return order;
    }

    /// <summary>
    /// Grows each cluster from a seed over triangles that share a vertex. When none is left, the next in order is the new seed.
    /// </summary>
    static List<int> GrowClusters(ReadOnlySpan<int> triangles, int[] order)
    {
        var adjacent = new int[triangles.Length];
        var firstAdjacent = BuildAdjacency(triangles, adjacent);
        var taken = new List<int>(order.Length);
        var isTaken = new bool[order.Length];
        var next = 0;
        for (var grown = 0; taken.Count < order.Length; )
        {
            if (grown == taken.Count || taken.Count % CLUSTER_TRIANGLES == 0)
            {
                while (isTaken[order[next]])
                    next++;

                grown = taken.Count;
                Take(order[next]);
            }

            for (var corner = 0; corner < 3; corner++)
            {
                var vertex = triangles[taken[grown] * 3 + corner];
                for (var i = firstAdjacent[vertex]; i < firstAdjacent[vertex + 1] && taken.Count % CLUSTER_TRIANGLES != 0; i++)
                {
                    if (!isTaken[adjacent[i]])
                        Take(adjacent[i]);
                }
            }

            grown++;
        }

        return taken;

        void Take(int triangle)
        {
            isTaken[triangle] = true;
            taken.Add(triangle);
        }
    }

    /// <summary>Fills the list of triangles around each vertex, and returns each vertex's offset into it.</summary>
    static int[] BuildAdjacency(ReadOnlySpan<int> triangles, int[] adjacent)
    {
        var maxVertex = 0;
        foreach (var vertex in triangles)
            maxVertex = Math.Max(maxVertex, vertex);

        var first = new int[maxVertex + 2];
        foreach (var vertex in triangles)
            first[vertex + 1]++;

        for (var i = 1; i < first.Length; i++)
            first[i] += first[i - 1];

        var filled = new int[maxVertex + 1];
        for (var i = 0; i < triangles.Length; i++)
            adjacent[first[triangles[i]] + filled[triangles[i]]++] = i / 3;

        return first;
    }

    /// <summary>Orders the vertices by first use and remaps <see cref="Triangles"/>.</summary>
    Vertex[] ReorderVertices(ReadOnlySpan<Vertex> vertices)
    {
        var reordered = new Vertex[vertices.Length];
        var remap = new int[vertices.Length];
        var count = 0;
        foreach (ref var index in Triangles.AsSpan())
        {
            if (remap[index] == 0)
            {
                reordered[count] = vertices[index];
                remap[index] = ++count;
            }

            index = remap[index] - 1;
        }

        return reordered;
    }

    /// <summary>Morton code of a position with coordinates from 0 to 1023.</summary>
    static uint MortonCode(Vector3 position) =>
        SpreadBits((uint)position.X) | (SpreadBits((uint)position.Y) << 1) | (SpreadBits((uint)position.Z) << 2);

    static uint SpreadBits(uint bits)
    {
        bits = (bits | (bits << 16)) & 0x030000FF;
        bits = (bits | (bits << 8)) & 0x0300F00F;
        bits = (bits | (bits << 4)) & 0x030C30C3;
        return (bits | (bits << 2)) & 0x09249249;
    }
}
