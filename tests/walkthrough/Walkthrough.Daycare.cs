/*
 * Plays the first visit to the daycare on floor 3, up to the changed hands. VisitDaycare runs
 * RingForDaycare and then GetFirstPresent through PlayInTurn, so the second starts where the talk
 * of the first has stopped. The present passes from TakeCartridge to ChangeHands in the player's
 * right hand, which must not drop it on the way to the machine.
 */
using Vorlix.Locomotion;

public sealed partial class Walkthrough
{
    /// <summary>From in front of the elevator on floor 3, with Bobbin and Sleet posted.</summary>
    internal void RingForDaycare()
    {
        Picture("daycare-first-view");
        Player.TeleportTo("Daycare_Bell");
        Picture("daycare-bell");
        RingServiceBell();
        ListenUntil("Daycare_FirstVisit_Count");
        Picture("daycare-first-visit");
        ListenUntil("Daycare_SendIn_StandClear");

        // They come in the order in which the slot has listed them.
        foreach (var duvuv in SessionManager.instance!.GetSessionData().zedAveveSaveData.Select(static record => Duvuvs.Roster.GetDataByID(record.id)!).Where(static duvuv => duvuv.IsCollected))
        {
            // Looks for the name in the bubbles on show now, so going through the creatures in
            // another order could miss a greeting that has already gone.
            Visit.Until(() => Visit.Bubbles.Exists(bubble => bubble.Text.Contains(duvuv.LocalizedName, StringComparison.Ordinal)), seconds: 4, $"she greets {duvuv.Name}");
            Visit.Wait(0.75f);
            Picture($"daycare-{duvuv.Name}");
        }

        ListenUntil("Daycare_FirstPresent_Earned");
        // One shown tag each for Bobbin and Sleet.
        Assert.Equal(2, Scenes.FindAll<DaycareNametag>().Count(static tag => tag.IsShown));
        EndStep();
    }

    internal void GetFirstPresent()
    {
        ListenUntil("Daycare_FirstPresent_Take");
        TakeCartridge(HandSkins.All.Waffle);
        ListenUntil("Daycare_FirstPresent_HowTo");
        Player.TeleportTo("Daycare_Presents");
        Picture("present-machine");
        Player.Continue();
        ChangeHands(HandSkins.All.Waffle);
        Assert.True(VXTeleportManager.CanTeleport());
        EndStep();
    }

    internal void RingServiceBell()
    {
        Player.LookAt(Visit.FindObject("service_bell").Part("bell_plunger").Transform.Position);
        Player.Click();
        // Turns from the bell to a point 1.45 above the attendant's origin.
        Player.LookAt(Visit.Find<DaycareAttendantCharacter>().Transform.Position + 1.45f * Vector3.UnitY);
    }

    internal void TakeCartridge(HandSkinData skin)
    {
        Visit.Wait(1.5f);
        Picture("present-offered");
        Player.Grab(skin.CartridgeItemData!.Name);
        // Without an argument, HeldBy asks about the right hand.
        Assert.Equal(skin.CartridgeItemData.Name, DeskPlayer.HeldBy());
    }

    /// <summary>With the skin's cartridge in the right hand.</summary>
    internal void ChangeHands(HandSkinData skin)
    {
        Player.PutOn("cartridge_slot");
        Player.LookAt("handle_left");
        Assert.True(Player.Desk.Hints.Contains("Desk_GripLeft") && Player.Desk.Hints.Contains("Desk_GripRight"), "The line of keys names both long presses");
        Picture("present-ready");

        Player.Hold();
        Picture("present-one-handle");
        // The view still rests on the left handle, and the right hand keeps its grip while the
        // left one joins.
        Player.Hold(DesktopAction.LeftHand);
        Visit.Wait(0.5f);
        Picture("present-changing");
        // Both hands hold on until the skin is active, for at most 5 seconds.
        Visit.Until(() => PlayerHandSkinManager.GetActiveSkin() == skin, seconds: 5);
        Player.Release();
        Player.Release(DesktopAction.LeftHand);
        Visit.Wait(0.5f);
    }
}
