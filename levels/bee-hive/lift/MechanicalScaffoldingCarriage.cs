/// <summary>The lift's carriage. A mallet behind a door hits the bee when honey is ordered.</summary>
internal sealed class MechanicalScaffoldingCarriage : AnimBase
{
    internal required Transform _MalletContactLocation;
    internal required Template _BonkVFX;
    internal readonly Listeners _Listeners = new();

    protected override IEnumerable<int> RequiredParameters => [AnimHashIDs.BONK_TRIGGER];

    /// <summary>
    /// Just starts the clip. The effect and the sounds follow from the clip's events, so they keep
    /// time with the mallet.
    /// </summary>
    public void ActivateHammer() => SetTrigger(AnimHashIDs.BONK_TRIGGER);

    /// <summary>
    /// Called by Bonk_AE at the moment of contact. Without a pool manager the effect is skipped,
    /// but the hit is still heard.
    /// </summary>
    public void HammerImpact() => PoolManager.Instance?.Spawn(_BonkVFX, _MalletContactLocation.Position, Quaternion.Identity);

    /// <summary>
    /// The order for honey arrives through this event, so the carriage needs no reference to
    /// whoever gives it.
    /// </summary>
    protected override void OnEnable() => Hear(_Listeners.ActivateHammer, ActivateHammer);

    internal sealed class Listeners
    {
        public BasicEventData? ActivateHammer;
    }
}

/// <summary>Receives the events of the mallet's clip.</summary>
internal sealed class MechanicalScaffoldingCarriageAnimEvents : Component
{
    [SoundName]
    const string HIT_SOUND = "Bee_Lift_Hammer_Hit",
        OPEN_SOUND = "Bee_Lift_Hammer_Open",
        CLOSE_SOUND = "Bee_Lift_Hammer_Close";

    [SoundName]
    const string EXTEND_SOUND = "Bee_Lift_Hammer_Transform",
        RETRACT_SOUND = "Bee_Lift_Hammer_Retract";

    /// <summary>
    /// The clip's events arrive at this component, which passes the impact on to the carriage.
    /// </summary>
    internal required MechanicalScaffoldingCarriage _Carriage;
    internal required Transform _hammerTransform,
        _doorTransform;

    /// <summary>
    /// The one event that does more than play a sound. It is heard at the hammer, while the other
    /// four are heard at the door.
    /// </summary>
    public void Bonk_AE()
    {
        _Carriage.HammerImpact();
        Play(HIT_SOUND, _hammerTransform);
    }

    public void OpenDoor_AE() => Play(OPEN_SOUND, _doorTransform);

    public void CloseDoor_AE() => Play(CLOSE_SOUND, _doorTransform);

    public void ExtendHammer_AE() => Play(EXTEND_SOUND, _doorTransform);

    public void RetractHammer_AE() => Play(RETRACT_SOUND, _doorTransform);

    /// <summary>
    /// Shared by all the events, so that they play at the same fixed pitch.
    /// </summary>
    static void Play(string sound, Transform at) => VXAudioManager.PlaySound3DAtTransform(sound, at, pitch: 1);
}
