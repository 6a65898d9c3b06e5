using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Triangles that lie close together, as a run of a mesh's indices.</summary>
internal readonly record struct Patch(MeshPart Part, Bounds Bounds);

/// <summary>
/// A big mesh cut into patches, so that what the player has behind him costs nothing. Neighbours are drawn one after the other
/// and their corners lie in the order of their use: then each corner is worked out about once.
/// </summary>
internal sealed class Patches
{
    /// <summary>Below this a mesh is drawn as a whole.</summary>
    public const int WORTHWHILE = 6000;

    /// <summary>In one patch.</summary>
    public const int TRIANGLES = 128;

    readonly List<Patch> _all = [];

    public Patches(Mesh mesh)
    {
        Triangles = new int[mesh.Triangles.Length];
        if (mesh.Parts.Count == 0)
            Cut(mesh, new MeshPart(0, Triangles.Length));

        foreach (var part in mesh.Parts)
            Cut(mesh, part);

        Vertices = TakeInOrder(mesh.Vertices);
    }

    public Vertex[] Vertices { get; }
    public int[] Triangles { get; }
    public ReadOnlySpan<Patch> All => CollectionsMarshal.AsSpan(_all);

    void Cut(Mesh mesh, MeshPart part)
    {
        var triangles = mesh.Triangles.Slice(part.First, part.Count);
        var order = Grow(triangles, SortByPlace(mesh, triangles));
        for (var first = 0; first < order.Count; first += TRIANGLES)
        {
            var count = Math.Min(TRIANGLES, order.Count - first);
            var bounds = Bounds.EMPTY;
            for (var i = first; i < first + count; i++)
            {
                for (var corner = 0; corner < 3; corner++)
                {
                    var vertex = triangles[order[i] * 3 + corner];
                    Triangles[part.First + i * 3 + corner] = vertex;
                    bounds = bounds.With(mesh.Vertices[vertex].Position);
                }
            }

            _all.Add(new Patch(new MeshPart(part.First + first * 3, count * 3), bounds));
        }
    }

    /// <summary>Along a curve that fills the room, so that neighbours mostly follow each other.</summary>
    static int[] SortByPlace(Mesh mesh, ReadOnlySpan<int> triangles)
    {
        var places = new uint[triangles.Length / 3];
        var order = new int[places.Length];
        var scale = new Vector3(1023) / Vector3.Max(mesh.Bounds.Size, new Vector3(1e-6f));
        for (var i = 0; i < places.Length; i++)
        {
            var (a, b, c) = (triangles[i * 3], triangles[i * 3 + 1], triangles[i * 3 + 2]);
            var middle = (mesh.Vertices[a].Position + mesh.Vertices[b].Position + mesh.Vertices[c].Position) / 3;
            places[i] = Winding((middle - mesh.Bounds.Min) * scale);
            order[i] = i;
        }

        Array.Sort(places, order);
        return order;
    }

    /// <summary>Each patch grows from its first triangle over those that share a corner with it; where nothing is left to grow, the next in order joins.</summary>
    static List<int> Grow(ReadOnlySpan<int> triangles, int[] order)
    {
        var users = new int[triangles.Length];
        var firstUser = CountUsers(triangles, users);
        var taken = new List<int>(order.Length);
        var isTaken = new bool[order.Length];
        var next = 0;
        for (var grown = 0; taken.Count < order.Length;)
        {
            if (grown == taken.Count || taken.Count % TRIANGLES == 0)
            {
                while (isTaken[order[next]])
                    next++;

                grown = taken.Count;
                Take(order[next]);
            }

            for (var corner = 0; corner < 3; corner++)
            {
                var vertex = triangles[taken[grown] * 3 + corner];
                for (var i = firstUser[vertex]; i < firstUser[vertex + 1] && taken.Count % TRIANGLES != 0; i++)
                {
                    if (!isTaken[users[i]])
                        Take(users[i]);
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

    /// <summary>Lists the triangles around each vertex, and returns where in the list those of a vertex begin.</summary>
    static int[] CountUsers(ReadOnlySpan<int> triangles, int[] users)
    {
        var most = 0;
        foreach (var vertex in triangles)
            most = Math.Max(most, vertex);

        var first = new int[most + 2];
        foreach (var vertex in triangles)
            first[vertex + 1]++;

        for (var i = 1; i < first.Length; i++)
            first[i] += first[i - 1];

        var filled = new int[most + 1];
        for (var i = 0; i < triangles.Length; i++)
            users[first[triangles[i]] + filled[triangles[i]]++] = i / 3;

        return first;
    }

    /// <summary>Moves the vertices to where they are first needed.</summary>
    Vertex[] TakeInOrder(ReadOnlySpan<Vertex> vertices)
    {
        var taken = new Vertex[vertices.Length];
        var places = new int[vertices.Length];
        var count = 0;
        foreach (ref var corner in Triangles.AsSpan())
        {
            if (places[corner] == 0)
            {
                taken[count] = vertices[corner];
                places[corner] = ++count;
            }

            corner = places[corner] - 1;
        }

        return taken;
    }

    /// <summary>Where a curve that fills the room comes by: the bits of the three numbers in turn.</summary>
    static uint Winding(Vector3 place) => Spread((uint)place.X) | (Spread((uint)place.Y) << 1) | (Spread((uint)place.Z) << 2);

    static uint Spread(uint bits)
    {
        bits = (bits | (bits << 16)) & 0x030000FF;
        bits = (bits | (bits << 8)) & 0x0300F00F;
        bits = (bits | (bits << 4)) & 0x030C30C3;
        return (bits | (bits << 2)) & 0x09249249;
    }
}
