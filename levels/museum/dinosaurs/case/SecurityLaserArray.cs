/// <summary>
/// Beams that grow fainter the nearer their dial is to a secret angle, and vanish close to it. A trip draws new angles for all arrays and
/// spins their dials away. Its object needs a kinematic body, so that contacts with the beams reach it.
/// </summary>
internal sealed class SecurityLaserArray : Component
{
    public sealed class LaserEvent : VXEvent;

    public const float MARGIN_OF_ERROR = 15; // degrees within which the beams are off
    public const float GETTING_WARM_DISTANCE = 60; // degrees beyond which they have full power

    const float HIT_GLOW_RADIUS = 0.25f; // metres

    [SoundName]
    const string ON_SOUND = "BoneCase_Beams_On",
        OFF_SOUND = "BoneCase_Beams_Off",
        TRIP_SOUND = "BoneCase_Beams_Trip";

    /// <summary>What trips a beam. Leaves out the helpers that go with a hand.</summary>
    internal uint _LayerMask = Layers.ALL;

    internal required SecurityLaser[] _Lasers;
    internal required SecurityLaserDial _SecurityDial;

    float _targetKnobMoveAmount;
    Vector3 _impact;
    bool _laserTripped,
        _isOff;

    /// <summary>Raised when something enters a beam of any array that is armed.</summary>
    public static LaserEvent OnLaserTripped => Shared.Tripped;

    /// <summary>Raised when something leaves a beam of any array that has been tripped.</summary>
    public static LaserEvent OnLaserExit => Shared.Exit;

    static State Shared => Run.Get<State>();

    public void LaserTripped()
    {
        _laserTripped = true;
        _impact = GetPointOfImpact();
        foreach (var laser in _Lasers)
            laser.SetHitPointAndRadius(_impact, HIT_GLOW_RADIUS);

        RandomizeTargetKnobLocation();
    }

    /// <summary>Arms the beams again.</summary>
    public void ResetLasers() => _laserTripped = false;

    public void RandomizeTargetKnobLocation()
    {
        var limits = _SecurityDial._Dial.Movement.Limits;
        _targetKnobMoveAmount = RandomSource.Gameplay.Range(limits.Min + MARGIN_OF_ERROR, limits.Max - GETTING_WARM_DISTANCE);
        _SecurityDial.MovementTarget = _targetKnobMoveAmount;
        _SecurityDial.ScrambleKnob(_targetKnobMoveAmount);
    }

    protected override void OnEnable()
    {
        Hear(_SecurityDial._Dial.OnMove, OnKnobMoved);
        Hear(OnLaserTripped, LaserTripped);
    }

    protected override void OnStart() => RandomizeTargetKnobLocation();

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (_laserTripped || !IsIntruder(touch))
            return;

        Shared.Tripped.Raise();
        VXAudioManager.PlaySound3DAtTransform(TRIP_SOUND, touch.Own.Transform);
        if (_impact != Vector3.Zero)
            ItemEffects.Spawn(DinosaurEffects.BeamSparks, _impact);

        foreach (var laser in _Lasers)
            laser.FadeInOut();
    }

    protected override void OnTriggerExit(CollisionPair touch)
    {
        if (_laserTripped && IsIntruder(touch))
            Shared.Exit.Raise();
    }

    Vector3 GetPointOfImpact()
    {
        foreach (var laser in _Lasers)
        {
            if (laser.FireRay(_LayerMask, out var hit))
                return hit.Point;
        }

        return Vector3.Zero;
    }

    void OnKnobMoved(float amount, float normalizedMoveAmount)
    {
        var distance = MathF.Abs(_targetKnobMoveAmount - amount);
        var power = Math.Clamp(Scalars.InverseLerp(MARGIN_OF_ERROR, GETTING_WARM_DISTANCE, distance), 0, 1);
        foreach (var laser in _Lasers)
            laser.SetLaserPower(power);

        // With the ring there is no secret left to keep, so that beams and sound may tell what the dial is for.
        var isTargetShown = _SecurityDial.IsTargetShown;
        if (isTargetShown)
            ShowBeams();

        var isOff = power <= 0;
        // Without smoke, the sound would give the secret away.
        if (isOff != _isOff && (isTargetShown || Array.Exists(_Lasers, static laser => laser.IsSmoked)))
            VXAudioManager.PlaySound3DAtTransform(isOff ? OFF_SOUND : ON_SOUND, _Lasers[0].Transform);

        _isOff = isOff;
    }

    /// <summary>Keeps the beams flashing while the dial moves.</summary>
    void ShowBeams()
    {
        foreach (var laser in _Lasers)
        {
            if (!Tween.IsTweening(laser))
                laser.FadeInOut();
        }
    }

    bool IsIntruder(CollisionPair touch) =>
        touch.Body is { } body
        && !IsShowingBeams(body)
        && _LayerMask.Contains(touch.Other.Object.Layer)
        && Array.Exists(_Lasers, laser => laser.Trigger == touch.Own);

    /// <summary>
    /// Whether a body is the smoke canister or the hand that carries it. Both get into the beams when the player turns to a dial.
    /// </summary>
    static bool IsShowingBeams(Body body) =>
        (body.Object.Get<VXInteractorHand>()?.GetSelectedInteractiveObject()?.Object ?? body.Object).Get<SmokeCanister>() is not null;

    sealed class State
    {
        public LaserEvent Tripped { get; } = new();
        public LaserEvent Exit { get; } = new();
    }
}
