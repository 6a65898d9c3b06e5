namespace Engine;

/// <summary>Sets alpha and interactivity for all graphics and controls on its object and its descendants.</summary>
public sealed class CanvasGroup : Component
{
    float _alpha = 1,
        _opacity = 1;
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
        }
    }

    /// <summary>
    /// A second factor, for the window: it changes what the player sees, and nothing that the game can ask, such as the group's bounds.
    /// </summary>
    public float Opacity
    {
        get => _opacity;
        set
        {
            if (_opacity == value)
                return;

            _opacity = value;
            _canvas?.MarkDirty();
            OpacityChanged.Run(value);
        }
    }

    /// <summary>For what belongs to the group but isn't drawn on its canvas.</summary>
    public VXCallback<float> OpacityChanged { get; } = new();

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
