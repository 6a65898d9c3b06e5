// The lift's console, with its battery behind a hatch, and the lunchbox beside it.
internal sealed partial class Hive
{
    /// <summary>
    /// Fills _slot and _levers before it calls PlaceHatch, which reads both: the hatch switches the
    /// slot on and off, and closes when a lever is taken. Moving that call up would hand it fields
    /// that aren't set yet.
    /// </summary>
    void PlaceConsole(SceneObject console)
    {
        _slot = AttachRing.Place(
            console.Part("battery_place").Transform,
            DozewellItems.LiftSlot.Name,
            Model.Load("common/controls").Place("attach_ring", console.Part("battery_ring").Transform).Transform,
            radius: 0.14f
        );
        // Having to be activated ties the slot to the hatch: PlaceHatch calls Activate and
        // Deactivate on it as the lid moves.
        _slot._mustBeActivated = true;
        AttachRing.ShowWhileEmpty(console.Part("battery_ghost"), _slot);
        _levers = [PlaceLever("Lateral"), PlaceLever("Vertical")];

        // Pressing the button raises HoneyOrdered through the panel below, and HoneyServed is what
        // deactivates it again.
        var honey = Controls.ConfigurePowered(console.Part("honey_button"), Channel("Hive_HoneyPushed"), isPowered: true);
        honey._Listeners.DeactivateButton = WorksChannels.HoneyServed;
        var panel = console.Add(
            new MechanicalScaffoldingControlPanel
            {
                _BatteryAttachPoint = _slot,
                _SpaceStationBatteryData = DozewellItems.BigBattery,
                _BeeBatteryData = DozewellItems.SmallBattery,
                _HoneyButton = honey,
                _Controls = _levers,
                _ControlPanelTPData = HivePlaces.Panel,
                _Renderer = console.Part("indicator").Get<Renderer>()!,
                _Delegates = { OnHoneyButtonPressed = WorksChannels.HoneyOrdered },
                _Listeners = { OnScaffoldingCanMoveUpdated = WorksChannels.LiftCanMove },
            }
        );
        // An empty battery is refused at once, not only when a lever is tried.
        ChannelRelay.On(_slot.OnItemAttached).UnlessRestoring().AfterFrames(1).Call(_ => panel.FlashLowPowerLight());
        PlaceHatch(console);

        // One name gives three others. "Lateral" looks for the part "lateral_lever_place", loads
        // the asset "Hive_LateralLever" and names the object the same, so a new name has to match
        // both the model and the assets.
        AnchoredLever PlaceLever(string name)
        {
            var lever = Controls.Place(
                "lever",
                console.Part($"{name.ToLowerInvariant()}_lever_place").Transform,
                new AnchoredLever
                {
                    _Data = Asset<AnchoredObjectData>($"Hive_{name}Lever"),
                    _Movement = Controls.LeverSwing,
                    _SettleOptions = Controls.SettleAt(speed: 400, Ease.OutQuad, 0),
                }
            );
            lever.Object.Name = $"Hive_{name}Lever";
            return lever;
        }
    }

