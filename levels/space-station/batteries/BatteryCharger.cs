/// <summary>
/// Charges the battery on its attach point when the right plungers are pushed in, in any order. Which ones those are, its recipes say, and
/// they differ from one saved game to another.
/// </summary>
internal sealed class BatteryCharger : Component, IPowerable
{
    public const int PLUNGERS_PER_ROW = 4;

    const float UNPOWERED_PRESS_TIME = 0.25f; // seconds
    const float RESET_TIME = 1; // seconds
    const float SMOKE_TIME = 3; // seconds
    const float FAIL_TIME = 1; // seconds
    const float RESET_SPEED = 0.25f; // times the plungers' own
    const int SCRAMBLE_STEP = 26374,
        MAX_REDRAWS = 100;

    [SoundName]
    const string CHARGE_SOUND = "BatteryCharger_Charge",
        SMOKE_SOUND = "BatteryCharger_Smoke";

    internal required PushButton _Button;

    /// <summary>Has to be one that must be activated, or a battery could be put in while another is being charged.</summary>
    internal required ItemAttachPoint _AttachPoint;

    /// <summary>What counts as a battery.</summary>
    internal required ItemData[] _BatteriesData;

    internal required ParticleSystemController _SmokeParticles;

    /// <summary>Row by row.</summary>
    internal required BatteryChargerPlunger[] _BatteryChargerPlungers;

    internal required BatteryChargerSettings _Settings;
    internal required TriggeredObjectBase _BatteryClampsTriggeredObject,
        _ChargingLocksTriggeredObject;

    /// <summary>The first that matches counts.</summary>
    internal required Recipe[] _recipes;

    internal float _chargeTime = 1; // seconds
    internal readonly Delegates _Delegates = new();

    readonly List<int> _inputSequence = [];

    /// <summary>The charger's object, for whoever looks it up.</summary>
    public static VXInstanceIDData InstanceID => NamedAssets.Asset<VXInstanceIDData>("SpaceStation_BatteryCharger");

    public VXCallback<bool, Battery?> OnBatteryAttachmentUpdated { get; } = new();

    /// <summary>Runs whenever the button is pressed.</summary>
    public VXCallback OnActivated { get; } = new();

    /// <summary>From the push of the button until the plungers can be moved again.</summary>
    public bool IsWorking { get; private set; }

    public bool IsPowered { get; set; }
    public VXCallback? OnInteractionStart { get; set; } = new();
    public VXCallback? OnInteractionEnd { get; set; } = new();
    public BatteryChargerSettings Settings => _Settings;
    public int PlungerCount => _BatteryChargerPlungers.Length;
    public Plunger[] Plungers { get; private set; } = [];

    /// <summary>For each plunger, whether it is pushed in.</summary>
    public bool[] FullInputSequence { get; private set; } = [];

    /// <summary>The indices of the plungers that are pushed in, in the order in which they were.</summary>
    public IReadOnlyList<int> InputSequence => _inputSequence;

    public Battery? AttachedBattery { get; private set; }

    BatteryHover Hover => field ??= new(OnBatteryHoverEnter, OnBatteryHoverExit);

    public void SetPowered(bool powered)
    {
        IsPowered = powered;
        foreach (var plunger in _BatteryChargerPlungers)
            plunger.SetLit(powered);
    }

    // ---- what the bees' lift and the astronaut ask

    /// <summary>The recipe that charges a battery so far. They are drawn when the level is created.</summary>
    public Recipe? GetRecipeForChargeState(Battery.State state) => Array.Find(_recipes, recipe => recipe.ResultingChargeState == state);

    /// <summary>The first recipe that fills the battery to the brim.</summary>
    public Recipe? GetRecipeToFill(Battery battery)
    {
        foreach (var recipe in _recipes)
        {
            if (battery.GetChargeForState(recipe.ResultingChargeState) == Battery.FULL_CHARGE_AMT)
                return recipe;
        }

        return null;
    }

    public bool PlayerInputMatchesRecipeForState(Battery.State state) =>
        GetRecipeForChargeState(state)?.IsSameSequence(_inputSequence) == true;

    /// <summary>Whether the plunger would have to be moved for the recipe. No plunger, -1, is never incorrect.</summary>
    public bool IsIncorrect(int plungerIndex, Recipe recipe) =>
        plungerIndex >= 0 && recipe.FullSequence[plungerIndex] != FullInputSequence[plungerIndex];

    /// <summary>The first plunger that would have to be moved for the recipe, or null.</summary>
    public Plunger? GetFirstIncorrectPlungerInSequence(Recipe recipe)
    {
        foreach (var plunger in Plungers)
        {
            if (IsIncorrect(plunger.Index, recipe))
                return plunger;
        }

        return null;
    }

