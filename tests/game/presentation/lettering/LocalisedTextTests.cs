/// <summary>Words in the world, in the player's language.</summary>
public sealed class LocalisedTextTests : IDisposable
{
    const float WIDTH = 0.5f,
        SIZE = 0.1f;

    readonly Run _run = new();

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// The English text sets the room: a translation may use the given width and the English
    /// height, whether or not it brings a line break of its own.
    /// </summary>
    [Theory]
    [InlineData("AUSGANG NUR IM NOTFALL", false)]
    [InlineData("AUSGANG\nNUR IM NOTFALL", false)]
    [InlineData("AUSGANG NUR IM NOTFALL", true)]
    public void A_long_translation_keeps_to_the_room_of_the_English_text(string german, bool isLabel)
    {
        Localisation.AddSource(new LanguageSource("Signs").Set("Sign_Exit", "WAY OUT").Set("Sign_Exit", german, SystemLanguage.German));
        Localisation.RefreshSources();
        var wall = new SceneObject("Wall");
        var text = isLabel ? PlaceLabel(wall) : LocalisedText.Place(wall.Transform, "Sign_Exit", Color.BLACK, SIZE, WIDTH).Block;
        _run.Tick();
        // Measured while the text is still English, as the later checks compare with these values.
        var (english, fullSize) = (text.Extent, text.Size);

        Localisation.Language = SystemLanguage.German;
        Assert.Equal(german, text.Content);
        // The lower bound of half the width catches a text that was shrunk much further than its
        // room demands.
        Assert.InRange(text.Extent.X, 0.5f * WIDTH, 1.001f * WIDTH);
        Assert.InRange(text.Extent.Y, 0, english.Y);

        Localisation.Language = SystemLanguage.English;
        // Going back must restore the exact size, so a fit may not start from an already shrunken
        // one.
        Assert.Equal((english, fullSize), (text.Extent, text.Size));
    }

    /// <summary>
    /// In English, Sign_Exit has two lines and Sign_Shut has one. The two German lines keep their
    /// full size if the room is still that of Sign_Exit; the single line of SHUT would force them
    /// to shrink.
    /// </summary>
    [Fact]
    public void A_later_text_has_the_room_of_the_one_for_which_the_sign_was_made()
    {
        Localisation.AddSource(
            new LanguageSource("Signs")
                .Set("Sign_Exit", "ONLY WAY\nOUT")
                .Set("Sign_Shut", "SHUT")
                .Set("Sign_Shut", "HEUTE\nZU", SystemLanguage.German)
        );
        Localisation.RefreshSources();
        Localisation.Language = SystemLanguage.German;
        var text = PlaceLabel(new SceneObject("Wall"));
        _run.Tick();

        Scenes.FindAll<LocalisedText>().Single().Term = "Sign_Shut";
        Assert.Equal(("HEUTE\nZU", SIZE), (text.Content, text.Size));
    }

    [Fact]
    public void A_model_s_signs_say_what_its_nodes_are_called()
    {
        var coop = Model.Load("swamp/coop").Place();
        SignLettering.Write(coop, "swamp/coop", "Swamp");
        _run.Tick();

        Assert.Equal(
            ["BATTERY HENS", "FREE RANGE", "HATCHES IN 30 YEARS", "MAINS"],
            coop.GetAllInChildren<Text>().Select(static text => text.Content).Order()
        );
    }

    [Fact]
    public void A_painted_word_follows_the_language()
    {
        Localisation.AddSource(new LanguageSource("Slides").Set("Slide_No", "NO").Set("Slide_No", "NEIN", SystemLanguage.German));
        Localisation.RefreshSources();
        var slides = new SceneObject("Slides").Add(new LocalisedSlides { Size = new Vector2(40, 20) });
        // The word is translated inside the painter, so painting again is enough to pick up
        // another language.
        var slide = slides.Add(static slide => slide.Word("#D8404E", Localisation.Translate("Slide_No"), 20, 10, 36, 18));
        _run.Tick();
        var english = slide.Pixels.ToArray();

        Localisation.Language = SystemLanguage.German;
        Assert.NotEqual(english, slide.Pixels.ToArray());

        // The language changes while the slides are inactive, so they have to catch up when they
        // come back.
        slides.Object.ActiveSelf = false;
        Localisation.Language = SystemLanguage.English;
        slides.Object.ActiveSelf = true;
        Assert.Equal(english, slide.Pixels.ToArray());
    }

    /// <summary>
    /// Builds a sign for Sign_Exit, so the caller must have added that term first. The box is one
    /// letter size high, less than a text of two lines needs.
    /// </summary>
    static TextBlock PlaceLabel(SceneObject wall)
    {
        wall.Add(new Canvas());
        var label = new SceneObject("Label", wall.Transform).Add(new Label { FontSize = SIZE, Size = new Vector2(WIDTH, SIZE) });
        label.Object.Add(new LocalisedText { _term = "Sign_Exit" });
        return label.Block;
    }
}
