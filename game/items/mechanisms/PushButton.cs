using Vorlix.InteractionSystem;

/// <summary>A button that a hand pushes in. It comes out again by itself, or stays in until somebody releases it.</summary>
internal class PushButton : PushButtonBase
{
    /// <summary>It is ready for the next push as soon as it is out again.</summary>
    internal bool _deactivateAutomatically;

    internal required MoveParams _ButtonMoveParams;
    internal VXInteractionSFXManager.ButtonPressSound _buttonPressSound;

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
        Tween.MoveBy(_ButtonMoveParams.MovableParent ?? Transform, offset, _ButtonMoveParams.moveTime).Ease(_ButtonMoveParams.easeType).Unscaled(_IgnoreTimescale);

    /// <summary>How the cap goes in.</summary>
    internal sealed class MoveParams
    {
        /// <summary>The cap; the button's own object, if not set.</summary>
        internal Transform? MovableParent;

        /// <summary>It shows that it can't be pushed now.</summary>
        internal bool stayCompressedUntilAvailableAgain;

        internal Vector3 localMoveAmount;
        internal float moveTime;              // seconds
        internal Ease easeType = Ease.Linear;
    }
}

/// <summary>For what goes on and off with a button.</summary>
internal abstract class PushButtonListenerBase : Component
{
    internal required PushButton _PushButton;

    protected abstract void OnButtonActivated();

    protected abstract void OnButtonDeactivated();

    protected override void OnEnable()
    {
        _PushButton.OnActivate += OnButtonActivated;
        _PushButton.OnDeactivate += OnButtonDeactivated;
    }

    protected override void OnDisable()
    {
        _PushButton.OnActivate -= OnButtonActivated;
        _PushButton.OnDeactivate -= OnButtonDeactivated;
    }
}
