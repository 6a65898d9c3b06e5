/// <summary>A woven tube that stretches between two fingers, and lets go once it is greasy enough.</summary>
internal sealed class FingerTrap : VXObjectBase
{
    /// <summary>
    /// The amount must pass this, so a trap at exactly 0.95 still holds.
    /// </summary>
    public const float BUTTERED_THRESHOLD = 0.95f;

    const float TURN_RATE = 10; // per second
    const float LOOP_FADE_TIME = 0.1f; // seconds
    const float SLACK_PITCH = 0.8f,
        PITCH_RANGE = 0.25f;

    [SoundName]
    const string STRETCH_SOUND = "Storefront_FingerTrap_Stretch_Loop",
        BREAK_SOUND = "FingerTrap_Break";

    /// <summary>The trap lines up only with a direction near the world's X axis, so point 1 must be the western one.</summary>
    internal required Transform _ConnectionPoint1,
        _ConnectionPoint2;

    internal required Renderer _Renderer;
    internal required WettableProperty _Wettable;

    /// <summary>Metres between the points at which it begins to stretch.</summary>
    internal float _defaultLength = 1;

    internal float _maxScale = 1;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// Smallest distance measured so far, which counts as no strain. It starts at infinity so that
    /// the first late update replaces it, and nothing sets it back.
    /// </summary>
    float _shortestLength = float.PositiveInfinity;
    Voice? _stretchAudioLoop;

    /// <summary>
    /// The distance at which the scale reaches its upper limit: a default of 1 m and a maximum
    /// scale of 1.5 give 1.5 m.
    /// </summary>
    float MaxLength => _defaultLength * _maxScale;

    /// <summary>
    /// The shader gets the limit only here, so a later change to _maxScale would move the clamp in
    /// OnLateUpdate but not the material.
    /// </summary>
    protected override void OnCreate() => _Renderer.SetInstancedProperty(ShaderProps.MAX_SCALE, _maxScale);

    protected override void OnEnable()
    {
        Hear(_Listeners.OnButtered, OnButtered);
        Hear(_Listeners.OnFingerTrapSequenceStart, OnFingerTrapSequenceStart);
        SubscribeToLateUpdate(true);
    }

    protected override void OnLateUpdate()
    {
        var (from, to) = (_ConnectionPoint1.Position, _ConnectionPoint2.Position);
        // Sits halfway between the points, and turns by a share of the remaining angle: a frame of
        // 0.02 s covers 0.2 of it.
        Transform.SetPose(
            (from + to) / 2,
            Quaternion.Slerp(Transform.Rotation, Rotations.FromTo(Transform.Right, to - from), TURN_RATE * Time.Delta)
        );

        var length = Vector3.Distance(from, to);
        // Points closer than the default length leave the scale at 1. With a default of 1 and a
        // maximum of 1.5, 1.2 m gives 1.2 and 2 m gives 1.5. A maximum below 1 would make
        // Math.Clamp throw.
        var scale = Math.Clamp(length / _defaultLength, 1, _maxScale);
        Transform.LocalScale = Transform.LocalScale with { X = scale };
        _Renderer.SetInstancedProperty(ShaderProps.OBJECT_SCALE_X, scale);

        // Must come before the strain is worked out, so that the length is at least the shortest
        // and the strain can't be negative. It also runs while no loop plays.
        _shortestLength = Math.Min(_shortestLength, length);
        if (_stretchAudioLoop is not { IsPlaying: true } loop)
            return;

        // With a shortest length of 1 m, a length of 1.3 m and a MaxLength of 1.5 m, the strain is
        // 0.2: volume 0.2, pitch 0.85.
        var strain = (length - _shortestLength) / MaxLength;
        (loop.Volume, loop.Pitch) = (strain, SLACK_PITCH + PITCH_RANGE * strain);
    }

    protected override void OnDisable()
    {
        _stretchAudioLoop?.FadeOut(LOOP_FADE_TIME);
        SubscribeToLateUpdate(false);
    }

    void OnFingerTrapSequenceStart()
    {
        _Wettable.SetActive(true);
        // A repeated start event keeps the voice that is there. It begins silent because
        // OnLateUpdate sets its volume from the strain.
        _stretchAudioLoop ??= VXAudioManager.PlaySound3DFollowTransform(STRETCH_SOUND, Transform, volumePercentage: 0);
    }

    void OnButtered(WetnessInfo info)
    {
        if (info.amount <= BUTTERED_THRESHOLD)
            return;

        // Listeners hear of the break while the trap is still active. The sound plays at a fixed
        // position because the trap goes inactive on the next line.
        _Delegates.OnBreak?.Invoke();
        VXAudioManager.PlaySound3DAtVector3(BREAK_SOUND, Transform.Position);
        Object.ActiveSelf = false;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnBreak;
    }

    internal sealed class Listeners
    {
        public WetnessInfoEventData? OnButtered;
        public BasicEventData? OnFingerTrapSequenceStart;
    }
}
