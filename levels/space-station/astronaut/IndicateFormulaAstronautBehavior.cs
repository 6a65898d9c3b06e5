using static BatteryCharger;

/// <summary>
/// The astronaut shows the player, plunger by plunger, how to charge the battery fully: he points from the player's hand towards the next
/// plunger that is wrong, and mimes what to do with it.
/// </summary>
internal sealed class IndicateFormulaAstronautBehavior : AstronautBehaviorBase
{
    const int HAND_COUNT = 2;
    const float KNOB_GLOW = 0.3f; // of its colour: it is dark outside
    const float HAND_DISTANCE = 0.2f; // metres from a plunger to the wrist of a hand that is on it

    /// <summary>The object with the <see cref="BatteryCharger"/>.</summary>
    internal required VXInstanceIDData _BatteryChargerID;

    /// <summary>The only battery whose recipe the astronaut shows.</summary>
    internal required ItemData _BatteryData;

    internal required VXTeleportPointData _ControlRoomTPData;

    /// <summary>The place at which the astronaut can be seen over the charger.</summary>
    internal required VXInstanceIDData _FormulaIndicationLocationID;

    internal required FollowPlayerAstronautBehavior _FollowBehavior;

    /// <summary>The knob of the toy plunger with which the astronaut mimes. It takes the colour of the plunger that he means.</summary>
    internal required Renderer _ToyKnob;

    readonly VXInteractorBase?[] _Hands = new VXInteractorBase?[HAND_COUNT];
    BatteryCharger? _BatteryCharger;
    Battery? _Battery;
    VXTeleportPoint? _ControlRoomTP;
    Transform? _FormulaIndicationLocation;
    bool _isPlayerInPosition,
        _isBatteryInCharger,
        _chargerActivated;

    // The astronaut's verdict on a grip is made as the hand closes: once moved, a right plunger would look wrong.
    (int, int) _grabbed;
    bool _isGrabbedCorrect;
    int _incorrectCount;

    // The plunger at which the player has looked last.
    Plunger? _seen;

    // Nobody enters the point at which a level begins.
    bool IsPlayerInPosition => _isPlayerInPosition || (_ControlRoomTP is not null && VXTeleportManager.GetCurrentPoint() == _ControlRoomTP);

    bool AreRequirementsMet =>
        IsPlayerInPosition && _isBatteryInCharger && !_chargerActivated && _Battery is { CurrentState: not Battery.State.Full };

    /// <summary>Begins if the player now needs it.</summary>
    public void Assess()
    {
        _chargerActivated = false;
        if (AreRequirementsMet)
            TryActivateBehavior();
    }

    public override void Deactivate()
    {
        base.Deactivate();
        _Astronaut.LookAt?.ResetTarget();
        _Astronaut.Anim.SetIsIndicatingFormula(false);
        _Astronaut.Anim.SetIsFormulaCorrect(false);
        _Astronaut.Anim.SetIndicationDirection(Vector2.Zero, immediately: true);
        _Astronaut.Anim.SetIsPlayerNearCorrectPlunger(false);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _BatteryCharger = VXInstanceIDManager.GetComponentOnObject<BatteryCharger>(_BatteryChargerID);
        _Battery = ItemManager.GetComponentOnItem<Battery>(_BatteryData);
        _ControlRoomTP = VXTeleportManager.GetPoint(_ControlRoomTPData);
        _FormulaIndicationLocation = VXInstanceIDManager.GetObject(_FormulaIndicationLocationID)?.Transform;
    }

    protected override void OnEnable()
    {
        Hear(_ControlRoomTP?.OnPointEntered, OnPointEntered);
        Hear(_ControlRoomTP?.OnPointExited, OnPointExited);
        Hear(_BatteryCharger?.OnBatteryAttachmentUpdated, OnBatteryAttachmentUpdated);
        Hear(_BatteryCharger?.OnActivated, OnChargerActivated);
        // A charge that has failed is no reason to give up.
        Hear(_BatteryCharger?.OnInteractionEnd, Assess);
        Hear(_FollowBehavior.OnAstronautMoveToFloatRegion, OnAstronautMoveToFloatRegion);
        Hear(_Astronaut.OnBehaviorStarted, OnBehaviorStarted);
    }

    protected override void OnStart()
    {
        _Hands[0] = HandWatcher.FindHand(VXInput.Controller.LHandController);
        _Hands[1] = HandWatcher.FindHand(VXInput.Controller.RHandController);
    }

    protected override IEnumerator BehaviorRoutine()
    {
        if (
            _BatteryCharger is not { } charger
            || charger.GetRecipeForChargeState(Battery.State.Full) is not { } recipe
            || _FormulaIndicationLocation is not { } location
        )
            yield break;

        var arrival = _Astronaut.FloatToPosition(location.Position);
        while (AreRequirementsMet && arrival.IsPlaying)
            yield return null;

        _Astronaut.LookAt?.SetLookingAtPlayer(true, playerInPosition: true);
        _Astronaut.Anim.SetIsIndicatingFormula(true);
        _incorrectCount = 0;
        while (AreRequirementsMet)
        {
            JudgePlungers(charger, recipe);
            // All plungers may be right already.
            var target = charger.GetFirstIncorrectPlungerInSequence(recipe);
            _Astronaut.Anim.SetIsFormulaCorrect(target is null);
            if (target is not null)
                yield return Indicate(charger, recipe, target);
            else
                yield return null;
        }
    }

