/// <summary>
/// The creature Sleet, which floats on the slush and is washed out when the tank bursts. Place it where it floats at the low level.
/// </summary>
internal sealed class SlushieMachineZedAveve : ZedAveveBase<ZedAveveAnim>
{
    /// <summary>The fill amount from which Sleet rises no further.</summary>
    public const float TOP_FILL_AMOUNT = 0.9f;

    /// <summary>
    /// Added to the placed height to get the high position.
    /// </summary>
    internal float _maxFloatHeight = 1; // metres
    internal float _waveSpeed = 1; // radians per second
    internal float _waveDensity = 1; // the bob's phase, in radians
    internal float _waveAmplitude = 0.01f; // metres
    internal float _maxRotationAmount = 10; // degrees
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// Taken once from the placed pose in OnCreate. Moving the object afterwards doesn't shift the
    /// range, and the next fill update puts it back between these two.
    /// </summary>
    Vector3 _lowFloatPos,
        _highFloatPos;

    // 0 at the low position, 1 at the high one.
    float _currentFillAmount;

    /// <summary>
    /// The base call comes first because it settles the current state that is tested next. Entering
    /// Hidden hands the body over to the fill level and starts the bob.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (_currentState != State.Hidden)
            return;

        // A kinematic body stays where SetFloatPos puts it, as gravity and collisions don't move
        // it.
        InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
        InteractiveObject.ToggleColliders(false);
        StartRoutine(BobWithLiquidRoutine());
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        (_lowFloatPos, _highFloatPos) = (Transform.Position, Transform.Position + _maxFloatHeight * Vector3.UnitY);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnSlushieMachineFillAmountUpdated, OnFillAmountUpdated);
    }

    /// <summary>
    /// Undoes what Hidden set up, then throws the creature out. The body must stop being kinematic
    /// before the push, since a kinematic body ignores forces. VelocityChange disregards mass, so
    /// the push adds 1.25 metres per second.
    /// </summary>
    protected override IEnumerator RevealRoutine()
    {
        InteractiveObject.ToggleColliders(true);
        InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
        InteractiveObject.SetCanBeSelected(true);
        InteractiveObject.Rigidbody.AddForce(1.25f * Transform.Forward, ForceMode.VelocityChange);
        InteractiveObject.Rigidbody.AddTorque(1.5f * Transform.Right, ForceMode.VelocityChange);
        InteractiveObject.QueueSettleRoutine();
        yield break;
    }

    /// <summary>
    /// The low fill amount maps to 0 and 0.9 to 1. Once the creature is out of Hidden, physics owns
    /// its position and fill changes are ignored.
    /// </summary>
    void OnFillAmountUpdated(float fill)
    {
        if (_currentState == State.Hidden)
            SetFloatPos(VXMathHelper.Remap01(fill, SlushieMachine.FILL_AMT_LOW, TOP_FILL_AMOUNT));
    }

    void SetFloatPos(float height)
    {
        _currentFillAmount = height;
        Transform.Position = Vector3.Lerp(_lowFloatPos, _highFloatPos, Math.Clamp(height, 0, 1));
    }

    /// <summary>
    /// Moves the art and not the root, so it doesn't disturb the height set by SetFloatPos. The
    /// motion fades as the tank fills: at 0 it is 1 centimetre and 10 degrees, at 0.5 half of that,
    /// and at 1 nothing. Sine and cosine are a quarter cycle apart, so the tilt is greatest as the
    /// bob passes its middle.
    /// </summary>
    IEnumerator BobWithLiquidRoutine()
    {
        while (_currentState == State.Hidden)
        {
            var (sin, cos) = MathF.SinCos(_waveSpeed * Time.Now + _waveDensity);
            var strength = 1 - _currentFillAmount;
            _ArtContainer.Transform.SetLocalPose(
                strength * sin * _waveAmplitude * Vector3.UnitY,
                Rotations.Euler(0, 0, strength * cos * _maxRotationAmount)
            );
            yield return null;
        }

        // Clears the last bob offset, so that the art lines up again with the body that physics
        // now moves.
        _ArtContainer.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
    }

    internal sealed class Listeners
    {
        public FloatEventData? OnSlushieMachineFillAmountUpdated;
    }
}
