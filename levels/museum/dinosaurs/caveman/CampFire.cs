/// <summary>A fire pit that glows up once its fire property is lit, and crackles. It is saved, and burns again on later visits.</summary>
internal sealed class CampFire : StateMachine
{
    const float HEAT_TIME = 2; // seconds

    [SoundName]
    const string LOOP_SOUND = "Campfire_Loop",
        IGNITE_SOUND = "Campfire_Ignite";

    /// <summary>The logs, which glow by their heat.</summary>
    internal required Renderer _Renderer;

    internal required FlamableProperty _FlamableProperty;

    /// <summary>
    /// The heat last shown, from which the next fade starts.
    /// </summary>
    float _heatAmount;
    Voice? _crackleLoop;

    public enum State
    {
        /// <summary>
        /// These numbers are the state indexes given to SetState and compared in LoadIntoState, so
        /// renumbering them changes what a stored index means.
        /// </summary>
        NotOnFire = 0,
        OnFire = 1,
    }

    public void SetHeatAmount(float value) => _Renderer.SetInstancedProperty(ShaderProps.HEAT_AMOUNT, _heatAmount = value);

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        // Lights only the property. Glow and sounds are left to OnFireToggled, which runs when the
        // property raises its event.
        if (stateIndex == (int)State.OnFire)
            _FlamableProperty.ForceTriggerReaction();
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        SetHeatAmount(0);
    }

    protected override void OnEnable() => Hear(_FlamableProperty.OnFireToggled, OnFireToggled);

    void OnFireToggled(bool on)
    {
        // Ends a fade still under way, so that the two don't both set the heat. A fire put out at
        // heat 0.4 cools from 0.4 to 0, over the full two seconds.
        Tween.Kill(this);
        Tween.Value(_heatAmount, on ? 1 : 0, HEAT_TIME, SetHeatAmount).Ease(Ease.OutSine).Target(this);
        SetState((int)(on ? State.OnFire : State.NotOnFire));
        // Stopped for both outcomes, since a second lighting would otherwise overwrite the only
        // reference to a loop that still plays.
        _crackleLoop?.Stop();
        _crackleLoop = null;
        if (!on)
            return;

        _crackleLoop = VXAudioManager.PlaySound3DAtTransform(LOOP_SOUND, Transform);
        VXAudioManager.PlaySound3DAtTransform(IGNITE_SOUND, Transform);
    }
}
