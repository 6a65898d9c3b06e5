namespace Vorlix.InteractionSystem;

/// <summary>
/// A button or panel that activates when a hand comes close enough, until the last hand leaves. As a toggle it goes off, too, when the
/// next hand touches it.
/// </summary>
internal class VXTouchInteractiveObject : VXInteractiveObjectBase, IFixture
{
    public sealed class ActivationEvent : VXEvent;

    /// <summary>The point to touch. Defaults to this transform.</summary>
    internal Transform _TouchOverrideLocation = null!;

    internal float _distanceToActivate = 0.1f; // metres

    /// <summary>Whether the touch of another hand deactivates it.</summary>
    internal bool _touchIsToggle;

    internal bool _startActivated;

    protected bool _activated;

    // The hand whose touch is awaited; cleared when the activation state changes.
    VXInteractorBase? _approachingHand;
    bool _wasActivated;

    /// <summary>The hand that pressed last, or has come here by chance, until it has drawn back.</summary>
    VXInteractorBase? _pressingHand;

    public ActivationEvent OnActivate { get; } = new();
    public ActivationEvent OnDeactivate { get; } = new();

    public bool IsActivated => _activated;

    FixtureMotion IFixture.Motion => FixtureMotion.Push;

    Vector3 IFixture.Pivot => _TouchOverrideLocation.Position;

    Vector3 IFixture.Axis => Outwards;

    (float Back, float On) IFixture.RemainingTravel => (0, 0);

    /// <summary>The world direction from which it is pushed, or zero if any will do.</summary>
    protected virtual Vector3 Outwards => Vector3.Zero;

    /// <param name="interactor">The hand to rumble, if any.</param>
    public virtual bool Activate(VXInteractorBase? interactor, bool sendActivationEvent)
    {
        if (_activated)
            return false;

        if (interactor is not null)
            VXInput.StartRumblePulse(interactor.controller, VXInput.RumblePulseStrength.Low, VXInput.RumblePusleLength.Short);
        if (sendActivationEvent)
            OnActivate.Raise();

        _activated = true;
        return true;
    }

    public virtual bool Deactivate()
    {
        if (!_activated)
            return false;

        OnDeactivate.Raise();
        _activated = false;
        return true;
    }

    protected override void SetInteractionType() => InteractionType = Type.Touch;

    protected override void OnCreate()
    {
        base.OnCreate();
        _TouchOverrideLocation ??= Transform;
        _checkHoverEventsWhileInteracted = true;
    }

    protected override void OnStart()
    {
        if (_startActivated)
            Activate(null, sendActivationEvent: true);
    }

    protected override void OnTick() => CheckHandDistance();

    protected override void OnDisable()
    {
        base.OnDisable();
        _approachingHand = _pressingHand = null;
    }

    protected override void OnHandHoverEnter(VXInteractorBase interactor) => AwaitTouch(interactor);

    /// <summary>Has the next touch of the hand push the button. Only a full hand, which hovers nothing, has to ask for that.</summary>
    public void AwaitTouch(VXInteractorBase interactor)
    {
        if ((_activated && !_touchIsToggle) || !_canBeSelected)
            return;

        if (Log.HasOutput)
            Log.Info("On hover enter " + Object.Name);

        _approachingHand = interactor;
        _wasActivated = _activated;
        CheckHandDistance();
    }

    /// <summary>Keeps tracking the hand: one that left without touching can still come back and touch.</summary>
    protected override void OnHandHoverExit(VXInteractorBase interactor)
    {
        if (Log.HasOutput)
            Log.Info("On hover exit " + Object.Name);

        if (!IsHoveredByHand)
            Deactivate();
    }

    void CheckHandDistance()
    {
        if (_activated != _wasActivated)
            _approachingHand = null;

        if (_pressingHand is { } pressing && !IsTouchedBy(pressing))
        {
            _pressingHand = null;
            // A full hand never hovered.
            if (_activated && !IsHoveredByHand)
                OnHandHoverExit(pressing);
        }

        if (_approachingHand.Live() is not { } hand || hand == _pressingHand || !IsTouchedBy(hand))
            return;

        if (!hand.PushesButtons)
        {
            _pressingHand = hand;
            return;
        }

        // One press per touch, even if a listener undoes it at once, or the cap sinks away from the hand and comes back.
        if (_activated ? Deactivate() : Activate(hand, sendActivationEvent: true))
            (_approachingHand, _pressingHand) = (null, hand);
    }

    bool IsTouchedBy(VXInteractorBase hand)
    {
        var point = _TouchOverrideLocation.Position;
        return hand.Live() is not null && Vector3.Distance(point, hand.GetTouchPoint(point)) <= _distanceToActivate;
    }
}
