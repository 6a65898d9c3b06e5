using System.Buffers.Binary;
using System.Text.Json;

namespace Engine;

/// <summary>A parsed .glb file: its JSON, and the accessors into its binary chunk.</summary>
internal sealed class GlbFile
{
    const uint MAGIC = 0x46546C67,
        JSON = 0x4E4F534A,
        BINARY = 0x004E4942;

    /// <summary>A sparse accessor's size is not bounded by the file's, so a damaged count could exhaust the memory.</summary>
    const int MAX_ROWS = 1 << 24;

    readonly ReadOnlyMemory<byte> _binary;

    GlbFile(JsonElement json, ReadOnlyMemory<byte> binary) => (Json, _binary) = (json, binary);

    enum ComponentType
    {
        SByte = 5120,
        Byte = 5121,
        Short = 5122,
        UShort = 5123,
        UInt = 5125,
        Float = 5126,
    }

    public JsonElement Json { get; }

    /// <summary>A file without a binary chunk: nodes can be read, but no meshes.</summary>
    public static GlbFile Of(JsonElement json) => new(json, default);

    /// <param name="isCut">
    /// Accepts a file that ends too early, as long as its JSON is whole. What lies beyond the end can't be read.
    /// </param>
    public static GlbFile Parse(byte[] bytes, bool isCut = false)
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

        var (size, rest) = ((int)ReadUInt32(bytes, next), bytes.AsMemory(next + 8));
        if (isCut)
            return new GlbFile(json, rest);

        if (ReadUInt32(bytes, next + 4) != BINARY || size < 0 || size > rest.Length)
            throw new AssetException("it ends too early");

