namespace Engine;

/// <summary>
/// A moment of a clip at which it calls an operation, by name, of the components beside its player. The operation takes nothing,
/// one of the values here, or the whole event; if it is a routine, it is started.
/// </summary>
/// <param name="Time">Seconds from the clip's start.</param>
public sealed record ClipEvent(float Time, string Method, int Int = 0, float Float = 0, string Text = "");
