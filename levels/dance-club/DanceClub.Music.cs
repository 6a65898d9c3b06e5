/*
 * Builds the club's record player, its first record and the music it commands. The parts talk
 * through channels: a push on the eject button raises Ejected, which the record player listens to,
 * and the record player answers with DiscInserted, MusicPlaying and MusicChanged. The music
 * controller takes MusicChanged to learn what to play and holds the beat tracker, whose Beat also
 * moves things on the stage. PlaceMusic goes from the turntable outwards, since the player and the
 * record both need its attach point. FitTurntable is kept apart so that other records can be made
 * to fit as well.
 */
using static ClubChannels;

// The record player and what it commands.
internal sealed partial class DanceClub
{
    /// <summary>
    /// The name is both the key for Asset and the track's own Name, so the tracks made here differ
    /// in nothing else.
    /// </summary>
    static VXMusicTrackData Track(string name) => Asset(name, name => new VXMusicTrackData
        {
            Name = name,
            _volume = 0.84f,
            _fadeMode = Vorlix.VXMusicManager.VXMusicFadeMode.FromStart,
        });

    /// <summary>Makes a record fit the club's turntable. While the club is quiet, it can only be lost on the dance floor's side.</summary>
    public static void FitTurntable(Item record)
    {
        record.Object.Add(new RecordAttachReaction());
        record.Fits(new AttachSettings { _AttachPoint = AnnexItems.Turntable, _canBeSelectedOnReactionComplete = false });
        // Ejected sets the ban and DiscInserted lifts it, so it lasts from the push of the button
        // until a record is in again.
        record.Object.Add(
            new BannedRetrievalPointOverride
            {
                _newBannedPoints = [ClubPlaces.Door, ClubPlaces.Bar, CabinPoint],
                _listeners = { SetOverrides = Ejected, ClearOverrides = DiscInserted },
            }
        );
    }

    void PlaceMusic()
    {
        // The record player and the music controller must get this same region.
        var region = Asset<VXTeleportRegionData>(Data.Name);
        var lift = Part("record_lift");
        var turntable = AttachRing.Place(
            Locator("record_seat"),
            AnnexItems.Turntable.Name,
            Part("record_ring").OnlyByDay().Transform,
            radius: 0.14f
        );
        // A coaster lies there as if it fitted.
        ReachAnswer.PlaceAt(turntable, size: 0.14f, misfit: "Club_NoMusicOnIt");
        var platter = Part("platter");
        platter.Add(new Turntable());
        // Or what is put on the raised platter would lie hidden under it. It doesn't turn along, or it would throw things to the floor.
        var surface = new SceneObject("Platter's surface", platter.Transform.Parent);
        // As a sibling of the platter it doesn't follow its turning, so the pose is copied once
        // here.
        surface.Transform.SetPose(platter.Transform.Position, platter.Transform.Rotation);
        surface.Add(new Body { IsKinematic = true });
        // The centre is half the height, 0.007 of 0.014, so the box stands on the platter's origin
        // instead of sinking halfway into it.
        surface.Add(new BoxCollider { Size = new Vector3(0.26f, 0.014f, 0.26f), Centre = new Vector3(0, 0.007f, 0) });
        Controls.PlaceButton("button_small", Locator("eject_place"), Ejected);
        // The record player hears the same push. These words come just when nothing is attached at
        // that moment.
        ChannelRelay
            .On(Ejected)
            .Where(_ => turntable.AttachedItem is null)
            .Call(ReachAnswer.PlaceWords(turntable.Transform, "Club_NoRecord"));
        LocalisedText.Place(Locator("eject_text"), "Club_Eject", Palette.Cream, size: 0.045f, maxWidth: 0.2f);

        Place(
                "Record player",
                new DanceClubRecordPlayer
                {
                    _RecordAttachPoint = turntable,
                    _DanceMusicRecord = AnnexItems.DanceRecord,
                    _SleepyMusicRecord = AnnexItems.SleepyRecord,
                    _RecordMover = AddLiftMovement(),
                    _regionData = region,
                    _Delegates =
                    {
                        OnMusicChanged = MusicChanged,
                        OnMusicPlaying = MusicPlaying,
                        OnDiscInserted = DiscInserted,
                        OnEgyptMusicInserted = SleepyDiscInserted,
                    },
                    _Listeners = { OnEjectButtonPushed = Ejected },
                }
            )
            .OnlyByDay();

        // A quit in the quiet club would leave the turntable empty and the player shut in.
        Place("Saving", new BoolEventSavingToggler { _Events = [MusicPlaying] }, new BasicEventSaveRequester { _Events = [DiscInserted] })
            .OnlyByDay();
        // The goal hangs on a flag and not on the channel itself: SleepyDiscInserted sets the
        // flag, which raises RecordsSwapped.
        AnnexGoals.Swap.CompletedBy(Flag.Place(AnnexChannels.RecordsSwapped, when: SleepyDiscInserted));

        var record = LooseItems.Place(THINGS, "pink_record", turntable.Transform, mass: 0.15f, kind: AnnexItems.DanceRecord.Name);
        // The record starts inside the player, where no hand may take it before it is ejected.
        record.InteractiveObject.startCanBeSelected = false;
        FitTurntable(record);
        // The boom box is a second place to fit, beside the turntable from FitTurntable. The
        // starting point is still the turntable.
        record.Fits(new AttachSettings { _AttachPoint = AnnexItems.BoomBox })._OptionalStartingAttachPoint = new(AnnexItems.Turntable);
        SaveObject.Persist(record.Object, "Club_PinkRecord", new SavableAttachable());
        record.OnlyByDay();

        // The tracker starts disabled and is handed to the controller below. It has to be on the
        // object first, as the controller's initialiser fetches it with Get.
        var beats = Place(
            "Music",
            new BPMTracker
            {
                _onBeatEvent = Beat,
                _firstBeatEvent = FirstBeat,
                Enabled = false,
            }
        );
        beats.Add(
            new DanceClubMusicController
            {
                _danceMusicTrack = Track("Music_Club_Dance"),
                _sleepyMusicTrack = Track("Music_Record_Sleepy"),
                _nurseryMusicTrack = Track("Music_Club_Nursery"),
                _onStopClubbingEvent = MusicStopped,
                _recordPlayerMusicData = MusicChanged,
                _danceClubRegion = region,
                _beatTrackerLevels = [Levels.Annex],
                _bpmTracker = beats.Get<BPMTracker>()!,
            }
        );

        // Raises the lift by 0.09 along Y and lowers it again, in 0.4 seconds each way. OutBack
        // overshoots the top a little before it settles. As it can be interrupted, a change of
        // direction needn't wait for the end.
        SliderTriggeredObject AddLiftMovement() =>
            lift.Add(
                new SliderTriggeredObject
                {
                    _Movement = MovementData.Along(MovementData.MovementAxis.Y, 0.09f),
                    _canBeInterrupted = true,
                    _ForwardMoveSettings = { _moveTime = 0.4f, _easeType = Ease.OutBack },
                    _ReverseMoveSettings = { _moveTime = 0.4f },
                }
            );
    }
}
