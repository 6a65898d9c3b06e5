namespace Engine;

/// <summary>
/// A sheet in the world that rectangles lie on: panels, displays, speech bubbles. It is read by who looks along its forward.
/// Its own unit is whatever its object's scale makes of it: at a scale of 0.01, 100 units are a metre. All that it shows is
/// one mesh, written again only after a change.
/// </summary>
public sealed class Canvas : Renderer, IArea
{
    readonly ShapeWriter _writer = new("Canvas");
    readonly List<Graphic> _graphics = [];
    Vector2 _size = new(100, 100);
    bool _isChanged = true;

    public Canvas() => Material = ShapeSheet.Current.Material;

    public Vector2 Size
    {
        get => _size;
        set
        {
            _size = value;
            if (!Has(Stage.Registered))
                return;

            foreach (var child in Transform.ChildList)
                child.Object.Get<Rectangle>()?.Refit();
        }
    }

    public Vector2 Pivot => new(0.5f);

    /// <summary>The eye that pointers are aimed with; without one, no pointer finds this canvas.</summary>
    public Camera? EventCamera { get => field.Live(); set; }

    /// <summary>In the order they are drawn.</summary>
    internal IReadOnlyList<Graphic> Graphics
    {
        get
        {
            Refresh();
            return _graphics;
        }
    }

    protected internal override Mesh? Shown
    {
        get
        {
            Refresh();
            return _writer.Mesh.Vertices.Length > 0 ? _writer.Mesh : null;
        }
    }

    /// <summary>Has everything written anew before the next picture.</summary>
    internal void MarkChanged() => _isChanged = true;

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Run.Get<CanvasEvents>().Add(this);
        MarkChanged();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Run.Get<CanvasEvents>().Remove(this);
    }

    void Refresh()
    {
        if (!_isChanged && !HasStaleGraphic())
            return;

        _isChanged = false;
        _graphics.Clear();
        _writer.Begin();
        Write(Transform, Matrix4x4.Identity, 1);
        _writer.End();
        Materials = ShapeSheet.Current.MaterialsFor(_writer.Textures, Materials);
    }

    void Write(Transform place, Matrix4x4 toCanvas, float alpha)
    {
        if (place.Object.Get<CanvasGroup>() is { IsActive: true } group)
            alpha *= group.Alpha;

        for (var i = 0; i < place.Object.Components.Count; i++)
        {
            if (place.Object.Components[i] is not Graphic { IsActive: true } graphic)
                continue;

            graphic.Remember(toCanvas);
            _graphics.Add(graphic);
            _writer.Place = toCanvas;
            if (alpha > 0)
                graphic.Write(_writer, alpha);
        }

        foreach (var child in place.ChildList)
        {
            // A canvas on a canvas looks after its own.
            if (child.Object.ActiveSelf && child.Object.Get<Canvas>() is null)
                Write(child, Graphic.ToParent(child) * toCanvas, alpha);
        }
    }

    bool HasStaleGraphic()
    {
        foreach (var graphic in _graphics)
        {
            if (graphic.IsStale(Transform))
                return true;
        }

        return false;
    }
}
