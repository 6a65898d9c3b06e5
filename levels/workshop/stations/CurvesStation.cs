/// <summary>
/// A pipe along a spline, with a bulge that travels through it. A rope whose post the slider moves. A jelly to poke.
/// A camera that the button sends along its line, trailing a cable, with its picture on the monitor.
/// </summary>
internal sealed class CurvesStation : WorkshopStation
{
    /// <summary>
    /// Set by the first step of Build. Part reads it, so the Place methods that look up parts can't
    /// run before that.
    /// </summary>
    SceneObject _set = null!;

    public override void Build()
    {
        _set = Model.Load("workshop/curves").Place(Bench);
        PlacePipe();
        PlaceRope();
        PlaceJelly();
        PlaceCamera();
    }

    void PlacePipe()
    {
        var pipe = Place("Pipe", Bench);
        var path = Spline.Through(
            pipe,
            new(-0.98f, 0, 0.2f),
            new(-0.97f, 0.16f, 0.2f),
            new(-0.8f, 0.24f, 0.2f),
            new(-0.6f, 0.28f, 0.21f),
            new(-0.53f, 0.42f, 0.24f),
            new(-0.65f, 0.52f, 0.27f),
            new(-0.76f, 0.4f, 0.3f),
            new(-0.66f, 0.25f, 0.32f),
            new(-0.48f, 0.22f, 0.3f),
            new(-0.31f, 0.16f, 0.28f),
            new(-0.3f, 0, 0.28f)
        );
        var renderer = pipe.Add(new MeshRenderer { Material = Material.Opaque.With(Surface.SWELL), Color = Color.Hex("#3F8C8C") });
        // The tube takes the renderer and the spline made above, so both must exist first.
        pipe.Add(
            new SplineTubeRenderer
            {
                _Spline = path,
                _Filter = renderer,
                _radius = 0.028f,
                _sides = 14,
                _segments = 140,
                _featureUV = true,
            }
        );
        // Names and values pair up by position: _BulgeHeight gets 0.022, _BulgeLength 0.045 and
        // _MaxDisplacement 0.03. Add or remove them together.
        pipe.Add(
            new GPUInstancedFloat
            {
                _Renderers = [renderer],
                _instancedProperties = ["_BulgeHeight", "_BulgeLength", "_MaxDisplacement"],
                _values = [0.022f, 0.045f, 0.03f],
            }
        );

        var (locations, sizes) = (ShaderProperty.Id("_DuvuvLocations"), ShaderProperty.Id("_BulgeVisibilities"));
        // The phase is passed on unchanged as the bulge's location, so one beat of five seconds is
        // one trip through the pipe.
        pipe.Add(new Metronome(seconds: 5, phase =>
            {
                renderer.Properties.Set(locations, phase);
                // The bulge's size is a sine, steepened four times and capped at 1. It is 0 at
                // phases 0 and 1, and full from about 0.08 to 0.92, so the bulge has shrunk away
                // when it jumps from the end of the pipe back to the start.
                renderer.Properties.Set(sizes, Math.Min(1, 4 * MathF.Sin(phase * MathF.PI)));
            }));
    }

    void PlaceRope()
    {
        var slid = Channel<TwoFloatEventData>("Curves_SliderMoved");
        var post = Part("post");
        // Kept from before any move, because each move is measured from here and not from where
        // the post stands. Otherwise the shifts would add up.
        var home = post.LocalPosition;

        Controls.Place(
            "slider",
            Part("slider_place"),
            new AnchoredSlider { _Movement = Controls.SliderTravel, _Delegates = { OnMove = slid } }
        );
        // Stretches the slider's value by 1.4 towards negative X: a value of 0.1 puts the post
        // 0.14 from home.
        ChannelRelay.On(slid).Call(move => post.LocalPosition = home - Vector3.UnitX * (1.4f * move.Item1));

        // The hook hangs under the post, and the rope takes it as its end, so moving the post is
        // enough to move the rope.
        var hook = Place("Hook", post).Transform;
        hook.LocalPosition = new Vector3(0, 0.258f, 0);
        var rope = Place("Rope", Bench);
        var tube = rope.Add(
            new ComputeBezierTube
            {
                _Filter = rope.Add(new MeshRenderer { Color = Color.Hex("#B9475C") }),
                _radius = 0.013f,
                _segments = 24,
            }
        );
        rope.Add(
            new Rope
            {
                _Tube = tube,
                _Start = Locator("Fixed hook", -0.8f, 0.258f, -0.06f),
                _End = hook,
                _length = 0.58f,
            }
        );
    }

