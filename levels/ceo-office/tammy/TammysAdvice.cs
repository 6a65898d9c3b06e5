/*
 * Turns events in the office, such as a button pushed, a slide changed or a hand stretched out,
 * into hints spoken by Tammy. Build makes the one speaker that the Advise methods share and lets
 * them register their relays; from then on everything runs in callbacks. Hints added through Add,
 * AddHint or AddForAny pass over events of a restored game, wait for their delay and only then ask
 * whether they are still due. The predicates at the end read the room as it is at that moment and
 * store nothing, so a hint fits what the player sees when it is spoken.
 */
using static CEOOfficeProjectorSlidesData;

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
    StrawHat strawHat,
    Balloon lunchBalloon
) : OfficeAdvice(office)
{
    RemarkSpeaker _speaker = null!;
    Transform _hat = null!,
        _face = null!;

    /// <summary>
    /// Tammy.Build must have run before, since her Character is null until then and both parts are
    /// looked up on it. The speaker has to exist before the methods below ask it for remarks.
    /// </summary>
    public override void Build()
    {
        (_hat, _face) = (tammy.Character.Object.Part("hat_place").Transform, tammy.Character.Object.Part("eyes").Transform);
        _speaker = RemarkSpeaker.Place(tammy.Character, TammyGraph.Row, tammy.Speaker);
        // Outside the ending, Tammy.Build makes this call with a speaker of its own. Both together
        // would place two watchers for one greeting.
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
        // HatBurns has two causes: the hat is laid on the table, or Tammy is asked while it burns
        // there. The first looks again after half a second, as the hat may have been taken up or
        // gone out. A hat that is lit where it already lies waits for the question.
        var (asked, offered, hatBurns) = (_speaker.Remarks("Asked", count: 2), _speaker.Remarks("Offered"), _speaker.Remarks("HatBurns"));
        var isHatOnTable = PlaceTable();
        ChannelRelay
            .On(isHatOnTable.OnConditionsUpdated)
            .UnlessRestoring()
            .Is(true)
            .After(0.5f)
            .Where(_ => IsTableInDanger() && IsListening())
            .Call(hatBurns);
        // A held item decides before the fire does: whoever holds out something hears Offered even
        // if the hat burns on the table. The hat and the chalkboard are left out because
        // AdviseOnKaren answers for them.
        ReachWatcher
            .Place("Tammy asked", tammy.Character, SIZE)
            .Where(item => IsListening() && !IsHatMeant() && item?.Data != OfficeItems.Chalkboard)
            .Call(item =>
                (
                    item is not null ? offered
                    : IsTableInDanger() ? hatBurns
                    : asked
                )()
            );
        Add(ReachWatcher.Place("Giant tried", Locator("window_glass"), GIANT_SIZE, GIANT_RANGE), "Giant", () =>
            !projector.IsActive || screen.IsBurned
        );

        bool IsTableInDanger() => isHatOnTable.AllConditionsMet && strawHat.IsOnFire;
    }

    /// <summary>Met while the straw hat lies on the sideboard that Tammy wipes.</summary>
    ConditionChecker PlaceTable()
    {
        // The box lies around the mark, so in height it reaches from 0.8 to 1.3 metres. A hat
        // carried through it doesn't count until it is let go.
        var zone = new BoxCollider { Size = new Vector3(1.1f, 0.5f, 2), IsTrigger = true };
        Mark("Tammy's table", new Vector3(4.3f, 1.05f, 6.6f)).Object.Add(zone);
        return When("Tammy_HatOnTable", ItemIn(zone, OfficeItems.StrawHat), Not(Holding(OfficeItems.StrawHat)));
    }

    void AdviseOnBatteries()
    {
        // Two seconds leave time to put batteries in. One that is in its socket by then, or a
        // projector switched off again, keeps her silent.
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
        AddHint(OfficePlaces.Table, "Scroll", () => HasButter() && table.CurrentState != SummoningTable.State.CorrectIngredients);
        Add(
            ChannelRelay.On(table.OnStateUpdated),
            "WrongIngredients",
            () => table.CurrentState == SummoningTable.State.WrongIngredients,
            after: 0.6f
        );
        AdviseOnBall();
        // For the second one.
        AddHint(OfficePlaces.Table, "Bees", () =>
            bud.IsReleased
            && lunchBalloon.IsPopped
            && ItemManager.GetItem(OfficeItems.Cheese) is { Object.ActiveSelf: true }
            && HasBudStingers()
            && !IsStingerAtHand(table.Transform.Position)
        );
    }

    /// <summary>Green says nothing new to whoever has summoned something before. But everybody may take the hand off too soon.</summary>
    void AdviseOnBall()
    {
        // These two don't go through AddForAny, so IsReady brings in IsListening itself.
        var (green, holdOn) = (
            _speaker.Remarks("CorrectIngredients", reason: IsReady),
            _speaker.Remarks("CorrectIngredientsAdvice", reason: IsReady)
        );
        // One active battery anywhere shows that something has been summoned, and silences this
        // remark.
        ChannelRelay
            .On(table.OnStateUpdated)
            .UnlessRestoring()
            .After(0.6f)
            .Where(_ => IsReady() && !ItemManager.GetAllItemsOfType(OfficeItems.Battery)!.Any(static battery => battery.Object.ActiveSelf))
            .Call(green);
        // A summoning that stops while the table is still at CorrectIngredients has been broken
        // off. The state is read at once, without a delay.
        ChannelRelay.On(table._Delegates.OnSummoningToggled!).Is(false).Where(_ => IsReady()).Call(holdOn);

        bool IsReady() => IsListening() && table.CurrentState == SummoningTable.State.CorrectIngredients;
    }

    /// <summary>
    /// The watcher at the hat only raises HatBalloonsTried, and the hint hangs on that channel.
    /// With the hat in view, a held item counts anywhere unless it is a stinger, but an empty hand
    /// counts only away from the sideboard.
    /// </summary>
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
        // While she wears the hat, the chart gets neither this answer nor Offered.
        Add(
            ReachWatcher
                .Place("Tammy shown the chart", tammy.Character, size: 0.4f)
                .Where(static item => item?.Data == OfficeItems.Chalkboard),
            "Chart",
            () => !HasHat()
        );
        Add(ChannelRelay.On(OfficeChannels.PaperTouched), "Paper", () => bud.IsReleased && !karen.IsReleased);
        // A missing sponge fails the pattern and so counts as dry.
        Add(ChannelRelay.On(OfficeChannels.SpongeOnBoard), "DampChart", () =>
            ItemManager.GetComponentOnItem<Sponge>(OfficeItems.Sponge) is { IsWet: true } && !IsBoardOnTable()
        );
    }

    /// <summary>
    /// A push gets at most one of three answers. Without corn it is NoCorn, at once. With corn the
    /// drum is looked at 1.5 seconds later: a full one needs no words, a closed one under the spout
    /// gives Lid, and anything else, such as no drum there, gives Pour.
    /// </summary>
    void AdviseOnPopcorn()
    {
        Add(ChannelRelay.On(OfficeChannels.PopcornButtonPushed), "NoCorn", () => !popcorn.Machine.HasCorn);
        var poured = ChannelRelay.On(OfficeChannels.PopcornButtonPushed).Where(_ => popcorn.Machine.HasCorn);
        Add(poured, "Lid", () => !HasPopcorn() && popcorn.IsDrumUnderSpout(isOpen: false), after: 1.5f);
        Add(poured, "Pour", () => !HasPopcorn() && !popcorn.IsDrumUnderSpout(isOpen: false), after: 1.5f);
    }

    void AdviseOnShow()
    {
        // Each socket reports by itself, but the count is taken a second later. Batteries put in
        // 0.4 seconds apart are both counted at the first look, which finds 2 and says nothing.
        AddForAny(
            projector._BatteryAttachPoints.Select(static socket => ChannelRelay.On(socket.OnItemAttached)),
            "OneBattery",
            () => projector.IsActive && CountBatteries() == 1,
            after: 1
        );
        // A slide comes into view when the power comes on or when the slide changes. One channel
        // for both lets each hint below be registered once. A slide that is passed by before the
        // delay is over gets no remark.
        var shown = Channel("Office_SlideShown");
        ChannelRelay.On(projector.OnPowerUpdated).Is(true).Raise(shown);
        ChannelRelay.On(projector.OnSlideUpdated).Raise(shown);
        Add(ChannelRelay.On(shown), "NoPopcorn", () => IsShown(SlideType.Presentation), after: 1);
        Add(ChannelRelay.On(shown), "Screen", () => IsShown(SlideType.Popcorn) && !screen.IsBurned, after: 1.5f);

        const float SCREEN_SIZE = 1.6f, // metres
            SCREEN_RANGE = 6;
        // This answer doesn't pass through AddForAny, so the condition here is tested without
        // IsListening.
        ReachAnswer.PlaceTooFar("Screen tried", Mark("Middle of the screen", new Vector3(0, 3.2f, 10)), SCREEN_SIZE, SCREEN_RANGE, item =>
            item.Data == OfficeItems.StrawHat && strawHat.IsOnFire && projector.IsActive && !screen.IsBurned
        );

        // Slides can change without power, so the power is asked for first.
        bool IsShown(SlideType type) => projector.IsPowered && projector._SlidesData.GetSlide(projector.CurrentSlideIndex)._type == type;
    }

    /// <summary>For whoever stands somewhere without knowing what to do.</summary>
    void AddHint(VXTeleportPointData place, string key, Func<bool> isStuck) =>
        Add(ChannelRelay.On(StuckAt(place, $"Tammy_{key}", isStuck)), key, isStuck);

    void Add<T>(ChannelRelay<T> cause, string key, Func<bool> isDue, float after = 0) => AddForAny([cause], key, isDue, after);

    /// <summary>
    /// Any one of the causes is enough. Within a cause the order matters: the condition is tested
    /// after the delay, not when the event comes.
    /// </summary>
    void AddForAny<T>(IEnumerable<ChannelRelay<T>> causes, string key, Func<bool> isDue, float after = 0)
    {
        // Made once, before the loop, so that all causes share the same answers under this key.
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

        // IsListening comes first, so isDue isn't even asked before the cleaning begins. It
        // compares states with >=, and thus relies on their order in the enum: those after
        // CleaningTable count as listening, those before it don't.
        bool IsDue() => IsListening() && isDue();
    }

    /// <summary>Nobody is told anything while a scene is played.</summary>
    bool IsListening() => tammy.Character.CurrentState >= CEOOfficeTrainerCharacter.State.CleaningTable && !VXTeleportManager.GetLocked();

    /// <summary>The one with the balloons.</summary>
    bool HasHat() => tammy.Character.Head.HasMaxObjectsAttached;

    /// <summary>Whether the player looks at the hat with the balloons, and not at Tammy's face below it.</summary>
    bool IsHatMeant()
    {
        // Whichever is nearer to the middle of the view is meant. With the hat 4 degrees off and
        // the face 9, it is the hat; at equal angles it is the face. Without the hat on her head
        // the answer is no, whatever the angles.
        var eyes = Player.instance!.Head.Transform;
        return HasHat()
            && Vectors.Angle(eyes.Forward, _hat.Position - eyes.Position) < Vectors.Angle(eyes.Forward, _face.Position - eyes.Position);
    }

    bool IsAtSideboard() => VXTeleportManager.GetCurrentPoint()?.Data == OfficePlaces.Sideboard;

    bool IsKarenFrozen() => karen.CurrentState == TestSubjectCharacter.State.Trapped;

    int CountBatteries() => projector._BatteryAttachPoints.Count(static socket => socket.AttachedItem is not null);

    /// <summary>
    /// False as well if the board doesn't exist, is attached to nothing, or hangs at a point of
    /// another kind.
    /// </summary>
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
            // The distance is taken from the table, not from the player: an active stinger 1.4
            // metres away counts, one at 1.5 doesn't. The inventory is asked separately, so a
            // stinger carried there counts even if it is inactive or far off.
            var isNear = stingers[i].Object.ActiveInHierarchy && Vector3.Distance(stingers[i].Transform.Position, table) < REACH;
            if (isNear || stingers[i].IsInInventory)
                return true;
        }

        return false;
    }
}
