/// <summary>Moves a singing hand's mouth with its voice: it gapes while the hand is open, and squirms while it is closed.</summary>
internal sealed class ScreamHandSkinBehavior : HandSkinBehaviorBase
{
    public const string MOUTH_OPEN_BLEND = "blendShape1.HVL_Hand_open";
    public const string MOUTH_MUFFLED_BLEND_01 = "blendShape1.HVL_Hand_muffle_1";
    public const string MOUTH_MUFFLED_BLEND_02 = "blendShape1.HVL_Hand_muffle_2";

    const float MOUTH_WIGGLE_SPEED = 15; // radians a second
    /// <summary>
    /// At 90 frames a second, each frame closes about 22% of the gap to the target.
    /// </summary>
    const float BLEND_SPEED = 20; // per second
    /// <summary>
    /// With this factor, half of the full amplitude already gives a weight of 100.
    /// </summary>
    const float AMPLITUDE_MULTIPLIER = 2;
    const int AMPLITUDE_BUFFER_SIZE = 5;

    readonly float[] _amplitudeBuffer = new float[AMPLITUDE_BUFFER_SIZE];
    bool _mouthOpen = true;

    SkinnedRenderer Renderer => _HandRenderer.Renderer;

    /// <summary>
    /// A hand with a muffled voice starts with its mouth shut. The flag can't be trusted from last
    /// time, as grab events go unheard between Deactivate and the next Activate.
    /// </summary>
    public override void Activate()
    {
        // Coming back from the headset's menu, the hand may still be closed.
        _mouthOpen = !((ScreamHandSkinData)SkinData).IsMuffled(HandID);
        base.Activate();
        SubscribeToGrabEvents(true);
    }

    public override void Deactivate()
    {
        base.Deactivate();
        SubscribeToGrabEvents(false);
    }

    protected override void OnDisable() => SubscribeToGrabEvents(false);

    protected override void GrabButtonDown() => _mouthOpen = false;

    protected override void GrabButtonUp() => _mouthOpen = true;

    protected override IEnumerator BehaviorRoutine()
    {
        var skin = (ScreamHandSkinData)SkinData;
        var (open, muffled1, muffled2) = (
            Renderer.FindBlendShape(MOUTH_OPEN_BLEND),
            Renderer.FindBlendShape(MOUTH_MUFFLED_BLEND_01),
            Renderer.FindBlendShape(MOUTH_MUFFLED_BLEND_02)
        );
        // The buffer outlives a run of the routine, so old loudness is wiped. The mouth then opens
        // gradually: a first amplitude of 0.5 averages out at a weight of 20.
        Array.Clear(_amplitudeBuffer);
        for (var index = 0; ; index = (index + 1) % AMPLITUDE_BUFFER_SIZE)
        {
            _amplitudeBuffer[index] = skin.GetScreamAmplitude(HandID) * AMPLITUDE_MULTIPLIER;
            var weight = 100 * _amplitudeBuffer.Average();
            // Runs from 0 to 1 and splits the weight between the two muffled shapes. A weight of
            // 80 with a wiggle of 0.25 gives 20 and 60.
            var wiggle = (MathF.Sin(Time.SinceLoad * MOUTH_WIGGLE_SPEED) + 1) / 2;

            Blend(open, _mouthOpen ? weight : 0);
            Blend(muffled1, _mouthOpen ? 0 : weight * wiggle);
            Blend(muffled2, _mouthOpen ? 0 : weight * (1 - wiggle));
            yield return null;
        }
    }

    /// <summary>
    /// The cap at 1 stops a frame longer than 50 ms from overshooting the target.
    /// </summary>
    void Blend(int shape, float target) =>
        Renderer.SetBlendShape(shape, float.Lerp(Renderer.GetBlendShape(shape), target, Math.Min(1, BLEND_SPEED * Time.Delta)));
}
