namespace Vorlix;

/// <summary>Settings for the authoring tool that generates a class of animator parameter names.</summary>
internal sealed class VXAnimatorHashGeneratorSettings : DataAsset
{
    public enum Type
    {
        Folder = 0,
        SingleController = 1,
    }

    public enum Formatting
    {
        None = 0,
        Upper = 1,
        Lower = 2,
    }

    public enum Delimiter
    {
        None = 0,
        Underscore = 1,
    }

    public enum VariableTypeIndicators
    {
        None = 0,
        SingleLetter = 1,
        FullType = 2,
    }

    public enum TypeIndicatorLocation
    {
        Prefix = 0,
        Suffix = 1,
    }

    internal string savePath = "";
    internal string className = "";

    /// <summary>Whether to read every animator in <see cref="targetFolder"/> or a single one.</summary>
    internal Type type;

    internal string targetFolder = "";
    internal Formatting variableNameFormatting;
    internal Delimiter variableDelimiter;

    /// <summary>How each generated name shows its parameter's type.</summary>
    internal VariableTypeIndicators variableTypeIndicators;

    internal TypeIndicatorLocation typeIndicatorLocation;
    internal Formatting typeIndicatorFormatting;
    internal Delimiter typeIndicatorDelimiter;

    /// <summary>Also generates names for the animator's layers.</summary>
    internal bool includeLayers;

    internal Formatting layerFormatting;
    internal Delimiter layerDelimiter;
}
