/*
 * Turns the record player's music type into a dancer's behaviour. DancerCharacter remembers the
 * type and passes it to DancerAnim, which sets the graph's parameters and rotates the body with a
 * tween. One random delay staggers both the change of state and the turn, so that the dancers
 * don't react as one. The directions to face are worked out in OnCreate, which must run before the
 * first Turn.
 */
using static DanceClubRecordPlayer;

/// <summary>A dancer, who turns round and glares when the music stops, and sways asleep to the sleepy record.</summary>
internal sealed class DancerCharacter : CharacterBase
{
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// Starts at 0, which is None, so IsDancing is false until the first report.
    /// </summary>
    int _currentMusicType;

    public DancerAnim Anim { get; private set; } = null!;

    public bool IsDancing => _currentMusicType == (int)MusicType.Dance;

    protected override void OnEnable() => Hear(_Listeners.OnMusicChanged, OnMusicChanged);

    protected override void InitAnimReferences() => Anim = (DancerAnim)_Anim;

    void OnMusicChanged(int musicType)
    {
        _currentMusicType = musicType;
        // The number must be in place before SetMusicPlaying, whose delayed trigger makes the
        // graph compare it. A repeated type goes through all of this again.
        Anim.SetMusicType(musicType);
        Anim.SetMusicPlaying(_currentMusicType != (int)MusicType.None, musicType);
    }

    internal sealed class Listeners
    {
        /// <summary>The record player's <see cref="MusicType"/>.</summary>
        public IntEventData? OnMusicChanged;
    }
}

internal sealed class DancerAnim : CharacterAnim
{
    /// <summary>
    /// Must match the number of Angry states that ClubCast builds.
    /// </summary>
    const int ANGRY_ANIMS_COUNT = 2;
    const float TURN_SPEED = 500; // degrees a second
    const float MAX_DELAY = 0.5f; // seconds
    /// <summary>
    /// Both vectors have length 1, so the dot product is the cosine of the angle between them: 0.9
    /// lets a dancer be about 26 degrees off without turning.
    /// </summary>
    const float FACING_DOT = 0.9f;

    /// <summary>Whom to glare at: the player at this point.</summary>
    internal required VXTeleportPointData _PointToLookAt;

    Vector3 _startingForward,
        _dirToTeleportPoint;

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.ANGRY_INDEX_INT,
            AnimHashIDs.MUSIC_TYPE_INT,
            AnimHashIDs.MUSIC_PLAYING_BOOL,
            AnimHashIDs.NEEDS_TO_TURN_BOOL,
            AnimHashIDs.TURNING_BOOL,
            AnimHashIDs.CYCLE_OFFSET_FLOAT,
            AnimHashIDs.MUSIC_STATE_CHANGED_TRIGGER,
        ];

    public void SetMusicType(int musicType) => SetInteger(AnimHashIDs.MUSIC_TYPE_INT, musicType);

    public void SetMusicPlaying(bool playing, int musicType)
    {
        SetBool(AnimHashIDs.MUSIC_PLAYING_BOOL, playing);
        var delay = RandomSource.Gameplay.Range(0, MAX_DELAY);
        // To the sleepy record a dancer sways facing whichever way they stand, so no turn is
        // begun.
        if (musicType == (int)MusicType.Sleepy)
            SetBool(AnimHashIDs.NEEDS_TO_TURN_BOOL, false);
        else
            Turn(towardPlayer: !playing, delay);

        SetTriggerDelayed(AnimHashIDs.MUSIC_STATE_CHANGED_TRIGGER, delay);
    }

    /// <summary>Turns to the player's point or back to the floor, unless the dancer faces there already.</summary>
    /// <param name="delay">Seconds.</param>
    public void Turn(bool towardPlayer, float delay)
    {
        // Or the four would move in step.
        if (towardPlayer)
            SetFloat(AnimHashIDs.CYCLE_OFFSET_FLOAT, RandomSource.Gameplay.Value);

        var direction = towardPlayer ? _dirToTeleportPoint : _startingForward;
        var needsToTurn = Vector3.Dot(Transform.Forward, direction) <= FACING_DOT;
        SetBool(AnimHashIDs.NEEDS_TO_TURN_BOOL, needsToTurn);
        if (!needsToTurn)
            return;

        // An earlier turn that is still under way would pull the body against the new one.
        Tween.Kill(Transform);
        // The turn waits half as long again as the trigger. With a delay of 0.4 seconds the new
        // state begins at 0.4 and the turn at 0.6; half a circle at 500 degrees a second then
        // takes 0.36 seconds.
        Tween
            .Rotation(Transform, Rotations.Look(direction), TURN_SPEED)
            .SpeedBased()
            .Delay(1.5f * delay)
            .Ease(Ease.InOutSine)
            .OnStart(() => SetTurning(true))
            .OnComplete(() => SetTurning(false));
    }

    public void SetTurning(bool isTurning) => SetBool(AnimHashIDs.TURNING_BOOL, isTurning);

    /// <summary>
    /// Gives 1 or 2, the numbers of the Angry states; the 1 is added because the upper bound is
    /// left out.
    /// </summary>
    public void RandomizeAngryIndex() => SetInteger(AnimHashIDs.ANGRY_INDEX_INT, RandomSource.Gameplay.Range(1, ANGRY_ANIMS_COUNT + 1));

    protected override void OnCreate()
    {
        base.OnCreate();
        _startingForward = Transform.Forward;
        // Without a point, one straight ahead stands in, so the direction to the player equals the
        // starting one.
        var point = VXTeleportManager.GetPoint(_PointToLookAt)?.Transform.Position ?? Transform.Position + _startingForward;
        // The height is taken out so that the dancer turns upright and doesn't lean towards the
        // point.
        _dirToTeleportPoint = Vectors.ProjectOnPlane(point - Transform.Position, Vector3.UnitY).Normalized();
        RandomizeAngryIndex();
    }
}
