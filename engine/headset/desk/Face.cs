namespace Engine;

/// <summary>Somebody's face, from brows to chin. No idle hand waits before it, and bubbles and the line of keys keep off it.</summary>
/// <param name="radius">In the object's own scale.</param>
public sealed class Face(float radius) : Component
{
    const float RANGE = 3.5f; // metres
    const float THICKNESS = 0.15f; // metres before its middle that may belong to the head
    const float HEAD_DEPTH = 0.5f; // metres, from the face to the back of the head
    const float MAX_ANGLE = 100; // degrees between where it looks and the eyes, which see it in profile at least

    HeadOutline? _head;

    float Radius => radius * Transform.Scale.Y;

    /// <summary>Whether a hand would hide a face from somebody near. Both points are in world space.</summary>
    internal static bool IsHidden(Vector3 eyes, Vector3 hand)
    {
        const float HAND_RADIUS = 0.07f;
        return IsInLine(eyes, hand, HAND_RADIUS, isFaceFarther: true);
    }

    /// <summary>Whether a far mark that shows through everything would stand on a near face. Both points are in world space.</summary>
    /// <param name="radius">The mark's.</param>
    public static bool IsBefore(Vector3 eyes, Vector3 mark, float radius) => IsInLine(eyes, mark, radius, isFaceFarther: false);

    /// <summary>Adds all near faces that can be seen now, up to the crown: what covers a brow in place of a chin is no better.</summary>
    /// <inheritdoc cref="KeepClear.AddAllTo"/>
    public static void AddAllTo(ViewLayout layout, Transform eyes, float weight, ViewArea? picture = null)
    {
        foreach (var face in EnabledComponents<Face>.All)
        {
            var centre = face.Transform.Position;
            var seen = eyes.PointToLocal(centre);
            if (
                seen.Z <= face.Radius
                || seen.Length() >= RANGE
                || Vectors.Angle(face.Transform.Forward, eyes.Position - centre) > MAX_ANGLE
                || !KeepClear.IsInSight(eyes.Position, centre, THICKNESS)
            )
                continue;

            var area = ViewArea.FromCentre(seen.AsVector2() / seen.Z, new Vector2(2 * face.Radius / seen.Z));
            if (face._head?.FindArea(eyes) is { Size.Y: > 0 } head)
                area = area.Including(new Vector2(head.Centre.X, head.High.Y));
            if (KeepClear.IsInPicture(area, picture))
                layout.KeepClear(area, weight);
        }
    }

    /// <summary>Adds what the picture's edge leaves of near heads, from whichever side they are seen.</summary>
    /// <param name="picture">Cuts them off.</param>
    /// <param name="speaker">Has words at the edge. Where the head of anybody else is on the way there, they would seem to be theirs.</param>
    /// <param name="way">To the speaker from the middle of the picture, as a unit vector.</param>
    /// <inheritdoc cref="KeepClear.AddAllTo"/>
    internal static void AddCutHeadsTo(
        ViewLayout layout,
        Transform eyes,
        float weight,
        in ViewArea picture,
        HeadOutline? speaker,
        Vector2 way
    )
    {
        const float BESIDE = 1; // metres at a distance of one metre
        const float SAME_WAY = 0.7f; // cosine
        foreach (var face in EnabledComponents<Face>.All)
        {
            var centre = face.Transform.Position;
            if (
                Vector3.Distance(eyes.Position, centre) < RANGE
                && face._head?.FindArea(eyes) is { } area
                && area.ShareCoveredBy(picture) is > 0 and < 1
                && KeepClear.IsInSight(eyes.Position, centre, THICKNESS + HEAD_DEPTH)
            )
            {
                var seen = area.CutTo(picture);
                layout.KeepClear(seen, weight);
                if (face._head != speaker && Vector2.Dot(Vector2.Normalize(seen.Centre), way) > SAME_WAY)
                    layout.KeepClear(new(seen.Low - new Vector2(BESIDE, 0), seen.High + new Vector2(BESIDE, 0)), weight);
            }
        }
    }

    static bool IsInLine(Vector3 eyes, Vector3 thing, float thingRadius, bool isFaceFarther)
    {
        var distance = Vector3.Distance(eyes, thing);
        foreach (var face in EnabledComponents<Face>.All)
        {
            var (centre, size) = (face.Transform.Position, face.Radius);
            var faceDistance = Vector3.Distance(eyes, centre);
            var needed = float.RadiansToDegrees(MathF.Atan(thingRadius / distance) + MathF.Atan(size / faceDistance));
            if (faceDistance < RANGE && distance < faceDistance == isFaceFarther && Vectors.Angle(thing - eyes, centre - eyes) < needed)
                return true;
        }

        return false;
    }

    protected internal override void OnEnable()
    {
        _head = Object.GetInParents<HeadOutline>();
        EnabledComponents<Face>.All.Add(this);
    }

    protected internal override void OnDisable() => EnabledComponents<Face>.All.Remove(this);
}
