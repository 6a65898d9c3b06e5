using System.Reflection;
using System.Runtime.CompilerServices;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Dynamics;

namespace Engine;

/// <summary>
/// The simulation's lists begin empty and grow whenever more things meet than ever before, which in a room full of things is garbage
/// every half second for hours. It offers no way to size them, so they are reached by their names. Should another version have other
/// names, the game goes on with the garbage, and a test fails.
/// </summary>
internal static class PhysicsCapacity
{
    /// <summary>More than are near each other at once where three hundred things lie about.</summary>
    public const int PAIRS = 2048;

    /// <summary>More than the game moves, changes or wakes in one step.</summary>
    public const int CHANGES = 512;

    /// <summary>More than anything but a floor meets at once, or has in its way.</summary>
    public const int NEIGHBOURS = 64;

    /// <summary>More shapes than are fast at once: two hands, and what they have thrown.</summary>
    const int FAST_SHAPES = 256;

    const BindingFlags ANY_MEMBER = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>For a body's contacts, its neighbours, and the heap that it lies in.</summary>
    public static void Reserve(RigidBody body) => Try(body, static body =>
    {
        ContactsOf(body).EnsureCapacity(NEIGHBOURS);
        NeighboursOf(body).EnsureCapacity(NEIGHBOURS);
        // Heaps go from body to body, but there are never more than the bodies have brought.
        MembersOf(body.Island).EnsureCapacity(NEIGHBOURS);
    });

    /// <summary>For all contacts, and for what lies in the way of each fast shape.</summary>
    public static void Reserve(World world) => Try(world, static world =>
    {
        foreach (var list in (string[])["arbiterPool", "dispatchArbiters", "retiredArbiters", "sortedContacts", "ccdContacts", "ccdPairs"])
            Grow(ReadField(world, list), PAIRS);

        foreach (var list in (string[])["ccdBodies", "ccdBodySet", "ccdShapes"])
            Grow(ReadField(world, list), FAST_SHAPES);

        var shards = (Array)ReadField(ReadField(world, "arbiters"), "dictionaries");
        foreach (var shard in shards)
            Grow(shard, 2 * PAIRS / shards.Length);

        foreach (var bag in (string[])["deferredArbiters", "brokenArbiters"])
            GrowBag(ReadField(world, bag), PAIRS);

        var arbiterPool = (Stack<Arbiter>)ReadField(world, "arbiterPool");
        while (arbiterPool.Count < PAIRS)
            arbiterPool.Push((Arbiter)Create(typeof(Arbiter)));

        var queries = (IList)ReadField(world, "ccdQueries");
        while (queries.Count < FAST_SHAPES)
        {
            var query = Create(queries.GetType().GenericTypeArguments[0], world);
            Grow(ReadField(query, "Hits"), NEIGHBOURS);
            queries.Add(query);
        }

        // With these a heap that has come apart is searched through. All worlds of a thread share them.
        var islandHelper = typeof(Island).Assembly.GetType("Jitter2.Collision.IslandHelper")!;
        foreach (var list in (string[])["leftSearchQueue", "rightSearchQueue", "visitedBodiesLeft", "visitedBodiesRight"])
        {
            var field = FindField(islandHelper, list);
            field.SetValue(null, Create(field.FieldType, PAIRS));
        }
    });

    static void Try<T>(T owner, Action<T> reserve)
    {
        try
        {
            reserve(owner);
        }
        catch (Exception exception) when (exception is MissingMemberException or InvalidCastException or NullReferenceException)
        {
            if (Log.IsFirstReport(null, typeof(PhysicsCapacity)))
                Log.Warning($"This version of Jitter2 has other internal lists than {nameof(PhysicsCapacity)} expects, so steps will allocate: {exception.Message}");
        }
    }

    static FieldInfo FindField(Type type, string field) => type.GetField(field, ANY_MEMBER) ?? throw new MissingFieldException(type.Name, field);

    static object ReadField(object owner, string field) => FindField(owner.GetType(), field).GetValue(owner)!;

    static void Grow(object list, int capacity) =>
        list.GetType().InvokeMember(nameof(List<>.EnsureCapacity), ANY_MEMBER | BindingFlags.InvokeMethod, null, list, [capacity]);

    /// <summary>For one that is still empty.</summary>
    static void GrowBag(object bag, int capacity)
    {
        var items = FindField(bag.GetType(), "array");
        items.SetValue(bag, Array.CreateInstanceFromArrayType(items.FieldType, capacity));
    }

    static object Create(Type type, params object[] arguments) => Activator.CreateInstance(type, ANY_MEMBER, null, arguments, null)!;

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "InternalContacts")]
    static extern ref HashSet<Arbiter> ContactsOf(RigidBody body);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "InternalConnections")]
    static extern ref List<RigidBody> NeighboursOf(RigidBody body);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "InternalBodies")]
    static extern ref HashSet<RigidBody> MembersOf(Island island);
}
