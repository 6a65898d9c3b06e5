/// <summary>Films the <see cref="VideoGame"/> for its television, and follows its character until the game is won.</summary>
internal sealed class VideoGameCamera : VXObjectBase
{
    internal required CharacterData _VideoGameCharacterData;

    /// <summary>Its target gives the picture its size.</summary>
    internal required Camera _Camera;

    /// <summary>From the character to the camera.</summary>
    internal Vector3 _offset;

    internal readonly Listeners _Listeners = new();

    VideoGame _VideoGame = null!;
    CharacterBase _Character = null!;
    /// <summary>
    /// False until the first state of the game is heard, which starts the following.
    /// </summary>
    bool _isFollowing,
        _isConsolePowered,
        _isPlayerNearConsole;

    /// <summary>The picture.</summary>
    public Texture RuntimeRT { get; private set; } = null!;

    /// <summary>For authors: keeps the camera's present place.</summary>
    public void GetCurrentOffset() => _offset = Transform.Position - _Character.Transform.Position;

    protected override void OnCreate()
    {
        var authored = _Camera.Target!;
        // The authored target only lends its name and size. The camera draws into a texture of its
        // own, which others can read from RuntimeRT once this has run.
        _Camera.Target = RuntimeRT = new Texture(authored.Name, authored.Width, authored.Height) { IsPointFiltered = true };
        // Neither power nor player has been reported yet, so continuous rendering starts switched
        // off. A single picture is requested all the same.
        _Camera.Enabled = false;
        _Camera.RequestRender();
        _VideoGame = Object.GetInParents<VideoGame>()!;
        _Character = CharacterManager.GetCharacter(_VideoGameCharacterData)!;
    }

    protected override void OnEnable()
    {
        Hear(_VideoGame.OnStateUpdated, OnGameStateUpdated);
        Hear(_Listeners.OnConsolePowerUpdated, OnConsolePowerUpdated);
        Hear(_Listeners.OnPlayerNearGameConsole, OnPlayerNearGameConsole);
    }

    void OnGameStateUpdated(int stateIndex)
    {
        var wasFollowing = _isFollowing;
        _isFollowing = stateIndex != (int)VideoGame.State.Win;
        // Most changes of state find the camera following already. Only the step from false to
        // true may start the routine, or several would run side by side.
        if (_isFollowing && !wasFollowing)
            StartRoutine(Follow());
    }

    void OnConsolePowerUpdated(bool isPowered)
    {
        _isConsolePowered = isPowered;
        UpdateRendering();
    }

    void OnPlayerNearGameConsole(bool isNear)
    {
        _isPlayerNearConsole = isNear;
        UpdateRendering();
    }

    /// <summary>
    /// The two reports come over separate channels and in any order, so each handler stores its own
    /// flag and both are weighed anew here.
    /// </summary>
    void UpdateRendering() => _Camera.Enabled = _isConsolePowered && _isPlayerNearConsole;

    IEnumerator Follow()
    {
        while (_isFollowing)
        {
            // Waits until the frame's movements are done, so that the picture doesn't lag behind
            // the runner. The game may be won during the wait, hence the second check: the camera
            // then stays put while the character flies off.
            yield return VXYielders.EndOfFrame;
            if (_isFollowing)
                Transform.Position = _Character.Transform.Position + _offset;
        }
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnConsolePowerUpdated,
            OnPlayerNearGameConsole;
    }
}
