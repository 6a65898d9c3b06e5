using static Vorlix.VXInput;

/// <summary>Curls the hand model's fingers, one animator layer each, as far as the controller reports them.</summary>
internal sealed class HavrelHandAnim : AnimBase
{
    /// <summary>The animator's float for how far the hand is a fist, 0 to 1. The thumb's poses depend on it.</summary>
    static readonly int FIST_FLOAT = TextHash.Of("fist");

    /// <summary>The animator's float for how far a toot flattens the hand; below 0 it swells.</summary>
    static readonly int SQUASH_FLOAT = TextHash.Of("squash");

    /// <summary>Layer weight per second. A thumb on a button is either down or up.</summary>
    const float THUMB_SPEED = 12;

    internal required VXInteractorBase _Hand;
    internal Controller _controller = Controller.Active;

    float _thumb;

    /// <summary>How many fingers the controller tells apart.</summary>
    public enum FingerUpdateType
    {
        TwoFinger = 0,
        ThreeFinger = 1,
        FourFinger = 2,
    }

    public FingerUpdateType updateType { get; private set; }

    protected override IEnumerable<int> RequiredParameters => [FIST_FLOAT, SQUASH_FLOAT, AnimHashIDs.TOOT_TRIGGER];

    public void Toot() => SetTrigger(AnimHashIDs.TOOT_TRIGGER);

    public FingerUpdateType CheckFingerUpdateType()
    {
        if (SupportsFinger(Finger.Middle, _controller) && SupportsFinger(Finger.Pinky, _controller))
            return FingerUpdateType.FourFinger;

        return SupportsFinger(Finger.Grip, _controller) ? FingerUpdateType.ThreeFinger : FingerUpdateType.TwoFinger;
    }

    protected override void OnStart() => updateType = CheckFingerUpdateType();

    protected override void OnEnable()
    {
        Hear(VXCore.OnUpdate, OnUpdate);
        Hear(VXCore.Events.OnEmulatorToggled, OnEmulatorToggled);
        Hear(Events.OnControllerConnected, OnControllerConnected);
    }

    void OnEmulatorToggled(bool on) => updateType = CheckFingerUpdateType();

    void OnControllerConnected(ControlType type) => updateType = CheckFingerUpdateType();

    void OnUpdate()
    {
        if (!_Hand.IsActive)
            return;

        var index = CurlOf(Finger.Index);
        var (middle, pinky) = updateType switch
        {
            FingerUpdateType.FourFinger => (CurlOf(Finger.Middle), CurlOf(Finger.Pinky)),
            FingerUpdateType.ThreeFinger => (CurlOf(Finger.Grip), CurlOf(Finger.Grip)),
            _ => (index, index),
        };
        // A thumb that only rests on a button reports a slight curl, with which every fist would look like a thumbs-up.
        var thumb = ControllerHasSkeletalTracking(_controller) ? CurlOf(Finger.Thumb) : MathF.Ceiling(CurlOf(Finger.Thumb));
        _thumb = Scalars.Towards(_thumb, thumb, THUMB_SPEED * Time.UnscaledDelta);

        SetLayerWeight(AnimHashIDs.Layers.THUMB, _thumb);
        SetLayerWeight(AnimHashIDs.Layers.INDEX, index);
        SetLayerWeight(AnimHashIDs.Layers.MIDDLE, middle);
        SetLayerWeight(AnimHashIDs.Layers.PINKY, pinky);
        SetFloat(FIST_FLOAT, Math.Min(index, middle));
        Squash(_Animator?.GetFloat(SQUASH_FLOAT) ?? 0);
    }

    void Squash(float amount)
    {
        var scale = new Vector3(1 + amount / 2, 1 - amount, 1);
        if (Transform.LocalScale != scale)
            Transform.LocalScale = scale;
    }

    float CurlOf(Finger finger) => GetFinger(finger, _controller);
}
