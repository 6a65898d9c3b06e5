/// <summary>The guard leaves for good. The player can't go anywhere until he has given the elevator back.</summary>
internal sealed class GuardGoesToBathroom : PuzzleCompleteResultBase
{
    internal required SecurityGuardCharacter _SecurityGuard;
    internal required Listeners _Listeners;

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnGuardGoToBathroom, Play);
    }

    protected override IEnumerator ResultRoutine() => RunAway().WithoutTeleporting();

    protected override void FinalResultState() => _SecurityGuard.Object.ActiveSelf = false;

    IEnumerator RunAway()
    {
        _SecurityGuard.RunAway();
        do yield return null;
        while (_SecurityGuard.IsRunningAway());
    }

    internal sealed class Listeners
    {
        public required BasicEventData OnGuardGoToBathroom;
    }
}
