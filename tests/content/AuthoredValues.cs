using System.Reflection;
using System.Runtime.CompilerServices;

/// <summary>A value that a builder has given to a component.</summary>
/// <param name="Owner">The component from which the value was reached.</param>
/// <param name="Field">The field that holds the value, or the collection with it. Null for what a delegate is bound to.</param>
internal sealed record AuthoredValue(Component Owner, FieldInfo? Field, object Value)
{
    /// <summary>Whether the field, or the property or record parameter that it backs, carries the attribute.</summary>
    public bool IsMarked<T>()
        where T : Attribute
    {
        const BindingFlags ANY =
            BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;
        if (Field is null)
            return false;

        return Field.IsDefined(typeof(T))
            || (Field.Name.StartsWith('<') && Field.DeclaringType!.GetProperty(FieldName, ANY)?.IsDefined(typeof(T)) is true);
    }

    /// <summary>Whether the field belongs to a nested group such as <c>Listeners</c> or <c>EventDelegates</c>.</summary>
    public bool IsInGroup(string word) =>
        Field?.DeclaringType is { IsNested: true } group && group.Name.Contains(word, StringComparison.Ordinal);

    /// <summary>Whether a delegate is bound to the value, or a lambda has captured it.</summary>
    public bool IsCaptured => Field is null || Field.DeclaringType!.IsDefined(typeof(CompilerGeneratedAttribute));

    public string FieldName => Field is null ? "a delegate" : Field.Name.TrimStart('<').Split('>')[0];

    public override string ToString() => $"{Owner} ({FieldName})";
}

/// <summary>Lists, by reflection, what components refer to: through their groups, records, collections, data assets and lambdas.</summary>
internal static class AuthoredValues
{
    const BindingFlags DECLARED =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    public static bool IsChannel(object value) =>
        value is DataAsset && value.GetType().Name.EndsWith("EventData", StringComparison.Ordinal);

    public static List<AuthoredValue> Of(Component owner)
    {
        var values = new List<AuthoredValue>();
        var visited = new HashSet<object>(ReferenceEqualityComparer.Instance);
        VisitFields(owner);
        return values;

        void VisitFields(object holder)
        {
            // The engine's base classes know nothing of the game, and lead to the whole scene.
            for (
                var type = holder.GetType();
                type is not null && (type == holder.GetType() || IsGameType(type) || IsListenerList(type));
                type = type.BaseType
            )
            {
                foreach (var field in type.GetFields(DECLARED))
                {
                    if (!field.FieldType.IsPointer && !field.FieldType.IsPrimitive && (!field.IsStatic || IsGameType(type)))
                        Visit(field, field.GetValue(holder));
                }
            }
        }

        void Visit(FieldInfo? field, object? value)
        {
            if (value is null or Enum || value.GetType().IsPrimitive)
                return;

            values.Add(new AuthoredValue(owner, field, value));
            // Other components are owners in their own right, and a channel's subscribers are not authored.
            if (
                value is string or Component or SceneBuilder or IEnumerator
                || IsChannel(value)
                || (value is not ValueType && !visited.Add(value))
            )
                return;

            if (value is Delegate callback)
            {
                foreach (var single in callback.GetInvocationList())
                    Visit(null, single.Target);
            }
            else if (value is IEnumerable collection && MayHoldAuthoredValues(value.GetType()))
            {
                foreach (var element in collection)
                    Visit(field, element);
            }
            else if (value is ITuple tuple)
            {
                for (var i = 0; i < tuple.Length; i++)
                    Visit(field, tuple[i]);
            }
            else if (
                IsGameType(value.GetType())
                || value.GetType().DeclaringType == owner.GetType()
                || IsListenerList(value.GetType())
                || value.GetType().Name.StartsWith("KeyValuePair`", StringComparison.Ordinal)
            )
            {
                VisitFields(value);
            }
        }
    }

    static bool IsListenerList(Type type) => type.Name.Split('`')[0] is "VXCallback" or "ListenerList" or "VXEvent" or "EventBase";

    static bool IsGameType(Type type) => type.Assembly == typeof(Havrel).Assembly || type.Assembly == typeof(AuthoredValues).Assembly;

    // Skips vertex and sample buffers.
    static bool MayHoldAuthoredValues(Type collection) =>
        collection.GetElementType() is not { IsValueType: true } element || IsGameType(element) || element.IsGenericType;
}
