/// <summary>
/// Has a toy in the hand with which the script doesn't lead, and puts it away for a while when the script needs that hand, or when the game
/// says that an action does.
/// </summary>
internal sealed class Clinger(Walkthrough walk, Visit visit) : PersistentPlayer(walk, visit)
{
    const float SECONDS_WITHOUT = 3;

    float _freeUntil;
    bool _isPlaying;

    static bool HasToy => HeldBy(DesktopAction.LeftHand) == Toys.NAME;

    bool IsRefused => Desk.Hints.Contains("Desk_NeedOtherHand") || Desk.Hints.Contains("Desk_NeedEmptyHand");

    public override Func<bool>? FindDistraction()
    {
        var isFree = _isPlaying && !IsHolding && !Inspection.IsPackOpen && HeldBy(DesktopAction.LeftHand) is null;
        if (!isFree)
        {
            _freeUntil = Math.Max(_freeUntil, Time.UnscaledNow + 1);
        }
        else if (Time.UnscaledNow > _freeUntil && AvatarHands.On(isRight: false) is { Seat.Occupant: null })
        {
            _freeUntil = Time.UnscaledNow + 1;
            Toys.Give(DesktopAction.LeftHand);
        }

        return null;
    }

    /// <summary>Putting the toy away takes time, and the next question may come while the hand still gives the last answer.</summary>
    public override void Answer(bool yes)
    {
        const float TIME_TO_REACT = 2; // seconds
        var question = FindQuestion();
        base.Answer(yes);
        Wait(TIME_TO_REACT);
        if (question is not null && FindQuestion() == question)
            base.Answer(yes);
    }

    public override void OnStepBegun() => _isPlaying = true;

    public override void OnStepEnded()
    {
        _isPlaying = false;
        PutToyAway();
    }

    protected override void OnPressing(DesktopAction control)
    {
        if (control == DesktopAction.LeftHand)
            PutToyAway();
    }

    protected override bool TriesAgain()
    {
        if (!HasToy || !IsRefused)
            return false;

        PutToyAway();
        return true;
    }

    static string? FindQuestion() => Visit.Bubbles.Find(static bubble => bubble.Type == TextBox.MessageType.YesOrNo)?.Text;

    void PutToyAway()
    {
        _freeUntil = Time.UnscaledNow + SECONDS_WITHOUT;
        if (!HasToy)
            return;

        var toy = HeldItem(DesktopAction.LeftHand)!;
        toy.InteractiveObject.GetInteractor()?.ForceDeselect();
        toy.Object.Destroy();
        Wait(0.1f);
    }
}
