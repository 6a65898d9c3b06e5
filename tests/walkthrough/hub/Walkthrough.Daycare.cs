// The daycare, where the posted creatures live, and its presents.
internal sealed partial class Walkthrough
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

        // The creatures come in the order in which the slot has listed them.
        var creatures = SessionManager
            .instance!.GetSessionData()
            .zedAveveSaveData.Select(static record => Creatures.Roster.GetDataByID(record.id)!)
            .Where(static duvuv => duvuv.IsCollected);
        foreach (var duvuv in creatures)
        {
            Visit.Until(
                () => Visit.Bubbles.Exists(bubble => bubble.Text.Contains(duvuv.LocalizedName, StringComparison.Ordinal)),
                seconds: 4,
                $"{duvuv.Name} is greeted"
            );
            Visit.Wait(0.75f);
            Picture($"daycare-{duvuv.Name}");
        }

        ListenUntil("Daycare_FirstPresent_Earned");
        Visit.Expect(Scenes.FindAll<DaycareNametag>().Count(static tag => tag.IsShown) == 2);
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
        Visit.Expect(VXTeleportManager.CanTeleport());
        EndStep();
    }

    internal void RingServiceBell()
    {
        Player.Click(Visit.FindObject("service_bell").Part("bell_plunger").Transform.Position);
        Player.LookAt(Visit.Find<DaycareAttendantCharacter>().Transform.Position + 1.45f * Vector3.UnitY);
    }

    /// <summary>At the bell: rings until nothing is left to be given, and puts on the last present.</summary>
    internal void GetLastHands()
    {
        do
        {
            RingServiceBell();
            HearOutAttendant();
        } while (!DaycareController.instance!.HasUnlockedAllPresents());

        Assert.True(DaycareController.instance!.HasPlayerFoundAllDuvuvs());
        // The last cartridge lies where it was put aside.
        GoNear(HandSkins.All.Scream.CartridgeItemData!.Name);
        Player.Take(HandSkins.All.Scream.CartridgeItemData.Name);
        Player.TeleportTo("Daycare_Presents");
        ChangeHands(HandSkins.All.Scream);
        EndStep();
    }

    /// <summary>
    /// Continues each of the attendant's lines, says yes, and takes each present. Returns the lines once the player may go.
    /// </summary>
    internal List<string> HearOutAttendant()
    {
        List<string> lines = [];
        var attendant = Visit.Find<DaycareAttendantCharacter>();
        for (var deadline = Time.Now + 300; !VXTeleportManager.CanTeleport(); Visit.Wait(0.1f))
        {
            Assert.True(Time.Now < deadline, $"The attendant is stuck after: {lines.LastOrDefault()}");
            if (Visit.Bubbles is not [{ Text: not "" } bubble] || bubble.IsTyping())
                continue;

            if (lines.LastOrDefault() != bubble.Text)
                lines.Add(bubble.Text);

            if (bubble.Type == TextBox.MessageType.Default)
                Player.Continue();
            else if (bubble.Type == TextBox.MessageType.YesOrNo)
                Player.Answer(yes: true);
            else if (attendant.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight)!.AttachedItem is { } cartridge)
                TakeAndPutAside(cartridge.Object.Name);
        }

        return lines;

        void TakeAndPutAside(string cartridge)
        {
            Visit.Wait(1.2f);
            Player.Grab(cartridge);
            // Three by two on the counter, between the sign and the toy. The first two cartridges are on the rack.
            const int ON_RACK = 2;
            var (row, column) = Math.DivRem(Scenes.FindAll<HandPresentsCartridge>().Count - ON_RACK - 1, 3);
            Player.PutOn(attendant.Transform.Position + new Vector3(-0.09f - 0.155f * column, 0.92f, 0.65f + 0.19f * row));
        }
    }

    internal void TakeCartridge(HandSkinData skin)
    {
        Visit.Wait(1.5f);
        Picture("present-offered");
        Player.Take(skin.CartridgeItemData!.Name);
    }

    /// <summary>With the skin's cartridge in the right hand.</summary>
    internal void ChangeHands(HandSkinData skin)
    {
        Player.PutOn("cartridge_slot");
        Player.LookAt("handle_left");
        Visit.Expect(
            Player.Desk.Hints.Contains("Desk_GripLeft") && Player.Desk.Hints.Contains("Desk_GripRight"),
            "The line of keys names both long presses"
        );
        Picture("present-ready");

        Player.Hold();
        Picture("present-one-handle");
        Player.Hold(DesktopAction.LeftHand);
        Visit.Wait(0.5f);
        Picture("present-changing");
        Visit.Until(() => PlayerHandSkinManager.GetActiveSkin() == skin, seconds: 5);
        Player.Release();
        Player.Release(DesktopAction.LeftHand);
        Visit.Wait(1);
        Picture("present-worn");
        Visit.Until(static () => VXTeleportManager.CanTeleport(), seconds: 3, "the player may go");
    }
}
