/// <summary>
/// One toy for each kind of inverse kinematics. The lamp follows the ball of yarn, and the snake reaches for it while it is carried.
/// One button offers the mitten and takes it back; the other stiffens the finger that points at the cherry.
/// </summary>
internal sealed class LimbsStation : WorkshopStation
{
    const string MODEL = "workshop/limbs";
    const float OFFER_TIME = 2.5f; // seconds
    const float STIFF_TIME = 4; // seconds

    public override void Build()
    {
        var yarn = LooseItems.Place(MODEL, "yarn", Locator("Yarn", 0, 0.042f, -0.08f), mass: 0.1f);
        Model.Load(MODEL).Place("labels", Bench);

        PlaceLamp(Toy("lamp", -0.36f, 0.2f, yaw: 120), yarn.Transform);
        PlaceSnake(Toy("basket", -0.62f, 0, yaw: -40), yarn);
        PlaceWaiter(Toy("waiter", 0.18f, 0.26f, yaw: -40), Button("Offer", 0.27f));
        PlacePointer(Toy("pointer", 0.86f, 0.08f, yaw: 255), Toy("cake", 0.63f, 0.02f), Button("Stiffen", 0.62f));
    }

    /// <summary>
    /// The chain ends at the focus of the light, a little way before the shade, so reaching for the yarn is shining on it.
    /// </summary>
    static void PlaceLamp(SceneObject lamp, Transform yarn)
    {
        var arm = lamp.Add(
            new SimpleIKArm
            {
                _LearningRate = 900,
                _DistanceThreshold = 0.02f,
                _Joints =
                [
                    Joint("lamp_turn", Vector3.UnitY, -170, 170),
                    Joint("lamp_shoulder", Vector3.UnitX, -20, 50),
                    Joint("lamp_elbow", Vector3.UnitX, -40, 30),
                    Joint("lamp_shade", Vector3.UnitX, -60, 50),
                    Joint("lamp_focus", Vector3.UnitX, 0, 0),
                ],
            }
        );
        lamp.Add(new SimpleIKFollowTarget { _Arm = arm, _Target = yarn });

        SimpleIKJoint Joint(string part, Vector3 axis, float min, float max) => SimpleIKJoint.AddTo(lamp.Part(part), axis, min, max);
    }

    /// <summary>At less than full weight the snake keeps some of its curve, also when the yarn is out of its reach.</summary>
    static void PlaceSnake(SceneObject basket, Item yarn)
    {
        var beads = ChainSolver.BonesOf([.. Enumerable.Range(1, 9).Select(number => basket.Part($"bead_{number}").Transform)]);
        var snake = basket.Add(new FABRIKController { _IK = basket.Add(new FABRIKSolver { Bones = beads }) });
        snake.SetTarget(yarn.Transform);
        ChannelRelay
            .On(yarn.InteractiveObject.OnSelectByInteractor)
            .Call(() => snake.BlendPositionWeight(0.75f, 0.9f, blendEase: Ease.OutBack));
        ChannelRelay
            .On(yarn.InteractiveObject.OnDeselectByInteractor)
            .Call(() => snake.BlendPositionWeight(0, 1.2f, blendEase: Ease.InOutSine));
    }

    static void PlaceWaiter(SceneObject waiter, BasicEventData pushed)
    {
        var bones = ChainSolver.BonesOf(
            waiter.Part("waiter_shoulder").Transform,
            waiter.Part("waiter_elbow").Transform,
            waiter.Part("waiter_hand").Transform
        );
        var arm = waiter.Add(new LimbIKController { _IK = waiter.Add(new LimbSolver { Bones = bones }) });
        arm.SetTarget(waiter.Part("waiter_offer").Transform);
        ChannelRelay.On(pushed).Call(() => Blend(1));
        ChannelRelay.On(pushed).After(OFFER_TIME).Call(() => Blend(0));

        void Blend(float weight)
        {
            arm.BlendPositionWeight(weight, 0.6f, blendEase: Ease.InOutSine);
            arm.BlendRotationWeight(weight, 0.6f, blendEase: Ease.InOutSine);
        }
    }

    /// <summary>
    /// With its two outer joints stiff, the finger can only turn and tilt as a whole, and no longer quite meets the cherry.
    /// </summary>
    static void PlacePointer(SceneObject pointer, SceneObject cake, BasicEventData pushed)
    {
        cake.Add(
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new(0, 360, 0),
                _loopTimeOrSpeed = 6,
                _ease = Ease.Linear,
                _loopType = LoopKind.Restart,
            }
        );
        var solver = pointer.Add(
            new CCDSolver
            {
                MaxIterations = 12,
                Bones =
                [
                    Bone("pointer_turn", Vector3.UnitY, 90),
                    Bone("pointer_1", Vector3.UnitX, 50),
                    Bone("pointer_2", Vector3.UnitX, 50),
                    Bone("pointer_3", Vector3.UnitX, 40),
                    new(pointer.Part("pointer_tip").Transform),
                ],
            }
        );
        var finger = pointer.Add(new CCDIKController { _IK = solver, _startingPosWeight = 1 });
        finger.SetTarget(cake.Part("cherry").Transform);
        ChannelRelay.On(pushed).Call(() => finger.BlendBoneWeight(2, 0, 0.6f)).Call(() => finger.BlendBoneWeight(3, 0, 0.6f));
        ChannelRelay.On(pushed).After(STIFF_TIME).Call(finger.ResetAllBoneWeights);

        ChainBone Bone(string part, Vector3 axis, float swing) =>
            new(pointer.Part(part).Transform, hinge: new HingeLimit(axis, -swing, swing));
    }

    SceneObject Toy(string node, float x, float z, float yaw = 0) => Model.Load(MODEL).Place(node, Locator($"{node} place", x, 0, z, yaw));

    /// <summary>Places a button at the front of the bench, and returns the channel that it raises.</summary>
    BasicEventData Button(string name, float x)
    {
        var pushed = Channel($"Limbs_{name}");
        Controls.PlaceButton("button_small", Locator(name, x, 0, -0.21f), pushed, clicks: false).Object.Name = $"Limbs_{name}";
        return pushed;
    }
}
