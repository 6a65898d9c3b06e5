/// <summary>The board above the elevator doors. It tells where the cabin is, which is never here.</summary>
public sealed class FloorDisplay : Component
{
    const float SECONDS_A_FLOOR = 1.15f;
    const float HEARD_FROM = 4;               // floors

    static readonly Color _lit = Color.Hex("#FFC247"), _unlit = Color.Hex("#4A4668");

    // The building has eight floors, and a ninth that nobody talks about.
    static readonly string[] _floors = ["B", "L", "1", "2", "3", "4", "5", "6", "7", "8", "9"];
    const int HERE = 1;

    readonly Image[] _dots = new Image[3];
    Label _number = null!;
    Image _arrow = null!;
    Voice? _hum;
    int _floor = 8, _goal = 8;

    /// <summary>Metres.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>The cabin rushes past this floor.</summary>
    public event Action? Passed;

    bool IsMoving => _floor != _goal;

    protected override void OnCreate()
    {
        const float UNIT = 0.01f;
        var board = new SceneObject("Board", Transform);
        board.Transform.LocalScale = new Vector3(UNIT);
        board.Add(new Canvas { Size = Size / UNIT });
        for (var i = 0; i < _dots.Length; i++)
            _dots[i] = Put(new Image { Sprite = Sprite.DISC, Size = new Vector2(5) }, -36 + 8 * i);

        _number = Put(new Label { LetterSize = 32, Align = TextAlign.Center, Color = _lit, Size = new Vector2(40, 34) }, 4);
        _arrow = Put(new Image { Sprite = Sprite.ARROW, Size = new Vector2(15, 14), Color = _lit }, 34);

        T Put<T>(T graphic, float x) where T : Graphic
        {
            graphic.Position = new Vector2(x, 0);
            return new SceneObject(typeof(T).Name, board.Transform).Add(graphic);
        }
    }

    protected override void OnStart()
    {
        _hum = Sound.Follow("Elevator_Hum_Loop", Transform, volume: 0);
        StartRoutine(Travel());
    }

    protected override void OnTick()
    {
        var nearness = IsMoving ? Math.Max(0, 1 - Math.Abs(_floor - HERE) / HEARD_FROM) : 0;
        _hum?.Volume = Scalars.Towards(_hum.Volume, nearness, Time.Delta);
    }

    /// <summary>Somebody above always needs it more.</summary>
    IEnumerator Travel()
    {
        Show();
        while (true)
        {
            yield return Wait.Seconds(Dice.Game.Range(2f, 5f));
            while (_goal == _floor || _goal == HERE)
                _goal = Dice.Game.Range(0, _floors.Length);

            while (IsMoving)
            {
                Show();
                yield return Wait.Seconds(SECONDS_A_FLOOR);
                _floor += Math.Sign(_goal - _floor);
                if (_floor == HERE)
                    Passed?.Invoke();
            }

            Show();
        }
    }

    void Show()
    {
        _number.Words = _floors[_floor];
        _arrow.Enabled = IsMoving;
        _arrow.Transform.LocalEuler = new Vector3(0, 0, _goal > _floor ? 0 : 180);
        for (var i = 0; i < _dots.Length; i++)
            _dots[i].Color = i == _floor % _dots.Length ? _lit : _unlit;
    }
}
