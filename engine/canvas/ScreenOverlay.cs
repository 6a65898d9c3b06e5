namespace Engine;

/// <summary>
/// Turns its canvas into a screen overlay for menus, drawn over the world. The canvas is <see cref="HEIGHT"/> units high and as
/// wide as the screen's aspect ratio allows. It is parented to the main camera and destroyed with it.
/// </summary>
public sealed class ScreenOverlay : Component
{
    public const float HEIGHT = 720;

    // Below the screen fade, which covers everything.
    const int SORTING_ORDER = 30000;

    (Camera? Eye, float FieldOfView, float Near, float Scale, Vector2 Screen) _lastView;

    protected internal override void OnEnable() => FitToCamera();

    protected internal override void OnLate() => FitToCamera();

    void FitToCamera()
    {
        if (Screen.MainCamera is not { } camera)
            return;

        var view = (camera, camera.FieldOfView, camera.Near, camera.Transform.Scale.X, Screen.Size);
        if (view == _lastView)
            return;

        _lastView = view;
        // Just beyond the near plane, at any player scale.
        var distance = 1.5f * camera.Near / Math.Max(0.01f, camera.Transform.Scale.X);
        Transform.SetParent(camera.Transform, keepWorldPose: false);
        Transform.SetLocalPose(Vector3.UnitZ * distance, Quaternion.Identity);
        Transform.LocalScale = new Vector3(2 * distance * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2)) / HEIGHT);
        if (Object.Get<Canvas>() is not { } canvas)
            return;

        canvas.Size = new Vector2(HEIGHT * Screen.Size.X / Screen.Size.Y, HEIGHT);
        canvas.SortingOrder = SORTING_ORDER;
        canvas.EventCamera = camera;
    }
}
