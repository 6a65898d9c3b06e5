/// <summary>
/// The world of the <see cref="VideoGame"/>. It lies on a layer that only its own camera sees, and leads along the X axis. What there is to
/// see comes from the model, which has the same numbers.
/// </summary>
internal static class VideoGameCourse
{
    /// <summary>
    /// Becomes the runner's maxSpeed in PlaceRunner.
    /// </summary>
    const float SPEED = 4; // metres a second
    const float LAVA_DEPTH = 0.125f; // metres below a pit's edge, as in the model
    const float PICTURE_HEIGHT = 8; // metres
    const int PICTURE_WIDTH = 192,
        PICTURE_LINES = 128;
    /// <summary>
    /// Metres of the course to one picture line: 8 / 128 = 0.0625. At that scale the 192 columns
    /// span 12 m. Text that is sized in multiples of it falls in with the picture's own pixels.
    /// </summary>
    const float PIXEL = PICTURE_HEIGHT / PICTURE_LINES;

    // In metres.
    static readonly Bounds _deadline = new(new Vector3(41, 3, -0.5f), new Vector3(45, 6.5f, 0.5f));

    /// <summary>
    /// A plain square, which the steam, the drips and the swarm's particles share and tint with
    /// their palettes.
    /// </summary>
    [ProcessWide("an outline never changes")]
    static readonly Sprite _pixel = Sprite.FromPath("Pixel", "M0 0L100 0L100 100L0 100Z");

    /// <summary>
    /// From and To are X, Top is Y, in metres from the world's origin. Keep them sorted from left
    /// to right, because PlaceLava compares each floor with the next. Where To is less than the
    /// next From there is a pit (12 to 14, 31 to 33.5, 60 to 62.5). Where the two are equal, at 22
    /// and 52, the ground just steps up by 1 m.
    /// </summary>
    static (float From, float To, float Top)[] Floors =>
        [(-12, 12, 0), (14, 22, 0), (22, 31, 1), (33.5f, 52, 1), (52, 60, 2), (62.5f, 82, 2)];

    /// <param name="at">The runner's start.</param>
    public static VideoGame Place(Transform at, VideoGame game)
    {
        // Root of the whole course. The floors' numbers, the waypoints and the runner's start are
        // all local to it, so the course moves with the given transform.
        var world = new SceneObject("Video game", at);
        // The trampoline and the signs stay where the model has them. The runner's pictures, the
        // swarm's and the progress line are taken out of it and hung below the objects that move
        // them.
        var art = Model.Load("ceo-office/game").Place(world.Transform);
        PlaceGround(world.Transform);
        PlaceLava(world.Transform);
        PlaceTrampoline(art.Part("trampoline"));
        PlaceRunner(world.Transform, art);
        PlaceSwarm(world.Transform, art);
        PlaceCamera(world.Transform, art);
        PlaceSigns(art);
        // The game sits on the root because lava and messages search their parents for it.
        world.Add(game);
        // The layer is set once the pieces are in place. The camera's culling mask and the
        // runner's raycast take in this layer alone, so a piece without it would be neither drawn
        // nor stood upon.
        world.SetLayer(GameLayers.VIDEO_GAME);
        return game;
    }

    /// <summary>
    /// Turns each floor into one box collider, all on a single object. The floors have no art here,
    /// so a changed number has to be changed in the model too.
    /// </summary>
    static void PlaceGround(Transform world)
    {
        var ground = new SceneObject("Ground", world);
        foreach (var (from, to, top) in Floors)
        {
            // The box reaches 6 m down from the floor's top and is 1 m thick around Z = 0. The
            // floor (14, 22, 0) gives the centre (18, -3, 0) and the size (8, 6, 1). The lava ends
            // 3 m below the top, so the pit's walls go deeper than it does.
            var bounds = new Bounds(new Vector3(from, top - 6, -0.5f), new Vector3(to, top, 0.5f));
            ground.Add(
                new BoxCollider
                {
                    Centre = bounds.Centre,
                    Size = bounds.Size,
                    Friction = 0,
                }
            );
        }
    }

    /// <summary>Hot coffee in every pit, and a deadline overhead.</summary>
    static void PlaceLava(Transform world)
    {
        // Pairs each floor with its right neighbour, so six floors give five pairs, of which three
        // enclose a pit.
        foreach (var (before, after) in Floors.Zip(Floors.Skip(1)))
        {
            // Only a real gap gets lava, and its level is measured from the floor before it.
            // Between 31 and 33.5 with a top of 1, the box is 2.5 m wide and reaches from Y = -2
            // up to 0.875.
            if (after.From > before.To)
                PlaceLava(
                    world,
                    new Bounds(new Vector3(before.To, before.Top - 3, -0.5f), new Vector3(after.From, before.Top - LAVA_DEPTH, 0.5f)),
                    Steam(after.From - before.To)
                );
        }

        // The deadline is deadly in the same way, but hangs in the air. Its lower edge is at Y = 3
        // over a floor at 1, so the runner, 0.9 m tall, passes with 1.1 m to spare and is hit only
        // if he jumps higher.
        PlaceLava(world, _deadline, Drips(_deadline.Size.X));
    }

