namespace Engine;

/// <summary>
/// What a player sees of one of the game's hands. The desk reads it to steer the controller, and changes nothing through it.
/// </summary>
public interface IAvatarHand
{
    /// <summary>What the hand holds: a loose thing or a handle.</summary>
    SceneObject? Held { get; }

    /// <summary>The held thing moves with the hand, unlike a handle.</summary>
    bool IsCarrying { get; }

    /// <summary>The hand has closed on something fixed, such as a handle.</summary>
    bool IsAtHandle => Held is not null && !IsCarrying;

    /// <summary>The pose that the carried thing is drawn to, relative to the hand.</summary>
    Pose HeldPose { get; }

    /// <summary>How the hand is drawn, relative to the controller. On a dial, it doesn't turn as far.</summary>
    Quaternion DrawnRotation => Quaternion.Identity;

    /// <summary>What the hand would take if it closed now.</summary>
    SceneObject? Hovered { get; }

    /// <summary>The hovered thing would be fetched by a distance grab.</summary>
    bool IsHoveredFar { get; }

    /// <summary>Where the hand wears a glove.</summary>
    ISeat? Seat { get; }

    /// <summary>Metres over which the hand fetches what its palm points at.</summary>
    float DistanceGrabRange { get; }

    /// <summary>The distance grab also pushes buttons.</summary>
    bool PushesFromAfar { get; }
}

/// <summary>The hands of the scene's player. A scene that is only watched has none.</summary>
public sealed class AvatarHands
{
    IAvatarHand? _left,
        _right;

    public static ref IAvatarHand? On(bool isRight) => ref isRight ? ref Run.Get<AvatarHands>()._right : ref Run.Get<AvatarHands>()._left;

    /// <summary>Where the player sees a palm, in the eyes' space. Null if there is no hand before them.</summary>
    public static Vector3? FindPalm(bool isRight)
    {
        const float MIN_DEPTH = 0.1f; // metres
        var palm = Headset.Head.ToLocal((isRight ? Headset.Right : Headset.Left).Pose.Position);
        return On(isRight) is not null && palm.Z >= MIN_DEPTH ? palm : null;
    }
}
