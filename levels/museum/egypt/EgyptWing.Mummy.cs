/*
 * Places the mummy, his animator and the trophy key that he gives away. PlaceMummy builds the
 * character on the bed's locator, and the builder gets AddDance through the row's Extend to lay
 * out his states from sleep to gift. PlaceKey comes after it, since it needs a part of his model
 * to hang the key on. The key fits two attach points, the hat's and the hand's, and its collection
 * raises KeyTaken, which reaches his animator. While a move of the song plays, DanceMovePoseSMB
 * tells the detector which pose counts.
 */
using static MovementData;

// The mummy and the key on his hat.
internal sealed partial class EgyptWing
{
    const float CATWALK_LENGTH = 2.2f; // metres
    /// <summary>
    /// Over CATWALK_LENGTH this is a mean pace of 2.2 / 3.5, about 0.63 metres a second. The way
    /// back takes RETURN_TIME and is faster, at about 0.85. A new length changes both paces unless
    /// the times change with it.
    /// </summary>
    const float CATWALK_TIME = 3.5f; // seconds
    const float RETURN_TIME = 2.6f; // seconds
    const float SHOW_OFF_TIME = 2.22f / 3; // share of the waking clip, from which the next one's poses meet the beats of the count-in
    const float FADE = 0.2f; // seconds

    static AttachPointData HatPoint => AttachPointKind("MummyHat");

    static AttachPointData HandPoint => AttachPointKind("MummyHand");

    MummyCharacter PlaceMummy(BodyPoseDetector detector)
    {
        var bed = Locator("mummy_place");
        // The events name their methods through nameof, so a renamed method can't leave a clip
        // calling the old name. In the gift clip the grab at 1 has to come before the giving at
        // 2.6. The lambda in Extend carries the detector to the animator's states.
        var row = new CharacterRow("Mummy", "museum/mummy")
        {
            Footsteps = Vorlix.Audio.VXPhysicsSFXManager.FootstepSubstance.Wood,
            Events =
            [
                ("wake", new(1.5f, nameof(MummyAnimEvents.WokenUp))),
                ("gift", new(1, nameof(MummyAnimEvents.GrabKeyFromHat_AE))),
                ("gift", new(2.6f, nameof(MummyAnimEvents.GivePlayerMacGuffinKey_AE))),
            ],
            Extend = cast => AddDance(cast, detector),
        };
        // The slider sits on the bed's locator, so that things parented to it, such as the bubble,
        // travel along. As the end of the music he hears DanceCanceled and not DanceMusicOff.
        var mummy = CharacterBuilder.Place(
            row,
            bed,
            new MummyCharacter
            {
                _Slider = bed.Object.Add(
                    new SliderTriggeredObject
                    {
                        _Movement = Along(MovementAxis.Z, CATWALK_LENGTH),
                        _ForwardMoveSettings = { _moveTime = CATWALK_TIME, _easeType = Ease.InOutSine },
                        _ReverseMoveSettings = { _moveTime = RETURN_TIME, _easeType = Ease.InOutSine },
                    }
                ),
                _MacGuffinKeyData = Key,
                _Listeners = { OnMusicPlaying = DanceMusicOn, OnMusicStopped = DanceCanceled },
                _Delegates = { OnReturnedToSleep = Channel("Egypt_MummyInBed") },
            },
            new MummyAnim(),
            new MummyAnimEvents()
        );
        // A flinch would end in the sleeping state, in mid-dance.
        mummy.Object.Get<BodyCollision>()!.SetCanBeHit(false);
        // The key's second place, after the hat. It has to be activated before use, and what it
        // holds isn't saved as attached.
        mummy.AddAttachPoint(
            CharacterBase.BodyPart.HandRight,
            new ItemAttachPoint
            {
                _Data = HandPoint,
                _mustBeActivated = true,
                _startAttachedObjectSelectable = false,
                _canAttachedObjectsSaveAttachState = false,
            }
        );
        // Slides 2.95 down its Y axis as the dance music starts, and back up on DanceReset rather
        // than on DanceCanceled. As it can be interrupted, a new signal may turn it round halfway.
        var door = Set.Part("glass_door");
        door.Add(
            new SliderTriggeredObject
            {
                _Movement = Along(MovementAxis.NegY, 2.95f),
                _canBeInterrupted = true,
                _ForwardMoveSettings = { _moveTime = 1.1f, _easeType = Ease.InOutQuad },
                _ReverseMoveSettings = { _moveTime = 1.1f, _easeType = Ease.InOutQuad },
                _Listeners = { PlayForward = DanceMusicOn, PlayReverse = DanceReset },
            }
        );
        var bubble = new SceneObject("Mummy's bubble", bed) { Transform = { LocalPosition = new Vector3(-0.9f, 2, 0) } }.Transform;
        var asleep = RemarkSpeaker.Place(mummy, row, new Speaker(bubble)).Remarks("Asleep", reason: () => !mummy.IsAwake);
        // A hand on him draws a remark while he sleeps, and none once he is awake and dancing.
        ReachWatcher.Place("Egypt_MummyTried", mummy, size: 0.7f, range: 5).Where(_ => !mummy.IsAwake).Call(asleep);
        mummy.Object.Add(
            new MummySnore
            {
                _Mummy = mummy,
                _Point = MuseumPlaces.Dance,
                _Lullaby = SleepyMusic,
            }
        );
        return mummy;
    }

