// Lunch, the first two customers, and the end of the shift.
internal sealed partial class Walkthrough
{
    internal void TakeOath()
    {
        // After SkipClass the player is at the till already, while the class ends with a teleport
        // to the snack bar, so the way is taken only if it is needed.
        if (Here != "Training_Till")
            Player.TeleportTo("Training_Till");

        ListenUntil("Lunch_Oath_Swear");
        Picture("OathAsked");
        Player.Click(DesktopAction.RaiseHand);
        ListenUntil("Lunch_Eat_Use");
        EndStep();
    }

    internal void EatLunch()
    {
        ListenUntil("Lunch_Eat_Take");
        Picture("SandwichOffered");
        Player.Grab("sandwich");
        Picture("Sandwich");
        Player.Use();
        ListenUntil("Lunch_Jar_Open");
        Player.Grab("jelly_jar");
        Player.Use();
        // Whoever has laid all down already isn't asked to.
        ListenUntil("Lunch_Hands_Empty", orElse: "Lunch_Pack_Pull");

        Picture("JarOpen");
        // Both hands are emptied, as the next line asks for. The two spots lie 0.7 apart so that
        // the things don't land on each other.
        PutOnCounter(x: 3.4f, DesktopAction.RightHand);
        PutOnCounter(x: 2.7f, DesktopAction.LeftHand);
        LookAtCustomer();
        ListenUntil("Lunch_Pack_Pull");
        EndStep();
    }

    internal void PlayMemoryGame()
    {
        OpenShop();
        ListenUntil("Memory_Toy_Copy");
        Picture("MemoryToy");
        RepeatMemoryToy();
        ListenUntil("Memory_Glasses_Take");
        Picture("GlassesOffered");
        Player.Take("spectacles");
        EndStep();
    }

    internal void PocketSpectacles()
    {
        // Whoever has packed them already isn't asked to.
        ListenUntil("Memory_Pocket_Well", orElse: "Memory_TakeOut_Same");
        Picture("PocketAsked");
        // Whether or not they were packed already, the spectacles are in hand after this, and
        // Pocket then puts them where DisguiseArsonist takes them from.
        TakeOut("spectacles");
        Player.Pocket();
        LookAtCustomer();
        ListenUntil("Memory_Goodbye_Pay");
        EndStep();
    }

    internal void PostBobbin()
    {
        Player.Continue();
        Player.LookAt(new Vector3(4.4f, 1.45f, 4.4f));
        Picture("Scanned");
        FindBobbin();
        EndStep();
    }

    /// <summary>
    /// This doesn't end the step; PostBobbin does that after it returns.
    /// </summary>
    internal void FindBobbin()
    {
        LookAtCustomer();
        ListenUntil("LostPet_Lost_Hat");
        Picture("Passenger");
        Player.Grab("bowler");
        // Whoever lays the hat down and wants it back may have to pack the creature on it first.
        ListenUntil("LostPet_Found_There", orElse: "LostPet_Chute_Pocketed");
        PutOnCounter(x: 3.05f);
        Visit.Wait(4);
        Picture("HatDown");
        // The creature must be in hand before Post, which is given no name and sends what is held.
        TakeOut(Creatures.Bobbin.Name);
        LookAtCustomer();
        ListenUntil("LostPet_Chute_Late");
        Picture("ChuteShown");
        Player.Post();
        Picture("Posted");
        LookAtCustomer();
        ListenUntil("LostPet_Goodbye_Keep");
    }

    internal void ClockOut()
    {
        ListenUntil("Shift_Closed_Record");
        Picture("Closed");
        ListenUntil("Shift_Hired_Reception");
        Player.LookAt(new Vector3(4, 1.6f, 7));
        Picture("WayOut");
        // The way out leads to another level, so the arrival is recognised by the active level and
        // not by a place in this one.
        Player.AimTeleport("Training_WayOut");
        UntilIn(Levels.Hub);
        EndStep();
    }