    /// <summary>
    /// Makes one deadly box, for pits and deadline alike. The bounds are in the world's local
    /// metres. The particles must be a new system each time, since they are added to an object
    /// here.
    /// </summary>
    static void PlaceLava(Transform world, Bounds bounds, ParticleSystem particles)
    {
        var lava = new SceneObject("Lava", world);
        lava.Transform.LocalPosition = bounds.Centre;
        lava.Add(new BoxCollider { Size = bounds.Size, IsTrigger = true });
        // The particles get an object of their own, as VideoGameLava switches that object on and
        // off. On the lava's object this would switch off the trigger as well.
        var surface = new SceneObject("Particles", lava.Transform);
        // Falling particles start at the box's lower face, others at its upper one. The deadline
        // is 3.5 m high, so its drips start 1.75 m below its centre. The -0.3 brings them nearer
        // to the camera, which looks from negative Z.
        surface.Transform.LocalPosition = new Vector3(0, particles.Gravity > 0 ? -bounds.Size.Y / 2 : bounds.Size.Y / 2, -0.3f);
        lava.Add(new VideoGameLava { _VideoGameCharacterData = OfficeCast.Runner, _ParticleSystem = surface.Add(particles) });
    }

    /// <summary>
    /// The rate grows with the width, so every pit steams equally densely: 10 particles a second
    /// over 2 m, 12.5 over 2.5 m.
    /// </summary>
    static ParticleSystem Steam(float width) =>
        new()
        {
            Emitter = new() { Shape = EmitterShape.Box, BoxSize = new Vector3(width, 0, 0) },
            Sprites = [_pixel],
            IsLooping = true,
            Rate = 5 * width,
            Lifetime = new(0.5f, 1),
            Speed = new(0.6f, 1.4f),
            Size = new(0.1f, 0.2f),
            Palette = [Color.Hex("#F2D8B0"), Color.Hex("#C98A5A")],
        };

    /// <summary>
    /// The drips have no speed of their own, so gravity alone moves them. That it is above 0 is
    /// also what makes PlaceLava put them at the lower edge; keep it positive.
    /// </summary>
    static ParticleSystem Drips(float width) =>
        new()
        {
            Emitter = new() { Shape = EmitterShape.Box, BoxSize = new Vector3(width, 0, 0) },
            Sprites = [_pixel],
            IsLooping = true,
            Rate = 3 * width,
            Lifetime = 0.45f,
            Speed = 0,
            Gravity = 0.6f,
            Size = 0.12f,
            Palette = [Color.Hex("#FFB03C"), Color.Hex("#E8404E")],
        };

    /// <summary>
    /// The trigger stands from the trampoline's origin to 8 m above it, as high as the whole
    /// picture, so that a jump still ends in it.
    /// </summary>
    static void PlaceTrampoline(SceneObject trampoline)
    {
        trampoline.Add(
            new BoxCollider
            {
                Centre = new Vector3(0, 4, 0),
                Size = new Vector3(0.6f, 8, 1),
                IsTrigger = true,
            }
        );
        // The progress line looks the trampoline up by this ID to learn where the course ends, and
        // the runner is given the same ID.
        trampoline.Add(new VXInstanceID { _Data = OfficeIds.Trampoline });
        trampoline.Add(new VideoGameTrampoline { _VideoGameCharacterData = OfficeCast.Runner });
    }

