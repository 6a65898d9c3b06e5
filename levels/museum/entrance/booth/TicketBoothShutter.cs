/// <summary>Shows the booth's shutter as its clerk left it: shut once all exhibits are open.</summary>
internal sealed class TicketBoothShutter : Component
{
    internal required CharacterData _TicketTakerData;
    internal required TriggeredObjectBase _TriggeredObject;

    TicketTakerCharacter? _TicketTaker;

    protected override void OnCreate() => _TicketTaker = CharacterManager.GetCharacter<TicketTakerCharacter>(_TicketTakerData);

    protected override void OnStart() => StartRoutine(Restore());

    IEnumerator Restore()
    {
        // The clerk's saved state is applied by then.
        yield return null;
        switch ((TicketTakerCharacter.State?)_TicketTaker?.CurrentStateIndex)
        {
            case TicketTakerCharacter.State.Start or TicketTakerCharacter.State.TicketNotOnGround:
                _TriggeredObject.GoToState(TriggeredObjectBase.State.Reverse);
                break;
            case TicketTakerCharacter.State.AllExhibitsOpened:
                _TriggeredObject.GoToState(TriggeredObjectBase.State.Forward);
                break;
        }
    }
}
