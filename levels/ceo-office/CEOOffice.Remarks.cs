using Vorlix.Locomotion;
using static NamedAssets;
using static Script;

// What Tammy has to say to whoever fails or is stuck. She begins once her briefing is over.
internal sealed partial class CEOOffice
{
    void PlaceTammysRemarks()
    {
        // At the desk the player looks down at the projector by then, and no longer at the giant.
        var speaker = RemarkSpeaker.Place(_tammy, TammyGraph.Row, TammySpeaker with { At = Bubble("the projector", 0.95f, 1.38f, 8) });
        var (table, machine, projector, screen) = (FindPart<SummoningTable>(), FindPart<PopcornMachine>(), FindPart<CEOOfficeProjector>(), FindPart<CEOOfficeProjectorScreen>());

        // ---- the first battery
        Add(ChannelRelay.On(projector.OnActivationUpdated).Is(true), "NoBatteries", () => projector.IsActive && HasButter() && CountBatteries() == 0, after: 2);
        AddForAny([ChannelRelay.On(StuckAt(CONSOLE, "Tammy_Console", HasButter)), ChannelRelay.On(OfficeChannels.ConsoleRefused)], "Console", () => !IsFree(_bud));
        AddHint(TABLE, "Scroll", HasButter);
        Add(ChannelRelay.On(table.OnStateUpdated), "WrongIngredients", () => table.CurrentState == SummoningTable.State.WrongIngredients, after: 0.6f);
        Add(ChannelRelay.On(table.OnStateUpdated), "CorrectIngredients", () => table.CurrentState == SummoningTable.State.CorrectIngredients, after: 0.6f);

        // ---- the second battery
        AddHint(TABLE, "Bees", () => IsFree(_bud) && !IsLunchUp && _cheese.Object.ActiveSelf && HasBudStingers() && !IsStingerAtHand(table.Transform.Position));

        // ---- Karen, and her corn
        // Bud has better advice, once he is back.
        AddForAny([ChannelRelay.On(StuckAt(ICE, "Tammy_Ice", IsKarenFrozen)), ChannelRelay.On(OfficeChannels.IceTried)], "Ice", () => IsKarenFrozen() && !IsFree(_bud));
        // Whoever holds a stinger may be about to throw it.
        Add(ReachWatcher.Place("Lunch tried", _highBalloon.Transform, size: 0.35f).Where(static item => item?.Data != OfficeItems.Stinger), "Lunch", () => IsLunchUp);
        Add(ChannelRelay.On(OfficeChannels.PaperTouched), "Paper", () => IsFree(_bud) && !IsFree(_karen));
        Add(ChannelRelay.On(OfficeChannels.SpongeOnBoard), "DampChart", () => ItemManager.GetComponentOnItem<Sponge>(OfficeItems.Sponge) is { IsWet: true } && !IsBoardOnTable());
        Add(ChannelRelay.On(OfficeChannels.PopcornButtonPushed), "NoCorn", () => !machine.HasCorn);
        Add(ChannelRelay.On(OfficeChannels.PopcornButtonPushed).Where(_ => machine.HasCorn), "Pour", static () => !HasPopcorn(), after: 1.5f);

        // ---- the show
        AddForAny(projector._BatteryAttachPoints.Select(static socket => ChannelRelay.On(socket.OnItemAttached)), "OneBattery", () => projector.IsActive && CountBatteries() == 1, after: 1);
        Add(ChannelRelay.On(projector.OnPowerUpdated).Is(true), "NoPopcorn", () => projector.IsPowered && !HasPopcorn(), after: 1);
        Add(ChannelRelay.On(projector.OnSlideUpdated), "Screen", () => projector.IsPowered && HasPopcorn() && screen.CurrentStateIndex == (int)CEOOfficeProjectorScreen.State.Normal, after: 1.5f);

        // For whoever stands somewhere without knowing what to do.
        void AddHint(string point, string key, Func<bool> isStuck) =>
            Add(ChannelRelay.On(StuckAt(point, $"Tammy_{key}", isStuck)), key, isStuck);

        void Add<T>(ChannelRelay<T> cause, string key, Func<bool> isDue, float after = 0) => AddForAny([cause], key, isDue, after);

        void AddForAny<T>(IEnumerable<ChannelRelay<T>> causes, string key, Func<bool> isDue, float after = 0)
        {
            var say = speaker.Answers(key, reason: IsDue);
            foreach (var cause in causes)
            {
                cause.UnlessRestoring().After(after).Call(() =>
                {
                    if (IsDue())
                        say();
                });
            }

            // Nobody is told anything while a scene is played.
            bool IsDue() => _tammy.CurrentState >= CEOOfficeTrainerCharacter.State.CleaningTable && !VXTeleportManager.GetLocked() && isDue();
        }

        bool IsKarenFrozen() => _karen.CurrentState == TestSubjectCharacter.State.Trapped;
        int CountBatteries() => projector._BatteryAttachPoints.Count(static socket => socket.AttachedItem is not null);
        bool IsBoardOnTable() => _chalkboard._Item.AttachableItem?.AttachPoint is ItemAttachPoint point && point.Data == OfficeItems.Ingredient;
        bool HasBudStingers() => Array.Exists(_bud._BeeStingerAttachPoints, static place => place.AttachedItem is not null);
        static bool HasButter() => ItemManager.GetComponentOnItem<CEOOfficeButter>(OfficeItems.Butter) is { CurrentState: CEOOfficeButter.State.Enabled };
        static bool HasPopcorn() => ItemManager.GetComponentOnItem<CEOProjectorCartridge>(OfficeItems.Drum) is { CurrentStateIndex: (int)CEOProjectorCartridge.State.Full };
    }

    /// <summary>Whether the player at the table carries a stinger, or has laid one there.</summary>
    static bool IsStingerAtHand(Vector3 table)
    {
        const float REACH = 1.5f;               // metres
        var stingers = ItemManager.GetAllItemsOfType(OfficeItems.Stinger)!;
        for (var i = 0; i < stingers.Count; i++)
        {
            var isNear = stingers[i].Object.ActiveInHierarchy && Vector3.Distance(stingers[i].Transform.Position, table) < REACH;
            if (isNear || stingers[i].IsInInventory)
                return true;
        }

        return false;
    }

    /// <summary>Has a player who comes back after quitting in the middle of Tammy's briefing brought to the desk, where she gives it again.</summary>
    void PlaceWayToBriefing()
    {
        var isDue = Channel("Office_BriefingIsDue");
        // In the course of play the desk is where the briefing finds the player.
        When("Office_BriefingMissed", InState(_tammy, CEOOfficeTrainerCharacter.State.GameplayIntro), PlayerAt(PointData(CARPET)), Heard(LevelRestorer.Restored)).Once().Raises(isDue);
        Sequence("Office_WayToBriefing", LockTeleport(), WaitSeconds(1), MovePlayerTo(PointData(DESK)), UnlockTeleport()).StartedBy(isDue);
    }

    /// <summary>Finds what has been placed in this room.</summary>
    T FindPart<T>() where T : Component => Root.Object.GetInChildren<T>(includeInactive: true) ?? throw new InvalidOperationException($"There is no {typeof(T).Name} in the office yet");
}
