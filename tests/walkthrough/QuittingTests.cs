/// <summary>A game that is killed at an awkward moment goes on from the menu the next day.</summary>
public sealed class QuittingTests : IDisposable
{
    readonly SaveFolder _saves = new();

    public void Dispose() => _saves.Dispose();

    [Fact]
    public void A_game_that_is_quit_during_the_ride_or_in_class_goes_on_there()
    {
        using (var walk = Continue(() => Levels.Ride))
        {
            // The car is on its way.
            walk.Visit.Wait(14);
        }

        using (var walk = Continue(() => Levels.Ride))
        {
            walk.TakeTheRide();
            walk.AttendClass();
        }

        // A class that was passed can be skipped.
        using (var walk = Continue(() => Levels.Training))
        {
            walk.Visit.UntilSaid("Class_Again_FromTheTop");
            walk.Player.Answer(yes: false);
            walk.Visit.Until(() => Walkthrough.Here == "Training_Till", seconds: 10);
            walk.TakeOath();
        }
    }

    [Fact]
    public void A_game_that_is_quit_during_the_CEOs_message_or_between_two_floors_goes_on_in_the_hub()
    {
        _saves.SaveProgress(new LevelSaveData("Training", levelCompleted: true, macGuffinTurnedIn: false));
        using (var walk = Continue(() => Levels.Hub))
            walk.ListenUntil("CEO_Message_Hello");

        using (var walk = Continue(() => Levels.Hub))
        {
            walk.HearMessage();
            walk.EnterCabin();
            walk.PushFloorButton(3);
            walk.Visit.Wait(2.5f);
            Assert.True(ElevatorManager.ActiveElevator!.IsMoving);
        }

        // The message isn't repeated, and the scanner that it unlocked has stayed so.
        using (var walk = Continue(() => Levels.Hub))
        {
            walk.Visit.Wait(3);
            Assert.Empty(Visit.Bubbles);
            walk.EnterAnnex();
        }
    }

    Walkthrough Continue(Func<LevelData> expected)
    {
        var walk = Walkthrough.StartGame(_saves.Path);
        walk.ChooseSlot(0);
        walk.PushGo(expected());
        return walk;
    }
}
