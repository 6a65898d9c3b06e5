/// <summary>The sunlight's way over the station's three mirrors.</summary>
public sealed class BeamTests : IDisposable
{
    /// <summary>
    /// A new instance is made for each test, so each one begins with a fresh visit to the mirrors,
    /// and turns left behind by one test cannot reach the next.
    /// </summary>
    readonly Visit _visit = Visit.To<Dozewell>("SpaceStation_Mirrors");

    public void Dispose() => _visit.Dispose();

    /// <summary>A panel in full light that gives no power would look broken.</summary>
    [Fact]
    public void No_mirror_but_the_last_can_throw_its_light_on_the_panel()
    {
        var source = _visit.Find<BeamSource>("Sunlight_Lab");
        var panel = Visit.FindObject("solar_panel").Transform;
        // The walk goes from reflector to reflector and stops at the one whose follower has no
        // follower. In a chain A, B, C behind the source's own reflector, only A is turned. It
        // needs at least two reflectors there, or the condition runs into null.
        for (
            var mirror = source.Reflector._NextReflector!;
            mirror._NextReflector!._NextReflector is not null;
            mirror = mirror._NextReflector
        )
        {
            var limits = ((RotatorConnectedObject)mirror._ConnectedObjects[0])._ConnectedData._Limits;
            // Each angle is applied to this saved rotation and not to the one before, so rounding
            // errors don't add up. Limits of -10 and 10 would give 41 angles, both ends included.
            var start = mirror.Transform.LocalRotation;
            for (var angle = limits.Min; angle <= limits.Max; angle += 0.5f)
            {
                mirror.Transform.LocalRotation = start * Rotations.Euler(0, angle, 0);
                // No frame passes inside the loop, so the beams have to be updated by hand before
                // the hit is read. Without this, each angle would be judged by an old hit.
                source.UpdateBeams();
                // Light that meets no collider makes the condition null, which this assertion also
                // takes as a failure. So at each angle the light has to land on something, and
                // that must not be the panel or a part of it.
                Assert.False(
                    mirror._RaycastSettings.HitData.Collider?.Transform.IsSelfOrDescendantOf(panel),
                    $"Mirror {mirror._reflectorIndex}, turned by {angle}"
                );
            }

            // As it should be, so that the next one has light.
            mirror.Transform.LocalRotation = Quaternion.Identity;
        }
    }

    [Fact]
    public void No_spot_glows_where_no_beam_ends()
    {
        var source = _visit.Find<BeamSource>("Sunlight_Lab");
        var first = source.Reflector._NextReflector!;
        // The first mirror set straight gives four spots. Turned by 30 it gives one fewer, so a
        // spot that stayed behind when its beam went elsewhere would keep the count at four and
        // fail the test.
        foreach (var (angle, spots) in ((float, int)[])[(0, 4), (30, 3)])
        {
            first.Transform.LocalRotation = Rotations.Euler(0, angle, 0);
            source.UpdateBeams();
            Assert.Equal(spots, Scenes.FindAll<MeshRenderer>().Count(static renderer => renderer.Object.Name == "beam_spot"));
        }
    }

    [Fact]
    public void The_wheel_stops_where_the_mirror_does_and_turns_the_next_one()
    {
        var player = new DeskPlayer(_visit);
        var wheel = _visit.Find<AnchoredSpinner>("mirror_wheel");
        var mirrors = _visit.Find<BeamSource>("Sunlight_Lab").Reflector._NextReflector!;
        // Sixty notches are meant to be more than the way to the stop. The twenty that follow show
        // that it is one, as the wheel may then differ by no more than 0.1.
        Turn(notches: 60);
        var stop = wheel.CurrentMovementAmount;
        Turn(notches: 20);
        Assert.Equal(stop, wheel.CurrentMovementAmount, tolerance: 0.1f);

        player.Drag("mirror_selector", right: 120, down: 0);
        var before = mirrors._NextReflector!.Transform.LocalRotation;
        Turn(notches: 20);
        // The difference is taken without its sign, as the wheel may turn either way from the old
        // stop. More than 30 shows that the first mirror's stop no longer holds it.
        Assert.True(MathF.Abs(wheel.CurrentMovementAmount - stop) > 30, "the next mirror has a way to go");
        Assert.NotEqual(before, mirrors._NextReflector.Transform.LocalRotation);

        void Turn(int notches)
        {
            // The look has to be renewed on each call, because dragging the selector takes the
            // player's view off the wheel. The wait afterwards lets the turn play out before the
            // amount is read.
            player.LookAt("mirror_wheel");
            player.Scroll(notches);
            _visit.Wait(2);
        }
    }

