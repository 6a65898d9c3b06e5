using System.Reflection;
using System.Runtime.CompilerServices;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Dynamics;

namespace Engine;

/// <summary>
/// Preallocates the simulation's internal lists. They start empty and grow at each new peak of contacts, which in a busy room
/// allocates every half second for hours. There is no API to size them, so this uses reflection. If a library update renames the
/// fields, the game still runs, with those allocations, and a test fails.
/// </summary>
internal static class PhysicsCapacity
{
    /// <summary>Capacity for broad-phase pairs; enough for three hundred loose objects.</summary>
    public const int PAIRS = 2048;

    /// <summary>Capacity for the bodies and colliders that the game moves, changes or wakes in one step.</summary>
    public const int CHANGES = 512;

    /// <summary>Capacity for one body's contacts or sweep hits; only a floor has more.</summary>
    public const int NEIGHBOURS = 64;

    /// <summary>Capacity for shapes under continuous collision detection: two hands and what they have thrown.</summary>
    const int FAST_SHAPES = 256;

    const BindingFlags ANY_MEMBER = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Preallocates a body's contact, neighbour and island lists.</summary>
    public static void Reserve(RigidBody body) => Try(body, static body =>
        {
            ContactsOf(body).EnsureCapacity(NEIGHBOURS);
            NeighboursOf(body).EnsureCapacity(NEIGHBOURS);
            // Islands pass from body to body, but there are never more islands than bodies.
            MembersOf(body.Island).EnsureCapacity(NEIGHBOURS);
        });

    /// <summary>Preallocates the world's contact lists and continuous collision queries.</summary>
    public static void Reserve(World world) => Try(world, static world =>
        {
            string[] lists = ["arbiterPool", "dispatchArbiters", "retiredArbiters", "sortedContacts", "ccdContacts", "ccdPairs"];
            foreach (var list in lists)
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

            // Scratch lists for splitting islands, shared by all worlds of a thread.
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
                Log.Warning(
                    $"This version of Jitter2 has other internal lists than {nameof(PhysicsCapacity)} expects, so steps will allocate: {exception.Message}"
                );
        }
    }

    static FieldInfo FindField(Type type, string field) =>
        type.GetField(field, ANY_MEMBER) ?? throw new MissingFieldException(type.Name, field);

    static object ReadField(object owner, string field) => FindField(owner.GetType(), field).GetValue(owner)!;

    static void Grow(object list, int capacity) =>
        list.GetType().InvokeMember(nameof(List<>.EnsureCapacity), ANY_MEMBER | BindingFlags.InvokeMethod, null, list, [capacity]);

    /// <summary>Replaces the bag's array, so the bag must still be empty.</summary>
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
