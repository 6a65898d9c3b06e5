using System.Collections.Concurrent;
using System.Text.Json;

namespace Engine;

/// <summary>A set of terms with their texts in one or more languages, and the assets that those texts name.</summary>
public sealed class LanguageSource(string name)
{
    /// <summary>The tables by their paths, and when they were written.</summary>
    [ProcessWide("what a file held at a certain time never changes")]
    static readonly ConcurrentDictionary<(string Path, DateTime Written), LanguageSource> _tables = new();

    readonly Dictionary<(SystemLanguage Language, string Term), string> _texts = [];

    /// <summary>Names the source in the log.</summary>
    public string Name => name;

    /// <summary>Assets by name, such as the font of a language.</summary>
    public Dictionary<string, object> Assets { get; } = [];

    internal IReadOnlyDictionary<(SystemLanguage Language, string Term), string> Texts => _texts;

    public LanguageSource Set(string term, string text, SystemLanguage language = SystemLanguage.English)
    {
        _texts[(language, term)] = text;
        return this;
    }

    /// <summary>One source for each file texts/FOLDER/LANGUAGE.json. Files with other names are no tables and are skipped.</summary>
    internal static IEnumerable<LanguageSource> LoadTables()
    {
        foreach (var file in AssetFiles.Find("texts", ".json"))
        {
            var fileName = Path.GetFileNameWithoutExtension(file);
            if (Enum.GetNames<SystemLanguage>().Contains(fileName))
                yield return Load(file, Enum.Parse<SystemLanguage>(fileName));
        }
    }

    static LanguageSource Load(string file, SystemLanguage language)
    {
        var path = AssetFiles.PathOf(file);
        var key = (path, File.GetLastWriteTimeUtc(path));
        if (_tables.GetValueOrDefault(key) is { } known)
            return known;

        var source = new LanguageSource(file);
        if (AssetFiles.ReadText(file) is not { } json)
            return source;

        try
        {
            foreach (var (term, text) in JsonSerializer.Deserialize<Dictionary<string, string?>>(json) ?? [])
            {
                if (text is not null)
                    source.Set(term, text, language);
            }

            _tables[key] = source;
        }
        catch (JsonException exception)
        {
            Log.Error($"{file} is not a table of terms and texts: {exception.Message}");
        }

        return source;
    }
}
