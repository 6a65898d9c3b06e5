using System.Diagnostics.CodeAnalysis;
using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>A button that shows by its light whether it is pushed, and can be without power. How it does all that it shares with others of its make.</summary>
internal sealed class PushButtonAdvanced : PushButtonBase
{
    internal required ButtonBehaviorData _buttonBehavior;

    /// <summary>The cap; its own object, if not set.</summary>
    internal Transform? _moveableParent;

    PushButtonEmissiveRenderer[] _emissiveRenderers = [];
    Vector3 _unpressedPosition, _pressedPosition;
    bool _assignedInternalPositions;
    bool _isPowered = true;

    Transform Cap => _moveableParent ?? Transform;

    /// <summary>Pushed, or without power: both can come and go while the other lasts.</summary>
    bool IsDown => _activated || !_isPowered;

    public override bool Activate(VXInteractorBase? interactor, bool sendActivationEvent)
    {
        if (!base.Activate(interactor, sendActivationEvent))
            return false;

        PlaySound(_buttonBehavior.Sounds.activate);
        var press = MoveToPosition(pressed: true, instantly: false);
        // Who heard of the push may have released it before the cap had set out.
        if (!_activated)
            press?.OnComplete(() => MoveToPosition(IsDown, instantly: false));
        else if (_buttonBehavior.Movement.pressType == ButtonBehaviorData.PressType.Spring)
            press?.OnComplete(ForceDeactivate);

        UpdateColor(instantly: false);
        return true;
    }

    public override bool Deactivate()
    {
        if (!base.Deactivate())
            return false;

        MoveToPosition(IsDown, instantly: false);
        UpdateColor(instantly: false);
        return true;
    }

    /// <summary>The cap is seen to go in, whatever the first parameter says.</summary>
    [SuppressMessage("Style", "IDE0060", Justification = "Callers name it")]
    public void ForceActivate(bool instantly, bool sendActivationEvent) => Activate(null, sendActivationEvent);

    /// <summary>Without power it sinks in and can't be pushed.</summary>
    public void SetPowered(bool on)
    {
        if (_canBeSelected == on)
            return;

        // Just after a level's start nobody changes that, and then the cap must not say otherwise.
        SetCanBeSelected(on);
        if (_canBeSelected != on)
            return;

        _isPowered = on;
        MoveToPosition(IsDown, instantly: false);
        UpdateColor(instantly: false);
    }

    public void SetActivationStateFromSave(bool pressed)
    {
        SetInternalPositions();
        // The channel tells how it stands also where that is no news.
        if (pressed && !base.Activate(null, sendActivationEvent: true))
            _EventDelegates.OnActivate?.Invoke();
        else if (!pressed && !base.Deactivate())
            _EventDelegates.OnDeactivate?.Invoke();

        if (_buttonBehavior.Movement.pressType == ButtonBehaviorData.PressType.Single)
            MoveToPosition(pressed, instantly: true);

        UpdateColor(instantly: true);
    }

    public void UpdateColor(bool instantly)
    {
        foreach (var emissive in _emissiveRenderers)
            emissive.UpdateColor(CanBeSelected(), _activated, instantly);
    }

    /// <returns>Null if it is there at once.</returns>
    public Tween? MoveToPosition(bool pressed, bool instantly)
    {
        var position = pressed ? _pressedPosition : _unpressedPosition;
        if (instantly)
        {
            Tween.Kill(Cap);
            Cap.LocalPosition = position;
            return null;
        }

        PlaySound(pressed ? _buttonBehavior.Sounds.compress : _buttonBehavior.Sounds.decompress);
        return Tween.LocalPosition(Cap, position, _buttonBehavior.Movement.moveTime).Ease(_buttonBehavior.Movement.easeType).Unscaled(_IgnoreTimescale);
    }

    /// <summary>Takes the cap's present place for what it is, once.</summary>
    public void SetInternalPositions()
    {
        if (_assignedInternalPositions)
            return;

        _assignedInternalPositions = true;
        var offset = _buttonBehavior.Movement.localMoveAmount;
        _pressedPosition = _activated ? Cap.LocalPosition : Cap.LocalPosition + offset;
        _unpressedPosition = _pressedPosition - offset;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _emissiveRenderers = [.. Object.GetAllInChildren<PushButtonEmissiveRenderer>(includeInactive: true)];
        foreach (var emissive in _emissiveRenderers)
            emissive.Initialize(_buttonBehavior);

        SetInternalPositions();
        UpdateColor(instantly: false);
    }

    void PlaySound(string sound)
    {
        if (sound.Length > 0)
            VXAudioManager.PlaySound3DAtTransform(sound, Transform);
    }
}
