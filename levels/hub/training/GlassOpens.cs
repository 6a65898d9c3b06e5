using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>The glass swings up, and what stood below it can be taken.</summary>
internal sealed class GlassOpens : PuzzleCompleteResultBase
{
    const float SWING = 100;                  // degrees
    const float SWING_TIME = 0.9f;            // seconds

    // A thing doesn't let anybody change whether it can be taken before a level has been on for so many seconds.
    const float START_UP = 0.3f;

    internal required VXPhysicsInteractiveObject Trophy;

    /// <summary>Raised also when it is found open another day.</summary>
    internal BoolEventData? OnIsOpen;

    internal readonly Listeners _Listeners = new();

    Quaternion _open;

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (!IsComplete)
            return;

        FinalResultState();
        CallLater(FinalResultState, START_UP);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _open = Transform.LocalRotation * Rotations.Euler(SWING, 0, 0);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _Listeners.OnOpen?.Subscribe(Play);
    }

    protected override void OnDisable() => _Listeners.OnOpen?.Unsubscribe(Play);

    protected override IEnumerator ResultRoutine()
    {
        VXAudioManager.PlaySound3DAtTransform("Steam_Burst", Transform, 0.5f);
        yield return VXYielders.WaitForSeconds(0.3f);
        VXAudioManager.PlaySound3DAtTransform("Magic_Reveal", Transform);
        Effects.Show(Effects.Confetti, Trophy.Transform.Position + new Vector3(0, 0.1f, 0));
        yield return Tween.LocalRotation(Transform, _open, SWING_TIME).Ease(Ease.OutBack);
    }

    protected override void FinalResultState()
    {
        Transform.LocalRotation = _open;
        Trophy.SetKinematic(false, applyChachedVelocities: false);
        Trophy.SetCanBeSelected(true);
        OnIsOpen?.Invoke(true);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnOpen;
    }
}