    /// <summary>Gives the first two plungers that are held, or -1.</summary>
    public bool IsAnyPlungerGrabbed(out int plungerIndex01, out int plungerIndex02)
    {
        plungerIndex01 = plungerIndex02 = -1;
        foreach (var plunger in Plungers)
        {
            if (!plunger.IsGrabbed)
                continue;

            if (plungerIndex01 >= 0)
            {
                plungerIndex02 = plunger.Index;
                return true;
            }

            plungerIndex01 = plunger.Index;
        }

        return plungerIndex01 >= 0;
    }

    /// <summary>The plunger nearest to a point as seen from above.</summary>
    public Plunger? GetClosestLateralPlungerToPoint(Vector3 point)
    {
        var (closest, minDistance) = (default(Plunger), float.PositiveInfinity);
        foreach (var plunger in Plungers)
        {
            var offset = point - plunger.Transform.Position;
            offset.Y = 0;
            if (offset.LengthSquared() < minDistance)
                (closest, minDistance) = (plunger, offset.LengthSquared());
        }

        return closest;
    }

    // ---- lifecycle

    protected override void OnCreate()
    {
        Plungers = [.. _BatteryChargerPlungers.Select((plunger, index) => new Plunger(this, plunger, index))];
        FullInputSequence = new bool[PlungerCount];
        DrawRecipes();
    }

    protected override void OnEnable()
    {
        Hear(_Button.OnActivate, OnButtonActivate);
        Hear(_Button.OnDeactivate, OnButtonDeactivate);
        Hear(_AttachPoint.OnItemAttached, OnItemAttached);
        Hear(_AttachPoint.OnItemDetached, OnItemDetached);
        foreach (var plunger in Plungers)
            plunger.SubscribeToPlungerEvents(true);

        Hover.Watch(AttachedBattery);
    }

    protected override void OnDisable()
    {
        foreach (var plunger in Plungers)
            plunger.SubscribeToPlungerEvents(false);

        Hover.Watch(null);
    }

    void DrawRecipes()
    {
        foreach (var recipe in _recipes)
            recipe.GenerateSequence(PlungerCount, scrambleOffset: 0);

        for (var redraws = 1; FindDuplicateRecipe() is { } duplicate; redraws++)
        {
            if (redraws > MAX_REDRAWS)
            {
                Log.Warning("The charger has too few plungers for recipes that differ", Object);
                return;
            }

            Log.Info("Duplicate recipe found. Generating new recipe...");
            duplicate.GenerateSequence(PlungerCount, redraws * SCRAMBLE_STEP);
        }
    }

    /// <summary>The later of the first two recipes that are the same, or null.</summary>
    Recipe? FindDuplicateRecipe()
    {
        for (var i = 0; i < _recipes.Length; i++)
        {
            if (Array.Find(_recipes[(i + 1)..], recipe => _recipes[i].IsSameSequence(recipe.Sequence)) is { } duplicate)
                return duplicate;
        }

        return null;
    }

    // ---- the battery

    void OnItemAttached(AttachableItem item)
    {
        if (Array.IndexOf(_BatteriesData, item.Item.Data) >= 0)
            SetAttachedBattery(item.Object.Get<Battery>());
    }

    void OnItemDetached(AttachableItem item) => SetAttachedBattery(null);

    void SetAttachedBattery(Battery? battery)
    {
        var wasAttached = AttachedBattery is not null;
        AttachedBattery = battery;
        Hover.Watch(battery);
        if (battery is not null != wasAttached)
            OnBatteryAttachmentUpdated.Run(battery is not null, battery);
    }

    void OnBatteryHoverEnter(VXInteractiveObjectBase battery, VXInteractorBase hand) => _BatteryClampsTriggeredObject.PlayForward();

    void OnBatteryHoverExit(VXInteractiveObjectBase battery, VXInteractorBase hand)
    {
        if (!battery.HasInteractor())
            _BatteryClampsTriggeredObject.PlayReverse();
    }

    // ---- charging

    void OnButtonActivate()
    {
        OnActivated.Run();
        StartRoutine(GenerateItemFromRecipeRoutine(Array.Find(_recipes, recipe => recipe.IsSameSequence(_inputSequence))).WithoutSaving());
        OnInteractionStart?.Run();
    }

    void OnButtonDeactivate() => OnInteractionEnd?.Run();

    IEnumerator GenerateItemFromRecipeRoutine(Recipe? recipe)
    {
        if (!IsPowered)
        {
            yield return VXYielders.WaitForSeconds(UNPOWERED_PRESS_TIME);
            _Button.ForceDeactivate();
            yield break;
        }

        IsWorking = true;
        _AttachPoint.SetBusy(true);
        _AttachPoint.Deactivate();
        _ChargingLocksTriggeredObject.PlayForward();
        foreach (var plunger in _BatteryChargerPlungers)
            plunger._InteractiveObject.LockSelection(this);

        foreach (var index in _inputSequence.ToArray())
            Plungers[index].MoveToStartingPosition();

        yield return VXYielders.WaitForSeconds(RESET_TIME);

        if (recipe is not null && AttachedBattery is not null)
            yield return ChargeBatteryRoutine(recipe, AttachedBattery);
        else
            yield return GenerateItemFailRoutine();

        IsWorking = false;
        foreach (var plunger in _BatteryChargerPlungers)
            plunger._InteractiveObject.UnlockSelection(this);

        _Button.ForceDeactivate();
        _ChargingLocksTriggeredObject.PlayReverse();
        _AttachPoint.SetBusy(false);
        _AttachPoint.Activate();
    }

