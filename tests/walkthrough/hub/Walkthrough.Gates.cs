// The gates of the hub, and the way back through them. The player may be anywhere in the hub.
internal sealed partial class Walkthrough
{
    internal void EnterAnnex()
    {
        EnterLevel("AnnexGate", "Day", Levels.Annex);
        EndStep();
    }

    internal void EnterAnnexOvertime() => EnterLevel("AnnexGate", "Overtime", Levels.AnnexOvertime);

    internal void EnterDozewell() => EnterLevel("DozewellGate", "Day", Levels.Dozewell);

    internal void EnterDozewellOvertime() => EnterLevel("DozewellGate", "Overtime", Levels.DozewellOvertime);

    internal void VisitTrainingAgain()
    {
        EnterLevel("TrainingGate", "Day", Levels.Training);
        EndStep();
    }

    /// <summary>Has the Annex begin anew.</summary>
    internal void ResetAnnex()
    {
        GoTo("AnnexGate_Gate");
        Player.Drag("AnnexGate_DayScanner_Forget", right: 200, down: 0);
        Player.BringTo("AnnexGate_DayScanner_ResetGlass", seconds: 6);
        EndStep();
    }

    /// <summary>Rests a hand on a gate's scanner, and goes in. The player must be at the gate.</summary>
    /// <param name="shift">"Day" or "Overtime".</param>
    internal void ScanAndEnter(string gate, string shift, LevelData level)
    {
        Player.LookAt($"{gate}_{shift}Glass");
        Visit.Expect(Player.Desk.Hints.Contains("Scanner_Key"));
        Player.BringTo($"{gate}_{shift}Glass", seconds: 1);
        EnterOpenGate(gate, level);
    }

    internal void EnterOpenGate(string gate, LevelData level)
    {
        Visit.Until(() => Visit.Find<ElevatorDoors>($"{gate}_Doors").CurrentOpenAmount == 1, seconds: 2);
        Player.LookAt(Visit.FindObject($"{gate}_Entry").Transform.Position + 1.5f * Vector3.UnitY);
        Picture($"{gate}-open");
        Player.AimTeleport($"{gate}_Entry");
        UntilIn(level);
    }

    /// <summary>After the last creature the operator sends the player home.</summary>
    void ReturnFromOvertime(string lastLine)
    {
        ListenUntil(lastLine);
        Player.Continue();
        UntilIn(Levels.Hub);
        EndStep();
    }

    void EnterLevel(string gate, string shift, LevelData level)
    {
        GoTo($"{gate}_Gate");
        Picture(gate);
        ScanAndEnter(gate, shift, level);
    }
}