    static void PlaceRunner(Transform world, SceneObject art)
    {
        // The runner faces along the course, and his pictures face the camera.
        var runner = new SceneObject("Runner", world) { Transform = { LocalRotation = Rotations.Euler(0, 90, 0) } };
        // The quarter turns cancel out, 90 - 90 = 0, so the pictures stand in the world as if the
        // runner weren't turned.
        var pictures = new SceneObject("Pictures", runner.Transform) { Transform = { LocalRotation = Rotations.Euler(0, -90, 0) } };
        // The size is in the runner's turned axes: 0.6 m along the course and 0.4 m across it. The
        // box begins at his origin, which is thus at his feet. Neither he nor the ground has
        // friction, so rubbing against a floor or a step doesn't slow him.
        runner.Add(
            new BoxCollider
            {
                Centre = new Vector3(0, 0.45f, 0),
                Size = new Vector3(0.4f, 0.9f, 0.6f),
                Friction = 0,
            }
        );
        // The frozen axes keep him upright and on the plane Z = 0, where floors and lava are. Lava
        // and trampoline recognise him by this body's Id and look for it on the character's own
        // object, so it has to stay there.
        var body = runner.Add(
            new Body
            {
                IsKinematic = true,
                AngularDrag = 0,
                FrozenAxes = FrozenAxes.Rotation | FrozenAxes.PositionZ,
            }
        );
        // Origin of the runner's raycast, 0.1 m above his feet, so that it doesn't begin in the
        // floor that he stands on. The cast ignores triggers; lava, trampoline and swarm are on
        // the same layer and would count as hits.
        var soles = new SceneObject("Soles", runner.Transform) { Transform = { LocalPosition = new Vector3(0, 0.1f, 0) } };

        var (stand, run, jump, dead) = (Picture("runner"), Picture("runner_step"), Picture("runner_jump"), Picture("runner_dead"));
        // AlwaysAnimate keeps the graph running while no camera draws the pictures.
        pictures.Add(new Animator(VideoGameCharacterAnim.CreateGraph()) { CullingMode = AnimatorCullingMode.AlwaysAnimate });
        var anim = runner.Add(new VideoGameCharacterAnim());
        pictures.Add(new AnimControlledProps { _Anim = anim, _Props = [new(stand, true), new(run), new(jump), new(dead)] });
        var character = runner.Add(
            new VideoGameCharacter
            {
                _Data = OfficeCast.Runner,
                _Anim = anim,
                _ArtContainer = pictures,
                _MovementSettings = new(maxSpeed: SPEED),
                _Rigidbody = body,
                _TrampolineID = OfficeIds.Trampoline,
                _gameTVID = OfficeIds.Television,
                _jumpVector = new Vector3(0, 6, 0),
                _raycastSettings = new()
                {
                    _Origin = soles.Transform,
                    _distance = 0.2f,
                    _radius = 0.1f,
                    _LayerMask = Layers.Mask(GameLayers.VIDEO_GAME),
                    _QueryTriggers = TriggerMode.Ignore,
                },
                _Listeners = { OnButtonPressed = OfficeChannels.ConsoleButtonPushed },
            }
        );
        // Lava, trampoline, progress line, swarm and camera are given the same OfficeCast.Runner,
        // not a reference to this object; the first three look him up through CharacterManager.
        runner.Add(new CharacterRegistrator { _Character = character });

        SceneObject Picture(string part)
        {
            var picture = art.Part(part);
            picture.Transform.SetParent(pictures.Transform);
            return picture;
        }
    }

    static void PlaceSwarm(Transform world, SceneObject art)
    {
        var swarm = new SceneObject("Swarm", world);
        // Half a metre in radius and kept 0.5 m above the runner's origin by the offset below,
        // which is about the middle of his box.
        swarm.Add(new SphereCollider { Radius = 0.5f, IsTrigger = true });
        var cloud = new SceneObject("Cloud", swarm.Transform);
        SceneObject[] beats = [art.Part("swarm_up"), art.Part("swarm_down")];
        // Without the world pose, the pictures take their local pose over to the cloud and so
        // travel with the swarm.
        foreach (var beat in beats)
            beat.Transform.SetParent(cloud.Transform, keepWorldPose: false);

        // Shows the two beats in turn, 0.09 s each, so a full wing beat takes 0.18 s. The renderer
        // must be on the part itself.
        cloud.Add(new SpriteFrames { _frames = [.. beats.Select(beat => beat.Get<Renderer>()!)], _frameTime = 0.09f });
        // The inner calls to Add run first, so body and particles are in place before the swarm's
        // component. The waypoints are children of the world, not of the swarm, or they would move
        // along with it. Their order is the path's order, in metres of the course.
        swarm.Add(
            new VideoGameBeeSwarm
            {
                _Rigidbody = swarm.Add(new Body { IsKinematic = true }),
                _VideoGameCharacterData = OfficeCast.Runner,
                _ParticleSystem = cloud.Add(
                    new ParticleSystem
                    {
                        Emitter = new() { Shape = EmitterShape.Sphere, Radius = 0.4f },
                        Sprites = [_pixel],
                        IsLooping = true,
                        Rate = 12,
                        Lifetime = 0.7f,
                        Speed = 0.2f,
                        Gravity = 0.1f,
                        Size = 0.1f,
                        Palette = [Color.Hex("#FFF6E2"), Color.Hex("#6FC3FF")],
                    }
                ),
                _introPathLocations =
                [
                    .. (
                        (Vector2[])[new(-9, 2), new(-2, 2.1f), new(3.5f, 2), new(4.6f, 1), new(3, 1.6f), new(0, 1.9f), new(-5, 0.5f)]
                    ).Select(place =>
                        new SceneObject("Waypoint", world) { Transform = { LocalPosition = new Vector3(place, 0) } }.Transform
                    ),
                ],
                _offsetFromCharacter = new Vector3(0, 0.5f, 0),
                _followSpeed = new Vector3(1.2f, 4, 0),
            }
        );
    }

