/// <summary>
/// The gate of a level with a trophy. It opens when the errand before it is done, celebrates the player's return with the trophy,
/// and offers overtime once that has been handed in. The end of overtime is celebrated too.
/// </summary>
internal abstract class ErrandGate(int number, LevelData level) : GateFloor(number, level)
{
    /// <summary>The level whose trophy must have been handed in first.</summary>
    protected abstract LevelData Prerequisite { get; }

    protected abstract override LevelData Overtime { get; }

    /// <summary>Raised on each visit while the trophy is in the player's pack.</summary>
    protected abstract BasicEventData Won { get; }

    /// <summary>Raised by this floor on each visit after the trophy has been handed in.</summary>
    protected abstract BasicEventData HandedIn { get; }

    /// <summary>Further channels that unlock the day scanner.</summary>
    protected virtual BasicEventData[] Unlockers => [];

    /// <summary>The trophy's node in <see cref="Trophies.MODEL"/>, and how it stands on its plinth.</summary>
    protected abstract (string Node, Quaternion Rotation, float Height) Trophy { get; }

    /// <summary>Raised when the player stands here for the first time in a visit, which may be right at its start.</summary>
    BasicEventData AtGate => Channel($"{Name}_AtGate");

    /// <summary>Whether the player comes from overtime, with none of its creatures left to find.</summary>
    bool IsBackFromOvertime =>
        LevelManager.instance?.PreviousLevel == Overtime
        && Creatures.Roster.AllZedAveves.All(creature => creature.LevelData != Overtime || creature.IsCollected);

    Speaker Loudspeaker =>
        new(Locator("bubble_place"))
        {
            Mouth = Locator("horn_mouth"),
            Voice = "Babble_GateLoudspeaker",
            Scale = 1.2f,
            Tail = TextBoxLine.AnchorPosition.TopLeft,
        };

    /// <summary>Places what stands under the dome until the trophy has been handed in.</summary>
    protected abstract SceneObject PlaceStandIn();

    protected sealed override void Populate()
    {
        base.Populate();
        PlacePhoto("photo_blank");
        PlaceScanners();
        PlaceCelebration();
        PlaceNotices();

        var copy = PlaceTrophy();
        copy.ActiveSelf = false;
        Place(
            "Exhibits",
            new ToggleTriggeredObject
            {
                _ObjectsToToggle = [new(copy), new(PlaceStandIn(), _forwardIsOn: false)],
                _Listeners = { PlayForward = HandedIn },
            }
        );
    }

    /// <summary>Places a copy of the trophy, larger than that is.</summary>
    SceneObject PlaceTrophy()
    {
        const float SIZE = 1.9f;
        var exhibit = PlaceExhibit("plinth", "Gate_Fetched");
        var trophy = Model.Load(Trophies.MODEL).Place(Trophy.Node, exhibit.Transform).Transform;
        trophy.SetLocalPose(new Vector3(0, Trophy.Height, 0), Trophy.Rotation);
        trophy.LocalScale = new Vector3(SIZE);
        return exhibit;
    }

    void PlaceScanners()
    {
        var (isNext, unlockDay) = (Channel($"{Name}_IsNext"), Channel($"{Name}_UnlockDay"));

        var day = PlaceScanner("Day", Level, Locator("day_scanner_place"), "Gate_Day");
        day._Listeners.OnUnlockScanner = unlockDay;
        AddReset(day);

        var overtime = PlaceScanner("Overtime", Overtime, Locator("overtime_scanner_place"), "Gate_Overtime");
        overtime._Listeners.OnUnlockScanner = HandedIn;
        AddReset(overtime);
        GateScreens.HideCounterUntil(HandedIn, ProgressScreen, Overtime);
        GateScreens.SendFindsToReception(Won, ProgressScreen);

        var sheet = Model.Load(EXHIBITS).Place("dust_sheet", Locator("overtime_scanner_place"));
        sheet.Name = $"{Name}_DustSheet";
        // Clear of the doors.
        sheet.Transform.LocalPosition = new Vector3(0.14f, 0, 0);
        var tag = LocalisedText.Place(sheet.Part("tag_text").Transform, "Gate_DustSheet", Palette.Ink, size: 0.052f, maxWidth: 0.26f);
        tag.Align = TextAlign.Center;

        Place(
            "Scanners",
            new EventRepeater { _listeners = [isNext, HandedIn, .. Unlockers], _delegates = [unlockDay] },
            // The day scanner is in neither list: creatures that were missed can still be fetched after the trophy.
            new LevelEntryHandScannerContainer
            {
                _levelData = Level,
                _levelDataForStandardUnlock = Prerequisite,
                _normalScanners = [sheet],
                _bonusScanners = [overtime.Object],
                _activateRegularScanners = isNext,
                _activateBonusScanners = HandedIn,
            }
        );
    }

