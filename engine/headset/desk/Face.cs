namespace Engine;

/// <summary>Somebody's face, from eyes to mouth. No idle hand waits before it.</summary>
/// <param name="radius">In the object's own scale.</param>
public sealed class Face(float radius) : Component
{
    float Radius => radius * Transform.Scale.Y;

    /// <summary>Whether a hand would hide a face from somebody near. Both points are in world space.</summary>
    internal static bool IsHidden(Vector3 eyes, Vector3 hand)
    {
        const float RANGE = 3.5f; // metres
        const float HAND_RADIUS = 0.07f;
        var distance = Vector3.Distance(eyes, hand);
        foreach (var face in EnabledComponents<Face>.All)
        {
            var (centre, size) = (face.Transform.Position, face.Radius);
            var faceDistance = Vector3.Distance(eyes, centre);
            var needed = float.RadiansToDegrees(MathF.Atan(HAND_RADIUS / distance) + MathF.Atan(size / faceDistance));
            if (faceDistance < RANGE && distance < faceDistance && Vectors.Angle(hand - eyes, centre - eyes) < needed)
                return true;
        }

        return false;
    }

    protected internal override void OnEnable() => EnabledComponents<Face>.All.Add(this);

    protected internal override void OnDisable() => EnabledComponents<Face>.All.Remove(this);
}
