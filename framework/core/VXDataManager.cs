using System.Text;
using System.Text.Json;

namespace Vorlix;

/// <summary>
/// Serializes records to and from JSON strings and files. Reading never throws: missing or damaged data gives a default record and a
/// log entry. Writing is atomic: the new file replaces the old one only when it is complete.
/// </summary>
internal static class VXDataManager
{
    public const bool JSON_PRETTY_PRINT = false;

    // What a text reader puts in the place of bytes that are no UTF-8.
    const char UNREADABLE_CHARACTER = '\uFFFD';

    public enum PathType
    {
        PersistentDataPath = 0,
        ProjectFolder = 1,
        ResourcesFolder = 2,
    }

    public static string persistentDataPath => Application.DataFolder + "/";

    static State RunState => Run.Get<State>();

    /// <returns>Whether the file was written.</returns>
    public static bool SerializeObjectToFile(object? obj, string fileName, PathType pathType)
    {
        if (obj is null)
        {
            Log.Error("Attempted to serialize an object, but the object was null.");
            return false;
        }

        return SaveStringToStorageDefault(SerializeString(obj), GetPathForType(pathType) + fileName);
    }

    public static string SerializeString(object obj) => obj as string ?? RecordJson.Write(obj);

    public static T DeserializeFromFile<T>(string fileName, PathType pathType)
    {
        if (pathType == PathType.ResourcesFolder)
        {
            var resource = TextResources.Load(fileName);
            return string.IsNullOrEmpty(resource) ? GetNullOrEmptyOfType<T>() : DeserializeString<T>(resource, fileName);
        }

        var path = GetPathForType(pathType) + fileName;
        var record = Parse<T>(LoadStringFromStorageDefault(path), fileName, out var isDamaged);
        if (isDamaged)
            RunState.Damaged.Add(path);
        else if (!RunState.Unopened.Contains(path))
            RunState.Damaged.Remove(path);

        return record;
    }

    public static T DeserializeString<T>(string? serializedString, string fileName) => Parse<T>(serializedString, fileName, out _);

    public static T GetNullOrEmptyOfType<T>() =>
        Nullable.GetUnderlyingType(typeof(T)) is null ? (T)RecordJson.CreateDefault(typeof(T)) : default!;

    public static string GetPathForType(PathType pathtype) => pathtype == PathType.PersistentDataPath ? persistentDataPath : "";

    /// <inheritdoc cref="SerializeObjectToFile"/>
    public static bool SaveStringToStorageDefault(string serializedString, string pathAndFileName)
    {
        try
        {
            AtomicFile.Write(pathAndFileName, serializedString, setsOldAside: !IsKnown(pathAndFileName));
            RunState.Unopened.Remove(pathAndFileName);
            RunState.Damaged.Remove(pathAndFileName);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{pathAndFileName} could not be written, and stays as it was: {exception.Message}");
            return false;
        }
    }

    /// <summary>Returns the file's content. A missing file is created empty.</summary>
    public static string LoadStringFromStorageDefault(string pathAndFileName)
    {
        try
        {
            using var file = new FileStream(pathAndFileName, FileMode.OpenOrCreate, FileAccess.Read);
            using var reader = new StreamReader(file, Encoding.UTF8);
            var text = reader.ReadToEnd();
            RunState.Unopened.Remove(pathAndFileName);
            return text;
        }
        catch (DirectoryNotFoundException)
        {
            // The next write makes the folder as well.
            return "";
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            RunState.Unopened.Add(pathAndFileName);
            Log.Error($"{pathAndFileName} could not be read: {exception.Message}");
            return "";
        }
    }

    public static bool HasDataFile(string fileName, PathType pathType) => File.Exists(GetPathForType(pathType) + fileName);

    /// <summary>Whether the last attempt to read the file didn't give all that it holds, and it hasn't been written since.</summary>
    public static bool IsDamaged(string fileName, PathType pathType) => !IsKnown(GetPathForType(pathType) + fileName);

    /// <summary>Whether the file couldn't even be opened. It may be intact, and in use by another program for a moment.</summary>
    public static bool IsUnopened(string fileName, PathType pathType) => RunState.Unopened.Contains(GetPathForType(pathType) + fileName);

    public static void DeleteDataFile(string fileName, PathType pathType)
    {
        if (!HasDataFile(fileName, pathType))
            return;

        try
        {
            File.Delete(GetPathForType(pathType) + fileName);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{fileName} could not be deleted: {exception.Message}");
        }
    }

    public static string ReadStringFromFile(string fileName, PathType pathType)
    {
        var text = LoadStringFromStorageDefault(GetPathForType(pathType) + fileName);
        if (text.Length == 0)
            WarnOfEmptyText(fileName);

        return text;
    }

    public static void WriteStringToFile(string? text, string fileName, PathType pathType)
    {
        if (text is null)
        {
            Log.Error("Attempted to save a string, but the string was null.");
            return;
        }

        SaveStringToStorageDefault(text, GetPathForType(pathType) + fileName);
    }

    public static Wrapper<T> ToJsonWrapper<T>(T[] array) => new() { Items = array };

    public static T[]? FromJsonWrapper<T>(Wrapper<T> wrapper) => wrapper.Items;

    static T Parse<T>(string? text, string fileName, out bool isDamaged)
    {
        isDamaged = false;
        if (string.IsNullOrEmpty(text))
        {
            WarnOfEmptyText(fileName);
            return GetNullOrEmptyOfType<T>();
        }

        try
        {
            List<string> dropped = [];
            var record = RecordJson.Read<T>(text, dropped);
            if (text.Contains(UNREADABLE_CHARACTER))
                dropped.Add("a character is no UTF-8");

            isDamaged = dropped.Count > 0;
            dropped.ForEach(reason => Log.Warning($"Something in {fileName} is left out: {reason}"));
            return record;
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or FormatException)
        {
            isDamaged = true;
            Log.Error("The serialized string did not match the expected format, and will be replaced.", fileName);
            Log.Error("The serialized string was: " + text);
            return GetNullOrEmptyOfType<T>();
        }
    }

    static void WarnOfEmptyText(string fileName) =>
        Log.Warning(
            "VXData attempted to deserialize file "
                + fileName
                + " but the deserialized version of the data was null. This expected if the file didn't exist."
        );

    static bool IsKnown(string path) => !RunState.Unopened.Contains(path) && !RunState.Damaged.Contains(path);

    /// <summary>Wraps an array in a record, because a file's root can't be an array.</summary>
    public sealed class Wrapper<T>
    {
        public T[]? Items;
    }

    sealed class State
    {
        /// <summary>The files that couldn't be opened when they were last read. They may be intact.</summary>
        public HashSet<string> Unopened { get; } = [];

        /// <summary>The files of whose content something had to be left out.</summary>
        public HashSet<string> Damaged { get; } = [];
    }
}
