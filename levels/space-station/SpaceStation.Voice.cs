using Vorlix.Locomotion;
using static AstronautChannels;
using static SpaceStationPowerController;
using static TractorBeamChannels;

// What the station says through the grilles in its walls.
internal sealed partial class SpaceStation
{
    const float START_TIME = 2;                     // seconds after loading, in which restored states are announced and get no remark

    static bool IsPlayerHere => ElevatorManager.ActiveElevator?.CurrentFloor?.Data.Name == nameof(SpaceStation);

    void PlaceVoice()
    {
        var plant = Root.Object.GetInChildren<AlienPlant>()!;
        var grille = PlaceBubble(new Vector3(-1.5f, 2.25f, 7.3f));
        var voice = RemarkSpeaker.Place(Place("Station's voice", Root), "Station", new Speaker(grille)
        {
            Voice = "Babble_Station",
            // It comes from above, in every room.
            Mouth = PlaceBubble(new Vector3(-2, 40, 6)),
            Elsewhere =
            [
                new(PointData(MIRRORS), PlaceBubble(new Vector3(-6.4f, 2.25f, 2.5f))),
                new(PointData(LAB), PlaceBubble(new Vector3(-7.7f, 2.35f, 5.7f))),
                new(PointData(KEYPAD), PlaceBubble(new Vector3(-9.8f, 2.6f, 4.3f))),
                new(PointData(REACTOR), PlaceBubble(new Vector3(-12.7f, 2.1f, 2.5f))),
                new(PointData(CONTROL), PlaceBubble(new Vector3(2.7f, 2, 7.3f))),
                new(PointData(TRACTOR), PlaceBubble(new Vector3(5.7f, 2.4f, 11.9f))),
            ],
        });

        var level = Power.None;
        ChannelRelay.On(PowerChannels.LevelUpdated).Call(value => level = (Power)value);
        // It is news once, to whoever comes for the antenna. Later an astronaut may be at the window, and nobody should talk over him.
        var isPowerNews = true;
        ChannelRelay.On(PowerChannels.PowerOut).Call(() => isPowerNews = true);
        ChannelRelay.On(Point(ENTRY).OnPointEntered).Where(_ => isPowerNews && level == Power.None && !_astronaut.IsVisible)
            .After(2).Call(() => isPowerNews = false).Call(voice.Remarks("NoPower"));
        Say(PowerChannels.PowerLow, "HalfPower");
        Say(PowerChannels.PowerFull, "FullPower");
        ChannelRelay.On(BotanyChannels.PlantSunlit).Where(static _ => IsPlayerHere && Time.SinceLoad > START_TIME).After(0.6f).Where(_ => plant.IsInSunlight)
            .Call(voice.Remarks("PlantSunlit", reason: () => plant.IsInSunlight));
        Say(BotanyChannels.PlantShrinks, "PlantGone");
        Say(BotanyChannels.PlantGrows, "PlantGrows");
        // A flower may be picked before the sprinklers stop.
        var wasPlanted = false;
        ChannelRelay.On(BotanyChannels.Sprinkle).Call(() => wasPlanted = IsAnythingPlanted());
        // The toy's panel is lit much sooner than the station's, and gives no power.
        var isToyNews = true;
        ChannelRelay.On(BeamChannels.WindmillLit).Is(true).UnlessRestoring().Where(_ => isToyNews && level == Power.None).After(1).Call(() => isToyNews = false).Call(voice.Remarks("ToyLit"));
        Answer(BotanyChannels.SprinklersOver, "NothingPlanted", () => !wasPlanted && plant.CurrentState == AlienPlant.State.NotGrown);
        Answer(BotanyChannels.CreatureLeftInSoil, "CreatureLeftInSoil");
        // Once a stay, since whoever tries the mirrors meets their ends again and again.
        var isEndNews = true;
        ChannelRelay.On(Point(MIRRORS).OnPointEntered).Call(() => isEndNews = true);
        Answer(BeamChannels.MirrorStopped, "MirrorStopped", () => isEndNews && level == Power.None && plant.CurrentState == AlienPlant.State.NotGrown).Call(() => isEndNews = false);
        PlaceMirrorHints(voice, plant);
        PlaceRefusals(voice);
        PlaceRecipeHints(voice);
        // Not at the touch that opens the cage.
        var isCageOpen = false;
        ChannelRelay.On(DozewellChannels.CageOpen).AfterFrames(1).Call(() => isCageOpen = true);
        Say(BothBallsTouched, "CageIsOpen", () => isCageOpen);
        Say(BatteryChannels.BigBatteryCharged, "BigBatteryCharged");
        Answer(AirlockRefused, "AirlockRefused");
        // At once, as a flame reports each tick.
        ChannelRelay.On(DozewellChannels.CarrotBurnt).Where(static _ => IsPlayerHere).Call(voice.Remarks("CarrotBurnt"));
        PlaceTuningHints(voice, PlaceBubble(new Vector3(-12.55f, 1.7f, 4.25f)));
        PlaceCodeHints(voice, PlaceBubble(new Vector3(-8, 2.85f, 5.8f)));

        // The moon should be pushed away only once the boat is over the gator.
        var (boat, isAimedAtMoon) = (0, false);
        ChannelRelay.On(DozewellChannels.BoatArrived).Call(location => boat = location);
        ChannelRelay.On(AimedAtMoon).Call(() => isAimedAtMoon = true);
        ChannelRelay.On(AimedAtSatellite).Call(() => isAimedAtMoon = false);
        Answer(AimedAtMoon, "BoatAstray", () => boat != Swamp.AT_CHIMNEY && CharacterManager.GetCharacter(DozewellCast.Gator) is { CurrentStateIndex: <= 1 });
        Say(Pushed, "MoonRefused", () => isAimedAtMoon && level != Power.Full);
        Say(Pulled, "MoonRefused", () => isAimedAtMoon && level != Power.Full);
        var moon = Root.Object.GetInChildren<SpaceStationMoon>()!._TractorBeamTarget;
        Answer(Pulled, "MoonNear", () => isAimedAtMoon && level == Power.Full && moon.CurrentState == TractorBeamTarget.State.Close);
        Say(DozewellChannels.MoonFar, "MoonFiled", static () => CharacterManager.GetCharacter(DozewellCast.BeeKeeper) is { CurrentStateIndex: (int)BeeKeeperCharacter.State.Normal });

        ChannelRelay<ValueTuple> Say(BasicEventData channel, string remark, Func<bool>? isDue = null) => React(channel, voice.Remarks(remark), isDue);

        ChannelRelay<ValueTuple> Answer(BasicEventData failed, string remark, Func<bool>? isDue = null) => React(failed, voice.Answers(remark), isDue);

        static ChannelRelay<ValueTuple> React(BasicEventData channel, Action say, Func<bool>? isDue) =>
            ChannelRelay.On(channel).Where(_ => IsPlayerHere && Time.SinceLoad > START_TIME && isDue?.Invoke() != false).After(0.6f).Call(say);

        // The planter also takes the stinger.
        static bool IsAnythingPlanted() => AttachPointManager.GetAttachPoint(DozewellItems.Planter)?.AttachedItem is { } item && item.Item.Data != DozewellItems.Stinger;

        Transform PlaceBubble(Vector3 position) => Mark("Bubble", position);
    }

