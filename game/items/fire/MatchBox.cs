/// <summary>
/// A box that always has a match ready, and whose lid strikes them. It can be carried.
/// Once the fire that it is meant for burns, it runs out.
/// <code>
/// MatchBox.Place(shelf);                                                                              // loose, never empty
/// MatchBox.PlaceOnDish(Locator("matches"), kitchenDish, campfireToggled).FitsDish(campDish);
/// </code>
/// </summary>
internal sealed class MatchBox : ItemSpawner
{
    const string MODEL = "common/matches";
    const float RISE = 0.008f; // metres that a match comes out of the drawer

    /// <summary>Shown when the box is empty.</summary>
    internal required SceneObject _EmptyRibbon;

    /// <summary>The matches that lie in the drawer, for looks.</summary>
    internal required SceneObject _Stock;

    internal readonly Listeners _Listeners = new();

    bool _campfireLit;

    // Until the match in the drawer is taken. A loaded box gets it again, even while the campfire burns.
    bool _hasMatchLeft;

    public enum State
    {
        HasMatches = 0,
        Empty = 1,
    }

    static AttachPointData Drawer => AttachPointKind("MatchBox");

    /// <summary>A pooled match, which disappears three seconds after it is dropped.</summary>
    static Template Match => new("match", static () =>
        {
            var item = LooseItems
                .Place(MODEL, "match", locator: null, mass: 0.03f, GameLayers.NO_HAND_PUSH)
                .HeldBy(new Vector3(0, -0.075f, 0), radius: 0.005f);
            var (match, head, flame) = (item.Object, item.Object.Part("match_head"), item.Object.Part("match_flame_mesh"));
            item.Fits(new AttachSettings { _AttachPoint = Drawer, _noReactionRoutine = true });
            flame.Add(new Upright());
            match.Add(new DespawnOnRelease { _InteractiveObject = item.InteractiveObject, _delay = 3 });
            match.Add(
                new MatchItem
                {
                    _Item = item,
                    _FlamableProperty = Fire.AddTo(
                        match,
                        match.Part("match_flame").Transform,
                        height: 0.06f,
                        reach: 0.08f,
                        hasOwnFlame: true
                    ),
                    _SparkAction = match.Add(new SparkAction { _SparkableColliders = [.. head.GetAllInChildren<Collider>()] }),
                    _MatchRenderer = head.Get<MeshRenderer>() ?? head.Add(new MeshRenderer()),
                    _FlameRenderer = flame.Get<MeshRenderer>() ?? flame.Add(new MeshRenderer()),
                    _Usable = match.Add(new Usable(UseVerb.Strike)),
                    _velocityScale = 0.012f,
                    _matchTipLitColor = Color.Hex("#FFB52E"),
                }
            );
            return match;
        });

    /// <summary>Places a loose box.</summary>
    /// <param name="campfire">Tells whether the fire burns, after which the box runs out.</param>
    public static MatchBox Place(Transform locator, BoolEventData? campfire = null)
    {
        var item = LooseItems.Place(MODEL, "matchbox", locator, mass: 0.8f, GameLayers.NO_HAND_PUSH);
        var (box, lift) = (item.Object, item.Object.Part("matchbox_lift"));
        SignLettering.Write(box, MODEL, "Matches");
        // On the root itself: a box on its dish has no body through which a strike would be passed on.
        var striker = box.Add(
            new BoxCollider
            {
                Size = new Vector3(0.18f, 0.048f, 0.12f),
                Centre = new Vector3(0, 0.024f, 0),
                Surface = "Cardboard",
            }
        );
        box.Add(
            new SparkableProperty
            {
                _BurnAction = box.Add(new BurnAction()),
                _SparkableColliders = [striker],
                _sparkRadius = 0.04f,
            }
        );
        box.Add(new Usable(UseVerb.Strike) { Part = box.Part("matchbox_striker").Transform });
        var drawer = LooseItems.PlaceSeat(box.Part("matchbox_seat").Transform, Drawer, item);
        box.Add(new Usable(UseVerb.TakeFrom) { Part = drawer.Transform });
        return box.Add(
            new MatchBox
            {
                _AttachPoint = drawer,
                _itemTemplate = Match,
                _EmptyRibbon = box.Part("matchbox_ribbon"),
                _Stock = box.Part("matchbox_stock"),
                _DispenserTriggeredObject = lift.Add(
                    new SliderTriggeredObject
                    {
                        _Movement = MovementData.Along(MovementData.MovementAxis.Y, RISE),
                        _ForwardMoveSettings = { _moveTime = 0.25f, _easeType = Ease.OutBack },
                    }
                ),
                _Listeners = { OnCampfireToggled = campfire },
            }
        );
    }

