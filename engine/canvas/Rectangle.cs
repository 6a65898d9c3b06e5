namespace Engine;

/// <summary>What rectangles can lie in.</summary>
internal interface IArea
{
    Vector2 Size { get; }

    /// <summary>Which point of it is its own zero: (0, 0) the lower left corner, (1, 1) the upper right.</summary>
    Vector2 Pivot { get; }
}

/// <summary>
/// A place on a canvas. It hangs on two anchors, points of the rectangle or canvas above it: where they are one, it keeps its
/// size and moves with that point; where they lie apart, it stretches with what is between them.
/// </summary>
public class Rectangle : Component, IArea
{
    Vector2 _lowAnchor = new(0.5f), _highAnchor = new(0.5f), _pivot = new(0.5f);
    Vector2 _size, _overhang, _position;
    // Where the anchors hold the pivot. What the transform has beyond it is the rectangle's own position, whoever moved it there.
    Vector2 _hold;
    IArea? _above;
    bool _isPlaced;

    /// <summary>The lower left anchor, from 0 to 1 across the area above.</summary>
    public Vector2 LowAnchor { get => _lowAnchor; set => Change(ref _lowAnchor, value); }

    /// <summary>The upper right anchor.</summary>
    public Vector2 HighAnchor { get => _highAnchor; set => Change(ref _highAnchor, value); }

    /// <summary>Both anchors at one point.</summary>
    public Vector2 Anchor
    {
        get => _lowAnchor;
        set
        {
            _lowAnchor = value;
            HighAnchor = value;
        }
    }

    /// <summary>The point that stands on the object's own: it is turned and scaled about it.</summary>
    public Vector2 Pivot { get => _pivot; set => Change(ref _pivot, value); }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 Position
    {
        get => _isPlaced ? Place - _hold : _position;
        set
        {
            _position = value;
            if (_isPlaced)
                Place = _hold + value;
        }
    }

    /// <summary>How much larger it is than the space between its anchors; negative for a margin.</summary>
    public Vector2 Overhang { get => _overhang; set => Change(ref _overhang, value); }

    public Vector2 Size
    {
        get => _isPlaced ? _size : _overhang;
        set => Overhang = value - (_isPlaced ? Span : Vector2.Zero);
    }

    /// <summary>The canvas that it belongs to, or null.</summary>
    public Canvas? Canvas => Object.GetInParents<Canvas>();

    /// <summary>Corners in the object's own space.</summary>
    public Vector2 LowCorner => -_pivot * Size;
    public Vector2 HighCorner => LowCorner + Size;

    Vector2 IArea.Size
    {
        get
        {
            Settle();
            return _size;
        }
    }

    Vector2 Place
    {
        get => new(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        set => Transform.LocalPosition = new Vector3(value, Transform.LocalPosition.Z);
    }

    protected bool IsPlaced => _isPlaced;

    IArea? Above => Transform.Parent?.Object.Get<IArea>();

    Vector2 Span => (_highAnchor - _lowAnchor) * (Above?.Size ?? Vector2.Zero);

    /// <summary>All of the area above, less a margin on every side.</summary>
    public void Stretch(float margin = 0)
    {
        (_lowAnchor, _highAnchor, _overhang) = (Vector2.Zero, Vector2.One, new Vector2(-2 * margin));
        Refit();
    }

    /// <summary>Where a point of the rectangle, from 0 to 1 on both axes, is in the world.</summary>
    public Vector3 PointAt(Vector2 share) => Transform.PointToWorld(new Vector3(LowCorner + share * Size, 0));

    public bool Contains(Vector2 local) => Vector2.Clamp(local, LowCorner, HighCorner) == local;

    /// <summary>
    /// Lays a point of the screen, as the camera sees it, onto the rectangle's plane. False if the plane is edge-on or behind.
    /// </summary>
    public bool TryProject(Vector2 screenPoint, Camera camera, out Vector3 world)
    {
        var (origin, direction) = camera.Ray(screenPoint);
        return TryMeet(origin, direction, out world, out _);
    }

    internal bool TryMeet(Vector3 origin, Vector3 direction, out Vector3 world, out float distance)
    {
        var slope = Vector3.Dot(direction, Transform.Forward);
        distance = MathF.Abs(slope) < 1e-6f ? -1 : Vector3.Dot(Transform.Position - origin, Transform.Forward) / slope;
        world = origin + direction * distance;
        return distance >= 0;
    }

    protected internal override void OnRegister() => Settle();

    /// <summary>Its size or place within the canvas is not what it was.</summary>
    protected virtual void OnMoved() { }

    // The fields may be set in any order before the scene stands; from then on a change shows at once.
    void Settle()
    {
        if (_isPlaced)
            return;

        _isPlaced = true;
        _above = Above;
        Place += _position;
        Fit();
    }

    void Fit()
    {
        var above = Above;
        var hold = above is null ? Vector2.Zero : above.Size * (_lowAnchor + (_highAnchor - _lowAnchor) * _pivot - above.Pivot);
        // Whoever hung it somewhere else has also said where it is to be there.
        if (above == _above && hold != _hold)
            Place += hold - _hold;

        (_above, _hold) = (above, hold);

        _size = Vector2.Max(Vector2.Zero, Span + _overhang);
        foreach (var child in Transform.ChildList)
            child.Object.Get<Rectangle>()?.Refit();

        OnMoved();
    }

    internal void Refit()
    {
        if (_isPlaced)
            Fit();
    }

    void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;

        field = value;
        Refit();
    }
}
