namespace Engine;

/// <summary>The player's viewport. Screen points are in pixels from its lower left corner.</summary>
public sealed class Screen
{
    /// <summary>Width by height. Rooms are laid out for it: what it shows of them is seen in every window.</summary>
    public const float DESIGN_ASPECT = 16 / 9f;

    Vector2 _size = new(1280, 720);
    float? _fieldOfView;
    bool _isCovered;

    public static Vector2 Size
    {
        get => Run.Get<Screen>()._size;
        set => Run.Get<Screen>()._size = Vector2.Max(value, Vector2.One);
    }

    /// <summary>
    /// The vertical field of view that the player has chosen, in degrees, or null. Only drawing reads it: the head camera keeps its own
    /// value, so that recordings replay alike.
    /// </summary>
    internal static float? FieldOfView
    {
        get => Run.Get<Screen>()._fieldOfView;
        set => Run.Get<Screen>()._fieldOfView = value;
    }

    /// <summary>Set by the game while a fade hides the whole picture. The window shows no line of keys meanwhile.</summary>
    public static bool IsCovered
    {
        get => Run.Get<Screen>()._isCovered;
        set => Run.Get<Screen>()._isCovered = value;
    }

    /// <summary>The headset's camera, or else the first enabled one.</summary>
    public static Camera? MainCamera
    {
        get
        {
            Camera? first = null;
            foreach (var camera in Run.Get<RenderSystem>().Cameras)
            {
                if (camera.IsHeadTracked)
                    return camera;

                first ??= camera;
            }

            return first;
        }
    }

    /// <summary>
    /// Widens a vertical field of view, in degrees, if the window is narrower than <see cref="DESIGN_ASPECT"/>: it would cut off the sides.
    /// </summary>
    internal static float WidenToFit(float fieldOfView)
    {
        var narrowness = DESIGN_ASPECT * Size.Y / Size.X;
        return narrowness > 1
            ? 2 * float.RadiansToDegrees(MathF.Atan(narrowness * MathF.Tan(float.DegreesToRadians(fieldOfView / 2))))
            : fieldOfView;
    }

    /// <summary>The centre of the screen, rounded down to whole pixels.</summary>
    public static Vector2 Centre => new((int)Size.X / 2, (int)Size.Y / 2);
}

public static class ScreenExtensions
{
    /// <summary>The world-space ray from the camera through a screen point.</summary>
    public static (Vector3 Origin, Vector3 Direction) ScreenRay(this Camera camera, Vector2 screenPoint)
    {
        // No half-pixel offset: the screen centre lies exactly on the camera's forward axis.
        var normalized = (screenPoint - Screen.Centre) / (Screen.Size.Y / 2);
        var slope = normalized * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2));
        return (camera.Transform.Position, camera.Transform.DirectionToWorld(Vector3.Normalize(new Vector3(slope, 1))));
    }
}
