using SkiaSharp;

/// <summary>
/// Draws a floor from above, cut at the height of a lamp, with its coordinates: <c>dotnet run --project tests plan Annex Museum_Hall hall.png</c>.
/// They are those in which the floor's builder places things, in metres. Discs are teleport points.
/// </summary>
internal static class PlanProgram
{
    const float CUT = 2.2f; // metres above the floor
    const float SURROUNDINGS = 4; // metres around the outermost teleport points
    const int PIXELS_PER_METRE = 60;
    const int MAX_PIXELS = 2400;

    /// <param name="scene">Its builder's name.</param>
    /// <param name="place">A teleport point of the floor.</param>
    public static void Draw(string scene, string place, string path)
    {
        using var visit = Visit.To(scene, place);
        var floor = VXTeleportManager.GetCurrentPoint()!.Object.GetInParents<Floor>();
        var root = floor?.Transform;
        var points = VXTeleportManager.Points.Where(point => point.Object.GetInParents<Floor>() == floor).ToArray();
        var bounds = Bounds.EMPTY;
        foreach (var point in points)
            bounds = bounds.Including(Bounds.FromCentre(ToFloor(point), new Vector3(2 * SURROUNDINGS)));

        var scale = Math.Min(PIXELS_PER_METRE, MAX_PIXELS / Math.Max(bounds.Size.X, bounds.Size.Z));
        var (width, height) = ((int)(scale * bounds.Size.X), (int)(scale * bounds.Size.Z));

        Headset.HeadCamera!.Enabled = false;
        var camera = new SceneObject("Plan").Add(
            new Camera
            {
                OrthographicHeight = bounds.Size.Z,
                Near = 0.01f,
                UsesOcclusionCulling = false,
            }
        );
        camera.Transform.SetPose(
            ToWorld(bounds.Centre with { Y = CUT }),
            (root?.Rotation ?? Quaternion.Identity) * Rotations.Look(-Vector3.UnitY, Vector3.UnitZ)
        );
        using (var window = new Window("Plan", width, height, isHidden: true))
            window.SaveScreenshot(path);

        using var plan = SKBitmap.Decode(path);
        using var canvas = new SKCanvas(plan);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var font = new SKFont { Size = 15 };
        for (var x = MathF.Ceiling(bounds.Min.X); x <= bounds.Max.X; x++)
            DrawLine(new(x, 0, bounds.Min.Z), new(x, 0, bounds.Max.Z), x);

        for (var z = MathF.Ceiling(bounds.Min.Z); z <= bounds.Max.Z; z++)
            DrawLine(new(bounds.Min.X, 0, z), new(bounds.Max.X, 0, z), z);

        foreach (var point in points)
        {
            var position = ToPixel(ToFloor(point));
            canvas.DrawCircle(position, 6, ink);
            Write(point.Data.Name, position + new SKPoint(9, 5));
        }

        using var file = File.Create(path);
        plan.Encode(file, SKEncodedImageFormat.Png, quality: 100);
        Console.WriteLine($"{Path.GetFullPath(path)}: a line each metre, X to the right and Z up");

        Vector3 ToFloor(VXTeleportPoint point) => root?.PointToLocal(point.Transform.Position) ?? point.Transform.Position;

        Vector3 ToWorld(Vector3 position) => root?.PointToWorld(position) ?? position;

        SKPoint ToPixel(Vector3 position) => new(scale * (position.X - bounds.Min.X), scale * (bounds.Max.Z - position.Z));

        void DrawLine(Vector3 from, Vector3 to, float number)
        {
            ink.Color = SKColors.White.WithAlpha(number == 0 ? (byte)200 : (byte)70);
            canvas.DrawLine(ToPixel(from), ToPixel(to), ink);
            ink.Color = SKColors.White;
            Write($"{number:0}", ToPixel(from) + new SKPoint(3, -4));
        }

        void Write(string text, SKPoint at)
        {
            ink.Color = SKColors.Black;
            canvas.DrawText(text, at + new SKPoint(1, 1), SKTextAlign.Left, font, ink);
            ink.Color = SKColors.White;
            canvas.DrawText(text, at, SKTextAlign.Left, font, ink);
        }
    }
}
