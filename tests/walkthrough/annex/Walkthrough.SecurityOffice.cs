// The museum's security office.
internal sealed partial class Walkthrough
{
    /// <summary>From anywhere in the museum's hall, with the guard's cap on the head.</summary>
    internal void EnterSecurityOffice()
    {
        Player.TeleportTo("Museum_Staff");
        Visit.Until(() => Visit.Find<UnlockMuseumExhibit>("Museum_StaffDoor").IsComplete, seconds: 3);
        Visit.Wait(1.2f);
        Picture("staff-door");
        Player.TeleportTo("Museum_Office");
        EndStep();
    }

    internal void SwitchAlarmOff()
    {
        Player.Drag("Museum_AlarmSwitch", 0, 400);
        Visit.Expect(Visit.FindFlag(AnnexChannels.AlarmOff).CurrentStateIndex == 1);
        EndStep();
    }

    /// <summary>Turns the light up, and looks at the photo of the solved artifact.</summary>
    internal void SeePhoto()
    {
        Picture("office-dark");
        Player.Drag("dimmer_slider", 0, -400);
        Visit.Expect(Visit.FindObject("photo_light").Get<Light>()!.Intensity > 0.9f, "the lamp at the photo is on");
        Player.LookAt("photo");
        Visit.Wait(0.3f);
        EndStep();
    }
}
