namespace Vorlix;

// These say in the code what an editor's inspector would show beside a field. They do nothing while the game runs.

/// <summary>Marks a field that whoever places the component must set. The Content test names those that are left empty.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class RequiredFieldAttribute : Attribute
{
    /// <summary>In which an inspector marks the empty field: red, green, blue and alpha.</summary>
    public float[] color = [1, 0.25f, 0.1f, 1];
}

/// <summary>A note to whoever sets the field. The Content test adds it to what it says about the field.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class HelpAttribute(string text, MessageType type = MessageType.Info) : Attribute
{
    public readonly string text = text;
    public readonly MessageType type = type;
}

internal enum MessageType
{
    None = 0,
    Info = 1,
    Warning = 2,
    Error = 3,
}

/// <summary>Marks a field with a data asset whose own fields are worth showing in its place.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class ExpandableAttribute : Attribute;

/// <summary>A heading among an object's components.</summary>
internal sealed class InspectorHeader : Component;
