/// <summary>The trainer in the classroom. The slide on the screen chooses the trainer's next line.</summary>
internal sealed class TrainerCharacter : TalkingCharacter
{
    internal required VXInstanceIDData _ProjectorID;

    /// <summary>Has an override for each slide index. Set once the trainer's trees are placed.</summary>
    internal TextTreeControllerOverrideNextLine? _NextLineOverride;

    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    TrainingRoomProjector? _Projector;

    public void OnOverrideNextLine()
    {
        if (_Projector is not null)
            _NextLineOverride?.OverrideNextLine(_Projector.CurrentSlideIndex);
    }

    public void ClapTwice() => _Delegates.OnClapTwice?.Invoke();

    protected override void OnCreate()
    {
        base.OnCreate();
        _Projector = VXInstanceIDManager.GetComponentOnObject<TrainingRoomProjector>(_ProjectorID);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnOverrideNextLine, OnOverrideNextLine);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnClapTwice;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnOverrideNextLine;
    }
}

internal sealed class TrainerAnimEvents : CharacterAnimEventsBase<TrainerCharacter>
{
    public void ClapTwice_AE() => _Character.ClapTwice();
}
