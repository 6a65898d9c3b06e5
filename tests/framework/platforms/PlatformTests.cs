/*
 * Checks how scenes, objects, render scale, arm model and controller maps follow the headset and
 * controller in use. Each test works on a fresh run, changes the simulated device or adds a
 * component, and reads the outcome from the rig, the scene list or the device. Device state that a
 * component reads on arrival is set before its scene is entered.
 */
using Vorlix.Input;

public sealed class PlatformTests : IDisposable
{
    readonly Run _run = new();

    public PlatformTests() => Log.IsSilent = true;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_scene_can_wait_for_the_headset_before_the_next_one_begins()
    {
        // Without a device when Boot is entered, the waiting component has to hold the scene.
        Xr.LoadedDevice = "";
        Xr.IsEnabled = false;
        Scenes.Add(new TestScene("Boot", static () => new SceneObject("Boot").Add(new VXWaitForPlatform())), new TestScene("Next"));
        TestScene.Enter("Boot");
        _run.Tick();
        Assert.Equal("Boot", Scenes.Active.Name);

        (Xr.LoadedDevice, Xr.IsEnabled) = ("Orvane", true);
        // The change of scene is given two ticks after the headset appears.
        _run.Tick();
        _run.Tick();
        Assert.Equal("Next", Scenes.Active.Name);
        Assert.True(VXCameraRig.instance.GetCenterEyeCamera()!.IsHeadTracked);
    }

    /// <summary>
    /// The object is off when exactly one of these holds: the headset is listed, or the selection
    /// is inverted. The run's headset is the Solo 2, so listing the Tether without inversion leaves
    /// the object on.
    /// </summary>
    [Theory]
    [InlineData(VRHeadset.OrvaneSolo2, false, false)]
    [InlineData(VRHeadset.OrvaneSolo2, true, true)]
    [InlineData(VRHeadset.OrvaneTether, false, true)]
    [InlineData(VRHeadset.OrvaneTether, true, false)]
    internal void Objects_can_be_disabled_on_some_headsets(VRHeadset headset, bool isInverted, bool isActive)
    {
        TestScene.Enter("One");
        var thing = new SceneObject("Thing");
        new SceneObject("Rule").Add(
            new ToggleObjectByPlatform
            {
                _headsets = [headset],
                _invertSelection = isInverted,
                _objectsToDisable = [thing],
            }
        );
        // There is no tick before this check, so the rule has to act while it is being added.
        Assert.Equal(isActive, thing.ActiveSelf);
    }

    [Fact]
    public void The_render_scale_drops_at_expensive_points_on_headsets_that_need_it()
    {
        TestScene.Enter("One");
        var (cheap, dear) = (AddPoint("Cheap"), AddPoint("Dear"));
        // Taken before a point lowers the scale, as the base for both expectations.
        var scale = VXSettings.GetConfiguredRenderscale();
        // This rule is for another headset and must stay idle; its 0.1 would show in the scale if
        // it acted.
        new SceneObject("Other").Add(
            new VXTeleportPointPerformance
            {
                _headsets = [VRHeadset.None],
                _points = [dear.Data],
                _renderscalePercentage = 0.1f,
            }
        );
        var own = new SceneObject("Own").Add(
            new VXTeleportPointPerformance { _headsets = [VXCore.GetActiveHeadset()], _points = [dear.Data] }
        );
        _run.Tick();
        // The arguments are the point left and the point reached, so this arrives at the expensive
        // one and the scale falls to 0.8 of the configured value.
        VXTeleportManager.OnTeleportFadedToBlack.Run(cheap, dear);
        Assert.Equal(0.8f * scale, Xr.EyeTextureScale, 0.001f);
        VXTeleportManager.OnTeleportFadedToBlack.Run(dear, cheap);
        Assert.Equal(scale, Xr.EyeTextureScale, 0.001f);

        VXTeleportManager.OnTeleportFadedToBlack.Run(cheap, dear);
        // Destroyed while the scale is lowered, the component has to restore it, as no later
        // teleport would.
        own.Object.Destroy();
        _run.Tick();
        Assert.Equal(scale, Xr.EyeTextureScale, 0.001f);

        static VXTeleportPoint AddPoint(string name) =>
            new SceneObject(name).Add(new VXTeleportPoint { _Data = new VXTeleportPointData { Name = name } });
    }

    [Fact]
    public void A_3DOF_controller_follows_the_arm_model()
    {
        TestScene.Enter("One");
        var arm = VXCameraRig.instance.GetTrackingVolume().Object.Add(new VX3DOFArmModel());
        arm.Initialize();
        _run.Tick();
        var hand = VXTracking.GetTransformForNode(VXNode.Controller3DOF)!;
        Assert.Near(new Vector3(-0.22f, 1.2f, 0.225f), hand.Position);
        // The controller and the pointer source are pitched 20 degrees apart.
        Assert.Equal(20, Vectors.Angle(hand.Forward, arm.GetPointerSourceTransform().Forward), 0.01f);

        // Changing hands mirrors X from -0.22 to 0.22.
        VXInput.Events.Internal.UpdateHandedness(VXInput.Mobile3DOFHandedness.Right);
        Assert.Equal(0.22f, hand.Position.X, 0.001f);
        arm.ToggleCenteredAlignment(true);
        // The same hand is announced again because the alignment is applied when handedness is
        // updated.
        VXInput.Events.Internal.UpdateHandedness(VXInput.Mobile3DOFHandedness.Right);
        Assert.Equal(0, hand.Position.X, 0.001f);
    }

    [Fact]
    public void Every_known_controller_can_be_made_and_has_a_settings_file_of_its_own()
    {
        string[] files =
        [
            VXController_Emulator_Keyboard.instance.GetFileName(),
            .. new VXControllerBase<HmdInput.RawButton>[]
            {
                VXController_Orvane_SoloLeft.instance,
                VXController_Orvane_SoloRight.instance,
                VXController_Orvane_WandLeft.instance,
                VXController_Orvane_WandRight.instance,
                VXController_Orvane_ViveControllerLeft.instance,
                VXController_Orvane_ViveControllerRight.instance,
                VXController_Orvane_PhoneVRController.instance,
                VXController_Orvane_PhoneVRTouchpad.instance,
                VXController_Orvane_Remote.instance,
                VXController_Orvane_Gamepad.instance,
            }.Select(map => map.GetFileName()),
        ];
        // The keyboard and ten controller maps make 11 names; two maps sharing a file would lower
        // the count.
        Assert.Equal(11, files.Distinct().Count());
        // One button may map to several raw ones, and their order counts: the right touchpad comes
        // first.
        Assert.Equal(
            [HmdInput.RawButton.RTouchpad, HmdInput.RawButton.LTouchpad],
            VXInput.GetRawButtons(VXInput.Button.Action1, VXController_Orvane_PhoneVRController.instance.GetLookupTable())!
        );
    }
}
