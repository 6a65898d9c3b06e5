/// <summary>What a player does in the middle of something else.</summary>
internal enum Slip
{
    /// <summary>Looks into the options room.</summary>
    Options,

    /// <summary>Quits, by the options room or the window, and goes on from the menu.</summary>
    Quit,

    /// <summary>Clicks the same thing again, soon after the last click.</summary>
    ClickAgain,

    /// <summary>Throws what is at hand at somebody.</summary>
    Throw,

    /// <summary>Goes to a neighbouring place and returns.</summary>
    WalkOff,

    /// <summary>Has the window lose the focus for a while.</summary>
    LoseFocus,
}