    void PlaceCelebration()
    {
        var (arrived, overtimeDone, celebrate) = (
            Channel($"{Name}_WinnerArrived"),
            Channel($"{Name}_OvertimeDone"),
            Channel($"{Name}_Celebrate")
        );
        When($"{Name}_Winner", Heard(Won), PlayerAt(Places.Gate)).Once().Raises(arrived);
        var thanked = Channel($"{Name}_OvertimeThanked");
        Flag.Place(thanked, when: overtimeDone);
        ChannelRelay.On(AtGate).Where(_ => IsBackFromOvertime && !Flag.IsSet(thanked)).Raise(overtimeDone).Raise(arrived);
        GateScreens.PraiseOvertime(overtimeDone, ProgressScreen);
        Place(
            "Celebration",
            new ToggleTimer
            {
                _waitTime = 1,
                _listeners = { timerStartEvent = arrived },
                _timerCompleteDelegate = celebrate,
            },
            // The winner starts the visit here, sooner than stingers usually play.
            new StingerEventTrigger
            {
                _stinger = StingerEventTrigger.Stinger.Big_01,
                _muteAfterLoad = 0,
                _listeners = { startEvent = celebrate },
            }
        );

        var lintel = Locator("confetti_place");
        ChannelRelay.On(celebrate).Call(() => VXAudioManager.PlaySound3DAtTransform("Gate_Confetti", lintel));
        for (var burst = 0; burst < 6; burst++)
        {
            var side = burst % 3 - 1;
            ChannelRelay
                .On(celebrate)
                .After(0.25f * burst)
                .Call(() => Effects.Spawn(Effects.Confetti, lintel.Position + 0.6f * side * lintel.Right, lintel.Rotation));
        }

        var praise = Loudspeaker.Place(
            new TextTreeData { Name = $"{Name}_Loudspeaker" }
                .Remark("Won")
                .Remark("Reception")
        );
        var thanks = Loudspeaker.Place(new TextTreeData { Name = $"{Name}_Overtime" }.Remark("Done"));
        ChannelRelay.On(celebrate).After(1).Call(() => (IsBackFromOvertime ? thanks : praise).StartTextBox());
    }

    /// <summary>
    /// Has the loudspeaker say that things in the pack stay with the level in which they were put there, in both directions.
    /// </summary>
    void PlaceNotices()
    {
        var loudspeaker = RemarkSpeaker.Place(Place("Loudspeaker"), Name, Loudspeaker);
        // A player who comes out of the level starts at the gate's point, which then isn't entered.
        When($"{Name}_AtGate", PlayerAt(Places.Gate)).Once().Raises(AtGate);
        ChannelRelay
            .On(AtGate)
            .Where(_ =>
                SessionManager.instance?.GetSessionData().GetSaveDataByLevel(Level) is { levelStarted: true, levelCompleted: false }
            )
            .After(1)
            .Call(loudspeaker.Remarks("Inside"));
        ChannelRelay.On(LevelChosen).Where(static _ => !Inventory.IsEmpty).Call(loudspeaker.Remarks("Pack"));
        ReachWatcher
            .Place($"{Name}_DomeTapped", Place("In the dome", Locator("exhibit_place")).Transform, size: 0.3f)
            .Call(loudspeaker.Remarks("Tapped"));
    }
}
