/// <summary>Builds what the player sees on looking down: a waistcoat and round, legless trousers. Neither has a collider.</summary>
internal static class OutfitBuilder
{
    const string MODEL = "common/body";

    // Metres above the floor, standing.
    const float EYES = Headset.STANDING_HEIGHT,
        HIPS = Player.HIP_HEIGHT_PERCENT * EYES,
        NECK = EYES - 0.15f;

    /// <summary>Degrees by which the torso bows after the gaze, which draws the belly out of the way.</summary>
    const float MAX_BOW = 4;

    /// <summary>Within a tick the components run in the order in which they are added here.</summary>
    public static void Place(Player player)
    {
        // The lower body gets no parent here, since PlayerIKBody moves it under the camera rig
        // when it is created.
        var (upper, lower) = (new SceneObject("Upper body", player.Transform), new SceneObject("Lower body"));
        var torso = Bone("Torso", upper.Transform, 0);
        var trousers = Model.Load(MODEL).Place("trousers").Transform;
        // Added before OutfitFit, so that a newly calibrated scale reaches the trousers in the
        // same tick.
        var calibrator = lower.Add(new PlayerIKBodyCalibrator());
        upper.Add(
            new OutfitFit
            {
                _Torso = torso,
                _Trousers = trousers,
                _Calibrator = calibrator,
            }
        );
        PlaceLowerBody(lower, calibrator, trousers);
        PlaceUpperBody(upper, torso);

        var occlusion = upper.Add(new BodyOcclusion());
        // The pack may be switched off now and shown later, so its inactive renderers count too.
        // Without a pack the list is empty.
        IEnumerable<Renderer> pack = player._FannyPack?.Object.GetAllInChildren<Renderer>(includeInactive: true) ?? [];
        // Both halves must be complete by now: the trousers hang below the lower body only once
        // PlaceLowerBody has run. A renderer added after this loop doesn't fade.
        foreach (var part in upper.GetAllInChildren<Renderer>().Concat(lower.GetAllInChildren<Renderer>()).Concat(pack))
            occlusion.Fade(part);
    }

    /// <summary>
    /// A bone's height is measured from its parent, so the three steps add up to EYES. Were the
    /// eyes at 1.6 m, the hips would be at 1.04 m, the neck 0.41 m above them and the eyes 0.15 m
    /// above the neck.
    /// </summary>
    static void PlaceUpperBody(SceneObject body, Transform root)
    {
        var hips = Bone("Torso hips", root, HIPS);
        var neck = Bone("Torso neck", hips, NECK - HIPS);
        var eyes = Bone("Torso eyes", neck, EYES - NECK);
        var target = new SceneObject("Torso target", body.Transform).Transform;
        Model.Load(MODEL).Place("waistcoat", hips);
        // Only the hips bone turns, and only in pitch, as PlayerBody sets the heading. The neck
        // serves as the eyes because PlayerBody places the target from the neck along the gaze.
        body.Add(
            new LookAtSolver
            {
                Bones = [(hips, 1)],
                Eyes = neck,
                Target = target,
                MaxYaw = 0,
                MaxPitch = MAX_BOW,
            }
        );
        // Comes after the look-at solver, so that the root is shifted once the bow is done and the
        // eyes bone ends at the tracked head.
        body.Add(
            new PlayerBody
            {
                _updateTarget = true,
                _TorsoIKTarget = target,
                _SkeletonRoot = root,
                _PlayerHeadAttachPoint = eyes,
                Bones = new()
                {
                    Hips = hips,
                    Neck = neck,
                    Head = eyes,
                },
            }
        );
    }

    static void PlaceLowerBody(SceneObject body, PlayerIKBodyCalibrator calibrator, Transform trousers)
    {
        var root = Bone("Body root", body.Transform, 0);
        var pelvis = Bone("Body pelvis", root, HIPS);
        var spine = Bone("Body spine", pelvis, 0);
        trousers.SetParent(pelvis, keepWorldPose: false);

        // The hips carry this target, and PlayerIKBody turns it to the hands' heading. The
        // calibrator passes no body tracker and so leaves it there.
        var pelvisTarget = new SceneObject("Pelvis target", body.Transform);
        pelvisTarget.Add(new HipsFollower());
        var targets = new PlayerIKBody.Targets(
            Tracked(VXNode.Head),
            pelvisTarget.Transform,
            Tracked(VXNode.LeftHand),
            Tracked(VXNode.RightHand)
        );
        // The pelvis' rotation weight isn't set here because PlayerIKBody computes it in OnLate.
        var solver = new VRBodySolver
        {
            Pelvis = pelvis,
            Head = Bone("Body eyes", spine, EYES - HIPS),
            Spine =
            {
                HeadTarget = targets.Head,
                PelvisTarget = targets.Pelvis,
                PelvisPositionWeight = 1,
                MinHeadHeight = 0,
                MaxTilt = 18,
            },
            LeftArm = { Target = targets.HandLeft },
            RightArm = { Target = targets.HandRight },
        };
        // The spine bone sits at the height of the hips, so NECK - HIPS puts the shoulders level
        // with the neck, 0.2 m to either side.
        body.Add(
            new PlayerIKBody
            {
                _BodySolver = solver,
                _Calibrator = calibrator,
                _LeftArmAttachPoint = Bone("Left shoulder", spine, NECK - HIPS, x: -0.2f),
                _RightArmAttachPoint = Bone("Right shoulder", spine, NECK - HIPS, x: 0.2f),
                _Targets = targets,
            }
        );
        // Added after the calibrator and PlayerIKBody, so that it solves with the scale, targets
        // and weight that they set in this tick.
        root.Object.Add(solver);
    }

    static Transform Bone(string name, Transform parent, float y, float x = 0) =>
        new SceneObject(name, parent) { Transform = { LocalPosition = new Vector3(x, y, 0) } }.Transform;

    static Transform Tracked(VXNode node) =>
        new SceneObject($"{node} target").Add(new VXTrackedNodeHelper { nodeToAttachWith = node }).Transform;

    /// <summary>Parents its object to the hips, which exist only once the avatar has been created.</summary>
    sealed class HipsFollower : Component
    {
        protected override void OnCreate() => Transform.SetParent(Player.instance!.Hips, keepWorldPose: false);
    }
}
