/// <summary>What an empty hand does without taking hold: it rests, presses, pats, strokes and waits over a grid.</summary>
internal sealed class TouchStation : GaugeStation
{
    static readonly VXInput.Controller[] _hands = [VXInput.Controller.LHandController, VXInput.Controller.RHandController];

    protected override void Furnish()
    {
        PlaceScanner();
        PlaceCrystalBall();
        PlaceJumpButton();
        PlaceCreature();
        PlaceGrid();

        var hen = PlaceTrigger(Spot("hen"), radius: 0.1f).Object.Add(new PlayerTouchTrigger());
        ChannelRelay.On(hen.OnTouchedByPlayer).Call(PlaceGauge("Pat").Pass);
    }

    void PlaceScanner()
    {
        var scanner = Model.Load("common/controls").Place("hand_scanner", Spot("scanner_place"));
        // The box reaches from 0.12 to 0.18 above the scanner's origin (0.15 ± 0.03). As a trigger
        // it notices a hand without stopping it.
        var glass = new BoxCollider
        {
            Size = new Vector3(0.32f, 0.06f, 0.46f),
            Centre = new Vector3(0, 0.15f, 0),
            IsTrigger = true,
        };
        Place("scanner_glass", scanner.Transform, glass);
        var isTouched = When("Hand on the scanner", FreeHandIn(glass));
        PlaceGauge("Scan").Times(5, () => isTouched.AllConditionsMet);
    }

    void PlaceCrystalBall()
    {
        var ball = Spot("crystal_ball");
        // Shared by the two lambdas: the sensor's event writes it when a hand comes or goes, and
        // the gauge reads it in between.
        var isTouched = false;
        ChannelRelay
            .On(ball.Object.Add(new HandSensor { _InteractionCenter = ball, _interactionRadius = 0.18f }).OnInteractionToggled)
            .Call(isNear => isTouched = isNear);
        PlaceGauge("Ball").Times(3, () => isTouched);
    }

    /// <summary>A video game's button. The runner on the screen behind it jumps at every press.</summary>
    void PlaceJumpButton()
    {
        // One channel drives both effects of a press, the runner's hop and the gauge, so they
        // can't get out of step.
        var pressed = Channel("Gym_JumpPressed");

        var button = Controls.PlaceButton("button_large", Spot("jump_place"), pressed, clicks: false);
        button.Object.Name = "jump_button";
        button._ButtonMoveParams.moveTime = 0.06f;
        button._distanceToActivate = 0.12f;
        var runner = Set.Part("runner");
        runner.Add(
            new PunchTriggeredObject
            {
                _punchAmount = new Vector3(0, 0.2f, 0),
                _duration = 0.3f,
                _vibrato = 1,
                _canBeInterrupted = true,
                _Listeners = { PlayForward = pressed },
            }
        );
        ChannelRelay.On(pressed).Call(PlaceGauge("Jump").Pass);
    }

    void PlaceCreature()
    {
        var creature = CreatureBuilder.Place(
            Creatures.Define("Nib", Levels.Workshop, CreatureShape.Peg, "#FFB938"),
            Spot("creature_place"),
            new PlaceholderZedAveve(),
            isSaved: false
        );
        // Stroking is read from the creature's own animator flag, so the gauge counts just what
        // the creature itself takes for petting, for 36 ticks.
        PlaceGauge("Stroke").Counts(36, () => creature.Anim.GetBool(AnimHashIDs.IS_BEING_PET_BOOL));
    }

    /// <summary>Eight plungers that stay where they are put. The ring asks for a hand over one of them, then moves on.</summary>
    void PlaceGrid()
    {
        const float SPACING = 0.16f;

        Transform[] plungers = [.. Enumerable.Range(0, 8).Select(i => Spot($"plunger_{i}"))];
        foreach (var plunger in plungers)
        {
            // The two settling points are also the limits of the movement, so a plunger comes to
            // rest either fully up at 0 or fully down at -0.04.
            Controls.Configure(
                plunger.Object,
                new AnchoredSlider
                {
                    _Movement = new()
                    {
                        _axis = MovementData.MovementAxis.Y,
                        _hasLimits = true,
                        _Limits = new(-0.04f, 0),
                    },
                    _SettleOptions = Controls.SettleAt(speed: 0.3f, Ease.Linear, 0, -0.04f),
                }
            );
        }

        var (ring, gauge) = (Spot("grid_ring"), PlaceGauge("Hover"));
        // The order is 5, 0, 3, 6, 1, 4, 7, 2 and then 5 again. This works because 3 and 8 have no
        // common factor; with nine plungers the same step would visit only three. The wanted
        // plunger follows from the passes alone, so no other state has to be kept.
        gauge.Times(0.5f, () =>
        {
            // Three steps on, every plunger has its turn, and never right after its neighbour.
            var wanted = plungers[(5 + 3 * gauge.Passes) % plungers.Length];
            // The ring keeps its own height and takes only X and Z. Local positions are copied, so
            // the ring and the plungers need the same parent space.
            ring.LocalPosition = wanted.LocalPosition with { Y = ring.LocalPosition.Y };
            return IsOver(_hands[0], wanted) || IsOver(_hands[1], wanted);
        });

        // Measured in the plunger's own space: less than 0.08 to each side and less than 0.25 up
        // or down. A hand 0.07 aside counts and one 0.09 aside doesn't, so neighbours 0.16 apart
        // never both claim it. A hand that isn't found counts as not over.
        static bool IsOver(VXInput.Controller controller, Transform plunger) =>
            HandWatcher.FindHand(controller) is { } hand
            && Vector3.Abs(plunger.PointToLocal(hand.Transform.Position)) is { X: < SPACING / 2, Y: < 0.25f, Z: < SPACING / 2 };
    }

    /// <summary>
    /// Makes the proximity check run all the time, with nothing else having to switch it on.
    /// </summary>
    sealed class HandSensor : ProximityInteractiveObject
    {
        protected override bool CheckingForInteractors => true;

        /// <summary>
        /// The start goes through CallLater instead of being called directly, and the base's
        /// OnEnable is not run.
        /// </summary>
        protected override void OnEnable() => CallLater(StartCheckingForInteractors, 0);
    }
}
