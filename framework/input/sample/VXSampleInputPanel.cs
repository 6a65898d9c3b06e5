/*
 * Builds a button chart for one controller at start, then shows it according to the active control
 * type. OnStart deactivates the object if the controller has no model; otherwise it creates the
 * rows, which lower _rowOffset and stretch _rect as they go. Only then does it level heights with
 * the other panels and start the routine that toggles the canvas.
 */
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

namespace Vorlix.Sample;

/// <summary>Lists one controller's buttons, a row each, and grows to fit. All panels in a scene match the tallest.</summary>
internal sealed class VXSampleInputPanel : Component
{
    const float ROW_HEIGHT = 26;
    const float BOTTOM_PADDING = 12;

    internal Controller controller;

    /// <summary>The buttons to list, from top to bottom. Those that the controller lacks are skipped.</summary>
    internal IReadOnlyList<Button> buttons = [];

    internal required Label controllerLabel;
    internal required Template rowTemplate;

    LayoutRect _rect = null!;
    /// <summary>
    /// Y position of the next row. It starts below the label and drops by ROW_HEIGHT per row: -42,
    /// -68, -94.
    /// </summary>
    float _rowOffset = -42;

    ControlType ControlType =>
        controller switch
        {
            Controller.LHandController or Controller.RHandController => ControlType.HandControllers,
            Controller.ClickRemote => ControlType.ClickRemote,
            Controller.Mobile3DOFController => ControlType.Mobile3DOFController,
            Controller.Gamepad => ControlType.Gamepad,
            _ => ControlType.None,
        };

    protected override void OnStart()
    {
        if (GetControllerModel(controller) == VRController.None)
        {
            Log.Info(
                "Input chart was disabled because no controller was found for "
                    + controller
                    + ". This means that the associated ControlType is disabled in Vorlix's Input Settings, or no compatible controller exists for the current platform."
            );
            Object.ActiveSelf = false;
            return;
        }

        controllerLabel.Content = controller + " | " + GetControllerModel(controller);
        // Must be set before the loop, since CreateDisplayRow resizes it.
        _rect = Object.Get<LayoutRect>()!;
        foreach (var button in buttons)
        {
            if (SupportsVirtualButton(button, controller))
                CreateDisplayRow(button);
        }

        ConformHeights();
        StartRoutine(ShowWhenChosen());
    }

    void CreateDisplayRow(Button button)
    {
        var row = rowTemplate.Instantiate(Transform);
        row.Get<LayoutRect>()!.Position = new Vector2(0, _rowOffset);
        row.Get<VXSampleInputRow>()!.SetButton(button, controller);
        _rowOffset -= ROW_HEIGHT;
        // _rowOffset already points at the next free row here. After two rows it is -94, so the
        // height needed is 94 - 12 = 82; a panel that is already taller keeps its height.
        _rect.Size = _rect.Size with { Y = Math.Max(_rect.Size.Y, -BOTTOM_PADDING - _rowOffset) };
    }

    void ConformHeights()
    {
        // Each panel runs this after adding its own rows, so a panel that starts later still
        // levels the others. A taller panel raises this one; otherwise the other takes this
        // panel's whole size, width included.
        foreach (var other in Scenes.FindAll<VXSampleInputPanel>())
        {
            var rect = other.Object.Get<LayoutRect>()!;
            if (rect.Size.Y > _rect.Size.Y)
                _rect.Size = _rect.Size with { Y = rect.Size.Y };
            else
                rect.Size = _rect.Size;
        }
    }

    /// <summary>Shows the panel only if its control type is the chosen one.</summary>
    IEnumerator ShowWhenChosen()
    {
        var canvas = _rect.Canvas!;
        // Until a type is chosen the active type is None, which hides the panel of any mapped
        // controller; the check after the loop decides for good.
        canvas.Enabled = GetActiveControlType() == ControlType;
        while (GetActiveControlType() == ControlType.None)
            yield return null;

        canvas.Enabled = GetActiveControlType() == ControlType;
    }
}
