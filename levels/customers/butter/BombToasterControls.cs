/// <summary>Blows bubbles while the toaster's crank turns.</summary>
internal sealed class BombToasterBubbleEmitter : Component
{
    internal required ParticleSystem _Particles;

    /// <summary>For each report of the crank.</summary>
    internal float _chanceToEmit = 0.5f;

    internal readonly Listeners _Listeners = new();

    float _lastMoveAmount;

    protected override void OnEnable() => Hear(_Listeners.OnCrankMoved, OnCrankMoved);

    void OnCrankMoved(float moveAmount, float normalizedMoveAmount)
    {
        // A crank that is held still reports too.
        const float MIN_MOVE = 0.1f; // degrees
        if (MathF.Abs(moveAmount - _lastMoveAmount) > MIN_MOVE && RandomSource.Cosmetic.Value < _chanceToEmit)
            _Particles.Emit(1);

        _lastMoveAmount = moveAmount;
    }

    internal sealed class Listeners
    {
        public TwoFloatEventData? OnCrankMoved;
    }
}

/// <summary>A lamp that comes on when a switch settles at location 1, and goes out at location 0.</summary>
internal sealed class BombToasterIndicatorLight : Component
{
    internal required TriggeredObjectBase _TriggeredObject;
    internal required AnchoredInteractiveObject _AnchoredObject;

    protected override void OnEnable() => Hear(_AnchoredObject.OnSettle, OnAnchoredObjectSettle);

    void OnAnchoredObjectSettle(int index)
    {
        if (index == 1)
            _TriggeredObject.PlayForward();
        else if (index == 0)
            _TriggeredObject.PlayReverse();
    }
}

/// <summary>Marks the toaster's dial, which its mechanism moves.</summary>
internal sealed class BombToasterDial : Component;
