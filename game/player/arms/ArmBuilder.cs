/// <summary>Builds one of the player's arms: a plain sleeve in the waistcoat's colour.</summary>
internal static class ArmBuilder
{
    /// <summary>
    /// Metres. Short, so that the arm is slack only with the hand at the face; otherwise it leaves the shoulder straight down.
    /// </summary>
    const float LENGTH = 0.3f;

    public static BendyLimb Place(VXInput.Controller controller)
    {
        var arm = new SceneObject(controller == VXInput.Controller.LHandController ? "Left arm" : "Right arm");
        arm.Add(new VXTrackedNodeHelper { nodeToAttachWith = VXNode.TrackingVolume });
        var wrist = Along("Arm end", 1);
        // The mesh hangs from the wrist, so that it stays in the cuff in the frames that are drawn between ticks.
        var sleeve = new SceneObject("Sleeve", wrist.Transform).Add(
            new BendyRenderer
            {
                _color = Color.Hex("#4A50A8"),
                _shading = new Shading(Gloss: 0.2f, Rim: 0.15f),
                _radius = 0.032f,
                _sides = 8,
                _segments = 12,
            }
        );
        var limb = arm.Add(
            new BendyLimb
            {
                _ControllerToTrack = controller,
                _BendyRenderer = sleeve,
                _StartControlPoint = Along("Arm start", 0).Transform,
                _EndControlPoint = wrist.Transform,
                _Joints =
                [
                    Along("Shoulder joint", 0).Add(new BendyJoint()),
                    Along("Elbow joint", 0.5f).Add(new BendyJoint()),
                    Along("Wrist joint", 1).Add(new BendyJoint()),
                ],
                _elbowSpread = 0.38f,
                // The long handle at the shoulder is the sag, which keeps the sleeve below the view until it is well ahead.
                _StartHandle = Handle(
                    "Arm start handle",
                    MovementData.MovementAxis.Z,
                    distance: 0.3f,
                    new(dampingRatio: 0.6f, frequency: 22)
                ),
                _EndHandle = Handle(
                    "Arm end handle",
                    MovementData.MovementAxis.NegZ,
                    distance: 0.18f,
                    new(dampingRatio: 0.8f, frequency: 60)
                ),
            }
        );
        sleeve.Object.Add(new SleeveVisibility { _Renderer = sleeve.Renderer, _Limb = limb });
        return limb;

        SceneObject Along(string name, float share) =>
            new(name, arm.Transform) { Transform = { LocalPosition = new Vector3(0, 0, share * LENGTH) } };

        BendyLimb.BezierHandle Handle(string name, MovementData.MovementAxis axis, float distance, HarmonicMotion.SpringSettings spring) =>
            new()
            {
                _Handle = Along(name, 0).Transform,
                _directionFromControlPoint = axis,
                _minHandleDistAsPercentOfLimb = distance / LENGTH,
                // Shorter on a slack arm than on a taut one, or the sleeve would loop through the view with the hand at the face.
                _maxHandleDistAsPercentOfLimb = 0.4f,
                _springSettings = spring,
            };
    }
}
