/// <summary>
/// Checks that VXCameraRig passes its settings on to the camera, and that origin, scale, listener
/// and recentring fit the device and the scene. Tests for one kind of device go through Enter,
/// which chooses the headset before the scene builds its rig; an empty name gives a flat 2D camera.
/// The others enter a TestScene directly and use the run's own device. Settings are written to the
/// rig and read back from the camera, because the two hold separate values that events keep in
/// step.
/// </summary>
public sealed class CameraRigTests : IDisposable
{
    readonly Run _run = new();

    public CameraRigTests() => Log.IsSilent = true;

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Asks for the instance anew at each use, since a new scene brings a new rig and a stored one
    /// would belong to the scene before.
    /// </summary>
    static VXCameraRig Rig => VXCameraRig.instance;

    [Fact]
    public void Each_setting_reaches_the_camera_and_tells_its_own_followers()
    {
        // Only a 2D camera follows all of them.
        Enter("");
        var camera = Rig.GetCenterEyeCamera()!;
        var events = VXCameraRig.Events;

        Check(value => Rig.clearFlags = value, events.OnClearFlagsChanged, ClearMode.Depth, () => camera.ClearMode);
        Check(value => Rig.cullingMask = value, events.OnCullingMaskChanged, 5u, () => camera.CullingMask);
        Check(value => Rig.backgroundColor = value, events.OnBackgroundColorChanged, Color.WHITE, () => camera.Background);
        Check(value => Rig.nearClipPlane = value, events.OnNearClipPlaneChanged, 0.3f, () => camera.Near);
        Check(value => Rig.farClipPlane = value, events.OnFarClipPlaneChanged, 30, () => camera.Far);
        Check(value => Rig.useOcclusionCulling = value, events.OnOcclusionCullingChanged, false, () => camera.UsesOcclusionCulling);
        Check(value => Rig.depth = value, events.OnDepthChanged, 3, () => camera.Depth);
        Check(value => Rig.stereoConvergence = value, events.OnStereoConvergenceChanged, 4, () => camera.StereoConvergence);
        Check(value => Rig.stereoSeparation = value, events.OnStereoSeparationChanged, 0.07f, () => camera.StereoSeparation);
        Check(value => Rig.sortMode = value, events.OnSortModeChanged, 2, () => camera.OpaqueSortMode);
        Check(value => Rig.fieldOfView = value, events.OnFOVChanged, 80, () => camera.FieldOfView);

        // Sets the same value twice and expects two calls, so a repeated value is announced too
        // and not swallowed. T follows from the value and the camera's property together: an int
        // such as 30 next to a float property makes both float, while the mask needs 5u to stay
        // unsigned.
        static void Check<T>(Action<T> set, VXEvent changed, T value, Func<T> onCamera)
        {
            var calls = 0;
            changed.Subscribe(() => calls++);
            set(value);
            set(value);
            Assert.Equal((value, 2), (onCamera(), calls));
        }
    }

    [Fact]
    public void A_camera_that_was_disabled_misses_a_setting_until_it_changes_again()
    {
        Enter("Orvane");
        var camera = Rig.GetCenterEyeCamera()!;
        var follower = camera.Object.Get<VXCameraBase>()!;
        follower.Enabled = false;
        Rig.farClipPlane = 30;
        follower.Enabled = true;
        // 77 is what the camera had from the scene's placeholder. Enabling the follower does not
        // fetch the 30 it missed; only the next change, to 40, gets through.
        Assert.Equal(77, camera.Far);

        Rig.farClipPlane = 40;
        Assert.Equal(40, camera.Far);
    }

    [Fact]
    public void A_setting_that_changes_each_tick_leaves_no_garbage()
    {
        Enter("Orvane");
        // The increment gives a new value with each call, so the whole way from the setting to the
        // camera is measured.
        Assert.Equal(0, Garbage.Of(static () => Rig.farClipPlane++));
    }

