/// <summary>The fog on the dance floor. It rises while the canister is in its machine, and thins out without it.</summary>
internal sealed class DanceClubGroundFog : StateMachine
{
    const float SPEED = 0.2f; // change a second

    internal required Renderer _Renderer;
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// The last values sent to the renderer, kept so that a new fade can start where an interrupted
    /// one stopped.
    /// </summary>
    float _scale = 1,
        _visibility = 1;

    public enum State
    {
        Enabled = 0,
        Disabled = 1,
    }

    public void SetScale(float value)
    {
        _scale = value;
        _Renderer.SetInstancedProperty(ShaderProps.SCALE, value);
    }

    public void SetVisibility(float value)
    {
        _visibility = value;
        _Renderer.SetInstancedProperty(ShaderProps.VISIBILITY, value);
    }

    /// <summary>
    /// Jumps to the state's end values without a fade; any index other than Enabled hides the fog.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        var isShown = stateIndex == (int)State.Enabled;
        SetVisibility(isShown ? 1 : 0);
        SetScale(isShown ? 1 : 0);
        _Renderer.Enabled = isShown;
    }

    public override void OverrideInitialState(int stateIndex) => LoadIntoState(stateIndex);

    protected override void OnEnable()
    {
        Hear(_Listeners.OnFogCanisterAttached, OnCanisterAttached);
        Hear(_Listeners.OnFogCanisterDetached, OnCanisterDetached);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    void OnCanisterAttached()
    {
        SetState((int)State.Enabled);
        Tween.Kill(_Renderer);
        // A renderer still enabled here means that the fog hasn't finished thinning out, so it
        // thickens from its present visibility. Otherwise it starts fully visible but flat, and
        // only its scale rises.
        if (_Renderer.Enabled)
        {
            Fade(_visibility, 1, SetVisibility);
        }
        else
        {
            SetVisibility(1);
            SetScale(0);
            _Renderer.Enabled = true;
        }

        Fade(_scale, 1, SetScale);
    }

    void OnCanisterDetached()
    {
        SetState((int)State.Disabled);
        Tween.Kill(_Renderer);
        // Scale stays where it was, so fog caught half risen resumes from that height if the
        // canister returns in time.
        Fade(_visibility, 0, SetVisibility).OnComplete(() => _Renderer.Enabled = false);
    }

    /// <summary>
    /// Speed-based, so time depends on distance: 0 to 1 takes 5 seconds, 0.6 to 1 takes 2. The
    /// shared target lets one Kill stop both fades.
    /// </summary>
    Tween Fade(float from, float to, Action<float> set) =>
        Tween.Value(from, to, SPEED, set).SpeedBased().Ease(Ease.InOutSine).Target(_Renderer);

    internal sealed class Listeners
    {
        public BasicEventData? OnFogCanisterAttached,
            OnFogCanisterDetached;
    }
}
