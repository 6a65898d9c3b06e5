using System.Buffers;
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>
/// The JSON form of plain records: their public fields by name, those of base classes first, enums as numbers. What a text doesn't
/// mention keeps the value of a newly made record, what the record doesn't know is ignored, and absent texts and records are
/// written as empty ones. Stored files rely on this form.
/// </summary>
public static class RecordJson
{
    const int MAX_DEPTH = 10;

    static readonly JsonWriterOptions _compact = new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    static readonly JsonDocumentOptions _lenient = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    public static string Write(object record)
    {
        var buffer = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(buffer, _compact))
            WriteValue(writer, record, record.GetType(), depth: 0);

        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    /// <summary>A new record with what the text says.</summary>
    /// <exception cref="JsonException">The text is no record of this kind.</exception>
    public static T Read<T>(string text)
    {
        using var document = JsonDocument.Parse(text, _lenient);
        if (document.RootElement.ValueKind != JsonValueKind.Object)
            throw new JsonException($"Expected a record, found {document.RootElement.ValueKind}");

        try
        {
            return (T)ReadValue(document.RootElement, typeof(T), null)!;
        }
        catch (Exception exception) when (exception is InvalidOperationException or FormatException)
        {
            throw new JsonException(exception.Message, exception);
        }
    }

    /// <summary>A record as its constructor leaves it.</summary>
    public static object CreateDefault(Type type) => Activator.CreateInstance(type, nonPublic: true)!;

    static void WriteValue(Utf8JsonWriter writer, object? value, Type type, int depth)
    {
        switch (value)
        {
            case null when type == typeof(string):
                writer.WriteStringValue("");
                break;
            case string text:
                writer.WriteStringValue(text);
                break;
            case bool flag:
                writer.WriteBooleanValue(flag);
                break;
            case Enum number:
                writer.WriteNumberValue(Convert.ToInt64(number));
                break;
            // JSON has no word for what is no number; 0 can at least be read again.
            case float number:
                writer.WriteNumberValue(float.IsFinite(number) ? number : 0);
                break;
            case double number:
                writer.WriteNumberValue(double.IsFinite(number) ? number : 0);
                break;
            case ulong number:
                writer.WriteNumberValue(number);
                break;
            case sbyte or byte or short or ushort or int or uint or long:
                writer.WriteNumberValue(Convert.ToInt64(value));
                break;
            case Color color:
                WriteFields(writer, new StoredColor(color), depth);
                break;
            default:
                if (ItemTypeOf(type) is { } itemType)
                    WriteItems(writer, (IEnumerable?)value, itemType, depth);
                else
                    WriteFields(writer, value ?? CreateDefault(type), depth);
                break;
        }
    }

    static void WriteItems(Utf8JsonWriter writer, IEnumerable? items, Type itemType, int depth)
    {
        writer.WriteStartArray();
        foreach (var item in items ?? Array.Empty<object>())
        {
            if (item is not IUnfinished { IsUnfinished: true })
                WriteValue(writer, item, item?.GetType() ?? itemType, depth + 1);
        }

        writer.WriteEndArray();
    }

    static void WriteFields(Utf8JsonWriter writer, object record, int depth)
    {
        writer.WriteStartObject();
        foreach (var field in FieldsOf(record.GetType()))
        {
            // A record that holds its own kind would otherwise be filled up for ever.
            if (depth >= MAX_DEPTH && !IsScalar(field.FieldType))
                continue;

            writer.WritePropertyName(NameOf(field));
            WriteValue(writer, field.GetValue(record), field.FieldType, depth + 1);
        }

        writer.WriteEndObject();
    }

    static object? ReadValue(JsonElement json, Type type, object? current)
    {
        if (json.ValueKind == JsonValueKind.Null)
            return current;

        if (type == typeof(string))
            return json.GetString();
        if (type == typeof(bool))
            return json.ValueKind == JsonValueKind.Number ? json.GetDouble() != 0 : json.GetBoolean();
        if (type.IsEnum)
            return Enum.ToObject(type, json.GetInt64());
        if (type.IsPrimitive)
            return ReadNumber(json, type);
        if (type == typeof(Color))
            return ((StoredColor)ReadValue(json, typeof(StoredColor), current is Color color ? new StoredColor(color) : null)!).ToColor();
        if (ItemTypeOf(type) is { } itemType)
            return ReadItems(json, type, itemType);
        if (json.ValueKind != JsonValueKind.Object)
            throw new JsonException($"Expected a {type.Name}, found {json.ValueKind}");

        var record = current ?? CreateDefault(type);
        foreach (var field in FieldsOf(type))
        {
            if (json.TryGetProperty(NameOf(field), out var value))
                field.SetValue(record, ReadValue(value, field.FieldType, field.GetValue(record)));
        }

        return record;
    }

    static object ReadNumber(JsonElement json, Type type)
    {
        try
        {
            return type == typeof(float) || type == typeof(double)
                ? Convert.ChangeType(json.GetDouble(), type)
                : Convert.ChangeType(json.GetDecimal(), type);
        }
        catch (Exception exception) when (exception is FormatException or OverflowException or InvalidOperationException)
        {
            throw new JsonException($"{json.GetRawText()} is no {type.Name}", exception);
        }
    }

    static object ReadItems(JsonElement json, Type type, Type itemType)
    {
        var items = Array.CreateInstance(itemType, json.GetArrayLength());
        foreach (var (i, item) in json.EnumerateArray().Index())
            items.SetValue(ReadValue(item, itemType, itemType == typeof(string) ? "" : null) ?? CreateDefault(itemType), i);

        return type.IsArray ? items : Activator.CreateInstance(type, items)!;
    }

    static Type? ItemTypeOf(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();

        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;
    }

    static bool IsScalar(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string);

    static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        var inherited = type.BaseType is { } baseType && baseType != typeof(object) && baseType != typeof(ValueType) ? FieldsOf(baseType) : [];
        var own = type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly).OrderBy(field => field.MetadataToken);
        return inherited.Concat(own.Where(field => !field.IsInitOnly && !field.IsDefined(typeof(JsonIgnoreAttribute)) && CanBeStored(field.FieldType)));
    }

    static bool CanBeStored(Type type) =>
        type != typeof(DateTime) && type != typeof(object) && !type.IsInterface && !typeof(Delegate).IsAssignableFrom(type)
        && !typeof(Entity).IsAssignableFrom(type) && Nullable.GetUnderlyingType(type) is null && (!type.IsGenericType || ItemTypeOf(type) is not null || type.IsValueType);

    // Vectors are stored with small letters, whatever the maths library calls their parts.
    static string NameOf(FieldInfo field) => field.DeclaringType!.Namespace == "System.Numerics" ? field.Name.ToLowerInvariant() : field.Name;

    struct StoredColor(Color color)
    {
        public float r = color.R, g = color.G, b = color.B, a = color.A;

        public readonly Color ToColor() => new(r, g, b, a);
    }
}

/// <summary>A record that may not say anything yet. Lists are written without those that don't.</summary>
public interface IUnfinished
{
    bool IsUnfinished { get; }
}