    [Fact]
    public void A_beam_that_ends_beside_the_flower_ends_on_a_leaf()
    {
        const float PALM = 0.1f; // metres
        var source = _visit.Find<BeamSource>("Sunlight_Lab");
        var second = source.Reflector._NextReflector!._NextReflector!;
        var leaf = Visit.FindObject("sun_leaf");
        Assert.False(leaf.ActiveInHierarchy);
        source.Reflector._NextReflector.Transform.LocalRotation = Quaternion.Identity;
        var plant = _visit.Find<AlienPlant>();
        // Searches upwards from -35 in steps of one degree for a beam that lights the blocker but
        // ends more than 0.6 from its centre. The condition judges the turn made in the round
        // before: if 12 fits, the loop ends with the angle at 13. If nothing fits up to 35, the
        // range check fails at 36, so the search cannot run for ever.
        for (
            var angle = -35f;
            !(
                second.Lights(plant._SolarPanelBlocker.Object)
                && Vector3.Distance(second.End, plant._SolarPanelBlocker.Transform.Position) > 0.6f
            );
            angle++
        )
        {
            Assert.InRange(angle, -35, 35);
            second.Transform.LocalRotation = Rotations.Euler(0, angle, 0);
            source.UpdateBeams();
        }

        _visit.Wait(2);
        Assert.True(leaf.ActiveInHierarchy);
        Assert.Near(second.End, leaf.Transform.Position, PALM);
    }

    [Fact]
    public void Whoever_lets_the_wheel_go_at_its_stop_looks_at_it_again()
    {
        var player = new DeskPlayer(_visit);
        player.LookAt("mirror_wheel");
        var atWheel = Headset.Head.Forward;
        player.Hold();
        // Far more than the wheel can follow, so that it is at its stop when the next movement
        // comes.
        player.MoveMouse(1500, 0);
        // At the stop, the mouse turns the head.
        _visit.Wait(0.5f);
        player.MoveMouse(60, -30);
        Assert.True(Vectors.Angle(atWheel, Headset.Head.Forward) > 20);
        player.Release();
        _visit.Wait(0.5f);
        // Letting go has to bring the view back to within 2 degrees of where it was. Holding again
        // without aiming then shows that the wheel is really under the crosshair.
        Assert.InRange(Vectors.Angle(atWheel, Headset.Head.Forward), 0, 2);
        player.Hold();
        Assert.True(_visit.Find<AnchoredSpinner>("mirror_wheel").HasInteractor());
    }

    /// <summary>Whoever turns the wheel must see what it does: where the light goes now.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void While_the_wheel_turns_the_end_of_the_beam_is_in_view(bool isDragged)
    {
        const float IN_VIEW = 40; // degrees from the view's centre
        var player = new DeskPlayer(_visit);
        var mirror = _visit.Find<BeamSource>("Sunlight_Lab").Reflector._NextReflector!;
        player.LookAt("mirror_wheel");
        if (isDragged)
            player.Hold();

        // The ways add up to 1, 4 and -1, so the wheel goes on in one direction and then back past
        // its start. Dragging, that is 100, 300 and -500 of mouse movement; scrolling, 3, 9 and
        // -15 notches.
        foreach (var way in (int[])[1, 3, -5])
        {
            var before = SpotPosition();
            if (isDragged)
                player.MoveMouse(100 * way, 0);
            else
                player.Scroll(3 * way);

            // Long enough to look at what has come of it.
            _visit.Wait(isDragged ? 0.5f : 2);
            var view = Headset.HeadCamera!.Transform;
            Assert.NotEqual(before, SpotPosition());
            Assert.InRange(Vectors.Angle(view.Forward, SpotPosition() - view.Position), 0, IN_VIEW);
        }

        // The light of the first mirror is taken as the end of its beam. It is read anew on each
        // call, since the test compares its place before and after a turn.
        Vector3 SpotPosition() => mirror._PointLight!.Transform.Position;
    }
}
