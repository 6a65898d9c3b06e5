/// <summary>A trigger that is deadly to the character of the <see cref="VideoGame"/> above it.</summary>
internal sealed class VideoGameLava : Component
{
    internal required CharacterData _VideoGameCharacterData;
    internal required ParticleSystem _ParticleSystem;

    VideoGame _VideoGame = null!;
    int _characterRigidbodyID;

    /// <summary>
    /// Shared by all lava of a run, so a listener needs to hear only this one, whichever pit was
    /// touched.
    /// </summary>
    public static VXCallback OnCharacterHit => Run.Get<Callbacks>().CharacterHit;

    protected override void OnCreate()
    {
        _VideoGame = Object.GetInParents<VideoGame>()!;
        // The runner must exist with his body by now, as his Id is read once and kept.
        _characterRigidbodyID = CharacterManager.GetCharacter(_VideoGameCharacterData)!.Object.Get<Body>()!.Id;
        _ParticleSystem.Object.ActiveSelf = false;
    }

    protected override void OnEnable() => Hear(_VideoGame.OnStateUpdated, OnGameStateUpdated);

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        // A collider without a body gives null, which equals no Id, so it is ignored like any
        // other body.
        if (touch.Body?.Id == _characterRigidbodyID)
            OnCharacterHit.Run();
    }

    void OnGameStateUpdated(int stateIndex)
    {
        // Intro and Win have no case and leave the particles as they are. Lose freezes them in
        // mid-air, and they are hidden only at the next StartMenu.
        switch ((VideoGame.State)stateIndex)
        {
            case VideoGame.State.StartMenu:
                _ParticleSystem.Object.ActiveSelf = false;
                break;
            case VideoGame.State.Gameplay:
                _ParticleSystem.Object.ActiveSelf = true;
                _ParticleSystem.Play();
                break;
            case VideoGame.State.Lose:
                _ParticleSystem.Pause();
                break;
        }
    }

    sealed class Callbacks
    {
        public VXCallback CharacterHit { get; } = new();
    }
}
