/// <summary>What the office's screens show: the museum's cameras, or that there is no signal.</summary>
internal static class ScreenPictures
{
    const float PIXELS_PER_UNIT = 2;
    const float WIDTH = 92; // of one screen
    const float HEIGHT = 68; // of one screen
    const int SCREENS = 3;

    const string NIGHT = "#1B4558",
        GLOW = "#A6FFEC",
        DIM = "#66C6BE",
        RED = "#FF4F6D";

    static readonly Vector2 _size = new(SCREENS * WIDTH, HEIGHT);

    public static LocalisedSlides Slides => new() { Size = _size };

    /// <summary>
    /// The three screens share one picture, a third each: Egypt's artifact, the bone in its case,
    /// and the arch, whose guard has left a puddle.
    /// </summary>
    /// <param name="hasBone">False once the player has taken the bone out of its case.</param>
    public static Material Recording(bool hasBone)
    {
        using var picture = new Painting(hasBone ? "Museum_Recording" : "Museum_Recording_Robbed", _size, PIXELS_PER_UNIT);
        const float BONES = WIDTH,
            LOBBY = 2 * WIDTH;
        for (var screen = 0; screen < SCREENS; screen++)
        {
            var x = screen * WIDTH;
            PaintTube(picture, x)
                .Stroke(DIM, 1, $"M{x} 54h92M{x + 18} 54l-10 14M{x + 74} 54l10 14")
                .Stroke(GLOW, 1.2f, $"M{x + 6} 14v-7h8M{x + 78} 7h8v7M{x + 86} 54v7h-8M{x + 14} 61h-8v-7")
                .Oval(RED, x + 13, 13, 2.6f);
        }

        picture
            .Fill(DIM, "M34 54L37 46H55L58 54Z")
            .Box(GLOW, 46, 38, 14, 15, 3)
            .Box(GLOW, 46, 23, 13, 14, 5)
            .Stroke(GLOW, 2, "M53 38L59 30")
            .Oval(NIGHT, 43, 22, 1.2f)
            .Oval(NIGHT, 49, 22, 1.2f)
            .Stroke(NIGHT, 1.2f, "M43 26H49");

        picture
            .Box(DIM, BONES + 46, 50, 44, 8, 2)
            .Stroke(DIM, 1.2f, $"M{BONES + 26} 46v-26h40v26")
            .Stroke(RED, 0.8f, $"M{BONES + 26} 26h40M{BONES + 26} 32h40");
        if (hasBone)
        {
            picture.Box(GLOW, BONES + 46, 41, 22, 4, 1);
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(34, 39), (34, 43), (58, 39), (58, 43)])
                picture.Oval(GLOW, BONES + x, y, 2.8f);
        }

        picture
            .Stroke(DIM, 5, $"M{LOBBY + 30} 54v-36h32v36")
            .Oval(RED, LOBBY + 46, 60, 15, 3.4f)
            .Oval(RED, LOBBY + 66, 62, 3, 1)
            .Oval(RED, LOBBY + 27, 57, 2.2f, 0.8f);
        return Screen(picture.ToSprite().Texture!);
    }

    /// <param name="slides">Made by <see cref="Slides"/>. They follow the language.</param>
    public static Material NoSignal(LocalisedSlides slides) => Screen(slides.Add(PaintNoSignal));

    /// <summary>On the last screen, the guard has found a holiday programme instead.</summary>
    static void PaintNoSignal(Painting picture)
    {
        for (var screen = 0; screen < SCREENS - 1; screen++)
            PaintTube(picture, screen * WIDTH)
                .Word(GLOW, Localisation.Translate("Museum_NoSignal"), (screen + 0.5f) * WIDTH, HEIGHT / 2, 62, 9);

        PaintBeach(picture, (SCREENS - 1) * WIDTH);
    }

    /// <summary>In strong colours, which the dimmer leaves some life.</summary>
    /// <param name="x">The screen's left edge.</param>
    static void PaintBeach(Painting picture, float x)
    {
        var (crownX, crownY) = (x + 66, 21);
        picture
            .Box("#FF9A5C", x + WIDTH / 2, HEIGHT / 2, WIDTH, HEIGHT, 0)
            .Oval("#FFC060", x + 34, 38, 25)
            .Oval("#FFF3B0", x + 34, 38, 15)
            .Fill("#1FB5C4", $"M{x} 38h92v30h-92z")
            .Stroke("#C8FFF4", 1.4f, $"M{x + 22} 42h24M{x + 27} 46h14M{x + 8} 49h10")
            .Fill("#FFD978", $"M{x} 58Q{x + 40} 46 {x + 92} 50V68H{x}z")
            .Stroke("#8E4A32", 3.4f, $"M{x + 72} 56Q{x + 74} 36 {crownX} {crownY}");
        foreach (var leaf in (ReadOnlySpan<string>)["-10 -9 -19 1", "-12 0 -14 12", "9 -10 18 -2", "12 1 13 12", "-2 -9 -9 -11"])
            picture.Stroke("#1F9A6A", 4, $"M{crownX} {crownY}q{leaf}");

        // A deckchair.
        picture.Stroke("#FF4F6D", 2.6f, $"M{x + 24} 61l9 -1l7 -7M{x + 28} 61v4M{x + 35} 58v7");
    }

    /// <summary>The tube of a screen, which glows from its middle.</summary>
    /// <param name="x">Its left edge.</param>
    static Painting PaintTube(Painting picture, float x)
    {
        ReadOnlySpan<string> glow = [NIGHT, "#235A6B", "#2C707D", "#36858D"];
        for (var i = 0; i < glow.Length; i++)
            picture.Box(glow[i], x + WIDTH / 2, HEIGHT / 2, WIDTH - 16 * i, HEIGHT - 13 * i, 9 * i);

        return picture;
    }

    static Material Screen(Texture picture)
    {
        var screen = Material.Opaque.With(Surface.PICTURE);
        screen.Properties.Set(ShaderProps.MAIN_TEX, picture);
        return screen;
    }
}
