namespace Engine;

/// <summary>Fades or switches off everything on its object and below at once.</summary>
public sealed class CanvasGroup : Component
{
    float _alpha = 1;

    public float Alpha
    {
        get => _alpha;
        set
        {
            if (_alpha == value)
                return;

            _alpha = value;
            _canvas?.MarkDirty();
        }
    }

    /// <summary>Whether controls below react at all.</summary>
    public bool IsInteractive { get; set; } = true;

    /// <summary>Whether pointers stop at what is below.</summary>
    public bool BlocksRaycasts { get; set; } = true;

    Canvas? _canvas;

    protected internal override void OnEnable()
    {
        _canvas = Object.GetInParents<Canvas>();
        _canvas?.MarkDirty();
    }

    protected internal override void OnDisable() => _canvas?.MarkDirty();
}
