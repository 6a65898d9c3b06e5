/*
 * Places two giants outside the window: the CEO with a cube at his hand, then Perk, who is put
 * together at the same marker and moved to the part called perch. Their movements come from the
 * graphs in GiantCast. Build runs once and wires everything; afterwards the parts work together
 * through channels alone. Perk's character is given PreJumpAtWindow, JumpAtWindow and
 * SlideDownWindowComplete, and to these are tied the projector's lock, an off-screen arrow and the
 * shaking of the frame and the lamps.
 */
using static OfficeChannels;

/// <summary>What has become of the CEO and his pet: two giants outside the round window.</summary>
internal sealed class Giants(CEOOffice office, CEOOfficeProjectorSlidesData slides) : RoomPart(office)
{
    /// <summary>
    /// Null until Build has run, although its type doesn't say so.
    /// </summary>
    public GiantCEOCharacter CEO { get; private set; } = null!;

    public override void Build()
    {
        var outside = Mark("Outside the window", new Vector3(0, -7.4f, 17), yaw: 180);
        CEO = CharacterBuilder.Place(
            GiantCast.CEO,
            outside,
            new GiantCEOCharacter { _Listeners = { OnDropCube = DropCube } },
            new GiantCEOAnim()
        );
        // The cube hangs on a part of the CEO's own model, so he has to be placed first.
        CEO._Cube = PlaceGiantCube(CEO.Object.Part("cube_place").Transform);
        CEO._LookAt!._lookingAtPlayer = false;
        CEO.Object.GetInChildren<HeadOutline>(includeInactive: true)!.IsBehindWindow = true;
        CEO.Saved();
        PlaceGiantPerk(outside, CEO.Object.Part("perch").Transform);
    }

    /// <summary>Places a copy of the cube, to the giant's scale.</summary>
    static Animator PlaceGiantCube(Transform hand)
    {
        // Enlarges the trophy alone. The rig that carries it keeps its scale, so the clips move
        // the cube by their own distances.
        const float SIZE = 12;
        var rig = Model.Load("ceo-office/giant_cube").Place(hand);
        var cube = Model.Load(Trophies.MODEL).Place("trophy_cube", rig.Part("cube").Transform);
        cube.Transform.LocalScale = new Vector3(SIZE);
        return rig.Add(new Animator(GiantCast.CubeGraph()));
    }

    /// <summary>
    /// Perk is only assembled at the outside marker; the hat is what he ends up under.
    /// </summary>
    void PlaceGiantPerk(Transform outside, Transform hat)
    {
        var perk = CharacterBuilder.Place(
            GiantCast.Perk,
            outside,
            new GiantCEOZedAveveCharacter
            {
                _CEOOfficeWindowID = OfficeIds.Window,
                _CEOOfficeProjectorID = OfficeIds.Projector,
                _CEOOfficeProjectorScreenID = OfficeIds.ProjectorScreen,
                _ProjectorSlides = slides,
                _Delegates =
                {
                    OnPreJumpAtWindow = PreJumpAtWindow,
                    OnJumpAtWindow = JumpAtWindow,
                    OnSlideDownWindowComplete = SlideDownWindowComplete,
                },
            },
            new GiantCEOZedAveveAnim()
        );
        // Once both are whole: the pieces of a model are merged with all that hangs on it.
        perk.Transform.SetPose(hat.Position, hat.Rotation);
        // Until this takes effect, Perk merely has the pose which the hat had during Build.
        perk.Object.Add(new SetParentOnStartup { _Parent = hat, _startupTiming = SetParentOnStartup.Timing.BeforeFirstFrame });
        perk._LookAt!._lookingAtPlayer = false;
        perk._Renderer = perk._Renderers[0];
        foreach (var piece in perk.Object.GetAllInChildren<SkinnedRenderer>())
            piece.EnableFeature(Surface.PRESS);

        // The lock follows the announcement of the jump, not the jump itself.
        ChannelRelay.On(PreJumpAtWindow).Raise(LockProjector);
        PointAtJump();
        ShakeWhenHit("window_frame", new Vector3(0, 0, 0.05f), PunchTriggeredObject.Motion.Position);
        ShakeWhenHit("lamp_left", new Vector3(9, 0, 0), PunchTriggeredObject.Motion.Rotation);
        ShakeWhenHit("lamp_right", new Vector3(7, 0, 3), PunchTriggeredObject.Motion.Rotation);
    }

    /// <summary>Whoever has just put a battery into the projector looks down, and would miss the jump.</summary>
    void PointAtJump()
    {
        // Starts disabled and is on only between the two events below, so a jump that never
        // completed its slide would leave the arrow showing.
        var arrow = Mark("Perk's jump", new Vector3(0, 2.85f, 10.4f)).Object.Add(new OffscreenIndicator { Enabled = false });
        ChannelRelay.On(PreJumpAtWindow).Call(() => arrow.Enabled = true);
        ChannelRelay.On(SlideDownWindowComplete).Call(() => arrow.Enabled = false);
    }

    void ShakeWhenHit(string part, Vector3 punch, PunchTriggeredObject.Motion motion)
    {
        // JumpAtWindow starts the wait, and the shake begins LEAP_END later. The impact is thus
        // timed by that one constant for the frame and both lamps.
        var shake = new PunchTriggeredObject
        {
            _punchAmount = punch,
            _motionType = motion,
            _forwardDelay = GiantCEOZedAveveCharacter.LEAP_END,
            _duration = 1.6f,
            _vibrato = 4,
            _Listeners = { PlayForward = JumpAtWindow },
        };
        Locator(part).Object.Add(shake);
    }
}
