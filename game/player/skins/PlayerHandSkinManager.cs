using static Vorlix.VXInput;

/// <summary>Puts a skin on both hands, and passes their grabs, claps and slaps on to it. Each scene starts in the saved skin.</summary>
internal sealed class PlayerHandSkinManager : Component
{
    internal required PlayerHandRenderer _LeftHand,
        _RightHand;
    internal required HandSkinRoster _HandSkinRoster;

    /// <summary>The skin that the player chose, which a temporary one covers.</summary>
    HandSkinData? _selectedSkin;

    static State Shared => Run.Get<State>();

    /// <summary>Null in a scene without hands.</summary>
    public static PlayerHandSkinManager? instance => Shared.Instance.Live();

    /// <summary>Runs for every skin that isn't temporary, also for the saved one when a scene starts.</summary>
    public static VXCallback<HandSkinData> OnSkinApplied => Shared.SkinApplied;

    public static VXCallback<Controller> OnGrabButtonDown => Shared.GrabButtonDown;
    public static VXCallback<Controller> OnGrabButtonUp => Shared.GrabButtonUp;

    public HandSkinRoster HandSkinRoster => _HandSkinRoster;

    public HavrelHand LeftHand => _LeftHand._HandInteractor;
    public HavrelHand RightHand => _RightHand._HandInteractor;

    HandSkinData StartingSkin => _HandSkinRoster.GetSkinAtIndex(0).SkinData;

    /// <summary>The skin on the hands. Null until the run's first scene with hands has started.</summary>
    public static HandSkinData? GetActiveSkin() => Shared.ActiveSkin;

    /// <param name="data">The skin to wear.</param>
    /// <param name="isTemporary">Wears the skin without choosing or saving it.</param>
    public void SetSkin(HandSkinData data, bool isTemporary)
    {
        Shared.ActiveSkin?.Remove(_LeftHand, _RightHand);
        data.Apply(_LeftHand, _RightHand);
        Shared.ActiveSkin = data;
        if (isTemporary)
            return;

        _selectedSkin = data;
        OnSkinApplied.Run(data);
    }

    public static void GrabButtonDown(Controller controller, Transform handTransform)
    {
        GetActiveSkin()?.OnGrabButtonDown(controller, handTransform);
        OnGrabButtonDown.Run(controller);
    }

    public static void GrabButtonUp(Controller controller, Transform handTransform)
    {
        GetActiveSkin()?.OnGrabButtonUp(controller, handTransform);
        OnGrabButtonUp.Run(controller);
    }

    public static void Clap(Vector3 position) => GetActiveSkin()?.PlayClap(position);

    public static void Slap(Vector3 position, Controller controller) => GetActiveSkin()?.PlaySlap(controller, position);

    protected override void OnCreate()
    {
        Shared.Instance = this;
        _LeftHand.Init();
        _RightHand.Init();
    }

    protected override void OnEnable()
    {
        Hear(OptionsLoader.OnGoToOptions, OnGoToOptions);
        Hear(OptionsLoader.OnReturnToGame, OnReturnToGame);
    }

    protected override void OnStart()
    {
        SetSkin(_HandSkinRoster.GetSkinByName(SessionManager.instance?.GetSavedHandSkin()).SkinData, isTemporary: false);
        PlayerHandSelfActions.ResetClapTime();
    }

    void OnGoToOptions()
    {
        if (GetActiveSkin() != StartingSkin)
            SetSkin(StartingSkin, isTemporary: true);
    }

    void OnReturnToGame()
    {
        if (_selectedSkin is { } selected && selected != StartingSkin)
            SetSkin(selected, isTemporary: false);
    }

    sealed class State
    {
        public PlayerHandSkinManager? Instance { get; set; }
        public HandSkinData? ActiveSkin { get; set; }
        public VXCallback<HandSkinData> SkinApplied { get; } = new();
        public VXCallback<Controller> GrabButtonDown { get; } = new();
        public VXCallback<Controller> GrabButtonUp { get; } = new();
    }
}
