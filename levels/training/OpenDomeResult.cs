using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>The puzzle's result: the glass dome swings open and the trophy becomes grabbable.</summary>
internal sealed class OpenDomeResult : PuzzleCompleteResultBase
{
    const float OPEN_ANGLE = 100;                  // degrees
    const float SWING_TIME = 0.9f;            // seconds

    // Seconds after a level starts during which interactive objects ignore changes to their selectability.
    const float STARTUP_DELAY = 0.3f;

    internal required VXPhysicsInteractiveObject Trophy;

    /// <summary>Raised when the dome has opened, and also when a save restores it open.</summary>
    [Raises] internal BoolEventData? OnIsOpen;

    internal readonly Listeners _Listeners = new();

    Quaternion _openRotation;

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (!IsComplete)
            return;

        FinalResultState();
        CallLater(FinalResultState, STARTUP_DELAY);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _openRotation = Transform.LocalRotation * Rotations.Euler(OPEN_ANGLE, 0, 0);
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
        Effects.Spawn(Effects.Confetti, Trophy.Transform.Position + new Vector3(0, 0.1f, 0));
        yield return Tween.LocalRotation(Transform, _openRotation, SWING_TIME).Ease(Ease.OutBack);
    }

    protected override void FinalResultState()
    {
        Transform.LocalRotation = _openRotation;
        Trophy.SetKinematic(false, applyChachedVelocities: false);
        Trophy.SetCanBeSelected(true);
        OnIsOpen?.Invoke(true);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnOpen;
    }
}
