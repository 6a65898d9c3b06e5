/// <summary>The pictures on the metal detector's screen: all that a visitor may carry, and a sign that the way is clear.</summary>
internal static class MetalIcons
{
    const int SIZE = 100; // units of the paths
    /// <summary>
    /// 100 units at 1.6 pixels each make a picture 160 pixels wide and high.
    /// </summary>
    const float PIXELS_PER_UNIT = 1.6f;
    const string LIGHT = "#FFF6E4";

    public static Texture Pass => Run.Get<Icons>().Pass;

    /// <summary>Gives the kinds of item their icons.</summary>
    public static void Assign()
    {
        // Only the kinds listed in Items are touched. A new kind of item that the screen is to
        // show needs a row there.
        foreach (var (kind, icon) in Run.Get<Icons>().Items)
            kind._Icon = icon;
    }

    /// <summary>
    /// The drawing callback works in units from 0 to SIZE, whatever the pixel density is.
    /// </summary>
    static Texture Paint(string name, Action<Painting> draw)
    {
        using var painting = new Painting(name, new Vector2(SIZE), PIXELS_PER_UNIT);
        draw(painting);
        // The texture is taken out before the using statement disposes of the painting, so nothing
        // may draw on it later.
        return painting.ToSprite().Texture!;
    }

    /// <summary>
    /// Both properties have initialisers, so creating one instance paints the whole set at once.
    /// Asking for Pass alone therefore paints the item icons too, but only Assign hands them to
    /// their kinds.
    /// </summary>
    sealed class Icons
    {
        public Texture Pass { get; } = Paint("Pass", static icon => icon.Stroke(LIGHT, 13, "M22 54L42 74L80 28"));

        /// <summary>
        /// Shapes are painted in the order of the calls, later ones on top: the pipe's two pale
        /// ends, 24 wide, cover the tips of its 18 wide tube.
        /// </summary>
        public (ItemData Kind, Texture Icon)[] Items { get; } =
        [
            (
                AnnexItems.Spoon,
                Paint("Spoon icon", static icon =>
                    icon.Stroke(LIGHT, 8, "M44 56L22 80").Fill(LIGHT, "M42 58C34 40 52 18 70 20C88 22 84 46 68 56C58 62 48 64 42 58Z")
                )
            ),
            (
                AnnexItems.Crank,
                Paint("Crank icon", static icon =>
                    icon.Stroke(LIGHT, 10, "M26 72L26 34L70 34").Oval(LIGHT, 26, 74, 11).Box(LIGHT, 74, 30, 18, 34, 8)
                )
            ),
            (AnnexItems.CabinetKey, Paint("Key icon", static icon => Key(icon, "#D79AE0"))),
            (AnnexItems.RestroomKey, Paint("Restroom key icon", static icon => Key(icon, "#FFD45E"))),
            (
                AnnexItems.Pipe,
                Paint("Pipe icon", static icon =>
                    icon.Stroke("#7FD6D0", 18, "M24 74L76 26").Stroke(LIGHT, 24, "M22 76L28 70").Stroke(LIGHT, 24, "M72 30L78 24")
                )
            ),
            (
                AnnexItems.Canister,
                Paint("Canister icon", static icon =>
                    icon.Box("#FF8FC0", 50, 60, 34, 56, 12).Box(LIGHT, 50, 24, 16, 14, 4).Stroke(LIGHT, 5, "M62 22L76 16M64 28L80 28")
                )
            ),
            (
                AnnexItems.Cap,
                Paint("Cap icon", static icon =>
                    icon.Fill(LIGHT, "M20 44C26 20 74 20 80 44L72 60L28 60Z")
                        .Box("#6C7CD0", 50, 60, 48, 10, 3)
                        .Fill(LIGHT, "M24 66C40 62 60 62 76 66C70 80 30 80 24 66Z")
                )
            ),
            (
                AnnexItems.Microphone,
                Paint("Microphone icon", static icon => icon.Oval(LIGHT, 64, 32, 17).Stroke(LIGHT, 12, "M54 44L26 76"))
            ),
            (
                AnnexItems.Gear,
                Paint("Gear icon", static icon =>
                    icon.Stroke(LIGHT, 13, "M50 32A18 18 0 1 1 49.9 32Z")
                        .Stroke(
                            LIGHT,
                            10,
                            "M50 20L50 26M50 74L50 80M20 50L26 50M74 50L80 50M29 29L33 33M67 67L71 71M71 29L67 33M29 71L33 67"
                        )
                )
            ),
        ];

        /// <summary>
        /// The two keys differ only in colour. The ring is an arc of radius 12 around about (36,
        /// 38). It ends 0.1 short of its start and is then closed, because an arc that ends exactly
        /// where it starts draws nothing. The shaft leaves the ring at its lower right, and both
        /// teeth start on the shaft, at (64, 66) and (72, 74), and stand square to it.
        /// </summary>
        static void Key(Painting icon, string colour) =>
            icon.Stroke(colour, 9, "M36 26A12 12 0 1 1 35.9 26Z").Stroke(colour, 9, "M44 46L74 76M64 66L72 58M72 74L78 68");
    }
}
