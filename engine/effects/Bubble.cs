namespace Engine;

/// <summary>
/// What somebody says: a cream pebble with a tail towards the speaker, turned to the player. Keep it to three short lines.
/// The words appear as if they were spoken.
/// </summary>
public sealed class Bubble : Component
{
    const float UNIT = 0.01f;
    const float PADDING = 7;
    const float TAIL_LENGTH = 16;

    readonly Action _vanish;
    Canvas _canvas = null!;
    Label _label = null!;
    Image _pebble = null!;
    BubbleTail _tail = null!;
    Typewriter _typewriter = null!;

    public Bubble() => _vanish = () => _canvas.Enabled = false;

    /// <summary>Where the tail points: the speaker's head. Without one there is no tail.</summary>
    public Transform? Speaker { get => field.Live(); set; }

    public Color Color { get; init; } = Color.Hex("#F6EAD2");
    public Color Ink { get; init; } = Color.Hex("#2A2F4F");

    /// <summary>Metres; see <see cref="TextBlock.Size"/>.</summary>
    public float LetterSize { get; init; } = 0.07f;

    /// <summary>Metres that a line may be long.</summary>
    public float MaxWidth { get; init; } = 0.95f;

    /// <summary>The typing speed between punctuation marks.</summary>
    public float CharactersPerSecond { get; init; } = 45;

    public bool IsShown { get; private set; }

    public bool IsTyping => IsShown && _typewriter.IsTyping;

    /// <summary>Shows these words instead of any before.</summary>
    public void Say(string words)
    {
        _typewriter.Type(words);
        var room = _label.Block.MeasureBalanced(MaxWidth / UNIT);
        _label.Size = room;
        _pebble.Size = room + new Vector2(2 * PADDING, 1.3f * PADDING);
        _pebble.Radius = Math.Min(_pebble.Size.Y * 0.45f, 2 * PADDING);
        if (IsShown)
            return;

        IsShown = _canvas.Enabled = true;
        FacePlayer();
        Scale(1, 0.25f).Ease(Ease.OutBack);
    }

    /// <summary>All words at once, for who reads faster.</summary>
    public void FinishTyping() => _typewriter.Skip();

    public void Hide()
    {
        if (!IsShown)
            return;

        IsShown = false;
        Scale(0, 0.15f).Ease(Ease.InQuad).OnComplete(_vanish);
    }

    protected internal override void OnRegister()
    {
        var sheet = new SceneObject("Bubble", Transform);
        sheet.Transform.LocalScale = Vector3.Zero;
        _canvas = sheet.Add(new Canvas { Enabled = false });
        _tail = new SceneObject("Tail", sheet.Transform).Add(new BubbleTail { Color = Color, Width = 8 });
        _pebble = new SceneObject("Pebble", sheet.Transform).Add(new Image { Color = Color });
        _label = new SceneObject("Words", sheet.Transform).Add(new Label { Color = Ink, FontSize = LetterSize / UNIT });
        _typewriter = _label.Object.Add(new Typewriter(_label.Block) { WaitNormal = 1 / CharactersPerSecond });
    }

    protected internal override void OnLate()
    {
        if (IsShown)
            FacePlayer();
    }

    Tween Scale(float scale, float seconds)
    {
        Tween.Kill(this);
        return Tween.Scale(_canvas.Transform, scale * UNIT, seconds).Target(this);
    }

    void FacePlayer()
    {
        if (Screen.MainCamera is not { } eye)
            return;

        // Level with the picture, or lines beside its middle would slant. Who looks straight up or down keeps what he saw.
        var ahead = eye.Transform.Forward with { Y = 0 };
        if (ahead.LengthSquared() > 0.01f)
            _canvas.Transform.Rotation = Rotations.Look(ahead);

        PointTail();
    }

    void PointTail()
    {
        _tail.Enabled = Speaker is not null;
        if (Speaker is not { } speaker)
            return;

        var towards = Vector3.Transform(speaker.Position - _canvas.Transform.Position, Quaternion.Conjugate(_canvas.Transform.Rotation)) / UNIT;
        var mouth = new Vector2(towards.X, towards.Y);
        var inside = _pebble.Size / 2 - new Vector2(2 * PADDING, PADDING / 2);
        var root = Vector2.Clamp(mouth, -inside, inside);
        var way = mouth - root;
        var tip = root + way * Math.Min(1, (TAIL_LENGTH + PADDING) / Math.Max(way.Length(), 0.01f));
        // A nod of the head is no reason to draw everything anew.
        if (Vector2.Distance(tip, _tail.Tip) + Vector2.Distance(root, _tail.Root) > 0.3f)
            (_tail.Root, _tail.Tip) = (root, tip);
    }
}
