/// <summary>The club's DJ, who plays along with the record, and flicks off his turntable what doesn't belong there.</summary>
internal sealed class DJCharacter : CharacterBase
{
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// No MusicType has this number, so the first report gets through, even if it is None, which is
    /// 0.
    /// </summary>
    int _currentMusicType = -1;

    public DJAnim Anim { get; private set; } = null!;

    public void LaunchZedAveve() => _Delegates.OnLaunchZedAveve?.Invoke();

    protected override void OnEnable()
    {
        Hear(_Listeners.OnMusicChanged, OnMusicChanged);
        Hear(_Listeners.OnDuvuvLandOnTurnTable, OnDuvuvLandOnTurnTable);
    }

    protected override void InitAnimReferences() => Anim = (DJAnim)_Anim;

    void OnMusicChanged(int musicType)
    {
        // The record player repeats its type whenever the player enters its region. Without this
        // check, coming back while the dance record plays would set the trigger again and restart
        // the Mix loop.
        if (musicType == _currentMusicType)
            return;

        _currentMusicType = musicType;
        Anim.SetMusicType(musicType);
    }

    void OnDuvuvLandOnTurnTable() => Anim.FlickDuvuv();

    internal sealed class Delegates
    {
        public BasicEventData? OnLaunchZedAveve;
    }

    internal sealed class Listeners
    {
        /// <summary>The record player's <see cref="DanceClubRecordPlayer.MusicType"/>.</summary>
        public IntEventData? OnMusicChanged;

        public BasicEventData? OnDuvuvLandOnTurnTable;
    }
}

internal sealed class DJAnim : CharacterAnim
{
    protected override IEnumerable<int> RequiredParameters =>
        [.. base.RequiredParameters, AnimHashIDs.MUSIC_TYPE_INT, AnimHashIDs.MUSIC_STATE_CHANGED_TRIGGER, AnimHashIDs.FLICK_DUVUV_TRIGGER];

    public void SetMusicType(int musicType)
    {
        // The number goes first, since the transitions that wait for the trigger also compare
        // musicType.
        SetInteger(AnimHashIDs.MUSIC_TYPE_INT, musicType);
        SetTrigger(AnimHashIDs.MUSIC_STATE_CHANGED_TRIGGER);
    }

    public void FlickDuvuv() => SetTrigger(AnimHashIDs.FLICK_DUVUV_TRIGGER);
}

internal sealed class DJAnimEvents : CharacterAnimEventsBase<DJCharacter>
{
    /// <summary>
    /// The flick clip calls this by its name, taken with nameof in ClubCast, so it must stay a
    /// public method that passes the call on to the character.
    /// </summary>
    public void LaunchZedAveve_AE() => _Character.LaunchZedAveve();
}
