using System.Runtime.CompilerServices;
using Jitter2.Collision;
using Jitter2.Dynamics;

namespace Engine;

/// <summary>
/// The simulation keeps three lists for every body: its contacts, its neighbours, and the heap that it lies in. They begin empty and
/// grow whenever the body meets more others than ever before, which in a room full of things is garbage every half second for
/// hours. It offers no way to size them, so they are reached by their names. Should another version have other names, the game
/// goes on with the garbage, and a test fails.
/// </summary>
internal static class Headroom
{
    /// <summary>More than anything but a floor meets at once.</summary>
    const int NEIGHBOURS = 32;

    public static void Reserve(RigidBody body)
    {
        try
        {
            ContactsOf(body).EnsureCapacity(NEIGHBOURS);
            NeighboursOf(body).EnsureCapacity(NEIGHBOURS);
            // Heaps go from body to body, but there are never more than the bodies have brought.
            MembersOf(body.Island).EnsureCapacity(NEIGHBOURS);
        }
        catch (Exception exception) when (exception is MissingFieldException or NullReferenceException)
        {
            if (Log.IsNews(null, typeof(Headroom)))
                Log.Warning($"This version of Jitter2 keeps its lists otherwise than {nameof(Headroom)} expects, so crowds leave garbage: {exception.Message}");
        }
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "InternalContacts")]
    static extern ref HashSet<Arbiter> ContactsOf(RigidBody body);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "InternalConnections")]
    static extern ref List<RigidBody> NeighboursOf(RigidBody body);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "InternalBodies")]
    static extern ref HashSet<RigidBody> MembersOf(Island island);
}
