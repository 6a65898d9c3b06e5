/// <summary>Measures a scene's worst-case rendering cost: from every teleport point, all around, looking up, ahead and down.</summary>
internal static class RenderBudget
{
    /// <summary>The per-frame budget of a stand-alone headset.</summary>
    public const int MAX_DRAW_CALLS = 150,
        MAX_TRIANGLES = 250_000;

    const float EYE_HEIGHT = 1.6f;

    // The counts don't depend on the picture's size, and a software rasterizer spends most of its time on pixels.
    const int DOWNSCALE = 10;

    /// <summary>
    /// Moves the player rig through all views and back, without advancing time. Returns the highest counts seen. Levels of detail
    /// stay those of the player's point: where a scene depends on them, teleport and use <see cref="MeasureFromHere"/>.
    /// </summary>
    /// <param name="step">Degrees of yaw between views.</param>
    public static ViewCost MeasureWorstCase(Window window, int step = 15) =>
        Measure(
            window,
            step,
            Scenes.FindAll<VXTeleportPoint>().Select(static point => point.Transform.Position + Vector3.UnitY * EYE_HEIGHT)
        );

    /// <summary>The highest counts of the views from where the player stands.</summary>
    public static ViewCost MeasureFromHere(Window window, int step = 15) => Measure(window, step, []);

    /// <summary>Moves the player rig so that the head has this pose.</summary>
    public static void Aim(Vector3 viewpoint, Quaternion rotation)
    {
        var eyes = Headset.HeadCamera!.Transform;
        var player = eyes.Parent!;
        player.Rotation = rotation * Quaternion.Conjugate(eyes.LocalRotation);
        player.Position += viewpoint - eyes.Position;
    }

    static ViewCost Measure(Window window, int step, IEnumerable<Vector3> otherViewpoints)
    {
        var (eyes, drawing) = (Headset.HeadCamera!.Transform, Run.Get<RenderSystem>());
        var player = eyes.Parent!;
        var (position, rotation, start) = (player.LocalPosition, player.LocalRotation, eyes.Position);
        var worst = new ViewCost(0, 0);
        var (width, height) = window.Size;
        foreach (var viewpoint in otherViewpoints.Append(start))
        {
            for (var yaw = 0; yaw < 360; yaw += step)
            {
                foreach (var pitch in (ReadOnlySpan<float>)[-20, 0, 20])
                {
                    Aim(viewpoint, Rotations.Euler(pitch, yaw, 0));
                    drawing.Draw(window.Gl, Math.Max(1, width / DOWNSCALE), Math.Max(1, height / DOWNSCALE));
                    worst = new ViewCost(Math.Max(worst.Calls, drawing.DrawCalls), Math.Max(worst.Triangles, drawing.Triangles))
                    {
                        Rotation = drawing.Triangles > worst.Triangles ? eyes.Rotation : worst.Rotation,
                    };
                }
            }
        }

        player.SetLocalPose(position, rotation);
        return worst;
    }

    /// <summary>The most draw calls and the most triangles of some views.</summary>
    public readonly record struct ViewCost(int Calls, int Triangles)
    {
        /// <summary>The head's rotation in the view with the most triangles.</summary>
        public Quaternion Rotation { get; init; }
    }
}
