namespace Engine;

/// <summary>What a push means.</summary>
public enum ForceMode
{
    /// <summary>Newtons during one physics step.</summary>
    Force,

    /// <summary>Newton seconds, at a stroke.</summary>
    Impulse,

    /// <summary>Metres a second, whatever the mass.</summary>
    VelocityChange,

    /// <summary>Metres a second squared during one physics step, whatever the mass.</summary>
    Acceleration,
}
