/*
 * Checks one hand for a thumb gesture on every tick and for a clap on every trigger contact, and
 * reports both through PlayerHandSelfActions. CheckThumbs lets InThumbPosition judge the fingers
 * first, then takes up or down from the tilt of the hand. OnCreate finds the hand whose controller
 * is read, and OnStart settles which finger test applies, so both must precede the first tick.
 * Should both hands report the same clap, the debounce in PlayerHandSelfActions drops the second.
 */
using static Vorlix.VXInput;

/// <summary>Recognises one hand's thumb gestures, and its claps against the other hand.</summary>
internal sealed class PlayerHandSelfTrigger : Component
{
    const float THUMB_PAUSE = 0.025f; // seconds between two reports
    /// <summary>
    /// An upright thumb has 1 here, so 0.8 allows a tilt of about 37 degrees.
    /// </summary>
    const float MIN_THUMB_HEIGHT = 0.8f; // Y of the thumb's direction
    const float CLOSED = 0.9f,
        MAX_CLAP_GRIP = 0.35f;
    const float MIN_CLAP_SPEED_SQUARED = 0.75f;

    VXInteractorHand _hand = null!;
    float _thumbTime;
    bool _skeletalTracking,
        _supportsGrip;

    public void CheckThumbs()
    {
        if (!InThumbPosition())
            return;

        // The sideways axis is mirrored between the hands: a Right.Y of -0.9 gives 0.9, thumb up,
        // on the right hand, but thumb down on the left.
        var height = _hand.controller == Controller.RHandController ? -Transform.Right.Y : Transform.Right.Y;
        if (MathF.Abs(height) <= MIN_THUMB_HEIGHT)
            return;

        // Set only when a gesture is reported, so a held one repeats after each pause, while a
        // failed check costs no waiting time.
        _thumbTime = Time.UnscaledNow;
        if (height > 0)
            PlayerHandSelfActions.ThumbsUp(_hand.controller);
        else
            PlayerHandSelfActions.ThumbsDown(_hand.controller);
    }

    public bool InThumbPosition()
    {
        if (
            Time.UnscaledNow - _thumbTime < THUMB_PAUSE
            || VXInteractorManager.instance.HasSelectedInteractiveObject(_hand.controller, VXInteractorType.Hand)
        )
            return false;

        // Without skeletal tracking the thumb has to read exactly 0, and the grip is left out of
        // the test if neither controller supports it.
        return _skeletalTracking
            ? InThumbPositionFullHand()
            : (!_supportsGrip || CurlOf(Finger.Grip) > CLOSED) && CurlOf(Finger.Thumb) == 0 && CurlOf(Finger.Index) > CLOSED;
    }

    public bool InThumbPositionFullHand() => CurlOf(Finger.Thumb) < 0.1f && CurlOf(Finger.Index) > CLOSED;

    protected override void OnCreate() => (_hand, _thumbTime) = (Object.GetInParents<VXInteractorHand>()!, Time.UnscaledNow);

    protected override void OnStart()
    {
        _skeletalTracking = ControllerHasSkeletalTracking(Controller.Active);
        _supportsGrip = SupportsFinger(Finger.Grip, Controller.LHandController) || SupportsFinger(Finger.Grip, Controller.RHandController);
    }

    protected override void OnTick() => CheckThumbs();

    /// <summary>On this object's layer there is nothing else than the other hand.</summary>
    protected override void OnTriggerEnter(CollisionPair touch)
    {
        // Both hands must be open but only one has to be fast, so clapping onto a hand held still
        // counts.
        var areOpen = IsOpen(Controller.LHandController) && IsOpen(Controller.RHandController);
        if (areOpen && (IsFast(Controller.LHandController) || IsFast(Controller.RHandController)))
            PlayerHandSelfActions.Clap(touch.Other.ClosestPoint(Transform.Position));
    }

    static bool IsOpen(Controller controller) => GetFinger(Finger.Grip, controller) <= MAX_CLAP_GRIP;

    static bool IsFast(Controller controller) => GetVelocity(controller).LengthSquared() > MIN_CLAP_SPEED_SQUARED;

    float CurlOf(Finger finger) => GetFinger(finger, _hand.controller);
}
