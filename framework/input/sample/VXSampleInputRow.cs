using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

namespace Vorlix.Sample;

/// <summary>One button on an input panel: its name, and an indicator for each thing that it can tell.</summary>
internal sealed class VXSampleInputRow : Component
{
    internal required Label _label;

    public void SetButton(Button button, Controller controller)
    {
        _label.Words = $"{button}".SplitCamelCase();
        foreach (var indicator in Object.GetAllInChildren<Indicator>())
            indicator.SetButton(button, controller);
    }
}

/// <summary>Shows one thing that a button tells. It goes where the controller has nothing to tell.</summary>
internal abstract class Indicator : Component
{
    protected Button _button;
    protected Controller _controller;

    protected abstract bool IsSupported { get; }

    /// <summary>All that is drawn of it.</summary>
    protected virtual SceneObject Whole => Object;

    public void SetButton(Button button, Controller controller)
    {
        (_button, _controller) = (button, controller);
        Whole.ActiveSelf = IsSupported;
    }
}

internal abstract class Lamp : Indicator
{
    static readonly Color _on = Color.Hex("#8BE36B"), _off = Color.WHITE;

    Image _image = null!;

    protected abstract bool IsOn { get; }

    protected override void OnCreate() => _image = Object.Get<Image>()!;

    protected override void OnTick() => _image.Color = IsOn ? _on : _off;
}

internal sealed class VXSamplePress : Lamp
{
    protected override bool IsSupported => SupportsButton(_button, _controller);

    protected override bool IsOn => GetButton(_button, _controller);
}

internal sealed class VXSampleTouch : Lamp
{
    protected override bool IsSupported => SupportsTouch(_button, _controller);

    protected override bool IsOn => GetTouch(_button, _controller);
}

/// <summary>Fills its image as far as a trigger is pulled. What lies under the image belongs to it.</summary>
internal sealed class VXSampleAxis1D : Indicator
{
    Image _image = null!;

    protected override bool IsSupported => SupportsAxis1D(_button, _controller);

    protected override SceneObject Whole => Transform.Parent!.Object;

    protected override void OnCreate() => _image = Object.Get<Image>()!;

    protected override void OnTick() => _image.FillAmount = GetAxis1D(_button, _controller);
}

/// <summary>Moves as a stick does, on the field that it lies on.</summary>
internal sealed class VXSampleAxis2D : Indicator
{
    const float REACH = 8;

    protected override bool IsSupported => SupportsAxis2D(_button, _controller);

    protected override SceneObject Whole => Transform.Parent!.Object;

    protected override void OnTick() => Transform.LocalPosition = new Vector3(REACH * GetAxis2D(_button, _controller), 0);
}
