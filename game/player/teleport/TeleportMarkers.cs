using static Vorlix.Locomotion.VXTeleportPoint;

/// <summary>
/// Shows teleport points as available or blocked, each with a marker on the floor and a pin above it: all linked ones while the player
/// aims, and otherwise only the marked one, faintly, if it is open.
/// </summary>
internal sealed class TeleportMarkers : Component
{
    /// <summary>Draws the markers over light decals on the floor.</summary>
    public const int SORTING_ORDER = 10;

    /// <summary>Metres from the ground to the marks on it, which lie above rugs and boards that have no collider.</summary>
    public const float SURFACE_OFFSET = 0.032f;

    // Metres.
    const float SIZE = 0.5f;
    const float PIN_SIZE = 0.1f;
    const float PIN_SIZE_PER_METRE = 0.045f; // of distance, to keep far pins visible
    const float BOB_AMPLITUDE = 0.025f;

    const float QUIET_ALPHA = 0.8f;
    const float QUIET_SCALE = 0.85f;
    const float HIGHLIGHT_SCALE = 1.5f;

    static readonly Color _highlightColor = Palette.Cream,
        _outlineColor = Palette.Ink;

    internal required TeleportAim Aim;

    readonly List<Marker> _markers = [];

    protected override void OnLate()
    {
        var shown = 0;
        // Markers also show while teleporting is locked; then all of them appear blocked.
        if (Aim.IsRaycastingActive())
        {
            var points = VXTeleportManager.Points;
            for (var i = 0; i < points.Count; i++)
            {
                if (points[i].AimTrigger is { } trigger)
                    Show(points[i], trigger, shown++);
            }
        }
        else if (VXTeleportManager.CanTeleport() && Aim.Marked is { AimTrigger: { } trigger } marked && !marked.IsBlocked())
        {
            Show(marked, trigger, shown++);
        }

        for (var i = shown; i < _markers.Count; i++)
            _markers[i].Floor.Object.ActiveSelf = false;
    }

    /// <summary>Where marks for a teleport point lie: on the rug, if there is one.</summary>
    public static Vector3 OnGround(VXTeleportPoint point)
    {
        const float MARGIN = 0.1f; // metres above and below the point
        var position = point.Transform.Position;
        var isFound = Space.Raycast(
            position + MARGIN * Vector3.UnitY,
            -Vector3.UnitY,
            2 * MARGIN,
            out var ground,
            1u << Layers.DEFAULT,
            TriggerMode.Ignore
        );
        return isFound ? ground.Point : position;
    }

    void Show(VXTeleportPoint point, Collider trigger, int index)
    {
        if (index == _markers.Count)
            _markers.Add(CreateMarker());

        if (VXTeleportManager.instance.GetSettingsForAccessibility(point.GetAccessibility()) is not { } settings)
            return;

        var (floor, pin, outline, _, _) = _markers[index];
        var isBlocked = settings.Accessibility == Accessibility.Blocked;
        var sprites = Run.Get<MarkerSprites>();
        var pinSprite =
            isBlocked ? sprites.Cross
            : point.IsWayOut ? sprites.LiftPin
            : sprites.Pin;
        // Setting a sprite rebuilds its mesh.
        if (pinSprite != pin.Sprite)
        {
            (floor.Sprite, pin.Sprite) = (isBlocked ? sprites.Blocked : sprites.Available, pinSprite);
            outline.Sprite = point.IsWayOut ? sprites.LiftPinOutline : sprites.PinOutline;
        }

        var isMarked = point == Aim.Marked;
        var isLit = isMarked && (Aim.IsMarkedForTarget || Aim.IsRaycastingActive()) && !isBlocked;
        var isQuiet = !isLit && !Aim.IsRaycastingActive();
        floor.Color = pin.Color = isLit ? _highlightColor : settings.Color.WithAlpha(isQuiet ? QUIET_ALPHA : 1);
        outline.Enabled = !isBlocked;

        // Looked for only when the marker appears or moves: a ray in every tick costs more than all of the rest.
        if (!floor.Object.ActiveSelf || _markers[index].Place != point.Transform.Position)
            _markers[index] = _markers[index] with { Place = point.Transform.Position, Ground = OnGround(point) };

        // Orient the floor marker to read upright from the player's position.
        var position = _markers[index].Ground;
        var toPoint = position - VXCameraRig.instance.GetCenter().Position;
        floor.Transform.SetPose(position + new Vector3(0, SURFACE_OFFSET, 0), Rotations.Look(-Vector3.UnitY, toPoint));
        pin.Transform.Position =
            TeleportTargeting.PinPosition(point, trigger)
            + new Vector3(0, isBlocked || isQuiet ? 0 : BOB_AMPLITUDE * MathF.Sin(5 * Time.UnscaledNow), 0);
        pin.Transform.FaceCamera();
        // Furniture must not hide where a tap would lead. During a talk, though, the pin would show through what is talked about, and on a face
        // it is only in the way.
        var eyes = VXCameraRig.instance.GetCenter().Position;
        pin.IsOnTop = outline.IsOnTop =
            (isMarked || point.IsWayOut)
            && !(isQuiet && TextBoxManager.IsAnybodyTalking)
            && (Aim.IsRaycastingActive() || !Face.IsBefore(eyes, pin.Transform.Position, PIN_SIZE));
        var scale = PIN_SIZE_PER_METRE / PIN_SIZE * Vector3.Distance(pin.Transform.Position, eyes);
        var emphasis =
            isQuiet ? QUIET_SCALE
            : isMarked ? HIGHLIGHT_SCALE
            : 1;
        pin.Transform.LocalScale = new Vector3(scale * emphasis);
        floor.Object.ActiveSelf = true;
    }

