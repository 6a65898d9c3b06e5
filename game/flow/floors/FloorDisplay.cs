/// <summary>Follows the cabin's readout, and shows its floor and its direction of travel.</summary>
internal sealed class FloorDisplay : Component
{
    static readonly Color _lit = Palette.Amber,
        _unlit = Color.Hex("#4A4668");

    readonly Image[] _dots = new Image[3];
    Image _arrow = null!;
    Label _floor = null!;
    LocalisedText? _floorName;
    /// <summary>
    /// The number last passed to ShowFloor, which ShowDirection compares with the destination. It
    /// is 0 until the first readout event.
    /// </summary>
    int _floorNumber;

    /// <summary>Width and height in metres.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>Whether the floor's name is shown, in place of its number and the dots.</summary>
    public bool ShowsFloorName { get; init; }

    protected override void OnCreate()
    {
        const float UNIT = 0.01f;
        // The canvas works in hundredths of a metre: a Size of 0.95 by 0.34 becomes 95 by 34
        // units, and the board's scale of UNIT shrinks it back. Sizes and positions below are in
        // these units.
        var (width, height) = (Size.X / UNIT, Size.Y / UNIT);
        var board = new SceneObject("Board", Transform);
        board.Transform.LocalScale = new Vector3(UNIT);
        board.Add(new Canvas { Size = new Vector2(width, height) });
        for (var i = 0; i < _dots.Length; i++)
        {
            _dots[i] = AddGraphic(new Image { Sprite = Sprite.DISC, Size = new Vector2(5) }, -0.38f * width + 8 * i);
            _dots[i].Enabled = !ShowsFloorName;
        }

        // At a height of 34, a number gets a font size of about 32 and a name 13.6, since a name
        // needs more room across. The name also moves left to stay clear of the arrow.
        var (fontSize, labelX) = ShowsFloorName ? (0.4f * height, -0.2f * width) : (0.94f * height, 4);
        _floor = AddGraphic(
            new Label
            {
                FontSize = fontSize,
                Align = TextAlign.Center,
                Color = _lit,
                Size = new Vector2(0.6f * width, height),
            },
            labelX
        );
        // Stays null in number mode, and ShowFloor picks its branch by that.
        _floorName = ShowsFloorName ? _floor.Object.Add(new LocalisedText { _term = "" }) : null;
        _arrow = AddGraphic(
            new Image
            {
                Sprite = Sprite.ARROW,
                Size = new Vector2(0.44f, 0.41f) * height,
                Color = _lit,
            },
            0.36f * width
        );
        _arrow.Enabled = false;

        T AddGraphic<T>(T graphic, float x)
            where T : Graphic
        {
            graphic.Position = new Vector2(x, 0);
            return new SceneObject(typeof(T).Name, board.Transform).Add(graphic);
        }
    }

    protected override void OnEnable()
    {
        Hear(FloorReadoutBase.OnReadoutFloorChanged, ShowFloor);
        Hear(ElevatorButton.OnButtonSelected, ShowDirection);
        Hear(Elevator.OnArrived, HideDirection);
    }

    void ShowFloor(int number)
    {
        _floorNumber = number;
        var floor = FloorManager.GetFloor(number)?.Data;
        // A number without a registered floor blanks the text instead of failing.
        if (_floorName is null)
            _floor.Content = floor?.FloorLabel ?? "";
        else
            _floorName.Term = floor is null ? "" : $"Floor_{floor.Name}";

        // The dots repeat every three floors: floor 4 lights the dot at index 1, as floor 1 does.
        // A negative remainder, as for -1, lights none.
        for (var i = 0; i < _dots.Length; i++)
            _dots[i].Color = i == number % _dots.Length ? _lit : _unlit;
    }

    void ShowDirection(FloorData destination)
    {
        // Choosing the floor already shown leaves the arrow off. A higher destination keeps the
        // sprite unrotated, a lower one turns it half round.
        _arrow.Enabled = destination.FloorNumber != _floorNumber;
        _arrow.Transform.LocalEuler = new Vector3(0, 0, destination.FloorNumber > _floorNumber ? 0 : 180);
    }

    void HideDirection(Floor _) => _arrow.Enabled = false;
}
