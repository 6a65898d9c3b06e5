/// <summary>
/// A throwing game. Some cells of a comb are emptied, and each ball that is thrown in fills one.
/// Once all are full, the game is won for good.
/// </summary>
internal sealed class HoneycombMiniGame : StateMachine, IContentCheck
{
    const float SHOW_TIME = 1; // seconds
    const float SHOW_INTERVAL = 0.25f; // seconds

    internal required ItemData[] _MiniGameBallsData;

    /// <summary>The last one is never a target.</summary>
    internal required HoneycombHex[] _Hexes;

    internal int _pointsRequiredToWin = 4;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    int[] _targetHexIndices = [];
    int _currentPoints;
    bool _isGameRunning;

    public enum State
    {
        Incomplete = 0,
        Complete = 1,
    }

    public static VXCallback OnGameStart => Shared.GameStart;

    public static VXCallback OnGameCancelled => Shared.GameCancelled;

    public static VXCallback OnGameWon => Shared.GameWon;

    /// <summary>Reports whether that was the last point.</summary>
    public static VXCallback<bool> OnPointScored => Shared.PointScored;

    public bool IsComplete => CurrentStateIndex == (int)State.Complete;

    static Callbacks Shared => Run.Get<Callbacks>();

    IEnumerable<HoneycombHex> Targets => _targetHexIndices.Select(index => _Hexes[index]);

    public void StartGame()
    {
        if (_isGameRunning || IsComplete)
            return;

        DrawTargets();
        var delay = 0f;
        foreach (var target in Targets)
        {
            target.ShowTarget(SHOW_TIME, delay);
            delay += SHOW_INTERVAL;
        }

        SetGameRunning(true);
        OnGameStart.Run();
    }

    public void CancelGame()
    {
        if (!_isGameRunning || IsComplete)
            return;

        SetPoints(0);
        foreach (var target in Targets)
            target.HideTarget();

        SetGameRunning(false);
        OnGameCancelled.Run();
    }

    public void SetPoints(int points)
    {
        _currentPoints = points;
        var isWon = points >= _pointsRequiredToWin;
        if (points != 0)
            OnPointScored.Run(isWon);

        if (!isWon)
            return;

        SetState((int)State.Complete);
        SetGameRunning(false);
        OnGameWon.Run();
        _Delegates.OnGameWon?.Invoke();
    }

    public void IncrementPoints() => SetPoints(_currentPoints + 1);

    public void SetGameRunning(bool isRunning) => _isGameRunning = isRunning;

    public bool IsMiniGameBall(ItemData item) => Array.IndexOf(_MiniGameBallsData, item) >= 0;

    /// <summary>The distance from the comb doesn't count.</summary>
    public HoneycombHex? FindNearestEmptyHex(Vector3 position) =>
        Targets
            .Where(static hex => !hex.IsFull)
            .MinBy(hex => Vectors.ProjectOnPlane(hex.Center.Position - position, Vector3.UnitX).LengthSquared());

    public IEnumerable<string> FindContentProblems()
    {
        if (_Hexes.Length <= _pointsRequiredToWin)
            yield return $"{_pointsRequiredToWin} targets and one cell that is never one need more than {_Hexes.Length} cells";
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.StartGame, StartGame);
        Hear(_Listeners.CancelGame, CancelGame);
    }

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (
            !_isGameRunning
            || touch.Body is not { } body
            || !ItemManager.IsItem(body.Object, out var item)
            || item.InteractiveObject.HasInteractor()
        )
            return;

        // In the first moments all cells may still be full.
        if (FindNearestEmptyHex(item.Transform.Position) is not { } target)
            return;

        if (!IsMiniGameBall(item.Data))
        {
            target.Miss();
            return;
        }

        target.Hit();
        IncrementPoints();
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    /// <summary>Draws again while a cell comes up twice, since each point needs a cell of its own.</summary>
    void DrawTargets()
    {
        const int MAX_RETRIES = 20,
            MAX_DRAWS = 50;
        _targetHexIndices = new int[_pointsRequiredToWin];
        var draws = 0;
        do
        {
            SequenceGenerator.GenerateRandomNonalloc(0, _Hexes.Length - 1, _targetHexIndices, allowRepeatValues: false, MAX_RETRIES);
        } while (_targetHexIndices.Distinct().Count() < _targetHexIndices.Length && ++draws < MAX_DRAWS);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnGameWon;
    }

    internal sealed class Listeners
    {
        public BasicEventData? StartGame,
            CancelGame;
    }

    sealed class Callbacks
    {
        public VXCallback GameStart { get; } = new();
        public VXCallback GameCancelled { get; } = new();
        public VXCallback GameWon { get; } = new();
        public VXCallback<bool> PointScored { get; } = new();
    }
}

/// <summary>
/// A ball of the game. After a throw, and when the game is over, it returns to the merchant's inventory. After a miss, the merchant hands
/// out another.
/// </summary>
internal sealed class HoneycombMiniGameBall : Component
{
    const float FLIGHT_TIME = 1.5f; // seconds, after which a throw counts as a miss

    internal required Item _Item;
    internal required CharacterData _MerchantData;

    MerchantBeeCharacter? _Merchant;

    protected override void OnCreate() => _Merchant = CharacterManager.GetCharacter<MerchantBeeCharacter>(_MerchantData);

    // The ball is inactive in the merchant's inventory, where it has nothing to return from.
    protected override void OnEnable()
    {
        Hear(HoneycombMiniGame.OnGameCancelled, Return);
        Hear(HoneycombMiniGame.OnPointScored, OnPointScored);
        Hear(_Item.InteractiveObject.OnDeselectByInteractor, OnLetGo);
    }

    void OnPointScored(bool isFinalPoint) => Return();

    void OnLetGo(VXInteractiveObjectBase ball, VXInteractorBase hand)
    {
        CancelCalls(Replace);
        CallLater(Replace, FLIGHT_TIME);
    }

    void Replace()
    {
        if (_Item.InteractiveObject.HasInteractor())
            return;

        Return();
        _Merchant?.GivePlayerBall();
    }

    void Return()
    {
        _Item.InteractiveObject.GetInteractor()?.ForceDeselect();
        // After the hand has let go, since that counts as a throw.
        CancelCalls(Replace);
        _Item.AttachableItem?.ForceDetach();
        _Merchant?.Inventory?.AddItemToInventory(_Item, putInPocket: false);
    }
}

/// <summary>The button that starts the game. It pops up when the game is cancelled, and stays down for good once it is won.</summary>
internal sealed class HoneycombMiniGameButton : StateMachine
{
    internal required PushButtonAdvanced _Button;

    public enum State
    {
        Available = 0,
        Unavailable = 1,
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (stateIndex != (int)State.Unavailable)
            return;

        _Button.ForceActivate(instantly: true, sendActivationEvent: false);
        _Button.SetCanBeSelected(false);
    }

    public override void OverrideInitialState(int stateIndex) => LoadIntoState(stateIndex);

    protected override void OnEnable()
    {
        Hear(HoneycombMiniGame.OnGameWon, OnGameWon);
        Hear(HoneycombMiniGame.OnGameCancelled, OnGameCancelled);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    void OnGameWon()
    {
        _Button.SetCanBeSelected(false);
        SetState((int)State.Unavailable);
    }

    void OnGameCancelled()
    {
        if (CurrentStateIndex == (int)State.Available)
            _Button.ForceDeactivate();
    }
}
