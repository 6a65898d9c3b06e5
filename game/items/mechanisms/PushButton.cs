/// <summary>A button pressed by hand. It either springs back or stays in until it is deactivated.</summary>
internal class PushButton : PushButtonBase
{
    /// <summary>The button deactivates, ready for the next press, as soon as it has sprung back.</summary>
    internal bool _deactivateAutomatically;

    internal required MoveParams _ButtonMoveParams;
    internal VXInteractionSFXManager.ButtonPressSound _buttonPressSound;

    protected override Vector3 Outwards => Against(_ButtonMoveParams.localMoveAmount, _ButtonMoveParams.MovableParent ?? Transform);

    public override bool Activate(VXInteractorBase? interactor, bool sendActivationEvent)
    {
        if (!base.Activate(interactor, sendActivationEvent))
            return false;

        VXInteractionSFXManager.PlayButtonPressSound(_buttonPressSound, Transform);
        if (_ButtonMoveParams.stayCompressedUntilAvailableAgain)
        {
            Move(_ButtonMoveParams.localMoveAmount);
            return true;
        }

        var press = Bounce();
        if (_deactivateAutomatically)
            press.OnComplete(ForceDeactivate);

        return true;
    }

    public override bool Deactivate()
    {
        if (!base.Deactivate())
            return false;

        if (_ButtonMoveParams.stayCompressedUntilAvailableAgain)
            Move(-_ButtonMoveParams.localMoveAmount);
        else if (!_deactivateAutomatically)
            Bounce();

        return true;
    }

    public void ForceActivate() => Activate(null, sendActivationEvent: true);

    Tween Bounce() => Move(_ButtonMoveParams.localMoveAmount).Loops(2, LoopKind.Yoyo);

    Tween Move(Vector3 offset) =>
        Tween
            .MoveBy(_ButtonMoveParams.MovableParent ?? Transform, offset, _ButtonMoveParams.moveTime)
            .Ease(_ButtonMoveParams.easeType)
            .Unscaled(_IgnoreTimescale);

    /// <summary>The press animation of the button's cap.</summary>
    internal sealed class MoveParams
    {
        /// <summary>The button's cap. Defaults to the button's own transform.</summary>
        internal Transform? MovableParent;

        /// <summary>The cap stays in for as long as the button can't be pressed again.</summary>
        internal bool stayCompressedUntilAvailableAgain;

        internal Vector3 localMoveAmount;
        internal float moveTime; // seconds
        internal Ease easeType = Ease.Linear;
    }
}

/// <summary>Base class of components that react to a button's activation and deactivation.</summary>
internal abstract class PushButtonListenerBase : Component
{
    internal required PushButton _PushButton;

    protected abstract void OnButtonActivated();

    protected abstract void OnButtonDeactivated();

    protected override void OnEnable()
    {
        Hear(_PushButton.OnActivate, OnButtonActivated);
        Hear(_PushButton.OnDeactivate, OnButtonDeactivated);
    }
}
