namespace Engine;

/// <summary>The pack at the waist, as the desk reads it to steer the hands. All points are in world space.</summary>
public interface IPack
{
    /// <summary>The waistband, as a hand hovers and holds it.</summary>
    SceneObject Band { get; }

    /// <summary>The middle of the band's front.</summary>
    Vector3 BandMiddle { get; }

    /// <summary>From left to right.</summary>
    IReadOnlyList<IWell> Wells { get; }

    /// <summary>Where a hand takes the band's left (-1) or right (1) side.</summary>
    Vector3 GetSideGrip(float side);

    bool IsHeldBy(bool isRight);

    /// <summary>
    /// Has a hand hold the band with a spare finger, and keep what it has. It can't close on the band as an empty one does, so the desk has
    /// to say so.
    /// </summary>
    void Hook(bool isRight);

    /// <summary>Frees the band of the finger that holds it. An empty hand lets go by itself.</summary>
    void Unhook();
}

/// <summary>One seat of the pack.</summary>
public interface IWell : ISeat
{
    /// <summary>
    /// The centre of the well's floor. Its forward axis points down into the well, and its up axis along the well's length.
    /// </summary>
    Transform Floor { get; }

    /// <summary>Where the thing's origin will be once it sits here, in world space.</summary>
    Vector3 SeatOf(SceneObject thing);
}

public static class WellExtensions
{
    /// <summary>The angle between a gaze, in world space, and the nearest point of the well's centre line.</summary>
    public static float DegreesFromGaze(this IWell well, Vector3 eyes, Vector3 direction)
    {
        const float HALF_LENGTH = 0.07f; // metres
        const float HEIGHT = 0.02f; // metres
        var floor = well.Floor;
        var aim = floor.PointToLocal(eyes + direction * Vector3.Distance(eyes, floor.Position));
        return Vectors.Angle(direction, floor.PointToWorld(new Vector3(0, Math.Clamp(aim.Y, -HALF_LENGTH, HALF_LENGTH), -HEIGHT)) - eyes);
    }
}

/// <summary>The pack that the scene's player wears, if any.</summary>
public sealed class WornPack
{
    IPack? _pack;

    public static ref IPack? Current => ref Run.Get<WornPack>()._pack;
}
