/*
 * Draws debugging shapes as lines that remove themselves after a while. The shape methods work out
 * points and pass them to DrawLines, which puts a line on a new scene object from Place; a shape
 * of several strokes therefore makes several objects. Each object carries an Expiry that destroys
 * it. The lifetime comes from Duration, which is shared by the whole run and read when the object
 * is made, so set it before drawing.
 */
namespace Vorlix;

/// <summary>Draws lines into the scene, for a developer to see what code sees. No scene of the game calls it.</summary>
internal static class VXGizmos
{
    const float WIDTH = 0.004f; // metres

    /// <summary>Seconds for which what is drawn next will stay.</summary>
    public static float Duration
    {
        get => Run.Get<State>().Duration;
        set => Run.Get<State>().Duration = value;
    }

    public static void DrawLines(Color color, bool isClosed, params ReadOnlySpan<Vector3> points) =>
        Place()
            .Add(
                new Line
                {
                    Width = WIDTH,
                    Color = color,
                    IsClosed = isClosed,
                }
            )
            .SetPoints(points);

    /// <summary>
    /// The direction is the full offset to the end point, not a unit vector: from (1, 0, 0), a
    /// direction of (0, 2, 0) ends at (1, 2, 0).
    /// </summary>
    public static void DrawRay(Vector3 origin, Vector3 direction, Color color) =>
        DrawLines(color, isClosed: false, origin, origin + direction);

    /// <param name="forward">From the centre to the first point.</param>
    /// <param name="resolution">The number of segments. Fewer than three draw nothing.</param>
    public static void DrawCircle(Vector3 center, Vector3 forward, Vector3 normal, float radius, int resolution, bool drawNormal)
    {
        if (resolution < 3)
            return;

        // With both at unit length, the radius alone sets the circle's size, and the normal is
        // drawn one metre long.
        forward = forward.Normalized();
        normal = normal.Normalized();
        if (drawNormal)
            DrawRay(center, normal, Color.WHITE);

        // The points stop before the full turn, since the closed line adds the last segment. A
        // resolution of 24 puts one every 15 degrees.
        DrawLines(Color.WHITE, isClosed: true, [.. Enumerable.Range(0, resolution).Select(PointAt)]);

        Vector3 PointAt(int index) => GetPointOnCircle(center, forward, normal, radius, 360f / resolution, index);
    }

    /// <summary>
    /// Turns forward about the normal by index steps, in degrees: index 6 at 15 degrees is a
    /// quarter turn. Forward has to be a unit vector at right angles to the normal, or the point
    /// lies off the circle of that radius.
    /// </summary>
    public static Vector3 GetPointOnCircle(
        Vector3 center,
        Vector3 forward,
        Vector3 normal,
        float radius,
        float anglePerIncrement,
        int index
    ) => center + radius * Vector3.Transform(forward, Rotations.AxisAngle(normal, index * anglePerIncrement));

    /// <summary>A square with its normal.</summary>
    public static void DrawPlane(Vector3 center, Vector3 normal, float size, Color color, bool fill)
    {
        // Just the normal is given, so the caller has no say in how the square is turned about it.
        var rotation = Rotations.FromTo(Vector3.UnitY, normal);
        if (fill)
        {
            var sheet = new MeshRenderer
            {
                Mesh = Mesh.Box(new Vector3(size, WIDTH / 2, size)),
                Material = Material.Transparent,
                Color = color.WithAlpha(0.25f),
            };
            Place().Add(sheet);
            sheet.Transform.SetPose(center, rotation);
        }

        DrawLines(color, isClosed: true, Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1));
        // The normal is a quarter of the side long: 0.5 metres for a size of 2.
        DrawRay(center, normal.Normalized() * size / 4, color);

        // Takes signs, not distances: for a size of 2, Corner(1, -1) is (1, 0, -1) before it is
        // turned and moved.
        Vector3 Corner(float x, float z) => center + Vector3.Transform(new Vector3(x, 0, z) * size / 2, rotation);
    }

    /// <param name="headAngle">Degrees between the head's two strokes, which lie across <paramref name="up"/>.</param>
    public static void DrawArrow(Vector3 origin, Vector3 direction, Vector3 up, Color color, float headAngle)
    {
        DrawRay(origin, direction, color);
        // Each stroke runs back from the tip for a quarter of the arrow's length. A headAngle of
        // 40 turns them by 20 and -20 degrees.
        foreach (var angle in (ReadOnlySpan<float>)[headAngle / 2, -headAngle / 2])
            DrawRay(origin + direction, Vector3.Transform(-0.25f * direction, Rotations.AxisAngle(up, angle)), color);
    }

    static SceneObject Place()
    {
        var gizmo = new SceneObject("Gizmo");
        gizmo.Add(new Expiry(Duration));
        return gizmo;
    }

    sealed class Expiry(float seconds) : Component
    {
        protected override void OnStart() => CallLater(Object.Destroy, seconds);
    }

    sealed class State
    {
        public float Duration { get; set; } = 5;
    }
}
