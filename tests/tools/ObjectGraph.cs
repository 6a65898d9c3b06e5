/*
 * Searches breadth-first from the root: FindPaths takes objects from a queue, ReferencesOf lists
 * what each one refers to, and HoldsReferences spares it the types that can refer to nothing. One
 * dictionary serves both as the record of visited objects and as the way back, from which PathTo
 * writes the path.
 */
using System.Reflection;

/// <summary>Follows references through fields, arrays and delegates, as the garbage collector does, and tells by which way.</summary>
internal static class ObjectGraph
{
    const BindingFlags OWN_FIELDS = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>The shortest path from the root to each matching object. What lies beyond a match is not followed.</summary>
    public static List<string> FindPaths(object root, Func<object, bool> matches)
    {
        var cameFrom = new Dictionary<object, (object? Owner, string Field)>(ReferenceEqualityComparer.Instance) { [root] = (null, "") };
        var (paths, queue) = (new List<string>(), new Queue<object>([root]));
        while (queue.TryDequeue(out var current))
        {
            if (matches(current))
            {
                paths.Add($"{PathTo(current)}{current}");
                continue;
            }

            foreach (var (field, target) in ReferencesOf(current))
            {
                // TryAdd fails for what was reached before, so cycles end and the first way, which
                // is the shortest, is kept.
                if (target is not (null or string or MemberInfo or Pointer or Thread) && cameFrom.TryAdd(target, (current, field)))
                    queue.Enqueue(target);
            }
        }

        return paths;

        string PathTo(object target) =>
            cameFrom[target] is ({ } owner, var field) ? $"{PathTo(owner)}{owner.GetType().Name}.{field} > " : "";
    }

    static IEnumerable<(string Field, object? Target)> ReferencesOf(object owner) =>
        owner is Array array
            ? HoldsReferences(array.GetType().GetElementType()!)
                ? array.Cast<object?>().Select(static element => ("[]", element))
                : []
            : FieldsOf(owner.GetType())
                .Where(static field => HoldsReferences(field.FieldType))
                .Select(field => (field.Name, field.GetValue(owner)));

    /// <summary>
    /// Reflection leaves out a base class's private fields, so each type up the chain is asked for
    /// its own.
    /// </summary>
    static IEnumerable<FieldInfo> FieldsOf(Type? type) => type is null ? [] : type.GetFields(OWN_FIELDS).Concat(FieldsOf(type.BaseType));

    /// <summary>
    /// Primitives must be ruled out first: Int32 has a field of type Int32, which would recurse
    /// forever. Pointers aren't value types and would otherwise pass for references.
    /// </summary>
    static bool HoldsReferences(Type type) =>
        !type.IsPrimitive
        && !type.IsPointer
        && !type.IsFunctionPointer
        && (!type.IsValueType || type.GetFields(OWN_FIELDS).Any(static field => HoldsReferences(field.FieldType)));
}
