namespace Engine;

/// <summary>A visible canvas element. A canvas draws its graphics in hierarchy order, later ones on top.</summary>
public abstract class Graphic : LayoutRect
{
    Color _color = Color.WHITE;
    Shading _shading = Shading.FLAT;
    Matrix4x4 _toCanvas;
    int _cachedVersion;

    public Color Color
    {
        get => _color;
        set => SetAndMarkDirty(ref _color, value);
    }

    /// <summary>How the graphic is shaded. Unlit by default; add glow for displays.</summary>
    public Shading Shading
    {
        get => _shading;
        set => SetAndMarkDirty(ref _shading, value);
    }

    /// <summary>Whether pointer raycasts hit this graphic instead of passing through it.</summary>
    public bool BlocksRaycasts { get; set; } = true;

    /// <param name="batcher">Already set to this graphic's local space.</param>
    /// <param name="alpha">The combined alpha of the graphic's canvas groups.</param>
    internal abstract void AppendGeometry(ShapeBatcher batcher, float alpha);

    internal static Matrix4x4 LocalMatrix(Transform node) =>
        Matrix4x4.CreateScale(node.LocalScale)
        * Matrix4x4.CreateFromQuaternion(node.LocalRotation)
        * Matrix4x4.CreateTranslation(node.LocalPosition);

    internal void CacheTransform(Matrix4x4 toCanvas)
    {
        _toCanvas = toCanvas;
        _cachedVersion = Transform.Version;
        // A transform's version only advances once its world matrix has been read.
        _ = Transform.ToWorld;
    }

    /// <summary>Whether the graphic has changed or moved relative to its canvas since the last mesh rebuild.</summary>
    internal virtual bool IsStale(Transform canvas)
    {
        if (_cachedVersion == Transform.Version)
            return false;

        // The world transform changed, usually because the whole canvas moved.
        var toCanvas = Matrix4x4.Identity;
        for (var node = Transform; node != canvas; node = node.Parent)
        {
            if (node is null)
            {
                // The graphic was reparented, and its new canvas has not been marked dirty yet.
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

    /// <summary>Requests a rebuild of the canvas mesh before the next draw.</summary>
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
