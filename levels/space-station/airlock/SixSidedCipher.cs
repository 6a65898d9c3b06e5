/// <summary>
/// Animates the puzzle cube: it breathes in a hand, and shakes on a channel, and glows for good once the CEO is possessed.
/// </summary>
internal sealed class SixSidedCipher : AnimBase
{
    const float IDLE_BLEND_TIME = 0.25f; // seconds
    /// <summary>
    /// One way only: Shake runs the tween up and back, so the glow lasts 2 seconds, longer than the
    /// 0.9 seconds of the shake clip.
    /// </summary>
    const float SHAKE_GLOW_TIME = 1; // seconds
    const float POSSESSION_GLOW_TIME = 2; // seconds

    internal required AttachableItem _AttachableItem;
    internal required Renderer _Renderer;
    internal required Color _superGlowColor;
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// The material's own emission colour, read once in OnCreate. It is the zero end of
    /// SetGlowPower.
    /// </summary>
    Color _defaultGlowColor;
    /// <summary>
    /// _isHeld is the value last sent to the animator. The other two are its sources, kept apart
    /// because the cube can be attached and grabbed independently.
    /// </summary>
    bool _isHeld,
        _playerHoldingObject,
        _isAttached;

    protected override IEnumerable<int> RequiredParameters =>
        [AnimHashIDs.IS_HELD_BOOL, AnimHashIDs.IDLE_BLEND_FLOAT, AnimHashIDs.SHAKE_TRIGGER, AnimHashIDs.POSSESS_TRIGGER];

    /// <summary>Brings a cube to life whose look is a child called <see cref="CubeGraph.ART"/>.</summary>
    public static void AddTo(AttachableItem cube, BasicEventData onShake)
    {
        // The animator goes on first, so it is already on the object when the component that
        // drives it is added.
        cube.Object.Add(new Animator(CubeGraph.Create()));
        cube.Object.Add(
            new SixSidedCipher
            {
                _AttachableItem = cube,
                _Renderer = cube.Object.Part(CubeGraph.ART).Get<MeshRenderer>()!,
                _superGlowColor = Color.Hex("#FFCF5A"),
                _Listeners = { OnShake = onShake },
            }
        );
    }

    /// <summary>
    /// An unchanged value returns early, so repeated events don't start the blend again. A change
    /// fades idleBlend over a quarter of a second, which brings the breathing in or out gradually.
    /// </summary>
    public void SetHeld(bool isHeld)
    {
        if (isHeld == _isHeld)
            return;

        _isHeld = isHeld;
        SetBool(AnimHashIDs.IS_HELD_BOOL, isHeld);
        BlendFloat(AnimHashIDs.IDLE_BLEND_FLOAT, isHeld ? 1 : 0, IDLE_BLEND_TIME);
    }

    /// <summary>
    /// Being attached counts as held too, so the cube also breathes on the belt. If it is grabbed
    /// before it is detached, the result stays true throughout and the breathing isn't interrupted.
    /// </summary>
    public void EvaluateHeldState() => SetHeld(_isAttached || _playerHoldingObject);

    /// <param name="power">0 to 1.</param>
    public void SetGlowPower(float power) =>
        _Renderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.Lerp(_defaultGlowColor, _superGlowColor, power));

    public void Shake()
    {
        // The clip and the glow run side by side. The two yoyo loops take the power from 0 to 1
        // and back to 0, which leaves the default colour.
        SetTrigger(AnimHashIDs.SHAKE_TRIGGER);
        Tween.Value(0, 1, SHAKE_GLOW_TIME, SetGlowPower).Ease(Ease.InOutSine).Loops(2, LoopKind.Yoyo).Target(this);
    }

    /// <summary>Glows up, and goes on glowing.</summary>
    public void Possess()
    {
        SetTrigger(AnimHashIDs.POSSESS_TRIGGER);
        // Without loops the tween ends at power 1, and the renderer keeps the full glow colour.
        Tween.Value(0, 1, POSSESSION_GLOW_TIME, SetGlowPower).Ease(Ease.InQuad).Target(this);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Has to be read before the first SetGlowPower, which overwrites the emission colour on
        // the renderer.
        _defaultGlowColor = Color.FromVector(_Renderer.GetValue(ShaderProps.EMISSION_COLOR));
    }

    protected override void OnEnable()
    {
        Hear(_AttachableItem.OnAttached, OnAttached);
        Hear(_AttachableItem.OnDetached, OnDetached);
        Hear(_AttachableItem.InteractiveObject.OnSelectByInteractor, OnGrabbed);
        Hear(_AttachableItem.InteractiveObject.OnDeselectByInteractor, OnReleased);
        Hear(_Listeners.OnShake, Shake);
        Hear(CEOCharacter.OnTransformationBegin, Possess);
    }

    void OnAttached() => SetState(isAttached: true, _playerHoldingObject);

    void OnDetached() => SetState(isAttached: false, _playerHoldingObject);

    void OnGrabbed(VXInteractiveObjectBase cube, VXInteractorBase hand) => SetState(_isAttached, isInHand: true);

    void OnReleased(VXInteractiveObjectBase cube, VXInteractorBase hand) => SetState(_isAttached, isInHand: false);

    /// <summary>
    /// Each handler changes one flag and passes the other through as it is. Both are stored before
    /// the held state is worked out from them.
    /// </summary>
    void SetState(bool isAttached, bool isInHand)
    {
        (_isAttached, _playerHoldingObject) = (isAttached, isInHand);
        EvaluateHeldState();
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnShake;
    }
}
