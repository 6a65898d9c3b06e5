namespace Engine;

/// <summary>A canvas or rectangle that child rectangles are anchored in.</summary>
internal interface ILayoutArea
{
    Vector2 Size { get; }

    /// <summary>The area's origin, normalized: (0, 0) is the lower left corner, (1, 1) the upper right.</summary>
    Vector2 Pivot { get; }
}

/// <summary>
/// An anchored rectangle on a canvas. Its two anchors are points in the parent area. If they coincide, the rectangle keeps its
/// size and follows that point; if they lie apart, it stretches with the span between them.
/// </summary>
public class LayoutRect : Component, ILayoutArea
{
    Vector2 _anchorMin = new(0.5f),
        _anchorMax = new(0.5f),
        _pivot = new(0.5f);
    Vector2 _size,
        _sizeOffset,
        _position;

    // Where the anchors put the pivot. The rest of the transform's local position is Position, however it was set.
    Vector2 _anchorPoint;
    ILayoutArea? _parentArea;
    bool _isLaidOut;

    /// <summary>The lower left anchor, from 0 to 1 across the parent area.</summary>
    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => SetAndUpdateLayout(ref _anchorMin, value);
    }

    /// <summary>The upper right anchor.</summary>
    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => SetAndUpdateLayout(ref _anchorMax, value);
    }

    /// <summary>Sets both anchors to one point.</summary>
    public Vector2 Anchor
    {
        get => _anchorMin;
        set
        {
            _anchorMin = value;
            AnchorMax = value;
        }
    }

    /// <summary>The normalized point that lies at the object's origin, about which the rectangle rotates and scales.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set => SetAndUpdateLayout(ref _pivot, value);
    }

    /// <summary>Offset of the pivot from the anchors.</summary>
    public Vector2 Position
    {
        get => _isLaidOut ? LocalXY - _anchorPoint : _position;
        set
        {
            _position = value;
            if (_isLaidOut)
                LocalXY = _anchorPoint + value;
        }
    }

    /// <summary>The rectangle's size minus the span between its anchors; negative for a margin.</summary>
    public Vector2 SizeOffset
    {
        get => _sizeOffset;
        set => SetAndUpdateLayout(ref _sizeOffset, value);
    }

    public Vector2 Size
    {
        get => _isLaidOut ? _size : _sizeOffset;
        set => SizeOffset = value - (_isLaidOut ? AnchorSpan : Vector2.Zero);
    }

    /// <summary>The nearest canvas up the hierarchy, or null.</summary>
    public Canvas? Canvas => Object.GetInParents<Canvas>();

    /// <summary>The lower left corner, in local space.</summary>
    public Vector2 MinCorner => -_pivot * Size;
    public Vector2 MaxCorner => MinCorner + Size;

    Vector2 ILayoutArea.Size
    {
        get
        {
            EnsureLayout();
            return _size;
        }
    }

    Vector2 LocalXY
    {
        get => new(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        set => Transform.LocalPosition = new Vector3(value, Transform.LocalPosition.Z);
    }

    protected bool IsLaidOut => _isLaidOut;

    ILayoutArea? ParentArea => Transform.Parent?.Object.Get<ILayoutArea>();

    Vector2 AnchorSpan => (_anchorMax - _anchorMin) * (ParentArea?.Size ?? Vector2.Zero);

    /// <summary>Stretches the rectangle over its parent area, less a margin on every side.</summary>
    public void Stretch(float margin = 0)
    {
        _anchorMin = Vector2.Zero;
        _anchorMax = Vector2.One;
        _sizeOffset = new Vector2(-2 * margin);
        UpdateLayout();
    }

    /// <summary>World position of a point of the rectangle, given from 0 to 1 on both axes.</summary>
    public Vector3 PointAt(Vector2 normalized) => Transform.PointToWorld(new Vector3(MinCorner + normalized * Size, 0));

    public bool Contains(Vector2 local) => Vector2.Clamp(local, MinCorner, MaxCorner) == local;

    /// <summary>
    /// Projects a screen point through the camera onto the rectangle's plane. False if the plane is edge-on or behind the camera.
    /// </summary>
    public bool TryProject(Vector2 screenPoint, Camera camera, out Vector3 world)
    {
        var (origin, direction) = camera.ScreenRay(screenPoint);
        return TryIntersectPlane(origin, direction, out world, out _);
    }

    internal bool TryIntersectPlane(Vector3 origin, Vector3 direction, out Vector3 world, out float distance)
    {
        var slope = Vector3.Dot(direction, Transform.Forward);
        distance = MathF.Abs(slope) < 1e-6f ? -1 : Vector3.Dot(Transform.Position - origin, Transform.Forward) / slope;
        world = origin + direction * distance;
        return distance >= 0;
    }

    protected internal override void OnRegister() => EnsureLayout();

    /// <summary>Called after the rectangle's size and position have been recomputed.</summary>
    protected virtual void OnLayoutChanged() { }

    // Before the first layout, properties may be set in any order; after it, each change applies at once.
    void EnsureLayout()
    {
        if (_isLaidOut)
            return;

        _isLaidOut = true;
        _parentArea = ParentArea;
        LocalXY += _position;
        ComputeLayout();
    }

    void ComputeLayout()
    {
        var parent = ParentArea;
        var anchorPoint = parent is null ? Vector2.Zero : parent.Size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot - parent.Pivot);
        // After reparenting, keep the local position that the caller chose.
        if (parent == _parentArea && anchorPoint != _anchorPoint)
            LocalXY += anchorPoint - _anchorPoint;

        (_parentArea, _anchorPoint) = (parent, anchorPoint);

        _size = Vector2.Max(Vector2.Zero, AnchorSpan + _sizeOffset);
        foreach (var child in Transform.ChildList)
            child.Object.Get<LayoutRect>()?.UpdateLayout();

        OnLayoutChanged();
    }

    internal void UpdateLayout()
    {
        if (_isLaidOut)
            ComputeLayout();
    }

    void SetAndUpdateLayout(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;

        field = value;
        UpdateLayout();
    }
}
