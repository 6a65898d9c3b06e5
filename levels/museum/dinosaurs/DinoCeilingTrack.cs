/// <summary>A ring on the ceiling that turns by a step each time its button is pressed. Presses during a turn add up.</summary>
internal sealed class DinoCeilingTrack : Component
{
    public const float TURN_TIME = 4; // seconds

    const float LOOP_FADE_TIME = 0.25f; // seconds
    const float LOOP_VOLUME = 0.7f;

    [SoundName]
    const string MOVE_SOUND = "Dino_Scaffolding_Movement_Loop";

    /// <summary>Degrees a press, clockwise as seen from above.</summary>
    internal required float _movementAmount;

    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    Voice? _movementAudioLoop;

    public void OnRotatePressed()
    {
        Tween.RotateBy(Transform, Vector3.UnitY, _movementAmount, TURN_TIME).Ease(Ease.InOutSine).OnComplete(OnRotateComplete);
        _movementAudioLoop?.Stop();
        // The ring hangs high above its pivot.
        _movementAudioLoop = VXAudioManager.PlaySound3DAtVector3(MOVE_SOUND, Renderer.BoundsOf(Object).Centre, LOOP_VOLUME);
    }

    protected override void OnEnable() => Hear(_Listeners.buttonPressed, OnRotatePressed);

    void OnRotateComplete()
    {
        _movementAudioLoop?.FadeOut(LOOP_FADE_TIME);
        _Delegates.OnMovementComplete?.Invoke();
    }

    internal sealed class Listeners
    {
        public BasicEventData? buttonPressed;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnMovementComplete;
    }
}
