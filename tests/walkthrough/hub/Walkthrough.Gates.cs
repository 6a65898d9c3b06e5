// The gates of the hub.
public sealed partial class Walkthrough
{
    /// <summary>Rides to floor 1 and goes into the Annex. While that has no scene, the player is told so and stays at the gate.</summary>
    internal void EnterAnnex()
    {
        RideTo(1);
        Picture("floor-1");
        Player.TeleportTo("AnnexGate_Gate");
        if (Levels.Annex.IsBuilt)
        {
            ScanAndEnter("AnnexGate", "Day", Levels.Annex);
        }
        else
        {
            Player.BringTo("AnnexGate_DayGlass", seconds: 1);
            Assert.Equal("Gate_Closed", Visit.Find<LevelEntryScreen>("AnnexGate_EntryScreen").Prompt?.Object.Name);
        }

        EndStep();
    }

    /// <summary>Rides to floor 1, and has the Annex reset.</summary>
    internal void ResetAnnex()
    {
        RideTo(1);
        Player.TeleportTo("AnnexGate_Gate");
        Player.Drag("AnnexGate_DayScanner_Forget", right: 200, down: 0);
        Player.BringTo("AnnexGate_DayScanner_ResetGlass", seconds: 6);
        EndStep();
    }

    /// <summary>Rides to floor 4, and goes into the training once more.</summary>
    internal void VisitTrainingAgain()
    {
        RideTo(4);
        Picture("floor-4");
        Player.TeleportTo("TrainingGate_Gate");
        ScanAndEnter("TrainingGate", "Day", Levels.Training);
        EndStep();
    }

    /// <summary>Rests a hand on a gate's scanner, and goes in. The player must be at the gate.</summary>
    /// <param name="shift">"Day" or "Overtime".</param>
    internal void ScanAndEnter(string gate, string shift, LevelData level)
    {
        Player.LookAt($"{gate}_{shift}Glass");
        Assert.True(Player.Desk.Hints.Contains("Scanner_Key"));
        Player.BringTo($"{gate}_{shift}Glass", seconds: 1);
        Visit.Until(() => Visit.Find<ElevatorDoors>($"{gate}_Doors").CurrentOpenAmount == 1, seconds: 2);
        Player.LookAt(Visit.FindObject($"{gate}_Entry").Transform.Position + 1.5f * Vector3.UnitY);
        Picture($"{gate}-open");
        Player.AimTeleport($"{gate}_Entry");
        UntilIn(level);
    }
}
