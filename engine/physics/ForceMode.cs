namespace Engine;

/// <summary>How a force or torque argument is applied.</summary>
public enum ForceMode
{
    /// <summary>Newtons, applied for one physics step.</summary>
    Force,

    /// <summary>Newton seconds, applied instantly.</summary>
    Impulse,

    /// <summary>Metres per second, ignoring mass.</summary>
    VelocityChange,

    /// <summary>Metres per second squared for one physics step, ignoring mass.</summary>
    Acceleration,
}
