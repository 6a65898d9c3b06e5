/*
 * Draw visits the scene, frames the teleport points that share the current point's floor, and has
 * an orthographic camera save the view to the given path. It then reads that picture back, paints
 * veil, grid, rings and names over it, and overwrites the file. Positions pass through three
 * systems: the world's, the floor's, in which bounds and grid are kept, and pixels. ToFloor,
 * ToWorld and ToPixel convert between them, and the overlay fits only as long as camera and
 * ToPixel share the same bounds.
 */
using SkiaSharp;

/// <summary>
/// Draws a floor from above, cut at the height of a lamp, with its coordinates: <c>dotnet run --project tests plan Annex Museum_Hall hall.png</c>.
/// They are those in which the floor's builder places things, in metres. Discs are teleport points. What the hands reach from one of them is
/// in full light, what they only fetch from afar is dim, and the rest is dark: see <see cref="HandReach"/>.
/// </summary>
internal static class PlanProgram
{
    const float CUT = 2.2f; // metres above the floor
    const float SURROUNDINGS = 4; // metres around the outermost teleport points
    const int PIXELS_PER_METRE = 60;
    const int MAX_PIXELS = 2400;

    /// <summary>
    /// Side of a square of the veil. Half of it would mean four times as many cells to test for
    /// reach.
    /// </summary>
    const float CELL = 0.05f; // metres

    static readonly SKColor _dark = new(0x14, 0x10, 0x2C, 165),
        _dim = _dark.WithAlpha(85);

    /// <param name="scene">Its builder's name.</param>
    /// <param name="place">A teleport point of the floor.</param>
    public static void Draw(string scene, string place, string path)
    {
        using var visit = Visit.To(scene, place);
        // If the point belongs to no floor, root is null, world coordinates serve as the floor's,
        // and the points are those that have no floor either.
        var floor = VXTeleportManager.GetCurrentPoint()!.Object.GetInParents<Floor>();
        var root = floor?.Transform;
        var points = VXTeleportManager.Points.Where(point => point.Object.GetInParents<Floor>() == floor).ToArray();
        var bounds = Bounds.EMPTY;
        foreach (var point in points)
            bounds = bounds.Including(Bounds.FromCentre(ToFloor(point), new Vector3(2 * SURROUNDINGS)));

        // The longer side decides: 8 by 8 metres keep 60 pixels a metre and give 480 by 480, but
        // 50 by 30 metres come down to 48 and give 2400 by 1440.
        var scale = Math.Min(PIXELS_PER_METRE, MAX_PIXELS / Math.Max(bounds.Size.X, bounds.Size.Z));
        var (width, height) = ((int)(scale * bounds.Size.X), (int)(scale * bounds.Size.Z));

        Headset.HeadCamera!.Enabled = false;
        VXCameraRig.instance.Object.ActiveSelf = false;
        // The view is as high as the bounds are deep, so that a metre in the scene covers the same
        // pixels as a metre in ToPixel.
        var camera = new SceneObject("Plan").Add(
            new Camera
            {
                OrthographicHeight = bounds.Size.Z,
                Near = 0.01f,
                UsesOcclusionCulling = false,
            }
        );
        // The floor's own rotation goes in, so the picture lies along the floor's axes even if the
        // floor is turned in the world.
        camera.Transform.SetPose(
            ToWorld(bounds.Centre with { Y = CUT }),
            (root?.Rotation ?? Quaternion.Identity) * Rotations.Look(-Vector3.UnitY, Vector3.UnitZ)
        );
        using (var window = new Window("Plan", width, height, isHidden: true))
            window.SaveScreenshot(path);

        using var plan = SKBitmap.Decode(path);
        using var canvas = new SKCanvas(plan);
        // The veil comes first, or it would dim the lines and names too.
        DrawVeil();
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var font = new SKFont { Size = 15 };
        // Starts at the first whole metre inside: from -3.4 that is -3.
        for (var x = MathF.Ceiling(bounds.Min.X); x <= bounds.Max.X; x++)
            DrawLine(new(x, 0, bounds.Min.Z), new(x, 0, bounds.Max.Z), x);

        for (var z = MathF.Ceiling(bounds.Min.Z); z <= bounds.Max.Z; z++)
            DrawLine(new(bounds.Min.X, 0, z), new(bounds.Max.X, 0, z), z);

        foreach (var point in points)
        {
            DrawRing(point, HandReach.ARM, strokeWidth: 2.5f, alpha: 255);
            DrawRing(point, HandReach.FETCH, strokeWidth: 1, alpha: 120);
        }

        foreach (var point in points)
        {
            var position = ToPixel(ToFloor(point));
            canvas.DrawCircle(position, 6, ink);
            // Drops what comes before the first underscore: "Museum_Hall" becomes "Hall". Without
            // one, IndexOf gives -1 and the whole name stays.
            Write(point.Data.Name[(point.Data.Name.IndexOf('_') + 1)..], position + new SKPoint(9, 5));
        }

        using var file = File.Create(path);
        plan.Encode(file, SKEncodedImageFormat.Png, quality: 100);
        Console.WriteLine(
            $"{Path.GetFullPath(path)}: a line each metre, X to the right and Z up; in full light what the hands reach, dimmer what they fetch"
        );

        Vector3 ToFloor(VXTeleportPoint point) => root?.PointToLocal(point.Transform.Position) ?? point.Transform.Position;

        Vector3 ToWorld(Vector3 position) => root?.PointToWorld(position) ?? position;

        // Rows count downwards while Z points up, hence Max.Z minus Z. With Min.X -4, Max.Z 6 and
        // a scale of 60, the floor's origin lands on (240, 360).
        SKPoint ToPixel(Vector3 position) => new(scale * (position.X - bounds.Min.X), scale * (bounds.Max.Z - position.Z));

        // Darkens what no hand gets at.
        void DrawVeil()
        {
            using var veil = new SKBitmap((int)(bounds.Size.X / CELL), (int)(bounds.Size.Z / CELL));
            for (var row = 0; row < veil.Height; row++)
            {
                for (var column = 0; column < veil.Width; column++)
                {
                    // The middle of the cell, at floor level. Row 0 lies at Max.Z, as in ToPixel.
                    var place = ToWorld(new(bounds.Min.X + CELL * (column + 0.5f), 0, bounds.Max.Z - CELL * (row + 0.5f)));
                    // A cell within an arm's reach of some point is left unset, which keeps the
                    // picture there in full light.
                    if (!Array.Exists(points, point => HandReach.Covers(point, place, HandReach.ARM)))
                        veil.SetPixel(
                            column,
                            row,
                            Array.Exists(points, point => HandReach.Covers(point, place, HandReach.FETCH)) ? _dim : _dark
                        );
                }
            }

            using var image = SKImage.FromBitmap(veil);
            canvas.DrawImage(image, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear));
        }

