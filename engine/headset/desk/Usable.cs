namespace Engine;

/// <summary>The motion that the use key makes with a thing.</summary>
public enum UseVerb
{
    /// <summary>Brings the thing to the mouth.</summary>
    Eat,

    Shake,

    /// <summary>Tips the thing, with its part (the spout) over the crosshair.</summary>
    Pour,

    /// <summary>
    /// The other hand works the thing's part: it pulls a lid off, or moves a valve to its other stop. An open valve is shut.
    /// </summary>
    Open,

    /// <summary>The other hand moves the part, a dial that is neither open nor shut, to its other stop.</summary>
    Turn,

    /// <summary>The other hand takes the thing's part out of it, and keeps it.</summary>
    TakeFrom,

    /// <summary>
    /// A match, and the box on which it is struck: with one in each hand, the match is drawn over the box's part, the striker. The match
    /// itself names no part.
    /// </summary>
    Strike,

    /// <summary>An empty hand strokes the thing, where it stands or in the other hand.</summary>
    Stroke,
}

/// <summary>
/// Says what a thing is for, so that the use key can make the right motion with the hands. The game only sees the hands move.
/// What can be worn needs none: a <see cref="ISeat"/> on the player says so.
/// </summary>
public sealed class Usable(UseVerb verb) : Component
{
    public UseVerb Verb => verb;

    /// <summary>The spout, lid, valve, dial or seat that the verb applies to. Null for the whole thing.</summary>
    public Transform? Part { get; init; }

    /// <summary>
    /// What the line of keys says instead of "open" or "take one out", where that doesn't tell what would happen.
    /// </summary>
    public string? Term { get; init; }

    /// <summary>Whether the thing stands open, if its part can't tell by its travel: a button that moves a lid can't.</summary>
    public Func<bool>? IsOpen { get; init; }
}
