/// <summary>A display of the cabin's current floor and direction of travel.</summary>
internal sealed class FloorDisplay : Component
{
    static readonly Color _lit = Color.Hex("#FFC247"), _unlit = Color.Hex("#4A4668");

    readonly Image[] _dots = new Image[3];
    Label _number = null!;
    Image _arrow = null!;
    Label? _name;

    /// <summary>Width and height in metres.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>Whether the floor's name is shown, in place of the dots.</summary>
    public bool ShowsFloorName { get; init; }

    /// <param name="number">The floor that the cabin is at or passing.</param>
    /// <param name="floor">That floor's data, or null if the floor can't be visited.</param>
    /// <param name="direction">1 up, -1 down, 0 stopped.</param>
    public void Show(int number, FloorData? floor, int direction)
    {
        _number.Content = floor?.FloorLabel ?? $"{number}";
        _name?.Content = floor is null ? "" : Localisation.Translate($"Floor_{floor.Name}");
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
