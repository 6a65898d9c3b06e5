/// <summary>The customer with the toaster. He guards his butter until he leaves, and then tosses it onto the desk.</summary>
internal sealed class ButterCustomer : PossessiveCustomer
{
    public const float LAUNCH_BUTTER_DELAY = 0.25f; // seconds

    const float LAUNCH_ANGLE = 75; // degrees
    const float LAUNCH_TORQUE = 1.5f;

    internal readonly Listeners _Listeners = new();

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnMoveNextPuzzleToPocket, OnMoveNextPuzzleToPocket);
        Hear(_Listeners.OnLeaveDesk, OnLeaveDesk);
    }

    void OnMoveNextPuzzleToPocket() => Inventory?.MoveTopItemToPocket();

    /// <summary>
    /// The same event can start a toss animation, and the delay gives the arm time to swing before
    /// the butter flies.
    /// </summary>
    void OnLeaveDesk() => CallLater(LaunchButter, LAUNCH_BUTTER_DELAY);

    void LaunchButter()
    {
        // Without an item in the right hand, or without a desk point to aim at, nothing is thrown.
        if (GetBodyAttachPoint(BodyPart.HandRight)?.AttachedItem is not { } butter || DeskAttachPoint is not { } desk)
            return;

        butter.ForceDetach(useAttachTimeout: true);
        var body = butter.InteractiveObject.Rigidbody;
        var flight = ProjectileMotion.CalculateMotion(butter.Transform.Position, desk.Transform.Position, LAUNCH_ANGLE);
        body.AddTorque(LAUNCH_TORQUE * Vector3.UnitX, ForceMode.Impulse);
        // Linear easing keeps progress equal to the share of flight time that GetVelocity expects:
        // 0.5 is halfway through. The velocity is written in physics steps, because it is the body
        // that carries the butter along the arc.
        Tween.Value(0, 1, flight.totalTravelTime, MoveButter).Ease(Ease.Linear).InPhysicsSteps().Target(butter).OnComplete(Land);

        void MoveButter(float progress) => body.velocity = ProjectileMotion.GetVelocity(flight, progress, timeIsNormalized: true);

        void Land()
        {
            // Butter doesn't bounce, least of all off the counter.
            body.velocity = body.angularVelocity = Vector3.Zero;
            // Selection is enabled only on landing, since a butter grabbed sooner would still have
            // its velocity driven by the tween.
            butter.SetCanBeSelected(true);
        }
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnMoveNextPuzzleToPocket,
            OnLeaveDesk;
    }
}
