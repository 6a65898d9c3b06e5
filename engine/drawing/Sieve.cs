using System.Runtime.Intrinsics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Takes out the triangles that would colour no pixel: those that face away, lie beside the picture or slip through between the
/// middles of its pixels. That is most of them. A graphics card finds them in no time, but where the processor draws, one thread
/// lights all their corners first while the others wait. The picture stays the same.
/// </summary>
internal sealed class Sieve(GL gl)
{
    // Pixels. The driver rounds corners to a fine grid, so what misses by less than this is left for it to decide.
    const float DOUBT = 1 / 64f;

    // Triangles that are handed on at a time.
    const int HELPING = 5000;

    readonly uint _buffer = gl.GenBuffer();
    // In pixels, with their middles at whole numbers. Not a number for what is too near or behind the eye: no test takes that out.
    Store<Vector2> _corners;
    Store<int> _kept;
    int _waiting;

    /// <summary>Pixels of the picture.</summary>
    public Vector2 Size { get; set; }

    /// <summary>Other shaders may put corners wherever they like.</summary>
    public static bool Takes(in Batch batch, in Style style) => batch.Copies == 1 && style.Shader.Name == Shader.LIT;

    /// <summary>Has the bound mesh drawn from what is left of these runs, and puts that in their place.</summary>
    public void Sift(in Batch batch, CardMesh mesh, ReadOnlySpan<Vector4> bones, in View view, Culling culling, List<MeshPart> runs)
    {
        if (runs.Count == 0)
            return;

        var (half, middle) = (Size / 2, (Size - Vector2.One) / 2);
        var toPixels = batch.Place * view.ToScreen * new Matrix4x4(half.X, 0, 0, 0, 0, half.Y, 0, 0, 0, 0, 1, 0, middle.X, middle.Y, 0, 1);
        Project(mesh.Vertices, batch.IsBent ? batch.Mesh!.Weights : [], bones, toPixels);

        var away = culling == Culling.None ? 0 : culling == Culling.Back != batch.IsMirrored ? 1 : -1;
        _kept.Clear();
        foreach (var run in runs)
            Keep(mesh.Triangles.Slice(run.First, run.Count), away);

        runs.Clear();
        for (var first = 0; first < _kept.Count; first += 3 * HELPING)
            runs.Add(new MeshPart(first, Math.Min(3 * HELPING, _kept.Count - first)));

        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _buffer);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, _kept.All, BufferUsageARB.StreamDraw);
    }

    /// <summary>The threads that colour pixels begin only when they are told to: better soon than when all corners are done.</summary>
    public void NoteDrawn(int triangles)
    {
        _waiting += triangles;
        if (_waiting < HELPING)
            return;

        _waiting = 0;
        gl.Flush();
    }

    void Project(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<BoneWeights> weights, ReadOnlySpan<Vector4> bones, Matrix4x4 toPixels)
    {
        _corners.Clear();
        var corners = _corners.Take(vertices.Length);
        for (var i = 0; i < corners.Length; i++)
        {
            var place = Vector4.Transform(weights.IsEmpty ? vertices[i].Position : Bend(vertices[i].Position, weights[i], bones), toPixels);
            corners[i] = place.Z > -place.W ? place.AsVector2() / place.W : Vector2.NaN;
        }
    }

    static Vector3 Bend(Vector3 position, BoneWeights weights, ReadOnlySpan<Vector4> bones)
    {
        var (from, bent) = (new Vector4(position, 1), Vector3.Zero);
        for (var row = 0; row < 3; row++)
        {
            bent[row] = Vector4.Dot(from, bones[weights.Bone0 * 3 + row] * weights.Weight0 + bones[weights.Bone1 * 3 + row] * weights.Weight1
                + bones[weights.Bone2 * 3 + row] * weights.Weight2 + bones[weights.Bone3 * 3 + row] * weights.Weight3);
        }

        return bent / 255;
    }

    /// <param name="away">1 if triangles that run against the clock face away, -1 if the others do, 0 if both sides show.</param>
    void Keep(ReadOnlySpan<int> triangles, int away)
    {
        var corners = _corners.All;
        var (doubt, lastPixel) = (new Vector2(DOUBT), Size - Vector2.One);
        for (var i = 0; i + 2 < triangles.Length; i += 3)
        {
            var (a, b, c) = (corners[triangles[i]], corners[triangles[i + 1]], corners[triangles[i + 2]]);
            var turn = Vector2.Cross(b - a, c - a);
            var (low, high) = (Vector2.MinNative(a, Vector2.MinNative(b, c)), Vector2.MaxNative(a, Vector2.MaxNative(b, c)));
            var facesAway = turn * away > Vector2.Sum(high - low) * DOUBT;
            var first = Vector2.MaxNative(Vector128.Ceiling((low - doubt).AsVector128()).AsVector2(), Vector2.Zero);
            var missesPixels = Vector2.GreaterThanAny(first, Vector2.MinNative(high + doubt, lastPixel));
            if (float.IsNaN(turn) || !(facesAway || missesPixels))
                triangles.Slice(i, 3).CopyTo(_kept.Take(3));
        }
    }
}
