using System.Buffers;
using System.ComponentModel.DataAnnotations;
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>
/// Serializes plain records as JSON: public fields by name, base class fields first, enums as numbers. Missing fields keep their
/// defaults, unknown ones are ignored, and null strings and records are written as empty ones. Saved files rely on this format.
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

    /// <summary>Deserializes a new record.</summary>
    /// <param name="dropped">
    /// Receives a sentence for each piece that was left out because of an impossible value: the <see cref="ICheckedRecord"/> of a list
    /// that holds the value, or else the field of an <see cref="IPartialRecord"/>, which keeps its default.
    /// </param>
    /// <exception cref="JsonException">The text is not valid JSON, or a value in it doesn't fit and can't be left out.</exception>
    public static T Read<T>(string text, List<string>? dropped = null)
    {
        using var document = JsonDocument.Parse(text, _lenient);
        if (document.RootElement.ValueKind != JsonValueKind.Object)
            throw new JsonException($"Expected a record, found {document.RootElement.ValueKind}");

        try
        {
            return (T)ReadFields(document.RootElement, CreateDefault(typeof(T)), dropped ?? []);
        }
        catch (Exception exception) when (IsMisfit(exception))
        {
            throw new JsonException(exception.Message, exception);
        }
    }

    /// <summary>A record made by its parameterless constructor, which may be private.</summary>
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
            // JSON has no NaN or infinity; 0 can at least be read back.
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
            // A recursive record type would otherwise be expanded for ever.
            if (depth >= MAX_DEPTH && !IsScalar(field.FieldType))
                continue;

            writer.WritePropertyName(NameOf(field));
            WriteValue(writer, field.GetValue(record), field.FieldType, depth + 1);
        }

        writer.WriteEndObject();
    }

    static object? ReadValue(JsonElement json, Type type, object? current, List<string> dropped)
    {
        if (json.ValueKind == JsonValueKind.Null)
            return current;

        if (type == typeof(string))
            return json.GetString();
        if (type == typeof(bool))
            return json.ValueKind == JsonValueKind.Number ? json.GetDouble() != 0 : json.GetBoolean();
        if (type.IsEnum)
            return Enum.ToObject(type, ReadNumber(json, typeof(long)));
        if (type.IsPrimitive)
            return ReadNumber(json, type);
        if (type == typeof(Color))
            return (
                (StoredColor)ReadValue(json, typeof(StoredColor), current is Color color ? new StoredColor(color) : null, dropped)!
            ).ToColor();
        if (ItemTypeOf(type) is { } itemType)
            return ReadItems(json, type, itemType, dropped);
        if (json.ValueKind != JsonValueKind.Object)
            throw new JsonException($"Expected a {type.Name}, found {json.ValueKind}");

        return ReadFields(json, current ?? CreateDefault(type), dropped);
    }

    static object ReadFields(JsonElement json, object record, List<string> dropped)
    {
        foreach (var field in FieldsOf(record.GetType()))
        {
            if (!json.TryGetProperty(NameOf(field), out var value))
                continue;

            try
            {
                var content = Check(ReadValue(value, field.FieldType, field.GetValue(record), dropped));
                if (record is IPartialRecord && !field.GetCustomAttributes<ValidationAttribute>().All(rule => rule.IsValid(content)))
                    throw new ImpossibleValueException();

                field.SetValue(record, content);
            }
            catch (Exception exception) when (record is IPartialRecord && IsMisfit(exception))
            {
                dropped.Add($"{NameOf(field)} can't be {value.GetRawText()}");
                field.SetValue(record, field.GetValue(CreateDefault(record.GetType())));
            }
        }

        return record;
    }

    static object ReadNumber(JsonElement json, Type type)
    {
        if (json.ValueKind != JsonValueKind.Number)
            throw new JsonException($"{json.GetRawText()} is no {type.Name}");

        try
        {
            var number =
                type == typeof(float) || type == typeof(double)
                    ? Convert.ChangeType(json.GetDouble(), type)
                    : Convert.ChangeType(json.GetDecimal(), type);
            return double.IsFinite(Convert.ToDouble(number)) ? number : throw new ImpossibleValueException();
        }
        catch (Exception exception) when (exception is FormatException or OverflowException)
        {
            throw new ImpossibleValueException();
        }
    }

    static object ReadItems(JsonElement json, Type type, Type itemType, List<string> dropped)
    {
        var items = new ArrayList();
        foreach (var item in json.EnumerateArray())
        {
            try
            {
                items.Add(Check(ReadValue(item, itemType, itemType == typeof(string) ? "" : null, dropped) ?? CreateDefault(itemType)));
            }
            catch (Exception exception) when (itemType.IsAssignableTo(typeof(ICheckedRecord)) && IsMisfit(exception))
            {
                dropped.Add($"a record can't be {item.GetRawText()}");
            }
        }

        return type.IsArray ? items.ToArray(itemType) : Activator.CreateInstance(type, items.ToArray(itemType))!;
    }

    static object? Check(object? value) => value is ICheckedRecord { IsPossible: false } ? throw new ImpossibleValueException() : value;

    /// <summary>Whether reading failed because of a value that can't be what its field needs.</summary>
    static bool IsMisfit(Exception exception) =>
        exception is ImpossibleValueException or JsonException or InvalidOperationException or FormatException;

    static Type? ItemTypeOf(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();

        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;
    }

    static bool IsScalar(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string);

    static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        var inherited =
            type.BaseType is { } baseType && baseType != typeof(object) && baseType != typeof(ValueType) ? FieldsOf(baseType) : [];
        var own = type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
            .OrderBy(field => field.MetadataToken);
        return inherited.Concat(
            own.Where(field => !field.IsInitOnly && !field.IsDefined(typeof(JsonIgnoreAttribute)) && CanBeStored(field.FieldType))
        );
    }

    static bool CanBeStored(Type type) =>
        type != typeof(DateTime)
        && type != typeof(object)
        && !type.IsInterface
        && !typeof(Delegate).IsAssignableFrom(type)
        && !typeof(Entity).IsAssignableFrom(type)
        && Nullable.GetUnderlyingType(type) is null
        && (!type.IsGenericType || ItemTypeOf(type) is not null || type.IsValueType);

    // Vector components are stored in lower case.
    static string NameOf(FieldInfo field) =>
        field.DeclaringType!.Namespace == "System.Numerics" ? field.Name.ToLowerInvariant() : field.Name;

    sealed class ImpossibleValueException : Exception;

    struct StoredColor(Color color)
    {
        public float r = color.R,
            g = color.G,
            b = color.B,
            a = color.A;

        public readonly Color ToColor() => new(r, g, b, a);
    }
}

/// <summary>A record that can tell whether what was read into it can be right. One that can't be is dropped.</summary>
public interface ICheckedRecord
{
    bool IsPossible { get; }
}

/// <summary>
/// A record whose fields are read independently: one with an impossible value keeps its default, and the others are still read. What
/// is possible is said by the field's type and its <see cref="ValidationAttribute"/>s.
/// </summary>
public interface IPartialRecord;

/// <summary>A record that may still be incomplete. Incomplete items are skipped when a list is serialized.</summary>
public interface IUnfinished
{
    bool IsUnfinished { get; }
}
