// These marks let the Content test find dead wiring and missing assets without playing a scene. It reads them on fields, constants and
// properties of components, and of the records, lists and data assets that components refer to.

/// <summary>
/// Marks a channel, or a collection of channels, that its owner subscribes to. Fields of a <c>Listeners</c> group need no mark.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
internal sealed class HearsAttribute : Attribute;

/// <summary>Marks a channel, or a collection of channels, that its owner raises. Fields of a <c>Delegates</c> group need no mark.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
internal sealed class RaisesAttribute : Attribute;

/// <summary>
/// Marks a string, or a collection of strings, that names a sound group; also the parameter of a clip event's method. Empty names none.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Parameter)]
internal sealed class SoundNameAttribute : Attribute;

/// <summary>Marks a string, or a collection of strings, that names a localisation term. Null and empty strings name none.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
internal sealed class TermAttribute : Attribute;

/// <summary>Marks a teleport point, or its data, to which its owner takes the player or makes a link.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
internal sealed class LeadsToAttribute : Attribute;

/// <summary>Marks a teleport point, or its data, that its owner can make available.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
internal sealed class OpensAttribute : Attribute;
