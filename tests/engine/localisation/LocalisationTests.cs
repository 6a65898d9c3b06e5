/// <summary>
/// Checks the lookup of terms, number formats, the choice of language and the logging of faults
/// against small tables in a temporary folder. AddTable writes a table there and redirects its
/// asset path to it. The constructor sets up an English table with two terms and a French one with
/// only the first, which gives the fallback something to do. Log entries gather in _log, so a test
/// can demand that a problem is logged once or not at all.
/// </summary>
public sealed class LocalisationTests : IDisposable
{
    readonly Run _run = new();
    readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    readonly List<LogEntry> _log = [];

    public LocalisationTests()
    {
        // Silencing the log doesn't keep entries from the Written callback, on which the tests
        // depend.
        Log.IsSilent = true;
        Log.Written.AddCallback(_log.Add);
        AddTable("attic/English", """{ "Attic_Fan": "Fan", "Attic_Box": "Box" }""");
        AddTable("attic/French", """{ "Attic_Fan": "Ventilateur" }""");
    }

    public void Dispose()
    {
        _run.Dispose();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void A_new_table_is_found_and_an_untranslated_term_falls_back_to_English()
    {
        var changes = 0;
        Localisation.LanguageChanged.AddCallback(() => changes++);
        Localisation.Language = SystemLanguage.French;
        // Choosing the language that is already set must not announce a change, so the count stays
        // at one.
        Localisation.Language = SystemLanguage.French;

        Assert.Equal(1, changes);
        Assert.Equal("Ventilateur", Localisation.Translate("Attic_Fan"));
        Assert.Equal("Box", Localisation.Translate("Attic_Box"));
        Assert.Equal("Fan", Localisation.Translate("Attic_Fan", SystemLanguage.English));
        Assert.Contains(SystemLanguage.French, Localisation.GetLanguages());
        // The term is in both the English and the French table but may be listed only once.
        Assert.Single(Localisation.GetTerms(), "Attic_Fan");
        Assert.Empty(_log);
    }

    [Theory]
    [InlineData(SystemLanguage.English, "100% ×1.5")]
    [InlineData(SystemLanguage.German, "100 % ×1,5")]
    public void Numbers_are_written_as_in_the_language(SystemLanguage language, string numbers)
    {
        Localisation.Language = language;
        // The percent sign's spacing and the decimal separator come from the number format. The ×
        // stands in the format string itself and is copied as it is.
        Assert.Equal(numbers, string.Create(Localisation.NumberFormat, $"{1:P0} {1.5f:×0.0}"));
    }

    /// <summary>
    /// The first locale with a supported language wins, whatever its region or encoding:
    /// fr_CA.UTF-8 gives French. Entries that name none are passed over, so "" and "C" lead on to
    /// "ko". If nothing fits, as with pt_BR alone, English is used.
    /// </summary>
    [Theory]
    [InlineData(SystemLanguage.French, "fr_CA.UTF-8")]
    [InlineData(SystemLanguage.Korean, "", "C", "ko", "en_GB")]
    [InlineData(SystemLanguage.English, "nl_NL", "en", "de")]
    [InlineData(SystemLanguage.English, "pt_BR.UTF-8")]
    public void Texts_follow_the_players_system_until_a_language_is_chosen(SystemLanguage expected, params string[] locales)
    {
        Application.Language = Application.ChooseLanguage(locales);
        Assert.Equal(expected, Localisation.Language);

        Localisation.Language = SystemLanguage.Spanish;
        Assert.Equal(SystemLanguage.Spanish, Localisation.Language);
    }

    [Fact]
    public void A_missing_term_shows_its_name_and_is_logged_once()
    {
        // Asking whether a term exists logs nothing, unlike translating it.
        Assert.False(Localisation.HasTerm("Attic_Ghost"));
        Assert.Empty(_log);

        Assert.Equal("Attic_Ghost", Localisation.Translate("Attic_Ghost"));
        Localisation.Translate("Attic_Ghost");
        Assert.Contains("Attic_Ghost", Assert.Single(_log).Text);
    }

    /// <summary>
    /// The first table defines a term that the attic table already has, the second breaks off in
    /// the middle of its JSON. Either way the attic's text stays and the one log entry names the
    /// cellar table.
    /// </summary>
    [Theory]
    [InlineData("""{ "Attic_Fan": "Another fan" }""")]
    [InlineData("""{ "Cellar_Door": """)]
    public void A_clashing_or_broken_table_is_named_and_spoils_no_other(string json)
    {
        AddTable("cellar/English", json);

        Assert.Equal("Fan", Localisation.Translate("Attic_Fan"));
        Assert.Contains("cellar/English", Assert.Single(_log).Text);
    }

    [Fact]
    public void An_added_source_overrides_the_tables_and_offers_its_assets()
    {
        var font = new object();
        // Looks the term up once before the source is added, so the override also has to replace a
        // text that was already in use.
        Assert.Equal("Fan", Localisation.Translate("Attic_Fan"));

        Localisation.AddSource(new LanguageSource("Extra") { Assets = { ["Round"] = font } }.Set("Attic_Fan", "Blower"));
        Localisation.RefreshSources();

        Assert.Equal("Blower", Localisation.Translate("Attic_Fan"));
        Assert.Same(font, Localisation.FindAsset<object>("Round"));
        Assert.Null(Localisation.FindAsset<object>("Square"));
    }

    void AddTable(string name, string json)
    {
        // The slash becomes an underscore, so attic/English is stored as attic_English and needs
        // no subfolder.
        var path = Path.Combine(_folder.FullName, name.Replace('/', '_'));
        File.WriteAllText(path, json);
        AssetFiles.Redirect($"texts/{name}.json", path);
    }
}
