using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// Execution order of a component class, at scene load and in every tick: lower values first, ties by creation order.
/// Classes below <see cref="Order.REGISTRATION"/> are created before any component registers.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int value) : Attribute
{
    public int Value { get; } = value;
}

/// <summary>Named values for <see cref="OrderAttribute"/>.</summary>
public static class Order
{
    public const int CORE = -10000;
    public const int MANAGERS = -9000;
    public const int RIG = -8000;

    /// <summary>Components that decide in OnCreate whether their object exists in this level.</summary>
    public const int SELECTION = -7000;

    /// <summary>The point in the order at which every component of the scene registers, on inactive objects too.</summary>
    public const int REGISTRATION = -6000;

    public const int SAVING = -5000;

    /// <summary>Tracked nodes and hands, posed before the IK solvers that follow them.</summary>
    public const int HANDS = -4000;
    public const int BODIES = -3000;
    public const int FINGERS = -2000;
    public const int ARMS = -1000;
    public const int DEFAULT = 0;
}

/// <summary>Cached reflection data of a component class: its execution order and the hooks it overrides.</summary>
internal sealed class ComponentTypeInfo
{
    [ProcessWide("facts about classes, the same for every run")]
    static readonly ConcurrentDictionary<Type, ComponentTypeInfo> _cache = new();

    ComponentTypeInfo(Type type)
    {
        Order = type.GetCustomAttribute<OrderAttribute>(inherit: true)?.Value ?? Engine.Order.DEFAULT;
        HasTick = Overrides(type, nameof(Component.OnTick));
        HasStep = Overrides(type, nameof(Component.OnStep));
        HasAnimate = Overrides(type, nameof(Component.OnAnimate));
        HasLate = Overrides(type, nameof(Component.OnLate));
        Callbacks = (Overrides(type, nameof(Component.OnTriggerEnter), typeof(CollisionPair)) ? CollisionCallbacks.TriggerEnter : 0)
            | (Overrides(type, nameof(Component.OnTriggerExit), typeof(CollisionPair)) ? CollisionCallbacks.TriggerExit : 0)
            | (Overrides(type, nameof(Component.OnContactEnter), typeof(Contact).MakeByRefType()) ? CollisionCallbacks.ContactEnter : 0)
            | (Overrides(type, nameof(Component.OnContactStay), typeof(Contact).MakeByRefType()) ? CollisionCallbacks.ContactStay : 0)
            | (Overrides(type, nameof(Component.OnContactExit), typeof(CollisionPair)) ? CollisionCallbacks.ContactExit : 0);
    }

    public int Order { get; }
    public bool HasTick { get; }
    public bool HasStep { get; }
    public bool HasAnimate { get; }
    public bool HasLate { get; }
    public CollisionCallbacks Callbacks { get; }

    public static ComponentTypeInfo Of(Type type) => _cache.GetOrAdd(type, static t => new ComponentTypeInfo(t));

    static bool Overrides(Type type, string hook, params Type[] parameterTypes) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, parameterTypes)!.DeclaringType != typeof(Component);
}

/// <summary>The trigger and contact hooks that a component class overrides.</summary>
[Flags]
internal enum CollisionCallbacks
{
    TriggerEnter = 1,
    TriggerExit = 2,
    ContactEnter = 4,
    ContactStay = 8,
    ContactExit = 16,
    Triggers = TriggerEnter | TriggerExit,
    Contacts = ContactEnter | ContactStay | ContactExit,
}
