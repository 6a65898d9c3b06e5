internal sealed partial class TextBox
{
    /// <summary>What advances a line: the player, a script, an answer or a timer. An animation break closes the bubble.</summary>
    public enum MessageType { Default = 0, Unskippable = 1, YesOrNo = 2, AutoAdvance = 3, AnimationBreak = 10 }
}
