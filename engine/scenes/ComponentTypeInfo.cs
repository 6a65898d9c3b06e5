/*
 * Reflects on a component class to find its execution order and the hooks it overrides, and keeps
 * the answers per class. Of is the way in: it returns the cached entry or runs the private
 * constructor, which asks Overrides about each hook. Lifecycle sorts with BY_ORDER and compares
 * Order with Order.REGISTRATION to decide which components are created before registration.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Cached reflection data of a component class: its execution order and the hooks it overrides.</summary>
internal sealed class ComponentTypeInfo
{
    /// <summary>Sorts components by their class's execution order, then by age.</summary>
    public static readonly Comparison<Component> BY_ORDER = static (a, b) =>
        a.TypeInfo.Order != b.TypeInfo.Order ? a.TypeInfo.Order.CompareTo(b.TypeInfo.Order) : a.Id.CompareTo(b.Id);

    [ProcessWide("facts about classes, the same for every run")]
    static readonly ConcurrentDictionary<Type, ComponentTypeInfo> _cache = new();

    ComponentTypeInfo(Type type)
    {
        // The attribute may sit on a base class; without one the default applies. The Engine
        // prefix is needed because the Order property hides the class here.
        Order = type.GetCustomAttribute<OrderAttribute>(inherit: true)?.Value ?? Engine.Order.DEFAULT;
        HasTick = Overrides(type, nameof(Component.OnTick));
        HasStep = Overrides(type, nameof(Component.OnStep));
        HasAnimate = Overrides(type, nameof(Component.OnAnimate));
        HasLate = Overrides(type, nameof(Component.OnLate));
        // Each overridden hook adds its bit: OnTriggerEnter and OnContactStay give 1 | 8 = 9.
        // Contact hooks that take their argument by reference must be looked up with the by-ref
        // type, or GetMethod finds nothing.
        Callbacks =
            (Overrides(type, nameof(Component.OnTriggerEnter), typeof(CollisionPair)) ? CollisionCallbacks.TriggerEnter : 0)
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

    /// <summary>
    /// Threads racing on a new class may each build an entry, but all get the one that was stored.
    /// </summary>
    public static ComponentTypeInfo Of(Type type) => _cache.GetOrAdd(type, static t => new ComponentTypeInfo(t));

    /// <summary>
    /// The lookup yields the most derived declaration, so an override inherited from an
    /// intermediate class counts too. Name and parameter types must match a hook exactly, otherwise
    /// the null result throws.
    /// </summary>
    static bool Overrides(Type type, string hook, params Type[] parameterTypes) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, parameterTypes)!.DeclaringType
        != typeof(Component);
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
    /// <summary>
    /// Masks for testing a group at once: 9 &amp; Contacts (28) is 8, so some contact hook is
    /// overridden.
    /// </summary>
    Triggers = TriggerEnter | TriggerExit,
    Contacts = ContactEnter | ContactStay | ContactExit,
}
