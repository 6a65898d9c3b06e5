/*
 * Lays a sprite on the floor at each teleport point that is open or blocked and within reach,
 * while the teleport manager is focusing. Every late update counts from zero: OnLate picks the
 * points, Show dresses and places the mark with the next number, and OnLate then hides the marks
 * left over. A mark doesn't belong to a point and may serve another one in the next frame, so Show
 * sets sprite, colour and pose anew.
 */
using Vorlix;
using Vorlix.Locomotion;
using static Vorlix.Locomotion.VXTeleportPoint;

/// <summary>While the player looks for a place to go to, the floor shows all that he gets to from where he is, and which are closed.</summary>
internal sealed class PlaceMarks : Component
{
    /// <summary>Carpets of light lie lower.</summary>
    public const int OVER_THE_FLOOR = 10;

    // Metres.
    const float SIZE = 0.5f;
    const float LIFT = 0.006f;                // above the floor, or the two would flicker

    /// <summary>
    /// A pool, indexed by the number that OnLate hands out. It grows to the largest count needed at
    /// once and doesn't shrink.
    /// </summary>
    readonly List<SpriteRenderer> _marks = [];

    protected override void OnLate()
    {
        var shown = 0;
        if (VXTeleportManager.IsFocusing())
        {
            var points = VXTeleportManager.Points;
            for (var i = 0; i < points.Count; i++)
            {
                var point = points[i];
                // The reach test applies to both kinds of point. Show gets the count from before
                // the increment, so the first mark is number 0.
                if (point.GetAccessibility() is Accessibility.Available or Accessibility.Blocked && point.IsWithinReach())
                    Show(point, shown++);
            }
        }

        // With five marks and three points, marks 3 and 4 go dark. When the player isn't focusing,
        // shown is still 0 and all of them do.
        for (var i = shown; i < _marks.Count; i++)
            _marks[i].Object.ActiveSelf = false;
    }

    void Show(VXTeleportPoint point, int number)
    {
        // Numbers rise by one from 0, so number is at most the count, and adding a single mark is
        // enough.
        if (number == _marks.Count)
            _marks.Add(MakeMark());

        if (VXTeleportManager.instance.GetSettingsForAccessibility(point.GetAccessibility()) is not { } settings)
            return;

        var mark = _marks[number];
        mark.Sprite = settings.Accessibility == Accessibility.Blocked ? Run.Get<Shapes>().Closed : Run.Get<Shapes>().Open;
        mark.Color = settings.Color;
        // Upright for who stands here.
        var way = (point.Transform.Position - VXCameraRig.instance.GetCenter().Position) with { Y = 0 };
        mark.Transform.SetPose(point.Transform.Position + new Vector3(0, LIFT, 0), Rotations.Look(-Vector3.UnitY, way));
        mark.Object.ActiveSelf = true;
    }

    /// <summary>
    /// The mark starts inactive, so that it isn't seen before Show has placed it.
    /// </summary>
    SpriteRenderer MakeMark()
    {
        var place = new SceneObject("Mark", Transform.Parent) { ActiveSelf = false };
        var mark = place.Add(new SpriteRenderer { Sprite = Run.Get<Shapes>().Open, Size = new Vector2(SIZE), Look = Look.FLAT, SortingOrder = OVER_THE_FLOOR });
        place.Add(new VXTeleportPointHighlight { _Renderer = mark });
        return mark;
    }

    sealed class Shapes
    {
        /// <summary>
        /// Two circles around (50, 50) with radii 50 and 42. The inner one runs the other way
        /// round, which leaves it as a hole.
        /// </summary>
        const string RING = "M50 0A50 50 0 1 1 50 100A50 50 0 1 1 50 0ZM50 8A42 42 0 1 0 50 92A42 42 0 1 0 50 8Z";

        /// <summary>Two soles: stand here.</summary>
        public Sprite Open { get; } = Sprite.Outline("Open place", RING
            + "M37 24Q46 24 46 37Q46 46 43 52Q40 57 33 56Q27 55 27 47Q25 24 37 24ZM32 61Q41 63 42 62Q43 75 36 75Q29 75 29 66Q29 61 32 61Z"
            + "M63 24Q54 24 54 37Q54 46 57 52Q60 57 67 56Q73 55 73 47Q75 24 63 24ZM68 61Q59 63 58 62Q57 75 64 75Q71 75 71 66Q71 61 68 61Z");

        /// <summary>No way in.</summary>
        public Sprite Closed { get; } = Sprite.Outline("Closed place", RING + "M28 42L72 42Q78 42 78 50Q78 58 72 58L28 58Q22 58 22 50Q22 42 28 42Z");
    }
}
