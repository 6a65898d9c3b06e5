namespace Engine;

/// <summary>A rectangle that shows something. All graphics of a canvas are drawn together, those further down over those further up.</summary>
public abstract class Graphic : LayoutRect
{
    Color _color = Color.WHITE;
    Shading _shading = Shading.FLAT;
    Matrix4x4 _toCanvas;
    int _cachedVersion;

    public Color Color { get => _color; set => SetAndMarkDirty(ref _color, value); }

    /// <summary>By default it shows its colours as they are, whatever the light; give it a glow for displays.</summary>
    public Shading Shading { get => _shading; set => SetAndMarkDirty(ref _shading, value); }

    /// <summary>Whether pointers stop here, or go on to what lies behind.</summary>
    public bool BlocksRaycasts { get; set; } = true;

    /// <param name="batcher">Stands in the rectangle's own space.</param>
    /// <param name="alpha">Of the groups that it belongs to.</param>
    internal abstract void AppendGeometry(ShapeBatcher batcher, float alpha);

    internal static Matrix4x4 LocalMatrix(Transform node) =>
        Matrix4x4.CreateScale(node.LocalScale) * Matrix4x4.CreateFromQuaternion(node.LocalRotation) * Matrix4x4.CreateTranslation(node.LocalPosition);

    internal void CacheTransform(Matrix4x4 toCanvas)
    {
        _toCanvas = toCanvas;
        _cachedVersion = Transform.Version;
        // Versions count only what changes after somebody has looked.
        _ = Transform.ToWorld;
    }

    /// <summary>Whether it was changed or moved on its canvas, by whatever means, since it was written.</summary>
    internal virtual bool IsStale(Transform canvas)
    {
        if (_cachedVersion == Transform.Version)
            return false;

        // It has moved in the world; mostly because the whole canvas did.
        var toCanvas = Matrix4x4.Identity;
        for (var node = Transform; node != canvas; node = node.Parent)
        {
            if (node is null)
            {
                // It hangs elsewhere by now, and the canvas there has not heard of it yet.
                UpdateLayout();
                return true;
            }

            toCanvas *= LocalMatrix(node);
        }

        var before = _toCanvas;
        CacheTransform(toCanvas);
        return toCanvas != before;
    }

    protected internal override void OnEnable() => MarkDirty();

    protected internal override void OnDisable() => MarkDirty();

    protected override void OnLayoutChanged() => MarkDirty();

    /// <summary>Has the canvas written anew before its next picture.</summary>
    protected void MarkDirty() => Canvas?.MarkDirty();

    protected void SetAndMarkDirty<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        if (IsLaidOut)
            MarkDirty();
    }
}
