using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

namespace Vorlix.Sample;

/// <summary>One button on an input panel: its name, and an indicator for each kind of input it supports.</summary>
internal sealed class VXSampleInputRow : Component
{
    internal required Label _label;

    public void SetButton(Button button, Controller controller)
    {
        _label.Content = $"{button}".SplitCamelCase();
        foreach (var indicator in Object.GetAllInChildren<InputIndicator>())
            indicator.SetButton(button, controller);
    }
}

/// <summary>Displays one kind of input of a button. Hidden if the controller doesn't support it.</summary>
internal abstract class InputIndicator : Component
{
    protected Button _button;
    protected Controller _controller;

    protected abstract bool IsSupported { get; }

    /// <summary>The object that holds all of the indicator's visuals.</summary>
    protected virtual SceneObject VisualRoot => Object;

    public void SetButton(Button button, Controller controller)
    {
        (_button, _controller) = (button, controller);
        VisualRoot.ActiveSelf = IsSupported;
    }
}

internal abstract class InputLamp : InputIndicator
{
    static readonly Color _on = Color.Hex("#8BE36B"),
        _off = Color.WHITE;

    Image _image = null!;

    protected abstract bool IsOn { get; }

    protected override void OnCreate() => _image = Object.Get<Image>()!;

    protected override void OnTick() => _image.Color = IsOn ? _on : _off;
}

internal sealed class VXSamplePress : InputLamp
{
    protected override bool IsSupported => SupportsButton(_button, _controller);

    protected override bool IsOn => GetButton(_button, _controller);
}

internal sealed class VXSampleTouch : InputLamp
{
    protected override bool IsSupported => SupportsTouch(_button, _controller);

    protected override bool IsOn => GetTouch(_button, _controller);
}

/// <summary>Fills its image by the trigger's value. The image's parent is the bar's background.</summary>
internal sealed class VXSampleAxis1D : InputIndicator
{
    Image _image = null!;

    protected override bool IsSupported => SupportsAxis1D(_button, _controller);

    protected override SceneObject VisualRoot => Transform.Parent!.Object;

    protected override void OnCreate() => _image = Object.Get<Image>()!;

    protected override void OnTick() => _image.FillAmount = GetAxis1D(_button, _controller);
}

/// <summary>Moves a dot over its parent background to show the stick's position.</summary>
internal sealed class VXSampleAxis2D : InputIndicator
{
    const float MAX_OFFSET = 8;

    protected override bool IsSupported => SupportsAxis2D(_button, _controller);

    protected override SceneObject VisualRoot => Transform.Parent!.Object;

    protected override void OnTick() => Transform.LocalPosition = new Vector3(MAX_OFFSET * GetAxis2D(_button, _controller), 0);
}