        // Broken where something stands between.
        void DrawRing(VXTeleportPoint point, float range, float strokeWidth, byte alpha)
        {
            const int ARCS = 120;
            using var pen = new SKPaint
            {
                Color = SKColors.White.WithAlpha(alpha),
                IsAntialias = true,
                IsStroke = true,
                StrokeWidth = strokeWidth,
            };
            for (var i = 0; i < ARCS; i++)
            {
                var (from, to) = (OnRing(i), OnRing(i + 1));
                // Each piece spans 3 degrees and is judged by its middle alone, so a narrow
                // obstacle can slip between two tests.
                if (HandReach.IsOpen(point, ToWorld((from + to) / 2)))
                    canvas.DrawLine(ToPixel(from), ToPixel(to), pen);
            }

            Vector3 OnRing(int arc)
            {
                // Arc 0 points along Z and arc 30, a quarter turn on, along X.
                var (sine, cosine) = MathF.SinCos(MathF.Tau * arc / ARCS);
                return ToFloor(point) + HandReach.RadiusOf(range) * new Vector3(sine, 0, cosine);
            }
        }

        void DrawLine(Vector3 from, Vector3 to, float number)
        {
            ink.Color = SKColors.White.WithAlpha(number == 0 ? (byte)200 : (byte)70);
            canvas.DrawLine(ToPixel(from), ToPixel(to), ink);
            // The ink is shared: discs and texts count on finding it white and opaque.
            ink.Color = SKColors.White;
            Write($"{number:0}", ToPixel(from) + new SKPoint(3, -4));
        }

        void Write(string text, SKPoint at)
        {
            ink.Color = SKColors.Black;
            // A black copy one pixel down and to the right keeps the text legible on bright
            // ground.
            canvas.DrawText(text, at + new SKPoint(1, 1), SKTextAlign.Left, font, ink);
            ink.Color = SKColors.White;
            canvas.DrawText(text, at, SKTextAlign.Left, font, ink);
        }
    }
}