        return new GlbFile(json, rest[..size]);
    }

    /// <summary>The element's name, or an empty one.</summary>
    public static string NameOf(JsonElement element) => element.TryGetProperty("name", out var name) ? name.GetString()! : "";

    /// <summary>Converts a position or a normal from glTF's right-handed space to ours, by negating Z.</summary>
    public static Vector3 ToLeftHanded(ReadOnlySpan<float> v) => new(v[0], v[1], -v[2]);

    public static Quaternion ToLeftHandedRotation(ReadOnlySpan<float> q) => new(-q[0], -q[1], q[2], q[3]);

    public static float[] Floats(JsonElement array) => [.. array.EnumerateArray().Select(number => number.GetSingle())];

    /// <summary>The blend shapes that a mesh or an animation target lists in its extras.</summary>
    public static string[] ShapeNames(JsonElement owner) =>
        owner.TryGetProperty("extras", out var extras)
        && extras.ValueKind == JsonValueKind.Object
        && extras.TryGetProperty("targetNames", out var names)
            ? [.. names.EnumerateArray().Select(name => name.GetString()!)]
            : [];

    public IEnumerable<JsonElement> All(string kind) => Json.TryGetProperty(kind, out var list) ? list.EnumerateArray() : [];

    /// <summary>
    /// An accessor's values, <paramref name="width"/> per row; components that it lacks are 1. Normalised integers are decoded, and so
    /// are quantised ones, whose "offset" and "scale" stand in the accessor's extras.
    /// </summary>
    public float[] ReadFloats(int index, int width)
    {
        var accessor = Accessors[index];
        var (stored, storedWidth) = (ReadRows(accessor), WidthOf(accessor));
        var isNormalized = accessor.TryGetProperty("normalized", out var normalized) && normalized.GetBoolean();
        var one = isNormalized ? MaxOf(TypeOf(accessor)) : 1;
        var isQuantized = accessor.TryGetProperty("extras", out var extras);
        var (offset, scale) = isQuantized ? (Floats(extras.GetProperty("offset")), Floats(extras.GetProperty("scale"))) : ([], []);

        var values = new float[stored.Length / storedWidth * width];
        Array.Fill(values, 1);
        for (var row = 0; row < stored.Length / storedWidth; row++)
        {
            for (var i = 0; i < Math.Min(width, storedWidth); i++)
            {
                var value = stored[row * storedWidth + i];
                if (isNormalized)
                    value = Math.Max(value / one, -1);

                values[row * width + i] = isQuantized ? offset[i] + value * scale[i] : value;
            }
        }

        return Array.TrueForAll(values, float.IsFinite) ? values : throw new AssetException("it holds a NaN or an infinity");
    }

    public int[] ReadInts(int index) => ToInts(ReadRows(Accessors[index]));

    // Indexing a JSON array of objects walks it from the start.
    JsonElement[] Accessors => field ??= [.. All("accessors")];

    /// <summary>
    /// The accessor's components as stored, with its sparse rows filled in. Floats hold every index below <see cref="MAX_ROWS"/> exactly.
    /// </summary>
    float[] ReadRows(JsonElement accessor)
    {
        var (type, width, count) = (TypeOf(accessor), WidthOf(accessor), CountOf(accessor));
        var rows = accessor.TryGetProperty("bufferView", out _) ? ReadView(accessor, type, width, count) : new float[count * width];
        if (!accessor.TryGetProperty("sparse", out var sparse))
            return rows;

        var indexView = sparse.GetProperty("indices");
        var indices = ToInts(ReadView(indexView, TypeOf(indexView), 1, CountOf(sparse)));
        var values = ReadView(sparse.GetProperty("values"), type, width, indices.Length);
        for (var i = 0; i < indices.Length; i++)
        {
            if (indices[i] < 0 || indices[i] >= count)
                throw new AssetException($"a sparse accessor in it sets row {indices[i]} of {count}");

            values.AsSpan(i * width, width).CopyTo(rows.AsSpan(indices[i] * width));
        }

        return rows;
    }

    /// <param name="source">Has a "bufferView", and perhaps a "byteOffset" into it.</param>
    float[] ReadView(JsonElement source, ComponentType type, int width, int count)
    {
        var view = Json.GetProperty("bufferViews")[source.GetProperty("bufferView").GetInt32()];
        var size = SizeOf(type);
        var stride = view.TryGetProperty("byteStride", out var given) ? given.GetInt32() : size * width;
        var start = OffsetOf(source) + OffsetOf(view);
        if (stride < size * width || (count > 0 && start + (count - 1L) * stride + size * width > _binary.Length))
            throw new AssetException("it ends too early");

        var bytes = _binary.Span[start..];
        var values = new float[count * width];
        for (var row = 0; row < count; row++)
        {
            for (var i = 0; i < width; i++)
            {
                var at = row * stride + i * size;
                values[row * width + i] = type switch
                {
                    ComponentType.SByte => (sbyte)bytes[at],
                    ComponentType.Byte => bytes[at],
                    ComponentType.Short => BinaryPrimitives.ReadInt16LittleEndian(bytes[at..]),
                    ComponentType.UShort => BinaryPrimitives.ReadUInt16LittleEndian(bytes[at..]),
                    ComponentType.UInt => BinaryPrimitives.ReadUInt32LittleEndian(bytes[at..]),
                    _ => BinaryPrimitives.ReadSingleLittleEndian(bytes[at..]),
                };
            }
        }

        return values;
    }

    static int[] ToInts(float[] values) => Array.ConvertAll(values, static value => (int)value);

    static uint ReadUInt32(byte[] bytes, int at) => BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(at));

    static int OffsetOf(JsonElement element) => element.TryGetProperty("byteOffset", out var offset) ? offset.GetInt32() : 0;

    static ComponentType TypeOf(JsonElement element) => (ComponentType)element.GetProperty("componentType").GetInt32();

    static int CountOf(JsonElement element)
    {
        var count = element.GetProperty("count").GetInt32();
        return count is >= 0 and < MAX_ROWS ? count : throw new AssetException($"an accessor in it has {count} rows");
    }

    static int WidthOf(JsonElement accessor) =>
        accessor.GetProperty("type").GetString() switch
        {
            "SCALAR" => 1,
            "VEC2" => 2,
            "VEC3" => 3,
            "VEC4" => 4,
            "MAT4" => 16,
            var other => throw new AssetException($"it has an accessor of unknown type {other}"),
        };

    static int SizeOf(ComponentType type) =>
        type switch
        {
            ComponentType.SByte or ComponentType.Byte => 1,
            ComponentType.Short or ComponentType.UShort => 2,
            ComponentType.UInt or ComponentType.Float => 4,
            _ => throw new AssetException($"it has an accessor of unknown component type {type}"),
        };

    static float MaxOf(ComponentType type) =>
        type switch
        {
            ComponentType.SByte => sbyte.MaxValue,
            ComponentType.Byte => byte.MaxValue,
            ComponentType.Short => short.MaxValue,
            ComponentType.UShort => ushort.MaxValue,
            _ => throw new AssetException($"it has a normalised accessor of component type {type}"),
        };
}