    /// <summary>Whoever turns the beam on the plant is told, once a stay, that it stands before the panel.</summary>
    void PlaceMirrorHints(RemarkSpeaker voice, AlienPlant plant)
    {
        var (remark, isTold) = (voice.Answers("PlantInLight"), false);
        ChannelRelay.On(Point(MIRRORS).OnPointEntered).Call(() => isTold = false);
        foreach (var control in _mirrorControls)
            ChannelRelay.On(control.OnDeselectByInteractor).Where(_ => !isTold && plant.IsInSunlight).Call(() => isTold = true).Call(remark);
    }

    /// <summary>What is bound to fail gets a word: a battery that isn't full, a hand on the goo, and the toy's mirror in the lab.</summary>
    void PlaceRefusals(RemarkSpeaker voice)
    {
        var compartment = Machine("reactor_console").Object.Get<SpaceStationBatteryCompartment>()!._BatteryAttachPoint;
        ChannelRelay.On(compartment.OnItemAttached).UnlessRestoring().Where(static item => item.Object.Get<Battery>() is { CurrentState: not Battery.State.Full })
            .After(0.8f).Call(voice.Remarks("BatteryRefused"));

        const float WINDOW_SIZE = 0.8f;         // metres
        var window = Root.Object.GetInChildren<GooWindow>()!;
        var goo = voice.Answers("GooTouched");
        ReachWatcher.Place("Goo tried", window.Transform, WINDOW_SIZE).Where(_ => window.HasGoo && !_astronaut.IsVisible && !LooksAtPlant()).Call(_ => goo());

        ChannelRelay.On(Point(MIRRORS).OnPointEntered).Where(static _ => HoldsMirror(isRight: false) || HoldsMirror(isRight: true)).After(1.5f).Call(voice.Remarks("ToyMirror"));

        // The plant stands before the window. A boil that has just burst is gone, but not its stem.
        static bool LooksAtPlant()
        {
            const float BOIL_SIZE = 0.15f;      // metres
            var (eyes, hits) = (Headset.HeadCamera!.Transform, new RaycastHit[24]);
            var count = Space.SphereCastAll(eyes.Position, BOIL_SIZE, eyes.Forward, ReachWatcher.RANGE, hits, triggers: TriggerMode.Ignore);
            return Array.Exists(hits[..count], static hit => hit.Collider.Object.GetInParents<AlienPlant>() is not null);
        }

        static bool HoldsMirror(bool isRight) => AvatarHands.On(isRight)?.Held?.Get<BeamReflectorInteractiveObject>() is not null;
    }