    /// <summary>Places a dish with a box on it, which is saved.</summary>
    /// <param name="dish">The dish's type, which also gives it its id.</param>
    /// <inheritdoc cref="Place"/>
    public static MatchBox PlaceOnDish(Transform locator, AttachPointData dish, BoolEventData? campfire)
    {
        var box = Place(locator, campfire).FitsDish(dish);
        PlaceDish(locator, dish);
        box.Object.Get<AttachableItem>()!._OptionalStartingAttachPoint = new(dish);
        SaveObject
            .Persist(box.Object, "MatchBox", new SavableAttachable(), new SavableStateMachine { _StateMachine = box })
            ._lookForLoadablesInChildren = false;
        // The box's state tells only whether the campfire burns, not whether the last match is gone.
        SaveObject.Persist(box._EmptyRibbon, "MatchBoxRibbon", new SavableGameObject());
        return box;
    }

    /// <summary>Places an empty dish for a box.</summary>
    /// <inheritdoc cref="PlaceOnDish"/>
    public static ItemAttachPoint PlaceDish(Transform locator, AttachPointData dish)
    {
        var model = Model.Load(MODEL).Place("match_dish", locator);
        return AttachRing.Place(locator, dish.Name, model.Part("match_dish_ring").Transform, radius: 0.16f);
    }

    public MatchBox FitsDish(AttachPointData dish)
    {
        var item = Object.Get<Item>()!;
        var attachable = item.Fits(
            new AttachSettings
            {
                _AttachPoint = dish,
                _TransformData = new() { Position = new Vector3(-0.03f, 0.01f, 0) },
            }
        );
        // What lies on an attached item can't be taken, which suits the pack but not a dish.
        attachable.AttachReaction!.OnReactionComplete.AddCallback(settings =>
        {
            if (settings.AttachPoint == dish)
                item.InteractiveObject.SetChildInteractionAttachBlocker(false);
        });
        return this;
    }

    public override void SpawnItem()
    {
        if (!_campfireLit || _hasMatchLeft)
        {
            base.SpawnItem();
            return;
        }

        if (_itemAvailable)
            return;

        ShowEmpty(true);
        _DispenserTriggeredObject?.GoToState(TriggeredObjectBase.State.Reverse);
        _DispenserTriggeredObject?.PlayForward();
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        _campfireLit = stateIndex == (int)State.Empty;
        if (!_campfireLit)
            ShowEmpty(false);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnCampfireToggled, OnCampfireToggled);
    }

    protected override void OnStart()
    {
        if (!LoadedFromSave)
            ShowEmpty(false);

        _hasMatchLeft = !_EmptyRibbon.ActiveSelf;
        base.OnStart();
    }

    protected override void SetItemAvailable(bool isAvailable)
    {
        base.SetItemAvailable(isAvailable);
        _hasMatchLeft = isAvailable;
    }

    void ShowEmpty(bool isEmpty)
    {
        _EmptyRibbon.ActiveSelf = isEmpty;
        _Stock.ActiveSelf = !isEmpty;
    }

    void OnCampfireToggled(bool on)
    {
        _campfireLit = on;
        SetState((int)(on ? State.Empty : State.HasMatches));
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnCampfireToggled;
    }
}
