// What the player does together with the station's astronaut.
internal sealed partial class Walkthrough
{
    internal const string ENTRY_BALL = "Entry ball",
        CONTROL_BALL = "Control ball";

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

    /// <summary>
    /// At the charger, with the big battery in hand, the cage open and the television on the space show: does what the astronaut mimes.
    /// </summary>
    internal void FollowCharades()
    {
        var anim = Visit.Find<AstronautCharacter>().Anim;
        Player.PutOn("charger_ring");
        Visit.Until(() => anim.GetBool(AnimHashIDs.IS_INDICATING_FORMULA_BOOL), seconds: 6, "the astronaut plays charades");
        var (column, row) = (0, 0);
        for (var step = 0; !anim.GetBool(AnimHashIDs.IS_FORMULA_CORRECT_BOOL) && !IsReached(DozewellGoals.Formula); step++)
        {
            Assert.True(step < 40, "The astronaut is never content");
            var plunger = $"plunger_{BatteryCharger.PLUNGERS_PER_ROW * row + column}";
            Player.LookAt(plunger);
            Visit.Wait(0.7f);
            Picture("charades");
            var (right, away) = (
                anim.GetAnimator()!.GetFloat(AnimHashIDs.INDICATE_FORMULA_LATERAL_FLOAT),
                anim.GetAnimator()!.GetFloat(AnimHashIDs.INDICATE_FORMULA_VERTICAL_FLOAT)
            );
            if (anim.GetBool(AnimHashIDs.IS_PLAYER_NEAR_CORRECT_PLUNGER_BOOL))
                Player.Drag(plunger, 0, anim.GetBool(AnimHashIDs.DESIRED_PLUNGER_STATE_BOOL) ? 160 : -160);
            else
            {
                column += (int)MathF.Round(right);
                row -= (int)MathF.Round(away);
            }
        }

        Visit.Wait(1.5f);
        Picture("formula-right");
        Player.Click("charger_button");
        Visit.Wait(2.6f);
        Player.Grab("big_battery");
        EndStep();
    }

    /// <summary>At the keypad, with a clean window and the television on the space show.</summary>
    internal void ReadCode()
    {
        var astronaut = Visit.Find<AstronautCharacter>();
        PushKey(0);
        Visit.Wait(1.5f);
        Film(() =>
        {
            Player.LookAt(astronaut.AlignmentReferencePoint.Position);
            Picture("knock");
            for (var symbol = 0; astronaut.CurrentBehavior!._state == AstronautCharacter.BehaviorState.WindowDrawing; symbol++)
            {
                Assert.True(symbol < 30, "The drawing is never finished");
                Player.LookAt(astronaut.AlignmentReferencePoint.Position + 0.3f * Vector3.UnitY);
                Visit.Wait(1.5f);
                Picture("drawing");
            }
        });

        Player.LookAt(Visit.Find<GooWindow>().Transform.Position);
        Picture("code");
        int[] code =
        [
            .. Scenes
                .FindAll<WindowSymbol>()
                .Index()
                .Where(static symbol => WindowSymbolController.SequenceSymbols.Contains(symbol.Item))
                .OrderBy(static symbol => symbol.Item.Transform.Position.X)
                .Select(static symbol => symbol.Index),
        ];
        // By now the keypad has forgotten the key that asked for the code.
        EnterReactorRoom(code);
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
            Assert.True(second < 30, $"The astronaut doesn't arrive, and is at {astronaut.Transform.Position}");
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
        Player.Hold(Scenes.FindAll<PlasmaBall>().Find(ball => ball.Transform.Parent!.Object.Name == target)!.Transform.Position);
        Visit.Wait(seconds);
        Picture(target);
        Player.Release();
    }
}
