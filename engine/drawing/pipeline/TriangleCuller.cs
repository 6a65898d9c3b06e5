using System.Runtime.Intrinsics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// CPU culling of triangles that would cover no pixel: back faces, off-screen ones and those that fall between pixel centres,
/// which together are most of them. Only for software rasterizers, where one thread shades all vertices while the others wait.
/// The rendered image is unchanged.
/// </summary>
internal sealed class TriangleCuller(GL gl)
{
    // Pixels. The driver snaps vertices to a sub-pixel grid, so a triangle that misses by less than this is kept.
    const float TOLERANCE = 1 / 64f;

    const int TRIANGLES_PER_FLUSH = 5000;

    readonly uint _indexBuffer = gl.GenBuffer();
    // In pixels, with pixel centres at whole numbers. NaN for vertices before the near plane: their triangles are always kept.
    ScratchBuffer<Vector2> _screenPositions;
    ScratchBuffer<int> _visibleIndices;
    int _unflushedTriangles;

    /// <summary>Viewport size in pixels.</summary>
    public Vector2 ViewportSize { get; set; }

    /// <summary>Only single instances with the lit shader can be culled, and only if no feature moves their vertices.</summary>
    public static bool Supports(in Batch batch, in RenderState state) => batch.InstanceCount == 1 && state.Shader.Name == Shader.LIT && !state.Source.MovesVertices;

    /// <summary>Binds an index buffer with the surviving triangles of the ranges, and replaces the ranges by ranges of that buffer.</summary>
    public void Cull(in Batch batch, GpuMesh mesh, ReadOnlySpan<Vector4> bones, in CameraView view, CullMode culling, List<SubMesh> ranges)
    {
        if (ranges.Count == 0)
            return;

        var (half, middle) = (ViewportSize / 2, (ViewportSize - Vector2.One) / 2);
        var toPixels = batch.LocalToWorld * view.ViewProjection * new Matrix4x4(half.X, 0, 0, 0, 0, half.Y, 0, 0, 0, 0, 1, 0, middle.X, middle.Y, 0, 1);
        Project(mesh.Vertices, batch.IsSkinned ? batch.Mesh!.Weights : [], bones, toPixels);

        var cullSign = culling == CullMode.None ? 0 : culling == CullMode.Back != batch.IsMirrored ? 1 : -1;
        _visibleIndices.Clear();
        foreach (var range in ranges)
            KeepVisible(mesh.Triangles.Slice(range.First, range.Count), cullSign);

        ranges.Clear();
        for (var first = 0; first < _visibleIndices.Count; first += 3 * TRIANGLES_PER_FLUSH)
            ranges.Add(new SubMesh(first, Math.Min(3 * TRIANGLES_PER_FLUSH, _visibleIndices.Count - first)));

        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indexBuffer);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, _visibleIndices.Items, BufferUsageARB.StreamDraw);
    }

    /// <summary>Counts drawn triangles and flushes regularly, because the rasterizer's threads start only at a flush.</summary>
    public void FlushIfDue(int triangles)
    {
        _unflushedTriangles += triangles;
        if (_unflushedTriangles < TRIANGLES_PER_FLUSH)
            return;

        _unflushedTriangles = 0;
        gl.Flush();
    }

    void Project(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<BoneWeights> weights, ReadOnlySpan<Vector4> bones, Matrix4x4 toPixels)
    {
        _screenPositions.Clear();
        var positions = _screenPositions.Append(vertices.Length);
        for (var i = 0; i < positions.Length; i++)
        {
            var clip = Vector4.Transform(weights.IsEmpty ? vertices[i].Position : Skin(vertices[i].Position, weights[i], bones), toPixels);
            positions[i] = clip.Z > -clip.W ? clip.AsVector2() / clip.W : Vector2.NaN;
        }
    }

    static Vector3 Skin(Vector3 position, BoneWeights weights, ReadOnlySpan<Vector4> bones)
    {
        var (from, skinned) = (new Vector4(position, 1), Vector3.Zero);
        for (var row = 0; row < 3; row++)
        {
            skinned[row] = Vector4.Dot(from, bones[weights.Bone0 * 3 + row] * weights.Weight0 + bones[weights.Bone1 * 3 + row] * weights.Weight1
                + bones[weights.Bone2 * 3 + row] * weights.Weight2 + bones[weights.Bone3 * 3 + row] * weights.Weight3);
        }

        return skinned / 255;
    }

    /// <param name="cullSign">1 culls counter-clockwise triangles, -1 clockwise ones, 0 neither.</param>
    void KeepVisible(ReadOnlySpan<int> triangles, int cullSign)
    {
        var positions = _screenPositions.Items;
        var (tolerance, lastPixel) = (new Vector2(TOLERANCE), ViewportSize - Vector2.One);
        for (var i = 0; i + 2 < triangles.Length; i += 3)
        {
            var (a, b, c) = (positions[triangles[i]], positions[triangles[i + 1]], positions[triangles[i + 2]]);
            var signedArea = Vector2.Cross(b - a, c - a);
            var (low, high) = (Vector2.MinNative(a, Vector2.MinNative(b, c)), Vector2.MaxNative(a, Vector2.MaxNative(b, c)));
            var isBackFace = signedArea * cullSign > Vector2.Sum(high - low) * TOLERANCE;
            var first = Vector2.MaxNative(Vector128.Ceiling((low - tolerance).AsVector128()).AsVector2(), Vector2.Zero);
            var missesPixels = Vector2.GreaterThanAny(first, Vector2.MinNative(high + tolerance, lastPixel));
            if (float.IsNaN(signedArea) || !(isBackFace || missesPixels))
                triangles.Slice(i, 3).CopyTo(_visibleIndices.Append(3));
        }
    }
}