    IEnumerator Indicate(BatteryCharger charger, Recipe recipe, Plunger target)
    {
        var desired = !target.IsActivated;
        _Astronaut.Anim.SetTargetPlungerDesiredState(desired);
        var color = charger.Settings.GetColorAtIndex(target.Index);
        _ToyKnob.SetInstancedProperty(ShaderProps.COLOR, color);
        _ToyKnob.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.FromVector(color.ToVector() * KNOB_GLOW));
        while (AreRequirementsMet && target.IsActivated != desired)
        {
            JudgePlungers(charger, recipe);
            if (FindHandNearest(target.Transform.Position) is { } hand)
            {
                _Astronaut.LookAt?.OverrideTarget(hand.Transform);
                if (FindPlungerAtHand(charger, hand.Transform.Position) is { } nearest)
                    PointFrom(nearest, target);
            }

            yield return null;
        }
    }

    /// <summary>Any plunger that the recipe still needs moved is right, not only the one that the astronaut means.</summary>
    void JudgePlungers(BatteryCharger charger, Recipe recipe)
    {
        var isGrabbing = charger.IsAnyPlungerGrabbed(out var first, out var second);
        if ((first, second) != _grabbed)
            (_grabbed, _isGrabbedCorrect) = ((first, second), charger.IsIncorrect(first, recipe) || charger.IsIncorrect(second, recipe));

        _Astronaut.Anim.SetPlayerGrabbingPlunger(isGrabbing, isGrabbing && _isGrabbedCorrect);
        var incorrectCount = 0;
        for (var i = 0; i < charger.PlungerCount; i++)
            incorrectCount += charger.IsIncorrect(i, recipe) ? 1 : 0;

        if (incorrectCount > 0 && incorrectCount < _incorrectCount)
            _Astronaut.Anim.ApprovePlunger();

        _incorrectCount = incorrectCount;
    }

    /// <summary>
    /// The plunger that the hand is on. While it is on none, the one at which the player looks: a hand on its way would answer too late.
    /// Whoever looks up at the astronaut still means the last one.
    /// </summary>
    Plunger? FindPlungerAtHand(BatteryCharger charger, Vector3 hand)
    {
        const float KNOB_HEIGHT = 0.055f; // metres
        const float LOOKING_AT = 7; // degrees

        var nearest = charger.GetClosestLateralPlungerToPoint(hand);
        if (
            nearest is null
            || Player.instance?.Head.Transform is not { } eyes
            || Vector3.Distance(nearest.Transform.Position, hand) < HAND_DISTANCE
        )
            return nearest;

        var smallestMiss = LOOKING_AT;
        foreach (var plunger in charger.Plungers)
        {
            var miss = Vectors.Angle(eyes.Forward, plunger.Transform.Position + KNOB_HEIGHT * Vector3.UnitY - eyes.Position);
            if (miss < smallestMiss)
                (_seen, smallestMiss) = (plunger, miss);
        }

        return _seen ?? nearest;
    }

    static Vector3 Lateral(Vector3 vector) => Vectors.ProjectOnPlane(vector, Vector3.UnitY);

    /// <summary>First to the right column, then to the right row.</summary>
    void PointFrom(Plunger nearest, Plunger target)
    {
        _Astronaut.Anim.SetIsPlayerNearCorrectPlunger(nearest == target);
        _Astronaut.Anim.SetIndicationDirection(
            nearest.Column != target.Column ? new Vector2(target.Column < nearest.Column ? -1 : 1, 0)
                : nearest.Row != target.Row ? new Vector2(0, target.Row < nearest.Row ? 1 : -1)
                : Vector2.Zero,
            immediately: false
        );
    }

    /// <summary>Seen from above. The left hand wins a tie.</summary>
    VXInteractorBase? FindHandNearest(Vector3 point)
    {
        var (left, right) = (_Hands[0], _Hands[1]);
        if (left is null || right is null)
            return left ?? right;

        return SqrDistance(right) < SqrDistance(left) ? right : left;

        float SqrDistance(VXInteractorBase hand) => Lateral(hand.Transform.Position - point).LengthSquared();
    }

    void OnPointEntered()
    {
        _isPlayerInPosition = true;
        Assess();
    }

    void OnPointExited()
    {
        _isPlayerInPosition = false;
        Assess();
    }

    void OnBatteryAttachmentUpdated(bool isAttached, Battery? battery)
    {
        _isBatteryInCharger = isAttached && battery?.Item.Data == _BatteryData;
        Assess();
    }

    /// <summary>What was refused while the astronaut was busy elsewhere comes once he has nothing else to do.</summary>
    void OnBehaviorStarted(AstronautCharacter.BehaviorState state)
    {
        if (state == AstronautCharacter.BehaviorState.FollowPlayer && AreRequirementsMet)
            TryActivateBehavior();
    }

    void OnChargerActivated() => _chargerActivated |= IsActive;

    void OnAstronautMoveToFloatRegion(AstronautFloatRegion region)
    {
        if (region.Region == AstronautFloatRegion.RegionTag.ControlRoom)
            Assess();
    }
}
