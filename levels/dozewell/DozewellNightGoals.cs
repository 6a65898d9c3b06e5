/// <summary>Dozewell's goals at night: its five creatures.</summary>
internal static class DozewellNightGoals
{
    public static NightGoals Night =>
        new(
            "Dozewell",
            new(
                "Yolk",
                "Egg",
                ("Yolk", static () => ItemManager.Exists(DozewellItems.Egg) || ItemManager.Exists(ItemKind(Creatures.Yolk.Name)))
            ),
            new(
                "Leftover",
                "Swallow",
                ("Carrot", static () => Frog?.CurrentState is not FrogCharacter.State.HoldingDuvuv),
                ("OldCarrot", static () => ItemManager.Exists(DozewellItems.Carrot)),
                ("Leftover", static () => ItemManager.Exists(DozewellItems.OldCarrot))
            ),
            new("Watt", "Code", ("Watt", static () => IsReactorOpen), ("WattPower", static () => IsReactorOpen && !HasReactorPower)),
            new("Soggy", "Can", ("Bees", static () => IsCanTaken), ("Soggy", static () => IsBagFree)),
            new("Munchie", "Can", ("Bees", static () => IsCanTaken), ("Munchie", static () => IsBagFree))
        );

    /// <summary>The creatures can be found in any order. The television and the station's lab belong to several of them.</summary>
    public static GoalBranches Branches =>
        new(
            new GoalBranch([Goal("Yolk")], [SwampPlaces.Coop]),
            // Whoever brings the can to the porch has come for the chips that hang there, not for the frog.
            new GoalBranch([Goal("Soggy")], [SwampPlaces.Porch]) { Tools = [DozewellItems.SmokeCan, HoneyBees.ChipBag] },
            new GoalBranch([Goal("Leftover")], [SwampPlaces.Porch]),
            new GoalBranch([Goal("Watt")], [StationPlaces.Keypad, StationPlaces.Reactor]),
            new GoalBranch([Goal("Soggy")], [LivingRoomPlaces.Dust, SwampPlaces.Pier]),
            new GoalBranch([Goal("Munchie")], [HivePlaces.Hall, HivePlaces.Panel, HivePlaces.Stall])
        );

    static FrogCharacter? Frog => CharacterManager.GetCharacter<FrogCharacter>(DozewellCast.Frog);

    static bool IsReactorOpen =>
        VXInstanceIDManager.GetComponentOnObject<ReactorRoomAccessPanel>(ReactorRoomAccessPanel.InstanceID)?.CurrentStateIndex
        == (int)ReactorRoomAccessPanel.State.Unlocked;

    static bool HasReactorPower => Scenes.FindAll<ReactorRoomPowerAdjuster>().Exists(static adjuster => adjuster.IsPowered);

    /// <summary>Neither the chips nor their bag can be taken while the bees guard them.</summary>
    static bool IsBagFree => ItemManager.GetItem(HoneyBees.ChipBag)?.AttachableItem?.CanBeSelected == true;

    static bool IsCanTaken
    {
        get
        {
            const float REACH = 1.5f; // metres

            var dust = VXTeleportManager.GetPoint(LivingRoomPlaces.Dust)!.Transform.Position;
            return ItemManager.GetItem(DozewellItems.SmokeCan) is { } can
                && (can.IsInInventory || Vector3.Distance(can.Transform.Position, dust) > REACH);
        }
    }

    static GoalData Goal(string name) => Night.Goal(name);
}
