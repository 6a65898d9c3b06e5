/// <summary>Lets a player do with the left hand what a script does with the right one, and the other way round.</summary>
internal sealed class Handedness
{
    public bool IsLeft { get; set; }

    /// <param name="control">As the script means it.</param>
    public DesktopAction KeyOf(DesktopAction control) =>
        (IsLeft, control) switch
        {
            (true, DesktopAction.RightHand) => DesktopAction.LeftHand,
            (true, DesktopAction.LeftHand) => DesktopAction.RightHand,
            _ => control,
        };
}
