/// <summary>Swaps the operator's still lips for animated ones during a call, and moves them while a line types.</summary>
internal sealed class HintSpeakerAnimation : Component, IContentCheck
{
    public const string TALKING = "boolSpeaking";

    internal required Animator _animator;
    internal required SceneObject _idleObject;
    internal readonly Listeners _listeners = new();

    /// <summary>
    /// Shows exactly one of the two objects, as HideAnimatedSpeaker does the other way round, so
    /// the operator is neither doubled nor missing.
    /// </summary>
    public void ShowAnimatedSpeaker() => (_animator.Object.ActiveSelf, _idleObject.ActiveSelf) = (true, false);

    public void StartSpeakerTalking() => _animator.SetBool(TALKING, true);

    public void StopSpeakerTalking() => _animator.SetBool(TALKING, false);

    public void HideAnimatedSpeaker()
    {
        // Clears the flag while the animator's object is still active. A box that closes in
        // mid-line would otherwise leave the lips marked as moving.
        StopSpeakerTalking();
        (_animator.Object.ActiveSelf, _idleObject.ActiveSelf) = (false, true);
    }

    public IEnumerable<string> FindContentProblems() => _animator.Has(TALKING) ? [] : [$"The animator has no parameter {TALKING}"];

    protected override void OnEnable()
    {
        // The box events choose which object shows, and the type events inside them move the lips,
        // so the lips rest between a typed line and the next.
        Hear(_listeners.onBoxStart, ShowAnimatedSpeaker);
        Hear(_listeners.onTypeStart, StartSpeakerTalking);
        Hear(_listeners.onTypeFinish, StopSpeakerTalking);
        Hear(_listeners.onBoxFinish, HideAnimatedSpeaker);
    }

    internal sealed class Listeners
    {
        public BasicEventData? onBoxStart,
            onTypeStart,
            onTypeFinish,
            onBoxFinish;
    }
}