    /// <summary>A failed charge is remarked on. Whoever tries the big battery in vain is sent to the astronaut, who alone knows its recipe.</summary>
    void PlaceRecipeHints(RemarkSpeaker voice)
    {
        var charger = Machine("charger").Object.Get<BatteryCharger>()!;
        var (fails, isUnknown, isAway, isAtWindow) = (voice.Answers("ChargeFails"), voice.Remarks("RecipeUnknown"), voice.Remarks("RecipeAway"), voice.Remarks("RecipeAtWindow"));
        var failures = new FailureCount();
        ChannelRelay.On(charger.OnBatteryAttachmentUpdated).UnlessRestoring().Where(_ => IsBigBatteryLow()).After(1.2f).Call(TellOfRecipe);
        ChannelRelay.On(BatteryChannels.ChargeFailed).After(0.6f).Call(() => (IsBigBatteryLow() ? TellOfRecipe : fails)());

        void TellOfRecipe() => (!failures.Add() ? isUnknown : _astronaut.IsVisible ? isAtWindow : isAway)();

        bool IsBigBatteryLow() => charger is { IsPowered: true, AttachedBattery: { CurrentState: not Battery.State.Full } battery } && battery.Item.Data == DozewellItems.BigBattery;
    }

    /// <summary>Whoever lets go of the reactor's handle is told that it is in tune, or what is missing.</summary>
    void PlaceTuningHints(RemarkSpeaker voice, Transform besideHandle)
    {
        var inTune = voice.Remarks("ReactorInTune", at: besideHandle);
        var isOutOfTune = voice.Answers("ReactorOutOfTune", reason: () => !_adjuster.IsHandleInWindow, at: besideHandle);
        var isDark = voice.Answers("ReactorDark", reason: () => !_adjuster.HasBulb, at: besideHandle);
        ChannelRelay.On(DozewellChannels.Tuned).Where(static _ => Time.SinceLoad > START_TIME).After(0.6f).Call(inTune);
        ChannelRelay.On(_adjuster._Handle.OnDeselectByInteractor).Where(_ => _adjuster.IsPowered && _tunedFlag.CurrentStateIndex == (int)TriggeredObjectBase.State.Reverse)
            .After(0.6f).Call(() => (_adjuster.HasBulb ? isOutOfTune : isDark)());
    }

    /// <summary>
    /// Whoever tries the door is asked for the code, and by day also whoever pushes a first key. From the third time on the station says that the
    /// astronaut knows the code, and what keeps him from drawing it.
    /// </summary>
    /// <param name="overWindow">The player at the keypad is to turn to these remarks, and so to the astronaut.</param>
    void PlaceCodeHints(RemarkSpeaker voice, Transform overWindow)
    {
        const float HESITATION = 9;             // seconds
        var panel = Machine("keypad").Object.Get<ReactorRoomAccessPanel>()!;
        var doorTried = ReachWatcher.Place("Reactor's door tried", Mark("Reactor's door", new Vector3(-9.9f, 1.2f, 3.4f)), size: 0.5f).Where(_ => panel.CurrentStateIndex == (int)ReactorRoomAccessPanel.State.Locked);
        var window = Root.Object.GetInChildren<GooWindow>()!;
        var isWanted = Hint("CodeWanted");
        if (Shifts.IsOvertime)
        {
            doorTried.Call(_ => isWanted());
            return;
        }

        var knocks = Hint("CodeKnock");
        var (isAway, isBehindGoo, isAtWindow, anyKey) = (Hint("CodeAway"), Hint("CodeBehindGoo"), Hint("CodeAtWindow"), Hint("CodeAnyKey"));
        var failures = new FailureCount();
        ChannelRelay.On(ReactorRoomAccessPanel.OnButtonPushed).UnlessRestoring().Where(_ => IsCodeWanted(keys: 1)).Call(() => Answer(CanHeDraw() ? knocks : isWanted, isAtWindow));
        ChannelRelay.On(Point(KEYPAD).OnPointEntered).Where(_ => _powerGrid.CurrentPowerLevel != Power.None).After(HESITATION).Call(() =>
        {
            if (IsCodeWanted(keys: 0) && VXTeleportManager.GetCurrentPoint() == Point(KEYPAD))
                Answer(isWanted, anyKey);
        });
        doorTried.Where(_ => IsCodeWanted(keys: 0)).Call(_ => Answer(isWanted, anyKey));
        ChannelRelay.On(ReactorChannels.CodeRefused).Call(voice.Answers("CodeRefused", at: overWindow));

        Action Hint(string remark) => voice.Remarks(remark, at: overWindow);

        void Answer(Action remark, Action adviceIfHeCanDraw) =>
            (!failures.Add() ? remark : CanHeDraw() ? adviceIfHeCanDraw : _astronaut.IsVisible ? isBehindGoo : isAway)();

        bool IsCodeWanted(int keys) => panel.CurrentStateIndex == (int)ReactorRoomAccessPanel.State.Locked && panel.EnteredCount == keys && !window.HasDrawings;

        bool CanHeDraw() => _astronaut.IsVisible && !(window.HasGoo && _powerGrid.CurrentPowerLevel == Power.None);
    }
}