    [Fact]
    public void A_flat_camera_always_has_a_field_of_view()
    {
        Enter("");
        // Set to 90 first, to show that 0 leads to the default of 60 and not back to the last
        // valid angle. The rig must report 60 too, or it would disagree with its camera.
        Rig.fieldOfView = 90;
        Rig.fieldOfView = 0;
        Assert.Equal((60, 60), (Rig.fieldOfView, Rig.GetCenterEyeCamera()!.FieldOfView));
    }

    [Fact]
    public void A_headset_that_only_turns_is_put_at_eye_height()
    {
        Enter("daydream");
        // This device does not report the height of the head, so the rig raises the tracking
        // volume by 1.6 itself.
        Assert.Equal(new Vector3(0, 1.6f, 0), Rig.GetTrackingVolume().LocalPosition);

        // Cleared by hand, so that the check below shows whether choosing the eye as origin adds
        // the height again. It must not.
        Rig.GetTrackingVolume().LocalPosition = Vector3.Zero;
        Rig.SetTrackingOrigin(VXSettings.VXTrackingOrigin.Eye);
        Assert.Equal(Vector3.Zero, Rig.GetTrackingVolume().LocalPosition);
    }

    [Fact]
    public void A_scene_with_a_listener_of_its_own_gets_no_second_one()
    {
        TestScene.Enter("Own", static () => new SceneObject("Ears").Add(new VXAudioListener()));
        Assert.Equal("Ears", Assert.Single(Scenes.FindAll<VXAudioListener>()).Object.Name);
        // The rig knows only a listener it has made itself, so it has none to give here.
        Assert.Null(Rig.GetAudioListener());
    }

    [Fact]
    public void The_VR_camera_copies_the_placeholder_and_goes_with_the_rig()
    {
        TestScene.Enter("One");
        // A single camera means that the placeholder does not stay beside the VR camera that took
        // over its values.
        var camera = Assert.Single(Scenes.FindAll<Camera>());
        Assert.Equal((0.05f, 77, Color.Hex("#123456")), (camera.Near, camera.Far, camera.Background));

        Rig.SetScale(1.5f);
        // Moves the rig along Z only, so the height checked below comes from the scale alone: 1.5
        // times the standing height.
        Rig.Transform.Position = new Vector3(0, 0, 4);
        _run.Tick();
        Assert.Equal(1.5f * Headset.STANDING_HEIGHT, Rig.GetCenter().Position.Y, 0.001f);
        Assert.Equal(Rig.GetCenter().Position, VXAudioListener.instance!.Transform.Position);

        Rig.SetTrackingOrigin(VXSettings.VXTrackingOrigin.Eye);
        _run.Tick();
        // Measured from the eyes, the head itself is the origin and its height is 0, whatever the
        // scale.
        Assert.Equal(0, Rig.GetCenter().Position.Y, 0.001f);

        Rig.ResetScale();
        Assert.Equal(Vector3.One, Rig.Transform.LocalScale);
    }

    [Fact]
    public void Recentring_is_raised_once_and_only_by_an_enabled_camera()
    {
        TestScene.Enter("One");
        // Enters a second scene on purpose: if the camera of the first were still listening, a
        // single reset would be counted twice.
        TestScene.Enter("Two");
        var resets = 0;
        VXCore.Events.OnTrackingReset.Subscribe(() => resets++);
        var camera = Rig.GetCenter().Object.Get<VXCameraOrvane>()!;
        // The expected numbers are totals. The count goes to 1, stays there while the camera is
        // disabled, and goes to 2 when it is enabled again.
        foreach (var (isOn, expected) in ((bool, int)[])[(true, 1), (false, 1), (true, 2)])
        {
            camera.Enabled = isOn;
            VXCore.Internal.ResetTracking();
            _run.Tick();
            Assert.Equal(expected, resets);
        }
    }

    /// <param name="device">The connected headset, if any.</param>
    static void Enter(string device)
    {
        // Has to happen before the scene is entered, because the rig picks its camera for the
        // device it finds then.
        Xr.LoadedDevice = device;
        Xr.IsEnabled = device.Length > 0;
        TestScene.Enter("One");
    }
}
