using static MovementData;

/// <summary>
/// The model of a saved puzzle. A safe shows a doughnut and wants three things at once: power, a coin in its dish, and a look in the eye.
/// The dish is in plain view from the start; the coin appears only when the lever lifts the cloche.
/// </summary>
internal sealed class SequenceStation : WorkshopStation
{
    static readonly Color _lit = Palette.Amber,
        _unlit = _lit.WithAlpha(0);

    SceneObject _set = null!;

    public override void Build()
    {
        var hasPower = Channel<BoolEventData>("Safe_HasPower");
        var hasCoin = Channel<BoolEventData>("Safe_HasCoin");
        var isLookedAt = Channel<BoolEventData>("Safe_IsLookedAt");
        var lookedAt = Channel("Safe_LookedAt");
        var lookedAway = Channel("Safe_LookedAway");
        var staredAt = Channel("Safe_StaredAt");
        var solved = Channel("Safe_Solved");

        // What is there. Whatever changes for good is saved.
        _set = Model.Load("workshop/sequence").Place(Bench);
        var lever = PlaceLever();
        var coin = PlaceLockedItem("coin", mass: 0.1f);
        var doughnut = PlaceLockedItem("doughnut", mass: 0.08f);
        var dish = Add(
            "dish",
            new BoxCollider
            {
                Size = new(0.2f, 0.03f, 0.2f),
                Centre = new(0, 0.035f, 0),
                IsTrigger = true,
            }
        );
        var cloche = PlaceHinge("cloche", MovementAxis.X, 100, seconds: 0.6f, "Trapdoor_Open").Saved("Safe_Cloche");
        var door = PlaceHinge("door", MovementAxis.Y, 115, seconds: 1.4f, "Entry_Door").Saved("Safe_Door");
        var wheel = PlaceHinge("wheel", MovementAxis.NegZ, 720, seconds: 1.2f, "SaveButtons_Retract");
        var eyelid = PlaceHinge("eyelid", MovementAxis.X, 95, seconds: 0.35f, "Pop");
        var rattle = Add(
            "dish",
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Scale,
                _punchAmount = new(0.15f, 0, 0.15f),
                _triggerSound = "zedAveve_huh",
                _canBeInterrupted = true,
            }
        );
        door.Object.Add(new Body { IsKinematic = true });

        // What only shows a condition is not saved: the restored lever and coin report again, and it follows.
        eyelid._Listeners.PlayForwardOrReverse = hasPower;
        PlaceLamp("lamp_power", hasPower, "Button_Press_Small");
        PlaceLamp("lamp_coin", hasCoin, "Button_Press_Ding");
        PlaceLamp("lamp_look", isLookedAt, "Button_Press_DigitalChime");

        // The conditions. The timer tells a look from a passing glance, and nothing starts on a half-restored level.
        When("Safe_Power", SettledAt(lever, 1)).Raises(hasPower);
        var paid = When("Safe_Coin", ItemIn(dish, coin.Data), Not(Holding(coin.InteractiveObject))).Raises(hasCoin);
        When("Safe_Look", IsTrue(hasPower), PlayerAt(TeleportPoint.Data), LookingAt(Part("eye"), degrees: 10))
            .Raises(isLookedAt)
            .Raises(lookedAt, lookedAway);
        Add(
            "eye",
            new ToggleTimer
            {
                _waitTime = 0.8f,
                _listeners = { timerStartEvent = lookedAt, timerCancelEvent = lookedAway },
                _timerCompleteDelegate = staredAt,
            }
        );
        When("Safe_All", IsTrue(hasCoin), Heard(staredAt, until: lookedAway), Heard(LevelRestorer.Restored)).Once().Raises(solved);

        // Power brings the key to light, and a look without paying points at the lock.
        ChannelRelay.On(hasPower).Is(true).After(0.4f).Call(() => cloche.PlayForward());
        ChannelRelay.On(cloche.OnForwardStart).Call(() => coin.InteractiveObject.SetCanBeSelected(true));
        ChannelRelay.On(staredAt).Unless(paid).Call(() => rattle.PlayForward());

        // A sequence saves only that it is complete, so saving is off while it plays: a quit leaves the safe shut and ready to open.
        Sequence(
                "Safe_Opening",
                DisableSaving(),
                Together(Play(wheel).Delayed(0.3f), PlaySound("Lever_Stop", wheel.Transform).Delayed(1.5f)),
                Together(Play(door), PlaySound("Magic_Reveal", doughnut.Transform).Delayed(0.6f)),
                Call(() => doughnut.InteractiveObject.SetCanBeSelected(true)),
                Together(EnableSaving(), RequestSave())
            )
            .StartedBy(solved)
            .Saved();
    }

    AnchoredLever PlaceLever()
    {
        var lever = Controls.Place(
            "lever",
            Part("lever_place"),
            new AnchoredLever
            {
                _Movement = Controls.LeverSwing,
                _SettleOptions = Controls.SettleAtLimits(),
                _StartOffset = new(true, true, 0),
            }
        );
        lever.Object.Name = "Safe_Lever";
        SaveObject.Persist(lever.Object, "Safe_Lever", new SavableAnchoredObject());
        return lever;
    }

    /// <summary>An item that can't be grabbed at first. Its records keep where it lies, and whether it can be by now.</summary>
    Item PlaceLockedItem(string part, float mass)
    {
        var obj = _set.Part(part);
        obj.Transform.SetParent(null);
        obj.SetLayer(GameLayers.INTERACTABLE);
        obj.Add(new Body { Mass = mass, AngularDrag = 2 });
        obj.Add(
            new VXPhysicsInteractiveObject
            {
                startCanBeSelected = false,
                physicsOptions = new() { setKinematicIfCantBeSelected = true },
            }
        );
        var item = obj.MakeItem($"Safe_{part}", fitsPocket: false);
        // Enough for what is neither attached to anything nor carried off in the pack.
        var place = new SavableTransform { _settings = new(SavableTransform.Space.World, position: true, rotation: true, scale: false) };
        SaveObject.Persist(obj, $"Safe_{part}", place, new SavableItem());
        return item;
    }

    RotatorTriggeredObject PlaceHinge(string part, MovementAxis axis, float degrees, float seconds, string sound) =>
        Add(
            part,
            new RotatorTriggeredObject
            {
                _Movement = Along(axis, degrees),
                _ForwardMoveSettings =
                {
                    _moveTime = seconds,
                    _easeType = Ease.InOutBack,
                    _triggerSound = sound,
                },
            }
        );

    void PlaceLamp(string part, BoolEventData isOn, string sound)
    {
        Add(part, new AudioTriggeredObject { _AudioName = sound, _Listeners = { PlayForwardOrReverse = isOn } });
        Add(
            part,
            new InstancedColorTriggeredObject
            {
                _Renderers = [_set.Part(part).Get<Renderer>()!],
                _ForwardTween = { _Color = _lit, _changeTime = 0.15f },
                _ReverseTween = { _Color = _unlit },
                _Listeners = { PlayForwardOrReverse = isOn },
            }
        );
    }

    Transform Part(string name) => _set.Part(name).Transform;

    T Add<T>(string part, T component)
        where T : Component => _set.Part(part).Add(component);
}
