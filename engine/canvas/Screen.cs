namespace Engine;

/// <summary>The picture that the player looks at. Points on it are pixels from its lower left corner.</summary>
public sealed class Screen
{
    Vector2 _size = new(1280, 720);

    public static Vector2 Size
    {
        get => Run.Get<Screen>()._size;
        set => Run.Get<Screen>()._size = Vector2.Max(value, Vector2.One);
    }

    /// <summary>What the player sees through: the headset's camera, or the first one that is on.</summary>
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

    /// <summary>In whole pixels.</summary>
    public static Vector2 Centre => new((int)Size.X / 2, (int)Size.Y / 2);
}

public static class ScreenExtensions
{
    /// <summary>What the camera sees at a point of the screen, as a ray in the world.</summary>
    public static (Vector3 Origin, Vector3 Direction) ScreenRay(this Camera camera, Vector2 screenPoint)
    {
        // Half pixels are left aside: the centre of the screen is exactly where the camera looks.
        var normalized = (screenPoint - Screen.Centre) / (Screen.Size.Y / 2);
        var slope = normalized * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2));
        return (camera.Transform.Position, camera.Transform.DirectionToWorld(Vector3.Normalize(new Vector3(slope, 1))));
    }
}
