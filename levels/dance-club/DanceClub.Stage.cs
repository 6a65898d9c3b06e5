using static ClubChannels;

// The DJ with his laptop and the creature Fader behind it, and the dancers.
internal sealed partial class DanceClub
{
    static readonly (Vector3 Position, float Yaw, string Tint)[] _dancers =
    [
        (new(-1.75f, 0, 6.25f), 35, "#FF8A70"),
        (new(1.15f, 0, 7.35f), -20, "#8FD86A"),
        (new(-2.2f, 0, 4.9f), 70, "#FFC04A"),
        (new(1.95f, 0, 5.1f), -60, "#5FC8F0"),
    ];

    void PlaceStage()
    {
        PlaceDJ();
        // Through the window of the bathroom, a hand at its hat stand would seem to mean the dancers behind.
        var isVisited = When("Club_Visited", PlayerOn(Data));
        foreach (var (i, (position, yaw, tint)) in _dancers.Index())
        {
            var place = Place($"Dancer {i + 1}").Transform;
            (place.LocalPosition, place.LocalRotation) = (position, Rotations.Euler(0, yaw, 0));
            var row = ClubCast.Dancer(i);
            var dancer = CharacterBuilder.Place(
                row,
                place,
                new DancerCharacter { _Listeners = { OnMusicChanged = MusicChanged } },
                new DancerAnim { _PointToLookAt = ClubPlaces.Deck }
            );
            dancer.Object.Add(
                new GPUInstancedColor
                {
                    _Renderers = [.. dancer._Renderers],
                    _instancedProperties = ["_Color"],
                    _values = [Color.Hex(tint)],
                }
            );
            RestWhileAway(dancer);
            dancer.OnlyByDay();
            var head = dancer.BodyRefs._Head!;
            var bubble = new SceneObject("Bubble", place) { Transform = { LocalPosition = new Vector3(0, 2.15f, 0) } }.Transform;
            var busy = RemarkSpeaker.Place(dancer, row, new Speaker(bubble)).Remarks("Busy", reason: () => dancer.IsDancing);
            dancer.StartleWhenGreeted();
            // Also from the door, where the bouncer stands before the last one, and answers alone.
            var range = i == _dancers.Length - 1 ? ReachWatcher.RANGE : 6;
            ReachWatcher
                .Place($"Club_Dancer{i + 1}Tried", dancer, size: 0.4f, range)
                .While(isVisited)
                .Call(() =>
                {
                    VXAudioManager.PlaySound3DAtTransform("Dancer_Grumble", head);
                    ReachAnswer.Squash(dancer.Transform);
                    if (dancer.IsDancing)
                        busy();
                })
                .Under(dancer.Object);
        }
    }

    void PlaceDJ()
    {
        var landing = Asset<VXInstanceIDData>("Club_TurntableLanding");
        Part("turntable_land").Add(new VXInstanceID { _Data = landing });

        var dj = CharacterBuilder.Place(
            ClubCast.DJ,
            Locator("dj_place"),
            new DJCharacter
            {
                _Listeners = { OnMusicChanged = MusicChanged, OnDuvuvLandOnTurnTable = FaderLanded },
                _Delegates = { OnLaunchZedAveve = FaderFlicked },
            },
            new DJAnim(),
            new DJAnimEvents()
        );
        RestWhileAway(dj);
        dj.OnlyByDay();
        var bubble = new SceneObject("DJ's bubble", Locator("dj_place"))
        {
            Transform = { LocalPosition = new Vector3(0.5f, 1.75f, 0) },
        }.Transform;
        var remark = RemarkSpeaker.Place(dj, ClubCast.DJ, new Speaker(bubble) { Scale = 0.7f }).Remarks("Offered");
        ReachWatcher.Place("Club_DJTried", dj, size: 0.5f).Call(remark).Under(dj.Object);
        dj.StartleWhenGreeted();

        var laptop = Part("laptop");
        laptop.Add(new Body { IsKinematic = true });
        laptop.Add(new DanceClubDJLaptop { _Delegates = { OnLaptopHit = LaptopHit } });
        // The DJ nods off to the sleepy record, and must not free the creature with that.
        foreach (var bodyPart in dj.Object.GetAllInChildren<Collider>())
            laptop.GetInChildren<Collider>()!.Ignore(bodyPart);

        var fader = CreatureBuilder.Place(
            Creatures.Fader,
            Locator("fader_place"),
            new DanceClubDJZedAveve
            {
                _DanceFloorTPData = ClubPlaces.Floor,
                _TurnTableLandLocationID = landing,
                _Delegates = { OnLandOnTurnTable = FaderLanded },
                _Listeners = { OnLaunchTowardPlayer = FaderFlicked },
            }
        );
        var seat = LooseItems.PlaceSeat(Locator("fader_place"), AttachPointKind("Club_BehindLaptop"));
        fader.StartingOn(seat).OnlyByDay();
        fader.RevealedBy(LaptopHit);
        fader.WriggleWhenTried(size: 0.2f, hop: 0.07f * Vector3.UnitY);
        // It can be reached from nowhere.
        ReachAnswer
            .Place("Club_FaderTried", Locator("fader_place"), size: 0.1f, "Club_FaderClings", IsHidden, advice: "Club_FaderShakes")
            .Under(fader.Object);
        // Only a bead shows above the lid, and bobs to the music.
        ChannelRelay
            .On(Beat)
            .Call(_ =>
            {
                // A killed punch takes its offset back.
                Tween.Kill(seat.Transform);
                Tween.PunchPosition(seat.Transform, new Vector3(0, 0.035f, 0), 0.4f, vibrato: 1, elasticity: 0);
            });

        bool IsHidden(Item? _) => fader.CurrentStateIndex == (int)ZedAveveBase.State.Hidden;
    }

    /// <summary>
    /// Stops a person's animator while the player is on another floor. Here it always runs, since clips raise events of the puzzle.
    /// </summary>
    void RestWhileAway(CharacterBase person) =>
        person.Object.Add(
            new AnimatorCullingModeController
            {
                _Animator = person.CharacterAnim.GetAnimator()!,
                _FloorData = Data,
                _cullingModeOnPlayerArrive = AnimatorCullingMode.AlwaysAnimate,
                _cullingModeOnPlayerDepart = AnimatorCullingMode.CullCompletely,
            }
        );
}
