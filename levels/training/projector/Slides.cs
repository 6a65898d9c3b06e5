/// <summary>The pictures of the trainer's slide show, on a sheet of 160 by 96 units.</summary>
internal static class Slides
{
    /// <summary>
    /// Welcome paints with PAPER to hollow out a half-disc. That reads as a gap only if it is the
    /// sheet's own colour, so it is taken from LocalisedSlides.
    /// </summary>
    const string PAPER = LocalisedSlides.PAPER,
        INK = "#2A2F4F",
        CREAM = "#F6EAD2",
        TOUCH = "#FF6A2B",
        PLAYER = "#8792FF",
        MINT = "#2FC79F",
        PALE_MINT = "#C5F3E3",
        TEAL = "#2F6B6B",
        ROSE = "#D98E7E",
        BERRY = "#CF4A72",
        HONEY = "#E9B85A",
        SAGE = "#7FA396";

    /// <summary>
    /// The order of the motifs is the order of the sprites. TrainingRoomProjector begins at index 0
    /// and falls back to it past the end, so with three slides the third pull shows Welcome again.
    /// </summary>
    public static Sprite[] Paint()
    {
        var slides = new SceneObject("Slides").Add(new LocalisedSlides { Size = new Vector2(160, 96) });
        return [.. ((Action<Painting>[])[Welcome, KnobAndGhost, Cabin]).Select(motif => Sprite.FromTexture(slides.Add(motif)))];
    }

    /// <summary>
    /// Later shapes cover earlier ones: half-discs of radius 33, 27 and 23 about (80, 54) leave a
    /// rose band 6 wide and a gap of 4, and the teal line hides their flat edges.
    /// </summary>
    static void Welcome(Painting slide) =>
        slide
            .Stroke(HONEY, 4, "M80 8V15M54 15L58 21M106 15L102 21M37 34L44 37M123 34L116 37")
            .Fill(ROSE, "M47 54A33 33 0 0 1 113 54Z")
            .Fill(PAPER, "M53 54A27 27 0 0 1 107 54Z")
            .Fill(HONEY, "M57 54A23 23 0 0 1 103 54Z")
            .Oval(INK, 72, 42, 1.8f, 2.6f)
            .Oval(INK, 88, 42, 1.8f, 2.6f)
            .Stroke(INK, 1.5f, "M75 47Q80 51 85 47")
            .Stroke(TEAL, 3, "M24 55H136")
            .Word(INK, Localisation.Translate("Class_Slide_Welcome"), 80, 74, 124, 20);

    /// <summary>
    /// The line at x = 76 parts the sheet into two scenes, centred at x = 38 and x = 118, the
    /// middle of each part.
    /// </summary>
    static void KnobAndGhost(Painting slide) =>
        slide
            .Stroke(CREAM, 2, "M76 12V84")
            .Oval(INK, 38, 64, 22)
            .Oval(TOUCH, 38, 64, 16)
            .Stroke(CREAM, 3.5f, "M38 64L45 73")
            .Stroke(PLAYER, 7, "M29 30L27 46M38 30V49M47 30L49 45M48 22L60 31")
            .Box(PLAYER, 38, 26, 26, 22, 9)
            .Box(SAGE, 38, 13, 27, 8, 4)
            .Oval(INK, 118, 80, 27, 8)
            .Oval(MINT, 118, 80, 23, 6)
            .Oval(INK, 118, 80, 20, 4.5f)
            .Box(MINT, 118, 68, 24, 26, 5)
            .Box(PALE_MINT, 118, 68, 20, 22, 3.5f)
            .Stroke(MINT, 2.5f, "M130 62Q139 62 138 68T130 74")
            .Stroke(INK, 2.5f, "M118 38V50M113 45L118 50L123 45")
            .Stroke(BERRY, 3.5f, "M129 14Q139 14 138 20T129 26")
            .Box(BERRY, 118, 20, 24, 26, 5)
            .Box(CREAM, 118, 21, 24, 5, 0);

    /// <summary>
    /// Both text boxes are 52 wide about x = 126, so they begin at x = 100, clear of the controls,
    /// which end at x = 95.
    /// </summary>
    static void Cabin(Painting slide) =>
        slide
            .Fill(TEAL, "M10 88V38A28 28 0 0 1 66 38V88Z")
            .Fill("#F6C3A4", "M15 88V38A23 23 0 0 1 61 38V88Z")
            .Fill(HONEY, "M25 54A13 13 0 0 1 51 54Z")
            .Stroke(TEAL, 1.5f, "M38 15V87")
            .Box(INK, 84, 32, 9, 32, 4.5f)
            .Stroke(HONEY, 3, "M84 36V19")
            .Oval(TOUCH, 84, 17, 7)
            .Word(INK, Localisation.Translate("Class_Help"), 126, 30, 52, 13)
            .Oval(INK, 84, 70, 11)
            .Oval(TOUCH, 84, 70, 8)
            .Word(INK, Localisation.Translate("Cabin_Lobby"), 126, 70, 52, 13);
}