    /// <summary>
    /// Twirl is the hub of the dance: every move is entered from it, and a matched move leads back
    /// to it, where danceMoveIndex picks the next.
    /// </summary>
    static void AddDance(CastGraph cast, BodyPoseDetector detector)
    {
        cast.Graph.Bool("isMummy", initial: true).Trigger("wakeUp").Bool("walking").Trigger("startDance").Trigger("goToSleep");
        cast.Graph.Trigger("playerMatchedDanceMove")
            .Int("danceMoveIndex")
            .Bool("mirrorDanceMove")
            .Bool("transitioning")
            .Trigger("giveMacGuffin");

        var show = cast.Base.Group("Mummy");
        show.State("Sleep", cast.Clip("sleep").Looped()).With(LookAtPlayerLinkedSMB.LookAway);
        show.State("Wake", cast.Clip("wake"));
        show.State("Catwalk", cast.Clip("show_off"));
        show.State("Groove", cast.Clip("groove").Looped());
        show.State("Twirl", cast.Clip("twirl")).With(static () => new DanceTransitionAnimBehaviour());
        show.State("Gift", cast.Clip("gift"));
        show.State("Gift held", cast.Clip("gift_hold").Looped());
        show.State("Sulk", cast.Clip("sulk").Looped());
        var moves = show.Group("Moves");
        // The index runs over MoveClips just as in the manager's move definitions, so both sides
        // mean the same move by the same number.
        foreach (var (index, (_, clip)) in MoveClips().Index())
        {
            var move = moves.State(clip, cast.Clip(clip).Looped());
            // The detector has poses for the song's five moves alone. An index of 5 or more would
            // point past the end of its array, so those states get no pose behaviour.
            if (index < _song.Length)
                move.With(() => new DanceMovePoseSMB { _detector = detector, _pose = index });

            // Each move has its own way out of Twirl, taken at 0.4 of that clip: a danceMoveIndex
            // of 2 leads to Moves.hands_out. The index has to be set by then.
            show.From("Twirl").To($"Moves.{clip}", 0.08f).IfIs("danceMoveIndex", index).At(0.4f);
        }

        // As isMummy is true from the start, he passes from Standing to Sleep without any call.
        cast.Base.From("Standing").To("Mummy.Sleep").If("isMummy");
        // Taken from any state, as a dance can be called off during the waking, a twirl or a move.
        show.FromAny().To("Sulk", FADE).If("goToSleep");
        show.From("Sleep").To("Wake", FADE).If("wakeUp");
        // SHOW_OFF_TIME comes to 0.74, so Wake is left about three quarters through and not at its
        // end.
        show.From("Wake").To("Catwalk", FADE).At(SHOW_OFF_TIME);
        show.From("Catwalk").To("Groove", FADE).AtEnd();
        // The dance may begin before he is done with waking or showing off. Without a way out of
        // all three, a trigger set early would wait until Groove.
        foreach (var waiting in (string[])["Wake", "Catwalk", "Groove"])
            show.From(waiting).To("Twirl", 0.05f).If("startDance");

        show.From("Moves").To("Twirl", 0.05f).If("playerMatchedDanceMove");
        show.From("Moves").To("Gift", FADE).If("giveMacGuffin");
        show.From("Gift").To("Gift held", FADE).AtEnd();
        // The trigger is set again when the player takes the key, and the mummy lowers his hand.
        show.From("Gift held").To("Groove", 0.5f).If("giveMacGuffin");
        // Sulk loops for as long as walking is true, so he lies down only after it turns false.
        show.From("Sulk").To("Sleep", 0.5f).IfNot("walking");
    }

