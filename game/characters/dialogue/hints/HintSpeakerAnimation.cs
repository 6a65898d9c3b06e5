/// <summary>Swaps the operator's still lips for animated ones during a call, and moves them while a line types.</summary>
internal sealed class HintSpeakerAnimation : Component, IContentCheck
{
    public const string TALKING = "boolSpeaking";

    internal required Animator _animator;
    internal required SceneObject _idleObject;
    internal readonly Listeners _listeners = new();

    public void ShowAnimatedSpeaker() => (_animator.Object.ActiveSelf, _idleObject.ActiveSelf) = (true, false);

    public void StartSpeakerTalking() => _animator.SetBool(TALKING, true);

    public void StopSpeakerTalking() => _animator.SetBool(TALKING, false);

    public void HideAnimatedSpeaker()
    {
        StopSpeakerTalking();
        (_animator.Object.ActiveSelf, _idleObject.ActiveSelf) = (false, true);
    }

    public IEnumerable<string> FindContentProblems() => _animator.Has(TALKING) ? [] : [$"The animator has no parameter {TALKING}"];

    protected override void OnEnable()
    {
        _listeners.onBoxStart?.Subscribe(ShowAnimatedSpeaker);
        _listeners.onTypeStart?.Subscribe(StartSpeakerTalking);
        _listeners.onTypeFinish?.Subscribe(StopSpeakerTalking);
        _listeners.onBoxFinish?.Subscribe(HideAnimatedSpeaker);
    }

    protected override void OnDisable()
    {
        _listeners.onBoxStart?.Unsubscribe(ShowAnimatedSpeaker);
        _listeners.onTypeStart?.Unsubscribe(StartSpeakerTalking);
        _listeners.onTypeFinish?.Unsubscribe(StopSpeakerTalking);
        _listeners.onBoxFinish?.Unsubscribe(HideAnimatedSpeaker);
    }

    internal sealed class Listeners
    {
        public BasicEventData? onBoxStart, onTypeStart, onTypeFinish, onBoxFinish;
    }
}
