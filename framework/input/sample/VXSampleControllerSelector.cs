using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

namespace Vorlix.Sample;

/// <summary>A tile for one control type. Holding any button on such a controller for a second selects it.</summary>
internal sealed class VXSampleControllerSelector : Component
{
    const float HOLD_SECONDS = 1;

    internal ControlType controlType;
    internal required Image fillImage;

    /// <summary>Covers the tile if the game doesn't support the control type.</summary>
    internal required Image disabledImage;

    // Hold progress in seconds.
    float _selectionVal;

    Controller Controller =>
        controlType switch
        {
            ControlType.HandControllers => Controller.AnyHandController,
            ControlType.Gamepad => Controller.Gamepad,
            ControlType.Mobile3DOFController => Controller.Mobile3DOFController,
            ControlType.ClickRemote => Controller.ClickRemote,
            _ => Controller.None,
        };

    protected override void OnStart()
    {
        disabledImage.Enabled = !SupportsControlType(controlType);
        if (GetActiveControlType() != ControlType.None)
            Object.ActiveSelf = false;
        else if (SupportsControlType(controlType))
            StartRoutine(WaitForSelection());
    }

    IEnumerator WaitForSelection()
    {
        while (GetActiveControlType() == ControlType.None)
        {
            _selectionVal = Math.Max(0, _selectionVal + (GetButton(Button.Any, Controller) ? Time.Delta : -Time.Delta));
            fillImage.FillAmount = _selectionVal;
            if (_selectionVal >= HOLD_SECONDS)
                SetActiveControlType(controlType);

            yield return null;
        }
    }
}

/// <summary>Parent of the selector tiles. Deactivates itself once a control type is chosen.</summary>
internal sealed class VXSampleControllerSelectorContainer : Component
{
    protected override void OnEnable()
    {
        if (GetActiveControlType() == ControlType.None)
            Hear(VXInput.Events.OnControlTypeChanged, Close);
        else
            Object.ActiveSelf = false;
    }

    void Close(ControlType chosen) => Object.ActiveSelf = false;
}
