/*
 * Sets up a filmed message in which the dialogue drives everything else. Build first writes the
 * lines, then places the set, the camera, the key and at last the character, because each later
 * step needs objects from the earlier ones. The lines raise channels that the character listens
 * to, and the start of the tree also sends the camera along its track. The camera and the screen
 * share nothing but a texture: one draws into it and the other shows it.
 */
using static MovementData;

/// <summary>Builds the CEO's video message: his set behind the lobby's west wall, and the camera that films it onto a screen.</summary>
/// <param name="screen">Shows the camera's picture.</param>
/// <param name="bubble">Where the CEO's words appear, beside the screen.</param>
internal sealed class CEOMessage(Transform floor, Renderer screen, Transform bubble) : SceneBuilder
{
    // The backgrounds slide by thousands of their parent's units.
    const float BACKGROUND_UNIT = 0.001f; // metres

    /// <summary>
    /// A copy under another name, so Cast.CEO itself stays unchanged.
    /// </summary>
    public static CharacterRow Row => Cast.CEO with { Name = "CEO on video" };

    /// <summary>The message. Its start and its end raise a channel each.</summary>
    public TextTreeData Tree { get; } =
        new()
        {
            Name = "CEO_Message",
            _Delegates = { OnTreeStarted = Channel("Lobby_MessageStarted"), OnTreeComplete = Channel("Lobby_MessageEnded") },
        };

    public override void Build()
    {
        // Each channel is fetched once and handed both to the line that raises it and to the
        // character that listens, so the two ends cannot drift apart. The key is shown by "Errand"
        // and hidden by "Bring", with "Where" in between.
        var (lensFound, keyShown, keyHidden) = (Channel("Lobby_LensFound"), Channel("Lobby_KeyShown"), Channel("Lobby_KeyHidden"));
        Tree.Remark("On")
            .Gesturing("peer", Row)
            .Remark("Hello", raises: lensFound)
            .Gesturing("wave")
            .Say("Errand", raises: keyShown)
            .Say("Where")
            .Say("Bring", raises: keyHidden)
            .Gesturing("present", Row);

        var stage = Place("CEO's stage", floor).Transform;
        stage.LocalPosition = new Vector3(-12, 0, 0);
        var set = Model.Load("lobby/ceo_set").Place(stage);
        var backgrounds = Place("Backgrounds", set.Transform).Transform;
        // At this scale a slide of 2000 local units moves a background by 2 metres.
        backgrounds.LocalScale = new Vector3(BACKGROUND_UNIT);
        set.Part("wall").Transform.SetParent(backgrounds);
        set.Part("furniture").Transform.SetParent(backgrounds);

        var camera = PlaceCamera(set);
        // As a child of the camera, the key keeps its place in the picture while the camera
        // travels. This is why PlaceCamera has to run first.
        var key = Model.Load(Trophies.MODEL).Place("trophy_key", camera.Transform).Transform;
        key.LocalPosition = new Vector3(0, 0, 0.42f);

        var mark = Place("CEO's mark", stage).Transform;
        mark.LocalRotation = Rotations.Euler(0, 180, 0);
        // The character stands on the set, but its bubble and mouth are given at the screen, so
        // the words belong to the picture that the player sees.
        CharacterBuilder
            .Place(
                Row,
                mark,
                new VideoMessageCEOCharacter
                {
                    _RecordingCamera = camera,
                    _OffScreenLocation = set.Part("off_screen").Transform,
                    _magicKeyTransform = key,
                    _bg1 = set.Part("wall").Transform,
                    _bg2 = set.Part("furniture").Transform,
                    _MessageContainer = set,
                    _Listeners =
                    {
                        OnLookAtCamera = lensFound,
                        OnShowMagicKey = keyShown,
                        OnHideMagicKey = keyHidden,
                    },
                },
                new VideoMessageCEOAnim(),
                new VideoMessageCEOAnimEvents()
            )
            .Speaks(new Speaker(bubble) { Mouth = screen.Transform, Scale = 0.65f }, Tree);
    }

    /// <summary>The camera moves slowly towards the CEO's face, and knocks the lamp askew on its way.</summary>
    Camera PlaceCamera(SceneObject set)
    {
        var picture = new Texture("CEO's message", 320, 240);
        screen.Properties.Set(ShaderProps.MAIN_TEX, picture);

        var face = Place("His face", set.Transform).Transform;
        face.LocalPosition = new Vector3(0, 0.96f, 0);
        // The track runs from 1.9 to 1.02 in front of the face and sinks from 1.05 to 0.96, which
        // is the height of the face, so the last view is level.
        var path = Spline.Through(
            Place("Camera track", set.Transform),
            new(0.2f, 1.05f, -1.9f),
            new(-0.08f, 1, -1.45f),
            new(-0.04f, 0.96f, -1.02f)
        );
        // Starts disabled and is handed to the character as its recording camera. Whatever lies
        // more than 4 units away is cut off, so a deeper set needs a larger Far.
        var camera = new Camera
        {
            Enabled = false,
            Target = picture,
            FieldOfView = 42,
            Far = 4,
            Depth = -1,
        };
        var dolly = new SplineCamera
        {
            _Camera = camera,
            _Spline = path,
            _duration = 4.5f,
            _movementEase = Ease.InOutSine,
            _Waypoints =
            [
                new()
                {
                    // The track also drifts sideways, from 0.2 to -0.08 and back to -0.04, so the
                    // camera has to keep turning to hold the face in view.
                    lookType = SplineCamera.LookType.FollowTarget,
                    lookTarget = face,
                    lookLerpSpeed = 8,
                },
            ],
        };
        Place("Recording camera", set.Transform, camera, dolly);
        var lamp = new RotatorTriggeredObject
        {
            _Movement = Along(MovementAxis.Z, 24),
            _ForwardMoveSettings = { _moveTime = 0.6f, _easeType = Ease.OutBounce },
        };
        set.Part("lamp").Add(lamp);
        // Lamp and clatter hang on the same trigger, at 0.8 of the spline, so that the knock is
        // seen and heard together.
        dolly.Object.Add(
            new SplineCameraTriggeredObjectController
            {
                _SplineCamera = dolly,
                _splineAlphaToTrigger = 0.8f,
                _TriggeredObjects = [lamp, AddClatter()],
            }
        );
        // The tree's initializer sets this channel, which is what the null-forgiving mark relies
        // on.
        ChannelRelay.On(Tree._Delegates.OnTreeStarted!).Call(() => dolly.PlayMovement(forward: true));
        return camera;

        // The component sits on the set, but the sound is located at the screen, where the player
        // sees the lamp tilt.
        AudioTriggeredObject AddClatter() =>
            set.Add(
                new AudioTriggeredObject
                {
                    _AudioName = "Collide_Lamp",
                    _AudioLocation = screen.Transform,
                    _volume = 0.5f,
                }
            );
    }
}
