public sealed partial class Walkthrough
{
    const string ENTRY_BALL = "Entry ball", CONTROL_BALL = "Control ball";

    /// <summary>In the station's entry, with half power and the television on the space show.</summary>
    internal void HoldHands()
    {
        var astronaut = Visit.Find<AstronautCharacter>();
        RestHandOn(ENTRY_BALL, seconds: 0.6f);
        Visit.Until(() => astronaut.Anim.GetBool(AnimHashIDs.IS_TOUCHING_PLASMA_BALL_BOOL), seconds: 6, "the astronaut holds the ball");
        Visit.Wait(0.6f);
        Picture("ball-held");
        Player.TeleportTo("SpaceStation_Control");
        RestHandOn(CONTROL_BALL, seconds: 1);
        EndStep();
    }

    /// <summary>Rests the palm on a thing with a long press.</summary>
    void RestHandOn(string target, float seconds)
    {
        Player.LookAt(Scenes.FindAll<PlasmaBall>().Find(ball => ball.Transform.Parent!.Object.Name == target)!.Transform.Position);
        Player.Hold();
        Visit.Wait(seconds);
        Picture(target);
        Player.Release();
    }
}
