namespace Engine;

/// <summary>
/// Keeps its canvas flat before the player's eyes, over all of the world: for menus that have no place in it. The canvas is
/// then <see cref="HEIGHT"/> units high and as wide as the screen allows. It hangs on the eyes and ends with them.
/// </summary>
public sealed class OnScreen : Component
{
    public const float HEIGHT = 720;

    // Under the fade, which covers everything.
    const int SORTING_ORDER = 30000;

    (Camera? Eye, float FieldOfView, float Near, float Scale, Vector2 Screen) _shown;

    protected internal override void OnEnable() => Follow();

    protected internal override void OnLate() => Follow();

    void Follow()
    {
        if (Screen.Eye is not { } eye)
            return;

        var seen = (eye, eye.FieldOfView, eye.Near, eye.Transform.Scale.X, Screen.Size);
        if (seen == _shown)
            return;

        _shown = seen;
        // Just behind what is too near to be seen, however small the player is made.
        var distance = 1.5f * eye.Near / Math.Max(0.01f, eye.Transform.Scale.X);
        Transform.SetParent(eye.Transform, keepWorldPose: false);
        Transform.SetLocalPose(Vector3.UnitZ * distance, Quaternion.Identity);
        Transform.LocalScale = new Vector3(2 * distance * MathF.Tan(float.DegreesToRadians(eye.FieldOfView / 2)) / HEIGHT);
        if (Object.Get<Canvas>() is not { } canvas)
            return;

        canvas.Size = new Vector2(HEIGHT * Screen.Size.X / Screen.Size.Y, HEIGHT);
        canvas.SortingOrder = SORTING_ORDER;
        canvas.EventCamera = eye;
    }
}
