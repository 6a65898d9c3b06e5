using System.Buffers.Binary;
using System.Text.Json;

namespace Engine;

/// <summary>A .glb file taken apart: its json, and the numbers that the json points to.</summary>
internal sealed class GlbFile
{
    const uint MAGIC = 0x46546C67, JSON = 0x4E4F534A, BINARY = 0x004E4942;

    readonly ReadOnlyMemory<byte> _binary;

    GlbFile(JsonElement json, ReadOnlyMemory<byte> binary) => (Json, _binary) = (json, binary);

    public JsonElement Json { get; }

    public static GlbFile Parse(byte[] bytes)
    {
        if (bytes.Length < 20 || ReadUInt32(bytes, 0) != MAGIC || ReadUInt32(bytes, 16) != JSON)
            throw new AssetException("it is no .glb file");

        var length = (int)ReadUInt32(bytes, 12);
        if (length < 0 || length > bytes.Length - 20)
            throw new AssetException("it ends too early");

        var json = JsonDocument.Parse(bytes.AsMemory(20, length)).RootElement;
        var next = 20 + length;
        if (next + 8 > bytes.Length)
            return new GlbFile(json, default);

        var size = (int)ReadUInt32(bytes, next);
        if (ReadUInt32(bytes, next + 4) != BINARY || size < 0 || size > bytes.Length - next - 8)
            throw new AssetException("it ends too early");

        return new GlbFile(json, bytes.AsMemory(next + 8, size));
    }

    public IEnumerable<JsonElement> All(string kind) => Json.TryGetProperty(kind, out var list) ? list.EnumerateArray() : [];

    /// <summary>The numbers of an accessor, row after row, with so many in each row. ReadInts numbers that stand for parts of one are turned into those.</summary>
    public float[] ReadFloats(int accessor, int width)
    {
        var layout = Find(accessor, out var bytes);
        var values = new float[layout.Count * width];
        for (var row = 0; row < layout.Count; row++)
        {
            var from = bytes[(row * layout.Stride)..];
            for (var i = 0; i < Math.Min(width, layout.Width); i++)
            {
                values[row * width + i] = layout.Type switch
                {
                    FLOAT => BinaryPrimitives.ReadSingleLittleEndian(from[(i * 4)..]),
                    SHORT => layout.IsNormalized ? BinaryPrimitives.ReadUInt16LittleEndian(from[(i * 2)..]) / 65535f : BinaryPrimitives.ReadUInt16LittleEndian(from[(i * 2)..]),
                    _ => layout.IsNormalized ? from[i] / 255f : from[i],
                };
            }

            if (width > layout.Width)
                values.AsSpan(row * width + layout.Width, width - layout.Width).Fill(1);
        }

        return Array.TrueForAll(values, float.IsFinite) ? values : throw new AssetException("it holds numbers that are none");
    }

    public int[] ReadInts(int accessor)
    {
        var layout = Find(accessor, out var bytes);
        var values = new int[layout.Count * layout.Width];
        for (var row = 0; row < layout.Count; row++)
        {
            for (var i = 0; i < layout.Width; i++)
            {
                var from = bytes[(row * layout.Stride + i * layout.Size)..];
                values[row * layout.Width + i] = layout.Size switch
                {
                    1 => from[0],
                    2 => BinaryPrimitives.ReadUInt16LittleEndian(from),
                    _ => (int)BinaryPrimitives.ReadUInt32LittleEndian(from),
                };
            }
        }

        return values;
    }

    const int BYTE = 5121, SHORT = 5123, INT = 5125, FLOAT = 5126;

    static uint ReadUInt32(byte[] bytes, int at) => BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(at));

    Layout Find(int accessor, out ReadOnlySpan<byte> bytes)
    {
        var json = Json.GetProperty("accessors")[accessor];
        var type = json.GetProperty("componentType").GetInt32();
        var size = type switch { BYTE => 1, SHORT => 2, INT or FLOAT => 4, _ => throw new AssetException($"it holds numbers of an unknown kind ({type})") };
        var width = json.GetProperty("type").GetString() switch { "SCALAR" => 1, "VEC2" => 2, "VEC3" => 3, "VEC4" => 4, "MAT4" => 16, var other => throw new AssetException($"it holds rows of an unknown kind ({other})") };
        var count = json.GetProperty("count").GetInt32();
        var isNormalized = json.TryGetProperty("normalized", out var normalized) && normalized.GetBoolean();
        if (!json.TryGetProperty("bufferView", out var view) || json.TryGetProperty("sparse", out _))
            throw new AssetException("it holds sparse numbers; export it without them");

        var buffer = Json.GetProperty("bufferViews")[view.GetInt32()];
        var stride = buffer.TryGetProperty("byteStride", out var given) ? given.GetInt32() : size * width;
        var start = Offset(json) + Offset(buffer);
        if (stride < size * width || (count > 0 && start + (count - 1L) * stride + size * width > _binary.Length))
            throw new AssetException("it ends too early");

        bytes = _binary.Span[start..];
        return new Layout(type, size, width, count, stride, isNormalized);
    }

    static int Offset(JsonElement element) => element.TryGetProperty("byteOffset", out var offset) ? offset.GetInt32() : 0;

    readonly record struct Layout(int Type, int Size, int Width, int Count, int Stride, bool IsNormalized);
}
