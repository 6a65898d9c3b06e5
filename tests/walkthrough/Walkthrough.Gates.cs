// The gates of the hub.
public sealed partial class Walkthrough
{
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
