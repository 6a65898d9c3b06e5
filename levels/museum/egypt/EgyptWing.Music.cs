/*
 * Builds the boom box that starts and stops the dance, with its record, arm and microphone.
 * PlaceBoomBox is the entry: it makes the seat for a record, then the BoomBox, which hears the
 * power channels and is given DanceMusicOn and DanceMusicOff to raise. The arm follows those two,
 * along with ArtifactComplete and DanceCanceled. The helpers share one EgyptianArtifact: its power
 * button is the box's own, and whether it is complete decides which answer a player gets who tries
 * the record or the button.
 */
using static MovementData;
using static Vorlix.VXMusicManager.VXMusicFadeMode;

// The boom box with its record and its microphone.
internal sealed partial class EgyptWing
{
    /// <summary>
    /// A rate and not a duration, since AddRecordSpin sets _moveTimeIsSpeed. One turn takes 1 /
    /// 0.55, about 1.8 seconds.
    /// </summary>
    const float TURNS_PER_SECOND = 0.55f;
    const float ARM_SWING = 100; // degrees, off the record
    const float THUMP = 1.18f; // how much a speaker swells on each beat
    /// <summary>
    /// The swelling is over before the next beat as long as beats are more than 0.3 seconds apart,
    /// that is, below 200 a minute.
    /// </summary>
    const float THUMP_TIME = 0.3f; // seconds

    static VXMusicTrackData SleepyMusic => Asset("Music_Record_Sleepy", static name => new VXMusicTrackData { Name = name });

    /// <summary>
    /// This is also the call track of Song. It sets FromStart as its fade mode, while the sleepy
    /// track keeps the default.
    /// </summary>
    static VXMusicTrackData DanceMusic =>
        Asset("Music_Egypt_Dance", static name => new VXMusicTrackData { Name = name, _fadeMode = FromStart });

    void PlaceBoomBox(EgyptianArtifact artifact)
    {
        var box = Thing("boom_box", Locator("boom_box_place"));
        var deck = box.Part("record_place");
        // Both records use this one seat. The BoomBox and AnswerTries get the same instance, so
        // they agree on whether a record is in.
        var seat = AttachRing.Place(deck.Transform, AnnexItems.BoomBox.Name, box.Part("record_ring").Transform, radius: 0.14f);
        ReachAnswer.PlaceAt(seat, size: 0.14f);
        // What is raised here reaches far: the mummy, the glass door, the record arm and the
        // DanceManager all listen to DanceMusicOn. The button comes from the artifact and isn't
        // part of the box's model.
        box.Add(
            new BoomBox
            {
                _Artifact = artifact,
                _MonitoredTeleportPointData = MuseumPlaces.Dance,
                _RecordSpinner = AddRecordSpin(deck),
                _RecordAttachPoint = seat,
                _DanceMusicRecord = AnnexItems.DanceRecord,
                _SleepyMusicRecord = AnnexItems.SleepyRecord,
                _powerButton = artifact._PowerButton,
                _sleepyMusicTrack = SleepyMusic,
                _Listeners =
                {
                    OnPowerButtonToggleOn = PowerOn,
                    OnPowerButtonToggleOff = PowerOff,
                    OnArtifactComplete = AnnexChannels.ArtifactComplete,
                    OnDanceGameStarted = DanceStarted,
                    OnDanceGameStopping = DanceCanceled,
                    OnDanceGameReset = DanceReset,
                },
                _Delegates = { OnPlayDanceMusic = DanceMusicOn, OnDanceMusicOff = DanceMusicOff },
            }
        );

        // With the dance record in, the button is always out: one press starts the dance.
        var pinkIn = Channel("Egypt_PinkRecordIn");
        // The seat takes the sleepy record too, so this check singles out the dance record; the
        // other one doesn't raise the channel.
        box.Add(
            new CheckForItemAttach
            {
                _AttachPointData = AnnexItems.BoomBox,
                _ItemToAttachData = AnnexItems.DanceRecord,
                _Delegates = { OnItemAttached = pinkIn },
            }
        );
        // ReleasePower follows a tenth of a second after the attaching, not within it. DanceReset
        // raises the same channel, so the button comes out after a dance as well.
        ChannelRelay.On(pinkIn).After(0.1f).Raise(ReleasePower);

        PlaceRecordArm(box.Part("record_arm"), artifact);
        AnswerTries(deck.Transform, seat, artifact);
        ChannelRelay.On(DanceBeat).Call(() => Thump(box));
        ShowOnlyInside(box);
        PlaceRecord();
        PlaceMicrophone(box.Part("microphone_place").Transform);
    }

    /// <summary>
    /// Linear easing and incremental loops join the turns without a stop: each one goes on from the
    /// angle where the last ended, 360 and then 720, instead of jumping back.
    /// </summary>
    static RotatorTriggeredObject AddRecordSpin(SceneObject deck) =>
        deck.Add(
            new RotatorTriggeredObject
            {
                _Movement = Along(MovementAxis.Y, 360),
                _canBeInterrupted = true,
                _movementIsAdditive = true,
                _ForwardMoveSettings =
                {
                    _moveTime = TURNS_PER_SECOND,
                    _moveTimeIsSpeed = true,
                    _easeType = Ease.Linear,
                    _looping = true,
                    _loopType = LoopKind.Incremental,
                },
            }
        );

