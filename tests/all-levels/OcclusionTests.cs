/// <summary>Whatever is culled behind a wall would not have been seen.</summary>
[Collection("Pictures")]
public sealed class OcclusionTests
{
    const int WIDTH = 192,
        HEIGHT = 108;

    // What is behind a wall shows in the cracks between its tiles.
    const int MAX_CHANGED_PIXELS = 40;

    [Theory]
    [MemberData(nameof(FloorRide.Levels), MemberType = typeof(FloorRide))]
    public void Walls_hide_nothing_that_could_be_seen(string level)
    {
        var changed = new List<string>();
        FloorRide.Through(level, (walk, floor) =>
        {
            using var window = new Window("Occlusion", WIDTH, HEIGHT, isHidden: true);
            Quality.Current.Antialiasing = 0;
            var rotator = floor.Object.Get<FloorRotator>();
            // A floor without a rotator is seen once, as orientation 0, and the Rotate below is
            // skipped for it.
            for (var orientation = 0; orientation < (rotator?._RotationSettings.Length ?? 1); orientation++)
            {
                rotator?.Rotate(orientation);
                walk.Visit.Wait(0.1f);
                // The points on the other sides of a room that turns can't be stood on.
                var points = floor
                    .Object.GetAllInChildren<VXTeleportPoint>()
                    .Where(static point => point is not LevelEntryTeleportPoint && point.Transform.Up.Y > 0.9f);
                foreach (var point in points)
                {
                    walk.Visit.StandAt(point.Data.Name);
                    walk.Visit.Wait(1);
                    // AddRange walks through the views at once, so they are drawn while the player
                    // stands at this point. Kept lazy, they would be drawn from wherever the
                    // player is later.
                    changed.AddRange(ChangedViews(window).Select(view => $"{point.Data.Name}, orientation {orientation}, {view}"));
                }
            }
        });
        Assert.True(changed.Count == 0, string.Join("\n", changed));
    }

    /// <summary>
    /// Looks in eight directions, each a little to one side of level and a little to the other: 16
    /// views, of which only those that changed too much are returned.
    /// </summary>
    static IEnumerable<string> ChangedViews(Window window)
    {
        var camera = Headset.HeadCamera!;
        // Read once before the camera is aimed, so that all views share one eye point.
        var eye = camera.Transform.Position;
        for (var yaw = 0; yaw < 360; yaw += 45)
        {
            foreach (var pitch in (int[])[-25, 10])
            {
                RenderBudget.Aim(eye, Rotations.Euler(pitch, yaw, 0));
                // The same view is drawn with culling and without it, and no tick comes between,
                // so nothing but the culling should make a difference. It is switched on again for
                // the next view.
                camera.UsesOcclusionCulling = true;
                var culled = Draw(window);
                camera.UsesOcclusionCulling = false;
                var whole = Draw(window);
                camera.UsesOcclusionCulling = true;
                // Counts through the picture row by row: i = 200 is column 8 of row 1. Exactly 40
                // changed pixels still pass, and 41 are reported.
                var count = Enumerable
                    .Range(0, WIDTH * HEIGHT)
                    .Count(i => IsChanged(culled[i % WIDTH, i / WIDTH], whole[i % WIDTH, i / WIDTH]));
                if (count > MAX_CHANGED_PIXELS)
                    yield return $"yaw {yaw}, pitch {pitch}: {count} pixels";
            }
        }
    }

    /// <summary>
    /// Measures all channels together. A difference of 0.06 in three of them makes about 0.104 and
    /// counts as a change, while 0.05 in three makes about 0.087 and doesn't.
    /// </summary>
    static bool IsChanged(Color a, Color b) => Vector4.Distance(a.ToVector(), b.ToVector()) > 0.1f;

    static Bitmap Draw(Window window)
    {
        window.Draw();
        return Bitmap.ReadBackBuffer(window.Gl, WIDTH, HEIGHT);
    }
}
