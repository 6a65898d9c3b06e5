namespace Engine;

/// <summary>
/// A world-space UI surface for panels, displays and speech bubbles, read by looking along its forward axis. Its object's scale
/// sets the canvas unit: at 0.01, 100 units are a metre. All graphics are batched into one mesh, rebuilt only after a change.
/// </summary>
public sealed class Canvas : Renderer, ILayoutArea
{
    readonly ShapeBatcher _batcher = new("Canvas");
    readonly List<Graphic> _graphics = [];
    Vector2 _size = new(100, 100);
    bool _isDirty = true;

    public Canvas() => Material = ShapeAtlas.Current.Material;

    public Vector2 Size
    {
        get => _size;
        set
        {
            _size = value;
            if (!HasFlag(LifecycleFlags.Registered))
                return;

            foreach (var child in Transform.ChildList)
                child.Object.Get<LayoutRect>()?.UpdateLayout();
        }
    }

    public Vector2 Pivot => new(0.5f);

    /// <summary>The camera that pointer rays are cast from. Without one, the canvas gets no pointer events.</summary>
    public Camera? EventCamera
    {
        get => field.Live();
        set;
    }

    /// <summary>The active graphics, in draw order.</summary>
    internal IReadOnlyList<Graphic> Graphics
    {
        get
        {
            RebuildIfDirty();
            return _graphics;
        }
    }

    protected internal override Mesh? CurrentMesh
    {
        get
        {
            RebuildIfDirty();
            return _batcher.Mesh.Vertices.Length > 0 ? _batcher.Mesh : null;
        }
    }

    /// <summary>Requests a mesh rebuild before the next draw.</summary>
    internal void MarkDirty() => _isDirty = true;

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Run.Get<CanvasEvents>().Add(this);
        MarkDirty();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Run.Get<CanvasEvents>().Remove(this);
    }

    void RebuildIfDirty()
    {
        if (!_isDirty && !HasStaleGraphic())
            return;

        _isDirty = false;
        _graphics.Clear();
        _batcher.Begin();
        AppendHierarchy(Transform, Matrix4x4.Identity, alpha: 1, opacity: 1);
        _batcher.End();
        Materials = ShapeAtlas.Current.MaterialsFor(_batcher.Textures, Materials);
    }

    void AppendHierarchy(Transform transform, Matrix4x4 toCanvas, float alpha, float opacity)
    {
        if (transform.Object.Get<CanvasGroup>() is { IsActive: true } group)
            (alpha, opacity) = (alpha * group.Alpha, opacity * group.Opacity);

        for (var i = 0; i < transform.Object.Components.Count; i++)
        {
            if (transform.Object.Components[i] is not Graphic { IsActive: true } graphic)
                continue;

            graphic.CacheTransform(toCanvas);
            _graphics.Add(graphic);
            _batcher.ToMesh = toCanvas;
            if (alpha > 0)
                graphic.AppendGeometry(_batcher, alpha * opacity);
        }

        foreach (var child in transform.ChildList)
        {
            // A nested canvas batches its own graphics.
            if (child.Object.ActiveSelf && child.Object.Get<Canvas>() is null)
                AppendHierarchy(child, Graphic.LocalMatrix(child) * toCanvas, alpha, opacity);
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
