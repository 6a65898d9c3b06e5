/// <summary>How the dials tune the beams of the guarded case.</summary>
public sealed class SecurityLaserTests : IDisposable
{
    readonly Visit _visit = Visit.To<Annex>("Museum_Case");

    public SecurityLaserTests() => _visit.Wait(1);

    SecurityLaserArray Blue => _visit.Find<SecurityLaserArray>("blue beams");

    SecurityLaserDial Dial => Blue._SecurityDial;

    public void Dispose() => _visit.Dispose();

    /// <summary>
    /// At 90 from the secret the beams have full power, at 37.5 half, and at 14 none. The last case
    /// lies close enough to count as solved.
    /// </summary>
    [Theory]
    [InlineData(90, 1)]
    [InlineData(37.5f, 0.5f)]
    [InlineData(14, 0)]
    public void The_nearer_the_dial_to_its_secret_the_fainter_the_beams(float distance, float power)
    {
        // There is always room on one side.
        var sign = Dial.MovementTarget + distance < 330 ? 1 : -1;
        // With a target of 200 the dial goes up to 290 for a distance of 90. With a target of 270
        // that would give 360, past the limit of 330, so it goes down to 180.
        Dial._Dial.SetCurrentMovementAmount(Dial.MovementTarget + sign * distance);

        Assert.All(Blue._Lasers, laser =>
        {
            Assert.Equal(power, laser._LineRenderer.Properties.GetFloat(ShaderProps.LASER_POWER), tolerance: 0.01f);
            // A faint beam still trips the alarm. Its trigger is off only when no power is left.
            Assert.Equal(power > 0, laser.Trigger.Enabled);
        });
    }

    [Fact]
    public void The_view_turns_to_a_dials_beams_and_back_to_the_dial()
    {
        var green = _visit.Find<SecurityLaserArray>("green beams")._SecurityDial;
        var player = new DeskPlayer(_visit);
        player.LookAt(green.Transform.Position);
        var atDial = Headset.Head.Forward;
        var amount = green._Dial.CurrentMovementAmount;
        // The hold is repeated three times, because an error in the way back would add up. Each
        // turn must also move the dial on by more than 10 from where the last one left it.
        for (var turn = 0; turn < 3; turn++)
        {
            player.Desk.Press(DesktopAction.LeftHand);
            _visit.Wait(0.6f);
            player.MoveMouse(-60, 0);
            Assert.InRange(Vectors.Angle(atDial, Headset.Head.Forward), 10, 30);
            player.Release(DesktopAction.LeftHand);
            _visit.Wait(1);
            Assert.InRange(Vectors.Angle(atDial, Headset.Head.Forward), 0, 2);
            Assert.True(green._Dial.CurrentMovementAmount < amount - 10, $"turn {turn}");
            amount = green._Dial.CurrentMovementAmount;
        }

        // The mouse moves the view off the dial before the press, so the hand must not find the
        // dial again from there.
        player.MoveMouse(100, 0);
        player.Desk.Press(DesktopAction.LeftHand);
        _visit.Wait(0.6f);
        Assert.False(green._Dial.HasInteractor());
    }

    [Fact]
    public void A_scramble_ends_well_away_from_the_secret()
    {
        for (var target = SecurityLaserArray.MARGIN_OF_ERROR; target <= 270; target += 15)
        {
            // Twenty tries for each target make it unlikely that a bad offset slips through. The
            // limit of 59.9 leaves a tenth for rounding below 60.
            for (var i = 0; i < 20; i++)
                Assert.True(MathF.Abs(Dial.CalculateOffset(target) - target) >= 59.9f, $"too near to {target}");
        }
    }

    [Fact]
    public void A_dial_that_is_scrambled_twice_at_once_still_points_to_its_amount()
    {
        // Turning back by the current amount gives the rotation that the dial has at 0. At an
        // amount of 40 the dial should stand at this rest turned by 40, and the same sum is made
        // again after the scrambles.
        var rest = Dial._Dial.MovementTransform.LocalRotation * Rotations.AxisAngle(Vector3.UnitY, -Dial._Dial.CurrentMovementAmount);
        Blue.LaserTripped();
        _visit.Wait(0.7f);
        // The second alarm comes 0.7 seconds after the first, before the dials have come to rest,
        // so two scrambles compete for the same dial.
        Blue.LaserTripped();
        _visit.Wait(2);

        var expected = rest * Rotations.AxisAngle(Vector3.UnitY, Dial._Dial.CurrentMovementAmount);
        Assert.InRange(Rotations.Angle(expected, Dial._Dial.MovementTransform.LocalRotation), 0, 1);
    }
}