    Marker CreateMarker()
    {
        var sprites = Run.Get<MarkerSprites>();
        var floor = AddSprite(new SceneObject("Mark", Transform) { ActiveSelf = false }, sprites.Available, SIZE);
        var pin = AddSprite(new SceneObject("Pin", floor.Transform), sprites.Pin, PIN_SIZE);
        // The outline sets the pin off from light and dark rooms alike.
        var outline = AddSprite(new SceneObject("Outline", pin.Transform), sprites.PinOutline, PIN_SIZE);
        outline.Color = _outlineColor;
        outline.SortingOrder++;
        return new Marker(floor, pin, outline, default, default);
    }

    static SpriteRenderer AddSprite(SceneObject mark, Sprite sprite, float size)
    {
        var renderer = mark.Add(
            new SpriteRenderer
            {
                Sprite = sprite,
                Size = new Vector2(size),
                Shading = Shading.FLAT,
                SortingOrder = SORTING_ORDER,
            }
        );
        mark.Add(new VXTeleportPointHighlight { _Renderer = renderer });
        return renderer;
    }

    /// <param name="Place">Of the teleport point, for which the ground was found.</param>
    readonly record struct Marker(SpriteRenderer Floor, SpriteRenderer Pin, SpriteRenderer Outline, Vector3 Place, Vector3 Ground);

    public sealed class MarkerSprites
    {
        const string PIN = "M44 88Q50 97 56 88L96 18Q100 8 90 8L10 8Q0 8 4 18Z";
        const string LIFT_PIN = "M50 0L94 44L6 44ZM6 54L94 54L50 98Z";
        const string RING = "M50 0A50 50 0 1 1 50 100A50 50 0 1 1 50 0ZM50 8A42 42 0 1 0 50 92A42 42 0 1 0 50 8Z";

        /// <summary>Two footprints in a ring.</summary>
        public Sprite Available { get; } =
            Sprite.FromPath(
                "Open place",
                RING
                    + "M37 24Q46 24 46 37Q46 46 43 52Q40 57 33 56Q27 55 27 47Q25 24 37 24ZM32 61Q41 63 42 62Q43 75 36 75Q29 75 29 66Q29 61 32 61Z"
                    + "M63 24Q54 24 54 37Q54 46 57 52Q60 57 67 56Q73 55 73 47Q75 24 63 24ZM68 61Q59 63 58 62Q57 75 64 75Q71 75 71 66Q71 61 68 61Z"
            );

        /// <summary>A no-entry sign.</summary>
        public Sprite Blocked { get; } =
            Sprite.FromPath("Closed place", RING + "M28 42L72 42Q78 42 78 50Q78 58 72 58L28 58Q22 58 22 50Q22 42 28 42Z");

        public Sprite Pin { get; } = Sprite.FromPath("Pin", PIN);

        public Sprite PinOutline { get; } = Sprite.FromPath("Pin outline", PIN + "M15 18L85 18L50 79Z");

        /// <summary>Up and down, as on an elevator's call button.</summary>
        public Sprite LiftPin { get; } = Sprite.FromPath("Lift pin", LIFT_PIN);

        public Sprite LiftPinOutline { get; } = Sprite.FromPath("Lift pin outline", LIFT_PIN + "M50 12L26 36L74 36ZM26 62L50 86L74 62Z");

        public Sprite Cross { get; } =
            Sprite.FromPath(
                "Cross",
                "M22 8Q15 1 8 8Q1 15 8 22L36 50L8 78Q1 85 8 92Q15 99 22 92L50 64L78 92Q85 99 92 92Q99 85 92 78L64 50L92 22Q99 15 92 8Q85 1 78 8L50 36Z"
            );
    }
}
