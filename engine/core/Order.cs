using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// When a class of components has its turn, in building a scene as in every tick: low numbers first, and within one number
/// the older component. What stands before <see cref="Order.REGISTRATION"/> is created before anything registers.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int value) : Attribute
{
    public int Value { get; } = value;
}

/// <summary>The places in the order that the game has names for.</summary>
public static class Order
{
    public const int CORE = -10000;
    public const int MANAGERS = -9000;
    public const int RIG = -8000;

    /// <summary>Objects that decide at their creation whether this level has them at all.</summary>
    public const int SELECTION = -7000;

    /// <summary>Between the orders below and above it, everything in the scene registers, inactive objects too.</summary>
    public const int REGISTRATION = -6000;

    public const int SAVING = -5000;

    /// <summary>Tracked nodes and the hands on them: posed before anyone bends a body after them.</summary>
    public const int HANDS = -4000;
    public const int BODIES = -3000;
    public const int FINGERS = -2000;
    public const int ARMS = -1000;
    public const int REST = 0;
}

/// <summary>What the engine has to know of a class of components: its order and the hooks it fills.</summary>
internal sealed class ComponentKind
{
    [ProcessWide("facts about classes, the same for every run")]
    static readonly ConcurrentDictionary<Type, ComponentKind> _known = new();

    ComponentKind(Type type)
    {
        Order = type.GetCustomAttribute<OrderAttribute>(inherit: true)?.Value ?? Engine.Order.REST;
        Ticks = Fills(type, nameof(Component.OnTick));
        Steps = Fills(type, nameof(Component.OnStep));
        Animates = Fills(type, nameof(Component.OnAnimate));
        Lates = Fills(type, nameof(Component.OnLate));
        Hears = (Fills(type, nameof(Component.OnTriggerEnter), typeof(Touch)) ? Hearing.TriggerEnter : 0)
            | (Fills(type, nameof(Component.OnTriggerExit), typeof(Touch)) ? Hearing.TriggerExit : 0)
            | (Fills(type, nameof(Component.OnContactEnter), typeof(Contact).MakeByRefType()) ? Hearing.ContactEnter : 0)
            | (Fills(type, nameof(Component.OnContactStay), typeof(Contact).MakeByRefType()) ? Hearing.Stays : 0)
            | (Fills(type, nameof(Component.OnContactExit), typeof(Touch)) ? Hearing.ContactExit : 0);
    }

    public int Order { get; }
    public bool Ticks { get; }
    public bool Steps { get; }
    public bool Animates { get; }
    public bool Lates { get; }
    public Hearing Hears { get; }

    public static ComponentKind Of(Type type) => _known.GetOrAdd(type, static t => new ComponentKind(t));

    static bool Fills(Type type, string hook, params Type[] takes) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, takes)!.DeclaringType != typeof(Component);
}

/// <summary>The messages about touches that a class of components listens to.</summary>
[Flags]
internal enum Hearing
{
    TriggerEnter = 1,
    TriggerExit = 2,
    ContactEnter = 4,
    Stays = 8,
    ContactExit = 16,
    Triggers = TriggerEnter | TriggerExit,
    Contacts = ContactEnter | Stays | ContactExit,
}
