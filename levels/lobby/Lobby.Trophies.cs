/*
 * Builds the two things a trophy leads to: the gold lift and the wall of honours. Lobby.Populate
 * runs PlaceGoldLift and PlaceHonours once, and after that channels drive everything. The end of a
 * talk with the receptionist has a level chosen for the lift, whose entry point PlaceGoldLift
 * shares with PlaceGoldLiftVoice; the voice reads ChosenLevel there to tell whether the lift is
 * still shut. Trophies handed in move the player's card up the staff ranking.
 */
using static Vorlix.Audio.VXPhysicsSFXManager;

// Where a trophy is taken, and what it earns.
internal sealed partial class Lobby
{
    /// <summary>The lift is never saved: the receptionist opens it again on each visit while a trophy is due.</summary>
    void PlaceGoldLift()
    {
        var chosen = Channel<LevelDataEventData>("Lobby_OfficeChosen");
        var (lift, inFront, inside) = (Locator("gold_lift"), LobbyPlaces.Lift, LobbyPlaces.Office);

        (inside._accessibility, inside._footstepSubstance) = (VXTeleportPoint.Accessibility.Inactive, FootstepSubstance.Carpet);
        // PlaceTeleportPoints doesn't place the inside of the lift, so its link with the place in
        // front is made here.
        VXTeleportPointData.LinkAll([inFront, inside]);
        var entry = new LevelEntryTeleportPoint { _Data = inside, _Listeners = { OnLevelChosen = [chosen] } };
        Place(inside.Name, Locator("gold_lift_inside"), entry);
        // The key's talk leads to the office and the cube's talk to its ending. Both triggers
        // report on the one channel that the entry point hears, so a single lift serves either
        // level.
        var talks = new[] { (Levels.Office, LobbyChannels.KeyTalkEnded), (Levels.OfficeEnding, LobbyChannels.CubeTalkEnded) };
        foreach (var (level, talkEnded) in talks)
        {
            lift.Object.Add(
                new LevelEntryEventTrigger
                {
                    _AdjacentPoint = inFront,
                    _LevelData = level,
                    _Listeners = { OnUnlockElevator = talkEnded },
                    _Delegates = { OnLevelChosen = chosen },
                }
            );
            // The sound is added to the lift further down, so it is looked up only when the talk
            // ends.
            ChannelRelay.On(talkEnded).Call(() => lift.Object.Get<AudioTriggeredObject>()!.PlayForward());
        }

        var doors = new ElevatorDoors
        {
            _LeftDoor = PlaceDoor("gold_door_left", yaw: 180),
            _RightDoor = PlaceDoor("gold_door_right", yaw: 0),
            _Center = lift,
            _startState = ElevatorDoors.StartState.Closed,
        };
        lift.Object.Add(doors);
        lift.Object.Add(new LevelEntryElevator { _levelEntryTeleportPointData = inside, _Doors = doors });
        lift.Object.Add(new AudioTriggeredObject { _AudioName = "Reception_GoldLift_Open" });

        LocalisedText.Place(Locator("gold_lift_text"), "Lobby_CEO", Palette.Amber, size: 0.19f, maxWidth: 0.44f);
        PlaceGoldLiftVoice(entry);
        TrophyArrival.GlowWhileDue(Room.Part("gold_lift_lamps").Get<Renderer>()!, Color.Hex("#FFE9A8"));

        // Each door slides along its parent's right axis.
        Transform PlaceDoor(string name, float yaw)
        {
            // The left door's rail is turned by 180 degrees, so its right axis points the opposite
            // way and the doors part.
            var rail = Place($"Rail of {name}", lift).Transform;
            rail.LocalRotation = Rotations.Euler(0, yaw, 0);
            Locator(name).SetParent(rail);
            return Locator(name);
        }
    }

    /// <summary>While the lift is shut, it sends whoever comes or knocks to the receptionist, who knows what it opens for.</summary>
    void PlaceGoldLiftVoice(LevelEntryTeleportPoint entry)
    {
        var (lift, touch) = (Locator("gold_lift"), new PlayerTouchTrigger());
        var doors = Place("Gold lift's doors", lift, new BoxCollider { Size = new Vector3(0.96f, 2, 0.14f) }, touch);
        // The box is 2 high, so it reaches from 0.1 to 2.1 above the lift's locator.
        doors.Transform.LocalPosition = new Vector3(0, 1.1f, 0);
        // After the ending it stays shut, and reception knows of nothing that would open it.
        if (LevelManager.instance?.IsLevelCompleted(Levels.OfficeEnding) == true)
        {
            ReachAnswer.Place("Gold lift tried", doors.Transform, size: 0.5f, ReachAnswer.LOCKED, static _ => true);
            return;
        }

        var bubble = Place("Gold lift's bubble", lift).Transform;
        bubble.LocalPosition = new Vector3(0, 1.95f, -0.16f);

        var voice = RemarkSpeaker.Place(doors, "GoldLift", new Speaker(bubble) { Voice = "Babble_GateLoudspeaker", Scale = 0.8f });
        var visitor = When("Lobby_AtGoldLift", PlayerAt(LobbyPlaces.Lift));
        var sendAway = voice.Remarks("Shut", reason: () => entry.ChosenLevel is null);
        // Also from where no hand reaches the doors.
        ReachWatcher.Place("Gold lift tried", doors.Transform, size: 0.5f).Where(_ => entry.ChosenLevel is null).Call(_ => sendAway());
        ChannelRelay.On(touch.OnTouchedByPlayer).Call(sendAway);
        // Leaving the place sends false, which is filtered out, so the remark follows only an
        // arrival.
        ChannelRelay.On(visitor.OnConditionsUpdated).Is(true).After(0.8f).Call(_ => sendAway());
        // Once a level is chosen, a touch on the doors must no longer send the player away.
        ChannelRelay.On(entry.OnLevelChosenUpdated).Call(isChosen => touch.SetActive(!isChosen));
    }

    void PlaceHonours()
    {
        LevelData[] framed = [Levels.Training, Levels.Annex, Levels.Dozewell];
        for (var i = 0; i < framed.Length; i++)
        {
            // The index picks the frame, so the order of the array is the order on the wall:
            // Annex, at 1, hangs in frame_1.
            LevelIcons.Place(framed[i], Locator($"frame_{i}"), size: 0.26f);
            Locator($"frame_{i}").Object.Add(new KeepClear());
        }

        var ranking = StaffRanking.Place(Locator("ranking_place"), scale: 1);
        ranking.Object.Name = "Ranking on the wall";
        // The number is the total of places climbed, not a step, and Promote keeps the highest, so
        // a repeated or late call does no harm.
        ChannelRelay.On(HubChannels.KeyHandedIn).Call(() => ranking.Promote(1));
        ChannelRelay.On(HubChannels.CubeHandedIn).Call(() => ranking.Promote(2));
        // With four cards, 3 puts the player's in row 4 - 1 - 3 = 0, the top.
        ChannelRelay.On(LobbyChannels.FernPassed).Call(() => ranking.Promote(3));
        ChannelRelay
            .On(LevelRestorer.Restored)
            .Where(static _ => LevelManager.instance!.IsLevelCompleted(Levels.Hub))
            .Call(() => ranking.Promote(3));
    }
}