    /// <summary>
    /// Builds the lid as a lever with two stops, index 0 at 0 and index 1 at 112. The code below
    /// relies on that order: index 1 means open, and settling at 0 closes it. A lever taken while
    /// the panel has power closes an open lid, but not one that a hand still holds.
    /// </summary>
    void PlaceHatch(SceneObject console)
    {
        var part = console.Part("hatch");
        part.Name = "Hive_Hatch";
        part.Add(new ReadableHandle());
        var hatch = Controls.Configure(
            part,
            new AnchoredLever
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.X, 112),
                _SettleOptions = Controls.SettleAt(speed: 320, Ease.InQuad, 0, 112),
                _clickTerm = "Desk_Pull",
                _Delegates = { OnSettle = WorksChannels.HatchSettled },
            }
        );
        GoOnWhenLetGo(hatch);
        SaveObject.Persist(part, "Hive_Hatch", new SavableAnchoredObject())._lookForLoadablesInChildren = false;
        // Open, it hides the cells behind it.
        foreach (var lever in _levers)
            ChannelRelay
                .On(lever.OnSelectByInteractor)
                .Where(_ => MechanicalScaffoldingControlPanel.IsPowered && !hatch.HasInteractor())
                .Where(_ => hatch.SettleOptions.CurrentSettleLocationIndex == 1)
                .Call(_ => hatch.SettleIntoLockLocation(0, instantly: false, speedMultiplier: 1));

        // The sprites are made in the order of their numbers, from recipe_1 to recipe_8, so the
        // model needs all eight parts and the array's index 0 is recipe_1.
        part.Add(
            new MechanicScaffoldingControlPanelBatteryHatch
            {
                _InteractiveObject = hatch,
                _BatteryAttachPoint = _slot,
                _BatteryChargerID = BatteryCharger.InstanceID,
                _RecipeSprites = [.. Enumerable.Range(1, 8).Select(AddRecipeSprite)],
            }
        );
        // Also while a hand holds the hatch open, as soon as a battery would pass.
        ChannelRelay
            .On(When("Hive_HatchUp", MovedPast(hatch, 0.3f)).OnConditionsUpdated)
            .Call(isUp =>
            {
                // Runs on each change of the condition, in both directions, so lowering the lid
                // again also takes the slot out of use.
                if (isUp)
                    _slot.Activate();
                else
                    _slot.Deactivate();
            });
        LocalisedText.Place(part.Part("work_text").Transform, "Hive_Work", Palette.Ink, size: 0.045f, maxWidth: 0.17f);
        LocalisedText.Place(part.Part("dont_text").Transform, "Hive_DoNot", Palette.Ink, size: 0.045f, maxWidth: 0.17f);

        // Adds a disc to the numbered part of the lid. It is a child of the hatch, so it swings
        // with it.
        SpriteRenderer AddRecipeSprite(int number)
        {
            var disc = new SpriteRenderer
            {
                Sprite = Sprite.DISC,
                Size = new Vector2(0.058f),
                Shading = Shading.FLAT,
            };
            return part.Part($"recipe_{number}").Add(disc);
        }
    }

    /// <summary>Has a lid that is let go on the way go on to its other stop. By itself it would go to the nearer one.</summary>
    static void GoOnWhenLetGo(AnchoredLever lid)
    {
        // Compares the lid's share of its way with the index of its last stop, which works only
        // for two stops at the two ends. Let go at 0.25 after being closed, it is 0.25 from index
        // 0 and goes on to 1. Let go at 0.95 after being open, it is just 0.05 from index 1, so
        // nothing is done here.
        const float START = 0.1f; // of the way
        ChannelRelay
            .On(lid.OnDeselectByInteractor)
            .AfterFrames(1)
            .Where(_ =>
                !lid.HasInteractor()
                && MathF.Abs(lid.NormalizedCurrentMovementAmount - lid.SettleOptions.CurrentSettleLocationIndex) > START
            )
            .Call(_ => lid.SettleIntoLockLocation(1 - lid.SettleOptions.CurrentSettleLocationIndex, instantly: false, speedMultiplier: 1));
    }

    void PlaceLunchbox(SceneObject box)
    {
        _lunchbox = box;
        var part = box.Part("lunchbox_lid");
        part.Name = "Hive_LunchboxLid";
        // The lid can't be selected at first, and BeeLunchbox is given it below. The watcher that
        // opens it for a reaching hand asks CanBeSelected too, so a hand can't get round the lock
        // by trying the front.
        var lid = Controls.Configure(
            part,
            new AnchoredLever
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.X, 100),
                _SettleOptions = Controls.SettleAt(speed: 300, Ease.InQuad, 0, 100),
                startCanBeSelected = false,
                _clickTerm = "Desk_Pull",
            }
        );
        GoOnWhenLetGo(lid);
        // The lid also opens for a hand that tries the front below it.
        ReachWatcher
            .Place("Lunchbox tried", box.Part("lunch_text").Transform, size: 0.14f)
            .Is(null)
            .InVain()
            .Where(_ => lid.CanBeSelected() && lid.SettleOptions.CurrentSettleLocationIndex == 0)
            .Call(_ => lid.SettleIntoLockLocation(1, instantly: false, speedMultiplier: 1));
        // Taking the bulb out of this holder raises BulbRemoved, and the flag set up below turns
        // that into BulbTaken. The holder itself can't be selected, only what lies in it is meant
        // for the hand.
        var inside = LooseItems.PlaceHolder(box.Part("bulb_place").Transform, DozewellItems.Lunchbox, isSelectable: false);
        inside._Delegates.OnItemDetached = WorksChannels.BulbRemoved;
        StationItems.PlaceBulb(box.Part("bulb_place").Transform).StartsOn(inside, "Hive_Bulb").OnlyByDay();
        Flag.Place(DozewellChannels.BulbTaken, when: WorksChannels.BulbRemoved);

        LocalisedText.Place(box.Part("note_text").Transform, "Hive_GoneToAFrog", Palette.Ink, size: 0.026f, maxWidth: 0.14f);
        box.Part("lunch_note").OnlyInOvertime();

        var lunchbox = box.Add(
            new BeeLunchbox
            {
                _Lid = lid,
                _AttachPoint = inside,
                _ConstructionBeeData = DozewellCast.ConstructionBee,
            }
        );
        ChannelRelay.On(HiveChannels.SmokeStart).Call(lunchbox.OnBeeKeeperHarvestStart);
        ChannelRelay.On(HiveChannels.SmokeStop).Call(lunchbox.OnBeeKeeperHarvestComplete);
        // Needs both the bee in the smoker and the restored level, so a state that comes from a
        // save isn't acted on until loading is done. It is raised once, and the lunchbox then
        // answers a frame later.
        When("Hive_BeeStuck", InState(_bee, ConstructionBeeCharacter.State.StuckInSmoker), Heard(LevelRestorer.Restored))
            .Once()
            .Raises(WorksChannels.BeeStuck);
        // A frame later, since right after a load the lid can't change yet.
        ChannelRelay.On(WorksChannels.BeeStuck).AfterFrames(1).Call(lunchbox.OnBeeStuckInSmoker);
        LocalisedText.Place(box.Part("lunch_text").Transform, "Hive_LightLunch", Palette.Ink, size: 0.034f, maxWidth: 0.19f);
    }
}
