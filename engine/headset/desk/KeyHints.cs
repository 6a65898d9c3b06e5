namespace Engine;

/// <summary>What the line of keys shows in front of a hint's words.</summary>
public enum HintIcon
{
    /// <summary>The action's key or mouse button, tapped.</summary>
    Tap,

    /// <summary>The action's key or mouse button, held down.</summary>
    Hold,

    /// <summary>The mouse button of a hand, held down, and then the use key.</summary>
    HoldAndUse,

    Mouse,
    Wheel,

    /// <summary>The four step keys.</summary>
    Steps,

    /// <summary>The keys of the five hand signs, each with its sign's name.</summary>
    Signs,

    /// <summary>Words alone, such as the reason for a refusal.</summary>
    None,
}

/// <summary>Decides which hints are dropped when more than four apply: the lowest first, and of equals the one that was added last.</summary>
public enum HintPriority
{
    /// <summary>What can be done anywhere, such as a step.</summary>
    Background,

    /// <summary>What else the hands could do.</summary>
    Secondary,

    /// <summary>What a click or the use key does to what the player looks at.</summary>
    Primary,

    /// <summary>What has just come up and will pass: a remark to close, a question, the reason for a refusal.</summary>
    Prompt,
}

/// <summary>One entry of the line of keys.</summary>
/// <param name="Term">The term of the words.</param>
/// <param name="Action">The key, for the icons <see cref="HintIcon.Tap"/> and <see cref="HintIcon.Hold"/>.</param>
public readonly record struct KeyHint(string Term, HintIcon Icon, DesktopAction Action = default)
{
    /// <summary>The action waits until a hand has nothing in it. The line says so, and shows the key as one that does nothing.</summary>
    public bool LacksHand { get; init; }

    /// <summary>The key is a mouse button.</summary>
    public bool IsClick => Icon is HintIcon.Tap or HintIcon.Hold && Action is DesktopAction.RightHand or DesktopAction.LeftHand;

    public static KeyHint Tap(DesktopAction action, string term) => new(term, HintIcon.Tap, action);

    public static KeyHint Hold(DesktopAction action, string term) => new(term, HintIcon.Hold, action);
}

/// <summary>The hints of one tick: the four of highest priority, in the order in which they were added within a priority.</summary>
public sealed class KeyHints
{
    public const int CAPACITY = 4;

    readonly KeyHint[] _hints = new KeyHint[CAPACITY];
    readonly HintPriority[] _priorities = new HintPriority[CAPACITY];
    int _count;

    /// <summary>The hand signs, each with its name, leave no room for anything else. Why one can't be made stands in their place.</summary>
    public ReadOnlySpan<KeyHint> All
    {
        get
        {
            if (_count == 0 || _hints[0].Icon != HintIcon.Signs)
                return _hints.AsSpan(0, _count);

            var reason = Array.FindIndex(_hints, 0, _count, static hint => hint.Icon == HintIcon.None);
            return _hints.AsSpan(Math.Max(0, reason), 1);
        }
    }

    /// <summary>Whether the line says something that isn't about a key.</summary>
    internal bool HasWords
    {
        get
        {
            foreach (var hint in All)
            {
                if (hint.Icon == HintIcon.None)
                    return true;
            }

            return false;
        }
    }

    public bool Contains(string term)
    {
        foreach (var hint in All)
        {
            if (hint.Term == term)
                return true;
        }

        return false;
    }

    /// <summary>Adds a hint, unless another key or hand already does the same, or the line has said what this key does.</summary>
    internal void Add(KeyHint hint, HintPriority priority)
    {
        if (Contains(hint.Term) || NamesKeyOf(hint))
            return;

        var index = _count;
        while (index > 0 && _priorities[index - 1] < priority)
            index--;

        if (index == CAPACITY)
            return;

        _count = Math.Min(CAPACITY, _count + 1);
        Array.Copy(_hints, index, _hints, index + 1, _count - index - 1);
        Array.Copy(_priorities, index, _priorities, index + 1, _count - index - 1);
        (_hints[index], _priorities[index]) = (hint, priority);
    }

    internal void Clear() => _count = 0;

    bool NamesKeyOf(KeyHint hint)
    {
        if (hint.Icon is not (HintIcon.Tap or HintIcon.Hold))
            return false;

        foreach (var other in All)
        {
            if (other.Icon == hint.Icon && other.Action == hint.Action)
                return true;
        }

        return false;
    }
}

/// <summary>Puts hints on the line of keys while it is enabled, for what only the game knows: a question that stands, a dance.</summary>
public sealed class KeyPrompt(params KeyHint[] hints) : Component
{
    /// <summary>Metres from the head beyond which the hints aren't shown.</summary>
    public float Range { get; init; } = float.PositiveInfinity;

    /// <summary>Asked in each tick. While it holds, the hints aren't shown.</summary>
    public Func<bool>? IsOutdated { get; init; }

    KeyHint[] Hints =>
        IsOutdated?.Invoke() == true
        || (Headset.HeadCamera is { } head && Vector3.Distance(head.Transform.Position, Transform.Position) > Range)
            ? []
            : hints;

    /// <summary>Adds the hints of all enabled prompts. A sign for which the hands are too full is shown as such.</summary>
    /// <param name="hasClicks">False while the mouse buttons do something else.</param>
    internal static void AddAllTo(KeyHints line, DeskSigns signs, int emptyHands, bool hasClicks)
    {
        foreach (var prompt in EnabledComponents<KeyPrompt>.All)
        {
            foreach (var hint in prompt.Hints)
            {
                if (hasClicks || !hint.IsClick)
                    line.Add(hint with { LacksHand = signs.HandsFor(hint.Action) > emptyHands }, HintPriority.Prompt);
            }
        }
    }

    protected internal override void OnEnable() => EnabledComponents<KeyPrompt>.All.Add(this);

    protected internal override void OnDisable() => EnabledComponents<KeyPrompt>.All.Remove(this);
}
