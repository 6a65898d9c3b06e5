/// <summary>The bouncer at the rope. He only acts: what really bars the way is the accessibility of the teleport points.</summary>
internal sealed class BouncerCharacter : CharacterBase
{
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// True from the moment a disc is in until the eject button is pushed, even if that disc plays
    /// no music. It starts as true to agree with the initial value of musicPlaying in the bouncer's
    /// graph.
    /// </summary>
    bool _isMusicPlaying = true;

    /// <summary>
    /// The numbers matter: the graph compares its stateIndex with (int)Guarding, which is 0, before
    /// it lets him bar the way in.
    /// </summary>
    public enum State
    {
        Guarding = 0,
        Admitted = 1,
    }

    /// <summary>
    /// Null until InitAnimReferences has run, which throws if the character was built with another
    /// kind of anim.
    /// </summary>
    public BouncerAnim Anim { get; private set; } = null!;

    protected override void OnEnable()
    {
        Hear(_Listeners.OnPlayerEquipGlasses, OnPlayerEquipGlasses);
        Hear(_Listeners.OnPlayerUnequipGlasses, OnPlayerUnequipGlasses);
        Hear(_Listeners.OnPlayerAttemptToEnterDanceFloor, OnPlayerAttemptToEnterDanceFloor);
        Hear(_Listeners.OnMusicPlaying, OnMusicPlaying);
        Hear(_Listeners.OnPlayerAttemptExit, OnPlayerAttemptExit);
        Hear(_Listeners.OnEjectButtonPushed, OnEjectButtonPushed);
        Hear(_Listeners.OnDiscInsterted, OnDiscInserted);
        Hear(_Listeners.OnPlayerReachingForGlassesUpdated, OnPlayerReachingForGlasses);
    }

    protected override void InitAnimReferences() => Anim = (BouncerAnim)_Anim;

    void OnPlayerEquipGlasses() => Anim.SetBool(AnimHashIDs.PLAYER_WEARING_GLASSES_BOOL, true);

    void OnPlayerUnequipGlasses() => Anim.SetBool(AnimHashIDs.PLAYER_WEARING_GLASSES_BOOL, false);

    void OnPlayerAttemptToEnterDanceFloor(bool isAttempting) =>
        Anim.React(AnimHashIDs.PLAYER_ATTEMPTING_ENTER_BOOL, AnimHashIDs.PLAYER_ATTEMPT_ENTER_TRIGGER, isAttempting);

    /// <summary>
    /// The same pattern as for entering: the trigger starts the guarding pose, and the bool, once
    /// false, lets the graph leave it.
    /// </summary>
    void OnPlayerReachingForGlasses(bool isReaching) =>
        Anim.React(AnimHashIDs.PLAYER_REACHING_FOR_GLASSES_BOOL, AnimHashIDs.PLAYER_REACH_FOR_GLASSES_TRIGGER, isReaching);

    void OnPlayerAttemptExit(bool isAttempting)
    {
        // With a disc in, the way out is free and he ignores the attempt. The graph has no such
        // condition on bar_out, so this check is what keeps him from barring it.
        if (!_isMusicPlaying)
            Anim.React(AnimHashIDs.PLAYER_ATTEMPTING_EXIT_BOOL, AnimHashIDs.PLAYER_ATTEMPT_EXIT_TRIGGER, isAttempting);
    }

    void OnMusicPlaying(bool isPlaying)
    {
        // The bool is set along with the trigger because the graph's step from Standing to Watch
        // asks for both. When the music stops, the trigger comes with a false bool and he doesn't
        // start watching.
        Anim.SetBool(AnimHashIDs.MUSIC_PLAYING_BOOL, isPlaying);
        Anim.SetTrigger(AnimHashIDs.MUSIC_STATE_CHANGED_TRIGGER);
    }

    void OnDiscInserted() => _isMusicPlaying = true;

    /// <summary>
    /// The button counts at once, while OnMusicPlaying(false) follows when the record has been
    /// lifted out. In between he already bars the exit, though the graph's musicPlaying is still
    /// true.
    /// </summary>
    void OnEjectButtonPushed() => _isMusicPlaying = false;

    internal sealed class Listeners
    {
        public BasicEventData? OnPlayerEquipGlasses,
            OnPlayerUnequipGlasses;
        public BoolEventData? OnPlayerAttemptToEnterDanceFloor,
            OnPlayerAttemptExit,
            OnPlayerReachingForGlassesUpdated;

        /// <summary>The record player's channels.</summary>
        public BoolEventData? OnMusicPlaying;

        /// <inheritdoc cref="OnMusicPlaying"/>
        public BasicEventData? OnEjectButtonPushed,
            OnDiscInsterted;
    }
}

internal sealed class BouncerAnim : CharacterAnim
{
    /// <summary>
    /// Holds the parameters that BouncerCharacter sets through this class, on top of the base's
    /// own. One that is newly set there belongs here and in the bouncer's graph in ClubCast.
    /// </summary>
    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.PLAYER_WEARING_GLASSES_BOOL,
            AnimHashIDs.PLAYER_ATTEMPTING_ENTER_BOOL,
            AnimHashIDs.PLAYER_ATTEMPTING_EXIT_BOOL,
            AnimHashIDs.PLAYER_REACHING_FOR_GLASSES_BOOL,
            AnimHashIDs.MUSIC_PLAYING_BOOL,
            AnimHashIDs.PLAYER_ATTEMPT_ENTER_TRIGGER,
            AnimHashIDs.PLAYER_ATTEMPT_EXIT_TRIGGER,
            AnimHashIDs.PLAYER_REACH_FOR_GLASSES_TRIGGER,
            AnimHashIDs.MUSIC_STATE_CHANGED_TRIGGER,
        ];

    /// <summary>Notes what the player is trying, and sets the trigger as they begin.</summary>
    public void React(int attemptingBool, int trigger, bool isAttempting)
    {
        // The bool follows the attempt both ways, the trigger marks its start. An attempt to enter
        // gives true and the trigger, which leads to bar_in; giving up gives false alone, which
        // releases bar_in_hold. A trigger on giving up would start the barring again.
        SetBool(attemptingBool, isAttempting);
        if (isAttempting)
            SetTrigger(trigger);
    }
}

internal sealed class BouncerAnimEvents : CharacterAnimEventsBase<BouncerCharacter>;
