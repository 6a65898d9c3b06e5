/*
 * Starts at one method and reads the compiled instructions of all that it leads to, noting which
 * of the game's classes are created on the way. Reach puts a method in the queue once, Follow
 * reads its body and passes on the calls it finds, and Create marks a class and reaches its
 * virtual methods. The search ends when the queue is empty. One object serves one search, as the
 * sets only grow.
 */
using System.Reflection;
using System.Reflection.Emit;

/// <summary>The game's classes that can be created at all, found by following the compiled calls from one method onwards.</summary>
internal sealed class ReachableCode
{
    /// <summary>
    /// Only what a class declares itself, because Create walks up through the base classes on its
    /// own.
    /// </summary>
    const BindingFlags DECLARED =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;
    /// <summary>
    /// Codes of two bytes begin with 0xFE and have negative keys as a short: ceq is 0xFE01, which
    /// is -511. Follow builds its key in the same way.
    /// </summary>
    static readonly IReadOnlyDictionary<short, OpCode> _opCodes = typeof(OpCodes)
        .GetFields()
        .Select(static field => (OpCode)field.GetValue(null)!)
        .ToDictionary(static code => code.Value);

    readonly HashSet<MethodBase> _methods = [];
    readonly HashSet<Type> _created = [],
        _leftOut;
    readonly Queue<MethodBase> _open = new();

    ReachableCode(IEnumerable<Type> leftOut) => _leftOut = [.. leftOut];

    /// <summary>The classes that the method and all that it leads to may create. Generic classes are in their open form.</summary>
    /// <param name="leftOut">Classes that count as never created.</param>
    public static IReadOnlySet<Type> FindCreatedClasses(MethodInfo start, params Type[] leftOut)
    {
        var code = new ReachableCode(leftOut);
        code.Reach(start);
        while (code._open.TryDequeue(out var method))
            code.Follow(method);

        return code._created;
    }

    void Reach(MethodBase method)
    {
        // The call may create its type arguments, if they have a constructor for that.
        if (method.IsGenericMethod)
            CreateArguments(((MethodInfo)method).GetGenericMethodDefinition().GetGenericArguments(), method.GetGenericArguments());

        // Comes after the type arguments, since a generic method outside the game can still create
        // a class of the game.
        if (method.DeclaringType is not { } type || !IsGameType(type))
            return;

        // Leads from a constructed generic method back to its open definition, so that its body is
        // read once and not for each type argument.
        var definition = method.Module.ResolveMethod(method.MetadataToken)!;
        if (!_methods.Add(definition))
            return;

        _open.Enqueue(definition);
        if (type.TypeInitializer is { } initializer)
            Reach(initializer);
    }

    void Follow(MethodBase method)
    {
        // Abstract and external methods have no body.
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } code)
            return;

        var (typeArguments, methodArguments) = (
            method.DeclaringType!.GetGenericArguments(),
            method.IsGenericMethod ? method.GetGenericArguments() : null
        );
        // The step must be exact: the size of the code, then that of its operand. One byte off,
        // and operands would be read as instructions.
        for (var i = 0; i < code.Length; )
        {
            var opCode = _opCodes[code[i] == 0xFE ? (short)(0xFE00 | code[i + 1]) : code[i]];
            i += opCode.Size;
            // This covers not only calls but also ldftn, so a method that is merely put into a
            // delegate counts as reached.
            if (opCode.OperandType is OperandType.InlineMethod)
            {
                var called = method.Module.ResolveMethod(BitConverter.ToInt32(code, i), typeArguments, methodArguments)!;
                Reach(called);
                if (opCode == OpCodes.Newobj)
                    Create(called.DeclaringType!);
            }
            else if (
                opCode.OperandType is OperandType.InlineField
                && method.Module.ResolveField(BitConverter.ToInt32(code, i), typeArguments, methodArguments)!.DeclaringType!.TypeInitializer
                    is { } initializer
            )
            {
                // Touching a static field runs the static constructor of its class, even if no
                // method of the class is called.
                Reach(initializer);
            }

            // A switch holds a count and then four bytes for each target, so three targets take 4
            // + 12 = 16 bytes. Tokens, long branches, 32-bit integers and short floats all take
            // four.
            i += opCode.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, i),
                _ => 4,
            };
        }
    }

    /// <summary>Whatever an object overrides or implements may be called by someone who knows only its base.</summary>
    void Create(Type created)
    {
        // Returning here also keeps the class's overrides out of the queue.
        if (_leftOut.Contains(created))
            return;

        for (var type = created; type is not null && IsGameType(type); type = type.BaseType)
        {
            if (type.IsGenericType)
                CreateArguments(type.GetGenericTypeDefinition().GetGenericArguments(), type.GetGenericArguments());

            // Goes on instead of stopping, since a known generic class may come back with other
            // type arguments, and so may its bases.
            if (!_created.Add(type.IsGenericType ? type.GetGenericTypeDefinition() : type))
                continue;

            foreach (var method in type.GetMethods(DECLARED).Where(static method => method.IsVirtual))
                Reach(method);
        }
    }

    void CreateArguments(Type[] parameters, Type[] arguments)
    {
        // The constraint stands on the open parameter and the class to create is the argument, so
        // the two lists are read side by side.
        foreach (var (parameter, argument) in parameters.Zip(arguments))
        {
            if (
                parameter.GenericParameterAttributes.HasFlag(GenericParameterAttributes.DefaultConstructorConstraint)
                && argument.GetConstructor(Type.EmptyTypes) is { } constructor
            )
            {
                Reach(constructor);
                Create(argument);
            }
        }
    }

    static bool IsGameType(Type type) => type.Assembly == typeof(Havrel).Assembly;
}
