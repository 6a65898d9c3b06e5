/// <summary>
/// The swarm that chases the character of the <see cref="VideoGame"/>. It trails behind while the character runs, and catches a character
/// that stands still. The course has to lead along the X axis.
/// </summary>
internal sealed class VideoGameBeeSwarm : VXObjectBase
{
    internal required Body _Rigidbody;
    internal required CharacterData _VideoGameCharacterData;
    internal required ParticleSystem _ParticleSystem;
    internal float _introPathDuration = 2; // seconds

    /// <summary>The path that the swarm flies before the run begins. Until then it waits at the first location.</summary>
    internal required Transform[] _introPathLocations;

    internal Vector3 _offsetFromCharacter;

    /// <summary>The fraction of the distance to the character that is covered in a second, along X and Y.</summary>
    internal Vector3 _followSpeed;

    VideoGame _VideoGame = null!;
    CharacterBase _Character = null!;
    Vector3[] _introPath = [];
    int _characterRigidbodyID;

    public static VXCallback OnHitPlayer => Run.Get<Callbacks>().HitPlayer;

    public Tween PlayIntro() => Tween.Path(Transform, _introPath, _introPathDuration).Ease(Ease.OutSine);

    protected override void OnCreate()
    {
        _VideoGame = Object.GetInParents<VideoGame>()!;
        _Character = CharacterManager.GetCharacter(_VideoGameCharacterData)!;
        _characterRigidbodyID = _Character.Object.Get<Body>()!.Id;
        _introPath = Array.ConvertAll(_introPathLocations, location => location.Position);
    }

    protected override void OnEnable() => Hear(_VideoGame.OnStateUpdated, OnGameStateUpdated);

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (_VideoGame.IsPlaying && touch.Body?.Id == _characterRigidbodyID)
            OnHitPlayer.Run();
    }

    void OnGameStateUpdated(int stateIndex)
    {
        Tween.Kill(Transform);
        switch ((VideoGame.State)stateIndex)
        {
            case VideoGame.State.StartMenu:
                _ParticleSystem.Object.ActiveSelf = false;
                Transform.Position = _introPath[0];
                break;
            case VideoGame.State.Intro:
                _ParticleSystem.Object.ActiveSelf = true;
                break;
            case VideoGame.State.Gameplay:
                Transform.Position = _introPath[^1];
                _ParticleSystem.Object.ActiveSelf = true;
                StartRoutine(Follow());
                break;
            case VideoGame.State.Lose:
                _ParticleSystem.Pause();
                break;
        }
    }

    IEnumerator Follow()
    {
        while (_VideoGame.IsPlaying)
        {
            var (at, target) = (Transform.Position, _Character.Transform.Position + _offsetFromCharacter);
            _Rigidbody.Transform.Position = new Vector3(
                float.Lerp(at.X, target.X, Time.Step * _followSpeed.X),
                float.Lerp(at.Y, target.Y, Time.Step * _followSpeed.Y),
                target.Z
            );
            yield return VXYielders.FixedUpdate;
        }
    }

    sealed class Callbacks
    {
        public VXCallback HitPlayer { get; } = new();
    }
}
