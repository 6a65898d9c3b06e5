/// <summary>The tutorial pictures for a desk, where the controllers' buttons are keys and mouse buttons.</summary>
internal static class DeskArtwork
{
    const string REASON = "shapes, which never change";

    /// <summary>
    /// The second outline runs against the first, so it cuts a hole for the key's face. The face
    /// spans 8 to 92 across and 8 to 86 down, which puts its middle at 50, 47 and leaves a thicker
    /// rim below; whatever is drawn on the key has to centre there.
    /// </summary>
    const string KEYCAP =
        "M18 0H82Q100 0 100 18V82Q100 100 82 100H18Q0 100 0 82V18Q0 0 18 0ZM20 8Q8 8 8 20V74Q8 86 20 86H80Q92 86 92 74V20Q92 8 80 8Z";
    /// <summary>
    /// The face spans 32 to 64 down, so its middle is at 48, where the mark of _space is centred
    /// too.
    /// </summary>
    const string LONG_KEYCAP =
        "M12 26H88Q100 26 100 38V62Q100 74 88 74H12Q0 74 0 62V38Q0 26 12 26ZM13 32Q6 32 6 39V57Q6 64 13 64H87Q94 64 94 57V39Q94 32 87 32Z";
    /// <summary>
    /// The last two outlines are the holes for the mouse buttons. _leftButton and _rightButton
    /// repeat them point for point, so a change here has to be made there as well or the blinking
    /// button no longer fills its hole.
    /// </summary>
    const string MOUSE = "M50 0Q84 0 84 36V64Q84 100 50 100Q16 100 16 64V36Q16 0 50 0ZM47 7Q23 9 23 36V42H47ZM53 7V42H77V36Q77 9 53 7Z";

    [ProcessWide(REASON)]
    public static readonly Sprite THUMB = Sprite.FromPath(
        "Thumb",
        "M4 46H22V94H4ZM28 46Q42 34 44 12Q46 2 55 4Q68 8 63 38H88Q98 39 97 50L90 86Q88 94 78 94H28Z"
    );

    /// <summary>
    /// Twelve arcs run clockwise between points on a circle of radius 43 around 50, 50. As y grows
    /// downwards, the cosine is subtracted: i = 3 gives 93.0 50.0, the rightmost point. Neighbours
    /// are about 22.3 apart, less than an arc's diameter of 26, so each arc bulges outwards as a
    /// petal. Invariant formatting keeps decimal commas out of the path.
    /// </summary>
    [ProcessWide(REASON)]
    public static readonly Sprite ROSETTE = Sprite.FromPath(
        "Rosette",
        "M50 6"
            + string.Concat(
                Enumerable
                    .Range(1, 12)
                    .Select(static i => MathF.SinCos(i * MathF.Tau / 12))
                    .Select(static turn => FormattableString.Invariant($"A13 13 0 0 1 {50 + 43 * turn.Sin:F1} {50 - 43 * turn.Cos:F1}"))
            )
            + "Z"
    );

    [ProcessWide(REASON)]
    static readonly Sprite _keycap = Sprite.FromPath("Keycap", KEYCAP),
        _longKeycap = Sprite.FromPath("Long keycap", LONG_KEYCAP),
        _mouse = Sprite.FromPath("Mouse", MOUSE);

    /// <summary>
    /// These are drawn in the same coordinates as the bases they blink over, so they need no offset
    /// of their own.
    /// </summary>
    [ProcessWide(REASON)]
    static readonly Sprite _arrows = Sprite.FromPath("Arrows", "M16 47L44 28V66ZM84 47L56 66V28Z"),
        _leftButton = Sprite.FromPath("Left button", "M47 7Q23 9 23 36V42H47Z"),
        _rightButton = Sprite.FromPath("Right button", "M53 7V42H77V36Q77 9 53 7Z"),
        _space = Sprite.FromPath("Space", "M22 40H28V50H72V40H78V56H22Z");

    /// <summary>The inline terms that lines use to name a key.</summary>
    static (string Term, DesktopAction Action)[] KeyTerms =>
        [
            ("Key_Grab", DesktopAction.RightHand),
            ("Key_Other", DesktopAction.LeftHand),
            ("Key_Use", DesktopAction.Use),
            ("Key_Throw", DesktopAction.Throw),
            ("Key_Teleport", DesktopAction.Teleport),
            ("Key_Pack", DesktopAction.Pack),
            ("Key_Continue", DesktopAction.SecondaryButton),
            ("Key_Yes", DesktopAction.ThumbsUp),
            ("Key_No", DesktopAction.ThumbsDown),
            ("Key_Clap", DesktopAction.Clap),
            ("Key_Raise", DesktopAction.RaiseHand),
            ("Key_Options", DesktopAction.Menu),
        ];

    /// <summary>The left mouse button is the right hand.</summary>
    public static TutorialGraphicData Create() => NamedAssets.Asset("Desk", static name => new TutorialGraphicData
        {
            Name = name,
            _params = NameKeys(),
            _leftController = WithGrabButton(_rightButton),
            _rightController = WithGrabButton(_leftButton),
        });

    /// <summary>
    /// Stores a name for each pair of term and language, so a new entry in KeyTerms needs a name
    /// from KeyNames in all of them.
    /// </summary>
    static LanguageSource NameKeys()
    {
        var source = new LanguageSource("Desk");
        foreach (var language in Enum.GetValues<SystemLanguage>().Where(static language => language != SystemLanguage.Unset))
        {
            foreach (var (term, action) in KeyTerms)
                source.Set(term, KeyNames.Of(action, language), language);
        }

        return source;
    }

    /// <summary>
    /// Only the grab button differs between the hands. Cancel and options take their actions from
    /// the same values as Key_Continue and Key_Options, which keeps the picture in step with the
    /// text.
    /// </summary>
    static TutorialGraphicData.ControllerSpriteSet WithGrabButton(Sprite button) =>
        new(
            teleport: new(_longKeycap, _space),
            cancel: Keycap(KeyNames.Of(DesktopAction.SecondaryButton)),
            grab: new(_mouse, button),
            options: Keycap(KeyNames.Of(DesktopAction.Menu)),
            joystick: new(_keycap, _arrows)
        );

    /// <summary>
    /// The word's box is centred on the key's face, not on the whole key, and at 70 by 50 stays
    /// inside its 84 by 78.
    /// </summary>
    static TutorialGraphicData.ButtonSet Keycap(string name) => new(_keycap, Sprite.FromWord(name, centre: new(50, 47), size: new(70, 50)));
}