    void PlaceJelly()
    {
        var poked = Channel("Curves_JellyPoked");
        var jelly = Part("jelly").Object;
        // One point serves both the mesh, as the place to dent, and the button, as the place of
        // the touch, so the dent appears where the finger presses.
        var fingertip = Locator("Fingertip", 0.12f, 0.15f, -0.095f);

        var mesh = jelly.Add(
            new JellyMesh
            {
                _Filter = jelly.Get<MeshRenderer>()!,
                _testPressurePoint = fingertip,
                _testRadius = 0.2f,
                _testPressureAmt = 55,
            }
        );
        // Kinematic, so that a poke can't push the jelly off the bench.
        jelly.Add(new Body { IsKinematic = true });
        jelly.Add(
            new PushButton
            {
                _ButtonMoveParams = new() { moveTime = 0.1f },
                _deactivateAutomatically = true,
                _TouchOverrideLocation = fingertip,
                _distanceToActivate = 0.085f,
                _EventDelegates = { OnActivate = poked },
            }
        );
        jelly.SetLayer(GameLayers.INTERACTABLE);
        // The dent uses the test point, radius and pressure given to the mesh above, so each poke
        // looks the same however hard it is.
        ChannelRelay
            .On(poked)
            .Call(mesh.ApplyPressureAtTestPoint)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Collide_Goop", jelly.Transform));
    }

    void PlaceCamera()
    {
        var pushed = Channel("Curves_ButtonPushed");
        var (body, screen) = (Part("camera"), Part("screen").Object);
        // Used for the first still picture and for the whole flight, so the view does not jump
        // when the camera sets off.
        var target = Locator("Jelly's middle", 0.12f, 0.1f, -0.02f);

        var track = Place("Camera track", Bench);
        var path = Spline.Through(
            track,
            new(0.34f, 0.33f, 0.14f),
            new(0.13f, 0.37f, 0.24f),
            new(-0.08f, 0.3f, 0.17f),
            new(-0.17f, 0.2f, -0.03f),
            new(-0.06f, 0.14f, -0.22f)
        );
        var line = track.Add(new Line { Width = 0.004f, ColorGradient = new(Color.Hex("#FFF6E4"), Palette.Amber) });
        // Gives the line its 48 points before the spline renderer receives it. They are all zero
        // here; their places come from the path.
        line.SetPoints(new Vector3[48]);
        track.Add(new SplineLineRenderer { _Spline = path, _LineRenderer = line });

        // The camera must not see the screen that it draws on.
        var picture = new Texture("Monitor", 256, 192);
        // Puts the screen and the track on one layer and keeps its number for the camera's mask,
        // so the drawn line stays out of the picture too.
        var unseen = screen.Layer = track.Layer = Layers.Find(GameLayers.NO_COLLISION);
        screen.Get<Renderer>()!.Properties.Set(ShaderProps.MAIN_TEX, picture);
        // Starts disabled, so it draws only when asked to or while it flies. The mask has each bit
        // set but one: if unseen were 9, bit 9 would be clear and that layer skipped.
        var camera = body.Object.Add(
            new Camera
            {
                Enabled = false,
                Target = picture,
                FieldOfView = 42,
                Near = 0.02f,
                Far = 4,
                Depth = -1,
                CullingMask = ~(1u << unseen),
            }
        );
        var flight = body.Object.Add(
            new SplineCamera
            {
                _Camera = camera,
                _Spline = path,
                _duration = 5,
                _movementEase = Ease.InOutSine,
                _Waypoints =
                [
                    new()
                    {
                        lookType = SplineCamera.LookType.FollowTarget,
                        lookTarget = target,
                        lookLerpSpeed = 12,
                    },
                ],
            }
        );
        // Poses the camera at the start of its path before asking for a single picture. Without
        // that request the monitor would have nothing to show until the first push, as the camera
        // is disabled.
        body.Position = path.GetPoint(0);
        body.LookAt(target.Position);
        camera.RequestRender();
        PlaceCable(body);

        // Flipped before it is used, so the first push flies forward, the second back, and so on.
        var isForward = false;
        Controls.PlaceButton("button_large", Part("button_place"), pushed, clicks: false);
        // Stops a flight that is still under way before the next one starts, so a push halfway
        // turns the camera round instead of running two moves at once.
        ChannelRelay.On(pushed).Call(flight.StopMovement).Call(() => flight.PlayMovement(isForward = !isForward));
        // A second camera is dear, so it draws only while it moves.
        ChannelRelay.On(flight.OnMovementUpdated).Call(alpha => camera.Enabled = alpha is > 0 and < 1);
    }

    /// <summary>The cable's last control point is a child of the camera, which is all that it takes to follow.</summary>
    void PlaceCable(Transform camera)
    {
        var cable = Place("Cable", Bench, new MeshRenderer { Color = Color.Hex("#F2C14B") });
        // Two points only: the first stays on the bench, the second is handed to the camera below.
        var spline = Spline.Through(cable, new(0.3f, 0.03f, 0.35f), new(0.3f, 0.45f, 0.35f));
        var plug = spline.ControlPoints[^1].Point;
        plug.SetParent(camera);
        // Set after the change of parent, because this pose is relative to the camera.
        plug.SetLocalPose(new Vector3(0, 0, -0.078f), Quaternion.Identity);
        // Unlike the pipe, this spline changes during play, so it needs the runtime renderer.
        // Updating late lets the tube be rebuilt after the camera has moved in that frame, which
        // keeps the plug from trailing behind.
        cable.Add(
            new RuntimeSplineTubeRenderer
            {
                _Spline = spline,
                _radius = 0.005f,
                _sides = 6,
                _segments = 28,
                _updateType = RuntimeSplineTubeRenderer.UpdateType.LateUpdate,
            }
        );
    }

    Transform Part(string name) => _set.Part(name).Transform;
}
