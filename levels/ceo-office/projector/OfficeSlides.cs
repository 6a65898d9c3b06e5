using static CEOOfficeProjectorSlidesData;

/// <summary>
/// The CEO's slides: those of his last presentation, the popcorn, and the player's review. The latter are typed as blank after the blank
/// one, so that the projector never picks them by itself.
/// </summary>
internal static class OfficeSlides
{
    /// <summary>The first of the five slides of the review.</summary>
    public const int FIRST_REVIEW_SLIDE = 5;

    const string INK = "#2A2F4F",
        RED = "#D8404E",
        TEAL = "#2F6B6B",
        HONEY = "#E9B85A",
        SKIN = "#F2B8A0";

    // In units, in the proportions of the screen.
    const float WIDTH = 166,
        HEIGHT = 120,
        MIDDLE = WIDTH / 2;

    public static CEOOfficeProjectorSlidesData Load()
    {
        var slides = new SceneObject("Slides").Add(new LocalisedSlides { Size = new Vector2(WIDTH, HEIGHT) });
        return new()
        {
            Name = "Office_Slides",
            _slides =
            [
                new(slides.Add(Light), SlideType.Blank),
                new(slides.Add(Growth), SlideType.Presentation),
                new(slides.Add(Staff), SlideType.Presentation),
                new(slides.Add(Questions), SlideType.Presentation),
                new(LoadPicture("popcorn"), SlideType.Popcorn),
                .. new[] { "wall", "counter", "dance", "queen", "team" }.Select(static name => new Slide(
                    LoadPicture($"review_{name}"),
                    SlideType.Blank
                )),
            ],
        };
    }

    /// <summary>The screen on fire. A scorch mark grows from its middle, and a hole with a ragged edge in that.</summary>
    public static Material BurningCloth()
    {
        const int SIZE = 32;
        var pattern = new Texture("Office_BurnPattern", SIZE, SIZE);
        var pixels = pattern.WritePixels();
        for (var i = 0; i < SIZE * SIZE; i++)
        {
            var (x, y) = (i % SIZE, i / SIZE);
            var ragged = MathF.Sin(0.55f * x + 1.4f * MathF.Sin(0.4f * y)) + MathF.Sin(0.7f * y + 1.7f * MathF.Sin(0.5f * x));
            pixels.Slice(4 * i, 4).Fill((byte)(255 * (0.3f + 0.12f * ragged)));
        }

        var material = Material.Opaque.With(Surface.DISSOLVE);
        material.Properties.Set(ShaderProps.BURN_PATTERN, pattern);
        return material;
    }

    static Texture LoadPicture(string name) => Texture.Load($"ceo-office/{name}");

    /// <summary>Nothing but the lamp, and a hair on its lens.</summary>
    static void Light(Painting slide) =>
        slide.Oval("#FFFAEC", MIDDLE, HEIGHT / 2, 74, 52).Stroke("#D9C7A8", 0.8f, "M128 92Q134 84 140 90T146 97");

    /// <summary>A chart whose arrow leaves it at the top.</summary>
    static void Growth(Painting slide) =>
        slide
            .Stroke("#E6D3B1", 1.5f, "M28 80H146M28 62H146M28 44H146M28 26H146")
            .Stroke(INK, 4, "M28 16V98H146")
            .Stroke(RED, 10, "M40 88L62 74L78 81L116 34")
            .Fill(RED, "M134 12L128 46L102 25Z");

    /// <summary>An organisation chart that shows nobody but the CEO.</summary>
    static void Staff(Painting slide) =>
        slide
            .Stroke(INK, 3, "M83 66V84M35 98V84H131V98M83 84V98")
            .Box(TEAL, MIDDLE, 43, 58, 50, 7)
            .Box("#CFE6EC", MIDDLE, 43, 50, 42, 5)
            .Fill("#8E2F3C", "M67 64Q68 54 83 54T99 64Z")
            .Oval(SKIN, MIDDLE, 46, 10, 11)
            .Oval(INK, 79, 44, 1.3f, 1.9f)
            .Oval(INK, 87, 44, 1.3f, 1.9f)
            .Fill("#5B3A3A", "M83 49Q76 46 72 51Q78 54 83 51.5Q88 54 94 51Q90 46 83 49Z")
            .Box(INK, MIDDLE, 29, 14, 13, 1.5f)
            .Box(HONEY, MIDDLE, 33, 14, 3, 0)
            .Box(INK, MIDDLE, 36, 24, 3, 1.5f);

    static void Questions(Painting slide) =>
        slide
            .Word(INK, Localisation.Translate("Office_Slide_Questions"), MIDDLE, 36, 130, 20)
            .Word(RED, Localisation.Translate("Office_Slide_No"), MIDDLE, 78, 90, 38);
}
