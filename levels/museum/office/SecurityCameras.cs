/// <summary>Hangs the museum's cameras, wired to its alarm.</summary>
internal static class SecurityCameras
{
    /// <param name="mount">Its up axis points out of the ceiling or wall, into which the camera is screwed.</param>
    /// <param name="point">Where the player is watched.</param>
    /// <param name="light">The colour of its spotlight.</param>
    public static SecurityCamera Place(Transform mount, VXTeleportPointData point, Color light)
    {
        var model = Model.Load(EgyptWing.THINGS).Place("camera", mount);
        var body = model.Part("camera_body").Transform;
        // Hung from the camera's body, so the cone swings along as the arm turns that body.
        var cone = Model.Load(EgyptWing.THINGS).Place("spotlight", body);
        cone.Get<MeshRenderer>()!.SetInstancedProperty(ShaderProps.COLOR, light);
        // The joints are listed from the mount to the tip. The first turns about Y, up to 170 to
        // either side, and the next two bend about X. The tip's range is 0 to 0, so it can't bend
        // and only ends the chain.
        var arm = model.Add(
            new SimpleIKArm
            {
                _LearningRate = 320,
                _DistanceThreshold = 0.05f,
                _Joints =
                [
                    Joint("camera_turn", Vector3.UnitY, -170, 170),
                    Joint("camera_shoulder", Vector3.UnitX, -60, 60),
                    Joint("camera_elbow", Vector3.UnitX, -70, 70),
                    Joint("camera_tip", Vector3.UnitX, 0, 0),
                ],
            }
        );
        // A child of the mount, not of a joint, or the arm would drag its own target along. The
        // scale flattens its space: under an unscaled mount, local (1, 1, 0) lies 0.3 away along X
        // but only 0.12 along Y.
        var wandering = new SceneObject("Arm targets", mount).Transform;
        (wandering.LocalPosition, wandering.LocalScale) = (new Vector3(0, -0.45f, 0), new Vector3(0.3f, 0.12f, 0.3f));
        // The cap's channels are raised at the staff door and the enabling ones by the office's
        // lever, so one event reaches all cameras placed here.
        return model.Add(
            new SecurityCamera
            {
                _CameraBody = body,
                _Eye = model.Part("camera_eye").Transform,
                _ExclamationLocation = model.Part("camera_alert").Transform,
                _RobotArm = arm,
                _ArmTargetCenter = wandering,
                _TeleportPointToTrack = point,
                _spotlight = cone,
                _Listeners =
                {
                    OnPlayerWearGuardHat = AnnexChannels.CapOn,
                    OnPlayerTakeOffGuardHat = AnnexChannels.CapOff,
                    OnSecurityEnabled = AnnexChannels.SecurityEnabled,
                    OnSecurityDisabled = AnnexChannels.SecurityDisabled,
                    OnSecurityTriggered = SecurityChannels.TriggeredBy,
                    OnSecurityReset = SecurityChannels.Reset,
                },
            }
        );

        SimpleIKJoint Joint(string part, Vector3 axis, float min, float max) => SimpleIKJoint.AddTo(model.Part(part), axis, min, max);
    }
}
