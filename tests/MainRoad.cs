/// <summary>The road that every player goes: from the menu to his first trophy, and on from there another day.</summary>
public sealed class MainRoad : IDisposable
{
    /// <summary>
    /// One folder serves both visits of a test: the second finds there what the first has saved.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void From_the_menu_to_the_first_trophy_and_on_the_next_day()
    {
        // The block ends this visit before the next one starts, since both go through the same
        // static Scenes and manager instances. Only what lies in the folder can carry over.
        using (var visit = Visit.FromTheStart(_folder))
        {
            ChooseGame(visit);
            Assert.Equal(Levels.Hub, LevelManager.instance!.ActiveLevel);
            // Slots are counted from 0 and their buttons from 1, so "slot_button_2" binds slot 1.
            Assert.True(SessionManager.instance!.IsBoundTo(1));

            HubTests.GoUpstairs(visit);
            HubTests.EnterTheTraining(visit);
            visit.Wait(1);
            PracticeMachineTests.Solve(visit);

            var trophy = Scenes.FindObject("trophy_key")!;
            visit.Player.LookAt(trophy.Transform.Position);
            visit.RightHand.ReachFor(trophy.Transform.Position + new Vector3(0, 0.08f, 0));
            visit.RightHand.Grab();
            // Nobody leads the player out: taking the trophy must itself bring him back to the
            // Hub, within 12 seconds.
            visit.Until(() => Scenes.Active.Name == nameof(Hub), seconds: 12);
            Assert.Empty(visit.Errors);
        }

        using (var visit = Visit.FromTheStart(_folder))
        {
            ChooseGame(visit);
            Assert.Equal(Levels.Hub, LevelManager.instance!.ActiveLevel);
            // This visit has solved nothing, so a completed training level can only come from the
            // saved game.
            Assert.True(SessionManager.instance!.GetSessionData().GetSaveDataByLevel(Levels.Training)!.levelCompleted);
            Assert.Empty(visit.Errors);
        }
    }

    static void ChooseGame(Visit visit)
    {
        visit.Until(() => Scenes.Active.Name == nameof(Menu), seconds: 6);
        visit.Wait(2);
        Push(visit, "start_button");
        Push(visit, "slot_button_2");
        visit.Until(() => Scenes.Active.Name == nameof(Hub), seconds: 8);
        visit.Wait(2);
    }

    /// <summary>
    /// The hand rests after the touch, so it is off this button before it sets out for the next.
    /// Find throws unless exactly one such button exists.
    /// </summary>
    static void Push(Visit visit, string name)
    {
        var button = visit.Find<PushButtonAdvanced>(name).Transform.Position;
        visit.Player.LookAt(button);
        visit.RightHand.Touch(button);
        visit.RightHand.Rest();
    }
}
