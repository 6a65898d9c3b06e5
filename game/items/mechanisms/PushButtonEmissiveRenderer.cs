using Vorlix;

/// <summary>A part of a button that glows by what the button is up to.</summary>
internal sealed class PushButtonEmissiveRenderer : Component
{
    const float COLOR_TWEEN_LENGTH = 0.1f;    // seconds

    /// <summary>The button's own, if not set.</summary>
    internal ButtonBehaviorData? _behaviorOverride;

    Renderer? _renderer;
    int _propID;
    Color? _target;

    public void Initialize(ButtonBehaviorData data)
    {
        _behaviorOverride ??= data;
        _renderer = Object.Get<Renderer>();
        _propID = ShaderProperty.Id(_behaviorOverride.Colors.colorProperty);
    }

    public void UpdateColor(bool canBeSelected, bool activated, bool instantly)
    {
        if (_renderer is null || _behaviorOverride is null)
            return;

        var shown = _renderer.Properties.GetColor(_propID);
        Tween.Kill(Object.Id);
        var colors = _behaviorOverride.Colors;
        var target = !canBeSelected ? colors.disabled : activated ? colors.pressed : colors.unpressed;
        _target = target;
        if (instantly)
            SetLightColor(target);
        else
            Tween.Value(shown, target, COLOR_TWEEN_LENGTH, SetLightColor).Id(Object.Id).Unscaled();
    }

    protected override void OnDisable()
    {
        Tween.Kill(Object.Id);
        if (_target is { } target)
            SetLightColor(target);
    }

    void SetLightColor(Color color) => _renderer?.SetInstancedProperty(_propID, color);
}
