namespace Engine;

/// <summary>A rectangle that shows something. All graphics of a canvas are drawn together, those further down over those further up.</summary>
public abstract class Graphic : Rectangle
{
    Color _color = Color.WHITE;
    Look _look = Look.FLAT;
    Matrix4x4 _toCanvas;
    int _seenVersion;

    public Color Color { get => _color; set => Change(ref _color, value); }

    /// <summary>By default it shows its colours as they are, whatever the light; give it a glow for displays.</summary>
    public Look Look { get => _look; set => Change(ref _look, value); }

    /// <summary>Whether pointers stop here, or go on to what lies behind.</summary>
    public bool CatchesPointers { get; set; } = true;

    /// <param name="writer">Stands in the rectangle's own space.</param>
    /// <param name="alpha">Of the groups that it belongs to.</param>
    internal abstract void Write(ShapeWriter writer, float alpha);

    internal static Matrix4x4 ToParent(Transform place) =>
        Matrix4x4.CreateScale(place.LocalScale) * Matrix4x4.CreateFromQuaternion(place.LocalRotation) * Matrix4x4.CreateTranslation(place.LocalPosition);

    internal void Remember(Matrix4x4 toCanvas)
    {
        _toCanvas = toCanvas;
        _seenVersion = Transform.Version;
        // Versions count only what changes after somebody has looked.
        _ = Transform.ToWorld;
    }

    /// <summary>Whether it was changed or moved on its canvas, by whatever means, since it was written.</summary>
    internal virtual bool IsStale(Transform canvas)
    {
        if (_seenVersion == Transform.Version)
            return false;

        // It has moved in the world; mostly because the whole canvas did.
        var toCanvas = Matrix4x4.Identity;
        for (var place = Transform; place != canvas; place = place.Parent)
        {
            if (place is null)
            {
                // It hangs elsewhere by now, and the canvas there has not heard of it yet.
                Refit();
                return true;
            }

            toCanvas *= ToParent(place);
        }

        var before = _toCanvas;
        Remember(toCanvas);
        return toCanvas != before;
    }

    protected internal override void OnEnable() => MarkChanged();

    protected internal override void OnDisable() => MarkChanged();

    protected override void OnMoved() => MarkChanged();

    /// <summary>Has the canvas written anew before its next picture.</summary>
    protected void MarkChanged() => Canvas?.MarkChanged();

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        if (IsPlaced)
            MarkChanged();
    }
}
