using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Per-vertex shading parameters of a surface, apart from its colour.</summary>
/// <param name="Gloss">0 matt to 1 polished.</param>
/// <param name="Metal">0 or 1; a metal tints reflections with its colour.</param>
/// <param name="Emit">Emission strength, 0 to 4.</param>
/// <param name="Rim">Rim light strength, 0 to 2.</param>
/// <param name="IsFlat">Unlit and unfogged: shows the colour as it is.</param>
/// <param name="IsGlass">More opaque at grazing angles than head-on.</param>
public readonly record struct Shading(
    float Gloss = 0,
    float Metal = 0,
    float Emit = 0,
    float Rim = 0,
    bool IsFlat = false,
    bool IsGlass = false
)
{
    public const float MAX_EMIT = 4;
    public const float MAX_RIM = 2;

    public static readonly Shading FLAT = new(IsFlat: true);
}

/// <summary>A mesh vertex in its packed GPU layout. The properties pack and unpack the attributes.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    // Byte offsets of the attributes.
    internal const int POSITION = 0,
        NORMAL = 12,
        COLOR = 16,
        BAKED_LIGHT = 20,
        SHADING = 24,
        UV = 28;

    public Vector3 Position;
    uint _normal;
    uint _color;
    uint _bakedLight;
    uint _shading;
    public Vector2 Uv;

    /// <summary>A white, matt vertex without baked light.</summary>
    public Vertex(Vector3 position, Vector3 normal)
    {
        Position = position;
        _color = _bakedLight = uint.MaxValue;
        Normal = normal;
    }

    public Vertex(Vector3 position, Vector3 normal, Color color)
        : this(position, normal) => Color = color;

    public Vector3 Normal
    {
        readonly get => new(UnpackNormal(0), UnpackNormal(10), UnpackNormal(20));
        set => _normal = (_normal & FLAGS) | Pack(value.X, 0) | Pack(value.Y, 10) | Pack(value.Z, 20);
    }

    /// <summary>Base colour; alpha is opacity.</summary>
    public Color Color
    {
        readonly get => Color.FromLinear(Unpack(_color));
        set => _color = Pack(value.ToLinear());
    }

    /// <summary>Baked light as linear RGB; W is an opacity factor for soft edges.</summary>
    public Vector4 BakedLight
    {
        readonly get => Unpack(_bakedLight);
        set => _bakedLight = Pack(value);
    }

    public Shading Shading
    {
        readonly get =>
            new(
                (_shading & 255) / 255f,
                ((_shading >> 8) & 255) / 255f,
                ((_shading >> 16) & 255) * Shading.MAX_EMIT / 255,
                (_shading >> 24) * Shading.MAX_RIM / 255,
                (_normal & FLAT) != 0,
                (_normal & GLASS) != 0
            );
        set
        {
            _shading =
                Byte(value.Gloss)
                | (Byte(value.Metal) << 8)
                | (Byte(value.Emit / Shading.MAX_EMIT) << 16)
                | (Byte(value.Rim / Shading.MAX_RIM) << 24);
            _normal = (_normal & ~FLAGS) | (value.IsFlat ? FLAT : 0) | (value.IsGlass ? GLASS : 0);
        }
    }

    internal readonly bool IsEmissive => (_shading & 0xFF0000) != 0;

    const uint FLAT = 1u << 30,
        GLASS = 2u << 30,
        FLAGS = 3u << 30;

    readonly float UnpackNormal(int shift) => ((int)((_normal >> shift) & 1023) - 512) / 511f;

    static uint Pack(float component, int shift) => (uint)(Math.Clamp((int)MathF.Round(component * 511), -511, 511) + 512) << shift;

    static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);

    // Stored as square roots: that keeps dark colours apart in eight bits, and is cheap to undo in the shader.
    static uint Pack(Vector4 linear) =>
        Byte(MathF.Sqrt(Math.Max(0, linear.X)))
        | (Byte(MathF.Sqrt(Math.Max(0, linear.Y))) << 8)
        | (Byte(MathF.Sqrt(Math.Max(0, linear.Z))) << 16)
        | (Byte(linear.W) << 24);

    static Vector4 Unpack(uint packed)
    {
        var root = new Vector4(packed & 255, (packed >> 8) & 255, (packed >> 16) & 255, packed >> 24) / 255;
        return new Vector4(root.X * root.X, root.Y * root.Y, root.Z * root.Z, root.W);
    }
}

/// <summary>The four bones that influence a vertex, and their weights.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly struct BoneWeights(byte bone0, byte bone1, byte bone2, byte bone3, byte weight0, byte weight1, byte weight2, byte weight3)
{
    public readonly byte Bone0 = bone0,
        Bone1 = bone1,
        Bone2 = bone2,
        Bone3 = bone3;

    /// <summary>The four weights add up to 255.</summary>
    public readonly byte Weight0 = weight0,
        Weight1 = weight1,
        Weight2 = weight2,
        Weight3 = weight3;

    /// <summary>Normalizes the weights and quantizes them to bytes.</summary>
    public static BoneWeights Of(ReadOnlySpan<int> bones, ReadOnlySpan<float> weights)
    {
        var sum = weights[0] + weights[1] + weights[2] + weights[3];
        var scale = sum > 0 ? 255 / sum : 0;
        var (w1, w2, w3) = ((byte)(weights[1] * scale + 0.5f), (byte)(weights[2] * scale + 0.5f), (byte)(weights[3] * scale + 0.5f));
        return new BoneWeights((byte)bones[0], (byte)bones[1], (byte)bones[2], (byte)bones[3], (byte)(255 - w1 - w2 - w3), w1, w2, w3);
    }

    internal bool Moves(int bone) =>
        (Bone0 == bone && Weight0 > 0)
        || (Bone1 == bone && Weight1 > 0)
        || (Bone2 == bone && Weight2 > 0)
        || (Bone3 == bone && Weight3 > 0);
}
