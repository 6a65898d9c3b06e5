namespace Vorlix;

/// <summary>How an authoring tool is to write down the names of animator parameters as a class.</summary>
internal sealed class VXAnimatorHashGeneratorSettings : DataAsset
{
    public enum Type { Folder = 0, SingleController = 1 }

    public enum Formatting { None = 0, Upper = 1, Lower = 2 }

    public enum Delimiter { None = 0, Underscore = 1 }

    public enum VariableTypeIndicators { None = 0, SingleLetter = 1, FullType = 2 }

    public enum TypeIndicatorLocation { Prefix = 0, Suffix = 1 }

    internal string savePath = "";
    internal string className = "";

    /// <summary>Reads all animators of <see cref="targetFolder"/>, or one.</summary>
    internal Type type;

    internal string targetFolder = "";
    internal Formatting variableNameFormatting;
    internal Delimiter variableDelimiter;

    /// <summary>Marks each name with what kind of parameter it is.</summary>
    internal VariableTypeIndicators variableTypeIndicators;

    internal TypeIndicatorLocation typeIndicatorLocation;
    internal Formatting typeIndicatorFormatting;
    internal Delimiter typeIndicatorDelimiter;

    /// <summary>Writes down the layers too.</summary>
    internal bool includeLayers;

    internal Formatting layerFormatting;
    internal Delimiter layerDelimiter;
}
