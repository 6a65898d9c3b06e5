// The construction bee's lift, with its mallet and its cable.
internal sealed partial class Hive
{
    /// <summary>
    /// The mast travels sideways along the comb's columns, and the carriage, as its child, goes
    /// along and rises on it. Each has its own moving piece with its own lever, and
    /// MechanicalScaffolding joins the two. The carriage must stand at its lowest place before
    /// PlaceCable runs, which measures the cable's end from it.
    /// </summary>
    void PlaceLift()
    {
        var works = Model.Load(WORKS);
        var rail = works.Place("rail", Root).Transform;
        // The quarter turn lays the rail's own X along the hive's Z, the direction in which the
        // columns are spaced. The buffers' offsets below are therefore along the rail.
        rail.SetLocalPose(new Vector3(RAIL_X, 0, COMB_Z), Rotations.Euler(0, -90, 0));
        // From the console, the buffers at its ends look like something to turn.
        foreach (var end in (float[])[-2.28f, 2.28f])
        {
            var buffer = Mark("Buffer", new Vector3(end, 0.15f, 0), parent: rail);
            ReachWatcher
                .Place("Hive_BufferTried", buffer, size: 0.25f)
                .Call(_ =>
                {
                    // The whole rail jolts, by 3 cm at most in the push given here, and not the
                    // buffer alone. The mast hangs under Root and not under the rail, so the lift
                    // isn't shaken.
                    Tween.PunchPosition(rail, 0.03f * Vector3.UnitY, 0.7f);
                    VXAudioManager.PlaySound3DAtTransform("Bee_Lift_Hammer_Close", buffer);
                });
        }

        var mast = works.Place("mast", Root);
        // The same pose as the rail's, which puts the mast at the middle one of the five columns.
        mast.Transform.SetLocalPose(new Vector3(RAIL_X, 0, COMB_Z), Rotations.Euler(0, -90, 0));

        var carriage = Model.Load("bee-hive/carriage").Place(mast.Transform);
        carriage.Transform.LocalPosition = new Vector3(0, LOWEST_SEAT, 0);
        // Under the carriage, so whoever is attached here rides along. It serves below as the
        // scaffolding's attach point.
        _seat = Place("Seat", carriage.Transform).Transform;
        var lamp = Place(
            "Lamp",
            carriage.Transform,
            new Light
            {
                Color = Color.Hex("#FFD880"),
                Intensity = 0.35f,
                Range = 3,
            }
        );
        lamp.Transform.LocalPosition = new Vector3(-0.3f, 1.5f, -0.4f);

        // The stops are -2, -1, 0, 1 and 2 times COLUMN_SPACING, and the limits are the outermost
        // two. Another column needs both the limits and the range changed, or its stop would lie
        // out of reach.
        var lateral = mast.Add(
            new MechanicalScaffoldingMovingPiece
            {
                _ControllerObjectData = Asset<AnchoredObjectData>("Hive_LateralLever"),
                _Movement = new()
                {
                    _axis = MovementData.MovementAxis.Z,
                    _hasLimits = true,
                    _Limits = new(-2 * COLUMN_SPACING, 2 * COLUMN_SPACING),
                },
                _SettleOptions = Controls.SettleAt(
                    speed: 0.8f,
                    Ease.OutQuad,
                    [.. Enumerable.Range(-2, 5).Select(static column => column * COLUMN_SPACING)]
                ),
                // In overdrive, one notch of the wheel or a short pull holds the lever long enough for one column, and too briefly for two.
                _speedMultiplier = 0.62f,
                _PhysicsSFXData = LiftSounds,
                _Delegates = { OnMove = WorksChannels.LiftTravelled },
            }
        );
        // Unlike the lateral piece, this one gets no stops to settle at, only a way of LIFT_HEIGHT
        // along Y.
        var vertical = carriage.Add(
            new MechanicalScaffoldingMovingPiece
            {
                _ControllerObjectData = Asset<AnchoredObjectData>("Hive_VerticalLever"),
                _Movement = MovementData.Along(MovementData.MovementAxis.Y, LIFT_HEIGHT),
                _PhysicsSFXData = LiftSounds,
                _Delegates = { OnMove = WorksChannels.LiftRose },
            }
        );
        mast.Add(new VXInstanceID { _Data = LiftID });
        _lift = mast.Add(
            new MechanicalScaffolding
            {
                _LateralMover = lateral,
                _VerticalMover = vertical,
                _ConstructionBeeData = DozewellCast.ConstructionBee,
                _CarriageAttachPoint = _seat,
                _Light = lamp,
                _SpaceStationBatteryData = DozewellItems.BigBattery,
                _beeAttachSettings = new() { _position = new Vector3(0, 0.03f, 0), _rotation = new Vector3(0, 180, 0) },
                _normalMaxSpeed = 0.86f,
                _overdriveMaxSpeed = 0.9f,
                _Delegates = { OnCanMoveUpdated = WorksChannels.LiftCanMove },
            }
        );
        // The pulley listens to the rise and the wheels to the sideways travel. At 640 degrees a
        // metre, a wheel turns once in about 0.56 m; at 380, the pulley needs about 0.95 m.
        Turn("pulley", MovementData.MovementAxis.X, vertical, degreesPerMetre: 380, WorksChannels.LiftRose);
        Turn("wheels_1", MovementData.MovementAxis.Z, lateral, degreesPerMetre: 640, WorksChannels.LiftTravelled);
        Turn("wheels_2", MovementData.MovementAxis.Z, lateral, degreesPerMetre: 640, WorksChannels.LiftTravelled);
        PlaceMallet(carriage);
        PlaceCable(carriage.Transform);

        // The piece and the channel must belong together: the piece tells how the movement runs,
        // and the channel tells when it happens. With the other piece's channel, the part would
        // turn while its own piece stands still.
        void Turn(
            string part,
            MovementData.MovementAxis axis,
            MechanicalScaffoldingMovingPiece piece,
            float degreesPerMetre,
            TwoFloatEventData moved
        )
        {
            var turning = new RotatorConnectedObject
            {
                _TrackedObjectMovementData = piece._Movement,
                _ConnectedData = new() { _axis = axis },
                _speedModifier = degreesPerMetre,
                _Listeners = { OnTrackedObjectMove = moved },
            };
            mast.Part(part).Add(turning);
        }
    }