    /// <summary>The level's trophy. It hangs on the mummy's hat, and only his clip takes it off.</summary>
    void PlaceKey(MummyCharacter mummy)
    {
        var hat = LooseItems.PlaceSeat(mummy.Object.Part("key_place").Transform, HatPoint);
        // Cancels the scale of the model above the seat, so that the key keeps its own size. If
        // the seat has a world scale of 0.5 at a local scale of 1, it gets 1 / 0.5 = 2 and ends at
        // a world scale of 1.
        hat.Transform.LocalScale = Vector3.One / hat.Transform.Scale;
        hat._startAttachedObjectSelectable = false;

        var key = Model.Load(Trophies.MODEL).Place(Key.Name);
        key.SetLayer(GameLayers.INTERACTABLE);
        key.Add(new Body { Mass = 0.3f, AngularDrag = 0.6f });
        // A key that can't be selected is also kinematic, so it neither falls off the hat nor can
        // be plucked from it.
        key.Add(
            new VXPhysicsInteractiveObject
            {
                startCanBeSelected = false,
                physicsOptions = new() { setKinematicIfCantBeSelected = true },
            }
        );
        key.Add(new LooseObjectSFX());
        var trophy = Trophies.Make(key, Levels.Hub);
        trophy._OnCollectedDelegate = KeyTaken;
        AnnexGoals.Dance.CompletedBy(trophy, MacGuffin.State.Collected);
        // Beside the mummy, who stands before the player.
        trophy._remarkPlace = new Vector3(-0.42f, 0.25f, 1.3f);
        ChannelRelay.On(KeyTaken).Call(() => mummy.Anim!.SetGiveMacGuffinTrigger());
        var attachable = key.Get<Item>()!
            .Fits(
                new AttachSettings { _AttachPoint = HatPoint, _noReactionRoutine = true },
                new AttachSettings { _AttachPoint = HandPoint }
            );
        attachable._OptionalStartingAttachPoint = new(HatPoint);
        // Only its state is saved, and a restored item neither looks for its starting point nor for its starting selectability.
        ChannelRelay
            .On(LevelRestorer.Restored)
            .Where(_ => trophy.CurrentStateIndex == (int)MacGuffin.State.Undiscovered && !attachable.IsAttached)
            .Call(() =>
            {
                attachable.TryAttachToStartingPoint();
                // Comes after the attaching, so that the key ends up not selectable whatever the
                // attaching does to that.
                attachable.SetCanBeSelected(false);
            });
        key.OnlyByDay();
    }
}

/// <summary>While the mummy shows a move, its sign is the one that the player is asked for.</summary>
internal sealed class DanceMovePoseSMB : AdvancedSMB
{
    internal required BodyPoseDetector _detector;

    /// <summary>The index of the pose among the detector's.</summary>
    internal required int _pose;

    /// <summary>
    /// The pose is set on entry and not cleared on exit, so it stays current through the next twirl
    /// until another move of the song begins.
    /// </summary>
    protected override void OnAdvancedStateEnter(StateInfo state) => _detector.SetCurrentPose(_pose);
}