    /// <summary>The arm lies over the record while that can't be taken: until the figure is complete, and during a dance.</summary>
    static void PlaceRecordArm(SceneObject arm, EgyptianArtifact artifact)
    {
        // Forward swings the arm 100 degrees off the record and reverse lays it back. It therefore
        // stays where the model has it until the figure is complete, and returns there when the
        // dance music starts.
        var swing = arm.Add(
            new RotatorTriggeredObject
            {
                _Movement = Along(MovementAxis.Y, ARM_SWING),
                _ForwardMoveSettings = { _moveTime = 0.8f, _easeType = Ease.InOutSine },
                _ReverseMoveSettings = { _moveTime = 0.5f, _easeType = Ease.InOutSine },
                _Listeners = { PlayForward = AnnexChannels.ArtifactComplete, PlayReverse = DanceMusicOn },
            }
        );
        // A dance can end with its music going off or with a cancel, and the arm has to clear the
        // record in both cases. The swing's own forward listener is already taken by
        // ArtifactComplete, hence these two relays.
        ChannelRelay.On(DanceMusicOff).Call(() => swing.PlayForward());
        ChannelRelay.On(DanceCanceled).Call(() => swing.PlayForward());
        // It lifts behind the back of a player who is busy with the figure, and is heard from there once the figure has chimed.
        ChannelRelay
            .On(AnnexChannels.ArtifactComplete)
            .UnlessRestoring()
            .After(1.2f)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Booth_Lever", arm.Transform));
        // Answers a hand on the arm with a shake of 9 degrees about Y. A punch comes back to where
        // it began, so the arm keeps the place that the swing gave it.
        var wobble = arm.Add(
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Rotation,
                _punchAmount = new(0, 9, 0),
                _duration = 1.2f,
                _vibrato = 5,
                _canBeInterrupted = true,
                _triggerSound = "Collide_Metal_Light",
            }
        );
        var armMiddle = new SceneObject("Middle", arm.Transform).Transform;
        // The arm's own origin is the point it turns about, so a watcher there would miss a hand
        // on the rest of it. The centre is measured once and then moves with the arm as its child.
        armMiddle.Position = Renderer.BoundsOf(arm).Centre;
        // Responds once the figure is complete and the arm is at rest. Swing and wobble turn the
        // same object, so a touch in mid-swing is ignored.
        ReachWatcher
            .Place("Egypt_ArmTried", armMiddle, size: 0.1f)
            .Where(_ => artifact.IsComplete && !swing.IsPlaying)
            .After(0.35f)
            .Call(() => wobble.PlayForward());
    }

    /// <summary>Tells whoever wants the record before the figure is complete, or music without a record, why there is none.</summary>
    static void AnswerTries(Transform deck, ItemAttachPoint seat, EgyptianArtifact artifact)
    {
        // Before the figure is complete, a reach for the deck is met with the reason and with
        // advice on what to do.
        ReachAnswer.Place(
            "Egypt_RecordTried",
            deck,
            size: 0.17f,
            "Egypt_RecordHeld",
            _ => !artifact.IsComplete,
            advice: "Egypt_RecordHeldUntil"
        );

        // Needs the figure complete, so it can't apply together with the answer above. With a
        // record in the seat there is no remark, as the button then has something to play.
        ReachAnswer.Place("Egypt_PowerTried", artifact._PowerButton.Transform, size: 0.12f, "Club_NoRecord", _ =>
            artifact.IsComplete && seat.AttachedItem is null
        );
    }

    static void Thump(SceneObject box)
    {
        foreach (var part in (ReadOnlySpan<string>)["speaker_left", "speaker_right"])
        {
            var speaker = box.Part(part).Transform;
            // Both scales are absolute, so the speakers must be modelled at a scale of 1. A beat
            // that comes early starts again from 1.18 and doesn't add to what is left of the last.
            speaker.LocalScale = new Vector3(THUMP);
            Tween.Scale(speaker, 1, THUMP_TIME).Ease(Ease.OutQuad);
        }
    }

    static void PlaceRecord()
    {
        var record = LooseItems.Place(THINGS, "blue_record", locator: null, mass: 0.15f, kind: AnnexItems.SleepyRecord.Name);
        // Not selectable at the start, in keeping with the arm that lies over it until the figure
        // is complete.
        record.InteractiveObject.startCanBeSelected = false;
        DanceClub.FitTurntable(record);
        // The record starts in the boom box's seat, so it has to be taken out before the dance
        // record can go in.
        record.Fits(new AttachSettings { _AttachPoint = AnnexItems.BoomBox })._OptionalStartingAttachPoint = new(AnnexItems.BoomBox);
        SaveObject.Persist(record.Object, "Egypt_BlueRecord", new SavableAttachable());
        record.OnlyByDay();
    }

    /// <summary>A microphone that can be taken off the boom box. No puzzle needs it.</summary>
    static void PlaceMicrophone(Transform holder)
    {
        var clip = AttachPointKind("BoomBoxMicrophone");
        var seat = new SceneObject(clip.Name, holder);
        // As a trigger, the sphere can notice a microphone within its radius of 0.07 without
        // blocking hands or other things.
        seat.Add(new SphereCollider { Radius = 0.07f, IsTrigger = true });
        // The seat doesn't save what it holds; the microphone is persisted on its own account
        // below.
        seat.Add(new ItemAttachPoint { _Data = clip, _canAttachedObjectsSaveAttachState = false });
        var microphone = LooseItems.Place(THINGS, "microphone", locator: null, mass: 0.2f, kind: AnnexItems.Microphone.Name).OfMetal();
        microphone.Fits(new AttachSettings { _AttachPoint = clip })._OptionalStartingAttachPoint = new(clip);
        microphone.Object.Add(new BoomBoxMicrophone());
        SaveObject.PersistInPack(microphone, "Museum_Microphone");
        microphone.OnlyByDay();
    }
}

/// <summary>Marks the boom box's microphone.</summary>
internal sealed class BoomBoxMicrophone : Component;
