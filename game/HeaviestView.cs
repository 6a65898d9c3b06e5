using Vorlix.Locomotion;

/// <summary>What a scene costs to draw at the worst: from every place where the player can stand, all around, looking up, ahead and down.</summary>
internal static class HeaviestView
{
    /// <summary>What a stand-alone headset draws in time.</summary>
    public const int MOST_CALLS = 150, MOST_TRIANGLES = 250_000;

    const float EYE_HEIGHT = 1.6f;

    /// <summary>Carries the player there with his hands, and back again. No time passes.</summary>
    /// <param name="step">Degrees from one view to the next.</param>
    public static (int Calls, int Triangles) Find(Window window, int step = 15)
    {
        var (eyes, drawing) = (Headset.Eyes!.Transform, Run.Get<Drawing>());
        var player = eyes.Parent!;
        var (position, rotation, start) = (player.LocalPosition, player.LocalRotation, eyes.Position);
        var (calls, triangles) = (0, 0);
        foreach (var place in Scenes.FindAll<VXTeleportPoint>().Select(static point => point.Transform.Position + Vector3.UnitY * EYE_HEIGHT).Append(start))
        {
            for (var turn = 0; turn < 360; turn += step)
            {
                foreach (var pitch in (ReadOnlySpan<float>)[-20, 0, 20])
                {
                    player.Rotation = Rotations.Euler(pitch, turn, 0) * Quaternion.Conjugate(eyes.LocalRotation);
                    player.Position += place - eyes.Position;
                    window.Draw();
                    (calls, triangles) = (Math.Max(calls, drawing.Calls), Math.Max(triangles, drawing.Triangles));
                }
            }
        }

        player.SetLocalPose(position, rotation);
        return (calls, triangles);
    }
}
