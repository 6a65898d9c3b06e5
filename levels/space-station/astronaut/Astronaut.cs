/*
 * Places the astronaut outside the station and wires him to the level's channels, conditions and
 * saved state. Build creates the character first and stores it in Character, because the helpers
 * that follow all add to it: FitBody sets up gaze, collision and drawing order, PlaceJetpackFlames
 * the particles, and PlaceRightHand the attach point for the cube and for kept items. What he does
 * afterwards is decided by AstronautCharacter; here he only gets his data and starting values.
 * Other room parts, such as those that take an AstronautCharacter, depend on this one having been
 * built.
 */
using static AstronautCharacter;

/// <summary>The astronaut: Otto as a grown-up, who has locked himself out with the cube and floats outside the windows.</summary>
internal sealed class Astronaut(SpaceStation station) : RoomPart(station)
{
    /// <summary>
    /// Null until Build has run, in spite of its type, so nothing may read it earlier.
    /// </summary>
    public AstronautCharacter Character { get; private set; } = null!;

    public override void Build()
    {
        // Either of the two places counts as the control room. The result goes out on the same
        // channel that is given to the character below as OnPlayerInControlRoomUpdated, so the two
        // must stay matched.
        When("SpaceStation_PlayerInControlRoom", AnyOf(PlayerAt(StationPlaces.Control), PlayerAt(StationPlaces.Tractor)))
            .Raises(AstronautChannels.PlayerInControlRoom);
        // Three components go onto the one character: the astronaut himself, the driver of his
        // animator, and the receiver of the calls from his clips. AstronautAnim gets no reference
        // here and finds the astronaut on its own object.
        Character = CharacterBuilder.Place(
            AstronautGraph.Row,
            Root,
            new AstronautCharacter
            {
                _TVInstanceIDData = LivingRoom.TelevisionID,
                _tvChannelIndexToEnable = (int)LivingRoomTV.State.Astronaut,
                _Region = Asset<VXTeleportRegionData>(Data.Name),
                _SpaceStationFloorData = Data,
                _PuzzleCubeData = PuzzleCube.Kind,
                _TimeTravelItems = [ItemKind(Creatures.Yolk.Name), DozewellItems.OldCarrot],
                _AirlockPathID = AstronautAirlockPath.InstanceID,
                _ElevatorTPData = FloorBuilder.CabinPoint,
                _StationEntranceTPData = StationPlaces.Entry,
                _MovementSettings = new(maxSpeed: 0.9f, maxTurnSpeed: 160),
                _WindowMovementSettings = new(maxSpeed: 1.5f),
                _JetpackMovementSettings = new(maxSpeed: 2.4f, maxTurnSpeed: 200),
                _initialStateOverrides = [new(Levels.DozewellOvertime, (int)State.InStationTimeTravel)],
                _AdultKidDelegates =
                {
                    OnAdultKidToggled = DozewellChannels.AstronautToggled,
                    OnFloorArrivedWhenActive = AstronautChannels.Arrived,
                },
                _Listeners = { OnPlayerInControlRoomUpdated = AstronautChannels.PlayerInControlRoom },
            },
            new AstronautAnim(),
            new AstronautAnimEvents()
        );
        Character.Transform.LocalPosition = new Vector3(-1.5f, 0.2f, 6.8f);
        Character.Transform.LocalRotation = Rotations.Euler(0, 180, 0);
        FitBody();
        PlaceJetpackFlames();
        PlaceRightHand();
        Character.Saved();
        // Arrived is the channel that the character was given as OnFloorArrivedWhenActive. The
        // state is checked because he can also be on the floor in other states, inside the station
        // for instance, where there is no window to tap.
        ChannelRelay
            .On(AstronautChannels.Arrived)
            .After(0.8f)
            .Where(_ => Character.CurrentState == State.InSpace)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Window_Tap", Character.BodyRefs._HandRight));
    }

