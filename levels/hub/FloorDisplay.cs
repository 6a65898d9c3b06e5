/// <summary>A board that tells where the cabin is, and which way it goes.</summary>
internal sealed class FloorDisplay : Component
{
    static readonly Color _lit = Color.Hex("#FFC247"), _unlit = Color.Hex("#4A4668");

    readonly Image[] _dots = new Image[3];
    Label _number = null!;
    Image _arrow = null!;
    Label? _name;

    /// <summary>Metres.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>Also says what the floor is called.</summary>
    public bool ShowsFloorName { get; init; }

    /// <param name="number">Of the floor that the cabin passes, or stands at.</param>
    /// <param name="floor">None if nobody can go there.</param>
    /// <param name="direction">1 up, -1 down, 0 for a cabin that stands.</param>
    public void Show(int number, FloorData? floor, int direction)
    {
        _number.Content = floor?.FloorLabel ?? $"{number}";
        _name?.Content = floor is null ? "" : Terms.Translate($"Floor_{floor.Name}");
        _arrow.Enabled = direction != 0;
        _arrow.Transform.LocalEuler = new Vector3(0, 0, direction > 0 ? 0 : 180);
        for (var i = 0; i < _dots.Length; i++)
            _dots[i].Color = i == number % _dots.Length ? _lit : _unlit;
    }

    protected override void OnCreate()
    {
        const float UNIT = 0.01f;
        var (width, height) = (Size.X / UNIT, Size.Y / UNIT);
        var board = new SceneObject("Board", Transform);
        board.Transform.LocalScale = new Vector3(UNIT);
        board.Add(new Canvas { Size = new Vector2(width, height) });
        for (var i = 0; i < _dots.Length; i++)
        {
            _dots[i] = AddGraphic(new Image { Sprite = Sprite.DISC, Size = new Vector2(5) }, -0.38f * width + 8 * i);
            _dots[i].Enabled = !ShowsFloorName;
        }

        if (ShowsFloorName)
            _name = AddGraphic(new Label { FontSize = 0.4f * height, Align = TextAlign.Center, Color = _lit, Size = new Vector2(0.5f * width, height) }, -0.25f * width);

        _number = AddGraphic(new Label { FontSize = 0.94f * height, Align = TextAlign.Center, Color = _lit, Size = new Vector2(40, height) }, ShowsFloorName ? 0.12f * width : 4);
        _arrow = AddGraphic(new Image { Sprite = Sprite.ARROW, Size = new Vector2(0.44f, 0.41f) * height, Color = _lit }, 0.36f * width);
        _arrow.Enabled = false;

        T AddGraphic<T>(T graphic, float x) where T : Graphic
        {
            graphic.Position = new Vector2(x, 0);
            return new SceneObject(typeof(T).Name, board.Transform).Add(graphic);
        }
    }
}
