public sealed partial class Walkthrough
{
    internal const string ENTRY_BALL = "Entry ball", CONTROL_BALL = "Control ball";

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

    /// <summary>At the airlock's console, with full power, a tuned reactor and the medal in the right hand.</summary>
    internal void OpenAirlock()
    {
        Player.PutOn(DozewellItems.AirlockLock.Name);
        Picture("medal-in-lock");
        Player.Drag("airlock_slider", 0, -260);
        Visit.Until(static () => AirlockDoor.IsOpen, seconds: 2, "the airlock opens");
        EndStep();
    }

    /// <summary>At the same place, with the television on the space show. The level ends.</summary>
    internal void TakeCube()
    {
        var astronaut = Visit.Find<AstronautCharacter>();
        Player.LookAt(new Vector3(-2.4f, 0.6f, 0) + astronaut.Transform.Position);
        for (var second = 0; astronaut.CurrentBehavior!._state != AstronautCharacter.BehaviorState.InsideStation; second++)
        {
            Assert.True(second < 30, $"The astronaut doesn't arrive: he is at {astronaut.Transform.Position}");
            Player.LookAt(astronaut.Transform.Position + Vector3.UnitY);
            Picture("flight");
        }

        Visit.Wait(1.5f);
        Player.LookAt("trophy_cube");
        Picture("cube-offered");
        Player.Take("trophy_cube");
        EndStep();
    }

    /// <summary>Rests the palm on a thing with a long press.</summary>
    internal void RestHandOn(string target, float seconds)
    {
        Player.LookAt(Scenes.FindAll<PlasmaBall>().Find(ball => ball.Transform.Parent!.Object.Name == target)!.Transform.Position);
        Player.Hold();
        Visit.Wait(seconds);
        Picture(target);
        Player.Release();
    }
}