    void FitBody()
    {
        // Shared by both gaze targets, so the head and the drawing are equally easy to look at.
        const float GAZE = 36; // degrees

        var head = Character.BodyRefs._Head!;
        // A child of the character, so the reference point moves and turns with him. Its position
        // is relative to his origin, 1.19 up and slightly forward.
        Character._AlignmentReferencePoint = new SceneObject("Middle of the helmet", Character.Transform).Transform;
        Character._AlignmentReferencePoint.LocalPosition = new Vector3(0, 1.19f, 0.05f);
        // From the keypad, the goo at the window's edge may hide the astronaut while he waits to be looked at.
        var window = Mark("Middle of the drawing", WindowCode.Middle);
        Character._PlayerGazeCondition = When("Astronaut_PlayerLooks", AnyOf(LookingAt(head, GAZE), LookingAt(window, GAZE)));
        // The condition starts inactive, so the player's gaze has no effect until it is activated.
        Character._PlayerGazeCondition._startActive = false;
        // The window that the astronaut is pressed against is no wall to hit.
        ChannelRelay
            .On(Character.OnStateUpdated)
            .Call(state => Character.CharacterAnim.BodyCollision!.SetCanBeHit(state != (int)State.InSpace));
        // A body can consist of several skinned renderers, and each needs both settings, or parts
        // of him would be drawn differently from the rest.
        foreach (var piece in Character.Object.GetAllInChildren<SkinnedRenderer>())
        {
            piece.EnableFeature(Surface.PRESS);
            // The astronaut's helmet may be nearer than the middle of the window that it is behind, and would be drawn over the goo.
            piece.SortingOrder = -1;
        }
    }

    void PlaceJetpackFlames()
    {
        // Hung on the body part rather than on the character's root, so the flames follow the
        // animated body. The offset puts them behind his back.
        var flames = new SceneObject("Jetpack flames", Character.Object.Part("body").Transform);
        flames.Transform.LocalPosition = new Vector3(0, 0.3f, -0.36f);
        // Neither the controller nor the particle system starts by itself, so no flames show until
        // the controller is switched on. With 46 particles a second living 0.25 to 0.5 seconds,
        // about 17 are alive at a time. Each starts at half size, is largest at 30% of its life
        // and shrinks to nothing.
        Character._JetpackParticles = Character.Object.Add(
            new ParticleSystemController
            {
                _startEnabled = false,
                _ParticleSystem = flames.Add(
                    new ParticleSystem
                    {
                        Look = ParticleLook.Luminous,
                        Emitter = { Radius = 0.1f },
                        Rate = 46,
                        IsLooping = true,
                        PlaysOnEnable = false,
                        Lifetime = new(0.25f, 0.5f),
                        Speed = 0.3f,
                        Gravity = 0.4f,
                        Size = new(0.06f, 0.13f),
                        SizeOverLife = Curve.Smooth((0, 0.5f), (0.3f, 1), (1, 0)),
                        Palette = [Color.Hex("#FFF3C4"), Color.Hex("#FFCF5A"), Color.Hex("#F6EAD2")],
                    }
                ),
            }
        );
    }

    /// <summary>What Otto is given to keep, the astronaut has in this hand. It also carries the cube.</summary>
    void PlaceRightHand()
    {
        // The cube's second AttachSettings in PuzzleCube names this same data, which is what lets
        // the cube fit here as well as on the belt. What is attached at the start can't be
        // selected.
        var hand = Character.AddAttachPoint(
            CharacterBase.BodyPart.HandRight,
            new ItemAttachPoint
            {
                _Data = DozewellItems.AstronautHand,
                _mustBeActivated = true,
                _startAttachedObjectSelectable = false,
                _canAttachedObjectsSaveAttachState = true,
            }
        );
        // The identifier is looked up under the name of the attach point's data, so an asset of
        // that name has to exist in both kinds.
        hand.Object.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>(DozewellItems.AstronautHand.Name) });
        // Pairs this hand, as the future side, with Otto's hand. It needs the finished attach
        // point, so it comes last.
        hand.Object.Add(
            new TimeTravelAttachPoint
            {
                _AttachPoint = hand,
                _ConnectedAttachPointData = DozewellItems.OttoHand,
                _ContainingFloorData = Data,
                _timePeriod = TimeTravelAttachPoint.Period.Future,
            }
        );
    }
}
