/// <summary>Names the next step at a chute on the line of keys: posting a creature takes both hands.</summary>
internal sealed class ChutePrompts : Component
{
    const float RANGE = 1.5f; // metres
    const float VIEW_ANGLE = 25; // degrees

    internal required ZedAveveChute _Chute;

    KeyPrompt _openWithLeft = null!,
        _openWithRight = null!,
        _freeAHand = null!,
        _letGo = null!,
        _staysOpen = null!;
    /// <summary>
    /// Null while no prompt is enabled. OnTick compares against it, so prompts are switched only
    /// when the choice changes.
    /// </summary>
    KeyPrompt? _shown;

    protected override void OnCreate()
    {
        _openWithLeft = AddPrompt(KeyHint.Hold(DesktopAction.LeftHand, "Chute_Open"));
        _openWithRight = AddPrompt(KeyHint.Hold(DesktopAction.RightHand, "Chute_Open"));
        _freeAHand = AddPrompt(new KeyHint("Desk_NeedOtherHand", HintIcon.None));
        _letGo = AddPrompt(new KeyHint("Chute_LetGo", HintIcon.None));
        _staysOpen = AddPrompt(new KeyHint("Chute_StaysOpen", HintIcon.None));
    }

    protected override void OnTick()
    {
        var prompt = Choose();
        if (prompt == _shown)
            return;

        _shown?.Enabled = false;
        prompt?.Enabled = true;
        _shown = prompt;
    }

    bool IsLookedAt()
    {
        var eyes = VXCameraRig.instance.GetCenter();
        var offset = Transform.Position - eyes.Position;
        // The angle is measured to either side of the gaze, so the cone is 50 degrees wide in all.
        return offset.Length() < RANGE && Vectors.Angle(eyes.Forward, offset) < VIEW_ANGLE;
    }

    KeyPrompt? Choose()
    {
        var (left, right) = (AvatarHands.On(isRight: false)?.Held, AvatarHands.On(isRight: true)?.Held);
        var hasCreature = (left?.Get<ZedAveveBase>() ?? right?.Get<ZedAveveBase>()) is not null;
        // Comes before the look test: once a hand has the door, the prompts no longer depend on
        // where the player looks.
        if (_Chute._Door.HasInteractor())
            return ChooseWhileOpen(hasCreature);

        if (!_Chute._Door.CanBeSelected() || !hasCreature || !IsLookedAt())
            return null;

        // One hand has the creature, so an empty left hand means that it is in the right, and the
        // left should open the door. With both hands full, one has to be freed first.
        return left is null ? _openWithLeft
            : right is null ? _openWithRight
            : _freeAHand;
    }

    KeyPrompt? ChooseWhileOpen(bool hasCreature)
    {
        // The seat is still empty. A player with a creature in hand needs no further hint here.
        if (!_Chute._AttachPoint.HasMaxObjectsAttached)
            return hasCreature ? null : _staysOpen;

        // Waits until the creature's reaction to the seat has ended. An item without a reaction
        // counts as ended, and a missing item gives no prompt.
        return _Chute._AttachPoint.AttachedItem is { AttachReaction: not { IsPlaying: true } } ? _letGo : null;
    }

    KeyPrompt AddPrompt(KeyHint hint) => Object.Add(new KeyPrompt(hint) { Enabled = false });
}