    /// <summary>
    /// The number of rounds won decides how many flashes to expect. With one won, two are awaited,
    /// say 3 and 1, and the buttons 3 and 1 are pushed. If that goes wrong, the count stays at one
    /// and two flashes are awaited again. It ends with three rounds won or after six tries, and
    /// doesn't itself check which of the two it was.
    /// </summary>
    internal void RepeatMemoryToy()
    {
        // A round that went wrong comes again.
        for (var tries = 0; tries < 6 && CountWonRounds() is < 3 and var won; tries++)
        {
            // The whole row is watched before the first button is pushed, because the list is
            // complete only when WatchMemoryToy returns.
            WatchMemoryToy(won + 1).ForEach(PushMemoryButton);
            Visit.Wait(0.3f);
        }

        LookAtCustomer();

        // A round counts as won once its mark has any colour other than ink, so the state is read
        // from the scene and survives a fresh start of the script.
        static int CountWonRounds() =>
            Enumerable.Range(1, 3).Count(static round => Visit.FindObject($"memory_round_{round}").Get<Renderer>()!.Color != Palette.Ink);
    }

    internal void OpenShop()
    {
        Player.Drag("SnackBar_OpenLever", right: 0, down: 400);
        LookAtCustomer();
        // Unlike the customers' lines, this one is only waited for and not continued.
        Visit.Until(() => Visit.IsSaid("Shift_Open_Blame"), seconds: 5, "the megaphone has opened the shop");
        Picture("ShopOpen");
    }

    /// <summary>The view from the till that a player has on arrival.</summary>
    internal void LookAtCustomer() => Player.LookAt(new Vector3(3.05f, 1.36f, 4.15f));

    internal void PutOnCounter(float x, DesktopAction hand = DesktopAction.RightHand)
    {
        // Height and depth are fixed to the counter top, and callers choose only the place along
        // it.
        Player.PutOn(new Vector3(x, 1.06f, 4.85f), hand);
    }

    /// <summary>The numbers of the buttons, from 1, in the order in which they light up next.</summary>
    internal List<int> WatchMemoryToy(int flashes)
    {
        // The lamps are in the order of their numbers, so the index in this list plus 1 is the
        // number of the button.
        var lamps = Enumerable
            .Range(1, 4)
            .Select(static number => Visit.FindObject($"memory_cap_{number}").Get<TriggeredObjectBase>()!)
            .ToList();
        var seen = new List<int>();
        while (seen.Count < flashes)
        {
            Visit.Until(() => lamps.Exists(IsLit), seconds: 5, "the toy flashes");
            var lit = lamps.FindIndex(IsLit);
            // If no lamp is lit when the wait is over, the index is -1, and what has been seen so
            // far is returned, which may be fewer than asked for.
            if (lit < 0)
                break;

            seen.Add(lit + 1);
            Visit.Wait(0.25f);
            if (flashes == 1)
                Picture("MemoryFlash");

            // Without this wait, one long flash would be counted several times. With it, the same
            // lamp flashing twice in a row gives two entries.
            Visit.Until(() => !IsLit(lamps[lit]), seconds: 2, "the flash is over");
        }

        return seen;

        // Only the forward state counts as lit. A lamp that is fading is in reverse, so the flash
        // that PushMemoryButton leaves behind isn't taken for the toy's next one.
        static bool IsLit(TriggeredObjectBase lamp) => lamp.CurrentStateIndex == (int)TriggeredObjectBase.State.Forward;
    }

    /// <summary>Returns as the button's own flash fades, before the toy can show its next round.</summary>
    internal void PushMemoryButton(int number)
    {
        var lamp = Visit.FindObject($"memory_cap_{number}").Get<TriggeredObjectBase>()!;
        Player.LookAt($"memory_button_{number}");
        Player.Tap(DesktopAction.RightHand);
        // The first wait shows that the push has set the lamp going, so that the second one looks
        // at this flash. A push that had no effect is then reported with the number of its button.
        Visit.Until(() => lamp.IsPlaying, seconds: 1, $"button {number} is pushed");
        Visit.Until(() => lamp.CurrentStateIndex == (int)TriggeredObjectBase.State.Reverse, seconds: 1, "its flash fades");
    }
}