    /// <summary>A cable from the console's foot to the carriage, with an end that follows the carriage.</summary>
    void PlaceCable(Transform carriage)
    {
        var cable = Place("Cable", new MeshRenderer { Color = Color.Hex("#3A3F5A") });
        // In the carriage's own space. It is used twice: turned into the hive's space to lay the
        // spline, and again as the local place once the end hangs under the carriage.
        var plugPlace = new Vector3(-0.64f, 0, 0.05f);
        var spline = Spline.Through(
            cable,
            new(-2.7f, 0.25f, COMB_Z - 0.2f),
            new(-3.2f, 0.03f, COMB_Z - 0.3f),
            Root.PointToLocal(carriage.PointToWorld(plugPlace))
        );
        // Level on the floor, or it would dip into it.
        spline.ControlPoints[1].Point.LocalRotation = Rotations.Look(-Vector3.UnitX);
        var plug = spline.ControlPoints[^1].Point;
        // From here on the last point moves with the carriage, while the first two stay on the
        // floor, so the cable stretches as the lift travels. The local pose has to be set after
        // this, since it is meant relative to the new parent.
        plug.SetParent(carriage);
        // The cable hangs down from the carriage.
        plug.SetLocalPose(plugPlace, Rotations.Look(Vector3.UnitY, Vector3.UnitZ));
        // The tube is rebuilt in LateUpdate, after the frame's ordinary updates, so that its end
        // doesn't trail behind a carriage that moved in one of them.
        cable.Add(
            new RuntimeSplineTubeRenderer
            {
                _Spline = spline,
                _radius = 0.018f,
                _sides = 6,
                _segments = 40,
                _updateType = RuntimeSplineTubeRenderer.UpdateType.LateUpdate,
            }
        );
    }

    /// <summary>
    /// Shared by both moving pieces, so a change here is heard in sideways travel and in the rise
    /// alike.
    /// </summary>
    static PhysicsSFXData LiftSounds => Asset("BeeLift", static name => new PhysicsSFXData
        {
            Name = name,
            _substanceSoundGroup = new()
            {
                movementLoop = "BeeLift_Move_Loop",
                minMovementVolume = 0.35f,
                minPitch = 0.9f,
                maxPitch = 1.25f,
                minMovementHertz = 3000,
            },
        });

    static void PlaceMallet(SceneObject carriage)
    {
        // The events are in seconds and their order matters: the door opens before the hammer
        // comes out, the blow falls at 0.47, and the hammer is back in before the door closes at
        // 1.05. Whoever shifts one must keep this order.
        var clip = Model
            .Load("bee-hive/carriage")
            .Clips["bonk"]
            .WithEvent(0.02f, nameof(MechanicalScaffoldingCarriageAnimEvents.OpenDoor_AE))
            .WithEvent(0.15f, nameof(MechanicalScaffoldingCarriageAnimEvents.ExtendHammer_AE))
            .WithEvent(0.47f, nameof(MechanicalScaffoldingCarriageAnimEvents.Bonk_AE))
            .WithEvent(0.7f, nameof(MechanicalScaffoldingCarriageAnimEvents.RetractHammer_AE))
            .WithEvent(1.05f, nameof(MechanicalScaffoldingCarriageAnimEvents.CloseDoor_AE));
        // The name has to match the condition on the transition below, or the trigger would never
        // lead to the blow.
        var graph = new AnimatorGraph().Trigger("bonk");
        var layer = graph.Layer("Base Layer");
        layer.State("Rest");
        layer.State("Bonk", clip);
        // From any state, so an order needn't wait until the layer is back at Rest.
        layer.FromAny().To("Bonk", 0.02f).If("bonk");
        layer.From("Bonk").To("Rest").AtEnd();

        var contact = new SceneObject("Contact", carriage.Transform).Transform;
        contact.LocalPosition = new Vector3(0, 1.02f, 0);
        // HoneyOrdered sets the hammer off. This comes before the receiver of the clip's events,
        // which needs the finished mallet as its _Carriage.
        var mallet = carriage.Add(
            new MechanicalScaffoldingCarriage
            {
                _Animator = carriage.Add(new Animator(graph)),
                _MalletContactLocation = contact,
                _BonkVFX = HiveEffects.Bonk,
                _Listeners = { ActivateHammer = WorksChannels.HoneyOrdered },
            }
        );
        // Sits on the same object as the Animator, and has the methods that the clip's events
        // name. It is given the mallet's and the door's transforms, which are parts of the
        // carriage model.
        carriage.Add(
            new MechanicalScaffoldingCarriageAnimEvents
            {
                _Carriage = mallet,
                _hammerTransform = carriage.Part("mallet").Transform,
                _doorTransform = carriage.Part("door").Transform,
            }
        );
    }
}
