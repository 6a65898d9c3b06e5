// The bee hive: its lift, its comb, and what happens in the keeper's smoke.
internal sealed partial class Walkthrough
{
    const string GATE = "Hive_Gate",
        PANEL = "Hive_Panel";
    const string LATERAL_LEVER = "Hive_LateralLever",
        VERTICAL_LEVER = "Hive_VerticalLever";

    /// <summary>Seconds that the player takes to let go of a lever.</summary>
    internal float ReactionTime { get; set; } = 0.25f;

    HoneycombWall Comb => Visit.Find<HoneycombWall>();

    ConstructionBeeCharacter Bee => Visit.Find<ConstructionBeeCharacter>();

    /// <summary>The television shows channel 1. Coming in makes the keeper look in.</summary>
    internal void MeetKeeper()
    {
        GoTo(GATE);
        for (var i = 0; i < 5; i++)
        {
            Visit.Wait(0.8f);
            Picture("Lid");
        }

        Visit.Until(() => Visit.Find<BeeHiveCeiling>().IsOpen, seconds: 5, "the lid is open");
        Visit.Wait(2);
        EndStep();
    }

    /// <summary>The comb has just been filled.</summary>
    internal void SeeSmoke()
    {
        // High enough to be seen together with the smoker.
        MoveLift(VERTICAL_LEVER, () => 2.03f - Bee.Transform.Position.Y, 0.23f);
        for (var i = 0; i < 6; i++)
        {
            // At the smoker and the bee below it.
            Player.LookAt(Vector3.Lerp(Visit.FindObject("smoker").Transform.Position, Bee.Transform.Position, 0.6f));
            Visit.Wait(0.6f);
            Picture("Harvest");
        }

        Visit.Until(() => Bee.IsHigh, seconds: 5, "the smoke has begun");
        Visit.Wait(4);
        EndStep();
    }

    internal void TakeLunch()
    {
        GoTo(PANEL);
        Player.Drag("Hive_LunchboxLid", 0, -500, DesktopAction.LeftHand);
        Picture("Lunchbox");
        Player.Take(DozewellItems.Bulb.Name);
        EndStep();
    }

    /// <summary>
    /// The right hand carries the big battery, fully charged, and the knights are on guard. Ends with the way to the throne free.
    /// </summary>
    /// <param name="fromTop">Whether the bee is at the top already when it comes under the smoker.</param>
    internal void ClogSmoker(bool fromTop = false)
    {
        FillComb();
        Visit.Until(() => Bee.IsHigh, seconds: 5, "the smoke has begun");
        var smoker = Visit.Find<BeeSmoker>();
        if (fromTop)
        {
            const float TWO_COLUMNS = 1.5f; // metres
            MoveLift(LATERAL_LEVER, () => smoker.BeeAttachPoint.Position.Z - TWO_COLUMNS - Bee.Transform.Position.Z, 0.1f);
            RaiseLift();
            Assert.False(Bee.IsStuckInSmoker, "the smoker is above another column");
        }

        MoveLift(LATERAL_LEVER, () => smoker.BeeAttachPoint.Position.Z - Bee.Transform.Position.Z, 0.1f);
        for (var tries = 0; tries < 4 && !Bee.IsStuckInSmoker; tries++)
        {
            if (!fromTop)
            {
                PushLever(VERTICAL_LEVER, -1);
                Visit.Wait(2.2f);
                Player.Release();
            }

            PushLever(VERTICAL_LEVER, 1);
            Visit.Wait(1.5f);
            Player.Release();
            Picture("Tossed");
            Visit.Wait(1.5f);
        }

        Assert.True(Bee.IsStuckInSmoker, "the bee is stuck in the smoker");
        Picture("Stuck");
    }

    internal void SeeKeeperOff()
    {
        var keeper = Visit.Find<BeeKeeperCharacter>();
        for (var i = 0; i < 5 && keeper.IsVisible; i++)
        {
            Player.LookAt(keeper.BodyRefs._Head!.Position);
            Picture("Chase");
            Visit.Wait(0.7f);
        }

        Visit.Until(() => !keeper.IsVisible, seconds: 12, "the keeper is gone");
        Visit.Wait(1);
        EndStep();
    }

