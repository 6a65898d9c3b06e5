/// <summary>Completes when the sandwich is eaten, also before it was started.</summary>
internal sealed class FirstShiftSandwich : FirstShiftChallengeBase
{
    internal required EdibleProperty _EdibleProperty;

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_EdibleProperty.OnEaten, OnSandwichEaten);
    }

    protected override void ChallengeActiveStatusUpdated(bool active)
    {
        if (active)
            _EdibleProperty.SetActive(true);
    }

    void OnSandwichEaten() => SetChallengeComplete(true);
}

/// <summary>Completes when the jar's lid comes off, also before it was started.</summary>
internal sealed class JellyJar : FirstShiftChallengeBase
{
    internal readonly JellyListeners _JellyListeners = new();

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_JellyListeners.OnLidDetached, OnLidDetached);
    }

    protected override void ChallengeActiveStatusUpdated(bool active) { }

    void OnLidDetached() => SetChallengeComplete(true);

    internal sealed class JellyListeners
    {
        [Hears]
        public BasicEventData? OnLidDetached;
    }
}

/// <summary>The oath: once started, it completes when a hand at eye level or higher points up with no button held.</summary>
internal sealed class AppleCrate : FirstShiftChallengeBase
{
    const float MIN_UPRIGHTNESS = 0.75f; // cosine: within 41 degrees of straight up

    public static bool IsHandInCorrectPosition(Transform hand, VXInput.Controller controller) =>
        !VXInput.GetButton(VXInput.Button.Any, controller) && hand.Forward.Y > MIN_UPRIGHTNESS;

    protected override void ChallengeActiveStatusUpdated(bool active)
    {
        if (active)
            StartRoutine(CheckForHandRoutine());
    }

    // A hand that reaches for a lever or a jar is upright too, but lower.
    static bool IsRaised(VXInput.Controller controller) =>
        HandWatcher.FindHand(controller) is { } hand
        && IsHandInCorrectPosition(hand.Transform, controller)
        && hand.Transform.Position.Y >= VXCameraRig.instance.GetCenter().Position.Y;

    IEnumerator CheckForHandRoutine()
    {
        while (!IsRaised(VXInput.Controller.LHandController) && !IsRaised(VXInput.Controller.RHandController))
            yield return null;

        yield return null;
        SetChallengeComplete(true);
    }
}
