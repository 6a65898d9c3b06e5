/// <summary>
/// The block of ice in which Karen is frozen. Any flame melts it down to its foot, and the melt water gathers in the <see cref="Puddle"/>.
/// </summary>
internal sealed class IceBlock : StateMachine
{
    const float MELTED_AMOUNT = 0.9999f;
    const float MELT_SOUND_TIME = 1; // seconds for which the ice is still heard after the last flame

    [SoundName]
    const string MELT_SOUND = "Ice_Melt_Loop";

    internal required CookableProperty _CookableProp;
    internal required Renderer _Renderer;

    /// <summary>Snow, bubbles and cracks, which are drawn apart from the clear ice.</summary>
    internal required Renderer _FrostRenderer;

    internal required Collider _Collider;
    internal readonly Delegates _Delegates = new();

    Voice? _meltSoundLoop;
    Routine? _meltRoutine;
    float _lastMeltTime;

    public enum State
    {
        Disabled = 0,
        Frozen = 1,
        Melted = 2,
    }

    public State CurrentState => (State)CurrentStateIndex;

    public Body? Rigidbody { get; private set; }

    public void SetState(State state) => SetState((int)state);

    public override void SetState(int stateIndex)
    {
        if ((State)stateIndex is State.Disabled or State.Frozen or State.Melted)
            _Renderer.Enabled = _FrostRenderer.Enabled = _Collider.Enabled = (State)stateIndex == State.Frozen;

        base.SetState(stateIndex);
    }

    /// <summary>Melts what is left of a frozen block at once.</summary>
    public void MeltCompletely()
    {
        if (CurrentState == State.Frozen)
            _CookableProp.SetCookedAmount(1);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        Rigidbody = Object.Get<Body>();
    }

    protected override void OnEnable()
    {
        Hear(_CookableProp.OnCooked, SetMeltedAmount);
        Hear(CEOCharacter.OnEndingScenarioStart, OnEndingScenarioStart);
    }

    protected override void OnDisable()
    {
        StopRoutine(_meltRoutine);
        StopMeltSound(fadeTime: 0);
    }

    void OnEndingScenarioStart() => SetState(State.Frozen);

    void SetMeltedAmount(float amount)
    {
        Transform.LocalScale = new Vector3(1, 1 - amount, 1);
        _lastMeltTime = Time.SinceLoad;
        StartOnce(ref _meltRoutine, PlayMeltSound());
        if (amount >= MELTED_AMOUNT)
            SetState(State.Melted);

        _Delegates.OnMeltUpdated?.Invoke(amount);
    }

    IEnumerator PlayMeltSound()
    {
        for (var elapsed = 0f; elapsed < MELT_SOUND_TIME; elapsed = Time.SinceLoad - _lastMeltTime)
        {
            _meltSoundLoop ??= VXAudioManager.PlaySound3DAtTransform(MELT_SOUND, Transform);
            if (Log.HasOutput)
                Log.Info($"Ice melt volume: {1 - elapsed}", this);

            _meltSoundLoop?.Volume = 1 - elapsed;
            yield return null;
        }

        StopMeltSound(Time.Delta);
    }

    void StopMeltSound(float fadeTime)
    {
        _meltSoundLoop?.FadeOut(fadeTime);
        _meltSoundLoop = null;
    }

    internal sealed class Delegates
    {
        /// <summary>The melted amount, 0 to 1.</summary>
        public FloatEventData? OnMeltUpdated;
    }
}
