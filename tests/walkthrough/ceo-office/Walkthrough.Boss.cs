// The errands of the key and the cube, up to the CEO's possession.
internal sealed partial class Walkthrough
{
    const string CEO_HAND = "OfficeCEO_HandRight",
        KEY = "trophy_key",
        CUBE = "trophy_cube";

    internal CEOCharacter Boss => Visit.Find<CEOCharacter>();

    /// <param name="introEnd">The operator's last line.</param>
    internal void ArriveInOffice(string introEnd)
    {
        ListenUntil(introEnd);
        Player.Continue();
        Visit.Until(() => Cabin.Doors.CurrentOpenAmount == 1, seconds: 15, "the doors have opened after the intro");
        Picture("office");
        Player.TeleportTo("CEOOffice_Carpet");
        EndStep();
    }

    /// <summary>From the elevator to the hub: the CEO gets the key, gives it back, and has the player open the book.</summary>
    internal void BringKey() => PlayInTurn(() => ArriveInOffice("Office_Intro_Key"), HandOverKey, OpenBook);

    internal void HandOverKey()
    {
        Player.TeleportTo("CEOOffice_Desk");
        ListenUntil("OfficeCEO_Welcome_Walk");
        Picture("welcome");
        Player.Continue();
        HandOver(KEY);
    }

    void OpenBook()
    {
        ListenUntil("OfficeCEO_Lock_You");
        Picture("lock");
        Player.Take(KEY);
        Player.PutOn(OfficeItems.BookLock.Name);
        Picture("unlocked");
        ListenUntil("OfficeCEO_Read_Dozewell");
        // Whoever stands on the side of a page's lower edge can read it.
        var page = Visit.Find<SpellBook>()._OpenedBook.Transform;
        Visit.Expect(page.PointToLocal(Headset.HeadCamera!.Transform.Position).Z < -0.3f, "the open page is turned to the player");
        Picture("read");
        Player.Continue();
        UntilIn(Levels.Hub);
        EndStep();
    }

    /// <summary>Hears what Karen and Bud wish for, without which the CEO sees nobody.</summary>
    internal void MeetVolunteers()
    {
        MeetKaren();
        MeetBud();
        EndStep();
    }

    internal void MeetKaren() => MeetVolunteer("CEOOffice_Ice", "Karen_Problem_Wish");

    internal void MeetBud() => MeetVolunteer("CEOOffice_Console", "Bud_Problem_Level");

    void MeetVolunteer(string place, string lastLine)
    {
        GoTo(place);
        ListenUntil(lastLine);
        Player.Continue();
        Visit.Until(VXTeleportManager.CanTeleport, seconds: 2);
    }

    /// <summary>At the desk, with both volunteers met: raises a hand, and hands over the cube.</summary>
    internal void Vote()
    {
        ListenUntil("OfficeCEO_Vote_Favour");
        Picture("favour");
        Visit.Expect(Player.Desk.Hints.Contains("OfficeCEO_Prompt_Vote"));
        Player.Answer(yes: false);
        Visit.UntilSaid("OfficeCEO_Vote_Thumb");
        Player.Click(DesktopAction.RaiseHand);
        ListenUntil("OfficeCEO_Carried_Cube");
        Visit.Expect(!Player.Desk.Hints.Contains("OfficeCEO_Prompt_Vote"));
        Player.Continue();
        EndStep();
    }

    /// <summary>Hands over the cube, and hears the spell out.</summary>
    internal void BeginSpell()
    {
        HandOver(CUBE);
        ListenUntil("OfficeCEO_Spell_Please");
        Player.Continue();
        Visit.Wait(3);
        Picture("attempt");
        ListenUntil("OfficeCEO_Itch_Hat");
        Player.LookAt(Boss.BodyRefs._Head!.Position);
        Picture("itch");
        Player.Answer(yes: true);
        ListenUntil("OfficeCEO_Itch_Something");
        Player.Continue();
    }

    /// <summary>Keeps the CEO in view until the room is white.</summary>
    internal void WatchPossession()
    {
        for (var i = 0; Boss.CurrentState != CEOCharacter.State.Giant; i++)
        {
            Assert.True(i < 20, "The possession doesn't end");
            Player.LookAt(Boss.BodyRefs._Head!.Position);
            Picture($"spell-{i}");
        }

        EndStep();
    }

    /// <summary>Sees the giant rise, and hears what can be done about it.</summary>
    internal void HearBriefing()
    {
        ListenUntil("Tammy_Briefing_Raise");
        Picture("briefing");
        Player.Continue();
        Visit.Until(VXTeleportManager.CanTeleport, seconds: 3);
        EndStep();
    }

    void HandOver(string trophy)
    {
        var hand = Boss.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight)!;
        Visit.Until(hand.IsActivated, seconds: 3, "the CEO holds out a hand");
        Visit.Wait(0.8f);
        Player.TakeFromPocket(trophy);
        Player.PutOn(CEO_HAND);
        Visit.Expect(hand.AttachedItem?.Item.Data.Name == trophy);
        Picture(trophy);
    }
}
