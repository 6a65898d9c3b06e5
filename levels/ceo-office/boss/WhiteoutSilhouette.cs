/// <summary>
/// The CEO's outline in the whiteout of the spell, where nothing else can be seen. It grows until the view clears, and then he is a giant.
/// </summary>
internal sealed class WhiteoutSilhouette : Component
{
    const float HEIGHT = 1.6f, // metres, with the hat
        GROWTH = 0.28f; // per second

    [ProcessWide("an outline never changes")]
    static readonly Sprite _outline = Sprite.FromPath(
        "CEO",
        "M39 2H61V21H70V27H63Q66 33 62 42Q59 46 56 47Q66 54 67 75Q67 90 64 98H36Q33 90 33 75Q34 54 44 47Q41 46 38 42Q34 33 37 27H30V21H39Z"
            + "M14 38A6 6 0 0 1 26 38A6 6 0 0 1 14 38Z M74 38A6 6 0 0 1 86 38A6 6 0 0 1 74 38Z"
    );

    internal required CEOCharacter _CEO;

    SpriteRenderer _renderer = null!;
    bool _isDue,
        _wasWhite;

    protected override void OnCreate()
    {
        _renderer = Object.Add(
            new SpriteRenderer
            {
                Sprite = _outline,
                Size = new Vector2(HEIGHT),
                Shading = Shading.FLAT,
                SortingOrder = VXScreenFade.SORTING_ORDER + 1,
                Enabled = false,
            }
        );
        var material = _renderer.Material.Copy();
        (material.Queue, material.TestsDepth) = (VXFade.QUEUE + 1, false);
        _renderer.Material = material;
    }

    protected override void OnEnable() => Hear(CEOCharacter.OnTransformationBegin, () => _isDue = true);

    protected override void OnLate()
    {
        if (!_isDue)
            return;

        var white = VXFade.screenFade is { Enabled: true } fade ? fade.Color.A : 0;
        if (white == 0)
        {
            // Before the whiteout the CEO himself is to be seen, and after it the giant.
            _isDue = !_wasWhite;
            _renderer.Enabled = false;
            return;
        }

        if (!_renderer.Enabled)
        {
            _renderer.Enabled = true;
            Transform.LocalScale = Vector3.One;
            Transform.Position = _CEO.Transform.Position + HEIGHT / 2 * Vector3.UnitY;
            Transform.Rotation = Rotations.Look((Transform.Position - VXCameraRig.instance.GetCenter().Position) with { Y = 0 });
        }

        _wasWhite |= white >= 1;
        Transform.LocalScale *= 1 + GROWTH * Time.UnscaledDelta;
        _renderer.Color = Color.Hex("#C455DC").WithAlpha(white * white);
    }
}
