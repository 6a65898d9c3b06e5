namespace Engine;

/// <summary>A file of the game that can't be used. The message names it and says what is wrong with it.</summary>
public sealed class AssetException(string message) : Exception(message);
