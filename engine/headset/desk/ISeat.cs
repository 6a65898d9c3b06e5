namespace Engine;

/// <summary>A place that takes a carried thing: a socket, a mitten, a well of the pack, the player's own head.</summary>
public interface ISeat
{
    /// <summary>The trigger that a thing must touch when it is let go.</summary>
    Collider Trigger { get; }

    /// <summary>Where a thing is seen to go, in world space. The trigger may reach out ahead of it.</summary>
    Vector3 Place => Trigger.Bounds.Centre;

    /// <summary>
    /// Whether a look at this collider means the seat: at somebody who has it, or at the counter over which their hand serves.
    /// </summary>
    bool IsMeantBy(Collider? surface) => false;

    /// <summary>Whether nothing else can be set down here: it would fall off.</summary>
    bool IsForFittingOnly => false;

    /// <summary>The thing that sits here, if any.</summary>
    SceneObject? Occupant { get; }

    /// <summary>Whether the thing is of a kind that goes here, be the seat ready or not.</summary>
    bool Fits(SceneObject thing);

    /// <summary>Whether the seat would take this thing now.</summary>
    bool Accepts(SceneObject thing);

    /// <summary>Whether the thing, still in the hand, is near enough to be taken when it is let go.</summary>
    bool IsOffered(SceneObject thing);
}

/// <summary>The enabled seats of the scene.</summary>
public sealed class Seats
{
    readonly List<ISeat> _all = [];

    public static List<ISeat> All => Run.Get<Seats>()._all;
}
