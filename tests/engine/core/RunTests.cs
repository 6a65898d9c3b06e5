/*
 * Guards the isolation of runs in two ways. One test searches the assemblies of Run and Hub by
 * reflection for static fields that could change, using IsGenerated to leave out generated types
 * and IsImmutable to judge field types. The other ticks several runs in parallel and checks that
 * neither time nor object ids mix.
 */
using System.CodeDom.Compiler;
using System.Collections.Concurrent;
using System.Collections.Frozen;
using System.Collections.Immutable;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

/// <summary>All mutable state belongs to the run, so that every run starts clean and tests can run in parallel.</summary>
public sealed class RunTests
{
    /// <summary>
    /// Accepted without a look at their fields. The generic ones are listed as open definitions,
    /// which IsImmutable compares with a type's own definition; type arguments are not checked.
    /// </summary>
    static readonly FrozenSet<Type> _immutableTypes = new[]
    {
        typeof(string),
        typeof(Type),
        typeof(Assembly),
        typeof(FrozenDictionary<,>),
        typeof(FrozenSet<>),
        typeof(ImmutableArray<>),
        typeof(Regex),
    }.ToFrozenSet();

    [Fact]
    public void No_static_field_is_mutable()
    {
        // A readonly field is not enough, since a list in it can still be filled, so its type must
        // be immutable too. Constants and fields marked ProcessWide are exempt.
        var changeable =
            from assembly in new[] { typeof(Run).Assembly, typeof(Hub).Assembly }
            from type in assembly.GetTypes()
            where !IsGenerated(type)
            from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            where !field.IsLiteral && !field.IsDefined(typeof(ProcessWideAttribute)) && !(field.IsInitOnly && IsImmutable(field.FieldType))
            select $"{type.FullName}.{field.Name}";

        Assert.Empty(changeable);
    }

    [Fact]
    public void Runs_on_different_threads_are_isolated()
    {
        var ends = new ConcurrentBag<(long, int)>();
        // The upper bound is exclusive, so four runs tick 10, 20, 30 and 40 times. Shared time
        // would distort these counts, and a shared id counter would give the first objects
        // different ids.
        Parallel.For(1, 5, count =>
        {
            using var run = new Run();
            run.Tick(count * 10);

            ends.Add((Time.Tick, new SceneObject("first").Id));
        });

        Assert.Equal([10L, 20L, 30L, 40L], ends.Select(end => end.Item1).Order());
        Assert.Single(ends.Select(end => end.Item2).Distinct());
    }

    /// <summary>
    /// Looks outwards through the declaring types too, since a type nested in a generated one need
    /// not carry the attribute itself.
    /// </summary>
    static bool IsGenerated(Type type) =>
        type.IsDefined(typeof(CompilerGeneratedAttribute))
        || type.IsDefined(typeof(GeneratedCodeAttribute))
        || (type.DeclaringType is { } outer && IsGenerated(outer));

    // Arrays of constants are fine as ReadOnlySpan, Frozen or Immutable collections; a plain array or list can be written to.
    static bool IsImmutable(Type type)
    {
        if (type.IsPrimitive || type.IsEnum || _immutableTypes.Contains(type) || typeof(Delegate).IsAssignableFrom(type))
            return true;

        if (type.IsGenericType && _immutableTypes.Contains(type.GetGenericTypeDefinition()))
            return true;

        var fields = type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        // A struct may have writable fields, because the readonly static field that holds it
        // protects them; a class needs each field readonly. List<int> fails, as its size can be
        // reassigned. A type with a field of its own type is refused, which also stops the
        // recursion there.
        return fields.All(field => (type.IsValueType || field.IsInitOnly) && field.FieldType != type && IsImmutable(field.FieldType));
    }
}
