/*
 * Waits in a routine until VXInput reports a control type, then creates an object per hand, or one
 * for a 3DOF controller. It runs once, so a later change of control type spawns nothing.
 */
namespace Vorlix.Input;

/// <summary>Spawns the controller objects as soon as the active control type is known.</summary>
internal sealed class VXControllerSpawner : Component
{
    internal Template? leftHandController,
        rightHandController,
        mobile3DOFController;

    protected override void OnStart() => StartRoutine(Spawn());

    IEnumerator Spawn()
    {
        // A gamepad or click remote ends the wait too, but spawns nothing.
        while (VXInput.GetActiveControlType() == VXInput.ControlType.None)
            yield return null;

        if (VXInput.GetActiveControlType() == VXInput.ControlType.HandControllers)
        {
            leftHandController!.Instantiate().Name = "Left Hand Controller";
            rightHandController!.Instantiate().Name = "Right Hand Controller";
        }
        else if (VXInput.GetActiveControlType() == VXInput.ControlType.Mobile3DOFController)
        {
            mobile3DOFController!.Instantiate().Name = "3DOF Controller";
        }
    }
}
