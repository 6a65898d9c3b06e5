/// <summary>
/// Checks the way into the security office with the guard's cap, and the alarm's lock on
/// teleporting. The first test leaves most checks to Walkthrough helpers that depend on each
/// other's order: door, switch, photo.
/// </summary>
public sealed class SecurityOfficeTests
{
    [Fact]
    public void The_cap_opens_the_door_and_the_switch_turns_the_alarm_off_for_good()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Staff");
        walk.Visit.Wait(2);
        Assert.False(walk.Visit.Find<UnlockMuseumExhibit>("Museum_StaffDoor").IsComplete);

        // The cap hangs in the bathroom.
        walk.Player.Receive(AnnexItems.Cap.Name);
        walk.Player.Use();
        walk.EnterSecurityOffice();
        walk.SwitchAlarmOff();
        walk.SeePhoto();
    }

    [Fact]
    public void Two_alarms_in_quick_succession_reset_once_and_leave_no_lock()
    {
        using var visit = Visit.To<Annex>("Museum_Dance");
        var system = visit.Find<SecuritySystem>();
        var resets = 0;
        SecurityChannels.Reset.Subscribe(() => resets++);
        // Pieces in a hand, which the boxes around them don't overrule.
        foreach (var (isHeld, seconds) in (ReadOnlySpan<(bool, float)>)[(true, 0.2f), (false, 0.3f), (true, 0.7f)])
        {
            system.SetSecurityTriggered(isHeld, null, hasSelection: true);
            Assert.Equal(isHeld, VXTeleportManager.GetLocked());
            visit.Wait(seconds);
        }

        // The alarm was cleared for 0.3 seconds between two triggers without a reset, so a new
        // trigger cancels the pending one. The last clearing is left alone and must give exactly
        // one reset within 0.6 seconds.
        Assert.Equal(0, resets);
        system.SetSecurityTriggered(false, null, hasSelection: true);
        visit.Wait(0.6f);
        Assert.Equal((1, false), (resets, VXTeleportManager.GetLocked()));
    }
}
