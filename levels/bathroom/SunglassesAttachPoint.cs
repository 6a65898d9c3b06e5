/// <summary>Lets go of the sunglasses once the window is open far enough, while the room lies the right way.</summary>
internal sealed class SunglassesAttachPoint : Component
{
    internal required ItemAttachPoint _AttachPoint;
    /// <summary>
    /// Inclusive: with 0.6 required, 0.59 holds the glasses and 0.6 frees them.
    /// </summary>
    internal float _requiredWindowOpenAmount; // 0 to 1
    internal int _requiredBathroomOrientationIndex;
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// The last value of each event is kept, because the two arrive separately and either may be
    /// the one that completes the condition. Both start at 0 until their first event.
    /// </summary>
    float _windowMoveAmt;
    int _bathroomOrientationIndex;

    protected override void OnEnable()
    {
        Hear(_Listeners.OnBathroomWindowMove, OnBathroomWindowMove);
        Hear(_Listeners.OnBathroomOrientationChanged, OnBathroomOrientationChanged);
    }

    void OnBathroomWindowMove(float movementAmount, float normalizedMoveAmount)
    {
        _windowMoveAmt = normalizedMoveAmount;
        CheckForGlassesDetach();
    }

    void OnBathroomOrientationChanged(int orientationIndex)
    {
        _bathroomOrientationIndex = orientationIndex;
        CheckForGlassesDetach();
    }

    /// <summary>
    /// Run after either event. It returns if nothing is attached, the window isn't open far enough
    /// or the room lies another way.
    /// </summary>
    void CheckForGlassesDetach()
    {
        if (
            _AttachPoint.AttachedItem is not { } glasses
            || _windowMoveAmt < _requiredWindowOpenAmount
            || _bathroomOrientationIndex != _requiredBathroomOrientationIndex
        )
            return;

        glasses.ForceDetach();
        // Until this point the check has changed nothing on the item, so it becomes selectable
        // only together with being let go.
        glasses.SetCanBeSelected(true);
    }

    internal sealed class Listeners
    {
        public TwoFloatEventData? OnBathroomWindowMove;
        public IntEventData? OnBathroomOrientationChanged;
    }
}
