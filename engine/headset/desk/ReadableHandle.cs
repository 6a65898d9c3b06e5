namespace Engine;

/// <summary>For a handle with something to read on it, such as a lid with a picture. No idle hand waits before it.</summary>
public sealed class ReadableHandle : Component;
