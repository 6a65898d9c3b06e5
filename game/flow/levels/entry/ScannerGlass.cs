/// <summary>
/// The glass of a hand scanner, with its palm, its words and the volume that feels a hand. A scanner takes both results:
/// <code>
/// var glass = ScannerGlass.Place("Scanner", stand.Part("scanner_place").Transform);
/// Place("Scanner", new LevelEntryHandScanner { _LevelData = level, _HandChecker = glass.Checker, _ScannerSurface = glass.Surface });
/// </code>
/// </summary>
internal sealed class ScannerGlass : Component, ITouchZone
{
    /// <summary>Holds the node "stand", whose "scanner_place" is the mount for a glass.</summary>
    public const string MODEL = "common/scanner";

    const float BREATH_SCALE = 1.07f,
        BREATH_SECONDS = 1.4f;

    static readonly Vector3 _handVolume = new(0.24f, 0.3f, 0.08f); // metres

    Transform _palm = null!;

    /// <summary>Met while an empty hand is on the glass.</summary>
    public ConditionChecker Checker { get; private set; } = null!;

    public Renderer Surface { get; private set; } = null!;

    /// <summary>False once a scan has done what it is for.</summary>
    public bool WantsHand { get; set; } = true;

    [Term]
    public string? HoldTerm => WantsHand && Checker.IsActive ? "Scanner_Key" : null;

    /// <param name="name">Names the glass, and begins the name of its checker.</param>
    /// <param name="mount">The centre of the glass. The player looks along its forward axis.</param>
    public static ScannerGlass Place(string name, Transform mount)
    {
        var head = Model.Load(MODEL).Place("scanner", mount);
        var glass = head.Part("glass");
        glass.Name = name;
        var words = head.Part("words_text");
        words.Add(new LocalisedText { _term = "Scanner_KeepPressing" });
        words.Add(
            new Text
            {
                Size = 0.042f,
                Width = 0.24f,
                LineSpacing = 0.85f,
                Align = TextAlign.Center,
                TextColor = Palette.Cream,
                Shading = Shading.FLAT,
            }
        );

        // Beside the glass, not under it: the crosshair must stop at the glass itself.
        var volume = new SceneObject("Hand volume", head.Transform).Add(new BoxCollider { Size = _handVolume, IsTrigger = true });
        var checker = When($"{name}_Hand", FreeHandIn(volume));
        checker.Transform.SetParent(head.Transform, keepWorldPose: false);
        // Otherwise a hand that is on the glass when the checker is switched off would count as staying there.
        checker._resetConditionsOnDeactivate = true;
        return glass.Add(
            new ScannerGlass
            {
                Checker = checker,
                Surface = glass.Get<Renderer>()!,
                _palm = head.Part("palm").Transform,
            }
        );
    }

    protected override void OnEnable()
    {
        _palm.LocalScale = Vector3.One;
        Tween.Scale(_palm, BREATH_SCALE, BREATH_SECONDS).Ease(Ease.InOutSine).Loops(Tween.INFINITE, LoopKind.Yoyo);
    }

    protected override void OnDisable() => Tween.Kill(_palm);
}
