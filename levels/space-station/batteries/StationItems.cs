/// <summary>
/// Factory for the loose things that the station runs on. They know every attach point that takes them; whoever places one adds only where
/// it waits:
/// <code>StationItems.PlaceBigBattery(Locator("radio_battery")).StartsOn(Locator("radio_battery"), "Swamp_BigBattery", isSelectable: false);</code>
/// </summary>
internal static class StationItems
{
    const string MODEL = "space-station/items";

    /// <summary>The hen's battery, which any charge fills. Its origin is its middle, and its cap points up.</summary>
    /// <param name="locator">Gives the starting pose.</param>
    public static Item PlaceSmallBattery(Transform? locator)
    {
        var item = LooseItems.Place(MODEL, DozewellItems.SmallBattery.Name, locator, mass: 0.25f);
        MakeBattery(item, canBePartiallyCharged: false)._OnFullyCharged = BatteryChannels.SmallBatteryCharged;
        return item;
    }

    /// <summary>The battery of the reactor and of the frog's radio, which can be half full.</summary>
    /// <inheritdoc cref="PlaceSmallBattery"/>
    public static Item PlaceBigBattery(Transform? locator)
    {
        var item = LooseItems.Place(MODEL, DozewellItems.BigBattery.Name, locator, mass: 0.6f);
        // Overtime begins with the reactor running.
        var battery = MakeBattery(item, canBePartiallyCharged: true);
        battery._initialStateOverrides = [new(Levels.DozewellOvertime, (int)Battery.State.Full)];
        ChannelRelay.On(battery.OnStateUpdated).UnlessRestoring().Is((int)Battery.State.Full).Raise(BatteryChannels.BigBatteryCharged);
        for (var side = 0; side < 2; side++)
            PlaceFullMark(battery, item.Object.Part($"big_battery_word_{side}").Transform);

        item.Fits(new AttachSettings { _AttachPoint = DozewellItems.Compartment })._StartingAttachPointLevelOverride =
        [
            new(Levels.DozewellOvertime, new(DozewellItems.Compartment)),
        ];
        return item;
    }

    /// <summary>
    /// The reactor's bulb, which also lights the swamp's lamp. Its origin is the end of its thread, and its glass is above.
    /// </summary>
    /// <inheritdoc cref="PlaceSmallBattery"/>
    public static Item PlaceBulb(Transform? locator)
    {
        var item = LooseItems.Place(MODEL, DozewellItems.Bulb.Name, locator, mass: 0.15f);
        LightbulbAttachReaction.AddTo(item, item.Object.Part("reactor_bulb_glass"), lightHeight: 0.11f);
        item.Fits(
            new AttachSettings
            {
                _AttachPoint = DozewellItems.Lamp,
                _overrideReactionRoutine = true,
                _ReactionRoutineOverride = "LampPost",
            },
            new AttachSettings { _AttachPoint = DozewellItems.ReactorSocket, _noReactionRoutine = true }
        );
        return item;
    }

    /// <summary>Says FULL above the gauge: its bar alone doesn't tell that it can rise no higher.</summary>
    static void PlaceFullMark(Battery battery, Transform place)
    {
        var word = LocalisedText.Place(place, "Station_BatteryFull", Color.Hex("#A8F25A"), size: 0.022f, maxWidth: 0.044f);
        ChannelRelay.On(battery.OnStateUpdated).Call(_ => Show());
        ChannelRelay.On(LevelRestorer.Restored).Call(Show);

        void Show() => word.Enabled = battery.IsInState(Battery.State.Full);
    }

    static Battery MakeBattery(Item item, bool canBePartiallyCharged)
    {
        var gauge = item.Object.Part($"{item.Data.Name}_gauge").Get<MeshRenderer>()!;
        var battery = item.Object.Add(new Battery { _ChargeReadout = gauge, _canBePartiallyCharged = canBePartiallyCharged });
        // Saved with the item, by whoever saves that.
        item.Object.Add(new SavableStateMachine { _StateMachine = battery });
        item.OfMetal()
            .Fits(
                new AttachSettings { _AttachPoint = DozewellItems.Charger },
                new AttachSettings { _AttachPoint = DozewellItems.LiftSlot }
            );
        return battery;
    }
}