    IEnumerator ChargeBatteryRoutine(Recipe recipe, Battery battery)
    {
        var (from, to) = (battery.CurrentCharge, battery.GetChargeForState(recipe.ResultingChargeState));
        var startTime = Time.Now;
        VXAudioManager.PlaySound3DAtTransform(CHARGE_SOUND, battery.Transform);
        while (Time.Now < startTime + _chargeTime)
        {
            battery.SetCharge(float.Lerp(from, to, (Time.Now - startTime) / _chargeTime));
            yield return null;
        }

        battery.SetState(recipe.ResultingChargeState);
    }

    IEnumerator GenerateItemFailRoutine()
    {
        VXAudioManager.PlaySound3DAtTransform(SMOKE_SOUND, _SmokeParticles.Transform);
        _SmokeParticles.PlayForDuration(SMOKE_TIME);
        yield return VXYielders.WaitForSeconds(FAIL_TIME);
        _Delegates.OnGenerateItemFail?.Invoke();
    }

    // ---- the plungers

    void AddToInputSequence(int value)
    {
        if (!_inputSequence.Contains(value))
            _inputSequence.Add(value);

        FullInputSequence[value] = true;
    }

    void RemoveFromInputSequence(int value)
    {
        _inputSequence.Remove(value);
        FullInputSequence[value] = false;
    }

    internal sealed class Plunger
    {
        readonly BatteryCharger _BatteryCharger;
        readonly BatteryChargerPlunger _BatteryChargerPlunger;
        bool _subscribedToPlungerEvents;

        public Plunger(BatteryCharger charger, BatteryChargerPlunger plunger, int index)
        {
            _BatteryCharger = charger;
            _BatteryChargerPlunger = plunger;
            Index = index;
            plunger.SetColor(charger._Settings.GetColorAtIndex(index));
        }

        public Transform Transform => _BatteryChargerPlunger.Transform;
        public int Index { get; }
        public int Row => Index / PLUNGERS_PER_ROW;
        public int Column => Index % PLUNGERS_PER_ROW;

        /// <summary>Whether it is pushed in.</summary>
        public bool IsActivated { get; private set; }

        public bool IsGrabbed => _BatteryChargerPlunger.IsGrabbed;

        public void MoveToStartingPosition() =>
            _BatteryChargerPlunger._InteractiveObject.SettleIntoLockLocation(BatteryChargerPlunger.OUT, instantly: false, RESET_SPEED);

        public void SubscribeToPlungerEvents(bool subscribe)
        {
            if (subscribe == _subscribedToPlungerEvents)
                return;

            _subscribedToPlungerEvents = subscribe;
            if (subscribe)
                _BatteryChargerPlunger._InteractiveObject.OnSettle.Subscribe(OnPlungerSettle);
            else
                _BatteryChargerPlunger._InteractiveObject.OnSettle.Unsubscribe(OnPlungerSettle);
        }

        void OnPlungerSettle(int settleIndex)
        {
            IsActivated = settleIndex == BatteryChargerPlunger.IN;
            if (IsActivated)
                _BatteryCharger.AddToInputSequence(Index);
            else
                _BatteryCharger.RemoveFromInputSequence(Index);
        }
    }

    /// <summary>A set of plungers that charges a battery to some state.</summary>
    /// <param name="resultingChargeState">What the battery gets. An empty one drains it.</param>
    /// <param name="sequenceLength">The number of plungers.</param>
    /// <param name="seedScrambleValue">Tells the recipes of one charger apart.</param>
    internal sealed class Recipe(Battery.State resultingChargeState, int sequenceLength, int seedScrambleValue)
    {
        public Battery.State ResultingChargeState => resultingChargeState;
        public int SequenceLength => sequenceLength;

        /// <summary>The plungers' indices.</summary>
        public int[] Sequence { get; private set; } = [];

        /// <summary>For each plunger, whether the recipe has it.</summary>
        public bool[] FullSequence { get; private set; } = [];

        public void GenerateSequence(int plungerCount, int scrambleOffset)
        {
            var seed = unchecked(scrambleOffset + TextHash.Of(SlotPuzzle.Device + SlotPuzzle.Begun) + seedScrambleValue);
            Sequence = SlotPuzzle.DrawDistinct(sequenceLength, plungerCount, seed);
            FullSequence = [.. Enumerable.Range(0, plungerCount).Select(index => Sequence.Contains(index))];
        }

        /// <summary>Compares without regard to the order.</summary>
        public bool IsSameSequence(IReadOnlyCollection<int> plungers) =>
            plungers.Count == sequenceLength && Array.TrueForAll(Sequence, plungers.Contains);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnGenerateItemFail;
    }
}
