/// <summary>What Tammy has to say to whoever fails or is stuck. She begins once her briefing is over.</summary>
internal sealed class TammysAdvice(
    CEOOffice office,
    Tammy tammy,
    KarenTestSubjectCharacter karen,
    BudTestSubjectCharacter bud,
    SummoningTable table,
    PopcornStand popcorn,
    CEOOfficeProjector projector,
    CEOOfficeProjectorScreen screen,
    Balloon lunchBalloon
) : OfficeAdvice(office)
{
    RemarkSpeaker _speaker = null!;
    Transform _hat = null!,
        _face = null!;

    public override void Build()
    {
        (_hat, _face) = (tammy.Character.Object.Part("hat_place").Transform, tammy.Character.Object.Part("eyes").Transform);
        _speaker = RemarkSpeaker.Place(tammy.Character, TammyGraph.Row, tammy.Speaker);
        tammy.AnswerGreetings(_speaker);
        _speaker.AnswerHits(tammy.Character);
        AnswerInStorm();
        AdviseOnBatteries();
        AdviseOnKaren();
        AdviseOnPopcorn();
        AdviseOnShow();
    }

    /// <summary>For whoever turns to Tammy while she cleans, other than for her hat, her sponge or the chart, or to the giant.</summary>
    void AnswerInStorm()
    {
        const float SIZE = 0.3f, // metres
            GIANT_SIZE = 1.4f,
            GIANT_RANGE = 5;
        var (asked, offered) = (_speaker.Remarks("Asked", count: 2), _speaker.Remarks("Offered"));
        ReachWatcher
            .Place("Tammy asked", tammy.Character, SIZE)
            .Where(item =>
                tammy.Character.CurrentState >= CEOOfficeTrainerCharacter.State.CleaningTable
                && !VXTeleportManager.GetLocked()
                && !IsHatMeant()
                && item?.Data != OfficeItems.Chalkboard
            )
            .Call(item => (item is null ? asked : offered)());
        Add(ReachWatcher.Place("Giant tried", Locator("window_glass"), GIANT_SIZE, GIANT_RANGE), "Giant", () =>
            !projector.IsActive || screen.IsBurned
        );
    }

    void AdviseOnBatteries()
    {
        Add(
            ChannelRelay.On(projector.OnActivationUpdated).Is(true),
            "NoBatteries",
            () => projector.IsActive && HasButter() && CountBatteries() == 0,
            after: 2
        );
        AddForAny(
            [ChannelRelay.On(StuckAt(OfficePlaces.Console, "Tammy_Console", HasButter)), ChannelRelay.On(OfficeChannels.ConsoleRefused)],
            "Console",
            () => !bud.IsReleased
        );
        AddHint(OfficePlaces.Table, "Scroll", HasButter);
        Add(
            ChannelRelay.On(table.OnStateUpdated),
            "WrongIngredients",
            () => table.CurrentState == SummoningTable.State.WrongIngredients,
            after: 0.6f
        );
        Add(
            ChannelRelay.On(table.OnStateUpdated),
            "CorrectIngredients",
            () => table.CurrentState == SummoningTable.State.CorrectIngredients,
            after: 0.6f
        );
        // For the second one.
        AddHint(OfficePlaces.Table, "Bees", () =>
            bud.IsReleased
            && lunchBalloon.IsPopped
            && ItemManager.GetItem(OfficeItems.Cheese) is { Object.ActiveSelf: true }
            && HasBudStingers()
            && !IsStingerAtHand(table.Transform.Position)
        );
    }

    void AdviseOnKaren()
    {
        // Bud has better advice, once he is back.
        AddForAny(
            [ChannelRelay.On(StuckAt(OfficePlaces.Ice, "Tammy_Ice", IsKarenFrozen)), ChannelRelay.On(OfficeChannels.IceTried)],
            "Ice",
            () => IsKarenFrozen() && !bud.IsReleased
        );
        Add(ChannelRelay.On(OfficeChannels.LunchTried), "Lunch", () => !lunchBalloon.IsPopped);
        // An empty hand at the sideboard is answered by Tammy's own trees.
        ReachWatcher
            .Place("Balloons tried", _hat, size: 0.4f)
            .Where(item => IsHatMeant() && (item is null ? !IsAtSideboard() : item.Data != OfficeItems.Stinger))
            .Raise(OfficeChannels.HatBalloonsTried);
        Add(ChannelRelay.On(OfficeChannels.HatBalloonsTried), "Balloons", HasHat);
        Add(
            ReachWatcher
                .Place("Tammy shown the chart", tammy.Character, size: 0.4f)
                .Where(static item => item?.Data == OfficeItems.Chalkboard),
            "Chart",
            () => !HasHat()
        );
        Add(ChannelRelay.On(OfficeChannels.PaperTouched), "Paper", () => bud.IsReleased && !karen.IsReleased);
        Add(ChannelRelay.On(OfficeChannels.SpongeOnBoard), "DampChart", () =>
            ItemManager.GetComponentOnItem<Sponge>(OfficeItems.Sponge) is { IsWet: true } && !IsBoardOnTable()
        );
    }

    void AdviseOnPopcorn()
    {
        Add(ChannelRelay.On(OfficeChannels.PopcornButtonPushed), "NoCorn", () => !popcorn.Machine.HasCorn);
        var poured = ChannelRelay.On(OfficeChannels.PopcornButtonPushed).Where(_ => popcorn.Machine.HasCorn);
        Add(poured, "Lid", () => !HasPopcorn() && popcorn.IsDrumUnderSpout(isOpen: false), after: 1.5f);
        Add(poured, "Pour", () => !HasPopcorn() && !popcorn.IsDrumUnderSpout(isOpen: false), after: 1.5f);
    }

    void AdviseOnShow()
    {
        AddForAny(
            projector._BatteryAttachPoints.Select(static socket => ChannelRelay.On(socket.OnItemAttached)),
            "OneBattery",
            () => projector.IsActive && CountBatteries() == 1,
            after: 1
        );
        Add(ChannelRelay.On(projector.OnPowerUpdated).Is(true), "NoPopcorn", () => projector.IsPowered && !HasPopcorn(), after: 1);
        Add(
            ChannelRelay.On(projector.OnSlideUpdated),
            "Screen",
            () => projector.IsPowered && HasPopcorn() && screen.CurrentStateIndex == (int)CEOOfficeProjectorScreen.State.Normal,
            after: 1.5f
        );
    }

    /// <summary>For whoever stands somewhere without knowing what to do.</summary>
    void AddHint(VXTeleportPointData place, string key, Func<bool> isStuck) =>
        Add(ChannelRelay.On(StuckAt(place, $"Tammy_{key}", isStuck)), key, isStuck);

    void Add<T>(ChannelRelay<T> cause, string key, Func<bool> isDue, float after = 0) => AddForAny([cause], key, isDue, after);

    void AddForAny<T>(IEnumerable<ChannelRelay<T>> causes, string key, Func<bool> isDue, float after = 0)
    {
        var say = _speaker.Answers(key, reason: IsDue);
        foreach (var cause in causes)
        {
            cause
                .UnlessRestoring()
                .After(after)
                .Call(() =>
                {
                    if (IsDue())
                        say();
                });
        }

        // Nobody is told anything while a scene is played.
        bool IsDue() =>
            tammy.Character.CurrentState >= CEOOfficeTrainerCharacter.State.CleaningTable && !VXTeleportManager.GetLocked() && isDue();
    }

    /// <summary>The one with the balloons.</summary>
    bool HasHat() => tammy.Character.Head.HasMaxObjectsAttached;

    /// <summary>Whether the player looks at the hat with the balloons, and not at Tammy's face below it.</summary>
    bool IsHatMeant()
    {
        var eyes = Player.instance!.Head.Transform;
        return HasHat()
            && Vectors.Angle(eyes.Forward, _hat.Position - eyes.Position) < Vectors.Angle(eyes.Forward, _face.Position - eyes.Position);
    }

    bool IsAtSideboard() => VXTeleportManager.GetCurrentPoint()?.Data == OfficePlaces.Sideboard;

    bool IsKarenFrozen() => karen.CurrentState == TestSubjectCharacter.State.Trapped;

    int CountBatteries() => projector._BatteryAttachPoints.Count(static socket => socket.AttachedItem is not null);

    static bool IsBoardOnTable() =>
        ItemManager.GetItem(OfficeItems.Chalkboard)?.AttachableItem?.AttachPoint is ItemAttachPoint point
        && point.Data == OfficeItems.Ingredient;

    bool HasBudStingers() => Array.Exists(bud._BeeStingerAttachPoints, static place => place.AttachedItem is not null);

    static bool HasButter() =>
        ItemManager.GetComponentOnItem<CEOOfficeButter>(OfficeItems.Butter) is { CurrentState: CEOOfficeButter.State.Enabled };

    static bool HasPopcorn() =>
        ItemManager.GetComponentOnItem<CEOProjectorCartridge>(OfficeItems.Drum)
            is { CurrentStateIndex: (int)CEOProjectorCartridge.State.Full };

    /// <summary>Whether the player at the table carries a stinger, or has laid one there.</summary>
    static bool IsStingerAtHand(Vector3 table)
    {
        const float REACH = 1.5f; // metres
        var stingers = ItemManager.GetAllItemsOfType(OfficeItems.Stinger)!;
        for (var i = 0; i < stingers.Count; i++)
        {
            var isNear = stingers[i].Object.ActiveInHierarchy && Vector3.Distance(stingers[i].Transform.Position, table) < REACH;
            if (isNear || stingers[i].IsInInventory)
                return true;
        }

        return false;
    }
}
