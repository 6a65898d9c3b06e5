namespace Engine;

/// <summary>
/// For a handle or button with something to read on it or behind it, such as a lid with a picture. No idle hand waits before it.
/// </summary>
public sealed class ReadableHandle : Component;
