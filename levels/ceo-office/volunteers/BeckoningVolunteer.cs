/// <summary>Has a volunteer wave every few seconds until the player has come and listened.</summary>
internal sealed class BeckoningVolunteer : Component
{
    const float PAUSE = 5; // seconds

    internal required TestSubjectCharacter _Volunteer;

    protected override void OnEnable() => CallEvery(Wave, PAUSE, initialDelay: PAUSE * RandomSource.Gameplay.Value);

    protected override void OnDisable() => CancelCalls();

    void Wave()
    {
        if (_Volunteer.CurrentState == TestSubjectCharacter.State.Waiting && !_Volunteer.IsTalking())
            _Volunteer.CharacterAnim.SetTrigger(AnimHashIDs.WAVE_TRIGGER);
    }
}
