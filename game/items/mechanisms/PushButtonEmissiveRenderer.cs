/// <summary>Sets the emissive colour of a part of a button from the button's state.</summary>
internal sealed class PushButtonEmissiveRenderer : Component
{
    /// <summary>Defaults to the button's own behaviour data.</summary>
    internal ButtonBehaviorData? _behaviorOverride;

    internal float _colorTweenLength = 0.1f; // seconds

    Renderer? _renderer;
    int _propID;
    Color _emissiveColor;
    /// <summary>
    /// Stays null until UpdateColor first gets past its guard, so OnDisable has nothing to apply
    /// before then.
    /// </summary>
    Color? _targetColor;

    public void Initialize(ButtonBehaviorData data)
    {
        // An override that is already set wins over the button's data.
        _behaviorOverride ??= data;
        _renderer = Object.Get<Renderer>();
        _propID = ShaderProperty.Id(_behaviorOverride.Colors.colorProperty);
    }

    public void UpdateColor(bool canBeSelected, bool activated, bool instantly)
    {
        // Before Initialize, or on an object without a renderer, the call does nothing.
        if (_renderer is null || _behaviorOverride is null)
            return;

        _emissiveColor = _renderer.Properties.GetColor(_propID);
        // Ends the fade still running under this object's id, or two fades would write the same
        // property.
        Tween.Kill(Object.Id);
        var colors = _behaviorOverride.Colors;
        // Being unselectable outranks being pressed: canBeSelected false with activated true gives
        // the disabled colour.
        var target =
            !canBeSelected ? colors.disabled
            : activated ? colors.pressed
            : colors.unpressed;
        _targetColor = target;
        if (instantly)
            ApplyColor(target);
        else
            Tween.Value(_emissiveColor, target, _colorTweenLength, ApplyColor).Id(Object.Id).Unscaled();
    }

    public void SetLightColor() => _renderer?.SetInstancedProperty(_propID, _emissiveColor);

    protected override void OnDisable()
    {
        Tween.Kill(Object.Id);
        // Jumps to the end colour, so a fade cut off 0.04 s into its 0.1 s doesn't leave a mixed
        // colour.
        if (_targetColor is { } target)
            ApplyColor(target);
    }

    void ApplyColor(Color color)
    {
        _emissiveColor = color;
        SetLightColor();
    }
}
