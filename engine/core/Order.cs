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
