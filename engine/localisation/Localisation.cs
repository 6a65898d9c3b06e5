using System.Globalization;

namespace Engine;

/// <summary>
/// Translates terms into texts. Every file assets/texts/FOLDER/LANGUAGE.json is a table and is found by itself; all tables share
/// one set of term names. A term without a translation falls back to English.
/// </summary>
public sealed class Localisation
{
    const SystemLanguage FALLBACK = SystemLanguage.English;

    readonly List<LanguageSource> _addedSources = [];
    readonly HashSet<string> _reportedMissing = [];
    Dictionary<(SystemLanguage Language, string Term), string>? _texts;
    SystemLanguage? _language;
    readonly VXCallback _languageChanged = new();

    static Localisation Instance => Run.Get<Localisation>();

    Dictionary<(SystemLanguage Language, string Term), string> Texts => _texts ??= MergeSources();

    /// <summary>Raised when the language has changed or the sources were refreshed.</summary>
    public static VXCallback LanguageChanged => Instance._languageChanged;

    /// <summary>The language of the player's system, until another one is set.</summary>
    public static SystemLanguage Language
    {
        get => Instance._language ?? Application.Language;
        set
        {
            var language = value == SystemLanguage.Unset ? FALLBACK : value;
            if (language == Language)
                return;

            Instance._language = language;
            Instance._languageChanged.Run();
        }
    }

    /// <summary>How the current language writes numbers, for their <c>ToString</c>.</summary>
    public static NumberFormatInfo NumberFormat =>
        new()
        {
            NumberDecimalSeparator = Translate("Number_DecimalPoint"),
            PercentSymbol = Translate("Number_PercentSign"),
            PercentPositivePattern = 1,
        };

    /// <summary>The languages that have at least one text.</summary>
    public static SystemLanguage[] GetLanguages() => [.. Instance.Texts.Keys.Select(static key => key.Language).Distinct().Order()];

    /// <summary>The terms of all languages, sorted by name.</summary>
    public static string[] GetTerms() => [.. Instance.Texts.Keys.Select(static key => key.Term).Distinct().Order(StringComparer.Ordinal)];

    /// <summary>Whether the term has a text in the current language or in English. Logs nothing.</summary>
    public static bool HasTerm(string term) => Find(term, Language) is not null;

    /// <summary>Whether the language has a text of its own for the term.</summary>
    public static bool IsTranslated(string term, SystemLanguage language) => Instance.Texts.ContainsKey((language, term));

    /// <summary>The term's text. A missing term gives its own name and is logged once; an empty term gives an empty text.</summary>
    public static string Translate(string term) => Translate(term, Language);

    public static string Translate(string term, SystemLanguage language)
    {
        if (Find(term, language) is { } text)
            return text;

        if (term.Length > 0 && Instance._reportedMissing.Add(term))
            Log.Warning($"The term {term} has no text");

        return term;
    }

    /// <summary>Adds a source whose texts override those of the tables and of earlier sources, from the next refresh on.</summary>
    public static void AddSource(LanguageSource source)
    {
        Instance._addedSources.Remove(source);
        Instance._addedSources.Add(source);
    }

    /// <summary>Reads the tables and the added sources again.</summary>
    public static void RefreshSources()
    {
        Instance._texts = null;
        Instance._languageChanged.Run();
    }

    /// <summary>The asset of this name and type in the latest added source that has one.</summary>
    public static T? FindAsset<T>(string name)
        where T : class => Instance._addedSources.Select(source => source.Assets.GetValueOrDefault(name)).OfType<T>().LastOrDefault();

    static string? Find(string term, SystemLanguage language) =>
        Instance.Texts.GetValueOrDefault((language, term)) ?? Instance.Texts.GetValueOrDefault((FALLBACK, term));

    Dictionary<(SystemLanguage, string), string> MergeSources()
    {
        Dictionary<(SystemLanguage, string), string> texts = [];
        foreach (var table in LanguageSource.LoadTables())
        {
            foreach (var (key, text) in table.Texts)
            {
                if (!texts.TryAdd(key, text))
                    Log.Error($"{table.Name}: the term {key.Term} is already in another table");
            }
        }

        foreach (var (key, text) in _addedSources.SelectMany(static source => source.Texts))
            texts[key] = text;

        return texts;
    }
}
