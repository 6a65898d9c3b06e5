/// <summary>
/// The mummy, who sleeps with the level's key on his hat. Dance music wakes him, and he struts down a catwalk to the dance floor.
/// </summary>
internal sealed class MummyCharacter : CharacterBase
{
    /// <summary>Carries the mummy: reverse is in bed, forward on the dance floor.</summary>
    internal required SliderTriggeredObject _Slider;

    internal required ItemData _MacGuffinKeyData;
    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    Routine? _walk;

    public bool IsAwake { get; private set; }

    public MummyAnim? Anim { get; private set; }

    /// <summary>The key on the mummy's hat.</summary>
    public AttachableItem? MacGuffinKey { get; private set; }

    /// <summary>Where a beam of light should meet the mummy.</summary>
    public Transform SpotlightTarget => BodyRefs.GetBodyPart(BodyReferences.Part.Head) ?? Transform;

    public void OnDanceMusicStart() => SetAwake(true);

    public void OnDanceMusicStop() => SetAwake(false);

    public void SetAwake(bool isAwake)
    {
        if (isAwake == IsAwake)
            return;

        IsAwake = isAwake;
        StopRoutine(_walk);
        if (isAwake)
            Anim?.WakeUp();
        else
            _walk = StartRoutine(ReturnToBed());
    }

    public void WalkDownCatwalk()
    {
        // The waking clip calls this even if the music has stopped meanwhile.
        if (IsAwake)
            Restart(ref _walk, WalkToFloor());
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        MacGuffinKey = ItemManager.GetComponentOnItem<AttachableItem>(_MacGuffinKeyData);
    }

    protected override void InitAnimReferences() => Anim = _Anim as MummyAnim;

    protected override void OnEnable()
    {
        Hear(_Listeners.OnMusicPlaying, OnDanceMusicStart);
        Hear(_Listeners.OnMusicStopped, OnDanceMusicStop);
    }

    IEnumerator WalkToFloor()
    {
        _Slider.PlayForward();
        while (_Slider.IsPlaying)
            yield return null;

        Anim?.SetWalking(false);
    }

    IEnumerator ReturnToBed()
    {
        Anim?.SetWalking(true);
        Anim?.SetDancingActive(false);
        _Slider.PlayReverse();
        // At least one frame, or the delegate would be raised from within the call that cancels the dance.
        do
        {
            yield return null;
        } while (_Slider.IsPlaying);

        Anim?.SetWalking(false);
        _Delegates.OnReturnedToSleep?.Invoke();
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnMusicPlaying,
            OnMusicStopped;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnReturnedToSleep;
    }
}
