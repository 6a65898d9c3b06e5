/// <summary>Dozewell's goals at night: its five creatures, each after what has to be done first.</summary>
internal static class DozewellNightGoals
{
    public static NightGoals Night =>
        new(
            "Dozewell",
            ("Egg", static () =>
                Creatures.Yolk.IsCollected || ItemManager.Exists(DozewellItems.Egg) || ItemManager.Exists(ItemKind(Creatures.Yolk.Name))
            ),
            ("Yolk", static () => Creatures.Yolk.IsCollected),
            ("Swallow", static () => Frog?.CurrentState is not FrogCharacter.State.HoldingDuvuv),
            ("Carrot", static () => IsFrogSick || ItemManager.Exists(DozewellItems.Carrot) || ItemManager.Exists(DozewellItems.OldCarrot)),
            ("OldCarrot", static () => IsFrogSick || ItemManager.Exists(DozewellItems.OldCarrot)),
            ("Leftover", static () => Creatures.Leftover.IsCollected),
            ("Code", static () =>
                VXInstanceIDManager.GetComponentOnObject<ReactorRoomAccessPanel>(ReactorRoomAccessPanel.InstanceID)?.CurrentStateIndex
                == (int)ReactorRoomAccessPanel.State.Unlocked
            ),
            ("Watt", static () => Creatures.Watt.IsCollected),
            ("Can", static () => IsCanTaken || IsBagFree),
            ("Bees", static () => IsBagFree),
            ("Soggy", static () => Creatures.Soggy.IsCollected),
            ("Munchie", static () => Creatures.Munchie.IsCollected)
        );

    /// <summary>The creatures can be found in any order. The television and the station's lab belong to several of them.</summary>
    public static GoalBranches Branches =>
        new(
            new GoalBranch([Goal("Egg"), Goal("Yolk")], [SwampPlaces.Coop]),
            new GoalBranch([Goal("Swallow"), Goal("Carrot"), Goal("OldCarrot"), Goal("Leftover")], [SwampPlaces.Porch]),
            new GoalBranch([Goal("Code"), Goal("Watt")], [StationPlaces.Keypad, StationPlaces.Reactor]),
            // The gator and the merchant both want a chip, so the way to the chips belongs to both branches.
            new GoalBranch([Goal("Can"), Goal("Bees"), Goal("Soggy")], [LivingRoomPlaces.Dust, SwampPlaces.Pier]),
            new GoalBranch([Goal("Can"), Goal("Bees"), Goal("Munchie")], [HivePlaces.Hall, HivePlaces.Panel, HivePlaces.Stall])
        );

    static FrogCharacter? Frog => CharacterManager.GetCharacter<FrogCharacter>(DozewellCast.Frog);

    static bool IsFrogSick => Frog?.CurrentState == FrogCharacter.State.DuvuvReleased;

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
