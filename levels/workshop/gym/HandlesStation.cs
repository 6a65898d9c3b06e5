using static MovementData;

/// <summary>
/// Every kind of handle that the floors have: sprung, endless, fine, long, paired, and one that the game takes out of the hand.
/// </summary>
internal sealed class HandlesStation : GaugeStation
{
    protected override void Furnish()
    {
        PlaceLift();
        PlaceWheel();
        PlaceShoe();
        PlaceSlidesLever();
        PlaceCrank();
        PlaceWinch();
        PlaceScroll();

        var (left, right) = (PlaceGrip("left_grip"), PlaceGrip("right_grip"));
        PlaceGauge("Both").Times(0.5f, () => left.HasInteractor() && right.HasInteractor());
    }

    /// <summary>The bee climbs the wall while the lever is held off centre, and sinks when it is let go.</summary>
    void PlaceLift()
    {
        const float SPEED = 0.6f; // metres per second
        const float HEIGHT = 0.85f; // metres

        var lever = PlaceControl(
            "lever",
            "lift",
            new AnchoredLever { _Movement = Controls.LeverSwing, _SettleOptions = Controls.SettleAt(speed: 260, Ease.InQuad, 0) }
        );
        var bee = Spot("lift_bee");
        lever.Object.Add(new HandleView(bee));
        var (bottom, height) = (bee.LocalPosition, 0f);
        PlaceGauge("Lift")
            .Reads(() =>
            {
                var throttle = lever.HasInteractor() ? 2 * lever.NormalizedCurrentMovementAmount - 1 : -0.5f;
                height = Math.Clamp(height + throttle * SPEED * Time.Delta, 0, HEIGHT);
                bee.LocalPosition = bottom + height * Vector3.UnitY;
                return height / HEIGHT;
            });
    }

    /// <summary>The pointer has to rest at the mark beside the dial.</summary>
    void PlaceWheel()
    {
        const float MARK = 225; // degrees
        const float TOLERANCE = 15; // degrees

        var wheel = PlaceControl("dial", "wheel", new AnchoredSpinner { _Movement = Controls.DialRotation });
        PlaceGauge("Wheel").Times(1, () => MathF.Abs(Scalars.DeltaAngle(wheel.CurrentMovementAmount, MARK)) < TOLERANCE);
    }

    /// <summary>The shoe has to go to the far end and back below a tenth of its way, without being let go.</summary>
    void PlaceShoe()
    {
        var shoe = Controls.Configure(Set.Part("shoe"), new AnchoredSlider { _Movement = Along(MovementAxis.Z, 0.3f) });
        var wasOn = false;
        PlaceGauge("Shoe")
            .Reads(() =>
            {
                var way = shoe.NormalizedCurrentMovementAmount;
                wasOn = shoe.HasInteractor() && (wasOn || way > 0.99f);
                return wasOn ? Scalars.Remap(way, 1, 0.1f, 0.5f, 1) : way / 2;
            });
    }

    /// <summary>Within 5% of its near stop the lever leaves the hand, and springs back.</summary>
    void PlaceSlidesLever()
    {
        var lever = PlaceControl(
            "lever",
            "slides",
            new AnchoredLever
            {
                _Movement = Controls.LeverSwing,
                _StartOffset = new(true, true, 1),
                _SettleOptions = Controls.SettleAt(speed: 200, Ease.InQuad, 40),
            }
        );
        var gauge = PlaceGauge("Slides");
        lever.OnMove.Subscribe(
            (_, way) =>
            {
                if (way >= 0.05f || lever.GetInteractor() is not { } hand)
                    return;

                hand.ForceDeselect();
                gauge.Pass();
            }
        );
    }

    /// <summary>A crank that follows the hand round its circle: a turn and a half, either way.</summary>
    void PlaceCrank()
    {
        var crank = PlaceControl("crank", "crank", new AnchoredLever { _Movement = Controls.DialRotation, _moveValuesAreDelta = true });
        var start = 0f;
        PlaceGauge("Crank")
            .Reads(() =>
            {
                if (!crank.HasInteractor())
                    start = crank.CurrentMovementAmount;

                return MathF.Abs(crank.CurrentMovementAmount - start) / 540;
            });
    }

    /// <summary>A crank that follows the wrist, and springs to the nearest whole turn when it is let go.</summary>
    void PlaceWinch()
    {
        var winch = PlaceControl(
            "crank",
            "winch",
            new AnchoredSpinner
            {
                _Movement = Controls.DialRotation,
                _moveValuesAreDelta = true,
                _SettleOptions = Controls.SettleAt(speed: 400, Ease.InQuad, -360, 0, 360),
            }
        );
        var gauge = PlaceGauge("Winch");
        gauge.Reads(() => Math.Min(MathF.Abs(winch.CurrentMovementAmount) / 360, 0.99f));
        winch.OnSettle.Subscribe(location =>
        {
            if (location == 1)
                return;

            winch.SetCurrentMovementAmount(0);
            gauge.Pass();
        });
    }

    void PlaceScroll()
    {
        const float LENGTH = 0.35f; // metres of sheet
        const float ROLLED_UP = 0.04f; // metres of sheet

        var sheet = Spot("scroll_sheet");
        var scroll = Controls.Configure(
            Set.Part("scroll"),
            new AnchoredSlider
            {
                _Movement = new()
                {
                    _axis = MovementAxis.Y,
                    _hasLimits = true,
                    _Limits = new(-LENGTH, 0),
                },
                _SettleOptions = Controls.SettleAt(speed: 1.5f, Ease.InQuad, 0),
            }
        );
        Unroll(0, 1);
        scroll.OnMove.Subscribe(Unroll);
        PlaceGauge("Scroll").Times(2, () => scroll.NormalizedCurrentMovementAmount < 0.1f);

        void Unroll(float amount, float way) => sheet.LocalScale = new Vector3(1, (ROLLED_UP - amount) / (ROLLED_UP + LENGTH), 1);
    }

    /// <summary>A grip has so little travel that it is at its stop at once.</summary>
    AnchoredSlider PlaceGrip(string node) =>
        Controls.Configure(
            Set.Part(node),
            new AnchoredSlider { _Movement = Along(MovementAxis.Z, 0.02f), _SettleOptions = Controls.SettleAt(speed: 0.2f, Ease.InQuad, 0) }
        );

    T PlaceControl<T>(string model, string name, T mechanism)
        where T : AnchoredInteractiveObject
    {
        Controls.Place(model, Spot($"{name}_place"), mechanism).Object.Name = $"{name}_control";
        return mechanism;
    }
}
