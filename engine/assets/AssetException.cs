namespace Engine;

/// <summary>An asset file is missing or invalid. The message names the file and the problem.</summary>
public sealed class AssetException(string message) : Exception(message);
