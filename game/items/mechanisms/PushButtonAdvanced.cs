using System.Diagnostics.CodeAnalysis;

/// <summary>A button that shows its state by emissive colour and can be unpowered. Configured by a shared behaviour asset.</summary>
internal sealed class PushButtonAdvanced : PushButtonBase
{
    internal required ButtonBehaviorData _buttonBehavior;

    /// <summary>The button's cap. Defaults to this transform.</summary>
    internal Transform? _moveableParent;

    PushButtonEmissiveRenderer[] _emissiveRenderers = [];
    Vector3 _unpressedPosition,
        _pressedPosition;
    bool _assignedInternalPositions;
    bool _isPowered = true,
        _showsPower = true;

    protected override Vector3 Outwards => Against(_buttonBehavior.Movement.localMoveAmount, Cap);

    Transform Cap => _moveableParent ?? Transform;

    /// <summary>The cap is down while the button is pressed or unpowered; the two states change independently.</summary>
    bool IsDown => _activated || !_showsPower;

    public override bool Activate(VXInteractorBase? interactor, bool sendActivationEvent)
    {
        if (!base.Activate(interactor, sendActivationEvent))
            return false;

        PlaySound(_buttonBehavior.Sounds.activate);
        var press = MoveToPosition(pressed: true, instantly: false);
        // An activation listener may have released the button before the cap started moving.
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

    /// <summary>Presses the button from code. The cap always animates: <paramref name="instantly"/> is ignored.</summary>
    [SuppressMessage("Style", "IDE0060", Justification = "Callers name it")]
    public void ForceActivate(bool instantly, bool sendActivationEvent) => Activate(null, sendActivationEvent);

    /// <summary>An unpowered button sinks in and can't be pressed.</summary>
    public void SetPowered(bool on)
    {
        if (_isPowered == on && _canBeSelected == on)
            return;

        _isPowered = on;
        SetCanBeSelected(on);
    }

    /// <summary>A button that can be pressed has power. One that can't may have some all the same.</summary>
    public override void SetCanBeSelected(bool val)
    {
        base.SetCanBeSelected(val);
        _isPowered |= val && _canBeSelected;
        // Just after a level's start, the base puts the change off, and then calls this again.
        ShowPower(_canBeSelected || (_isPowered && _showsPower));
    }

    public void SetActivationStateFromSave(bool pressed)
    {
        SetInternalPositions();
        // Raise the channel even if the state is unchanged.
        if (pressed && !base.Activate(null, sendActivationEvent: true))
            _EventDelegates.OnActivate?.Invoke();
        else if (!pressed && !base.Deactivate())
            _EventDelegates.OnDeactivate?.Invoke();

        if (_buttonBehavior.Movement.pressType == ButtonBehaviorData.PressType.Single)
            MoveToPosition(IsDown, instantly: true);

        UpdateColor(instantly: true);
    }

    public void UpdateColor(bool instantly)
    {
        foreach (var emissive in _emissiveRenderers)
            emissive.UpdateColor(CanBeSelected(), _activated, instantly);
    }

    /// <returns>The cap's tween, or null for an instant move.</returns>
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
        return Tween
            .LocalPosition(Cap, position, _buttonBehavior.Movement.moveTime)
            .Ease(_buttonBehavior.Movement.easeType)
            .Unscaled(_IgnoreTimescale);
    }

    /// <summary>Derives the pressed and unpressed positions from the cap's current one. Only the first call has an effect.</summary>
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
        _isPowered = _showsPower = _canBeSelected;
        if (!_isPowered)
            MoveToPosition(pressed: true, instantly: true);

        UpdateColor(instantly: false);
    }

    void ShowPower(bool on)
    {
        if (on == _showsPower || !_assignedInternalPositions)
            return;

        _showsPower = on;
        MoveToPosition(IsDown, instantly: false);
        UpdateColor(instantly: false);
    }

    void PlaySound(string sound)
    {
        if (sound.Length > 0)
            VXAudioManager.PlaySound3DAtTransform(sound, Transform);
    }
}
