// The steps of Dozewell that need a television channel, left half done for another channel and finished later.
internal sealed partial class Walkthrough
{
    /// <summary>
    /// WinDozewellWithQuits looks up a step's method here, and plays that method itself if it has
    /// no entry, as with MeetOtto. Only Play is swapped and the step's own condition stays, so a
    /// variant has to reach the same end as the method it replaces.
    /// </summary>
    Dictionary<Action, Action> InTwoGoes =>
        new()
        {
            [FetchCabinKey] = FetchCabinKeyInTwoGoes,
            [PostMinnow] = PostMinnowInTwoGoes,
            [ParkBoat] = ParkBoatInTwoGoes,
            [OpenCage] = OpenCageInTwoGoes,
            [FetchBulb] = FetchBulbInTwoGoes,
            [ChargeBigBattery] = ChargeBigBatteryInTwoGoes,
            [LearnCode] = LearnCodeInTwoGoes,
            [FreeThrone] = FreeThroneInTwoGoes,
            [WinCube] = WinCubeInTwoGoes,
        };

    /// <summary>The boat finishes its trip by itself.</summary>
    void FetchCabinKeyInTwoGoes()
    {
        Watch(2);
        GoTo("Swamp_Pier");
        ThrowWorm(_byPier);
        Visit.Wait(2);
        Watch(1);
        Watch(2);
        GoTo("Swamp_Pier");
        Player.Take("cabin_key");
        Player.Pocket();
    }

    void PostMinnowInTwoGoes()
    {
        GoTo("Swamp_Pier");
        HitFisherman();
        Visit.Wait(3);
        Watch(1);
        GoTo("Swamp_Pier");
        Player.Take(Creatures.Minnow.Name);
        Post(Creatures.Minnow);
        Watch(2);
    }

    /// <summary>Bait that nobody sees changes nothing.</summary>
    void ParkBoatInTwoGoes()
    {
        Watch(3);
        GoTo("Swamp_Pier");
        ThrowWorm(_byChimney);
        Visit.Wait(3);
        Watch(2);
        ParkBoat();
    }

    /// <summary>
    /// Only the entry ball is touched before the channel changes, and OpenCage then starts over at
    /// that ball.
    /// </summary>
    void OpenCageInTwoGoes()
    {
        GoTo("SpaceStation_Entry");
        RestHandOn(ENTRY_BALL, seconds: 0.6f);
        Watch(2);
        Watch(3);
        OpenCage();
    }

    /// <summary>Whoever leaves the smoke has to fill the comb again.</summary>
    void FetchBulbInTwoGoes()
    {
        Watch(1);
        MeetKeeper();
        GoTo(PANEL);
        Player.TakeFromPocket("small_battery");
        FillComb();
        SeeSmoke();
        // FetchBulb takes the small battery from the pocket, so it has to come out of the panel
        // before the channel changes.
        OpenHatch();
        Player.Take("small_battery");
        Player.Pocket();
        Watch(2);
        FetchBulb();
    }

    void ChargeBigBatteryInTwoGoes()
    {
        Watch(3);
        GoTo("SpaceStation_Control");
        Player.TakeFromPocket("big_battery");
        Player.PutOn("charger_ring");
        Visit.Wait(4);
        // ChargeBigBattery begins with the battery in the pocket, so it can't stay on the ring.
        Player.Take("big_battery");
        Player.Pocket();
        Watch(2);
        ChargeBigBattery();
    }

    /// <summary>Four keys clear the readout again.</summary>
    void LearnCodeInTwoGoes()
    {
        GoTo("SpaceStation_Keypad");
        for (var key = 0; key < 4; key++)
            PushKey(key);

        Visit.Wait(3);
        // LearnCode doesn't choose a channel itself, so the second call has to bring back the one
        // that ReadCode plays on.
        Watch(2);
        Watch(3);
        LearnCode();
    }

    void FreeThroneInTwoGoes()
    {
        Watch(1);
        MeetKeeper();
        FillOneCell();
        Watch(2);
        FreeThrone();
    }

    /// <summary>The open door waits for an astronaut.</summary>
    void WinCubeInTwoGoes()
    {
        Watch(1);
        UnlockAirlock();
        // TakeCube waits for the astronaut to fly in, so this channel has to be on before
        // ReceiveCube.
        Watch(3);
        ReceiveCube();
    }
}
