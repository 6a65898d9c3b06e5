namespace Engine;

/// <summary>Sets alpha and interactivity for all graphics and controls on its object and its descendants.</summary>
public sealed class CanvasGroup : Component
{
    float _alpha = 1;
    Canvas? _canvas;

    public float Alpha
    {
        get => _alpha;
        set
        {
            if (_alpha == value)
                return;

            _alpha = value;
            _canvas?.MarkDirty();
            AlphaChanged.Run(value);
        }
    }

    /// <summary>For what belongs to the group but isn't drawn on its canvas.</summary>
    public VXCallback<float> AlphaChanged { get; } = new();

    /// <summary>Whether the group's controls take input.</summary>
    public bool IsInteractive { get; set; } = true;

    /// <summary>Whether pointer raycasts hit the group's graphics.</summary>
    public bool BlocksRaycasts { get; set; } = true;

    protected internal override void OnEnable()
    {
        _canvas = Object.GetInParents<Canvas>();
        _canvas?.MarkDirty();
    }

    protected internal override void OnDisable() => _canvas?.MarkDirty();
}