    /// <summary>Looks into the lift's hatch, which stays open.</summary>
    /// <returns>The colours of the lamps that are lit.</returns>
    internal List<Color> ReadHatch()
    {
        GoTo(PANEL);
        OpenHatch();
        EndStep();
        var lamps = Visit.FindObject("Hive_Hatch").GetAllInChildren<SpriteRenderer>().ConvertAll(static lamp => lamp.Color);
        return lamps.FindAll(static colour => colour.R + colour.G + colour.B > 0.5f);
    }

    /// <summary>The right hand carries a charged battery, or there is one in the lift. Ends with the comb full.</summary>
    internal void FillComb()
    {
        do FillOneCell();
        while (!Comb.IsFull);

        EndStep();
    }

    internal void FillOneCell()
    {
        PutBatteryInLift();
        FillCell(FindEmptyCell());
    }

    /// <summary>The right hand carries a charged battery, or there is one in the lift.</summary>
    internal void PutBatteryInLift()
    {
        GoTo(PANEL);
        if (DeskPlayer.HeldBy() is not null)
        {
            OpenHatch();
            Player.PutOn(DozewellItems.LiftSlot.Name);
        }

        Visit.Until(() => MechanicalScaffoldingControlPanel.IsPowered, seconds: 2);
    }

    /// <summary>Pulls the lateral lever to one end, and lets go after a while.</summary>
    internal void PullLift(int direction, float seconds)
    {
        PushLever(LATERAL_LEVER, direction);
        Visit.Wait(seconds);
        Player.Release();
        Visit.Wait(1);
    }

    /// <summary>Takes the bee to the top.</summary>
    internal void RaiseLift()
    {
        PushLever(VERTICAL_LEVER, 1);
        Visit.Wait(3);
        Player.Release();
    }

    /// <summary>Moves the lateral lever with the wheel, which lets go by itself.</summary>
    internal void ScrollLift(int notches)
    {
        Player.LookAt(LATERAL_LEVER);
        Player.Scroll(notches);
        Visit.Wait(3);
    }

    void OpenHatch()
    {
        var hatch = Visit.Find<AnchoredInteractiveObject>("Hive_Hatch");
        if (hatch.NormalizedCurrentMovementAmount < 0.5f)
            Player.Drag("Hive_Hatch", 0, -500, DesktopAction.LeftHand);

        Visit.Until(() => hatch.SettleOptions.CurrentSettleLocationIndex == 1, seconds: 2, "the hatch is open");
    }

    HoneycombHex FindEmptyCell() =>
        Comb
            ._PotentialEmptyHexes.Where(static cell => !cell.IsFull)
            .MinBy(cell => Vector3.Distance(cell.Center.Position, Bee.Transform.Position))!;

    void FillCell(HoneycombHex cell)
    {
        MoveLift(LATERAL_LEVER, () => cell.Center.Position.Z - Bee.Transform.Position.Z, 0.3f);
        MoveLift(VERTICAL_LEVER, () => cell.Center.Position.Y - Bee.BodyRefs._Head!.Position.Y, 0.55f);
        Player.Click("honey_button");
        Player.LookAt(Vector3.Lerp(cell.Center.Position, Visit.FindObject("honey_button").Transform.Position, 0.3f));
        Visit.Until(() => cell.IsFull, seconds: 6, "the cell is full");
        Picture("CellFull");
        Visit.Wait(1);
    }

    /// <summary>Holds a lever until the bee is where it should go, and lets go a moment later.</summary>
    /// <param name="distance">What is left of the way, in metres.</param>
    void MoveLift(string lever, Func<float> distance, float tolerance)
    {
        for (var tries = 0; MathF.Abs(distance()) > tolerance; tries++)
        {
            Assert.True(tries < 8, $"{lever} doesn't take the bee where it should go: {distance():0.00} m are left");
            var direction = MathF.Sign(distance());
            PushLever(lever, direction);
            Visit.Until(() => distance() * direction < 0.05f, seconds: 8, $"{lever} has moved the bee");
            Visit.Wait(ReactionTime);
            Player.Release();
            Visit.Until(() => !Bee.IsLaunching, seconds: 5, "the bee is back in its seat");
            Visit.Wait(0.6f);
        }
    }

    /// <summary>Grips a lever, and moves it to one end.</summary>
    void PushLever(string lever, int direction)
    {
        Player.Hold(lever);
        for (var i = 0; i < 8; i++)
        {
            Player.Desk.MoveMouse(lever == LATERAL_LEVER ? direction * 40 : 0, lever == LATERAL_LEVER ? 0 : direction * -40);
            Visit.Wait(0.01f);
        }
    }
}
