/// <summary>
/// Turns the CEO's gestures into animator parameters, and adds those parameters to the ones the
/// base class requires.
/// </summary>
internal sealed class CEOAnim : TalkingCharacterAnim
{
    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.IS_HOLDING_OUT_HAND_BOOL,
            AnimHashIDs.HOLD_OUT_HAND_TRIGGER,
            AnimHashIDs.TAKE_PUZZLE_CUBE_TRIGGER,
            AnimHashIDs.SPELL_ACTIVATE_TRIGGER,
        ];

    public void SetHoldingOutHand(bool isHoldingOutHand)
    {
        // The bool is set before the trigger, so the pose is already allowed when the gesture
        // starts. Lowering the hand needs only the bool.
        SetBool(AnimHashIDs.IS_HOLDING_OUT_HAND_BOOL, isHoldingOutHand);
        if (isHoldingOutHand)
            SetTrigger(AnimHashIDs.HOLD_OUT_HAND_TRIGGER);
    }

    public void TakePuzzleCube() => SetTrigger(AnimHashIDs.TAKE_PUZZLE_CUBE_TRIGGER);

    public void ActivateSpell() => SetTrigger(AnimHashIDs.SPELL_ACTIVATE_TRIGGER);
}
