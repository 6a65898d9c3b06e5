namespace Vorlix.InteractionSystem;

/// <summary>Works by being touched: a button, a panel. It is on from when the hand comes close enough until the hand leaves, or until the next touch.</summary>
internal class VXTouchInteractiveObject : VXInteractiveObjectBase, IFixture
{
    /// <summary>Where it has to be touched; its own place, if not set.</summary>
    internal Transform _TouchOverrideLocation = null!;

    internal float _distanceToActivate = 0.1f;   // metres

    /// <summary>Every touch turns it on or off.</summary>
    internal bool _touchIsToggle;

    internal bool _startActivated;

    protected bool _activated;

    // The hand whose touch it waits for, as long as it stays the way that the hand found it.
    VXInteractorBase? _approachingHand;
    bool _wasActivated;

    public event ActivationEvent? OnActivate, OnDeactivate;

    FixtureMotion IFixture.Motion => FixtureMotion.Push;

    Vector3 IFixture.Pivot => _TouchOverrideLocation.Position;

    Vector3 IFixture.Axis => Vector3.Zero;

    (float Back, float On) IFixture.RemainingTravel => (0, 0);

    /// <param name="interactor">The hand that feels it, if any.</param>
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
        _approachingHand = null;
    }

    protected override void OnHandHoverEnter(VXInteractorBase interactor)
    {
        if ((_activated && !_touchIsToggle) || !_canBeSelected)
            return;

        if (Log.HasOutput)
            Log.Info("On hover enter " + Object.Name);

        (_approachingHand, _wasActivated) = (interactor, _activated);
        CheckHandDistance();
    }

    /// <summary>A hand that has left without touching it may still come back and do so.</summary>
    protected override void OnHandHoverExit(VXInteractorBase interactor)
    {
        if (Log.HasOutput)
            Log.Info("On hover exit " + Object.Name);

        Deactivate();
    }

    void CheckHandDistance()
    {
        if (_activated != _wasActivated)
            _approachingHand = null;

        if (_approachingHand.Live() is not { } hand || Vector3.Distance(_TouchOverrideLocation.Position, hand.interactionCenter.Position) > _distanceToActivate)
            return;

        if (_activated)
            Deactivate();
        else if (Activate(hand, sendActivationEvent: true))
            _approachingHand = null;              // One touch is one push, also if it was released on the spot.
    }
}
