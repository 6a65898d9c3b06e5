/// <summary>The model of a creature that rides the daycare's tube. It is active for the length of its ride.</summary>
internal sealed class ZedAveveTubeTraveller : VXObjectBase
{
    /// <summary>The stretch of the spline that passes the attendant.</summary>
    public const float ENTER_THRESHOLD = 0.49f,
        EXIT_THRESHOLD = 0.715f;

    [SoundName]
    const string TRAVEL_LOOP = "Daycare_Tube_Travel_Loop",
        PURR = "zedAveve_purr";

    internal required SplineFollowerTriggeredObject _SplineFollower;

    Voice? _suctionSound,
        _purr;

    public static VXCallback<ZedAveveTubeTraveller> OnDuvuvEnterAttendantRange => Run.Get<State>().Entered;
    public static VXCallback<ZedAveveTubeTraveller> OnDuvuvExitAttendantRange => Run.Get<State>().Exited;

    public SplineFollowerTriggeredObject SplineFollower => _SplineFollower;

    /// <summary>Who is riding. Null for a creature that the roster doesn't know.</summary>
    public ZedAveveData? Duvuv { get; private set; }

    /// <summary>Starts a ride from the tube's start. Ignored during one.</summary>
    public void Depart(ZedAveveData? duvuv)
    {
        if (Object.ActiveSelf)
            return;

        (Duvuv, Object.ActiveSelf) = (duvuv, true);
        _SplineFollower.GoToState(TriggeredObjectBase.State.Reverse);
        _SplineFollower.PlayForward();
        StartRoutine(TrackRide());
    }

    protected override void OnDisable()
    {
        _suctionSound?.FadeOut(0.05f);
        _purr?.FadeOut();
    }

    IEnumerator TrackRide()
    {
        _suctionSound = VXAudioManager.PlaySound3DFollowTransform(TRAVEL_LOOP, Transform);
        while (_SplineFollower.CurrentAlpha <= ENTER_THRESHOLD)
            yield return null;

        OnDuvuvEnterAttendantRange.Run(this);
        while (_SplineFollower.CurrentAlpha <= EXIT_THRESHOLD)
            yield return null;

        OnDuvuvExitAttendantRange.Run(this);
        _purr = VXAudioManager.PlaySound3DFollowTransform(PURR, Transform, 0.6f);
    }

    sealed class State
    {
        public VXCallback<ZedAveveTubeTraveller> Entered { get; } = new();
        public VXCallback<ZedAveveTubeTraveller> Exited { get; } = new();
    }
}