    /// <summary>
    /// The picture is 8 m high and, at 192 to 128, 12 m wide. From 10 m before the course, Near and
    /// Far take in Z from -9 to 10.
    /// </summary>
    static void PlaceCamera(Transform world, SceneObject art)
    {
        var camera = new SceneObject("Game camera", world);
        // The television finds its camera by an instance ID and shows its texture.
        camera.Add(new VXInstanceID { _Data = OfficeIds.GameCamera });
        camera.Add(
            new VideoGameCamera
            {
                _VideoGameCharacterData = OfficeCast.Runner,
                _Camera = camera.Add(
                    new Camera
                    {
                        Target = new Texture("NEXT LEVEL", PICTURE_WIDTH, PICTURE_LINES),
                        OrthographicHeight = PICTURE_HEIGHT,
                        Near = 1,
                        Far = 20,
                        Background = Color.Hex("#2B2358"),
                        CullingMask = Layers.Mask(GameLayers.VIDEO_GAME),
                        UsesOcclusionCulling = false,
                        Depth = -1,
                    }
                ),
                // Low, which keeps the ground above the hand that waits at the console's button.
                _offset = new Vector3(2, 0.9f, -10),
                _Listeners =
                {
                    OnConsolePowerUpdated = OfficeChannels.ConsolePowerUpdated,
                    OnPlayerNearGameConsole = OfficeChannels.AtConsole,
                },
            }
        );
        PlaceMessages(camera);
        PlaceProgress(camera, art);
    }

    /// <summary>
    /// Gameplay has no entry, so VideoGameMessage hides all four while the game is played.
    /// </summary>
    static void PlaceMessages(SceneObject camera)
    {
        camera.Add(
            new VideoGameMessage
            {
                _messages =
                [
                    Message(VideoGame.State.StartMenu, "Apply"),
                    Message(VideoGame.State.Intro, "Run"),
                    Message(VideoGame.State.Lose, "Fired"),
                    Message(VideoGame.State.Win, "Promoted"),
                ],
            }
        );

        // Hangs the text below the camera, so that it stands still in the picture: 1.75 m above
        // the middle, and 2 m ahead, which is beyond Near and before the course. Each of its
        // pixels covers two by two of the picture's.
        VideoGameMessage.Message Message(VideoGame.State state, string term)
        {
            var message = new SceneObject($"Message {state}", camera.Transform)
            {
                Transform = { LocalPosition = new Vector3(0, 1.75f, 2) },
            };
            PixelText.Place(
                message.Transform,
                new PixelText
                {
                    _term = $"OfficeGame_{term}",
                    _pixelSize = 2 * PIXEL,
                    _color = Color.Hex("#FFF6E2"),
                    _ground = Color.Hex("#1B1633"),
                }
            );
            return new(state, message);
        }
    }

    /// <summary>A line along the picture's upper edge.</summary>
    static void PlaceProgress(SceneObject camera, SceneObject art)
    {
        var (line, marker) = (art.Part("progress"), art.Part("progress_marker"));
        line.Transform.SetParent(camera.Transform);
        // The picture's upper edge is 4 m above its middle, so the line lies 0.5625 m, or nine
        // pixels, below it.
        line.Transform.LocalPosition = new Vector3(0, 3.4375f, 2);
        // The marker moves in the line's own space, from -4 to 4 for a length of 8.
        marker.Transform.SetParent(line.Transform);
        line.Add(
            new VideoGameProgress
            {
                _VideoGameCharacterData = OfficeCast.Runner,
                _TrampolineID = OfficeIds.Trampoline,
                _marker = marker.Transform,
                _length = 8,
            }
        );
    }

    static void PlaceSigns(SceneObject art)
    {
        (string, string)[] signs =
        [
            ("junior_text", "Junior"),
            ("senior_text", "Senior"),
            ("no_jumping_text", "NoJumping"),
            ("deadline_text", "Deadline"),
        ];
        // Each sign's text hangs on a part of the model and has pixels exactly as large as the
        // picture's.
        foreach (var (part, term) in signs)
            PixelText.Place(
                art.Part(part).Transform,
                new PixelText
                {
                    _term = $"OfficeGame_{term}",
                    _pixelSize = PIXEL,
                    _color = Color.Hex("#1B1633"),
                }
            );
    }
}
