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
    Routine? _CheckHandDistanceRoutine;

    public event ActivationEvent? OnActivate, OnDeactivate;

    Give IFixture.Give => Give.In;

    Vector3 IFixture.Pivot => _TouchOverrideLocation.Position;

    Vector3 IFixture.Axis => Vector3.Zero;

    (float Back, float On) IFixture.Slack => (0, 0);

    /// <param name="interactor">The hand that feels it, if any.</param>
    public virtual bool Activate(VXInteractorBase? interactor, bool sendActivationEvent)
    {
        if (_activated)
            return false;

        if (interactor is not null)
            VXInput.StartRumblePulse(interactor.controller, VXInput.RumblePulseStrength.Low, VXInput.RumblePusleLength.Short);
        if (sendActivationEvent)
            OnActivate.Tell();

        _activated = true;
        return true;
    }

    public virtual bool Deactivate()
    {
        if (!_activated)
            return false;

        OnDeactivate.Tell();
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

    protected override void OnHandHoverEnter(VXInteractorBase interactor)
    {
        if ((_activated && !_touchIsToggle) || !_canBeSelected)
            return;

        Log.Info("On hover enter " + Object.Name);
        _CheckHandDistanceRoutine?.Stop();
        _CheckHandDistanceRoutine = StartRoutine(CheckHandDistance(interactor));
    }

    /// <summary>A hand that has left without touching it may still come back and do so.</summary>
    protected override void OnHandHoverExit(VXInteractorBase interactor)
    {
        Log.Info("On hover exit " + Object.Name);
        Deactivate();
    }

    IEnumerator CheckHandDistance(VXInteractorBase interactor)
    {
        var wasActivated = _activated;
        while (_activated == wasActivated && (_touchIsToggle || !_activated))
        {
            if (Vector3.Distance(_TouchOverrideLocation.Position, interactor.interactionCenter.Position) <= _distanceToActivate)
            {
                if (_activated)
                    Deactivate();
                else if (Activate(interactor, sendActivationEvent: true))
                    yield break;              // One touch is one push, also if it was released on the spot.
            }

            yield return null;
        }
    }
}
